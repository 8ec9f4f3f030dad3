/** Serves the pages of this project and opens them in a Chromium without a window. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { createServer } from 'vite';
import { chromiumFile, softwareGraphics } from './chromium.ts';

export interface Pages {
  /** Where the pages lie; ends with a slash. */
  address: string;
  browser: Browser;
  close(): Promise<void>;
}

/** Each caller gets a server and a browser of its own, so that any number can run side by side. `switches` are the browser's. */
export async function openPages(...switches: string[]): Promise<Pages> {
  const cacheDir = mkdtempSync(join(tmpdir(), 'pages-'));
  const serving = createServer({ cacheDir, server: { port: 0, hmr: false, watch: null }, logLevel: 'error' }).then(server =>
    server.listen(),
  );
  const launching = chromium.launch({
    executablePath: chromiumFile(),
    args: [...softwareGraphics, ...switches],
  });
  const [server, browser] = await Promise.all([serving, launching]);
  return {
    address: server.resolvedUrls!.local[0],
    browser,
    close: async () => {
      await Promise.all([browser.close(), server.close()]);
      rmSync(cacheDir, { recursive: true, force: true });
    },
  };
}
