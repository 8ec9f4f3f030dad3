import type { Point, Scene } from '../../src/engine/index.ts';
import type { HostMachine } from '../../src/view/hostMachine.ts';
import type { Backend } from './Backend.ts';

type Listener = (...args: never[]) => void;

const WINDOW = { windowWidth: 375, windowHeight: 667, pixelRatio: 2 };
const MENU = { left: 281, right: 368, top: 24, bottom: 56 };

/** The machine of a mini-game host without a screen. `read` finds files of the game's package, and of servers by their whole address. */
export function simMachine(backend: Backend, read: (address: string) => Promise<Uint8Array | undefined>) {
  const stored = new Map<string, string>();
  const listeners = new Map<string, Listener>();
  const listen = (name: string) => (listener: Listener) => void listeners.set(name, listener);

  const machine: HostMachine = {
    createCanvas: () => canvas() as never,
    createImage: () =>
      ({
        width: 8,
        height: 8,
        set src(_: string) {
          queueMicrotask(() => (this as unknown as { onload(): void }).onload());
        },
      }) as never,
    getSystemInfoSync: () => WINDOW,
    getMenuButtonBoundingClientRect: () => MENU,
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
  /** A scene of the game as the player's finger meets it: through the host, whose menu button lies above all. */
  const touched = (scene: Scene): Scene => {
    const unit = WINDOW.windowWidth / scene.root.width;
    const tell = (kind: 'start' | 'move' | 'end') => (identifier: number, x: number, y: number) => {
      const [clientX, clientY] = [WINDOW.windowWidth / 2 + x * unit, WINDOW.windowHeight / 2 - y * unit];
      const isOnMenu = clientX > MENU.left && clientX < MENU.right && clientY > MENU.top && clientY < MENU.bottom;
      if (!isOnMenu) (listeners.get(kind) as (event: object) => void)({ changedTouches: [{ identifier, clientX, clientY }] });
    };
    const targetAt = (place: Point) => scene.touches.targetAt(place);
    return Object.create(scene, { touches: { value: { begin: tell('start'), move: tell('move'), end: tell('end'), targetAt } } });
  };
  return { machine, touched };
}

/** A canvas whose drawing calls all succeed. */
const canvas = () => ({
  width: 1,
  height: 1,
  getContext: (kind: string) => (kind === '2d' ? pen() : webgl()),
});

const pen = () =>
  new Proxy({} as Record<string, unknown>, {
    get: (known, name: string) => {
      if (name === 'measureText')
        return (text: string) => ({ width: text.length * 20, actualBoundingBoxAscent: 20, actualBoundingBoxDescent: 5 });
      if (name === 'getImageData')
        return (_x: number, _y: number, width: number, height: number) => ({ data: new Uint8ClampedArray(width * height * 4) });
      return known[name] ?? (() => {});
    },
  });

function webgl() {
  const numbers = new Map<string, number>();
  const numberOf = (name: string) => numbers.get(name) ?? numbers.set(name, numbers.size + 1).size;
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
