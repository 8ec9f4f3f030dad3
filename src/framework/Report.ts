import { PLATFORM } from './Constant.ts';
import { platform } from './Platform.ts';
import { user } from './User.ts';

export type ReportFields = Record<string, string | number | boolean>;

/** The product-analytics client. A host's adapter makes it and publishes it as the global `analytics`. */
export interface Analytics {
  setSuperProperties(fields: ReportFields): void;
  track(event: string, fields?: ReportFields): void;
  userSet(fields: ReportFields): void;
}

/** What an advert adds to the launch that it brought. Published as globals, sent with every event. */
const launchValues = ['video_id', 'projectid', 'promotionid', 'mid1', 'mid2', 'mid3', 'mid4', 'mid5', 'mid6'] as const;

/** Takes the game's events to the analytics client of the host. Where there is none they go nowhere. */
class Report {
  /** Writes the names of events to the log. */
  _debug = false;
  /** Events from before the client was there. */
  private reportList: { key: string; param?: ReportFields }[] = [];

  reportTree(key: string, param?: ReportFields): void {
    if (this._debug) console.log('[report]', key);
    // without a project id there will never be a client
    if (!platform.is(PLATFORM.WECHAT_MINIGANE, PLATFORM.ZJTD_MINIGAME, PLATFORM.KS_MINIGAME) || !platform.getConfig()?.reportId) return;
    this.reportList.push({ key, param: param && { ...param } });
    if (globalThis.analytics) this.flushReportList(globalThis.analytics);
  }

  private flushReportList(client: Analytics): void {
    const { ad_id, openid } = globalThis;
    const attribution: ReportFields = ad_id && (platform.is(PLATFORM.KS_MINIGAME) || ad_id.length >= 19) ? { ad_id } : {};
    const launch = Object.fromEntries(launchValues.map(name => [name, globalThis[name] ?? '']));
    client.setSuperProperties({ version: platform.getConfig()?.version ?? '', ...attribution, ...launch });
    for (const { key, param } of this.reportList.splice(0)) client.track(key, param);
    if (!openid || user.getTempData('userSet')) return;
    client.userSet({ openid, ...attribution });
    user.setTempData('userSet', true);
  }
}

export const report = new Report();
