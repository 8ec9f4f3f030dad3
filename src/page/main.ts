/** Starts the game in the page. */
import type { Parts } from './start.ts';

const parts: Parts = {
  framework: () => import('./framework.ts'),
  game: () => import('../game/index.ts'),
  levels: () => import('../levelscript/common/levelHost.ts'),
};
// they are on their way while the screen opens; a failure counts later, when their turn comes
for (const part of Object.values(parts)) part().catch(() => {});

const [{ openScreen, run }, { start }] = await loadScreen(),
  screen = await openScreen(document.querySelector('canvas')!);
run(screen);
await start(screen.scene, parts);
performance.mark('playable');

/** Before these have come nothing can be drawn, so the page itself tells when the network is down. It goes on by itself. */
async function loadScreen() {
  const note = document.createElement('p');
  note.textContent = '网络异常，正在重试…';
  for (;;) {
    try {
      const screen = await Promise.all([import('../view/Screen.ts'), import('./start.ts')]);
      note.remove();
      return screen;
    } catch (error) {
      console.error(error);
      document.body.append(note);
      await new Promise(again => setTimeout(again, 2000));
    }
  }
}
