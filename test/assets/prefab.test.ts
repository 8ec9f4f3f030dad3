import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { makeSkeleton } from '../../art/skeletons/index.ts';
import { checkAsset, checkLevel } from '../../assets/check.ts';
import { type Kind, nameNodes, nodeData, placeFitted } from '../../assets/prefab/compile.ts';
import { readPrefab } from '../../assets/prefab/read.ts';
import type { NodeData } from '../../src/engine/NodeData.ts';

const folder = mkdtempSync(join(tmpdir(), 'prefabs-'));
afterAll(() => rmSync(folder, { recursive: true }));

async function compile(text: string, kind: Kind = 'level', files: Record<string, string> = {}) {
  for (const [name, lines] of Object.entries({ ...files, '7': text })) writeFileSync(join(folder, `${name}.prefab`), lines);
  const prefab = readPrefab(join(folder, '7.prefab'), folder);
  const names = nameNodes(prefab, kind);
  const mistakes = [...prefab.mistakes];
  await placeFitted(prefab);
  const root = nodeData(prefab.root, names, mistakes);
  const assets = [...names.values()].flatMap(({ asset }) => asset ?? []);
  mistakes.push(...checkLevel(prefab, kind, names), ...assets.flatMap(checkAsset));
  return { root, mistakes: [...new Set(mistakes)], addresses: assets.map(a => a.address.replace(/^.*depository\//, '')) };
}
const named = (node: NodeData, name: string): NodeData | undefined =>
  node.name === name ? node : node.children?.map(child => named(child, name)).find(Boolean);

const frame = 'game 0,0 750x<height>\n  ...\nc.dg=dg 0,0 50x50 tick\nc.cw=cw 0,0 50x50 cross\n';

test('a level becomes nodes with the names that the level runtime reads', async () => {
  const { root, mistakes, addresses } = await compile(
    `level Level-7 levelID -7 folder f9 levelJSON config/a AllTime 120 isOn true
use frame height 1000
  !1=ro 0,0 200x100 red panel  [sliced 20 20 10 10]
  box2..3 -50,10+100,5 40x40 bowl: {milk|oil}  [{hidden|angle 30}]
  same 0,0 40x40 bowl: oil
  wing1..5 -50,10+50,-30/3 40x40 chicken wing
  f5.arm=armSk 0,0 80x80 egg ~ bounce 1s loop
  8=3,4 0,0 40x40 onion
  pot 0,-100 200x150 pot
  soup in pot tomato soup
  lbl 0,0 100x40 "a, b" 30 #102030  [align left top, outline white 2]`,
    'level',
    { frame },
  );
  expect(mistakes).toEqual([]);
  expect(root.components).toEqual([
    { type: 'Level-7', levelID: -7, folder: 'f9', levelJSON: { json: 'config/a' }, AllTime: 120, isOn: true },
  ]);
  const [game, dg] = root.children!;
  expect(game.height).toBe(1000);
  expect(game.children!.map(c => c.name)).toEqual([
    '!1,20,20,10,10=ro',
    'box2',
    'box3',
    'box3=same',
    'wing1',
    ...[2, 3, 4, 5].map(n => `wing1=wing${n}`),
    'f5.arm=armSk',
    '8=3,4',
    'pot',
    'soup',
    'lbl',
  ]);
  expect(named(root, 'wing1=wing5')).toMatchObject({ y: -20 });
  expect(game.children![1]).toMatchObject({ x: -50, y: 10, active: false });
  expect(game.children![2]).toMatchObject({ x: 50, y: 15, angle: 30 });
  expect(named(root, 'f5.arm=armSk')!.components).toEqual([{ type: 'Skeleton', loop: true }]);
  expect(named(root, 'lbl')).toMatchObject({ color: 0x102030, components: [{ text: 'a, b', size: 30, align: 'left', valign: 'top' }] });
  expect(dg.name).toBe('dg');
  expect(addresses).toEqual(
    expect.arrayContaining(['image/f9/f9_1', 'image/f9/f9_box3', 'skeleton/f5/arm', 'image/f9/f9_8', 'image/common/dg']),
  );

  // the soup lies within its pot
  const [pot, soup] = ['pot', 'soup'].map(name => ({ x: 0, y: 0, ...named(root, name) }));
  expect(soup.width! / pot.width!).toBeGreaterThan(0.5);
  expect(Math.abs(soup.x - pot.x) + soup.width! / 2).toBeLessThan(pot.width! / 2);
  expect(Math.abs(soup.y - pot.y) + soup.height! / 2).toBeLessThan(pot.height! / 2);
});

test('what a skeleton carries is no node but a slot, which moves along', async () => {
  const { root, mistakes } = await compile(
    `level Level-7 levelID 7
use frame height 9
  !cart 0,0 200x100 otter ~ idle 1s loop
    oil 40,20 30x60 oil  [slot, hidden]
    milk -40,20 30x60 milk  [slot]
  box 0,0 20x20 egg
    salt 0,0 9x9 salt  [slot]`,
    'level',
    { frame },
  );
  expect([mistakes.length, mistakes[0], named(root, 'oil')]).toEqual([1, expect.stringContaining('can be a slot'), undefined]);
  const [{ look }] = readPrefab(join(folder, '7.prefab'), folder).root.children[0].children;
  const { json } = await makeSkeleton(look, 200, 100);
  const slots = JSON.parse(json).slots.slice(-2);
  expect(slots).toEqual([
    { name: 'oil', bone: 'body', attachment: 'oil', color: 'ffffff00' },
    { name: 'milk', bone: 'body', attachment: 'milk' },
  ]);
});

test('a thing that pours is there a second time, hidden, over its siblings; a line of a part waits for its value', async () => {
  const { root, mistakes } = await compile(
    `level Level-7 levelID 7
use frame height 9
  jar1..2 0,0+50,0 20x30 jar: {salt|sugar}  [hidden, pours {salt|sugar}Sk 7 -8]
  !pot 0,0 90x80 pot
  use lamp on switch`,
    'level',
    { frame, lamp: 'usual w 8\nlamp 0,0\n  <on?> 0,0 <w>x9\n  <off?> 0,0 8x8' },
  );
  expect(mistakes).toEqual([]);
  const [, , , lamp, ...pouring] = root.children![0].children!;
  expect(lamp.children).toMatchObject([{ name: 'switch', width: 8 }]);
  expect(pouring).toMatchObject([
    { name: expect.stringContaining('saltSk'), x: 7, y: -8, width: 20, active: false, components: [{ type: 'Skeleton' }] },
    { name: expect.stringContaining('sugarSk') },
  ]);
});

test('what stands below a row is in each of its nodes', async () => {
  const { root, mistakes } = await compile(
    `level Level-7 levelID 7
use frame height 9
  !box1..2 0,0+50,0 9x9 egg
    arrow 0,{5|6} 9x9 swipe arrow
    hit# 0,0 40x40
      a3..4 0,0 9x9 onion`,
    'level',
    { frame },
  );
  expect(mistakes).toEqual([]);
  const tell = ({ name, y = 0, children = [] }: NodeData): string => `${name.replace(/.*=/, '')} ${y} (${children.map(tell).join(', ')})`;
  expect(root.children![0].children!.map(tell)).toEqual([
    'box1 0 (arrow 5 (), hit1 0 (a3 0 (), a4 0 ()))',
    'box2 0 (arrow 6 (), hit2 0 (a3 0 (), a4 0 ()))',
  ]);
});

test('what lies in an important node must load first too', async () => {
  const { root } = await compile('game 0,0 9x9\n  !room 0,0\n    egg 0,0 9x9 egg  [hidden]\n    c.sz=hand 0,0 9x9 hand pointer');
  expect(named(root, 'room')!.children!.map(c => c.name)).toEqual(['!egg=egg', 'c.!sz=hand']);
});

test('screens name pictures that the engine loads, tip sheets those of the tips folder', async () => {
  const screen = await compile('root 300x200 [Home]\nok 0,0 90x40 green button  [button]\nui/close=x 0,0 40x40 close button', 'screen');
  expect(screen.root).toMatchObject({ width: 300, height: 200, components: [{ type: 'Home' }] });
  expect(screen.root.children!.map(c => c.components![0].picture)).toEqual(['7/ok', 'ui/close']);
  expect(screen.addresses).toEqual(['bundle/local/7/ok', 'bundle/local/ui/close']);
  expect((await compile('2 0,0 9x9 egg', 'tip')).addresses).toEqual(['tips/f7/f7.2']);
});

test.each([
  ['a 0,0 9x9 onoin', '7.prefab:3: no picture for "onoin"; did you mean "onion"?'],
  ['a 0,0 9x9 egg at night', 'night changes nothing in "egg at night"'],
  ['a 0,0 9x9 blue pond', 'the colour changes nothing in "blue pond"'],
  ['a 0,0 9x9 egg ~ bonce 1s', 'no motion "bonce"; did you mean "bounce"?'],
  ['a 0,0 9x9 egg ~ bounce', 'write "pour 0.9s"'],
  ['a 0,0 9x9 egg [hiden]', 'unknown flag "hiden"; did you mean "hidden"?'],
  ['a 0,0 9x9 egg [mirrored]', '"mirrored" belongs into the look'],
  ['a\n   b', '7.prefab:4: indented by 3 blanks'],
  ['a 0,0 9x9 egg [angle left]', '"left" is no number. Write "angle 20"'],
  ['a 0,0 egg', '"a" needs a size'],
  ['a 0, 0 9x9 egg', 'write the place as'],
  ['a in pot soup', 'must stand above it'],
  ['a=b 0,0 9x9', '"a" has no look'],
  ['a\n  a', 'a second "a" beside that of 7.prefab:3'],
  ['use fram', 'fram.prefab can\'t be used: there is none; did you mean "frame"?'],
  ['use frame height 9 heigth 8', 'it has no "heigth"; did you mean "height"?'],
  ['use thing what onoin', '7.prefab:3, by thing.prefab:1: no picture for "onoin"'],
  ['use frame', 'it needs "height"'],
])('says how to mend %j', async (line, message) => {
  const text = `level Level-7 levelID 7\nuse frame height 9\n  ${line}\n  !ok 0,0 9x9 egg`;
  const { mistakes } = await compile(text, 'level', { frame, thing: 'a 0,0 9x9 <what>' });
  expect(mistakes).toEqual([expect.stringContaining(message)]);
});

test('a level without important asset, marks or component is reported', async () => {
  const { mistakes } = await compile('game 0,0 9x9\n  a 0,0 9x9 egg');
  expect(mistakes.map(m => m.replace(/^.*?: /, '').split(/[,;]/)[0])).toEqual([
    'no level component',
    'the root needs a child "cw"',
    'the root needs a child "dg"',
    'no asset is important',
  ]);
});
