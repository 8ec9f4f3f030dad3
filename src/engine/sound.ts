/** A loaded sound. */
export interface Sound {
  /** Seconds. */
  readonly duration: number;
  release(): void;
}

export interface SoundPlayer {
  /** Answers an id, at least 0. `ended` is called once when a sound that doesn't loop has played to its end, not when it is stopped. */
  play(sound: Sound, options?: { loop?: boolean; volume?: number; ended?: () => void }): number;
  stop(id: number): void;
  stopAll(): void;
  setVolume(id: number, volume: number): void;
  /** Silences everything and goes on where it was, for adverts and for the time in the background. */
  pauseAll(): void;
  resumeAll(): void;
}
