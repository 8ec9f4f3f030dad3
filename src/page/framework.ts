/** The framework, after it has been told what this release decides. */
import type { Release } from '../../tools/release.ts';
import { PROJECT_CONFIG, report, settings } from '../framework/index.ts';

/** Put in by the build. */
declare const RELEASE: Pick<Release, 'settings' | 'projects'>;

Object.assign(settings, RELEASE.settings);
for (const [name, ids] of Object.entries(RELEASE.projects ?? {})) Object.assign(PROJECT_CONFIG[name as keyof typeof PROJECT_CONFIG], ids);
report._debug = import.meta.env.DEV;

/** While developing, the game may have to wait for its host. */
export const isReady = import.meta.env.DEV ? import('./simulatedHost.ts') : undefined;
