import { describe, expect, test } from 'vitest';
import { Label } from '../../src/engine/index.ts';
import { ItemType, JUICE, JuiceBar } from '../../src/levelscript/level5/Level32121.JuiceBar.ts';
import { openAfter } from '../../tools/play/levels.ts';

const { fruit1, fruit2, fruit3, fruit4, baixiangguo, iceCube, tea, milk, drinkStraw, cubeSugar } = ItemType;
const juice = [fruit1, fruit1, fruit1].map(fruit => fruit + JUICE);

describe('the juice bar', () => {
  test.each([
    ['a straw into an empty cup', [], drinkStraw, true],
    ['ice into an empty cup', [], iceCube, false],
    ['a second ice', [...juice, iceCube], iceCube, false],
    ['a third piece of fruit beside the slice on the rim', [tea, fruit3, fruit1, fruit2], fruit4, true],
    ['a fourth one', [tea, fruit3, fruit1, fruit2, fruit4], fruit1, false],
    ['the slice on the rim of a full cup', [tea, fruit1, fruit2, fruit4], fruit3, true],
    ['passion fruit on half a cup', [tea, fruit1, fruit2, fruit4, cubeSugar], baixiangguo, false],
    ['passion fruit on half a cup with five pieces', [tea, fruit1, fruit2, fruit4, cubeSugar, cubeSugar], baixiangguo, true],
    ['passion fruit on a full cup', [milk, milk], baixiangguo, true],
  ])('%s', (_, cup, item, isFine) => {
    const bar = new JuiceBar([]);
    bar.cup = cup;
    expect(bar.notInCup(item) === undefined).toBe(isFine);
  });

  test.each([
    ['tea on tea', [tea], tea, true],
    ['milk on tea', [tea], milk, false],
    ['a third one', [tea, tea], tea, false],
    ['milk on juice', juice, milk, false],
  ])('%s', (_, cup, drink, isFine) => {
    const bar = new JuiceBar([]);
    bar.cup = cup;
    bar.fillSmallCup(drink);
    expect(bar.notAdded() === undefined).toBe(isFine);
  });

  test.each<[string, Partial<JuiceBar> & { order?: number[] }, string[]]>([
    ['all is well', {}, []],
    ['an orange lies among the watermelon', { jar: [fruit1, fruit3] }, ['jar']],
    ['there is sugar in the machine that nobody wants', { jar: [cubeSugar] }, ['jar']],
    ['the cup has got two slices of orange', { cup: [...juice, fruit3, fruit3] }, ['cup']],
    ['fruit is left in the machine when the cup is full', { cup: juice, jar: [fruit2] }, []],
    ['the small cup has the wrong drink', { order: [tea], smallCup: milk }, ['small cup']],
    ['the small cup is not needed', { smallCup: milk }, []],
  ])('tells what has to be thrown away: %s', (_, { order = [...juice, iceCube, drinkStraw, fruit3], ...things }, wrong) => {
    const bar = Object.assign(new JuiceBar([order]), things);
    const all = { cup: bar.isCupWrong, jar: bar.isJarWrong, 'small cup': bar.isSmallCupWrong };
    expect(Object.entries(all).flatMap(([name, isWrong]) => (isWrong ? name : []))).toEqual(wrong);
  });

  test('what is wrong in the machine has to be got at under the lid', () => {
    const bar = new JuiceBar([juice]);
    bar.jar = [fruit1, fruit3, fruit1];
    expect(bar.needsJar).toBe(true);
  });

  test.each([
    ['a second lump of sugar', [...juice, cubeSugar, iceCube], '少了糖'],
    ['the juice and the ice', [cubeSugar, cubeSugar], '少了西瓜汁、冰块'],
    ['no orange', [...juice, cubeSugar, cubeSugar, iceCube, fruit3], '多了橙子'],
    ['just this', [...juice, cubeSugar, cubeSugar, iceCube], undefined],
  ])('the customer says that he wants %s', (_, cup, complaint) => {
    const bar = new JuiceBar([[...juice, cubeSugar, cubeSugar, iceCube]]);
    bar.cup = cup;
    expect(bar.complaint).toBe(complaint);
  });

  test('fruit that comes when the juice is ready makes no more of it', () => {
    const bar = new JuiceBar([]);
    bar.turnLid(true);
    expect(bar.notInJar(fruit1)).toBeUndefined();
    bar.jar = [fruit1, fruit1, fruit1, cubeSugar];
    bar.hasJuice = true;
    expect(bar.notInJar(fruit1)).toBeDefined();
    bar.pourJuice();
    expect([bar.cup, bar.notInJar(fruit1)]).toEqual([[...juice, cubeSugar], undefined]);
  });
});

test('a stroke cuts a big fruit once, and again when it turns back', async () => {
  const { level, touches, dict } = await openAfter(32121, 5);
  const cuts = () => Number(dict.s1_combo.need(Label).text.replace(/\D+/, ''));
  const melon = () => dict.s1_throw_fruits.children.find(node => node.name === 'pre_s1_ft_1');
  while ((melon()?.y ?? -999) < -50) await level.frame();
  const { x, y } = melon()!.worldPosition;
  const before = cuts();
  const counted: number[] = [];
  touches.begin(0, x - 100, y);
  for (const aside of [-50, 0, 50, 20, -20]) {
    touches.move(0, x + aside, y);
    counted.push(cuts() - before);
  }
  expect(counted).toEqual([1, 1, 1, 2, 2]);
  level.close();
});

test('fruit that nobody cuts comes again', async () => {
  const { level, player, dict } = await openAfter(32121, 1);
  await player.wait(30);
  expect(dict.s1_throw_fruits.children.length).toBeGreaterThan(1);
  expect(dict.s1_top_item6.child('count')!.need(Label).text).toBe('×5');
  level.close();
});

test('the hand that shows how to throw a wrong fruit away brings the bin up, until that is done', async () => {
  const { level, player, dict } = await openAfter(32121, 8);
  const isUp = () => dict.s2_waste_bin.y > -500;
  await player.play('drag touch_fruit_3 > touch_m_mouth');
  const seen = [isUp()];
  await player.wait(9);
  seen.push(isUp());
  await player.play('drag touch_m_container > touch_waste_bin');
  await player.wait(2);
  seen.push(isUp());
  expect(seen).toEqual([false, true, false]);
  level.close();
});

test('a lid that waits for the machine keeps nothing else from the cup', async () => {
  const { level, player, dict } = await openAfter(32121, 11);
  await player.play('up touch_m_cover\ndrag touch_drink_straw > touch_cup');
  await player.wait(0.5);
  const { s2_m_switch_light: runs, s2_cup_drink_straw: straw } = dict;
  expect([runs.active, straw.active]).toEqual([true, true]);
  level.close();
});

test('an order is seen for some seconds, and again when its customer is touched', async () => {
  const { level, player, dict } = await openAfter(32121, 7);
  const order = () => dict.bubbles.children[0].isShown;
  await player.wait(2);
  const seen = [order()];
  await player.wait(5);
  seen.push(order());
  await player.play('tap touch_actor');
  seen.push(order());
  await player.wait(5);
  seen.push(order());
  expect(seen).toEqual([true, false, true, false]);
  level.close();
});
