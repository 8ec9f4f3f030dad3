import { expect, test } from 'vitest';
import { Label } from '../../src/engine/index.ts';
import { openAfter } from '../../tools/play/levels.ts';

test('the cage sinks again when the otter is let go too early, and comes up by itself near the surface', async () => {
  const { level, player, dict } = await openAfter(32132, 3);
  const depth = () => dict.labShendu.need(Label).text;
  await player.play('hold shuita_box 0.7s');
  expect(depth()).toBe('250m');
  // from the ground it takes longer than the first time
  await player.play('hold shuita_box 1s');
  expect(depth()).toBe('250m');
  await player.play('hold shuita_box 1.35s');
  expect(dict.shuita_box.active).toBe(false);
  await player.wait(1.5);
  expect([depth(), dict.cj1_shuita.isShown]).toEqual(['0m', true]);
  level.close();
});

test('scissors that missed come back to their own place after the next cut', async () => {
  const { level, player, dict } = await openAfter(32132, 13);
  await player.open('jiandao');
  const home = dict.jiandao.position;
  await player.play('drag jiandao > cj3_next\ndrag jiandao > xie_14');
  await player.open('jiandao');
  expect(dict.jiandao.position).toEqual(home);
  level.close();
});
