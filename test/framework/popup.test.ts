import { afterEach, expect, test, vi } from 'vitest';
import type { Node, NodeData } from '../../src/engine/index.ts';
import { Device, settle, toasts } from './device.ts';

afterEach(() => vi.useRealTimers());

const button = (name: string, x: number): NodeData => ({ name, x, width: 100, height: 100, components: [{ type: 'Button' }] });
const prefab: NodeData = {
  name: 'Shop',
  components: [{ type: 'Shop' }],
  children: [
    { name: 'Mask', opacity: 180 },
    { name: 'Content', children: [button('BtnBuy', 0), button('BtnClose', 200), { name: 'Update' }] },
  ],
};

/** A game with the popups "Shop" and "Shop2". `run` plays seconds, `tap` the button at that x. */
async function open() {
  const game = await new Device().launch();
  const { engine, scene, PopupView } = game;
  const bought = vi.fn();
  class Shop extends PopupView {
    declare btnBuy: Node;
    declare btnClose: Node;
    protected override initEvents() {
      this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
      this.bindTouchEndEvents(this.btnBuy, async () => {
        bought();
        await this.fly(this.btnBuy, this.btnClose, 3);
        await this.leave(true);
      });
    }
  }
  engine.registerComponent('Shop', Shop);
  let lost = 0;
  engine.machine.failed = vi.fn();
  engine.machine.files.text = async () => {
    if (lost-- > 0) throw new Error('offline');
    return JSON.stringify(prefab);
  };
  const run = async (seconds: number) => {
    for (let t = 0; t < seconds; t += 0.05) {
      scene.step(0.05);
      await settle();
    }
  };
  const tap = (x: number) => {
    scene.touches.begin(1, x, 0);
    scene.touches.end(1, x, 0);
  };
  return { ...game, bought, run, tap, lose: (times: number) => (lost = times) };
}

test('a popup opens once, covers the screen and what lies beneath, and answers once', async () => {
  const { popup, scene, engine, run, tap } = await open();
  const below = new engine.Node('below');
  const touched = vi.fn();
  const cb = vi.fn(() => void popup.show('Shop2'));
  Object.assign(below, { width: 700, height: 700 });
  below.on('touchstart', touched);
  scene.root.addChild(below);
  expect(await Promise.all([popup.show('Shop', { cb }), popup.show('Shop', { cb })])).toEqual([true, false]);
  await run(0.5);
  scene.resize(750, 1700);
  const mask = scene.root.find('Node PopupContainer/Shop/Mask')!;
  expect([mask.width, mask.height, mask.opacity]).toEqual([750, 1700, 180]);
  tap(-200);
  tap(200);
  tap(200);
  tap(0);
  expect([popup.count, cb.mock.calls]).toEqual([1, []]);
  await run(0.5);
  expect([popup.count, cb.mock.calls, touched.mock.calls]).toEqual([1, [[false]], []]);
  popup.hideAll();
  tap(-200);
  expect([popup.count, touched.mock.calls.length]).toEqual([0, 1]);
});

test('while bought icons fly no button acts; then the popup answers', async () => {
  const { popup, bought, run, tap, scene } = await open();
  const cb = vi.fn();
  await popup.show('Shop', { cb });
  await run(0.5);
  const before = scene.root.children.length;
  tap(0);
  tap(0);
  tap(200);
  expect([bought.mock.calls.length, scene.root.children.length - before]).toEqual([1, 3]);
  await run(1.2);
  expect([cb.mock.calls, popup.count, scene.root.children.length]).toEqual([[[true]], 0, before]);
});

test('a popup that cannot be loaded is tried three times, then the player is told', async () => {
  const { popup, lose, scene } = await open();
  lose(2);
  expect(await popup.show('Shop')).toBe(true);
  lose(3);
  expect(await popup.show('Shop2')).toBe(false);
  expect([popup.count, toasts(scene).length]).toEqual([1, 1]);
});

test('a list shows the rows that were asked for last', async () => {
  const { fillList, engine } = await open();
  const box = new engine.Node();
  const item = new engine.Node('item');
  box.addChild(item);
  const fill = (node: Node, row: string) => {
    node.name = row;
  };
  let late = (_: string[]) => {};
  void fillList(box, item, new Promise<string[]>(resolve => (late = resolve)), fill);
  await fillList(box, item, ['a', 'b'], fill);
  await fillList(box, item, ['c'], fill);
  late(['old']);
  await settle();
  expect(box.children.filter(child => child.active).map(child => child.name)).toEqual(['c']);
});
