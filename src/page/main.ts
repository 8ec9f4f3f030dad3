/** Starts the game in the page. */
import { openScreen, run } from '../view/Screen.ts';
import { loadFramework } from './framework.ts';
import { start } from './start.ts';

const screen = await openScreen(document.querySelector('canvas')!);
run(screen);
await start(screen.scene, {
  framework: loadFramework,
  game: () => import('../game/index.ts'),
  levels: () => import('../levelscript/common/levelHost.ts'),
});
