import { events, machine, type Node } from '../engine/index.ts';
import {
  bms,
  ConfigName,
  config,
  countBy,
  EventName,
  IS_OPEN_HEART,
  MAX_HEART,
  OPEN_SUBSCRIBE,
  type Order,
  PLATFORM,
  PopupName,
  platform,
  popup,
  RESTORE_HEART_COST,
  type ReportFields,
  report,
  settings,
  tips,
  unixTime,
  user,
  VideoOutcome,
} from '../framework/index.ts';

/** A level of the main line. */
export interface MenuEntry {
  devid: number;
  /** Seconds. */
  time: number;
  name: string;
  des: string;
  pic: string;
  /** Pages of each hint block, as a JSON list. */
  tipsPages: string;
}

/** What a level pays when the day's orders ask for it. */
export interface OrderEntry {
  id: number;
  devid: number;
  coins: number;
  hearts: number;
}

const MOST_ORDERS = 3;
/** How many levels are to be cleared before there are orders, and before the themes open. */
const OPENS_FROM = { orders: 10, themes: 20 };
type Extra = keyof typeof OPENS_FROM;

// Coins and hearts. Earned ones are stored at once; displays hear of them when the icons that fly to them have landed.

/** False when there are too few, and the player is told. */
export function spendCoins(price: number): boolean {
  const coins = user.get('coin');
  if (!(coins >= price)) {
    tips.show('金币不足!');
    return false;
  }
  user.set('coin', coins - price);
  events.emit(EventName.REFRESH_COIN);
  return true;
}

export function addCoins(count: number, landed?: Promise<void>): void {
  user.set('coin', user.get('coin') + count);
  announce(EventName.REFRESH_COIN, landed);
}

/** May go beyond the most that time restores. */
export function addHearts(count: number, landed?: Promise<void>): void {
  user.together(() => {
    const hearts = user.get('heart') + count;
    user.set('heart', hearts);
    if (hearts >= MAX_HEART) user.set('heartRestore', -1);
  });
  announce(EventName.REFESH_HEART, landed);
}

function announce(event: string, landed?: Promise<void>): void {
  if (landed) void landed.then(() => events.emit(event));
  else events.emit(event);
}

/** Grants the hearts that have fallen due. Answers the seconds to the next one, -1 when none is pending. */
export function restoreHearts(now = unixTime()): number {
  const hearts = user.get('heart');
  let due = user.get('heartRestore');
  // nobody without hearts can spend one, which alone starts the waiting
  if (due === -1 && hearts <= 0) due = now + RESTORE_HEART_COST;
  if (due === -1) return -1;
  // a clock that was set back mustn't cost days
  due = Math.min(due, now + RESTORE_HEART_COST);
  const granted = due > now ? 0 : 1 + Math.floor((now - due) / RESTORE_HEART_COST);
  const isFull = hearts + granted >= MAX_HEART;
  due = isFull ? -1 : due + granted * RESTORE_HEART_COST;
  user.quietly(() => {
    if (granted) user.set('heart', Math.max(hearts, Math.min(MAX_HEART, hearts + granted)));
    if (due !== user.get('heartRestore')) user.set('heartRestore', due);
  });
  return isFull ? -1 : due - now;
}

/**
 * Takes the heart that a level of the main line costs. Without one it offers hearts, and hides the heart display of the screen
 * below meanwhile. Answers whether the level may start.
 */
export async function payHeart(display?: Node): Promise<boolean> {
  if (!IS_OPEN_HEART) return true;
  restoreHearts();
  const hearts = user.get('heart');
  if (hearts <= 0) return (await buyHearts(display)) && payHeart(display);
  user.together(() => {
    user.set('heart', hearts - 1);
    if (hearts - 1 < MAX_HEART && user.get('heartRestore') === -1) user.set('heartRestore', unixTime() + RESTORE_HEART_COST);
    user.set('paidPlays', paidPlays() + 1);
  });
  events.emit(EventName.REFESH_HEART);
  return true;
}

const paidPlays = (): number => user.get('paidPlays') ?? 0;

/** The play that was paid last has begun. From now on its heart is spent, also when the game is closed. */
export function beginPaidPlay(): void {
  if (paidPlays()) user.set('paidPlays', paidPlays() - 1);
}

/** Gives back the hearts of plays that were paid and will never begin. */
export function returnHearts(count = paidPlays()): void {
  if (!paidPlays() || !count) return;
  user.quietly(() => {
    user.set('paidPlays', paidPlays() - count);
    addHearts(count);
  });
}

async function buyHearts(display?: Node): Promise<boolean> {
  if (display) display.active = false;
  const bought = await popup.ask(PopupName.GET_HEART);
  if (display) display.active = true;
  return bought;
}

// Adverts and shares.

/**
 * Plays a rewarded video and tells the player why there is none. True when the reward is earned, which may be after a failure was
 * told, and otherwise often no answer at all: don't lock buttons meanwhile. `lacking` is called when no video can be had.
 */
export async function watchVideo(scene: string, fields: ReportFields = {}, lacking = () => {}): Promise<boolean> {
  if (!platform.has('showRewardAds')) {
    lacking();
    return false;
  }
  await new Promise<void>(earned => {
    platform.showRewardAds(outcome => {
      if (outcome === VideoOutcome.Watched) earned();
      else if (outcome !== VideoOutcome.ClosedEarly) lacking();
      if (outcome === VideoOutcome.Failed || outcome === VideoOutcome.NoId) tips.show('暂无广告，敬请期待!');
      if (outcome === VideoOutcome.HostError) tips.show('暂无广告，稍后再试!');
    });
  });
  report.reportTree('reward_btn', { scene, ...fields });
  return true;
}

/** What was earned by a video too late to be used is worth the coins that it costs. */
export function payInCoins(price: number): void {
  addCoins(price);
  tips.show(`奖励已换成${price}金币`);
}

/**
 * Makes a button the free way to a reward: a video, or once in the player's life a share, where the host can share. Its children
 * "VideoIcon" and "ShareIcon" tell which. Call what it answers when the button is clicked.
 */
export function shareOrVideo(button: Node, flag: 'heart' | 'time'): (scene: string, fields?: ReportFields) => Promise<boolean> {
  const isOn = platform.is(PLATFORM.WECHAT_MINIGANE) ? user.get('expt_test') === 1 : bms.checkKey('Share');
  const show = (name: string, isShown: boolean) => Object.assign(button.child(name) ?? {}, { active: isShown });
  const offer = (isShare: boolean) => {
    show('ShareIcon', isShare);
    show('VideoIcon', !isShare);
    return isShare;
  };
  let isShare = offer(isOn && platform.has('share') && !user.get('special')[flag]);
  return async (scene, fields = {}) => {
    if (!isShare) return watchVideo(scene, fields);
    const outcome = await new Promise<number>(platform.share);
    // a share that doesn't count must not bar the way to the video
    isShare = offer(false);
    if (outcome !== 0 || user.get('special')[flag]) return false;
    user.set('special', { ...user.get('special'), [flag]: true });
    report.reportTree('share_btn', { scene, ...fields });
    return true;
  };
}

/** Cleared levels after which ByteDance's players are asked, once, whether they allow messages. */
const SUBSCRIBES_FROM = 10;

/** Call it in answer to a tap: the host shows the question only then. */
export function offerSubscription(): void {
  const special = user.get('special');
  if (!OPEN_SUBSCRIBE || !platform.is(PLATFORM.ZJTD_MINIGAME) || special.subscribe2 || clearedLevels() < SUBSCRIBES_FROM) return;
  user.set('special', { ...special, subscribe2: true });
  platform.subscribe();
}

/** Whether the level with this number, counted from 1, is one that adverts come with. */
function hasInterstitial(level: number): boolean {
  const first = bms.getNumber('startWinFullScreenAd');
  const every = bms.getNumber('spaceWinFullScreenAd');
  if (!bms.checkKey('fullScreenAd') || !first || !every) return false;
  return level === first || (level > first && level % every === 0);
}

/** Whether one may come now. */
export function isInterstitialDue(level: number): boolean {
  const passed = unixTime() - (user.getTempData('lastInsertTime') ?? 0);
  return hasInterstitial(level) && passed >= bms.getNumber('FullScreenAdCD');
}

/** To be called when a play begins: an advert that loads slowly has until its end. */
export function prepareInterstitial(level: number): void {
  if (platform.has('prepareInsert') && hasInterstitial(level)) platform.prepareInsert();
}

/** Shows an advert if one is due. The promise is kept when the game may go on. */
export async function showInterstitial(level: number): Promise<void> {
  if (!platform.has('showInsert') || !isInterstitialDue(level)) return;
  user.setTempData('lastInsertTime', unixTime());
  await new Promise<number>(resolve => platform.showInsert(resolve));
}

// Progress on the main line.

/** All levels but those that the operators hide. The player's progress is counted by the list that it answers. */
export async function mainLine(): Promise<MenuEntry[]> {
  const menu = await config.get<MenuEntry[]>(ConfigName.MENU);
  const hidden = bms.getList('hideLv');
  const line = menu.filter(level => !hidden.includes(level.devid));
  countLevels(line.map(level => level.devid));
  return line;
}

function countLevels(line: number[]): void {
  user.quietly(() => {
    const levelsLine = user.get('levelsLine');
    if (String(levelsLine) === String(line)) return;
    // an old record was counted without hidden levels, and nobody knows these yet
    if (!levelsLine.length && user.get('levels') && settings.gameRoot && !user.getTempData('sort')) return;
    const { levels, levelsPass, levelsExtra } = countBy(line, {
      levels: user.get('levels'),
      levelsPass: user.get('levelsPass'),
      levelsExtra: user.get('levelsExtra'),
      levelsLine,
    });
    user.set('levelsLine', line);
    user.set('levels', levels);
    user.set('levelsPass', levelsPass);
    user.set('levelsExtra', levelsExtra);
  });
}

/** Also those that the operators have hidden since. */
export const clearedLevels = (): number => user.get('levels') + user.get('levelsPass').length;

/** How many cleared levels open it. On a short main line half of it is enough. */
export const opensFrom = (extra: Extra, line: MenuEntry[]): number => Math.min(OPENS_FROM[extra], Math.ceil(line.length / 2));

/** What has opened once stays open, however many levels are added. */
export function hasOpened(extra: Extra, line: MenuEntry[]): boolean {
  const special = user.get('special');
  if (special[extra]) return true;
  if (clearedLevels() < opensFrom(extra, line)) return false;
  user.quietly(() => user.set('special', { ...special, [extra]: true }));
  return true;
}

/** `index` is the level's place on the main line. */
export const isOpen = (index: number, devid: number): boolean =>
  index <= user.get('levels') || user.get('levelsPass').includes(devid) || user.get('levelsExtra').includes(devid);

export const isCleared = (index: number, devid: number): boolean => index < user.get('levels') || user.get('levelsPass').includes(devid);

/** Counts a won level, each only once. */
export function recordWin(line: MenuEntry[], devid: number): void {
  const levelsLine = line.map(level => level.devid);
  if (!levelsLine.includes(devid)) return;
  user.together(() => {
    const { levels, levelsPass } = countBy(levelsLine, {
      levels: user.get('levels'),
      levelsPass: [...user.get('levelsPass'), devid],
      levelsExtra: [],
      levelsLine,
    });
    user.set('levels', levels);
    user.set('levelsPass', levelsPass);
  });
}

// The day's orders: levels to play again for a reward.

let drawing: Promise<void> | null = null;

/** New orders, once enough levels are cleared. What was won and not fetched is paid. */
export function drawOrders(): Promise<void> {
  drawing ??= Promise.all([mainLine(), config.get<OrderEntry[]>(ConfigName.ORDER)]).then(([line, pool]) => {
    drawing = null;
    user.quietly(() => replaceOrders(line, pool));
    void user.upload();
  });
  return drawing;
}

function replaceOrders(line: MenuEntry[], pool: OrderEntry[]): void {
  for (const { id } of user.get('orders')) claimOrder(id, pool);
  user.set('special', { ...user.get('special'), ordersDue: false });
  if (!hasOpened('orders', line)) return;
  const cleared = line.filter(({ devid }, i) => isCleared(i, devid)).map(({ devid }) => devid);
  const left = pool.filter(order => cleared.includes(order.devid));
  const drawn: OrderEntry[] = [];
  while (left.length && drawn.length < MOST_ORDERS) drawn.push(...left.splice(Math.floor(machine.random() * left.length), 1));
  user.set(
    'orders',
    drawn.map(({ id, devid }) => ({ id, devid, state: 0 })),
  );
}

/** Answers whether the level was one that the orders ask for. */
export const recordOrderWin = (devid: number): boolean => turnOrder(0, 1, order => order.devid === devid);

/** Pays the reward of a won order, once. Answers whether it did. */
export function claimOrder(id: number, pool: OrderEntry[], landed?: Promise<void>): boolean {
  return user.together(() => {
    if (!turnOrder(1, 2, order => order.id === id)) return false;
    const reward = pool.find(order => order.id === id);
    if (IS_OPEN_HEART && reward?.hearts) addHearts(reward.hearts, landed);
    if (reward?.coins) addCoins(reward.coins, landed);
    return true;
  });
}

function turnOrder(from: number, to: number, isIt: (order: Order) => boolean): boolean {
  const orders = user.get('orders');
  const order = orders.find(o => o.state === from && isIt(o));
  if (!order) return false;
  order.state = to;
  user.set('orders', orders);
  return true;
}
