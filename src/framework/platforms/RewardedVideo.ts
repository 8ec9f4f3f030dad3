import { host, Scene } from '../../engine/index.ts';
import { sound } from '../Sound.ts';
import { type Answer, VideoOutcome } from './Adapter.ts';

/** What differs between hosts while a rewarded video runs. */
export interface VideoManner {
  /** The game stands still. */
  pauses?: boolean;
  /** The game is silent: from the request on, or from the moment the video can be seen. */
  mutes?: 'requested' | 'shown';
  /** A request during another one is ignored. Otherwise it takes the other's place, which is never answered. */
  keepsFirst?: boolean;
  /** Seconds from the host's notice to the answer. */
  delay?: number;
}

interface Request {
  answer: Answer;
  /** Host time in milliseconds. */
  shownAt: number | null;
  /** How things were before. */
  wasMute: boolean | null;
}

/** Seconds within which a video must have loaded. */
const LOADING_LIMIT = 10;
/** Seconds after which a touch that reaches the game tells that no video covers it any more. */
const TOUCH_LIMIT = 3;

/**
 * The requests of one host for rewarded videos. Each is answered once, and the game goes on, whatever the host reports: twice,
 * too late, or never. Adapters pass on what their host says.
 */
export class RewardedVideo {
  private request: Request | null = null;

  constructor(private readonly manner: VideoManner = {}) {}

  /** False: another one runs, and this one is ignored. */
  begin(answer: Answer): boolean {
    if (this.request && this.manner.keepsFirst) return false;
    this.stop();
    const request: Request = { answer, shownAt: null, wasMute: null };
    this.request = request;
    if (this.manner.pauses) Scene.current.paused = true;
    if (this.manner.mutes === 'requested') this.mute(request);
    void this.watch(request);
    return true;
  }

  /** The host has loaded the video and shows it. */
  shown(): void {
    if (!this.request) return;
    this.request.shownAt = host.now();
    if (this.manner.mutes === 'shown') this.mute(this.request);
  }

  async end(outcome: number): Promise<void> {
    const request = this.stop();
    if (!request) return;
    if (this.manner.delay) await host.wait(this.manner.delay);
    request.answer(outcome);
  }

  private stop(): Request | null {
    const { request } = this;
    this.request = null;
    if (request && this.manner.pauses) Scene.current.paused = false;
    if (request?.wasMute === false) sound.setMute(false);
    return request;
  }

  private mute(request: Request): void {
    request.wasMute ??= sound.getMute();
    sound.setMute(true);
  }

  private async watch(request: Request): Promise<void> {
    const begun = host.now();
    while (this.request === request) {
      await host.wait(0.5);
      if (this.request !== request) return;
      const { shownAt } = request;
      if (shownAt === null && host.now() - begun >= LOADING_LIMIT * 1000) await this.end(VideoOutcome.Failed);
      if (shownAt !== null && Scene.current.touches.lastDown - shownAt >= TOUCH_LIMIT * 1000) await this.end(VideoOutcome.ClosedEarly);
    }
  }
}
