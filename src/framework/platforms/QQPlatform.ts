import type { ProjectConfig } from '../Constant.ts';
import type { AdPlace, Answer } from './Adapter.ts';
import { AdHost } from './AdHost.ts';
import { CoverAd } from './CoverAd.ts';
import { hostApi } from './HostApi.ts';
import { bottomBanner, PlacedAd } from './PlacedAd.ts';
import { offerShareMenu, shareAndReturn } from './sharing.ts';

export class QQPlatform extends AdHost {
  private readonly block: PlacedAd;
  /** A window with other games. */
  private readonly appBox: CoverAd;

  constructor(config: ProjectConfig) {
    const sdk = hostApi('qq');
    super(sdk, config, { video: { pauses: true, mutes: 'requested' }, banner: bottomBanner(30) });
    const options = ({ left, top }: AdPlace) => ({ style: { left, top }, size: 1, orientation: 'landscape', adIntervals: 60 });
    this.block = new PlacedAd({ sdk, config, maker: 'createBlockAd', id: 'blockAdId', options, loads: true });
    this.appBox = new CoverAd({ sdk, config, maker: 'createAppBox', id: 'appBoxAdId', isSpent: true });
    offerShareMenu(sdk);
  }

  preloadBanner(place: AdPlace): void {
    this.banner.prepare(place);
  }

  showBlockAds(place: AdPlace, answer?: Answer): void {
    this.block.show(place, answer);
  }

  hideBlockAds(): void {
    this.block.hide();
  }

  showAppBoxAds(): void {
    this.appBox.open(() => {});
  }

  hideAppBoxAds(): void {
    void this.appBox.fail();
  }

  share(answer: Answer): void {
    shareAndReturn(this.sdk, answer);
  }
}
