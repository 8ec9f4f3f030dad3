import { EditBox, type Node, registerComponent } from '../../engine/index.ts';
import { report, Toggles, tips, ViewBase } from '../../framework/index.ts';
import { watchVideo } from '../economy.ts';
import { moderate } from './moderate.ts';

/** How reports name the cuisines, in the order of the toggles. */
const CUISINES = ['asian', 'european', 'american', 'african', 'mideast', 'other'];

/** The last page of the level book, where players wish for a dish. */
export class UrgeUpdate extends ViewBase {
  declare hope: Node;
  declare form: Node;
  declare checkBox: Node;
  declare menuEditBox: Node;
  declare btnSubmit: Node;
  private cuisine!: Toggles;

  override onLoad(): void {
    super.onLoad();
    this.cuisine = new Toggles(this, [...this.checkBox.children]);
    this.menuEditBox.on('done', () => moderate(this.menuEditBox.need(EditBox)), this);
    this.bindTouchEndEvents(this.btnSubmit, () => this.clickSubmitHandle());
    // nobody watches a video for a wish that reaches nobody
    this.form.active = report.isHeard;
    this.hope.active = !report.isHeard;
  }

  private async clickSubmitHandle(): Promise<void> {
    const box = this.menuEditBox.need(EditBox);
    const dishname = box.text.trim();
    const feedbacktype = CUISINES[this.cuisine.chosen];
    if (!(await watchVideo('urgeupdate'))) return;
    tips.show('提交成功');
    report.reportTree('UrgeUpdate', { feedbacktype, dishname });
    if (!this.isValid) return;
    this.cuisine.choose(0);
    box.text = '';
  }
}
registerComponent('UrgeUpdate', UrgeUpdate);
