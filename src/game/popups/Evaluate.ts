import { ease, type Node, registerComponent, stopTweens, type Touch, tween } from '../../engine/index.ts';
import { PopupView, platform, report, user } from '../../framework/index.ts';

/** Width of a star on the strip. */
const STAR = 108;
const STARS = 5;
/** From so many stars on the player is led to the store's own rating page. */
const GOOD = 4;

/** Asks for one to five stars. */
export class Evaluate extends PopupView<object, void> {
  declare starMask: Node;
  declare btnTouch: Node;
  declare sz: Node;
  declare btnNormal: Node;
  declare btnConfirm: Node;
  declare btnClose: Node;
  private stars = 0;

  protected override initEvents(): void {
    this.bindTouchStartEvents(this.btnTouch, touch => this.choose(touch));
    this.bindTouchMoveEvents(this.btnTouch, touch => this.choose(touch));
    this.bindTouchEndEvents(this.btnConfirm, () => this.clickConfirmHandle());
    this.bindTouchEndEvents(this.btnClose, () => this.leave());
  }

  /** Until the player touches the stars, a finger shows how. */
  protected override initView(): void {
    const show = (node: Node, values: object, back: object) =>
      void tween(node).to(2, values, ease.quadInOut).delay(0.5).to(0, back).forever().start();
    show(this.starMask, { width: STAR * STARS }, { width: 0 });
    show(this.sz, { x: this.sz.x + STAR * STARS }, { x: this.sz.x });
  }

  private choose(touch: Touch): void {
    stopTweens(this.starMask);
    this.sz.active = false;
    const { x } = this.btnTouch.toLocal(touch);
    this.stars = Math.max(0, Math.min(STARS, Math.ceil(x / STAR)));
    this.starMask.width = this.stars * STAR;
    this.btnNormal.active = !this.stars;
    this.btnConfirm.active = this.stars > 0;
  }

  private clickConfirmHandle(): void {
    report.reportTree('Evaluate', { score: this.stars });
    user.set('evaluate', true);
    if (this.stars >= GOOD) platform.comment();
    void this.leave();
  }
}
registerComponent('Evaluate', Evaluate);
