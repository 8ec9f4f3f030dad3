/** Hint pages come from the play-throughs: one for each line with a remark, in blocks that an empty line parts. */
import { explained, type Move, readMoves } from '../play/moves.ts';

export interface HintPage {
  /** Block and page, both counted from 1: "2_3". */
  key: string;
  text: string;
  /** What its picture shows. */
  moves: Move[];
}

/** Pages that a block has room for. */
const MOST = 8;

export function hintPages(play: string): HintPage[] {
  return blocksOf(play).flatMap((lines, block) => {
    // a line without a remark goes with the one before it, unless nobody has written any
    const isSilent = !lines.some(([move]) => move.remark),
      steps: Move[][][] = [];
    for (const line of lines) {
      if (!steps.length || isSilent || line[0].remark) steps.push([line]);
      else steps.at(-1)!.push(line);
    }
    // where there are too many, neighbours share a page
    const each = Math.ceil(steps.length / MOST);
    return Array.from({ length: Math.ceil(steps.length / each) }, (_, page) => {
      const shared = steps.slice(page * each, (page + 1) * each),
        texts = shared.map(([[move]]) => move.remark || explained[move.verb]!.says);
      return { key: `${block + 1}_${page + 1}`, text: [...new Set(texts)].join('；'), moves: shown(shared.flat(2)) };
    });
  });
}

/** The moves of each line, by block. */
function blocksOf(play: string): Move[][][] {
  const lines = play.split('\n'),
    blocks: Move[][][] = [];
  let last = 0;
  for (const move of readMoves(play)) {
    if (!explained[move.verb] && !move.remark) continue;
    if (move.line === last) blocks.at(-1)!.at(-1)!.push(move);
    else {
      if (!blocks.length || lines.slice(last, move.line).some(line => !line.trim())) blocks.push([]);
      blocks.at(-1)!.push([move]);
    }
    last = move.line;
  }
  return blocks;
}

/** Where there is something to do, a wait shows nothing new. */
function shown(moves: Move[]): Move[] {
  const made = moves.filter(({ verb }) => explained[verb]);
  return made.length ? made : moves;
}
