import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('whichever piece of lemon is squeezed, the other one can only be grated', async () => {
  const { level, player, dict } = await openAfter(32065, 37);
  const { nmMoveBox1_44: first, nmMoveBox2_44: second } = dict;
  await player.play('drag nmMoveBox2_44 > area_jiazi');
  await player.wait(1);
  expect([second.active, dict.moveBox_45.active]).toEqual([false, true]);
  await player.play('drag nmMoveBox1_44 > area_jiazi');
  await player.wait(1);
  expect(first.active).toBe(true);
  await player.play('drag nmMoveBox1_44 > area_paodao');
  await player.wait(1);
  expect([first.active, dict.moveBox_47.active]).toEqual([false, true]);
  level.close();
});

test('a cold oven stays shut; once it is on, its door opens for the filled shells', async () => {
  const { level, player, dict } = await openAfter(32065, 45);
  await player.wait(5);
  await player.play(`drag moveBox_wnr1..3 > area_luorou
    drag shaoziMoveBox_51 > area_huangyoujiang
    drag hyjMoveBox_51 > area_luorou
    drag shaoziMoveBox_51 > area_huangyoujiang
    drag hyjMoveBox_51 > area_luorou
    drag shaoziMoveBox_51 > area_huangyoujiang
    drag hyjMoveBox_51 > area_luorou
    drag moveBox_52 > area_kaopan`);
  await player.wait(1);
  expect(dict.slideBox_53.active).toBe(false);
  await player.play('tap clickBox_49');
  await player.wait(3);
  await player.play('down slideBox_53');
  await player.wait(1);
  expect(dict.show_53.active).toBe(true);
  level.close();
});
