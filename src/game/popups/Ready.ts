import { type Node, registerComponent, Sprite } from '../../engine/index.ts';
import { PopupView, utils } from '../../framework/index.ts';
import { pictureOf } from '../play.ts';
import { write } from '../ui/write.ts';

interface Data {
  levelOrder: number;
  name: string;
  pic: string;
  time: number;
}

/** Tells what comes; the level begins when the player says so. */
export class Ready extends PopupView<Data> {
  declare title: Node;
  declare picture: Node;
  declare levelName: Node;
  declare timeText: Node;
  declare btnStart: Node;

  protected override initEvents(): void {
    this.bindTouchEndEvents(this.btnStart, () => this.leave(true));
  }

  protected override initView(): void {
    const { levelOrder, name, pic, time } = this._data;
    write(this.title, `第${levelOrder}关`);
    write(this.levelName, name);
    write(this.timeText, utils.formatTime(time));
    if (pic) this.picture.need(Sprite).picture = pictureOf({ pic });
  }
}
registerComponent('Ready', Ready);
