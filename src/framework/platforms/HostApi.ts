import { unfailing } from '../../engine/index.ts';

export type AdMakerName =
  | 'createRewardedVideoAd'
  | 'createRewardedAd'
  | 'createInterstitialAd'
  | 'createBannerAd'
  | 'createCustomAd'
  | 'createBlockAd'
  | 'createAppBox'
  | 'createNativeAd';

/** Functions that answer through `success` and `fail` in their options. */
type HostCallName =
  | 'login'
  | 'shareAppMessage'
  | 'showShareMenu'
  | 'vibrateShort'
  | 'requestSubscribeMessage'
  | 'checkFeedSubscribeStatus'
  | 'requestFeedSubscribe'
  | 'submitPlayerEvent'
  | 'getPlayerExtraInfo';

type AdMakers = Partial<Record<AdMakerName, (options: object) => HostAd | undefined>>;
type HostCalls = Partial<Record<HostCallName, (options: object) => unknown>>;

/** What the adapters use of a mini-game host's API object. Each host has only some of it, and any call may answer nothing. */
export interface HostApi extends AdMakers, HostCalls {
  getSystemInfoSync?(): SystemInfo | undefined;
  getLaunchOptionsSync?(): LaunchOptions | undefined;
  /** WeChat: the player's group in each of its experiments. */
  getExptInfoSync?(names: string[]): Record<string, string> | undefined;
  /** Huawei: tells why it failed by a code. */
  gameLoginWithReal?(options: object): void;
  onShow?(listener: (options?: LaunchOptions) => void): void;
  onShareAppMessage?(content: () => ShareContent): void;
  onShareTimeline?(content: () => ShareContent): void;
  onFeedStatusChange?(listener: (status: { type?: string }) => void): void;
  getGameRecorderManager?(): Recorder | undefined;
  createMediaRecorder?(): PublishingRecorder | undefined;
}

/** An advert object. Some hosts answer `load` and `show` with a promise, others only through notices. */
export interface HostAd {
  style?: Record<string, number>;
  load?(): Promise<unknown> | undefined;
  show?(): Promise<unknown> | undefined;
  hide?(): void;
  destroy?(): void;
  onLoad?(listener: (result?: unknown) => void): void;
  onError?(listener: (error: unknown) => void): void;
  onClose?(listener: (result?: { isEnded?: boolean; count?: number }) => void): void;
  onHide?(listener: () => void): void;
  /** Kuaishou: the player has earned the reward. */
  onReward?(listener: () => void): void;
  onResize?(listener: (size: { width: number; height: number }) => void): void;
  /** Huawei's native adverts, which the game draws itself. */
  reportAdShow?(item: { adId: string }): void;
  reportAdClick?(item: { adId: string }): void;
}

/** Sizes are in the host's own pixels. */
export interface SystemInfo {
  windowWidth: number;
  windowHeight: number;
  /** The app that the game runs in, where several share one API. */
  appName?: string;
  /** The device. */
  model?: string;
}

export interface LaunchOptions {
  scene?: string | number;
  /** Kuaishou: where in the app the player came from. */
  from?: string;
  query?: Record<string, string> | null;
}

export interface ShareContent {
  title?: string;
  imageUrl?: string;
}

export interface Recorder {
  start(options: object): void;
  stop(): void;
  onStop(listener: (result: { videoPath?: string; videoID?: string }) => void): void;
  onError(listener: (error: unknown) => void): void;
}

export interface PublishingRecorder extends Recorder {
  publishVideo(options: { video: string; callback: (error?: unknown) => void }): void;
}

/**
 * The API object that a host keeps under a global name. Its calls never throw. Empty where there is none, so that everything counts
 * as missing.
 */
export const hostApi = (name: string): HostApi => unfailing(((globalThis as Record<string, unknown>)[name] ?? {}) as HostApi);

/** Calls a function of the host and answers what it hands to `success`; null when it fails or doesn't exist. */
export const ask = <T = unknown>(api: HostApi, name: HostCallName, options: object = {}): Promise<T | null> =>
  new Promise(resolve => {
    const fail = () => resolve(null);
    if (api[name]) api[name]({ ...options, success: (result = {} as T) => resolve(result), fail });
    else fail();
  });

/** Hosts hand out records, broken calls errors. */
export const logFailure = (error: unknown): void =>
  console.log('[platform] advert failed', error instanceof Error ? error.message : JSON.stringify(error));
