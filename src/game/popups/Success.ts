import { events, type Node, registerComponent } from '../../engine/index.ts';
import {
  bms,
  EventName,
  IS_OPEN_HEART,
  PLATFORM,
  PopupName,
  PopupView,
  platform,
  popup,
  SoundName,
  sound,
  user,
  utils,
} from '../../framework/index.ts';
import { restoreHearts, showInterstitial, watchVideo } from '../economy.ts';
import { levelAfter, payAndPlay, showMainLevel } from '../play.ts';
import { write } from '../ui/write.ts';
import { type PlayData, playFields } from './PlayData.ts';

interface Data extends PlayData {
  /** The prize. The player has it already. */
  coins: number;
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
  declare btnNext: Node;
  declare btnHome: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnNext, () => this.goOn());
    this.bindTouchEndEvents(this.btnHome, () => events.emit(EventName.SHOW_MAIN));
  }

  protected override initView(): void {
    const { levelTheme, coins } = this._data;
    this.heart.active = IS_OPEN_HEART && !levelTheme;
    if (!this.heart.active) this.coin.x = 0;
    write(this.prize, `+${coins}`);
    this.btnNext.child('VideoIcon')!.active = this.isVideoOffered;
    void sound.playSound(SoundName.WIN);
    const isGiftLeft = platform.is(PLATFORM.ZJTD_MINIGAME) && !user.get('special').limitedReward;
    if (++wins % GIFT_EVERY === 0 && isGiftLeft) void popup.show(PopupName.Gift);
    if (!levelTheme) void this.hideNextAtTheEnd();
  }

  /** The coin display counts the prize when it has flown there. */
  override start(): void {
    const total = this.coin.find('Total')!;
    write(total, user.get('coin') - this._data.coins);
    void utils.flyIcon(this.prizeIcon, this.coin.child('Icon')!, 8).then(() => events.emit(EventName.REFRESH_COIN));
  }

  private async hideNextAtTheEnd(): Promise<void> {
    if (await levelAfter(this._data.levelOrder - 1)) return;
    this.btnNext.active = false;
    this.btnHome.x = 0;
  }

  /** Without a heart a video may open the next level. */
  private get isVideoOffered(): boolean {
    restoreHearts();
    return IS_OPEN_HEART && !this._data.levelTheme && user.get('heart') <= 0 && bms.checkKey('NoEnergyAd');
  }

  private async goOn(): Promise<void> {
    const { levelOrder, levelTheme } = this._data;
    this.locked = true;
    await showInterstitial(levelOrder);
    this.locked = false;
    if (levelTheme) return void events.emit(EventName.SHOW_LEVEL, true);
    const next = await levelAfter(levelOrder - 1);
    if (!next) return;
    const begin = () => showMainLevel(next.devid, next.order, true);
    if (!this.isVideoOffered) await payAndPlay(begin, this.heart);
    else if (await watchVideo('playlevel', playFields(this._data))) begin();
  }
}
registerComponent('Success', Success);
