/** Brings the scenes of a play-through into line with those that its level counts. */
import type { PlayedLevel } from '../../src/playedLevel.ts';
import type { OpenLevel } from '../play/levels.ts';
import type { Manner } from '../play/Player.ts';

/** A scene in which the player only watches has a page too. */
const WATCHING = 'wait 0.1s  # 等一等，看看会发生什么';

/** Notes, while a level is played, which scene it counts at each line of its play-through. */
export function watchScenes({ play }: OpenLevel, scenes: Map<number, number>): Manner {
  const level: PlayedLevel = play.level;
  return {
    before: async ({ line }) => {
      if (!scenes.has(line)) scenes.set(line, Number(level.func_getTipsOrder?.()) || 1);
    },
  };
}

/** The play-through with an empty line wherever a new scene begins, and nowhere else. */
export function part(play: string, scenes: Map<number, number>): string {
  const parts: string[][] = [[]];
  play.split('\n').forEach((text, i) => {
    while (parts.length < (scenes.get(i + 1) ?? 1)) parts.push([]);
    if (text.trim() && text !== WATCHING) parts.at(-1)!.push(text);
  });
  const isMove = (line: string) => !line.startsWith('#');
  return `${parts.map(lines => (lines.some(isMove) ? lines : [...lines, WATCHING]).join('\n')).join('\n\n')}\n`;
}
