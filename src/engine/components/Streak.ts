import { Change } from '../Appearance.ts';
import type { Texture } from '../assets/Texture.ts';
import { Component, registerComponent } from '../Component.ts';
import { distance, type Point } from '../geometry.ts';

/** A place that a streak has passed. `life` runs from 1 down to 0, where the tail ends. */
export interface Trace extends Point {
  life: number;
}

/** A tail that follows its node's way over the screen and fades, tinted in the node's colour. */
export class Streak extends Component {
  static override readonly properties: readonly string[] = ['texture', 'seconds', 'width'];

  /** Lies along the whole tail; without it the tail is plain. */
  texture: Texture | null = null;
  /** How long the tail stays. */
  seconds = 0.4;
  width = 20;
  /** World space, the oldest first. */
  traces: Trace[] = [];
  private last: Point | null = null;

  override onDisable(): void {
    this.traces = [];
    this.last = null;
  }

  override lateUpdate(dt: number): void {
    const before = this.traces.length;
    const here = this.node.worldPosition;
    for (const trace of this.traces) trace.life -= dt / this.seconds;
    this.traces = this.traces.filter(trace => trace.life > 0);
    if (!this.last || distance(this.last, here) > 1) {
      this.traces.push({ ...here, life: 1 });
      this.last = here;
    }
    if (before || this.traces.length) this.node.changed(Change.Look);
  }
}
registerComponent('Streak', Streak);
