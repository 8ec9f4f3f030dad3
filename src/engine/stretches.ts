/** What tweens are put together from. */
import type { Easing } from './easing.ts';

/** The numeric fields of a target: a node's x, y, scale, angle, opacity, width, height; a sprite's fillRange. */
export type Values<T> = { [K in keyof T as T[K] extends number ? K : never]?: number };

/** What tweens move: a node, a component, or any object with numbers. */
export interface Target {
  readonly isValid?: boolean;
}

/** One stretch of a tween. `advance` answers the time it didn't need, or -1 while it goes on. */
export interface Stretch {
  restart(): void;
  advance(dt: number): number;
}

export class Glide<T extends Target> implements Stretch {
  private time = 0;
  private from?: Record<string, number>;

  constructor(
    private readonly target: T,
    private readonly seconds: number,
    private readonly values: Values<T>,
    private readonly relative: boolean,
    private readonly easing: Easing,
  ) {}

  restart(): void {
    this.time = 0;
    this.from = undefined;
  }

  advance(dt: number): number {
    const fields = this.target as unknown as Record<string, number>;
    const goals = this.values as Record<string, number>;
    this.from ??= Object.fromEntries(Object.keys(goals).map(key => [key, fields[key]]));
    this.time += dt;
    const part = this.time >= this.seconds - 1e-9 ? 1 : this.easing(this.time / this.seconds);
    for (const key in goals) {
      const from = this.from[key];
      const way = this.relative ? goals[key] : goals[key] - from;
      fields[key] = from + way * part;
    }
    return this.time >= this.seconds - 1e-9 ? Math.max(0, this.time - this.seconds) : -1;
  }
}

export class Rest implements Stretch {
  private left: number;
  constructor(private readonly seconds: number) {
    this.left = seconds;
  }
  restart(): void {
    this.left = this.seconds;
  }
  advance(dt: number): number {
    this.left -= dt;
    return this.left <= 1e-9 ? Math.max(0, -this.left) : -1;
  }
}

export class Call implements Stretch {
  constructor(private readonly action: () => void) {}
  restart(): void {}
  advance(dt: number): number {
    this.action();
    return dt;
  }
}

export class Sequence implements Stretch {
  private at = 0;
  constructor(private readonly stretches: Stretch[]) {}
  restart(): void {
    this.at = 0;
    this.stretches[0]?.restart();
  }
  advance(dt: number): number {
    let left = dt;
    while (this.at < this.stretches.length) {
      left = this.stretches[this.at].advance(left);
      if (left < 0) return -1;
      this.stretches[++this.at]?.restart();
    }
    return left;
  }
}

export class Together implements Stretch {
  private going: Stretch[] = [];
  constructor(private readonly stretches: Stretch[]) {
    this.going = stretches;
  }
  restart(): void {
    this.going = this.stretches;
    for (const stretch of this.stretches) stretch.restart();
  }
  advance(dt: number): number {
    let least = dt;
    this.going = this.going.filter(stretch => {
      const left = stretch.advance(dt);
      if (left >= 0) least = Math.min(least, left);
      return left < 0;
    });
    return this.going.length ? -1 : least;
  }
}

export class Repeat implements Stretch {
  private done = 0;
  constructor(
    private readonly stretch: Stretch,
    private readonly times: number,
  ) {}
  restart(): void {
    this.done = 0;
    this.stretch.restart();
  }
  advance(dt: number): number {
    let left = dt;
    while (this.done < this.times) {
      const before = left;
      left = this.stretch.advance(left);
      if (left < 0) return -1;
      this.done++;
      this.stretch.restart();
      // a round that takes no time would repeat for ever within one frame
      if (left === before && this.times === Number.POSITIVE_INFINITY) return -1;
    }
    return left;
  }
}
