import { machine } from '../engine/index.ts';
import type { Delivery } from './http.ts';
import { LocalStorage } from './LocalStorage.ts';
import { logger } from './lurnTT/Logger.ts';

/** Events are sent when there are so many, or so many seconds after the first one. */
const MANY = 10;
const OLDEST = 10;
/** Seconds to wait for more events of the same moment. */
const GATHERING = 0.5;
/** Seconds until the next try after a failure. */
const REST = 60;
/** What is kept for a service that is gone for long: the latest. */
const CAPACITY = 500;

/**
 * Events on their way to a service. They stay in storage until the service has them, so that neither a closed app nor a failed
 * request loses one.
 */
export abstract class Outbox<Event extends { t: number }> {
  /** The oldest first; `t` is the device's time in Unix seconds. */
  events: readonly Event[];
  /** The most that a request takes. */
  protected readonly batch: number = 50;
  /** The service tells events that come twice. Otherwise those that it may have are not sent again. */
  protected readonly knowsDoubles: boolean = false;
  private isGathering = false;
  private isSending = false;
  private isResting = false;

  /** `key` names them in storage. */
  constructor(private readonly key: string) {
    this.events = stored(key);
  }

  protected abstract send(events: readonly Event[]): Promise<Delivery>;

  push(event: Event): void {
    this.keep([...this.events, event].slice(-CAPACITY));
    if (this.events.length >= MANY) void this.flushIn(GATHERING);
    else if (!this.isGathering) void this.gather();
  }

  /** Sends all at once. */
  async flush(): Promise<void> {
    if (this.isSending) return;
    this.isSending = true;
    let isOpen = true;
    while (isOpen && this.events.length) isOpen = await this.sendBatch();
    this.isSending = false;
  }

  private async gather(): Promise<void> {
    this.isGathering = true;
    await machine.wait(OLDEST);
    this.isGathering = false;
    await this.flushIn(0);
  }

  private async flushIn(seconds: number): Promise<void> {
    await machine.wait(seconds);
    if (!this.isResting) await this.flush();
  }

  /** Answers whether the service takes more. */
  private async sendBatch(): Promise<boolean> {
    const batch = this.events.slice(0, this.batch);
    const delivery = await this.send(batch);
    if (delivery === 'failed' || (delivery === 'unanswered' && this.knowsDoubles)) {
      logger.warn(`${batch.length} events kept for later`);
      void this.rest();
      return false;
    }
    if (delivery === 'taken') logger.info(`${batch.length} events sent`);
    else if (delivery === 'unanswered') logger.warn(`no answer to ${batch.length} events`);
    // they would be refused again and again, and keep back all that came after them
    else logger.error(`${batch.length} events refused`);
    this.keep(this.events.filter(event => !batch.includes(event)));
    return true;
  }

  private async rest(): Promise<void> {
    if (this.isResting) return;
    this.isResting = true;
    await machine.wait(REST);
    this.isResting = false;
    await this.flush();
  }

  private keep(events: readonly Event[]): void {
    this.events = events;
    LocalStorage.setItem(this.key, JSON.stringify(events));
  }
}

function stored(key: string): [] {
  try {
    const events: unknown = JSON.parse(LocalStorage.getItem(key) ?? '[]');
    return Array.isArray(events) ? (events.filter(event => Number.isFinite(event?.t)) as []) : [];
  } catch {
    return [];
  }
}
