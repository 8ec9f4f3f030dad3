import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

/** The jar is closed, and sugar, spoon, cloth and lid have come. */
const READY = 22;
const tastes = ['show_27_1', 'show_27_2', 'show_27_3'];

test.each([
  ['four pieces are too few', 4, 'show_27_1'],
  ['seven are too many', 7, 'show_27_3'],
])('%s: the wine goes wrong, and the sugar starts again', async (_, pieces, taste) => {
  const { level, player, touches, dict } = await openAfter(32650, READY);
  const seen = () => tastes.filter(name => dict[name].active);
  const sugars = () => dict.bingtangRoot.children.filter(piece => piece.active).length;
  const play = async (text: string) => {
    await player.play(text);
    await player.wait(3);
  };
  await player.wait(3);
  await play(`drag moveBox_22 > area_guangzi x${pieces}`);
  await play('drag moveBox_27 > area_guangzi');
  expect(seen()).toEqual([taste]);
  await play('drag moveBox_28..29 > area_guangzi');
  await player.wait(2);
  expect([seen(), sugars(), dict.show_28.active, dict.gaizi.active]).toEqual([[], 0, false, false]);

  await play('drag moveBox_22 > area_guangzi x3\ntap clickBox_reset');
  expect(sugars()).toBe(0);
  await play('drag moveBox_22 > area_guangzi x5\ndrag moveBox_27..28 > area_guangzi');
  expect(seen()).toEqual(['show_27_2']);
  // too late to start again
  await player.play('drag moveBox_29 > area_guangzi');
  const { x, y } = dict.clickBox_reset.worldPosition;
  touches.begin(0, x, y);
  touches.end(0, x, y);
  await player.wait(5);
  expect([dict.show_27_2.active, level.play.level.func_getTipsOrder?.()]).toEqual([true, 4]);
  level.close();
});

test('grapes that are tapped twice are pressed too', async () => {
  const { level, player, dict } = await openAfter(32650, 19);
  await player.wait(3);
  await player.play('double longBox_19\ndrag moveBox_20 > area_guangzi');
  await player.wait(3);
  expect([dict.show_20.active, dict.moveBox_20.active]).toEqual([true, false]);
  level.close();
});
