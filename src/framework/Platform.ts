import { guarded } from '../engine/index.ts';
import { PLATFORM, type PlatformValue, PROJECT_CONFIG, type ProjectConfig } from './Constant.ts';
import type { Adapter, AdapterClass, AdPlace } from './platforms/Adapter.ts';
import { type Runtime, settings } from './settings.ts';

interface HostChoice {
  ptn: PlatformValue;
  config: keyof typeof PROJECT_CONFIG;
  title: string;
}

/** Filled by `platforms/pages.ts`, and by `platforms/miniGames.ts`, which no page needs to load. A host without one gets no requests. */
export const adapters: Partial<Record<keyof typeof PROJECT_CONFIG, AdapterClass>> = {};

const runtime = (name: Runtime) => () => settings.runtime === name;
const hasGlobal = (name: string) => () => Boolean((globalThis as Record<string, unknown>)[name]);

/** The first whose test holds is the host. The quick games come before the global `qg`, which they all have. */
const detected: (HostChoice & { isHere(): boolean })[] = [
  { isHere: runtime('baidu'), ptn: PLATFORM.BAIDU_MINIGAME, config: 'BAIDU', title: '百度小游戏' },
  { isHere: runtime('vivo'), ptn: PLATFORM.VIVO_MINIGAME, config: 'VIVO', title: 'VIVO小游戏' },
  { isHere: runtime('oppo'), ptn: PLATFORM.OPPO_MINIGAME, config: 'OPPO', title: 'OPPO小游戏' },
  { isHere: runtime('huawei'), ptn: PLATFORM.HUAWEI_MINIGAME, config: 'HUAWEI', title: '华为快游戏' },
  { isHere: runtime('xiaomi'), ptn: PLATFORM.XIAOMI_MINIGAME, config: 'XIAOMI', title: '小米快游戏' },
  { isHere: hasGlobal('tt'), ptn: PLATFORM.ZJTD_MINIGAME, config: 'ZJTD', title: '字节跳动小游戏' },
  { isHere: hasGlobal('qq'), ptn: PLATFORM.QQ_MINIGAME, config: 'QQ', title: 'QQ小游戏' },
  { isHere: hasGlobal('ks'), ptn: PLATFORM.KS_MINIGAME, config: 'KS', title: '快手小游戏' },
  { isHere: hasGlobal('qg'), ptn: PLATFORM.MEIZU_MINIGAME, config: 'MEIZU', title: '魅族小游戏' },
  { isHere: runtime('alipay'), ptn: PLATFORM.ALIPAY_MINIGANE, config: 'ALI_PAY', title: '支付宝小游戏' },
  { isHere: runtime('wechat'), ptn: PLATFORM.WECHAT_MINIGANE, config: 'WX', title: '微信小游戏' },
  { isHere: runtime('android'), ptn: PLATFORM.ANDROID, config: 'ANDROID', title: '安卓' },
  { isHere: runtime('ios'), ptn: PLATFORM.IOS, config: 'IOS', title: 'IOS' },
  { isHere: () => true, ptn: PLATFORM.DEV, config: 'DEV', title: '测试平台' },
];

/** Store editions and hosts that nothing on the device tells. */
const forcible: HostChoice[] = [
  { ptn: PLATFORM.ANDROID_XIAOMI, config: 'ANDROID', title: '安卓小米' },
  { ptn: PLATFORM.ANDROID_VIVO, config: 'ANDROID', title: '安卓VIVO' },
  { ptn: PLATFORM.ANDROID_HUAWEI, config: 'ANDROID', title: '安卓华为' },
  { ptn: PLATFORM.ANDROID_GOOGLE, config: 'ANDROID', title: 'ANDROID_GOOGLE' },
  { ptn: PLATFORM.ANDROID_OPPO, config: 'ANDROID', title: '安卓OPPO' },
  { ptn: PLATFORM.ANDROID_SAMSUNG, config: 'ANDROID', title: '安卓三星' },
  { ptn: PLATFORM.IOS, config: 'IOS', title: 'IOS' },
  { ptn: PLATFORM.H5_ZY, config: 'H5_ZY', title: 'H5_ZY' },
  { ptn: PLATFORM.MANGOTV_MINIGAME, config: 'MANGOTV_MINIGANE', title: '芒果TV小游戏' },
];

type Operation = Exclude<keyof Adapter, 'getInstance' | 'getShareStatus'>;
type Asked<K extends Operation> = Parameters<NonNullable<Adapter[K]>>;

/**
 * The one face of all hosts. A request goes to the host's adapter; one that the host doesn't know is logged and ignored, and its
 * callbacks are never called: ask `has` first where an answer must come.
 */
class Platform {
  /** Nothing before `init`. */
  ptn: PlatformValue | null = null;
  pt: Adapter | null = null;
  private _config: ProjectConfig | null = null;
  private inited = false;

  /** Picks the host, once. `forced` wins over what is found, if it names a host that can't be found. */
  init(forced: PlatformValue | null = null): void {
    if (this.inited) return;
    this.inited = true;
    this.selectPlatform(forced);
  }

  selectPlatform(forced: PlatformValue | null): void {
    const { ptn, config, title } = forcible.find(h => h.ptn === forced) ?? detected.find(h => h.isHere())!;
    const adapter = adapters[config];
    console.log('[platform] ' + title);
    this.ptn = ptn;
    this._config = PROJECT_CONFIG[config];
    // one that can't be made costs the adverts, not the game
    this.pt = (adapter && guarded(() => new adapter(this._config!))) ?? null;
  }

  is(...values: PlatformValue[]): boolean {
    return values.some(value => value === this.ptn);
  }
  not(...values: PlatformValue[]): boolean {
    return !this.is(...values);
  }
  has(operation: keyof Adapter): boolean {
    return Boolean(this.pt?.[operation]);
  }

  getConfig(): ProjectConfig | null {
    return this._config;
  }
  /** The host's own API object. */
  getInstance(): unknown {
    return this.pt?.getInstance ? this.pt.getInstance() : this.missing('getInstance', null);
  }
  getShareStatus(): number {
    return this.pt?.getShareStatus ? this.pt.getShareStatus() : this.missing('getShareStatus', -1);
  }

  showRewardAds = this.tell('showRewardAds');
  preloadBanner = this.tell('preloadBanner');
  showBanner = this.tell('showBanner');
  hideBanner = this.tell('hideBanner');
  showNativeAds = this.tell('showNativeAds');
  hideNativeAds = this.tell('hideNativeAds');
  prepareInsert = this.tell('prepareInsert');
  showInsert = this.tell('showInsert');
  showBlockAds = ({ id = '', left = null, top = null, ...more }: AdPlace = {}) => this.tell('showBlockAds')({ id, left, top, ...more });
  hideBlockAds = this.tell('hideBlockAds');
  showAppBoxAds = this.tell('showAppBoxAds');
  hideAppBoxAds = this.tell('hideAppBoxAds');
  share = this.tell('share');
  shareRecordCap = this.tell('shareRecordCap');
  startRecordCap = this.tell('startRecordCap');
  stopRecordCap = this.tell('stopRecordCap');

  showInterstitialFeed = (id = '', x = 0, y = 0, ...more: (() => void)[]) => this.ask('showInterstitialFeed')(id, x, y, ...more);
  hideInterstitialFeed = this.ask('hideInterstitialFeed');
  showLargeFeed = (id = '', x = 0, ...more: (() => void)[]) => this.ask('showLargeFeed')(id, x, ...more);
  hideLargeFeed = this.ask('hideLargeFeed');
  showBannerFeed = (id = '', x = 0, ...more: (() => void)[]) => this.ask('showBannerFeed')(id, x, ...more);
  hideBannerFeed = this.ask('hideBannerFeed');
  showPrivacyPolicy = this.ask('showPrivacyPolicy');
  showMoreGame = this.ask('showMoreGame');
  comment = this.ask('comment');
  shareInvite = this.ask('shareInvite');
  hitInvite = this.ask('hitInvite');
  getInviteList = this.ask('getInviteList');
  vibrateShort = this.ask('vibrateShort');
  vibrate = this.ask('vibrate');
  subscribe = this.ask('subscribe');
  subscribeFeed = this.ask('subscribeFeed');

  /** Passes a request on and answers what the adapter answers. */
  private ask<K extends Operation>(operation: K): (...args: Asked<K>) => unknown {
    return (...args) => {
      const adapter = this.pt as Record<string, ((...args: unknown[]) => unknown) | undefined> | null;
      return adapter?.[operation] ? adapter[operation](...args) : this.missing(operation, undefined);
    };
  }

  /** The same, without an answer. */
  private tell<K extends Operation>(operation: K): (...args: Asked<K>) => void {
    const ask = this.ask(operation);
    return (...args) => void ask(...args);
  }

  private missing<T>(operation: string, answer: T): T {
    console.log(`[platform] ${operation} non-existent`);
    return answer;
  }
}

export const platform = new Platform();
