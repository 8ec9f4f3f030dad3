import { clock, type Node, type Point, steadyNow, type Touch } from '../../../engine/index.ts';
import { Stroke } from './inside/Stroke.ts';

/** A finger on a box, and the way it went since its start, in world units. */
export interface Touched {
  box: Node;
  dx: number;
  dy: number;
  /** The way since it last turned round; none when that has counted already. */
  stroke: Point;
  /** It has been on the box for a second. */
  held: boolean;
  /** It came right after another one on the same box. */
  again: boolean;
  /** The finger wasn't lifted: the box went out of sight, or the player left the app. */
  lost: boolean;
}

/** What becomes of the rest of a touch: false is nothing, other hands take it over. */
export type Rest = boolean | Hands | undefined;

/** What becomes of a touch on a box. */
export interface Hands {
  /** So far the finger must rise to take the box out of a list, which scrolls otherwise. */
  lift?: number;
  /** Another way that takes it out. */
  pulled?(touch: Touch): boolean;
  down?(touched: Touched, touch: Touch): Rest;
  move?(touched: Touched, touch: Touch): Rest;
  /** It has been on the box for a second. */
  hold?(touched: Touched, touch: Touch): Rest;
  up?(touched: Touched, touch: Touch): void;
}

interface Followed {
  readonly touch: Touch;
  readonly box: Node;
  /** By `fingerTime`. */
  readonly since: number;
  /** It came right after another one on the same box. */
  readonly again: boolean;
  readonly stroke: Stroke;
  hands: Hands;
  isTaken: boolean;
}

/** Seconds by which fingers are timed: where a phone draws slowly, the play's clock falls behind them. */
export const fingerTime = (): number => steadyNow() / 1000;

/** Seconds of a long press, and at most of the first touch of a double tap and of the pause after it. */
const HOLD = 1;
const DOUBLE = 0.25;
/** Units to the side after which a list would begin to scroll. */
const ASIDE = 10;

/**
 * Follows one finger through the level; others are ignored until it is lifted, or has tapped. Every followed touch ends once:
 * lifted anywhere, or lost because its box was hidden or the player left.
 */
export class TouchFollower {
  private followed: Followed | null = null;
  /** The finger that was followed last, up to its end or not. */
  private heard?: Touch;
  private tapped?: { box: Node; at: number };
  /** When the last touch was over, by `fingerTime`. */
  protected endedAt = Number.NEGATIVE_INFINITY;

  listen(box: Node, hands: Hands): void {
    box.offOwner(this);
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

  /** Answers whether the finger is followed. Its first stroke may have begun elsewhere. */
  protected begin(touch: Touch, box: Node, hands: Hands, from: Point = touch): boolean {
    if (!hands.lift) touch.stop();
    // two thumbs tap in turn, and the first one may still be down
    if (this.followed?.box === box && this.followed.stroke.isCounted) this.followed = null;
    if (this.followed) return false;
    this.heard = touch;
    const { tapped } = this;
    const now = fingerTime();
    const again = tapped?.box === box && now - tapped.at <= DOUBLE;
    this.followed = { touch, hands, box, since: now, again, stroke: new Stroke({ x: from.x, y: from.y }), isTaken: false };
    if (!hands.lift) this.take(touch);
    return true;
  }

  private take(touch: Touch): void {
    const followed = this.followed!;
    followed.isTaken = true;
    this.tell('down', touch);
    const waiting = clock.every(0, () => {
      const isOver = this.followed !== followed;
      if (!isOver && !isHeld(followed)) return;
      waiting.cancel();
      if (!isOver) this.tell('hold', touch);
    });
  }

  private tell(event: 'down' | 'move' | 'hold', touch: Touch): void {
    const followed = this.followed!;
    const rest = followed.hands[event]?.(this.describe(touch), touch) ?? true;
    if (rest !== true) followed.hands = rest || {};
  }

  protected move(touch: Touch): void {
    const { followed } = this;
    if (followed?.touch === touch && !followed.isTaken) {
      if (touch.y - touch.startY < followed.hands.lift! && !isSlanting(touch) && !followed.hands.pulled?.(touch)) return;
      this.take(touch);
    }
    touch.stop();
    if (this.followed?.touch !== touch) return;
    this.followed.stroke.follow(touch);
    this.tell('move', touch);
  }

  protected follows(touch: Touch): boolean {
    return this.followed?.touch === touch;
  }
  protected hasHeard(touch: Touch): boolean {
    return this.heard === touch;
  }

  /** The stroke under way has counted: the next one begins where the finger turns round, or `every` so many units. */
  countStroke(every?: number): void {
    this.followed?.stroke.count(every);
  }

  protected end(touch: Touch): void {
    const { followed } = this;
    if (followed?.touch === touch && !followed.isTaken) {
      this.followed = null;
      return;
    }
    touch.stop();
    if (followed?.touch !== touch) return;
    followed.stroke.follow(touch);
    const touched = { ...this.describe(touch), lost: !touch.isLifted };
    this.followed = null;
    const now = fingerTime();
    this.endedAt = now;
    this.tapped = now - followed.since <= DOUBLE ? { box: followed.box, at: now } : undefined;
    followed.hands.up?.(touched, touch);
  }

  private describe(touch: Touch): Touched {
    const { box, again, stroke } = this.followed!;
    const [dx, dy] = [touch.x - touch.startX, touch.y - touch.startY];
    return { box, dx, dy, stroke: stroke.way, held: isHeld(this.followed!), again, lost: false };
  }
}

const isHeld = ({ since }: Followed): boolean => fingerTime() - since > HOLD - 0.01;

/** A finger on its way to something low beside the list takes a thing out, though it hardly rises at first. A level one scrolls. */
function isSlanting({ x, y, startX, startY }: Touch): boolean {
  const aside = Math.abs(x - startX);
  return aside > ASIDE && 2 * (y - startY) >= aside;
}

/** What a finger has done with a box that it only touches. */
export const atRest = (box: Node): Touched => ({ box, dx: 0, dy: 0, stroke: { x: 0, y: 0 }, held: false, again: false, lost: false });
