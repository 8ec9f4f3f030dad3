import { post, readAnswer } from '../http.ts';
import { LocalStorage } from '../LocalStorage.ts';
import { ask, type HostApi } from './HostApi.ts';

/**
 * Finds out who plays and publishes it as the global `openid`: as in the last run, or by the host's login code, which the
 * back-end turns into an id. After a failure the next run tries again.
 */
export async function signIn(sdk: HostApi, { address, appName, storageKey }: Record<'address' | 'appName' | 'storageKey', string>) {
  globalThis.openid ||= LocalStorage.getItem(storageKey) ?? undefined;
  if (globalThis.openid) return;
  const login = await ask<{ code?: string }>(sdk, 'login');
  if (!login?.code) return;
  const id = openidIn(readAnswer(await post(address, { app_name: appName, code: login.code })));
  if (!id) return;
  globalThis.openid = id;
  LocalStorage.setItem(storageKey, id);
}

export function openidIn(answer: { data?: unknown } | null): string | undefined {
  const id = (answer?.data as { openid?: unknown } | null | undefined)?.openid;
  return typeof id === 'string' && id ? id : undefined;
}
