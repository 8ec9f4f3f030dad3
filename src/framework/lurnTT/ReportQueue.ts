import { host } from '../../engine/index.ts';
import { PLATFORM } from '../Constant.ts';
import { LocalStorage } from '../LocalStorage.ts';
import { platform } from '../Platform.ts';
import { unixTime } from '../Utils.ts';
import { Api } from './Api.ts';
import { logger } from './Logger.ts';

/** `t` is the device's time in Unix seconds. */
export type ReportEvent = { t: number } & Record<string, string | number>;

const STORAGE_KEY = 'sdk_queue';
/** A batch is sent when it has so many events, or when its first one is so many seconds old. */
const MOST = 10;
const OLDEST = 10;
/** Seconds to wait for more events of the same moment. */
const GATHERING = 0.5;
/** Seconds until the next try after a failure. */
const REST = 60;
/** What is kept for a service that is gone for long: the latest. */
const CAPACITY = 500;

/**
 * Events on their way to the reporting service. They stay in storage until the service has them, so that neither a closed app nor
 * a failed request loses one. Where only the answer got lost, the service gets them again.
 */
export class ReportQueue {
  /** The oldest first. */
  events: readonly ReportEvent[] = stored();
  /** The service's time when the first event came. */
  begun: ReturnType<typeof Api.serverTime> | null = null;
  private isSending = false;
  /** Unix seconds. */
  private restsUntil = 0;

  push(event: ReportEvent): void {
    this.begun ??= Api.serverTime();
    this.keep([...this.events, event].slice(-CAPACITY));
    void this.check();
  }

  /** Sends what is due. */
  async check(): Promise<void> {
    const [first] = this.events,
      now = unixTime();
    if (!first || now < this.restsUntil || (this.events.length < MOST && now - first.t < OLDEST)) return;
    await host.wait(GATHERING);
    await this.flush();
  }

  /** Sends all, as soon as it is known who plays. */
  async flush(): Promise<void> {
    const { events } = this,
      config = platform.getConfig();
    if (!events.length || !config || !globalThis.openid || this.isSending) return;
    this.isSending = true;
    const time = await (this.begun ?? Api.serverTime());
    this.begun = null;
    const isThere = await Api.report({
      app_name: config.app_name,
      channel: channelWord(),
      version: config.version,
      uuid: globalThis.openid,
      m_data: JSON.stringify(events),
      ...(time !== undefined && { b_t: time }),
    });
    this.isSending = false;
    if (isThere) {
      logger.info(`${events.length} events sent`);
      this.keep(this.events.filter(event => !events.includes(event)));
    } else {
      logger.warn(`${events.length} events kept for later`);
      this.restsUntil = unixTime() + REST;
    }
  }

  private keep(events: readonly ReportEvent[]): void {
    this.events = events;
    LocalStorage.setItem(STORAGE_KEY, JSON.stringify(events));
  }
}

export const isOnKuaishou = (): boolean => platform.is(PLATFORM.KS_MINIGAME);

/** The host's name in reports. */
export const channelWord = (): string => (isOnKuaishou() ? 'ks_minigame' : 'tt_minigame');

function stored(): ReportEvent[] {
  try {
    const events: unknown = JSON.parse(LocalStorage.getItem(STORAGE_KEY) ?? '[]');
    return Array.isArray(events) ? events.filter(event => Number.isFinite(event?.t)) : [];
  } catch {
    return [];
  }
}
