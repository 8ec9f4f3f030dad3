import type { Activity, Order, PlayerRecord, Purse } from './fields.ts';
import { countBy, uniteProgress } from './progress.ts';

/** What becomes of the device's record and of a copy that it meets. The copy is the newer one if it was changed later or has more levels. */
export function unite(device: PlayerRecord, copy: Partial<PlayerRecord>): PlayerRecord {
  const time = Number(device.updateTime);
  const copyTime = Number(copy.updateTime ?? 0);
  // nobody has played yet, neither here nor there
  if (!time && !copyTime) return device;
  const line = device.levelsLine.length ? device.levelsLine : (copy.levelsLine ?? []);
  // a copy from a version without purses has counted none of its coins
  const copied = { ...device, ...(copy.coin !== undefined && { purses: [] }), ...copy };
  const [mine, theirs] = [device, copied].map(record => ({ ...record, ...countBy(line, record) }));
  const [newer, older] = copyTime > time || theirs.levels > mine.levels ? [theirs, mine] : [mine, theirs];
  const purses = unitePurses(newer.purses, older.purses);
  const isSameDay = newer.loginDate === older.loginDate;
  const { limitedReward, ordersDue, ...once } = older.special;
  return {
    // what was won, earned, bought or opened in either stays
    ...uniteProgress(newer, older),
    activity: uniteThemes(newer.activity, older.activity),
    purses,
    // the same ones may have been spent on two devices
    coin: Math.max(0, Math.max(uncounted(newer), uncounted(theirs)) + counted(purses)),
    heart: newer.heart + bought(purses) - bought(newer.purses),
    orders: isSameDay ? uniteOrders(newer.orders, older.orders) : newer.orders,
    special: { ...newer.special, ...once, ...(isSameDay && limitedReward && { limitedReward }) },
    evaluate: newer.evaluate || older.evaluate,
    updateTime: Math.max(time, copyTime),
    // all else is as the player left it last
    heartRestore: newer.heartRestore,
    infiniteHeart: newer.infiniteHeart,
    setting: newer.setting,
    loginTime: newer.loginTime,
    loginDate: newer.loginDate,
    isFirst: newer.isFirst,
    openNum: newer.openNum,
    star: newer.star,
    levelsStars: newer.levelsStars,
    wxRankReport3: newer.wxRankReport3,
    free: newer.free,
    guide: newer.guide,
  };
}

const counted = (purses: Purse[]): number => purses.reduce((sum, { earned, spent }) => sum + earned - spent, 0);
const bought = (purses: Purse[]): number => purses.reduce((sum, { hearts }) => sum + hearts, 0);
/** Coins from versions without purses. A new device lacks them until it has read the copy. */
const uncounted = ({ coin, purses }: PlayerRecord): number => coin - counted(purses);

/** For each device the higher numbers. */
function unitePurses(newer: Purse[], older: Purse[]): Purse[] {
  const purses = new Map<string, Purse>();
  for (const purse of [...newer, ...older]) {
    const { device, earned, spent, hearts } = purses.get(purse.device) ?? purse;
    purses.set(device, {
      device,
      earned: Math.max(earned, purse.earned),
      spent: Math.max(spent, purse.spent),
      hearts: Math.max(hearts, purse.hearts),
    });
  }
  return [...purses.values()];
}

/** Each order as far as it got. */
const uniteOrders = (newer: Order[], older: Order[]): Order[] =>
  newer.map(order => ({ ...order, state: Math.max(order.state, older.find(({ id }) => id === order.id)?.state ?? 0) }));

/** Each theme as far as it was won. */
function uniteThemes(newer: Activity[], older: Activity[]): Activity[] {
  const furthest = new Map<number, number>();
  for (const { id, i } of [...newer, ...older]) furthest.set(id, Math.max(i, furthest.get(id) ?? 0));
  return [...furthest].map(([id, i]) => ({ id, i }));
}
