import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a spoon takes from the last bowl that it is drawn through, and keeps what nobody there wants', async () => {
  const { level, player, dict } = await openAfter(32003, 9),
    { spoonBox: spoon, cj2_meat1: meat, cj2_cause1: sauce, sk1, sk2, sk4 } = dict,
    got = (flavour: string) => [meat, sauce].map(target => target.child('flavourRoot')!.child(flavour)?.children[0].active);
  await player.wait(2);
  const draw = (...places: string[]) => player.stroke([spoon, ...places.map(name => dict[name])].map(node => node.worldPosition));

  await draw('flavourBowl1', 'flavourBowl2', 'cj2_meat1');
  await player.wait(1);
  expect([sk2.isShown, got('2')]).toEqual([true, [undefined, false]]);
  await draw('flavourBowl4');
  await player.wait(1);
  expect([sk2.isShown, sk4.isShown]).toEqual([true, false]);
  await draw('cj2_cause1');
  await player.wait(2);
  expect([sk2.isShown, got('2')]).toEqual([false, [undefined, true]]);

  await draw('flavourBowl1', 'cj2_meat1');
  await player.wait(2);
  expect([sk1.isShown, got('1')]).toEqual([false, [true, undefined]]);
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
