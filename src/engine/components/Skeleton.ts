import { Change } from '../Appearance.ts';
import { clock } from '../Clock.ts';
import { Component, registerComponent } from '../Component.ts';
import { Pose } from '../skeleton/Pose.ts';
import type { SkeletonData } from '../skeleton/SkeletonData.ts';
import { Track } from '../skeleton/Track.ts';

/**
 * Shows a skeleton, its origin on the node's anchor point. What `play` and `queue` ask for runs on and ends also while the
 * node is hidden or its skeleton still loads.
 */
export class Skeleton extends Component {
  static override readonly properties: readonly string[] = ['data', 'skin', 'animation', 'loop', 'timeScale'];

  /** Whether the default animation repeats. */
  loop = false;
  private readonly track = new Track(() => this.node.path);
  private readonly alphas = new Map<string, number>();
  private shown: Pose | null = null;
  private usualSkin = 'default';
  private usualAnimation = '';
  private isAsked = false;
  private isTicking = false;

  get data(): SkeletonData | null {
    return this.track.data;
  }
  set data(data: SkeletonData | null) {
    this.track.data = data;
    this.shown = data && new Pose(data);
    this.shown?.setSkin(this.usualSkin);
    for (const [slot, alpha] of this.alphas) this.shown?.setAlpha(slot, alpha);
    this.node.changed(Change.Look);
    this.begin();
  }

  get skin(): string {
    return this.usualSkin;
  }
  set skin(name: string) {
    this.usualSkin = name;
    this.shown?.setSkin(name);
    this.show();
  }

  /** The default animation. It begins when it can first be seen, unless another one was asked for. */
  get animation(): string {
    return this.usualAnimation;
  }
  set animation(name: string) {
    this.usualAnimation = name;
    this.begin();
  }

  /** Playing speed; at 0 the skeleton stands still. */
  get timeScale(): number {
    return this.track.timeScale;
  }
  set timeScale(value: number) {
    this.track.timeScale = value;
  }

  get animations(): string[] {
    return this.data?.animations ?? [];
  }

  /** The animation that plays, or the one that ended last. */
  get playing(): string | null {
    return this.track.animation;
  }

  /** Seconds that this animation takes. */
  get length(): number {
    return this.track.length / this.timeScale;
  }

  /** Whether it plays something that is over once, as pouring is. */
  get willEnd(): boolean {
    return this.track.willEnd;
  }

  /** What the view draws; nothing before the skeleton has loaded. */
  get pose(): Pose | null {
    return this.shown;
  }

  /** Takes the place of all that plays or waits. */
  play(animation: string, loop = false): void {
    this.isAsked = true;
    this.track.play(animation, loop);
    this.tick();
  }

  /** Plays it after what plays now; a loop is left at its end. */
  queue(animation: string, loop = false): void {
    this.isAsked = true;
    this.track.queue(animation, loop);
    this.tick();
  }

  /** Stops, and goes back to how it looks at rest. */
  clear(): void {
    this.isAsked = true;
    this.track.clear();
    this.show();
  }

  /** Called with the animation's name at the end of every loop, and once at the end of a single play. There is one listener. */
  onComplete(listener: ((animation: string) => void) | null): void {
    this.track.onComplete = listener;
  }

  /** Each slot's own alpha, 0 to 1, without what an animation makes of it. */
  get slotAlphas(): [slot: string, alpha: number][] {
    return this.data?.slots.map(({ name }) => [name, this.shown!.alpha(name)]) ?? [];
  }

  /** Stays for all animations but those that fade this very slot. */
  setSlotAlpha(slot: string, alpha: number): void {
    this.alphas.set(slot, alpha);
    this.shown?.setAlpha(slot, alpha);
    this.show();
  }

  override onEnable(): void {
    this.begin();
  }

  private begin(): void {
    const isDue = this.runs && !this.isAsked && this.data !== null && this.usualAnimation !== '';
    if (isDue && this.track.animation !== this.usualAnimation) {
      this.track.play(this.usualAnimation, this.loop);
      this.tick();
    } else this.show();
  }

  /** Moves on with the engine's clock, which hidden nodes share, until nothing plays any more. */
  private tick(): void {
    this.show();
    if (this.isTicking) return;
    this.isTicking = true;
    clock.run(dt => {
      if (this.isValid) this.track.step(dt);
      this.show();
      this.isTicking = this.isValid && this.track.isPlaying;
      return this.isTicking;
    });
  }

  private show(): void {
    if (!this.shown || !this.runs) return;
    this.shown.apply(this.track.animation, this.track.time);
    if (this.shown.updateWorld()) this.node.changed(Change.Look);
  }
}
registerComponent('Skeleton', Skeleton);
