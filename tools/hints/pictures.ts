/** Pictures of hint pages, drawn by the game's own renderer. A level is played anew only when it has changed. */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { kept } from '../../art/cache.ts';
import { openPages, type Pages } from '../browser.ts';
import { hintPages, playOf } from './pages.ts';

const scripts = join(import.meta.dirname, '../../src/levelscript');

/** `prefab` is the level's, as the game loads it. */
export async function hintPicture(level: number, key: string, prefab: Buffer): Promise<Buffer | undefined> {
  const play = playOf(level),
    page = hintPages(play).find(one => one.key === key);
  if (!page) return undefined;
  const state = `${scriptOf(level)} ${prefab} ${play}`;
  return kept(`hint ${key} ${state}`, async () => {
    const picture = (await picturesOf(level, play, state))[page.line];
    if (!picture) throw new Error(`Level ${level}: its play-through never came to line ${page.line}, so hint ${key} has no picture`);
    return sharp(Buffer.from(picture.replace(/^.*,/, ''), 'base64'))
      .png({ palette: true, effort: 4 })
      .toBuffer();
  });
}

function scriptOf(level: number): string {
  const file = readdirSync(scripts, { recursive: true, encoding: 'utf8' }).find(name => name.endsWith(`Level${level}.ts`));
  return file ? readFileSync(join(scripts, file), 'utf8') : '';
}

const painting = new Map<string, Promise<Record<number, string>>>();

/** All pictures of a level come from one play. */
function picturesOf(level: number, play: string, state: string): Promise<Record<number, string>> {
  const known = painting.get(state) ?? paint(level, play);
  painting.set(state, known);
  return known;
}

let pages: Promise<Pages> | undefined;
let painters = 0;

async function paint(level: number, play: string): Promise<Record<number, string>> {
  painters++;
  pages ??= openPages();
  const { address, browser } = await pages;
  try {
    const page = await browser.newPage({ viewport: { width: 750, height: 1334 } });
    await page.goto(`${address}tools/hints/page.html`);
    await page.waitForFunction('globalThis.paintHints');
    const lines = hintPages(play).map(({ line }) => line);
    const pictures = await page.evaluate(`paintHints(${level}, ${JSON.stringify(play)}, ${JSON.stringify(lines)})`);
    await page.close();
    return pictures as Record<number, string>;
  } finally {
    painters--;
    if (!painters) {
      void (await pages).close();
      pages = undefined;
    }
  }
}
