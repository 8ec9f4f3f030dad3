import { afterEach, expect, test, vi } from 'vitest';
import { type HostName, hostBuild, hosts } from '../../src/framework/hosts.ts';
import { type Outcome, outcomes, type SimOptions, simHost } from '../../tools/simulated/simHost.ts';
import { Device } from './device.ts';

let device: Device;
let leave = () => {};
afterEach(() => {
  leave();
  vi.useRealTimers();
});

/** The game in a host, with an id for every kind of advert. */
async function open(name: HostName, options?: SimOptions, phone = new Device()) {
  device = phone;
  const host = simHost(name, options);
  const game = await device.launch();
  leave = host.remove;
  for (const entry of Object.values(game.PROJECT_CONFIG)) {
    for (const id of ['rewardId', 'bannerId', 'insertId', 'blockAdId', 'appBoxAdId', 'nativeAdId'] as const) entry[id] = id;
  }
  Object.assign(game.settings, host.build);
  game.platform.init(game.settings.platform);
  await vi.advanceTimersByTimeAsync(1000);
  const tap = () => {
    game.scene.touches.begin(1, 0, 0);
    game.scene.touches.end(1, 0, 0);
  };
  return { ...game, ...host, tap };
}

/** What the apps' shells call. */
const shell = () =>
  globalThis as unknown as {
    iOSSendMsg(word: string): void;
    insetVideoSuccess(): void;
    unionSdkCallback: Record<'onInterstitialShow' | 'onInterstitialClose', () => void>;
    vivoAdCallback: Record<'onRewardVideoShow' | 'onRewardVideoClose' | 'onRewardVideoComplete', () => void>;
  };

/** What a failure is answered with. */
const failure: Partial<Record<HostName, number>> = { vivo: -4, h5: 1 };
/** They don't tell how far a silent video is: only the player's touch shows that nothing covers the game. */
const untold: HostName[] = ['h5'];

test.each((Object.keys(hosts) as HostName[]).flatMap(name => outcomes.map(outcome => [name, outcome] as const)))(
  '%s: a video that ends "%s" is answered once, and the game goes on',
  async (name, first) => {
    let fate: Outcome = first;
    const { platform, scene, sound, tap } = await open(name, { outcome: () => fate });
    const answer = vi.fn();
    const next = vi.fn();
    platform.showRewardAds(answer);
    await vi.advanceTimersByTimeAsync(12_000);
    tap();
    await vi.advanceTimersByTimeAsync(1000);
    const failed = failure[name] ?? -1;
    const codes: Record<Outcome, number> = {
      done: 0,
      twice: 0,
      early: 1,
      noad: failed,
      noshow: failed,
      silent: untold.includes(name) ? 1 : failed,
    };
    expect(answer.mock.calls.map(([code]) => code)).toEqual([codes[first]]);
    expect([scene.paused, sound.getMute()]).toEqual([false, false]);

    fate = 'done';
    platform.showRewardAds(next);
    await vi.advanceTimersByTimeAsync(3000);
    expect([next.mock.calls.map(([code]) => code), answer.mock.calls.length]).toEqual([[0], 1]);
  },
);

test('no clock that is set back keeps the player from the game', async () => {
  const { platform, scene } = await open('wechat', { outcome: () => 'silent' });
  const answer = vi.fn();
  platform.showRewardAds(answer);
  await vi.advanceTimersByTimeAsync(2000);
  vi.setSystemTime('2024-01-01');
  await vi.advanceTimersByTimeAsync(9000);
  expect([answer.mock.calls, scene.paused]).toEqual([[[-1]], false]);
});

/** The stand-ins need a second for a video, and most of them 300 milliseconds to load it. */
test.each([
  ['wechat', 1300],
  ['ios', 1300],
  ['huawei', 1600],
  ['android', 1700],
  ['h5', 1200],
] as const)('%s: a watched video is answered after %i milliseconds', async (name, expected) => {
  const { platform } = await open(name);
  const begun = Date.now();
  let passed = 0;
  platform.showRewardAds(() => {
    passed = Date.now() - begun;
  });
  await vi.advanceTimersByTimeAsync(3000);
  expect(passed).toBe(expected);
});

test.each([
  ['wechat', 'done', 0],
  ['kuaishou', 'done', 0],
  ['oppo', 'done', 0],
  ['android', 'done', 0],
  ['ios', 'done', 0],
  ['huawei', 'noad', -1],
  ['vivo', 'noshow', -1],
  ['qq', 'silent', -1],
  ['oppo', 'silent', -1],
  ['h5', 'done', -1],
  ['mangotv', 'done', -2],
] as const)('%s: the game waits for an interstitial that ends "%s", and no longer', async (name, outcome, code) => {
  const { platform, scene } = await open(name, { outcome: () => outcome });
  const answer = vi.fn();
  const covered = () => scene.root.children.some(node => node.name === 'InsertMask');
  platform.showInsert(answer);
  await vi.advanceTimersByTimeAsync(900);
  if (outcome === 'done' && code === 0) expect(answer.mock.calls).toEqual([]);
  expect(covered()).toBe(name === 'oppo' && outcome === 'done');
  await vi.advanceTimersByTimeAsync(1200);
  expect([answer.mock.calls, covered(), scene.paused]).toEqual([[[code]], false, false]);
});

test.each(['wechat', 'bytedance', 'kuaishou', 'qq', 'alipay', 'huawei', 'oppo', 'vivo'] as const)(
  '%s: an interstitial that loads slowly comes at once, if it was prepared',
  async name => {
    const { platform } = await open(name, { outcome: () => new Promise(resolve => setTimeout(resolve, 3000, 'done')) });
    const answer = vi.fn();
    platform.prepareInsert();
    await vi.advanceTimersByTimeAsync(10_000);
    platform.showInsert(answer);
    await vi.advanceTimersByTimeAsync(1100);
    expect(answer.mock.calls).toEqual([[0]]);
  },
);

test.each(['oppo', 'vivo'] as const)('%s: a tap beside an interstitial that covers a part of the screen takes it away', async name => {
  const { platform, calls, tap } = await open(name, { seconds: 60 });
  const answer = vi.fn();
  platform.showInsert(answer);
  const destroy = vi.spyOn(calls.at(-1)![2] as { destroy(): void }, 'destroy');
  await vi.advanceTimersByTimeAsync(4000);
  expect([answer.mock.calls.length, destroy.mock.calls.length]).toEqual([0, 0]);
  tap();
  await vi.advanceTimersByTimeAsync(1000);
  expect([answer.mock.calls.length, destroy.mock.calls.length]).toEqual([1, 1]);
});

test('OPPO: an interstitial that comes too late is taken away, and leaves no dark screen', async () => {
  const { platform, calls, scene } = await open('oppo', { outcome: () => new Promise(resolve => setTimeout(resolve, 3000, 'done')) });
  platform.showInsert();
  const destroy = vi.spyOn(calls.at(-1)![2] as { destroy(): void }, 'destroy');
  await vi.advanceTimersByTimeAsync(3500);
  expect([destroy.mock.calls.length, scene.root.child('InsertMask')]).toEqual([1, null]);
});

test.each(['android', 'ios'] as const)('%s: an interstitial that the app shows late silences the game all the same', async name => {
  const { platform, sound } = await open(name, { outcome: () => new Promise(resolve => setTimeout(resolve, 3000, 'done')) });
  const answer = vi.fn();
  platform.showInsert(answer);
  await vi.advanceTimersByTimeAsync(3500);
  expect([answer.mock.calls, sound.getMute()]).toEqual([[[-1]], true]);
  await vi.advanceTimersByTimeAsync(1500);
  expect([answer.mock.calls.length, sound.getMute()]).toEqual([1, false]);
});

test.each([
  ['kuaishou', 6],
  ['h5', 6],
  ['kuaishou', 15],
  ['android', 15],
  ['ios', 15],
] as const)('%s: a video that comes after %i seconds of tapping earns its reward', async (name, seconds) => {
  const { platform, scene, sound, tap } = await open(name, { outcome: () => new Promise(r => setTimeout(r, seconds * 1000, 'twice')) });
  const answer = vi.fn();
  platform.showRewardAds(answer);
  for (let i = 0; i < seconds; i++) {
    await vi.advanceTimersByTimeAsync(1000);
    tap();
  }
  await vi.advanceTimersByTimeAsync(500);
  // the play goes on by then, and the video must not take its time
  if (seconds > 10) expect(scene.paused).toBe(true);
  await vi.advanceTimersByTimeAsync(3000);
  expect(answer.mock.calls.filter(([code]) => code === 0)).toEqual([[0]]);
  expect([scene.paused, sound.getMute()]).toEqual([false, false]);
});

test.each([
  ['android', 'an advert told once more when it is over', () => shell().insetVideoSuccess()],
  ['ios', 'an end without a verdict', () => shell().iOSSendMsg('playAdsEnd')],
  ['ios', 'an end that got lost while the app was away', ({ events, AppEvent }) => events.emit(AppEvent.Show)],
] as [HostName, string, (engine: typeof import('../../src/engine/index.ts')) => void][])(
  '%s: %s leaves the game neither frozen nor mute',
  async (name, _, happens) => {
    const { platform, scene, sound, engine } = await open(name, { outcome: () => 'silent' });
    platform.showRewardAds(() => {});
    if (name === 'ios') shell().iOSSendMsg('playAds');
    else for (const notice of ['onInterstitialShow', 'onInterstitialClose'] as const) shell().unionSdkCallback[notice]();
    await vi.advanceTimersByTimeAsync(500);
    happens(engine);
    await vi.advanceTimersByTimeAsync(500);
    expect([scene.paused, sound.getMute()]).toEqual([false, false]);
  },
);

test.each([
  [100, 0],
  [300, 1],
])("Android: a store's video that is told to be watched %i milliseconds after its end is answered with %i", async (milliseconds, code) => {
  const { platform } = await open('android', { outcome: () => 'silent' });
  const answer = vi.fn();
  platform.showRewardAds(answer);
  shell().vivoAdCallback.onRewardVideoShow();
  shell().vivoAdCallback.onRewardVideoClose();
  await vi.advanceTimersByTimeAsync(milliseconds);
  shell().vivoAdCallback.onRewardVideoComplete();
  await vi.advanceTimersByTimeAsync(1000);
  expect(answer.mock.calls).toEqual([[code]]);
});

test('Kuaishou: a video that loads when it is to be shown is shown and reported once', async () => {
  const { platform } = await open('kuaishou');
  platform.showRewardAds(() => {});
  await vi.advanceTimersByTimeAsync(12_000);
  const steps = device.backend.reports.filter(event => event.d_type === 'ad_ac').map(event => event.act);
  expect(steps).toEqual(['ad_request', 'ad_click', 'ad_fill', 'ad_impression', 'ad_complete']);
});

test('iOS: in a web view the app takes messages in place of calls', async () => {
  const { calls, remove } = simHost('ios');
  const app = globalThis.callNative!;
  const takes = { postMessage: (text: string) => void app('', text) };
  remove();
  vi.stubGlobal('webkit', { messageHandlers: { ocFuncName: takes, adFuncName: takes } });
  leave = vi.unstubAllGlobals;
  const game = await new Device().launch();
  const answer = vi.fn();
  game.settings.runtime = 'ios';
  game.platform.init();
  game.platform.showRewardAds(answer);
  await vi.advanceTimersByTimeAsync(2000);
  game.platform.comment();
  game.report.reportTree('Level_Win', { lv: 3 });
  expect([answer.mock.calls, ...calls.flat()]).toEqual([
    [[0]],
    'sendEvent:-showRewardVideo&{}',
    'showRewardVideo',
    'comment',
    'sendEvent:-Level_Win&{"lv":3}',
  ]);
});

test('iOS: the app keeps the record, also when the game has lost its own', async () => {
  const old = await open('ios');
  await Promise.all([old.user.download(), vi.advanceTimersByTimeAsync(200)]);
  old.user.set('coin', 70);
  const [, record] = old.calls.findLast(([selector]) => selector === 'saveUserMsg:')!;
  leave();
  const { user } = await open('ios');
  const busy = vi.fn();
  globalThis.callNative = busy;
  const asked = user.download();
  await vi.advanceTimersByTimeAsync(2500);
  expect(busy).toHaveBeenCalledTimes(3);
  globalThis.iOSSendUserMsg!(String(record));
  await asked;
  expect(user.get('coin')).toBe(70);
});

test('iOS: of a new player the app keeps nothing, and says so once', async () => {
  const { user, engine } = await open('ios');
  const asked = vi.fn(() => globalThis.iOSSendUserMsg!());
  // nothing else would end asking for ever
  vi.spyOn(engine.machine, 'wait').mockImplementation(() => {
    if (asked.mock.calls.length > 1) throw new Error('the app was asked again');
    return Promise.resolve();
  });
  globalThis.callNative = (_, method) => method === 'getUserMsg' && asked();
  await user.download();
  expect([asked.mock.calls.length, user.get('coin')]).toEqual([1, 0]);
});

const broken = {
  throws() {
    throw new Error('not today');
  },
  'answers nothing'() {},
};
test.each(
  (Object.keys(hosts) as HostName[])
    .filter(name => 'api' in hosts[name])
    .flatMap(name => (['throws', 'answers nothing'] as const).map(how => [name, how] as const)),
)('%s: the game goes on where every call of the host %s', async (name, how) => {
  const { platform, scene, sound, report } = await open(name, { instead: broken[how] });
  const answers = { showRewardAds: vi.fn(), showInsert: vi.fn(), showBanner: vi.fn() };
  platform.showRewardAds(answers.showRewardAds);
  platform.showInsert(answers.showInsert);
  platform.showBanner({}, answers.showBanner);
  for (const operation of ['hideBanner', 'startRecordCap', 'stopRecordCap', 'vibrateShort', 'subscribe', 'subscribeFeed'] as const)
    platform[operation]();
  for (const operation of ['share', 'shareRecordCap'] as const) platform[operation](() => {});
  report.reportTree('Level_Win');
  await vi.advanceTimersByTimeAsync(12_000);
  expect([answers.showRewardAds.mock.calls.length, answers.showInsert.mock.calls.length]).toEqual([1, 1]);
  expect([scene.paused, sound.getMute()]).toEqual([false, false]);
});

test('h5: videos can be had although the check of the page took its time', async () => {
  const phone = new Device();
  phone.delay = 20;
  const { platform } = await open('h5', {}, phone);
  const answer = vi.fn();
  await vi.advanceTimersByTimeAsync(20_000);
  platform.showRewardAds(answer);
  await vi.advanceTimersByTimeAsync(2000);
  expect(answer.mock.calls).toEqual([[0]]);
});

test('AliPay: without rewarded videos the game starts all the same', async () => {
  const { platform } = await open('alipay', { without: ['createRewardedAd'] });
  const answer = vi.fn();
  platform.showRewardAds(answer);
  expect(answer.mock.calls).toEqual([[-2]]);
});

const withAccounts = (Object.keys(hosts) as HostName[]).filter(name => hostBuild(name).needs?.includes('dataRoot'));

test.each(withAccounts)('%s: the player is known, also offline later, and no log tells who it is', async name => {
  const launch = { query: { clickid: 'click-1', openid: 'not-mine' } };
  const first = await open(name, { launch });
  await first.user.download();
  const { openid } = globalThis;
  expect([openid, first.user.get('expt_test')]).toEqual([`player-of-code-${name}`, name === 'wechat' ? 1 : null]);
  first.user.set('coin', 5);
  await first.user.upload();
  expect([...device.backend.saves.keys()]).toEqual([`${openid}/user_data`]);
  leave();

  device.backend.health = 'refusing';
  await open(name, { launch }, device);
  expect(globalThis.openid).toBe(openid);
  expect(device.log.join()).not.toMatch(/code-|click-1|secret/);
});

test.each([
  ['wechat', 2, 2],
  ['qq', 3, 0],
  ['bytedance', 0, 0],
  ['kuaishou', 0, 0],
] as const)('%s: back from a share after %i seconds it answers %i', async (name, seconds, code) => {
  const { platform, settings, calls, engine } = await open(name);
  const answer = vi.fn();
  settings.shareList.push({ title: 'Come and cook', image: 'pot.png' });
  platform.share(vi.fn());
  platform.share(answer);
  expect(calls.at(-1)?.[1]).toMatchObject({ title: 'Come and cook', imageUrl: 'pot.png' });
  await vi.advanceTimersByTimeAsync(seconds * 1000 + 100);
  engine.events.emit(engine.AppEvent.Show);
  engine.events.emit(engine.AppEvent.Show);
  expect(answer.mock.calls).toEqual([[code]]);
});

test("Android: a video's end that is told twice is reported once", async () => {
  const { platform, calls } = await open('android', { outcome: () => 'silent' });
  for (let videos = 1; videos <= 2; videos++) {
    platform.showRewardAds(() => {});
    for (const word of ['rewardVideoEarned', 'rewardVideoEarned']) shell().iOSSendMsg(word);
    expect(calls.filter(call => call.includes('rewardad_end'))).toHaveLength(videos);
  }
});

test('ByteDance: in the feed nothing is reported before the player has come in', async () => {
  const { user, fire, engine, EventName, report, settings, PROJECT_CONFIG } = await open('bytedance', { launch: { scene: '023041' } });
  const back = vi.fn();
  settings.analyticsServer = 'https://collect/analytics';
  PROJECT_CONFIG.ZJTD.reportId = 'kitchen';
  report.reportTree('user_Login');
  const asked = (path: string) => device.backend.requests.filter(request => request.path === path).length;
  engine.events.on(EventName.GAME_REBACK, back);
  await vi.advanceTimersByTimeAsync(30_000);
  expect([user.getTempData('requestFeedSubscribe'), asked('common/time')]).toEqual([1, 0]);
  fire('onFeedStatusChange', { type: 'feedEnter' });
  await vi.advanceTimersByTimeAsync(1000);
  fire('onFeedStatusChange', { type: 'feedExit' });
  fire('onFeedStatusChange', { type: 'feedEnter' });
  await vi.advanceTimersByTimeAsync(1000);
  expect([user.getTempData('requestFeedSubscribe'), back.mock.calls.length, device.backend.reports.length]).toEqual([2, 2, 2]);
  expect(Number(device.backend.saves.get(`${globalThis.openid}/canGetRewardTime`)) % 1000).toBe(0);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(device.backend.analytics.flatMap(({ events }) => events.map(({ event }) => event))).toEqual(['app_show', 'user_Login', undefined]);
});

test('ByteDance: a launch that says nothing about itself is an ordinary one', async () => {
  const { platform } = await open('bytedance', { launch: { query: null } });
  expect([platform.has('showRewardAds'), globalThis.openid]).toEqual([true, 'player-of-code-bytedance']);
});

test('ByteDance: without the notice the first touch counts as coming in', async () => {
  const { tap, user } = await open('bytedance', { launch: { query: { feed_game_scene: '1' } } });
  tap();
  await vi.advanceTimersByTimeAsync(2000);
  expect([user.getTempData('requestFeedSubscribe'), device.backend.reports.map(report => report.d_type)]).toEqual([2, ['base', 'u']]);
});

test.each([
  ['bytedance', 6, [0, 0]],
  ['kuaishou', 6, [0, 0]],
  ['kuaishou', 3, [-1, -1]],
] as const)('%s: a recording of %i seconds can be shared or not: %j', async (name, seconds, codes) => {
  const { platform } = await open(name);
  const shared: number[] = [];
  const share = () => platform.shareRecordCap(code => shared.push(code));
  share();
  platform.startRecordCap();
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  platform.stopRecordCap();
  const status = platform.getShareStatus();
  await vi.advanceTimersByTimeAsync(200);
  share();
  await vi.advanceTimersByTimeAsync(200);
  expect([status, ...shared]).toEqual([codes[0], -2, codes[1]]);
});

test('Kuaishou: players from the sidebar get their gift, at the start and when they come back', async () => {
  const { user, fire, engine, EventName } = await open('kuaishou');
  const gift = vi.fn();
  engine.events.on(EventName.SIDEBAR_GIFT, gift);
  fire('onShow', { from: 'chat' });
  expect(user.getTempData('canGetGift')).toBeUndefined();
  fire('onShow', { from: 'sidebar_new' });
  expect([user.getTempData('canGetGift'), gift.mock.calls.length]).toEqual([true, 1]);
  leave();
  expect((await open('kuaishou', { launch: { from: 'sidebar_new' } })).user.getTempData('canGetGift')).toBe(true);
});

test('Huawei: the operators can switch to test adverts, and each native advert closes by itself', async () => {
  const { platform, bms, settings, calls, engine, scene } = await open('huawei');
  settings.testAdIds = { rewardId: 'test' };
  bms.changeKey('GM', 2);
  platform.showRewardAds(() => {});
  platform.showInsert();
  expect(calls.filter(([name]) => name.startsWith('create')).map(([, options]) => (options as { adUnitId: string }).adUnitId)).toEqual([
    'test',
    'insertId',
  ]);
  const containers = ['a', 'b'].map(name => {
    const container = new engine.Node(name);
    const close = new engine.Node('BtnClose');
    Object.assign(container, { width: 100, height: 100 });
    container.addChild(close);
    scene.root.addChild(container);
    return container;
  });
  for (const container of containers) platform.showNativeAds({ container });
  await vi.advanceTimersByTimeAsync(1000);
  const shown = () => containers.map(container => container.active);
  expect(shown()).toEqual([true, true]);
  scene.touches.begin(1, 0, 0);
  expect(shown()).toEqual([true, false]);
  platform.hideNativeAds();
  expect(shown()).toEqual([false, false]);
});

test('a banner lies at the middle of the lower edge and can be hidden for a while', async () => {
  const { platform, calls } = await open('wechat');
  const answer = vi.fn();
  platform.showBanner({ id: 'other' }, answer);
  await vi.advanceTimersByTimeAsync(500);
  platform.hideBanner(true);
  platform.showBanner({}, answer);
  await vi.advanceTimersByTimeAsync(500);
  expect(answer.mock.calls).toEqual([[0], [0]]);
  expect(calls.filter(([name]) => name === 'createBannerAd')).toMatchObject([
    ['createBannerAd', { adUnitId: 'other' }, { style: { left: 37.5, top: 587 } }],
  ]);
});

test('Xiaomi allows no interstitial soon after a video, and the game does not wait for one', async () => {
  const { platform, PLATFORM, calls } = await open('android');
  const answer = vi.fn();
  platform.ptn = PLATFORM.ANDROID_XIAOMI;
  platform.showRewardAds(() => {});
  await vi.advanceTimersByTimeAsync(10_000);
  platform.showInsert(answer);
  expect(answer.mock.calls).toEqual([[-1]]);
  await vi.advanceTimersByTimeAsync(30_000);
  platform.showInsert();
  expect(calls.map(([method]) => method)).toEqual(['showRewardVideo', 'showInterstitialAd']);
});

test('Kuaishou: the login service signs the player in, in releases that use it', async () => {
  const { engine, settings } = await open('kuaishou', { launch: { from: 'chat' } });
  const { brannicSDK } = await import('../../src/framework/brannicSdk.ts');
  const request = vi.spyOn(engine.machine, 'request').mockResolvedValue({ status: 200, text: '{"data":{"openid":"me"}}' });
  settings.loginService = { root: 'https://login/', appId: 'ks1', gameId: 'game', version: '2' };
  const signedIn = brannicSDK.loginByKS();
  await vi.advanceTimersByTimeAsync(200);
  await signedIn;
  const [{ headers, body }] = request.mock.calls[0];
  expect([globalThis.openid, headers, JSON.parse(body!)]).toMatchObject([
    'me',
    { bgid: 'game', 'c-version': '2' },
    { scene: 'chat', login_form: 'default', code: 'code-kuaishou', device: '', network: '' },
  ]);
  request.mockResolvedValue({ status: 400, text: '{"data":{"openid":"nobody"}}' });
  expect([await brannicSDK.postJson('https://login/', {}), globalThis.openid]).toEqual([null, 'me']);
});

test('WeChat: the login service signs the player in as soon as it answers', async () => {
  const { engine, settings } = await open('wechat', { launch: { scene: 1001, query: { from: 'friend' } } });
  const { brannicSDK } = await import('../../src/framework/brannicSdk.ts');
  const request = vi.spyOn(engine.machine, 'request').mockResolvedValue({ status: 200, text: '{"data":{"openid":"me"}}' });
  request.mockResolvedValueOnce({ status: 500, text: '' }).mockResolvedValueOnce({ status: 200, text: '{}' });
  settings.loginService.root = 'https://login/';
  void brannicSDK.login();
  await vi.advanceTimersByTimeAsync(10_000);
  expect([globalThis.openid, request.mock.calls.length]).toEqual(['me', 3]);
  expect(JSON.parse(request.mock.calls[2][0].body!)).toEqual({ scene: 1001, query: { from: 'friend' }, code: 'code-wechat' });
  request.mockClear().mockResolvedValue({ status: 500, text: '' });
  void brannicSDK.login();
  await vi.advanceTimersByTimeAsync(60_000);
  expect([globalThis.openid, request.mock.calls.length]).toEqual(['me', 3]);
});

test.each([
  ['an adult', '2024-03-05T03:00Z', { isAdult: true }, 0],
  ['a minor on a Tuesday evening', '2024-03-05T12:30Z', {}, -2],
  ['a minor on a Friday evening', '2024-03-08T12:30Z', {}, 0],
  ['a minor at nine', '2024-03-08T13:00Z', {}, -2],
  ['a minor on the evening of a holiday', '2024-05-01T12:30Z', {}, 0],
  ["a minor without the back-end's clock", '', {}, -2],
  ['somebody whom the host knows nothing about', '2024-03-05T03:00Z', null, 0],
  ['a login that the host refuses', '', 7021, -2],
  ['a login that fails', '', 7004, -1],
] as const)('Huawei, real names: %s, %s', async (_who, time, player, expected) => {
  const { platform, engine, settings } = await open('huawei');
  const entered = vi.fn();
  type Options = { success(result: object): void; fail(message: string, code: number): void };
  Object.assign(platform.getInstance() as object, {
    gameLoginWithReal: ({ success, fail }: Options) => (typeof player === 'number' ? fail('no', player) : success({})),
    getPlayerExtraInfo: ({ success, fail }: Options) => (player ? success(player as object) : fail('unknown', 1)),
  });
  settings.dateService = 'https://days/';
  engine.machine.request = async ({ url }) => {
    if (url.startsWith('https://days/')) return { status: 200, text: JSON.stringify({ data: url.endsWith('/2024-05-01') }) };
    return time ? { status: 200, text: JSON.stringify({ data: { time: Date.parse(time) / 1000 } }) } : { status: 500, text: '' };
  };
  platform.pt!.realNameLogin!().then(entered, entered);
  await vi.advanceTimersByTimeAsync(1000);
  expect(entered.mock.calls).toEqual([[expected]]);
  if (typeof player !== 'number') expect(device.stored.get('eventID')).toMatch(/^[A-Za-z1-9]{60}$/);
});
