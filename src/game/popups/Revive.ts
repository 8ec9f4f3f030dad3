import { type Node, registerComponent } from '../../engine/index.ts';
import { EXCHANGE_TIME_COIN_COST, PopupView, report } from '../../framework/index.ts';
import { payInCoins, spendCoins, watchVideo } from '../economy.ts';
import { write } from '../ui/write.ts';
import { type PlayData, playFields } from './PlayData.ts';

interface Data extends PlayData {
  /** Where the player is in the level. */
  step: number;
}

/** The time is up: a minute more for a video or coins, or the play is lost. */
export class Revive extends PopupView<Data> {
  declare btnUseVideo: Node;
  declare btnUseCoin: Node;
  declare btnClose: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnUseVideo, async () => (await watchVideo('revive', playFields(this._data))) && this.revive('video'));
    this.bindTouchEndEvents(this.btnUseCoin, () => spendCoins(EXCHANGE_TIME_COIN_COST) && this.revive('coins'));
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    write(this.btnUseCoin.child('Text')!, EXCHANGE_TIME_COIN_COST);
  }

  private revive(usetype: string): void {
    if (!this.isOpen) return void payInCoins(EXCHANGE_TIME_COIN_COST);
    report.reportTree('Level_Revive', { usetype, step: this._data.step, ...playFields(this._data) });
    void this.leave(true);
  }
}
registerComponent('Revive', Revive);
