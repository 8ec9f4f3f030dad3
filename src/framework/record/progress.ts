import type { PlayerRecord } from './fields.ts';

/** How far the player is on the main line. */
export type Progress = Pick<PlayerRecord, 'levels' | 'levelsPass' | 'levelsExtra' | 'levelsLine'>;

/** The same progress by another list of levels: what was won stays won, and what was open stays open. */
export function countBy(line: number[], { levels, levelsPass, levelsExtra, levelsLine }: Progress): Progress {
  // an old record doesn't tell by which list it was counted
  if (!levelsLine.length) return { levels, levelsPass, levelsExtra, levelsLine: line };
  const won = union(levelsLine.slice(0, levels), levelsPass);
  const next = line.findIndex(id => !won.includes(id));
  const reached = next < 0 ? line.length : next;
  const counted = line.slice(0, reached);
  const open = levelsLine.slice(levels, levels + 1).filter(id => id !== line[reached] && !won.includes(id));
  return {
    levels: reached,
    levelsPass: won.filter(id => !counted.includes(id)),
    levelsExtra: union(levelsExtra, open),
    levelsLine: line,
  };
}

/** All that was won or opened in either. Both are counted by the same list. */
export const uniteProgress = (one: Progress, other: Progress): Progress =>
  countBy(one.levelsLine, {
    levels: Math.max(one.levels, other.levels),
    levelsPass: union(one.levelsPass, other.levelsPass),
    levelsExtra: union(one.levelsExtra, other.levelsExtra),
    levelsLine: one.levelsLine,
  });

const union = (a: number[], b: number[]): number[] => [...new Set([...a, ...b])];
