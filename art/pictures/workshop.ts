/** What it takes to restore a cleaver: the knife in pieces, and the tools. */
import { ball, box, clipped, darker, lighter, line, oval, path, rect, shine, solid, turned } from '../draw.ts';
import { noto } from '../noto.ts';
import { type Stretched, stretched } from './stretched.ts';
import type { Painted } from './tools.ts';

const STEEL = '#cfd6dc';
const WOOD = '#a8623a';
const DARK = '#4a4d52';

/** A path that is drawn in a box of 690 x 260, stretched to w x h. */
const fitted = (d: string, w: number, h: number) =>
  d.replace(/(-?[\d.]+) (-?[\d.]+)/g, (_, x, y) => `${((x * w) / 690).toFixed(1)} ${((y * h) / 260).toFixed(1)}`);
/** The edge lies below, the tang for the handle on the right. */
const outline = (w: number, h: number) =>
  fitted(
    'M20 30Q20 10 40 10L474 4Q492 4 492 22L492 72Q494 86 508 86L668 92Q684 93 684 107Q684 121 668 122L508 128Q494 128 492 142L492 232Q492 252 472 252L130 256Q24 254 20 170z',
    w,
    h,
  );
const onBlade =
  (fill: Stretched): Stretched =>
  (w, h, c) =>
    clipped(fill(w, h, c), outline(w, h));

const blade: Stretched = (w, h, c = STEEL) =>
  solid(outline(w, h), c, h * 0.03) +
  clipped(
    path(fitted('M0 204Q240 226 492 206L492 260L0 260z', w, h), lighter(c, 0.35)) +
      line(fitted('M0 204Q240 226 492 206', w, h), darker(c, 0.18), h * 0.012) +
      path(fitted('M250 0L330 0L220 260L140 260z', w, h), '#ffffff', 'opacity=".16"') +
      path(fitted('M350 0L370 0L260 260L240 260z', w, h), '#ffffff', 'opacity=".16"'),
    outline(w, h),
  ) +
  oval(w * 0.08, h * 0.17, h * 0.05, h * 0.05, darker(c, 0.65));

const handle: Stretched = (w, h, c = WOOD) => {
  const d = `M0 ${h * 0.14}Q0 0 ${h * 0.14} 0H${w * 0.86}Q${w} 0 ${w} ${h * 0.5}T${w * 0.86} ${h}H${h * 0.14}Q0 ${h} 0 ${h * 0.86}z`;
  const grain = [0.24, 0.46, 0.7]
    .map((y, i) => `M${w * (0.06 + i * 0.05)} ${h * y}q${w * 0.4} ${h * (i % 2 ? -0.08 : 0.08)} ${w * 0.76} 0`)
    .join('');
  return solid(d, c, h * 0.08) + clipped(line(grain, darker(c, 0.2), h * 0.035) + rect(0, 0, w * 0.07, h, 0, '#d9a441'), d);
};

/** They fill any box: the parts of the knife, and what may lie on its blade. */
export const knifeParts: Record<string, Stretched> = {
  'cleaver blade': blade,
  'blade coat': onBlade((w, h, c = '#8fd3ee') => rect(0, 0, w, h, 0, c)),
  'blade stains': onBlade(stretched.stains),
  'blade foam': onBlade(stretched.foam),
  'blade edge': (w, h, c = '#ffffff') => line(fitted('M470 249L130 252Q40 250 26 200', w, h), c, h * 0.035),
  'knife handle': handle,
};

const tin = (c: string) => box(34, 40, 60, 84, 10, c, 6) + rect(34, 58, 60, 40, 0, '#fff8e8');

export const workshop: Record<string, Painted> = {
  screwdriver: () => noto('screwdriver'),
  'water gun': () => noto('water-pistol'),
  screw: (c = '#f0c040') =>
    ball(64, 64, 58, 58, c, 9) + turned(rect(20, 56, 88, 16, 4, darker(c, 0.55)) + rect(56, 20, 16, 88, 4, darker(c, 0.55)), 30),
  'long screw': (c = STEEL) =>
    turned(
      solid('M52 40h24v66l-12 20-12-20z', c, 4) +
        line('M50 56l28-8M50 72l28-8M50 88l28-8M52 104l24-8', darker(c, 0.35), 4) +
        solid('M32 40q0-30 32-30t32 30z', lighter(c, 0.2), 5) +
        line('M52 22h24', darker(c, 0.5), 6),
      32,
    ),
  'oil can': (c = '#e2574b') =>
    line('M70 84 122 18', darker(c, 0.3), 8) +
    line('M16 76q-16 24 10 36', darker(c, 0.2), 8) +
    solid('M20 122q-6-52 44-64 48 12 42 64z', c, 7) +
    box(44, 44, 40, 18, 6, darker(c, 0.15), 4) +
    ball(62, 94, 18, 18, '#f6c93a', 4),
  'spray can': (c = '#3f8fc4') =>
    tin(c) +
    solid('M40 42q2-16 24-16t24 16z', STEEL, 4) +
    box(52, 6, 24, 22, 5, '#e2574b', 3) +
    oval(52, 14, 4, 4, DARK) +
    ball(56, 80, 14, 12, '#b5622c', 3) +
    line('M78 68v22', lighter(c, 0.2), 6),
  sandblaster: (c = '#f0a03a') =>
    line('M92 84q6 40 34 34', DARK, 11) +
    solid('M74 52h28l-4 56H80z', darker(c, 0.15), 5) +
    box(38, 34, 74, 28, 10, c, 5) +
    box(20, 38, 22, 20, 4, STEEL, 3) +
    box(4, 42, 18, 12, 3, DARK, 2) +
    box(62, 8, 34, 30, 8, lighter(c, 0.4), 4) +
    line('M74 68q-12 8-2 18', DARK, 6),
  'bench grinder': (c = '#5f8fc4') =>
    box(18, 108, 92, 16, 5, DARK, 3) +
    solid('M46 74h36l10 36H36z', darker(c, 0.2), 4) +
    box(36, 38, 56, 44, 14, c, 6) +
    line('M18 60h92', STEEL, 9) +
    [22, 106].map(x => ball(x, 60, 21, 36, '#a8a39c', 6) + oval(x, 60, 7, 12, DARK)).join('') +
    ball(64, 60, 9, 9, '#7df0a0', 3),
  'paste tube': (c = '#f3f5f6') =>
    turned(
      solid('M34 4h60l-8 92H42z', c, 5) +
        path('M37 34h54l-3 34H40z', '#5fae8a') +
        rect(30, 2, 68, 11, 3, '#9aa6ae') +
        box(52, 96, 24, 22, 5, '#5fae8a', 3),
      32,
    ),
  polisher: (c = '#5fae4a') =>
    box(54, 14, 70, 30, 14, c, 5) +
    line('M120 28q10 20-2 40', DARK, 5) +
    box(22, 18, 46, 44, 12, darker(c, 0.12), 5) +
    rect(34, 60, 22, 20, 3, STEEL) +
    solid('M2 96q0-18 43-18t43 18v6H2z', DARK, 4) +
    box(2, 98, 86, 20, 9, '#fff4dc', 4),
  whetstone: (c = '#8d979e') =>
    box(4, 84, 120, 24, 5, '#c98a4b', 4) +
    solid('M16 46 30 34h84l-6 50H12z', c, 3) +
    path('M16 46 30 34h84l-10 14z', lighter(c, 0.4)) +
    shine(40, 62, 12, 3, -4, 0.4),
};
