import type { Node, Touch } from '../../../engine/index.ts';
import type { Made } from './Fingers.ts';
import { KitLevel } from './KitLevel.ts';
import { gestureOf, heldBy, hitBy, isTap, LIFTED, setLifted } from './moves.ts';
import { eachName } from './names.ts';
import type { Name, PlanMove, Touched } from './Plan.ts';
import type { Row } from './Steps.ts';
import type { Rest } from './TouchFollower.ts';

/**
 * The frame in which the touched box itself is moved: the topmost one takes the touch, a dragged one hangs in `tempRoot`, a
 * refused one flies home. Steps are numbered through the level.
 */
export abstract class StepLevel extends KitLevel {
  override get swipe(): number {
    return this.plan.swipe ?? 30;
  }

  protected override enterScene(): void {
    for (const name of this.boxesNow()) {
      this.homes.record(this.nodeOf(name));
      this.attend(name);
    }
  }

  protected override refreshMoves(): void {
    for (const name of this.boxesNow()) if (!this.hasUse(name)) this.fingers.ignore(this.nodeOf(name));
    for (const row of this.rowsNow()) for (const name of eachName(row.move.takes)) this.attendTaken(name, row);
    super.refreshMoves();
  }

  protected override giveBack(name: Name): void {
    super.giveBack(name);
    this.attend(name);
  }

  /** From now on the box takes touches. */
  private attend(name: Name): void {
    this.fingers.listen(this.nodeOf(name), {
      down: (touched, touch) => this.pick(name, touched, touch),
      move: (touched, touch) => this.carry(name, touched, touch),
      up: (touched, touch) => void this.fingers.letGo(name, touch, () => this.judge(name, touched, touch)),
    });
  }

  /** What a tool takes can be dragged itself: then the tool comes along. */
  private attendTaken(name: Name, row: Row): void {
    const { fingers } = this,
      { move, boxes } = row,
      [tool] = boxes,
      [thing, box] = [name, tool].map(each => this.nodeOf(each));
    if (this.boxesNow().has(name)) return;
    if (this.isGone(name) || !this.steps.isOpen(row)) {
      fingers.ignore(thing);
      return;
    }
    fingers.listen(thing, {
      down: (touched, touch) => {
        const held = heldBy(this, move, box),
          rest = this.pick(tool, { ...touched, box }, touch);
        // a tool that is full already comes to the finger too
        if (rest && held && held !== name) fingers.fetch(move, box, thing);
        return rest;
      },
      move: (touched, touch) => {
        if (!heldBy(this, move, box)) fingers.fetch(move, box, thing);
        return this.carry(tool, { ...touched, box }, touch);
      },
      up: (touched, touch) => void fingers.letGo(tool, touch, () => this.judge(tool, { ...touched, box }, touch)),
    });
  }

  /** A tool can always be carried; what was laid down for good can't. */
  private hasUse(name: Name): boolean {
    const rows = this.rowsNow(name);
    return (
      rows.some(row => this.steps.isLeft(row)) || (rows.some(row => gestureOf(row.move) === 'drop') && !rows.some(row => row.move.land))
    );
  }

  private pick(name: Name, touched: Touched, touch: Touch): Rest {
    const row = this.nextRow(name);
    if (!row) return false;
    if (!isTap(row.move) && !this.isLocked(name)) this.takeUp(row.move, name);
    if (gestureOf(row.move) !== 'drop') return this.fingers.feel(row, name, touched, touch);
    this.fingers.grasp(name);
    this.homes.halt(touched.box);
    return true;
  }

  private carry(name: Name, { box, dx, dy }: Touched, touch: Touch): Rest {
    const move = this.nextRow(name)?.move,
      layer = this.dict.tempRoot ?? this.dict.dragLayer;
    if (!this.fingers.carry(name, touch)) return true;
    if (layer && box.parent !== layer) box.moveTo(layer);
    if (Math.hypot(dx, dy) >= LIFTED) setLifted(this, box, move, true);
    this.fingers.reach(move, box);
    return true;
  }

  private judge(name: Name, touched: Touched, touch: Touch, earlier?: Made): void {
    const { box } = touched,
      next = this.nextRow(name)?.move,
      made = touched.lost ? undefined : this.fingers.made(name, touched, touch, earlier);
    if (made?.waits) {
      this.fingers.wait(name, made, () => this.judge(name, touched, touch, made));
      return;
    }
    if (!made && !earlier && this.fingers.waitsAgain(name, touch)) return;
    void this.play(next?.put, { box: name, nth: 0 });
    if (!made) {
      const hit = touched.lost ? undefined : hitBy(this, name, touched, touch),
        refuse = () => void this.refuse(name, next, hit);
      if (hit !== box) refuse();
      // coming home ends all motion of the box, so it wobbles after that
      void this.bringHome(name, next).then(() => hit === box && refuse());
      return;
    }
    setLifted(this, box, made.row.move, false);
    void this.settle(made, name, box);
  }

  /** It flies home, unless it is caught on the way. */
  private async bringHome(name: Name, move: PlanMove | undefined): Promise<void> {
    const box = this.nodeOf(name);
    if (!(await this.homes.back(box))) return;
    setLifted(this, box, move, false);
    this.guide.redraw();
  }

  /** An accepted box goes out of view, home, or onto its target, where it stays as a child. */
  private async settle({ row, target }: Made, name: Name, box: Node): Promise<void> {
    const { land, heap, keep } = row.move;
    if (land && target) {
      box.moveTo(target);
      row.laid.push(name);
    } else if (heap) this.homes.restoreNode(box);
    else if (keep) void this.bringHome(name, row.move);
    const landing = land && this.play([{ to: { [name]: { x: 0, y: 0 } } }]);
    await Promise.all([landing, this.take(row, name, land || heap ? [] : [box], target)]);
  }
}
