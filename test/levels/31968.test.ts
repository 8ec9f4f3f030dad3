import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('the otter wakes up with the fifth tap; until the hen has her corn, she keeps her eggs', async () => {
  const { level, player, dict } = await openAfter(31968, 0);
  await player.play('tap longBox_1 x4\ndrag moveBox_jidan1 > area_3');
  await player.wait(1);
  expect([dict.moveBox_2.active, dict.moveBox_jidan1.active]).toEqual([false, true]);
  await player.play('tap longBox_1\ndrag moveBox_2 > area_2\ndrag moveBox_jidan1 > area_3');
  await player.wait(1);
  expect([dict.moveBox_jidan1.active, dict.jidan1.active]).toEqual([false, true]);
  level.close();
});

test('a carrot on the board is peeled before it is cut, and nothing else can be laid there meanwhile', async () => {
  const { level, player, dict } = await openAfter(31968, 11);
  await player.play('drag moveBox_11 > area_board\ndrag moveBox_9 > area_board');
  await player.wait(1);
  expect([dict.show_luobo.active, dict.moveBox_9.active, dict.knifeBox3.active]).toEqual([true, true, false]);
  await player.play('drag moveBox_xiaopidao > area_board');
  await player.wait(2);
  expect([dict.show_luobo.active, dict.vagetableBox_12.active, dict.knifeBox3.active]).toEqual([false, true, true]);
  level.close();
});

test('a pull towards the plate empties the wok as a long press does', async () => {
  const { level, player, dict } = await openAfter(31968, 40);
  await player.wait(1);
  expect(dict.longBox_26.isShown).toBe(true);
  await player.play('down longBox_26');
  await player.wait(2);
  expect([dict.potNode.active, dict.show_26.active]).toEqual([false, true]);
  level.close();
});
