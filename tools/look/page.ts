/** The page behind `npm run look`: plays a level as fast as it can to the wanted moment and hands the picture to its server. */
import { host } from '../../src/engine/index.ts';
import { playLevel } from '../../src/levelscript/common/levelHost.ts';
import { openScreen } from '../../src/view/Screen.ts';
import { breathe } from '../play/breathe.ts';
import { Player } from '../play/Player.ts';
import { playStepped } from '../play/stepped.ts';

const wish = new URLSearchParams(location.search);

async function look(): Promise<{ picture: Blob; errors: unknown[] }> {
  const canvas = document.querySelector('canvas')!,
    { scene, view } = await openScreen(canvas),
    { frame, during, errors } = playStepped(scene, host.files, breathe);
  await during(playLevel(scene, Number(wish.get('level'))));
  const player = new Player(scene, frame),
    moves = Number(wish.get('after'));
  if (moves) await player.play(await (await fetch('moves')).text(), undefined, moves);
  await player.wait(Number(wish.get('wait')));
  view.draw();
  const picture = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve));
  return { picture: picture!, errors };
}

const send = (path: string, body: Blob | string) => fetch(path, { method: 'POST', body });
try {
  const { picture, errors } = await look();
  if (errors.length) await send('errors', errors.join('\n'));
  await send('picture', picture);
} catch (error) {
  await send('failure', error instanceof Error ? (error.stack ?? error.message) : String(error));
}
