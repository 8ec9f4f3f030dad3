import { machine } from '../../engine/index.ts';
import { LocalStorage } from '../LocalStorage.ts';
import { unixTime } from '../Utils.ts';

const START = 'sdk_s_c_t';
const END = 'sdk_e_c_t';
/** Seconds between two ticks. A closed app loses no more of its time. */
const TICK = 10;
/** A longer period comes from a clock that was changed. */
const DAY = 86_400;

/** Measures how long the game is in the foreground. The running period lies in storage, so that the next start can report it. */
export class OnlineTime {
  /** Something new for each run of the timer. */
  private run: object | null = null;

  async start(): Promise<void> {
    if (this.run) return;
    const run = {};
    this.run = run;
    LocalStorage.setItem(START, unixTime());
    for (;;) {
      await machine.wait(TICK);
      if (this.run !== run) return;
      this.tick();
    }
  }

  stop(): void {
    if (this.run) this.tick();
    this.run = null;
  }

  /** The seconds of the last period and its end, once. */
  take(): { seconds: number; end: number } | null {
    const { seconds } = this;
    const end = Number(LocalStorage.getItem(END));
    LocalStorage.removeItem(START);
    LocalStorage.removeItem(END);
    return seconds ? { seconds, end } : null;
  }

  /** How long the period in storage was at its last tick. */
  get seconds(): number {
    const end = Number(LocalStorage.getItem(END));
    const seconds = end - Number(LocalStorage.getItem(START) ?? end);
    return seconds > 0 && seconds <= DAY ? seconds : 0;
  }

  private tick(): void {
    LocalStorage.setItem(END, unixTime());
  }
}
