import { events, Label, type Node, registerComponent } from '../../engine/index.ts';
import { EventName, user, ViewBase } from '../../framework/index.ts';

/** Shows the coins. */
export class Coin extends ViewBase {
  declare total: Node;

  override onEnable(): void {
    events.on(EventName.REFRESH_COIN, () => this.initView(), this);
    this.initView();
  }

  override onDisable(): void {
    events.offOwner(this);
  }

  initView(): void {
    this.total.need(Label).text = String(user.get('coin'));
  }
}
registerComponent('Coin', Coin);
