import { type Adapter, type Answer, VideoOutcome } from './Adapter.ts';

/** A plain browser: no adverts, and every reward is granted at once. */
export class DevPlatform implements Adapter {
  private readonly sdk = {};

  getInstance(): object {
    return this.sdk;
  }

  showRewardAds(answer: Answer): void {
    answer(VideoOutcome.Watched);
  }

  showBanner(): void {
    console.log('[platform] [DevPlatform] showBanner');
  }

  hideBanner(): void {}

  showInsert(answer?: Answer): void {
    console.log('[platform] [DevPlatform] showInsert');
    answer?.(0);
  }

  share(answer: Answer): void {
    answer(0);
  }

  shareRecordCap(answer: Answer): void {
    answer(0);
  }
}
