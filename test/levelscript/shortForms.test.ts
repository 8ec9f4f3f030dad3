import { expect, test } from 'vitest';
import { Stage } from '../engine/stage.ts';
import { tinyLevel } from './tinyLevel.ts';

const stage = new Stage();

test('a move without a box happens by itself, once all its steps are done', async () => {
  const { play, dict } = tinyLevel(
    stage,
    {
      scenes: [
        {
          moves: [
            { box: 'salt', step: 1 },
            { box: 'milk', step: 2, after: [] },
            { after: [1, 2], result: [{ show: 'steam' }] },
            { box: 'lid' },
          ],
          tick: false,
        },
      ],
    },
    { name: 'salt' },
    { name: 'milk', x: 150 },
    { name: 'steam', x: 300, active: false },
    { name: 'lid', x: 450, active: false },
  );
  const seen = () => [dict.steam.active, dict.lid.active];
  await play(0.5);
  stage.drag([150, 0]);
  await play(1);
  expect(seen()).toEqual([false, false]);
  stage.drag([0, 0]);
  await play(1);
  expect(seen()).toEqual([true, true]);
});

test('a heap gives piece after piece; the third one fills the cup, and a reset empties it', async () => {
  const { play, dict } = tinyLevel(
    stage,
    {
      scenes: [
        {
          enter: [{ save: 'cup' }],
          moves: [
            { box: 'heap', step: 1, times: 3, each: [{ copy: { cube: 'cup/*' } }, { nth: 3, show: 'straw' }] },
            { box: 'bin', result: [{ reset: 'cup' }] },
          ],
          tick: false,
        },
      ],
    },
    { name: 'heap' },
    { name: 'cube', x: 150, active: false },
    { name: 'cup', x: 300 },
    { name: 'straw', x: 450, active: false },
    { name: 'bin', x: 600 },
  );
  for (let i = 0; i < 3; i++) stage.put({}, dict.cup);
  const cubes = () => dict.cup.children.filter(slot => slot.children[0]?.active).length;
  await play(0.5);
  for (const made of [1, 2, 3]) {
    stage.drag([0, 0]);
    await play(1);
    expect([cubes(), dict.straw.active]).toEqual([made, made === 3]);
  }
  stage.drag([600, 0]);
  await play(0.1);
  expect(cubes()).toBe(0);
});

test.each([
  ['its edge', 80, false],
  ['its middle', 40, true],
])('where the middle counts, a drop with %s over the target: %s', async (_, x, counts) => {
  const { level, play } = tinyLevel(
    stage,
    { scenes: [{ moves: [{ box: 'ham', on: 'bread', within: 'middle', step: 1 }, { box: 'lid' }], tick: false }] },
    { name: 'bread' },
    { name: 'ham', x: 300, y: 200 },
    { name: 'lid', y: -300 },
  );
  await play(0.5);
  stage.drag([300, 200], [x, 0]);
  await play(1);
  expect(level.steps.isCompletedById(1)).toBe(counts);
});
