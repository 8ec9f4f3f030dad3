import { events } from '../../engine/index.ts';
import { brannicSDK } from '../brannicSdk.ts';
import { EventName, IS_BRANNIC, type ProjectConfig } from '../Constant.ts';
import { ttPostbackCtl } from '../ttPostbackCtl.ts';
import { user } from '../User.ts';
import type { Answer } from './Adapter.ts';
import { AdHost } from './AdHost.ts';
import { startAnalytics } from './analytics.ts';
import type { AdStep } from './CoverAd.ts';
import { ask, hostApi, type LaunchOptions } from './HostApi.ts';
import { Recording } from './Recording.ts';
import { share } from './sharing.ts';

/** Seconds that a recording must last to be worth sharing. */
const LEAST_RECORDING = 5;

/** Kuaishou mini games. */
export class KSPlatform extends AdHost {
  private readonly recording = new Recording(() => this.sdk.createMediaRecorder?.(), LEAST_RECORDING);

  constructor(config: ProjectConfig) {
    const sdk = hostApi('ks');
    const reports = IS_BRANNIC ? null : new ttPostbackCtl(sdk);
    const report = (step: AdStep) => {
      if (reports) reports.reportAd(step);
      else if (step === 'adComplete') void brannicSDK.reportRewardSuccess();
    };
    super(sdk, config, { video: { isReady: true, report }, insert: { isReady: true } });
    startAnalytics(config);
    void (reports ? reports.init() : brannicSDK.loginByKS());
    this.checkSidebar(this.sdk.getLaunchOptionsSync?.());
    this.sdk.onShow?.(options => this.checkSidebar(options) || this.checkSidebar(this.sdk.getLaunchOptionsSync?.()));
  }

  startRecordCap(): void {
    this.recording.video = '';
    this.recording.start();
  }

  stopRecordCap(): void {
    this.recording.stop();
  }

  getShareStatus(): number {
    return this.recording.status;
  }

  /** Answers 0 shared, 1 not shared, below 0 why there is nothing to share. */
  shareRecordCap(answer: Answer): void {
    this.recording.share(answer, (video, recorder) => {
      const callback = (error?: unknown) => {
        if (error) this.recording.status = 1;
        answer(error ? 1 : 0);
      };
      recorder.publishVideo({ video, callback });
    });
  }

  share(answer?: Answer): void {
    void share(this.sdk, answer);
  }

  vibrateShort(): void {
    void ask(this.sdk, 'vibrateShort', { type: 'medium' });
  }

  /** Players who come in through the app's sidebar get a gift. */
  private checkSidebar(options?: LaunchOptions): boolean {
    if (options?.from !== 'sidebar_new') return false;
    user.setTempData('canGetGift', true);
    events.emit(EventName.SIDEBAR_GIFT);
    return true;
  }
}
