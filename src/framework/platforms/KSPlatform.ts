import { events } from '../../engine/index.ts';
import { brannicSDK } from '../brannicSdk.ts';
import { EventName, IS_BRANNIC, type ProjectConfig } from '../Constant.ts';
import { ttPostbackCtl } from '../ttPostbackCtl.ts';
import { user } from '../User.ts';
import { unixTime } from '../Utils.ts';
import type { Answer } from './Adapter.ts';
import { AdHost } from './AdHost.ts';
import { startAnalytics } from './analytics.ts';
import type { AdStep } from './CoverAd.ts';
import { ask, hostApi, type LaunchOptions, type MediaRecorder } from './HostApi.ts';
import { share } from './sharing.ts';

/** Seconds that a recording must last to be worth sharing. */
const LEAST_RECORDING = 5;

/** Kuaishou mini games. */
export class KSPlatform extends AdHost {
  private recorder: MediaRecorder | null = null;
  /** -1 nothing to share, 1 recording or shared, 0 ready to be shared. */
  private recordStatus = -1;
  private recordID = '';
  /** Unix seconds. */
  private recordTime = 0;

  constructor(config: ProjectConfig) {
    const sdk = hostApi('ks'),
      reports = IS_BRANNIC ? null : new ttPostbackCtl(sdk);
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
    if (!this.recorder) {
      const recorder = this.sdk.createMediaRecorder?.();
      if (!recorder) return;
      this.recorder = recorder;
      recorder.onStop(({ videoID }) => {
        this.recordID = videoID;
      });
      recorder.onError(() => {
        this.recordStatus = -1;
      });
    }
    this.recordID = '';
    this.recorder.start();
    this.recordStatus = 1;
    this.recordTime = unixTime();
  }

  stopRecordCap(): void {
    if (!this.recorder || this.recordStatus !== 1) return;
    this.recorder.stop();
    this.recordStatus = unixTime() - this.recordTime < LEAST_RECORDING ? -1 : 0;
  }

  getShareStatus(): number {
    return this.recordStatus;
  }

  /** Answers 0 shared, 1 failed, -1 the recording is too short, -2 nothing was ever recorded, -3 the recording isn't ready. */
  shareRecordCap(answer: Answer): void {
    const callback = (error?: unknown) => {
      if (error) this.recordStatus = 1;
      answer(error ? 1 : 0);
    };
    if (!this.recorder) answer(-2);
    else if (this.recordStatus === -1) answer(-1);
    else if (!this.recordID) answer(-3);
    else this.recorder.publishVideo({ video: this.recordID, callback });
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
