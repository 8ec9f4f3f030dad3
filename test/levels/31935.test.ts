import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a half open chicken takes no apples yet, and the hand shows how it opens', async () => {
  const { level, player, dict } = await openAfter(31935, 53);
  await player.play('drag appleBox1 > stuffArea');
  await player.wait(1);
  expect(dict.appleBox1.active).toBe(true);
  expect([...level.play.level.node.all()].find(node => node.name === 'guideHand')?.active).toBe(true);
  await player.play('left chickenSlideBox2\ndrag appleBox1 > stuffArea');
  await player.wait(1);
  expect(dict.appleBox1.active).toBe(false);
  level.close();
});
