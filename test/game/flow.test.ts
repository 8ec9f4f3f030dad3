import { expect, test, vi } from 'vitest';
import { launch, tapTwice } from './shell.ts';

const DAY = 86_400_000;
vi.spyOn(console, 'log').mockImplementation(() => {});

test('a new player goes straight to the first level; after a restart all is as it was left', async () => {
  const game = await launch();
  expect([game.seen(), game.purse()]).toEqual([
    ['Level', 'Ready'],
    [4, 0, 0],
  ]);
  await game.tap('BtnStart');
  game.level().gameRight();
  await game.wait(1.5);
  expect([game.seen(), game.purse()]).toEqual([
    ['Level', 'Success'],
    [4, 100, 1],
  ]);
  await game.tap('BtnNext');
  expect([game.seen(), game.purse()]).toEqual([
    ['Level', 'Ready'],
    [3, 100, 1],
  ]);
  await game.tap('BtnStart');
  game.level().gameError();
  await game.wait(0.5);
  expect(game.seen()).toEqual(['Level', 'Fail']);
  await game.tap('BtnRestart');
  expect([game.seen(), game.purse()]).toEqual([['Level'], [2, 100, 1]]);
  await game.tap('BtnSetting', 'BtnHome');
  expect(game.seen()).toEqual(['Main']);

  const later = await launch({ stored: game.stored });
  expect([later.seen(), later.purse()]).toEqual([['Main'], [2, 100, 1]]);
  await later.tap('BtnPlay');
  expect([later.seen(), later.purse(), later.user.getTempData('levelID')]).toEqual([['Level'], [1, 100, 1], 102]);
});

test('the clock stands while a popup is open, whatever becomes of it; bought time is added', async () => {
  const game = await launch();
  const { popup, engine } = game;
  const told: string[] = [];
  await game.tap('BtnStart');
  for (const event of ['qerm_pauseGame', 'qerm_resumeGame']) engine.events.on(event, () => told.push(event));
  await game.wait(4);
  await game.tap('BtnSetting');
  await game.wait(30);
  expect(game.clock()).toBe('00:16');
  // closed without an answer
  popup.hideAll();
  await game.wait(5);
  expect([game.clock(), told]).toEqual(['00:11', ['qerm_pauseGame', 'qerm_resumeGame']]);
  await game.tap('BtnTime', 'BtnUseVideo');
  expect(game.clock()).toBe('00:56');
});

test('while a level is played, the advert loads that comes after it', async () => {
  const game = await launch();
  const prepareInsert = vi.fn();
  game.platform.pt = { prepareInsert };
  game.bms.changeKey('startWinFullScreenAd', 1);
  await game.tap('BtnStart');
  expect(prepareInsert).toHaveBeenCalledOnce();
});

test('a minute more can be bought whenever the time is up; without it the play is lost', async () => {
  const game = await launch();
  game.user.set('coin', 500);
  await game.tap('BtnStart');
  await game.wait(20);
  expect([game.seen(), game.clock()]).toEqual([['Level', 'Revive'], '00:00']);
  await game.tap('BtnUseCoin');
  expect([game.seen(), game.clock(), game.purse()]).toEqual([['Level'], '01:00', [4, 0, 0]]);
  await game.wait(60);
  await game.tap('BtnClose');
  expect([game.seen(), game.purse()]).toEqual([
    ['Level', 'Fail'],
    [4, 0, 0],
  ]);
});

/** What happens on the last second of a play, and the popups that the player sees in turn. */
const endings: [string, string][] = [
  ['win, mistake', 'Success'],
  ['mistake, win', 'Fail'],
  ['win, win', 'Success'],
  ['last step, mistake, win', 'Success'],
  ['last step, time is up, win', 'Success'],
  ['last step, time is up, nothing for long', 'Success'],
  ['time is up, last step, win', 'Revive, Success'],
  ['time is up, mistake', 'Revive, Fail'],
  // their marks grow while the time runs out
  ['tick, time is up', 'Success'],
  ['cross, time is up', 'Fail'],
  ['cross that hangs, time is up, nothing for long', 'Fail'],
  ['passed on failure, win', 'Fail'],
  ['failure of the host, win', 'Fail'],
];
test.each(endings)('the first ending counts: %s > %s', async (happened, popups) => {
  const game = await launch({ levels: 2 });
  const emit = (event: string) => () => game.engine.events.emit(event);
  const seen = new Set<string>();
  await game.tap('BtnStart');
  await game.wait(19);
  const level = game.level()!;
  const turns: Record<string, () => unknown> = {
    'last step': emit('game_success1'),
    win: emit('levelWinEvent'),
    mistake: emit('levelErrorEvent'),
    'passed on failure': emit('levelFailRelay'),
    'failure of the host': emit('onRestartBtn'),
    tick: () => void level.playRight(),
    cross: () => void level.playError(),
    'cross that hangs': () => void level.playError(undefined, 1, () => new Promise(() => {})),
    'time is up': () => game.wait(1.2),
    'nothing for long': () => game.wait(31),
  };
  for (const turn of [...happened.split(', '), 'time is up', 'time is up']) {
    await turns[turn]();
    for (const popup of game.seen().slice(1)) seen.add(popup);
  }
  expect([...seen].join(', ')).toBe(popups);
  expect(game.purse()).toEqual(popups.endsWith('Success') ? [4, 100, 1] : [4, 0, 0]);
});

test('videos open locked levels, and the next one for a player without hearts', async () => {
  const game = await launch();
  await game.tap('BtnStart', 'BtnSetting', 'BtnHome');
  const cards = [...game.scene.root.all()].filter(node => node.name === 'Item' && node.isShown);
  cards[2].emit('click');
  game.user.set('heart', 1);
  game.user.set('levelsExtra', [106]);
  await game.wait(0.5);
  // a hasty second tap doesn't pay for the play
  await tapTwice(game, 'BtnUnlock');
  expect([game.seen(), game.purse()]).toEqual([
    ['Main', 'UnlockMenu'],
    [1, 0, 0],
  ]);
  await game.tap('UnlockMenu/Content/BtnPlay');
  expect([game.seen(), game.purse(), game.user.getTempData('levelID')]).toEqual([['Level'], [0, 0, 0], 103]);
  game.level().gameRight();
  await game.wait(1.5);
  expect([game.purse(), game.user.get('levelsPass'), game.user.get('levelsExtra')]).toEqual([[0, 100, 0], [103], [106, 103]]);
  // the fourth level is still locked, so the first one comes
  await game.tap('BtnNext');
  await game.tap('BtnStart');
  expect([game.seen(), game.purse(), game.user.getTempData('levelID')]).toEqual([['Level'], [0, 100, 0], 101]);
});

test('a level that loads ahead is silent and leaves the running one alone', async () => {
  const game = await launch();
  const hooks: string[] = [];
  await game.tap('BtnStart');
  const running = game.level();
  const parked = (await game.during(game.parking.preload(105))) as typeof running;
  parked.onLevelStart = parked.onLevelAssetsReady = () => hooks.push('seen');
  running.level_makingStep = 2;
  parked.level_makingStep = 7;
  await game.wait(5);
  expect([hooks, game.clock(), globalThis.level_makingStep, await parked.playClickSound()]).toEqual([[], '00:15', 2, -1]);
  game.user.setTempData('levelID', 105);
  game.engine.events.emit('showLevel');
  await game.wait(1);
  expect(hooks).toEqual(['seen', 'seen']);
});

test('while the next screen loads, a second tap pays nothing', async () => {
  const first = await launch();
  await first.tap('BtnStart');
  const game = await launch({ stored: first.stored });
  const { engine, scene } = game;
  const { x, y } = [...scene.root.all()].find(node => node.name === 'BtnPlay')!.worldPosition;
  engine.machine.files.image = () => new Promise(() => {});
  for (let taps = 0; taps < 3; taps++) {
    scene.touches.begin(0, x, y);
    await game.wait(0.1);
    scene.touches.end(0, x, y);
    await game.wait(0.1);
  }
  await game.wait(3);
  expect([game.seen(), game.purse()]).toEqual([['Level'], [3, 0, 0]]);
});

test('a level that cannot be loaded is asked for again; whoever leaves has lost nothing', async () => {
  const game = await launch();
  const { make } = game.parking;
  const breakNetwork = () => {
    game.parking.clear();
    game.parking.make = () => Promise.reject(new Error('offline'));
  };
  // a server that never answers keeps nobody here
  game.engine.machine.restart = () => new Promise(() => {});
  await game.tap('BtnStart', 'BtnSetting', 'BtnHome');
  breakNetwork();
  await game.tap('BtnPlay', 'BtnLeave');
  expect([game.seen(), game.purse()]).toEqual([['Main'], [4, 0, 0]]);
  breakNetwork();
  await game.tap('BtnPlay');
  game.parking.make = make;
  await game.wait(5);
  expect([game.clock(), game.purse()]).toEqual(['00:18', [3, 0, 0]]);
  await game.tap('BtnSetting', 'BtnHome');
  game.parking.clear();
  // it is there, but its pictures are not
  game.parking.make = async (...level) => Object.defineProperty(await make(...level), 'isReady', { get: () => false, set() {} });
  await game.tap('BtnPlay');
  await game.wait(8);
  await game.tap('BtnLeave');
  expect([game.seen(), game.purse()]).toEqual([['Main'], [3, 0, 0]]);
});

test('a level whose script stays lost until the page is loaded anew costs no heart', async () => {
  const game = await launch();
  await game.tap('BtnStart', 'BtnSetting', 'BtnHome');
  game.parking.clear();
  game.parking.make = () => Promise.reject(new Error('this browser keeps failures'));
  game.engine.machine.restart = async leaving => leaving!();
  await game.tap('BtnPlay');
  const before = game.purse();
  await game.tap('BtnRetry');
  expect([before, game.purse()]).toEqual([
    [3, 0, 0],
    [4, 0, 0],
  ]);
});

test.each([
  // whether the cards were there before, what is seen without a network, and what when it is back
  [true, ['Level', 'Revive'], ['Level', 'Revive']],
  [false, ['Level'], ['Level', 'Revive']],
])('whose time runs out without a network can go on all the same: %s', async (isPrepared, offline, online) => {
  const game = await launch();
  const { machine } = game.engine;
  const { files } = machine;
  const lose = () => {
    machine.files = { ...files, text: () => Promise.reject(new Error('offline')) };
  };
  if (!isPrepared) lose();
  await game.tap('BtnStart');
  lose();
  await game.wait(30);
  expect(game.seen()).toEqual(offline);
  machine.files = files;
  await game.wait(5);
  expect(game.seen()).toEqual(online);
});

test('the next level is announced though requests are no longer answered', async () => {
  const game = await launch({ stored: new Map([['user_isFirst', 'false']]) });
  const { machine } = game.engine;
  await game.tap('BtnPlay');
  game.level().gameRight();
  await game.wait(1.5);
  machine.files = { ...machine.files, text: () => new Promise(() => {}) };
  await game.tap('BtnNext');
  expect(game.seen()).toEqual(['Level', 'Ready']);
});

test('a heart is lost only for a play that has begun, and that can still be lost', async () => {
  const game = await launch();
  const { machine } = game.engine;
  await game.tap('BtnStart', 'BtnSetting', 'BtnHome');
  // left while it loads
  const { make } = game.parking;
  game.parking.clear();
  game.parking.make = async (scene, id) => {
    await machine.wait(3);
    return make(scene, id);
  };
  await game.tap('BtnPlay');
  expect(game.purse()[0]).toBe(3);
  await game.tap('BtnSetting', 'BtnRestart');
  await game.wait(1);
  expect(game.purse()[0]).toBe(3);
  await game.tap('BtnSetting', 'BtnHome');
  expect(game.purse()[0]).toBe(4);
  // won while the heart for a new beginning flies
  await game.tap('BtnPlay');
  await game.wait(4);
  await game.tap('BtnSetting');
  const { level, wait } = game;
  const won = level();
  void game.tap('BtnRestart');
  await wait(0.3);
  won.gameRight();
  await wait(3);
  expect([game.seen(), game.purse()]).toEqual([
    ['Level', 'Success'],
    [3, 100, 1],
  ]);
});

test.each([
  // hearts before, and at the next start
  ['on the card that announces the level comes back', ['BtnNext'], 3, 4],
  ['while it flies to a new beginning comes back', ['BtnNext', 'BtnStart', 'BtnSetting', 'BtnRestart'], 2, 3],
  ['when the play has begun is spent', ['BtnNext', 'BtnStart'], 3, 3],
])('the heart of a game that is closed %s', async (_, buttons, before, after) => {
  const game = await launch();
  await game.tap('BtnStart');
  game.level().gameRight();
  await game.wait(1.5);
  await game.tap(...buttons);
  expect([game.purse()[0], (await launch({ stored: game.stored })).purse()[0]]).toEqual([before, after]);
});

test('nothing is sold for a lost play, though its cross still grows', async () => {
  const game = await launch();
  await game.tap('BtnStart', 'BtnTime');
  expect(game.seen()).toEqual(['Level', 'GetTime']);
  void game.level().playError();
  await game.wait(0.1);
  await game.tap('BtnTime', 'BtnTips');
  expect(game.seen()).toEqual(['Level']);
});

test('a win is kept from the last step on', async () => {
  const game = await launch();
  await game.tap('BtnStart');
  game.engine.events.emit('game_success1');
  await game.wait(0.1);
  const later = await launch({ stored: new Map(game.stored) });
  expect(later.purse()).toEqual([4, 100, 1]);
});

test('testers win at once', async () => {
  const game = await launch();
  await game.tap('BtnStart');
  vi.stubGlobal('isDebug', true);
  await game.tap('BtnWin');
  vi.unstubAllGlobals();
  expect([game.seen(), game.purse()]).toEqual([
    ['Level', 'Success'],
    [4, 100, 1],
  ]);
});

test('art stays for a restart, and goes when the player leaves', async () => {
  const game = await launch();
  await game.tap('BtnStart');
  const first = vi.spyOn(game.level(), '_releaseAllCache');
  const image = vi.spyOn(game.engine.machine.files, 'image');
  await game.tap('BtnSetting', 'BtnRestart');
  // a heart flies first
  await game.wait(1);
  const second = vi.spyOn(game.level(), '_releaseAllCache');
  expect(image.mock.calls.filter(([address]) => address.includes('101'))).toEqual([]);
  await game.tap('BtnSetting', 'BtnHome');
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1]);
});

test('after a win only the art of the next level is left', async () => {
  const game = await launch();
  const art = () => [...globalThis.ZezuzLevelBaseCaches!.keys()].map(address => /\d+/.exec(address)?.[0]);
  const seen = [];
  for (let won = 0; won < 3; won++) {
    await game.tap('BtnStart');
    seen.push(art());
    game.level().gameRight();
    await game.wait(1.5);
    await game.tap('BtnNext');
  }
  expect(seen).toEqual([['101'], ['102'], ['103']]);
});

/** The first level of a theme is on the screen. */
async function launchTheme() {
  const game = await launch();
  await game.tap('BtnStart', 'BtnSetting', 'BtnHome');
  const { user, engine } = game;
  for (const [name, value] of Object.entries({
    levelID: 201,
    levelOrder: 0,
    levelTheme: 1,
    levelThemeName: 'place',
    levelThemeName2: '归位',
  }))
    user.setTempData(name as 'levelID', value as number);
  engine.events.emit('showLevel');
  await game.wait(0.5);
  return game;
}

test('a bought hint stays until the player has followed it', async () => {
  const game = await launchTheme();
  const { user, engine } = game;
  const panel = game.scene.root.find('Level/TipsPanel')!;
  game.level().func_getTips = () => '先放盐';
  user.set('coin', 500);
  await game.tap('BtnTips', 'BtnUseCoin');
  const isShownAfter = (tips: string) => {
    engine.events.emit('zc_tips_delete', { tips });
    return panel.active;
  };
  expect([user.get('coin'), isShownAfter('再放油'), isShownAfter('先放盐')]).toEqual([0, true, false]);
});

test('on the main line the text of a level follows the pages that were bought', async () => {
  const game = await launch();
  const panel = game.scene.root.find('Level/TipsPanel')!;
  game.user.set('coin', 500);
  await game.tap('BtnStart');
  const level = Object.assign(game.level(), { func_getTips: () => '1-先放盐', isTipDue: true });
  const isShownAfter = async (...buttons: string[]) => {
    for (const button of buttons) await game.tap(button);
    return panel.active;
  };
  expect(await isShownAfter('BtnTips', 'BtnClose')).toBe(false);
  // there is no salt yet
  level.isTipDue = false;
  expect(await isShownAfter('BtnTips', 'BtnUseCoin', 'BtnClose')).toBe(false);
  level.isTipDue = true;
  expect(await isShownAfter('BtnTips', 'BtnClose')).toBe(true);
});

test('a hint that is of no use when its video comes late is worth its price', async () => {
  const game = await launch();
  const { user, platform } = game;
  let answer: (code: number) => void = () => {};
  platform.pt = {
    showRewardAds: tell => {
      answer = tell;
    },
  };
  user.set('coin', 500);
  const lateAfter = async (...buttons: string[]) => {
    await game.tap('BtnUseVideo');
    answer(-1);
    await game.tap(...buttons);
  };
  await game.tap('BtnStart', 'BtnTips');
  await lateAfter('BtnUseCoin');
  answer(0);
  await game.wait(0.1);
  expect(user.get('coin')).toBe(500);
  await game.tap('BtnNext');
  await lateAfter('BtnClose');
  game.level().gameRight();
  await game.wait(1.5);
  answer(0);
  await game.wait(0.1);
  expect(user.get('coin')).toBe(500 + 100 + 500);
});

test('a level tints what lies around it', async () => {
  const game = await launchTheme();
  const { LevelUtil } = await import('../../src/levelscript/common/LevelUtil.ts');
  LevelUtil.setBackgroundColor(0x88ccff);
  expect(game.scene.root.find('Level/Back')?.color).toBe(0x88ccff);
});

test('levels of a theme go round, pay half and cost no hearts', async () => {
  const game = await launchTheme();
  const { user } = game;
  for (const id of [201, 202, 201]) {
    expect(user.getTempData('levelID')).toBe(id);
    game.level().gameRight();
    await game.wait(1.5);
    await game.tap('BtnNext', 'BtnStart');
  }
  game.level().gameError();
  await game.wait(0.5);
  await game.tap('BtnRestart', 'BtnSetting', 'BtnRestart');
  expect([game.purse(), user.get('activity')]).toEqual([[4, 150, 0], [{ id: 1, i: 3 }]]);
  game.parking.clear();
  game.parking.make = () => Promise.reject(new Error('offline'));
  game.engine.events.emit('showLevel');
  await game.tap('BtnLeave');
  expect(game.purse()[0]).toBe(4);
});

test('new days bring new orders, hearts come back meanwhile', async () => {
  const evening = await launch({ now: Date.UTC(2030, 0, 1, 15, 30) });
  await evening.tap('BtnStart');
  evening.user.set('levels', 11);
  evening.user.set('heart', 1);
  const night = await launch({ stored: evening.stored, now: Date.UTC(2030, 0, 1, 15, 50) });
  expect([night.user.get('orders').length, night.purse()[0]]).toEqual([0, 1]);
  const morning = await launch({ stored: evening.stored, now: Date.UTC(2030, 0, 1, 15, 30) + DAY });
  expect([morning.user.get('orders').length, morning.purse()[0]]).toEqual([3, 5]);
});

test('an order that was begun before midnight pays after it; a clock that is set back brings no new day, and no year without one', async () => {
  const game = await launch({ stored: new Map([['user_isFirst', 'false']]), now: Date.UTC(2030, 0, 1, 12) });
  const { user, engine } = game;
  const { now } = engine.machine;
  const setClock = async (days: number) => {
    engine.machine.now = () => now() + days * DAY;
    engine.events.emit('appShow');
    await game.wait(0.1);
  };
  user.set('levels', 11);
  user.set('orders', [{ id: 0, devid: 101, state: 0 }]);
  await game.tap('BtnPlay');
  await setClock(1);
  await game.wait(1);
  game.level().gameRight();
  await game.wait(1.5);
  expect(user.get('orders')).toEqual([{ id: 0, devid: 101, state: 1 }]);
  const coins = user.get('coin');
  await game.tap('BtnHome');
  expect([user.get('coin'), user.get('orders').map(order => order.state)]).toEqual([coins + 50, [0, 0, 0]]);
  user.set('special', { limitedReward: true });
  for (const days of [0, 1]) await setClock(days);
  expect(user.get('special').limitedReward).toBe(true);
  const areNew = [];
  for (const days of [366, 1, 2, 3, 4]) {
    user.set('special', { limitedReward: true });
    await setClock(days);
    areNew.push(!user.get('special').limitedReward);
  }
  expect(areNew).toEqual([true, false, false, true, true]);
});

test('a list of orders that is open at midnight shows those of the new day, which come even when the game is closed before', async () => {
  const stored = new Map([
    ['user_isFirst', 'false'],
    ['user_levels', '11'],
    ['user_orders', '[{"id":0,"devid":101,"state":2}]'],
    ['user_loginDate', '"Mon Dec 31 2029"'],
  ]);
  const offline = await launch({ stored, lost: 'order.json' });
  expect(offline.user.get('orders')).toHaveLength(1);
  const game = await launch({ stored });
  const shown = () =>
    [...game.scene.root.all()].filter(node => node.name === 'BtnPlay' && node.isShown && node.parent?.name === 'Item').length;
  expect(game.user.get('orders')).toHaveLength(3);
  await game.tap('BtnOrders');
  const before = shown();
  game.user.set('orders', game.user.get('orders').slice(1));
  game.engine.events.emit('refreshView');
  await game.wait(0.1);
  expect([before, shown()]).toEqual([3, 2]);
});

test('what has opened once stays open when an update brings more levels', async () => {
  const stored = new Map(Object.entries({ user_isFirst: 'false', user_levels: '3' }));
  const before = [...stored];
  const isLocked = ({ scene }: { scene: import('../../src/engine/index.ts').Scene }) =>
    ['OrdersLock', 'ActivitysLock'].map(name => [...scene.root.all()].find(node => node.name === name)!.active);
  expect(
    [await launch({ levels: 6, stored }), await launch({ levels: 60, stored }), await launch({ levels: 60, stored: new Map(before) })].map(
      isLocked,
    ),
  ).toEqual([
    [false, false],
    [false, false],
    [true, true],
  ]);
});

test('a hundred levels leave nothing behind', async () => {
  const game = await launch({ levels: 100 });
  const { engine, user } = game;
  await game.tap('BtnStart');
  const play = async (times: number) => {
    for (let i = 0; i < times; i++) {
      user.set('heart', 5);
      engine.events.emit(i % 3 ? 'showLevel' : 'showMain');
      await game.wait(0.1);
    }
    engine.events.emit('showLevel');
    await game.wait(6);
    return [
      [...game.scene.root.all()].length,
      (engine.clock as unknown as { runners: Set<unknown> }).runners.size,
      countListeners(engine.events),
    ];
  };
  const before = await play(6);
  expect(await play(100)).toEqual(before);
});

const countListeners = (emitter: object): number =>
  [...(emitter as unknown as { entries: Map<string, unknown[]> }).entries.values()].flat().length;
