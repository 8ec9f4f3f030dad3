import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test.each([
  ['catches nothing before a salmon leaps by', 0.99, 0.6, 2],
  ['catches a salmon, with luck', 0.61, 2, 3],
  ['loses it again without luck', 0.6, 2, 2],
])('the net %s', async (_, chance, seconds, scene) => {
  const { level, player, dict } = await openAfter(32865, 0);
  while (level.play.level.func_getTipsOrder?.() !== 2) await player.wait(0.1);
  await player.play(`random ${chance}\nwait ${seconds}s\ndown s2_touch_swipe`);
  await player.wait(4);
  expect([level.play.level.func_getTipsOrder?.(), dict.s2_touch_swipe.active]).toEqual([scene, scene === 2]);
  level.close();
});
