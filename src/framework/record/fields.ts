import type { Purse } from './purses.ts';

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

/**
 * What the game knows of the player from one run to the next, on every device of his. `unite` says for each field what becomes of it
 * when two records meet.
 *
 * Players have records of all earlier versions. So a field keeps its name, by which it is stored, and its shape; what is added to a
 * stored thing later is optional, and stays out of `samples`. Where another device still has an earlier version, that takes fields
 * which it doesn't know out of the copy in the cloud, but carries `special` along.
 */
export interface PlayerRecord {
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
  /** Ids of the main line by which `levels` was counted: it changes with hidden levels and with updates. Empty: nobody knows. */
  levelsLine: number[];
  orders: Order[];
  activity: Activity[];
  /** Whether each is on: as a boolean, or 1 and 0 where nothing was switched yet. */
  setting: Record<'music' | 'sound' | 'vibrate', boolean | number>;
  /** Things that happen once, and `ordersDue`: the day has begun without its orders. */
  special: {
    heart?: boolean;
    time?: boolean;
    limitedReward?: boolean;
    subscribe2?: boolean;
    orders?: boolean;
    themes?: boolean;
    ordersDue?: boolean;
    /** One for each device of the player. They tell how much of `coin` is counted. */
    purses?: Purse[];
  };
  /** The player has rated the game. */
  evaluate: boolean;
  /** Unix seconds of the player's last change. Later changes have higher ones, whatever the clock says. */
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
}

/** With what stays on the device. */
export interface UserRecord extends PlayerRecord {
  /** Who plays, for the analytics client. */
  uuid: string | null;
  /** Whether WeChat's experiment offers shares. */
  expt_test: number | null;
  /** Hearts paid for plays that haven't begun. */
  paidPlays: number | null;
  /** The copy in the cloud lacks something. */
  isUnsaved: boolean | null;
  /** Its name among the purses. */
  device: string | null;
}

export type Key = keyof UserRecord;

export const defaultData: PlayerRecord = {
  heart: 5,
  heartRestore: -1,
  infiniteHeart: -1,
  coin: 0,
  levels: 0,
  levelsPass: [],
  levelsExtra: [],
  levelsLine: [],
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

/** As on the first day. Lists and records are changed in place, so each record has its own. */
export const newPlayer = (): PlayerRecord => JSON.parse(JSON.stringify(defaultData));
export const newRecord = (): UserRecord => ({
  ...newPlayer(),
  uuid: null,
  expt_test: null,
  paidPlays: null,
  isUnsaved: null,
  device: null,
});

export const playerKeys = Object.keys(defaultData) as (keyof PlayerRecord)[];
export const keys = Object.keys(newRecord()) as Key[];

const somePurse: Purse = { device: '', earned: 0, spent: 0, hearts: 0 };

/** Fields whose default doesn't show what a value looks like: lists, and what there may not be yet. */
type Unshown = { [K in Key]: null extends UserRecord[K] ? K : UserRecord[K] extends unknown[] ? K : never }[Key];

const samples: Partial<UserRecord> & Pick<UserRecord, Unshown> = {
  levelsPass: [0],
  levelsExtra: [0],
  levelsLine: [0],
  levelsStars: [0],
  setting: { music: true, sound: true, vibrate: true },
  orders: [{ id: 0, devid: 0, state: 0 }],
  activity: [{ id: 0, i: 0 }],
  updateTime: 0,
  loginTime: 0,
  uuid: '',
  expt_test: 0,
  paidPlays: 0,
  isUnsaved: true,
  device: '',
};

/** The value of a field in a text from outside; null when it isn't one. */
export function readField<K extends Key>(key: K, value: unknown): UserRecord[K] | null {
  if (!isLike(value, samples[key] ?? (defaultData as Partial<UserRecord>)[key])) return null;
  // every change of coins counts in them
  if (key === 'special' && !isLike((value as UserRecord['special']).purses ?? [], [somePurse])) return null;
  return value as UserRecord[K];
}

/** The record as it is kept elsewhere: a list of records with one field each. */
export const writeCopy = (record: PlayerRecord): string =>
  JSON.stringify(playerKeys.filter(key => record[key] !== null).map(key => ({ [key]: record[key] })));

/** The readable fields of such a text. */
export function readCopy(text: string): Partial<PlayerRecord> {
  const records = parsed(text);
  const copy: Record<string, unknown> = Array.isArray(records) ? Object.assign({}, ...records) : {};
  return Object.fromEntries(playerKeys.filter(key => readField(key, copy[key]) !== null).map(key => [key, copy[key]]));
}

export function parsed(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}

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
