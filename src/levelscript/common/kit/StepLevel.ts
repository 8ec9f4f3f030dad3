import type { Node, Touch } from '../../../engine/index.ts';
import { KitLevel } from './KitLevel.ts';
import { gestureOf, LIFTED, setLifted, targetOf } from './moves.ts';
import type { Gesture, Move, Name, Touched } from './Plan.ts';
import type { Row } from './Steps.ts';
import { isGesture } from './TouchFollower.ts';

/** Gestures that are complete only when the finger is lifted. */
const WHEN_LIFTED: readonly Gesture[] = ['drop', 'tap', 'double'];

/**
 * The frame in which the touched box itself is moved: the topmost one takes the touch, a dragged one hangs in `tempRoot`, a
 * refused one flies home. Steps are numbered through the level.
 */
export abstract class StepLevel extends KitLevel {
  protected override get swipe(): number {
    return this.plan.swipe ?? 30;
  }

  protected override enterScene(): void {
    for (const name of this.boxesNow()) {
      this.homes.record(this.nodeOf(name));
      this.attend(name);
    }
  }

  protected override refreshMoves(): void {
    for (const name of this.boxesNow()) if (!this.hasUse(name)) this.follower.ignore(this.nodeOf(name));
    super.refreshMoves();
  }

  protected override giveBack(name: Name): void {
    super.giveBack(name);
    this.attend(name);
  }

  /** From now on the box takes touches. */
  private attend(name: Name): void {
    this.follower.listen(this.nodeOf(name), {
      down: () => this.pick(name),
      move: (touched, touch) => this.carry(name, touched, touch),
      hold: (touched, touch) => this.judgeEarly(name, touched, touch),
      up: (touched, touch) => this.judge(name, touched, touch),
    });
  }

  private hasUse(name: Name): boolean {
    return this.rowsNow(name).some(row => this.steps.isLeft(row));
  }

  private pick(name: Name): boolean {
    if (this.isBusy || this.isLocked(name)) return false;
    const next = this.nextRow(name)?.move;
    if (next && gestureOf(next) !== 'tap') this.takeUp(next, name);
    return true;
  }

  private carry(name: Name, touched: Touched, touch: Touch): boolean {
    const { box } = touched;
    const next = this.nextRow(name);
    if (next && gestureOf(next.move) !== 'drop') return this.judgeEarly(name, touched, touch);
    const layer = this.dict.tempRoot ?? this.dict.dragLayer;
    if (layer && box.parent !== layer) box.moveTo(layer);
    const { x, y } = box.worldPosition;
    box.worldPosition = { x: x + touch.dx, y: y + touch.dy };
    if (Math.hypot(touched.dx, touched.dy) >= LIFTED) setLifted(this, box, next?.move, true);
    return true;
  }

  /** A long press counts before the finger is lifted, and so does a swipe where the plan says how long it is. Answers false then. */
  private judgeEarly(name: Name, touched: Touched, touch: Touch): boolean {
    const next = this.nextRow(name),
      gesture = next ? gestureOf(next.move) : 'tap';
    if (WHEN_LIFTED.includes(gesture) || !isGesture(gesture, touched, this.plan.swipe ?? Number.POSITIVE_INFINITY)) return true;
    this.judge(name, touched, touch);
    return false;
  }

  private judge(name: Name, touched: Touched, touch: Touch): void {
    const { box } = touched,
      move = this.nextRow(name)?.move,
      row = touched.lost ? undefined : this.madeRow(name, touched, touch);
    void this.play(move?.put, { box: name, nth: 0 });
    if (!row) {
      void this.refuse(move);
      if (this.rowsNow(name).some(each => gestureOf(each.move) === 'drop')) void this.bringHome(name, move);
      return;
    }
    setLifted(this, box, row.move, false);
    void this.settle(row, name, box, row.move.land ? targetOf(this, row.move, box, touch) : undefined);
  }

  /** A refused box flies home and takes no touches on the way. */
  private async bringHome(name: Name, move: Move | undefined): Promise<void> {
    const box = this.nodeOf(name);
    this.follower.ignore(box);
    await this.homes.back(box);
    setLifted(this, box, move, false);
    if (this.hasUse(name)) this.attend(name);
  }

  /** An accepted box goes out of view, home, or onto its target, where it stays as a child. */
  private async settle(row: Row, name: Name, box: Node, target?: Node): Promise<void> {
    if (target) box.moveTo(target);
    else if (row.move.keep && gestureOf(row.move) === 'drop') void this.bringHome(name, row.move);
    const landing = target && this.play([{ to: { [name]: { x: 0, y: 0 } } }]);
    await Promise.all([landing, this.take(row, name, target ? [] : [box])]);
  }
}
