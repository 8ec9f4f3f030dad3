import { allPaths, fileAt, pictureSize } from '../../art/source.ts';
import { clock, type Host, host, Scene, SilentPlayer, type Sound, Texture } from '../../src/engine/index.ts';

const STEP = 1 / 60;
/** What all sounds last, in seconds; music is played in loops. */
const SOUND = 1;

export interface Headless {
  scene: Scene;
  /** Lets one frame pass, with all that follows from it. The clock stands while files are read. */
  frame(): Promise<void>;
  /** Seconds of play so far. */
  seconds(): number;
  /** What `host.failed` was told. */
  errors: unknown[];
}

/** Sets up the engine's host for play without a screen: a stepped clock, repeatable chance, silent sounds, and the game's own files. */
export function startHeadless(seed = 1): Headless {
  const scene = new Scene(),
    errors: unknown[] = [],
    stored = new Map<string, string>(),
    reading = new Set<Promise<unknown>>();
  let now = Date.UTC(2030, 0, 1),
    frames = 0;

  function read<T>(file: Promise<T>): Promise<T> {
    reading.add(file);
    const done = () => reading.delete(file);
    file.then(done, done);
    return file;
  }
  Object.assign(host, {
    now: () => now,
    random: seeded(seed),
    wait: seconds => new Promise(resolve => clock.after(seconds, resolve)),
    failed: error => errors.push(error),
    sound: new SilentPlayer(),
    files: {
      text: address => read(textAt(address)),
      image: address => read(textureAt(address)),
      sound: address => read(soundAt(address)),
    },
    storage: {
      getItem: key => stored.get(key) ?? null,
      setItem: (key, value) => void stored.set(key, value),
      removeItem: key => void stored.delete(key),
    },
  } satisfies Partial<Host>);

  return {
    scene,
    errors,
    seconds: () => frames * STEP,
    async frame() {
      frames++;
      now += STEP * 1000;
      scene.step(STEP);
      do await new Promise(setImmediate);
      while (reading.size);
    },
  };
}

const pathOf = (address: string) => address.replace(/^\//, '');

async function textAt(address: string): Promise<string> {
  return (await fileAt(pathOf(address)))?.toString() ?? missing(address);
}

async function textureAt(address: string): Promise<Texture> {
  const { width, height } = (await pictureSize(pathOf(address))) ?? missing(address);
  return new Texture(width, height);
}

let paths: Set<string> | undefined;
async function soundAt(address: string): Promise<Sound> {
  paths ??= new Set(allPaths());
  return paths.has(pathOf(address)) ? { duration: SOUND, release() {} } : missing(address);
}

function missing(address: string): never {
  throw new Error(`No prefab names ${address}`);
}

/** Chance that repeats with its seed. */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}
