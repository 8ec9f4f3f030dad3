/**
 * `npm run play -- 22521` plays a level's play-through, `npm run play -- all` every one. Fails when one isn't won, or when its
 * prefab or its plan has mistakes, which come first. With `--any-order` it plays a plan in as many orders as it takes to put each
 * move off.
 */
import { checkLevelPrefab } from '../../assets/source.ts';
import { playInAnyOrder } from './anyOrder.ts';
import { openLevel } from './levels.ts';
import { planFaults } from './planCheck.ts';
import { playable } from './playFiles.ts';

const [wanted = 'all', manner] = process.argv.slice(2);
const levels = wanted === 'all' ? playable() : [Number(wanted)];
const fail = (message: string) => {
  console.log(message);
  process.exitCode = 1;
};
for (const id of levels) {
  for (const mistake of await checkLevelPrefab(id)) fail(mistake);
  if (manner === '--any-order') {
    const faults = await playInAnyOrder(id);
    for (const fault of faults) fail(fault);
    console.log(`${id}  ${faults.length} faults in any order`);
    continue;
  }
  const started = performance.now();
  const took = () => `${((performance.now() - started) / 1000).toFixed(2)} s`;
  try {
    for (const fault of await planFaults(id)) fail(fault);
    const level = await openLevel(id);
    const outcome = (await level.playThrough()) ?? 'without an end';
    console.log(`${id}  ${outcome.padEnd(5)} ${level.seconds().toFixed(1).padStart(6)} s of play in ${took()}`);
    for (const error of new Set(level.errors.map(String))) console.log(`       ${error}`);
    if (outcome !== 'won') process.exitCode = 1;
    level.close();
  } catch (error) {
    fail(`${id}  stuck after ${took()}: ${(error as Error).message}`);
  }
}
