import type { ProjectConfig } from '../Constant.ts';
import { type Fields, post, readAnswer } from '../http.ts';
import { settings } from '../settings.ts';
import { user } from '../User.ts';
import type { Answer } from './Adapter.ts';
import { startAnalytics } from './analytics.ts';
import { ask, hostApi } from './HostApi.ts';
import { SocialHost } from './SocialHost.ts';
import { shareContent } from './sharing.ts';
import { signIn } from './signIn.ts';

/** Names the campaign that invitations count for. */
const INVITATION = 'invite';
/** Seconds for which an accepted invitation counts. */
const MONTH = 2_592_000;

export class WeChatPlatform extends SocialHost {
  constructor(config: ProjectConfig) {
    const sdk = hostApi('wx');
    super(sdk, config, {
      keepsFirst: true,
      block: {
        maker: 'createCustomAd',
        options: ({ left, top }) => ({ style: { left: left ?? 0, top: top ?? 0 }, adIntervals: 60 }),
      },
    });
    const group = sdk.getExptInfoSync?.(['expt_test'])?.expt_test;
    user.quietly(() => user.set('expt_test', group === '1' ? 1 : 0));
    void signIn(sdk, {
      address: settings.gameRoot + 'common/session/check_code',
      appName: config.app_name,
      storageKey: 'openid',
    });
    startAnalytics(config);
  }

  /** Whoever opens the game through it can be told by `hitInvite` who sent it. */
  async shareInvite(answer: Answer = () => {}): Promise<void> {
    await ask(this.sdk, 'shareAppMessage', { ...shareContent(), query: `inviter=${globalThis.openid ?? ''}` });
    answer(0);
  }

  /** Thanks the friend whose invitation brought the player. Answers how often the friend's invitations were accepted. */
  async hitInvite(answer: (times: number) => void): Promise<void> {
    const inviter = this.sdk.getLaunchOptionsSync?.()?.query?.inviter;
    const { openid } = globalThis;
    if (!openid || !inviter || openid === inviter) return;
    const hit = await this.invitation('hit', { open_id: inviter, hit_open_id: openid, expire_time: MONTH });
    if (hit?.share_times !== undefined) answer(Number(hit.share_times));
  }

  async getInviteList(answer: (list: unknown[]) => void): Promise<void> {
    if (!globalThis.openid) return;
    const found = await this.invitation('list', { open_id: globalThis.openid });
    if (Array.isArray(found?.list)) answer(found.list);
  }

  private async invitation(request: 'hit' | 'list', fields: Fields): Promise<{ share_times?: unknown; list?: unknown } | null> {
    const all = { app_name: this.config.app_name, share_id: INVITATION, ...fields };
    return (readAnswer(await post(`${settings.gameRoot}common/share/${request}`, all))?.data ?? null) as object | null;
  }
}
