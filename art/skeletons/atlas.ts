/** Packs drawings into one page. */
import { covered } from '../ink.ts';
import { densityOf, toPng } from '../render.ts';
import type { Image } from './stage.ts';

/** A drawing without its empty border: the size of what is left, and where its middle lies from the image's middle (y upwards). */
export type Region = Image;

/** Even numbers, so that 1.5 times of them are whole pixels. */
const even = (v: number) => Math.ceil(v / 2) * 2;
const GAP = 2;

export async function cutOut(name: string, { svg, w, h }: Image): Promise<Region> {
  const part = (await covered(svg, { x: 0, y: 0, w, h })) ?? { x: 0, y: 0, w: 1, h: 1 };
  const left = Math.max(0, Math.floor(part.x));
  const top = Math.max(0, Math.floor(part.y));
  const width = even(Math.min(w, part.x + part.w) - left);
  const height = even(Math.min(h, part.y + part.h) - top);
  return {
    name,
    svg: `<svg width="${width}" height="${height}" viewBox="${left} ${top} ${width} ${height}">${svg}</svg>`,
    w: width,
    h: height,
    x: left + (width - w) / 2,
    y: (h - height) / 2 - top,
  };
}

interface Layout {
  width: number;
  height: number;
  places: { region: Region; x: number; y: number }[];
}
/** In rows, the highest first. */
function inRows(regions: Region[], width: number): Layout {
  let x = GAP;
  let y = GAP;
  let row = 0;
  const places = regions.map(region => {
    if (x + region.w + GAP > width) {
      x = GAP;
      y += row + GAP;
      row = 0;
    }
    const place = { region, x, y };
    x += region.w + GAP;
    row = Math.max(row, region.h);
    return place;
  });
  return { width, height: y + row + GAP, places };
}

/** The text that says what lies where, and the page, painted when it is asked for. */
export function pack(regions: Region[]): { text: string; page: () => Promise<Buffer> } {
  const sorted = [...regions].sort((a, b) => b.h - a.h);
  const widest = Math.max(...regions.map(r => r.w + 2 * GAP));
  const side = Math.sqrt(regions.reduce((sum, r) => sum + (r.w + GAP) * (r.h + GAP), 0));
  const [best] = [1, 1.15, 1.3, 1.5, 1.75, 2]
    .map(share => inRows(sorted, Math.max(widest, even(side * share))))
    .sort((a, b) => a.width * a.height - b.width * b.height);
  const { width, height, places } = best;
  const density = densityOf(width, height);
  const inPixels = (...units: number[]) => units.map(v => +(v * density).toFixed(2)).join(', ');
  const rows = places.map(({ region, x, y }) => `${region.name}\nbounds: ${inPixels(x, y, region.w, region.h)}`);
  return {
    text: `size: ${inPixels(width, height)}\nfilter: Linear, Linear\n${rows.join('\n')}\n`,
    page: () =>
      toPng(places.map(({ region, x, y }) => `<g transform="translate(${x} ${y})">${region.svg}</g>`).join(''), width, height, density),
  };
}
