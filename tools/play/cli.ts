/**
 * `npm run play -- 32070`, or `-- lobster`, plays a level's play-through, and those of others that are named behind it; `npm run play
 * -- all` plays every one. Fails when one isn't won, or when its prefab or its plan has mistakes, which come first. With `--clumsy` it
 * plays as hasty hands do, and with `--any-order` a plan in as many orders as it takes to put each move off.
 */
import { parseArgs } from 'node:util';
import { checkLevelPrefab } from '../../assets/source.ts';
import { levelCalled } from '../levelCalled.ts';
import { playInAnyOrder } from './anyOrder.ts';
import { type OpenLevel, openLevel } from './levels.ts';
import { planFaults } from './planCheck.ts';
import { playable } from './playFiles.ts';
import { standOf } from './standOf.ts';

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { clumsy: { type: 'boolean' }, 'any-order': { type: 'boolean' } },
});
const [first = 'all'] = positionals;
const levels = first === 'all' ? playable() : positionals.map(levelCalled);
const fail = (message: string) => {
  console.log(message);
  process.exitCode = 1;
};
for (const id of levels) {
  for (const mistake of await checkLevelPrefab(id)) fail(mistake);
  const started = performance.now();
  const took = () => `${((performance.now() - started) / 1000).toFixed(2)} s`;
  let level: OpenLevel | undefined;
  try {
    if (values['any-order']) {
      const faults = await playInAnyOrder(id);
      for (const fault of faults ?? []) fail(fault);
      console.log(`${id}  ${faults ? `${faults.length} faults in any order` : 'has no plan, so no other order was tried'}`);
      continue;
    }
    for (const fault of await planFaults(id)) fail(fault);
    level = await openLevel(id);
    const outcome = await level.playThrough({ clumsy: values.clumsy });
    console.log(`${id}  ${(outcome ?? 'without an end').padEnd(5)} ${level.seconds().toFixed(1).padStart(6)} s of play in ${took()}`);
    if (!outcome) fail(`       ${standOf(level.play.level)}`);
    for (const error of new Set(level.errors.map(String))) console.log(`       ${error}`);
    if (outcome !== 'won') process.exitCode = 1;
  } catch (error) {
    fail(`${id}  stuck after ${took()}: ${(error as Error).message}`);
    if (level) fail(`       ${standOf(level.play.level)}`);
  }
  level?.close();
}
