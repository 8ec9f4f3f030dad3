import type { CanvasHost } from './renderer.ts';

/**
 * What the view uses of a mini-game host's API object, beside canvases and images. Sizes and places are in the host's pixels. The game
 * can do without what is optional.
 */
export interface HostMachine extends CanvasHost {
  getSystemInfoSync?(): SystemInfo | undefined;
  /** Where the host draws its own menu button, over the game. */
  getMenuButtonBoundingClientRect?(): Sides | undefined;
  /** ByteDance's name for the same. */
  getMenuButtonLayout?(): Sides | undefined;
  request(options: {
    url: string;
    method: string;
    header?: Record<string, string>;
    /** AliPay's name for the same. */
    headers?: Record<string, string>;
    data?: string;
    /** Anything but "json" leaves the text as it is. */
    dataType: 'text';
    success(answer: { data: unknown } & Status): void;
    fail: Failed;
  }): void;
  downloadFile(options: { url: string; success(answer: Download): void; fail: Failed }): void;
  getFileSystemManager(): {
    readFile(options: { filePath: string; encoding?: 'utf8'; success(answer: { data: unknown }): void; fail: Failed }): void;
  };
  getStorageSync(key: string): unknown;
  setStorageSync(key: string, value: string): void;
  removeStorageSync(key: string): void;
  createInnerAudioContext?(): HostVoice | undefined;
  onTouchStart?(listener: TouchListener): void;
  onTouchMove?(listener: TouchListener): void;
  onTouchEnd?(listener: TouchListener): void;
  onTouchCancel?(listener: TouchListener): void;
  onShow?(listener: () => void): void;
  onHide?(listener: () => void): void;
  showKeyboard?(options: { defaultValue: string; maxLength: number; multiple: boolean; confirmHold: boolean; confirmType: 'done' }): void;
  hideKeyboard?(options: object): void;
  onKeyboardInput?(listener: (typed: { value: string }) => void): void;
  onKeyboardComplete?(listener: () => void): void;
}

/** AliPay has another name for it, or tells of good answers only. */
export interface Status {
  statusCode?: number;
  status?: number;
}

export interface Download extends Status {
  tempFilePath?: string;
  /** The same in older versions of AliPay. */
  apFilePath?: string;
}

type Failed = (error?: { errMsg?: string }) => void;
export type TouchListener = (event: { changedTouches: { identifier: number; clientX: number; clientY: number }[] }) => void;

export interface SystemInfo {
  windowWidth: number;
  windowHeight: number;
  pixelRatio: number;
  safeArea?: Sides;
}

/** Distances from the left and upper edge of the window. */
interface Sides {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

export interface HostVoice {
  src: string;
  loop: boolean;
  volume: number;
  play(): void;
  pause(): void;
  stop(): void;
  destroy(): void;
}
