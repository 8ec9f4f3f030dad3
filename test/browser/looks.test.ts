import sharp from 'sharp';
import { expect, test } from 'vitest';
import { openPages } from '../../tools/browser.ts';

const colors = { red: 0xee3333, green: 0x33bb33, blue: 0x3333ee, yellow: 0xeebb33, white: 0xffffff, ground: 0xf6efe2 };

/** Places on the page, and what is to be seen there. */
const expected = {
  plain: '-320,580 red  -320,540 blue',
  sliced: '280,610 white',
  'filled from the left': '-330,440 red  -225,440 ground',
  'filled from the right': '-100,440 green  -150,440 ground',
  'filled from below': '-40,420 blue  -40,445 ground',
  'filled round': '180,450 green  120,460 ground',
  'a region': '-300,320 red',
  trimmed: '-160,350 red  -215,290 ground',
  'turned clockwise in its atlas': '-100,330 green  -70,330 yellow',
  'turned anticlockwise': '-50,330 blue  -20,330 red',
  'a corner out of a crowded atlas': '130,200 green  230,140 ground',
  'in a box': '60,310 white  60,355 ground',
  'in an ellipse': '150,320 red  135,345 ground',
  'outside of an ellipse': '290,355 red  310,310 ground',
  'in a picture': '-307,190 red  -280,170 ground',
  'outside of a picture': '-130,170 white  -168,170 ground',
  'in a drawing': '20,170 white  -25,200 ground',
};

test('each way to show a picture puts its colours where they belong', async () => {
  const pages = await openPages();
  const page = await pages.browser.newPage({ viewport: { width: 750, height: 1334 } });
  await page.goto(`${pages.address}test/browser/looks.html`);
  await page.waitForFunction(() => document.title === 'ready');
  const screen = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer();
  await pages.close();
  const colorAt = (x: number, y: number) => {
    const found = screen.readUIntBE(((667 - y) * 750 + 375 + x) * 3, 3);
    return Object.entries(colors).find(([, color]) => color === found)?.[0] ?? found.toString(16);
  };
  const seen = Object.entries(expected).map(([way, places]) => [
    way,
    places.replace(/(\S+),(\S+) \w+/g, (_, x, y) => `${x},${y} ${colorAt(Number(x), Number(y))}`),
  ]);
  expect(Object.fromEntries(seen)).toEqual(expected);
});
