import { expect, test } from 'vitest';
import { Graphics, Label, type Node, Sprite, Texture } from '../../src/engine/index.ts';
import { cuttingBoard } from '../../src/levelscript/common/kit/cuttingBoard.ts';
import { freeMoves } from '../../src/levelscript/common/kit/freeMoves.ts';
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

test('the panel shows what is in the hand, and not what that is held over', async () => {
  const { nodes } = await openKit(
    stage,
    { salt: [-300, -300], carton: [300, -300], egg: [300, -300], pot: [0, 300], bowl: [0, 0], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'salt', on: 'pot', step: 1, each: [{ wait: 1 }] },
        { box: 'carton', on: 'pot', picture: 'egg', held: 'egg', step: 2, after: [] },
      ],
    },
  );
  paint([nodes.salt, nodes.egg, nodes.pot, nodes.bowl]);
  Object.assign(nodes.egg, { x: 0, y: 0, active: false });
  nodes.carton.addChild(nodes.egg);
  stage.drag([-300, -300], [0, 300]);
  const { touches } = stage.scene;
  touches.begin(1, 300, -300);
  touches.move(1, 0, 0);
  await pass(stage, 2);
  expect([...nodes.next.all()].map(({ color }) => color).filter(color => color < 10)).toEqual([2, 3]);
  touches.end(1, 0, 0);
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

test('the panel counts the touches that what lies on the board still needs', async () => {
  const { nodes } = await openKit(
    stage,
    { leek: [-300, -300], board: [0, 300], knife: [200, 300], cut: [0, 300], press: [0, 300], next: [0, -600] },
    {
      next: 'next',
      moves: cuttingBoard({ on: 'board', knife: 'knife', press: 'press' }, { box: 'leek', lies: 'cut', knife: false, cuts: 6, touches: 3 }),
    },
  );
  paint([nodes.leek, nodes.knife, nodes.cut]);
  nodes.cut.active = nodes.press.active = false;
  const read = async () => {
    await pass(stage, 0.5);
    return [...nodes.next.all()].flatMap(node => node.get(Label)?.text ?? []);
  };
  stage.drag([-300, -300], [0, 300]);
  const seen = [await read()];
  for (let i = 0; i < 2; i++) {
    stage.drag([0, 300]);
    seen.push(await read());
  }
  expect(seen).toEqual([['×3'], ['×2'], []]);
});

test('without a move to show the panel goes, but a short result leaves it', async () => {
  const { nodes } = await openKit(
    stage,
    { oil: [-300, -300], salt: [0, -300], egg: [300, -300], pot: [0, 300], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'oil', on: 'pot', step: 1, each: [{ wait: 0.3 }] },
        { box: 'salt', on: 'pot', step: 2, each: [{ wait: 3 }] },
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
  await watch(2);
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

test('of many open moves the panel shows two that can be read on a phone, and how often', async () => {
  const foods = Array.from({ length: 9 }, (_, i): [string, [number, number]] => [`food${i + 1}`, [i * 80 - 320, -300]]);
  const { nodes } = await openKit(
    stage,
    { ...Object.fromEntries(foods), pot: [0, 300], knife: [300, 0], bell: [-300, 0], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'food1..9', on: 'pot', step: 1, times: 9 },
        { box: 'knife', step: 2, after: [], times: 6, keep: true },
        { box: 'bell', do: 'double', step: 3, after: [] },
      ],
    },
  );
  const read = () => [...nodes.next.all()].flatMap(node => node.get(Label)?.text ?? []);
  paint([nodes.pot, nodes.knife, nodes.bell, ...foods.map(([name]) => nodes[name])]);
  await pass(stage, 1);
  const shown = [...nodes.next.all()].map(({ color }) => color).filter(color => color < 20);
  const cards = nodes.next.children.at(-1)!;
  expect([shown.slice(-2), shown.length < 9, cards.scale > 0.7, read()]).toEqual([[1, 2], true, true, ['×6']]);
  // it beckons when something is refused, and stays on the screen
  stage.drag([-300, -300], [-300, -300]);
  await pass(stage, 0.15);
  expect([nodes.next.scale > 1, nodes.next.scale * nodes.next.children[0].width < 750]).toEqual([true, true]);
  stage.drag([300, 0]);
  await pass(stage, 0.3);
  expect(read()).toEqual(['×5']);
  for (let i = 0; i < 5; i++) {
    await pass(stage, 0.3);
    stage.drag([300, 0]);
  }
  await pass(stage, 0.3);
  expect(read()).toEqual(['双击']);
});

test('without progress a hand acts out the stroke on a box that is still there', async () => {
  const { nodes } = await openKit(
    stage,
    { left: [-200, 0], right: [200, 0], guideHand: [0, 600] },
    { moves: [{ box: ['left', 'right'], do: 'down', step: 1, times: 2 }] },
  );
  const { guideHand: hand } = nodes;
  hand.active = false;
  await pass(stage, 3);
  stage.drag([-200, 0], [-200, -100]);
  await pass(stage, 4.8);
  expect(hand.active).toBe(false);
  await pass(stage, 0.6);
  const { x, y } = hand;
  await pass(stage, 0.4);
  expect([hand.active, Math.abs(x - 200) < 50, hand.x === x, hand.y < y]).toEqual([true, true, true, true]);
});

test('the hand begins where a thing lies, and not where the player carries it', async () => {
  const { nodes } = await openKit(
    stage,
    { knife: [-200, 0], stone: [200, 0], guideHand: [0, 600] },
    { guide: 2, moves: [{ box: 'knife', on: 'stone', step: 1 }] },
  );
  const { guideHand: hand } = nodes;
  const { touches } = stage.scene;
  hand.active = false;
  // the second time it is at work already
  for (let time = 1; time <= 2; time++) {
    touches.begin(0, -200, 0);
    touches.move(0, -200, 400);
    await pass(stage, 3);
    expect(hand.active).toBe(false);
    touches.end(0, -200, 400);
    while (!hand.active) await pass(stage, 0.1);
    expect(Math.abs(hand.y)).toBeLessThan(80);
  }
});

test('after the first of several things the hand shows that one stroke takes the others', async () => {
  const { nodes } = await openKit(
    stage,
    { egg1: [-300, -300], egg2: [0, -300], egg3: [300, -300], pot: [0, 300], guideHand: [0, 600] },
    { moves: [{ box: 'egg1..3', on: 'pot', step: 1, times: 3 }] },
  );
  const { guideHand: hand } = nodes;
  hand.active = false;
  const seen = async () => {
    const places = new Set<string>();
    for (let i = 0; i < 60; i++) {
      await pass(stage, 0.05);
      for (const name of ['egg2', 'egg3', 'pot'])
        if (hand.active && Math.hypot(hand.x - nodes[name].x, hand.y - nodes[name].y) < 60) places.add(name);
    }
    return [...places];
  };
  expect(await seen()).toEqual([]);
  stage.drag([-300, -300], [0, 300]);
  expect(await seen()).toEqual(['egg2', 'egg3', 'pot']);
});

test('who touches the right thing in a wrong way is shown the right one at once', async () => {
  const { nodes } = await openKit(
    stage,
    { lid: [-200, 0], whisk: [200, 0], guideHand: [0, 600] },
    {
      moves: [
        { box: 'lid', do: 'up', step: 1 },
        { box: 'whisk', rub: {}, step: 2, after: [] },
      ],
    },
  );
  const { guideHand: hand, lid, whisk } = nodes;
  hand.active = false;
  paint([lid, whisk]);
  /** How far the hand goes up and to both sides of a thing after a tap on it, and how high that hops. */
  const answer = async (thing: Node) => {
    const far = { hop: 0, up: 0, left: 0, right: 0 };
    stage.drag([thing.x, 0]);
    for (let i = 0; i < 40; i++) {
      await pass(stage, 0.05);
      far.hop = Math.max(far.hop, thing.nudgeY);
      if (!hand.active) continue;
      far.up = Math.max(far.up, hand.y);
      far.left = Math.max(far.left, thing.x - hand.x);
      far.right = Math.max(far.right, hand.x - thing.x);
    }
    return Object.entries(far).flatMap(([way, units]) => (units > 20 ? way : []));
  };
  expect([await answer(lid), await answer(whisk)]).toEqual([
    ['hop', 'up'],
    ['hop', 'left', 'right'],
  ]);
});

test('who tries something that a stroke has to open first is shown the stroke at once', async () => {
  const { nodes } = await openKit(
    stage,
    { lid: [-200, 0], egg: [200, 0], pan: [0, 400], guideHand: [0, 600] },
    {
      moves: [
        { box: 'lid', do: 'up', step: 1 },
        { box: 'egg', on: 'pan', step: 2 },
      ],
    },
  );
  const { guideHand: hand } = nodes;
  hand.active = false;
  stage.drag([200, 0], [0, 400]);
  await pass(stage, 1.5);
  expect([hand.active, Math.abs(hand.x + 200) < 50]).toEqual([true, true]);
});

test('what is refused says so, and what has to come first beckons; a thing that is only put aside is left alone', async () => {
  const { level, nodes } = await openKit(
    stage,
    { egg: [-300, -300], pan: [0, 300], lamp: [300, 300], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'lamp', step: 1, first: '先开灯' },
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
  expect([...level.node.all()].flatMap(node => node.get(Label)?.text ?? [])).toContain('先开灯');
  expect(await watch()).toEqual([]);
  // who taps what has to be carried learns that too
  stage.drag([-300, -300], [-300, -300]);
  expect(await watch()).toEqual(['egg', 'lamp', 'next']);
  // and who carries the pan to the egg
  stage.drag([0, 300], [-300, -300]);
  expect(await watch()).toContain('egg');
  // who pulls the pan aside needs the lamp first too
  await pass(stage, 2);
  stage.drag([0, 300], [200, 0]);
  expect(await watch()).toEqual(['lamp', 'next', 'pan']);
});

test('who stirs by hand sees what can come there now; a stroke that is made once more asks for nothing', async () => {
  const { nodes } = await openKit(
    stage,
    { dough: [0, 300], salt: [-300, -300], sugar: [300, -300], next: [0, -600] },
    {
      next: 'next',
      moves: [
        { box: 'salt', on: 'dough', step: 3, after: [2] },
        { box: 'dough', do: 'side', step: 1, after: [], keep: true },
        { box: 'sugar', on: 'dough', step: 2, after: [1] },
      ],
    },
  );
  paint([nodes.dough, nodes.salt, nodes.sugar]);
  const asks = async () => {
    stage.drag([0, 300], [200, 300], [0, 300]);
    for (let i = 0; i < 20; i++) {
      await pass(stage, 0.05);
      const thing = ['salt', 'sugar'].find(name => nodes[name].nudgeX || nodes[name].nudgeY);
      if (thing) return thing;
    }
  };
  stage.drag([0, 300], [200, 300]);
  await pass(stage, 0.2);
  expect([await asks(), await asks()]).toEqual([undefined, 'sugar']);
});

test('what is done for now needs what reopens it; the words go as soon as that is made', async () => {
  const { level, nodes } = await openKit(
    stage,
    { egg1: [-300, -300], egg2: [0, -300], pot: [0, 300], spoon: [300, 300] },
    {
      moves: [
        { box: 'egg1..2', on: 'pot', step: 1, keep: true, each: [{ hide: 'egg#' }] },
        { box: 'spoon', step: 2, first: '先捞起来', result: [{ reopen: [1], wait: 1 }] },
      ],
    },
  );
  paint([nodes.egg1, nodes.egg2, nodes.pot, nodes.spoon]);
  const said = () => [...level.node.all()].flatMap(node => node.get(Label)?.text ?? []);
  stage.drag([-300, -300], [0, 300]);
  await pass(stage, 0.5);
  stage.drag([0, -300], [0, 300]);
  await pass(stage, 0.3);
  expect(said()).toEqual(['先捞起来']);
  stage.drag([300, 300], [300, 300]);
  await pass(stage, 0.1);
  expect(said()).toEqual([]);
});

test('a rub whose first stroke waits for a result is not told to do something else first', async () => {
  const { level, nodes } = await openKit(
    stage,
    { pot: [0, 300], oil: [-300, -300], salt: [0, -300], lamp: [300, 300] },
    {
      moves: [
        { box: 'oil', on: 'pot', result: [{ wait: 1 }] },
        { box: 'lamp', do: 'side' },
        { box: 'salt', on: 'pot', first: '先加盐' },
      ],
    },
  );
  paint(Object.values(nodes));
  stage.drag([-300, -300], [0, 300]);
  stage.drag([300, 300], [220, 300], [300, 300], [220, 300]);
  await pass(stage, 0.2);
  expect([...level.node.all()].flatMap(node => node.get(Label)?.text ?? [])).toEqual([]);
});

test('what finds its place taken says that the thing there has to leave first', async () => {
  const { level, nodes } = await openKit(
    stage,
    { leek: [-300, -300], onion: [-100, -300], bell: [300, -300], board: [0, 300], plate: [300, 300] },
    {
      moves: [
        { box: 'bell', step: 1, first: '先按铃' },
        { box: 'leek', on: 'plate', step: 2, after: [] },
        { box: 'onion', on: 'board', step: 3, after: [], when: level => !level.nodeOf('leek').active },
      ],
    },
  );
  paint(Object.values(nodes));
  nodes.leek.position = nodes.board.position;
  stage.drag([-100, -300], [0, 300]);
  await pass(stage, 0.3);
  expect([...level.node.all()].flatMap(node => node.get(Label)?.text ?? [])).toEqual(['先拿走它']);
});

test('a tool that finds nothing at its place says what has to be laid there first', async () => {
  const { level, nodes } = await openKit(
    stage,
    { bell: [-300, -300], leek: [0, -300], knife: [300, -300], board: [0, 300] },
    {
      moves: [
        { box: 'bell', step: 1, first: '先按铃' },
        { box: 'leek', on: 'board', step: 2, after: [], first: '先放葱', land: true },
        { box: 'knife', on: 'board', step: 3, after: [], when: level => level.isDone(2) },
      ],
    },
  );
  paint(Object.values(nodes));
  stage.drag([300, -300], [0, 300]);
  await pass(stage, 0.3);
  expect([...level.node.all()].flatMap(node => node.get(Label)?.text ?? [])).toEqual(['先放葱']);
});

test('an empty board that is tapped says what goes there', async () => {
  const { level, nodes } = await openKit(
    stage,
    { bell: [300, -300], leek: [-300, -300], board: [0, 300], press: [0, 300] },
    {
      moves: [
        { box: 'bell', step: 1, first: '先按铃' },
        { box: 'leek', on: 'board', step: 2, after: [], first: '先放葱' },
        { box: 'press', step: 0 },
      ],
    },
  );
  paint(Object.values(nodes));
  nodes.press.active = false;
  stage.drag([0, 300], [0, 300]);
  await pass(stage, 0.3);
  expect([...level.node.all()].flatMap(node => node.get(Label)?.text ?? [])).toEqual(['先放葱']);
});

test('what goes to several places says what is missing at the one where it was tried', async () => {
  const { level, nodes } = await openKit(
    stage,
    { lid: [-300, -300], salt: [0, -300], sugar: [300, -300], pot1: [0, 300], pot2: [300, 300] },
    {
      moves: [
        { box: 'salt', on: 'pot1', step: 1, first: '先加盐' },
        { box: 'sugar', on: 'pot2', step: 2, after: [], first: '先加糖' },
        { box: 'lid', on: 'pot1', step: 3, after: [1], keep: true },
        { box: 'lid', on: 'pot2', step: 4, after: [2] },
      ],
    },
  );
  paint(Object.values(nodes));
  stage.drag([-300, -300], [300, 300]);
  await pass(stage, 0.3);
  expect([...level.node.all()].flatMap(node => node.get(Label)?.text ?? [])).toEqual(['先加糖']);
});

test.each([
  ['on a wrong plate it says nothing of itself', undefined, [300, 0], []],
  ['on a wrong plate it says what has to be done with it', '先去蘸盐', [300, 0], ['先去蘸盐']],
  ['where it comes later, it says what it needs first', '先去蘸盐', [300, 300], ['先蘸盐']],
])('the right thing at the wrong place: %s', async (_, astray, place, words) => {
  const { level, nodes } = await openKit(
    stage,
    { spoon: [-300, -300], salt: [0, 0], plate: [300, 0], pot: [300, 300] },
    {
      moves: [
        { box: 'spoon', on: 'salt', keep: true, first: '先蘸盐', astray },
        { box: 'spoon', on: 'pot' },
        { box: 'plate', on: 'pot' },
      ],
    },
  );
  paint(Object.values(nodes));
  stage.drag([-300, -300], place as [number, number]);
  await pass(stage, 0.3);
  expect([...level.node.all()].flatMap(node => node.get(Label)?.text ?? [])).toEqual(words);
});

test('a tool whose turn is at another place says what this one lacks, and of other things only where it belongs', async () => {
  const { level, nodes } = await openKit(
    stage,
    { sugar: [-300, -300], whisk: [300, -300], pink: [-300, 300], blue: [300, 300] },
    {
      moves: [
        { box: 'sugar', on: 'pink', step: 1, first: '先加糖' },
        { box: 'whisk', on: 'pink', step: 2, keep: true, first: '先打匀' },
        { box: 'whisk', on: 'blue', step: 3, after: [], keep: true, first: '先打匀' },
      ],
    },
  );
  paint(Object.values(nodes));
  const said = async (place: [number, number]) => {
    stage.drag([300, -300], place);
    await pass(stage, 1);
    return [...level.node.all()].flatMap(node => node.get(Label)?.text ?? []);
  };
  expect([await said([-300, -300]), await said([-300, 300])]).toEqual([[], ['先加糖']]);
});

test('what is carried off before it is done says what comes first, and only on the way to its plate', async () => {
  const { level, nodes } = await openKit(
    stage,
    { turner: [-300, -300], raw: [0, 300], baked: [0, 300], plate: [300, 0], pan: [0, 300] },
    {
      moves: [
        { box: 'turner', on: 'pan', first: '先翻面', result: [{ hide: 'raw', show: 'baked' }] },
        { box: 'baked', on: 'plate', appears: false },
      ],
    },
  );
  paint(Object.values(nodes));
  nodes.baked.active = false;
  const said = async (...way: [number, number][]) => {
    stage.drag(...way);
    await pass(stage, 0.3);
    return [...level.node.all()].flatMap(node => node.get(Label)?.text ?? []);
  };
  expect([await said([0, 300], [-200, 100]), await said([0, 300], [300, 0])]).toEqual([[], ['先翻面']]);
});

test('who tries or pulls once more before its turn is shown by the hand what has to come first', async () => {
  const [egg, pan, aside]: [number, number][] = [
    [-300, -300],
    [0, 300],
    [200, 300],
  ];
  for (const way of [
    [egg, pan],
    [pan, aside],
  ]) {
    const { nodes } = await openKit(
      stage,
      { egg, pan, lamp: [300, -300], guideHand: [0, 600] },
      { moves: [{ box: 'lamp' }, { box: 'egg', on: 'pan' }] },
    );
    const { guideHand: hand } = nodes;
    paint([nodes.egg, nodes.pan, nodes.lamp]);
    hand.active = false;
    const isShown = async () => {
      stage.drag(...way);
      await pass(stage, 1.5);
      return hand.active && Math.abs(hand.x - 300) < 50;
    };
    expect([await isShown(), await isShown()]).toEqual([false, true]);
  }
});

test('the note of a second mistake has all its own time', async () => {
  let reason = '先倒水';
  const free = freeMoves('note', 5);
  const { nodes } = await openKit(
    stage,
    { oil: [-300, -300], pot: [0, 300], note: [0, 0] },
    { moves: [...free({ box: 'oil', on: 'pot', unless: () => reason }), { box: 'pot', step: 1 }] },
  );
  const text = stage.put({ name: 'text' }, nodes.note).add(Label);
  nodes.note.active = false;
  const mistake = async (seconds: number) => {
    stage.drag([-300, -300], [0, 300]);
    await pass(stage, seconds);
    return nodes.note.active && nodes.note.opacity === 255 && text.text;
  };
  const first = await mistake(1.2);
  reason = '水还没开';
  expect([first, await mistake(1.5)]).toEqual(['先倒水', '水还没开']);
  await pass(stage, 1.5);
  expect(nodes.note.active).toBe(false);
});

test('of what waits together only as much counts as there is room for', async () => {
  const laid: string[] = [];
  const free = freeMoves('note', 5);
  const lay = (box: string) =>
    free({ box, on: 'pot', alongside: true, unless: () => laid[0] && '满了', each: [{ run: () => void laid.push(box) }] });
  const { nodes } = await openKit(
    stage,
    { oil: [-300, -300], salt: [0, -300], bell: [-300, 300], pot: [0, 300], note: [0, 0] },
    { moves: [{ box: 'bell', step: 1, result: [{ shake: 'pot', wait: 1 }] }, ...lay('oil'), ...lay('salt'), { box: 'pot', step: 2 }] },
  );
  stage.put({ name: 'text' }, nodes.note).add(Label);
  stage.drag([-300, 300]);
  stage.drag([-300, -300], [0, 300]);
  stage.drag([0, -300], [0, 300]);
  await pass(stage, 2);
  expect(laid).toEqual(['oil']);
});
