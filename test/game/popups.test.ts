import { beforeAll, describe, expect, test, vi } from 'vitest';
import type { Adapter } from '../../src/framework/index.ts';
import { Backend } from '../../tools/simulated/Backend.ts';
import { launch, shown, tapTwice } from './shell.ts';

vi.spyOn(console, 'log').mockImplementation(() => {});

type Game = Awaited<ReturnType<typeof launch>>;

/** On the main screen, with three hearts and no play behind it. */
const returning = (more = {}) => launch({ stored: new Map(Object.entries({ user_isFirst: 'false', user_levels: '12', ...more })) });

const textOf = ({ scene, engine }: Game, popup: string, name: string): string =>
  shown(shown(scene.root, popup), name).need(engine.Label).text;

/** The record as the next launch finds it. */
async function reloaded({ stored }: Game) {
  vi.resetModules();
  const { machine } = await import('../../src/engine/index.ts');
  const { user } = await import('../../src/framework/index.ts');
  machine.storage = { getItem: key => stored.get(key) ?? null, setItem() {}, removeItem() {} };
  return { hearts: user.get('heart'), coins: user.get('coin') };
}

const play = { levelID: 101, levelOrder: 1, levelTheme: 0 };
const video = (code: number): Adapter => ({ showRewardAds: answer => answer(code) });

describe.each([
  // what it sells: hearts for coins, hearts for a video, and whether it closes with true
  { name: 'GetHeart', data: {}, coinButton: 'BtnCoinGet', videoButton: 'BtnVideoGet', price: 800, hearts: [5, 1], closes: true },
  { name: 'GetTime', data: play, coinButton: 'BtnUseCoin', videoButton: 'BtnUseVideo', price: 500, hearts: [0, 0], closes: true },
  {
    name: 'GetTips',
    data: { ...play, levelScene: 2 },
    coinButton: 'BtnUseCoin',
    videoButton: 'BtnUseVideo',
    price: 500,
    hearts: [0, 0],
    closes: false,
  },
  {
    name: 'GetActivityTips',
    data: { ...play, levelTheme: 1, levelTipsType: 1 },
    coinButton: 'BtnUseCoin',
    videoButton: 'BtnUseVideo',
    price: 500,
    hearts: [0, 0],
    closes: true,
  },
])('$name', ({ name, data, coinButton, videoButton, price, hearts, closes }) => {
  let game: Game;
  beforeAll(async () => {
    game = await returning();
  });

  test.each<[string, number, Adapter | null, boolean]>([
    ['coins enough', price + 100, null, true],
    ['just enough coins', price, null, true],
    ['a coin too few', price - 1, null, false],
    ['a watched video', 0, video(0), true],
    ['a video closed early', 0, video(1), false],
    ['a video that fails', 0, video(-1), false],
    ['a host without videos', 0, {}, false],
    ['a video that is never answered', 0, { showRewardAds: () => {} }, false],
  ])('for %s', async (_, coins, host, isSold) => {
    const { user, popup, platform } = game;
    const cb = vi.fn();
    user.set('heart', 3);
    user.set('coin', coins);
    user.setTempData('tips', []);
    if (host) platform.pt = host;
    void popup.show(name, { ...data, cb });
    await game.wait(0.6);
    await tapTwice(game, host ? videoButton : coinButton);
    await game.wait(1.5);
    expect(cb.mock.calls).toEqual(isSold && closes ? [[true]] : []);
    if (name === 'GetTips') expect(user.getTempData('tips')).toEqual(isSold ? [undefined, true] : []);
    expect(await reloaded(game)).toEqual({
      hearts: 3 + (isSold ? hearts[host ? 1 : 0] : 0),
      coins: isSold && !host ? coins - price : coins,
    });
    popup.hideAll();
  });
});

test('a tap that was meant for what lay there before buys nothing', async () => {
  const game = await returning({ user_coin: '500' });
  await game.popup.show('Revive', play);
  await game.wait(0.3);
  await tapTwice(game, 'BtnUseCoin');
  expect(game.user.get('coin')).toBe(500);
  await game.wait(0.1);
  await tapTwice(game, 'BtnUseCoin');
  expect(game.user.get('coin')).toBe(0);
});

test.each(['GetTime', 'Revive'])('%s: a video that comes when the player has given it up is not watched for nothing', async name => {
  const game = await returning({ user_coin: '70' });
  const { popup, platform, user } = game;
  let answer: (code: number) => void = () => {};
  platform.pt = {
    showRewardAds: tell => {
      answer = tell;
    },
  };
  void popup.show(name, play);
  await game.wait(0.6);
  await game.tap('BtnUseVideo');
  answer(-1);
  await game.tap('BtnClose');
  answer(0);
  await game.wait(0.1);
  expect([game.seen(), user.get('coin')]).toEqual([['Main'], 570]);
});

test('a won play can be shared once, where the host has recorded it', async () => {
  const game = await returning();
  const { popup, platform } = game;
  const shareRecordCap = vi.fn((answer: (code: number) => void) => answer(0));
  const offers = async () => {
    void popup.show('Success', { ...play, coins: 100 });
    await game.wait(0.6);
    return Boolean(shown(game.scene.root, 'BtnRecording'));
  };
  expect(await offers()).toBe(false);
  popup.hideAll();
  platform.pt = { shareRecordCap, getShareStatus: () => 0 };
  expect(await offers()).toBe(true);
  await game.tap('BtnRecording');
  expect([shareRecordCap.mock.calls.length, shown(game.scene.root, 'BtnRecording')]).toEqual([1, undefined]);
  await game.tap('BtnNext');
  expect(game.user.getTempData('levelID')).toBe(102);
});

test('one share in a life stands in for a video', async () => {
  const game = await returning({ user_heart: '1' });
  const { popup, platform, bms, user } = game;
  bms.changeKey('Share', 1);
  platform.pt = { share: answer => answer(0), showRewardAds: answer => answer(1) };
  for (const hearts of [2, 2]) {
    await popup.show('GetHeart');
    await game.tap('BtnVideoGet');
    await game.wait(1);
    expect(user.get('heart')).toBe(hearts);
    popup.hideAll();
  }
});

test('bought hearts count when they have flown to the display; meanwhile no button acts', async () => {
  const game = await returning({ user_heart: '2', user_coin: '1700' });
  const { popup, user } = game;
  await popup.show('GetHeart');
  await game.wait(0.6);
  await tapTwice(game, 'BtnCoinGet');
  expect([user.get('heart'), textOf(game, 'GetHeart', 'Total')]).toEqual([7, '2']);
  await game.wait(1);
  expect([user.get('coin'), textOf(game, 'GetHeart', 'Total'), popup.count]).toEqual([900, '7', 1]);
});

test('hints open on the scene of the player, are bought once, and are leafed through over all scenes', async () => {
  const game = await returning({ user_coin: '1000' });
  const { popup, user } = game;
  // pages 1_1 | 2_1 are the whole book of this level
  const open = async () => {
    await popup.show('GetTips', { ...play, levelScene: 2 });
    await game.wait(0.6);
  };
  const isOffered = () => game.scene.root.find('Node PopupContainer/GetTips/Content/DefaultContent')!.active;
  user.setTempData('tips', []);
  const image = vi.spyOn(game.engine.machine.files, 'image');
  await open();
  await game.tap('BtnUseCoin');
  expect([isOffered(), user.get('coin')]).toEqual([false, 500]);
  await game.tap('BtnNext');
  expect(isOffered()).toBe(true);
  await game.tap('BtnPrev');
  expect(image.mock.lastCall![0]).toContain('101_2_1');
  await game.wait(0.1);
  expect(game.scene.root.find('Node PopupContainer/GetTips/Content/PictureContent/Loading')!.active).toBe(false);
  await game.tap('BtnTips');
  expect(game.seen().at(-1)).toBe('GetHandTips');
  popup.hideAll();
  await open();
  expect([isOffered(), user.get('coin')]).toEqual([false, 500]);
});

test('a won order pays once, and its icons fly to the displays', async () => {
  const orders = [0, 1, 2].map(state => ({ id: state, devid: 101 + state, state }));
  const game = await returning({ user_heart: '2' });
  const { popup, user } = game;
  user.set('orders', orders);
  await popup.show('Orders');
  await game.wait(0.6);
  await tapTwice(game, 'BtnGet');
  await game.wait(1);
  expect([user.get('coin'), user.get('heart'), user.get('orders').map(order => order.state)]).toEqual([50, 3, [0, 2, 2]]);
  await game.tap('Item/BtnPlay');
  expect([game.seen().at(-1), textOf(game, 'UnlockMenu', 'Title')]).toEqual(['UnlockMenu', '第1关']);
});

test('a theme is unlocked once by a video and goes on where the player left it', async () => {
  const game = await returning();
  const { user, popup, config, platform } = game;
  const theme = { id: 3, name: '归位高手', picture: 'hot pot', tag: 2, videounlock: '1', model: 'place' };
  const get = config.get.bind(config);
  vi.spyOn(config, 'get').mockImplementation((async (path: string) => (path === 'config/activity' ? [theme] : get(path))) as never);
  platform.pt = video(1);
  await popup.show('Activitys');
  await game.wait(0.5);
  await game.tap('BtnGet');
  expect(user.get('activity')).toEqual([]);
  platform.pt = video(0);
  await tapTwice(game, 'BtnGet');
  await game.wait(0.5);
  expect([user.get('activity'), game.seen()[0], user.getTempData('levelID')]).toEqual([[{ id: 3, i: 0 }], 'Level', 201]);
  user.set('activity', [{ id: 3, i: 5 }]);
  await popup.show('Activitys');
  await game.wait(0.5);
  expect(textOf(game, 'Activitys', 'PlayText')).toBe('第6关');
  await game.tap('Item/BtnPlay');
  expect(user.getTempData('levelID')).toBe(202);
});

test('a theme whose list comes late starts nothing over another play', async () => {
  const game = await returning();
  const { text } = game.engine.machine.files;
  game.engine.machine.files.text = async address => {
    if (address.includes('place')) await game.engine.machine.wait(3);
    return text(address);
  };
  await game.popup.show('Activitys');
  await game.tap('Item/BtnPlay', 'Activitys/Content/Corner/BtnClose', 'BtnPlay');
  await game.wait(4);
  expect(game.user.getTempData('levelTheme')).toBe(0);
});

test('settings are kept; a restart costs one heart, however often it is tapped', async () => {
  const game = await returning({ user_heart: '5' });
  const { user, popup, engine, EventName } = game;
  const restarted = vi.fn();
  engine.events.on(EventName.GAME_RESTART, restarted);
  user.setTempData('levelID', 101);
  await popup.show('Setting', { ...play, isGame: true });
  await game.tap('BtnMusic', 'BtnVibrate', 'BtnSound', 'BtnSound');
  expect([user.get('setting'), globalThis.isBgmMute, globalThis.isEffectMute]).toEqual([
    { music: false, sound: true, vibrate: true },
    true,
    false,
  ]);
  await tapTwice(game, 'BtnRestart');
  await game.wait(1.5);
  expect([user.get('heart'), restarted.mock.calls.length]).toEqual([4, 1]);
});

test('the gift of a day is paid once, to players who come in through the sidebar', async () => {
  const game = await returning();
  const { user, popup, platform, PLATFORM } = game;
  let enter = (_: object) => {};
  const sdk = {
    onShow: (listener: typeof enter) => {
      enter = listener;
    },
    offShow: vi.fn(),
    getLaunchOptionsSync: () => ({ scene: '0' }),
    getSystemInfoSync: () => ({ appName: 'Douyin' }),
    checkScene: ({ fail }: { fail(): void }) => fail(),
  };
  platform.ptn = PLATFORM.ZJTD_MINIGAME;
  platform.pt = { getInstance: () => sdk };
  await popup.show('Gift');
  await game.tap('BtnGo');
  expect(user.get('coin')).toBe(0);
  enter({ scene: '101001' });
  await game.wait(0.3);
  await tapTwice(game, 'BtnGet');
  await game.wait(0.5);
  expect([user.get('coin'), popup.count, sdk.offShow.mock.calls.length]).toEqual([100, 0, 1]);
  await popup.show('Gift');
  await game.tap('BtnGet');
  expect(user.get('coin')).toBe(100);
});

test('stars: what is shown is what is sent, and good ones lead to the store', async () => {
  const game = await returning();
  const { user, popup, platform, report, scene } = game;
  const comment = vi.fn();
  const cb = vi.fn();
  const reported = vi.spyOn(report, 'reportTree');
  platform.pt = { comment };
  for (const [stars, isGood] of [
    [3, false],
    [4, true],
  ] as const) {
    await popup.show('Evaluate', { cb });
    await game.wait(0.5);
    const strip = shown(scene.root, 'BtnTouch');
    const place = strip.toWorld({ x: strip.width * (stars / 5 - 0.1), y: 0 });
    scene.touches.begin(1, place.x, place.y);
    scene.touches.end(1, place.x, place.y);
    expect(shown(scene.root, 'StarMask').width).toBeCloseTo((strip.width * stars) / 5);
    await game.tap('BtnConfirm');
    expect([reported.mock.lastCall, comment.mock.calls.length > 0]).toEqual([['Evaluate', { score: stars }], isGood]);
  }
  expect([user.get('evaluate'), cb.mock.calls.length]).toEqual([true, 2]);
});

test('trouble is reported once in ten minutes; flagged words are taken out before', async () => {
  const game = await returning();
  const { popup, platform, PLATFORM, report, settings, engine, scene } = game;
  const reported = vi.spyOn(report, 'reportTree');
  const backend = new Backend();
  platform.ptn = PLATFORM.ZJTD_MINIGAME;
  settings.gameRoot = 'https://game/';
  engine.machine.request = async ({ method, url, body = '' }) => backend.answer(method, url, body)!;
  const type = async (text: string, name = 'AdvEditBox') => {
    const box = shown(scene.root, name).need(engine.EditBox);
    box.edit();
    box.write(text);
    box.finish();
    await game.wait(0.1);
    return box.text;
  };
  await popup.show('FeedBack');
  await game.wait(0.5);
  expect(await type('好玩,脏话')).toBe('**');
  expect(await type('卡住了')).toBe('卡住了');
  expect(await type('脏话', 'ContactEditBox')).toBe('**');
  await type(' cook@example.com ', 'ContactEditBox');
  await game.tap('FeedBack/Content/CheckBox/3', 'FeedBack/Content/BtnSubmit');
  expect(reported.mock.lastCall).toEqual(['FeedBack', { feedbacktype: 'gamestuck', text: '卡住了' }]);
  await popup.show('FeedBack');
  await game.tap('FeedBack/Content/BtnSubmit');
  expect([reported.mock.calls.filter(([name]) => name === 'FeedBack').length, popup.count]).toEqual([1, 1]);
});

test('a wish for a cuisine needs no dish; nobody watches a video for one that reaches nobody', async () => {
  const game = await returning();
  const { platform, PLATFORM, scene, engine, report } = game;
  const reported = vi.spyOn(report, 'reportTree');
  const page = () => [...scene.root.all()].find(node => node.name === 'UrgeUpdate')!;
  expect(page().child('Form')!.active).toBe(false);
  platform.ptn = PLATFORM.ANDROID;
  platform.pt = video(0);
  engine.events.emit('showMain');
  await game.wait(0.5);
  const form = page().child('Form')!;
  const box = form.child('MenuEditBox')!.need(engine.EditBox);
  for (const [typed, dishname] of [
    ['', ''],
    ['糖醋排骨，还要一碗特别特别香的白米饭', '糖醋排骨，还要一碗特别特别香的'],
  ]) {
    box.write(typed);
    form.child('BtnSubmit')!.emit('click');
    await game.wait(0.1);
    expect([reported.mock.lastCall, box.text]).toEqual([['UrgeUpdate', { feedbacktype: 'asian', dishname }], '']);
  }
});

test("ByteDance's players are asked once whether they allow messages, wherever they go home from", async () => {
  vi.doMock('../../src/framework/Constant.ts', async original => ({ ...(await original<object>()), OPEN_SUBSCRIBE: true }));
  const game = await returning();
  const { platform, PLATFORM, popup } = game;
  const subscribe = vi.fn();
  vi.doUnmock('../../src/framework/Constant.ts');
  platform.ptn = PLATFORM.ZJTD_MINIGAME;
  platform.pt = { subscribe };
  const asked: number[] = [];
  for (const name of ['Success', 'Fail']) {
    await popup.show(name, { ...play, coins: 100 });
    await game.wait(0.6);
    await game.tap(`${name}/Content/BtnHome`);
    asked.push(subscribe.mock.calls.length);
  }
  expect(asked).toEqual([1, 1]);
});

test.each([
  ['watched', 0, ['Level', 'Ready']],
  ['closed early', 1, ['Main', 'Success']],
  ['not to be had', -1, ['Main', 'Success', 'GetHeart']],
] as const)('after a win without a heart the next level comes for a video: one that is %s', async (_, code, seen) => {
  const game = await returning({ user_heart: '0' });
  const { popup, platform, user, report } = game;
  const reported = vi.spyOn(report, 'reportTree');
  platform.pt = video(code);
  await popup.show('Success', { ...play, coins: 100 });
  await game.wait(0.6);
  await game.tap('BtnNext');
  expect([game.seen(), user.get('heart')]).toEqual([seen, 0]);
  expect(reported.mock.calls.some(([, fields]) => fields?.scene === 'playlevel')).toBe(code === 0);
});

test('a level that a video has opened loses its lock in the book, which stays where it was opened', async () => {
  const game = await launch({ levels: 30, stored: new Map([['user_isFirst', 'false']]) });
  const { engine, scene } = game;
  const book = () => [...scene.root.all()].find(node => node.name === 'Pages')!.need(engine.PageView);
  await game.tap('BtnAfter', 'BtnAfter');
  const card = () => book().pages[2].children.find(node => node.name === 'Item' && node.active)!;
  const isLocked = () => card().find('Lock')!.active;
  const before = isLocked();
  card().emit('click');
  await game.wait(0.5);
  await game.tap('BtnUnlock');
  expect([before, isLocked(), book().current]).toEqual([true, false, 2]);
});

test('a code in gestures opens the panel for testers, where the operators allow it', async () => {
  const game = await returning({ user_coin: '5' });
  const { settings, bms, user, scene, popup, watchVideo } = { ...game, ...(await import('../../src/game/economy.ts')) };
  const { listenForCodes } = await import('../../src/game/popups/Debug.ts');
  Object.assign(settings, { panelCode: [3, 0, 2], infoCode: [0, 0] });
  listenForCodes(scene);
  // on the sign, which is no button
  const { x: middle, y: top } = shown(scene.root, 'Sign').worldPosition;
  const draw = async (...ways: [x: number, y: number][]) => {
    for (const [x, y] of ways) {
      scene.touches.begin(1, middle, top);
      scene.touches.move(1, middle + x, top + y);
      scene.touches.end(1, middle + x, top + y);
    }
    await game.wait(0.5);
    return popup.count;
  };
  const tap: [number, number] = [0, 0];
  const left: [number, number] = [-250, -30];
  const down: [number, number] = [0, -300];
  bms.changeKey('GM', 0);
  expect(await draw(left, tap, down)).toBe(0);
  bms.changeKey('GM', 1);
  expect([await draw(left, left, tap, tap), await draw(left, tap, down)]).toEqual([0, 1]);
  await game.tap('BtnCoins', 'BtnNoAds');
  expect([user.get('coin'), await watchVideo('tips')]).toEqual([9005, true]);
  await game.tap('BtnClear');
  expect([user.get('coin'), user.get('heart'), user.get('levels')]).toEqual([0, 5, 0]);
});

test('a picture as a hint is bought once a play, however slowly it comes, and not at all when it cannot be shown', async () => {
  const game = await returning({ user_coin: '1000' });
  const { popup, user } = game;
  const { machine } = game.engine;
  const { text } = machine.files;
  machine.files.text = async address => {
    await machine.wait(0.2);
    return text(address);
  };
  const buy = async (levelID: number) => {
    await game.during(popup.show('GetActivityTips', { ...play, levelID, levelTheme: 1, levelTipsType: 2 }));
    await game.wait(0.5);
    const isOffered = () => game.scene.root.find('Node PopupContainer/GetActivityTips/Content/DefaultContent')!.active;
    if (isOffered()) await tapTwice(game, 'BtnUseCoin');
    await game.wait(0.5);
    const seen = [isOffered(), user.get('coin')];
    popup.hideAll();
    return seen;
  };
  expect([await buy(404), await buy(22521), await buy(22521)]).toEqual([
    [true, 1000],
    [false, 500],
    [false, 500],
  ]);
});
