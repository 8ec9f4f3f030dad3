import { clock, type Node, type Touch } from '../../../engine/index.ts';
import type { Gesture, Touched } from './Plan.ts';

/** What becomes of a touch on a box. When one of these answers false, the rest of the touch does nothing. */
export interface Hands {
  /** So far the finger must rise to take the box out of a list, which scrolls otherwise. */
  lift?: number;
  down?(touched: Touched, touch: Touch): boolean | undefined;
  move?(touched: Touched, touch: Touch): boolean | undefined;
  /** It has been on the box for a second. */
  hold?(touched: Touched, touch: Touch): boolean | undefined;
  up?(touched: Touched, touch: Touch): void;
}

interface Followed {
  readonly touch: Touch;
  readonly box: Node;
  readonly since: number;
  /** It came right after another one on the same box. */
  readonly again: boolean;
  hands: Hands;
  isTaken: boolean;
}

/** Seconds of a long press, and between the two touches of a double tap. */
const HOLD = 1,
  DOUBLE = 0.25;

/**
 * Follows one finger through the level; others are ignored until it is lifted. Every followed touch ends once: lifted anywhere,
 * or lost because its box was hidden or the player left.
 */
export class TouchFollower {
  private followed: Followed | null = null;
  private before: Followed | null = null;

  listen(box: Node, hands: Hands): void {
    this.ignore(box);
    box.on('touchstart', touch => this.begin(touch, box, hands), this);
    box.on('touchmove', touch => this.move(touch), this);
    box.on('touchend', touch => this.end(touch), this);
    box.on('touchcancel', touch => this.end(touch), this);
  }

  /** The box hears no more touches; one that it holds is lost. */
  ignore(box: Node): void {
    box.offOwner(this);
    if (this.followed?.box === box) this.end(this.followed.touch);
  }

  private begin(touch: Touch, box: Node, hands: Hands): void {
    if (!hands.lift) touch.stop();
    if (this.followed) return;
    const { before } = this,
      again = before?.box === box && clock.now - before.since <= DOUBLE;
    this.followed = this.before = { touch, hands, box, since: clock.now, again, isTaken: false };
    if (!hands.lift) this.take(touch);
  }

  private take(touch: Touch): void {
    const followed = this.followed!;
    followed.isTaken = true;
    this.tell('down', touch);
    clock.after(HOLD, () => {
      if (this.followed === followed) this.tell('hold', touch);
    });
  }

  private tell(event: 'down' | 'move' | 'hold', touch: Touch): void {
    const followed = this.followed!;
    if (followed.hands[event]?.(this.describe(touch), touch) === false) followed.hands = {};
  }

  private move(touch: Touch): void {
    const { followed } = this;
    if (followed?.touch === touch && !followed.isTaken) {
      if (touch.y - touch.startY < followed.hands.lift!) return;
      this.take(touch);
    }
    touch.stop();
    if (this.followed?.touch === touch) this.tell('move', touch);
  }

  private end(touch: Touch): void {
    const { followed } = this;
    if (followed?.touch === touch && !followed.isTaken) {
      this.followed = null;
      return;
    }
    touch.stop();
    if (followed?.touch !== touch) return;
    const touched = { ...this.describe(touch), lost: !touch.isLifted };
    this.followed = null;
    followed.hands.up?.(touched, touch);
  }

  private describe(touch: Touch): Touched {
    const { box, since, again } = this.followed!;
    return { box, dx: touch.x - touch.startX, dy: touch.y - touch.startY, held: clock.now - since > HOLD - 0.01, again, lost: false };
  }
}

const TAP = 15;

/** Whether what a finger did is that gesture; a drop is any way. `swipe` is the shortest way of a swipe. */
export function isGesture(gesture: Gesture, { dx, dy, held, again }: Touched, swipe: number): boolean {
  switch (gesture) {
    case 'drop':
      return true;
    case 'tap':
      return Math.hypot(dx, dy) < TAP;
    case 'double':
      return again && Math.hypot(dx, dy) < TAP;
    case 'hold':
      return held && Math.hypot(dx, dy) < TAP;
    case 'left':
      return dx < -swipe;
    case 'right':
      return dx > swipe;
    case 'up':
      return dy > swipe;
    case 'down':
      return dy < -swipe;
    case 'side':
      return Math.abs(dx) > swipe;
    case 'any':
      return Math.hypot(dx, dy) > swipe;
  }
}
