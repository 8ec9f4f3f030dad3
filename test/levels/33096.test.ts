import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('the cleaver waits for the knife on the board, and takes its place for one blow', async () => {
  const { level, player, dict } = await openAfter(33096, 1);
  const tools = () => [dict.knifeSk2.opacity, dict.daoSp.isShown];
  await player.wait(5);
  await player.play('drag moveBox_8 > area_board');
  await player.wait(1);
  expect(dict.slideBox_9.active).toBe(false);
  await player.play('drag moveBox_1 > area_board\nwait 1s');
  expect(tools()).toEqual([0, true]);
  await player.play('down slideBox_9\nwait 1s');
  expect(tools()).toEqual([255, false]);
  await player.play('drag vagetableBox_801 > cj2_die3');
  await player.wait(1);
  expect(dict.show_10.isShown).toBe(true);
  level.close();
});
