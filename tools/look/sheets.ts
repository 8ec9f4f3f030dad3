/** Puts pictures with a line of text each on sheets that can still be read. */
import sharp from 'sharp';
import { wrap } from '../../art/ink.ts';

export interface Picture {
  text: string;
  png: Buffer;
}

const GAP = 10;
/** Below each picture. */
const LINE = 22;
const FONT = 'DejaVu Sans, Noto Sans CJK SC, sans-serif';

/** `columns` x `rows` pictures a sheet; all are as large as the first. */
export async function sheetsOf(pictures: Picture[], columns: number, rows: number): Promise<Buffer[]> {
  if (!pictures.length) return [];
  const { width, height } = await sharp(pictures[0].png).metadata();
  const across = width + GAP;
  const down = height + 2 * LINE + GAP;
  const count = Math.ceil(pictures.length / (columns * rows));
  return Promise.all(
    Array.from({ length: count }, (_, nth) => {
      const shown = pictures.slice(nth * columns * rows, (nth + 1) * columns * rows);
      const w = Math.min(columns, shown.length) * across + GAP;
      const h = Math.ceil(shown.length / columns) * down + GAP;
      const places = shown.map((_, i) => ({ left: GAP + (i % columns) * across, top: GAP + Math.floor(i / columns) * down }));
      const texts = shown.map(({ text }, i) => {
        const { left, top } = places[i];
        return broken(text, width)
          .slice(0, 2)
          .map((line, n) => `<text x="${left}" y="${top + height + (n + 0.8) * LINE}">${escaped(line)}</text>`)
          .join('');
      });
      return sharp(
        wrap(`<rect width="${w}" height="${h}" fill="#fff"/><g font-size="16" font-family="${FONT}">${texts}</g>`, `0 0 ${w} ${h}`, w, h),
      )
        .composite(shown.map(({ png }, i) => ({ input: png, ...places[i] })))
        .png({ palette: true })
        .toBuffer();
    }),
  );
}

const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/** Lines that fit into so many pixels; a Chinese character is twice as wide as a Latin one. */
function broken(text: string, width: number): string[] {
  const lines = [''];
  let room = width;
  for (const word of text.match(/[\u2e80-\uffff]|[^\s\u2e80-\uffff]+\s*|\s+/g) ?? []) {
    const wide = /[\u2e80-\uffff]/.test(word) ? 16 : word.length * 9.5;
    if (wide > room) {
      lines.push('');
      room = width;
    }
    lines[lines.length - 1] += word;
    room -= wide;
  }
  return lines;
}
