/** Serves the pages of this project and opens them in a Chromium without a window. */
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { createServer } from 'vite';

export interface Pages {
  /** Where the pages lie; ends with a slash. */
  address: string;
  browser: Browser;
  close(): Promise<void>;
}

/** Each caller gets a server and a browser of its own, so that any number can run side by side. */
export async function openPages(): Promise<Pages> {
  const serving = createServer({ server: { port: 0, hmr: false, watch: null }, logLevel: 'error' }).then(server => server.listen()),
    launching = chromium.launch({
      executablePath: findChromium(),
      args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--autoplay-policy=no-user-gesture-required'],
    });
  const [server, browser] = await Promise.all([serving, launching]);
  return {
    address: server.resolvedUrls!.local[0],
    browser,
    close: async () => {
      await Promise.all([browser.close(), server.close()]);
    },
  };
}

function findChromium(): string {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'],
    folders = (process.env.PATH ?? '').split(delimiter);
  const found = process.env.CHROMIUM ?? folders.flatMap(folder => names.map(name => join(folder, name))).find(file => existsSync(file));
  if (!found) throw new Error('No Chromium is on the PATH: install one, or name it in the setting CHROMIUM');
  return found;
}
