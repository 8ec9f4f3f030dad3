import type { Activity, PlayerRecord, Shared } from './fields.ts';
import { countBy, uniteProgress } from './progress.ts';

/**
 * What becomes of the device's record and of a copy that it meets. The copy counts if it is newer or has more levels, otherwise the
 * device; but what was won, earned or opened in either stays. `shared` is what the device last knew of the copy.
 */
export function unite(device: PlayerRecord, copy: Partial<PlayerRecord>, shared: Shared | null): PlayerRecord {
  const time = Number(device.updateTime);
  const copyTime = Number(copy.updateTime ?? 0);
  // nobody has played yet, neither here nor there
  if (!time && !copyTime) return device;
  const line = device.levelsLine.length ? device.levelsLine : (copy.levelsLine ?? []);
  const [mine, theirs] = [device, { ...device, ...copy }].map(record => ({ ...record, ...countBy(line, record) }));
  const isFurther = theirs.levels > mine.levels;
  const newer = copyTime > time || isFurther ? theirs : mine;
  // nobody else has written it since
  const isOwn = shared !== null && copyTime <= shared.updateTime && !isFurther;
  const coin = isOwn ? mine.coin : uniteCoins(mine.coin, theirs.coin, shared);
  return {
    ...newer,
    ...uniteProgress(mine, theirs),
    activity: uniteThemes(mine.activity, theirs.activity),
    coin,
    heart: shared ? newer.heart : Math.max(mine.heart, theirs.heart),
    // what holds more than the copy is newer than it, for other devices too
    updateTime: Math.max(time, copyTime) + Number(!isOwn && coin > theirs.coin),
  };
}

/** What another device has, and what was earned here since both were the same. If they never were, the higher number. */
const uniteCoins = (mine: number, theirs: number, shared: Shared | null): number =>
  shared ? theirs + Math.max(0, mine - shared.coin) : Math.max(mine, theirs);

/** Each theme as far as it was won. */
function uniteThemes(mine: Activity[], theirs: Activity[]): Activity[] {
  const furthest = new Map<number, number>();
  for (const { id, i } of [...mine, ...theirs]) furthest.set(id, Math.max(i, furthest.get(id) ?? 0));
  return [...furthest].map(([id, i]) => ({ id, i }));
}
