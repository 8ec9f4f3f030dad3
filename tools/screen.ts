/**
 * Writes a picture of the game as somebody sees it who has won so many levels, after taps on the nodes that are named:
 *
 *     npm run screen -- --levels 12
 *     npm run screen -- --levels 12 BtnSetting --out settings.png
 */
import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { parseArgs } from 'node:util';
import { openPages } from './browser.ts';
import { GamePage } from './GamePage.ts';

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { levels: { type: 'string', default: '0' }, out: { type: 'string', default: '.cache/look/screen.png' } },
});
const pages = await openPages();
const page = await pages.browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true });
// who is here for the first time begins with a level
await page.addInitScript(levels => Object.assign(localStorage, { user_isFirst: 'false', user_levels: levels }), values.levels);
await page.goto(pages.address);
await page.waitForFunction(() => performance.getEntriesByName('playable').length > 0, undefined, { timeout: 120_000 });
const game = new GamePage(page);
await game.tap(...positionals);
// pictures come, and popups grow
await page.waitForTimeout(2000);
mkdirSync(dirname(values.out), { recursive: true });
await page.screenshot({ path: values.out });
for (const error of game.errors) console.error(error);
await pages.close();
console.log(values.out);
