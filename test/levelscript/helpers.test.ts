import { afterEach, beforeEach, expect, test } from 'vitest';
import { Button, Component, events, machine, Node, Scene, Sprite, Texture } from '../../src/engine/index.ts';
import { LevelUtil } from '../../src/levelscript/common/LevelUtil.ts';
import { FloatEffect } from '../../src/levelscript/common/promised/FloatEffect.ts';
import { LevelUtils } from '../../src/levelscript/common/promised/LevelUtils.ts';
import { vorel_level_baseui } from '../../src/levelscript/common/promised/vorel_level_baseui.ts';
import { ZcTipHelper } from '../../src/levelscript/common/ZcTipHelper.ts';
import { ZezuzLevelTips } from '../../src/levelscript/common/ZezuzLevelTips.ts';

let scene: Scene;
beforeEach(() => {
  scene = new Scene();
});
afterEach(() => scene.destroy());

function add(name: string, parent = scene.root, width = 100): Node {
  const node = new Node(name);
  node.width = node.height = width;
  parent.addChild(node);
  return node;
}
const pass = (seconds: number) => {
  for (let i = 0; i < seconds * 60; i++) scene.step(1 / 60);
};

test('touches reach the handlers given last, until they are taken back', () => {
  const log: string[] = [];
  const box = add('box', add('level'));
  const tap = () => {
    scene.touches.begin(0, 0, 0);
    scene.touches.cancel(0);
    return log.splice(0);
  };
  LevelUtil.touchEvent(box, { sFunc: () => log.push('old') });
  const handlers = { sFunc: () => log.push('start'), eFunc: () => log.push('end') };
  LevelUtil.touchEvent(box, handlers);
  handlers.sFunc = () => log.push('new start');
  expect(tap()).toEqual(['new start', 'end']);
  LevelUtil.onClickEvent(box, () => log.push('click'), false);
  expect(tap()).toEqual([]);
  LevelUtil.touchEvent(box, handlers);
  LevelUtil.clearEvent(null);
  expect(tap()).toEqual(['new start', 'end']);
  LevelUtil.clearEvent(null, true);
  expect(tap()).toEqual([]);
});

test('a node can be kept before any was taken', () => {
  const node = add('drop');
  LevelUtil.putObj('drops', node);
  expect([node.scene, LevelUtil.getObj('drops', { name: 'other' }) === node, LevelUtil.getObj('drops', { name: 'new' }).name]).toEqual([
    null,
    true,
    'new',
  ]);
});

test('actions wait for each other, batches for the next frame', () => {
  const [component, other] = ['a', 'b'].map(name => add(name).add(class extends Component {}));
  const log: number[] = [];
  for (const i of [1, 2, 3]) LevelUtil.handleOneByOne(i === 2 ? other : component, () => log.push(i));
  expect(log).toEqual([1]);
  pass(0.15);
  expect(log).toEqual([1, 2]);
  pass(0.1);
  expect(log.splice(0)).toEqual([1, 2, 3]);
  LevelUtil.runInFrames(component, i => log.push(i), 2, 5);
  expect(log).toEqual([0, 1]);
  pass(0.1);
  expect(log).toEqual([0, 1, 2, 3, 4]);
});

test('numbers, colours and shapes', () => {
  const square = [0, 1, 2, 3].map(i => ({ x: i === 1 || i === 2 ? 1 : 0, y: i > 1 ? 1 : 0 }));
  expect([LevelUtil.getPolygonArea(square), LevelUtil.getPolygonArea([...square].reverse())]).toEqual([1, -1]);
  expect(LevelUtil.preciseAdd(0.1, 0.2)).toBe(0.3);
  expect(['#abc', '#A1B2C3FF', '#A1B2C', 'A1B2C3', '#GGGGGG'].map(LevelUtil.isHex)).toEqual([true, true, false, false, false]);
  expect(['#FF000080', '#FF0000', 'red'].map(LevelUtil.hexToRgba)).toEqual([
    { r: 255, g: 0, b: 0, a: 128 },
    { r: 255, g: 0, b: 0, a: 255 },
    null,
  ]);
  expect(LevelUtil.rgbaToHex({ r: 255, g: 0, b: 10 })).toBe('#FF000A');
  expect(LevelUtil.optimizePoints([{ x: 1.9, y: -1.2 }])).toEqual([{ x: 1, y: -2 }]);
  expect(LevelUtils.getDirectionAngle({ x: 0, y: 0 }, { x: 1, y: 0 })).toBe(90);

  const chance = machine.random;
  machine.random = () => 0.999;
  expect([LevelUtil.getRandomInt(0, 3), LevelUtils.getRandomInt(2, 4), LevelUtil.fisherYatesShuffle([1, 2, 3])]).toEqual([2, 4, [1, 2, 3]]);
  machine.random = () => 0;
  expect(LevelUtils.shuffle([1, 2, 3])).toEqual([2, 3, 1]);
  machine.random = chance;

  const record = { list: [{ day: new Date(5) }] };
  const copy = LevelUtil.deepCopy(record);
  copy.list[0].day.setTime(7);
  expect([record.list[0].day.getTime(), copy.list[0].day.getTime()]).toEqual([5, 7]);
});

test('hints are told in order until they are done, and one mistake replaces them all', () => {
  const told: unknown[] = [];
  const helper = add('level').add(ZcTipHelper);
  events.on('zc_tips_delete', ({ tips }: { tips: string }) => told.push(tips), told);
  const rows = [
    { id: '14', tips: 'boil water' },
    { id: '3', tips: '' },
    { id: '2', tips: 'add salt' },
    { id: '10', tips: 'stir' },
  ];
  helper.initWordTip(rows);
  expect([helper.show(1), helper.getID(), helper.show(0)]).toEqual(['boil water', '14', null]);
  helper.delete(14);
  helper.delete(3);
  expect([helper.show(Number.MAX_SAFE_INTEGER), told, helper.tips_record]).toEqual([
    'add salt\nstir',
    ['boil water'],
    ['boil water', '(未获得)', '(未获得)'],
  ]);
  helper.setFailTips('too much salt');
  helper.delete(2);
  expect([helper.show(9), told.length]).toEqual(['too much salt', 1]);
  events.offOwner(told);

  const other = add('other level').add(ZcTipHelper);
  helper.enabled = false;
  expect(globalThis.currentTipHelper).toBe(other);
  other.enabled = false;
  expect(globalThis.currentTipHelper).toBeUndefined();
});

test('green circles blink around what comes next, wherever it lies, until it is done', () => {
  const told: unknown[] = [];
  const helper = add('level').add(ZcTipHelper);
  const shelf = add('shelf');
  const front = add('front');
  events.on('zc_tips_delete', ({ tips }: { tips: string }) => told.push(tips), told);
  Object.assign(shelf, { x: 200, scale: 2 });
  const [pot, plain, box, salt] = ['pot', 'plain', 'box', 'salt'].map(name => add(name, shelf, 40));
  for (const picture of [pot, add('lid', box, 30), salt]) picture.add(Sprite);
  pot.x = 50;
  for (const node of [pot, salt]) Object.assign(node, { [helper.tipKey]: `take the ${node.name}` });
  helper.initGreenTip([pot, plain, box, salt], front);
  const blinking = () => front.children.filter(green => green.active).length;
  expect([front.children.length, blinking(), front.children[0].worldBox()]).toEqual([3, 0, pot.worldBox()]);

  expect([helper.show(1), helper.show(2), blinking()]).toEqual(['take the pot', 'take the pot', 2]);
  pass(0.8);
  expect(front.children[0].opacity).toBeLessThan(10);
  pass(0.8);
  expect(front.children[0].opacity).toBeGreaterThan(245);
  helper.hide();
  expect(blinking()).toBe(0);

  for (const node of [pot, pot, plain]) helper.delete(node);
  expect([told, helper.tips_record, helper.show(9), blinking()]).toEqual([
    ['take the pot'],
    ['take the pot', '(未获得)'],
    'take the salt',
    2,
  ]);
  helper.setFailTips('too much salt');
  expect([helper.show(1), front.children]).toEqual(['too much salt', []]);
  events.offOwner(told);
});

test('a tip sheet fits its box and fetches each picture once', async () => {
  const asked: string[] = [];
  machine.files = {
    ...machine.files,
    image: async address => {
      asked.push(address.replace(/^.*asset_depository\//, ''));
      return new Texture(10, 10);
    },
  };
  const sheet = new Node('sheet');
  const content = add('node', sheet, 1300);
  for (const name of ['f1.2=a', 'f1.2=b', 'c.sz']) add(name, content).add(Sprite);
  sheet.add(ZezuzLevelTips, { folder: 'f9' });
  scene.root.addChild(sheet);
  await new Promise(setImmediate);
  expect(asked).toEqual(['tips/f1/f1.2.png', 'tips/common/c.sz.png']);
  expect([content.scale, ...content.children.map(node => node.get(Sprite)!.frame?.texture.width)]).toEqual([0.5, 10, 10, 10]);

  const album = new Node('album');
  const page = add('node', album, 300);
  const photo = add('f1.3', page);
  photo.add(Sprite);
  album.add(ZezuzLevelTips, { tipsSize: { width: 0, height: 0 } });
  scene.root.addChild(album);
  await new Promise(setImmediate);
  expect([page.scale, photo.scale]).toEqual([1, 3]);
});

test('a floating node stays near its place and comes back to it', () => {
  const leaf = add('leaf');
  const effect = leaf.add(FloatEffect);
  const ways: number[] = [];
  for (let i = 0; i < 60; i++) {
    pass(0.5);
    ways.push(leaf.y);
  }
  expect([Math.max(...ways) > 1, Math.min(...ways) < -1, ways.every(y => Math.abs(y) <= 4)]).toEqual([true, true, true]);
  effect.stop();
  pass(3);
  expect(leaf.position).toEqual({ x: 0, y: 0 });
});

test('a panel fills the screen, and its nodes become buttons by name', () => {
  const panel = new Node('panel');
  const a = add('a', panel);
  add('c', add('_b', panel));
  scene.root.addChild(panel);
  const ui = panel.add(vorel_level_baseui);
  const owner = {
    clicks: 0,
    count() {
      this.clicks++;
    },
  };
  ui.bindClick('a', owner.count, owner);
  a.emit('click');
  expect([Object.keys(ui.dict), panel.height, owner.clicks, a.get(Button)?.zoom]).toEqual([['a'], 1334, 1, 1.2]);
});
