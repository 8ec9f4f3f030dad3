/** Starts the game in a mini-game host, which has no page. */

import type { HostMachine } from '../view/hostMachine.ts';
import { openHostScreen } from '../view/hostScreen.ts';
import { run } from '../view/Screen.ts';
import { start } from './start.ts';

/** Global name of the host's API object, put in by the build. */
declare const HOST_API: string;

async function play(): Promise<void> {
  const screen = await openHostScreen((globalThis as unknown as Record<string, HostMachine>)[HOST_API]!);
  run(screen);
  await start(screen.scene, {
    framework: () => Promise.all([import('./framework.ts'), import('../framework/platforms/miniGames.ts')]),
    game: () => import('../game/index.ts'),
    levels: () => import('../levelscript/common/playLevel.ts'),
  });
}

void play();
