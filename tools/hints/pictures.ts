/** Pictures of hint pages, drawn by the game's own renderer. A level is played anew only when it has changed. */
import { createHash } from 'node:crypto';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import sharp from 'sharp';
import { kept } from '../../art/cache.ts';
import { levelPath, shownIn } from '../../assets/catalogue.ts';
import { fileAt } from '../../assets/source.ts';
import { chromiumFile, softwareGraphics } from '../chromium.ts';
import { pageScript, scriptFor } from '../pageScript.ts';
import { playOf } from '../play/playFiles.ts';
import { hintPages } from './pages.ts';

const HTML = '<body style="margin:0"><canvas style="display:block"></canvas><script type="module" src="page.js"></script>';
const PAGE = join(import.meta.dirname, 'page.ts');
const SCREEN = { width: 750, height: 1334 };
const FORMAT = { palette: true, quality: 80, effort: 7 };

export async function hintPicture(level: number, key: string): Promise<Buffer | undefined> {
  const play = playOf(level);
  const isKnown = hintPages(play).some(page => page.key === key);
  if (!isKnown) return undefined;
  const state = await stateOf(level);
  return kept(`hint ${key} ${state}`, async () => {
    const picture = (await picturesOf(level, play, state))[key];
    if (!picture) throw new Error(`Level ${level}: its play-through never came to the moves of hint ${key}, so it has no picture`);
    return sharp(Buffer.from(picture.replace(/^.*,/, ''), 'base64'))
      .png(FORMAT)
      .toBuffer();
  });
}

const states = new Map<number, Promise<string>>();

/** Stands for all that the pictures of a level show: what runs, what it is given, and how it is played. Pages that are asked for together share it. */
function stateOf(level: number): Promise<string> {
  const state = states.get(level) ?? readState(level).finally(() => states.delete(level));
  states.set(level, state);
  return state;
}

async function readState(level: number): Promise<string> {
  const state = createHash('sha1')
    .update(JSON.stringify([SCREEN, FORMAT, playOf(level)]))
    .update(await scriptFor(PAGE, level));
  for (const file of await Promise.all([levelPath(level), ...shownIn(level)].map(fileAt))) state.update(file!);
  return state.digest('hex');
}

const painting = new Map<string, Promise<Record<string, string>>>();

/** All pictures of a level come from one play. */
function picturesOf(level: number, play: string, state: string): Promise<Record<string, string>> {
  const known = painting.get(state) ?? paint(level, play);
  painting.set(state, known);
  return known;
}

let browser: Promise<Browser> | undefined;
let script: Promise<string> | undefined;
let painters = 0;

/** Levels share a browser, which ends with the last of them. */
async function paint(level: number, play: string): Promise<Record<string, string>> {
  painters++;
  browser ??= chromium.launch({ executablePath: chromiumFile(), args: softwareGraphics });
  script ??= pageScript(PAGE);
  try {
    const page = await (await browser).newPage({ viewport: SCREEN });
    const files: Record<string, string> = { '': HTML, 'page.js': await script };
    await page.route('**/*', async route => {
      const path = decodeURI(new URL(route.request().url()).pathname.slice(1));
      const body = files[path] ?? (await fileAt(path));
      if (body === undefined) await route.fulfill({ status: 404 });
      else await route.fulfill({ body, contentType: path ? 'text/javascript' : 'text/html' });
    });
    await page.goto('http://localhost/');
    const pictures = await page.evaluate(`paintHints(${level}, ${JSON.stringify(play)})`);
    await page.close();
    return pictures as Record<string, string>;
  } finally {
    painters--;
    if (!painters) {
      void (await browser).close();
      browser = script = undefined;
    }
  }
}
