import { expect, test } from 'vitest';
import { stopTweens } from '../../src/engine/index.ts';
import { openAfter } from '../../tools/play/levels.ts';

test.each([
  [-17, false],
  [-18, true],
  [-64, true],
  [-65, false],
])('with the pointer at %i degrees the safe opens: %s', async (angle, opens) => {
  const { level, player, dict } = await openAfter(32257, 0);
  await player.wait(0.5);
  stopTweens(dict.arrow);
  dict.arrow.angle = angle;
  await player.play('tap clickBox_1');
  await player.wait(0.6);
  expect(dict.hide_1.isShown).toBe(!opens);
  level.close();
});

test('the board takes one food at a time, until its pieces are on their plate', async () => {
  const { level, player, dict } = await openAfter(32257, 2);
  const { moveBox_4: celery } = dict;
  const home = celery.position;
  const lay = async () => {
    await player.play('drag moveBox_4 > area_board');
    await player.wait(1);
    return !celery.active;
  };
  expect([await lay(), celery.position]).toEqual([false, home]);
  await player.play('tap knifeBox3 until !knifeBox3');
  expect(await lay()).toBe(false);
  await player.play('drag vagetableBox_201 > area_diezis');
  expect(await lay()).toBe(true);
  level.close();
});

test('the basin of wine stays where it is until the beef is back in the pot', async () => {
  const { level, player, dict, touches } = await openAfter(32257, 29);
  const { moveBox_25: basin } = dict;
  const moves = async () => {
    const { x, y } = basin.worldPosition;
    await player.wait(3);
    touches.begin(0, x, y - 60);
    touches.move(0, x + 50, y);
    const isMoved = basin.worldPosition.x > x;
    touches.end(0, x, y - 60);
    return isMoved;
  };
  expect(await moves()).toBe(false);
  await player.play('drag moveBox_24 > area_guo');
  expect(await moves()).toBe(true);
  level.close();
});
