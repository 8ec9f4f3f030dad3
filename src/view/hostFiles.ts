import { type Files, type HttpAnswer, type HttpRequest, type Texture, Unreachable } from '../engine/index.ts';
import { PATIENCE, refusal } from './files.ts';
import type { HostSound } from './HostSound.ts';
import type { Download, HostMachine, Status } from './hostMachine.ts';
import { withPacks } from './packs.ts';
import { textureOf } from './pictures.ts';

/** Addresses without a server lie in the game's own package. */
const isRemote = (address: string) => /^https?:/.test(address);

export function hostFiles(host: HostMachine, sound: HostSound): Files {
  const files = host.getFileSystemManager();

  /** Where the host has a file, after fetching it if need be. */
  const find = async (address: string) => {
    if (!isRemote(address)) return address;
    const answer = await within<Download>(address, (success, fail) => host.downloadFile({ url: address, success, fail }), Unreachable);
    const status = statusOf(answer);
    const path = answer.tempFilePath ?? answer.apFilePath;
    if (status !== 200 || !path) throw refusal(address, status);
    return path;
  };
  /** Levels have most of their sounds in common, and a host fetches anew whatever it is asked for. */
  const sounds = new Map<string, Promise<string>>();
  const findSound = (address: string) => {
    const known = sounds.get(address) ?? find(address);
    sounds.set(address, known);
    known.catch(() => sounds.delete(address));
    return known;
  };
  const read = <T>(filePath: string, encoding?: 'utf8') =>
    within<T>(filePath, (found, fail) => files.readFile({ filePath, encoding, success: ({ data }) => found(data as T), fail }));

  /** `path` leads to the file, or has all of it within. */
  async function show(path: string, file: Uint8Array): Promise<Texture> {
    const image = host.createImage();
    await within<void>(path.slice(0, 200), (found, fail) => {
      image.onload = () => found();
      image.onerror = () => fail({ errMsg: 'it is no image' });
      image.src = path;
    });
    return textureOf(image, file);
  }

  return withPacks(
    {
      text: async address => read<string>(await find(address), 'utf8'),
      async image(address) {
        const path = await find(address);
        return show(path, new Uint8Array(await read<ArrayBuffer>(path)));
      },
      async sound(address) {
        const path = await findSound(address);
        return sound.describe(path, await read<ArrayBuffer>(path));
      },
    },
    {
      bring: async (address, take) => take(new Uint8Array(await read<ArrayBuffer>(await find(address)))),
      picture: file => show(`data:image/png;base64,${base64(file)}`, file),
    },
  );
}

const DIGITS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

/** Hosts have no function for it that all of them know. */
function base64(file: Uint8Array): string {
  let text = '';
  for (let i = 0; i < file.length; i += 3) {
    const three = (file[i]! << 16) | ((file[i + 1] ?? 0) << 8) | (file[i + 2] ?? 0);
    for (let shift = 18; shift >= 0; shift -= 6) text += DIGITS[(three >> shift) & 63];
  }
  const padding = (3 - (file.length % 3)) % 3;
  return text.slice(0, text.length - padding) + '='.repeat(padding);
}

export const hostRequest =
  (host: HostMachine) =>
  ({ url, method, headers, body }: HttpRequest): Promise<HttpAnswer> =>
    // whoever asks knows how long to wait
    new Promise((found, fail) =>
      host.request({
        url,
        method,
        header: headers,
        headers,
        data: body,
        dataType: 'text',
        success: answer => found({ status: statusOf(answer), text: textOf(answer.data) }),
        fail,
      }),
    );

/** Who tells no status calls `success` for good answers only. */
const statusOf = ({ statusCode, status = 200 }: Status): number => statusCode ?? status;

const textOf = (data: unknown): string => (typeof data === 'string' ? data : JSON.stringify(data));

/** Turns a call with two answers into a promise that ends. */
function within<T>(
  address: string,
  call: (found: (value: T) => void, fail: (error?: { errMsg?: string }) => void) => void,
  Failure: new (message: string) => Error = Error,
): Promise<T> {
  return new Promise((resolve, reject) => {
    const fail = (error?: { errMsg?: string }) =>
      reject(new Failure(`${address} can't be loaded: ${error?.errMsg ?? 'the host says no more'}`));
    setTimeout(() => fail({ errMsg: `it took longer than ${PATIENCE} seconds` }), PATIENCE * 1000);
    call(resolve, fail);
  });
}
