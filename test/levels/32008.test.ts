import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test.each([
  ['nothing before a bite', 0.99, 5, 1],
  ['the salmon while it bites', 0.99, 8.5, 2],
  ['nothing when it has gone again', 0.99, 11, 1],
  ['a shark, and fishes on', 0.1, 4.5, 1],
])('the otter pulls up %s', async (_, chance, seconds, scene) => {
  const { level, player } = await openAfter(32008, 0);
  await player.play(`random ${chance}
    up slideBox_1
    wait ${seconds}s
    up slideBox_1`);
  await player.wait(4);
  const { play } = level;
  const next = scene === 1 ? '在鱼竿抖动的时候上滑鱼竿拉起鱼竿获得三文鱼' : '拖动水堵到水槽排水孔处';
  expect([play.level.func_getTipsOrder?.(), play.level.func_getTips?.()]).toEqual([scene, next]);
  level.close();
});

test('a finger that rests on the rod while a fish swims off can pull at the next bite', async () => {
  const { level, player, touches, dict } = await openAfter(32008, 0);
  await player.play('random 0.99\nwait 1s');
  const { x, y } = dict.slideBox_1.worldPosition;
  touches.begin(0, x, y);
  // the first one bites after 6 s for 2 s, and so does the second one
  await player.wait(14);
  touches.move(0, x, y + 100);
  await player.wait(4);
  expect(level.play.level.func_getTipsOrder?.()).toBe(2);
  level.close();
});

test('the hint text follows the onion over the board to its plate', async () => {
  const { level, player } = await openAfter(32008, 30);
  const told: unknown[] = [];
  for (const moves of ['drag moveBox_17 > area_board2', 'drag moveBox_dao > area_board2', 'tap knifeBox3 until !knifeBox3']) {
    await player.play(moves);
    await player.wait(1);
    told.push(level.play.level.func_getTips?.());
  }
  expect(told).toEqual(['拖动刀子到洋葱', '连续点击刀子切开洋葱', '拖动洋葱到盘子里']);
  level.close();
});
