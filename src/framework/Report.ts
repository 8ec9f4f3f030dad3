import { guarded } from '../engine/index.ts';
import { accountHosts, androidEditions, IS_WEB_IOS, PLATFORM } from './Constant.ts';
import { platform } from './Platform.ts';
import { callAndroid, callIos, postToIos } from './platforms/native.ts';
import { settings } from './settings.ts';
import { user } from './User.ts';

export type ReportFields = Record<string, string | number | boolean>;

/** The product-analytics client. A host's adapter makes it and publishes it as the global `analytics`. */
export interface Analytics {
  setSuperProperties(fields: ReportFields): void;
  track(event: string, fields?: ReportFields): void;
  userSet(fields: ReportFields): void;
}

/** What an advert adds to the launch that it brought. Published as globals, sent with every event. */
export const launchValues = ['video_id', 'projectid', 'promotionid', 'mid1', 'mid2', 'mid3', 'mid4', 'mid5', 'mid6'] as const;

/** Takes the game's events to the host's analytics client or to the app's shell. Elsewhere they go nowhere. It never throws. */
class Report {
  /** Writes the names of events to the log. */
  _debug = false;
  /** Events from before the client was there. */
  private reportList: { key: string; param?: ReportFields }[] = [];

  /** Whether the events of this release reach anybody. */
  get isHeard(): boolean {
    return platform.is(...androidEditions, PLATFORM.IOS) || this.hasClient;
  }

  reportTree(key: string, param?: ReportFields): void {
    this.note(key);
    if (platform.is(...androidEditions)) {
      const { app_name = '' } = platform.getConfig() ?? {};
      this.reportToAndroid(key, param && { ...param, app_name, channel: 'app', os: 'Android' });
    } else if (platform.is(PLATFORM.IOS)) {
      this.reportToIos(key, param);
    } else if (this.hasClient) {
      this.reportList.push({ key, param: param && { ...param } });
      this.flushReportList();
    }
  }

  /** Hands over what has waited for the client, once that is there. */
  flushReportList(): void {
    const { analytics } = globalThis;
    if (analytics && this.reportList.length) guarded(() => this.handOver(analytics));
  }

  /** For the app shells' own events. */
  reportNativeUM(key: string, param?: ReportFields): void {
    this.note(key);
    if (platform.is(...androidEditions)) this.reportToAndroid(key, param);
    else callIos('AppMain', 'customTrackerWithName:andDictString:', key, JSON.stringify(param ?? ' '));
  }

  /** For the mini games' own events. No host takes them: they are in the log only. */
  reportMiniGameUM(key: string, _param?: ReportFields): void {
    this.note(key);
  }

  /** For what the Android app's own analytics take as plain text. */
  reportNativeText(text: string): void {
    this.note('a text');
    if (platform.is(...androidEditions)) callAndroid('AppActivity', 'trackText', text);
  }

  /** Numbers with leading zeros, for names that sort: 7 as "07" and "007". */
  padTwo(value: number): string {
    return String(value).padStart(2, '0');
  }
  padThree(value: number): string {
    return String(value).padStart(3, '0');
  }

  /** There is an analytics client, or there will be one. */
  private get hasClient(): boolean {
    return platform.is(...accountHosts) && Boolean(platform.getConfig()?.reportId && settings.analyticsServer);
  }

  private note(key: string): void {
    if (this._debug) console.log('[report]', key);
  }

  private reportToAndroid(key: string, param?: ReportFields): void {
    if (param) callAndroid('AppActivity', 'trackEvent', key, JSON.stringify({ value: param }));
    else callAndroid('AppActivity', 'sendMsg', key);
  }

  private reportToIos(key: string, param: ReportFields = {}): void {
    if (IS_WEB_IOS) postToIos('ocFuncName', `sendEvent:-${key}&${JSON.stringify(param)}`);
    else
      callIos('AppMain', 'trackWithName:andDictString:', key, JSON.stringify({ ...param, app_name: platform.getConfig()?.app_name ?? '' }));
  }

  private handOver(client: Analytics): void {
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
