import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('rosettes are piped one by one, or several in one go', async () => {
  const { level, player, dict } = await openAfter(32138, 62),
    { cj7_pipingBagBox2: bag, cj7_hua: places, cj7_dishBox2: fruit } = dict;
  await player.wait(3);
  const pipe = async (...rosettes: number[]) => {
    await player.stroke([bag.worldPosition, ...rosettes.map(n => places.children[n].worldPosition)]);
    await player.wait(1);
    return [places.children.filter(({ active }) => active).length, fruit.active];
  };
  expect([await pipe(4), await pipe(5, 3, 1, 0, 2)]).toEqual([
    [1, false],
    [6, true],
  ]);
  level.close();
});
