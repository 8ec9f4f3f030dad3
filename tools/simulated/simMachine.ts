import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { HostMachine } from '../../src/view/hostMachine.ts';
import { shippedFile } from '../ship/files.ts';
import type { Backend } from './Backend.ts';

type Listener = (...args: never[]) => void;

/** The machine of a mini-game host without a screen. It has the game's package in a folder, and notes the texts that are drawn. */
export function simMachine(backend: Backend, folder: string, assetServer: string) {
  const texts = new Set<string>(),
    stored = new Map<string, string>(),
    listeners = new Map<string, Listener>(),
    listen = (name: string) => (listener: Listener) => void listeners.set(name, listener);
  const read = async (path: string) =>
    path.startsWith(assetServer) ? shippedFile(path.slice(assetServer.length)) : readFile(join(folder, path)).catch(() => null);

  const machine: HostMachine = {
    createCanvas: () => canvas(texts) as never,
    createImage: () =>
      ({
        width: 8,
        height: 8,
        set src(_: string) {
          queueMicrotask(() => (this as unknown as { onload(): void }).onload());
        },
      }) as never,
    getSystemInfoSync: () => ({ windowWidth: 375, windowHeight: 667, pixelRatio: 2 }),
    getMenuButtonBoundingClientRect: () => ({ left: 281, right: 368, top: 24, bottom: 56 }),
    request({ url, method, data = '', success }) {
      const { status: statusCode, text } = backend.answer(method, url, data)!;
      success({ statusCode, data: text });
    },
    async downloadFile({ url, success }) {
      success({ statusCode: (await read(url)) ? 200 : 404, tempFilePath: url });
    },
    getFileSystemManager: () => ({
      async readFile({ filePath, encoding, success, fail }) {
        const file = await read(filePath);
        if (!file) fail({ errMsg: 'no such file' });
        else if (encoding) success({ data: Buffer.from(file).toString(encoding) });
        else success({ data: new Uint8Array(file).buffer });
      },
    }),
    getStorageSync: key => stored.get(key) ?? '',
    setStorageSync: (key, value) => void stored.set(key, value),
    removeStorageSync: key => void stored.delete(key),
    createInnerAudioContext: () => ({ src: '', loop: false, volume: 1, play() {}, pause() {}, stop() {}, destroy() {} }),
    onTouchStart: listen('start'),
    onTouchMove: listen('move'),
    onTouchEnd: listen('end'),
    onTouchCancel: listen('cancel'),
    onShow: listen('show'),
    onHide: listen('hide'),
    showKeyboard() {},
    hideKeyboard() {},
    onKeyboardInput: listen('input'),
    onKeyboardComplete: listen('complete'),
  };
  const touch = (kind: 'start' | 'end', clientX: number, clientY: number) =>
    (listeners.get(kind) as (event: object) => void)({ changedTouches: [{ identifier: 1, clientX, clientY }] });
  return { machine, texts, touch };
}

/** A canvas whose drawing calls all succeed. */
const canvas = (texts: Set<string>) => ({
  width: 1,
  height: 1,
  getContext: (kind: string) => (kind === '2d' ? pen(texts) : webgl()),
});

const pen = (texts: Set<string>) =>
  new Proxy({} as Record<string, unknown>, {
    get: (known, name: string) => {
      if (name === 'measureText')
        return (text: string) => ({ width: text.length * 20, actualBoundingBoxAscent: 20, actualBoundingBoxDescent: 5 });
      if (name === 'getImageData')
        return (_x: number, _y: number, width: number, height: number) => ({ data: new Uint8ClampedArray(width * height * 4) });
      if (name === 'fillText') return (text: string) => texts.add(text);
      return known[name] ?? (() => {});
    },
  });

function webgl() {
  const numbers = new Map<string, number>(),
    numberOf = (name: string) => numbers.get(name) ?? numbers.set(name, numbers.size + 1).size;
  const answers: Record<string, unknown> = {
    getContextAttributes: { stencil: true },
    getShaderPrecisionFormat: { precision: 23 },
    getParameter: 16,
    getShaderParameter: true,
    getSupportedExtensions: [],
    isContextLost: false,
  };
  return new Proxy(answers, {
    get(_, name) {
      if (typeof name === 'symbol') return undefined;
      if (/^[A-Z_0-9]+$/.test(name)) return numberOf(name);
      if (name === 'getExtension') return () => null;
      if (name === 'getProgramParameter')
        return (_program: object, what: number) => what !== numberOf('ACTIVE_ATTRIBUTES') && what !== numberOf('ACTIVE_UNIFORMS') && true;
      if (name === 'checkFramebufferStatus') return () => numberOf('FRAMEBUFFER_COMPLETE');
      return () => (name.startsWith('create') ? {} : name in answers ? answers[name] : null);
    },
  });
}
