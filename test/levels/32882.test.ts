import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

/** Moves until all bones are out. */
const CLEAN = 4;

test('the cook knocks away what comes too early, and takes any piece of ice', async () => {
  const { level, player, dict } = await openAfter(32882, CLEAN);
  const home = dict.moveBox_7.position;
  await player.wait(5);
  await player.play('drag moveBox_7 > meatArea');
  await player.wait(1);
  expect(dict.moveBox_7).toMatchObject({ active: true, position: home });
  await player.play('drag moveBox_8 > meatArea');
  await player.wait(5);
  expect(dict.moveBox_8.active).toBe(false);
  await player.play('drag moveBox_4 > meatArea');
  await player.wait(5);
  expect(dict.meatLook2.isShown).toBe(true);
  level.close();
});
