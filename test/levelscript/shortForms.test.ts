import { expect, test, vi } from 'vitest';
import { Skeleton } from '../../src/engine/index.ts';
import { customers } from '../../src/levelscript/common/kit/customers.ts';
import { cuttingBoard } from '../../src/levelscript/common/kit/cuttingBoard.ts';
import { either } from '../../src/levelscript/common/kit/either.ts';
import type { PlanMove } from '../../src/levelscript/common/kit/Plan.ts';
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
            { box: 'heap', on: 'cup', heap: true, step: 1, times: 3, each: [{ copy: { cube: 'cup/*' } }, { nth: 3, show: 'straw' }] },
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
    stage.drag([0, 0], [300, 0]);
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
  expect(level.ledger.isCompletedById(1)).toBe(counts);
});

test('of several targets the first that fits takes the thing, each of them one, with its own result', async () => {
  const { level, play, dict } = tinyLevel(
    stage,
    {
      scenes: [
        {
          moves: [
            { box: 'brush', on: 'bread1..2', keep: true, step: 1, times: 2, each: [{ show: 'butter$' }] },
            { box: 'lid', on: 'bread1' },
          ],
          tick: false,
        },
      ],
    },
    { name: 'bread1' },
    { name: 'bread2', x: 90 },
    { name: 'butter1', x: 300, active: false },
    { name: 'butter2', x: 450, active: false },
    { name: 'brush', y: 300 },
    { name: 'lid', y: -300 },
  );
  const buttered = () => [dict.butter1.active, dict.butter2.active, level.ledger.isCompletedById(1)];
  await play(0.5);
  for (const [x, state] of [
    [45, [true, false, false]],
    [-40, [true, false, false]],
    [45, [true, true, true]],
  ] as const) {
    stage.drag([0, 300], [x, 0]);
    await play(1);
    expect(buttered()).toEqual(state);
  }
});

test('foods are cut one at a time and fly into free dishes; with the last cut their step is done', async () => {
  const { level, play, dict } = tinyLevel(
    stage,
    {
      scenes: [
        {
          moves: [
            ...cuttingBoard(
              { on: 'board', knife: 'knife', press: 'press' },
              { box: 'food1..2', step: 1, lies: 'cut#', knife: false, do: 'down', cuts: 2, flies: 'dishes/*' },
            ),
            { box: 'lid' },
          ],
          tick: false,
        },
      ],
    },
    { name: 'board' },
    { name: 'food1', x: 150 },
    { name: 'food2', x: 300 },
    { name: 'cut1', active: false },
    { name: 'cut2', active: false },
    { name: 'press', active: false },
    { name: 'knife', x: 450 },
    { name: 'dishes', x: -300 },
    { name: 'lid', x: 600 },
  );
  vi.spyOn(level, 'playLevelSound').mockResolvedValue(0);
  for (const width of [100, 50]) stage.put({ width }, dict.dishes);
  const dishes = () => dict.dishes.children.map(({ children: [food] }) => food && [food.name, food.scale]);
  await play(0.5);
  stage.drag([150, 0], [0, 0]);
  stage.drag([300, 0], [0, 0]);
  await play(1);
  expect([dict.cut1.active, dict.food2.active]).toEqual([true, true]);
  for (const food of [1, 2]) {
    if (food === 2) stage.drag([300, 0], [0, 0]);
    await play(0.5);
    // one after the other, without waiting for the knife
    for (let i = 0; i < 2; i++) stage.drag([0, 0], [0, -100]);
    // the second one is laid down while the first one flies
    await play(food === 2 ? 1 : 0.1);
    expect(level.ledger.isCompletedById(1)).toBe(food === 2);
  }
  expect(dishes()).toEqual([
    ['cut1', 1],
    ['cut2', 0.5],
  ]);
});

test.each([
  ['a touch for every 30 units of its width', {}, 100, [1, 2, 3, 4]],
  ['three touches, each with its share of the cuts', { touches: 3 }, 240, [3, 6, 8]],
])('a food takes %s, and a quick thumb waits for none', async (_, cut, width, cuts) => {
  const { level, play, dict } = tinyLevel(
    stage,
    {
      scenes: [
        {
          moves: cuttingBoard({ on: 'board', knife: 'knife', press: 'press' }, { box: 'food', lies: 'cut', knife: false, ...cut }),
          tick: false,
        },
      ],
    },
    { name: 'board' },
    { name: 'food', x: 150 },
    { name: 'cut', width, active: false },
    { name: 'press', active: false },
    { name: 'knife', x: 450 },
  );
  const sounds = vi.spyOn(level, 'playLevelSound').mockResolvedValue(0);
  await play(0.5);
  stage.drag([150, 0], [0, 0]);
  await play(0.5);
  const heard: number[] = [];
  while (dict.press.active && heard.length < 9) {
    sounds.mockClear();
    stage.drag([0, 0], [0, 0]);
    await play(0.12);
    heard.push((heard.at(-1) ?? 0) + sounds.mock.calls.filter(([sound]) => sound === 'f31935/qiecai_effect').length);
  }
  expect(heard).toEqual(cuts);
});

test('of two ways to make the last step either wins the play at once, and a step without a number is told to its writer', async () => {
  const moves = either({ box: 'cake', step: 3, result: [{ wait: 2 }] }, { box: 'spatula', after: [] });
  const { level, play } = tinyLevel(stage, { scenes: [{ moves, tick: false }] }, { name: 'cake' }, { name: 'spatula', y: 300 });
  await play(0.1);
  stage.drag([0, 300]);
  await play(0.1);
  expect(level.isRight).toBe(true);
  expect(() => either({ box: 'cake' }, { box: 'spatula', after: [2] })).toThrow('"cake"');
});

test('a customer wants what he ordered until he has got it, and then nothing until the next one comes', async () => {
  const [CHERRY, KIWI] = [1, 2];
  const queue = customers({
    actors: 'guests',
    way: { from: -700, to: 700 },
    signs: 'wishes',
    sign: 'pops',
    feelings: 'mood',
    rounds: 1,
    orders: [[CHERRY], [KIWI]],
    itemsOf: level => [CHERRY, KIWI].filter(item => level.isDone(item)),
    goods: { box: 'cake', on: 'guest', after: [] },
    taken: [{ reopen: [CHERRY, KIWI] }],
    next: [],
  });
  const add = (step: number): PlanMove => ({ box: `bowl${step}`, step, after: [], keep: true, optional: true });
  const { level, play, dict } = tinyLevel(
    stage,
    { scenes: [{ enter: queue.enter, moves: [add(CHERRY), add(KIWI), ...queue.moves], tick: false }] },
    ...['guests', 'wishes', 'mood'].map(name => ({ name })),
    { name: 'guest', y: 300 },
    { name: 'cake', y: -300 },
    { name: 'bowl1', x: -300 },
    { name: 'bowl2', x: 300 },
  );
  for (const holder of [dict.guests, dict.wishes]) for (const name of ['1', '2']) stage.put({ name, active: false }, holder);
  for (const figure of [dict.mood, ...dict.guests.children]) figure.add(Skeleton);
  const wanted = () => [CHERRY, KIWI].filter(item => queue.wants(level, item));
  await play(1);
  expect(wanted()).toEqual([CHERRY]);
  stage.drag([-300, 0]);
  await play(0.1);
  stage.drag([0, -300], [0, 300]);
  await play(0.5);
  expect([level.isDone(CHERRY), wanted()]).toEqual([false, []]);
  await play(2);
  expect(wanted()).toEqual([KIWI]);
});
