/** Turns looks into PNG files. */
import { crc32 } from 'node:zlib';
import sharp from 'sharp';
import { DENSITY_KEY } from '../src/engine/assets/png.ts';
import { kept } from './cache.ts';
import { type Ink, inkOf, joined, wrap } from './ink.ts';
import { read } from './pictures/grammar.ts';

/** Pictures as SVG that fill a box of w x h without distortion. Several looks of one thing keep their places. */
export async function fitAll(looks: string[], w: number, h: number): Promise<{ svgs: string[]; place: Place }> {
  const pictures = await Promise.all(looks.map(read));
  const slim = Math.max(w / h, h / w) > 1.6;
  const arts = pictures.map(({ art, lean }) =>
    lean !== undefined && slim ? `<g transform="rotate(${lean - (w > h ? 90 : 0)} 64 64)">${art}</g>` : art,
  );
  const place = placed(joined(await Promise.all(arts.filter((_, i) => !pictures[i].stretched).map(inkOf))), w, h);
  return { svgs: pictures.map((p, i) => (p.stretched ? p.stretched(w, h) : moved(arts[i], place))), place };
}

export interface Place {
  x: number;
  y: number;
  scale: number;
}
export const moved = (art: string, { x, y, scale }: Place) =>
  `<g transform="translate(${x.toFixed(2)} ${y.toFixed(2)}) scale(${scale.toFixed(4)})">${art}</g>`;
/** How a drawing is moved and scaled to stand in the middle of a box, as large as it can. */
export function placed(ink: Ink, w: number, h: number): Place {
  const scale = Math.min(w / ink.w, h / ink.h);
  return { x: (w - ink.w * scale) / 2 - ink.x * scale, y: (h - ink.h * scale) / 2 - ink.y * scale, scale };
}

/**
 * Pixels a unit. The screen shows 1.5 at most. Large pictures have fewer: they are soft anyway, and a level's pictures must fit
 * into a phone.
 */
export const densityOf = (w: number, h: number) => Math.min(1.5, 1.5 * (240 ** 2 / (w * h)) ** 0.24);

/** More dithering leaves dotted triangles on plain grounds, and none at all shows rings in soft ones. */
const FORMAT = { palette: true, quality: 97, effort: 4, dither: 0.25 };

export function toPng(svg: string, w: number, h: number, density: number): Promise<Buffer> {
  const [width, height] = [w, h].map(side => Math.max(1, Math.round(side * density)));
  const file = wrap(svg, `0 0 ${w} ${h}`, width, height);
  return kept(`png ${JSON.stringify(FORMAT)} ${file}`, () => sharp(file, { unlimited: true }).png(FORMAT).toBuffer());
}

/** A look drawn in a box of w x h units, and how many pixels a unit gets. One colour needs hardly any. */
export async function drawn(look: string, w: number, h: number): Promise<{ svg: string; density: number }> {
  const [svg] = (await fitAll([look], w, h)).svgs;
  const isPlain = /^<rect [^>]*rx="0"[^>]*>$/.test(svg.trim());
  return { svg, density: isPlain ? 0.02 : densityOf(w, h) };
}

/** The picture of a look in a box of w x h units. The file notes its density, so that the game knows its size in units. */
export async function paint(look: string, w: number, h: number): Promise<Buffer> {
  const { svg, density } = await drawn(look, w, h);
  return withText(await toPng(svg, w, h, density), DENSITY_KEY, String(density));
}

/** Puts a text chunk behind the header of a PNG file, which is 33 bytes long. */
function withText(png: Buffer, key: string, text: string): Buffer {
  const data = Buffer.from(`tEXt${key}\0${text}`, 'latin1');
  const length = Buffer.alloc(4);
  const sum = Buffer.alloc(4);
  length.writeUInt32BE(data.length - 4);
  sum.writeUInt32BE(crc32(data));
  return Buffer.concat([png.subarray(0, 33), length, data, sum, png.subarray(33)]);
}
