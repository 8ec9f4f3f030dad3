import type { Node } from '../../../engine/index.ts';
import { gestureOf } from './gestures.ts';
import { freePlaces, heldBy } from './moves.ts';
import { eachName } from './names.ts';
import type { Name } from './Plan.ts';
import type { StepLevel } from './StepLevel.ts';
import type { Row } from './steps.ts';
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
export const choicesOf = (level: StepLevel): Choice[] =>
  level.rowsNow().flatMap(row => {
    const { move, boxes } = row,
      held = move.takes && heldBy(level, move, level.nodeOf(boxes[0])),
      things = held ? [held] : move.takes ? eachName(move.takes).filter(name => !level.steps.isGone(name)) : boxes;
    return things
      .filter(name => level.isFree(row, name))
      .map(thing => ({ row, thing, places: freePlaces(level, row) }))
      .filter(({ places }) => !move.on || places.length);
  });

/** Whether the player is meant to do it now. What neither panel nor hand shows is made by the level's own code. */
export function isDue(level: StepLevel, { row, thing }: Choice): boolean {
  const { move, step } = row,
    isShown = step > 0 ? move.picture !== false || move.guide !== false : Boolean(move.guide),
    isTimed = step > 0 && gestureOf(move) !== 'drop';
  return isShown && level.steps.isOpen(row) && (isTimed || (move.when?.(level, atRest(level.nodeOf(thing))) ?? true));
}
