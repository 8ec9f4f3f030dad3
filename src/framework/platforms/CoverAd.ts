import { type Answer, VideoOutcome } from './Adapter.ts';
import { type AdManner, AdRequests } from './AdRequests.ts';
import { type AdSource, lackOf, makeAd } from './adSource.ts';
import { type HostAd, logFailure } from './HostApi.ts';

/** Steps in the life of an advert, as the reports name them. */
export type AdStep = 'adRequest' | 'adFill' | 'adClick' | 'adImpression' | 'adComplete';

/** How a host's objects for covering adverts are used. */
export interface CoverManner extends AdManner {
  /** Shown without being loaded first: all of Kuaishou's, and the interstitials of OPPO and vivo. */
  isReady?: boolean;
  /** An object serves for one advert: videos of ByteDance and MangoTV, and all interstitials. Otherwise it is kept and loaded again. */
  isSpent?: boolean;
  /** Called when a request brings an advert: OPPO and vivo warn reviewers. */
  opens?(): void;
  /** Called when the advert is there, and when the request is over: OPPO and vivo lay a mask under interstitials. */
  covers?(): void;
  closes?(): void;
  /** ByteDance and Kuaishou are told of each step. */
  report?(step: AdStep): void;
}

/** Loads and shows a host's advert objects for the requests that come in. */
export class CoverAd extends AdRequests {
  private ad: HostAd | null = null;
  private isLoaded = false;
  /** Those that were shown and have earned nothing yet. */
  private readonly unpaid = new WeakSet<HostAd>();

  constructor(protected override readonly manner: CoverManner & AdSource) {
    super(manner);
  }

  /** `options` are for the advert object, if a new one is made. */
  open(answer: Answer, options?: object): void {
    const lack = lackOf(this.manner);
    if (lack) answer(lack);
    if (lack || !this.begin(answer)) return;
    this.manner.opens?.();
    const ad = this.ad ?? this.make(options);
    if (!ad) void this.fail();
    else if (this.isLoaded || this.manner.isReady) void this.show(ad);
    else void this.load(ad);
  }

  /** Makes the advert object before the first request. */
  prepare(): void {
    if (!lackOf(this.manner)) this.make();
  }

  /** Loads one that will be asked for later, when nobody can wait for it. */
  preload(): void {
    const ad = this.ad || lackOf(this.manner) ? null : this.make();
    if (ad) void this.load(ad);
  }

  /** Takes it from the screen. */
  hide(): void {
    const { ad } = this;
    this.forget();
    ad?.destroy?.();
    void this.fail();
  }

  private make(options?: object): HostAd | null {
    const ad = makeAd(this.manner, {}, options);
    if (!ad) return null;
    this.ad = ad;
    this.manner.report?.('adRequest');
    ad.onLoad?.(() => this.loaded(ad));
    ad.onError?.(error => this.broken(ad, error));
    // Kuaishou
    ad.onReward?.(() => this.closed(ad, true));
    ad.onClose?.(result => this.closed(ad, result?.isEnded, result?.count));
    // OPPO and vivo, for interstitials
    ad.onHide?.(() => this.closed(ad));
    return ad;
  }

  override shown(): void {
    super.shown();
    this.manner.covers?.();
  }

  protected override stop() {
    const request = super.stop();
    if (request) this.manner.closes?.();
    // one that only took too long to load may still serve the next request
    if (request && (request.shownAt !== null || this.manner.isReady)) {
      // one that covers a part of the screen only is still there after a tap beside it
      if (this.manner.isInterstitial) this.ad?.destroy?.();
      this.forget();
    }
    return request;
  }

  private async load(ad: HostAd): Promise<void> {
    this.manner.report?.('adRequest');
    try {
      const loading = ad.load?.();
      if (!loading) return;
      await loading;
      this.loaded(ad);
    } catch (error) {
      this.broken(ad, error);
    }
  }

  /** Comes as a notice, as the end of `load`, or both. A host may send no notice for an advert that it had already. */
  private loaded(ad: HostAd): void {
    if (ad !== this.ad || this.isLoaded) return;
    this.isLoaded = true;
    this.manner.report?.('adFill');
    if (this.isWaiting && !this.manner.isReady) void this.show(ad);
  }

  private async show(ad: HostAd): Promise<void> {
    this.unpaid.add(ad);
    if (!this.manner.isReady) this.shown();
    this.manner.report?.('adClick');
    try {
      await ad.show?.();
      // one that wasn't loaded before has done it now. An interstitial that took too long is gone
      if (this.manner.isReady && ad === this.ad) this.shown();
      this.manner.report?.('adImpression');
    } catch (error) {
      this.broken(ad, error);
    }
  }

  /** Counts for one that was given up too: a reward once, anything else only while no other one loads. */
  private closed(ad: HostAd, isEnded = false, count?: number): void {
    if (isEnded ? !this.unpaid.delete(ad) : this.isWaiting) return;
    if (isEnded) this.manner.report?.('adComplete');
    if (ad === this.ad) this.forget();
    void this.end(isEnded ? VideoOutcome.Watched : VideoOutcome.ClosedEarly, count);
    if (this.manner.isSpent) ad.destroy?.();
  }

  private broken(ad: HostAd, error: unknown): void {
    logFailure(error);
    if (ad !== this.ad) return;
    this.forget();
    if (this.manner.isSpent) ad.destroy?.();
    void this.fail();
  }

  /** The next request loads it again, or makes a new one. */
  private forget(): void {
    this.isLoaded = false;
    if (this.manner.isSpent) this.ad = null;
  }
}
