import { EditBox, type Node, registerComponent } from '../../engine/index.ts';
import { PopupView, report, Toggles, tips, unixTime, user } from '../../framework/index.ts';
import { moderate } from '../ui/moderate.ts';

/** How reports name the kinds of trouble, in the order of the toggles. */
const TYPES = ['fakead', 'dataloss', 'gamestuck', 'noad'];
/** Seconds between two reports. */
const PAUSE = 600;

/** Takes a player's report of trouble. */
export class FeedBack extends PopupView {
  declare checkBox: Node;
  declare advEditBox: Node;
  declare contactEditBox: Node;
  declare btnSubmit: Node;
  declare btnClose: Node;
  private types!: Toggles;

  protected override initEvents(): void {
    this.types = new Toggles(this, [...this.checkBox.children]);
    for (const node of [this.advEditBox, this.contactEditBox]) node.on('done', () => moderate(node.need(EditBox)), this);
    this.bindTouchEndEvents(this.btnSubmit, () => this.clickSubmitHandle());
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  private clickSubmitHandle(): void {
    const now = unixTime();
    if (now - (user.getTempData('lastFeedBackTime') ?? 0) < PAUSE) {
      tips.show('提交过于频繁，请稍后再试');
      return;
    }
    user.setTempData('lastFeedBackTime', now);
    tips.show('提交成功');
    // how to reach the player is nothing for analytics
    const { text } = this.advEditBox.need(EditBox);
    report.reportTree('FeedBack', { feedbacktype: TYPES[this.types.chosen], text });
    void this.leave(false);
  }
}
registerComponent('FeedBack', FeedBack);
