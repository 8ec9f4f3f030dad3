/** An eel that lies straight, in parts that each fill a box of the same height. Head and tail lie a little over the trunk. */
import { clipped, darker, lighter, line, oval, path, rect } from '../draw.ts';
import type { Stretched } from './stretched.ts';

export const EEL = '#5b6150',
  BELLY = '#e8dfb4',
  FLESH = '#f6c9bb';

/** Stripes from end to end, so that no seam is seen between the parts. */
const stripes = (w: number, h: number, each: [from: number, to: number, colour: string][]) =>
  each.map(([from, to, colour]) => rect(0, from * h, w, (to - from) * h, 0, colour)).join('');
const side = (w: number, h: number) =>
  stripes(w, h, [
    [0, 1, EEL],
    [0.12, 0.2, lighter(EEL, 0.3)],
    [0.74, 1, BELLY],
    [0.92, 1, darker(BELLY, 0.2)],
  ]);
/** It lies on its back, which is seen on both sides. */
const belly = (w: number, h: number) =>
  stripes(w, h, [
    [0, 1, EEL],
    [0.16, 0.84, BELLY],
    [0.24, 0.32, lighter(BELLY, 0.5)],
    [0.94, 1, darker(EEL, 0.3)],
  ]);

const trunk =
  (skin: typeof side, isSlit = false): Stretched =>
  (w, h) => {
    const r = h * 0.14;
    const cut = (x: number) => oval(x, h / 2, r, h / 2, darker(FLESH, 0.2)) + oval(x, h / 2, r * 0.7, h * 0.42, FLESH);
    return (
      clipped(skin(w, h), `M${r} 0H${w - r}V${h}H${r}z`) +
      (isSlit
        ? line(`M${w * 0.1} ${h / 2}H${w * 0.9}`, '#b8382f', h * 0.1) + line(`M${w * 0.1} ${h * 0.47}H${w * 0.9}`, '#f0968a', h * 0.04)
        : '') +
      cut(r) +
      cut(w - r)
    );
  };

const head: Stretched = (w, h) =>
  clipped(
    side(w, h),
    `M${w} 0H${w * 0.75}C${w * 0.5} 0 ${w * 0.3} ${h * 0.16} ${w * 0.04} ${h * 0.5}Q${-w * 0.03} ${h * 0.64} ${w * 0.06} ${h * 0.74}C${w * 0.2} ${h * 0.94} ${w * 0.5} ${h} ${w * 0.7} ${h}H${w}z`,
  ) +
  line(`M${w * 0.03} ${h * 0.64}Q${w * 0.16} ${h * 0.76} ${w * 0.3} ${h * 0.66}`, darker(EEL, 0.6), h * 0.05) +
  path(
    `M${w * 0.7} ${h * 0.5}q${w * 0.14} ${-h * 0.16} ${w * 0.2} ${h * 0.08}q${-w * 0.06} ${h * 0.16} ${-w * 0.2} ${h * 0.06}z`,
    darker(EEL, 0.35),
  ) +
  line(`M${w * 0.64} ${h * 0.36}q${w * 0.04} ${h * 0.14} 0 ${h * 0.28}`, darker(EEL, 0.35), h * 0.04) +
  oval(w * 0.24, h * 0.42, h * 0.1, h * 0.1, '#ffffff') +
  oval(w * 0.23, h * 0.43, h * 0.065, h * 0.07, '#2f2622');

/** With a fin around it. */
const tail: Stretched = (w, h) => {
  const fin = `M0 0H${w * 0.2}C${w * 0.6} 0 ${w * 0.9} ${h * 0.2} ${w} ${h * 0.5}C${w * 0.9} ${h * 0.8} ${w * 0.6} ${h} ${w * 0.2} ${h}H0z`;
  const body = `M0 0H${w * 0.2}Q${w * 0.6} ${h * 0.12} ${w * 0.92} ${h * 0.5}Q${w * 0.6} ${h * 0.88} ${w * 0.2} ${h}H0z`;
  return path(fin, darker(EEL, 0.25)) + clipped(side(w, h), body);
};

export const eelParts: Record<string, Stretched> = {
  'eel head': head,
  'eel trunk': trunk(side),
  'eel belly': trunk(belly),
  'slit eel belly': trunk(belly, true),
  'eel tail': tail,
};
