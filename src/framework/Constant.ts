import { LevelEvent } from '../levelEvents.ts';

export const MAX_HEART = 5;
/** Seconds until the next heart. */
export const RESTORE_HEART_COST = 1800;
/** Coins for five hearts, for more time in a level, and for one block of hints. */
export const EXCHANGE_HEART_COIN_COST = 800;
export const EXCHANGE_TIME_COIN_COST = 500;
export const EXCHANGE_TIPS_COIN_COST = 500;

/** The whole heart economy. */
export const IS_OPEN_HEART: boolean = true;
/** ByteDance's players are asked whether they allow messages. */
export const OPEN_SUBSCRIBE: boolean = false;
/** The iOS app shows the game in a web view, which takes messages in place of calls. */
export const IS_WEB_IOS = Boolean(globalThis.webkit && !globalThis.callNative);
/** Kuaishou rewards are reported to the login-and-share service. */
export const IS_BRANNIC: boolean = false;

/** Where the game runs. Stored and reported, so the values stay. */
export const PLATFORM = {
  DEV: 1,
  WECHAT_MINIGANE: 2,
  ZJTD_MINIGAME: 3,
  KS_MINIGAME: 4,
  QQ_MINIGAME: 5,
  BAIDU_MINIGAME: 6,
  VIVO_MINIGAME: 7,
  OPPO_MINIGAME: 8,
  HUAWEI_MINIGAME: 9,
  XIAOMI_MINIGAME: 10,
  MEIZU_MINIGAME: 11,
  ANDROID: 12,
  ALIPAY_MINIGANE: 13,
  MANGOTV_MINIGAME: 14,
  IOS: 15,
  ANDROID_OPPO: 16,
  ANDROID_XIAOMI: 17,
  ANDROID_HUAWEI: 18,
  ANDROID_VIVO: 19,
  ANDROID_GOOGLE: 20,
  ANDROID_SAMSUNG: 21,
  H5_ZY: 'H5_ZY',
} as const;
export type PlatformValue = (typeof PLATFORM)[keyof typeof PLATFORM];

/** The Android app, in its own edition and those of the stores. */
export const androidEditions = [
  PLATFORM.ANDROID,
  PLATFORM.ANDROID_OPPO,
  PLATFORM.ANDROID_XIAOMI,
  PLATFORM.ANDROID_HUAWEI,
  PLATFORM.ANDROID_VIVO,
  PLATFORM.ANDROID_GOOGLE,
  PLATFORM.ANDROID_SAMSUNG,
];

/** Hosts on which players have an account: their record has a copy in the cloud, and events go to an analytics client. */
export const accountHosts = [PLATFORM.WECHAT_MINIGANE, PLATFORM.ZJTD_MINIGAME, PLATFORM.KS_MINIGAME];

/** Names of the game towards a host and the back-end. An empty text means that the release has no such thing. */
export interface ProjectConfig {
  app_name: string;
  version: string;
  appid: string;
  /** Ids of advert places. */
  rewardId: string;
  bannerId: string;
  insertId: string;
  nativeAdId?: string;
  blockAdId?: string;
  appBoxAdId?: string;
  /** Project id of the product-analytics client. */
  reportId?: string;
  adChannel?: string;
  /** Quick games: the oldest runtime that may start the game. */
  minPlatformVersion?: number;
  /** ByteDance: what the player is asked to follow in the feed. */
  contentID?: string;
  contentScene?: number;
}

const project = (more: Partial<ProjectConfig> = {}): ProjectConfig => ({
  app_name: 'little_kitchen',
  version: '1.0.0',
  appid: '',
  rewardId: '',
  bannerId: '',
  insertId: '',
  ...more,
});

/** One entry a host. A release writes its ids in before the game starts. */
export const PROJECT_CONFIG = {
  DEV: project({ nativeAdId: '' }),
  WX: project({ blockAdId: '', reportId: '' }),
  QQ: project({ blockAdId: '', appBoxAdId: '' }),
  ZJTD: project({ reportId: '' }),
  KS: project({ reportId: '' }),
  VIVO: project(),
  OPPO: project(),
  BAIDU: project(),
  XIAOMI: project(),
  HUAWEI: project({ nativeAdId: '' }),
  MEIZU: project(),
  ALI_PAY: project(),
  MANGOTV_MINIGANE: project(),
  H5_ZY: project({ adChannel: '' }),
  ANDROID: project({ nativeAdId: '' }),
  IOS: project(),
};

/** Events on the global event target. */
export const EventName = {
  ...LevelEvent,
  REFESH_HEART: 'refreshHeart',
  REFRESH_COIN: 'refreshCoin',
  /** With { coin, heart }: which displays of the main screen are shown. */
  CHANGE_MAIN_ASSETS_STATE: 'changeMainAssetsState',
  /** The player came in through ByteDance's feed. */
  GAME_REBACK: 'gameReBack',
  /** The player came in through Kuaishou's sidebar. */
  SIDEBAR_GIFT: 'sidebarGift',
  /** Plays the level that the temporary values of the player record name. */
  SHOW_LEVEL: 'showLevel',
  SHOW_MAIN: 'showMain',
  GAME_RESTART: 'gameRestart',
  /** The main screen draws itself anew. */
  REFRESH_VIEW: 'refreshView',
} as const;

/** Prefabs of popups, in the bundle "game" under "prefab/". */
export const PopupName = {
  GET_HEART: 'GetHeart',
  GET_TIME: 'GetTime',
  GET_TIPS: 'GetTips',
  GET_ACTIVITY_TIPS: 'GetActivityTips',
  GET_HAND_TIPS: 'GetHandTips',
  UnlockMenu: 'UnlockMenu',
  Setting: 'Setting',
  Gift: 'Gift',
  Evaluate: 'Evaluate',
  EvaluateWord: 'EvaluateWord',
  FeedBack: 'FeedBack',
  Orders: 'Orders',
  Activitys: 'Activitys',
  Debug: 'Debug',
  Ready: 'Ready',
  Success: 'Success',
  Fail: 'Fail',
  Revive: 'Revive',
} as const;

/** JSON files of the bundle "game". */
export const ConfigName = {
  MENU: 'config/menu',
  ACTIVITY: 'config/activity',
  ORDER: 'config/order',
  TIPS: 'config/tips',
} as const;

/** Sounds of the bundle "game". */
export const SoundName = {
  CLICK: 'audio/click',
  WIN: 'audio/win',
  LOSE: 'audio/lose',
} as const;

/** The tunes of the bundle "game". The first one is the usual one. */
export const MUSIC = ['audio/bgm', 'audio/bgm2', 'audio/bgm3'] as const;
