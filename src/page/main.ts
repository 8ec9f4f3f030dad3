/** Starts the game in the page. */
import { restart } from './restart.ts';
import type { Parts } from './start.ts';

/** Seconds after which the player is told that the network is slow. */
const PATIENCE = 10;

/** Put in by the build; empty while developing. */
declare const EDITION: string;

/** All that the first screen shows, in two files. */
const firstFiles = EDITION && `bundle/start/${hasPlayed() ? 'back' : 'new'}`;

const parts: Parts = {
  framework: () => import('./framework.ts'),
  game: () => import('../game/index.ts'),
  levels: () => import('../levelscript/common/playLevel.ts'),
  firstFiles,
  restart,
};
// they come while the largest script gets going, and not before: the line is the narrowest place
document.querySelector('link[rel=modulepreload][href*=Screen]')?.addEventListener('load', () => {
  for (const ending of ['.json', '.bin']) ask(`${EDITION}/${firstFiles}${ending}`);
});
// they are on their way while the screen opens; a failure counts later, when their turn comes
for (const part of [parts.framework, parts.game, parts.levels]) part().catch(() => {});

void play();

async function play(): Promise<void> {
  const [{ openScreen, run }, { start }] = await loadScreen();
  const screen = await openScreen(document.querySelector('canvas')!);
  run(screen);
  // the first question is which host this is
  if (import.meta.env.DEV) await import('./simulatedHost.ts');
  await start(screen.scene, parts);
  performance.mark('playable');
  document.querySelector('img')?.remove();
}

/** Before these have come nothing can be drawn, so the page itself tells when the network is down. It goes on by itself, where the browser lets it. */
async function loadScreen() {
  const note = document.createElement('p');
  const tell = () => document.body.append(note);
  const slow = setTimeout(tell, PATIENCE * 1000);
  note.textContent = '网络异常，点击重试';
  note.onclick = () => restart();
  for (;;) {
    try {
      const screen = await Promise.all([import('../view/Screen.ts'), import('./start.ts')]);
      clearTimeout(slow);
      note.remove();
      return screen;
    } catch (error) {
      console.error(error);
      tell();
      await new Promise(again => setTimeout(again, 2000));
    }
  }
}

function hasPlayed(): boolean {
  try {
    return Boolean(localStorage.user_isFirst);
  } catch {
    return false;
  }
}

/** Whoever fetches the file later finds it on its way. */
function ask(href: string): void {
  document.head.append(Object.assign(document.createElement('link'), { rel: 'preload', as: 'fetch', crossOrigin: '', href }));
}
