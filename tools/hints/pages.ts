/** Hint pages come from the play-throughs: one for each line, in blocks that an empty line parts. */
import { explained, type Move, readMoves } from '../play/moves.ts';

export interface HintPage {
  /** Block and page, both counted from 1: "2_3". */
  key: string;
  text: string;
  /** Of the play-through: the line whose first move the picture shows. */
  line: number;
}

/** Pages that a block has room for. */
const MOST = 8;

export function hintPages(play: string): HintPage[] {
  const lines = play.split('\n'),
    blocks: Move[][] = [];
  let last = 0;
  for (const move of readMoves(play)) {
    if ((!explained[move.verb] && !move.remark) || move.line === last) continue;
    if (!blocks.length || lines.slice(last, move.line).some(line => !line.trim())) blocks.push([]);
    blocks.at(-1)!.push(move);
    last = move.line;
  }
  return blocks.flatMap((moves, block) => {
    // a line without a remark goes with the one before it, unless nobody has written any
    const steps = moves.some(move => move.remark) ? moves.filter((move, i) => !i || move.remark) : moves,
      // where there are too many, neighbours share a page
      each = Math.ceil(steps.length / MOST);
    return Array.from({ length: Math.ceil(steps.length / each) }, (_, page) => {
      const shared = steps.slice(page * each, (page + 1) * each),
        texts = shared.map(move => move.remark || explained[move.verb]!.says);
      return { key: `${block + 1}_${page + 1}`, text: [...new Set(texts)].join('，'), line: shared[0].line };
    });
  });
}
