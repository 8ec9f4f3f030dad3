import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Chromium draws without a graphics card. */
export const softwareGraphics = ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'];

export function chromiumFile(): string {
  // the first one has no window and starts six times as fast
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
  const folders = (process.env.PATH ?? '').split(delimiter);
  const found = process.env.CHROMIUM ?? names.flatMap(name => folders.map(folder => join(folder, name))).find(file => existsSync(file));
  if (!found)
    throw new Error('No Chromium is on the PATH: install chromium-headless-shell or chromium, or name it in the setting CHROMIUM');
  return found;
}
