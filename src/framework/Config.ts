import { bundle, machine } from '../engine/index.ts';
import { tips } from './ui/Tips.ts';

/** Seconds between two tries. */
const PAUSE = 2;

export const config = {
  /** A JSON file of the bundle "game". Waits for the network as long as it takes, so a waiting screen goes on by itself. */
  async get<T = unknown>(path: string): Promise<T> {
    for (let tries = 1; ; tries++) {
      try {
        return await bundle('game').json<T>(path);
      } catch (error) {
        machine.failed(error);
        if (tries === 2) tips.show('网络异常，正在重试…');
        await machine.wait(PAUSE);
      }
    }
  },
};
