import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';
import { readMoves } from '../../tools/play/moves.ts';
import { playOf } from '../../tools/play/playFiles.ts';

test('a civet comes out of shaking grass only, and spoilt fruits make it angry', async () => {
  const { level, player, dict } = await openAfter(32404, 1);
  await player.play('up lfCao');
  // nor does it come where the grass is away
  await player.stroke([dict.area_lf.worldPosition, dict.cj1_yao1.worldPosition]);
  expect([dict.lfCao.isShown, dict.cj1_mao1.isShown]).toEqual([false, false]);
  await player.wait(2.5);
  expect(dict.lfCao.isShown).toBe(true);
  await player.play('up slideBox_lf\nwait 1s\ndrag badBox_1 > area_lf\nwait 2s\ndrag goodBox_1 > area_lf\nwait 2s');
  expect([dict.cj1_mao1.isShown, dict.moveBox_lf1.isShown]).toEqual([true, false]);
  await player.play('drag goodBox_4 > area_lf\nwait 5s');
  expect([dict.cj1_mao1.isShown, dict.moveBox_lf1.isShown]).toEqual([false, true]);
  level.close();
});

test.each([
  ['one way', [1, 3, 6]],
  ['the other way', [11, 9, 6]],
])('the milk passes dot after dot, however fast, and goes on from the last one: %s', async (_, round) => {
  const { level, dict, touches } = await openAfter(32404, readMoves(playOf(32404)).length - 1);
  const dots = dict.dottedLine.children;
  const drawn = () => dots.filter(dot => !dot.active).length;
  while (!dict.touchBox.isShown || level.play.level.isBusy) await level.frame();
  await level.frame();
  const start = dots[0].worldPosition;
  const draw = (...way: number[]) => {
    touches.begin(0, start.x, start.y);
    for (const dot of way) touches.move(0, dots[dot].worldPosition.x, dots[dot].worldPosition.y);
  };
  // across the heart
  draw(4);
  expect(drawn()).toBe(0);
  touches.end(0, start.x, start.y);
  expect(dict.pencil.worldPosition.x).toBeCloseTo(start.x);
  draw(...round);
  expect(drawn()).toBeGreaterThanOrEqual(4);
  level.close();
});
