import { describe, expect, test } from 'vitest';
import { CupItem, DrinkShop, JELLY } from '../../src/levelscript/level5/Level32565.DrinkShop.ts';
import { openAfter } from '../../tools/play/levels.ts';

const { drinkstraw, fruit1, fruit2, fruit4, fruit6, sago, suannai } = CupItem;
/** Moves of the play-through until the water begins to heat up. */
const HEATING = 8;
/** And until the first fruit lies there. */
const MANGO_ON_BOARD = 23;
const ADD_SAGO = 'drag s3_spoon > s3_touch_ximi\ndrag s3_spoon > s3_l_guo';
const AGAIN = 'drag s3_l_guo > s3_touch_shuicao\ntap s3_touch_shui_o\ndrag s3_l_guo > s3_touch_lu';

describe('sago', () => {
  test('is spoiled in water that does not boil, and cooked anew when it was thrown away', async () => {
    const { level, player, dict } = await openAfter(32565, HEATING);
    const looks = () => [...[0, 1, 2, 3, 4].filter(look => dict.s3_l_guo.child(`ximi${look}`)!.active), dict.s3_aixin.isShown];
    await player.play(`${ADD_SAGO}\nwait 4s`);
    expect(looks()).toEqual([4, true]);
    await player.play(`drag s3_l_guo > s3_touch_waste\n${AGAIN}\nwait 4s\n${ADD_SAGO}\nwait 4s`);
    expect(looks()).toEqual([1, false]);
    level.close();
  });

  test('that was thrown away in time does nothing to the next pot', async () => {
    const { level, player, dict } = await openAfter(32565, HEATING);
    const boils = () => dict.s3_l_guo.child('ft')!.active;
    await player.play(`${ADD_SAGO}\ndrag s3_l_guo > s3_touch_waste\n${AGAIN}\nwait 2s`);
    expect(boils()).toBe(false);
    await player.wait(1.5);
    expect([boils(), dict.s3_l_guo.child('ximi4')!.active]).toEqual([true, false]);
    level.close();
  });
});

test('a stroke opens a fruit, and only a touch slices it', async () => {
  const { level, player, dict } = await openAfter(32565, MANGO_ON_BOARD);
  await player.play('down s4_press_down\nwait 3s');
  expect([dict.s4_touch_c_r_1.active, dict.s4_press.active]).toEqual([true, true]);
  await player.play('tap s4_press\nwait 2s');
  expect(dict.s4_press.active).toBe(false);
  level.close();
});

describe('yoghurt', () => {
  test.each([
    ['on two things', [sago, fruit4], false],
    ['on three, a fruit on top', [sago, fruit4, fruit6], true],
    ['on three without fruit', [sago, fruit2 + JELLY, fruit4 + JELLY], false],
    ['on sago that came last', [fruit4, fruit6, sago], false],
    ['on mango', [fruit1], true],
    ['a second time', [fruit1, suannai], false],
  ])('%s', (_, cup, isFine) => {
    const shop = new DrinkShop([]);
    for (const item of cup) shop.add(item);
    expect(shop.notYoghurt() === undefined).toBe(isFine);
  });
});

describe('what the drink still wants', () => {
  const order = [sago, fruit4, fruit6, suannai, drinkstraw];
  const all = [...order, fruit1];
  test.each([
    ['sago comes first', [], sago],
    ['the last fruit comes before yoghurt', [sago, fruit6], fruit4],
    ['nothing helps fruit that lies under its sago', [fruit4, fruit6, sago], undefined],
    ['nothing helps when all fruit is in and there is no room for sago under it', [fruit6, fruit4], undefined],
    ['nothing takes away what nobody wants', [sago, fruit1], undefined],
  ])('%s', (_, cup, wanted) => {
    const shop = new DrinkShop([order]);
    shop.cup = cup;
    expect(all.find(item => shop.wants(item))).toBe(wanted);
    expect(shop.isSpoilt).toBe(wanted === undefined);
  });

  test('nothing, once the customer has it, until the next one comes', () => {
    const shop = new DrinkShop([order, [fruit2 + JELLY]]);
    for (const item of order) shop.add(item);
    shop.handOver();
    expect([shop.next, ...all.filter(item => shop.wants(item))]).toEqual([undefined]);
    shop.welcome();
    expect(shop.next).toBe('open');
  });
});

test('a cup takes four things and the straw, none twice', () => {
  const shop = new DrinkShop([]);
  shop.cup = [sago, fruit1, fruit2];
  expect([sago, fruit4, drinkstraw].map(item => shop.notInCup(item) === undefined)).toEqual([false, true, true]);
  shop.add(fruit4);
  expect([fruit6, drinkstraw].map(item => shop.notInCup(item) === undefined)).toEqual([false, true]);
});

test('juice can be exchanged until the pot is switched on', () => {
  const shop = new DrinkShop([]);
  const { pot } = shop;
  Object.assign(pot, { isOpen: true, hasWater: true, hasPowder: true });
  for (const fruit of [fruit2, fruit4]) {
    shop.layOnSqueezer(fruit);
    expect(shop.notSqueezed()).toBeUndefined();
    shop.squeeze();
  }
  expect(pot.fruit).toBe(fruit4);
  pot.isOn = true;
  shop.layOnSqueezer(fruit6);
  expect(shop.notSqueezed()).toBeDefined();
});

test('jelly that nobody wants leaves the spoon before anything else', () => {
  const shop = new DrinkShop([[fruit2 + JELLY]]);
  shop.pot.fruit = fruit4;
  shop.fillSpoon('jelly');
  expect(shop.next).toBe('emptySpoon');
});
