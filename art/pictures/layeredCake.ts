/**
 * A cake that is laid into a glass box layer by layer, seen from the front and a little from above. How deep things reach to the back
 * follows from their width, so layers and box fit together; what is left of their height is their front.
 */
import { clipped, darker, dice, lighter, line, oval, path, rect } from '../draw.ts';
import type { Stretched } from './stretched.ts';

const depthOf = (w: number) => w * 0.27;
/** The upper face, narrower at the back. */
const face = (w: number) => `M${w * 0.07} 0H${w * 0.93}L${w} ${depthOf(w)}H0z`;

const slab = (w: number, h: number, c: string, top: string): string =>
  path(face(w), top, `stroke="${top}" stroke-width="3" stroke-linejoin="round"`) + rect(0, depthOf(w), w, h - depthOf(w), 5, c);
const cakeSlab: Stretched = (w, h, c = '#edbd68') => {
  const roll = dice(5);
  const d = depthOf(w);
  const pores = (count: number, from: number, to: number, colour: string) =>
    Array.from({ length: count }, () =>
      oval(w * (0.08 + 0.84 * roll()), from + (to - from) * roll(), w * 0.01, w * 0.006, darker(colour, 0.2)),
    ).join('');
  return slab(w, h, darker(c, 0.08), lighter(c, 0.25)) + pores(22, d * 0.1, d * 0.9, c) + pores(16, d + 6, h - 6, darker(c, 0.1));
};
const creamSlab: Stretched = (w, h, c = '#fff8ec') => slab(w, h, darker(c, 0.05), c);

const GLASS = '#9fcbdc';
/** What is seen behind the layers. */
const glassBox: Stretched = (w, h) =>
  path(face(w), '#d3e9f0') + rect(0, depthOf(w), w, h - depthOf(w), 14, '#e4f3f7') + line(face(w), GLASS, 6);
/** What is seen before them; as high as the front of the box. */
const glassFront: Stretched = (w, h) =>
  rect(0, 0, w, h, 14, '#ffffff', 'opacity=".14"') +
  `<rect x="3" y="3" width="${w - 6}" height="${h - 6}" rx="13" fill="none" stroke="${GLASS}" stroke-width="7"/>` +
  clipped(path(`M${w * 0.06} 0h${w * 0.05}L${w * 0.07} ${h}H${w * 0.02}z`, '#ffffff', 'opacity=".5"'), `M0 0H${w}V${h}H0z`);
/** Three cuts through cake of that size. */
const slabCuts: Stretched = (w, h) =>
  [-0.25, 0, 0.25].map(x => line(`M${w * (0.5 + x * 0.86)} 2L${w * (0.5 + x)} ${depthOf(w)}V${h - 2}`, '#b98a5a', 5)).join('');

export const layeredCake: Record<string, Stretched> = {
  'cake slab': cakeSlab,
  'cream slab': creamSlab,
  'glass box': glassBox,
  'glass box front': glassFront,
  'slab cuts': slabCuts,
};
