import type { Node, Touch } from '../../../engine/index.ts';
import type { Made } from './Fingers.ts';
import { checkPointInColliderOrNode } from './hits.ts';
import { KitLevel } from './KitLevel.ts';
import { gestureOf, hitBy, LIFTED, setLifted } from './moves.ts';
import type { Name, PlanScene, Touched } from './Plan.ts';
import { type Row, Steps } from './Steps.ts';
import type { Rest } from './TouchFollower.ts';

/** The box under the finger. */
interface Held {
  name: Name;
  box: Node;
  row: Row;
  isLifted?: boolean;
  /** What hangs under the box while it is dragged. */
  picture?: Node;
  /** The picture is seen at home too. */
  isSeen?: boolean;
}

/**
 * The frame in which invisible boxes take the touches: of a scene's moves the first counts whose box is shown and under the
 * finger. A dragged box takes its picture along; both are home as soon as the finger is lifted. Steps are numbered in each scene.
 */
export abstract class SceneLevel extends KitLevel {
  protected override readonly fadeTime: number = 0.5;
  /** 60 units are one. */
  override readonly swipe = 59.99;
  private held: Held | null = null;

  protected override enterScene(scene: PlanScene): void {
    this.steps = new Steps(scene.moves ?? [], [], (_, place) => place + 1);
    if (!scene.moves) return;
    this.fingers.listen(this.nodeOf(`s${this.plan.scenes.indexOf(scene) + 1}_touchNode`), {
      down: (touched, touch) => this.pick(touched, touch),
      move: (touched, touch) => void this.drag(touched, touch),
      up: (touched, touch) => this.letGo(touched, touch),
    });
  }

  private pick(touched: Touched, touch: Touch): Rest {
    for (const name of this.boxesByTurn()) {
      const box = this.nodeOf(name),
        row = this.nextRow(name);
      if (!row || !box.isShown || this.isLocked(name) || !checkPointInColliderOrNode(box, touch)) continue;
      if (gestureOf(row.move) !== 'drop') return this.fingers.feel(row, name, { ...touched, box }, touch);
      this.takeUp(row.move, name);
      this.held = { name, box, row };
      this.fingers.grasp(name);
      this.homes.record(box);
      return true;
    }
    return false;
  }

  /** Those whose turn it is come first, and tools without a use last. What waits on its target is out of the way. */
  private boxesByTurn(): Name[] {
    const { steps, fingers } = this,
      turn = (name: Name) => Math.max(...this.rowsNow(name).map(row => Number(steps.isLeft(row)) + Number(steps.isOpen(row)))),
      names = [...this.boxesNow()].filter(name => !fingers.isWaiting(name));
    return fingers.foresee(() => names.sort((a, b) => turn(b) - turn(a)));
  }

  private lift(held: Held): void {
    const { name, box, row } = held,
      { carry } = row.move,
      picture = carry ? this.nodeOf(carry, { box: name, nth: 0 }) : undefined;
    held.isLifted = true;
    setLifted(this, picture ?? box, row.move, true);
    if (!picture) {
      // over all that lies beside it
      box.parent?.addChild(box);
      return;
    }
    this.homes.record(picture);
    Object.assign(held, { picture, isSeen: picture.active });
    picture.active = true;
    picture.moveTo(box);
  }

  private drag({ dx, dy }: Touched, touch: Touch): void {
    const { held } = this;
    if (!held) return;
    if (!held.isLifted && Math.hypot(dx, dy) >= LIFTED) this.lift(held);
    this.fingers.carry(held.name, touch);
    this.fingers.reach(held.row.move, held.picture ?? held.box);
  }

  private letGo(touched: Touched, touch: Touch): void {
    const { held } = this;
    this.held = null;
    if (held) void this.fingers.letGo(held.name, touch, () => this.judge(held, touched, touch));
  }

  /** A finger that is lost counts as lifted where it was, unless the scene itself went out of sight. */
  private judge(held: Held, touched: Touched, touch: Touch, earlier?: Made): void {
    const { name, box } = held,
      made = touched.box.isShown ? this.fingers.made(name, { ...touched, box }, touch, earlier) : undefined;
    if (made?.waits) {
      this.fingers.wait(name, made, () => this.judge(held, touched, touch, made));
      return;
    }
    const hit = made ? undefined : hitBy(this, name, { ...touched, box }, touch);
    this.putBack(held);
    if (!made) {
      void this.refuse(name, held.row.move, hit);
      return;
    }
    const { keep, heap } = made.row.move,
      moved = held.picture ? [box, held.picture] : [box];
    void this.take(made.row, name, keep || heap ? [] : moved, made.target);
  }

  private putBack({ name, box, row, isLifted, picture, isSeen = true }: Held): void {
    void this.play(row.move.put, { box: name, nth: 0 });
    if (picture) this.homes.restoreNode(picture);
    this.homes.restoreNode(box);
    if (isLifted) setLifted(this, picture ?? box, row.move, false);
    if (picture) picture.active = isSeen;
  }
}
