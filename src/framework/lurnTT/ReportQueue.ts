import { PLATFORM } from '../Constant.ts';
import { type Delivery, UNHURRIED } from '../http.ts';
import { Outbox } from '../Outbox.ts';
import { platform } from '../Platform.ts';
import { Api } from './Api.ts';

export type ReportEvent = { t: number } & Record<string, string | number>;

/** Events for the reporting service. They wait until it is known who plays. */
export class ReportQueue extends Outbox<ReportEvent> {
  /** The service's time when the first event came. */
  begun: ReturnType<typeof Api.serverTime> | null = null;

  constructor() {
    super('sdk_queue');
  }

  override push(event: ReportEvent): void {
    this.begun ??= Api.serverTime(UNHURRIED);
    super.push(event);
  }

  protected async send(events: readonly ReportEvent[]): Promise<Delivery> {
    const config = platform.getConfig();
    if (!config || !globalThis.openid) return 'failed';
    const time = await (this.begun ?? Api.serverTime(UNHURRIED));
    this.begun = null;
    return Api.report({
      app_name: config.app_name,
      channel: channelWord(),
      version: config.version,
      uuid: globalThis.openid,
      m_data: JSON.stringify(events),
      ...(time !== undefined && { b_t: time }),
    });
  }
}

export const isOnKuaishou = (): boolean => platform.is(PLATFORM.KS_MINIGAME);

/** The host's name in reports. */
export const channelWord = (): string => (isOnKuaishou() ? 'ks_minigame' : 'tt_minigame');
