import { bundle, host } from '../engine/index.ts';

/** Seconds between two tries. */
const PAUSE = 2;

export const config = {
  /** A JSON file of the bundle "game". Waits for the network as long as it takes, so a waiting screen goes on by itself. */
  async get<T = unknown>(path: string): Promise<T> {
    for (;;) {
      try {
        return await bundle('game').json<T>(path);
      } catch (error) {
        host.failed(error);
        await host.wait(PAUSE);
      }
    }
  },
};
