import { machine } from '../engine/index.ts';
import { type Fields, readAnswer, sendRequest, UNHURRIED } from './http.ts';
import { type ShareEntry, settings } from './settings.ts';
import { user } from './User.ts';

const defaults = {
  /** The hidden panel for testers may open. 2: Huawei's test adverts. */
  GM: 1,
  /** The release is under review. */
  isAuditing: 0,
  level: [],
  /** Levels (`devid`) that are nowhere to be seen. */
  hideLv: [],
  /** Players can report trouble, where the release sends events. */
  Feedback: 0,
  /** Activities that aren't listed; 0 hides their tab. */
  hideTheme: [],
  /** Numbers of the levels after which the player is asked for a rating. */
  evaluate: [],
  /** Adverts between levels: number of the first level with one, then every how many levels, seconds between two, on or off. */
  startWinFullScreenAd: 2,
  spaceWinFullScreenAd: 1,
  FullScreenAdCD: 180,
  fullScreenAd: 1,
  /** A video may stand in for a missing heart after a win. */
  NoEnergyAd: 1,
  /** A share may stand in for a video, once. */
  Share: 0,
};

/** Seconds that the start waits for the switches. */
const START_LIMIT = 5;

/** Switches with which the operators steer a released game. Until they have been fetched, and if they never come, the defaults hold. */
class Bms {
  readonly defaultData: Readonly<Record<string, unknown>> = defaults;
  /** Overrides the defaults key by key. As the back-end sent it: read lists and numbers with `getList` and `getNumber`. */
  readonly data: Record<string, unknown> = {};
  readonly sendRequest = sendRequest;
  private inited = false;
  /** The game has begun without the switches. What comes from now on waits in `late`. */
  private isLate = false;
  private readonly late: (() => void)[] = [];

  /** `done` is called once the switches are there, have failed or are late; only the first call does anything. */
  async init(appName: string, version: string, done?: () => void): Promise<void> {
    if (this.inited) return;
    this.inited = true;
    console.log('[bms] appname: ' + appName, 'version: ' + version);
    user.setTempData('sort', false);
    this.isLate = !(await Promise.race([this.fetchAll(appName, version), machine.wait(START_LIMIT)]));
    done?.();
    console.log('[bms] data:', JSON.stringify(this.data));
  }

  /** Switches that came late hold from now on. Call it between plays: they can change the list of levels. */
  takeLate(): void {
    for (const take of this.late.splice(0)) take();
  }

  getKey(name: string): unknown {
    const value = this.data[name];
    return value === undefined ? this.defaultData[name] : value;
  }

  /** Whether a switch is on. "ip" follows the check of the player's address. */
  checkKey(name: string): boolean {
    const value = this.getKey(name);
    if (value === 'ip') return name !== 'isShieldIP' && this.checkKey('isShieldIP');
    return value === 1 || value === '1';
  }

  changeKey(name: string, value: unknown): void {
    this.data[name] = value;
  }

  /** Numbers only, whatever was sent; empty when it is no list. */
  getList(name: string): number[] {
    const value = this.getKey(name);
    return Array.isArray(value) ? value.map(Number).filter(Number.isFinite) : [];
  }

  /** The default when what was sent is no number. */
  getNumber(name: string): number {
    const value = this.getKey(name);
    const number = typeof value === 'string' && value ? Number(value) : value;
    return Number.isFinite(number) ? (number as number) : Number(this.defaultData[name] ?? 0);
  }

  getShareList(): ShareEntry[] {
    return settings.shareList;
  }

  /** Answers whether they came. */
  async fetchSwitches(appName: string, version: string): Promise<boolean> {
    const answer = await this.ask('common/switch/get', { app_name: appName, version });
    this.whenAllowed(() => {
      if (answer?.data && typeof answer.data === 'object') Object.assign(this.data, answer.data);
      user.setTempData('sort', answer !== null);
    });
    return answer !== null;
  }

  async checkShieldIP(appName: string): Promise<void> {
    const answer = await this.ask('common/is/is', { app_name: appName });
    const isShieldIP = (answer?.data as { shield?: unknown } | undefined)?.shield;
    if (isShieldIP !== undefined) this.whenAllowed(() => this.changeKey('isShieldIP', isShieldIP));
  }

  private async fetchAll(appName: string, version: string): Promise<true> {
    const haveCome = await this.fetchSwitches(appName, version);
    // no default follows the address, so without switches nobody needs to know it
    if (haveCome && 'wx' in globalThis && !('tt' in globalThis)) await this.checkShieldIP(appName);
    return true;
  }

  private async ask(path: string, fields: Fields) {
    return readAnswer(await this.sendRequest('post', settings.gameRoot + path, fields, UNHURRIED));
  }

  private whenAllowed(take: () => void): void {
    if (this.isLate) this.late.push(take);
    else take();
  }
}

export const bms = new Bms();
