import { afterEach, expect, test, vi } from 'vitest';
import { type SimOptions, simHost } from '../../tools/simulated/simHost.ts';
import { Device } from './device.ts';

let leave = () => {};
afterEach(() => {
  leave();
  vi.useRealTimers();
});

const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000);

/** A new run with a queue of its own. It ends the last one on the spot, as when the app is killed. */
async function launch(device: Device) {
  vi.clearAllTimers();
  const { platform, unixTime } = await device.launch();
  const { ReportQueue } = await import('../../src/framework/lurnTT/ReportQueue.ts');
  platform.init();
  globalThis.openid = 'me';
  return { queue: new ReportQueue(), unixTime };
}

test('a batch goes out with its tenth event, or ten seconds after its first', async () => {
  const device = new Device();
  const { queue, unixTime } = await launch(device);
  const batches = () => device.backend.requests.filter(r => r.path.includes('/report/')).map(r => JSON.parse(r.fields.m_data).length);
  for (let i = 0; i < 9; i++) queue.push({ t: unixTime() });
  await seconds(1);
  expect(batches()).toEqual([]);
  queue.push({ t: unixTime() });
  await seconds(0.5);
  expect(batches()).toEqual([10]);
  queue.push({ t: unixTime() });
  await seconds(10);
  expect(batches()).toEqual([10, 1]);
  expect(device.backend.requests.at(-1)?.fields).toMatchObject({ channel: 'tt_minigame', uuid: 'me', b_t: '1700000000' });
});

test('killed at any moment, and with a service that is gone for a day, every event arrives once', async () => {
  const device = new Device();
  let made = 0;
  for (const [health, length] of [
    ['well', 1.2],
    ['silent', 9],
    ['well', 0.3],
    ['refusing', 86_400],
    ['well', 4000],
  ] as const) {
    device.backend.health = health;
    const { queue, unixTime } = await launch(device);
    for (let t = 0; t < Math.min(length, 20); t += 0.7) {
      queue.push({ t: unixTime(), number: made++ });
      await seconds(0.7);
    }
    if (length > 20) await seconds(length - 20);
  }
  expect(device.backend.reports.map(event => event.number)).toEqual(Array.from({ length: made }, (_, i) => i));
});

test('events that the service refuses hold back no others', async () => {
  const device = new Device();
  const { queue, unixTime } = await launch(device);
  device.backend.refused = /rotten/;
  for (const act of ['rotten', 'fresh', 'fresh']) {
    queue.push({ t: unixTime(), act });
    await seconds(11);
  }
  expect([device.backend.reports, queue.events]).toMatchObject([[{ act: 'fresh' }, { act: 'fresh' }], []]);
  for (const health of ['refusing', 'well'] as const) {
    device.backend.health = health;
    queue.push({ t: unixTime() });
    await seconds(75);
  }
  queue.push({ t: unixTime() });
  await seconds(11);
  expect(device.backend.reports).toHaveLength(5);
});

/** A run of the game on ByteDance. */
async function run(device: Device, launch?: object, more?: SimOptions) {
  leave();
  vi.clearAllTimers();
  const host = simHost('bytedance', { launch, ...more });
  const game = await device.launch();
  leave = host.remove;
  game.PROJECT_CONFIG.ZJTD.rewardId = 'video';
  game.platform.init();
  return game;
}

test('a launch, a video and the time in the game are reported', async () => {
  const device = new Device();
  const query = { clickid: 'click', promotionid: 'p', adid: 'a', os: 'ios', lr_opi: 'somebody else', 'x&lr_opi=somebody&y': '' };
  const { platform, engine } = await run(device, { query });
  const acts = () => device.backend.reports.splice(0).map(event => event.act ?? event.d_type);
  await seconds(1);
  expect(device.backend.clicks).toMatchObject([{ lr_opi: globalThis.openid, clickid: 'click', os: 'ios' }]);
  expect([globalThis.ad_id, device.backend.reports[1].os, acts()]).toEqual(['p', 'ios', ['active', 'u']]);

  platform.showRewardAds(() => {});
  await seconds(6);
  engine.events.emit(engine.AppEvent.Hide);
  await seconds(600);
  expect(device.backend.reports.at(-1)).toMatchObject({ act: 'online', tab1: 7, clickid: 'click' });
  expect(acts()).toEqual(['ad_request', 'ad_request', 'ad_fill', 'ad_click', 'ad_impression', 'ad_complete', 'online']);

  engine.events.emit(engine.AppEvent.Show);
  await seconds(25);
  await run(device);
  await seconds(1);
  expect(device.backend.reports[0]).toMatchObject({ act: 'online', tab1: 20 });
  acts();
  vi.setSystemTime('2030-01-01');
  engine.events.emit(engine.AppEvent.Hide);
  await seconds(1);
  expect(acts()).toEqual([]);
});

test('a service that takes its time gets every event once, and the click that brought the player', async () => {
  const device = new Device();
  device.delay = 20;
  await run(device, { query: { clickid: 'paid' } });
  const { ttPostbackCtl } = await import('../../src/framework/ttPostbackCtl.ts');
  for (const act of ['wash', 'cut', 'cook']) {
    ttPostbackCtl.GetInstance()!.reportEvent(act, '');
    await seconds(120);
  }
  expect(device.backend.clicks).toMatchObject([{ clickid: 'paid', lr_opi: 'player-of-code-bytedance' }]);
  expect(device.backend.reports.map(event => event.act ?? event.d_type)).toEqual(['active', 'u', 'wash', 'cut', 'cook']);
  expect(device.backend.requests.filter(({ path, fields }) => path.includes('/report/') && !fields.b_t)).toEqual([]);
});

test('a login that never answers only delays the reports, and the click that brought the player', async () => {
  const device = new Device();
  await run(device, { query: { clickid: 'paid' } }, { without: ['login'] });
  await seconds(30);
  expect(device.backend.clicks).toEqual([]);
  await run(device);
  await seconds(1);
  expect(device.backend.clicks).toMatchObject([{ clickid: 'paid', lr_opi: globalThis.openid }]);
  expect(device.backend.reports.map(event => event.act ?? event.d_type)).toEqual(['active', 'u', 'online', 'active', 'u']);
});

test('an advert has brought the player also when he leaves before he is signed in', async () => {
  const device = new Device();
  device.backend.health = 'silent';
  await run(device, { query: { clickid: 'paid' } });
  await seconds(3);
  device.backend.health = 'well';
  await run(device);
  await seconds(1);
  expect(device.backend.clicks).toMatchObject([{ clickid: 'paid', lr_opi: globalThis.openid }]);
});

test('product analytics hear of every event once, also when the network is down until the app is closed', async () => {
  const device = new Device();
  const open = async () => {
    leave();
    vi.clearAllTimers();
    const host = simHost('wechat');
    const game = await device.launch();
    leave = host.remove;
    Object.assign(game.settings, host.build, { analyticsServer: 'https://collect/analytics' });
    Object.assign(game.PROJECT_CONFIG.WX, { reportId: 'kitchen', version: '1.2.3' });
    game.platform.init();
    await seconds(1);
    return game;
  };
  const { report, engine } = await open();
  report.reportTree('Level_Win', { lv: 3 });
  await seconds(10);
  device.backend.health = 'silent';
  report.reportTree('Level_Win', { lv: 4 });
  engine.events.emit(engine.AppEvent.Hide);
  await seconds(60);
  device.backend.health = 'well';
  await open();
  await seconds(10);

  const sent = device.backend.analytics.flatMap(({ events }) => events);
  expect(sent.map(({ event, fields }) => [event, (fields as { lv?: number }).lv])).toEqual([
    ['app_show', undefined],
    ['Level_Win', 3],
    [undefined, undefined],
    ['Level_Win', 4],
    ['app_hide', undefined],
    ['app_show', undefined],
  ]);
  expect(sent[1]).toMatchObject({ fields: { version: '1.2.3' }, player: expect.stringMatching(/^[0-9a-f]{8}-[0-9a-f]{4}-4/) });
  expect([new Set(sent.map(({ player }) => player)).size, device.backend.analytics[0].project]).toEqual([1, 'kitchen']);
});

test("the game's own events go the same way, and the log tells of them without their words", async () => {
  const device = new Device();
  const { engine } = await run(device);
  const { ttPostbackCtl } = await import('../../src/framework/ttPostbackCtl.ts');
  const reports = ttPostbackCtl.GetInstance()!;
  await seconds(1);
  reports.reportEvent('cook', '做菜');
  expect(reports.getReportQueue()).toMatchObject([{ d_type: 'base', act: 'cook', wds: '做菜', t: reports.getFirstReportClientTime() }]);
  expect(await reports.getFirstReportServerTime()).toBe(1_700_000_000);
  await seconds(21);
  expect([reports.getOnlineTime(), reports.getReportQueue()]).toEqual([20, []]);
  globalThis.Logger!.setLevel('warning');
  reports.reportEvent('eat', '吃饭');
  engine.events.emit(engine.AppEvent.Hide);
  await seconds(1);
  expect(device.backend.reports.map(event => event.act)).toEqual(expect.arrayContaining(['cook', 'eat']));
  expect(device.log.filter(line => line.includes('[reports#'))).toEqual([
    expect.stringMatching(/^2024-03-05 20:00:0\d \[INFO\]\[reports#1\]: 2 events sent$/),
    expect.stringMatching(/\[INFO\]\[reports#2\]: 1 events sent$/),
  ]);
});

test('a log prints what its level lets through, and numbers only that', async () => {
  const lines: string[] = [];
  for (const channel of ['log', 'warn', 'error'] as const) {
    vi.spyOn(console, channel).mockImplementation(line => void lines.push(`${channel} ${/\[(\w+)\]\[kitchen#\d+/.exec(line)?.[0]}`));
  }
  const { Logger } = await import('../../src/framework/lurnTT/Logger.ts');
  const logger = new Logger('none', 'kitchen');
  for (const level of ['none', 'info', 'warning', 'error', 'loud']) {
    logger.setLevel(level);
    for (const kind of ['info', 'warn', 'error', 'verbose'] as const) logger[kind]('pot');
  }
  const printed = ['log [INFO', 'warn [WARN', 'error [ERROR', 'error [VERBOSE'];
  expect(lines).toEqual([...printed, ...printed.slice(1), ...printed.slice(2)].map((line, i) => `${line}][kitchen#${i + 1}`));
});

test.each([
  ['yyyy-MM-dd hh:mm:ss S EE', '2024-03-05 12:04:07 8 周二'],
  ['yy/M/d H q', '24/3/5 0 1'],
  ['EEE', '星期二'],
])('a date as "%s" is %s', async (pattern, text) => {
  const { dateFormat } = await import('../../src/framework/lurnTT/dateFormat.ts');
  expect(dateFormat(new Date(2024, 2, 5, 0, 4, 7, 8), pattern)).toBe(text);
});

test.each([
  [
    'android',
    ['trackEvent', 'app/kitchen/AppActivity', '(Ljava/lang/String;Ljava/lang/String;)V', 'Level_Win'],
    { value: { lv: 3, os: 'Android' } },
  ],
  ['ios', ['trackWithName:andDictString:', 'Level_Win'], { lv: 3, app_name: 'little_kitchen' }],
] as const)('%s: the app gets the events of the game', async (name, call, fields) => {
  const host = simHost(name);
  const { platform, report, settings } = await new Device().launch();
  const mine = { lv: 3 };
  leave = host.remove;
  Object.assign(settings, host.build);
  platform.init();
  report.reportTree('Level_Win', mine);
  const sent = host.calls.at(-1)!;
  expect([sent.slice(0, -1), mine]).toEqual([call, { lv: 3 }]);
  expect(JSON.parse(String(sent.at(-1)))).toMatchObject(fields);
});

test.each(['android', 'ios', 'wechat'] as const)('%s: a report that fails costs the player nothing', async name => {
  const host = simHost(name);
  const { platform, report, settings, PROJECT_CONFIG } = await new Device().launch();
  const fail = () => {
    throw new Error('no way');
  };
  leave = host.remove;
  Object.assign(settings, host.build, { analyticsServer: 'https://collect/analytics' });
  PROJECT_CONFIG.WX.reportId = 'project';
  platform.init();
  globalThis.callNative = fail;
  globalThis.analytics = { setSuperProperties: fail, track: fail, userSet: fail };
  report.reportTree('Level_AddTime', { usetype: 'coins' });
  report.reportNativeUM('Level_AddTime');
});

test("plain texts go to the Android app only, mini games' own events nowhere, and neither text into the log", async () => {
  const host = simHost('android');
  const device = new Device();
  const { platform, report, settings, PLATFORM } = await device.launch();
  leave = host.remove;
  Object.assign(settings, host.build);
  platform.init();
  report._debug = true;
  report.reportMiniGameUM('cooked', { dish: 'secret soup' });
  report.reportNativeText('secret soup');
  platform.ptn = PLATFORM.IOS;
  report.reportNativeText('secret soup');
  expect(host.calls).toEqual([['trackText', 'app/kitchen/AppActivity', '(Ljava/lang/String;)V', 'secret soup']]);
  expect(device.log.join()).toMatch(/cooked(?!.*secret)/);
});
