import { machine, type Node, Scene, steadyNow } from '../../engine/index.ts';
import { sound } from '../Sound.ts';
import { raiseShield } from '../ui/raiseShield.ts';
import { tips } from '../ui/Tips.ts';
import { type Answer, VideoOutcome } from './Adapter.ts';

/** What differs between hosts while an advert covers the game. Without any of it: AliPay, Kuaishou, OPPO. */
export interface AdManner {
  /** The game stands still: WeChat, QQ, ByteDance, MangoTV, the iOS app, and the web page that hosts games. */
  pauses?: boolean;
  /** The game is silent: from the request on (WeChat, QQ), or from the moment the advert can be seen (ByteDance, MangoTV, both apps). */
  mutes?: 'requested' | 'shown';
  /** Seconds from the end of the advert until the sound comes back: the iOS app is still playing its own. */
  quiet?: number;
  /** A request during another one is ignored: WeChat, vivo, Huawei. Elsewhere it takes the other's place, which is never answered. */
  keepsFirst?: boolean;
  /** Seconds from the host's notice to the answer: Huawei, the Android app, the web page that hosts games. */
  delay?: number;
  /** The answer to a failure, if it isn't `Failed`: vivo has one of its own, and the web page that hosts games tells none from a closed video. */
  failure?: number;
  /** The game waits for it, so it gets little time to load, and nobody hears of a late one. */
  isInterstitial?: boolean;
}

type Outcome = number | (() => number);
const codeOf = (outcome: Outcome) => (typeof outcome === 'number' ? outcome : outcome());

interface Request {
  /** By `steadyNow`. */
  shownAt: number | null;
  pauses: boolean;
  isMuting: boolean;
  /** Tells that the advert is on its way. */
  sign: Node;
  /** Keeps touches from the game until the advert covers it: nobody closes by mistake what waits for the reward. */
  shield: Node;
}

/** Seconds within which an advert must have loaded, on all hosts: Kuaishou tells of no failure, others may lose the notice. */
const PATIENCE = { video: 10, interstitial: 1.5 };
/** Seconds after which a touch that reaches the game tells that no advert covers it any more, whatever the host has told. */
const TOUCH_LIMIT = 3;
/** Seconds after an advert in which an app (Android, iOS) that says that one is shown means the one that is over. */
const ECHO = 3;

/**
 * The requests of one host for adverts that cover the game. Each is answered, and the game goes on, whatever the host reports:
 * twice, too late, or never. Adapters pass on what their host says.
 */
export class AdRequests {
  private request: Request | null = null;
  /** Whoever asked last. A video can earn its reward when the game has long given it up. */
  private answer: Answer = () => {};
  /** When the host last told the end of an advert, by `steadyNow`. */
  private endedAt = 0;
  /** Whether the player had muted the game before it was silenced here. */
  private wasMute: boolean | null = null;

  constructor(protected readonly manner: AdManner = {}) {}

  /** Whether one waits for its advert to be shown. */
  get isWaiting(): boolean {
    return this.request?.shownAt === null;
  }
  get isShown(): boolean {
    return this.request !== null && !this.isWaiting;
  }

  /** Whether the host shall bring an advert. False: one is on its way, and answers the request that counts. */
  begin(answer: Answer): boolean {
    if (this.request && this.manner.keepsFirst) return false;
    this.answer = fairly(answer, this.manner.isInterstitial);
    if (this.request) return false;
    this.start();
    return true;
  }

  /**
   * The advert is there. From now on it may take its time. An app (Android, iOS) and Kuaishou may show one that nobody waits for any
   * more: it must not take the time of the play beneath.
   */
  shown(): void {
    if (!this.request && steadyNow() - this.endedAt < ECHO * 1000) return;
    const request = this.request ?? this.start(true);
    request.shownAt = steadyNow();
    request.sign.destroy();
    if (this.manner.mutes === 'shown') this.mute(request);
  }

  /**
   * The advert is gone, or will never come. `outcome` may be a question, which is put after the delay. `count`: how many rewards it
   * is worth, which ByteDance and MangoTV say.
   */
  end(outcome: Outcome, count?: number, delay = this.manner.delay): Promise<void> {
    this.endedAt = steadyNow();
    if (this.request) return this.finish(outcome, count, delay);
    if (codeOf(outcome) === VideoOutcome.Watched) this.answer(VideoOutcome.Watched, count);
    return Promise.resolve();
  }

  fail(): Promise<void> {
    return this.end(this.manner.failure ?? VideoOutcome.Failed);
  }

  private start(pauses = this.manner.pauses ?? false): Request {
    const request: Request = { shownAt: null, pauses, isMuting: false, shield: raiseShield(), sign: tips.hold('加载中…') };
    this.request = request;
    if (pauses) Scene.current.paused = true;
    if (this.manner.mutes === 'requested') this.mute(request);
    void this.watch(request);
    return request;
  }

  private async finish(outcome: Outcome, count?: number, delay = this.manner.delay): Promise<void> {
    const { answer } = this;
    this.stop();
    if (delay) {
      const shield = raiseShield();
      await machine.wait(delay);
      shield.destroy();
    }
    answer(codeOf(outcome), count);
  }

  protected stop(): Request | null {
    const { request } = this;
    this.request = null;
    if (request) this.uncover(request);
    return request;
  }

  /** Lets the game go on. */
  private uncover(request: Request): void {
    request.sign.destroy();
    request.shield.destroy();
    if (request.pauses) Scene.current.paused = false;
    if (!request.isMuting) return;
    if (this.manner.quiet) void machine.wait(this.manner.quiet).then(() => this.unmute());
    else this.unmute();
  }

  private mute(request: Request): void {
    request.isMuting = true;
    this.wasMute ??= sound.getMute();
    sound.setMute(true);
  }

  private unmute(): void {
    // the next advert is there already
    if (this.request?.isMuting) return;
    if (this.wasMute === false) sound.setMute(false);
    this.wasMute = null;
  }

  private async watch(request: Request): Promise<void> {
    const begun = steadyNow();
    const { isInterstitial, failure = VideoOutcome.Failed } = this.manner;
    const patience = isInterstitial ? PATIENCE.interstitial : PATIENCE.video;
    while (this.request === request) {
      await machine.wait(0.5);
      if (this.request !== request) return;
      const { shownAt } = request;
      if (shownAt === null) {
        if (steadyNow() - begun >= patience * 1000) await this.finish(failure);
        continue;
      }
      // from now on the advert keeps touches away by itself
      if (steadyNow() - shownAt >= TOUCH_LIMIT * 1000) request.shield.destroy();
      if (Scene.current.touches.lastDown - shownAt >= TOUCH_LIMIT * 1000) await this.finish(VideoOutcome.ClosedEarly);
    }
  }
}

/** Passes on the first outcome, and after a failure the reward that comes late. */
function fairly(answer: Answer, isInterstitial = false): Answer {
  let told: number | null = null;
  return (outcome, count) => {
    if (told === VideoOutcome.Watched || (told !== null && (isInterstitial || outcome !== VideoOutcome.Watched))) return;
    told = outcome;
    if (count === undefined) answer(outcome);
    else answer(outcome, count);
  };
}
