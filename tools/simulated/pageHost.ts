/** A mini-game host within a page, so that a finished package can be seen and touched. It starts before the package's script. */
import { type HostName, hostBuild } from '../../src/framework/hosts.ts';
import type { HostMachine, TouchListener } from '../../src/view/hostMachine.ts';
import { drawMenuButton } from './menuButton.ts';
import { simHost } from './simHost.ts';

const screen = document.querySelector('canvas')!;
let isScreenTaken = false;

/** Hosts ask any server, pages only their own: that one passes it on. */
const outside = (address: string) => `outside/${encodeURIComponent(address)}`;

const touch = (kind: 'pointerdown' | 'pointermove' | 'pointerup' | 'pointercancel') => (listener: TouchListener) =>
  screen.addEventListener(kind, ({ pointerId, offsetX, offsetY }) =>
    listener({ changedTouches: [{ identifier: pointerId, clientX: offsetX, clientY: offsetY }] }),
  );

/** Whoever shares leaves the game for so many seconds. */
const SHARING = 4;
const heard: Record<'show' | 'hide', (() => void)[]> = { show: [], hide: [] };
const tell = (what: keyof typeof heard) => {
  for (const listener of heard[what]) listener();
};
document.addEventListener('visibilitychange', () => tell(document.hidden ? 'hide' : 'show'));

const name = document.documentElement.dataset.host as HostName;
const menu = drawMenuButton(name);

/** The game keeps its record in the page's storage where there is one. */
const machine: Omit<HostMachine, 'getStorageSync' | 'setStorageSync' | 'removeStorageSync'> = {
  createCanvas() {
    // the first canvas is the screen
    const canvas = isScreenTaken ? document.createElement('canvas') : screen;
    isScreenTaken = true;
    return canvas;
  },
  createImage: () => new Image(),
  getSystemInfoSync: () => ({ windowWidth: screen.clientWidth, windowHeight: screen.clientHeight, pixelRatio: devicePixelRatio }),
  getMenuButtonBoundingClientRect: () => menu?.getBoundingClientRect(),
  request({ url, method, headers, data, success, fail }) {
    fetch(outside(url), { method, headers, body: data || undefined })
      .then(async answer => success({ statusCode: answer.status, data: await answer.text() }))
      .catch(error => fail({ errMsg: String(error) }));
  },
  downloadFile({ url, success, fail }) {
    fetch(outside(url))
      .then(async answer => success({ statusCode: answer.status, tempFilePath: URL.createObjectURL(await answer.blob()) }))
      .catch(error => fail({ errMsg: String(error) }));
  },
  getFileSystemManager: () => ({
    readFile({ filePath, encoding, success, fail }) {
      fetch(filePath)
        .then(async file => {
          if (!file.ok) throw new Error('there is no such file in the package');
          success({ data: await (encoding ? file.text() : file.arrayBuffer()) });
        })
        .catch(error => fail({ errMsg: String(error) }));
    },
  }),
  createInnerAudioContext() {
    const voice = new Audio();
    // pages complain of sounds that are stopped before they begin
    const play = () => void HTMLAudioElement.prototype.play.call(voice).catch(() => {});
    return Object.assign(voice, { play, stop: () => voice.pause(), destroy() {} });
  },
  onTouchStart: touch('pointerdown'),
  onTouchMove: touch('pointermove'),
  onTouchEnd: touch('pointerup'),
  onTouchCancel: touch('pointercancel'),
  onShow: listener => void heard.show.push(listener),
  onHide: listener => void heard.hide.push(listener),
};

simHost(name, {
  shared() {
    tell('hide');
    setTimeout(() => tell('show'), SHARING * 1000);
  },
});
Object.assign((globalThis as unknown as Record<string, object>)[hostBuild(name).api!]!, machine);
