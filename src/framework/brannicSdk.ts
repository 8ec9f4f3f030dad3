import { machine } from '../engine/index.ts';
import { answerOf, readAnswer } from './http.ts';
import { ask, hostApi } from './platforms/HostApi.ts';
import { openidIn } from './platforms/signIn.ts';
import { type ShareEntry, settings } from './settings.ts';

/** How often WeChat's players are signed in until it works, and the seconds between two tries. */
const TRIES = 3;
const PAUSE = 2;

/** A service that signs players in, knows what they can share and hears of their rewards, for releases that use it (`IS_BRANNIC`). */
export const brannicSDK = {
  /** WeChat. */
  async login(): Promise<void> {
    const sdk = hostApi('wx');
    for (let left = TRIES; left > 0; left--) {
      const login = await ask<{ code?: string }>(sdk, 'login');
      const { scene = '', query = {} } = sdk.getLaunchOptionsSync?.() ?? {};
      if (login?.code && (await this.enter('wechat', { scene, query, code: login.code }))) return;
      if (left > 1) await machine.wait(PAUSE);
    }
  },

  async loginByKS(): Promise<void> {
    const sdk = hostApi('ks');
    const login = await ask<{ code?: string }>(sdk, 'login');
    if (!login?.code) return;
    const { from = '', query = {} } = sdk.getLaunchOptionsSync?.() ?? {};
    const { model: device = '' } = sdk.getSystemInfoSync?.() ?? {};
    await this.enter('kuaishou', {
      scene: from,
      login_form: 'default',
      query,
      code: login.code,
      referrerInfo: {},
      device,
      network: '',
    });
  },

  /** Answers whether the service has taken the login. It may still have no id for the player. */
  async enter(door: 'wechat' | 'kuaishou', record: object): Promise<boolean> {
    const answer = readAnswer(await this.postJson(`${settings.loginService.root}login/${door}`, record));
    globalThis.openid = openidIn(answer) ?? globalThis.openid;
    return Boolean(answer?.data);
  },

  /** Empty after any failure. */
  async getShareList(): Promise<ShareEntry[]> {
    const list = readAnswer(await this.postJson(settings.loginService.root + 'share', {}))?.data;
    return Array.isArray(list) ? list.filter(entry => typeof entry?.title === 'string' && typeof entry.image === 'string') : [];
  },

  /** A video was watched to its end. */
  async reportRewardSuccess(): Promise<void> {
    await this.postJson(settings.loginService.root + 'reward', { openid: globalThis.openid ?? '' });
  },

  postJson(url: string, record: object): Promise<string | null> {
    const { appId, gameId, version } = settings.loginService;
    const headers = { 'Content-Type': 'application/json', bgid: gameId, gameid: gameId, appid: appId, 'c-version': version };
    return answerOf({ method: 'POST', url, headers, body: JSON.stringify(record) });
  },
};
