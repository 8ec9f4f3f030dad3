import { expect, test } from 'vitest';
import { centreOf } from '../../src/engine/index.ts';
import { openAfter } from '../../tools/play/levels.ts';

// the way there takes seconds on a busy machine

/** Moves until only the storeroom is still closed. */
const CUPBOARDS_OPEN = 11;
/** Moves until the first snack has its cream and its kiwi. */
const HALF_DONE = 39;
const fillIron = `
  drag s4_touch_ys > s4_touch_dzj
  drag s4_touch_dzy > s4_touch_dzj
`;
const bake = `
  down s4_touch_dzj_c
  up s4_touch_dzj_turn
  up s4_touch_dzj_o
`;

test('the storeroom opens wherever its door is touched, and nothing comes through the closed one', async () => {
  const { level, player, dict } = await openAfter(32605, CUPBOARDS_OPEN);
  await player.stroke([dict.s3_touch_c_ljt, dict.s3_touch_t_ljt].map(({ worldPosition }) => worldPosition));
  await player.wait(1);
  expect([dict.s3_store.active, dict.s3_ljt.active]).toEqual([true, false]);
  level.close();
});

test('a customer waits on until he gets exactly what he wants, put on in any order', async () => {
  const { level, player, dict } = await openAfter(32605, HALF_DONE);
  const { s4_actors: actors, s4_touch_dz: snack, s4_dz_pt: pouch, s4_s_o: isOn } = dict;
  const state = () => [actors.children.findIndex(actor => actor.active), snack.active, pouch.active, isOn.active];
  const hint = () => level.play.level.func_getTipsOrder?.();
  // the iron can bake the next snack already, and goes on with it after a wrong one
  await player.play(`${fillIron}drag s4_touch_dz > s4_touch_actor`);
  await player.wait(5);
  expect([...state(), hint()]).toEqual([0, false, true, true, 4]);

  // one that still lies in the iron goes with him
  await player.play(`${bake}
    tap s4_touch_dz_p
    drag s4_touch_ny > s4_touch_dz
    ${fillIron}${bake}
    drag s4_touch_tj > s4_touch_dz
    drag s4_touch_ls5 > s4_touch_dz
    drag s4_touch_dz > s4_touch_actor`);
  await player.wait(5);
  expect([...state(), hint(), dict.s4_touch_r.active]).toEqual([1, false, true, false, 5, false]);
  level.close();
});

test('a snack can be thrown into the bin that comes up under it', async () => {
  const { level, player, touches, dict } = await openAfter(32605, HALF_DONE);
  const { s4_touch_dz: snack, s4_waste_bin: bin } = dict;
  const { x, y } = snack.worldPosition;
  await player.wait(1);
  touches.begin(0, x, y);
  await player.wait(0.5);
  const goal = centreOf(bin.worldBox());
  touches.move(0, goal.x, goal.y);
  touches.end(0, goal.x, goal.y);
  await player.wait(0.5);
  expect([goal.y > -667, snack.active, centreOf(bin.worldBox()).y < -850]).toEqual([true, false, true]);
  level.close();
});

test('what the customer does not want brings the bin up at once, and nothing else does', async () => {
  const { level, player, dict } = await openAfter(32605, HALF_DONE);
  const isUp = () => centreOf(dict.s4_waste_bin.worldBox()).y > -667;
  await player.play('drag s4_touch_tj > s4_touch_dz');
  await player.wait(0.5);
  const before = isUp();
  await player.play('drag s4_touch_ls1 > s4_touch_dz');
  await player.wait(0.5);
  expect([before, isUp()]).toEqual([false, true]);
  level.close();
});
