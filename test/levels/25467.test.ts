import { expect, test } from 'vitest';
import type { Level25467 } from '../../src/levelscript/level3/Level25467.ts';
import { openLevel } from '../../tools/play/levels.ts';
import { Player } from '../../tools/play/Player.ts';

test('wrong dishes stay on the table and trade places, those out of the strip need a free place', async () => {
  const opened = await openLevel(25467),
    player = new Player(opened.scene, opened.frame),
    level = opened.play.level as Level25467,
    holders = () => [1, 2, 3].map(id => level.dict[id].parent!.name);
  await player.play('drag 1 > shiwu_2\ndrag 2 > shiwu_1\ndrag 3 > shiwu_1');
  await player.wait(0.5);
  expect(holders()).toEqual(['shiwu_2', 'shiwu_1', 'page2']);
  expect(level.func_getTips()).toContain('年年有余');
  await player.play('drag 1 > shiwu_1');
  await player.wait(0.5);
  expect(holders()).toEqual(['shiwu_1', 'shiwu_2', 'page2']);
  // both are right now, and stay
  expect(level.func_getTips()).toContain('招财进宝');
  opened.close();
});
