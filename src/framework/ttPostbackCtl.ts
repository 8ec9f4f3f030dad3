import { AppEvent, events, machine } from '../engine/index.ts';
import { ClickQueue } from './lurnTT/ClickQueue.ts';
import { logger } from './lurnTT/Logger.ts';
import { OnlineTime } from './lurnTT/OnlineTime.ts';
import { channelWord, isOnKuaishou, type ReportEvent, ReportQueue } from './lurnTT/ReportQueue.ts';
import { platform } from './Platform.ts';
import type { AdStep } from './platforms/CoverAd.ts';
import type { HostApi } from './platforms/HostApi.ts';
import { signIn } from './platforms/signIn.ts';
import { launchValues } from './Report.ts';
import { settings } from './settings.ts';
import { unixTime } from './Utils.ts';

/** Action words and labels of the events in the life of a rewarded video. */
const adEvents: Record<AdStep, [act: string, wds: string]> = {
  adRequest: ['ad_request', '广告请求'],
  adFill: ['ad_fill', '广告填充'],
  adClick: ['ad_click', '广告点击'],
  adImpression: ['ad_impression', '广告展示'],
  adComplete: ['ad_complete', '广告播放完成'],
};

/** What the advert platform tells about the device when it launches the game. */
const deviceValues = ['requestid', 'os', 'imei', 'android_id', 'mac', 'idfa', 'idfa_md5', 'd_m', 'idfv', 'oaid'];

/** Seconds that the adapter's own way to sign in has. */
const PATIENCE = 10;

/**
 * Tells the reporting service of ByteDance's and Kuaishou's games which advert brought the player, how long the player stays,
 * and what becomes of each rewarded video.
 */
export class ttPostbackCtl {
  private static instance: ttPostbackCtl | null = null;
  private readonly queue = new ReportQueue();
  private readonly clicks = new ClickQueue();
  private readonly online = new OnlineTime();
  /** What the advert that brought the player added to the launch. */
  private readonly launch: Record<string, string>;

  constructor(private readonly sdk: HostApi) {
    ttPostbackCtl.instance = this;
    globalThis.Logger = logger;
    this.launch = sdk.getLaunchOptionsSync?.()?.query ?? {};
    const { promotionid, adid, aid } = this.launch;
    globalThis.ad_id = promotionid || adid || aid;
    for (const name of launchValues) globalThis[name] = this.launch[name];
  }

  /** The reports of this run. Other hosts have none: `ttPostbackCtl.GetInstance()?.reportEvent('cook', '做菜')`. */
  static GetInstance(): ttPostbackCtl | null {
    return ttPostbackCtl.instance;
  }

  /**
   * Reports the launch and what the last run left, when it is known who plays. Notes them before that: the player may be gone sooner.
   * Signs the player in where `signedIn` hasn't in time.
   */
  async init(signedIn?: Promise<void>): Promise<void> {
    const isKuaishou = isOnKuaishou();
    const { app_name = '', version = '' } = platform.getConfig() ?? {};
    this.reportOnlineTime();
    this.add('base', { act: 'active', wds: '激活' });
    this.add('u', { platform: channelWord(), ...Object.fromEntries(deviceValues.map(name => [name, this.launch[name] ?? ''])) });
    const { clickid, callback, click_id } = this.launch;
    if (clickid || callback || click_id) {
      this.clicks.push({
        ...this.launch,
        t: unixTime(),
        lr_track_channel: isKuaishou ? 'kuaishou' : 'toutiao',
        lr_app_name: app_name,
        lr_channel: channelWord(),
        lr_version: version,
      });
    }
    void this.online.start();
    events.on(AppEvent.Show, () => void this.online.start(), this);
    events.on(AppEvent.Hide, () => this.leave(), this);

    await Promise.race([signedIn, machine.wait(PATIENCE)]);
    await signIn(this.sdk, {
      address: settings.reportRoot + (isKuaishou ? 'common/kuaishou/login' : 'common/toutiao/login'),
      appName: app_name,
      storageKey: 'sdk_openid',
    });
    await Promise.all([this.clicks.flush(), this.queue.flush()]);
  }

  reportAd(step: AdStep): void {
    const [act, wds] = adEvents[step];
    this.add('ad_ac', { act, wds, ad_t: '激励视频', tab1: isOnKuaishou() ? '快手' : '字节' });
  }

  /** An event of the game's own: its action word and its label. */
  reportEvent(act: string, wds: string): void {
    this.add('base', { act, wds });
  }

  /** What the service doesn't have yet, the oldest first. */
  getReportQueue(): readonly ReportEvent[] {
    return this.queue.events;
  }

  /** When the oldest of it came, by this device's clock. */
  getFirstReportClientTime(): number | undefined {
    return this.queue.events[0]?.t;
  }

  /** The same by the service's clock, where it could be asked. */
  async getFirstReportServerTime(): Promise<string | number | undefined> {
    return (await this.queue.begun) ?? undefined;
  }

  /** Seconds in the game since it came to the foreground, in steps of ten. */
  getOnlineTime(): number {
    return this.online.seconds;
  }

  private add(d_type: string, more: Record<string, string | number>): void {
    const { clickid, callback = '' } = this.launch;
    this.queue.push({ d_type, t: unixTime(), clickid: clickid || callback, ...more });
  }

  private reportOnlineTime(): void {
    const period = this.online.take();
    if (period) this.add('base', { act: 'online', wds: '时长', t: period.end, tab1: period.seconds });
  }

  private leave(): void {
    this.online.stop();
    this.reportOnlineTime();
    void this.queue.flush();
    void this.clicks.flush();
  }
}
