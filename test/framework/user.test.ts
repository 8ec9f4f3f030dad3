import { afterEach, expect, test, vi } from 'vitest';
import { compress, decompress } from '../../src/framework/Compress.ts';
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
    ['setting', '{"music":1}'],
    ['star', '-1'],
    ['guide', '2.5'],
  ]) {
    device.stored.set('user_' + field, text);
  }
  const next = (await device.launch()).user;
  expect([next.get('coin'), next.get('levelsPass'), next.get('uuid')]).toEqual([70, [5], 'me']);
  expect([next.get('heart'), next.get('levels'), next.get('orders'), next.get('star'), next.get('guide')]).toEqual([5, 0, [], 0, 0]);
  expect(next.get('setting')).toEqual({ music: 1, sound: 1, vibrate: 0 });
  next.reset();
  next.get('levelsPass').push(7);
  const last = (await device.launch()).user;
  expect([next.get('coin'), next.defaultData.levelsPass, last.get('updateTime'), last.get('uuid')]).toEqual([0, [], null, 'me']);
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
const packed = (record: object) => compress(JSON.stringify(Object.entries(record).map(([key, value]) => ({ [key]: value }))));

test.each([
  ['newer, as far: the device', { updateTime: 200, levels: 5, coin: 1 }, { updateTime: 100, levels: 5, coin: 2 }, { levels: 5, coin: 1 }],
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
])('the device is %s wins', async (_, local, cloud, kept) => {
  const device = new Device();
  for (const [key, value] of Object.entries(local)) device.stored.set('user_' + key, JSON.stringify(value));
  device.backend.saves.set('me/user_data', packed(cloud));
  const { user, platform, PLATFORM } = await device.launch();
  platform.ptn = PLATFORM.WECHAT_MINIGANE;
  const over = user.download();
  await vi.advanceTimersByTimeAsync(300);
  expect(device.backend.requests).toEqual([]);
  globalThis.openid = 'me';
  await vi.advanceTimersByTimeAsync(100);
  await over;
  expect({ levels: user.get('levels'), coin: user.get('coin') }).toEqual(kept);
});

test('what the game writes by itself makes an old record no newer', async () => {
  const device = new Device();
  for (const [key, value] of Object.entries({ updateTime: 100, levels: 5, coin: 100, heart: 1, heartRestore: 200 }))
    device.stored.set('user_' + key, JSON.stringify(value));
  // a launch without a network
  const offline = await device.launch();
  offline.restoreHearts();
  offline.user.quietly(() => offline.user.set('openNum', 7));
  device.backend.saves.set('me/user_data', packed({ updateTime: 150, levels: 5, coin: 2000 }));
  const { user, platform, PLATFORM } = await device.launch();
  platform.ptn = PLATFORM.WECHAT_MINIGANE;
  globalThis.openid = 'me';
  const over = user.download();
  // the player is faster than the network
  user.set('coin', 90);
  await over;
  expect([user.get('heart'), user.get('coin')]).toEqual([5, 2000]);
});

test('an old tab takes over what the player did in another one', async () => {
  const device = new Device(),
    old = (await device.launch()).user;
  old.set('coin', 100);
  await vi.advanceTimersByTimeAsync(2000);
  (await device.launch()).user.set('coin', 900);
  await vi.advanceTimersByTimeAsync(2000);
  old.set('evaluate', true);
  expect([old.get('coin'), device.stored.get('user_coin')]).toEqual([900, '900']);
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
  user.set('coin', 4);
  await user.upload();
  const copy = JSON.parse(decompress(device.backend.saves.get('me/user_data')!));
  expect(copy).toContainEqual({ coin: 4 });
  expect(copy.map((record: object) => Object.keys(record)[0])).not.toContain('uuid');
});
