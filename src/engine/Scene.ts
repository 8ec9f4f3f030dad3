import type { Texture } from './assets/Texture.ts';
import { clock } from './Clock.ts';
import type { Size } from './geometry.ts';
import { lifecycle } from './lifecycle.ts';
import { Node } from './Node.ts';
import { Touches } from './Touches.ts';

/** Distances from the screen's edges within which nothing hides under a notch or a bar, in scene units. */
export interface Edges {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** The size that screens and levels are drawn for. The width always fits; a taller screen shows more above and below. */
export const DESIGN: Size = { width: 750, height: 1334 };

/** What is on the screen. The origin of world space is the middle of the screen. */
export class Scene {
  /** The one on the screen: the latest made. */
  static current: Scene;
  readonly root = new Node('Canvas');
  readonly touches = new Touches(this.root);
  safe: Edges = { left: 0, right: 0, top: 0, bottom: 0 };
  /** While set, no time passes in the scene, as under an advert. Touches still come in. */
  paused = false;
  /** Set by the view that draws it. Without one nobody keeps account of changes. */
  isDrawn = false;
  /** For the view: nodes that changed since it last drew, and nodes that were taken out. It empties both. */
  changed: Node[] = [];
  left: Node[] = [];
  /** Pictures that will be seen soon. The view makes a few ready in each frame, so that they can all appear at once. */
  soon: Texture[] = [];

  constructor() {
    Scene.current = this;
    this.root.width = DESIGN.width;
    this.root.height = DESIGN.height;
    this.root.enter(this);
  }

  resize(width: number, height: number, safe: Edges = this.safe): void {
    this.safe = safe;
    this.root.width = width;
    this.root.height = height;
    this.root.emit('resize');
  }

  /**
   * One frame: first steps of new components, updates, timers and tweens, late updates. Then touches whose node went out of
   * sight are cancelled.
   */
  step(dt: number): void {
    if (this.paused) return;
    lifecycle.startAndUpdate(dt);
    clock.step(dt);
    lifecycle.lateUpdate(dt);
    this.touches.check();
  }

  destroy(): void {
    this.touches.cancelAll();
    this.root.destroy();
    lifecycle.reset();
    clock.reset();
  }
}
