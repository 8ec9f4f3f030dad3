import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('the oil takes one food at a time, and the next one only without crumbs', async () => {
  const { level, player, dict } = await openAfter(32587, 30);
  const { mushroomBox: mushroom, leafBox: leaf, residueRoot: crumbs } = dict;
  const play = async (text: string) => {
    await player.play(text);
    await player.wait(3);
  };
  await play('drag mushroomBox > bowlFoodRoot1');
  await play('drag mushroomBox > bowlFoodRoot2');
  await play('drag mushroomBox > potFoodRoot\ndrag colanderBox > cj4_pot');
  expect([leaf.parent?.name, mushroom.parent?.name, crumbs.active]).toEqual(['potFoodRoot', 'mushroomBoxHome', true]);
  await play('drag foodClampBox > cj4_pot');
  await play('drag mushroomBox > potFoodRoot');
  expect([leaf.parent?.name, mushroom.parent?.name]).toEqual(['leafBoxHome', 'mushroomBoxHome']);
  await play('drag colanderBox > cj4_pot');
  await play('drag mushroomBox > potFoodRoot');
  expect(mushroom.parent?.name).toBe('potFoodRoot');
  level.close();
});

test('who comes to the oil too soon sees the tool hop that is missing, and not the pot', async () => {
  const { level, player, dict } = await openAfter(32587, 30);
  await player.wait(3);
  await player.play('drag colanderBox > cj4_pot');
  const hopped = new Set<string>();
  for (let i = 0; i < 60; i++) {
    await player.wait(1 / 60);
    for (const name of ['foodClampBox', 'colanderBox', 'cj4_pot']) if (dict[name].nudgeY) hopped.add(name);
  }
  expect([...hopped]).toEqual(['foodClampBox']);
  level.close();
});

test('a shrimp stays in the oil until it has got more batter', async () => {
  const { level, player, dict } = await openAfter(32587, 24);
  const shrimp = dict.cj4_shrimpBox1;
  await player.wait(3);
  await player.play('drag foodClampBox > cj4_pot');
  await player.wait(2);
  expect(shrimp.parent?.name).toBe('potFoodRoot');
  await player.play('drag cj4_wetPowderBox > cj4_pot\ndrag foodClampBox > cj4_pot');
  await player.wait(3);
  expect(shrimp.parent?.name).toBe('cj4_shrimpBox1Home');
  level.close();
});
