import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('an empty bowl cannot be whisked; eggs can, before the milk is in', async () => {
  const { level, player, dict } = await openAfter(32001, 0);
  await player.play('drag s1_whisk > s1_bowl');
  await player.wait(1.5);
  expect(dict.beaten.active).toBe(false);
  await player.play('drag s1_egg_a > s1_bowl\ndrag egg2 > s1_bowl\ndrag s1_egg_c > s1_bowl\ndrag s1_whisk > s1_bowl');
  await player.wait(1.5);
  expect([dict.beaten.active, dict.s1_whisk.active]).toEqual([true, true]);
  level.close();
});

test('what comes into the glass lies on what is in it, whatever came first, and still does in the pot', async () => {
  const { level, player, dict } = await openAfter(32001, 46);
  const heights = () => ['butter', 'qkl', 'nuts'].map(name => dict[name].worldPosition.y);
  await player.play('drag s6_kekezhi > s6_mix_glass\ndrag s6_chocolate_piece > s6_mix_glass\ndrag s6_jianguosui > s6_mix_glass');
  await player.wait(1);
  expect(heights()).toEqual(heights().toSorted((a, b) => a - b));
  expect(dict.lumps.children.map(place => place.children[0]?.name)).toEqual(['butter$', 'qkl$', 'nuts$']);
  level.close();
});
