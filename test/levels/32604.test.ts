import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

/** Moves until the strawberries are in their bowl. */
const CUT = 7;

test('a cooker that was put out too early has to be lit again, and afterwards it may stay dark', async () => {
  const { level, player, dict } = await openAfter(32604, CUT);
  await player.play(
    'tap s2_cookerOn\ndrag s2_bowl > guo\ndrag shaozi > guo\nleft jiaoban_box_slide\ntap s2_cookerOff\nleft jiaoban_box_slide',
  );
  await player.wait(1);
  expect([dict.s2_potJam, dict.s2_cookerOn, dict.s2_on].map(({ active }) => active)).toEqual([false, true, false]);

  await player.play('tap s2_cookerOn\nleft jiaoban_box_slide\ntap s2_cookerOff\ndrag guo > s2_bowl');
  await player.wait(6);
  expect(level.play.level.func_getTipsOrder?.()).toBe(3);
  level.close();
});
