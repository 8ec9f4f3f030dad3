import { machine, type Node, type Point, rectsMeet } from '../../../engine/index.ts';
import { solid } from './hits.ts';
import { eachName } from './names.ts';
import type { Name, PlanLevel } from './Plan.ts';

/** How a thing swims, runs or falls, again and again. */
interface Habit {
  /** Stretch by stretch from its place in the prefab, in units and seconds. The prefab draws it as it looks on the first one. */
  way: (Partial<Point> & { for: number })[];
  /** Seconds out of sight after each way, or their least and most. Without it the end of the way is its start. */
  away?: number | [number, number];
  /** Seconds out of sight before the first way; of several things each comes so much later than the one before. */
  late?: number;
  /** Each way begins up to so far to the left or right. */
  spread?: number;
}

/**
 * Things that move by themselves until they are caught, and stand still while the game halts the play. Whatever hides one takes it
 * out; shown again, it begins anew.
 */
export class Prey {
  private readonly things: Thing[];
  private isOver = false;

  constructor(level: PlanLevel, habits: Record<Name, Habit>) {
    this.things = Object.entries(habits).flatMap(([names, habit]) =>
      eachName(names).map((name, i) => new Thing(level.nodeOf(name), habit, (habit.late ?? 0) * (i + 1))),
    );
    void level.eachFrame(frames => {
      for (const thing of this.things) if (!this.isOver) thing.live(frames / 60);
      return this.isOver;
    });
  }

  /** Those in sight that a net touches, in the order of the habits. Of a net or thing with a child `box` only that counts. */
  touching(net: Node): Node[] {
    const box = solid(net).worldBox();
    return this.things.flatMap(({ node }) => (node.isShown && rectsMeet(box, solid(node).worldBox()) ? node : []));
  }

  /** It stays where it is, or goes on. */
  hold(node: Node, isHeld = true): void {
    for (const thing of this.things) if (thing.node === node) thing.isHeld = isHeld;
  }

  /** All stay where they are for good. */
  end(): void {
    this.isOver = true;
  }
}

class Thing {
  isHeld = false;
  private readonly home: Point;
  private readonly scaleX: number;
  private start: Point;
  /** Seconds since its way began; below 0 it is out of sight. */
  private time = 0;
  private isTaken = false;

  constructor(
    readonly node: Node,
    private readonly habit: Habit,
    late: number,
  ) {
    this.start = this.home = node.position;
    this.scaleX = node.scaleX;
    this.begin(late);
  }

  live(seconds: number): void {
    const { node, habit } = this;
    if (this.isTaken && node.active) this.begin();
    this.isTaken = this.time >= 0 && !node.active;
    if (this.isHeld || this.isTaken) return;
    this.time += seconds;
    const length = habit.way.reduce((sum, stretch) => sum + stretch.for, 0);
    if (this.time >= length && habit.away === undefined) this.time -= length;
    else if (this.time >= length) this.begin(between(habit.away!));
    node.active = this.time >= 0;
    this.place();
  }

  private begin(away = 0): void {
    const { spread = 0 } = this.habit;
    this.start = { x: this.home.x + spread * (2 * machine.random() - 1), y: this.home.y };
    this.time = -away;
    this.node.active = !away;
  }

  private place(): void {
    const { way } = this.habit;
    let { x, y } = this.start;
    let left = Math.max(0, this.time);
    for (const stretch of way) {
      if (left <= 0) break;
      const part = Math.min(1, left / stretch.for);
      x += part * (stretch.x ?? 0);
      y += part * (stretch.y ?? 0);
      left -= stretch.for;
      const turns = (way[0].x ?? 0) * (stretch.x ?? 0) < 0;
      this.node.scaleX = turns ? -this.scaleX : this.scaleX;
    }
    this.node.position = { x, y };
  }
}

function between(range: number | [number, number]): number {
  const [least, most = least] = [range].flat();
  return least + (most - least) * machine.random();
}
