/** Where a drawing really has colour. */
import sharp from 'sharp';
import { kept } from './cache.ts';

export const wrap = (svg: string, view: string, w: number, h: number) =>
  Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${w}" height="${h}" ` +
      `viewBox="${view}" preserveAspectRatio="none">${svg}</svg>`,
  );

export interface Ink {
  x: number;
  y: number;
  w: number;
  h: number;
}
const inks = new Map<string, Promise<Ink>>();

/** The part of a drawing from the box of 128 that is really covered, so that a picture is as large as its box allows. */
export function inkOf(art: string): Promise<Ink> {
  let ink = inks.get(art);
  if (!ink) {
    // half a box more on each side: some drawings reach out of theirs
    ink = covered(art, { x: -64, y: -64, w: 256, h: 256 }, 20).then(found => found ?? { x: 64, y: 64, w: 0.1, h: 0.1 });
    inks.set(art, ink);
  }
  return ink;
}

/** The covered part of a view; nothing when it is empty. `faintest` counts from 1 to 255. */
export async function covered(svg: string, view: Ink, faintest = 3): Promise<Ink | undefined> {
  const found = await kept(`ink ${JSON.stringify(view)} ${faintest} ${svg}`, async () =>
    Buffer.from(JSON.stringify((await measure(svg, view, faintest)) ?? null)),
  );
  return JSON.parse(found.toString()) ?? undefined;
}

/** On a small copy. */
async function measure(svg: string, view: Ink, faintest: number): Promise<Ink | undefined> {
  const cell = Math.max(view.w, view.h) / 128;
  const across = Math.ceil(view.w / cell);
  const down = Math.ceil(view.h / cell);
  const pixels = await sharp(wrap(svg, `${view.x} ${view.y} ${across * cell} ${down * cell}`, across, down), { unlimited: true })
    .ensureAlpha()
    .raw()
    .toBuffer();
  let left = across;
  let right = -1;
  let top = down;
  let bottom = -1;
  for (let y = 0; y < down; y++)
    for (let x = 0; x < across; x++) {
      if (pixels[(y * across + x) * 4 + 3] < faintest) continue;
      left = Math.min(left, x);
      right = Math.max(right, x);
      top = Math.min(top, y);
      bottom = Math.max(bottom, y);
    }
  if (right < 0) return undefined;
  return {
    x: view.x + (left - 0.5) * cell,
    y: view.y + (top - 0.5) * cell,
    w: (right - left + 2) * cell,
    h: (bottom - top + 2) * cell,
  };
}

/** The colour that most of a drawing has, whatever its lights and shades. */
export async function mainColour(art: string): Promise<string> {
  const side = 48;
  const pixels = await sharp(wrap(art, '0 0 128 128', side, side), { unlimited: true })
    .ensureAlpha()
    .raw()
    .toBuffer();
  /** Red, green, blue and number of pixels for each twelfth of the colour circle, and for greys. */
  const sums = Array.from({ length: 13 }, () => [0, 0, 0, 0]);
  for (let i = 0; i < pixels.length; i += 4) {
    if (pixels[i + 3] < 250) continue;
    const rgb = [...pixels.subarray(i, i + 3)];
    const [r, g, b] = rgb;
    const isGrey = Math.max(...rgb) - Math.min(...rgb) < 16;
    const turn = Math.atan2(Math.sqrt(3) * (g - b), 2 * r - g - b) / (2 * Math.PI);
    const sum = sums[isGrey ? 12 : Math.round((turn + 1) * 12) % 12];
    for (const [channel, v] of [...rgb, 1].entries()) sum[channel] += v;
  }
  const [r, g, b, count] = sums.toSorted((a, b) => b[3] - a[3])[0];
  return `#${[r, g, b]
    .map(v =>
      Math.round(v / Math.max(1, count))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
}

/** What covers several drawings. */
export function joined(inks: Ink[]): Ink {
  const x = Math.min(...inks.map(i => i.x));
  const y = Math.min(...inks.map(i => i.y));
  return { x, y, w: Math.max(...inks.map(i => i.x + i.w)) - x, h: Math.max(...inks.map(i => i.y + i.h)) - y };
}
