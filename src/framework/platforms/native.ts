import { guarded, machine } from '../../engine/index.ts';

/** What the game and the app shells have agreed on: names, and how one side calls the other. */

declare global {
  /** A shell's way into its own code. Absent elsewhere. On Android the first of `args` is the method's signature. */
  var callNative: ((className: string, method: string, ...args: (string | number | boolean)[]) => unknown) | undefined;
  /** Where the iOS shell shows the game in a web view, it takes text messages. */
  var webkit: { messageHandlers: Partial<Record<string, { postMessage(text: string): void }>> } | undefined;
  /** The shells report what becomes of adverts as words. */
  var iOSSendMsg: ((word: string) => string) | undefined;
  /** The iOS shell's answer when it is asked for the player record. */
  var iOSSendUserMsg: ((record?: string) => void) | undefined;
}

const ANDROID_PACKAGE = 'app/kitchen/';
type AndroidClass = 'AppActivity' | 'SdkBridge' | 'AppTools' | 'FeedAds';

const signatures = { string: 'Ljava/lang/String;', number: 'F', boolean: 'Z' };

/** Calls a static method without a result. */
export function callAndroid(className: AndroidClass, method: string, ...args: (string | number | boolean)[]): void {
  const types = args.map(arg => signatures[typeof arg as keyof typeof signatures]).join('');
  guarded(() => globalThis.callNative?.(ANDROID_PACKAGE + className, method, `(${types})V`, ...args));
}

/** Calls a selector of the app's main class, or of its controller. */
export const callIos = (className: 'AppMain' | 'AppController', selector: string, ...args: string[]): unknown =>
  guarded(() => globalThis.callNative?.(className, selector, ...args));

/** `ocFuncName` takes banners and reports, `adFuncName` all other adverts and the rating page. */
export const postToIos = (handler: 'ocFuncName' | 'adFuncName', text: string): void =>
  guarded(() => globalThis.webkit?.messageHandlers[handler]?.postMessage(text));

/** Seconds until the app is asked again. */
const PAUSE = 1;

/** The iOS app keeps the player record too, as one JSON text: it outlives the game's own storage. */
export const recordInApp = {
  write: (record: string): unknown => callIos('AppMain', 'saveUserMsg:', record),

  /** Empty where there is none. The app may need a while until it can answer. */
  async read(): Promise<string> {
    if (!globalThis.callNative) return '';
    const answer = new Promise<string>(resolve => {
      globalThis.iOSSendUserMsg = record => resolve(record ?? '');
    });
    for (;;) {
      callIos('AppMain', 'getUserMsg');
      const record = await Promise.race([answer, machine.wait(PAUSE)]);
      if (record !== undefined) return record;
    }
  },
};
