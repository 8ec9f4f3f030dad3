import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test.each([-260, 260])('the first ham slice counts %i units beside the middle of the film', async aside => {
  const { level, player, dict } = await openAfter(32068, 26);
  await player.wait(1);
  const { x, y } = dict.s5_box.worldPosition;
  await player.stroke([dict.firstSlice.worldPosition, { x: x + aside, y }]);
  await player.wait(1);
  expect(dict.firstSlice.parent?.name).toBe('beefslice1');
  level.close();
});
