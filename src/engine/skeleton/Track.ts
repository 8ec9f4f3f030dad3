import { guarded } from '../machine.ts';
import type { SkeletonEvent } from './Animation.ts';
import type { SkeletonData } from './SkeletonData.ts';

interface Clip {
  name: string;
  loop: boolean;
}

/** How long a clip takes that can't be shown. Levels wait for the end of their clips, so each of them must have one. */
const MISSING_SECONDS = 1;

/**
 * Plays one animation after the other and says when each is over. An animation that is missing, or whose skeleton hasn't
 * come yet, is over after a second.
 */
export class Track {
  /** Playing speed; at 0 it stands still. */
  timeScale = 1;
  /** Called with the animation's name at the end of every loop, and once at the end of a single play. */
  onComplete: ((animation: string) => void) | null = null;
  onEvent: ((event: SkeletonEvent) => void) | null = null;
  private skeleton: SkeletonData | null = null;
  private clip: Clip | null = null;
  private queued: Clip[] = [];
  private seconds = 0;
  private ended = false;
  private readonly reported = new Set<string>();

  /** `owner` names whom it plays for, for messages. */
  constructor(private readonly owner: () => string) {}

  get data(): SkeletonData | null {
    return this.skeleton;
  }
  /** What is playing begins anew with it. */
  set data(data: SkeletonData | null) {
    this.skeleton = data;
    if (!this.ended) this.seconds = 0;
  }

  /** The animation that plays, or the one that ended last. */
  get animation(): string | null {
    return this.clip?.name ?? null;
  }

  /** Seconds since the animation, or its loop, began. */
  get time(): number {
    return this.clip && this.ended ? (this.skeleton?.duration(this.clip.name) ?? 0) : this.seconds;
  }

  /** Seconds that it takes from its begin to its end. */
  get length(): number {
    return this.skeleton?.animation(this.clip?.name ?? '')?.duration ?? MISSING_SECONDS;
  }

  get isPlaying(): boolean {
    return this.clip !== null && !this.ended;
  }

  /** Whether it plays something that is over once. */
  get willEnd(): boolean {
    return this.isPlaying && !this.clip!.loop;
  }

  /** Takes the place of all that plays or waits. */
  play(name: string, loop = false): void {
    this.queued = [];
    this.start({ name, loop });
  }

  /** Plays it after what plays now; a loop is left at its end. */
  queue(name: string, loop = false): void {
    if (this.isPlaying || this.queued.length) this.queued.push({ name, loop });
    else this.play(name, loop);
  }

  clear(): void {
    this.queued = [];
    this.clip = null;
    this.seconds = 0;
    this.ended = false;
  }

  /** Moves on by so many seconds of the clock. */
  step(dt: number): void {
    let left = dt;
    while (left > 0 && this.timeScale > 0 && this.isPlaying) left = this.advance(left);
  }

  private start(clip: Clip): void {
    this.clip = clip;
    this.seconds = 0;
    this.ended = false;
  }

  /** Moves on to the end of the clip or loop at the most; answers the time left after that. */
  private advance(dt: number): number {
    const clip = this.clip!;
    const animation = this.skeleton?.animation(clip.name);
    const { length } = this;
    const speed = animation ? this.timeScale : 1;
    const before = this.seconds;
    const after = before + dt * speed;
    // a hair of tolerance: sixty sixtieths are a second
    const isOver = after >= length - 1e-9;
    this.seconds = isOver ? length : after;
    for (const event of animation?.events ?? []) {
      const isNow = event.time <= this.seconds && (event.time > before || before === 0);
      if (isNow && this.onEvent) guarded(() => this.onEvent?.(event));
      if (this.clip !== clip) return 0;
    }
    if (!isOver) return 0;

    if (!animation) this.report(clip.name);
    this.ended = !clip.loop;
    this.seconds = 0;
    guarded(() => this.onComplete?.(clip.name));
    // the listener may have started something else, which begins with the next step
    if (this.clip !== clip) return 0;
    const next = this.queued.shift();
    if (next) this.start(next);
    // a loop without length would go round for ever within one step
    return length > 0 ? (after - length) / speed : 0;
  }

  private report(name: string): void {
    if (this.reported.has(name)) return;
    this.reported.add(name);
    const reason = this.skeleton
      ? `its skeleton "${this.skeleton.name}" has only ${this.skeleton.animations.join(', ')}`
      : 'it has no skeleton yet';
    console.warn(`"${this.owner()}" can't play "${name}", which counts as over after a second: ${reason}`);
  }
}
