import { answerOf, readAnswer } from './http.ts';
import { ask, hostApi } from './platforms/HostApi.ts';
import { openidIn } from './platforms/signIn.ts';
import { settings } from './settings.ts';

/** A service that signs Kuaishou's players in and hears of their rewards, for releases that use it (`IS_BRANNIC`). */
export const brannicSDK = {
  async loginByKS(): Promise<void> {
    const sdk = hostApi('ks'),
      login = await ask<{ code?: string }>(sdk, 'login');
    if (!login?.code) return;
    const { from = '', query = {} } = sdk.getLaunchOptionsSync?.() ?? {},
      { model: device = '' } = sdk.getSystemInfoSync?.() ?? {};
    const text = await this.postJson(settings.loginService.root + 'login/kuaishou', {
      scene: from,
      login_form: 'default',
      query,
      code: login.code,
      referrerInfo: {},
      device,
      network: '',
    });
    globalThis.openid = openidIn(readAnswer(text)) ?? globalThis.openid;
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
