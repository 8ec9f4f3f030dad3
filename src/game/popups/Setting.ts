import { events, type Node, registerComponent, tween } from '../../engine/index.ts';
import { EventName, IS_OPEN_HEART, PopupView, platform, report, sound, type UserRecord, user } from '../../framework/index.ts';
import { offerSubscription, returnHearts } from '../economy.ts';
import { payAndPlay } from '../play.ts';
import { write } from '../ui/write.ts';
import { type PlayData, playFields } from './PlayData.ts';

interface Data extends PlayData {
  /** Opened over a play, which stands still meanwhile. */
  isGame?: boolean;
}
type Switch = keyof UserRecord['setting'];

/** Three switches; over a play also the ways on, back to its beginning and out of it. */
export class Setting extends PopupView<Data, void> {
  declare panel: Node;
  declare ribbon: Node;
  declare corner: Node;
  declare title: Node;
  declare heart: Node;
  declare switches: Node;
  declare btnMusic: Node;
  declare btnSound: Node;
  declare btnVibrate: Node;
  declare btnContinue: Node;
  declare btnRestart: Node;
  declare btnHome: Node;
  declare btnClose: Node;
  declare cost: Node;

  protected override initEvents(): void {
    const toggle = (button: Node, name: Switch, apply: (isOn: boolean) => void) => {
      this.showSwitch(button, Boolean(user.get('setting')[name]));
      this.bindTouchEndEvents(button, () => apply(this.toggle(button, name)));
    };
    toggle(this.btnMusic, 'music', isOn => sound.setBgmMute(!isOn));
    toggle(this.btnSound, 'sound', isOn => sound.setEffectMute(!isOn));
    // mini-game hosts have the one, the apps the other
    toggle(this.btnVibrate, 'vibrate', isOn => isOn && (platform.has('vibrate') ? platform.vibrate() : platform.vibrateShort()));
    this.bindTouchEndEvents(this.btnContinue, () => this.leave());
    this.bindTouchEndEvents(this.btnClose, () => this.leave());
    this.bindTouchEndEvents(this.btnRestart, () => this.clickRestartHandle());
    this.bindTouchEndEvents(this.btnHome, () => this.clickHomeHandle());
  }

  protected override initView(): void {
    const { isGame = false, levelTheme } = this._data;
    const costsHeart = !levelTheme && IS_OPEN_HEART;
    write(this.title, isGame ? '暂停' : '设置');
    for (const button of [this.btnContinue, this.btnRestart, this.btnHome]) button.active = isGame;
    this.heart.active = isGame && costsHeart;
    this.cost.active = costsHeart;
    this.switches.y = !isGame ? 0 : costsHeart ? 75 : 110;
    if (!isGame) this.lower(400);
  }

  /** With the switches alone it needs less room. */
  private lower(height: number): void {
    this.panel.height = height;
    this.ribbon.y = this.corner.y = height / 2;
  }

  private toggle(button: Node, name: Switch): boolean {
    const setting = user.get('setting');
    const isOn = !setting[name];
    user.set('setting', { ...setting, [name]: isOn });
    this.showSwitch(button, isOn);
    const off = button.child('OFF')!;
    off.scale = 2;
    void tween(off).to(0.3, { scale: 1 }).start();
    return isOn;
  }

  private showSwitch(button: Node, isOn: boolean): void {
    button.child('OFF')!.active = !isOn;
  }

  private async clickRestartHandle(): Promise<void> {
    const begin = () => events.emit(EventName.GAME_RESTART);
    if (this._data.levelTheme) return begin();
    await payAndPlay(async () => {
      if (IS_OPEN_HEART) await this.fly(this.heart.child('Icon')!, this.btnRestart, 1);
      // the play has ended meanwhile, perhaps with a win
      if (this.isValid) begin();
      else returnHearts(1);
    }, this.heart);
  }

  private async clickHomeHandle(): Promise<void> {
    offerSubscription();
    report.reportTree('Pause_Home', playFields(this._data));
    await this.leave();
    events.emit(EventName.SHOW_MAIN);
  }
}
registerComponent('Setting', Setting);
