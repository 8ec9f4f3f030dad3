import type { ProjectConfig } from '../Constant.ts';
import { CoverAd } from './CoverAd.ts';
import { hostApi } from './HostApi.ts';
import { SocialHost } from './SocialHost.ts';

export class QQPlatform extends SocialHost {
  /** A window with other games. */
  private readonly appBox: CoverAd;

  constructor(config: ProjectConfig) {
    const sdk = hostApi('qq');
    super(sdk, config, {
      block: {
        maker: 'createBlockAd',
        options: ({ left, top }) => ({ style: { left, top }, size: 1, orientation: 'landscape', adIntervals: 60 }),
        loads: true,
      },
    });
    this.appBox = new CoverAd({ sdk, config, maker: 'createAppBox', id: 'appBoxAdId', isSpent: true });
  }

  showAppBoxAds(): void {
    this.appBox.open(() => {});
  }

  hideAppBoxAds(): void {
    this.appBox.hide();
  }
}
