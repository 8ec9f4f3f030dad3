/** What places are put together from. Heights follow the box, repeated pieces keep their shape; `u` is one unit of a full screen. */
import { at, ball, blend, box, darker, lighter, line, oval, path, rect } from '../../draw.ts';
import type { Time } from './light.ts';

/** What a look tells a place besides its size. */
export interface Setting {
  time: Time;
  /** Of walls, awnings and whatever else is painted. */
  colour?: string;
  /** Of furniture. */
  second?: string;
  /** What is seen through its window, hangs over its counter or grows in its field. */
  shows?: string;
}
/** The middle stays free for play. */
export type Place = (w: number, h: number, setting: Setting) => string;

export const unit = (w: number, h: number) => Math.min(h / 1334, (w / 750) * 1.4);

export const repeat = (length: number, step: number, draw: (at: number, i: number) => string) =>
  Array.from({ length: Math.ceil(length / step) + 1 }, (_, i) => draw(i * step, i)).join('');
export const fillBox = (w: number, h: number, from: string, to: string, y = 0) => {
  const b = blend(from, to);
  return b.defs + rect(0, y, w, h, 0, b.fill);
};
/** A picture whose foot stands at x, y. */
export const stand = (svg: string, x: number, y: number, size: number, shadow = true) =>
  (shadow ? oval(x, y, size * 0.38, size * 0.06, '#2a1408', 'opacity=".14"') : '') + at(svg, x - size / 2, y - size * 0.96, size / 128);

export const hills = (w: number, y: number, u: number, c: string) =>
  oval(w * 0.2, y + 30 * u, w * 0.55, 150 * u, lighter(c, 0.22)) + oval(w * 0.85, y + 40 * u, w * 0.52, 180 * u, lighter(c, 0.1));

export const meadow = (w: number, h: number, y: number, u: number, from = '#a9da6c', to = '#6fb544') =>
  fillBox(w, h - y, from, to, y) +
  repeat(h - y, 130 * u, (dy, r) =>
    repeat(w, 230 * u, (x, i) =>
      path(
        `M${x + ((r * 97 + i * 31) % 90) * u} ${y + dy + 60 * u}q${5 * u}-${18 * u} ${2 * u}-${22 * u} ${8 * u} ${6 * u} ${8 * u} ${20 * u} ${4 * u}-${12 * u} ${10 * u}-${16 * u}-${2 * u} ${10 * u}-${6 * u} ${18 * u}z`,
        darker(to, 0.25),
        'opacity=".35"',
      ),
    ),
  );

/** Seen at a slant, with a light front edge and cupboards below. */
export const worktop = (w: number, h: number, top: number, foot: number, u: number, c: string, front: string) =>
  fillBox(w, foot - top, lighter(c, 0.12), c, top) +
  repeat(foot - top, 74 * u, (y, i) =>
    line(
      `M${((i * 211) % 400) * u} ${top + y + 40 * u}h${150 * u}M${(420 + ((i * 137) % 200)) * u} ${top + y + 58 * u}h${210 * u}`,
      darker(c, 0.1),
      4 * u,
      'opacity=".6"',
    ),
  ) +
  rect(0, top, w, 10 * u, 0, darker(c, 0.2), 'opacity=".35"') +
  rect(0, foot - 4 * u, w, 26 * u, 0, lighter(c, 0.45)) +
  rect(0, foot + 22 * u, w, h - foot, 0, darker(front, 0.22)) +
  repeat(
    w,
    250 * u,
    x =>
      box(x + 12 * u, foot + 40 * u, 226 * u, Math.max(60 * u, h - foot), 14 * u, front, 4 * u) +
      rect(x + 90 * u, foot + 66 * u, 70 * u, 14 * u, 7 * u, lighter(front, 0.6)),
  );

/** A string from side to side with things hanging on it. */
export const garland = (w: number, y: number, sag: number, size: number, count: number, thing: string) =>
  line(`M0 ${y}Q${w / 2} ${y + sag * 2} ${w} ${y}`, '#6b4a3a', Math.max(2, size * 0.05)) +
  Array.from({ length: count }, (_, i) => {
    const t = (i + 0.5) / count;
    return at(thing, w * t - size / 2, y + sag * 4 * t * (1 - t) - size * 0.06, size / 128);
  }).join('');

export const bulb = ball(64, 40, 26, 30, '#ffe07a', 6) + rect(54, 0, 20, 14, 3, '#6b4a3a');
