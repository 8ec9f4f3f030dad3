import { events, type Node, registerComponent, Sprite } from '../../engine/index.ts';
import {
  bms,
  EventName,
  IS_OPEN_HEART,
  PopupName,
  PopupView,
  platform,
  popup,
  SoundName,
  sound,
  tips,
  user,
  utils,
} from '../../framework/index.ts';
import { addHearts, offerSubscription, restoreHearts, showInterstitial, watchVideo } from '../economy.ts';
import { levelAfter, payAndPlay, pictureOf, showMainLevel } from '../play.ts';
import { write } from '../ui/write.ts';
import { isGiftOffered } from './Gift.ts';
import { type PlayData, playFields } from './PlayData.ts';

interface Data extends PlayData {
  /** The prize. The player has it already. */
  coins: number;
  /** What was cooked. */
  pic: string;
}

/** Wins of this run between two offers of the gift. */
const GIFT_EVERY = 3;
let wins = 0;

/** A won play: the prize, and the way to the next level. */
export class Success extends PopupView<Data> {
  declare heart: Node;
  declare coin: Node;
  declare prize: Node;
  declare prizeIcon: Node;
  declare btnRecording: Node;
  declare btnNext: Node;
  declare btnHome: Node;
  declare dish: Node;
  declare title: Node;
  declare trophy: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnRecording, () => this.shareRecording());
    this.bindTouchEndEvents(this.btnNext, () => this.goOn());
    this.bindTouchEndEvents(this.btnHome, () => {
      offerSubscription();
      events.emit(EventName.SHOW_MAIN);
    });
  }

  protected override initView(): void {
    const { levelTheme, coins, pic } = this._data;
    this.heart.active = IS_OPEN_HEART && !levelTheme;
    if (!this.heart.active) this.coin.x = 0;
    if (levelTheme) write(this.title, '挑战成功');
    else if (pic) this.dish.need(Sprite).picture = pictureOf({ pic });
    this.trophy.active = Boolean(levelTheme);
    write(this.prize, `+${coins}`);
    this.btnRecording.active = platform.has('shareRecordCap') && platform.getShareStatus() === 0;
    this.btnNext.child('VideoIcon')!.active = this.isVideoOffered;
    void sound.playSound(SoundName.WIN);
    if (++wins % GIFT_EVERY === 0 && isGiftOffered()) void popup.show(PopupName.Gift);
    if (!levelTheme) void this.hideNextAtTheEnd();
  }

  /** The coin display counts the prize when it has flown there. */
  override start(): void {
    const total = this.coin.find('Total')!;
    write(total, user.get('coin') - this._data.coins);
    void utils.flyIcon(this.prizeIcon, this.coin.child('Icon')!, 8).then(() => events.emit(EventName.REFRESH_COIN));
  }

  /** The host's recorder ran during the play. */
  private shareRecording(): void {
    platform.shareRecordCap(code => {
      if (code === 0 && this.isValid) this.btnRecording.active = false;
      if (code < -1) tips.show('录像还没有准备好，请稍后再试');
    });
  }

  private async hideNextAtTheEnd(): Promise<void> {
    if (await levelAfter(this._data.levelOrder - 1)) return;
    this.btnNext.active = false;
    this.btnHome.x = 0;
  }

  private get isHeartMissing(): boolean {
    restoreHearts();
    return IS_OPEN_HEART && !this._data.levelTheme && user.get('heart') <= 0;
  }

  /** A video stands in for the missing heart. */
  private get isVideoOffered(): boolean {
    return this.isHeartMissing && bms.checkKey('NoEnergyAd');
  }

  private async goOn(): Promise<void> {
    const { levelOrder, levelTheme } = this._data;
    if (this.isVideoOffered) return this.watchForHeart();
    if (!this.isHeartMissing) {
      this.locked = true;
      await showInterstitial(levelOrder);
      this.locked = false;
    }
    if (levelTheme) events.emit(EventName.SHOW_LEVEL, true);
    else await this.payForNext();
  }

  private async watchForHeart(): Promise<void> {
    if (!(await watchVideo('playlevel', playFields(this._data), () => this.payForNext()))) return;
    addHearts(1);
    await this.payForNext();
  }

  private async payForNext(): Promise<void> {
    const next = await levelAfter(this._data.levelOrder - 1);
    // the video may have come so late that the player has gone elsewhere
    if (next && this.isValid) await payAndPlay(() => showMainLevel(next.devid, next.order, true), this.heart);
  }
}
registerComponent('Success', Success);
