import { events, machine, Scene } from '../../engine/index.ts';
import { rankHttp } from '../ChallengeHttp.ts';
import { EventName, type ProjectConfig } from '../Constant.ts';
import { post } from '../http.ts';
import { settings } from '../settings.ts';
import { ttPostbackCtl } from '../ttPostbackCtl.ts';
import { user } from '../User.ts';
import { unixTime } from '../Utils.ts';
import type { Answer } from './Adapter.ts';
import { AdHost } from './AdHost.ts';
import { startAnalytics } from './analytics.ts';
import { ask, type HostApi, hostApi } from './HostApi.ts';
import { Recording } from './Recording.ts';
import { share } from './sharing.ts';
import { signIn } from './signIn.ts';

/** Apps that know message subscriptions. */
const SUBSCRIBING_APPS = ['Douyin', 'douyin_lite'];
/** Seconds from the first entry through the feed until the player may claim a reward. */
const REWARD_PAUSE = 216_000;

/** ByteDance mini games: Douyin and its sister apps. */
export class ZJTDPlatform extends AdHost {
  private readonly recording = new Recording(() => this.sdk.getGameRecorderManager?.());
  private hasStarted = false;
  private readonly reports: ttPostbackCtl;
  private readonly signedIn: Promise<void>;

  constructor(config: ProjectConfig) {
    const sdk = hostApi('tt');
    const reports = new ttPostbackCtl(sdk);
    super(sdk, config, { video: { pauses: true, mutes: 'shown', isSpent: true, report: step => reports.reportAd(step) } });
    this.reports = reports;
    this.signedIn = signIn(sdk, {
      address: settings.gameRoot + 'common/toutiao/login',
      appName: config.app_name,
      storageKey: 'g_openid',
    });
    if (isFeedLaunch(sdk)) void this.waitInFeed();
    else void this.start();
  }

  startRecordCap(seconds = 30): void {
    this.recording.start({ duration: seconds });
  }

  stopRecordCap(): void {
    this.recording.stop();
  }

  getShareStatus(): number {
    return this.recording.status;
  }

  /** Answers 0 shared, 1 failed, -1 the player thought better of it, otherwise why there is nothing to share. */
  shareRecordCap(answer: Answer): void {
    this.recording.share(answer, videoPath => {
      const success = () => {
        this.recording.status = 1;
        answer(0);
      };
      const fail = (error?: { errMsg?: string }) => answer(error?.errMsg?.includes('cancel') ? -1 : 1);
      this.sdk.shareAppMessage?.({ channel: 'video', extra: { videoPath }, success, fail });
    });
  }

  share(answer?: Answer): void {
    void share(this.sdk, answer);
  }

  vibrateShort(): void {
    void ask(this.sdk, 'vibrateShort');
  }

  /** Asks the player to allow messages, and tells the back-end. */
  async subscribe(): Promise<void> {
    const id = settings.messageTemplate;
    if (!SUBSCRIBING_APPS.includes(this.sdk.getSystemInfoSync?.()?.appName ?? '')) return;
    const result = await ask<Record<string, unknown>>(this.sdk, 'requestSubscribeMessage', { tmplIds: [id] });
    const status = result?.[id];
    console.log('[platform] subscribe', status);
    if (status !== 'accept' && status !== 'reject') return;
    await post(settings.gameRoot + 'common/toutiao/subscribe', {
      app_name: this.config.app_name,
      open_id: globalThis.openid ?? '',
      template_ids: JSON.stringify({ [id]: status }),
    });
  }

  async subscribeFeed(): Promise<void> {
    const { contentID, contentScene } = this.config;
    const feed = { type: 'play', scene: contentScene };
    const known = await ask<{ status?: boolean }>(this.sdk, 'checkFeedSubscribeStatus', feed);
    if (known && !known.status) await ask(this.sdk, 'requestFeedSubscribe', { ...feed, contentIDs: [contentID] });
  }

  /** The game runs in the feed before the player has entered it. Nothing is reported until then. */
  private async waitInFeed(): Promise<void> {
    user.setTempData('requestFeedSubscribe', 1);
    const enter = () => {
      user.setTempData('requestFeedSubscribe', 2);
      events.emit(EventName.GAME_REBACK);
      if (!this.hasStarted) void this.start().then(() => this.allowReward());
    };
    this.sdk.onFeedStatusChange?.(({ type }) => {
      if (type === 'feedEnter') enter();
    });
    // a notice may be missing, but nobody touches the game from outside
    while (!Scene.current.touches.lastDown) await machine.wait(1);
    if (!this.hasStarted) enter();
  }

  private async start(): Promise<void> {
    this.hasStarted = true;
    startAnalytics(this.config);
    void this.reports.init(this.signedIn);
    await this.signedIn;
  }

  private allowReward(): void {
    const time = String((unixTime() + REWARD_PAUSE) * 1000);
    if (globalThis.openid) void rankHttp.setUserKey(globalThis.openid, 'canGetRewardTime', time);
  }
}

function isFeedLaunch(sdk: HostApi): boolean {
  const { scene, query } = sdk.getLaunchOptionsSync?.() ?? {};
  const isIt = ['023041', '103041'].includes(String(scene)) || Boolean(query?.feed_game_scene || query?.feed_game_channel);
  return isIt && Boolean(sdk.onFeedStatusChange);
}
