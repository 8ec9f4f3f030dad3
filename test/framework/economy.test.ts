import { afterEach, expect, test, vi } from 'vitest';
import type { Adapter } from '../../src/framework/index.ts';
import { Device, settle, toasts } from './device.ts';

afterEach(() => vi.useRealTimers());

const line = Array.from({ length: 14 }, (_, i) => ({ devid: 100 + i, time: 120, name: '', des: '', pic: '', tipsPages: '[1]' }));

test.each([
  // hearts, next one due in so many seconds; then hearts, seconds left on the display
  ['a heart just fallen due', 2, -1, 3, 1799],
  ['due this very second', 2, 0, 3, 1800],
  ['three hours away', 1, -10_800, 5, -1],
  ['still waiting', 4, 100, 4, 100],
  ['bought more than time restores', 7, 600, 7, -1],
  ['the clock was set back by days', 2, 200_000, 2, 1800],
])('hearts come back: %s', async (_, heart, dueIn, hearts, left) => {
  const { user, restoreHearts, unixTime } = await new Device().launch();
  user.set('heart', heart);
  user.set('heartRestore', unixTime() + dueIn);
  expect(restoreHearts()).toBe(left);
  expect(restoreHearts()).toBe(left);
  expect(user.get('heart')).toBe(hearts);
  expect(user.get('heartRestore')).toBe(left < 0 ? -1 : unixTime() + left);
});

test('hearts come back while the app is closed, and across midnight', async () => {
  const device = new Device('2024-03-05T23:40:00');
  const evening = await device.launch();
  for (let i = 0; i < 5; i++) {
    expect(await evening.payHeart()).toBe(true);
    vi.setSystemTime(Date.now() + 60_000);
  }
  expect([evening.user.get('heart'), evening.restoreHearts()]).toEqual([0, 1500]);
  vi.setSystemTime(new Date('2024-03-06T00:50:00'));
  const morning = await device.launch();
  expect([morning.restoreHearts(), morning.user.get('heart')]).toEqual([1200, 2]);
});

test('without hearts the player is offered some, and pays for the level with one of them', async () => {
  const game = await new Device().launch();
  const { user, payHeart, popup } = game;
  const display = new game.engine.Node();
  user.set('heart', 0);
  const show = vi.spyOn(popup, 'show').mockImplementation(async (_, data) => {
    expect(display.active).toBe(false);
    game.addHearts(5);
    (data as { cb(bought: boolean): void }).cb(true);
    return true;
  });
  expect([await payHeart(display), user.get('heart'), display.active]).toEqual([true, 4, true]);
  user.set('heart', 0);
  show.mockResolvedValue(false);
  expect([await payHeart(display), user.get('heart')]).toEqual([false, 0]);
});

test.each([
  [800, true, 0],
  [799, false, 799],
  [0, false, 0],
])('with %i coins a price of 800 is paid: %s', async (coins, isPaid, left) => {
  const device = new Device();
  const game = await device.launch();
  game.addCoins(coins);
  expect(game.spendCoins(800)).toBe(isPaid);
  expect(toasts(game.scene)).toEqual(isPaid ? [] : ['金币不足!']);
  expect((await device.launch()).user.get('coin')).toBe(left);
});

/** A video that failed may still earn its reward, so whoever waits for it isn't told that it won't. */
const earnedNow = (reward: Promise<boolean>) => Promise.race([reward, settle().then(() => false)]);

test.each([
  [0, true, []],
  [1, false, []],
  [-1, false, ['暂无广告，敬请期待!']],
  [-2, false, []],
  [-3, false, ['暂无广告，敬请期待!']],
  [-4, false, ['暂无广告，稍后再试!']],
])('a video that ends with %i earns its reward: %s', async (code, isEarned, told) => {
  const { platform, watchVideo, scene } = await new Device().launch();
  expect(await watchVideo('addtime')).toBe(false);
  platform.pt = { showRewardAds: answer => answer(code) };
  expect(await earnedNow(watchVideo('addtime'))).toBe(isEarned);
  expect(toasts(scene)).toEqual(told);
});

test('a share counts once; after one that fails the video is offered again', async () => {
  const device = new Device();
  const codes = [2, 0];
  const host: Adapter = { share: answer => answer(codes.shift()!), showRewardAds: answer => answer(1) };
  const open = async () => {
    const { platform, bms, shareOrVideo, engine } = await device.launch();
    platform.pt = host;
    bms.changeKey('Share', 1);
    const button = new engine.Node();
    for (const name of ['VideoIcon', 'ShareIcon']) button.addChild(new engine.Node(name));
    return { take: shareOrVideo(button, 'heart'), isShare: () => button.child('ShareIcon')!.active && !button.child('VideoIcon')!.active };
  };
  const first = await open();
  expect([first.isShare(), await first.take('addenergy'), first.isShare(), await earnedNow(first.take('addenergy'))]).toEqual([
    true,
    false,
    false,
    false,
  ]);
  const second = await open();
  expect([second.isShare(), await second.take('addenergy')]).toEqual([true, true]);
  expect((await open()).isShare()).toBe(false);
});

test('a won level counts once, in whatever order levels are won', async () => {
  const { user, recordWin, clearedLevels, isOpen } = await new Device().launch();
  const win = (...ids: number[]) => {
    for (const id of ids) recordWin(line, id);
    return [user.get('levels'), user.get('levelsPass'), clearedLevels()];
  };
  expect(win(100, 100, 103, 102, 102, 99)).toEqual([1, [103, 102], 3]);
  expect([1, 2, 4].map(i => isOpen(i, line[i].devid))).toEqual([true, true, false]);
  expect(win(101)).toEqual([4, [], 4]);
  expect(win(...line.map(l => l.devid))).toEqual([14, [], 14]);
  // the operators hid the levels before one that was won ahead
  user.set('levels', 1);
  user.set('levelsPass', [103]);
  recordWin([line[0], ...line.slice(3)], 103);
  expect([user.get('levels'), user.get('levelsPass')]).toEqual([2, []]);
});

test('won levels stay won and open ones open, whichever levels are hidden or new', async () => {
  const { user, bms, config, mainLine, recordWin, isOpen } = await new Device().launch();
  let menu = line;
  vi.spyOn(config, 'get').mockImplementation(async () => menu as never);
  const see = async (...hidden: number[]) => {
    bms.changeKey('hideLv', hidden);
    const levels = await mainLine();
    const ids = levels.map(level => level.devid);
    return [
      ids.filter((id, i) => i < user.get('levels') || user.get('levelsPass').includes(id)),
      ids[user.get('levels')],
      ids.filter((id, i) => isOpen(i, id)).at(-1),
    ];
  };
  await see(101, 102);
  for (const id of [100, 103, 104, 105]) recordWin(await mainLine(), id);
  const won = [100, 103, 104, 105];
  expect(await see(101, 102)).toEqual([won, 106, 106]);
  expect(await see()).toEqual([won, 101, 106]);
  expect(await see(101, 102)).toEqual([won, 106, 106]);
  menu = [line[0], { ...line[0], devid: 200 }, ...line.slice(1)];
  expect(await see(101, 102)).toEqual([won, 200, 106]);
});

test('orders ask for cleared levels, pay once, and pay what was not fetched before new ones come', async () => {
  const game = await new Device().launch();
  const { user, bms, config, drawOrders, recordOrderWin, claimOrder } = game;
  const pool = line.map((level, id) => ({ id, devid: level.devid, coins: 50, hearts: 1 }));
  vi.spyOn(config, 'get').mockImplementation(async path => (path === game.ConfigName.MENU ? line : pool) as never);
  bms.changeKey('hideLv', [100, 101, 102, 103, 104, 105, 106, 107]);
  // six levels are left, and half of them is enough
  user.set('levels', 2);
  await drawOrders();
  expect(user.get('orders')).toEqual([]);
  user.set('levels', 4);
  user.set('levelsPass', [112]);
  await drawOrders();
  const asked = user.get('orders').map(order => order.devid);
  expect(new Set(asked).size).toBe(3);
  expect(asked.every(id => [108, 109, 110, 111, 112].includes(id))).toBe(true);

  const [first, second] = user.get('orders');
  expect([claimOrder(first.id, pool), recordOrderWin(first.devid), claimOrder(first.id, pool), claimOrder(first.id, pool)]).toEqual([
    false,
    true,
    true,
    false,
  ]);
  recordOrderWin(second.devid);
  expect([user.get('coin'), user.get('heart')]).toEqual([50, 6]);
  await drawOrders();
  expect([user.get('coin'), user.get('heart'), user.get('orders').every(order => order.state === 0)]).toEqual([100, 7, true]);
});

test('adverts between levels keep their distance, and the game waits for their end', async () => {
  const { user, bms, platform, unixTime, isInterstitialDue, prepareInterstitial, showInterstitial } = await new Device().launch();
  user.setTempData('lastInsertTime', unixTime() - 180);
  expect([1, 2, 3].map(isInterstitialDue)).toEqual([false, true, true]);
  bms.changeKey('spaceWinFullScreenAd', 3);
  expect([2, 3, 4, 6].map(isInterstitialDue)).toEqual([true, true, false, true]);
  bms.changeKey('spaceWinFullScreenAd', null);
  expect(isInterstitialDue(2)).toBe(true);
  bms.changeKey('fullScreenAd', 0);
  expect(isInterstitialDue(2)).toBe(false);
  bms.changeKey('fullScreenAd', 1);
  let close = (_: number) => {};
  let isOver = false;
  const prepareInsert = vi.fn();
  platform.pt = {
    prepareInsert,
    showInsert: answer => {
      close = answer!;
    },
  };
  for (const level of [1, 2]) prepareInterstitial(level);
  expect(prepareInsert).toHaveBeenCalledTimes(1);
  void showInterstitial(2).then(() => {
    isOver = true;
  });
  await settle();
  expect([isOver, isInterstitialDue(3)]).toEqual([false, false]);
  close(0);
  await settle();
  expect(isOver).toBe(true);
});
