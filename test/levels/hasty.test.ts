import { expect, test } from 'vitest';
import { openLevel } from '../../tools/play/levels.ts';

test.each([32002, 32005, 32006, 32605, 33128])('level %i is won by a hasty hand that waits for no result', async id => {
  const level = await openLevel(id);
  expect(await level.playThrough({ hasty: 0.15 })).toBe('won');
  expect(level.errors).toEqual([]);
  level.close();
});
