import { machine } from '../../engine/index.ts';
import { post, readAnswer, UNHURRIED } from '../http.ts';
import { LocalStorage } from '../LocalStorage.ts';
import { ask, type HostApi } from './HostApi.ts';

interface Door {
  address: string;
  appName: string;
  /** Where the id is kept for the next run. */
  storageKey: string;
}

/** Seconds after which nobody waits for the host any more. */
const PATIENCE = 10;

/**
 * Finds out who plays and publishes it as the global `openid`: as in the last run, or by the host's login code, which the
 * back-end turns into an id. After a failure the next run tries again. A host that never answers holds nothing up; a late answer
 * counts.
 */
export async function signIn(sdk: HostApi, door: Door): Promise<void> {
  globalThis.openid ||= LocalStorage.getItem(door.storageKey) ?? undefined;
  if (!globalThis.openid) await Promise.race([enter(sdk, door), machine.wait(PATIENCE)]);
}

async function enter(sdk: HostApi, { address, appName, storageKey }: Door): Promise<void> {
  const login = await ask<{ code?: string }>(sdk, 'login');
  if (!login?.code) return;
  const id = openidIn(readAnswer(await post(address, { app_name: appName, code: login.code }, UNHURRIED)));
  if (!id) return;
  globalThis.openid = id;
  LocalStorage.setItem(storageKey, id);
}

export function openidIn(answer: { data?: unknown } | null): string | undefined {
  const id = (answer?.data as { openid?: unknown } | null | undefined)?.openid;
  return typeof id === 'string' && id ? id : undefined;
}
