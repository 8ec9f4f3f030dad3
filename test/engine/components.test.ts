import { beforeEach, expect, test } from 'vitest';
import {
  Align,
  BlockInput,
  Button,
  EditBox,
  Label,
  Layout,
  Mask,
  machine,
  type Node,
  NodePool,
  PageView,
  Particles,
  Polygon,
  polygonsMeet,
  ScrollView,
  Streak,
} from '../../src/engine/index.ts';
import { Stage } from './stage.ts';

const stage = new Stage();
const log: string[] = [];
beforeEach(() => void log.splice(0));
const told = () => log.splice(0).join(', ');

test.each<[what: string, mask: Partial<Mask>, inside: string]>([
  ['box', {}, 'middle corner'],
  ['ellipse', { shape: 'ellipse' }, 'middle'],
  ['inverted ellipse', { shape: 'ellipse', inverted: true }, 'corner outside'],
  ['drawn', { shape: 'drawn', shapes: [{ kind: 'circle', x: 48, y: 48, radius: 5 }] }, 'corner'],
  ['picture that never came', { shape: 'image' }, 'middle corner outside'],
  ['switched off', { enabled: false }, 'middle corner outside'],
])('a mask lets touches through only where it shows something: %s', (_, mask, inside) => {
  const hole = stage.put({ x: 100, scale: 2 });
  hole.add(Mask, mask);
  const picture = stage.put({ width: 500, height: 500 }, hole);
  picture.on('touchstart', () => {});
  const places = { middle: { x: 100, y: 0 }, corner: { x: 196, y: 96 }, outside: { x: 220, y: 0 } };
  const seen = Object.entries(places).filter(([, place]) => stage.scene.touches.targetAt(place) === picture);
  expect(seen.map(([name]) => name).join(' ')).toBe(inside);
});

test('a drop area can be narrower than its box', () => {
  const area = stage.put({ x: 100, angle: 45 });
  const food = stage.put({ x: 165, width: 10, height: 10 });
  expect(polygonsMeet(area.worldCorners(), food.worldCorners())).toBe(true);
  const polygon = area.add(Polygon, {
    points: [
      { x: 0, y: 0 },
      { x: 0, y: 90 },
      { x: -90, y: 0 },
    ],
  });
  expect(polygonsMeet(polygon.worldPoints(), food.worldCorners())).toBe(false);
  food.position = { x: 60, y: 20 };
  expect(polygonsMeet(polygon.worldPoints(), food.worldCorners())).toBe(true);
});

test('a button clicks when it is pressed and lifted, and goes back to its own size', () => {
  const node = stage.put({ scaleX: -2, scaleY: 2 });
  node.add(Button);
  node.on('click', () => log.push('click'));
  stage.drag([0, 0], [10, 0]);
  stage.drag([0, 0], [10, 0], [400, 0]);
  expect(told()).toBe('click');
  stage.scene.touches.begin(0, 0, 0);
  stage.scene.touches.begin(1, 0, 0);
  stage.scene.touches.end(1, 0, 0);
  stage.run(0.2);
  expect([node.scaleX, node.scaleY]).toEqual([expect.closeTo(-2.2), expect.closeTo(2.2)]);
  node.active = false;
  expect([node.scaleX, node.scaleY]).toEqual([-2, 2]);
  expect(told()).toBe('');
});

test('a blocked touch reaches nothing below or above', () => {
  const panel = stage.put();
  panel.on('touchstart', () => log.push('panel'));
  stage.put({}, panel).add(BlockInput);
  stage.drag([0, 0]);
  expect(told()).toBe('');
});

const places = (node: Node) => node.children.filter(c => c.active).map(({ x, y }) => [x, y]);

test('a layout follows its children, and is quiet in between', () => {
  const node = stage.put({ width: 500, height: 400 });
  const [a, b, c] = [10, 20, 30].map(width => stage.put({ width, height: 40, y: 7 }, node));
  a.anchorX = 0;
  const layout = node.add(Layout, { gap: 5, padding: 1, resize: true });
  expect([node.width, node.height, places(node)]).toEqual([
    72,
    400,
    [
      [-35, 7],
      [-10, 7],
      [20, 7],
    ],
  ]);
  stage.run(0.1);
  c.x = 99;
  expect(stage.changesIn(1)).toBe(0);
  a.active = false;
  b.zIndex = 1;
  stage.run(0.1);
  expect(places(node)).toEqual([
    [-12.5, 7],
    [17.5, 7],
  ]);
  layout.enabled = false;
  c.width = 300;
  stage.run(0.1);
  expect(node.width).toBe(57);
  Object.assign(layout, { direction: 'grid', columns: 2, gapY: 10, enabled: true });
  a.active = true;
  stage.run(0.1);
  expect([node.width, node.height, places(node)]).toEqual([
    327,
    92,
    [
      [-157.5, 25],
      [12.5, 25],
      [-152.5, -25],
    ],
  ]);
});

test('aligned nodes keep to the safe edges of any screen', () => {
  const button = stage.put({ anchorX: 0, scale: 2 });
  const bar = stage.put({ height: 50 });
  button.add(Align, { right: 10, top: 0 });
  bar.add(Align, { left: 5, right: 5, bottom: 20 });
  stage.scene.resize(800, 1600, { left: 0, right: 0, top: 60, bottom: 30 });
  expect(button.worldBox()).toEqual({ x: 190, y: 540, width: 200, height: 200 });
  expect(bar.worldBox()).toEqual({ x: -395, y: -750, width: 790, height: 50 });
});

/** A list of ten cells of 100 x 100 in a view of 300, which write down their taps. */
function list(direction: 'horizontal' | 'vertical'): ScrollView {
  const node = stage.put({ width: 300, height: 300 });
  const content = stage.put({ name: 'content' }, node);
  for (let i = 0; i < 10; i++)
    stage
      .put({}, content)
      .add(Button)
      .node.on('click', () => log.push(`cell ${i}`));
  content.add(Layout, { direction: direction === 'vertical' ? 'column' : 'row', resize: true });
  const view = node.add(ScrollView, { direction });
  stage.run(0.1);
  return view;
}

test.each(['horizontal', 'vertical'] as const)('a %s list scrolls, swings back at its ends, and leaves taps to its cells', direction => {
  const view = list(direction);
  const at = (way: number): [number, number] => (direction === 'vertical' ? [0, way] : [-way, 0]);
  stage.drag(at(0), at(5));
  expect(told()).toBe('cell 1');
  stage.drag(at(0), at(20), at(60), at(100));
  expect([told(), view.offset]).toEqual(['', 100]);
  stage.run(3);
  const glided = view.offset;
  expect(glided).toBeGreaterThan(150);
  expect(stage.changesIn(1)).toBe(0);
  const cell = view.content.children[8];
  view.scrollTo(view.offsetOf(cell), false);
  stage.run(0.1);
  expect(cell.worldPosition).toEqual({ x: expect.closeTo(0), y: expect.closeTo(0) });
  stage.drag(at(0), at(50), at(500));
  expect(view.offset).toBeGreaterThan(view.end);
  stage.run(3);
  expect([view.offset, view.end]).toEqual([700, 700]);
  stage.scene.touches.wheel(0, 0, -200);
  stage.run(3);
  expect(Math.abs(view.offset - 500)).toBeLessThan(10);
  view.locked = true;
  stage.drag(at(0), at(50), at(100));
  stage.run(1);
  expect(Math.abs(view.offset - 500)).toBeLessThan(10);
});

test('a list leaves a finger that goes the other way, or that is taken, to its cells', () => {
  const view = list('horizontal');
  const cell = view.content.children[1];
  stage.drag([0, 0], [5, 40], [30, 45]);
  expect([told(), view.offset]).toEqual(['cell 1', 0]);
  cell.once('touchstart', touch => stage.scene.touches.take(touch, cell));
  stage.drag([0, 0], [40, 0]);
  expect([told(), view.offset]).toEqual(['cell 1', 0]);
});

test('pages turn one by one, and the next one comes up when one is taken out', () => {
  const node = stage.put({ width: 400, height: 200 });
  const strip = stage.put({ name: 'strip' }, stage.put({ name: 'view', width: 400 }, node));
  const pages = [0, 1, 2].map(i => stage.put({ name: `page ${i}`, width: 400 }, strip));
  const view = node.add(PageView, { path: 'view/strip' });
  node.on('page', () => log.push(`page ${view.current}`));
  const shown = () => {
    stage.run(1.5);
    return pages
      .filter(page => page.isValid && Math.abs(page.worldPosition.x) < 1)
      .map(({ name }) => name)
      .join();
  };
  expect(shown()).toBe('page 0');
  stage.drag([0, 0], [-30, 0], [-60, 0]);
  expect(shown()).toBe('page 1');
  stage.drag([0, 0], [20, 0], [40, 0], [40, 0], [40, 0], [40, 0], [40, 0], [40, 0], [40, 0], [40, 0], [40, 0], [40, 0]);
  expect(shown()).toBe('page 1');
  // a flick backwards and two forwards, quicker than the pages
  stage.drag([0, 0], [30, 0], [60, 0]);
  stage.drag([0, 0], [-30, 0], [-60, 0]);
  stage.drag([0, 0], [-30, 0], [-60, 0]);
  expect(shown()).toBe('page 2');
  view.current = 1;
  expect(shown()).toBe('page 1');
  log.splice(0);
  pages[1].destroy();
  expect([shown(), view.current]).toEqual(['page 2', 1]);
  pages[2].destroy();
  expect([shown(), view.current]).toEqual(['page 0', 0]);
  expect(told()).toBe('page 0');
});

test('a text box asks for a keyboard, keeps to its length, and always tells when it is done', () => {
  const node = stage.put();
  node.add(Label);
  const box = node.add(EditBox, { text: 'ab\ncdef', placeholder: 'name', maxLength: 4 });
  machine.edit = edited => log.push(`keyboard ${edited === box}`);
  node.on('changed', () => log.push(box.text));
  node.on('done', () => log.push('done'));
  expect(node.need(Label).text).toBe('ab c');
  stage.drag([0, 0]);
  box.write('');
  expect([node.need(Label).text, node.opacity]).toEqual(['name', 128]);
  box.write('🍜🍜🍜🍜🍜');
  box.finish();
  box.finish();
  box.edit();
  node.destroy();
  expect(told()).toBe('keyboard true, , 🍜🍜🍜🍜, done, keyboard true, done');
});

test('bursts and tails end, and nothing is drawn after them', () => {
  const spark = stage.put({ width: 5 });
  const burst = stage.put();
  const tail = stage.put();
  spark.parent = burst;
  burst.add(Particles, { count: 20, seconds: 1 });
  const { traces } = tail.add(Streak, { seconds: 0.5 });
  expect([burst.children.length, spark.active, traces]).toEqual([21, false, []]);
  stage.run(0.1);
  tail.x = 50;
  stage.run(0.1);
  expect(tail.need(Streak).traces.map(({ x }) => x)).toEqual([0, 50]);
  stage.run(1);
  expect([burst.children, tail.need(Streak).traces]).toEqual([[spark], []]);
  expect(stage.changesIn(1)).toBe(0);
});

test('a pool gives back what was put into it, once', () => {
  const pool = new NodePool();
  const make = () => stage.put();
  const node = pool.take(make);
  pool.put(node);
  pool.put(node);
  expect(node.scene).toBe(null);
  expect([pool.take(make) === node, node.active, pool.take(make) === node]).toEqual([true, true, false]);
});
