import { clock, type Files, type Machine, machine, type Scene, SilentPlayer } from '../../src/engine/index.ts';

const STEP = 1 / 60;

export interface Stepped {
  scene: Scene;
  /** Lets one frame pass, with all that follows from it. The clock stands while files are read. */
  frame(): Promise<void>;
  /** Lets frames pass until a piece of work is done. */
  during<T>(work: Promise<T>): Promise<T>;
  /** Seconds of play so far. */
  seconds(): number;
  /** What `machine.failed` was told. */
  errors: unknown[];
}

/**
 * Sets up the engine's host for play that doesn't wait for real time: a stepped clock, repeatable chance, silent sounds.
 * `breathe` lets everything else on the machine go on for a moment.
 */
export function playStepped(scene: Scene, files: Files, breathe: () => Promise<unknown>, seed = 1): Stepped {
  const errors: unknown[] = [];
  const stored = new Map<string, string>();
  const reading = new Set<Promise<unknown>>();
  let now = Date.UTC(2030, 0, 1);
  let frames = 0;

  function read<T>(file: Promise<T>): Promise<T> {
    reading.add(file);
    const done = () => reading.delete(file);
    file.then(done, done);
    return file;
  }
  Object.assign(machine, {
    now: () => now,
    random: seeded(seed),
    wait: seconds => new Promise(resolve => clock.after(seconds, resolve)),
    failed: error => errors.push(error),
    sound: new SilentPlayer(),
    files: {
      text: address => read(files.text(address)),
      image: address => read(files.image(address)),
      sound: address => read(files.sound(address)),
    },
    storage: {
      getItem: key => stored.get(key) ?? null,
      setItem: (key, value) => void stored.set(key, value),
      removeItem: key => void stored.delete(key),
    },
  } satisfies Partial<Machine>);

  const frame = async () => {
    frames++;
    now += STEP * 1000;
    scene.step(STEP);
    do await breathe();
    while (reading.size);
  };
  return {
    scene,
    errors,
    seconds: () => frames * STEP,
    frame,
    async during(work) {
      let isDone = false;
      const done = () => {
        isDone = true;
      };
      work.then(done, done);
      while (!isDone) await frame();
      return work;
    },
  };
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
