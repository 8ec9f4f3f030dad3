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
    const isSilent = !lines.some(([move]) => move.remark);
    const steps: Move[][][] = [];
    for (const line of lines) {
      if (!steps.length || isSilent || line[0].remark) steps.push([line]);
      else steps.at(-1)!.push(line);
    }
    // where there are too many, neighbours share a page
    const each = Math.ceil(steps.length / MOST);
    return Array.from({ length: Math.ceil(steps.length / each) }, (_, page) => {
      const shared = steps.slice(page * each, (page + 1) * each);
      const texts = shared.map(([[move]]) => move.remark || explained[move.verb]!.says);
      return { key: `${block + 1}_${page + 1}`, text: [...new Set(texts)].join('；'), moves: shown(shared.flatMap(firstRound).flat()) };
    });
  });
}

/** The moves of each line, by block. */
function blocksOf(play: string): Move[][][] {
  const lines = play.split('\n');
  const blocks: Move[][][] = [];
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

/** Uses of a tool that are shown where each has a goal of its own. */
const FEW = 3;

/** What is done again and again is shown once; the text tells how often. In a round, things may differ by their number. */
function firstRound(lines: Move[][]): Move[][] {
  const moves = lines.map(([move]) => move);
  const plain = (text = '') => text.replace(/\d+/g, '');
  const keys = moves.map(({ verb, what, to }) => {
    const isBusy = moves.filter(move => move.what === what).length > FEW;
    return `${verb} ${what} ${isBusy ? plain(to) : to}`;
  });
  const again = keys.findIndex((key, i) => keys.indexOf(key) < i);
  const first = keys.indexOf(keys[again]);
  if (again < 0) return lines;
  /** Whether a line does for the next round what another one has done. */
  const repeats = (i: number, other: number) =>
    keys[i] === keys[other] || (plain(moves[i]?.text) === plain(moves[other]?.text) && moves[i]?.what !== moves[other]?.what);
  const last = keys.lastIndexOf(keys[again]);
  let begin = again;
  let end = last + 1;
  while (begin - 1 > first && repeats(begin - 1, begin - 1 - again + first)) begin--;
  while (end < lines.length && repeats(end, end - last + first)) end++;
  return firstRound([...lines.slice(0, begin), ...lines.slice(end)]);
}

/** Where there is something to do, a wait shows nothing new. */
function shown(moves: Move[]): Move[] {
  const made = moves.filter(({ verb }) => explained[verb]);
  return made.length ? made : moves;
}
