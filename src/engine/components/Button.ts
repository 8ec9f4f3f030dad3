import { Component, registerComponent } from '../Component.ts';
import type { Node } from '../Node.ts';
import type { Touch } from '../Touches.ts';
import { type Tween, tween } from '../Tween.ts';

/** Emits 'click' on its node when a finger that went down on it is lifted there. One finger counts at a time. */
export class Button extends Component {
  static override readonly properties: readonly string[] = ['zoom'];
  /** Called before every click of every button, for the sound that they share. */
  static clicked: () => void = () => {};

  /** Scale while pressed. Above 1 it can be seen around the finger. */
  zoom = 1.1;
  private touch: Touch | null = null;
  private motion: Tween<Node> | null = null;
  /** The node's scale while nobody presses; empty while that is the one it has. */
  private rest: { scaleX: number; scaleY: number } | null = null;

  override onEnable(): void {
    this.node.on('touchstart', touch => this.press(touch), this);
    this.node.on('touchend', touch => this.lift(touch, true), this);
    this.node.on('touchcancel', touch => this.lift(touch, false), this);
  }

  override onDisable(): void {
    this.node.offOwner(this);
    this.touch = null;
    this.motion?.stop();
    Object.assign(this.node, this.rest);
    this.rest = null;
  }

  private press(touch: Touch): void {
    if (this.touch) return;
    this.touch = touch;
    const { scaleX, scaleY } = this.node;
    this.rest ??= { scaleX, scaleY };
    this.glide(this.rest.scaleX * this.zoom, this.rest.scaleY * this.zoom);
  }

  private lift(touch: Touch, isClick: boolean): void {
    if (touch !== this.touch || !this.rest) return;
    this.touch = null;
    this.glide(this.rest.scaleX, this.rest.scaleY, () => {
      this.rest = null;
    });
    if (!isClick) return;
    Button.clicked();
    this.node.emit('click', touch);
  }

  private glide(scaleX: number, scaleY: number, done = () => {}): void {
    this.motion?.stop();
    this.motion = tween(this.node).to(0.1, { scaleX, scaleY }).call(done);
    void this.motion.start();
  }
}
registerComponent('Button', Button);
