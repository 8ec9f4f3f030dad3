import { readAnswer, sendRequest } from './http.ts';
import { settings } from './settings.ts';
import { user } from './User.ts';

export interface ShareEntry {
  title: string;
  image: string;
}

const defaults = {
  /** The hidden panel for testers may open. 2: Huawei's test adverts. */
  GM: 1,
  /** The release is under review. */
  isAuditing: 0,
  level: [],
  /** Levels (`devid`) that are nowhere to be seen. */
  hideLv: [],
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

/** Switches with which the operators steer a released game. Until they have been fetched, and if they never come, the defaults hold. */
class Bms {
  readonly defaultData: Readonly<Record<string, unknown>> = defaults;
  /** Overrides the defaults key by key. As the back-end sent it: read lists and numbers with `getList` and `getNumber`. */
  readonly data: Record<string, unknown> = {};
  readonly sendRequest = sendRequest;
  private inited = false;

  /** `done` is called once the switches are there or have failed; only the first call does anything. */
  async init(appName: string, version: string, done?: () => void): Promise<void> {
    if (this.inited) return;
    this.inited = true;
    console.log('[bms] appname: ' + appName, 'version: ' + version);
    await this.fetchSwitches(appName, version);
    // no default follows the address: without a back-end the game needn't wait for it twice
    const isThere = user.getTempData('sort');
    if (isThere && 'wx' in globalThis && !('tt' in globalThis)) await this.checkShieldIP(appName);
    done?.();
    console.log('[bms] data:', JSON.stringify(this.data));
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

  async fetchSwitches(appName: string, version: string): Promise<void> {
    const answer = readAnswer(await this.sendRequest('post', settings.gameRoot + 'common/switch/get', { app_name: appName, version }));
    if (answer?.data && typeof answer.data === 'object') Object.assign(this.data, answer.data);
    user.setTempData('sort', answer !== null);
  }

  async checkShieldIP(appName: string): Promise<void> {
    const answer = readAnswer(await this.sendRequest('post', settings.gameRoot + 'common/is/is', { app_name: appName }));
    const shield = (answer?.data as { shield?: unknown } | undefined)?.shield;
    if (shield !== undefined) this.data.isShieldIP = shield;
  }
}

export const bms = new Bms();
