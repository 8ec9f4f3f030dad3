/** The page behind `npm run look`: plays a level as fast as it can and hands its pictures to its server. */
import { machine } from '../../src/engine/index.ts';
import { playLevel } from '../../src/levelscript/common/playLevel.ts';
import { openScreen } from '../../src/view/Screen.ts';
import { copyOf, HintPainter, settle } from '../hints/draw.ts';
import { hintPages } from '../hints/pages.ts';
import { breathe } from '../play/breathe.ts';
import { Player } from '../play/Player.ts';
import { playStepped } from '../play/stepped.ts';

/** Seconds that the end of a level may take. */
const CLOSING = 30;
/** Pixels on a sheet, on which all can still be judged. */
const SCENE_WIDTH = 375;
const HINT_WIDTH = 300;
const FILM_WIDTH = 250;
/** Frames from one picture of a film to the next. */
const FILM_PACE = 36;

const wish = new URLSearchParams(location.search);
const canvas = document.querySelector('canvas')!;
const screen = await openScreen(canvas);
const { scene, view } = screen;
const { frame, during, errors, seconds } = playStepped(scene, machine.files, breathe);

const send = (path: string, body: Blob | string) => fetch(path, { method: 'POST', body });
const sendPicture = async (path: string, picture: HTMLCanvasElement) =>
  send(path, (await new Promise<Blob | null>(resolve => picture.toBlob(resolve)))!);

/** Takes pictures of what is seen. Where nothing has changed nothing is drawn, and the canvas may be empty. */
function camera(width: number): () => HTMLCanvasElement {
  let picture = copyOf(canvas, width);
  return () => {
    if (view.draw()) picture = copyOf(canvas, width);
    return picture;
  };
}

async function lookOnce(): Promise<void> {
  const player = new Player(scene, frame);
  const lines = (await playThrough()).split('\n');
  await player.play(lines.slice(0, Number(wish.get('after'))).join('\n'));
  await player.wait(Number(wish.get('wait')));
  view.draw();
  await sendPicture('picture', canvas);
}

/** A picture before each line of the play-through, in the middle of one that is repeated, and one of each hint page. */
async function lookAtAll(isOver: () => boolean): Promise<void> {
  const text = await playThrough();
  const painter = wish.has('hints') ? new HintPainter(canvas, screen, hintPages(text)) : undefined;
  let current = 0;
  let seen: HTMLCanvasElement[] = [];
  const shoot = camera(SCENE_WIDTH);
  const take = () => seen.push(shoot());
  const handOver = async (next: number) => {
    if (seen.length) await sendPicture(`line/${current}`, seen[seen.length >> 1]);
    seen = [];
    current = next;
  };
  const player = new Player(scene, frame, {
    before: async move => {
      if (move.line !== current) {
        await handOver(move.line);
        await settle(scene, frame);
      }
      take();
      await painter?.before(move, player, frame);
      // it has drawn in another size
      dispatchEvent(new Event('resize'));
    },
  });
  try {
    await player.play(text, isOver);
    await handOver(0);
    for (let second = 0; second < CLOSING; second++) {
      await player.wait(1);
      if (isOver()) break;
      take();
    }
    if (!isOver()) throw new Error('The play-through ends, but the level does not');
    const end = seen.slice(-1);
    await handOver(0);
    seen = end;
  } catch (error) {
    take();
    throw error;
  } finally {
    await handOver(0);
    for (const [key, picture] of painter?.pictures(player) ?? []) await sendPicture(`hint/${key}`, copyOf(picture, HINT_WIDTH));
  }
}

/** The whole play, also what happens between two moves. */
async function film(isOver: () => boolean): Promise<void> {
  let line = 1;
  let frames = 0;
  const shoot = camera(FILM_WIDTH);
  const filmed = async () => {
    await frame();
    if (++frames % FILM_PACE) return;
    await sendPicture(`film/${line}/${seconds().toFixed(1)}`, shoot());
  };
  const player = new Player(scene, filmed, {
    before: async move => {
      line = move.line;
    },
  });
  await player.play(await playThrough(), isOver);
  for (let second = 0; second < CLOSING && !isOver(); second++) await player.wait(1);
}

const playThrough = async () => (await fetch('moves')).text();

try {
  const play = await during(playLevel(scene, Number(wish.get('level'))));
  const isOver = () => play.outcome !== undefined;
  await (wish.has('film') ? film(isOver) : wish.has('all') ? lookAtAll(isOver) : lookOnce());
  if (errors.length) await send('errors', errors.join('\n'));
  await send('done', '');
} catch (error) {
  await send('failure', error instanceof Error ? error.message : String(error));
}
