import { AppEvent, events, machine } from '../../engine/index.ts';
import { compress, decompress } from '../Compress.ts';
import { accountHosts } from '../Constant.ts';
import { post, readAnswer, UNHURRIED } from '../http.ts';
import { platform } from '../Platform.ts';
import { login } from '../platforms/signIn.ts';
import { settings } from '../settings.ts';

const KEY = 'user_data';
/** Seconds between two saves. */
const REST = 0.2;
/** Seconds until the next try after a failure, twice as many after each further one, and the most. */
const PAUSE = 0.25;
const LONGEST_PAUSE = 60;
/** Failures after which nobody waits for the copy any more, and answers without one after which there is none. */
const TRIES = 5;

/** The record, as far as its copy depends on it. */
interface Original {
  isUnsaved(): boolean;
  /** What the copy shall be. */
  copy(): string;
  /** The back-end has that. */
  sent(copy: string): void;
  /** The back-end had this. */
  meet(copy: string): void;
}

/**
 * The copy of the record in the cloud, for hosts that have one. One loop does it all, one request after the other: it reads the copy,
 * since another device may have written it, then saves the record until nothing is left to save, and tries again as long as it takes.
 */
export class CloudCopy {
  private isUnread = false;
  private isAsked = false;
  private failures = 0;
  private emptyAnswers = 0;
  private isRunning = false;
  private running = Promise.resolve();
  private resting: Promise<void> | null = null;
  /** Ends the pause after a failure. */
  private hurry = () => {};
  private readers: (() => void)[] = [];

  constructor(private readonly record: Original) {}

  /** Reads the copy before the next save. The promise is kept when that is done, or when it would take too long to wait for. */
  read(): Promise<void> {
    if (!this.isThere) return Promise.resolve();
    if (!this.isAsked) events.on(AppEvent.Show, () => void this.read(), this);
    this.isAsked = this.isUnread = true;
    this.failures = this.emptyAnswers = 0;
    this.hurry();
    const done = new Promise<void>(resolve => void this.readers.push(resolve));
    void this.wake();
    return done;
  }

  /** Saves what is unsaved. The promise is kept when nothing is left to do. */
  wake(): Promise<void> {
    if (this.isDue && !this.isRunning) this.running = this.run();
    return this.running;
  }

  private get isThere(): boolean {
    return platform.is(...accountHosts) && settings.dataRoot !== '';
  }

  private get isDue(): boolean {
    return this.isAsked && (this.isUnread || this.record.isUnsaved());
  }

  private async run(): Promise<void> {
    this.isRunning = true;
    while (this.isDue) {
      if (!globalThis.openid) await this.waitForPlayer();
      else if (this.resting) await this.resting;
      else if (!(await (this.isUnread ? this.fetch() : this.save()))) await this.pause();
    }
    // not earlier: where only saving fails, each try begins with a read that succeeds
    this.failures = 0;
    this.isRunning = false;
  }

  private async waitForPlayer(): Promise<void> {
    if (login.hasFailed) this.tellReaders();
    await machine.wait(0.1);
  }

  private async pause(): Promise<void> {
    const seconds = Math.min(LONGEST_PAUSE, PAUSE * 2 ** this.failures++);
    if (this.failures === TRIES) this.tellReaders();
    await Promise.race([machine.wait(seconds), new Promise<void>(resolve => (this.hurry = resolve))]);
  }

  private async fetch(): Promise<boolean> {
    this.isUnread = false;
    const answer = readAnswer(await post(settings.dataRoot + 'common/game-data/get', this.fields, UNHURRIED));
    const copy = (answer?.data as Record<string, unknown> | null | undefined)?.[KEY];
    if (answer?.status !== 0) this.isUnread = true;
    else if (typeof copy === 'string' && copy) this.record.meet(await decompress(copy));
    else this.isUnread = ++this.emptyAnswers < TRIES && !this.record.isUnsaved();
    if (!this.isUnread) this.tellReaders();
    return answer?.status === 0;
  }

  private async save(): Promise<boolean> {
    const copy = this.record.copy();
    const fields = { ...this.fields, d_data: await compress(copy) };
    const answer = readAnswer(await post(settings.dataRoot + 'common/game-data/save', fields, UNHURRIED));
    // some answers have no status, which is 0 otherwise
    const isTaken = answer !== null && !answer.status;
    this.resting = machine.wait(REST).then(() => {
      this.resting = null;
    });
    if (isTaken) this.record.sent(copy);
    // until the next try another device may write it
    else this.isUnread = true;
    return isTaken;
  }

  private tellReaders(): void {
    for (const resolve of this.readers.splice(0)) resolve();
  }

  private get fields() {
    return { app_name: platform.getConfig()?.app_name ?? '', uuid: globalThis.openid ?? '', d_key: KEY };
  }
}
