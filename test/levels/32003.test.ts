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

test('a quick hand takes the spoon up at its place while that still pours', async () => {
  const { level, player, dict } = await openAfter(32003, 9);
  await player.wait(2);
  const home = dict.spoonBox.worldPosition;
  for (const flavour of ['4', '5', '6']) {
    const bowl = dict[`flavourBowl${flavour}`];
    for (const way of [
      [home, bowl.worldPosition],
      [bowl.child('spoonPos')!.worldPosition, dict.cj2_meat1.worldPosition],
    ]) {
      await player.stroke(way);
      await player.wait(0.6);
    }
  }
  await player.wait(1);
  const groups = dict.cj2_meat1.child('flavourRoot')!.children;
  expect(groups.map(({ children }) => children[0].active)).toEqual([false, true, true, true]);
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

test('the spoon comes back for the meat when the sauce is done first', async () => {
  const { level, player, dict } = await openAfter(32003, 9);
  await player.wait(2);
  for (const flavour of [2, 4, 5, 6, 3]) await player.play(`drag spoonBox > flavourBowl${flavour}\ndrag spoonBox > cj2_cause1`);
  await player.wait(3);
  for (const flavour of [1, 4, 5, 6]) await player.play(`drag spoonBox > flavourBowl${flavour}\ndrag spoonBox > cj2_meat1`);
  await player.wait(4);
  expect(dict.cj2_meat2.isShown).toBe(true);
  level.close();
});
