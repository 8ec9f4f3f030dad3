import { expect, test, vi } from 'vitest';
import { events, Label, type Node, Skeleton } from '../../src/engine/index.ts';
import { Homes } from '../../src/levelscript/common/kit/Homes.ts';
import { Ledger } from '../../src/levelscript/common/kit/Ledger.ts';
import type { PlanMove } from '../../src/levelscript/common/kit/Plan.ts';
import { readSteps } from '../../src/levelscript/common/kit/steps.ts';
import { Stage } from '../engine/stage.ts';
import { openKit, pass } from './kitStage.ts';
import { tinyLevel } from './tinyLevel.ts';

const stage = new Stage();
const moves = (...steps: number[]): PlanMove[] => steps.map(step => ({ box: `moveBox_${step}` }));

test('lists of steps are parted by commas of both kinds; what is no other step is left out and reported, remarks aside', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const ledger = new Ledger(readSteps(moves(1, 2, 3), [{ precondition: '忽略~默认在' }, {}, { precondition: '1， 2,3,9,x' }]));
  expect(ledger.partInfo[3].precondition).toEqual([1, 2]);
  expect(warn).toHaveBeenCalledTimes(3);
  warn.mockRestore();
  expect([1, 2, 3].map(step => ledger.isCanUse(step))).toEqual([true, true, false]);
});

test('a level is lost by a step done too early, and by its last one before any other', () => {
  const start = new Ledger(readSteps(moves(1, 2, 3, 4), [{}, { failJudge: '1' }, { obstacle: '2' }, {}]));
  const play = (...steps: number[]) => start.with(...steps.map(done => ({ done })));
  expect(play(2).isLostBy(2)).toBe(true);
  expect([play(1, 2).isLostBy(2), play(1, 2, 4).isLostBy(4), play(1, 3, 2, 4).isLostBy(4)]).toEqual([false, true, false]);
  expect(play(2).isCanUse(3)).toBe(false);
});

test('a box comes home between its neighbours, though some of them are away', () => {
  const homes = new Homes(1000);
  const names = ['a', 'b', 'c', 'd'];
  const [table, hand] = [stage.put(), stage.put()];
  const [a, b, c, d] = names.map(name => stage.put({ name }, table));
  for (const box of [a, b, c, d]) homes.record(box);
  for (const box of [a, b, c]) box.moveTo(hand);
  for (const box of [b, c, a]) homes.restoreNode(box);
  expect(table.children.map(box => box.name)).toEqual(names);
});

test('a clip that another one breaks off holds nothing up, and hides nothing', async () => {
  const { level, nodes } = await openKit(stage, { pan: [0, 0] }, { moves: [{ box: 'pan' }] });
  nodes.pan.add(Skeleton);
  const first = level.play([{ play: 'pan' }]);
  stage.run(0.1);
  void level.play([{ pose: 'pan' }]);
  await first;
  expect(nodes.pan.active).toBe(true);
});

test('a glide that begins during another one loses nothing of its way', async () => {
  const { level, nodes } = await openKit(stage, { pile: [0, 0] }, { moves: [{ box: 'pile' }] });
  const lower = () => level.play([{ by: { pile: { y: -80 } } }]);
  void lower();
  stage.run(0.1);
  const last = lower();
  await pass(stage, 0.5);
  await last;
  expect(nodes.pile.y).toBe(-160);
});

test('a beat writes counts on labels, and shows single slots of a skeleton', async () => {
  const { level, nodes } = await openKit(stage, { count: [0, 0], cart: [200, 0] }, { moves: [{ box: 'cart' }] });
  const label = nodes.count.add(Label);
  const setSlot = vi.spyOn(nodes.cart.add(Skeleton), 'setSlotAlpha');
  await level.play([{ write: { count: '@/3' }, show: 'cart:goods#', hide: 'cart:list' }], { box: 'food2', nth: 1 });
  expect([label.text, setSlot.mock.calls, nodes.cart.active]).toEqual([
    '1/3',
    [
      ['goods2', 1],
      ['list', 0],
    ],
    true,
  ]);
});

test('a mistake in the code of a level is reported, and the play goes on', async () => {
  const { level } = await openKit(stage, { pan: [0, 0] }, { moves: [{ box: 'pan' }] });
  const ran = vi.fn();
  await level.play([{ run: () => Promise.reject(new Error('no pan')) }, { run: ran }]);
  expect([stage.errors.splice(0), ran.mock.calls.length]).toEqual([['no pan'], 1]);
});

test('what a vessel pours is seen while it still pours, and it stands at home again without a use', async () => {
  const { level, play, dict } = tinyLevel(
    stage,
    {
      scenes: [
        {
          moves: [
            { box: 'jug', on: 'pot', result: [{ pour: { jugSk: 'soup' }, back: true }] },
            { box: 'jug', on: 'pot', step: 9 },
          ],
          tick: false,
        },
      ],
    },
    { name: 'jug', y: 300 },
    { name: 'pot', y: -300 },
    { name: 'jugSk', active: false },
    { name: 'soup', active: false },
  );
  dict.jugSk.add(Skeleton);
  const seen = () => ['jug', 'jugSk', 'soup'].filter(name => dict[name].active);
  await play(0.1);
  stage.drag([0, 300], [0, -300]);
  await play(0.1);
  expect(seen()).toEqual(['jugSk']);
  await play(0.4);
  expect(seen()).toEqual(['jugSk', 'soup']);
  await play(1);
  expect([seen(), dict.jug.y]).toEqual([['jug', 'soup'], 300]);
  stage.drag([0, 300], [0, -300]);
  await play(1);
  expect([level.ledger.isCompletedById(9), dict.jug.y]).toEqual([false, 300]);
});

test('a scene can be a game of its own: it takes touches, and the play is won when it is over', async () => {
  const told: string[] = [];
  for (const event of ['finishEvent', 'levelEndEvent', 'game_success1', 'levelWinEvent']) events.on(event, () => told.push(event), told);
  const { level, play } = tinyLevel(
    stage,
    {
      tells: { lastStep: 'finishEvent', lastScene: 'levelEndEvent' },
      scenes: [
        { moves: [{ box: 'bell' }], tick: false },
        { enter: [{ run: level => new Promise<void>(resolve => level.listen('balloon', { up: () => resolve() })) }], tick: false },
        { enter: [{ wait: 1 }], tick: false },
      ],
    },
    { name: 'bell' },
    { name: 'balloon', x: 750 },
  );
  await play(0.5);
  stage.drag([0, 0]);
  await play(2);
  expect([level.isBusy, level.func_getTipsOrder(), told]).toEqual([false, 2, []]);
  stage.drag([0, 0]);
  await play(0.3);
  expect([level.isRight, told]).toEqual([true, ['finishEvent']]);
  await play(3);
  expect(told).toEqual(['finishEvent', 'levelEndEvent', 'game_success1', 'levelWinEvent']);
  events.offOwner(told);
});

/** A scene slides in: salt and a pot, and one move more with things of its own. */
async function slideIn(move: PlanMove, ...things: Partial<Node>[]) {
  const level = tinyLevel(
    stage,
    {
      scenes: [
        { moves: [{ box: 'bell' }], tick: false },
        {
          moves: [
            { box: 'salt', on: 'pot', step: 11 },
            { ...move, step: 12, after: [] },
          ],
          tick: false,
        },
        { enter: [{ wait: 9 }], tick: false },
      ],
    },
    { name: 'bell' },
    { name: 'salt', x: 900, y: 300 },
    { name: 'pot', x: 900, y: -300 },
    ...things,
  );
  await level.play(0.5);
  stage.drag([0, 0]);
  await level.play(0.2);
  const at = (name: string): [x: number, y: number] => [level.dict[name].worldPosition.x, level.dict[name].worldPosition.y];
  const done = () => [11, 12].map(step => level.level.ledger.isCompletedById(step));
  return { play: level.play, touches: stage.scene.touches, at, done };
}

test('touches made while a scene slides in count when it stands: a drop, and a finger that still found nothing', async () => {
  const { play, touches, at, done } = await slideIn({ box: 'lamp' }, { name: 'lamp', x: 600, y: 0 });
  expect(at('salt')[0]).toBeGreaterThan(200);
  stage.drag(at('salt'), [150, -300]);
  touches.begin(1, -150, 0);
  expect(done()).toEqual([false, false]);
  await play(0.6);
  expect(done()).toEqual([true, true]);
  touches.cancelAll();
});

test('what is dropped while a scene slides in takes nothing from the finger that gathers food by then', async () => {
  const eggs = [1, 2, 3].map(n => ({ name: `egg${n}`, x: 400 + 150 * n, y: 0 }));
  const { play, touches, at, done } = await slideIn({ box: 'egg1..3', on: 'pot', times: 3 }, ...eggs);
  stage.drag(at('salt'), [150, -300]);
  touches.begin(0, ...at('egg1'));
  await play(0.6);
  for (const [x, y] of [at('egg2'), at('egg3'), [150, -300]]) touches.move(0, x, y);
  touches.end(0, 150, -300);
  await play(0.1);
  expect(done()).toEqual([true, true]);
});

test('a text hint goes with its step, also with one that another move does, and at the end of its scene', async () => {
  const { level, play } = tinyLevel(
    stage,
    {
      texts: true,
      scenes: [
        {
          moves: [
            { box: 'pan', step: 1, tip: '1-锅', result: [{ wait: 1 }] },
            { box: 'oil', step: 2, after: [], tip: '2-油', result: [{ done: [3] }] },
            { box: 'salt', step: 3, after: [], tip: '3-盐' },
            { box: 'herbs', step: 4, after: [], optional: true, tip: '4-香菜' },
          ],
          tick: false,
        },
        { moves: [{ box: 'plate', tip: '1-盘子' }], tick: false },
      ],
    },
    ...['pan', 'oil', 'salt', 'herbs', 'plate'].map((name, i) => ({ name, x: 150 * i })),
  );
  const texts = () => level.func_getAnswer()?.split('\n');
  await play(0.5);
  expect([level.func_getTips(), texts()?.length]).toEqual(['1-锅', 5]);
  stage.drag([0, 0]);
  await play(0.1);
  expect(level.func_getTips()).toBe('2-油');
  await play(1.5);
  stage.drag([150, 0]);
  await play(1.5);
  expect(texts()).toEqual(['1-盘子']);
});

test('what was saved comes back as it was, and its steps can be made again', async () => {
  const { level, play, dict } = tinyLevel(
    stage,
    {
      scenes: [
        {
          enter: [{ save: 'scenes' }],
          moves: [
            { box: 'sugar', step: 1, result: [{ into: { lid: 'jar' }, by: { jar: { y: 50, opacity: -200 } }, for: 0.1 }] },
            { box: 'spoon', step: 2 },
            { box: 'again', step: 0, keep: true, each: [{ reset: 'scenes', reopen: [1] }] },
          ],
          tick: false,
        },
      ],
    },
    { name: 'sugar' },
    { name: 'jar', x: 150 },
    { name: 'lid', x: 300 },
    { name: 'spoon', x: 450, active: false },
    { name: 'again', x: 600 },
  );
  const seen = () => dict.scenes.children.filter(node => node.active).map(({ name, x, y, opacity }) => [name, x, y, opacity]);
  await play(0.5);
  const before = seen();
  for (const round of [1, 2]) {
    stage.drag([0, 0]);
    await play(1);
    expect([round, dict.lid.parent?.name, dict.jar.y, dict.spoon.active]).toEqual([round, 'jar', 50, true]);
    stage.drag([600, 0]);
    await play(1);
    expect([level.ledger.isCompletedById(1), seen()]).toEqual([false, before]);
  }
});

test('a rub goes on where the finger left it, and its bar and its tool wait meanwhile', async () => {
  const { level, play, dict } = tinyLevel(
    stage,
    {
      scenes: [
        {
          moves: [{ box: 'bowl', step: 1, rub: { way: 400, loop: 'spoon', to: { raw: { opacity: 55 }, mixed: { opacity: 255 } } } }],
          tick: false,
        },
      ],
    },
    { name: 'bowl' },
    { name: 'spoon', x: 150, active: false },
    { name: 'raw', x: 300 },
    { name: 'mixed', x: 450, active: false },
  );
  const spoon = dict.spoon.add(Skeleton);
  const state = () => [dict.spoon.active, spoon.timeScale, dict.raw.opacity, dict.mixed.opacity, level.ledger.isCompletedById(1)];
  await play(0.5);
  stage.drag([0, 0], [100, 0], [0, 0]);
  expect(state()).toEqual([true, 1, 155, 127.5, false]);
  await play(3);
  expect(state()).toEqual([true, 0, 155, 127.5, false]);
  stage.drag([0, 0], [0, 100], [0, 0]);
  await play(1);
  expect(state()).toEqual([false, 1, 55, 255, true]);
});
