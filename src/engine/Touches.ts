import type { Point } from './geometry.ts';
import type { Node } from './Node.ts';

export type TouchKind = 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel';
const kinds: TouchKind[] = ['touchstart', 'touchmove', 'touchend', 'touchcancel'];

/** One finger from its start to its end; the same object comes with each of its events. Places are world space. */
export class Touch {
  /** The node that the touch belongs to, wherever the finger goes. */
  target!: Node;
  x: number;
  y: number;
  /** The way since its last event. */
  dx = 0;
  dy = 0;
  stopped = false;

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
 * Hands touches to nodes. A touch belongs to the topmost shown node under it that listens to touches; it bubbles to the
 * parents, which hear it too. It ends on the node where it began: `touchend` inside, `touchcancel` outside, and also when the
 * node is hidden or destroyed or the system takes the finger away. So every started touch ends once.
 */
export class Touches {
  /** The fingers on the screen now, the earliest first. */
  readonly down: Touch[] = [];

  constructor(private readonly root: Node) {}

  begin(id: number, x: number, y: number): void {
    this.cancel(id);
    const target = this.targetAt(this.root, { x, y });
    if (!target) return;
    const touch = new Touch(id, x, y);
    touch.target = target;
    this.down.push(touch);
    this.send('touchstart', touch);
  }

  move(id: number, x: number, y: number): void {
    const touch = this.down.find(t => t.id === id);
    if (!touch || (x === touch.x && y === touch.y)) return;
    this.shift(touch, x, y);
    this.send('touchmove', touch);
  }

  end(id: number, x: number, y: number): void {
    const touch = this.lift(id);
    if (!touch) return;
    this.shift(touch, x, y);
    this.send(touch.target.isShown && touch.target.holds(touch) ? 'touchend' : 'touchcancel', touch);
  }

  cancel(id: number): void {
    const touch = this.lift(id);
    if (!touch) return;
    touch.dx = touch.dy = 0;
    this.send('touchcancel', touch);
  }

  /** The mouse wheel turned over a place: the topmost node there that hears "wheel" gets the way in scene units, down is positive. */
  wheel(x: number, y: number, way: number): void {
    this.targetAt(this.root, { x, y }, ['wheel'])?.emit('wheel', way);
  }

  /** For the app going into the background. */
  cancelAll(): void {
    for (const { id } of [...this.down]) this.cancel(id);
  }

  /** Frees the touches whose node went out of sight. Once a frame. */
  check(): void {
    for (const { id, target } of [...this.down]) if (!target.isShown) this.cancel(id);
  }

  /** Gives a touch to another node: the old one hears `touchcancel`, the new one all that follows. For lists that begin to scroll. */
  take(touch: Touch, node: Node): void {
    if (touch.target === node || !this.down.includes(touch)) return;
    const { target } = touch;
    this.send('touchcancel', touch, node);
    if (touch.target === target) touch.target = node;
  }

  /** The node that a touch at this place would belong to. */
  targetAt(node: Node, point: Point, events: readonly string[] = kinds): Node | null {
    if (!node.active || (node.clip && !node.clip(point))) return null;
    for (let i = node.children.length - 1; i >= 0; i--) {
      const target = this.targetAt(node.children[i], point, events);
      if (target) return target;
    }
    return events.some(event => node.listensTo(event)) && node.holds(point) ? node : null;
  }

  private lift(id: number): Touch | undefined {
    const index = this.down.findIndex(t => t.id === id);
    return index < 0 ? undefined : this.down.splice(index, 1)[0];
  }

  private shift(touch: Touch, x: number, y: number): void {
    touch.dx = x - touch.x;
    touch.dy = y - touch.y;
    touch.x = x;
    touch.y = y;
  }

  /** Up to, and without, the node `before`. */
  private send(kind: TouchKind, touch: Touch, before: Node | null = null): void {
    touch.stopped = false;
    const way: Node[] = [];
    for (let node: Node | null = touch.target; node && node !== before; node = node.parent) way.push(node);
    for (const node of way) {
      node.emit(kind, touch);
      if (touch.stopped) return;
    }
  }
}
