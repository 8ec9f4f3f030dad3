import { IS_BRANNIC, PLATFORM, type PROJECT_CONFIG } from './Constant.ts';
import type { settings } from './settings.ts';

type Setting = keyof typeof settings;

interface HostBuild {
  /** For hosts that run the game without a page: global name of their API object. */
  api?: string;
  /** The release's entry with its names and ids. */
  project: keyof typeof PROJECT_CONFIG;
  /** What the build itself sets. */
  settings: Partial<typeof settings>;
  /** Of the release's settings it gets these, beside those of every build. */
  needs?: Setting[];
}

/** Whoever has a build can read what is in it, so each gets no more than it uses. */
export const neededEverywhere: Setting[] = ['gameRoot', 'shareList', 'panelCode', 'infoCode'];

/** Where players have an account, their record has a copy. */
const accounts: Setting[] = ['dataRoot', 'rankRoot', 'analyticsServer'];
const reports: Setting[] = ['reportRoot', 'reportSecret'];

/** The builds for hosts: `npm run build -- wechat`. */
export const hosts = {
  wechat: { api: 'wx', project: 'WX', settings: { runtime: 'wechat' }, needs: accounts },
  bytedance: { api: 'tt', project: 'ZJTD', settings: {}, needs: [...accounts, ...reports, 'messageTemplate'] },
  kuaishou: { api: 'ks', project: 'KS', settings: {}, needs: [...accounts, ...(IS_BRANNIC ? ['loginService' as const] : reports)] },
  qq: { api: 'qq', project: 'QQ', settings: {} },
  alipay: { api: 'my', project: 'ALI_PAY', settings: { runtime: 'alipay' } },
  huawei: { api: 'qg', project: 'HUAWEI', settings: { runtime: 'huawei' }, needs: ['reportRoot', 'dateService', 'testAdIds'] },
  oppo: { api: 'qg', project: 'OPPO', settings: { runtime: 'oppo' } },
  vivo: { api: 'qg', project: 'VIVO', settings: { runtime: 'vivo' } },
  mangotv: { api: 'mgtv', project: 'MANGOTV_MINIGANE', settings: { platform: PLATFORM.MANGOTV_MINIGAME } },
  h5: { project: 'H5_ZY', settings: { platform: PLATFORM.H5_ZY }, needs: ['pageGameId'] },
  // its stores' editions are told apart by the release
  android: { project: 'ANDROID', settings: { runtime: 'android' }, needs: ['platform'] },
  ios: { project: 'IOS', settings: { runtime: 'ios' } },
} satisfies Record<string, HostBuild>;
export type HostName = keyof typeof hosts;

const webPage: HostBuild = { project: 'DEV', settings: {} };

/** A name that is no host's stands for the plain web page. */
export const hostBuild = (name: string): HostBuild => (hosts as Record<string, HostBuild>)[name] ?? webPage;
