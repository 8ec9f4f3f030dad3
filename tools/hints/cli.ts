/**
 * Parts a play-through by empty lines into the scenes that its level counts, so that players who ask for a hint get the one for
 * the scene that they see:
 *
 *     npm run hints -- 32295 [32296 ...]       or "all"
 */
import { writeFileSync } from 'node:fs';
import { openLevel, playable } from '../play/levels.ts';
import { playFile, playOf } from './pages.ts';

/** A scene in which the player only watches has a page too. */
const WATCHING = 'wait 0.1s  # 等一等，看看会发生什么';

const wanted = process.argv.slice(2);
for (const id of wanted[0] === 'all' ? playable() : wanted.map(Number)) {
  const before = playOf(id),
    parted = part(before, await scenesOf(id));
  if (parted !== before) writeFileSync(playFile(id), parted);
  console.log(`${id}  ${parted === before ? 'fits' : 'parted anew'}`);
}

/** The scene that the level counts at each line of its play-through. */
async function scenesOf(id: number): Promise<Map<number, number>> {
  const level = await openLevel(id),
    scenes = new Map<number, number>();
  await level.playThrough({
    before: async ({ line }) => {
      if (!scenes.has(line)) scenes.set(line, Number(level.play.level.func_getTipsOrder?.()) || 1);
    },
  });
  level.close();
  return scenes;
}

function part(play: string, scenes: Map<number, number>): string {
  let scene = 1;
  return play
    .split('\n')
    .flatMap((text, i) => {
      const next = Math.max(scene, scenes.get(i + 1) ?? scene),
        isFirst = ![...scenes.keys()].some(line => line <= i),
        skipped = Array.from({ length: Math.max(0, next - scene - (isFirst ? 0 : 1)) }, () => WATCHING);
      const gaps = next > scene ? [...(isFirst ? [] : ['']), ...skipped.flatMap(line => [line, ''])] : [];
      scene = next;
      return text.trim() || i === 0 ? [...gaps, text] : gaps;
    })
    .join('\n')
    .trimEnd()
    .concat('\n');
}
