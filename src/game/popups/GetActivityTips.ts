import { bundle, instantiate, machine, type Node, type NodeData, registerComponent } from '../../engine/index.ts';
import { EXCHANGE_TIPS_COIN_COST, PopupView, report, tips, user } from '../../framework/index.ts';
import { payInCoins, spendCoins, watchVideo } from '../economy.ts';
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
  /** A picture hint, when it has come. */
  private sheet?: NodeData;

  protected override initEvents(): void {
    const isWatched = () => watchVideo('activitytips', playFields(this._data));
    this.bindTouchEndEvents(this.btnUseVideo, () => this.whenThere(async () => (await isWatched()) && this.give('video')));
    this.bindTouchEndEvents(this.btnUseCoin, () => this.whenThere(() => spendCoins(EXCHANGE_TIPS_COIN_COST) && this.give('coins')));
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    write(this.btnUseCoin.child('Text')!, EXCHANGE_TIPS_COIN_COST);
    if (user.getTempData('activityTips')) void this.whenThere(() => this.show());
  }

  /** What can't be shown isn't paid for, and of several taps while the sheet loads only the first one pays. */
  private async whenThere(sell: () => unknown): Promise<void> {
    try {
      if (this._data.levelTipsType === 2)
        this.sheet = await bundle('level').prefab(`vorel_pav/prefab/tips/vorel_pav_tip-${this._data.levelID}`);
    } catch (error) {
      machine.failed(error);
      tips.show('网络异常，请稍后再试');
      return;
    }
    if (this.isValid && !this.pictureContent.active) sell();
  }

  private give(usetype: string): void {
    if (!this.isOpen || this.pictureContent.active) return void payInCoins(EXCHANGE_TIPS_COIN_COST);
    report.reportTree('Level_Tips', { usetype, ...playFields(this._data) });
    if (!this.sheet) return void this.leave(true);
    user.setTempData('activityTips', true);
    this.show();
  }

  private show(): void {
    if (!this.isValid || this.pictureContent.active) return;
    const sheet = instantiate(this.sheet!);
    sheet.scale = 0.7;
    this.pictureContent.addChild(sheet);
    this.defaultContent.active = false;
    this.pictureContent.active = true;
  }
}
registerComponent('GetActivityTips', GetActivityTips);
