import { machine, steadyNow } from '../../engine/index.ts';
import { PLATFORM, type ProjectConfig } from '../Constant.ts';
import { platform } from '../Platform.ts';
import { report } from '../Report.ts';
import { type Adapter, type Answer, VideoOutcome } from './Adapter.ts';
import { AdRequests } from './AdRequests.ts';
import { callAndroid } from './native.ts';

/** Seconds after a video in which Xiaomi's store allows no interstitial. */
const XIAOMI_PAUSE = 30;
/** Seconds after a template advert until the next one may come. */
const FEED_PAUSE = 2;

/** Editions whose adverts come from their store. */
const hasStoreAds = () => platform.is(PLATFORM.ANDROID_XIAOMI, PLATFORM.ANDROID_VIVO, PLATFORM.ANDROID_OPPO);

/** The Android app. Everything is a call into its shell, which answers through the global functions made here. */
export class AndroidPlatform implements Adapter {
  private readonly video = new AdRequests({ mutes: 'shown', delay: 0.2 });
  private readonly insert = new AdRequests({ mutes: 'shown', isInterstitial: true });
  /** The shell has told that the running video was watched to its end. */
  private isRewarded = false;
  /** The end of that video was reported. The shell may tell it twice. */
  private isEndReported = false;
  /** By `steadyNow`. */
  private lastVideo = 0;
  private insertClosed: Answer | null = null;
  private feedId = '';
  private feedShown: (() => void) | null = null;
  private feedRemoved: (() => void) | null = null;
  private isFeedLocked = false;
  private words: Notices = {};

  constructor(private readonly config: ProjectConfig) {
    this.bindNativeCallbacks();
  }

  getInstance(): this {
    return this;
  }

  showRewardAds(answer: Answer): void {
    if (!this.video.begin(answer)) return;
    this.isRewarded = this.isEndReported = false;
    callAndroid('AppActivity', 'showRewardVideo', this.config.rewardId);
  }

  /** `closed` is called when the advert that the app may show afterwards is gone. */
  showInsert(answer: Answer = () => {}, closed: Answer | null = null): void {
    const isTooSoon = platform.is(PLATFORM.ANDROID_XIAOMI) && steadyNow() - this.lastVideo < XIAOMI_PAUSE * 1000;
    if (isTooSoon) answer(VideoOutcome.Failed);
    if (isTooSoon || !this.insert.begin(answer)) return;
    this.insertClosed = closed;
    callAndroid('AppActivity', 'showInterstitialAd', '');
  }

  showBanner(): void {
    callAndroid('AppTools', 'showBanner', this.config.bannerId);
  }

  hideBanner(): void {
    callAndroid('AppTools', 'hideBanner');
  }

  showInterstitialFeed(id: string, x: number, y: number, shown?: () => void, removed?: () => void): void {
    this.feedId = id;
    this.feedShown = shown ?? this.feedShown;
    this.feedRemoved = removed ?? this.feedRemoved;
    if (!hasStoreAds()) callAndroid('AppTools', 'showInsertBannerImg', true);
    else if (!this.isFeedLocked) callAndroid('SdkBridge', 'showTemplateAd', id, 0, Number(x), Number(y), 0);
  }

  hideInterstitialFeed(): void {
    if (hasStoreAds()) callAndroid('FeedAds', 'hideTemplateAd', this.feedId);
    else callAndroid('AppTools', 'hideInsertBannerImg');
  }

  // The shell sees this object as the global `pt` and calls what follows too.

  /** The app has none of these adverts. */
  showLargeFeed(): void {}
  hideLargeFeed(): void {}
  showBannerFeed(): void {}
  hideBannerFeed(): void {}

  placeBannerFeed(id = '', y = 0): void {
    if (!hasStoreAds()) return;
    callAndroid('SdkBridge', 'loadBannerFeed', id);
    callAndroid('FeedAds', 'showBannerFeed', id, 1, 0, 0, Number(y));
  }

  /** Keeps template adverts away for a while. */
  async resetCanShowNativeAd(): Promise<void> {
    this.isFeedLocked = true;
    await machine.wait(FEED_PAUSE);
    this.isFeedLocked = false;
  }

  /** What happens to adverts, in words. They come through the global `iOSSendMsg` as well. */
  rewardCallBack(word: string): void {
    this.words[word]?.();
  }
  insertCallBack(word: string): void {
    this.words[word]?.();
  }

  showPrivacyPolicy(): void {
    callAndroid('AppActivity', 'showPrivacyPolicy');
  }

  showMoreGame(): void {
    callAndroid('AppTools', 'showMoreGame');
  }

  vibrate(): void {
    callAndroid('AppTools', 'vibrate', 40);
  }

  comment(): void {
    callAndroid('AppTools', 'comment');
  }

  /** Each advert SDK of the app has its own way to tell what happens. */
  bindNativeCallbacks(): void {
    const { video, insert } = this;
    const complete = () => {
      this.isRewarded = true;
    };
    const fail = () => {
      this.lastVideo = steadyNow();
      void video.fail();
    };
    const verdict = () => (this.isRewarded ? VideoOutcome.Watched : VideoOutcome.ClosedEarly);
    const close = (outcome: Parameters<typeof video.end>[0] = verdict(), delay?: number) => {
      this.lastVideo = steadyNow();
      void video.end(outcome, undefined, delay);
    };
    const reportEnd = (event: string) => {
      if (!this.isEndReported) report.reportTree(event);
      this.isEndReported = true;
    };
    const closeInsert = () => void insert.end(0);
    const failInsert = () => void insert.fail();

    this.words = {
      rewardVideoShow() {
        report.reportNativeUM('rewardad_show');
        video.shown();
      },
      rewardVideoEarned() {
        reportEnd('rewardad_end');
        close(VideoOutcome.Watched);
      },
      rewardVideoNotEnd() {
        reportEnd('rewardad_break');
        close(VideoOutcome.ClosedEarly);
      },
      rewardVideoClose: () => close(VideoOutcome.ClosedEarly),
      adNotReady: fail,
      insetVideoSuccess: () => insert.shown(),
    };
    const storeSdk = listening({
      onRewardVideoShow: () => video.shown(),
      onRewardVideoComplete: complete,
      onRewardVideoClose: () => {
        void this.resetCanShowNativeAd();
        // a store may tell the reward after the end
        close(verdict);
      },
      onRewardVideoFail: fail,
      onInterstitialClose: closeInsert,
      onInterstitialShowFail: failInsert,
      ...all(['onInterstitialFeedShow', 'onTemplateAdShow', 'onTemplateAdShowFailed'], () => this.feedCame()),
      ...all(
        ['onInterstitialFeedRemove', 'onUserCloseInterstitialFeed', 'onTemplateAdRemove', 'onUserCloseTemplateAd'],
        () => void this.feedWent(),
      ),
    });
    Object.assign(globalThis, {
      pt: this,
      iOSSendMsg: (word: string) => this.rewardCallBack(word),
      rewardVideoClose: () => close(),
      rewardVideoReward: () => close(VideoOutcome.Watched),
      rewardVideoFail: fail,
      rewardVideoSuccess() {},
      insetVideoSuccess: () => insert.shown(),
      insetVideoClose: closeInsert,
      insetVideoError: failInsert,
      insetVideoFail: failInsert,
      feedAdClose: () => {
        this.insertClosed?.(0);
        this.insertClosed = null;
      },
      unionSdkCallback: listening({
        onRewardVideoShow: () => video.shown(),
        onRewardVideoComplete: complete,
        onRewardVideoClose: () => close(verdict(), this.isRewarded ? 0.4 : 0.2),
        onRewardVideoFail: fail,
        onInterstitialShow: () => insert.shown(),
        onInterstitialClose: closeInsert,
      }),
      ...all(['vivoAdCallback', 'oppoAdCallback', 'xiaomiAdCallback'], storeSdk),
    });
  }

  private feedCame(): void {
    const { feedShown } = this;
    this.feedShown = null;
    feedShown?.();
  }

  private async feedWent(): Promise<void> {
    const { feedRemoved } = this;
    this.feedRemoved = null;
    feedRemoved?.();
    await this.resetCanShowNativeAd();
  }
}

type Notices = Record<string, () => void>;

const all = <T>(names: string[], value: T): Record<string, T> => Object.fromEntries(names.map(name => [name, value]));

/** An app calls many more notices than the game cares for. These are in the log only. */
const listening = (notices: Notices): Notices =>
  new Proxy(notices, { get: (known, name: string) => known[name] ?? (() => console.log('[platform] [AndroidPlatform]', name)) });
