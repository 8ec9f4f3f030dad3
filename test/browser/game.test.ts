import { readFileSync } from 'node:fs';
import { afterAll, expect, test } from 'vitest';
import { openPages } from '../../tools/browser.ts';
import { GamePage } from '../../tools/GamePage.ts';

const pages = await openPages();
afterAll(() => pages.close());

test('a first evening: win, go on, leave, come back, run out of time, revive', async () => {
  const game = await GamePage.open(pages.browser);
  const { page, errors } = game;
  /** Hearts, coins and levels as they would be found after a crash. */
  const purse = () => Promise.all(['heart', 'coin', 'levels'].map(key => game.kept(key)));

  await page.goto(pages.address);
  await game.tap('BtnStart');
  expect(await purse()).toEqual([4, 0, 0]);
  await game.play(readFileSync('src/level/32295.play', 'utf8'));
  await game.tap('BtnNext');
  expect(await purse()).toEqual([3, 100, 1]);
  await game.tap('BtnStart', 'BtnSetting', 'BtnHome');

  // from now on a level is over before anything can be cooked
  await page.route('**/config/menu.json', async route => {
    const levels = (await (await route.fetch()).json()) as { time: number }[];
    await route.fulfill({ json: levels.map(level => ({ ...level, time: 3 })) });
  });
  await page.reload();
  await game.tap('Item', 'UnlockMenu/Content/BtnPlay', 'Revive/Content/Corner/BtnClose', 'BtnRestart', 'BtnUseVideo');
  await game.tap('BtnSetting', 'BtnHome', 'BtnOrders');
  expect(await purse()).toEqual([1, 100, 1]);
  await page.reload();
  await game.tap('BtnPlay');
  await expect.poll(purse).toEqual([0, 100, 1]);
  expect(errors).toEqual([]);
  await page.close();
});
