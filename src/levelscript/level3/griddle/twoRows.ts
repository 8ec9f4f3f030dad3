import type { Node } from '../../../engine/index.ts';
import { LevelUtil } from '../../common/LevelUtil.ts';

/** From the middle of one thing to the next one's, and from the middle of the list to that of a row. */
const COLUMN = 110;
const ROW = 65;
/** So many whole columns can be seen at once, and a part of the next one, which tells that there is more. */
const SEEN = 6;

/** Things in any order, each with the height of its row; the first one is in view, and the pair isn't parted. */
export function mixed<T>(first: T, pair: readonly T[], others: T[]): [thing: T, y: number][] {
  const all = LevelUtil.fisherYatesShuffle(others);
  all.splice(LevelUtil.getRandomInt(0, SEEN - 3), 0, first);
  all.splice(LevelUtil.getRandomInt(1, all.length), 0, ...pair);
  const half = Math.ceil(all.length / 2);
  const upper = all[half] === pair[1] ? half + 1 : half;
  return all.map((thing, i) => [thing, i < upper ? ROW : -ROW]);
}

/** What leaves one row moves nothing in the other, until one is enough for all. */
export function lineUp(list: Node): void {
  const cells = [...list.children];
  const isOne = cells.length <= SEEN;
  const rows = isOne ? [cells] : [ROW, -ROW].map(y => cells.filter(cell => cell.y === y));
  list.width = Math.max(list.parent!.width, ...rows.map(row => COLUMN * row.length));
  for (const row of rows)
    for (const [i, cell] of row.entries()) {
      if (isOne) cell.y = 0;
      cell.x = COLUMN * (i + 0.5) - (isOne ? COLUMN * row.length : list.width) / 2;
    }
}
