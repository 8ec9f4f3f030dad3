import { clock, type Timer } from './Clock.ts';
import type { Sound, SoundPlayer } from './sound.ts';

/** Keeps the time of sounds without playing them: for headless play, and below players that can be heard. */
export class SilentPlayer implements SoundPlayer {
  readonly isValid = true;
  /** False while everything is paused; the timers of the sounds go by it. */
  runs = true;
  private readonly timers = new Map<number, Timer | null>();
  private started = 0;

  play(sound: Sound, { loop, ended }: Parameters<SoundPlayer['play']>[1] = {}): number {
    const id = this.started++;
    const finish = () => {
      this.stop(id);
      ended?.();
    };
    this.timers.set(id, loop ? null : clock.after(sound.duration, finish, this));
    return id;
  }

  stop(id: number): void {
    this.timers.get(id)?.cancel();
    this.timers.delete(id);
  }

  stopAll(): void {
    for (const id of [...this.timers.keys()]) this.stop(id);
  }

  setVolume(_id: number, _volume: number): void {}

  pauseAll(): void {
    this.runs = false;
  }

  resumeAll(): void {
    this.runs = true;
  }
}
