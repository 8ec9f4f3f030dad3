import { expect, test } from 'vitest';
import { eachName } from '../../src/levelscript/common/kit/names.ts';
import { openAfter } from '../../tools/play/levels.ts';

async function sweep({ player, dict }: Awaited<ReturnType<typeof openAfter>>, boxes: string, goal: string) {
  await player.wait(1);
  await player.stroke([...eachName(boxes), goal].map(name => dict[name].worldPosition));
  await player.wait(2);
}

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

test('dishes and apples are picked up in one stroke', async () => {
  const dishes = await openAfter(31935, 17);
  await sweep(dishes, 'dishBox1..5', 'smallDishArea');
  expect(dishes.dict.smallDishRoot2.children.every(({ active }) => active)).toBe(true);
  dishes.level.close();
  const apples = await openAfter(31935, 54);
  await sweep(apples, 'appleBox1..6', 'stuffArea');
  expect(apples.dict.appleRef.children.every(({ active }) => active)).toBe(true);
  apples.level.close();
});
