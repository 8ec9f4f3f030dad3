import { PLATFORM, type PROJECT_CONFIG } from './Constant.ts';
import type { settings } from './settings.ts';

interface HostBuild {
  /** For hosts that run the game without a page: global name of their API object, and the release's entry with its names. */
  api?: string;
  project?: keyof typeof PROJECT_CONFIG;
  settings: Partial<typeof settings>;
}

/** What a build for each host has in its settings: `npm run build -- wechat`. */
export const hosts = {
  wechat: { api: 'wx', project: 'WX', settings: { runtime: 'wechat' } },
  bytedance: { api: 'tt', project: 'ZJTD', settings: {} },
  kuaishou: { api: 'ks', project: 'KS', settings: {} },
  qq: { api: 'qq', project: 'QQ', settings: {} },
  alipay: { api: 'my', project: 'ALI_PAY', settings: { runtime: 'alipay' } },
  huawei: { api: 'qg', project: 'HUAWEI', settings: { runtime: 'huawei' } },
  oppo: { api: 'qg', project: 'OPPO', settings: { runtime: 'oppo' } },
  vivo: { api: 'qg', project: 'VIVO', settings: { runtime: 'vivo' } },
  mangotv: { api: 'mgtv', project: 'MANGOTV_MINIGANE', settings: { platform: PLATFORM.MANGOTV_MINIGAME } },
  h5: { settings: { platform: PLATFORM.H5_ZY } },
  android: { settings: { runtime: 'android' } },
  ios: { settings: { runtime: 'ios' } },
} satisfies Record<string, HostBuild>;
export type HostName = keyof typeof hosts;

export const hostBuild = (name: string): HostBuild | undefined => (hosts as Record<string, HostBuild>)[name];
