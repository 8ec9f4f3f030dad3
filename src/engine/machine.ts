import type { Files } from './assets/Files.ts';
import type { EditBox } from './components/EditBox.ts';
import type { SoundPlayer } from './sound.ts';

export interface KeyValueStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

export interface HttpRequest {
  method: 'GET' | 'POST';
  url: string;
  headers?: Record<string, string>;
  body?: string;
}
export interface HttpAnswer {
  status: number;
  text: string;
}

/** What the engine needs of the machine it runs on. Tests pass in their own time, chance, sound, files and storage. */
export interface Machine {
  /** Wall-clock time in milliseconds since 1970. */
  now(): number;
  /** At least 0, below 1. */
  random(): number;
  /** Keeps its promise after so many seconds of real time, also while the scene stands still. */
  wait(seconds: number): Promise<void>;
  /** Rejects when there was no answer at all. */
  request(request: HttpRequest): Promise<HttpAnswer>;
  /** Gets the errors of timers and frame steps, so that one broken piece doesn't stop the rest of the game. */
  failed(error: unknown): void;
  /**
   * Opens a keyboard for a text box that was tapped. It tells the box each new text with `write` and the end with `finish`; the
   * box's node hears 'done' when it is over, from either side.
   */
  edit(box: EditBox): void;
  /**
   * Starts the whole game anew, which may help where a part of it can't be loaded. Only pages can, and only while the server answers;
   * then `leaving` is called first.
   */
  restart?(leaving?: () => void): Promise<void>;
  sound: SoundPlayer;
  files: Files;
  storage: KeyValueStore;
}

/** The machine in use. Set its fields before the first scene starts. */
export const machine = {
  now: () => Date.now(),
  random: () => Math.random(),
  wait: (seconds: number) => new Promise(resolve => setTimeout(resolve, seconds * 1000)),
  failed: (error: unknown) => console.error('[engine]', error),
  edit: (_box: EditBox) => {},
} as Machine;

let latest = 0;
let passed = 0;

/** Milliseconds for measuring how long something takes: they go on also when the machine's clock is set back. */
export function steadyNow(): number {
  const now = machine.now();
  passed += Math.max(0, now - latest);
  latest = now;
  return passed;
}

/** What the view tells on the global event target: the app comes back to the foreground, or leaves it. */
export const AppEvent = { Show: 'appShow', Hide: 'appHide' } as const;

export function guarded<T>(action: () => T): T | undefined {
  try {
    return action();
  } catch (error) {
    machine.failed(error);
    return undefined;
  }
}
