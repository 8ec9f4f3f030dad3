/** `npm run bench`: how fast frames, play without a screen and the start of the page are, and how much has to come over the line. */
import { type Browser, chromium } from 'playwright-core';
import { chromiumFile, softwareGraphics } from '../chromium.ts';
import { pageScript } from '../pageScript.ts';
import { openLevel } from '../play/levels.ts';
import { firstScripts, firstTouch, type Line } from './firstTouch.ts';
import type { Result } from './frames.ts';
import { type Site, serveRelease } from './site.ts';

const LEVEL = 22521;

const site = serveRelease();
const browser = await chromium.launch({ executablePath: chromiumFile(), args: softwareGraphics });
await frameTimes(browser);
await headlessPlay();
await startTimes(browser, await site);
await browser.close();
(await site).close();

async function frameTimes(browser: Browser): Promise<void> {
  const page = await browser.newPage();
  page.on('pageerror', error => console.error(error));
  await page.addScriptTag({ type: 'module', content: await pageScript('tools/bench/frames.ts') });
  const results = await page.waitForFunction(() => (globalThis as { result?: Result[] }).result, null, { timeout: 120_000 });
  console.log('Script time of a frame in which 60 nodes move, with 20 labels and 5 masks, beside the bare renderer');
  for (const { nodes, engine, renderer } of (await results.jsonValue())!) {
    console.log(`  ${nodes} nodes: ${engine.toFixed(2)} ms, ${renderer.toFixed(2)} ms: ${(engine / renderer).toFixed(2)} times`);
  }
  await page.close();
}

async function headlessPlay(): Promise<void> {
  const level = await openLevel(LEVEL);
  const started = performance.now();
  await level.playThrough();
  for (let i = 0; i < 60 * 600; i++) await level.frame();
  const seconds = (performance.now() - started) / 1000;
  level.close();
  console.log(`Play without a screen\n  ${Math.round(level.seconds() / seconds)} seconds of play in a second`);
}

async function startTimes(browser: Browser, { address }: Site): Promise<void> {
  const scripts = await firstScripts(`${address}index.html`);
  console.log(
    `Packed KB of the scripts that the page asks for at once\n  ${scripts.map(([name, size]) => `${name} ${size.toFixed(1)}`).join(', ')}`,
  );
  console.log('From opening the page to the first touch that counts');
  const pages = ['index.html', `level.html?level=${LEVEL}`];
  const fast: Line = { slower: 1, bytesASecond: -1 };
  // art is made when it is first asked for
  for (const page of pages) await firstTouch(browser, address + page, fast);
  for (const [name, line] of [
    ['this machine', fast],
    ['4 times slower, 1.6 Mbit/s', { slower: 4, bytesASecond: 200_000 }],
  ] as const) {
    for (const page of pages) {
      const { seconds, picture, scripts, all } = await firstTouch(browser, address + page, line);
      console.log(
        `  ${name}, ${page}: ${seconds.toFixed(2)} s, the first picture after ${picture.toFixed(2)} s, ${Math.round(scripts)} KB of scripts, ${Math.round(all)} KB in all`,
      );
    }
  }
}
