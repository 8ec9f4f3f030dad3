import { afterEach, expect, test, vi } from 'vitest';
import type { Adapter, Analytics } from '../../src/framework/index.ts';
import { VideoOutcome } from '../../src/framework/platforms/Adapter.ts';
import { Device, settle } from './device.ts';

afterEach(() => vi.useRealTimers());

test('forms are sorted and signed, and any text arrives as it was typed', async () => {
  const device = new Device();
  const { rankHttp } = await device.launch();
  expect(rankHttp.formatPostData({ uuid: 'U', d_key: 'K', app_name: 'A', d_data: ['x', 'y'] })).toBe(
    'app_name=A&d_data=x,y&d_key=K&uuid=U',
  );
  expect([rankHttp.randomString(0).length, rankHttp.randomString(8).length]).toEqual([32, 8]);
  expect(await rankHttp.setScore('week', '小明 & co', 7)).toEqual({ list: [{ rank_name: 'week', key: '小明 & co', score: 7 }], total: 1 });
  await rankHttp.setUserKey('me', 'note', '50% 的+a=b&c\n😀' + '😀'[0]);
  expect(device.backend.saves.get('me/note')).toBe('50% 的+a=b&c\n😀\ufffd');
});

test('the signature is the agreed one', async () => {
  const { rankHttp, settings } = await new Device().launch();
  settings.signingSecret = 'S';
  const fields = { score: 1, rank_name: 'R', key: 'K', nonce: 'N', timestamp: 1700000000, app_name: 'A' };
  expect(rankHttp.getSign(fields)).toBe('d892302b7769d1e2c18bef8ddf1f1844');
});

test.each(['refusing', 'garbled', 'silent'] as const)('with a %s back-end the game starts on its defaults', async health => {
  const device = new Device();
  device.backend.health = health;
  const { bms, rankHttp, user } = await device.launch();
  const done = vi.fn();
  void bms.init('A', '1', done);
  await vi.advanceTimersByTimeAsync(5000);
  expect(done).toHaveBeenCalledOnce();
  expect([bms.getKey('FullScreenAdCD'), bms.checkKey('fullScreenAd'), bms.checkKey('Share'), user.getTempData('sort')]).toEqual([
    180,
    true,
    false,
    false,
  ]);
  const answers = Promise.all([rankHttp.setScore('week', 'me', 1), rankHttp.setUserKey('me', 'k', 'v')]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await answers).toEqual([{ list: [], total: 0 }, []]);
});

test('switches that come late hold from the next main screen on', async () => {
  const device = new Device();
  device.delay = 12;
  device.backend.switches = { hideLv: [3] };
  const { bms, user } = await device.launch();
  const done = vi.fn();
  // whoever counts by the list of levels asks whether it is known
  const known = () => [bms.getList('hideLv'), user.getTempData('sort')];
  void bms.init('A', '1', done);
  await vi.advanceTimersByTimeAsync(5000);
  expect(done).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(7000);
  const before = known();
  bms.takeLate();
  expect([before, known()]).toEqual([
    [[], false],
    [[3], true],
  ]);
});

test('fetched switches override the defaults, and readers get what they can use', async () => {
  const device = new Device();
  device.backend.switches = {
    Share: '1',
    hideLv: ['3', 4, 'x'],
    hideTheme: null,
    GM: 2,
    FullScreenAdCD: 'soon',
    NoEnergyAd: 'ip',
    Feedback: 'yes',
  };
  const { bms } = await device.launch();
  await bms.init('A', '1');
  await bms.init('A', '1');
  expect(device.backend.requests).toEqual([{ path: 'common/switch/get', fields: { app_name: 'A', version: '1' } }]);
  expect(['Share', 'GM', 'NoEnergyAd', 'Feedback', 'isShieldIP'].map(key => bms.checkKey(key))).toEqual([true, false, false, false, false]);
  expect([bms.getKey('GM'), bms.getKey('hideTheme'), bms.getList('hideTheme'), bms.getList('hideLv')]).toEqual([2, null, [], [3, 4]]);
  expect(bms.getNumber('FullScreenAdCD')).toBe(180);
  device.backend.isShielded = true;
  await bms.checkShieldIP('A');
  expect(bms.checkKey('NoEnergyAd')).toBe(true);
  bms.changeKey('Share', 0);
  expect(bms.checkKey('Share')).toBe(false);
});

test('the host is chosen once; what it cannot do is passed over', async () => {
  const { platform, adapters, PLATFORM, PROJECT_CONFIG, settings, VideoOutcome } = await new Device().launch();
  expect([platform.is(PLATFORM.DEV), platform.is(), platform.not()]).toEqual([false, false, true]);
  settings.runtime = 'xiaomi';
  platform.init(PLATFORM.ANDROID);
  platform.init(PLATFORM.H5_ZY);
  expect([platform.ptn, platform.getConfig(), platform.getInstance()]).toEqual([PLATFORM.XIAOMI_MINIGAME, PROJECT_CONFIG.XIAOMI, null]);
  platform.selectPlatform(PLATFORM.H5_ZY);
  expect(platform.ptn).toBe('H5_ZY');
  settings.runtime = null;
  adapters.WX = class {
    constructor() {
      throw new Error('not today');
    }
  };
  settings.runtime = 'wechat';
  platform.selectPlatform(null);
  expect([platform.ptn, platform.has('showRewardAds')]).toEqual([PLATFORM.WECHAT_MINIGANE, false]);
  settings.runtime = null;
  platform.selectPlatform(null);
  expect(platform.is(PLATFORM.WECHAT_MINIGANE, PLATFORM.DEV)).toBe(true);
  const answer = vi.fn();
  platform.showRewardAds(answer);
  platform.showBlockAds();
  expect([answer.mock.calls, platform.getShareStatus()]).toEqual([[[VideoOutcome.Watched]], -1]);

  const asked: unknown[] = [];
  platform.pt = { showBlockAds: place => void asked.push(place), showLargeFeed: (...args) => args } satisfies Adapter;
  platform.showBlockAds();
  expect([asked, platform.showLargeFeed()]).toEqual([[{ id: '', left: null, top: null }], ['', 0]]);
});

test('events wait for the analytics client and keep their order', async () => {
  const { report, platform, settings, PLATFORM, PROJECT_CONFIG } = await new Device().launch();
  const heard: unknown[] = [];
  const client: Analytics = {
    setSuperProperties: ({ ad_id }) => void heard.push(ad_id ?? 'plain'),
    track: (event, fields) => void heard.push([event, fields]),
    userSet: fields => void heard.push(fields),
  };
  PROJECT_CONFIG.ZJTD.reportId = 'project';
  settings.analyticsServer = 'https://analytics/';
  // in the feed there is no client until the player comes in
  Object.assign(globalThis, { tt: { getLaunchOptionsSync: () => ({ scene: '023041' }), onFeedStatusChange() {} } });
  platform.init();
  Reflect.deleteProperty(globalThis, 'tt');
  expect(platform.is(PLATFORM.ZJTD_MINIGAME)).toBe(true);
  const fields = { lv: 1 };
  report.reportTree('a', fields);
  fields.lv = 2;
  globalThis.analytics = client;
  globalThis.ad_id = 'abc';
  report.reportTree('b');
  expect(heard.splice(0)).toEqual(['plain', ['a', { lv: 1 }], ['b', undefined]]);
  globalThis.openid = 'me';
  globalThis.ad_id = '1234567890123456789';
  report.reportTree('c');
  report.reportTree('d');
  expect(heard).toEqual([
    globalThis.ad_id,
    ['c', undefined],
    { openid: 'me', ad_id: globalThis.ad_id },
    globalThis.ad_id,
    ['d', undefined],
  ]);
  Reflect.deleteProperty(globalThis, 'ad_id');
});

test('music and effects follow what the player has set', async () => {
  const { sound, engine } = await new Device().launch();
  const heard: string[] = [];
  engine.machine.files = { sound: async (name: string) => ({ name: name.split('/').at(-1), duration: 9 }) } as never;
  engine.machine.sound = new (class extends engine.SilentPlayer {
    override play(clip: object, { volume = 1 } = {}) {
      return heard.push(`${(clip as { name: string }).name} ${volume}`) - 1;
    }
    override stop(id: number) {
      heard[id] += ' stopped';
    }
  })();
  void sound.playBgm();
  void sound.playBgm('audio/kitchen');
  await settle();
  sound.setBgmMute(true);
  sound.setEffectMute(true);
  void sound.playSound('audio/pop');
  await settle();
  sound.setBgmMute(false);
  await settle();
  expect(heard).toEqual(['kitchen.mp3 1 stopped', 'pop.mp3 0', 'kitchen.mp3 1']);
});

test.each([
  ['is watched', ['shown', 'close'], 1, VideoOutcome.Watched],
  ['reports its end twice', ['shown', 'close', 'close'], 1, VideoOutcome.Watched],
  ['never loads', [], 10, VideoOutcome.Failed],
  ['loads and is never heard of again, while the player taps', ['shown', 'minute', 'tap'], 61, VideoOutcome.ClosedEarly],
])('a video that %s is answered once, and the game goes on', async (_, notices, seconds, outcome) => {
  const { AdRequests, sound, scene } = await new Device().launch();
  const video = new AdRequests({ pauses: true, mutes: 'shown', keepsFirst: true, delay: 0.2 });
  const answer = vi.fn();
  const isSignShown = () => scene.root.child('Waiting') !== null;
  expect([video.begin(answer), video.begin(answer), scene.paused, isSignShown()]).toEqual([true, false, true, true]);
  for (const notice of notices) {
    if (notice === 'shown') video.shown();
    expect(isSignShown()).toBe(false);
    if (notice === 'close') void video.end(VideoOutcome.Watched);
    if (notice === 'minute') await vi.advanceTimersByTimeAsync(60_000);
    if (notice === 'tap') scene.touches.begin(1, 0, 0);
    expect(sound.getMute()).toBe(notice !== 'close');
  }
  await vi.advanceTimersByTimeAsync(seconds * 1000 + 200);
  expect([answer.mock.calls, scene.paused, isSignShown(), sound.getMute()]).toEqual([[[outcome]], false, false, false]);
  sound.setMute(true);
  video.begin(answer);
  video.shown();
  void video.end(VideoOutcome.Failed);
  expect(sound.getMute()).toBe(true);
});

test('nobody can close what waits for the reward of a video', async () => {
  const { AdRequests, scene, engine } = await new Device().launch();
  const video = new AdRequests({ delay: 0.2 });
  const answer = vi.fn();
  const button = new engine.Node();
  const close = vi.fn();
  Object.assign(button, { width: 100, height: 100 });
  scene.root.addChild(button);
  button.on('touchend', close);
  const tap = () => {
    scene.touches.begin(1, 0, 0);
    scene.touches.end(1, 0, 0);
    return close.mock.calls.length;
  };
  video.begin(answer);
  await vi.advanceTimersByTimeAsync(9000);
  const loading = tap();
  video.shown();
  const shown = tap();
  void video.end(VideoOutcome.Watched);
  expect([loading, shown, tap(), answer.mock.calls.length]).toEqual([0, 0, 0, 0]);
  await vi.advanceTimersByTimeAsync(200);
  expect([answer.mock.calls.length, tap()]).toEqual([1, 1]);
});
