import { clock, events, machine } from '../engine/index.ts';
import { EventName, PLATFORM } from './Constant.ts';
import { randomString } from './http.ts';
import { platform } from './Platform.ts';
import { recordInApp } from './platforms/native.ts';
import { CloudCopy } from './record/CloudCopy.ts';
import { defaultData, type Key, newPlayer, newRecord, playerKeys, readCopy, type UserRecord, writeCopy } from './record/fields.ts';
import { count, type Purse } from './record/purses.ts';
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
  private record = newRecord();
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
  /** The storage has been read: writing that can't lose anything. */
  private isStorageKnown = false;
  /** The storage has all of it. */
  private isKept = true;
  private isStorageLost = false;
  private lastLook = 0;
  private hasLooked = false;
  /** Changes that are going on, one within the other, and what they have done so far. */
  private depth = 0;
  private isQuiet = false;
  private isChanged = false;
  private isNewer = false;

  /** A list or record may be changed in place, and is kept by `set`. */
  get<K extends Key>(key: K): UserRecord[K] {
    this.lookAround();
    return this.record[key];
  }

  set<K extends Key>(key: K, value: UserRecord[K]): void {
    this.together(() => {
      const gain = Number(value) - Number(this.record[key]);
      if (key === 'coin') this.count({ coins: gain });
      // hearts that the game adds by itself are due on every device
      if (key === 'heart' && !this.isQuiet) this.count({ hearts: gain });
      const { purses } = this.record.special;
      this.record[key] = value;
      // whoever sets a flag there may have read the rest before another tab's record came: old purses mustn't come back
      this.record.special.purses = purses;
      this.isChanged = true;
      // the others aren't the player's
      if (!(key in defaultData)) return;
      this.record.isUnsaved = true;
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
    for (const key of playerKeys) this.stored.remove(key);
    this.record = { ...this.record, ...newPlayer() };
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
    if (platform.is(PLATFORM.IOS)) {
      const copy = await recordInApp.read();
      this.isAppKnown = true;
      this.meet(copy);
    }
    await this.cloud.read();
  }

  private get copy(): string {
    return writeCopy(this.record);
  }

  /** What this device has counted. */
  private get purse(): Purse | undefined {
    return this.record.special.purses?.find(({ device }) => device === this.record.device);
  }

  private count(gain: { coins?: number; hearts?: number }): void {
    this.record.device ||= randomString(8);
    this.record.special.purses ??= [];
    count(this.record.special.purses, this.record.device, gain);
  }

  private meet(text: string): void {
    this.together(() => {
      const before = this.copy;
      const purse = JSON.stringify(this.purse);
      Object.assign(this.record, unite(this.record, readCopy(text)));
      // another device counts under the same name, since it began with a copy of this one's storage
      if (JSON.stringify(this.purse) !== purse) this.record.device = '';
      this.record.isUnsaved = this.copy !== text;
      this.isChanged = true;
      if (this.copy !== before) announce();
    });
  }

  /**
   * The storage may fail at first, be cleared, or be written by another tab. The tab in which the player went on last is right. Code
   * that runs in one go sees one record, so that what it sets fits what it got.
   */
  private lookAround(): void {
    if (this.hasLooked) return;
    this.hasLooked = true;
    void Promise.resolve().then(() => {
      this.hasLooked = false;
    });
    if (!this.isStorageKnown) this.open();
    const now = machine.now() / 1000;
    if (!this.isStorageKnown || Math.abs(now - this.lastLook) < LOOK_PAUSE) return;
    this.lastLook = now;
    const time = this.stored.updateTime;
    // the next change writes all of it
    if (time === null) this.stored.forget();
    const record = Number(time) > Number(this.record.updateTime) && this.stored.read();
    if (record) {
      this.record = record;
      announce();
    } else if (!this.isKept) this.isKept = this.stored.write(this.record);
  }

  private open(): void {
    const stored = this.stored.read();
    const isLate = !this.isKept;
    this.isKept = this.isStorageKnown = stored !== null;
    if (!stored) return;
    const early = this.record;
    this.record = stored;
    if (isLate) announce();
    if (!early.updateTime) return;
    // what the player did meanwhile began with nothing, so it is newer than nothing else
    Object.assign(this.record, unite(stored, { ...early, updateTime: 1 }), { isUnsaved: true });
    this.isNewer = true;
    this.save();
  }

  private save(): void {
    const { isNewer, record } = this;
    this.isChanged = this.isNewer = false;
    if (isNewer) record.updateTime = Math.max(unixTime(), Number(record.updateTime) + 1);
    this.isKept = this.isStorageKnown && this.stored.write(record);
    if (this.isAppKnown) recordInApp.write(this.copy);
    if (isNewer) void this.cloud.wake();
    if (this.isKept || this.isStorageLost) return;
    this.isStorageLost = true;
    tips.show('存储空间不足，本次进度可能无法保存', 1);
  }
}

export const user = new User();

/** The whole record is another one: what shows it draws itself anew. */
function announce(): void {
  clock.nextFrame(() => {
    for (const event of [EventName.REFRESH_VIEW, EventName.REFESH_HEART, EventName.REFRESH_COIN]) events.emit(event);
  });
}
