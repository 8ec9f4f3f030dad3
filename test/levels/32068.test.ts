import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('ham slices count in any order, anywhere on the film', async () => {
  const { level, player, dict } = await openAfter(32068, 26);
  await player.wait(1);
  for (const [slice, aside] of [
    ['slice3', -260],
    ['firstSlice', 260],
  ] as const) {
    const { x, y } = dict.s5_box.worldPosition;
    await player.stroke([dict[slice].worldPosition, { x: x + aside, y }]);
    await player.wait(1);
  }
  expect([dict.slice3, dict.firstSlice].map(({ parent }) => parent?.name)).toEqual(['beefslice1', 'slice2Laid']);
  level.close();
});
