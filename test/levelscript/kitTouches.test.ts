import { expect, test, vi } from 'vitest';
import { Graphics } from '../../src/engine/index.ts';
import { hurried } from '../../src/levelscript/common/kit/hurried.ts';
import type { Beat, Gesture, PlanMove, PlanScene } from '../../src/levelscript/common/kit/Plan.ts';
import { Stage } from '../engine/stage.ts';
import { openKit, pass } from './kitStage.ts';

const stage = new Stage();
const places = {
  pot: [0, 300],
  oil: [-300, -300],
  salt: [0, -300],
  sugar: [300, -300],
  lamp: [300, 300],
  bell: [-300, 300],
} satisfies Record<string, [number, number]>;
const open = (scene: PlanScene) => openKit(stage, places, scene);

/** Takes up the salt and holds it quite still at a height. The answer lets it go there. */
async function holdSalt(y: number, seconds: number): Promise<() => void> {
  const { touches } = stage.scene;
  touches.begin(0, 0, -300);
  touches.move(0, 0, y);
  await pass(stage, seconds);
  return () => touches.end(0, 0, y);
}

test('what is dropped too early waits where it lies: a right thing counts, a wrong one flies home', async () => {
  const { nodes } = await open({
    moves: [
      { box: 'oil', on: 'pot', step: 1, result: [{ wait: 2 }] },
      { box: 'salt', on: 'pot', step: 2, result: [{ wait: 1 }] },
      { box: 'bell', step: 3 },
      { box: 'sugar', on: 'pot', step: 4 },
    ],
  });
  stage.drag([-300, -300], [0, 300]);
  stage.drag([0, -300], [0, 300]);
  stage.drag([300, -300], [0, 300]);
  await pass(stage, 1.5);
  expect([nodes.salt.active, nodes.salt.worldPosition, nodes.sugar.worldPosition]).toEqual([true, { x: 0, y: 300 }, { x: 300, y: -300 }]);
  await pass(stage, 1);
  expect(nodes.salt.active).toBe(false);
});

test('where several boxes make a step, each of them counts once', async () => {
  const { level } = await open({
    moves: [{ box: ['oil', 'salt'], on: 'pot', times: 2, keep: true, step: 1 }],
  });
  const drop = async (x: number) => {
    stage.drag([x, -300], [0, 300]);
    await pass(stage, 1);
    return level.ledger.isCompletedById(1);
  };
  expect([await drop(-300), await drop(-300), await drop(0)]).toEqual([false, false, true]);
});

test('a box that waits on its target can make its next move too, and one that is still locked its first', async () => {
  const { level, nodes } = await open({
    enter: [{ lock: 'sugar' }],
    moves: [
      { box: 'oil', on: 'pot', step: 1, result: [{ wait: 1 }] },
      { box: 'salt', on: 'pot', step: 2, result: [{ wait: 1 }, { home: 'salt', unlock: 'sugar' }] },
      { box: 'salt', on: 'lamp', step: 3, result: [{ wait: 1 }] },
      { box: 'sugar', on: 'bell', step: 4 },
    ],
  });
  stage.drag([-300, -300], [0, 300]);
  stage.drag([0, -300], [0, 300]);
  stage.drag([0, 300], [300, 300]);
  stage.drag([300, -300], [-300, 300]);
  expect([nodes.salt.worldPosition, nodes.sugar.worldPosition]).toEqual([
    { x: 300, y: 300 },
    { x: 300, y: -300 },
  ]);
  const done = () => [1, 2, 3, 4].filter(step => level.ledger.isCompletedById(step)).length;
  const seen = [];
  for (let i = 0; i < 4; i++) {
    await pass(stage, 1.05);
    seen.push(done());
  }
  expect(seen).toEqual([1, 2, 4, 4]);
});

test('a tool that beats brought back sooner stays in the hand that holds it still, and counts', async () => {
  const { level, nodes } = await open({
    moves: [{ box: 'salt', on: 'pot', step: 1, times: 2, each: [{ home: 'salt' }, { wait: 1 }] }],
  });
  stage.drag([0, -300], [0, 300]);
  await pass(stage, 0.5);
  const letGo = await holdSalt(300, 1);
  expect(nodes.salt.worldPosition).toEqual({ x: 0, y: 300 });
  letGo();
  await pass(stage, 2);
  expect(level.ledger.isCompletedById(1)).toBe(true);
});

test('what a result takes out of a hand that holds still counts where the finger lets it go', async () => {
  const { level } = await open({
    moves: [
      { box: 'bell', step: 1, result: [{ wait: 0.5 }, { by: { salt: { x: 300 } } }] },
      { box: 'salt', on: 'pot', step: 2, after: [] },
      { box: 'lamp', step: 3 },
    ],
  });
  stage.drag([-300, 300]);
  const letGo = await holdSalt(300, 2);
  letGo();
  await pass(stage, 0.5);
  expect(level.ledger.isCompletedById(2)).toBe(true);
});

test('a picture that a result puts home is back in the hand when that moves on', async () => {
  const { nodes } = await open({
    moves: [
      { box: 'bell', step: 1, result: [{ wait: 0.5 }, { home: 'lamp' }] },
      { box: 'salt', carry: 'lamp', on: 'pot', step: 2 },
    ],
  });
  stage.drag([-300, 300]);
  await holdSalt(0, 1);
  const seen = [nodes.lamp.worldPosition];
  stage.scene.touches.move(0, 0, 100);
  seen.push(nodes.lamp.worldPosition);
  expect(seen).toEqual([
    { x: 300, y: 300 },
    { x: 300, y: 700 },
  ]);
});

test('what is saved while the player holds it comes back to its home', async () => {
  const { nodes } = await openKit(
    stage,
    { ...places, tempRoot: [0, 0] },
    {
      moves: [
        { box: 'bell', step: 1, result: [{ wait: 0.5 }, { save: 'salt' }] },
        { box: 'lamp', step: 2, result: [{ reset: 'salt' }] },
        { box: 'salt', on: 'pot', step: 3 },
      ],
    },
  );
  stage.drag([-300, 300]);
  const letGo = await holdSalt(0, 1);
  const held = nodes.salt.worldPosition;
  letGo();
  await pass(stage, 1);
  stage.drag([300, 300]);
  await pass(stage, 1);
  expect([held, nodes.salt.worldPosition]).toEqual([
    { x: 0, y: 0 },
    { x: 0, y: -300 },
  ]);
});

test('what a result moves gets there, though the player drags it meanwhile', async () => {
  const { nodes } = await open({
    moves: [
      { box: 'bell', step: 1, result: [{ by: { lamp: { y: -200 } }, for: 0.5 }] },
      { box: 'lamp', on: 'pot', step: 2 },
    ],
  });
  stage.drag([-300, 300]);
  await pass(stage, 0.1);
  stage.drag([300, 300], [300, 400]);
  await pass(stage, 2);
  expect(nodes.lamp.worldPosition).toEqual({ x: 300, y: 100 });
});

test('a picture that still comes to its box gets there, though the box is touched meanwhile', async () => {
  const { nodes } = await open({
    moves: [
      { box: 'bell', step: 1, result: [{ from: { lamp: { x: -600 } }, for: 0.5 }] },
      { box: 'salt', carry: 'lamp', on: 'pot', step: 2 },
    ],
  });
  stage.drag([-300, 300]);
  await pass(stage, 0.1);
  stage.drag([0, -300], [50, -250]);
  await pass(stage, 2);
  expect(nodes.lamp.worldPosition).toEqual({ x: 300, y: 300 });
});

test('what waits at its target and is taken up there again counts once', async () => {
  let made = 0;
  const { nodes } = await open({
    moves: [
      { box: 'oil', on: 'pot', step: 1, result: [{ wait: 2, run() {} }] },
      { box: 'salt', on: 'pot', step: 0, keep: true, each: [{ run: () => void made++ }] },
      { box: 'bell', step: 2 },
    ],
  });
  stage.drag([-300, -300], [0, 300]);
  stage.drag([0, -300], [0, 300]);
  await pass(stage, 0.5);
  stage.drag([0, 300], [10, 310]);
  await pass(stage, 4);
  expect([made, nodes.salt.worldPosition]).toEqual([1, { x: 0, y: -300 }]);
});

test('what comes next is touched while it is still out of sight, away or under something else, and counts once its turn has come', async () => {
  const { level, nodes } = await open({
    moves: [
      { box: 'salt', on: 'pot', step: 1, times: 3, each: [{ wait: 0.5 }] },
      { box: 'lamp', do: 'left', step: 2, result: [{ wait: 0.5 }] },
      { box: 'bell', do: 'right', step: 3 },
      { box: 'oil', on: 'pot', step: 4 },
    ],
  });
  nodes.lamp.active = false;
  nodes.oil.position = nodes.bell.position;
  stage.drag([0, -300], [0, 300]);
  // a tap where it belongs brings nothing anywhere
  stage.drag([0, -300]);
  for (let i = 0; i < 2; i++) stage.drag([0, -300], [0, 300]);
  stage.drag([300, 300], [200, 300]);
  stage.drag([-300, 300], [-200, 300]);
  const done = () => [1, 2, 3, 4].filter(step => level.ledger.isCompletedById(step));
  await pass(stage, 1.4);
  expect([done(), level.ledger.made(level.ledger.rows[0])]).toEqual([[], 3]);
  await pass(stage, 1);
  expect([done(), level.ledger.made(level.ledger.rows[0])]).toEqual([[1, 2, 3], 3]);
});

test('a tool does the same to all that it is led over, and first to what it was let go on', async () => {
  const { level } = await open({
    moves: [{ box: 'salt', on: ['bell', 'pot', 'lamp'], step: 1, times: 3, each: [{ wait: 0.5 }] }, { box: 'oil' }],
  });
  const [row] = level.ledger.rows;
  stage.drag([0, -300], [-300, 300], [0, 300]);
  expect(level.ledger.taken(row).map(({ name }) => name)).toEqual(['pot']);
  await pass(stage, 1.2);
  expect(level.ledger.taken(row).map(({ name }) => name)).toEqual(['pot', 'bell']);
});

test('where the tip of a tool lies on nothing when it is let go, it does its work under the finger', async () => {
  const { level, nodes } = await open({ moves: [{ box: 'salt', on: ['bell', 'pot', 'lamp'], step: 1, times: 3 }, { box: 'oil' }] });
  stage.put({ name: 'box', x: -75, y: -75, width: 10, height: 10 }, nodes.salt);
  stage.drag([0, -300], [-300, 300], [0, 300]);
  expect(level.ledger.taken(level.ledger.rows[0]).map(({ name }) => name)).toEqual(['pot']);
});

test.each([
  [
    'its tip lies on the pot, which wants it too',
    [0, -300],
    -300,
    [
      [0, -300],
      [300, 300],
    ],
    [0, 1],
  ],
  ['it is only tapped', [300, 250], -150, [[300, 260]], [0, 0]],
] as const)('a tool does nothing to the lamp under the finger when %s', async (_, home, tip, way, made) => {
  const { level, nodes } = await openKit(
    stage,
    { ...places, salt: [...home] },
    {
      moves: [
        { box: 'salt', on: ['bell', 'lamp'], step: 1, times: 2, keep: true },
        { box: 'salt', on: 'pot', step: 2, after: [], keep: true },
      ],
    },
  );
  stage.put({ name: 'box', x: tip, y: 0, width: 10, height: 10 }, nodes.salt);
  stage.drag(...way.map(([x, y]): [number, number] => [x, y]));
  await pass(stage, 1);
  expect(level.ledger.rows.map(row => level.ledger.made(row))).toEqual(made);
});

test('a spoon fills in the food on its way to the dish; what comes up elsewhere next, or later, stays there', async () => {
  const led = async (next: [number, number], through: [number, number], later?: { appears: false }) => {
    const { level, nodes } = await open({
      moves: [
        { box: 'oil', on: 'pot', result: [{ wait: 0.5 }] },
        { box: 'salt', on: 'lamp', ...later },
      ],
    });
    Object.assign(nodes.salt, { active: false, x: next[0], y: next[1] });
    stage.drag([-300, -300], through, [300, 300]);
    await pass(stage, 1.5);
    return level.ledger.rows.map(row => level.ledger.made(row));
  };
  const { pot: food, salt: table } = places;
  expect([await led(food, food), await led(food, table), await led(table, food), await led(food, food, { appears: false })]).toEqual([
    [1, 1],
    [0, 0],
    [0, 0],
    [0, 0],
  ]);
});

test('a spoon fills on its way also when the full one was carried by itself before', async () => {
  const { level, nodes } = await openKit(
    stage,
    { ...places, salt: places.pot },
    {
      moves: [
        { box: 'oil', on: 'pot', step: 1, keep: true },
        { box: 'salt', on: 'lamp', step: 2, result: [{ reopen: [1] }] },
        { box: 'salt', on: 'bell', step: 3, after: [1, 2] },
      ],
    },
  );
  nodes.salt.active = false;
  stage.drag([-300, -300], [0, 300]);
  await pass(stage, 1);
  stage.drag([0, 300], [300, 300]);
  await pass(stage, 1);
  stage.drag([-300, -300], [0, 300], [-300, 300]);
  await pass(stage, 1);
  expect(level.ledger.rows.map(row => level.ledger.made(row))).toEqual([2, 1, 1]);
});

test('between two dishes the nearer one gets what is brought, also when a spoon fills on its way', async () => {
  const dishes = { lamp: [100, 0], bell: [200, 0] } satisfies Record<string, [number, number]>;
  const led = async (...way: [number, number][]) => {
    const { level, nodes } = await openKit(
      stage,
      { ...places, ...dishes, salt: places.pot },
      {
        moves: [
          { box: 'oil', on: 'pot', step: 1 },
          { box: 'salt', on: 'lamp', step: 2 },
          { box: 'salt', on: 'bell', step: 3, after: [1] },
        ],
      },
    );
    nodes.salt.active = false;
    stage.drag([-300, -300], [0, 300], ...way);
    await pass(stage, 1);
    if (!way.length) stage.drag([0, 300], [160, 0]);
    await pass(stage, 1);
    return [2, 3].map(step => level.isDone(step));
  };
  expect([await led(), await led([160, 0]), await led([140, 0])]).toEqual([
    [false, true],
    [false, true],
    [true, false],
  ]);
});

test('a slot takes one of two things that wait on it', async () => {
  const { level, nodes } = await open({
    moves: [
      { box: 'lamp', do: 'left', step: 1, result: [{ wait: 1 }] },
      { box: ['oil', 'salt'], on: 'pot/*', land: true, step: 2, times: 2 },
    ],
  });
  const slots = [-150, 150].map(x => stage.put({ name: 'slot', x }, nodes.pot));
  stage.drag([300, 300], [200, 300]);
  for (const x of [-300, 0]) stage.drag([x, -300], [-150, 300]);
  await pass(stage, 3);
  expect([level.isDone(2), ...slots.map(slot => slot.children.length)]).toEqual([false, 1, 0]);
});

test('what was taken back from where it waited has made no move', async () => {
  const { level, nodes } = await open({
    moves: [
      { box: 'oil', on: 'pot', step: 1, result: [{ wait: 1 }] },
      { box: 'salt', on: 'pot', step: 2 },
    ],
  });
  stage.drag([-300, -300], [0, 300]);
  stage.drag([0, -300], [0, 300]);
  stage.drag([0, 300], [0, -100]);
  await pass(stage, 2);
  expect([nodes.salt.worldPosition, level.ledger.isCompletedById(2)]).toEqual([{ x: 0, y: -300 }, false]);
});

test('a result holds up what needs the same things, and nothing else', async () => {
  const shake: Beat = { by: { lamp: { x: 1 } }, for: 2 };
  const { nodes } = await open({
    moves: [
      { box: 'oil', step: 1, result: [shake] },
      { box: 'salt', step: 2, after: [], result: [{ by: { bell: { x: 5 } }, for: 0 }] },
      { box: 'sugar', step: 3, after: [], result: [{ by: { lamp: { y: 5 } }, for: 0 }] },
      { box: 'pot', step: 4 },
    ],
  });
  for (const x of [-300, 0, 300]) stage.drag([x, -300]);
  const taken = () => [nodes.oil, nodes.salt, nodes.sugar].map(box => !box.active);
  expect(taken()).toEqual([true, true, false]);
  await pass(stage, 2.1);
  expect(taken()).toEqual([true, true, true]);
});

test.each<[string, PlanMove, [number, number][]]>([
  ['carried off', { box: 'pot', on: 'lamp' }, [[300, 300]]],
  ['tapped', { box: 'pot' }, []],
])('what is worked on stays where it is, and when it is %s meanwhile, that counts in the end', async (_, move, way) => {
  const { level, nodes } = await openKit(
    stage,
    { ...places, area: [0, 300] },
    {
      moves: [
        { box: 'oil', on: 'area', step: 1, result: [{ wait: 1 }] },
        { ...move, step: 2, after: [] },
      ],
    },
  );
  stage.drag([-300, -300], [0, 300]);
  stage.drag([0, 300], ...way);
  expect([nodes.pot.worldPosition, level.isMade(2)]).toEqual([{ x: 0, y: 300 }, false]);
  await pass(stage, 1.1);
  expect(level.isMade(2)).toBe(true);
});

test('what a result still brings into view, such as dough under the hands, can be taken when it is there', async () => {
  const { level, nodes } = await open({
    moves: [
      { box: 'oil', on: 'lamp', step: 1, result: [{ fadeIn: 'pot', for: 1 }] },
      { box: 'pot', on: 'bell', step: 2, after: [] },
    ],
  });
  stage.drag([-300, -300], [300, 300]);
  await pass(stage, 0.1);
  stage.drag([0, 300], [-300, 300]);
  expect([nodes.pot.worldPosition, level.isMade(2)]).toEqual([{ x: 0, y: 300 }, false]);
  await pass(stage, 1.1);
  expect(level.isMade(2)).toBe(true);
});

test('a place that is touched again while it answers a miss answers once', async () => {
  const { nodes } = await open({ moves: [{ box: 'bell', when: () => false, miss: [{ by: { lamp: { y: 50 } }, for: 0.5 }] }] });
  stage.drag([-300, 300]);
  await pass(stage, 0.3);
  stage.drag([-300, 300]);
  await pass(stage, 0.6);
  expect(nodes.lamp.y).toBe(350);
});

test('strokes that come while the clip of the first one plays count too, but no more than are wanted', async () => {
  const { level } = await open({
    moves: [
      { box: 'pot', do: 'left', step: 1, times: 3, each: [{ wait: 0.5 }] },
      { box: 'pot', step: 2 },
    ],
  });
  const way = [-80, 0, -80, 0, -80, 0, -80] as const;
  stage.drag([0, 300], ...way.map((x): [number, number] => [x, 300]));
  await pass(stage, 1.7);
  expect(level.ledger.rows.map(row => level.ledger.used(row))).toEqual([3, 0]);
});

test.each<[Gesture, string, [number, number][], number]>([
  ['tap', 'a thumb that slides', [[-40, 30]], 1],
  ['touch', 'a swipe', [[-80, 0]], 1],
  [
    'touch',
    'a rub',
    [
      [-80, 0],
      [0, 0],
      [-80, 0],
    ],
    3,
  ],
  [
    'left',
    'a rub',
    [
      [-80, 0],
      [0, 0],
      [-80, 0],
    ],
    2,
  ],
  [
    'side',
    'a rub',
    [
      [-80, 0],
      [0, 0],
      [-80, 0],
    ],
    3,
  ],
  [
    'up',
    'a rub to the side',
    [
      [-80, 0],
      [0, 0],
      [-80, 0],
    ],
    0,
  ],
])('where a %s is wanted several times, %s counts', async (gesture, _, way, count) => {
  const { level } = await open({ moves: [{ box: 'pot', do: gesture, step: 1, times: 9 }] });
  stage.scene.touches.begin(0, 0, 300);
  for (const [x, y] of way) {
    await pass(stage, 0.1);
    stage.scene.touches.move(0, x, 300 + y);
  }
  await pass(stage, 0.1);
  expect(level.ledger.used(level.ledger.rows[0])).toBe(count);
});

test.each<[string, Partial<PlanMove>, [number, number], number]>([
  ['on nothing', {}, [-150, 300], 1],
  ['on nothing, and the wrong way', { do: 'left' }, [-150, 300], 0],
  ['on a thing that can be taken', {}, [-300, 300], 0],
  ['beside a box in which it must begin', { inside: true }, [-150, 300], 0],
])('a stroke over food that begins %s counts, or not', async (_, move, from, count) => {
  const { level } = await open({
    moves: [
      { box: 'pot', do: 'right', step: 1, times: 2, ...move },
      { box: 'bell', on: 'lamp', step: 2 },
    ],
  });
  stage.drag(from, [100, 300]);
  await pass(stage, 0.1);
  expect(level.ledger.used(level.ledger.rows[0])).toBe(count);
});

test.each<[string, [number, number], [number, number], number]>([
  ['on the dough, away from the pin', [120, 0], [200, 0], 1],
  ['on the dough, the wrong way', [120, 0], [120, 80], 0],
  ['on the table beside them', [0, 80], [80, 80], 0],
  ['on a plate that changes too, far from the pin', [0, 300], [80, 300], 0],
])('a stroke that begins %s rolls it, or not', async (_, from, to, count) => {
  const { level, nodes } = await openKit(
    stage,
    { pin: [0, 0], dough: [120, 0], plate: [0, 300] },
    { moves: [{ box: 'pin', do: 'right', step: 1, times: 2, each: [{ by: { dough: { width: 20 }, plate: { y: 5 } } }] }] },
  );
  for (const node of [nodes.dough, nodes.plate]) node.add(Graphics).rect(node.box());
  stage.drag(from, to);
  await pass(stage, 0.1);
  expect(level.ledger.used(level.ledger.rows[0])).toBe(count);
});

test('a finger that has rolled the dough neither rolls it again nor touches what comes next there', async () => {
  const { level, nodes } = await openKit(
    stage,
    { pin: [0, 0], dough: [120, 0], board: [120, 0], roller: [120, 100] },
    {
      moves: [
        { box: 'pin', do: 'right', result: [{ by: { dough: { width: 20 } } }] },
        { box: 'roller', do: 'right', result: [{ by: { dough: { width: 20 } } }] },
        { box: 'board' },
      ],
    },
  );
  nodes.dough.add(Graphics).rect(nodes.dough.box());
  nodes.board.active = false;
  const refused = vi.spyOn(level, 'refuse');
  stage.drag([120, 0], [200, 0], [260, 0], [320, 0]);
  await pass(stage, 1);
  expect(level.ledger.rows.map(row => level.ledger.used(row))).toEqual([1, 0, 0]);
  expect(refused).not.toHaveBeenCalled();
});

test('a flick of two events is a stroke, and a tool takes what it flies over', async () => {
  const { level, nodes } = await open({
    moves: [
      { box: 'lamp', do: 'left', step: 1 },
      { box: 'bell', takes: ['salt', 'oil'], on: 'sugar', step: 2 },
      { box: 'pot', step: 3 },
    ],
  });
  const { touches } = stage.scene;
  touches.begin(0, 300, 300);
  touches.end(0, -300, 300);
  await pass(stage, 0.5);
  expect(level.ledger.isCompletedById(1)).toBe(true);
  nodes.salt.position = { x: 0, y: 0 };
  touches.begin(0, -300, 300);
  touches.end(0, 300, -300);
  await pass(stage, 0.5);
  expect(level.ledger.isCompletedById(2)).toBe(true);
});

test('only lifting the finger ends a long press, and a double tap counts when the finger comes down again', async () => {
  const { level } = await open({
    moves: [
      { box: 'lamp', do: 'hold', step: 1, keep: true },
      { box: 'bell', do: 'double', step: 2 },
    ],
  });
  const { touches } = stage.scene;
  const press = async (x: number, seconds: number) => {
    touches.begin(0, x, 300);
    touches.move(0, x + 25, 280);
    await pass(stage, seconds);
    const done = [1, 2].filter(step => level.ledger.isCompletedById(step));
    touches.end(0, x + 25, 280);
    return done;
  };
  expect([await press(300, 0.8), await press(300, 1.1), await press(-300, 0.1), await press(-300, 0.1)]).toEqual([[], [1], [1], [1, 2]]);
});

test('a hasty double tap makes one step of a box, not two', async () => {
  const { level } = await open({
    moves: [
      { box: 'lamp', step: 1, keep: true },
      { box: 'lamp', step: 2, keep: true },
      { box: 'pot', step: 3 },
    ],
  });
  const tap = async (rest: number) => {
    stage.drag([300, 300]);
    await pass(stage, rest);
    return [1, 2].map(step => level.ledger.isCompletedById(step));
  };
  expect([await tap(0.1), await tap(0.5), await tap(0.1)]).toEqual([
    [true, false],
    [true, false],
    [true, true],
  ]);
});

test('a tool without a use can still be carried, flies home, and can be caught on the way', async () => {
  const { nodes } = await open({
    moves: [
      { box: 'salt', on: 'pot', step: 1, keep: true },
      { box: 'bell', step: 2 },
    ],
  });
  stage.drag([0, -300], [0, 300]);
  await pass(stage, 1);
  expect(nodes.salt.worldPosition).toEqual({ x: 0, y: -300 });
  stage.drag([0, -300], [0, 300]);
  await pass(stage, 0.3);
  const { x, y } = nodes.salt.worldPosition;
  expect(y).toBeLessThan(250);
  stage.scene.touches.begin(0, x, y);
  await pass(stage, 1);
  expect(nodes.salt.worldPosition).toEqual({ x, y });
});

test('what is caught on its last step home lies below its neighbours again', async () => {
  const { nodes } = await openKit(
    stage,
    { pan: [0, 0], egg: [0, 0], oil: [300, 300], tempRoot: [0, 0] },
    { moves: [{ box: 'pan', on: 'oil' }] },
  );
  const { pan, egg } = nodes;
  const isAbove = () => pan.parent!.children.indexOf(pan) > pan.parent!.children.indexOf(egg);
  stage.drag([0, 0], [-100, 0], [-200, 0]);
  while (pan.x < 0) stage.run(1 / 60);
  expect(isAbove()).toBe(true);
  stage.drag([0, 0]);
  await pass(stage, 1);
  expect(isAbove()).toBe(false);
});

test('an invisible box that a result shows again lies over its picture, not where it was dropped', async () => {
  const { nodes } = await open({
    moves: [
      { box: 'salt', carry: 'sugar', on: 'pot', step: 1 },
      { box: 'bell', step: 2, result: [{ show: ['salt', 'sugar'] }] },
      { box: 'salt', carry: 'sugar', on: 'lamp', step: 3 },
    ],
  });
  stage.drag([0, -300], [0, 300]);
  await pass(stage, 1);
  expect(nodes.salt.active).toBe(false);
  stage.drag([-300, 300]);
  await pass(stage, 1);
  expect([nodes.salt.active, nodes.salt.worldPosition]).toEqual([true, { x: 0, y: -300 }]);
});

test('what stays where it is let go is taken up there, and comes back from beyond the screen', async () => {
  const { level, nodes } = await open({ moves: [{ box: 'salt', on: 'pot', step: 1, stays: true }, { box: 'bell' }] });
  stage.drag([0, -300], [200, 0]);
  await pass(stage, 1);
  expect(nodes.salt.worldPosition).toEqual({ x: 200, y: 0 });
  stage.drag([200, 0], [900, 0]);
  await pass(stage, 1);
  expect(nodes.salt.worldPosition).toEqual({ x: 200, y: 0 });
  stage.drag([200, 0], [0, 300]);
  await pass(stage, 0.1);
  expect(level.ledger.isCompletedById(1)).toBe(true);
});

test('a tool takes the nearest thing under it and carries it on, or home, and each thing once', async () => {
  const { level, nodes } = await open({
    moves: [{ box: 'bell', takes: ['salt', 'oil', 'sugar'], on: 'pot', step: 1, times: 2, keep: true }, { box: 'lamp' }],
  });
  const holds = () => ['oil', 'salt', 'sugar'].filter(name => nodes[name].parent === nodes.bell);
  stage.drag([-300, 300], [0, 300]);
  await pass(stage, 1);
  expect([holds(), level.ledger.used(level.ledger.rows[0])]).toEqual([[], 0]);
  stage.drag([-300, 300], [-290, -300], [300, -300]);
  await pass(stage, 1);
  expect(holds()).toEqual(['oil']);
  stage.drag([-300, 300], [0, 300]);
  expect(level.ledger.used(level.ledger.rows[0])).toBe(1);
});

test('what a tool brings too early, and is nudged there while it waits, is brought once', async () => {
  const brought: (string | undefined)[] = [];
  await open({
    moves: [
      { box: 'lamp', step: 1, result: [{ wait: 2, run() {} }] },
      {
        box: 'bell',
        takes: ['salt', 'oil'],
        on: 'pot',
        step: 2,
        times: 2,
        keep: true,
        each: [{ run: (_, { box }) => void brought.push(box) }],
      },
      { box: 'sugar', step: 3 },
    ],
  });
  stage.drag([300, 300]);
  await pass(stage, 0.2);
  stage.drag([-300, 300], [0, -300], [0, 300]);
  await pass(stage, 0.3);
  stage.drag([0, 300], [10, 300]);
  await pass(stage, 4);
  expect(brought).toEqual(['salt']);
});

test('what the finger passes on its way is dropped too, or flies home, and other things stay', async () => {
  const { level, nodes } = await open({
    moves: [
      { box: ['oil', 'salt'], on: 'pot', times: 2, step: 1 },
      { box: 'sugar', on: 'pot', step: 2 },
    ],
  });
  stage.drag([-300, -300], [0, -300], [300, -300], [300, 0]);
  await pass(stage, 2);
  expect([nodes.oil.worldPosition.x, nodes.salt.worldPosition.x, level.ledger.made(level.ledger.rows[0])]).toEqual([-300, 0, 0]);
  stage.drag([-300, -300], [0, -300], [300, -300], [0, 300]);
  await pass(stage, 1);
  expect([level.ledger.isCompletedById(1), nodes.oil.active, nodes.salt.active, nodes.sugar.active]).toEqual([true, false, false, true]);
});

test('what a result moves while it is in the hand belongs where the result brings it', async () => {
  const { nodes } = await openKit(
    stage,
    { ...places, tempRoot: [0, 0] },
    {
      moves: [
        { box: 'lamp', step: 1, result: [{ wait: 0.5 }, { by: { oil: { y: 20 }, salt: { y: 20 } }, for: 0.1 }] },
        { box: ['oil', 'salt'], on: 'pot', times: 2, after: [], step: 2 },
      ],
    },
  );
  stage.drag([300, 300]);
  const { touches } = stage.scene;
  touches.begin(0, -300, -300);
  touches.move(0, 0, -300);
  touches.move(0, 100, -100);
  await pass(stage, 1);
  touches.end(0, 100, -100);
  await pass(stage, 1);
  const { oil, salt, pot } = nodes;
  expect([oil, salt].map(({ parent, worldPosition }) => [parent === pot.parent, worldPosition])).toEqual([
    [true, { x: -300, y: -280 }],
    [true, { x: 0, y: -280 }],
  ]);
});

test('one stroke over several things makes the move of each that it passes the right way', async () => {
  const { level } = await open({ moves: [{ box: ['oil', 'salt', 'sugar'], do: 'right', keep: true, times: 3, sweeps: true, step: 1 }] });
  const made = () => level.ledger.made(level.ledger.rows[0]);
  stage.drag([300, -300], [0, -300]);
  expect(made()).toBe(0);
  stage.drag([-300, -300], [-150, -300], [0, -300], [150, 0], [300, -100]);
  expect(made()).toBe(2);
  stage.drag([300, -300], [400, -300]);
  await pass(stage, 0.1);
  expect(level.ledger.isCompletedById(1)).toBe(true);
});

test('what goes on by itself is over sooner when the player rubs there', async () => {
  const isOver = async (...way: [number, number][]) => {
    const { level } = await open({ moves: [{ box: 'bell', result: [hurried('lamp', 2, {})] }, { box: 'sugar' }] });
    stage.drag([-300, 300]);
    await pass(stage, 0.5);
    if (way.length) stage.drag(...(way as [[number, number]]));
    await pass(stage, 0.5);
    const early = !level.isBusy && !level.nodeOf('lamp').active;
    await pass(stage, 1.2);
    return [early, !level.nodeOf('lamp').active];
  };
  expect([await isOver(), await isOver([300, 300], [-50, 300], [300, 300])]).toEqual([
    [false, true],
    [true, true],
  ]);
});

test('what a tool takes can be dragged itself, once its turn has come', async () => {
  const { level, nodes } = await open({
    moves: [
      { box: 'lamp', step: 1, result: [{ wait: 0.5 }] },
      {
        box: 'bell',
        takes: ['salt', 'oil'],
        on: 'pot',
        step: 2,
        times: 2,
        keep: true,
        each: [{ run: (level, { box }) => level.nodeOf(box).remove() }],
      },
      { box: 'sugar', step: 3 },
    ],
  });
  const used = async (x: number) => {
    stage.drag([x, -300], [0, 300]);
    await pass(stage, 1);
    return level.ledger.used(level.ledger.rows[1]);
  };
  expect(await used(0)).toBe(0);
  stage.drag([300, 300]);
  // the first one is dragged while the result before it still plays
  expect([await used(0), await used(-300), level.ledger.isCompletedById(2)]).toEqual([1, 2, true]);
  expect(nodes.bell.worldPosition).toEqual({ x: -300, y: 300 });
});

test('what was laid down gets to the middle, though it shrinks meanwhile, stays there, and counts once', async () => {
  const { level, nodes } = await open({
    moves: [{ box: ['oil', 'salt'], on: ['pot', 'lamp'], land: true, step: 1, times: 2, each: [{ to: { oil: { scale: 0.5 } } }] }],
  });
  stage.drag([-300, -300], [40, 300]);
  await pass(stage, 0.5);
  stage.drag([0, 300], [300, 300]);
  await pass(stage, 0.5);
  expect([nodes.oil.parent, nodes.oil.position, level.ledger.used(level.ledger.rows[0])]).toEqual([nodes.pot, { x: 0, y: 0 }, 1]);
});

test('nothing comes any more of what still plays when its level is left', async () => {
  let made = 0;
  const { level, nodes } = await open({
    moves: [{ box: 'bell', step: 1, result: [{ by: { lamp: { y: 50 } }, for: 0.5 }, { run: () => void made++ }] }],
  });
  stage.drag([-300, 300]);
  await pass(stage, 0.1);
  const { y } = nodes.lamp;
  level.node.destroy();
  await pass(stage, 1);
  expect([y > 300, made]).toEqual([true, 0]);
});
