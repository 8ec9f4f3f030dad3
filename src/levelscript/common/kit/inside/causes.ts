import type { Node } from '../../../../engine/index.ts';
import { gestureOf } from '../gestures.ts';
import { checkIsIntersection } from '../hits.ts';
import type { Name } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import type { Row } from '../steps.ts';
import type { OpenMove } from './Guide.ts';
import { placesOf } from './moves.ts';

/** What a refused thing waits for, and the words that say so. */
export interface Cause {
  move: OpenMove;
  words?: string;
}

/** Why a thing can't be brought to a place now, or why its place can't be touched. `open` are the moves that can be made. */
export function causeOf(level: StepLevel, box: Name, hit: Node, open: OpenMove[]): Cause | undefined {
  const isMeant = ({ move }: Row) => placesOf(level, move.on).includes(hit);
  const saying = (move: OpenMove | undefined, words = move?.row.move.first) => move && { move, words };

  const own = open.filter(({ boxes }) => boxes.includes(box));
  // at its own place only the way is wrong
  const here = own.find(({ row }) => isMeant(row));
  if (here) return { move: here };

  const rows = level.rowsNow(box);
  // a row without a step may only answer what comes before its turn
  const left = rows.filter(row => row.step && level.ledger.isLeft(row));
  const tried = left.find(isMeant);
  // it has its turn elsewhere, and none here
  if (own.length && !tried) {
    const { first, astray } = own[0].row.move;
    return { move: own[0], words: rows.some(isMeant) ? first : astray };
  }

  // its move to this place, or another that it has to make before; else its next one
  const toTried = tried && level.ledger.leadingTo(tried.step);
  const wanted = left.find(({ step }) => toTried?.has(step) ?? true) ?? level.nextRow(box);
  const needed = wanted?.step ? level.ledger.leadingTo(wanted.step) : new Set<number>();
  const before = open.find(({ row }) => needed.has(row.step)) ?? own[0];
  if (before) return saying(before);

  // its turn has come, but its place isn't ready: what lies there has to leave, such as food that is cut
  const isBarred = wanted !== undefined && isMeant(wanted) && level.ledger.isOpen(wanted);
  const lying = isBarred && open.find(({ boxes }) => boxes.some(other => checkIsIntersection(level.nodeOf(other), hit)));
  if (lying) return saying(lying, lying.row.move.first ?? (gestureOf(lying.row.move) === 'drop' ? '先拿走它' : undefined));

  // or something has to be laid there: what a knife is for, or what an empty board is tapped to cut
  const isPressed = wanted?.step === 0 && !wanted.move.on;
  const isBelow = ({ move }: Row) => placesOf(level, move.on).some(place => checkIsIntersection(place, hit));
  const missing = isPressed ? open.find(({ row }) => isBelow(row)) : isBarred && open.find(({ row }) => isMeant(row));
  // all others wait for an only one
  return saying(missing || (open.length === 1 ? open[0] : undefined));
}
