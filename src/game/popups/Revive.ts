import { type Node, registerComponent } from '../../engine/index.ts';
import { EXCHANGE_TIME_COIN_COST, PopupView, report } from '../../framework/index.ts';
import { spendCoins, watchVideo } from '../economy.ts';
import { write } from '../ui/write.ts';

interface Data {
  levelID: number;
  levelOrder: number;
  levelTheme: number;
  step: number;
}

/** The time is up: a minute more for a video or coins, or the play is lost. */
export class Revive extends PopupView<Data> {
  declare btnVideoGet: Node;
  declare btnCoinGet: Node;
  declare btnClose: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnVideoGet, async () => (await watchVideo('revive', this.fields)) && this.revive('video'));
    this.bindTouchEndEvents(this.btnCoinGet, () => spendCoins(EXCHANGE_TIME_COIN_COST) && this.revive('coins'));
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    write(this.btnCoinGet.child('Text')!, EXCHANGE_TIME_COIN_COST);
  }

  private revive(usetype: string): Promise<void> {
    report.reportTree('Level_Revive', { usetype, step: this._data.step, ...this.fields });
    return this.leave(true);
  }

  private get fields() {
    const { levelID, levelOrder, levelTheme } = this._data;
    return { devid: levelID, lv: levelOrder, model: levelTheme };
  }
}
registerComponent('Revive', Revive);
