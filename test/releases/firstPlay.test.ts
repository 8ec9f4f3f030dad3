import { execFileSync } from 'node:child_process';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createContext, runInContext } from 'node:vm';
import { chromium } from 'playwright-core';
import { type PreviewServer, preview } from 'vite';
import { expect, test, vi } from 'vitest';
import { chromiumFile, softwareGraphics } from '../../tools/chromium.ts';
import { pageScript } from '../../tools/pageScript.ts';
import { Player } from '../../tools/play/Player.ts';
import { Backend } from '../../tools/simulated/Backend.ts';
import { showPackage } from '../../tools/simulated/showPackage.ts';
import { simMachine } from '../../tools/simulated/simMachine.ts';

/** A new player's first evening: the card of the first level, the level, the way to the next one, and its card. */
const FIRST_PLAY = `tap BtnStart\n${readFileSync('src/level/32295.play', 'utf8')}\ntap BtnNext until BtnStart\ntap BtnStart`;

/** As README says it, but for the hint pages. */
const build = (...host: string[]) =>
  execFileSync('npm', ['run', 'build', '--', ...host], {
    stdio: 'inherit',
    env: { ...process.env, NODE_ENV: 'production', HINTS: 'none' },
  });

/** The whole one of docs/release.md is the last. */
const example = /.*```json\n([^`]+)```/s.exec(readFileSync('docs/release.md', 'utf8'))![1]!;
const server = `${JSON.parse(example).assetServer}/`;

/** What a package finds: its own files, and those that were uploaded. */
const readFor = (host: string) => (address: string) =>
  readFile(address.startsWith(server) ? `dist/asset-server/${address.slice(server.length)}` : `dist/${host}/${address}`);

/** Tells what went wrong meanwhile. */
async function playInBrowser({ resolvedUrls }: PreviewServer): Promise<unknown[]> {
  const browser = await chromium.launch({ executablePath: chromiumFile(), args: softwareGraphics });
  const page = await browser.newPage({ viewport: { width: 390, height: 694 }, deviceScaleFactor: 0.5 });
  const errors: unknown[] = [];
  page.on('pageerror', error => errors.push(error));
  page.on('response', response => response.ok() || errors.push(response.url()));
  await page.goto(resolvedUrls!.local[0]!);
  await page.waitForFunction(() => globalThis.levelNode?.scene);
  await page.addScriptTag({ type: 'module', content: await pageScript('tools/play/page.ts') });
  await page.waitForFunction("'play' in globalThis");
  await page.evaluate(`play(${JSON.stringify(FIRST_PLAY)})`);
  await browser.close();
  return errors;
}

test('the web page plays from its files alone', async () => {
  build();
  const site = await preview({ build: { outDir: 'dist/web' }, preview: { port: 0 }, logLevel: 'error' });
  expect(await playInBrowser(site)).toEqual([]);
  await site.close();
});

test.each([
  ['wechat', 'wx'],
  ['oppo', 'qg'],
])("%s: the game plays where there is nothing but the host's object, the package and the asset server", async (host, api) => {
  process.env.RELEASE = '.cache/release.json';
  mkdirSync('.cache', { recursive: true });
  writeFileSync(process.env.RELEASE, example);
  build(host);
  const { machine, touched } = simMachine(new Backend(), address => readFor(host)(address).catch(() => undefined));
  const errors: unknown[] = [];
  const { getStorageSync: getItem, setStorageSync: setItem, removeStorageSync: removeItem } = machine;
  setItem('privacyAgreed', '1');
  // what not every host has
  for (const name of ['onTouchCancel', 'onShow', 'onHide', 'onKeyboardInput', 'onKeyboardComplete'] as const) delete machine[name];
  const world = createContext({
    [api]: machine,
    ...(api === 'qg' && { localStorage: { getItem, setItem, removeItem } }),
    console: { log() {}, warn() {}, error: (...line: unknown[]) => errors.push(line) },
    setTimeout,
    requestAnimationFrame: (frame: (now: number) => void) => setTimeout(() => frame(performance.now()), 16),
  });
  runInContext('delete Array.prototype.at; delete String.prototype.replaceAll; delete Object.hasOwn', world);
  runInContext(readFileSync(`dist/${host}/game.js`, 'utf8'), world);
  const scene = await vi.waitUntil(() => (world.levelNode as typeof globalThis.levelNode)?.scene, 30_000);
  await new Player(touched(scene), () => new Promise(resolve => setTimeout(resolve, 16))).play(FIRST_PLAY);
  expect(errors).toEqual([]);
});

test('npm run try shows the package that was just made for WeChat', async () => {
  vi.spyOn(globalThis, 'fetch').mockRejectedValue('nothing is uploaded');
  const site = await showPackage('wechat', 0);
  expect(await playInBrowser(site)).toEqual([]);
  await site.close();
});
