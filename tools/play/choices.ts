import type { Node } from '../../src/engine/index.ts';
import { gestureOf } from '../../src/levelscript/common/kit/gestures.ts';
import { freePlaces, heldBy } from '../../src/levelscript/common/kit/inside/moves.ts';
import { eachName } from '../../src/levelscript/common/kit/names.ts';
import type { Name } from '../../src/levelscript/common/kit/Plan.ts';
import type { StepLevel } from '../../src/levelscript/common/kit/StepLevel.ts';
import type { Row } from '../../src/levelscript/common/kit/steps.ts';
import { atRest } from '../../src/levelscript/common/kit/TouchFollower.ts';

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
    const { move, boxes } = row;
    const held = move.takes && heldBy(level, move, level.nodeOf(boxes[0]));
    const things = held ? [held] : move.takes ? eachName(move.takes).filter(name => !level.ledger.isGone(name)) : boxes;
    return things
      .filter(name => level.isFree(row, name))
      .map(thing => ({ row, thing, places: freePlaces(level, row) }))
      .filter(({ places }) => !move.on || places.length);
  });

/** Whether the player is meant to do it now. What neither panel nor hand shows is made by the level's own code. */
export function isDue(level: StepLevel, { row, thing }: Choice): boolean {
  const { move, step } = row;
  const isShown = step > 0 ? move.picture !== false || move.guide !== false : Boolean(move.guide);
  const isTimed = step > 0 && gestureOf(move) !== 'drop';
  return isShown && level.ledger.isOpen(row) && (isTimed || (move.when?.(level, atRest(level.nodeOf(thing))) ?? true));
}

/** Whether it brings the player further, as far as the level knows. */
export const isWanted = (level: StepLevel, { row, thing }: Choice): boolean =>
  level.openMoves().some(move => move.row === row && (row.move.takes !== undefined || move.boxes.includes(thing)));
