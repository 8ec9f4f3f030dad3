import { centreOf, distance, type Node, rectHolds, rectsMeet, type Touch } from '../../../../engine/index.ts';
import { checkPointInColliderOrNode } from '../hits.ts';
import type { MadeMove } from '../Ledger.ts';
import type { Name } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import type { Row } from '../steps.ts';
import type { Early } from './Early.ts';
import { freePlaces, isLedOver, nearestOf, targetOf } from './moves.ts';

/** What a carried box is led over, and the moves that the finger meant there, where not only its end counts. */
export class Way {
  /** Targets of its moves, and how near the finger came to each. */
  private passed: { row: Row; target: Node; apart: number }[] = [];

  constructor(
    private readonly level: StepLevel,
    private readonly early: Early,
  ) {}

  begin(): void {
    this.passed = [];
  }

  pass(row: Row, target: Node, touch: Touch): void {
    const apart = distance(centreOf(target.worldBox()), touch);
    const known = this.passed.find(each => each.row === row && each.target === target);
    if (known) known.apart = Math.min(known.apart, apart);
    else this.passed.push({ row, target, apart });
  }

  /**
   * A tool that is let go on the last of several things was meant for all on its way. Who holds it far from its tip may aim with the
   * finger instead.
   */
  ledOver(name: Name, touch: Touch): MadeMove[] {
    const { level } = this;
    const made: MadeMove[] = [];
    const row = level.nextRow(name);
    if (!row || !isLedOver(row)) return made;
    const tool = level.nodeOf(name);
    const isTouched = (place: Node) => place.isShown && checkPointInColliderOrNode(place, touch);
    const isTipAimed = level.rowsNow(name).some(each => targetOf(level, each, tool, touch));
    const aimed = isTipAimed ? targetOf(level, row, tool, touch) : freePlaces(level, row).find(isTouched);
    if (!aimed) return made;
    const awaited = this.early.moves.map(({ target }) => target);
    const passed = this.passed.filter(each => each.row === row).map(({ target }) => target);
    for (const target of new Set([aimed, ...passed]))
      if (!awaited.includes(target) && level.soon(made).isOpen(row)) made.push({ row, box: name, target });
    return made;
  }

  /**
   * A spoon that is led through the food and on to its dish was meant for both. The full one is another box, still out of sight: it lies
   * at the food, or where the hand took up the empty one.
   */
  filled(name: Name, touch: Touch): MadeMove[] {
    const { level } = this;
    const now = level.soon();
    const foods = this.passed.filter(({ row }) => !row.move.takes && now.isOpen(row)).sort((a, b) => a.apart - b.apart);
    // what it could also do on its way, such as stir, brings up nothing for this dish
    for (const { row, target } of foods) {
      const filled = { row, box: name, target };
      const emptied = this.emptiedAfter(filled, touch);
      if (emptied) return [filled, emptied];
    }
    return [];
  }

  /** What the full spoon that comes of a move does where the finger let go. */
  private emptiedAfter(filled: Required<Pick<MadeMove, 'row' | 'box' | 'target'>>, touch: Touch): MadeMove | undefined {
    const { level } = this;
    const now = level.soon();
    const then = level.soon([filled]);
    const uses = level.usesOf(filled);
    const spoon = level.nodeOf(filled.box);
    const food = filled.target.worldBox();
    // where it was emptied last, or where the result brings it
    const isThere = (box: Node) =>
      [box.worldBox(), level.homes.areaOf(box)].some(area => rectsMeet(area, food) || rectHolds(area, touch.start));
    // of several, and of what beats show, only that comes up now which the result names
    const comesUp = (box: Node, { boxes, move }: Row) =>
      (boxes.length === 1 && move.appears !== false) || (uses !== 'all' && uses.has(box));
    const isFull = (box: Node, row: Row) => !box.active && box.parent!.isShown && isThere(box) && comesUp(box, row);
    const fullOf = (row: Row) => row.boxes.find(other => isFull(level.nodeOf(other), row));
    const goalOf = (row: Row) => targetOf(level, row, spoon, touch);
    const rows = level.rowsNow().filter(row => !now.isOpen(row) && then.isOpen(row) && goalOf(row) && fullOf(row));
    const row = nearestOf(level, rows, spoon, touch);
    return row && { row, box: fullOf(row)!, target: goalOf(row) };
  }
}
