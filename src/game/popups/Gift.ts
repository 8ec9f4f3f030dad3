import { events, type Node, registerComponent } from '../../engine/index.ts';
import { EventName, PLATFORM, PopupView, platform, tips, user } from '../../framework/index.ts';
import { addCoins } from '../economy.ts';
import { write } from '../ui/write.ts';

/** How the player came in, at the launch or when the game came back to the front. */
interface Entrance {
  scene?: string | number;
  location?: string;
}

/** What ByteDance's API object offers for its sidebar, as far as an app has it. */
interface SidebarApi {
  onShow?(listener: (entrance: Entrance) => void): void;
  offShow?(listener: (entrance: Entrance) => void): void;
  getLaunchOptionsSync?(): Entrance | undefined;
  getSystemInfoSync?(): { appName?: string } | undefined;
  checkScene?(options: { scene: string; success(result: { isExist: boolean }): void; fail(error: unknown): void }): void;
  navigateToScene?(options: { scene: string; success(): void; fail(error: unknown): void }): void;
}

const REWARD = 100;
/** ByteDance's apps that have a sidebar, by the names that they give themselves. */
const APPS = ['Douyin', 'douyin_lite', 'Toutiao', 'news_article_lite'];

const sidebarApi = () => (platform.is(PLATFORM.ZJTD_MINIGAME) ? (platform.getInstance() as SidebarApi) : null);

/** Whether today's coins can still be earned here. */
export const isGiftOffered = (): boolean =>
  APPS.includes(sidebarApi()?.getSystemInfoSync?.()?.appName ?? '') && !user.get('special').limitedReward;

/** Each app has numbers of its own for scenes; how those of the sidebar end is the same in all. */
const isFromSidebar = (entrance?: Entrance) => entrance?.location === 'sidebar_card' || /(1001|1036)$/.test(String(entrance?.scene));

/** Coins, once a day, for players who come in through the sidebar of ByteDance's apps. */
export class Gift extends PopupView<object, void> {
  declare btnGo: Node;
  declare btnGet: Node;
  declare btnClose: Node;
  private readonly sdk = sidebarApi();
  private readonly checkHandle = (entrance: Entrance) => isFromSidebar(entrance) && this.offerReward(true);

  protected override initEvents(): void {
    this.sdk?.onShow?.(this.checkHandle);
    this.bindTouchEndEvents(this.btnGo, () => this.clickGoHandle());
    this.bindTouchEndEvents(this.btnGet, () => this.clickGetHandle());
    this.bindTouchEndEvents(this.btnClose, () => this.leave());
  }

  protected override initView(): void {
    const { sdk } = this;
    const leadsThere = sdk?.checkScene && sdk.getSystemInfoSync?.()?.appName === 'Douyin';
    write(this.btnGo.child('Text')!, leadsThere ? '去侧边栏' : '了 解');
    if (this.isClaimed) write(this.btnGet.child('Text')!, '已领取');
    this.offerReward(this.isClaimed || isFromSidebar(sdk?.getLaunchOptionsSync?.()));
  }

  override onDestroy(): void {
    this.sdk?.offShow?.(this.checkHandle);
  }

  override async leave(): Promise<void> {
    await super.leave();
    events.emit(EventName.REFRESH_VIEW);
  }

  private get isClaimed(): boolean {
    return user.get('special').limitedReward ?? false;
  }

  private offerReward(isOffered: boolean): void {
    this.btnGo.active = !isOffered;
    this.btnGet.active = isOffered;
  }

  private clickGoHandle(): void {
    const { sdk } = this;
    const scene = 'sidebar';
    const refuse = () => tips.show('当前版本不支持侧边栏');
    if (!sdk?.checkScene) {
      tips.show('按照上方指引从侧边栏重新进入即可领取奖励', 1);
      return;
    }
    const go = () =>
      sdk.navigateToScene?.({
        scene,
        success: () => this.isValid && this.offerReward(true),
        fail: error => console.log('[gift] navigate to scene fail:', error),
      });
    sdk.checkScene({
      scene,
      success: ({ isExist }) => (isExist ? go() : refuse()),
      fail(error) {
        console.log('[gift] check scene fail:', error);
        refuse();
      },
    });
  }

  private clickGetHandle(): void {
    if (this.isClaimed) return;
    user.together(() => {
      user.set('special', { ...user.get('special'), limitedReward: true });
      addCoins(REWARD);
    });
    tips.show('领取成功', 1);
    void this.leave();
  }
}
registerComponent('Gift', Gift);
