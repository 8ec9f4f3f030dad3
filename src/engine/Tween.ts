import { clock } from './Clock.ts';
import { type Easing, ease } from './easing.ts';
import { Call, Glide, Repeat, Rest, Sequence, type Stretch, type Target, Together, type Values } from './stretches.ts';

/** By target. */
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
