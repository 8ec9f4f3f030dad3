/** `npm run bench`: how fast frames, play without a screen and the start of the page are, and how much has to come over the line. */
import { type Browser, chromium } from 'playwright-core';
import { chromiumFile, softwareGraphics } from '../chromium.ts';
import { pageScript } from '../pageScript.ts';
import { openLevel } from '../play/levels.ts';
import type { Result } from './frames.ts';
import { type Site, serveRelease } from './site.ts';

const LEVEL = 22521;

const site = serveRelease(),
  browser = await chromium.launch({ executablePath: chromiumFile(), args: softwareGraphics });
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
  const level = await openLevel(LEVEL),
    started = performance.now();
  await level.playThrough();
  for (let i = 0; i < 60 * 600; i++) await level.frame();
  const seconds = (performance.now() - started) / 1000;
  level.close();
  console.log(`Play without a screen\n  ${Math.round(level.seconds() / seconds)} seconds of play in a second`);
}

/** With an empty cache, as on the first visit. */
async function startTimes(browser: Browser, { address }: Site): Promise<void> {
  console.log('From opening the page to the first touch that counts');
  for (const [line, slower, bytesASecond] of [
    // art is made when it is first asked for
    ['', 1, -1],
    ['this machine', 1, -1],
    ['4 times slower, 1.6 Mbit/s', 4, 200_000],
  ] as const) {
    for (const path of ['index.html', `level.html?level=${LEVEL}`]) {
      const context = await browser.newContext({ viewport: { width: 390, height: 844 } }),
        page = await context.newPage(),
        protocol = await context.newCDPSession(page);
      await protocol.send('Network.enable');
      await protocol.send('Network.emulateNetworkConditions', {
        offline: false,
        latency: slower > 1 ? 150 : 0,
        downloadThroughput: bytesASecond,
        uploadThroughput: bytesASecond,
      });
      await protocol.send('Emulation.setCPUThrottlingRate', { rate: slower });
      const kinds = new Map<string, string>(),
        loaded = { script: 0, all: 0 };
      protocol.on('Network.responseReceived', ({ requestId, type }) => kinds.set(requestId, type));
      protocol.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
        loaded.all += encodedDataLength;
        if (kinds.get(requestId) === 'Script') loaded.script += encodedDataLength;
      });
      await page.goto(address + path, { waitUntil: 'commit' });
      const time = await page.waitForFunction(() => performance.getEntriesByName('playable')[0]?.startTime),
        seconds = ((await time.jsonValue()) ?? 0) / 1000,
        kilobytes = (bytes: number) => Math.round(bytes / 1024);
      if (line)
        console.log(
          `  ${line}, ${path}: ${seconds.toFixed(2)} s, ${kilobytes(loaded.script)} KB of scripts, ${kilobytes(loaded.all)} KB in all`,
        );
      await context.close();
    }
  }
}
