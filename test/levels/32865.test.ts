import { expect, test, vi } from 'vitest';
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

test('each stroke down of a thumb that is not lifted brings the net down, and a tap does not', async () => {
  const { level, player, touches, dict } = await openAfter(32865, 0);
  while (dict.scenes.x > -750) await player.wait(0.1);
  const sounds = vi.spyOn(level.play.level, 'playLevelSound');
  await player.play('random 0.1\nwait 2s');
  const { x, y } = dict.s2_touch_swipe.worldPosition;
  touches.begin(0, x, y);
  for (const way of [-150, 0, -150]) {
    touches.move(0, x, y + way);
    await player.wait(1.5);
  }
  touches.end(0, x, y - 150);
  await player.play('tap s2_touch_swipe\nup s2_touch_swipe');
  await player.wait(1.5);
  expect(sounds.mock.calls.filter(([sound]) => sound === 'shuiwang_effect')).toHaveLength(2);
  level.close();
});
