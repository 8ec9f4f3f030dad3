import { Button, events, type Node, registerComponent, Sprite } from '../../engine/index.ts';
import { EventName, IS_OPEN_HEART, PopupName, PopupView, popup, user } from '../../framework/index.ts';
import { type MenuEntry, watchVideo } from '../economy.ts';
import { parking } from '../parking.ts';
import { payAndPlay, pictureOf, showMainLevel } from '../play.ts';
import { write } from '../ui/write.ts';

interface Data extends MenuEntry {
  /** It may be played. */
  unlock: boolean;
  /** Place on the main line, from 0. */
  order: number;
}

/** The card of one level: what it is, and the way into it. */
export class UnlockMenu extends PopupView<Data> {
  declare heart: Node;
  declare title: Node;
  declare picture: Node;
  declare levelName: Node;
  declare description: Node;
  declare btnPlay: Node;
  declare btnUnlock: Node;
  declare btnClose: Node;

  protected override initEvents(): void {
    this.heart.add(Button);
    this.heart.active = IS_OPEN_HEART;
    this.bindTouchEndEvents(this.heart, () => this.offerHearts());
    this.bindTouchEndEvents(this.btnPlay, () => {
      const { devid, order } = this._data;
      return payAndPlay(() => showMainLevel(devid, order), this.heart);
    });
    this.bindTouchEndEvents(this.btnUnlock, () => this.unlock());
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  protected override initView(): void {
    const { order, name, des, devid, unlock } = this._data;
    write(this.title, `第${order + 1}关`);
    write(this.levelName, name);
    write(this.description, des);
    this.picture.need(Sprite).picture = pictureOf(this._data);
    this.btnPlay.active = unlock;
    this.btnUnlock.active = !unlock;
    if (unlock) void parking.preload(devid);
  }

  /** That popup shows the hearts itself. */
  private async offerHearts(): Promise<void> {
    const ccb = () => {
      this.heart.active = true;
    };
    this.heart.active = false;
    if (!(await popup.show(PopupName.GET_HEART, { ccb }))) ccb();
  }

  private async unlock(): Promise<void> {
    const { devid, order } = this._data;
    if (!(await watchVideo('unlocklevel', { devid, lv: order + 1, model: 0 }))) return;
    const unlocked = user.get('levelsExtra');
    if (!unlocked.includes(devid)) user.set('levelsExtra', [...unlocked, devid]);
    events.emit(EventName.REFRESH_VIEW);
    this._data.unlock = true;
    if (!this.isValid) return;
    this.initView();
    // a second tap isn't meant for the button that takes the place of the first one, and costs a heart
    this.surprise();
  }
}
registerComponent('UnlockMenu', UnlockMenu);
