import { Component, ease, machine, type Point, registerComponent, stopTweens, tween } from '../../../engine/index.ts';

/** Lets its node drift around its place until `stop`. */
export class FloatEffect extends Component {
  static override readonly properties: readonly string[] = ['floatRange', 'duration', 'delayRand'];

  /** How far it goes to each side. */
  floatRange = 4;
  /** Seconds of each move. */
  duration = 1.5;
  /** The first move begins within so many seconds, so that neighbours don't drift in step. */
  delayRand = 2;
  private originPos: Point = { x: 0, y: 0 };
  private isStopped = false;

  override start(): void {
    this.originPos = this.node.position;
    this.after(machine.random() * this.delayRand, () => this.drift());
  }

  stop(): void {
    this.isStopped = true;
    stopTweens(this.node);
    void tween(this.node).to(0.2, this.originPos).start();
  }

  private drift(): void {
    if (this.isStopped) return;
    const near = (value: number) => value + this.floatRange * (2 * machine.random() - 1);
    void tween(this.node)
      .to(this.duration, { x: near(this.originPos.x), y: near(this.originPos.y) }, ease.sineInOut)
      .call(() => this.drift())
      .start();
  }
}
registerComponent('FloatEffect', FloatEffect);
