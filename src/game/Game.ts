import { AppEvent, clock, events, instantiate, machine, type Node, type NodeData, Scene } from '../engine/index.ts';
import {
  bms,
  config,
  EventName,
  PopupName,
  platform,
  popup,
  RESTORE_HEART_COST,
  raiseShield,
  rankHttp,
  report,
  settings,
  sound,
  tips,
  unixTime,
  user,
  ViewBase,
  withPictures,
} from '../framework/index.ts';
import { drawOrders, mainLine, returnHearts } from './economy.ts';
import { parking } from './parking.ts';
import { chooseMainLevel } from './play.ts';
import { Level } from './screens/Level.ts';
import './screens/Main.ts';

/** Seconds that the start and a new day wait for the cloud copy of the player record. */
const CLOUD_LIMIT = 5;
const DAY = 86_400;
/** Seconds from the first screen to the music. */
const MUSIC_REST = 2;

/** When the copy has been read, or it takes too long. */
const soon = (isRead: Promise<void>): Promise<void> => Promise.race([isRead, machine.wait(CLOUD_LIMIT)]);

/** Greets the player at the start, then shows one screen at a time. */
class Game {
  /** The latest wish wins, whatever loads longer. */
  private wish = 0;
  private screen: Node | null = null;

  /** Finds out where the game runs and who plays. Levels can't be shown before `parking.make` is set. */
  async start(): Promise<void> {
    for (const name of user.get('isFirst') ? ['Level', PopupName.Ready] : ['Main']) void loadScreen(name);
    platform.init(settings.platform);
    const { app_name, version } = platform.getConfig()!;
    const switches = new Promise<void>(done => void bms.init(app_name, version, done));
    const download = user.download();
    await Promise.all([switches, soon(download)]);
    // a late copy may know better what the player wants to hear
    void download.then(() => this.screen && this.startSound());

    // the game was closed before they began
    returnHearts();
    user.setTempData('lastInsertTime', unixTime());
    user.setTempData('isFirst', user.get('isFirst'));
    user.quietly(() => {
      user.set('openNum', user.get('openNum') + 1);
      user.set('loginTime', user.get('loginTime') ?? unixTime());
    });
    this.beginDay();
    // a game that stays open overnight, or in the background
    clock.every(60, () => this.beginDay());
    // another phone may have begun it meanwhile, and paid what was won
    events.on(AppEvent.Show, () => void soon(user.upload()).then(() => this.beginDay()), this);
    report.reportTree('user_Login', {
      IsNew: user.get('isFirst'),
      OpenNum: user.get('openNum'),
      PlayDays: Math.floor((unixTime() - user.get('loginTime')!) / DAY) + 1,
    });
    if (globalThis.openid) void rankHttp.setUserKey(globalThis.openid, 'canGetRewardTime', String(1000 * (unixTime() + 9000)));

    events.on(EventName.SHOW_LEVEL, (isAnnounced?: boolean) => this.showLevel(isAnnounced), this);
    events.on(EventName.SHOW_MAIN, () => this.showMain(), this);
    events.on(EventName.GAME_RESTART, () => this.showLevel(), this);
  }

  /** New players begin with the first level, all others on the main screen. */
  async showFirst(): Promise<void> {
    const [first] = await mainLine();
    this.startSound();
    if (user.get('isFirst') && first) {
      user.quietly(() => {
        user.set('isFirst', false);
        user.set('heart', 4);
        user.set('heartRestore', unixTime() + RESTORE_HEART_COST);
        user.set('paidPlays', 1);
      });
      chooseMainLevel(first.devid, 0);
      await this.showLevel(true);
    } else {
      await this.showMain();
      // so that the first play begins at once
      void loadScreen('Level');
    }
  }

  private startSound(): void {
    const { music, sound: effects } = user.get('setting');
    sound.setEffectMute(!effects);
    if (!music) sound.setBgmMute(true);
    // it loads when the player has something to look at, who may have switched it off by then
    else clock.after(MUSIC_REST, () => sound.setBgmMute(globalThis.isBgmMute ?? false));
  }

  /**
   * Only between plays: a won order pays on the day on which it was begun. A clock that was set back begins no day, and one that was
   * far ahead costs no more than tomorrow.
   */
  private beginDay(): void {
    const play = this.screen?.get(Level);
    if (play && !play.isOver) return;
    const today = new Date(machine.now()).toDateString();
    const tomorrow = new Date(Date.parse(today) + 1.5 * DAY * 1000).toDateString();
    // not quietly: the copy with the far day mustn't be right again
    if (Date.parse(user.get('loginDate')) > Date.parse(tomorrow)) user.set('loginDate', tomorrow);
    const isNew = !(Date.parse(today) <= Date.parse(user.get('loginDate')));
    user.setTempData('isNewDay', isNew);
    if (isNew) {
      user.quietly(() => {
        user.set('loginDate', today);
        user.set('special', { ...user.get('special'), limitedReward: false, ordersDue: true });
      });
    }
    // their list may have been on its way when the game was closed
    if (user.get('special').ordersDue) void drawOrders().then(() => events.emit(EventName.REFRESH_VIEW));
  }

  private async showMain(): Promise<void> {
    bms.takeLate();
    await this.show('Main');
    this.beginDay();
  }

  /** The one that the temporary values of the player record name. */
  private showLevel(isAnnounced = false): Promise<void> {
    // before the last one goes, so that art which both show stays
    void parking.preload(user.getTempData('levelID')!);
    return this.show('Level', { isAnnounced });
  }

  /** What is shown stays, out of reach, until the next screen can take its place. The first one comes behind the loading screen. */
  private async show(name: 'Main' | 'Level', options: object = {}): Promise<void> {
    const wish = ++this.wish;
    const cover = this.screen ? [raiseShield(), tips.hold('加载中…')] : [];
    const prefab = await loadScreen(name);
    for (const node of cover) node.destroy();
    if (wish !== this.wish) return;
    popup.hideAll();
    this.screen?.get(Level)?.leave();
    this.screen?.destroy();
    this.screen = instantiate(prefab);
    Object.assign(this.screen.need(ViewBase), options);
    // beneath popups and messages
    Scene.current.root.insertChild(this.screen, 0);
  }
}

const loadScreen = async (name: string) => withPictures(await config.get<NodeData>(`prefab/${name}`));

export const game = new Game();
