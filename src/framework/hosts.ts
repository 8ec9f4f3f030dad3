import type { settings } from './settings.ts';

interface HostBuild {
  /** Global name of the API object of hosts that run the game without a page. */
  api?: string;
  settings: Partial<typeof settings>;
}

/** What a build for each host has in its settings: `npm run build -- --mode wechat`. */
export const hosts = {
  wechat: { api: 'wx', settings: { runtime: 'wechat' } },
  bytedance: { api: 'tt', settings: {} },
  kuaishou: { api: 'ks', settings: {} },
  qq: { api: 'qq', settings: {} },
  alipay: { api: 'my', settings: { runtime: 'alipay' } },
  huawei: { api: 'qg', settings: { runtime: 'huawei' } },
  oppo: { api: 'qg', settings: { runtime: 'oppo' } },
  vivo: { api: 'qg', settings: { runtime: 'vivo' } },
  mangotv: { api: 'mgtv', settings: { platform: 14 } },
  h5: { settings: { platform: 'H5_ZY' } },
  android: { settings: { runtime: 'android' } },
  ios: { settings: { runtime: 'ios' } },
} satisfies Record<string, HostBuild>;
export type HostName = keyof typeof hosts;

export const hostBuild = (name: string): HostBuild | undefined => (hosts as Record<string, HostBuild>)[name];
