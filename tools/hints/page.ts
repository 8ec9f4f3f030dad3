/** The page that draws hint pictures: it plays a level and takes a picture before each move that a hint page tells of. */
import { machine } from '../../src/engine/index.ts';
import { playLevel } from '../../src/levelscript/common/playLevel.ts';
import { openScreen } from '../../src/view/Screen.ts';
import { breathe } from '../play/breathe.ts';
import { readMoves } from '../play/moves.ts';
import { Player } from '../play/Player.ts';
import { playStepped } from '../play/stepped.ts';
import { drawHint, settle } from './draw.ts';

/** Pictures as data addresses, by line of the play-through. */
async function paintHints(level: number, play: string, lines: number[]): Promise<Record<number, string>> {
  const canvas = document.querySelector('canvas')!,
    screen = await openScreen(canvas),
    { frame, during } = playStepped(screen.scene, machine.files, breathe),
    pictures: Record<number, string> = {},
    moves = readMoves(play);
  const player = new Player(screen.scene, frame, {
    before: async ({ line }) => {
      if (!lines.includes(line) || pictures[line]) return;
      await settle(screen.scene, frame);
      const shown = moves.filter(move => move.line === line);
      pictures[line] = drawHint(canvas, screen, player, shown).toDataURL();
    },
  });
  await during(playLevel(screen.scene, level));
  await player.play(play, () => lines.every(line => pictures[line]));
  return pictures;
}

Object.assign(globalThis, { paintHints });
