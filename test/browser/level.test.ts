import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { afterAll, expect, test } from 'vitest';
import { openPages } from '../../tools/browser.ts';
import { GamePage } from '../../tools/GamePage.ts';
import { readMoves } from '../../tools/play/moves.ts';

const pages = await openPages();
afterAll(() => pages.close());

/** Opens the level as soon as it can be touched. `prepare` comes before anything is loaded. */
async function openLevel(prepare?: (page: Page) => Promise<unknown>): Promise<{ page: Page; log: string[] }> {
  const page = await pages.browser.newPage({ viewport: { width: 390, height: 844 } });
  const log: string[] = [];
  page.on('console', message => log.push(message.text()));
  page.on('pageerror', error => log.push(String(error)));
  await prepare?.(page);
  await page.goto(`${pages.address}level.html?level=22521`);
  await page.waitForFunction(() => document.title.startsWith('22521'));
  return { page, log };
}

test('a level is won with the mouse', async () => {
  const { page } = await openLevel();
  const game = new GamePage(page);
  for (const { what, to } of readMoves(readFileSync('src/level/22521.play', 'utf8'))) await game.drag(what, to!);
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
  const drawnInASecond = async () => {
    const before = await drawn();
    await page.waitForTimeout(1000);
    return (await drawn()) - before;
  };
  // it takes a while on a busy machine until the opening has played
  await expect.poll(drawnInASecond, { timeout: 30_000 }).toBe(0);
  const before = await drawn();
  const picture = await page.screenshot();

  await page.evaluate(async () => {
    const canvas = document.querySelector('canvas')!;
    const machine = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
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

test.each(['today', 'an old Safari'])(
  '%s: sound begins with the first touch, and rests while the page is in the background',
  async browser => {
    const { page, log } = await openLevel(page => page.addInitScript(listenToSound, browser !== 'today'));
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
    expect(log.filter(line => line.includes("can't be loaded"))).toEqual([]);
    await page.close();
  },
);

/** Runs in the page before anything else. */
function listenToSound(isOld: boolean): void {
  const { AudioContext, OfflineAudioContext } = globalThis;
  class Heard extends AudioContext {
    constructor() {
      super();
      Object.assign(globalThis, { audio: this });
    }
  }
  class Decoder extends OfflineAudioContext {
    override decodeAudioData(file: ArrayBuffer, done?: DecodeSuccessCallback, fail?: DecodeErrorCallback) {
      super.decodeAudioData(file).then(done, fail);
      return undefined as never;
    }
  }
  if (!isOld) Object.assign(globalThis, { AudioContext: Heard });
  else {
    Object.assign(globalThis, { webkitAudioContext: Heard, webkitOfflineAudioContext: Decoder });
    for (const name of ['AudioContext', 'OfflineAudioContext', 'DynamicsCompressorNode', 'GainNode'])
      Reflect.deleteProperty(globalThis, name);
  }
}

test('ten sounds at once are loud, and none is cut off at full scale', async () => {
  const { page } = await openLevel();
  const views = await page.evaluateHandle(`import('/src/view/WebSound.ts')`);
  const peak = await page.evaluate(async views => {
    const { WebSound } = views as typeof import('../../src/view/WebSound.ts');
    const context = new OfflineAudioContext(1, 22050, 44100);
    const buffer = context.createBuffer(1, 11025, 22050);
    buffer.copyToChannel(
      buffer.getChannelData(0).map((_, i) => 0.6 * Math.sin(i / 4)),
      0,
    );
    Object.defineProperty(context, 'state', { value: 'running' });
    globalThis.AudioContext = new Proxy(AudioContext, { construct: () => context });
    const player = new WebSound();
    for (let i = 0; i < 10; i++) player.play({ duration: 0.5, release() {}, buffer } as never);
    const heard = await context.startRendering();
    return heard.getChannelData(0).reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  }, views);
  expect(peak).toBeGreaterThan(0.5);
  expect(peak).toBeLessThanOrEqual(1);
  await page.close();
});

/** The first one twice: what it leaves is there to stay. Two puzzles, two long dishes. */
const LEVELS = [22521, 22521, 27205, 32257, 32605];

test('the first scene of a level takes no more than 40 MB of textures, and none leaves any behind', async () => {
  const { page } = await openLevel(page => page.addInitScript(countTextures));
  // a text, since test runners rewrite imports in functions
  const inPage = await page.evaluateHandle(
    `Promise.all(['/src/engine/index.ts', '/src/levelscript/common/playLevel.ts'].map(file => import(file)))`,
  );
  const play = async ([modules, ids]: [unknown, number[]]) => {
    const [{ Scene }, { playLevel }] = modules as [
      typeof import('../../src/engine/index.ts'),
      typeof import('../../src/levelscript/common/playLevel.ts'),
    ];
    const { megabytes } = globalThis as unknown as { megabytes(): number };
    const rest = () => new Promise(resolve => setTimeout(resolve, 500));
    const sizes: Record<number, number> = {};
    let before = 0;
    for (const id of ids) {
      const play = await playLevel(Scene.current, id);
      await rest();
      sizes[id] = megabytes();
      play.leave();
      await rest();
      before ||= megabytes();
    }
    return { sizes, left: megabytes() - before };
  };
  const report = await page.evaluate(play, [inPage, LEVELS] as [unknown, number[]]);
  expect(Object.entries(report.sizes).filter(([, size]) => size > 40)).toEqual([]);
  // small ones are kept for the next texts
  expect(report.left).toBeLessThan(2);
  await page.close();
});

/** Runs in the page before anything else. */
function countTextures(): void {
  const { activeTexture, bindTexture, deleteTexture, texImage2D } = WebGL2RenderingContext.prototype;
  const bound: (WebGLTexture | null)[] = [];
  const bytes = new Map<WebGLTexture | null, number>();
  let unit = 0;
  Object.assign(WebGL2RenderingContext.prototype, {
    activeTexture(this: WebGL2RenderingContext, next: number) {
      unit = next;
      activeTexture.call(this, next);
    },
    bindTexture(this: WebGL2RenderingContext, kind: number, texture: WebGLTexture | null) {
      bound[unit] = texture;
      bindTexture.call(this, kind, texture);
    },
    deleteTexture(this: WebGL2RenderingContext, texture: WebGLTexture | null) {
      bytes.delete(texture);
      deleteTexture.call(this, texture);
    },
    texImage2D(this: WebGL2RenderingContext, ...what: Parameters<typeof texImage2D>) {
      const [, level, , width, height] = what as unknown as number[];
      if (level === 0) bytes.set(bound[unit], width * height * 4);
      texImage2D.apply(this, what);
    },
  });
  Object.assign(globalThis, { megabytes: () => [...bytes.values()].reduce((sum, size) => sum + size, 0) / 2 ** 20 });
}
