import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a spoon may lie in a bowl first or be drawn through it, and pours only what is wanted', async () => {
  const { level, player, dict } = await openAfter(32003, 9);
  const { spoonBox: spoon, cj2_meat1: meat, cj2_cause1: sauce, sk1, sk2 } = dict;
  await player.wait(2);
  const draw = async (...places: string[]) => {
    await player.stroke([spoon, ...places.map(name => dict[name])].map(node => node.worldPosition));
    await player.wait(2);
    return ['1', '2'].map(flavour => [meat, sauce].some(target => target.child('flavourRoot')!.child(flavour)?.children[0].active));
  };
  // nobody wants water yet, so a spoon full of it would stay full
  expect([await draw('flavourBowl3'), dict.sk3.isShown]).toEqual([[false, false], false]);
  expect([await draw('flavourBowl1', 'flavourBowl2', 'cj2_meat1'), sk2.isShown]).toEqual([[false, false], false]);
  expect([await draw('flavourBowl2'), sk2.isShown]).toEqual([[false, false], true]);
  expect([await draw('flavourBowl1', 'cj2_meat1'), sk1.isShown, sk2.isShown]).toEqual([[false, false], false, true]);
  expect(await draw('cj2_cause1')).toEqual([false, true]);
  expect(await draw('flavourBowl2', 'flavourBowl1', 'cj2_meat1')).toEqual([true, true]);
  level.close();
});

test('the sauce asks for water when it has got all else', async () => {
  const { level, player, dict } = await openAfter(32003, 23);
  await player.play('drag spoonBox > flavourBowl3\ndrag spoonBox > cj2_cause1');
  await player.wait(1);
  const water = dict.cj2_cause1.child('flavourRoot')!.child('3')!;
  expect([water.active, dict.spoonBox.child('sp')!.active]).toEqual([false, true]);
  await player.play('drag spoonBox > flavourBowl6\ndrag spoonBox > cj2_cause1');
  await player.wait(2);
  expect(water.active).toBe(true);
  level.close();
});
