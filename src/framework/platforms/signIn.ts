import { machine } from '../../engine/index.ts';
import { isServed, post, readAnswer, UNHURRIED } from '../http.ts';
import { LocalStorage } from '../LocalStorage.ts';
import { ask, type HostApi } from './HostApi.ts';

interface Door {
  address: string;
  appName: string;
  /** Where the id is kept for the next run. */
  storageKey: string;
}

/** Seconds after which another try begins. A late answer to the last one counts all the same. */
const PATIENCE = 40;
/** Seconds between a failure and the next try, twice as many after each further one, and the most. */
const PAUSE = 1;
const LONGEST_PAUSE = 60;

/** Whether the latest try has failed: then it may take long until it is known who plays. */
export const login = { hasFailed: false };

/**
 * Finds out who plays and publishes it as the global `openid`: as in the last run, or by the host's login code, which the
 * back-end turns into an id. Codes hold for one try, so each gets its own. The promise is kept when the player is known, or when
 * there is nobody to ask.
 */
export async function signIn(sdk: HostApi, door: Door): Promise<void> {
  globalThis.openid ||= LocalStorage.getItem(door.storageKey) ?? undefined;
  const isOpen = isServed(door.address);
  login.hasFailed = !isOpen;
  for (let pause = PAUSE; isOpen && !globalThis.openid; pause = Math.min(LONGEST_PAUSE, 2 * pause)) {
    await Promise.race([enter(sdk, door), machine.wait(PATIENCE)]);
    login.hasFailed = !globalThis.openid;
    if (login.hasFailed) await machine.wait(pause);
  }
}

async function enter(sdk: HostApi, { address, appName, storageKey }: Door): Promise<void> {
  const answer = await ask<{ code?: string }>(sdk, 'login');
  if (!answer?.code) return;
  const id = openidIn(readAnswer(await post(address, { app_name: appName, code: answer.code }, UNHURRIED)));
  if (!id) return;
  globalThis.openid ||= id;
  LocalStorage.setItem(storageKey, id);
}

export function openidIn(answer: { data?: unknown } | null): string | undefined {
  const id = (answer?.data as { openid?: unknown } | null | undefined)?.openid;
  return typeof id === 'string' && id ? id : undefined;
}
