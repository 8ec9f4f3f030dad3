import { expect, test } from 'vitest';
import { Graphics, Label, type Node, Sprite, Texture } from '../../src/engine/index.ts';
import { Stage } from '../engine/stage.ts';
import { openKit, pass } from './kitStage.ts';

const stage = new Stage();

/** Gives nodes a picture each, in colours from 1 on. */
function paint(nodes: Node[]): void {
  for (const [i, node] of nodes.entries()) {
    node.color = i + 1;
    node.add(Graphics).rect(node.box());
  }
}

test('the panel shows what can be taken now and where it goes, with all that lies there; what is used goes at once', async () => {
  const { nodes } = await openKit(
    stage,
    { oil: [-300, -300], salt: [0, -300], egg: [300, -300], pot: [0, 300], soup: [10, 290], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: ['oil', 'salt'], on: 'pot', step: 1, times: 2, each: [{ wait: 1 }] },
        { box: 'egg', on: 'pot', step: 2 },
      ],
    },
  );
  paint([nodes.oil, nodes.salt, nodes.egg, nodes.pot, nodes.soup]);
  await pass(stage, 1);
  const shown = () => [...nodes.next.all()].map(({ color }) => color).filter(color => color < 10);
  expect(shown()).toEqual([1, 2, 4, 5]);
  stage.drag([-300, -300], [0, 300]);
  expect(shown()).toEqual([2, 4, 5]);
  stage.drag([0, -300], [0, 300]);
  await pass(stage, 3);
  expect(shown()).toEqual([3, 4, 5]);
});

test('equal things are shown once, with their number if nothing has to be done between them', async () => {
  const { nodes } = await openKit(
    stage,
    { egg1: [-300, -300], egg2: [-100, -300], egg3: [100, -300], salt: [300, -300], pot: [0, 300], next: [0, -600] },
    { next: 'next', moves: [{ box: ['egg1..3', 'salt'], on: 'pot', step: 1, times: 4 }] },
  );
  const egg = new Texture(100, 100);
  for (const n of [1, 2, 3]) nodes[`egg${n}`].add(Sprite).frame = { texture: egg };
  paint([nodes.salt, nodes.pot]);
  const shown = () => [...nodes.next.all()].flatMap(node => node.get(Label)?.text ?? (node.get(Sprite) ? 'egg' : []));
  await pass(stage, 1);
  expect(shown()).toEqual(['egg', '×3']);
  for (const x of [-300, 100]) stage.drag([x, -300], [0, 300]);
  await pass(stage, 0.3);
  expect(shown()).toEqual(['egg']);

  const inTurn = await openKit(
    stage,
    { egg1: [-300, -300], egg2: [-100, -300], whisk: [300, -300], pot: [0, 300], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'egg1..2', on: 'pot', step: 1 },
        { box: 'whisk', on: 'pot', step: 2, times: 2, each: [{ reopen: [1] }] },
      ],
    },
  );
  for (const n of [1, 2]) inTurn.nodes[`egg${n}`].add(Sprite).frame = { texture: egg };
  await pass(stage, 1);
  expect([...inTurn.nodes.next.all()].flatMap(node => node.get(Label)?.text ?? [])).toEqual([]);
});

test('without a move to show the panel goes, but a short result leaves it', async () => {
  const { nodes } = await openKit(
    stage,
    { oil: [-300, -300], salt: [0, -300], egg: [300, -300], pot: [0, 300], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'oil', on: 'pot', step: 1, each: [{ wait: 0.3 }] },
        { box: 'salt', on: 'pot', step: 2, each: [{ wait: 2 }] },
        { box: 'egg', on: 'pot', step: 3 },
      ],
    },
  );
  paint([nodes.oil, nodes.salt, nodes.egg, nodes.pot]);
  const seen: number[] = [];
  const watch = async (seconds: number) => {
    await pass(stage, seconds);
    seen.push(nodes.next.opacity);
  };
  stage.drag([-300, -300], [0, 300]);
  await watch(0.25);
  await watch(0.75);
  stage.drag([0, -300], [0, 300]);
  await watch(1);
  await watch(1.5);
  expect(seen).toEqual([255, 255, 0, 255]);
});

test('of targets that take one thing each, the panel shows one that has none yet', async () => {
  const { nodes } = await openKit(
    stage,
    { salt1: [-300, -300], salt2: [0, -300], bowl1: [-200, 200], bowl2: [200, 200], next: [0, -600] },
    { next: 'next', moves: [{ box: 'salt1..2', on: 'bowl1..2', step: 1, times: 2 }] },
  );
  paint([nodes.salt1, nodes.salt2, nodes.bowl1, nodes.bowl2]);
  stage.drag([-300, -300], [-200, 200]);
  await pass(stage, 1);
  expect([...nodes.next.all()].map(({ color }) => color).filter(color => color < 10)).toEqual([2, 4]);
});

test('a target that was in the hand when its turn came is shown as soon as it is back', async () => {
  const { nodes } = await openKit(
    stage,
    { water: [-300, -300], salt: [0, -300], place: [0, 300], pot: [0, 300], sink: [300, 0], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'water', on: 'place', step: 1, each: [{ wait: 1 }] },
        { box: 'salt', on: 'place', step: 2 },
        { box: 'pot', on: 'sink', step: 3 },
      ],
    },
  );
  paint([nodes.water, nodes.salt, nodes.pot]);
  stage.drag([-300, -300], [0, 300]);
  const { touches } = stage.scene;
  touches.begin(0, 0, 300);
  touches.move(0, -300, 0);
  await pass(stage, 2);
  touches.end(0, -300, 0);
  await pass(stage, 1);
  expect([...nodes.next.all()].map(({ color }) => color).filter(color => color < 10)).toEqual([2, 3]);
});

test('without progress a hand acts out the stroke on a box that is still there', async () => {
  const { nodes } = await openKit(
    stage,
    { left: [-200, 0], right: [200, 0], guideHand: [0, 600] },
    { moves: [{ box: ['left', 'right'], do: 'down', step: 1, times: 2 }] },
  );
  const { guideHand: hand } = nodes;
  hand.active = false;
  stage.drag([-200, 0], [-200, -100]);
  await pass(stage, 4.8);
  expect(hand.active).toBe(false);
  await pass(stage, 0.6);
  const { x, y } = hand;
  await pass(stage, 0.4);
  expect([hand.active, Math.abs(x - 200) < 50, hand.x === x, hand.y < y]).toEqual([true, true, true, true]);
});

test('what is refused says so, and what has to come first beckons; a thing that is only put aside is left alone', async () => {
  const { nodes } = await openKit(
    stage,
    { egg: [-300, -300], pan: [0, 300], lamp: [300, 300], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'lamp', step: 1 },
        { box: 'egg', on: 'pan', step: 2 },
      ],
    },
  );
  paint([nodes.egg, nodes.pan, nodes.lamp]);
  const watch = async () => {
    const moved = new Set<string>();
    for (let i = 0; i < 20; i++) {
      await pass(stage, 0.05);
      for (const { name, nudgeX, nudgeY, scale } of Object.values(nodes)) if (nudgeX || nudgeY || scale !== 1) moved.add(name);
    }
    return [...moved].sort();
  };
  stage.drag([-300, -300], [-300, 0]);
  expect(await watch()).toEqual([]);
  stage.drag([-300, -300], [0, 300]);
  expect(await watch()).toEqual(['lamp', 'next', 'pan']);
  expect(await watch()).toEqual([]);
  // who taps what has to be carried learns that too
  stage.drag([-300, -300], [-300, -300]);
  expect(await watch()).toEqual(['egg', 'lamp', 'next']);
});
