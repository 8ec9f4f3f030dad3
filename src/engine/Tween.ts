import { clock } from './Clock.ts';
import { type Easing, ease } from './easing.ts';

/** The numeric fields of a target: a node's x, y, scale, angle, opacity, width, height; a sprite's fillRange. */
export type Values<T> = { [K in keyof T as T[K] extends number ? K : never]?: number };

interface Target {
  readonly isValid?: boolean;
}

/** One stretch of a tween. `advance` answers the time it didn't need, or -1 while it goes on. */
interface Stretch {
  restart(): void;
  advance(dt: number): number;
}

class Glide<T extends Target> implements Stretch {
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
      const from = this.from[key],
        way = this.relative ? goals[key] : goals[key] - from;
      fields[key] = from + way * part;
    }
    return this.time >= this.seconds - 1e-9 ? Math.max(0, this.time - this.seconds) : -1;
  }
}

class Rest implements Stretch {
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

class Call implements Stretch {
  constructor(private readonly action: () => void) {}
  restart(): void {}
  advance(dt: number): number {
    this.action();
    return dt;
  }
}

class Sequence implements Stretch {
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

class Together implements Stretch {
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

class Repeat implements Stretch {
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

const running = new WeakMap<object, Set<{ stop(): void }>>();

/**
 * Changes numbers of its target over time: `tween(node).to(0.3, { x: 10 }).delay(1).call(done).start()`.
 * It goes on while its node is hidden; only stopping it or destroying the node ends it early.
 */
export class Tween<T extends Target> {
  /** For tweens that take this one in. */
  readonly stretches: Stretch[] = [];
  /** Time scale; it can be changed on the way. */
  speed = 1;
  private finish?: () => void;

  constructor(readonly target: T) {}

  to(seconds: number, values: Values<T>, easing: Easing = ease.linear): this {
    return this.add(new Glide(this.target, seconds, values, false, easing));
  }

  /** Changes by these amounts. */
  by(seconds: number, values: Values<T>, easing: Easing = ease.linear): this {
    return this.add(new Glide(this.target, seconds, values, true, easing));
  }

  set(values: Values<T>): this {
    return this.to(0, values);
  }

  delay(seconds: number): this {
    return this.add(new Rest(seconds));
  }

  call(action: () => void): this {
    return this.add(new Call(action));
  }

  /** Runs other tweens side by side, and goes on when the longest is over. They aren't started themselves. */
  together(...tweens: { readonly stretches: Stretch[] }[]): this {
    return this.add(new Together(tweens.map(t => new Sequence(t.stretches))));
  }

  /** Repeats all that was said so far, so many times in all. */
  repeat(times: number): this {
    const before = new Sequence(this.stretches.splice(0));
    return this.add(new Repeat(before, times));
  }

  forever(): this {
    return this.repeat(Number.POSITIVE_INFINITY);
  }

  /** The promise is kept when the tween is over, also when it was stopped. */
  start(): Promise<void> {
    this.stop();
    const whole = new Sequence(this.stretches);
    whole.restart();
    const siblings = running.get(this.target) ?? new Set();
    running.set(this.target, siblings.add(this));
    return new Promise(resolve => {
      let over = false;
      const finish = () => {
        over = true;
        siblings.delete(this);
        resolve();
      };
      this.finish = finish;
      clock.run(dt => {
        let done = true;
        try {
          done = over || this.target.isValid === false || whole.advance(dt * this.speed) >= 0;
        } finally {
          if (done) finish();
        }
        return !over;
      });
    });
  }

  stop(): void {
    this.finish?.();
  }

  private add(stretch: Stretch): this {
    this.stretches.push(stretch);
    return this;
  }
}

export const tween = <T extends Target>(target: T): Tween<T> => new Tween(target);

/** Ends every tween of a target where it is. */
export function stopTweens(target: object): void {
  for (const one of [...(running.get(target) ?? [])]) one.stop();
}
