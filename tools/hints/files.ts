/** The files of the hint popup: its pictures, its texts, and the list of levels with the number of its pages. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { playOf } from '../play/playFiles.ts';
import { hintPages } from './pages.ts';

const MENU = 'bundle/game/config/menu.json';
const TEXTS = 'bundle/game/config/tips.json';
const PICTURES = 'bundle/hints/texture/tips/';

const mainLine = (): { devid: number }[] => JSON.parse(readFileSync(join(import.meta.dirname, '../../src/game/config/menu.json'), 'utf8'));
const pagesOf = (level: number) => hintPages(playOf(level));

/** Answers nothing for any other address. */
export async function hintFile(path: string): Promise<Buffer | undefined> {
  const json = (list: unknown[]) => Buffer.from(JSON.stringify(list));
  if (path === MENU) return json(mainLine().map(level => ({ ...level, tipsPages: JSON.stringify(blockSizes(level.devid)) })));
  if (path === TEXTS)
    return json(mainLine().flatMap(({ devid }) => pagesOf(devid).map(({ key, text }) => ({ devid, pageKey: key, pageText: text }))));
  const [, level, key] = /^(\d+)_(\w+)\.png$/.exec(path.startsWith(PICTURES) ? path.slice(PICTURES.length) : '') ?? [];
  if (!level) return undefined;
  // brings a browser along, which hardly anybody needs
  const { hintPicture } = await import('./pictures.ts');
  return hintPicture(Number(level), key);
}

export const hintPaths = (): string[] => [
  TEXTS,
  ...mainLine().flatMap(({ devid }) => pagesOf(devid).map(({ key }) => `${PICTURES}${devid}_${key}.png`)),
];

function blockSizes(level: number): number[] {
  const sizes: number[] = [];
  for (const { key } of pagesOf(level)) {
    const block = parseInt(key, 10) - 1;
    sizes[block] = (sizes[block] ?? 0) + 1;
  }
  return sizes;
}
