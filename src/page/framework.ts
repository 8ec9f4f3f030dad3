import type { Release } from '../../tools/release.ts';

/** Put in by the build. */
declare const RELEASE: Pick<Release, 'settings' | 'projects'>;

/** Loads the framework and tells it what this release has decided. */
export async function loadFramework(): Promise<void> {
  const { settings, PROJECT_CONFIG } = await import('../framework/index.ts');
  Object.assign(settings, RELEASE.settings);
  for (const [name, ids] of Object.entries(RELEASE.projects ?? {})) Object.assign(PROJECT_CONFIG[name as keyof typeof PROJECT_CONFIG], ids);
  if (import.meta.env.DEV) (await import('./simulatedHost.ts')).simulateHost();
}
