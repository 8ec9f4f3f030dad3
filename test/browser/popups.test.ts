import { readFileSync } from 'node:fs';
import { afterAll, expect, test } from 'vitest';
import { openPages } from '../../tools/browser.ts';
import { GamePage } from '../../tools/GamePage.ts';

const pages = await openPages();
afterAll(() => pages.close());

/** Its page is the last one of the book, before that for wishes. */
const lastLevel = JSON.parse(readFileSync('src/game/config/menu.json', 'utf8')).length - 1;

/** The game as a player meets it who has this record, in the iOS app: it takes reports and wishes too. */
async function open(record: Record<string, unknown>): Promise<GamePage> {
  const game = await GamePage.open(pages.browser);
  const { page } = game;
  await page.route('**/common/switch/get', route => route.fulfill({ json: { status: 0, data: { Feedback: 1 } } }));
  const stored = { isFirst: false, loginDate: new Date().toDateString(), levels: lastLevel, ...record };
  await page.addInitScript(stored => {
    if (!localStorage.user_levels) for (const [key, value] of Object.entries(stored)) localStorage[`user_${key}`] = JSON.stringify(value);
  }, stored);
  await page.goto(`${pages.address}?host=ios`);
  const seesMain = "import('/src/engine/index.ts').then(({ Scene }) => Boolean(Scene.current?.root.child('Main')))";
  await expect.poll(() => page.evaluate(seesMain), { timeout: 60_000 }).toBe(true);
  return game;
}

/** No button acts while icons fly, above the popups. */
const landed = ({ page }: GamePage) =>
  expect
    .poll(() => page.evaluate("engine.Scene.current.root.children.filter(node => node.name === 'Icon').length"), { timeout: 10_000 })
    .toBe(0);

/** Writes into a box as with a Chinese keyboard: letters first, which then become characters. */
async function write(game: GamePage, box: string, letters: string, text: string): Promise<void> {
  const { page } = game;
  await game.tap(box);
  const keyboard = await page.context().newCDPSession(page);
  await page.waitForSelector('input, textarea');
  await keyboard.send('Input.imeSetComposition', { text: letters, selectionStart: letters.length, selectionEnd: letters.length });
  await keyboard.send('Input.insertText', { text });
  const written = `[...engine.Scene.current.root.all()].find(node => node.name === '${box}').get(engine.EditBox).text`;
  await expect.poll(() => page.evaluate(written)).toBe(text);
}

test('the popups of the main screen: buying, claiming, switching, writing', async () => {
  const game = await open({ heart: 2, coin: 900, orders: [{ id: 32295, devid: 32295, state: 1 }] });
  await game.tap('Heart', 'BtnCoinGet');
  await landed(game);
  await game.tap('BtnClose', 'BtnOrders', 'BtnGet');
  await landed(game);
  expect([await game.kept('heart'), await game.kept('coin')]).toEqual([7, 150]);
  await game.tap('BtnClose');
  await game.tap('BtnSetting', 'BtnMusic', 'BtnClose');
  expect(await game.kept('setting')).toMatchObject({ music: false, sound: 1 });
  await game.tap('BtnActivitys', 'BtnClose');

  await game.tap('BtnFeedBack');
  await write(game, 'AdvEditBox', 'ka zhu le', '卡住了');
  await write(game, 'ContactEditBox', 'chu shi', '厨师');
  await game.tap('FeedBack/Content/BtnSubmit', 'BtnAfter');
  await write(game, 'MenuEditBox', 'dou fu', '麻婆豆腐');
  await game.tap('Form/BtnSubmit');
  expect(game.errors).toEqual([]);
  await game.page.close();
});

test('the popups of a play: time, hints with their pictures, a pause', async () => {
  const game = await open({ heart: 3, coin: 500, levels: 0 });
  const picture = game.page.waitForResponse(/texture\/tips\/32295_1_1\.png/, { timeout: 90_000 });
  await game.tap('BtnPlay', 'BtnTime', 'BtnUseVideo', 'BtnTips', 'BtnUseCoin');
  expect((await picture).status()).toBe(200);
  await game.tap('BtnNext', 'GetTips/Content/BtnTips', 'GetHandTips/Content/Corner/BtnClose', 'GetTips/Content/Corner/BtnClose');
  await game.tap('BtnSetting', 'BtnRestart', 'BtnSetting', 'BtnHome', 'BtnPlay');
  expect([await game.kept('coin'), await game.kept('heart'), game.errors]).toEqual([0, 0, []]);
  await game.page.close();
});

test('the popups that come by themselves, and the hint of a theme', async () => {
  const game = await open({ coin: 500 });
  const show = (name: string) => game.page.evaluate(`import('/src/framework/index.ts').then(({ popup }) => void popup.show('${name}'))`);
  await show('EvaluateWord');
  await game.tap('BtnCancel');
  expect(await game.kept('evaluate')).toBeFalsy();
  await show('Evaluate');
  await game.tap('BtnTouch', 'BtnConfirm');
  await expect.poll(() => game.kept('evaluate')).toBe(true);
  await show('Gift');
  await game.tap('BtnGo', 'Gift/Content/Corner/BtnClose');
  await game.tap('BtnActivitys', 'Item/BtnPlay', 'BtnTips', 'BtnUseCoin', 'BtnClose', 'BtnTips', 'BtnClose');
  expect([await game.kept('coin'), game.errors]).toEqual([0, []]);
  await game.page.close();
});
