import { AppEvent, events } from '../engine/index.ts';
import { type Delivery, deliver, randomString } from './http.ts';
import { Outbox } from './Outbox.ts';
import type { Analytics, ReportFields } from './Report.ts';
import { unixTime } from './Utils.ts';

/** What the collection server gets for each event. */
interface AnalyticsEvent {
  t: number;
  /** Tells an event that comes twice, because the answer to it got lost. */
  id: string;
  player: string;
  /** Nothing where `fields` describe the player. */
  event?: string;
  fields: ReportFields;
}

/**
 * Sends events about the game to the operators' collection server, as a form with the fields `project` and `events`, a JSON list. It
 * reports by itself when the game comes to the front and when it leaves it.
 */
export class AnalyticsClient extends Outbox<AnalyticsEvent> implements Analytics {
  protected override readonly knowsDoubles = true;
  /** Sent with every event. */
  private common: ReportFields = {};

  constructor(
    private readonly project: string,
    private readonly address: string,
    private readonly player: string,
  ) {
    super('analytics_queue');
    this.track('app_show');
    events.on(AppEvent.Show, () => this.track('app_show'), this);
    events.on(AppEvent.Hide, () => this.leave(), this);
  }

  setSuperProperties(fields: ReportFields): void {
    this.common = { ...this.common, ...fields };
  }

  track(event: string, fields: ReportFields = {}): void {
    this.add({ event, fields: { ...this.common, ...fields } });
  }

  userSet(fields: ReportFields): void {
    this.add({ fields });
  }

  protected send(events: readonly AnalyticsEvent[]): Promise<Delivery> {
    return deliver(this.address, { project: this.project, events: JSON.stringify(events) });
  }

  private add(event: Pick<AnalyticsEvent, 'event' | 'fields'>): void {
    this.push({ t: unixTime(), id: randomString(16), player: this.player, ...event });
  }

  private leave(): void {
    this.track('app_hide');
    void this.flush();
  }
}
