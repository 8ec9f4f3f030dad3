import { events, type Node, registerComponent } from '../../engine/index.ts';
import { EventName, IS_OPEN_HEART, PopupView, SoundName, sound } from '../../framework/index.ts';
import { offerSubscription, showInterstitial } from '../economy.ts';
import { payAndPlay } from '../play.ts';
import type { PlayData } from './PlayData.ts';

/** A lost play: try again or go home. */
export class Fail extends PopupView<PlayData> {
  declare heart: Node;
  declare btnRestart: Node;
  declare btnHome: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnRestart, () => this.restart());
    this.bindTouchEndEvents(this.btnHome, () => {
      offerSubscription();
      events.emit(EventName.SHOW_MAIN);
    });
  }

  protected override initView(): void {
    this.heart.active = IS_OPEN_HEART && !this._data.levelTheme;
    void sound.playSound(SoundName.LOSE);
    void showInterstitial(this._data.levelOrder);
  }

  private async restart(): Promise<void> {
    const begin = () => events.emit(EventName.GAME_RESTART);
    if (this._data.levelTheme) begin();
    else await payAndPlay(begin, this.heart);
  }
}
registerComponent('Fail', Fail);
