/**
 * Parts a play-through by empty lines into the scenes that its level counts, so that players who ask for a hint get the one for
 * the scene that they see:
 *
 *     npm run hints -- 32295 [32296 ...]       or "all"
 */
import { writeFileSync } from 'node:fs';
import { openLevel } from '../play/levels.ts';
import { playable, playFile, playOf } from '../play/playFiles.ts';
import { part, watchScenes } from './scenes.ts';

const wanted = process.argv.slice(2);
for (const id of wanted[0] === 'all' ? playable() : wanted.map(Number)) {
  const before = playOf(id),
    scenes = new Map<number, number>(),
    level = await openLevel(id);
  await level.playThrough(watchScenes(level, scenes));
  level.close();
  const parted = part(before, scenes);
  if (parted !== before) writeFileSync(playFile(id), parted);
  console.log(`${id}  ${parted === before ? 'fits' : 'parted anew'}`);
}
