import { vi } from 'vitest';
import { Backend } from '../../tools/simulated/Backend.ts';

/**
 * A phone that outlives the game: storage, network, clock. `launch` starts the game anew, as after a closed app. Time is vitest's
 * fake time.
 */
export class Device {
  readonly stored = new Map<string, string>();
  /** What storing throws, as when it is full or forbidden. */
  storageError: Error | null = null;
  /** Seconds that the back-end needs for each answer. */
  delay = 0;
  readonly log: string[] = [];

  /** Several phones may share a back-end. */
  constructor(
    now = '2024-03-05T20:00:00',
    readonly backend = new Backend('secret'),
  ) {
    vi.useFakeTimers({ now: new Date(now) });
    for (const channel of ['log', 'warn', 'error'] as const) {
      vi.spyOn(console, channel).mockImplementation((...line) => void this.log.push(line.join(' ')));
    }
  }

  async launch() {
    vi.resetModules();
    // it comes with the first copy, and fake time wouldn't wait for it
    await import('lz-string');
    for (const name of ['openid', 'analytics']) Reflect.deleteProperty(globalThis, name);
    const engine = await import('../../src/engine/index.ts');
    Object.assign(engine.machine, {
      sound: new engine.SilentPlayer(),
      files: { sound: async () => ({ duration: 1, release() {} }) },
      storage: {
        getItem: (key: string) => this.stored.get(key) ?? null,
        setItem: (key: string, value: string) => {
          if (this.storageError) throw this.storageError;
          this.stored.set(key, value);
        },
        removeItem: (key: string) => void this.stored.delete(key),
      },
      request: async ({ method, url, body = '' }: import('../../src/engine/index.ts').HttpRequest) => {
        const answer = this.backend.answer(method, url, body) ?? new Promise(() => {});
        if (this.delay) await engine.machine.wait(this.delay);
        return answer;
      },
    });
    const scene = new engine.Scene();
    await import('../../src/framework/platforms/miniGames.ts');
    const game = { ...(await import('../../src/framework/index.ts')), ...(await import('../../src/game/economy.ts')) };
    Object.assign(game.settings, {
      gameRoot: 'https://game/',
      dataRoot: 'https://data/',
      rankRoot: 'https://rank/',
      reportRoot: 'https://report/',
      signingSecret: 'secret',
      reportSecret: 'secret',
    });
    return { ...game, engine, scene };
  }
}

/** Lets what waits for answers go on, without time passing. */
export const settle = () => vi.advanceTimersByTimeAsync(0);

export const toasts = (scene: import('../../src/engine/index.ts').Scene): string[] =>
  scene.root.children.filter(n => n.name === 'Tips').map(n => (n.children[0].components[0] as unknown as { text: string }).text);
