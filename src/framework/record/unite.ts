import type { Activity, Order, PlayerRecord } from './fields.ts';
import { countBy, uniteProgress } from './progress.ts';
import { coinsIn, heartsIn, type Purse, unitePurses } from './purses.ts';

/** What becomes of the device's record and of a copy that it meets. */
export function unite(device: PlayerRecord, copy: Partial<PlayerRecord>): PlayerRecord {
  const time = Number(device.updateTime);
  const copyTime = Number(copy.updateTime ?? 0);
  // nobody has played yet, neither here nor there
  if (!time && !copyTime) return device;
  const line = device.levelsLine.length ? device.levelsLine : (copy.levelsLine ?? []);
  const [mine, theirs] = [device, { ...device, ...copy }].map(record => ({ ...record, ...countBy(line, record) }));
  // where the player has changed nothing since, a day that has begun has paid what was won before
  const isNextDay = Date.parse(theirs.loginDate) > Date.parse(mine.loginDate);
  const isLater = copyTime > time || (copyTime === time && isNextDay);
  // who began later has been without the other until now
  const isNew = Number(mine.loginTime) > Number(theirs.loginTime);
  const isCopyNew = Number(theirs.loginTime) > Number(mine.loginTime);
  const [newer, older] = isLater || isNew || theirs.levels > mine.levels ? [theirs, mine] : [mine, theirs];
  const isSameDay = newer.loginDate === older.loginDate;
  const { limitedReward, ordersDue, ...once } = older.special;
  const purses = unitePurses(pursesOf(newer), pursesOf(older));
  const uncounted = isLater && !isCopyNew ? uncountedIn(theirs) : Math.max(uncountedIn(mine), uncountedIn(theirs));
  return {
    // what was won, earned, bought or opened in either stays
    ...uniteProgress(newer, older),
    activity: uniteThemes(newer.activity, older.activity),
    // the same ones may have been spent on two devices
    coin: Math.max(0, uncounted + coinsIn(purses)),
    // with those that were bought on the other and are still there
    heart: newer.heart + Math.min(older.heart, heartsIn(purses) - heartsIn(pursesOf(newer))),
    orders: isSameDay ? uniteOrders(newer.orders, older.orders) : newer.orders,
    special: { ...newer.special, ...once, ...(isSameDay && limitedReward && { limitedReward }), purses },
    evaluate: newer.evaluate || older.evaluate,
    loginTime: isNew ? theirs.loginTime : (mine.loginTime ?? theirs.loginTime),
    updateTime: Math.max(time, copyTime),
    isFirst: newer.isFirst && older.isFirst,
    // all else is as the player left it last
    heartRestore: newer.heartRestore,
    infiniteHeart: newer.infiniteHeart,
    setting: newer.setting,
    loginDate: newer.loginDate,
    openNum: newer.openNum,
    star: newer.star,
    levelsStars: newer.levelsStars,
    wxRankReport3: newer.wxRankReport3,
    free: newer.free,
    guide: newer.guide,
  };
}

const pursesOf = ({ special }: PlayerRecord): Purse[] => special.purses ?? [];
/** Coins from versions without purses. */
const uncountedIn = (record: PlayerRecord): number => record.coin - coinsIn(pursesOf(record));

/** Each order as far as it got. */
const uniteOrders = (newer: Order[], older: Order[]): Order[] =>
  newer.map(order => ({ ...order, state: Math.max(order.state, older.find(({ id }) => id === order.id)?.state ?? 0) }));

/** Each theme as far as it was won. */
function uniteThemes(newer: Activity[], older: Activity[]): Activity[] {
  const furthest = new Map<number, number>();
  for (const { id, i } of [...newer, ...older]) furthest.set(id, Math.max(i, furthest.get(id) ?? 0));
  return [...furthest].map(([id, i]) => ({ id, i }));
}
