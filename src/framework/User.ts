import { clock, events, machine } from '../engine/index.ts';
import { EventName, PLATFORM } from './Constant.ts';
import { randomString } from './http.ts';
import { platform } from './Platform.ts';
import { recordInApp } from './platforms/native.ts';
import { CloudCopy } from './record/CloudCopy.ts';
import {
  defaultData,
  fallback,
  type Key,
  type PlayerRecord,
  type Purse,
  playerKeys,
  readCopy,
  type UserRecord,
  writeCopy,
} from './record/fields.ts';
import { StoredFields } from './record/StoredFields.ts';
import { unite } from './record/unite.ts';
import { unixTime } from './Utils.ts';
import { tips } from './ui/Tips.ts';

export type { Activity, Order, UserRecord } from './record/fields.ts';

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
  /** The switches came, and hold. */
  sort: boolean;
  /** The analytics client knows who plays. */
  userSet: boolean;
  /** ByteDance: 1 launched from the feed, 2 entered from it. */
  requestFeedSubscribe: number;
  canGetGift: boolean;
}

/** Seconds between two looks for what another tab has written. */
const LOOK_PAUSE = 1;

/**
 * The player record. It is written at every change, so a game that is closed at any moment goes on as it was; and where the host keeps
 * a copy of it elsewhere, each change reaches that too, sooner or later.
 */
class User {
  readonly defaultData = defaultData;
  private cache: Partial<UserRecord> = {};
  private readonly temp: Partial<TempData> = {};
  private readonly stored = new StoredFields();
  private readonly cloud = new CloudCopy({
    isUnsaved: () => this.get('isUnsaved') === true,
    copy: () => this.copy,
    sent: copy => copy === this.copy && this.set('isUnsaved', false),
    meet: copy => this.meet(copy),
  });
  /** The iOS app has told its record: writing that can't lose anything. */
  private isAppKnown = false;
  /** The storage has all of it. */
  private isKept = true;
  private isStorageLost = false;
  private lastLook = 0;
  /** Changes that are going on, one within the other, and what they have done so far. */
  private depth = 0;
  private isQuiet = false;
  private isChanged = false;
  private isNewer = false;

  /** A list or record may be changed in place, and is kept by `set`. */
  get<K extends Key>(key: K): UserRecord[K] {
    this.lookAround();
    this.regain();
    return this.known(key);
  }

  set<K extends Key>(key: K, value: UserRecord[K]): void {
    this.together(() => {
      const gain = Number(value) - Number(this.known(key));
      if (key === 'coin') this.count(gain, 0);
      // hearts that the game adds by itself are due on every device
      if (key === 'heart' && gain > 0 && !this.isQuiet) this.count(0, gain);
      this.cache[key] = value;
      this.isChanged = true;
      // the others aren't the player's
      if (!(key in defaultData)) return;
      this.cache.isUnsaved = true;
      this.isNewer ||= !this.isQuiet;
    });
  }

  /** What one action changes is stored as one: an app that ends meanwhile has done all of it or nothing. */
  together<T>(change: () => T): T {
    this.lookAround();
    this.depth++;
    try {
      return change();
    } finally {
      if (--this.depth === 0 && this.isChanged) this.save();
    }
  }

  /**
   * For what the game changes by itself: that makes the record no newer than one which the player has changed elsewhere, and goes to
   * the copy with the next change of his.
   */
  quietly(change: () => void): void {
    const before = this.isQuiet;
    this.isQuiet = true;
    try {
      this.together(change);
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
    for (const key of playerKeys) {
      delete this.cache[key];
      this.stored.remove(key);
    }
    this.set('isUnsaved', true);
    announce();
  }

  /** Sends the record to the cloud now, where the host has one. What the player changes goes there by itself. */
  async upload(): Promise<void> {
    if (!globalThis.openid) console.log('[user] not uuid upload');
    await this.cloud.wake();
  }

  /** Unites the record with its copy in the cloud or the iOS app. The promise is kept when that is done or has failed for now. */
  async download(): Promise<void> {
    // known from now on, whatever becomes of the storage
    void this.all;
    if (platform.is(PLATFORM.IOS)) {
      const copy = await recordInApp.read();
      this.isAppKnown = true;
      this.meet(copy);
    }
    await this.cloud.read();
  }

  private known<K extends Key>(key: K): UserRecord[K] {
    if (this.cache[key] === undefined) this.cache[key] = this.stored.read(key) ?? fallback(key);
    return this.cache[key] as UserRecord[K];
  }

  /** The whole record of the player. */
  private get all(): PlayerRecord {
    return Object.fromEntries(playerKeys.map(key => [key, this.known(key)])) as unknown as PlayerRecord;
  }

  private get copy(): string {
    return writeCopy(this.all);
  }

  /** What this device has counted. */
  private get purse(): Purse | undefined {
    return this.known('purses').find(({ device }) => device === this.known('device'));
  }

  /** Spent coins are below 0. */
  private count(coins: number, hearts: number): void {
    const { purse = { device: randomString(8), earned: 0, spent: 0, hearts: 0 } } = this;
    purse.earned += Math.max(0, coins);
    purse.spent += Math.max(0, -coins);
    purse.hearts += hearts;
    this.cache.device = purse.device;
    this.cache.purses = [...this.known('purses').filter(one => one !== purse), purse];
  }

  private meet(text: string): void {
    const before = this.copy;
    const purse = JSON.stringify(this.purse);
    this.together(() => {
      Object.assign(this.cache, unite(this.all, readCopy(text)));
      // another device counts under the same name, since it began with a copy of this one's storage
      if (JSON.stringify(this.purse) !== purse) this.cache.device = '';
      this.cache.isUnsaved = this.copy !== text;
      this.isChanged = true;
    });
    if (this.copy !== before) announce();
  }

  /** A page may lie open in several tabs. The one in which the player went on last is right. */
  private lookAround(): void {
    const now = machine.now() / 1000;
    if (this.depth || Math.abs(now - this.lastLook) < LOOK_PAUSE) return;
    this.lastLook = now;
    const updateTime = this.stored.read('updateTime');
    if (Number(updateTime) > Number(this.known('updateTime'))) {
      this.cache = { updateTime };
      this.stored.forget();
      announce();
      return;
    }
    // somebody has cleared it: the next change writes all of it
    if (this.stored.isEmpty) this.stored.forget();
    if (!this.isKept) this.isKept = this.stored.write(this.cache);
  }

  /** Storage that failed may work by now. Then what is there counts, and no number goes down. */
  private regain(): void {
    // who reads one field after the other wants them to fit together
    if (this.depth) return;
    for (const [key, value] of this.stored.readAgain()) {
      const mine = this.cache[key];
      if (value !== null) Object.assign(this.cache, { [key]: typeof value === 'number' ? Math.max(value, Number(mine)) : value });
    }
  }

  private save(): void {
    const { isNewer } = this;
    this.isChanged = this.isNewer = false;
    this.regain();
    if (isNewer) this.cache.updateTime = Math.max(unixTime(), Number(this.known('updateTime')) + 1);
    this.isKept = this.stored.write(this.cache);
    if (this.isAppKnown) recordInApp.write(this.copy);
    if (isNewer) void this.cloud.wake();
    if (this.isKept || this.isStorageLost) return;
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
