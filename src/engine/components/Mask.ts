import { Change } from '../Appearance.ts';
import type { SpriteFrame } from '../assets/Texture.ts';
import { registerComponent } from '../Component.ts';
import { type Point, rectHolds } from '../geometry.ts';
import { Drawing } from './Drawing.ts';

/**
 * While enabled, shows its node and all below it only inside a shape, and lets no touch through outside of it. `shape` and
 * `inverted` are set before it is shown.
 */
export class Mask extends Drawing {
  static override readonly properties: readonly string[] = ['shape', 'inverted', 'frame', 'shapes'];

  /** 'box' and 'ellipse' fill the node's box; 'image' shows what lies under the opaque parts of `frame`; 'drawn' what lies under `shapes`. */
  shape: 'box' | 'ellipse' | 'image' | 'drawn' = 'box';
  /** Shows what lies outside instead. */
  inverted = false;
  private stencil: SpriteFrame | null = null;

  /** Stretched to the node's box. Without it an image mask hides nothing. */
  get frame(): SpriteFrame | null {
    return this.stencil?.texture.isValid ? this.stencil : null;
  }
  set frame(frame: SpriteFrame | null) {
    this.stencil = frame;
    this.node.changed(Change.Look);
  }

  override onEnable(): void {
    this.node.clip = point => this.lets(this.node.toLocal(point));
  }
  override onDisable(): void {
    this.node.clip = null;
  }

  private lets(point: Point): boolean {
    // nobody knows here which parts of a picture are opaque: it counts as a full box, or turned round as an empty one
    if (this.shape === 'image' && (this.inverted || !this.frame)) return true;
    return this.covers(point) !== this.inverted;
  }

  override covers(point: Point): boolean {
    if (this.shape === 'drawn') return super.covers(point);
    const box = this.node.box();
    if (this.shape !== 'ellipse') return rectHolds(box, point);
    const across = (2 * (point.x - box.x)) / box.width - 1;
    const up = (2 * (point.y - box.y)) / box.height - 1;
    return Math.hypot(across, up) <= 1;
  }
}
registerComponent('Mask', Mask);
