import { answerOf, randomString, readAnswer } from '../http.ts';
import { LocalStorage } from '../LocalStorage.ts';
import { Api } from '../lurnTT/Api.ts';
import { settings } from '../settings.ts';
import { ask, type HostApi } from './HostApi.ts';

const FAILED = -1;
const NOT_NOW = -2;
/** The host's code for a player whom it doesn't let play now. */
const REFUSED = 7021;
/** No 0, which looks like an O. */
const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz123456789';
const CHINA = 8 * 3_600_000;

/**
 * Huawei: the player signs in under the own name. Answers 0 when the game may go on; rejects with -2 when the player may not play
 * now, and with -1 when the login failed. Whom the host can't tell more about is let in.
 */
export async function realNameLogin(sdk: HostApi, appid: string): Promise<0> {
  await new Promise((success, reject) => {
    const fail = (_message?: string, code?: number) => {
      console.log('[platform] gameLoginWithReal failed', code);
      reject(code === REFUSED ? NOT_NOW : FAILED);
    };
    if (sdk.gameLoginWithReal) sdk.gameLoginWithReal({ forceLogin: 1, appid, success, fail });
    else fail();
  });
  const eventId = LocalStorage.getItem('eventID') ?? randomString(60, LETTERS);
  LocalStorage.setItem('eventID', eventId);
  const event = await ask<{ transactionId?: string }>(sdk, 'submitPlayerEvent', { eventId, eventType: 'GAMEBEGIN' });
  const player = event && (await ask<{ isAdult?: boolean }>(sdk, 'getPlayerExtraInfo', { transactionId: event.transactionId }));
  if (!player || player.isAdult || (await checkPlayTime())) return 0;
  throw NOT_NOW;
}

/** Minors may play from eight to nine in the evening, on Fridays, at weekends and on public holidays. */
export async function checkPlayTime(): Promise<boolean> {
  const date = await getDate().catch(() => null);
  const here = date && inChina(date);
  return here?.getUTCHours() === 20 && ([5, 6, 0].includes(here.getUTCDay()) || fetchDateStatus(date!));
}

/** By the back-end's clock, as anybody can turn the device's own. */
export async function getDate(): Promise<Date> {
  const time = Number(await Api.serverTime());
  if (!time) throw new Error('The back-end tells no time. Look at `reportRoot` in the settings.');
  return new Date(time * 1000);
}

/** Whether a day is a public holiday in China. One that nobody can tell about isn't. */
export async function fetchDateStatus(date: Date): Promise<boolean> {
  const day = inChina(date).toISOString().slice(0, 10);
  return Boolean(readAnswer(await answerOf({ method: 'GET', url: settings.dateService + day }))?.data);
}

/** A date whose UTC parts are those of China's clocks. */
const inChina = (date: Date) => new Date(date.getTime() + CHINA);
