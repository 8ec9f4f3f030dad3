import type { PlatformValue, ProjectConfig } from './Constant.ts';

/** The runtime that a build is made for, where no global object tells it. */
export type Runtime = 'baidu' | 'vivo' | 'oppo' | 'huawei' | 'xiaomi' | 'alipay' | 'wechat' | 'android' | 'ios';

export interface ShareEntry {
  title: string;
  image: string;
}

/** What a release decides. The start file writes the build's values in before anything reads them; empty ones switch a service off. */
export const settings = {
  /** None: a browser, or a host that its global object tells. */
  runtime: null as Runtime | null,
  /** Store editions and hosts that can't be told by looking. */
  platform: null as PlatformValue | null,
  /** Root addresses of the back-end's services, with their trailing "/": switches and checks, players' data, rankings, reports. */
  gameRoot: '',
  dataRoot: '',
  rankRoot: '',
  reportRoot: '',
  /** Shared with the back-end. Whoever has the game has it too, so it proves nothing about a score. */
  signingSecret: '',
  /** The same for reports. */
  reportSecret: '',
  /** Address that takes the events for product analytics, on hosts whose entry has a `reportId`. */
  analyticsServer: '',
  /** WeChat and Kuaishou: the login-and-reward service, and how the release presents itself to it. */
  loginService: { root: '', appId: '', gameId: '', version: '' },
  /** What players can share; hosts pick one at random. Without any they show their own. */
  shareList: [] as ShareEntry[],
  /** The game's id on the page that hosts it as `H5_ZY`. */
  pageGameId: '',
  /** ByteDance: template of the messages that the player may allow. */
  messageTemplate: '',
  /** Gestures that open the testers' panel, and others that tell the version: 0 tap, 2 swipe down, 3 left, 4 right. */
  panelCode: [] as number[],
  infoCode: [] as number[],
  /** Huawei: what replaces the release's ids while the operators test adverts. */
  testAdIds: {} as Partial<ProjectConfig>,
  /** Huawei: followed by a day such as "2024-03-05", this address tells in `data` whether it is a public holiday. */
  dateService: '',
};
