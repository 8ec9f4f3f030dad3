import { vi } from 'vitest';
import type { Node, NodeData } from '../../src/engine/index.ts';
import { shippedFile } from '../../tools/ship/files.ts';

/** A level with one picture, which tests win and lose by hand. */
const levelOf = (id: string): NodeData => ({
  name: 'level',
  components: [{ type: 'TestLevel', levelID: -1, folder: id }],
  children: [{ name: 'game', children: [{ name: 'pot', components: [{ type: 'Sprite' }] }] }],
});

const line = (length: number) =>
  Array.from({ length }, (_, i) => ({ devid: 101 + i, name: `关${i + 1}`, des: '', pic: 'hot pot', time: 20, tipsPages: '[1,1]' }));

/** The whole game on a stepped clock, with its own screens and popups around levels that do nothing. `lost`: a file that never comes. */
export async function launch({ stored = new Map<string, string>(), levels = 12, now = Date.UTC(2030, 0, 1), lost = '' } = {}) {
  vi.resetModules();
  for (const name of ['levelNode', 'ZezuzLevelBaseCaches', 'ZezuzLevelBaseAssetsDef']) Reflect.deleteProperty(globalThis, name);
  const engine = await import('../../src/engine/index.ts');
  const { playStepped } = await import('../../tools/play/stepped.ts');
  const { Player } = await import('../../tools/play/Player.ts');
  const { ZezuzLevelBase } = await import('../../src/levelscript/common/ZezuzLevelBase.ts');
  const scripts = await import('../../src/levelscript/levels.ts');
  const { preloadLevel } = await import('../../src/levelscript/common/playLevel.ts');
  const framework = await import('../../src/framework/index.ts');
  const { game, parking } = await import('../../src/game/index.ts');

  class TestLevel extends ZezuzLevelBase {}
  engine.registerComponent('TestLevel', TestLevel);
  const lists: Record<string, unknown> = {
    'bundle/game/config/menu.json': line(levels),
    'bundle/game/config/place.json': [1, 2].map(i => ({ id: 200 + i, name: `题${i}`, tipsType: 1, time: 20 })),
    'bundle/game/config/order.json': line(levels).map(({ devid }, id) => ({ id, devid, coins: 50, hearts: 1 })),
  };
  const text = async (address: string) => {
    if (lost && address.endsWith(lost)) throw new Error('offline');
    if (address in lists) return JSON.stringify(lists[address]);
    const [, id] = /vorel_pav_level-(\d+)/.exec(address) ?? [];
    if (id) return JSON.stringify(levelOf(id));
    const file = await shippedFile(address);
    if (!file) throw new Error(`There is no ${address}`);
    return file.toString();
  };
  for (const id of [...line(levels).map(l => l.devid), 201, 202]) scripts.levels[id] = { name: `level ${id}`, load: async () => {} };

  const scene = new engine.Scene();
  const stepped = playStepped(
    scene,
    { text, image: async () => new engine.Texture(10, 10), sound: async () => ({ duration: 1, release() {} }) },
    () => new Promise(setImmediate),
  );
  const { machine } = engine;
  const start = machine.now();
  machine.now = (
    steppedNow => () =>
      now + steppedNow() - start
  )(machine.now);
  machine.storage = {
    getItem: key => stored.get(key) ?? null,
    setItem: (key, value) => void stored.set(key, value),
    removeItem: key => void stored.delete(key),
  };
  parking.make = preloadLevel;
  const player = new Player(scene, stepped.frame);
  await stepped.during(game.start().then(() => game.showFirst()));
  await player.wait(0.5);
  return {
    ...framework,
    ...stepped,
    engine,
    game,
    parking,
    stored,
    wait: (seconds: number) => player.wait(seconds),
    /** Taps buttons by name, one after the other. */
    tap: async (...buttons: string[]) => {
      await player.play(buttons.map(button => `tap ${button}`).join('\n'));
      await player.wait(0.5);
    },
    /** The level on the screen. */
    level: () => scene.root.find('Level/Area/content')!.children[0]?.need(TestLevel),
    /** What the player sees: names of the shown screen and popups. */
    seen: () => [scene.root.children[0].name, ...(scene.root.child('Node PopupContainer')?.children.map(popup => popup.name) ?? [])],
    clock: () => scene.root.find('Level/Strip/Clock/LblTime')!.need(engine.Label).text,
    /** Hearts, coins, levels won in order. */
    purse: () => [framework.user.get('heart'), framework.user.get('coin'), framework.user.get('levels')],
  };
}

export const shown = (root: Node, name: string): Node => [...root.all()].find(node => node.name === name && node.isShown)!;

/** A finger that taps twice, as fast as fingers are, and waits for nothing. */
export async function tapTwice({ scene, frame }: Awaited<ReturnType<typeof launch>>, button: string): Promise<void> {
  const { x, y } = shown(scene.root, button).worldPosition;
  for (const id of [1, 2]) {
    scene.touches.begin(id, x, y);
    await frame();
    scene.touches.end(id, x, y);
    await frame();
  }
}
