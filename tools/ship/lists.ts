/** Lists of the game that follow from others: the main line with the pages of its hints, the texts on them, and the day's orders. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type HintPage, hintPages } from '../hints/pages.ts';
import { playOf } from '../play/playFiles.ts';

interface Entry {
  devid: number;
  time: number;
  pic: string;
}

/** Levels that last so long are worth a heart too, in seconds. */
const LONG = 300;

export const mainLine = (): Entry[] => JSON.parse(readFileSync(join(import.meta.dirname, '../../src/game/config/menu.json'), 'utf8'));

const lists: Record<string, () => unknown[]> = {
  menu: () => mainLine().map(level => ({ ...level, tipsPages: JSON.stringify(blockSizes(hintPages(playOf(level.devid)))) })),
  tips: () => mainLine().flatMap(({ devid }) => hintPages(playOf(devid)).map(({ key, text }) => ({ devid, pageKey: key, pageText: text }))),
  order: () => mainLine().map(({ devid, time }) => ({ id: devid, devid, coins: 50, hearts: time < LONG ? 0 : 1 })),
};
const made = new Map(Object.entries(lists).map(([name, make]) => [`bundle/game/config/${name}.json`, make]));

export const listPaths = (): string[] => [...made.keys()];

export async function listFile(path: string): Promise<Buffer | undefined> {
  const make = made.get(path);
  return make && Buffer.from(JSON.stringify(make()));
}

/** How many pages each scene has. */
function blockSizes(pages: HintPage[]): number[] {
  const sizes: number[] = [];
  for (const { key } of pages) {
    const block = parseInt(key, 10) - 1;
    sizes[block] = (sizes[block] ?? 0) + 1;
  }
  return sizes;
}
