import { type Files, type HttpAnswer, type HttpRequest, Unreachable } from '../engine/index.ts';
import { PATIENCE, refusal } from './files.ts';
import type { HostSound } from './HostSound.ts';
import type { Download, HostMachine, Status } from './hostMachine.ts';
import { textureOf } from './pictures.ts';

/** Addresses without a server lie in the game's own package. */
const isRemote = (address: string) => /^https?:/.test(address);

export function hostFiles(machine: HostMachine, sound: HostSound): Files {
  const files = machine.getFileSystemManager();

  /** Where the host has a file, after fetching it if need be. */
  const find = async (address: string) => {
    if (!isRemote(address)) return address;
    const answer = await within<Download>(address, (success, fail) => machine.downloadFile({ url: address, success, fail }), Unreachable),
      status = statusOf(answer),
      path = answer.tempFilePath ?? answer.apFilePath;
    if (status !== 200 || !path) throw refusal(address, status);
    return path;
  };
  const read = <T>(filePath: string, encoding?: 'utf8') =>
    within<T>(filePath, (found, fail) => files.readFile({ filePath, encoding, success: ({ data }) => found(data as T), fail }));

  return {
    text: async address => read<string>(await find(address), 'utf8'),
    async image(address) {
      const path = await find(address),
        image = machine.createImage(),
        loading = within<void>(address, (found, fail) => {
          image.onload = () => found();
          image.onerror = () => fail({ errMsg: 'it is no image' });
          image.src = path;
        });
      const [file] = await Promise.all([read<ArrayBuffer>(path), loading]);
      return textureOf(image, file);
    },
    async sound(address) {
      const path = await find(address);
      return sound.describe(path, await read<ArrayBuffer>(path));
    },
  };
}

export const hostRequest =
  (machine: HostMachine) =>
  ({ url, method, headers, body }: HttpRequest): Promise<HttpAnswer> =>
    within(url, (found, fail) =>
      machine.request({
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
