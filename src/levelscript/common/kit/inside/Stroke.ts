import { distance, type Point } from '../../../../engine/index.ts';

/** Units that a finger goes back before it has turned round. */
const BACK = 10;

/** The stroke that a finger makes: rubbing to and fro makes a new one at every turn. */
export class Stroke {
  /** Counted already. */
  isCounted = false;
  private tip: Point;
  private countedAt?: { tip: Point; every: number };

  constructor(private from: Point) {
    this.tip = from;
  }

  /** Its way so far, at its furthest. */
  get way(): Point {
    const { tip, from, countedAt } = this;
    if (this.isCounted && countedAt && distance(tip, countedAt.tip) < countedAt.every) return { x: 0, y: 0 };
    return { x: tip.x - from.x, y: tip.y - from.y };
  }

  /** Only the next one can count again, or this one `every` so many units further on. */
  count(every = Number.POSITIVE_INFINITY): void {
    this.isCounted = true;
    this.countedAt = { tip: this.tip, every };
  }

  follow({ x, y }: Point): void {
    const way = { x: this.tip.x - this.from.x, y: this.tip.y - this.from.y };
    const length = Math.hypot(way.x, way.y);
    const forward = length ? ((x - this.tip.x) * way.x + (y - this.tip.y) * way.y) / length : 0;
    if (forward < 0 && forward > -BACK) return;
    if (forward < 0) {
      this.from = this.tip;
      this.isCounted = false;
    }
    this.tip = { x, y };
  }
}
