import { events, Label, machine, type Node, registerComponent } from '../../engine/index.ts';
import {
  androidEditions,
  bms,
  EventName,
  MUSIC,
  PLATFORM,
  PopupName,
  platform,
  popup,
  type ReportFields,
  report,
  sound,
  tips,
  user,
  utils,
  ViewBase,
} from '../../framework/index.ts';
import { GameEvent } from '../../levelEvents.ts';
import type { PlayedLevel } from '../../playedLevel.ts';
import { arrival, hideClocks, takeOver } from '../arrival.ts';
import { beginPaidPlay, drawOrders, prepareInterstitial, returnHearts, showInterstitial } from '../economy.ts';
import { Phases, type Turn } from '../Phases.ts';
import { parking } from '../parking.ts';
import { advance, type Choice, chosenLevel } from '../play.ts';
import { unroll } from '../ui/hintStrip.ts';
import { write } from '../ui/write.ts';

/** Seconds that a revive gives, and bought time on the main line and in themes. */
const REVIVE_TIME = 60;
const BOUGHT_TIME = 45;
const BOUGHT_THEME_TIME = 180;
/** Coins for a win. */
const PRIZE = 100;
const THEME_PRIZE = 50;
/** Seconds that the closing of a won level may take. */
const LONGEST_CLOSING = 30;
/** What a play needs before it is over, and what comes after it. They load while the network is there. */
const CARDS = [PopupName.Setting, PopupName.GET_TIME, PopupName.Revive, PopupName.Fail, PopupName.Success, PopupName.Ready, 'Main'];
/** Seconds of a play that can be shared. Hosts take no more. */
const LONGEST_RECORDING = 300;

/** The screen of one play: it brings the level in, keeps its time, sells help, and decides how the play ends. */
export class Level extends ViewBase {
  /** Set before it is shown: the player starts by himself, on a card that tells what comes. */
  isAnnounced = false;

  declare content: Node;
  declare waiting: Node;
  declare waitingText: Node;
  declare btnRetry: Node;
  declare btnLeave: Node;
  declare lblTitle: Node;
  declare lblTime: Node;
  declare btnTime: Node;
  declare addText: Node;
  declare btnTips: Node;
  declare btnSetting: Node;
  declare btnWin: Node;
  declare tipsPanel: Node;
  declare tipsText: Node;

  private choice!: Choice;
  private level: PlayedLevel | null = null;
  private readonly phases = new Phases();
  /** The id of the level that comes next, once the win is stored. */
  private next?: Promise<number | undefined>;
  private timeLeft = 0;
  private timePlayed = 0;
  /** Seconds since the end was decided. */
  private closing = 0;
  /** Since the last whole second of play. */
  private passed = 0;
  private isHeld = false;

  override onLoad(): void {
    super.onLoad();
    for (const later of [this.tipsPanel, this.btnTime, this.btnTips]) later.active = false;
    this.bindTouchEndEvents(this.btnTime, () => this.sellTime());
    this.bindTouchEndEvents(this.btnTips, () => this.sellTips());
    this.bindTouchEndEvents(this.btnSetting, () => this.openSetting());
    this.bindTouchEndEvents(this.btnWin, () => this.win());
    this.bindTouchEndEvents(this.btnRetry, () => this.retry());
    this.bindTouchEndEvents(this.btnLeave, () => events.emit(EventName.SHOW_MAIN));
    this.bindTouchEndEvents(this.tipsPanel, () => {
      this.tipsPanel.active = false;
    });
    events.on(EventName.zc_tips_delete, ({ tips }: { tips: string }) => this.dropTip(tips), this);
    events.on(EventName.game_success1, () => this.finish(), this);
    events.on(EventName.levelWinEvent, () => this.win(), this);
    events.on(EventName.levelErrorEvent, () => this.fail(), this);
    events.on(EventName.levelFailRelay, () => this.fail(), this);
    events.on(EventName.onRestartBtn, (isTimeOut?: unknown) => (isTimeOut ? this.timeOut() : this.fail()), this);
    events.once(EventName.levelDownloadFail, (...addresses) => this.logLostArt(addresses), this);
    void this.open();
  }

  override onDestroy(): void {
    events.offOwner(this);
  }

  // The way in.

  /** Finds the level, tells what comes, and waits until it can start. */
  private async open(): Promise<void> {
    const choice = await chosenLevel();
    if (!this.isValid) return;
    if (!choice) {
      tips.show('这一关暂时无法游玩');
      events.emit(EventName.SHOW_MAIN);
      return;
    }
    this.choice = choice;
    write(this.lblTitle, choice.themeTitle);
    this.showTime(choice.time);
    write(this.addText, `+${this.boughtTime}s`);

    const { id, order, theme, name, time, pic } = choice;
    const arriving = arrival(this, id, () => this.tellTrouble());
    if (this.isAnnounced) await popup.ask(PopupName.Ready, { levelID: id, levelOrder: order + 1, levelTheme: theme, name, time, pic });
    const level = await arriving;
    if (level && this.isValid) this.begin(level);
    else if (level) parking.drop(level);
  }

  /** The level comes as soon as the network lets it. Whoever doesn't want to wait can leave. */
  private tellTrouble(): void {
    write(this.waitingText, '网络不太好，正在重试…');
    this.btnLeave.active = this.btnRetry.active = true;
  }

  /** Some browsers never load again what has failed once, unless the whole page is loaded anew. The heart comes back first. */
  private async retry(): Promise<void> {
    if (!(await parking.preload(this.choice.id))) await machine.restart?.(() => this.leave());
  }

  private begin(level: PlayedLevel): void {
    const { node } = level;
    this.level = level;
    this.happen('begin');
    if (!this.choice.theme) beginPaidPlay();
    this.waiting.active = false;
    this.btnTime.active = this.btnTips.active = true;
    void sound.playBgm(MUSIC[this.choice.order % MUSIC.length]);
    const title = takeOver(level, this.choice.theme > 0);
    if (title) write(this.lblTitle, title);
    node.x = 0;
    this.content.addChild(node);
    node.active = true;
    this.nextFrame(() => {
      hideClocks(level);
      level.startPlay();
      platform.startRecordCap(LONGEST_RECORDING);
      this.report('Level_Start');
    });
    void popup.prepare(...CARDS, ...this.rating);
    prepareInterstitial(this.choice.order + 1);
  }

  // The clock.

  override update(dt: number): void {
    const { level } = this;
    if (!level || this.phases.now === 'loading') return;
    this.btnWin.active = !this.isOver && globalThis.isDebug === true;
    if (popup.count > 0 !== this.isHeld) {
      this.isHeld = !this.isHeld;
      events.emit(this.isHeld ? GameEvent.QERM_PAUSE_GAME : GameEvent.QERM_RESUME_GAME);
    }
    if (level.isRight) this.finish();
    else if (level.isEnd) this.spoil();
    if (this.isHeld || this.isOver) return;
    if (this.phases.isDecided) this.watchClosing(dt);
    else if (this.phases.now === 'playing' && level._loadAssetCount >= level._loadAssetTotal) this.passed += dt;
    // a hair of tolerance: sixty sixtieths are a second
    while (this.passed >= 1 - 1e-9) {
      this.passed -= 1;
      this.levelTimeHandle();
    }
  }

  levelTimeHandle(): void {
    this.timePlayed++;
    this.showTime(this.timeLeft - 1);
    if (this.timeLeft <= 0) events.emit(EventName.onRestartBtn, 1);
  }

  private showTime(seconds: number): void {
    this.timeLeft = seconds;
    write(this.lblTime, utils.formatTime(seconds));
    this.lblTime.color = seconds <= 10 ? 0xd8392b : 0x7a4a22;
  }

  private watchClosing(dt: number): void {
    this.closing += dt;
    if (this.closing < LONGEST_CLOSING) return;
    console.error(`[level] ${this.choice.id} announced its end, but no result followed`);
    if (this._levelFinish) void this.win();
    else this.fail();
  }

  // The buttons.

  private async sellTime(): Promise<void> {
    if (this.phases.now !== 'playing' || !(await popup.ask(PopupName.GET_TIME, this.popupData))) return;
    this.showTime(this.timeLeft + this.boughtTime);
  }

  private get boughtTime(): number {
    return this.choice.theme ? BOUGHT_THEME_TIME : BOUGHT_TIME;
  }

  private async sellTips(): Promise<void> {
    const { level, choice } = this;
    if (!level || this.phases.now !== 'playing') return;
    if (!choice.theme) {
      if (!choice.hintBlocks) return tips.show('暂无提示');
      const levelScene = Math.min(this.step, choice.hintBlocks);
      await popup.ask(PopupName.GET_TIPS, { ...this.popupData, levelScene });
      // some levels have a text besides the pages
      if (user.getTempData('tips')?.[levelScene - 1] && level.isTipDue !== false) await this.showTip();
      return;
    }
    // the player would pay for nothing
    if (choice.tipsType !== 2 && !level.func_getTips?.()) return tips.show('暂无提示');
    if (await popup.ask(PopupName.GET_ACTIVITY_TIPS, { ...this.popupData, levelTipsType: choice.tipsType })) await this.showTip();
  }

  /** What the level says of the next step, if it has texts. */
  private async showTip(): Promise<void> {
    const text = this.level?.func_getTips?.();
    if (!text || this.phases.now !== 'playing') return;
    await unroll(this.tipsPanel, this.tipsText, text);
  }

  /** The player has done what this hint says. */
  private dropTip(text: string): void {
    if (this.tipsText.need(Label).text === text) this.tipsPanel.active = false;
  }

  private async openSetting(): Promise<void> {
    if (!this.choice || this.phases.isDecided) return;
    // the popup holds the clock while the advert lies over it
    void showInterstitial(this.choice.order + 1);
    await popup.show(PopupName.Setting, { isGame: true, ...this.popupData });
  }

  // The endings.

  /** Answers whether that leads on from where the play stands. */
  private happen(turn: Turn): boolean {
    if (!this.phases.take(turn)) return false;
    if (this.isOver) {
      user.setTempData('tips', []);
      user.setTempData('activityTips', false);
      platform.stopRecordCap();
      this.reportEnd(this.phases.now === 'won');
    }
    return true;
  }

  /** The last step is accepted. */
  get _levelFinish(): boolean {
    return this.phases.now === 'closing' || this.phases.now === 'won';
  }
  /** The time is up. */
  get _levelEnd(): boolean {
    return this.phases.now === 'timeUp';
  }
  get isOver(): boolean {
    return this.phases.isOver;
  }
  private get prize(): number {
    return this.choice.theme ? THEME_PRIZE : PRIZE;
  }

  /** The last step is accepted. The player may close the game by then. */
  private finish(): void {
    if (!this.happen('lastStep')) return;
    for (const button of [this.btnSetting, this.btnTime, this.btnTips, this.tipsPanel]) button.active = false;
    popup.hideAll();
    this.next = this.storeWin();
  }

  private async storeWin(): Promise<number | undefined> {
    const next = await advance(this.choice, this.prize);
    if (!user.get('orders').length) void drawOrders();
    return next;
  }

  private async win(): Promise<void> {
    this.finish();
    if (!this.happen('win')) return;
    const next = await this.next;

    const success = () => popup.show(PopupName.Success, { ...this.popupData, coins: this.prize, pic: this.choice.pic }, { isNeeded: true });
    const [rating] = this.rating;
    if (!rating || !(await popup.show(rating, { cb: success }))) await success();
    // not earlier: a level that loads may free sounds that the closing still plays
    if (next !== undefined && this.isValid) void parking.preload(next);
  }

  /** The card that asks for a rating after this level, if one does. */
  private get rating(): string[] {
    if (user.get('evaluate') || !bms.getList('evaluate').includes(this.choice.order + 1)) return [];
    return [platform.is(...androidEditions, PLATFORM.IOS) ? PopupName.EvaluateWord : PopupName.Evaluate];
  }

  /** What is bought from now on would be lost at once. */
  private spoil(): void {
    if (this.happen('mistake')) popup.hideAll();
  }

  private fail(): void {
    this.spoil();
    if (this.happen('loss')) void popup.show(PopupName.Fail, this.popupData, { isNeeded: true });
  }

  private async timeOut(): Promise<void> {
    if (!this.happen('zero')) return;
    const isRevived = await popup.ask(PopupName.Revive, { ...this.popupData, step: this.step }, { isNeeded: true });
    if (this.phases.now !== 'timeUp') return;
    if (!isRevived) return this.fail();
    this.happen('bought');
    this.showTime(this.timeLeft + REVIVE_TIME);
  }

  /** Before the screen goes: ends the play and takes the level away. One that never began has cost nothing. */
  leave(): void {
    if (this.phases.now === 'loading') returnHearts(1);
    // whoever leaves early has lost, unless the last step is made
    for (const turn of ['win', 'mistake', 'loss'] as const) this.happen(turn);
    if (this.isHeld) events.emit(GameEvent.QERM_RESUME_GAME);
    if (this.level) parking.drop(this.level);
  }

  // What others are told.

  private get step(): number {
    return Math.max(1, Number(this.level?.func_getTipsOrder?.()) || 1);
  }

  private get popupData() {
    const { id, order, theme } = this.choice;
    return { levelID: id, levelOrder: order + 1, levelTheme: theme };
  }

  private report(event: string, more: ReportFields = {}): void {
    const { id, order, theme } = this.choice;
    report.reportTree(event, { devid: id, lv: order + 1, model: theme, gametime: this.timePlayed, ...more });
  }

  private reportEnd(isWon: boolean): void {
    if (isWon) this.report('Level_Win');
    else this.report('Level_Step', { step: this.step });
    this.report('Level_Time', { type: isWon ? 2 : 3 });
    this.report('Level_End', { type: isWon ? 1 : 2 });
  }

  /** ByteDance sends its log along when a player complains. */
  private logLostArt(addresses: unknown[]): void {
    if (!platform.is(PLATFORM.ZJTD_MINIGAME)) return;
    const sdk = platform.getInstance() as { getLogManager?(): { warn(...values: unknown[]): void } | undefined };
    sdk.getLogManager?.()?.warn('level', user.getTempData('levelID'), 'lacks', ...addresses);
  }
}
registerComponent('Level', Level);
