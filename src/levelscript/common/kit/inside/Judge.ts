import type { Node, Touch } from '../../../../engine/index.ts';
import { gestureOf } from '../gestures.ts';
import type { MadeMove } from '../Ledger.ts';
import type { Name } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import type { Row } from '../steps.ts';
import type { Touched } from '../TouchFollower.ts';
import type { Load } from './Load.ts';
import { fits, freePlaces, heldBy, nearestOf, targetOf } from './moves.ts';

/** A right move, which counts now or `waits` for its turn or a result. */
interface RightMove extends MadeMove {
  waits: boolean;
}

/** Finds the right move in what a finger did with a box, and makes it. */
export class Judge {
  constructor(
    private readonly level: StepLevel,
    private readonly load: Load,
  ) {}

  /** The right move that was made with a box, if it is one. An `earlier` one counts wherever results have moved the box. */
  made(box: Name, touched: Touched, touch: Touch, earlier?: MadeMove): RightMove | undefined {
    const { level, load } = this;
    const { position } = touched.box;
    // a box that couldn't follow counts where the finger let it go
    if (load.hasSlipped && !earlier) touched.box.worldPosition = { x: touch.x, y: touch.y };
    const isRight = (row: Row) => (row === earlier?.row || fits(level, row, touched, touch)) && this.canCome(row, box, touched);
    const rows = level.rowsNow(box).filter(isRight);
    // what is ruled out now may still come, but not before what isn't
    const due = rows.filter(row => this.isDue(row, box, touched));
    const row = nearestOf(level, due, touched.box, touch) ?? rows.find(each => each === earlier?.row) ?? rows[0];
    const aimed = row && freePlaces(level, row).find(place => place === earlier?.target);
    const target = row && (aimed ?? targetOf(level, row, touched.box, touch));
    touched.box.position = position;
    // something else lies there by now
    if (!row || (earlier?.target && !target)) return undefined;
    const move = { row, box, target, thing: heldBy(level, row.move, touched.box) };
    return { ...move, waits: !this.isDue(row, box, touched) || level.mustWait(move) };
  }

  /** Whether a move can be made now, or when all that plays and waits is over. */
  private canCome(row: Row, box: Name, touched: Touched): boolean {
    const { level } = this;
    if (!level.soon().isOpen(row)) return false;
    if (!level.ledger.isOpen(row)) return true;
    // conditions of taps are a matter of the right moment
    return this.isDue(row, box, touched) || (gestureOf(row.move) === 'drop' && level.isBusy);
  }

  isDue({ move }: Row, box: Name, touched: Touched): boolean {
    return !this.level.ledger.isLocked(box) && (move.when?.(this.level, touched) ?? true);
  }

  /** The box disappears with its last move; a dropped one with each, and it is back while more of them are wanted. */
  async make(made: MadeMove, box: Node): Promise<void> {
    const { level } = this;
    const { row } = made;
    const { keep, heap, land, carry } = row.move;
    const comesBack = level.ledger.with(made).comesBack(row);
    const moved = keep || heap || land ? [] : [box, carry ? level.nodeOf(carry, { box: made.box, nth: 0 }) : box];
    if (gestureOf(row.move) === 'drop' || !comesBack) for (const node of moved) node.active = false;
    await level.accept(made, () => {
      if (!comesBack) return;
      // beats may have brought it back sooner, and the player has it in hand again
      if (!this.load.carries(box)) for (const node of moved) level.homes.restoreNode(node);
      // it waits out of sight while another step has to be done again
      if (moved.length) box.active = level.ledger.isOpen(row);
    });
  }
}
