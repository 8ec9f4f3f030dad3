import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';
import { readMoves } from '../../tools/play/moves.ts';
import { playOf } from '../../tools/play/playFiles.ts';

test('rosettes are piped one by one, by a tap or the bag, or several in one go', async () => {
  const before = readMoves(playOf(32138)).findIndex(({ text }) => text.startsWith('draw cj7_pipingBagBox2')),
    { level, player, dict } = await openAfter(32138, before),
    { cj7_pipingBagBox2: bag, cj7_hua: places, cj7_dishBox2: fruit } = dict;
  await player.wait(3);
  const pipe = async (...rosettes: number[]) => {
    await player.stroke([bag.worldPosition, ...rosettes.map(n => places.children[n].worldPosition)]);
    await player.wait(1);
    return [places.children.filter(({ active }) => active).length, fruit.active];
  };
  await player.play('tap cj7_kong1');
  expect([await pipe(4), await pipe(5, 3, 1, 2)]).toEqual([
    [2, false],
    [6, true],
  ]);
  level.close();
});

test('batter can be spread by the spoonful, and what is left poured', async () => {
  const { level, player, dict } = await openAfter(
    32138,
    readMoves(playOf(32138)).findIndex(({ text }) => text === 'up cj4_turnerBox1'),
  );
  await player.play('down cj4_turnerBox1\ndrag cj4_turnerBox2 > ironDish\nwait 2s');
  expect([dict.face1.isShown, dict.face3.isShown]).toEqual([true, false]);
  await player.play('up cj4_turnerBox1\nwait 2s');
  expect(dict.face3.active).toBe(true);
  await player.play('tap switchBox3\nwait 1s');
  expect(dict.cj5_liang.active).toBe(true);
  level.close();
});
