import { ease, type Node, stopTweens, tween } from '../../../engine/index.ts';
import type { KitLevel } from './KitLevel.ts';
import { eachName, holderOf } from './names.ts';
import type { Move } from './Plan.ts';

const WAY = { up: [0, 150], down: [0, -150], left: [-150, 0], right: [150, 0], side: [150, 0], any: [150, 0] } as const;

/** Lets a hand act out the move that is open. */
export class Guide {
  private hand: Node | null = null;
  private start = { x: 0, y: 0, scale: 1 };

  constructor(private readonly level: KitLevel) {}

  show(move: Move | undefined): void {
    const hand = move?.guide ? this.level.nodeOf(move.guide) : null;
    if (hand === this.hand) return;
    if (this.hand) {
      stopTweens(this.hand);
      Object.assign(this.hand, this.start, { active: false });
    }
    this.hand = hand;
    if (!hand || !move) return;
    hand.active = true;
    const { x, y, scale } = hand;
    this.start = { x, y, scale };
    const there = tween(hand);
    if (move.on) {
      const goal = hand.parent!.toLocal(this.level.nodeOf(holderOf(eachName(move.on)[0])).worldPosition);
      there.to(0.8, { x: goal.x, y: goal.y }, ease.sineInOut).delay(0.4).set({ x, y }).delay(0.3);
    } else if (!move.do || !(move.do in WAY)) {
      there.to(0.35, { scale: scale * 0.85 }).to(0.35, { scale });
    } else {
      const [dx, dy] = WAY[move.do as keyof typeof WAY];
      there.by(0.5, { x: dx, y: dy }, ease.sineInOut).delay(0.2).set({ x, y }).delay(0.3);
    }
    void there.forever().start();
  }
}
