import { afterEach, expect, test, vi } from 'vitest';
import { compress, decompress } from '../../src/framework/Compress.ts';
import { type Key, readField } from '../../src/framework/record/fields.ts';
import { simHost } from '../../tools/simulated/simHost.ts';
import { Device, settle, toasts } from './device.ts';

afterEach(() => vi.useRealTimers());

test('the record outlives the app; what is unreadable falls back to its default alone', async () => {
  const device = new Device();
  const { user } = await device.launch();
  user.set('coin', 70);
  user.get('levelsPass').push(5);
  user.set('uuid', 'me');
  user.set('orders', [{ id: 1, devid: 2, state: 1 }]);
  for (const [field, text] of [
    ['heart', '"many"'],
    ['levels', '{'],
    ['orders', '[null]'],
    ['special', '{"purses":[null]}'],
    ['setting', '{"music":1}'],
    ['star', '-1'],
    ['guide', '2.5'],
    ['change', '{"coin":1,"updateTime":1}'],
  ]) {
    device.stored.set('user_' + field, text);
  }
  const next = (await device.launch()).user;
  expect([next.get('coin'), next.get('levelsPass'), next.get('uuid')]).toEqual([70, [5], 'me']);
  expect([next.get('heart'), next.get('levels'), next.get('orders'), next.get('star'), next.get('guide')]).toEqual([5, 0, [], 0, 0]);
  expect([next.get('setting'), next.get('special')]).toEqual([{ music: 1, sound: 1, vibrate: 0 }, {}]);
  next.reset();
  next.get('levelsPass').push(7);
  const last = (await device.launch()).user;
  expect([next.get('coin'), next.defaultData.levelsPass, last.get('updateTime'), last.get('uuid')]).toEqual([0, [], null, 'me']);
});

/** As version 1.0.0 stored it. Players have this, so it never changes. */
const stored = {
  heart: 4,
  heartRestore: 1709640000,
  infiniteHeart: -1,
  coin: 120,
  levels: 3,
  levelsPass: [32595],
  levelsExtra: [32002],
  levelsLine: [32295, 32296, 33352],
  orders: [{ id: 1, devid: 32295, state: 1 }],
  activity: [{ id: 1, i: 9 }],
  setting: { music: false, sound: 1, vibrate: 0 },
  special: { heart: true, purses: [{ device: 'a', earned: 620, spent: 500, hearts: 2 }] },
  evaluate: true,
  updateTime: 1709640000,
  loginTime: 1709640000,
  loginDate: '2024-03-05',
  isFirst: false,
  openNum: 7,
  uuid: 'me',
  expt_test: 1,
  paidPlays: 1,
  isUnsaved: true,
  device: 'a',
};

test('what earlier versions have stored is read for ever', () => {
  const read = Object.entries(stored).map(([key, value]) => [key, readField(key as Key, value)]);
  expect(Object.fromEntries(read)).toEqual(stored);
});

test('with full or forbidden storage play goes on, and the player is told once', async () => {
  const device = new Device();
  const { user, scene } = await device.launch();
  device.storageError = new Error('full');
  user.set('coin', 10);
  expect(toasts(scene)).toHaveLength(1);
  scene.root.children.at(-1)!.destroy();
  user.set('coin', user.get('coin') + 5);
  expect([user.get('coin'), toasts(scene)]).toEqual([15, []]);
});

/** What the cloud holds of a player, as the game itself packs it. */
const packed = (record: object) =>
  compress(JSON.stringify(Object.entries({ special: {}, ...record }).map(([key, value]) => ({ [key]: value }))));

/** Puts a record into the device's storage. */
const store = (device: Device, record: object) => {
  for (const [key, value] of Object.entries(record)) device.stored.set('user_' + key, JSON.stringify(value));
};

/** The game on a phone with a cloud, where the player is known. */
async function open(device: Device) {
  const game = await device.launch();
  game.platform.ptn = game.PLATFORM.WECHAT_MINIGANE;
  globalThis.openid = 'me';
  return game;
}

const purse = (device: string, earned: number, { spent = 0, hearts = 0 } = {}) => ({ device, earned, spent, hearts });

const won = { levelsPass: [120], levelsExtra: [130], activity: [{ id: 1, i: 9 }] };
test.each([
  [
    'newer, as far: the device',
    { updateTime: 200, levels: 5, coin: 1, special: { purses: [purse('mine', 0, { spent: 1 })] } },
    { updateTime: 100, levels: 5, coin: 2 },
    { levels: 5, coin: 1 },
  ],
  [
    'newer, but behind: the cloud',
    { updateTime: 200, levels: 3, coin: 1 },
    { updateTime: 100, levels: 5, coin: 2 },
    { levels: 5, coin: 2 },
  ],
  ['older: the cloud', { updateTime: 100, levels: 5, coin: 1 }, { updateTime: 200, levels: 6, coin: 2 }, { levels: 6, coin: 2 }],
  [
    'older, but further: the cloud without loss',
    { updateTime: 100, levels: 9, coin: 1 },
    { updateTime: 200, levels: 6, coin: 2 },
    { levels: 9, coin: 2 },
  ],
  ['new: the cloud', {}, { updateTime: 100, levels: 6, coin: 2 }, { levels: 6, coin: 2 }],
  ['new, with an odd copy: the device', {}, { levels: 6, coin: 2 }, { levels: 0, coin: 0 }],
  ['new, with a broken field: the rest of the cloud', {}, { updateTime: 100, levels: 6, coin: 'x' }, { levels: 6, coin: 0 }],
  [
    'older, with wins of its own: the cloud with these',
    { updateTime: 100, levels: 5, ...won },
    { updateTime: 200, levels: 5, levelsPass: [], levelsExtra: [], activity: [{ id: 1, i: 4 }] },
    { levels: 5, ...won },
  ],
  [
    'newer, but never met its copy: the device with all of the cloud',
    { updateTime: 200, loginTime: 190, isFirst: false, levels: 2, coin: 200, heart: 4, special: { purses: [purse('new', 200)] } },
    {
      updateTime: 100,
      loginTime: 10,
      isFirst: true,
      levels: 2,
      coin: 9000,
      heart: 1,
      special: { purses: [purse('old', 1000, { hearts: 50 })] },
      levelsExtra: [130],
      activity: [{ id: 1, i: 30 }],
    },
    { isFirst: false, levels: 2, coin: 9200, heart: 1, levelsExtra: [130], activity: [{ id: 1, i: 30 }] },
  ],
  [
    'older, and a version without purses has spent coins since: both',
    { updateTime: 100, coin: 5200, heart: 1, special: { purses: [purse('mine', 5200, { hearts: 5 })] } },
    { updateTime: 200, coin: 4200, heart: 3, special: { time: true, purses: [purse('mine', 5000)] } },
    { coin: 4400, heart: 4 },
  ],
  [
    'newer, and another one has gone on since they met: both',
    {
      updateTime: 300,
      coin: 1300,
      heart: 2,
      orders: [{ id: 1, devid: 101, state: 0 }],
      special: { limitedReward: false, purses: [purse('mine', 300)] },
      activity: [{ id: 1, i: 9 }],
    },
    {
      updateTime: 200,
      coin: 6200,
      heart: 9,
      orders: [{ id: 1, devid: 101, state: 1 }],
      special: { heart: true, limitedReward: true, purses: [purse('mine', 200), purse('other', 5000, { hearts: 5 })] },
      activity: [{ id: 1, i: 4 }],
    },
    {
      coin: 6300,
      heart: 7,
      orders: [{ id: 1, devid: 101, state: 1 }],
      special: { heart: true, limitedReward: true },
      activity: [{ id: 1, i: 9 }],
    },
  ],
  [
    'newer, and the copy has spent the same coins: both, without debts',
    { updateTime: 200, coin: 100, special: { purses: [purse('mine', 0, { spent: 800 })] } },
    { updateTime: 100, coin: 100, special: { purses: [purse('other', 0, { spent: 800 })] } },
    { coin: 0 },
  ],
  [
    'as new, but the copy has begun the next day, and paid its won order: the cloud',
    { updateTime: 100, loginDate: 'Tue Mar 05 2024', orders: [{ id: 1, devid: 101, state: 1 }] },
    { updateTime: 100, loginDate: 'Wed Mar 06 2024', orders: [{ id: 2, devid: 102, state: 0 }] },
    { loginDate: 'Wed Mar 06 2024', orders: [{ id: 2, devid: 102, state: 0 }] },
  ],
  [
    'older, with coins of a version without purses, and the copy began without them: both',
    { updateTime: 100, loginTime: 10, coin: 5000 },
    { updateTime: 200, loginTime: 190, coin: 100, special: { purses: [purse('other', 100)] } },
    { coin: 5100 },
  ],
  [
    'counting by another list: every level that was won',
    { updateTime: 100, levels: 2, levelsLine: [101, 102, 103, 104, 105] },
    { updateTime: 200, levels: 2, levelsPass: [105], levelsLine: [101, 103, 104, 105] },
    { levels: 3, levelsPass: [105] },
  ],
])('the device is %s wins', async (_, local, cloud, kept) => {
  const device = new Device();
  store(device, local);
  device.backend.saves.set('me/user_data', await packed(cloud));
  const { user, platform, PLATFORM } = await device.launch();
  platform.ptn = PLATFORM.WECHAT_MINIGANE;
  const over = user.download();
  await vi.advanceTimersByTimeAsync(300);
  expect(device.backend.requests).toEqual([]);
  globalThis.openid = 'me';
  await vi.advanceTimersByTimeAsync(100);
  await over;
  expect(Object.fromEntries(Object.keys(kept).map(key => [key, user.get(key as 'coin')]))).toMatchObject(kept);
});

test('what the game writes by itself makes an old record no newer', async () => {
  const device = new Device();
  store(device, { updateTime: 100, levels: 5, coin: 100, heart: 1, heartRestore: 200 });
  // a launch without a network
  const offline = await device.launch();
  offline.restoreHearts();
  offline.user.quietly(() => offline.user.set('openNum', 7));
  device.backend.saves.set('me/user_data', await packed({ updateTime: 150, levels: 5, coin: 2000 }));
  const { user } = await open(device);
  const over = user.download();
  // the player is faster than the network
  user.set('coin', 90);
  await over;
  expect([user.get('heart'), user.get('coin'), user.get('special').purses]).toEqual([5, 1990, [expect.objectContaining({ hearts: 0 })]]);
});

test('an old tab takes over what the player did in another one, each time', async () => {
  const device = new Device();
  const old = (await device.launch()).user;
  old.set('coin', 100);
  await vi.advanceTimersByTimeAsync(2000);
  const { user } = await device.launch();
  for (const coin of [900, 1200]) {
    user.set('coin', coin);
    await vi.advanceTimersByTimeAsync(2000);
    expect(old.get('coin')).toBe(coin);
  }
  old.set('evaluate', true);
  expect(device.stored.get('user_coin')).toBe('1200');
});

test('an app that ends while it stores what belongs together has done all of it or nothing', async () => {
  const purses = [];
  for (let writes = 0; writes < 8; writes++) {
    const device = new Device();
    store(device, { coin: 1000, heart: 0, updateTime: 100 });
    const { user } = await device.launch();
    const set = vi.spyOn(device.stored, 'set');
    set.mockImplementation((key, value) => {
      if (set.mock.calls.length > writes) throw new Error('the app has ended');
      return Map.prototype.set.call(device.stored, key, value);
    });
    user.together(() => {
      user.set('coin', 200);
      user.set('heart', 5);
    });
    set.mockRestore();
    const next = (await device.launch()).user;
    purses.push([next.get('coin'), next.get('heart')].join());
  }
  expect([...new Set(purses)]).toEqual(['1000,0', '200,5']);
});

test('what the storage has lost or refused is written again', async () => {
  const device = new Device();
  store(device, { levels: 5, updateTime: 100 });
  const { user } = await device.launch();
  await user.download();
  const next = async () => {
    await vi.advanceTimersByTimeAsync(1000);
    user.get('coin');
    const { user: later } = await device.launch();
    return [later.get('coin'), later.get('levels')];
  };
  device.storageError = new Error('busy');
  user.set('coin', 100);
  device.storageError = null;
  expect(await next()).toEqual([100, 5]);
  device.stored.clear();
  await vi.advanceTimersByTimeAsync(1000);
  user.set('coin', 200);
  expect(await next()).toEqual([200, 5]);
});

test.each([
  ['coin', 1],
  ['coin', 3],
  ['coin', 20],
  ['levels', 1],
])("storage that can't read %s %i times costs nothing of it", async (field, failures) => {
  const device = new Device();
  const get = vi.spyOn(device.stored, 'get');
  store(device, { coin: 5000, levels: 5, updateTime: 100 });
  get.mockImplementation(key => {
    if (key === 'user_' + field && failures-- > 0) throw new Error('busy');
    return Map.prototype.get.call(device.stored, key);
  });
  const { user, addCoins, recordWin } = await device.launch();
  const acts = [
    () => recordWin([101, 102, 103, 104, 105, 106, 107].map(devid => ({ devid })) as never, 106),
    () => user.set('evaluate', true),
    () => addCoins(100),
    ...Array(20).fill(() => user.get('coin')),
    () => user.set('evaluate', false),
  ];
  for (const act of acts) await act();
  get.mockRestore();
  const next = await device.launch();
  expect(next.user.get('coin')).toBe(5100);
  expect(next.clearedLevels()).toBe(6);
});

test('storage that can be read only later is taken as it is', async () => {
  const device = new Device();
  store(device, { coin: 2500, levels: 5, updateTime: 100 });
  const get = vi.spyOn(device.stored, 'get').mockImplementation(() => {
    throw new Error('busy');
  });
  const { user } = await device.launch();
  await user.download();
  get.mockRestore();
  await vi.advanceTimersByTimeAsync(1000);
  expect([user.get('coin'), user.get('levels')]).toEqual([2500, 5]);
});

test('later changes count as later, though the clock was ahead before', async () => {
  const { user } = await new Device().launch();
  const times = [];
  for (const day of ['2024-03-09', '2024-03-05', '2024-03-05']) {
    vi.setSystemTime(new Date(day));
    user.set('coin', user.get('coin') + 1);
    times.push(user.get('updateTime')!);
  }
  expect(times[0] < times[1] && times[1] < times[2]).toBe(true);
});

test('changes reach the cloud in few requests, and never before its copy has been read', async () => {
  const device = new Device();
  const { user, platform, PLATFORM } = await device.launch();
  platform.ptn = PLATFORM.KS_MINIGAME;
  globalThis.openid = 'me';
  device.backend.health = 'refusing';
  const failing = user.download();
  await vi.advanceTimersByTimeAsync(5000);
  await failing;
  expect(device.backend.requests.splice(0)).toHaveLength(5);
  device.backend.health = 'well';
  void user.upload();
  await settle();
  expect(device.backend.requests).toEqual([]);

  await user.download();
  device.backend.requests.length = 0;
  for (const coin of [1, 2, 3]) {
    user.set('coin', coin);
    void user.upload();
  }
  await vi.advanceTimersByTimeAsync(1000);
  expect(device.backend.requests).toHaveLength(2);
  vi.spyOn(device.backend, 'answer').mockReturnValueOnce({ status: 200, text: '{"status":500}' });
  user.set('coin', 4);
  await vi.advanceTimersByTimeAsync(1000);
  const copy = JSON.parse(await decompress(device.backend.saves.get('me/user_data')!));
  expect(copy).toContainEqual({ coin: 4 });
  expect(copy.map((record: object) => Object.keys(record)[0])).not.toContain('uuid');
});

test('a back-end that only fails to save is asked less and less often', async () => {
  const device = new Device();
  const { backend } = device;
  const { user } = await open(device);
  await user.download();
  const answer = backend.answer.bind(backend);
  const asked = vi.spyOn(backend, 'answer');
  asked.mockImplementation((method, url, body) => (url.endsWith('/save') ? { status: 500, text: '' } : answer(method, url, body)));
  user.set('coin', 1);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(asked.mock.calls.length).toBeLessThan(25);
});

test.each([
  ['needs 20 seconds for each answer', { delay: 20 }, 'well', 'well'],
  ['is away for a minute', {}, 'refusing', 'refusing'],
  ['never answers the first run, and not the next one for a minute', {}, 'silent', 'silent'],
] as const)('what was won before the game was closed is on the other phone: the back-end %s', async (_, slowness, first, next) => {
  const device = new Device();
  const { backend } = device;
  const other = new Device(undefined, backend);
  const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000);
  const host = simHost('wechat');
  const start = async (phone: Device) => {
    // the last run ends on the spot
    vi.clearAllTimers();
    const game = await phone.launch();
    Object.assign(game.settings, host.build);
    game.platform.init();
    void game.user.download();
    return game;
  };
  Object.assign(device, slowness);
  Object.assign(other, slowness);
  const old = await start(other);
  old.user.set('coin', 50);
  await seconds(200);

  backend.health = first;
  const game = await start(device);
  game.recordWin([{ devid: 101 }, { devid: 102 }] as never, 101);
  game.user.set('activity', [{ id: 1, i: 1 }]);
  game.addCoins(100);
  await seconds(1);
  backend.health = next;
  await start(device);
  await seconds(60);
  backend.health = 'well';
  await seconds(100);
  const { user } = await start(other);
  await seconds(60);
  expect([user.get('levels'), user.get('activity'), user.get('coin')]).toEqual([1, [{ id: 1, i: 1 }], 150]);
  host.remove();
});

test.each([
  ['silent', 5],
  ['refusing', 0],
] as const)('with a %s back-end the first screen comes after %i seconds', async (health, expected) => {
  const device = new Device();
  const host = simHost('wechat');
  const { settings } = await device.launch();
  const { game } = await import('../../src/game/Game.ts');
  const begun = Date.now();
  Object.assign(settings, host.build);
  device.backend.health = health;
  const started = game.start().then(() => Math.floor((Date.now() - begun) / 1000));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await started).toBe(expected);
  host.remove();
});

test('a won order pays once, also on a phone that slept while the next day began on another one', async () => {
  const device = new Device();
  const phone = new Device(undefined, device.backend);
  const host = simHost('wechat');
  const start = async (device: Device) => {
    const game = await device.launch();
    const order = { id: 1, devid: 101, coins: 50, hearts: 0 };
    game.config.get = async <T>(path: string) => (path === game.ConfigName.ORDER ? [order] : []) as T;
    Object.assign(game.settings, host.build);
    await Promise.all([(await import('../../src/game/Game.ts')).game.start(), vi.advanceTimersByTimeAsync(6000)]);
    return game;
  };
  const { user, engine } = await start(device);
  user.set('orders', [{ id: 1, devid: 101, state: 1 }]);
  await vi.advanceTimersByTimeAsync(86_400_000);
  const other = await start(phone);
  engine.events.emit(engine.AppEvent.Show);
  await vi.advanceTimersByTimeAsync(1000);
  expect([other.user.get('coin'), user.get('coin')]).toEqual([50, 50]);
  host.remove();
});

test('what was earned without a network and on another phone meanwhile adds up on both', async () => {
  const device = new Device();
  const other = new Device(undefined, device.backend);
  const first = await open(device);
  const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  await first.user.download();
  first.addCoins(2000);
  await pass(1);
  const second = await open(other);
  await second.user.download();
  const { machine, AppEvent } = first.engine;
  const { request } = machine;
  machine.request = () => Promise.reject(new Error('no network'));
  first.user.set('special', { time: true });
  first.addCoins(100);
  second.addCoins(10);
  await pass(60);
  machine.request = request;
  await pass(60);
  second.engine.events.emit(AppEvent.Show);
  await pass(1);
  expect([first.user.get('coin'), second.user.get('coin')]).toEqual([2110, 2110]);
});

test('a game that slept while another phone went on takes over what that has earned, and adds its own', async () => {
  const device = new Device();
  const { user, engine } = await open(device);
  user.set('coin', 1000);
  await user.download();
  await user.upload();
  const updateTime = Math.floor(Date.now() / 1000) + 1000;
  const purses = [...user.get('special').purses!, purse('other', 5000)];
  device.backend.saves.set('me/user_data', await packed({ updateTime, coin: 6000, special: { purses }, levels: 7 }));
  await vi.advanceTimersByTimeAsync(2_000_000);
  device.backend.requests.length = 0;
  engine.events.emit(engine.AppEvent.Show);
  user.set('coin', 1100);
  await vi.advanceTimersByTimeAsync(1000);
  expect(device.backend.requests.map(({ path }) => path)).toEqual(['common/game-data/get', 'common/game-data/save']);
  expect([user.get('coin'), user.get('levels')]).toEqual([6100, 7]);
});

test('two phones that began with the same storage count apart', async () => {
  const device = new Device();
  const copied = new Device(undefined, device.backend);
  const first = await open(device);
  const then = async (act: () => unknown) => {
    act();
    await vi.advanceTimersByTimeAsync(1000);
  };
  await then(() => first.addCoins(1000));
  await then(() => first.user.download());
  for (const [key, text] of device.stored) copied.stored.set(key, text);
  const second = await open(copied);
  await then(() => second.user.download());
  await then(() => second.addCoins(50));
  await then(() => first.engine.events.emit(first.engine.AppEvent.Show));
  await then(() => first.addCoins(100));
  await then(() => second.addCoins(30));
  await then(() => first.engine.events.emit(first.engine.AppEvent.Show));
  expect(first.user.get('coin')).toBe(1180);
});
