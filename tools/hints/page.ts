/** The page that draws hint pictures: it plays a level until all of them are there. */
import { machine } from '../../src/engine/index.ts';
import { playLevel } from '../../src/levelscript/common/playLevel.ts';
import { openScreen } from '../../src/view/Screen.ts';
import { breathe } from '../play/breathe.ts';
import { Player } from '../play/Player.ts';
import { playStepped } from '../play/stepped.ts';
import { HintPainter } from './draw.ts';
import { hintPages } from './pages.ts';

/** Pictures as data addresses, by the keys of their pages. */
async function paintHints(level: number, play: string): Promise<Record<string, string>> {
  const canvas = document.querySelector('canvas')!;
  const screen = await openScreen(canvas);
  const { frame, during } = playStepped(screen.scene, machine.files, breathe);
  const painter = new HintPainter(canvas, screen, hintPages(play));
  const player = new Player(screen.scene, frame, { before: move => painter.before(move, player, frame) });
  await during(playLevel(screen.scene, level));
  await player.play(play, () => painter.isDone);
  return Object.fromEntries([...painter.pictures(player)].map(([key, picture]) => [key, picture.toDataURL()]));
}

Object.assign(globalThis, { paintHints });
