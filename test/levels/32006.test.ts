import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a tart on its saucer stays there, and does not count for another', async () => {
  const { level, player, dict } = await openAfter(32006, 50);
  await player.wait(1);
  await player.play('drag s4_tart_1 > s4_slot_1');
  await player.wait(1);
  expect(dict.s4_tart_1.parent?.name).toBe('s4_slot_2');
  level.close();
});
