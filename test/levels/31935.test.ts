import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a half open chicken takes the apples too', async () => {
  const { level, player, dict } = await openAfter(31935, 53);
  await player.play('drag appleBox1..6 > stuffArea\ndrag toothpickBox2 > stuffArea');
  await player.wait(2);
  const stages = dict.appleChickenBox1.children.filter(({ name, active }) => active && name.startsWith('sp'));
  expect(stages.map(({ name }) => name)).toEqual(['sp4']);
  level.close();
});
