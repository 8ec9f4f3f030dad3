import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a spoonful for the next dish may come before that has arrived', async () => {
  const { level, player, dict } = await openAfter(32603, 65);
  const carry = (box: string, place: string) => player.stroke([dict[box].worldPosition, dict[place].worldPosition]);
  await player.wait(0.6);
  await carry('cj6_spoonBox', 'cj6_bowl1');
  await carry('cj6_bowlSpoonBox1', 'cj6_dishNode');
  expect(dict.cj6_dish.x).toBeLessThan(0);
  await player.wait(1);
  expect([dict.cj6_dish.x, dict.cj6_food1.active, dict.cj6_food2.active]).toEqual([0, true, false]);
  level.close();
});
