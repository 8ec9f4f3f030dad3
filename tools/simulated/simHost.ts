import { type HostName, hostBuild } from '../../src/framework/hosts.ts';

/**
 * What becomes of an advert: watched to its end, closed early, none there, can't be shown, nothing ever comes, or its end is told
 * twice.
 */
export const outcomes = ['done', 'early', 'noad', 'noshow', 'silent', 'twice'] as const;
export type Outcome = (typeof outcomes)[number];

const video = 'createRewardedVideoAd';
const ads = `${video} createBannerAd createInterstitialAd`;

/** The calls that each host has, as far as the game knows them. A name that isn't here is a mistake of the adapter. */
const callsOf: Record<HostName, string> = {
  wechat: `${ads} createCustomAd login showShareMenu shareAppMessage onShareAppMessage onShareTimeline getSystemInfoSync
    getLaunchOptionsSync getExptInfoSync`,
  bytedance: `${ads} login getLaunchOptionsSync getSystemInfoSync onFeedStatusChange getGameRecorderManager shareAppMessage vibrateShort
    requestSubscribeMessage checkFeedSubscribeStatus requestFeedSubscribe checkScene navigateToScene onShow offShow onKeyboardComplete
    offKeyboardComplete`,
  kuaishou: `${ads} login createMediaRecorder getLaunchOptionsSync getSystemInfoSync onShow shareAppMessage vibrateShort`,
  qq: `${ads} createBlockAd createAppBox getSystemInfoSync showShareMenu shareAppMessage onShareAppMessage`,
  alipay: 'createRewardedAd createBannerAd createInterstitialAd getSystemInfoSync',
  huawei: `${ads} createNativeAd getSystemInfoSync gameLoginWithReal submitPlayerEvent getPlayerExtraInfo`,
  oppo: `${video} createCustomAd getSystemInfoSync`,
  vivo: `${video} createBannerAd createCustomAd getSystemInfoSync`,
  mangotv: ads,
  h5: '',
  android: '',
  ios: '',
};

export interface SimOptions {
  /** Called when the game wants an advert, with the name of the call. */
  outcome?(what: string): Outcome | Promise<Outcome>;
  /** How long an advert covers the game. */
  seconds?: number;
  /** Called when the player leaves the game to share it. */
  shared?(): void;
  launch?: object;
  /** Calls that this host lacks. */
  without?: string[];
  /** What every call does in place of its work. */
  instead?(): unknown;
}

type Listener = (...args: unknown[]) => void;

const pass = (milliseconds: number) => new Promise<void>(resolve => setTimeout(resolve, milliseconds));
const never = new Promise<never>(() => {});

/** Puts a host's API object in its place, as far as the game uses it. */
export function simHost(
  name: HostName,
  { outcome = () => 'done', seconds = 1, shared, launch = {}, without = [], instead }: SimOptions = {},
) {
  const { api = name === 'h5' ? '__XCgs' : 'callNative', settings } = hostBuild(name);
  const world = globalThis as Record<string, unknown>;
  /** With what the game passed in and got. */
  const calls: [name: string, ...args: unknown[]][] = [];
  const listeners = new Map<string, Listener>();
  const values: Record<string, unknown> = {
    getSystemInfoSync: { windowWidth: 375, windowHeight: 667, appName: 'Douyin' },
    getLaunchOptionsSync: { query: {}, ...launch },
    getExptInfoSync: { expt_test: '1' },
  };
  const answers: Record<string, unknown> = { login: { code: 'code-' + name }, checkScene: { isExist: true } };

  /** Every call is made from its name. */
  const make = (call: string) => (options: Record<string, unknown> & Listener) => {
    const result = instead ? instead() : respond(call, options);
    calls.push([call, options, result]);
    if (call === 'shareAppMessage') shared?.();
    return result;
  };
  const respond = (call: string, options: Record<string, unknown> & Listener): unknown => {
    if (call.startsWith('on')) listeners.set(call, options);
    else if (call.startsWith('get') && call.endsWith('Sync')) return values[call];
    else if (call.endsWith('Recorder') || call.endsWith('RecorderManager')) return recorder();
    else if (call.endsWith('BannerAd') || call.endsWith('BlockAd')) return banner();
    else if (call.startsWith('create')) return advert(name, call, seconds, () => outcome(call));
    else void pass(100).then(() => (options?.success as Listener | undefined)?.(answers[call] ?? {}));
  };

  const names = callsOf[name].split(/\s+/).filter(call => call && !without.includes(call));
  world[api] = names.length
    ? Object.fromEntries(names.map(call => [call, make(call)]))
    : { h5: page, android, ios }[name as 'h5' | 'android' | 'ios'](calls, outcome);

  return {
    /** What the build for this host has in its settings. */
    build: settings,
    calls,
    fire: (event: string, ...args: unknown[]) => listeners.get(event)?.(...args),
    remove: () => void delete world[api],
  };
}

/** What all advert objects hear and tell. */
function notices() {
  const heard: [event: string, listener: Listener][] = [];
  const on = (event: string) => (listener: Listener) => void heard.push([event, listener]);
  const tell = (event: string, value?: unknown) => {
    for (const [name, listener] of heard) if (name === event) listener(value);
  };
  return {
    tell,
    onLoad: on('load'),
    onError: on('error'),
    onClose: on('close'),
    onResize: on('resize'),
    onReward: on('reward'),
    onHide: on('hide'),
  };
}

/** Adverts beside the game load by themselves and always come. */
function banner() {
  const { tell, ...ad } = notices();
  void pass(200).then(() => {
    tell('load');
    tell('resize', { width: 300, height: 80 });
  });
  return { ...ad, style: {}, async show() {}, hide() {}, destroy() {} };
}

/** Adverts that cover the game. */
function advert(host: HostName, call: string, seconds: number, outcome: () => Outcome | Promise<Outcome>) {
  const { tell, onReward, ...ad } = notices();
  let loaded: Outcome | null = null;

  async function run(fate: Outcome): Promise<void> {
    await pass(1000 * seconds);
    for (let times = fate === 'twice' ? 2 : 1; times > 0; times--) {
      if (call === 'createCustomAd') tell('hide');
      else if (host !== 'kuaishou') tell('close', { isEnded: fate !== 'early', count: 1 });
      else {
        if (fate !== 'early') tell('reward');
        tell('close');
      }
    }
  }

  return {
    ...ad,
    ...(host === 'kuaishou' && { onReward }),
    async load() {
      const fate = await outcome();
      await pass(300);
      if (fate === 'silent') return never;
      if (fate === 'noad') {
        tell('error', { errCode: 1004 });
        throw new Error('no advert');
      }
      loaded = fate;
      tell('load', { adList: [{ adId: '1', title: 'Pans' }] });
    },
    async show() {
      const fate = loaded ?? (await outcome());
      loaded = null;
      if (fate === 'silent') return never;
      if (fate === 'noshow' || fate === 'noad') throw new Error('not shown');
      // there it loads only now
      if (host === 'kuaishou') tell('load');
      void run(fate);
    },
    hide() {},
    destroy() {},
  };
}

/** Both kinds of screen recorders. */
function recorder() {
  let stopped: Listener = () => {};
  return {
    onStop: (listener: Listener) => {
      stopped = listener;
    },
    onError() {},
    start() {},
    stop: () => void pass(100).then(() => stopped({ videoPath: 'video', videoID: 'video' })),
    publishVideo: ({ callback }: { callback: Listener }) => callback(),
  };
}

type Calls = [name: string, ...args: unknown[]][];
type Decide = NonNullable<SimOptions['outcome']>;

/** A page whose SDK hands out its functions by name. */
const page = (calls: Calls, outcome: Decide) => ({
  call:
    (name: string) =>
    async (...args: unknown[]) => {
      calls.push([name, ...args]);
      const answer = args.at(-1) as Listener;
      if (name === 'init') return answer(null, { data: 'page', ts: 1, sign: 'genuine' });
      const fate = await outcome(name);
      await pass(1000);
      if (fate === 'noad' || fate === 'noshow') answer(new Error(fate));
      if (fate === 'early') answer(null, { status: 0 });
      for (let times = { done: 1, twice: 2 }[fate as string] ?? 0; times > 0; times--) answer(null, { status: 1 });
    },
});

/** The Android app's shell, with one of its advert SDKs. */
const android =
  (calls: Calls, outcome: Decide) =>
  async (className: string, method: string, signature: string, ...args: unknown[]) => {
    calls.push([method, className, signature, ...args]);
    const { unionSdkCallback: sdk, insetVideoClose } = globalThis as unknown as Record<string, Record<string, Listener> & Listener>;
    if (!method.startsWith('showRewardVideo') && !method.startsWith('showInterstitialAd')) return;
    const fate = await outcome(method);
    const kind = method === 'showRewardVideo' ? 'RewardVideo' : 'Interstitial';
    await pass(300);
    if (fate === 'silent') return;
    if (fate === 'noad' || fate === 'noshow') return sdk[`on${kind}Fail`]();
    sdk[`on${kind}Show`]();
    await pass(1000);
    if (fate !== 'early') sdk[`on${kind}Complete`]();
    for (let times = fate === 'twice' ? 2 : 1; times > 0; times--) sdk[`on${kind}Close`]();
    if (kind === 'Interstitial') insetVideoClose();
  };

/** The iOS app's shell. */
const ios =
  (calls: Calls, outcome: Decide) =>
  async (_className: string, selector: string, ...args: unknown[]) => {
    calls.push([selector, ...args]);
    if (selector === 'getUserMsg') return void pass(100).then(() => globalThis.iOSSendUserMsg?.(''));
    if (selector !== 'showRewardVideo' && selector !== 'showInterstitialAd') return;
    const tell = globalThis.iOSSendMsg!;
    const fate = await outcome(selector);
    await pass(300);
    if (fate === 'silent') return;
    if (fate === 'noad' || fate === 'noshow') return tell('playAdsError');
    tell('playAds');
    await pass(1000);
    for (let times = fate === 'twice' ? 2 : 1; times > 0; times--) {
      tell('playAdsEnd');
      if (selector === 'showRewardVideo') tell(fate === 'early' ? 'rewardPlayNotEnd' : 'rewardPlayEnd');
    }
  };
