import { unixTime } from '../Utils.ts';
import type { Answer } from './Adapter.ts';
import type { Recorder } from './HostApi.ts';

/** The screen recorder of a host, and what it recorded last. */
export class Recording<R extends Recorder> {
  /** -1 nothing to share, 1 recording or shared, 0 ready to be shared. */
  status = -1;
  /** The host's name for the last finished recording. It comes some time after the stop. */
  video = '';
  private recorder: R | null = null;
  /** Unix seconds. */
  private begun = 0;

  /** `least`: seconds that a recording must last to be worth sharing. */
  constructor(
    private readonly make: () => R | undefined,
    private readonly least = 0,
  ) {}

  start(options: object = {}): void {
    this.recorder ??= this.prepare();
    if (!this.recorder) return;
    this.recorder.start(options);
    this.status = 1;
    this.begun = unixTime();
  }

  stop(): void {
    if (!this.recorder || this.status !== 1) return;
    this.recorder.stop();
    this.status = unixTime() - this.begun < this.least ? -1 : 0;
  }

  /** Hands out what there is to share. Otherwise it answers -1 too short, -2 nothing was ever recorded, -3 not ready yet. */
  share(answer: Answer, publish: (video: string, recorder: R) => void): void {
    if (!this.recorder) answer(-2);
    else if (this.status === -1 && this.least) answer(-1);
    else if (!this.video) answer(-3);
    else publish(this.video, this.recorder);
  }

  private prepare(): R | null {
    const recorder = this.make() ?? null;
    recorder?.onStop(({ videoPath, videoID }) => {
      this.video = videoPath ?? videoID ?? '';
    });
    recorder?.onError(() => {
      this.status = -1;
    });
    return recorder;
  }
}
