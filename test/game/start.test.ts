import { afterEach, expect, test, vi } from 'vitest';
import { fileAt } from '../../assets/source.ts';

afterEach(() => vi.unstubAllGlobals());
vi.spyOn(console, 'log').mockImplementation(() => {});

/** The start of the game with parts that only tell when they are asked for. */
async function open({ lost = 0, firstScreen = null as Promise<void> | null, restart = vi.fn() } = {}) {
  vi.resetModules();
  const engine = await import('../../src/engine/index.ts');
  const { start } = await import('../../src/page/start.ts');
  const { playStepped } = await import('../../tools/play/stepped.ts');
  const { Player } = await import('../../tools/play/Player.ts');
  const scene = new engine.Scene();
  const asked: string[] = [];
  const stepped = playStepped(
    scene,
    {
      text: async address => (await fileAt(address))!.toString(),
      image: async () => new engine.Texture(10, 10),
      sound: async () => ({ duration: 1, release() {} }),
    },
    () => new Promise(setImmediate),
  );
  // the start asks for it on its way, and the stepped clock doesn't wait for a busy machine
  await import('../../src/game/popups/Debug.ts');
  const tell = (what: string) => async () => void asked.push(what);
  const started = start(scene, {
    framework: async () => {
      asked.push('framework');
      if (lost-- > 0) throw new Error('offline');
    },
    game: async () => {
      asked.push('game');
      return { game: { start: tell('greeting'), showFirst: () => firstScreen ?? tell('first screen')() }, parking: {} } as never;
    },
    levels: async () => {
      asked.push('levels');
      return {} as never;
    },
    restart,
  });
  const player = new Player(scene, stepped.frame);
  await player.wait(1);
  return { ...stepped, started, asked, wait: (s: number) => player.wait(s), tap: (name: string) => player.play(`tap ${name}`) };
}

const ALL = ['framework', 'game', 'greeting', 'levels', 'first screen'];

test('the parts load in their order, then the loading screen goes', async () => {
  const { asked, scene, started, during, wait } = await open();
  await during(started);
  await wait(0.5);
  expect([asked, scene.root.children]).toEqual([ALL, []]);
});

test('without a network the player is told after the second try; it goes on at a tap, or by itself', async () => {
  const { asked, scene, started, during, tap, wait } = await open({ lost: 4 });
  const isTold = () => scene.root.find('Loading/Retry') !== null;
  expect([asked.length, isTold()]).toEqual([2, true]);
  await tap('Retry');
  expect([asked.length, isTold()]).toEqual([3, true]);
  await wait(3.5);
  expect([asked.length, isTold()]).toEqual([4, true]);
  await during(started);
  expect([asked.slice(4), isTold()]).toEqual([ALL, false]);
});

test('whatever never comes, the player hears of it and can start anew', async () => {
  const restart = vi.fn();
  const { scene, tap, wait } = await open({ firstScreen: new Promise(() => {}), restart });
  expect(scene.root.find('Loading/Retry')).toBe(null);
  await wait(10);
  await tap('Retry');
  expect(restart).toHaveBeenCalledOnce();
});

test('on some hosts nothing happens before the player agrees, once and for all', async () => {
  const exitMiniProgram = vi.fn();
  vi.stubGlobal('qq', { exitMiniProgram });
  const { asked, tap, wait, started, during } = await open();
  await tap('Privacy');
  await wait(0.2);
  await tap('BtnClose');
  await tap('BtnRefuse');
  expect([asked, exitMiniProgram.mock.calls.length]).toEqual([[], 1]);
  await tap('BtnAgree');
  await during(started);
  expect(asked).toEqual(ALL);
});
