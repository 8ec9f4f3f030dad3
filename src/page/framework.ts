/** The framework, after it has been told what this release decides. */
import { PROJECT_CONFIG, report, settings } from '../framework/index.ts';

/** Put in by the build. */
declare const RELEASE: { settings?: Partial<typeof settings>; projects?: Partial<typeof PROJECT_CONFIG> };

Object.assign(settings, RELEASE.settings);
for (const [name, ids] of Object.entries(RELEASE.projects ?? {})) Object.assign(PROJECT_CONFIG[name as keyof typeof PROJECT_CONFIG], ids);
report._debug = import.meta.env.DEV;
