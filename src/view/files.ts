import { type Files, type HttpAnswer, type HttpRequest, Unreachable } from '../engine/index.ts';
import { withPacks } from './packs.ts';
import { decodePicture } from './pictures.ts';
import type { WebSound } from './WebSound.ts';

/** Seconds that a file may take. */
export const PATIENCE = 15;

/** Put in by the build; empty while developing. */
declare const EDITION: string | undefined;

/** The files of each release lie in a folder of their own: browsers would go on with those of the last one, which they keep. */
const placeOf = (address: string): string =>
  typeof EDITION === 'string' && EDITION && !/^(\w+:|\/)/.test(address) ? `${EDITION}/${address}` : address;

async function load<T>(address: string, read: (response: Response) => Promise<T>): Promise<T> {
  const control = new AbortController();
  const timer = setTimeout(() => control.abort(), PATIENCE * 1000);
  let response: Response | undefined;
  try {
    response = await fetch(placeOf(address), { signal: control.signal });
    if (response.ok) return await read(response);
  } catch (error) {
    const reason = control.signal.aborted ? `it took longer than ${PATIENCE} seconds` : error instanceof Error ? error.message : error;
    throw new (response && !control.signal.aborted ? Error : Unreachable)(`${address} can't be loaded: ${reason}`);
  } finally {
    clearTimeout(timer);
  }
  throw refusal(address, response.status);
}

/** Hands over a file as it comes, however long that takes, as long as something comes. */
async function bring(address: string, take: (part: Uint8Array) => void): Promise<void> {
  const control = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let status: number;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(() => control.abort(`nothing came for ${PATIENCE} seconds`), PATIENCE * 1000);
  };
  try {
    wait();
    const response = await fetch(placeOf(address), { signal: control.signal });
    const reader = response.body!.getReader();
    status = response.status;
    for (let part = await reader.read(); response.ok && !part.done; part = await reader.read()) {
      wait();
      take(part.value);
    }
    if (response.ok) return;
  } catch (error) {
    throw new Unreachable(`${address} can't be loaded: ${error}`);
  } finally {
    clearTimeout(timer);
  }
  throw refusal(address, status);
}

export const refusal = (address: string, status: number): Error =>
  new (status < 500 ? Error : Unreachable)(`${address} can't be loaded: the server answers ${status}`);

export const webFiles = (sound: WebSound): Files =>
  withPacks(
    {
      text: address => load(address, response => response.text()),
      image: address => load(address, async response => decodePicture(await response.blob())),
      sound: address => load(address, async response => sound.decode(await response.arrayBuffer())),
    },
    { bring, picture: file => decodePicture(new Blob([file as BlobPart], { type: 'image/png' })) },
  );

export async function webRequest({ url, ...options }: HttpRequest): Promise<HttpAnswer> {
  const response = await fetch(url, options);
  return { status: response.status, text: await response.text() };
}
