import { distance, type Point } from './geometry.ts';
import { steadyNow } from './machine.ts';
import type { Node } from './Node.ts';

const kinds = ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const;
/** Units. Quick fingers come in leaps, but what lies on their way feels them too. */
const STEP = 60;
/** Units that a finger wanders while it means to stay. */
export const SLACK = 12;
/** 'wheel' is a step of the mouse wheel: its `dy` tells how far, above 0 when it is turned towards the player, to read on. */
export type TouchKind = (typeof kinds)[number] | 'wheel';

/** One finger from its start to its end; the same object comes with each of its events. Places are world space. */
export class Touch {
  /** The node that the touch belongs to, wherever the finger goes. */
  target!: Node;
  /** The nodes that hear of it: the target and those that were its parents when it got the touch. */
  way: Node[] = [];
  /** A node took it over for good, such as a list that scrolls now. */
  isTaken = false;
  x: number;
  y: number;
  /** The way since its last event. */
  dx = 0;
  dy = 0;
  stopped = false;
  /** The finger went up; otherwise the touch was lost. */
  isLifted = false;

  constructor(
    readonly id: number,
    readonly startX: number,
    readonly startY: number,
  ) {
    this.x = startX;
    this.y = startY;
  }

  get start(): Point {
    return { x: this.startX, y: this.startY };
  }

  /** Parents of the node that is called now don't hear of this event. */
  stop(): void {
    this.stopped = true;
  }
}

/**
 * Hands touches to nodes. A touch belongs to the topmost shown node under it that listens to touches; it bubbles to the parents, which
 * hear it too. It ends on the node where it began: with `touchend` inside it or where the finger has stayed, since buttons are tapped
 * while their card still grows; with `touchcancel` elsewhere, and also when the node is hidden or destroyed or the system takes the
 * finger away. So every started touch ends once, for everyone who heard it start, wherever its node was moved meanwhile.
 */
export class Touches {
  /** The fingers on the screen now, the earliest first. */
  readonly down: Touch[] = [];

  /** Fingers that came down on nothing, and where they are. */
  private readonly idle = new Map<number, Point>();

  /** When a finger last came down, by `steadyNow`, wherever it was. */
  lastDown = 0;

  constructor(private readonly root: Node) {}

  begin(id: number, x: number, y: number): void {
    this.lastDown = steadyNow();
    this.cancel(id);
    const target = this.targetAt({ x, y });
    // what listens to the whole screen takes nothing away from what comes into view
    if (!target || target === this.root) this.idle.set(id, { x, y });
    if (!target) return;
    const touch = new Touch(id, x, y);
    this.give(touch, target);
    this.down.push(touch);
    this.send('touchstart', touch);
  }

  /** Something has come into view: fingers that found nothing so far come down anew, where they are now. */
  again(): void {
    for (const [id, { x, y }] of [...this.idle]) this.begin(id, x, y);
  }

  move(id: number, x: number, y: number): void {
    this.check();
    if (this.idle.has(id)) this.idle.set(id, { x, y });
    const touch = this.down.find(t => t.id === id);
    if (!touch) return;
    for (let left = Math.ceil(distance(touch, { x, y }) / STEP); left > 0 && this.down.includes(touch); left--) {
      this.shift(touch, touch.x + (x - touch.x) / left, touch.y + (y - touch.y) / left);
      this.send('touchmove', touch);
    }
  }

  end(id: number, x: number, y: number): void {
    // a quick one is lifted far from where it was last heard of
    this.move(id, x, y);
    const touch = this.lift(id);
    if (!touch) return;
    this.shift(touch, x, y);
    touch.isLifted = true;
    const { target, start } = touch;
    const isOnTarget = target.holds(touch) || distance(start, touch) <= SLACK;
    this.send(target.isShown && isOnTarget ? 'touchend' : 'touchcancel', touch);
  }

  cancel(id: number): void {
    const touch = this.lift(id);
    if (!touch) return;
    touch.dx = touch.dy = 0;
    this.send('touchcancel', touch);
  }

  /** For the app going into the background. */
  cancelAll(): void {
    for (const { id } of [...this.down]) this.cancel(id);
    this.idle.clear();
  }

  /** Frees the touches whose node went out of sight. */
  check(): void {
    for (const { id, target } of [...this.down]) if (!target.isShown) this.cancel(id);
  }

  /** For lists that begin to scroll: gives the touch to another node. Those who lose it hear `touchcancel`. */
  take(touch: Touch, node: Node): void {
    if (!this.down.includes(touch)) return;
    const before = touch.way;
    touch.isTaken = true;
    this.give(touch, node);
    const losers = before.filter(one => !touch.way.includes(one));
    this.send('touchcancel', touch, losers);
  }

  /** A step of the mouse wheel, in scene units, goes to the node that a touch there would belong to. */
  wheel(x: number, y: number, amount: number): void {
    const target = this.targetAt({ x, y });
    if (!target) return;
    const step = new Touch(-1, x, y);
    step.dy = amount;
    this.give(step, target);
    this.send('wheel', step);
  }

  /** The node that a touch at this place would belong to, among one node and all below it. */
  targetAt(point: Point, node = this.root): Node | null {
    if (!node.active || (node.clip && !node.clip(point))) return null;
    for (let i = node.children.length - 1; i >= 0; i--) {
      const target = this.targetAt(point, node.children[i]);
      if (target) return target;
    }
    return kinds.some(kind => node.listensTo(kind)) && node.holds(point) ? node : null;
  }

  private lift(id: number): Touch | undefined {
    this.idle.delete(id);
    const index = this.down.findIndex(t => t.id === id);
    return index < 0 ? undefined : this.down.splice(index, 1)[0];
  }

  private shift(touch: Touch, x: number, y: number): void {
    touch.dx = x - touch.x;
    touch.dy = y - touch.y;
    touch.x = x;
    touch.y = y;
  }

  private give(touch: Touch, target: Node): void {
    touch.target = target;
    touch.way = [];
    for (let node: Node | null = target; node; node = node.parent) touch.way.push(node);
  }

  private send(kind: TouchKind, touch: Touch, way = touch.way): void {
    touch.stopped = false;
    for (const node of way) {
      node.emit(kind, touch);
      if (touch.stopped) return;
    }
  }
}
