import { type Node, registerComponent } from '../../engine/index.ts';
import { EXCHANGE_TIME_COIN_COST, PopupView, report } from '../../framework/index.ts';
import { payInCoins, shareOrVideo, spendCoins } from '../economy.ts';
import { write } from '../ui/write.ts';
import { type PlayData, playFields } from './PlayData.ts';

/** Sells time for the running play, which adds it when it hears true. */
export class GetTime extends PopupView<PlayData> {
  declare des: Node;
  declare add45: Node;
  declare add180: Node;
  declare btnUseVideo: Node;
  declare btnUseCoin: Node;
  declare btnClose: Node;

  protected override initEvents(): void {
    const isEarned = shareOrVideo(this.btnUseVideo, 'time');
    this.bindTouchEndEvents(this.btnUseVideo, async () => (await isEarned('addtime', playFields(this._data))) && this.add('video'));
    this.bindTouchEndEvents(this.btnUseCoin, () => this.clickUseCoinHandle());
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    const isMainLine = !this._data.levelTheme;
    write(this.btnUseCoin.child('Text')!, EXCHANGE_TIME_COIN_COST);
    write(this.des, isMainLine ? '增加45秒' : '增加180秒');
    this.add45.active = isMainLine;
    this.add180.active = !isMainLine;
  }

  private clickUseCoinHandle(): void {
    if (spendCoins(EXCHANGE_TIME_COIN_COST)) this.add('coins');
  }

  private add(usetype: string): void {
    if (!this.isOpen) return void payInCoins(EXCHANGE_TIME_COIN_COST);
    report.reportTree('Level_AddTime', { usetype, ...playFields(this._data) });
    void this.leave(true);
  }
}
registerComponent('GetTime', GetTime);
