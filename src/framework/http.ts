import { Md5 } from 'ts-md5';
import { type HttpAnswer, type HttpRequest, machine } from '../engine/index.ts';
import { settings } from './settings.ts';
import { unixTime } from './Utils.ts';

export type Fields = Record<string, string | number | readonly (string | number)[]>;

/** Seconds after which a request counts as failed, while the player waits for it. */
const TIME_LIMIT = 5;
/** The same where no screen waits. Hosts give up after 60 and can't tell either whether the service has it. */
export const UNHURRIED = 30;

/** Sorted pairs, joined as in a form but not escaped: the text that signatures are made of. */
export function formatPostData(fields: Fields): string {
  return pairs(fields, value => value);
}

/** MD5 of the fields and the secret, in lower-case hexadecimal digits. */
export const getSign = (fields: Fields, secret = settings.signingSecret): string => Md5.hashStr(whole(formatPostData(fields) + secret));

const HEXADECIMAL = '0123456789abcdef';
const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

export function randomString(length = 0, letters = ALPHABET): string {
  return Array.from({ length: length || 32 }, () => letters[Math.floor(machine.random() * letters.length)]).join('');
}

/** 32 hexadecimal digits, never twice the same. */
export const newNonce = (): string => randomString(32, HEXADECIMAL);

/** The fields with `timestamp`, `nonce` and `sign`, as the back-end wants them where it checks the sender. */
export function signed(fields: Fields, secret?: string): Fields {
  const all = { ...fields, timestamp: unixTime(), nonce: newNonce() };
  return { ...all, sign: getSign(all, secret) };
}

/** Sends a form. Answers the text, or null when it failed in any way; never rejects. */
export const post = (url: string, fields: Fields, limit?: number): Promise<string | null> => answerOf(form(url, fields), limit);

/** What becomes of a form: the service has it, will never take it, can't be asked now, or has it perhaps. */
export type Delivery = 'taken' | 'refused' | 'failed' | 'unanswered';

/** The same for a form that may be sent again. */
export async function deliver(url: string, fields: Fields): Promise<Delivery> {
  const answer = await send(form(url, fields), UNHURRIED);
  if (answer === undefined) return 'unanswered';
  const { status = 0 } = answer ?? {};
  if (isGood(status)) return 'taken';
  // 408 and 429 ask for another try
  return status >= 400 && status < 500 && status !== 408 && status !== 429 ? 'refused' : 'failed';
}

/** The same with the fields in the address. */
export const get = (url: string, fields: Fields, limit?: number): Promise<string | null> =>
  answerOf({ method: 'GET', url: `${url}?${pairs(fields, escaped)}` }, limit);

export const sendRequest = (kind: 'get' | 'post', ...request: Parameters<typeof post>): Promise<string | null> =>
  kind === 'get' ? get(...request) : post(...request);

/** The record in an answer of the back-end; null when it isn't one. */
export function readAnswer(text: string | null): { status?: unknown; data?: unknown } | null {
  try {
    const answer: unknown = JSON.parse(text ?? '');
    return answer && typeof answer === 'object' ? answer : null;
  } catch {
    return null;
  }
}

/** The text of a good answer; null after any failure. */
export async function answerOf(request: HttpRequest, limit?: number): Promise<string | null> {
  const answer = await send(request, limit);
  return answer && isGood(answer.status) ? answer.text : null;
}

/** Null when it failed; nothing when no answer came in time. */
async function send(request: HttpRequest, limit = TIME_LIMIT): Promise<HttpAnswer | null | undefined> {
  if (!isServed(request.url)) return null;
  try {
    return (await Promise.race([machine.request(request), machine.wait(limit)])) || undefined;
  } catch {
    return null;
  }
}

/** A service without a root address is switched off. */
export const isServed = (url: string): boolean => /^(https?:|\/)/.test(url);

const isGood = (status: number) => status >= 200 && status < 400;

const form = (url: string, fields: Fields): HttpRequest => ({
  method: 'POST',
  url,
  headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
  body: pairs(fields, escaped),
});

const pairs = (fields: Fields, write: (text: string) => string) =>
  Object.keys(fields)
    .sort()
    .map(key => `${write(key)}=${write(String(fields[key]))}`)
    .join('&');

/** Half an emoji, as a text box with a length limit leaves it, can neither be escaped nor digested. */
const whole = (text: string) => text.replace(/\p{Surrogate}/gu, '\ufffd');

const escaped = (value: string) => whole(value).replace(/[^!-~]|[%&+=]/gu, encodeURIComponent);
