import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test.each([
  ['catches nothing before a salmon leaps by', 0.99, 0.6, false],
  ['catches a salmon, with luck', 0.61, 2, true],
  ['loses it again without luck', 0.6, 2, false],
])('the net %s', async (_, chance, seconds, isCaught) => {
  const { level, player, dict } = await openAfter(32865, 0);
  while (dict.scenes.x > -750) await player.wait(0.1);
  await player.play(`random ${chance}\nwait ${seconds}s\ndown s2_touch_swipe`);
  await player.wait(4);
  expect([level.play.level.func_getTipsOrder?.(), dict.s2_touch_swipe.active]).toEqual(isCaught ? [2, false] : [1, true]);
  level.close();
});
