import { expect, test } from 'vitest';
import { firstScripts, firstTouch } from '../../tools/bench/firstTouch.ts';
import { serveRelease } from '../../tools/bench/site.ts';
import { openPages } from '../../tools/browser.ts';

/** As older browsers: a script that couldn't be loaded stays failed until the page is loaded anew. */
const keepFailures = ['--disable-features=ModuleMapDoNotCacheFailedFetch', '--disable-blink-features=ModuleMapDoNotCacheFailedFetch'];

test('the game starts after a break of the network, with storage forbidden, without sound, and without some of its pictures', async () => {
  const pages = await openPages(...keepFailures);
  const page = await pages.browser.newPage({ viewport: { width: 390, height: 844 } });
  const failures: string[] = [];
  page.on('pageerror', error => failures.push(String(error)));
  await page.addInitScript(() => {
    const forbid = () => {
      throw new Error('forbidden');
    };
    Object.defineProperty(globalThis, 'localStorage', { get: forbid });
    Object.defineProperty(globalThis, 'AudioContext', { value: forbid });
  });
  await page.route(/\/(Cook|panel|BtnTips)\.png|\.mp3/, route => route.fulfill({ status: 404 }));
  await page.route('**/Screen.ts*', route => route.abort(), { times: 1 });
  await page.goto(pages.address);
  await page.click('text=点击重试');
  await page.waitForFunction(() => performance.getEntriesByName('playable').length > 0, undefined, { timeout: 120_000 });
  expect(failures).toEqual([]);
  await pages.close();
});

test('little has to come over a slow line before the first touch counts', async () => {
  const [{ browser, close }, site] = await Promise.all([openPages(), serveRelease()]);
  const address = `${site.address}index.html`;
  const scripts = await firstScripts(address);
  const parts = scripts.map(([name, size]) => `${name} ${size.toFixed(1)}`).join(', ');
  const advice = 'load with import() what the first screen does not need, or see what a newer pixi.js brings along (vite.config.ts)';
  // browsers of 2018 need some 6 % more than today's
  expect(
    scripts.reduce((sum, [, size]) => sum + size, 0),
    `KB of ${parts}: ${advice}`,
  ).toBeLessThan(200);
  const { all } = await firstTouch(browser, address, { slower: 1, bytesASecond: 200_000 });
  expect(all).toBeLessThan(512);
  site.close();
  await close();
});
