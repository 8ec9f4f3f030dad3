import { AppEvent, events, steadyNow } from '../../engine/index.ts';
import { IS_WEB_IOS, type ProjectConfig } from '../Constant.ts';
import { report } from '../Report.ts';
import { type Adapter, type Answer, VideoOutcome } from './Adapter.ts';
import { AdRequests } from './AdRequests.ts';
import { callIos, postToIos } from './native.ts';

/** Seconds between two vibrations. */
const VIBRATION_PAUSE = 2;

/** Seconds after an advert within which the app tells whether it earned the reward. */
const VERDICT = 0.3;

/** The iOS app. Its shell runs the game by itself or in a web view, and tells in words what happens. */
export class IosPlatform implements Adapter {
  private readonly video = new AdRequests({ pauses: true, mutes: 'shown', quiet: 0.2 });
  private readonly insert = new AdRequests({ pauses: true, mutes: 'shown', quiet: 0.2, isInterstitial: true });
  /** By `steadyNow`. */
  private lastVibration = 0;

  constructor(config: ProjectConfig) {
    // the app is updated apart from the game
    const version = callIos('AppMain', 'gainIOSBMSVersion');
    if (typeof version === 'string') config.version = version;
    const { video, insert } = this;
    /** No advert covers the game any more. */
    const goOn = () => {
      if (video.isShown) void video.end(VideoOutcome.ClosedEarly, undefined, VERDICT);
      if (insert.isShown) void insert.end(0);
    };
    const closeVideo = (outcome: number) => {
      void video.end(outcome);
      goOn();
    };
    const words: Record<string, () => void> = {
      // a late one that nobody waits for any more may still earn its reward
      playAds: () => (insert.isWaiting ? insert : video).shown(),
      playAdsEnd: goOn,
      rewardPlayEnd: () => closeVideo(VideoOutcome.Watched),
      rewardPlayNotEnd: () => closeVideo(VideoOutcome.ClosedEarly),
      playAdsError: () => void (video.isWaiting ? video : insert).fail(),
      interad_close() {
        report.reportNativeUM('interad_close');
        goOn();
      },
      rewardCount: () => report.reportNativeUM('out_rewarde_count'),
      rewardEnd: () => report.reportTree('rewardad_end', {}),
    };
    globalThis.iOSSendMsg = word => {
      console.log('str:', word);
      words[word]?.();
      return 'abcd';
    };
    // the word for the end may get lost while the app is away
    events.on(AppEvent.Show, goOn, this);
  }

  getInstance(): this {
    return this;
  }

  showRewardAds(answer: Answer): void {
    if (this.video.begin(answer)) askForAd('showRewardVideo');
  }

  showInsert(answer: Answer = () => {}): void {
    if (this.insert.begin(answer)) askForAd('showInterstitialAd');
  }

  showBanner(): void {
    tell('ocFuncName', 'showBanner');
  }

  hideBanner(): void {
    tell('ocFuncName', 'hideBanner');
  }

  vibrate(): void {
    if (steadyNow() - this.lastVibration < VIBRATION_PAUSE * 1000) return;
    this.lastVibration = steadyNow();
    callIos('AppController', 'vibrate');
  }

  comment(): void {
    if (IS_WEB_IOS) postToIos('adFuncName', 'comment');
    else callIos('AppController', 'onCommentBtn');
  }
}

/** In a web view the app takes messages, otherwise calls of the same name. */
function tell(handler: 'ocFuncName' | 'adFuncName', message: string): void {
  if (IS_WEB_IOS) postToIos(handler, message);
  else callIos('AppMain', message);
}

function askForAd(name: 'showRewardVideo' | 'showInterstitialAd'): void {
  // without a web view the app counts them
  if (IS_WEB_IOS) report.reportTree(name, {});
  tell('adFuncName', name);
}
