import { machine } from '../../engine/index.ts';
import { AnalyticsClient } from '../AnalyticsClient.ts';
import type { ProjectConfig } from '../Constant.ts';
import { report } from '../Report.ts';
import { settings } from '../settings.ts';
import { user } from '../User.ts';

/** Gives reports their client, in releases that collect them. */
export function startAnalytics({ reportId }: ProjectConfig): void {
  if (!reportId || !settings.analyticsServer) return;
  const uuid = user.get('uuid') || randomId();
  user.quietly(() => user.set('uuid', uuid));
  globalThis.analytics = new AnalyticsClient(reportId, settings.analyticsServer, uuid);
  // in ByteDance's feed the game has begun before the player comes in
  report.flushReportList();
}

/** A random UUID of version 4. */
const randomId = (): string =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, place => {
    const digit = Math.floor(machine.random() * 16);
    return (place === 'x' ? digit : (digit % 4) + 8).toString(16);
  });
