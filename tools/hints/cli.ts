/**
 * Plays levels by their play-throughs and brings what follows from them into line:
 *
 *     npm run hints -- 32295 [32296 ...]       or "all"
 *
 * An empty line parts a play-through where its level counts a new scene, so that players who ask for a hint get the one for the
 * scene that they see. The time of a level is raised to twice that of a hand that knows the way.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { levelCalled } from '../levelCalled.ts';
import { openLevel } from '../play/levels.ts';
import { playable, playFile, playOf } from '../play/playFiles.ts';
import { part, watchScenes } from './scenes.ts';

const lists = ['menu', 'place', 'words', 'stove'].map(name => `src/game/config/${name}.json`);

/** To half minutes. Answers whether it was too short. */
function raiseTime(id: number, needed: number): boolean {
  return lists.some(file => {
    const list = readFileSync(file, 'utf8');
    const raised = list.replace(new RegExp(`("(?:dev)?id": ${id},.*"time": )(\\d+)`), (line, before, time) =>
      Number(time) < needed ? before + Math.ceil(needed / 30) * 30 : line,
    );
    if (raised !== list) writeFileSync(file, raised);
    return raised !== list;
  });
}

const wanted = process.argv.slice(2);
for (const id of wanted[0] === 'all' ? playable() : wanted.map(levelCalled)) {
  const before = playOf(id);
  const scenes = new Map<number, number>();
  const level = await openLevel(id);
  const fault = await level.playThrough(watchScenes(level, scenes)).then(
    outcome => (outcome === 'won' ? undefined : 'not won'),
    (error: Error) => `stuck: ${error.message}`,
  );
  level.close();
  if (fault) {
    console.error(`${id}  ${fault}. More by "npm run play -- ${id}"`);
    process.exitCode = 1;
    continue;
  }
  const parted = part(before, scenes);
  if (parted !== before) writeFileSync(playFile(id), parted);
  const done = [parted !== before && 'parted anew', raiseTime(id, 2 * level.seconds()) && 'has more time'].filter(Boolean);
  console.log(`${id}  ${done.join(', ') || 'fits'}`);
}
