/** Which level is played: chosen through the temporary values of the player record, then announced with `SHOW_LEVEL`. */
import { events, type Node } from '../engine/index.ts';
import { ConfigName, config, EventName, user } from '../framework/index.ts';
import { addCoins, isOpen, type MenuEntry, mainLine, payHeart, recordOrderWin, recordWin } from './economy.ts';

/** A theme: a series of levels beside the main line. */
export interface ActivityEntry {
  /** The theme of its plays, never 0. */
  id: number;
  name: string;
  picture: string;
  /** 1 new, 2 hot. */
  tag: number;
  /** 0: open to all. Otherwise a video opens it for good. */
  videounlock: number | string;
  /** Its levels lie in config/ under this name. */
  model: string;
}

/** A level of a theme. */
export interface ThemeEntry {
  id: number;
  name: string;
  /** 2: hints are a picture, otherwise texts. */
  tipsType: number;
  /** Seconds. */
  time: number;
}

/** The level to be played, whichever list it comes from. */
export interface Choice {
  id: number;
  /** Place in the main line, or number of levels won in the theme. From 0. */
  order: number;
  /** 0: the main line. */
  theme: number;
  themeTitle: string;
  name: string;
  pic: string;
  time: number;
  tipsType: number;
  /** Blocks of hint pages. */
  hintBlocks: number;
}

/** The picture of a level, for a sprite. `pic` says in words what it shows. */
export const pictureOf = ({ pic }: { pic: string }): string => `menu/${pic.replace(/\W+/g, '-')}`;

const themeLevels = (): Promise<ThemeEntry[]> => config.get<ThemeEntry[]>(`config/${user.getTempData('levelThemeName')}`);

/** What the temporary values name; nothing when there is no such level any more. */
export async function chosenLevel(): Promise<Choice | null> {
  const id = user.getTempData('levelID') ?? 0;
  const order = user.getTempData('levelOrder') ?? 0;
  const theme = user.getTempData('levelTheme') ?? 0;
  const common = { id, order, theme, themeTitle: '', tipsType: 0, hintBlocks: 0 };
  if (theme) {
    const [levels, themes] = await Promise.all([themeLevels(), config.get<ActivityEntry[]>(ConfigName.ACTIVITY)]);
    const entry = levels.find(level => level.id === id);
    const pic = themes.find(one => one.id === theme)?.picture ?? '';
    return entry ? { ...common, ...entry, pic, themeTitle: user.getTempData('levelThemeName2') ?? '' } : null;
  }
  const entry = (await mainLine()).find(level => level.devid === id);
  if (!entry) return null;
  const { name, time, pic } = entry;
  return { ...common, name, time, pic, hintBlocks: blocksOf(entry) };
}

function blocksOf({ tipsPages }: MenuEntry): number {
  try {
    return (JSON.parse(tipsPages) as unknown[]).length;
  } catch {
    return 0;
  }
}

export function chooseMainLevel(devid: number, order: number): void {
  user.setTempData('levelID', devid);
  user.setTempData('levelOrder', order);
  user.setTempData('levelTheme', 0);
}

/** Shows a level of the main line, announced on a card or at once. Nobody is charged here. */
export function showMainLevel(devid: number, order: number, isAnnounced = false): void {
  chooseMainLevel(devid, order);
  events.emit(EventName.SHOW_LEVEL, isAnnounced);
}

let isPaying = false;

/**
 * Lets a play on the main line begin for a heart. A second tap meanwhile doesn't pay again. `display` is the heart display of the
 * screen that asks.
 */
export async function payAndPlay(begin: () => unknown, display?: Node): Promise<void> {
  if (isPaying) return;
  isPaying = true;
  try {
    if (await payHeart(display)) await begin();
  } finally {
    isPaying = false;
  }
}

/** What comes after the level at that place of the main line, or while that one is locked, the first one still to win. Nothing after the last. */
export async function levelAfter(order: number): Promise<{ devid: number; order: number } | null> {
  const line = await mainLine();
  const next = order + 1;
  if (next >= line.length) return null;
  const reached = isOpen(next, line[next].devid) ? next : user.get('levels');
  return { devid: line[reached].devid, order: reached };
}

/** Counts a won level with its prize, and answers the id of the one that comes next. In a theme that one is chosen at once. */
export async function advance({ id, order, theme }: Choice, prize: number): Promise<number | undefined> {
  const line = await mainLine();
  const levels = theme ? await themeLevels() : [];
  const next = user.together(() => {
    recordOrderWin(id);
    addCoins(prize);
    if (theme) return advanceTheme(theme, levels);
    recordWin(line, id);
  });
  return next ?? (await levelAfter(order))?.devid;
}

/** Themes begin anew after their last level. */
function advanceTheme(id: number, levels: ThemeEntry[]): number {
  const themes = user.get('activity');
  const theme = themes.find(one => one.id === id) ?? { id, i: 0 };
  theme.i++;
  user.set('activity', themes.includes(theme) ? themes : [...themes, theme]);
  const next = levels[theme.i % levels.length].id;
  user.setTempData('levelOrder', theme.i);
  user.setTempData('levelID', next);
  return next;
}
