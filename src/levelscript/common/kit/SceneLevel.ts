import type { Node, Touch } from '../../../engine/index.ts';
import { checkPointInColliderOrNode } from './hits.ts';
import { KitLevel } from './KitLevel.ts';
import { gestureOf, LIFTED, setLifted } from './moves.ts';
import type { Name, Scene, Touched } from './Plan.ts';
import { type Row, Steps } from './Steps.ts';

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
 * finger. A tap counts when the finger comes down. A dragged box takes its picture along; both are home as soon as the finger is
 * lifted, and only then it matters whether the input is open. Steps are numbered in each scene.
 */
export abstract class SceneLevel extends KitLevel {
  protected override readonly fadeTime: number = 0.5;
  protected override readonly pause: number = 0;
  /** 60 units are one. */
  protected override readonly swipe = 59.99;
  private held: Held | null = null;

  protected override enterScene(scene: Scene): void {
    this.steps = new Steps(scene.moves ?? [], [], (_, place) => place + 1);
    if (!scene.moves) return;
    this.follower.listen(this.nodeOf(`s${this.plan.scenes.indexOf(scene) + 1}_touchNode`), {
      down: (touched, touch) => this.pick(touched, touch),
      move: (touched, touch) => void this.drag(touched, touch),
      up: (touched, touch) => this.judge(touched, touch),
    });
  }

  private pick(touched: Touched, touch: Touch): boolean {
    for (const name of this.boxesNow()) {
      const box = this.nodeOf(name),
        row = this.nextRow(name);
      if (!row || !box.isShown || this.isLocked(name) || !checkPointInColliderOrNode(box, touch)) continue;
      const gesture = gestureOf(row.move);
      if (gesture !== 'drop' && this.isBusy) continue;
      if (gesture === 'tap') {
        const made = this.madeRow(name, { ...touched, box }, touch);
        if (made) void this.take(made, name, [box]);
        return false;
      }
      this.held = { name, box, row };
      if (gesture === 'drop') {
        this.takeUp(row.move, name);
        this.homes.record(box);
      }
      return true;
    }
    return false;
  }

  private lift(held: Held): void {
    const { name, box, row } = held,
      { carry } = row.move,
      picture = carry ? this.nodeOf(carry, { box: name, nth: 0 }) : undefined;
    held.isLifted = true;
    setLifted(this, picture ?? box, row.move, true);
    if (!picture) return;
    this.homes.record(picture);
    Object.assign(held, { picture, isSeen: picture.active });
    picture.active = true;
    picture.moveTo(box);
  }

  private drag({ dx, dy }: Touched, touch: Touch): void {
    const { held } = this;
    if (!held || gestureOf(held.row.move) !== 'drop') return;
    if (!held.isLifted && Math.hypot(dx, dy) >= LIFTED) this.lift(held);
    const { box } = held,
      { x, y } = box.worldPosition;
    box.worldPosition = { x: x + touch.dx, y: y + touch.dy };
  }

  /** A finger that is lost counts as lifted where it was, unless the scene itself went out of sight. */
  private judge(touched: Touched, touch: Touch): void {
    const { held } = this;
    this.held = null;
    if (!held) return;
    const row = touched.box.isShown ? this.madeRow(held.name, { ...touched, box: held.box }, touch) : undefined;
    this.putBack(held);
    if (row) void this.take(row, held.name, row.move.keep ? [] : [held.box, ...(held.picture ? [held.picture] : [])]);
    else void this.refuse(held.row.move);
  }

  private putBack({ name, box, row, isLifted, picture, isSeen = true }: Held): void {
    if (gestureOf(row.move) !== 'drop') return;
    void this.play(row.move.put, { box: name, nth: 0 });
    if (picture) this.homes.restoreNode(picture);
    this.homes.restoreNode(box);
    if (isLifted) setLifted(this, picture ?? box, row.move, false);
    if (picture) picture.active = isSeen;
  }
}
