import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('the wok stays where it was put down, and flies back there as long as no coal lies in the basin', async () => {
  const { level, player, dict } = await openAfter(32289, 8);
  await player.wait(3);
  const { x, y } = dict.moveBox_9.worldPosition;
  await player.stroke([
    { x, y },
    { x: 150, y: 230 },
  ]);
  await player.wait(1);
  const place = dict.moveBox_9.worldPosition;
  expect(Math.hypot(place.x - 150, place.y - 230)).toBeLessThan(20);
  await player.play('drag moveBox_9 > area_pen');
  await player.wait(1);
  expect([dict.moveBox_9.worldPosition, dict.show_11.active]).toEqual([place, false]);
  await player.play('drag moveBox_10 > area_pen\ndrag moveBox_9 > area_pen');
  await player.wait(1);
  expect(dict.show_11.active).toBe(true);
  level.close();
});
