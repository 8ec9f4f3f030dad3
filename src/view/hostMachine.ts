import type { CanvasHost } from './renderer.ts';

/** What the view uses of a mini-game host's API object, beside canvases and images. Sizes and places are in the host's pixels. */
export interface HostMachine extends CanvasHost {
  getSystemInfoSync(): { windowWidth: number; windowHeight: number; pixelRatio: number; safeArea?: Sides };
  request(options: {
    url: string;
    method: string;
    header?: Record<string, string>;
    data?: string;
    /** Anything but "json" leaves the text as it is. */
    dataType: 'text';
    success(answer: { statusCode: number; data: unknown }): void;
    fail: Failed;
  }): void;
  downloadFile(options: { url: string; success(answer: { statusCode: number; tempFilePath: string }): void; fail: Failed }): void;
  getFileSystemManager(): {
    readFile(options: { filePath: string; encoding?: 'utf8'; success(answer: { data: unknown }): void; fail: Failed }): void;
  };
  getStorageSync(key: string): unknown;
  setStorageSync(key: string, value: string): void;
  removeStorageSync(key: string): void;
  createInnerAudioContext(): HostVoice;
  onTouchStart(listener: TouchListener): void;
  onTouchMove(listener: TouchListener): void;
  onTouchEnd(listener: TouchListener): void;
  onTouchCancel(listener: TouchListener): void;
  onShow(listener: () => void): void;
  onHide(listener: () => void): void;
  showKeyboard(options: { defaultValue: string; maxLength: number; multiple: boolean; confirmHold: boolean; confirmType: 'done' }): void;
  hideKeyboard(options: object): void;
  onKeyboardInput(listener: (typed: { value: string }) => void): void;
  onKeyboardComplete(listener: () => void): void;
}

type Failed = (error?: { errMsg?: string }) => void;
type TouchListener = (event: { changedTouches: { identifier: number; clientX: number; clientY: number }[] }) => void;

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
