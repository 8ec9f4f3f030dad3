import type { Node, Touch } from '../../../engine/index.ts';
import { Guide } from './Guide.ts';
import { checkIsIntersection, checkPointInColliderOrNode, nodesApart } from './hits.ts';
import { KitLevel } from './KitLevel.ts';
import { eachName } from './names.ts';
import type { Move, Name, Scene, Touched } from './Plan.ts';
import type { Row } from './Steps.ts';
import { isGesture } from './TouchFollower.ts';

const SWIPE = 30;
/** From this way on a box looks carried. */
const LIFTED = 5;

/**
 * The frame in which the touched box itself is moved: the topmost one takes the touch, a dragged one hangs in `tempRoot`, a
 * refused one flies home. Steps are numbered through the level.
 */
export abstract class StepLevel extends KitLevel {
  private readonly guide = new Guide(this);

  protected override enterScene(scene: Scene): void {
    for (const name of new Set(this.rowsOf(scene).flatMap(row => row.boxes))) {
      this.homes.record(this.nodeOf(name));
      this.attend(name);
    }
  }

  protected override refreshMoves(): void {
    const rows = this.rowsOf(this.scene);
    for (const name of new Set(rows.flatMap(row => row.boxes))) if (!this.hasUse(name)) this.follower.ignore(this.nodeOf(name));
    const open = rows.filter(row => row.step > 0 && this.steps.isOpen(row));
    for (const name of open.filter(row => row.move.appears !== false).flatMap(row => row.boxes)) {
      if (!this.nodeOf(name).active && !this.gone.has(name)) void this.play([{ fadeIn: name }]);
    }
    this.guide.show(open.find(row => row.move.guide)?.move);
  }

  /** From now on the box takes touches. */
  private attend(name: Name): void {
    this.follower.listen(this.nodeOf(name), {
      down: () => this.pick(name),
      move: (touched, touch) => this.carry(name, touched, touch),
      up: (touched, touch) => this.judge(name, touched, touch),
    });
  }

  private rowsOf(scene: Scene): Row[] {
    return this.steps.rows.filter(row => scene.moves?.includes(row.move));
  }

  private rowsWith(box: Name): Row[] {
    return this.rowsOf(this.scene).filter(row => row.boxes.includes(box));
  }

  /** Boxes that an accepted move took out of view. */
  private readonly gone = new Set<Name>();

  private hasUse(name: Name): boolean {
    return this.rowsWith(name).some(row => !row.step || (row.used < row.times && !this.steps.isCompletedById(row.step)));
  }

  private pick(name: Name): boolean {
    if (this.isBusy || this.isLocked(name)) return false;
    if (this.plan.pick && this.rowsWith(name).some(row => gestureOf(row.move) !== 'tap')) this.playEffect(this.plan.pick);
    return true;
  }

  private carry(name: Name, touched: Touched, touch: Touch): void {
    const { box } = touched;
    const next = this.nextRow(name);
    if (next && gestureOf(next.move) !== 'drop') {
      const { swipe } = this.plan;
      if (swipe && gestureOf(next.move) !== 'tap' && isGesture(gestureOf(next.move), touched, swipe)) this.judge(name, touched, touch);
      return;
    }
    const layer = this.dict.tempRoot ?? this.dict.dragLayer;
    if (layer && box.parent !== layer) box.moveTo(layer);
    const { x, y } = box.worldPosition;
    box.worldPosition = { x: x + touch.dx, y: y + touch.dy };
    if (Math.hypot(touched.dx, touched.dy) > LIFTED) this.setLifted(box, next?.move, true);
  }

  /** The row whose turn it is for this box; before its turn, the first that is still to come. */
  private nextRow(name: Name): Row | undefined {
    const rows = this.rowsWith(name);
    return rows.find(row => this.steps.isOpen(row)) ?? rows.find(row => !row.step || row.used < row.times);
  }

  private judge(name: Name, touched: Touched, touch: Touch): void {
    const { box } = touched;
    const row = !this.isBusy ? this.rowsWith(name).find(r => this.steps.isOpen(r) && this.fits(r.move, touched, touch)) : undefined;
    const carried = this.rowsWith(name).some(r => gestureOf(r.move) === 'drop');
    if (!row) {
      const move = this.nextRow(name)?.move;
      if (move?.miss) void this.play(move.miss);
      if (carried) void this.bringHome(name, move);
      return;
    }
    this.setLifted(box, row.move, false);
    void this.take(row, name, box);
  }

  /** A refused box flies home and takes no touches on the way. */
  private async bringHome(name: Name, move: Move | undefined): Promise<void> {
    const box = this.nodeOf(name);
    this.follower.ignore(box);
    await this.homes.back(box);
    this.setLifted(box, move, false);
    if (this.hasUse(name)) this.attend(name);
  }

  /** What becomes of the box itself when its move is accepted. */
  private async take(row: Row, name: Name, box: Node): Promise<void> {
    const { move } = row,
      comesBack = row.boxes.length < row.times && row.used + 1 < row.times,
      target = move.land && this.targetOf(move);
    if (!move.keep && !target && (gestureOf(move) === 'drop' || !comesBack)) {
      box.active = false;
      if (!comesBack) this.gone.add(name);
    }
    const landing = target ? this.play([{ to: { [name]: target } }]) : undefined;
    await Promise.all([landing, this.accept(row, name)]);
    if (comesBack) this.homes.restoreNode(box);
  }

  private fits(move: Move, touched: Touched, touch: Touch): boolean {
    if (touched.lost || !isGesture(gestureOf(move), touched, this.plan.swipe ?? SWIPE)) return false;
    if (gestureOf(move) === 'drop' && !eachName(move.on).some(on => this.lies(touched.box, on, move.within, touch))) return false;
    return move.when?.(this, touched) ?? true;
  }

  private lies(box: Node, on: Name, within: number | undefined, touch: Touch): boolean {
    const target = this.nodeOf(on.replace(/\/\*$/, ''));
    if (within === 0) return checkPointInColliderOrNode(target, touch);
    return within ? nodesApart(box, target) <= within : checkIsIntersection(box, target);
  }

  /** A slot holder's first free child, or the target itself. */
  private targetOf(move: Move): Name | undefined {
    const [on] = eachName(move.on);
    if (!on?.endsWith('/*')) return on;
    const holder = on.slice(0, -2);
    return `${holder}/${this.nodeOf(holder).children.findIndex(slot => !slot.active)}`;
  }

  private setLifted(box: Node, move: Move | undefined, lifted: boolean): void {
    for (const name of ['sp', 'show']) if (box.child(name)) box.child(name)!.active = lifted;
    if (box.child('hide')) box.child('hide')!.active = !lifted;
    for (const name of eachName(move?.rest)) this.nodeOf(name).active = !lifted;
  }
}

export const gestureOf = (move: Move) => move.do ?? (move.on ? 'drop' : 'tap');
