import type { ProjectConfig } from '../Constant.ts';
import { post, readAnswer, UNHURRIED } from '../http.ts';
import { settings } from '../settings.ts';
import { tips } from '../ui/Tips.ts';
import { type Adapter, type Answer, VideoOutcome } from './Adapter.ts';
import { AdRequests } from './AdRequests.ts';

type Listener = (error: unknown, result?: Record<string, unknown>) => void;

/** The page's SDK hands out its functions by name. */
interface PageSdk {
  call(name: string): (...args: [...string[], Listener]) => void;
}

/** A function that the page lacks or refuses fails like any other. */
function askPage(name: 'init' | 'showRewardedVideo', ...args: [...string[], Listener]): void {
  try {
    (globalThis as unknown as { __XCgs: PageSdk }).__XCgs.call(name)(...args);
  } catch (error) {
    (args.at(-1) as Listener)(error);
  }
}

/** A web page that hosts games. Its only adverts are rewarded videos, once it has proved who it is. */
export class H5ZYPlatform implements Adapter {
  /** The host doesn't tell when a video is shown, and counts a failure as closed early. */
  private readonly video = new AdRequests({ pauses: true, delay: 0.2, failure: VideoOutcome.ClosedEarly });
  private canCallAPI = false;

  constructor(private readonly config: ProjectConfig) {
    askPage('init', settings.pageGameId, (error, result) => {
      if (error || !result) console.log('[platform] [H5ZYPlatform] init failed');
      else void this.checkSign(result);
    });
  }

  showRewardAds(answer: Answer): void {
    if (!this.canCallAPI) {
      tips.show('广告还没有准备好，请稍后再试');
      answer(VideoOutcome.ClosedEarly);
      return;
    }
    if (!this.video.begin(answer)) return;
    this.video.shown();
    askPage('showRewardedVideo', (error, result) => {
      void this.video.end(!error && result?.status === 1 ? VideoOutcome.Watched : VideoOutcome.ClosedEarly);
    });
  }

  showInsert(answer?: Answer): void {
    answer?.(VideoOutcome.Failed);
  }

  /** The back-end knows whether the page's answer is genuine. */
  private async checkSign({ data, ts, sign }: Record<string, unknown>): Promise<void> {
    const fields = { app_name: this.config.app_name, type: 'init', data: String(data), ts: String(ts), sign: String(sign) };
    this.canCallAPI = readAnswer(await post(settings.gameRoot + 'common/h5/check-sign', fields, UNHURRIED))?.status === 0;
    console.log('[platform] [H5ZYPlatform] 签名校验', this.canCallAPI);
  }
}
