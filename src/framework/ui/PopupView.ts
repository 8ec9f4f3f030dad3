import type { Node } from '../../engine/index.ts';
import { utils } from '../Utils.ts';
import { popup } from './Popup.ts';
import { ViewBase } from './ViewBase.ts';

/** Seconds in which a tap is still meant for what lay there before: for the button that was just tapped, or for the play. */
const SURPRISE = 0.4;

/** The view on the root node of a popup's prefab. `Answer` is what `cb` of its data hears when it closes. */
export abstract class PopupView<Data extends object = object, Answer = boolean> extends ViewBase {
  /** What `popup.show` was given. */
  _data = {} as Data & { cb?: (answer: Answer) => void };
  private isLeaving = false;

  override onLoad(): void {
    super.onLoad();
    this.initEvents?.();
    this.initView?.();
    void this.showContentAnim();
    this.surprise();
  }

  /** Binds the buttons, then fills in what is shown. */
  protected initEvents?(): void;
  protected initView?(): void;

  /** Whether what it sells can still be used. */
  protected get isOpen(): boolean {
    return this.isValid && !this.isLeaving;
  }

  /** Something new lies under the player's finger: it takes no taps yet. */
  protected surprise(): void {
    this.locked = true;
    this.after(SURPRISE, () => {
      this.locked = this.isLeaving;
    });
  }

  /** Closes the popup and passes the answer on, once, however often it is called. */
  async leave(answer: Answer): Promise<void> {
    if (!this.isOpen) return;
    this.isLeaving = true;
    await this.hideContentAnim();
    try {
      this._data.cb?.(answer);
    } finally {
      popup.hide(this);
    }
  }

  /** Lets icons fly; until they have landed no button acts. A late reward, when the popup has gone, has nowhere to fly. */
  protected async fly(from: Node, to: Node, count: number): Promise<void> {
    if (!this.isValid) return;
    this.locked = true;
    await utils.flyIcon(from, to, count);
    this.locked = this.isLeaving;
  }
}
