import { type Node, registerComponent } from '../../engine/index.ts';
import { PopupView, platform, report, user } from '../../framework/index.ts';

/** Asks to rate the game on the store's own page. */
export class EvaluateWord extends PopupView<object, void> {
  declare btnComment: Node;
  declare btnCancel: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnComment, () => this.clickCommentHandle());
    this.bindTouchEndEvents(this.btnCancel, () => this.leave());
  }

  private clickCommentHandle(): void {
    // the store keeps the stars to itself
    report.reportTree('Evaluate', { score: 99 });
    user.set('evaluate', true);
    platform.comment();
    void this.leave();
  }
}
registerComponent('EvaluateWord', EvaluateWord);
