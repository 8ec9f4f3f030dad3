import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

// the way there takes seconds on a busy machine

test('what is dragged while a result plays is judged when it is let go', async () => {
  const { level, player, touches, dict } = await openAfter(32891, 8);
  const { s3_kf: sugar, s3_touch_pot: pot } = dict;
  const home = sugar.worldPosition;
  const { x, y } = pot.worldPosition;
  const lift = () => {
    touches.begin(1, home.x, home.y);
    touches.move(1, x, y);
  };
  lift();
  expect(sugar.worldPosition).toEqual({ x, y });
  touches.end(1, x, y);
  await player.wait(1);
  expect([sugar.worldPosition, sugar.isShown]).toEqual([home, true]);

  await player.play('tap s3_touch_lu_o');
  lift();
  await player.wait(1);
  touches.end(1, x, y);
  expect(sugar.isShown).toBe(false);
  level.close();
});

test('a swipe counts from 60 units', async () => {
  const { level, player, dict } = await openAfter(32891, 4);
  const { x, y } = dict.s2_touch_pzms.worldPosition;
  const grates = async (way: number) => {
    await player.stroke([
      { x, y },
      { x: x + 90, y: y - way },
    ]);
    return dict.mo_s.isShown;
  };
  await player.wait(1);
  expect([await grates(59), await grates(60)]).toEqual([false, true]);
  level.close();
});

test('rolled pearls can be picked up before there is water, and come back', async () => {
  const { level, player, touches, dict } = await openAfter(32891, 20);
  const { s4_touch_cb_mt: pearls, s4_touch_pot: pot } = dict;
  await player.open('s4_touch_cb_mt');
  const home = pearls.worldPosition;
  const { x, y } = pot.worldPosition;
  touches.begin(1, home.x, home.y);
  touches.move(1, x, y);
  expect(pearls.worldPosition).toEqual({ x, y });
  touches.end(1, x, y);
  await player.wait(1);
  expect([pearls.worldPosition, pearls.isShown]).toEqual([home, true]);
  level.close();
});
