import { events, Label, type Node, registerComponent } from '../../engine/index.ts';
import { EventName, EXCHANGE_HEART_COIN_COST, PopupView, user } from '../../framework/index.ts';
import { addHearts, shareOrVideo, spendCoins } from '../economy.ts';

interface Data {
  /** The main screen hides its own displays meanwhile. */
  inMain?: boolean;
  /** Called when the popup goes away, whatever has happened in it. */
  ccb?: () => void;
}

/** Sells hearts. Opened with `cb` it closes after one purchase and answers true. */
export class GetHeart extends PopupView<Data> {
  declare heart: Node;
  declare btnVideoGet: Node;
  declare btnCoinGet: Node;
  declare btnClose: Node;

  override onEnable(): void {
    this.showMainDisplays(false);
  }

  override onDisable(): void {
    this.showMainDisplays(true);
    this._data.ccb?.();
  }

  protected override initEvents(): void {
    const isEarned = shareOrVideo(this.btnVideoGet, 'heart');
    this.bindTouchEndEvents(this.btnVideoGet, async () => (await isEarned('addenergy')) && this.get(1, this.btnVideoGet));
    this.bindTouchEndEvents(this.btnCoinGet, () =>
      user.together(() => spendCoins(EXCHANGE_HEART_COIN_COST) && this.get(5, this.btnCoinGet)),
    );
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    this.btnCoinGet.child('Text')!.need(Label).text = String(EXCHANGE_HEART_COIN_COST);
  }

  private async get(hearts: number, from: Node): Promise<void> {
    const landed = this.fly(from.child('Icon')!, this.heart.child('Icon')!, hearts);
    addHearts(hearts, landed);
    await landed;
    if (this._data.cb) await this.leave(true);
  }

  private showMainDisplays(isShown: boolean): void {
    if (this._data.inMain) events.emit(EventName.CHANGE_MAIN_ASSETS_STATE, { coin: isShown, heart: isShown });
  }
}
registerComponent('GetHeart', GetHeart);
