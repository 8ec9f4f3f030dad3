import { afterEach, beforeEach, expect, test } from 'vitest';
import {
  type ComponentData,
  clock,
  events,
  instantiate,
  machine,
  Node,
  type NodeData,
  registerComponent,
  Scene,
  SilentPlayer,
  type Sound,
  Sprite,
  Texture,
  Unreachable,
} from '../../src/engine/index.ts';
import { GameEvent } from '../../src/levelEvents.ts';
import { LevelEvent } from '../../src/levelscript/common/LevelConstant.ts';
import { ZezuzLevelBase } from '../../src/levelscript/common/ZezuzLevelBase.ts';

/** Each test has a folder of its own on the server. */
let folder = 'f0';
/** What the server was asked for, without root and folder. */
let asked: string[] = [];
let alive = 0;
let scene: Scene;
let content: Node;
let log: string[] = [];
let errors: string[] = [];

const asset = <T extends object>(fields: T): T & { release(): void } => {
  alive++;
  return { ...fields, release: () => void alive-- };
};
const later = (seconds: number) => new Promise<void>(resolve => clock.after(seconds, resolve));

afterEach(() => scene.destroy());
beforeEach(() => {
  folder += '0';
  asked = [];
  log = [];
  errors = [];
  scene = new Scene();
  content = new Node('content');
  scene.root.addChild(content);
  globalThis.ZezuzLevelBaseCaches!.clear();
  globalThis.ZezuzLevelBaseAssetsDef!.clear();
  alive = 0;
  const ask = (address: string) => void asked.push(address.replace(/^.*\/(?:f0+_)?/, ''));
  Object.assign(machine, {
    wait: later,
    failed: (error: Error) => errors.push(error.message),
    sound: new SilentPlayer(),
    files: {
      text: async () => '',
      async image(address: string) {
        ask(address);
        await later(0.1);
        return new Texture(10, 10, null, asset({}).release);
      },
      async sound(address: string): Promise<Sound> {
        ask(address);
        await later(0.1);
        return asset({ duration: 1 });
      },
    },
  } satisfies Partial<typeof machine>);
});

async function play(seconds: number): Promise<void> {
  for (let i = 0; i < seconds * 60; i++) {
    scene.step(1 / 60);
    await new Promise(setImmediate);
  }
}

class Logs extends ZezuzLevelBase {}
const hooks = [
  'Initial',
  'Load',
  'Enable',
  'Start',
  'ImportantReady',
  'AssetsAssigned',
  'AllAssetsLoaded',
  'AssetsReady',
  'Disable',
  'Destroy',
];
for (const hook of hooks) {
  Object.assign(Logs.prototype, {
    [`onLevel${hook}`]: () => {
      log.push(hook);
    },
  });
}
registerComponent('Logs', Logs);

const picture = (name: string): NodeData => ({ name, components: [{ type: 'Sprite' }] });

function level(names: string[], properties: Partial<ZezuzLevelBase> = {}): ZezuzLevelBase {
  const component: ComponentData = { type: 'Logs', folder, levelID: 1, ...properties };
  const game: NodeData = { name: 'game', children: names.map(picture) };
  return instantiate({ name: 'level', components: [component], children: [game, { name: 'cw' }, { name: 'dg' }] }).need(ZezuzLevelBase);
}

function open(...args: Parameters<typeof level>): ZezuzLevelBase {
  const opened = level(...args);
  content.addChild(opened.node);
  return opened;
}

test('a parked level loads its art, and begins in order when the host shows it', async () => {
  const parked = level(['!1=bg', '2']);
  scene.root.addChild(parked.node);
  parked.level_makingStep = 3;
  expect(await parked.playClickSound()).toBe(-1);
  await play(0.5);
  expect(log.splice(0)).toEqual(['Initial', 'Load']);
  expect([parked.isReady, parked.dict.bg.get(Sprite)?.frame?.texture.width, globalThis.level_makingStep]).toEqual([true, 10, undefined]);

  content.addChild(parked.node);
  parked.node.active = true;
  await play(1 / 60);
  globalThis.levelReadyHandle!();
  const ready = ['ImportantReady', 'AssetsAssigned', 'AllAssetsLoaded', 'AssetsReady'];
  expect(log.splice(0)).toEqual(['Enable', 'Start', ...ready]);
  expect([globalThis.level_makingStep, globalThis.levelReadyHandle]).toEqual([3, undefined]);
  parked.node.destroy();
  expect(globalThis.level_makingStep).toBe(undefined);
  expect(log).toEqual(['Disable', 'Destroy']);
});

test('a level from elsewhere that leaves its start to the host begins once, and none that waits beside it', async () => {
  class Leaves extends ZezuzLevelBase {
    override onLevelAssetsReady(): void {
      globalThis.levelReadyHandle = () => void log.push(`own start, shown: ${this.node.active}`);
    }
  }
  const shown = new Node('level').add(Leaves);
  scene.root.addChild(shown.node);
  await play(0.1);
  const next = level([]);
  scene.root.addChild(next.node);
  await play(0.1);
  content.addChild(shown.node);
  log = [];
  shown.startPlay();
  expect([log, next.node.active]).toEqual([['own start, shown: true'], false]);
});

test('nodes are found by label, the deepest and earliest first, also in front of the marks', () => {
  const one = level(['a=ro=x', 'b=ro', '$c=no', '3']);
  const { dict } = one;
  one.node.addChild(instantiate({ name: 'front', children: [{ name: '3' }, { name: 'curtain' }] }));
  content.addChild(one.node);
  expect(Object.keys(dict).sort()).toEqual(['3', 'curtain', 'front', 'game', 'ro']);
  expect([dict.ro.name, dict.game.children[0]]).toEqual(['ro', dict.ro]);
});

test('important pictures come alone, then twenty at a time', async () => {
  const many = Array.from({ length: 30 }, (_, i) => String(i));
  open(['?x', ...many, '?7=second', '!7=first']);
  expect(asked).toEqual(['7.png']);
  await play(0.12);
  expect(asked).toHaveLength(21);
  expect(asked[1]).toBe('x.png');
  await play(0.12);
  expect(log).not.toContain('AssetsReady');
  await play(0.12);
  expect([asked.length, log.filter(hook => hook === 'AssetsReady').length]).toEqual([31, 1]);
});

test.each([
  ['with no pictures', [], true],
  ['with art that it does not wait for', ['1', '2', '3'], false],
])('a level %s begins at once, and once', async (_, names, preloadAsset) => {
  open(names, { preloadAsset });
  await play(1 / 30);
  expect(log).toContain('AssetsReady');
  await play(1);
  expect(log.filter(hook => hook === 'AssetsReady')).toHaveLength(1);
});

test.each([true, false])('art can wait to appear all together (the level waits for it: %s)', async preloadAsset => {
  class Together extends ZezuzLevelBase {
    override onLevelInitial(): void {
      this.setAssetAssignMode(2);
    }
  }
  const root = new Node('level');
  root.addChild(instantiate({ name: 'game', children: [picture('!1=a'), picture('2=b')] }));
  content.addChild(root);
  const { dict } = root.add(Together, { folder, preloadAsset });
  const shown = () => [dict.a, dict.b].map(node => node.get(Sprite)!.frame !== null);
  await play(0.15);
  expect(shown()).toEqual([false, false]);
  await play(0.15);
  expect(shown()).toEqual([true, true]);
});

test('levels and nodes that ask for the same picture share one download', async () => {
  const [a, b] = [open(['7', '7=a', '7=b']), open(['7'])];
  await play(0.2);
  expect([asked, alive]).toEqual([['7.png'], 1]);
  expect([a.dict.b, b.dict[7]].map(node => node.get(Sprite)?.frame?.texture.isValid)).toEqual([true, true]);
});

test('a picture out of an atlas, with the borders that its name gives', async () => {
  const frame = '<key>frame</key><string>{{2,4},{30,20}}</string><key>rotated</key><true/><key>sourceSize</key><string>{34,20}</string>';
  const list = `<plist><dict><key>metadata</key><dict><key>format</key><integer>2</integer></dict>
    <key>frames</key><dict><key>${folder}_star.png</key><dict><key>aliases</key><array/><key>note</key><string/>
    <key>frame</key><string>{{0,0},{5,5}}</string><key>triangles</key><string>0 1 2</string>
    <key>vertices</key><string>0 0 5 0 0 5</string><key>verticesUV</key><string>1 1 6 1 1 6</string></dict><key>${folder}_leaf.png</key><dict>${frame}<key>offset</key><string>{1,-2}</string></dict></dict></dict></plist>`;
  machine.files.text = async () => list;
  // a page loads this with the first such list, which takes longer than a play here
  await import('../../src/levelscript/common/promised/spriteAtlas.ts');
  const { dict } = open(['5#leaf=leaf', '5#star=star', '5#no=none', '6,7,,9=box']);
  await play(0.5);
  expect(dict.leaf.get(Sprite)!.frame).toMatchObject({
    region: { x: 2, y: 4, width: 30, height: 20 },
    turned: 270,
    untrimmed: { width: 34, height: 20 },
    offset: { x: 1, y: -2 },
  });
  const mesh = { triangles: [0, 1, 2], vertices: [0, 0, 5, 0, 0, 5], places: [1, 1, 6, 1, 1, 6] };
  expect(dict.star.get(Sprite)!.frame!.mesh).toEqual(mesh);
  expect([dict.none.get(Sprite)!.frame, dict.box.get(Sprite)!.frame!.insets]).toEqual([null, [7, 0, 9, 0]]);
});

test('a picture that the server lacks is asked for once under each ending, without a pause', async () => {
  machine.files.image = async address => {
    asked.push(address.replace(/^.*_/, ''));
    if (address.endsWith('.png')) throw new Error(address);
    return new Texture(10, 10);
  };
  const { dict } = open(['7']);
  await play(1 / 30);
  expect([asked, dict[7].get(Sprite)!.frame !== null]).toEqual([['7.png', '7.jpg'], true]);
});

test('a picture that comes late appears on the copies that were made meanwhile too', async () => {
  machine.files.image = address => later(address.includes('first') ? 0.1 : 12).then(() => new Texture(1, 1));
  const { dict, node } = open(['!first', '7=card']);
  await play(8.1);
  const copy = dict.card.clone();
  const [again, other] = [copy.clone(), copy.clone()];
  const own = { texture: new Texture(2, 2) };
  other.need(Sprite).frame = own;
  for (const one of [copy, again, other]) node.addChild(one);
  await play(5);
  expect([copy, again, other].map(one => one.need(Sprite).frame?.texture.width)).toEqual([1, 1, 2]);
  expect(errors.splice(0)).toHaveLength(1);
});

const late = /it is late/;
test.each<[string, (attempt: number) => Promise<Texture>, appears: boolean, told: RegExp | null]>([
  ['is missing', () => Promise.reject(new Error('404')), false, /404/],
  ['comes at the third try', async n => (n < 3 ? Promise.reject(new Unreachable('503')) : new Texture(1, 1)), true, null],
  ['is slow', () => later(12).then(() => new Texture(1, 1)), true, late],
  ['never answers', () => new Promise(() => {}), false, late],
])('the level goes on when a picture %s', async (_, image, appears, told) => {
  let attempt = 0;
  machine.files.image = async address => (address.includes('first') ? new Texture(1, 1) : image(++attempt));
  const { dict } = open(['!first', 'it']);
  await play(8.2);
  expect(log).toContain('AssetsReady');
  await play(5);
  expect(dict.it.get(Sprite)!.frame !== null).toBe(appears);
  expect(errors).toEqual(told ? [expect.stringMatching(told)] : []);
});

test.each([[['!1', '2']], [['1', '2']]])(
  'without a network the first scene of %s is waited for, and asked for until it comes',
  async names => {
    const { image } = machine.files;
    // it is back for a moment between two tries
    machine.files.image = address => Promise.reject(address.endsWith('.png') ? new Unreachable('offline') : new Error('404'));
    const waiting = open(names);
    await play(20);
    expect(waiting.isReady).toBe(false);
    machine.files.image = image;
    await play(10);
    expect([waiting.isReady, alive]).toEqual([true, 2]);
    // whoever leaves meanwhile leaves nothing behind
    const left = open(['3']);
    left._releaseAllCache();
    left.node.destroy();
    await play(1);
    expect([asked.includes('3.png'), alive]).toEqual([true, 2]);
  },
);

test('a sound that is stopped while it loads never plays, and a missing one is forgotten', async () => {
  const one = open([]);
  const stopped = one.playLevelSound('pop', true);
  one.stopLevelSound('pop');
  const played = one.playRemoteSound('audio/common/click.mp3');
  await play(0.2);
  expect([await stopped, await played, asked]).toEqual([-1, 0, ['pop.mp3', 'click.mp3']]);

  machine.files.sound = () => Promise.reject(new Error('404'));
  expect(await one.playLevelSound('gone')).toBe(-1);
  // what is still under way in a hidden level, or when the player left
  one.node.active = false;
  expect(await one.playClickSound()).toBe(-1);
  one.node.active = true;
  const left = one.playLevelSound('pop');
  one.node.destroy();
  expect([await left, await one.playClickSound()]).toEqual([-1, -1]);
});

test('own sounds are loaded ahead; what repeats rests while a card lies over the play, and stays silent when effects were switched off there', async () => {
  const one = open([]);
  const volumes: number[] = [];
  one.soundNames = ['cry', 'pop'];
  machine.sound.setVolume = (_, volume) => void volumes.push(volume);
  await play(0.2);
  void one.playLevelSound('cry', true, 0.5);
  void one.playLevelSound('pop');
  await play(0.1);
  for (const isOff of [false, true]) {
    events.emit(GameEvent.QERM_PAUSE_GAME);
    globalThis.isEffectMute = isOff;
    events.emit(GameEvent.QERM_RESUME_GAME);
  }
  globalThis.isEffectMute = false;
  expect([asked, volumes]).toEqual([
    ['cry.mp3', 'pop.mp3'],
    [0, 0.5, 0, 0],
  ]);
});

test('small marks mean nothing, big ones end the play, and the first ending counts', async () => {
  const endings: string[] = [];
  const [won, lost] = [open([]), open([])];
  for (const event of [LevelEvent.levelWinEvent, LevelEvent.levelErrorEvent]) events.on(event, () => endings.push(event), endings);
  void won.playErrorOnce();
  void won.playRightOnce();
  await play(2);
  expect(endings).toEqual([]);
  for (let i = 0; i < 2; i++) {
    void won.playRight({ x: 30, y: 40 });
    void won.playError();
  }
  await play(1.5);
  expect([endings.length, won.dgNode!.position, won.dgNode!.scale]).toEqual([0, { x: 30, y: 40 }, 1]);
  await play(0.2);
  expect(endings.splice(0)).toEqual([LevelEvent.levelWinEvent]);
  void lost.playError();
  void lost.playRight();
  await play(3);
  expect(endings).toEqual([LevelEvent.levelErrorEvent]);
  events.offOwner(endings);
});

test('fifty levels leave no more in memory than a few', async () => {
  const sizes: number[] = [];
  for (let levelID = 1; levelID <= 50; levelID++) {
    const one = open(['common', ...[1, 2, 3].map(i => `f${levelID}.${i}`)], { levelID });
    void one.playLevelSound(`hum${levelID}`);
    await play(0.2);
    sizes.push(alive);
    one.node.destroy();
  }
  expect(Math.max(...sizes)).toBeLessThanOrEqual(30);
  expect(sizes.slice(44)).toEqual(sizes.slice(38, 44));
  const last = open(['common']);
  last._releaseAllCache();
  expect([alive, globalThis.ZezuzLevelBaseCaches!.size]).toEqual([0, 0]);
});
