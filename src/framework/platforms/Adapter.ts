import type { Node } from '../../engine/index.ts';
import type { ProjectConfig } from '../Constant.ts';

/** How a rewarded video ended. Only `Watched` earns the reward. */
export const VideoOutcome = {
  Watched: 0,
  ClosedEarly: 1,
  /** It couldn't be loaded or shown. */
  Failed: -1,
  /** The host has no rewarded videos. */
  NoService: -2,
  /** The release has no id for them. */
  NoId: -3,
  /** The host reports an error for a loaded one. */
  HostError: -4,
} as const;

/** `count`: how many rewards a watched video is worth, where the host says so. */
export type Answer = (code: number, count?: number) => void;

/** Where an advert stands, in the host's own pixels; nothing means the adapter's usual place. */
export interface AdPlace {
  id?: string;
  left?: number | null;
  top?: number | null;
  /** AliPay: the node that a banner covers. */
  node?: Node;
  /** The player closed it. */
  hideCb?: () => void;
}

/**
 * Where the game draws an advert. The container's children "Title", "Desc", "btnText" and "Image" are filled as far as they are
 * there; "BtnClose" closes it, a touch anywhere else opens the advert.
 */
export interface NativeAdPlace {
  container: Node;
  id?: string;
  /** The player opened or closed it. */
  hideCb?(): void;
}

/**
 * What a host can do for the game. An adapter has only the operations that its host supports. It calls an `answer` once,
 * whatever the host does or doesn't report; for adverts that cover the game `AdRequests` sees to that. Only a reward may follow a
 * failure, when a video was watched after the game had given it up.
 */
export interface Adapter {
  /** The host's own API object. */
  getInstance?(): unknown;
  /** Answers with a `VideoOutcome`. */
  showRewardAds?(answer: Answer): void;
  preloadBanner?(place: AdPlace): void;
  /** Answers 0 shown, 1 failed. */
  showBanner?(place?: AdPlace, answer?: Answer): void;
  /** `keep`: only hidden, for later. */
  hideBanner?(keep?: boolean): void;
  /** Answers 0 loaded, 1 failed. */
  showNativeAds?(place: NativeAdPlace, answer?: Answer): void;
  hideNativeAds?(): void;
  /** Loads the next `showInsert`, where the app doesn't see to that by itself. */
  prepareInsert?(): void;
  /** Answers when the advert was closed, failed or isn't shown. The game waits for it, so loading may take 1.5 s at most. */
  showInsert?(answer?: Answer, closed?: Answer): void;
  /** Answers 0 shown, 1 failed. */
  showBlockAds?(place: AdPlace, answer?: Answer): void;
  hideBlockAds?(): void;
  showAppBoxAds?(): void;
  hideAppBoxAds?(): void;
  showInterstitialFeed?(id: string, x: number, y: number, shown?: () => void, removed?: () => void): unknown;
  hideInterstitialFeed?(): unknown;
  showLargeFeed?(id: string, x: number, shown?: () => void, removed?: () => void): unknown;
  hideLargeFeed?(): unknown;
  showBannerFeed?(id: string, x: number, shown?: () => void, removed?: () => void): unknown;
  hideBannerFeed?(): unknown;
  /** Answers 0 when the share counts. */
  share?(answer: Answer): void;
  shareRecordCap?(answer: Answer): void;
  /** `seconds`: the longest that is recorded, where the host asks for it. */
  startRecordCap?(seconds?: number): void;
  stopRecordCap?(): void;
  /** 0: there is a recording to share. */
  getShareStatus?(): number;
  showPrivacyPolicy?(): unknown;
  showMoreGame?(): unknown;
  /** Opens the store's rating page. */
  comment?(): unknown;
  shareInvite?(): unknown;
  hitInvite?(answer: (times: number) => void): unknown;
  getInviteList?(answer: (list: unknown[]) => void): unknown;
  vibrateShort?(): unknown;
  vibrate?(): unknown;
  /** Huawei: answers 0 when the game may go on; rejects with -2 when the player may not play now, otherwise with -1. */
  realNameLogin?(): Promise<0>;
  /** Asks the player to allow messages. */
  subscribe?(): unknown;
  /** Asks the player to follow the game in the host's feed. */
  subscribeFeed?(): unknown;
}

export type AdapterClass = new (config: ProjectConfig) => Adapter;
