import { type Node, registerComponent, type Scene, type Touch } from '../../engine/index.ts';
import { bms, PopupName, PopupView, platform, popup, settings, tips, user } from '../../framework/index.ts';
import { addCoins } from '../economy.ts';

/** Gestures of a code. A swipe upwards counts as a tap. */
const Gesture = { Tap: 0, Down: 2, Left: 3, Right: 4 } as const;
/** Units that a finger goes before it is a swipe. */
const SWIPE = 200;

/** Help for testers. Only test builds load this file. A code in gestures opens it, or the console. */
export class Debug extends PopupView {
  declare btnNoAds: Node;
  declare btnCoins: Node;
  declare btnClear: Node;
  declare btnClose: Node;

  protected override initEvents(): void {
    globalThis.isDebug = true;
    this.bindTouchEndEvents(this.btnNoAds, () => this.clickNoAdsHandle());
    this.bindTouchEndEvents(this.btnCoins, () => addCoins(9000));
    this.bindTouchEndEvents(this.btnClear, () => this.clearDataHandle());
    this.bindTouchEndEvents(this.btnClose, () => this.leave(false));
  }

  override onDestroy(): void {
    globalThis.isDebug = false;
  }

  /** Until the game starts anew every video counts as watched, and no other advert comes. */
  private clickNoAdsHandle(): void {
    platform.pt ??= {};
    Object.assign(platform.pt, {
      showRewardAds: (answer: (code: number) => void) => answer(0),
      showInsert: (answer?: (code: number) => void) => answer?.(0),
      showBanner: () => {},
    });
    tips.show('已开启无广告功能');
  }

  private clearDataHandle(): void {
    user.reset();
    void user.upload();
    tips.show('数据已清除');
  }
}
registerComponent('Debug', Debug);

/** Watches the player's fingers for the codes of the release's settings. The screens get every touch all the same. */
export function listenForCodes({ root }: Scene): void {
  globalThis.debugTest = { openPanel: () => void popup.show(PopupName.Debug) };
  let drawn: number[] = [];
  let swipe: number | null = null;
  const gestureOf = ({ x, y, startX, startY }: Touch) =>
    y - startY < -SWIPE ? Gesture.Down : x - startX < -SWIPE ? Gesture.Left : x - startX > SWIPE ? Gesture.Right : null;
  const end = () => {
    const gesture = swipe ?? Gesture.Tap;
    const { panelCode, infoCode } = settings;
    const begins = (code: number[]) => drawn.every((one, i) => one === code[i]);
    swipe = null;
    drawn.push(gesture);
    if (!begins(panelCode) && !begins(infoCode)) drawn = [gesture];
    const isWhole = (code: number[]) => code.length === drawn.length && begins(code);
    if (isWhole(infoCode)) tips.show(`${platform.getConfig()?.app_name} ${platform.getConfig()?.version}`, 3);
    else if (!isWhole(panelCode)) return;
    else if (bms.checkKey('GM')) void popup.show(PopupName.Debug);
    drawn = [];
  };
  root.on('touchmove', touch => {
    swipe ??= gestureOf(touch);
  });
  root.on('touchend', end);
  root.on('touchcancel', end);
}
