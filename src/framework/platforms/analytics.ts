import { host } from '../../engine/index.ts';
import type { ProjectConfig } from '../Constant.ts';
import type { Analytics } from '../Report.ts';
import { settings } from '../settings.ts';
import { user } from '../User.ts';

export interface AnalyticsOptions {
  /** The release's project id. */
  appId: string;
  serverUrl: string;
  /** What the client reports by itself. */
  autoTrack: { appShow: boolean; appHide: boolean };
}

export interface AnalyticsClient extends Analytics {
  /** Tells who plays. Comes before `init`, which starts the client. */
  login(id: string): void;
  init(): void;
}

/** Gives reports the release's analytics client. Without a project id there is none. */
export function startAnalytics({ reportId }: ProjectConfig): void {
  if (!reportId || !settings.makeAnalytics) return;
  const uuid = user.get('uuid') || randomId();
  user.set('uuid', uuid);
  const client = settings.makeAnalytics({
    appId: reportId,
    serverUrl: settings.analyticsRoot,
    autoTrack: { appShow: true, appHide: true },
  });
  client.login(uuid);
  client.init();
  globalThis.analytics = client;
}

/** A random UUID of version 4. */
const randomId = (): string =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, place => {
    const digit = Math.floor(host.random() * 16);
    return (place === 'x' ? digit : (digit % 4) + 8).toString(16);
  });
