import { Md5 } from 'ts-md5';
import { host } from '../engine/index.ts';
import { settings } from './settings.ts';
import { unixTime } from './Utils.ts';

export type Fields = Record<string, string | number | readonly (string | number)[]>;

/** Seconds after which a request counts as failed. */
const TIME_LIMIT = 5;

/** Sorted pairs, joined as in a form but not escaped: the text that signatures are made of. */
export function formatPostData(fields: Fields): string {
  return pairs(fields, value => value);
}

/** MD5 of the fields and the secret, in lower-case hexadecimal digits. */
export const getSign = (fields: Fields, secret = settings.signingSecret): string => Md5.hashStr(whole(formatPostData(fields) + secret));

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

export function randomString(length = 0, letters = ALPHABET): string {
  return Array.from({ length: length || 32 }, () => letters[Math.floor(host.random() * letters.length)]).join('');
}

/** The fields with `timestamp`, `nonce` and `sign`, as the back-end wants them where it checks the sender. */
export function signed(fields: Fields, secret?: string): Fields {
  const all = { ...fields, timestamp: unixTime(), nonce: randomString() };
  return { ...all, sign: getSign(all, secret) };
}

/** Sends a form. Answers the text, or null when it failed in any way; never rejects. */
export const post = (url: string, fields: Fields): Promise<string | null> =>
  answerOf({
    method: 'POST',
    url,
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: pairs(fields, escaped),
  });

/** The same with the fields in the address. */
export const get = (url: string, fields: Fields): Promise<string | null> =>
  answerOf({ method: 'GET', url: `${url}?${pairs(fields, escaped)}` });

export const sendRequest = (kind: 'get' | 'post', url: string, fields: Fields): Promise<string | null> =>
  kind === 'get' ? get(url, fields) : post(url, fields);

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
export async function answerOf(request: Parameters<typeof host.request>[0]): Promise<string | null> {
  // a service without a root address is switched off
  if (!/^(https?:|\/)/.test(request.url)) return null;
  try {
    const answer = await Promise.race([host.request(request), host.wait(TIME_LIMIT)]);
    return answer && answer.status >= 200 && answer.status < 400 ? answer.text : null;
  } catch {
    return null;
  }
}

const pairs = (fields: Fields, write: (value: string) => string) =>
  Object.keys(fields)
    .sort()
    .map(key => `${key}=${write(String(fields[key]))}`)
    .join('&');

/** Half an emoji, as a text box with a length limit leaves it, can neither be escaped nor digested. */
const whole = (text: string) => text.replace(/\p{Surrogate}/gu, '\ufffd');

const escaped = (value: string) => whole(value).replace(/[^!-~]|[%&+=]/gu, encodeURIComponent);
