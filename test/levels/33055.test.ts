import { expect, test } from 'vitest';
import { openAfter, openLevel } from '../../tools/play/levels.ts';

test('a food lies in the box only where all its blocks are free, and can be taken out again', async () => {
  const { level, player, dict } = await openAfter(33055, 2);
  const home = dict.item_4.position;
  await player.play('drag item_4 > place_12');
  await player.wait(1);
  expect(dict.item_4.position).toEqual(home);
  await player.play('drag item_4 > place_4');
  await player.wait(1);
  expect(dict.item_4.position).toEqual(dict.place_4.position);
  await player.play('drag item_4 > item_5\ndrag item_6 > kuai_4');
  await player.wait(1);
  expect(dict.item_4.position).toEqual(home);
  expect(dict.item_6.position).toEqual(dict.kuai_4.position);
  level.close();
});

test('scallion and cucumber are too long for the box as they are', async () => {
  const { level, player, dict } = await openAfter(33055, 0);
  const homes = [dict.item_11.position, dict.item_31.position];
  await player.play('drag item_11 > place_32\ndrag item_31 > place_6');
  await player.wait(1);
  expect([dict.item_11.position, dict.item_31.position]).toEqual(homes);
  level.close();
});

test('the bone has to be in the bin before the chicken is cut', async () => {
  const { level, player, dict } = await openAfter(33055, 16);
  await player.wait(1);
  expect([dict.cj3_boneBox.active, dict.cj3_knifeBox2.active]).toEqual([true, false]);
  await player.play('drag cj3_boneBox > cj3_bin');
  await player.wait(1);
  expect(dict.cj3_knifeBox2.active).toBe(true);
  level.close();
});

test('a hasty hand that waits for no result wins', async () => {
  const level = await openLevel(33055);
  expect(await level.playThrough({ hasty: 0.15 })).toBe('won');
  expect(level.errors).toEqual([]);
  level.close();
});
