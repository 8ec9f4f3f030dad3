import { expect, test } from 'vitest';
import type { Level23439 } from '../../src/levelscript/level3/Level23439.ts';
import { openLevel } from '../../tools/play/levels.ts';
import { Player } from '../../tools/play/Player.ts';

test('halves trade places with halves of their side only; a whole name takes its hint along', async () => {
  const level = await openLevel(23439),
    player = new Player(level.scene, level.frame),
    { dict, func_getTips } = level.play.level as Level23439,
    hint = () => func_getTips.call(level.play.level);
  await player.wait(0.5);
  const right = dict.itemParentNode.children.flatMap(block => block.children).find(half => half.name === 'right47')!,
    home = right.worldPosition;
  expect(hint()).toBe('珍珠—奶茶');
  await player.play('drag right47 > left47');
  await player.wait(0.5);
  expect(right.worldPosition).toEqual(home);
  await player.play('drag right47 > left47/joint');
  await player.wait(0.5);
  expect([right.isShown, hint()]).toEqual([false, '柠檬—水']);
  level.close();
});
