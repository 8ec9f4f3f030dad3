import { events, Label, type Node, registerComponent, tween } from '../../engine/index.ts';
import { EventName, user, utils, ViewBase } from '../../framework/index.ts';
import { restoreHearts } from '../economy.ts';

/** Shows the hearts and the time to the next one. While it is seen, hearts come back by themselves. */
export class Heart extends ViewBase {
  declare total: Node;
  declare time: Node;
  /** Only on the main screen: greets players whom the host's feed told that all hearts are back. */
  declare offlineReward?: Node;

  override onLoad(): void {
    super.onLoad();
    this.every(1, () => this.tick());
  }

  override onEnable(): void {
    events.on(EventName.REFESH_HEART, () => this.initView(), this);
    events.on(EventName.GAME_REBACK, () => Object.assign(this.offlineReward ?? {}, { active: false }), this);
    this.initView();
    if (this.offlineReward && user.getTempData('requestFeedSubscribe') === 1) this.greet(this.offlineReward);
  }

  override onDisable(): void {
    events.offOwner(this);
  }

  initView(): void {
    this.tick();
    this.total.need(Label).text = String(user.get('heart'));
  }

  /** The count itself changes only with a heart that has come back: bought ones may still be on their way here. */
  private tick(): void {
    const hearts = user.get('heart');
    const left = restoreHearts();
    this.time.need(Label).text = left < 0 ? '满' : utils.formatTime(left);
    if (user.get('heart') !== hearts) events.emit(EventName.REFESH_HEART);
  }

  private greet(bubble: Node): void {
    bubble.active = true;
    bubble.scale = 1;
    void tween(bubble).to(0.5, { scale: 1.1 }).to(0.5, { scale: 1 }).forever().start();
  }
}
registerComponent('Heart', Heart);
