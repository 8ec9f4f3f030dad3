import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a food may lie there before the board comes, and is cut then', async () => {
  const { level, player, dict } = await openAfter(31957, 0);
  await player.play('drag moveBox_4 > area_board\ndrag moveBox_5 > area_board');
  await player.wait(1);
  expect([dict.vagetableBox_4.active, dict.moveBox_5.active, dict.knifeBox3.active]).toEqual([true, true, false]);
  await player.play('drag moveBox_1 > area_board\ntap knifeBox3 until !knifeBox3');
  await player.wait(2);
  expect(dict.moveBox_prop3.isShown).toBe(true);
  level.close();
});
