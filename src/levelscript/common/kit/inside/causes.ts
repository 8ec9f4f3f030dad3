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

  const own = open.find(({ boxes }) => boxes.includes(box));
  // at its own place only the way is wrong
  if (own && isMeant(own.row)) return { move: own };

  const wanted = wantedAt(level, box, isMeant);
  const needed = wanted?.step ? level.ledger.leadingTo(wanted.step) : new Set<number>();
  const before = open.find(({ row }) => needed.has(row.step));
  // it has its turn elsewhere, unless this place only waits for others
  if (own && (!before || needed.has(own.row.step))) {
    const { first, astray } = own.row.move;
    const meant = level.rowsNow(box).filter(isMeant);
    const isStillMeant = meant.some(row => level.ledger.isLeft(row));
    return { move: own, words: isStillMeant ? first : (astray ?? (meant.length ? first : undefined)) };
  }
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

/** The thing's move to the place where it was tried, or another that it has to make before; else its next one. */
function wantedAt(level: StepLevel, box: Name, isMeant: (row: Row) => boolean): Row | undefined {
  // a row without a step may only answer what comes before its turn
  const left = level.rowsNow(box).filter(row => row.step && level.ledger.isLeft(row));
  const tried = left.find(isMeant);
  const needed = tried && level.ledger.leadingTo(tried.step);
  return left.find(({ step }) => needed?.has(step) ?? true) ?? level.nextRow(box);
}
