/** Starts the game in the page. */
import type { Parts } from './start.ts';

const parts: Parts = {
  framework: () => import('./framework.ts'),
  game: () => import('../game/index.ts'),
  levels: () => import('../levelscript/common/levelHost.ts'),
};
// they are on their way while the screen opens; a failure counts later, when their turn comes
for (const part of Object.values(parts)) part().catch(() => {});

const [{ openScreen, run }, { start }] = await Promise.all([import('../view/Screen.ts'), import('./start.ts')]),
  screen = await openScreen(document.querySelector('canvas')!);
run(screen);
await start(screen.scene, parts);
performance.mark('playable');
