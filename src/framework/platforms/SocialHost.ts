import type { ProjectConfig } from '../Constant.ts';
import type { AdPlace, Answer } from './Adapter.ts';
import { AdHost } from './AdHost.ts';
import type { AdSource } from './adSource.ts';
import type { HostApi } from './HostApi.ts';
import { bottomBanner, PlacedAd, type PlaceManner } from './PlacedAd.ts';
import { offerShareMenu, shareAndReturn } from './sharing.ts';

/** What WeChat and QQ have in common: blocks with other games, a menu to share from, and silence about what came of a share. */
export abstract class SocialHost extends AdHost {
  private readonly block: PlacedAd;

  constructor(
    sdk: HostApi,
    config: ProjectConfig,
    { keepsFirst = false, block }: { keepsFirst?: boolean; block: PlaceManner & Pick<AdSource, 'maker' | 'options'> },
  ) {
    super(sdk, config, { video: { pauses: true, mutes: 'requested', keepsFirst }, banner: bottomBanner(30) });
    this.block = new PlacedAd({ sdk, config, id: 'blockAdId', ...block });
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

  share(answer: Answer): void {
    shareAndReturn(this.sdk, answer);
  }
}
