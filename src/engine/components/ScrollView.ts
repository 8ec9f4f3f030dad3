import { Component, registerComponent } from '../Component.ts';
import { apply, centreOf, multiply } from '../geometry.ts';
import type { Node } from '../Node.ts';
import { SLACK, type Touch } from '../Touches.ts';

/**
 * Scrolls a node inside the box of that node's parent. What lies in it hears touches first, and loses them when the finger
 * begins to scroll. Emits 'scroll' on its own node when it has moved.
 */
export class ScrollView extends Component {
  static override readonly properties: readonly string[] = ['direction', 'path', 'locked'];
  /** After the layout of what it scrolls. */
  static override readonly order: number = 1;

  /** It glides on by its speed divided by this. */
  protected static readonly friction: number = 3;

  direction: 'horizontal' | 'vertical' = 'vertical';
  /** The way from its own node to the one that it scrolls. */
  path = 'content';
  /** Stands still and leaves all touches to what lies in it. */
  locked = false;
  /** How far it has scrolled from its beginning. Beyond its ends it swings back. */
  offset = 0;
  private scrolled: Node | null = null;
  private touch: Touch | null = null;
  private isHeld = false;
  private heldFrom = 0;
  private pulled = 0;
  private speed = 0;
  private goal: number | null = null;
  private told = 0;

  get content(): Node {
    this.scrolled ??= this.node.find(this.path);
    if (!this.scrolled) throw new Error(`"${this.node.path}" has no "${this.path}" to scroll`);
    return this.scrolled;
  }

  /** The largest offset; 0 when everything fits in. */
  get end(): number {
    return Math.max(0, this.lengthOf(this.content) - this.room);
  }

  /** How much of it can be seen. */
  get room(): number {
    return this.lengthOf(this.content.parent!);
  }

  /** Glides there, or is there at once. */
  scrollTo(offset: number, glides = true): void {
    this.speed = 0;
    this.goal = this.within(offset);
    if (!glides) this.offset = this.goal;
  }

  /** The offset that brings something in it into the middle of the view, as far as that goes. */
  offsetOf(node: Node): number {
    const { content } = this;
    const { x, y, height } = content.box();
    let matrix = node.matrix();
    for (let outer = node.parent; outer && outer !== content; outer = outer.parent) matrix = multiply(outer.matrix(), matrix);
    const middle = apply(matrix, centreOf(node.box()));
    const way = this.direction === 'horizontal' ? middle.x - x : y + height - middle.y;
    return this.within(way - this.room / 2);
  }

  override onEnable(): void {
    const { node } = this;
    node.on('touchstart', touch => this.begin(touch), this);
    node.on('touchmove', touch => this.pull(touch), this);
    node.on('touchend', touch => this.release(touch), this);
    node.on('touchcancel', touch => this.release(touch), this);
    node.on('wheel', ({ dy }) => !this.locked && this.push(this.speed + dy * ScrollView.friction), this);
  }

  override onDisable(): void {
    this.node.offOwner(this);
    this.touch = null;
    this.isHeld = false;
    this.speed = 0;
  }

  override lateUpdate(dt: number): void {
    if (this.locked || dt === 0) return;
    if (this.isHeld) {
      this.speed += (this.pulled / dt - this.speed) / 2;
      this.pulled = 0;
    } else if (this.speed) this.glide(dt);
    // nothing slips away from under a finger
    else if (!this.isTouched) this.approach(this.goal ?? this.restingPlace(), dt);
    this.place();
    if (this.offset === this.told) return;
    this.told = this.offset;
    this.node.emit('scroll');
  }

  /** Where it goes when nothing else moves it. */
  protected restingPlace(): number {
    return this.within(this.offset);
  }

  /** Sends it off at so many units a second, after a finger has pulled it so far. */
  protected push(speed: number, _way = 0): void {
    this.speed = speed;
    this.goal = null;
  }

  /** What lies in it may have taken the touch over. */
  private get isTouched(): boolean {
    return this.touch !== null && this.node.scene!.touches.down.includes(this.touch);
  }

  private begin(touch: Touch): void {
    if (this.locked || this.isTouched) return;
    this.touch = touch;
    // a finger stops a list that runs, and means nothing else by it
    if (Math.abs(this.speed) > 100) this.hold(touch);
  }

  private pull(touch: Touch): void {
    if (touch !== this.touch || this.locked) return;
    const { x, y, startX, startY, dx, dy } = touch;
    const across = Math.abs(x - startX);
    const up = Math.abs(y - startY);
    const [along, aside] = this.direction === 'horizontal' ? [across, up] : [up, across];
    if (!this.isHeld && !touch.isTaken && along > SLACK && along > aside) this.hold(touch);
    if (!this.isHeld) return;
    const way = this.direction === 'horizontal' ? -dx : dy;
    this.pulled += way;
    this.offset += this.offset === this.within(this.offset) ? way : way / 2;
  }

  private hold(touch: Touch): void {
    this.isHeld = true;
    this.heldFrom = this.offset;
    this.speed = this.pulled = 0;
    this.goal = null;
    this.node.scene!.touches.take(touch, this.node);
  }

  private release(touch: Touch): void {
    if (touch !== this.touch) return;
    this.touch = null;
    if (!this.isHeld) return;
    this.isHeld = false;
    this.push(this.locked ? 0 : this.speed, this.offset - this.heldFrom);
  }

  private glide(dt: number): void {
    const isOutside = this.offset !== this.within(this.offset);
    this.offset += this.speed * dt;
    this.speed *= Math.exp(-ScrollView.friction * (isOutside ? 8 : 1) * dt);
    if (Math.abs(this.speed) < 20) this.speed = 0;
  }

  private approach(goal: number, dt: number): void {
    this.offset += (goal - this.offset) * (1 - Math.exp(-12 * dt));
    if (Math.abs(goal - this.offset) > 0.5) return;
    this.offset = goal;
    this.goal = null;
  }

  private place(): void {
    const { content } = this;
    const view = content.parent!.box();
    const { x, y, height } = content.box();
    if (this.direction === 'horizontal') content.x = view.x - x - this.offset;
    else content.y = view.y + view.height - y - height + this.offset;
  }

  private within(offset: number): number {
    return Math.min(this.end, Math.max(0, offset));
  }

  private lengthOf(node: Node): number {
    return this.direction === 'horizontal' ? node.width : node.height;
  }
}
registerComponent('ScrollView', ScrollView);
