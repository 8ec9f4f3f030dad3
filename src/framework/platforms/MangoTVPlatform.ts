import type { ProjectConfig } from '../Constant.ts';
import { type Adapter, type Answer, VideoOutcome } from './Adapter.ts';
import { CoverAd } from './CoverAd.ts';
import { type HostApi, hostApi } from './HostApi.ts';

/** Has rewarded videos only, whatever else its API object offers. */
export class MangoTVPlatform implements Adapter {
  private readonly sdk = hostApi('mgtv');
  private readonly video: CoverAd;

  constructor(config: ProjectConfig) {
    const { sdk } = this;
    this.video = new CoverAd({ sdk, config, maker: 'createRewardedVideoAd', id: 'rewardId', pauses: true, mutes: 'shown', isSpent: true });
  }

  getInstance(): HostApi {
    return this.sdk;
  }

  showRewardAds(answer: Answer, options?: object): void {
    this.video.open(answer, options);
  }

  showInsert(answer?: Answer): void {
    answer?.(VideoOutcome.NoService);
  }
}
