import { bundle, host, instantiate, type Node, registerComponent } from '../../engine/index.ts';
import { EXCHANGE_TIPS_COIN_COST, PopupView, report, tips, user } from '../../framework/index.ts';
import { spendCoins, watchVideo } from '../economy.ts';
import { write } from '../ui/write.ts';
import { type PlayData, playFields } from './PlayData.ts';

interface Data extends PlayData {
  /** 2: the hint is a picture, shown here. Any other is a text, which the level host shows when it hears true. */
  levelTipsType: number;
}

/** Sells a hint for a level of a theme. A picture is bought once a play, a text each time. */
export class GetActivityTips extends PopupView<Data> {
  declare defaultContent: Node;
  declare pictureContent: Node;
  declare btnUseVideo: Node;
  declare btnUseCoin: Node;
  declare btnClose: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnUseVideo, () => this.buy('video', () => watchVideo('activitytips', playFields(this._data))));
    this.bindTouchEndEvents(this.btnUseCoin, () => this.buy('coins', () => spendCoins(EXCHANGE_TIPS_COIN_COST)));
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    write(this.btnUseCoin.child('Text')!, EXCHANGE_TIPS_COIN_COST);
    if (user.getTempData('activityTips')) void this.loadSheet().then(sheet => sheet && this.show(sheet));
  }

  /** What can't be shown isn't paid for. */
  private async buy(usetype: string, pay: () => boolean | Promise<boolean>): Promise<void> {
    const isPicture = this._data.levelTipsType === 2,
      sheet = isPicture ? await this.loadSheet() : null;
    if (isPicture && (!sheet || !this.canSell)) return;
    if (!(await pay())) return;
    report.reportTree('Level_Tips', { usetype, ...playFields(this._data) });
    if (!sheet) return this.leave(true);
    user.setTempData('activityTips', true);
    this.show(sheet);
  }

  /** Not when a second tap has come while the sheet loaded, or the popup has gone. */
  private get canSell(): boolean {
    return this.isValid && !user.getTempData('activityTips');
  }

  private async loadSheet(): Promise<Node | null> {
    try {
      return instantiate(await bundle('level').prefab(`vorel_pav/prefab/tips/vorel_pav_tip-${this._data.levelID}`));
    } catch (error) {
      host.failed(error);
      tips.show('网络异常，请稍后再试');
      return null;
    }
  }

  private show(sheet: Node): void {
    if (!this.isValid || this.pictureContent.active) return;
    sheet.scale = 0.7;
    this.pictureContent.addChild(sheet);
    this.defaultContent.active = false;
    this.pictureContent.active = true;
  }
}
registerComponent('GetActivityTips', GetActivityTips);
