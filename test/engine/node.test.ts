import { expect, test, vi } from 'vitest';
import { instantiate, Label, machine, type Node, type Point, Sprite, Texture } from '../../src/engine/index.ts';
import { Stage } from './stage.ts';

const stage = new Stage();
const near = ({ x, y }: Point) => ({ x: expect.closeTo(x, 6), y: expect.closeTo(y, 6) });

test.each<[what: string, from: Partial<Node>, to: Partial<Node>]>([
  ['shifted', { x: 30, y: -20 }, { x: -100, y: 7 }],
  ['turned and scaled', { angle: 30, scale: 2 }, { angle: -75, scale: 0.5 }],
  ['mirrored', { scaleX: -1, angle: 20 }, { scaleX: 2, scaleY: 2 }],
  ['into a mirror', { angle: 200 }, { scaleX: -1, angle: 45, x: 5 }],
  ['upside down', { scaleY: -1 }, { scaleX: -3, scaleY: 3, angle: 10 }],
])('a node keeps its place on the screen under another parent: %s', (_, from, to) => {
  const piece = stage.put({ x: 12, y: 34, angle: 15, scaleX: -1.5, scaleY: 1.5, anchorX: 0.2 }, stage.put(from));
  const before = piece.worldCorners();
  piece.moveTo(stage.put(to));
  expect(piece.worldCorners()).toEqual(before.map(near));
});

test('children are in drawing order: by z-index, then as they came', () => {
  const [a, b, c] = ['a', 'b', 'c'].map(name => stage.put({ name }));
  const order = () => stage.scene.root.children.map(({ name }) => name).join('');
  a.zIndex = 9;
  expect(order()).toBe('bca');
  a.zIndex = 0;
  expect(order()).toBe('abc');
  stage.scene.root.insertChild(c, 0);
  expect(order()).toBe('cab');
  stage.scene.root.addChild(a);
  expect(order()).toBe('cba');
  b.zIndex = -1;
  expect(order()).toBe('bca');
  expect(() => a.addChild(stage.scene.root)).toThrow('lies inside');
});

test('boxes on the screen', () => {
  const parent = stage.put({ x: 100, scale: 2, width: 10, height: 10 });
  const child = stage.put({ x: 50, angle: 90, width: 40, height: 10, anchorX: 0 }, parent);
  stage.put({ x: -500, active: false }, parent);
  expect(child.worldBox()).toEqual({ x: expect.closeTo(190), y: expect.closeTo(0), width: expect.closeTo(20), height: expect.closeTo(80) });
  expect(parent.worldBoxOfAll()).toEqual({ x: 90, y: -10, width: expect.closeTo(120), height: expect.closeTo(90) });
});

test('a copy has the same look and components, and a life of its own', () => {
  const frame = { texture: new Texture(64, 32), region: { x: 8, y: 8, width: 20, height: 10 } };
  const node = stage.put({ name: 'dish', x: 5, opacity: 100 });
  node.add(Sprite, { frame, natural: true });
  expect(node).toMatchObject({ x: 5, width: 20, height: 10 });
  const label = stage.put({ name: 'text' }, node).add(Label, { text: 'soup' });
  label.enabled = false;
  const copy = node.clone();
  expect(copy).toMatchObject({ name: 'dish', x: 5, width: 20, opacity: 100, scene: null });
  expect(copy.need(Sprite).frame).toBe(frame);
  expect(copy.child('text')!.need(Label)).toMatchObject({ text: 'soup', enabled: false });
  copy.child('text')!.need(Label).text = 'salad';
  copy.destroy();
  expect([label.text, node.isValid, node.child('text')!.isShown]).toEqual(['soup', true, true]);
});

test('a copy goes on loading the picture of a sprite', async () => {
  const texture = new Texture(8, 8);
  machine.files = { image: async () => texture } as unknown as typeof machine.files;
  const node = stage.put();
  node.add(Sprite, { picture: 'late' });
  const copy = node.clone();
  await vi.waitFor(() => expect(copy.need(Sprite).frame?.texture).toBe(texture));
});

test('a prefab sets what its components know, and says what they do not', () => {
  const node = instantiate({
    name: 'a',
    angle: 90,
    children: [{ name: 'b', components: [{ type: 'Label', text: 'hi', enabled: false }] }],
  });
  expect(node.find('b')!.need(Label)).toMatchObject({ text: 'hi', enabled: false });
  expect(() => instantiate({ name: 'a', components: [{ type: 'Label', txt: 'hi' }] })).toThrow(
    /"a": Label has no property "txt", only text/,
  );
  expect(() => instantiate({ name: 'a', components: [{ type: 'Lable' }] })).toThrow(/"Lable"/);
});
