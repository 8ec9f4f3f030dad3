import { guarded } from './machine.ts';

/** Whoever owns a timer: it stands still while `runs` is false and ends when `isValid` is. */
export interface TimerOwner {
  readonly isValid: boolean;
  readonly runs: boolean;
}

export interface Timer {
  cancel(): void;
}

/** Something that moves on with the clock, such as a tween. Answers false when it is over. */
export type Runner = (dt: number) => boolean;

/**
 * Engine time. It moves only when it is stepped, so a test plays minutes in milliseconds and the app stands still in the
 * background. Everything runs in the order in which it was added; what is added during a step waits for the next one.
 */
export class Clock {
  /** Seconds since the start. */
  now = 0;
  private readonly runners = new Set<Runner>();

  step(dt: number): void {
    this.now += dt;
    for (const runner of [...this.runners]) {
      // a reset meanwhile ends them all
      if (this.runners.has(runner) && !guarded(() => runner(dt))) this.runners.delete(runner);
    }
  }

  run(runner: Runner): void {
    this.runners.add(runner);
  }

  after(seconds: number, action: () => void, owner?: TimerOwner): Timer {
    return this.every(seconds, action, owner, 1);
  }

  /** With the clock's next step. It comes after the updates of a frame, so what an update asks for happens in the same one. */
  nextFrame(action: () => void, owner?: TimerOwner): Timer {
    return this.after(0, action, owner);
  }

  /** Repeats `times` times, also after an error; an interval of 0 means once a frame. */
  every(seconds: number, action: () => void, owner?: TimerOwner, times = Number.POSITIVE_INFINITY): Timer {
    let left = times;
    let passed = 0;
    this.run(dt => {
      if (left > 0 && owner && !owner.runs) return owner.isValid;
      passed += dt;
      // a hair of tolerance: sixty sixtieths are a second
      while (left > 0 && passed >= seconds - 1e-9) {
        passed -= seconds;
        left--;
        guarded(action);
        if (seconds === 0 || (owner && !owner.runs)) break;
      }
      return left > 0 && owner?.isValid !== false;
    });
    return {
      cancel() {
        left = 0;
      },
    };
  }

  reset(): void {
    this.now = 0;
    this.runners.clear();
  }
}

export const clock = new Clock();
