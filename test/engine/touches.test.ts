import { beforeEach, expect, test } from 'vitest';
import type { Node, TouchKind } from '../../src/engine/index.ts';
import { Stage } from './stage.ts';

const stage = new Stage();
const log: string[] = [];
beforeEach(() => void log.splice(0));
const told = () => log.splice(0).join(', ');

/** Writes down its touches, as "start a0" for finger 0 on node a. */
function listening(values: Partial<Node>, parent?: Node): Node {
  const node = stage.put(values, parent);
  for (const kind of ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as TouchKind[]) {
    node.on(kind, ({ id }) => log.push(`${kind.slice(5)} ${node.name}${id}`));
  }
  return node;
}

test('a touch belongs to the topmost listening node, seen or not, and bubbles until it is stopped', () => {
  const { touches } = stage.scene;
  const panel = listening({ name: 'a', width: 300 });
  const button = listening({ name: 'b', opacity: 0, angle: 45 }, panel);
  stage.put();
  touches.begin(0, 0, 0);
  touches.end(0, 20, 0);
  expect(told()).toBe('start b0, start a0, move b0, move a0, end b0, end a0');
  touches.begin(0, 48, 48);
  expect(told()).toBe('start a0');
  touches.end(0, 160, 0);
  expect(told()).toBe('move a0, move a0, move a0, cancel a0');
  button.touchShape = [
    { x: 0, y: 0 },
    { x: 50, y: 0 },
    { x: 0, y: 50 },
  ];
  button.on('touchstart', touch => touch.stop());
  touches.begin(0, 0, 20);
  touches.begin(1, 0, -20);
  expect(told()).toBe('start b0, start a1');
});

test.each<[what: string, end: (node: Node) => void]>([
  ['hidden', node => (node.active = false)],
  ['under a hidden parent', node => (node.parent!.active = false)],
  ['destroyed', node => node.destroy()],
  ['left behind by the app', () => stage.scene.touches.cancelAll()],
])('a touch ends once for all who heard it start when its node is %s', (_, end) => {
  const list = listening({ name: 'a' });
  const piece = listening({ name: 'b' }, list);
  stage.scene.touches.begin(0, 0, 0);
  end(piece);
  stage.scene.touches.move(0, 1, 1);
  stage.run(0.1);
  stage.scene.touches.end(0, 0, 0);
  expect(told()).toBe('start b0, start a0, cancel b0, cancel a0');
  expect(stage.scene.touches.down).toEqual([]);
});

test('a finger that stays is still on its node when that one moves away beneath it', () => {
  const { touches } = stage.scene;
  const button = listening({ name: 'a' });
  const tap = (way: number) => {
    button.y = 0;
    touches.begin(0, 0, 0);
    button.y = -300;
    touches.end(0, way, 0);
  };
  tap(5);
  expect(told()).toBe('start a0, move a0, end a0');
  tap(20);
  expect(told()).toBe('start a0, move a0, cancel a0');
});

test('a finger that came down too early holds what comes into view, also where the whole screen listens', () => {
  const { touches, root } = stage.scene;
  root.on('touchend', () => {});
  touches.begin(0, 0, 0);
  touches.move(0, 10, 0);
  listening({ name: 'corn' });
  touches.again();
  touches.end(0, 10, 0);
  expect(told()).toBe('start corn0, end corn0');
});

test('several fingers, each with its own node; one comes down again without having been lifted', () => {
  const { touches } = stage.scene;
  listening({ name: 'a', x: -200 });
  listening({ name: 'b', x: 200 });
  touches.begin(0, -200, 0);
  touches.begin(1, 200, 0);
  touches.move(1, 150, 0);
  touches.move(0, -200, 0);
  touches.begin(0, 200, 0);
  expect(told()).toBe('start a0, start b1, move b1, cancel a0, start b0');
  expect(touches.down.map(({ id, x, dx }) => [id, x, dx])).toEqual([
    [1, 150, -50],
    [0, 200, 0],
  ]);
  touches.cancelAll();
  expect(touches.down).toEqual([]);
});

test('who takes a touch over hears the rest of it, the others a cancel', () => {
  const { touches } = stage.scene;
  const page = listening({ name: 'a' });
  const list = listening({ name: 'b' }, page);
  listening({ name: 'c' }, list);
  list.once('touchmove', touch => touches.take(touch, list));
  touches.begin(0, 0, 0);
  touches.move(0, 5, 0);
  touches.move(0, 9, 0);
  touches.end(0, 9, 0);
  expect(told()).toBe('start c0, start b0, start a0, move c0, move b0, cancel c0, move a0, move b0, move a0, end b0, end a0');
});
