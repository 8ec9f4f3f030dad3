import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('batter is taken on the way to the second bowl also past the first one, which waits to be stirred', async () => {
  const { level, player, dict } = await openAfter(32069, 14);
  await player.wait(3);
  await player.stroke([dict.spoonBox1.worldPosition, { x: -190, y: 270 }, { x: 0, y: 80 }]);
  await player.wait(2);
  expect(dict.cj2_colorBowl2.child('colorBowlSauce1')!.active).toBe(true);
  level.close();
});
