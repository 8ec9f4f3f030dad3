import type { ProjectConfig } from '../Constant.ts';
import type { Adapter, AdPlace, Answer } from './Adapter.ts';
import type { AdSource } from './adSource.ts';
import { CoverAd, type CoverManner } from './CoverAd.ts';
import type { HostApi } from './HostApi.ts';
import { bottomBanner, PlacedAd, type PlaceManner } from './PlacedAd.ts';

/** What a host does in its own way. */
export interface HostManner {
  video?: CoverManner & Partial<AdSource>;
  insert?: CoverManner & Partial<AdSource>;
  banner?: PlaceManner & Partial<AdSource>;
}

/** What all mini-game hosts do in much the same way. What only some can do stands in their own adapters. */
export abstract class AdHost implements Adapter {
  protected readonly video: CoverAd;
  private readonly insert: CoverAd;
  protected readonly banner: PlacedAd;

  constructor(
    protected readonly sdk: HostApi,
    protected readonly config: ProjectConfig,
    { video, insert, banner = bottomBanner(60) }: HostManner,
  ) {
    this.video = new CoverAd({ sdk, config, maker: 'createRewardedVideoAd', id: 'rewardId', ...video });
    const manner = { isInterstitial: true, isSpent: true, ...insert };
    this.insert = new CoverAd({ sdk, config, maker: 'createInterstitialAd', id: 'insertId', ...manner });
    this.banner = new PlacedAd({ sdk, config, maker: 'createBannerAd', id: 'bannerId', ...banner });
  }

  getInstance(): HostApi {
    return this.sdk;
  }

  /** `options` are for the host's advert object. */
  showRewardAds(answer: Answer, options?: object): void {
    this.video.open(answer, options);
  }

  prepareInsert(): void {
    this.insert.preload();
  }

  /** Answers 0 closed, below 0 not shown. */
  showInsert(answer: Answer = () => {}): void {
    this.insert.open(outcome => answer(Math.min(outcome, 0)));
  }

  showBanner(place?: AdPlace, answer?: Answer): void {
    this.banner.show(place, answer);
  }

  hideBanner(keep?: boolean): void {
    this.banner.hide(keep);
  }
}
