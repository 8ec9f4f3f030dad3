import { expect, test } from 'vitest';
import { openLevel } from '../../tools/play/levels.ts';
import { Player } from '../../tools/play/Player.ts';

test('a ring catches what swims to where it comes down; after five there are new ones', async () => {
  const level = await openLevel(32651);
  const player = new Player(level.scene, level.frame);
  const { dict } = level.play.level;
  const rings = () => [1, 2, 3, 4, 5].filter(n => dict[`quan_${n}`].active).length;
  const toss = async (x: number, y: number, seconds: number) => {
    level.scene.touches.begin(0, x, y);
    level.scene.touches.end(0, x, y);
    await player.wait(seconds);
    return rings();
  };
  const { x, y } = dict.touchArea.worldPosition;
  const besideAll = [x, y - 230] as const;
  await player.wait(1);
  const left: number[] = [];
  for (let i = 0; i < 4; i++) left.push(await toss(...besideAll, 1.2));
  expect(left).toEqual([4, 3, 2, 1]);
  // the sixth comes too early
  left.push(await toss(...besideAll, 1), await toss(...besideAll, 1));
  expect(left.slice(4)).toEqual([0, 5]);

  const duck = dict.eNode_4;
  const head = duck.child('box')!.worldPosition;
  const before = duck.x;
  await player.wait(0.1);
  await toss(head.x + 60 * Math.sign(duck.x - before), head.y, 1.2);
  expect(dict.touchArea.active).toBe(false);
  level.close();
});

test('water answers while a ring flies, and throws no second one', async () => {
  const level = await openLevel(32651);
  const player = new Player(level.scene, level.frame);
  const { dict } = level.play.level;
  const { x, y } = dict.touchArea.worldPosition;
  await player.wait(1);
  for (const away of [-200, 100]) {
    level.scene.touches.begin(0, x + away, y - 200);
    level.scene.touches.end(0, x + away, y - 200);
    await player.wait(0.2);
  }
  expect(dict.cj1_dian.active).toBe(true);
  expect(dict.cj1_dian.worldPosition.x).toBeCloseTo(x + 100);
  expect([1, 2, 3, 4, 5].filter(n => dict[`quan_${n}`].active)).toHaveLength(4);
  level.close();
});
