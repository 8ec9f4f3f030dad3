import type { Size } from '../geometry.ts';

/** Keyword of the text chunk in which a picture says how many pixels it has for one scene unit. */
export const DENSITY_KEY = 'pixels per unit';

/** Size of a PNG file in scene units; nothing for other files. One pixel is one unit, unless the file says otherwise. */
export function pngSize(file: Uint8Array): Size | null {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength);
  if (file.length < 33 || view.getUint32(0) !== 0x89504e47) return null;
  const pixels = { width: view.getUint32(16), height: view.getUint32(20) };
  for (let at = 8; at + 12 <= file.length; at += 12 + view.getUint32(at)) {
    const text = (start: number, end: number) => String.fromCharCode(...file.subarray(at + start, at + end));
    const type = text(4, 8);
    if (type === 'IDAT') break;
    if (type !== 'tEXt' || text(8, 9 + DENSITY_KEY.length) !== DENSITY_KEY + '\0') continue;
    const density = Number(text(9 + DENSITY_KEY.length, 8 + view.getUint32(at)));
    if (density > 0) return { width: Math.round(pixels.width / density), height: Math.round(pixels.height / density) };
  }
  return pixels;
}
