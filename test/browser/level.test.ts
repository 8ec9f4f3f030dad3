import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openPages, type Pages } from '../../tools/browser.ts';
import { readMoves } from '../../tools/play/moves.ts';
import { GamePage } from './GamePage.ts';

let pages: Pages;
beforeAll(async () => {
  pages = await openPages();
});
afterAll(() => pages.close());

/** Opens the level as soon as it can be touched. `prepare` comes before anything is loaded. */
async function openLevel(prepare?: (page: Page) => Promise<unknown>): Promise<{ page: Page; log: string[] }> {
  const page = await pages.browser.newPage({ viewport: { width: 390, height: 844 } }),
    log: string[] = [];
  page.on('console', message => log.push(message.text()));
  page.on('pageerror', error => log.push(String(error)));
  await prepare?.(page);
  await page.goto(`${pages.address}level.html?level=22521`);
  await page.waitForFunction(() => document.title === '22521');
  return { page, log };
}

test('a level is won with the mouse', async () => {
  const { page } = await openLevel(),
    game = new GamePage(page);
  for (const { what, to } of readMoves(readFileSync('test/levels/22521.play', 'utf8'))) await game.drag(what, to!);
  await page.waitForFunction(() => document.querySelector('dialog')?.open);
  expect(await page.textContent('dialog p')).toBe('won');
  await page.close();
});

test('missing, late and broken files: the level still plays, and the log names them', async () => {
  const { page, log } = await openLevel(page =>
    Promise.all([
      page.route('**/f22521_7.png', route => route.fulfill({ status: 404 })),
      page.route('**/f22521_8.png', route => route.fulfill({ body: 'no picture', contentType: 'image/png' })),
      page.route('**/f22521_9.png', async route => {
        await new Promise(resolve => setTimeout(resolve, 1000));
        await route.continue();
      }),
      page.route('**/*.mp3', route => route.abort()),
    ]),
  );
  await new GamePage(page).drag('bg/7', 'root0/7');
  for (const missing of ['f22521_7', 'f22521_8', 'click']) {
    await expect.poll(() => log.some(line => line.includes(missing) && line.includes("can't be loaded"))).toBe(true);
  }
  await page.close();
});

test('nothing is drawn while nothing moves, and the picture comes back after a lost graphics context', async () => {
  const { page } = await openLevel(page =>
    page.addInitScript(() => {
      Object.assign(globalThis, { drawn: 0 });
      const { drawElements } = WebGL2RenderingContext.prototype;
      WebGL2RenderingContext.prototype.drawElements = function (...what) {
        (globalThis as unknown as { drawn: number }).drawn++;
        drawElements.apply(this, what);
      };
    }),
  );
  const drawn = () => page.evaluate(() => (globalThis as unknown as { drawn: number }).drawn);
  await expect.poll(drawn).toBeGreaterThan(0);
  await page.waitForTimeout(2000);
  const before = await drawn(),
    picture = await page.screenshot();
  await page.waitForTimeout(1000);
  expect(await drawn()).toBe(before);

  await page.evaluate(async () => {
    const canvas = document.querySelector('canvas')!,
      machine = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
    // a moment after the event, when all others have heard it
    const happens = (event: string) => new Promise(resolve => canvas.addEventListener(event, () => setTimeout(resolve), { once: true }));
    const lost = happens('webglcontextlost');
    machine.loseContext();
    await lost;
    const back = happens('webglcontextrestored');
    machine.restoreContext();
    await back;
  });
  await expect.poll(drawn).toBeGreaterThan(before);
  expect(await page.screenshot()).toEqual(picture);
  await page.close();
});

test('sound begins with the first touch, and rests while the page is in the background', async () => {
  const { page } = await openLevel(page =>
    page.addInitScript(() => {
      const Usual = AudioContext;
      globalThis.AudioContext = class extends Usual {
        constructor() {
          super();
          Object.assign(globalThis, { audio: this });
        }
      };
    }),
  );
  const state = () => page.evaluate(() => (globalThis as unknown as { audio?: AudioContext }).audio?.state);
  const hide = (hidden: boolean) =>
    page.evaluate(hidden => {
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, hidden);
  expect(await state()).not.toBe('running');
  await page.mouse.click(10, 10);
  await expect.poll(state).toBe('running');
  await hide(true);
  await expect.poll(state).toBe('suspended');
  await hide(false);
  await expect.poll(state).toBe('running');
  await page.close();
});
