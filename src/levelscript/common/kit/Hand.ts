import { ease, type Node, type Point, stopTweens, tween } from '../../../engine/index.ts';
import { gestures } from './gestures.ts';
import { copyOf } from './looks.ts';
import type { Gesture } from './Plan.ts';
import type { Sign } from './signs.ts';

/** Length of a stroke that the hand shows. */
const STROKE = 150;
/** From the tip of the finger to the middle of the hand. */
const TIP: Point = { x: 10, y: -56 };

/** What a hand does, as it is now. Places are world space. */
interface Act {
  gesture: Gesture;
  start: Point;
  /** Where a thing is carried, how far it is lifted before, and the pictures of the thing. */
  carry?: { goal: Point; lift?: number; pictures: Node[] };
}

/** A hand that acts out a move. */
export class Hand {
  /** Grows with each move that is acted out, so that earlier ones end. */
  private turn = 0;
  private ghost?: Sign;

  /** @param hand its picture */
  constructor(private readonly hand: Node) {}

  rest(): void {
    this.turn++;
    this.ghost?.destroy();
    stopTweens(this.hand);
    this.hand.active = false;
  }

  /** Again and again, until it rests. */
  async act(next: () => Act): Promise<void> {
    const { hand } = this,
      turn = ++this.turn,
      layer = hand.parent!;
    while (this.turn === turn && hand.isValid) {
      const { gesture, start, carry } = next(),
        { way, taps, stays = 0 } = gestures[gesture],
        there = ({ x, y }: Point) => layer.toLocal({ x: x + TIP.x, y: y + TIP.y });
      Object.assign(hand, { ...there(start), scale: 1, opacity: 0, active: true });
      const acting = tween(hand).to(0.2, { opacity: 255 }).to(0.2, { scale: 0.85 });
      for (let tap = 1; tap < taps; tap++) acting.to(0.1, { scale: 1 }).to(0.1, { scale: 0.85 });
      if (carry) {
        const ghost = this.haunt(carry.pictures, start),
          above = { x: start.x, y: start.y + (carry.lift ?? 0) },
          lifting = carry.lift ? 0.4 : 0;
        acting.together(
          tween(hand).to(lifting, there(above), ease.sineInOut).to(0.8, there(carry.goal), ease.sineInOut),
          tween<Node>(ghost).to(lifting, layer.toLocal(above), ease.sineInOut).to(0.8, layer.toLocal(carry.goal), ease.sineInOut),
        );
      } else {
        // towards either side it goes once
        const goals = way.length === 2 ? way.slice(0, 1) : way;
        for (const { x, y } of goals) acting.to(0.5, there({ x: start.x + STROKE * x, y: start.y + STROKE * y }), ease.sineInOut);
      }
      await acting.delay(stays).to(0.15, { scale: 1 }).to(0.2, { opacity: 0 }).delay(0.4).start();
    }
  }

  /** A faint copy of the thing goes along. */
  private haunt(pictures: Node[], start: Point): Sign {
    const layer = this.hand.parent!;
    this.ghost?.destroy();
    this.ghost = copyOf(pictures);
    layer.insertChild(this.ghost, layer.children.indexOf(this.hand));
    return Object.assign(this.ghost, { ...layer.toLocal(start), opacity: 150 });
  }
}
