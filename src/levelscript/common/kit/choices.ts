import type { Node } from '../../../engine/index.ts';
import type { KitLevel } from './KitLevel.ts';
import { gestureOf, heldBy, placesOf } from './moves.ts';
import { eachName } from './names.ts';
import type { Name } from './Plan.ts';
import type { Row } from './Steps.ts';
import { atRest } from './TouchFollower.ts';

/** A move that a player can try; for players that aren't people. */
export interface Choice {
  row: Row;
  /** The box; of a move with a tool, a thing that it takes. */
  thing: Name;
  /** Where it can be dropped. */
  places: Node[];
}

/** One for each thing that lies there, whether its turn has come or not. */
export const choicesOf = (level: KitLevel): Choice[] =>
  level.rowsNow().flatMap(row => {
    const { move, boxes, laid } = row,
      held = move.takes && heldBy(level, move, level.nodeOf(boxes[0])),
      things = held ? [held] : move.takes ? eachName(move.takes).filter(name => !level.isGone(name)) : boxes;
    return things
      .filter(name => level.nodeOf(name).isShown && !laid.includes(name) && !level.isLocked(name))
      .map(thing => ({ row, thing, places: freePlaces(level, row) }));
  });

/** Whether the player is meant to do it now. */
export function isDue(level: KitLevel, { row, thing }: Choice): boolean {
  const { move, step } = row,
    isTimed = step > 0 && gestureOf(move) !== 'drop';
  return (
    (step > 0 || Boolean(move.guide)) && level.steps.isOpen(row) && (isTimed || (move.when?.(level, atRest(level.nodeOf(thing))) ?? true))
  );
}

/** Where a thing can still be dropped for a move. */
export const freePlaces = (level: KitLevel, { move, taken }: Row): Node[] =>
  placesOf(level, move.on).filter(place => !taken.includes(place));
