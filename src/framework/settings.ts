import type { PlatformValue } from './Constant.ts';

/** The runtime that a build is made for, where no global object tells it. */
export type Runtime = 'baidu' | 'vivo' | 'oppo' | 'huawei' | 'xiaomi' | 'alipay' | 'wechat' | 'android' | 'ios';

/** What a release decides. The start file writes the build's values in before anything reads them; empty ones switch a service off. */
export const settings = {
  /** None: a browser, or a host that its global object tells. */
  runtime: null as Runtime | null,
  /** Store editions and hosts that can't be told by looking. */
  platform: null as PlatformValue | null,
  /** Root addresses of the back-end's services, with their trailing "/": switches and checks, players' data, rankings. */
  gameRoot: '',
  dataRoot: '',
  rankRoot: '',
  /** Shared with the back-end. Whoever has the game has it too, so it proves nothing about a score. */
  signingSecret: '',
};
