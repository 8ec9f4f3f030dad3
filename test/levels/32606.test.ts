import { expect, test } from 'vitest';
import { Label } from '../../src/engine/index.ts';
import { openAfter } from '../../tools/play/levels.ts';

// the way there takes seconds on a busy machine

/** Moves until the first customer has come. */
const COOKED = 44;
const lay = (...foods: number[]) => foods.map(food => `drag s3_touch_sw_${food} > s3_grillArea\n`).join('');
const put = (...tools: string[]) => tools.map(tool => `drag ${tool} > s3_grillArea\n`).join('');
const HAND_OVER = 'drag s3_touch_sk > s3_handArea';

test('a customer gets exactly what the sign says, or waits on while all is made anew', async () => {
  const { level, player, touches, dict } = await openAfter(32606, COOKED);
  const { s3_actors: actors, s3_cookSlots: slots, s3_grillArea, s3_handArea } = dict;
  const skewers = () => slots.children.filter(slot => slot.children.length).length;
  const state = () => [actors.children.findIndex(actor => actor.active), skewers(), level.play.level.func_getTipsOrder?.()];

  // without chilli
  await player.play(lay(1, 1, 4) + put('s3_touch_y', 's3_zrfShaker', 's3_gjTool') + HAND_OVER);
  await player.wait(5);
  expect(state()).toEqual([0, 0, 6]);
  expect(dict.s3_note.child('text')!.need(Label).text).toContain('辣椒');

  // there is room for six, which end in the bin that comes up under them
  await player.play(lay(5, 5, 5, 5, 5, 5, 5));
  expect(skewers()).toBe(6);
  await player.wait(4);
  touches.begin(0, 300, 165);
  await player.wait(0.5);
  touches.move(0, 0, -580);
  touches.end(0, 0, -580);
  await player.wait(1);
  expect(state()).toEqual([0, 0, 6]);

  // nobody gets them raw
  await player.play(lay(4, 1, 1));
  await player.stroke([s3_grillArea, s3_handArea].map(area => area.worldPosition));
  expect(skewers()).toBe(3);
  // cumin wants oil first, and chilli may come before sauce
  await player.play(put('s3_zrfShaker', 's3_touch_y', 's3_zrfShaker', 's3_touch_ljf', 's3_gjTool'));
  await player.wait(3);
  // a finger that stays over the grill only hands over what it has raised to the customer
  const raise = async (way: number) => {
    touches.begin(0, 300, 100);
    touches.move(0, 300, 100 + way);
    touches.end(0, 300, 100 + way);
    await player.wait(5);
  };
  await raise(40);
  expect(state()).toEqual([0, 3, 6]);
  await raise(100);
  expect(state()).toEqual([1, 0, 7]);
  level.close();
});

test('chilli that is shaken twice while the sauce is still brushed on makes two helpings', async () => {
  const { level, player, dict } = await openAfter(32606, COOKED);
  await player.play(lay(1, 1, 4) + put('s3_touch_y', 's3_zrfShaker', 's3_gjTool'));
  const shaker = dict.s3_touch_ljf.worldPosition;
  for (let shake = 0; shake < 2; shake++) await player.stroke([shaker, dict.s3_grillArea.worldPosition]);
  await player.wait(3);
  const [skewer] = dict.s3_cookSlots.children[0].children;
  expect([1, 2, 3].map(n => skewer.find(`puts/chilli${n}`)!.active)).toEqual([true, true, false]);
  level.close();
});
