import { clock, events, machine } from '../engine/index.ts';
import { compress, decompress } from './Compress.ts';
import { EventName, PLATFORM } from './Constant.ts';
import { post, readAnswer } from './http.ts';
import { LocalStorage } from './LocalStorage.ts';
import { platform } from './Platform.ts';
import { recordInApp } from './platforms/native.ts';
import { settings } from './settings.ts';
import { unixTime } from './Utils.ts';
import { tips } from './ui/Tips.ts';

export interface Order {
  id: number;
  /** The level to win. */
  devid: number;
  /** 0 open, 1 won, 2 reward claimed. */
  state: number;
}

/** How far the player is in a theme. */
export interface Activity {
  id: number;
  /** Levels won. */
  i: number;
}

/** What the game knows of the player from one run to the next. */
export interface UserRecord {
  heart: number;
  /** Unix seconds at which the next heart is due; -1: none is pending. */
  heartRestore: number;
  infiniteHeart: number;
  coin: number;
  /** Levels of the main line won in order, so the index of the next one. */
  levels: number;
  /** Ids of levels won further on, and of levels unlocked by a video. */
  levelsPass: number[];
  levelsExtra: number[];
  orders: Order[];
  activity: Activity[];
  /** Whether each is on: as a boolean, or 1 and 0 where nothing was switched yet. */
  setting: Record<'music' | 'sound' | 'vibrate', boolean | number>;
  /** Things that happen once. */
  special: { heart?: boolean; time?: boolean; limitedReward?: boolean; subscribe2?: boolean; orders?: boolean; themes?: boolean };
  /** The player has rated the game. */
  evaluate: boolean;
  /** Unix seconds of the player's last change. */
  updateTime: number | null;
  /** Unix seconds of the first login, and the day of the last one. */
  loginTime: number | null;
  loginDate: string;
  isFirst: boolean;
  /** Launches. */
  openNum: number;
  star: number;
  levelsStars: number[];
  wxRankReport3: number;
  free: number;
  guide: number;
  /** These two stay on the device: who plays, for the analytics client, and whether WeChat's experiment offers shares. */
  uuid: string | null;
  expt_test: number | null;
}

/** Values of one run. */
export interface TempData {
  levelID: number;
  /** Counted from 0. */
  levelOrder: number;
  /** 0: the main line. */
  levelTheme: number;
  levelThemeName: string;
  levelThemeName2: string;
  /** Hint blocks bought in this play. */
  tips: boolean[];
  activityTips: boolean;
  isNewDay: boolean;
  isFirst: boolean;
  /** Unix seconds. */
  lastInsertTime: number;
  lastFeedBackTime: number;
  /** The switches came. */
  sort: boolean;
  /** The analytics client knows who plays. */
  userSet: boolean;
  /** ByteDance: 1 launched from the feed, 2 entered from it. */
  requestFeedSubscribe: number;
  canGetGift: boolean;
}

const PREFIX = 'user_';
const CLOUD_KEY = 'user_data';
/** Seconds between two uploads. */
const UPLOAD_PAUSE = 0.2;
/** Seconds between two looks for what another tab has written. */
const LOOK_PAUSE = 1;

const defaultData: Omit<UserRecord, 'uuid' | 'expt_test'> = {
  heart: 5,
  heartRestore: -1,
  infiniteHeart: -1,
  coin: 0,
  levels: 0,
  levelsPass: [],
  levelsExtra: [],
  orders: [],
  activity: [],
  setting: { music: 1, sound: 1, vibrate: 0 },
  special: {},
  evaluate: false,
  updateTime: null,
  loginTime: null,
  loginDate: '',
  isFirst: true,
  openNum: 0,
  star: 0,
  levelsStars: [],
  wxRankReport3: 0,
  free: 0,
  guide: 0,
};

const keys = Object.keys(defaultData) as (keyof typeof defaultData)[];

/** For fields whose default doesn't show what a value looks like. */
const samples: Partial<UserRecord> = {
  levelsPass: [0],
  levelsExtra: [0],
  levelsStars: [0],
  setting: { music: true, sound: true, vibrate: true },
  orders: [{ id: 0, devid: 0, state: 0 }],
  activity: [{ id: 0, i: 0 }],
  updateTime: 0,
  loginTime: 0,
  uuid: '',
  expt_test: 0,
};

const progress = ['levels', 'levelsPass', 'levelsExtra'] as const;

type Key = keyof UserRecord;

/** The player record. It is written at every change, so a game that is closed at any moment goes on as it was. */
class User {
  readonly defaultData = defaultData;
  private readonly cache: Partial<UserRecord> = {};
  private readonly temp: Partial<TempData> = {};
  private isStorageLost = false;
  /** The copy elsewhere has been read, or there is none: writing it can't lose anything. */
  private isCopyKnown = false;
  private lastUpload = 0;
  private isUploadDue = false;
  private isQuiet = false;
  private lastLook = 0;

  /** A list or record may be changed in place, and is kept by `set`. */
  get<K extends Key>(key: K): UserRecord[K] {
    this.lookAround();
    if (this.cache[key] === undefined) this.cache[key] = this.stored(key) ?? fallback(key);
    return this.cache[key] as UserRecord[K];
  }

  set<K extends Key>(key: K, value: UserRecord[K]): void {
    this.lookAround();
    this.cache[key] = value;
    // the others aren't the player's
    if (key in defaultData && !this.isQuiet) this.cache.updateTime = unixTime();
    this.save();
  }

  /** For what the game changes by itself: that makes the record no newer than one which the player has changed elsewhere. */
  quietly(change: () => void): void {
    const before = this.isQuiet;
    this.isQuiet = true;
    try {
      change();
    } finally {
      this.isQuiet = before;
    }
  }

  getTempData<K extends keyof TempData>(key: K): TempData[K] | undefined {
    return this.temp[key];
  }

  setTempData<K extends keyof TempData>(key: K, value: TempData[K]): void {
    this.temp[key] = value;
  }

  /** As on the first day; what stays on the device stays. */
  reset(): void {
    for (const key of keys) {
      delete this.cache[key];
      LocalStorage.removeItem(PREFIX + key);
    }
    announce();
  }

  /** Takes over a copy of the record from elsewhere, as far as it is readable. Progress never goes back. */
  take(copy: Record<string, unknown>): void {
    const behind = Number(copy.levels ?? 0) < this.get('levels');
    for (const key of keys) {
      if (behind && (progress as readonly string[]).includes(key)) continue;
      if (isLike(copy[key], sample(key))) Object.assign(this.cache, { [key]: copy[key] });
    }
    this.save();
    announce();
  }

  /** Sends the record to the cloud, where the host has one. Nobody waits for it. */
  async upload(): Promise<void> {
    if (!this.hasCloud || !this.isCopyKnown || this.isUploadDue) return;
    if (!globalThis.openid) {
      console.log('[user] not uuid upload');
      return;
    }
    const rest = this.lastUpload / 1000 + UPLOAD_PAUSE - machine.now() / 1000;
    if (rest > 0) {
      this.isUploadDue = true;
      await machine.wait(Math.min(rest, UPLOAD_PAUSE));
      this.isUploadDue = false;
    }
    this.lastUpload = machine.now();
    await post(settings.dataRoot + 'common/game-data/save', { ...this.cloudFields, d_data: compress(this.copy) });
  }

  /** Compares the record with its copy in the cloud or the iOS app and keeps the better one. Without a sign-in it never ends. */
  async download(): Promise<void> {
    // until the copy comes the player goes on from a record that may be old
    const stamp = this.get('updateTime');
    if (platform.is(PLATFORM.IOS)) this.compare(await recordInApp.read(), stamp);
    if (!this.hasCloud) return;
    while (!globalThis.openid) await machine.wait(0.1);
    for (let attempt = 1; attempt <= 5; attempt++) {
      const answer = readAnswer(await post(settings.dataRoot + 'common/game-data/get', this.cloudFields));
      if (!answer) await machine.wait(0.5);
      if (answer?.status !== 0) continue;
      this.isCopyKnown = true;
      const text = (answer.data as Record<string, unknown> | null)?.[CLOUD_KEY];
      if (typeof text !== 'string' || !text) continue;
      this.compare(decompress(text), stamp);
      return;
    }
  }

  /** What is kept elsewhere too: a list of records with one field each. */
  private get copy(): string {
    return JSON.stringify(keys.filter(key => this.get(key) !== null).map(key => ({ [key]: this.get(key) })));
  }

  private compare(text: string, stamp: number | null): void {
    const records = parsed(text),
      copy = Array.isArray(records) && Object.assign({}, ...records);
    this.isCopyKnown = true;
    if (copy && !this.isBetterThan(copy, stamp)) this.take(copy);
  }

  private isBetterThan(copy: Record<string, unknown>, stamp: number | null): boolean {
    if (!stamp) return !copy.updateTime;
    return stamp >= Number(copy.updateTime ?? 0) && this.get('levels') >= Number(copy.levels ?? 0);
  }

  /** A page may lie open in several tabs. The one in which the player went on last is right. */
  private lookAround(): void {
    const now = machine.now() / 1000;
    if (Math.abs(now - this.lastLook) < LOOK_PAUSE) return;
    this.lastLook = now;
    const stamp = this.stored('updateTime');
    if (this.cache.updateTime === undefined) this.cache.updateTime = stamp;
    if (Number(stamp) <= Number(this.cache.updateTime)) return;
    for (const key of keys) delete this.cache[key];
    announce();
  }

  private get hasCloud(): boolean {
    return platform.is(PLATFORM.WECHAT_MINIGANE, PLATFORM.ZJTD_MINIGAME, PLATFORM.KS_MINIGAME);
  }

  private get cloudFields() {
    return { app_name: platform.getConfig()?.app_name ?? '', uuid: globalThis.openid ?? '', d_key: CLOUD_KEY };
  }

  private stored<K extends Key>(key: K): UserRecord[K] | null {
    const value = parsed(LocalStorage.getItem(PREFIX + key));
    return isLike(value, sample(key)) ? (value as UserRecord[K]) : null;
  }

  private save(): void {
    const fields = Object.entries(this.cache).filter(([, value]) => value !== null);
    const kept = fields.map(([key, value]) => LocalStorage.setItem(PREFIX + key, JSON.stringify(value)));
    if (this.isCopyKnown && platform.is(PLATFORM.IOS)) recordInApp.write(this.copy);
    if (this.isStorageLost || kept.every(Boolean)) return;
    this.isStorageLost = true;
    tips.show('存储空间不足，本次进度可能无法保存');
  }
}

export const user = new User();

/** The whole record is another one: what shows it draws itself anew. */
function announce(): void {
  clock.nextFrame(() => {
    for (const event of [EventName.REFRESH_VIEW, EventName.REFESH_HEART, EventName.REFRESH_COIN]) events.emit(event);
  });
}

const sample = (key: Key): unknown => samples[key] ?? (defaultData as Partial<UserRecord>)[key];

/** A copy, because lists and records are changed in place. */
const fallback = <K extends Key>(key: K) => parsed(JSON.stringify((defaultData as Partial<UserRecord>)[key] ?? null)) as UserRecord[K];

/**
 * Whether an outside value is built like the sample: numbers whole, and below 0 only if it is; lists of elements like its first;
 * records with all its fields. Switches may be written as 1 and 0.
 */
function isLike(value: unknown, sample: unknown): boolean {
  if (typeof sample === 'number') return Number.isInteger(value) && (sample < 0 || (value as number) >= 0);
  if (typeof sample === 'boolean') return typeof value === 'boolean' || value === 0 || value === 1;
  if (Array.isArray(sample)) return Array.isArray(value) && value.every(each => isLike(each, sample[0]));
  if (typeof value !== typeof sample || value === null || Array.isArray(value)) return false;
  return (
    typeof sample !== 'object' ||
    Object.entries(sample as object).every(([key, part]) => isLike((value as Record<string, unknown>)[key], part))
  );
}

function parsed(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}
