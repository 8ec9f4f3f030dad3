import { type Node, registerComponent } from '../../engine/index.ts';
import { PopupView } from '../../framework/index.ts';

/** Explains the gestures that levels ask for. */
export class GetHandTips extends PopupView {
  declare btnClose: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }
}
registerComponent('GetHandTips', GetHandTips);
