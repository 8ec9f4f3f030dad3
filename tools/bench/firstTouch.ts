import { basename } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Browser } from 'playwright-core';

export interface Line {
  /** How many times slower than this machine the phone is. */
  slower: number;
  /** -1: as fast as it goes. */
  bytesASecond: number;
}

/** What a first visit takes until the first touch counts. Sizes are in KB, packed. */
export interface FirstTouch {
  seconds: number;
  /** Seconds until there is something to look at. */
  picture: number;
  scripts: number;
  all: number;
}

/** Opens a page with an empty cache. */
export async function firstTouch(browser: Browser, address: string, { slower, bytesASecond }: Line): Promise<FirstTouch> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const protocol = await context.newCDPSession(page);
  await protocol.send('Network.enable');
  await protocol.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: bytesASecond > 0 ? 150 : 0,
    downloadThroughput: bytesASecond,
    uploadThroughput: bytesASecond,
  });
  await protocol.send('Emulation.setCPUThrottlingRate', { rate: slower });
  const kinds = new Map<string, string>();
  let scripts = 0;
  let all = 0;
  protocol.on('Network.responseReceived', ({ requestId, type }) => kinds.set(requestId, type));
  protocol.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    all += encodedDataLength / 1024;
    if (kinds.get(requestId) === 'Script') scripts += encodedDataLength / 1024;
  });
  await page.goto(address, { waitUntil: 'commit' });
  const time = await page.waitForFunction(() => performance.getEntriesByName('playable')[0]?.startTime, null, { timeout: 100_000 });
  const seconds = ((await time.jsonValue()) ?? 0) / 1000;
  const picture = (await page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0)) / 1000;
  const found = { seconds, picture, scripts, all };
  await context.close();
  return found;
}

/** The scripts that a page asks for as soon as it opens, with their packed KB, the largest first. */
export async function firstScripts(address: string): Promise<[name: string, size: number][]> {
  const page = await (await fetch(address)).text();
  const addresses = new Set(Array.from(page.matchAll(/="([^"]+\.js)"/g), ([, path]) => new URL(path, address).href));
  const sizes = Array.from(addresses, async (script): Promise<[string, number]> => {
    const file = await (await fetch(script)).arrayBuffer();
    return [basename(script).replace(/-.{8}\.js$/, ''), gzipSync(file).length / 1024];
  });
  return (await Promise.all(sizes)).sort(([, a], [, b]) => b - a);
}
