import { ease, type Node, type Point, stopTweens, tween } from '../../../engine/index.ts';
import { gestures } from './gestures.ts';
import { copyOf } from './looks.ts';
import type { Gesture } from './Plan.ts';
import { pressed, type Sign, TIP } from './signs.ts';

/** Length of a stroke that the hand shows. */
const STROKE = 150;

/** What a hand does, as it is now. Places are world space. */
export interface Act {
  gesture: Gesture;
  start: Point;
  /** Where a thing is carried, its pictures, and the places that the finger passes on the way. */
  carry?: { goal: Point; pictures: Node[]; past?: Point[] };
}

/** A hand that acts out a move. */
export class Hand {
  /** Grows with each move that is acted out, so that earlier ones end. */
  private turn = 0;
  /** Goes along under its finger. */
  private below?: Sign;

  /** @param hand its picture */
  constructor(private readonly hand: Node) {}

  rest(): void {
    this.turn++;
    this.below?.destroy();
    stopTweens(this.hand);
    this.hand.active = false;
  }

  /** Again and again, until it rests. */
  async act(next: () => Act | Promise<Act>): Promise<void> {
    const { hand } = this;
    const turn = ++this.turn;
    while (this.turn === turn && hand.isValid) {
      const act = await next();
      if (this.turn === turn) await this.once(act);
    }
  }

  private async once({ gesture, start, carry }: Act): Promise<void> {
    const { hand } = this;
    const { way, taps, stays = 0 } = gestures[gesture];
    const layer = hand.parent!;
    const there = ({ x, y }: Point) => layer.toLocal({ x: x - TIP.x, y: y - TIP.y });
    const below = this.lay(carry ? copyOf(carry.pictures) : pressed(), start);
    // a disc spreads as long as the finger stays
    const down = carry ? { opacity: 150 } : { opacity: 255, scale: stays ? 1.8 : 1 };
    const acting = tween(hand).to(0.2, { opacity: 255 });
    const press = () => acting.together(tween(hand).to(0.15, { scale: 0.85 }), tween<Node>(below).to(0.15 + stays, down));
    const lift = () =>
      acting.together(tween(hand).to(0.15, { scale: 1 }), tween<Node>(below).to(0.15, { opacity: 0 }).set({ scale: below.scale }));
    const go = (seconds: number, goal: Point) =>
      acting.together(
        tween(hand).to(seconds, there(goal), ease.sineInOut),
        tween<Node>(below).to(seconds, layer.toLocal(goal), ease.sineInOut),
      );
    Object.assign(hand, { ...there(start), scale: 1, opacity: 0, active: true });
    for (let tap = 1; tap < taps; tap++) {
      press();
      lift();
    }
    press();
    if (carry) {
      for (const place of carry.past ?? []) go(0.4, place);
      go(0.8, carry.goal);
    } else {
      // where either way will do it goes one of them
      const places = way.length === 2 ? way.slice(0, 1) : way;
      for (const { x, y } of places) go(0.5, { x: start.x + STROKE * x, y: start.y + STROKE * y });
    }
    lift();
    await acting.to(0.2, { opacity: 0 }).delay(0.4).start();
  }

  private lay(below: Sign, start: Point): Sign {
    const layer = this.hand.parent!;
    this.below?.destroy();
    this.below = Object.assign(below, { ...layer.toLocal(start), opacity: 0 });
    layer.insertChild(below, layer.children.indexOf(this.hand));
    return below;
  }
}
