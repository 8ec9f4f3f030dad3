/** What furnishes and decorates a home, and a kebab shop. Each may come in a colour of its own. */
import {
  at,
  ball,
  box,
  centred,
  clipped,
  darker,
  ellipsePath,
  lighter,
  line,
  oval,
  path,
  rect,
  roundedBox,
  shine,
  solid,
} from '../draw.ts';
import { noto } from '../noto.ts';
import type { Stretched } from './stretched.ts';
import type { Painted } from './tools.ts';

const STEEL = '#cfd6dc';
const WOOD = '#a8623a';
const DARK = '#4a4d52';
const BRASS = '#e2ab3a';
const PINE = '#3f8f4a';

/** Of tiles, seen from the front. */
const roof: Stretched = (w, h, c = '#c4573c') => {
  const slope = Math.min(w * 0.16, h);
  const rows = Math.max(2, Math.round(h / 26));
  const d = `M${slope} 0H${w - slope}L${w} ${h}H0z`;
  const tile = Math.max(20, w / 20);
  const tileRow = (row: number) =>
    Array.from({ length: Math.ceil(w / tile) + 1 }, (_, i) => {
      const x = (i - (row % 2) / 2) * tile;
      return path(
        `M${x} ${(row * h) / rows}h${tile}v${h / rows}q${-tile / 2} ${h / rows / 2} ${-tile} 0z`,
        (i + row) % 3 ? c : lighter(c, 0.12),
        `stroke="${darker(c, 0.25)}" stroke-width="2.5"`,
      );
    }).join('');
  return (
    clipped(Array.from({ length: rows }, (_, i) => tileRow(rows - 1 - i)).join(''), d) +
    box(slope - 6, 0, w - 2 * slope + 12, 11, 5, darker(c, 0.1), 3)
  );
};

/** With a fringe at both ends. */
const carpet: Stretched = (w, h, c = '#c4455a') => {
  const fringe = Math.min(14, w * 0.06);
  const rows = Math.max(4, Math.round(h / 12));
  const [x, y] = [w / 2, h / 2];
  const lozenge = (size: number, colour: string) =>
    path(`M${x - size * w * 0.4} ${y}L${x} ${y - size * h * 0.4}L${x + size * w * 0.4} ${y}L${x} ${y + size * h * 0.4}z`, colour);
  return (
    Array.from({ length: rows }, (_, i) => line(`M3 ${((i + 0.5) * h) / rows}H${w - 3}`, '#f7e6c4', 4)).join('') +
    box(fringe, 0, w - 2 * fringe, h, 4, c, 4) +
    `<rect x="${fringe + 8}" y="8" width="${w - 2 * fringe - 16}" height="${h - 16}" fill="none" stroke="#f7d98a" stroke-width="3"/>` +
    lozenge(0.9, lighter(c, 0.45)) +
    lozenge(0.6, darker(c, 0.2)) +
    lozenge(0.3, '#f7d98a')
  );
};

/** Of cloth, to be rolled up; its hem is weighted. */
const blind: Stretched = (w, h, c = '#f0d9a8') =>
  rect(0, 0, w, h - 6, 0, c) +
  Array.from({ length: Math.floor(h / 34) }, (_, i) => rect(0, i * 34, w, 5, 0, darker(c, 0.08))).join('') +
  box(-4, h - 16, w + 8, 16, 6, darker(c, 0.3), 4);

const drawerFront: Stretched = (w, h, c = WOOD) =>
  box(0, 0, w, h, 7, c, 4) +
  rect(10, 10, w - 20, h - 20, 5, darker(c, 0.18)) +
  box(12, 12, w - 24, h - 24, 4, lighter(c, 0.08), 3) +
  box(w / 2 - 36, Math.min(h / 2, 24) - 9, 72, 18, 9, BRASS, 4);
/** Pulled out and seen from above, its front below. */
const openDrawer: Stretched = (w, h, c = WOOD) => {
  const front = Math.min(48, h * 0.3);
  return (
    box(5, 0, w - 10, h - front + 8, 6, lighter(c, 0.12), 3) +
    rect(17, 10, w - 34, h - front - 2, 4, darker(c, 0.5)) +
    rect(21, 20, w - 42, h - front - 12, 3, darker(c, 0.28)) +
    `<g transform="translate(0 ${h - front})">${drawerFront(w, front, c)}</g>`
  );
};

/** With two doors, as wide as wanted. */
const wideCupboard: Stretched = (w, h, c = WOOD) => {
  const door = (x: number, knob: number) =>
    box(x, 9, w / 2 - 13, h - 18, 5, lighter(c, 0.12), 3) +
    rect(x + 13, 22, w / 2 - 39, h - 44, 4, darker(c, 0.1)) +
    ball(knob, h / 2, 7, 7, BRASS, 2);
  return box(0, 0, w, h, 8, c, 4) + door(9, w / 2 - 12) + door(w / 2 + 4, w / 2 + 12);
};
const openWideCupboard: Stretched = (w, h, c = WOOD) => {
  const leaf = Math.min(26, w * 0.13);
  const door = `M0 4L${leaf} 14V${h - 14}L0 ${h - 4}z`;
  return (
    box(0, 0, w, h, 8, c, 4) +
    rect(leaf - 4, 9, w - 2 * leaf + 8, h - 18, 3, darker(c, 0.5)) +
    rect(leaf, 18, w - 2 * leaf, h - 30, 2, darker(c, 0.3)) +
    solid(door, lighter(c, 0.2), 3) +
    `<g transform="translate(${w} 0) scale(-1 1)">${solid(door, lighter(c, 0.2), 3)}</g>`
  );
};

export const stretchedHome: Record<string, Stretched> = {
  'wide cupboard': wideCupboard,
  'open wide cupboard': openWideCupboard,
  carpet,
  roof,
  blind,
  'drawer front': drawerFront,
  'open drawer': openDrawer,
};

const flowers = [
  [64, 22, 44, 0],
  [34, 34, 36, -24],
  [95, 34, 36, 24],
] as const;
const bricks = (c: string) =>
  Array.from({ length: 7 }, (_, row) =>
    Array.from({ length: 6 }, (_, i) =>
      rect(i * 24 - (row % 2) * 12 + 1, 28 + row * 14 + 1, 22, 12, 2, (i + row) % 3 ? c : lighter(c, 0.16)),
    ).join(''),
  ).join('');

const hearth = (c = '#b5523c', fire: string) =>
  clipped(rect(6, 24, 116, 102, 0, '#e9cdb8') + bricks(c), roundedBox(8, 24, 112, 102, 2)) +
  path('M28 126V82q0-30 36-30t36 30v44z', '#3a241c') +
  fire +
  line('M42 118 88 112M42 112l46 6', '#7a4a2a', 9) +
  box(0, 10, 128, 18, 4, '#8a5432', 4) +
  rect(2, 121, 124, 7, 2, '#8d979e');

export const home: Record<string, Painted> = {
  lamp: (c = '#f6c65a') =>
    oval(64, 120, 26, 7, darker(BRASS, 0.3)) +
    oval(64, 117, 26, 7, BRASS) +
    box(61, 46, 6, 72, 2, BRASS, 2) +
    solid('M44 4h40l18 46H26z', c, 6) +
    oval(64, 50, 38, 5, lighter(c, 0.6)) +
    line('M96 52v16', darker(c, 0.3), 2) +
    ball(96, 70, 3, 3, darker(c, 0.2), 1),
  'hanging lamp': (c = '#b79ae0') =>
    line('M64 0v30', darker(c, 0.5), 5) +
    oval(64, 84, 26, 18, '#fff6d0') +
    solid('M52 26h24q38 12 46 54H6q8-42 46-54z', c, 7) +
    line('M8 80h112', darker(c, 0.25), 5) +
    shine(38, 52, 6, 16, 34, 0.6),
  'washing machine': (c = '#f3f5f6') =>
    rect(20, 119, 14, 7, 2, DARK) +
    rect(94, 119, 14, 7, 2, DARK) +
    box(10, 4, 108, 116, 9, c, 5) +
    rect(16, 10, 96, 20, 5, darker(c, 0.1)) +
    rect(22, 14, 30, 12, 3, '#ffffff') +
    ball(76, 20, 7, 7, '#4aa3df', 2) +
    oval(98, 20, 4, 4, '#6bbf59') +
    ball(64, 75, 39, 39, STEEL, 5) +
    oval(64, 75, 30, 30, '#35454d') +
    clipped(
      path('M34 78q15-10 30 0t30 0v30H34z', '#7cc9ea') + ball(50, 88, 14, 9, '#e2574b', 3) + ball(76, 92, 15, 9, '#f7c83a', 3),
      ellipsePath(64, 75, 30, 30),
    ) +
    shine(51, 60, 10, 5, -40, 0.5),
  piano: (c = '#7a4128') =>
    rect(10, 74, 11, 48, 2, darker(c, 0.35)) +
    rect(107, 74, 11, 48, 2, darker(c, 0.35)) +
    box(6, 12, 116, 60, 5, c, 5) +
    box(2, 6, 124, 10, 4, lighter(c, 0.15), 3) +
    rect(18, 24, 92, 26, 4, darker(c, 0.2)) +
    path('M44 26h19v22H44zM65 26h19v22H65z', '#fffaf0') +
    line('M48 32h11M48 38h11M69 32h11M69 38h11', DARK, 1.6) +
    rect(14, 76, 100, 46, 2, darker(c, 0.28)) +
    box(0, 60, 128, 18, 3, c, 3) +
    rect(8, 58, 112, 13, 1, '#ffffff') +
    Array.from(
      { length: 13 },
      (_, i) =>
        line(`M${16 + i * 8} 58v13`, '#b9b2a8', 1.2) + (i % 7 === 2 || i % 7 === 6 ? '' : rect(13.5 + i * 8, 58, 5, 8, 0.5, '#2c2e31')),
    ).join('') +
    line('M56 118h6M67 118h6', BRASS, 4),
  vase: (c = '#4f8fd0') =>
    flowers.map(([x, y, size, lean]) => line(`M64 70L${x} ${y + 8}`, PINE, 4) + centred(noto('rosette'), x, y, size, lean)).join('') +
    solid('M50 56h28q-2 10 6 16 16 10 16 26 0 18-20 28H48q-20-10-20-28 0-16 16-26 8-6 6-16z', '#fbfdff', 6) +
    clipped(
      rect(20, 84, 88, 22, 0, c) + line('M28 95q6-9 12 0t12 0 12 0 12 0 12 0 12 0', '#ffffff', 3.5) + rect(20, 112, 88, 4, 0, c),
      'M50 56h28q-2 10 6 16 16 10 16 26 0 18-20 28H48q-20-10-20-28 0-16 16-26 8-6 6-16z',
    ) +
    box(46, 52, 36, 8, 4, c, 2),
  cushion: (c = '#f29a4a') =>
    solid('M8 18Q64 30 120 18 110 64 120 110 64 98 8 110 18 64 8 18z', c, 8) +
    line('M18 28Q64 38 110 28 102 64 110 100 64 90 18 100 26 64 18 28z', lighter(c, 0.45), 3, 'stroke-dasharray="8 7"') +
    line('M64 64 44 50M64 64 84 50M64 64 44 78M64 64 84 78', darker(c, 0.18), 4) +
    ball(64, 64, 7, 7, lighter(c, 0.3), 2),
  'pen cup': (c = '#4f8fd0') =>
    solid('M26 6h76l-8 112q-1 8-9 8H43q-8 0-9-8z', c, 7) +
    box(22, 4, 84, 14, 6, lighter(c, 0.2), 3) +
    path('M29 46h70l-1 14H30zM32 84h64l-1 14H33z', lighter(c, 0.5)),
  /** At the end of a cord, to pull a blind. */
  'pull ring': (c = BRASS) =>
    line('M64 0v66', '#f7ecd4', 9) +
    `<circle cx="64" cy="94" r="23" fill="none" stroke="${darker(c, 0.3)}" stroke-width="15"/>` +
    `<circle cx="64" cy="93" r="23" fill="none" stroke="${lighter(c, 0.15)}" stroke-width="10"/>`,
  reindeer: () => noto('deer'),
  santa: () => noto('santa-claus-light-skin-tone'),
  wreath: (c = PINE) =>
    Array.from({ length: 22 }, (_, i) => {
      const lean = (i * 360) / 22;
      return `<g transform="rotate(${lean} 64 62)">${solid('M50 22Q58-2 84 4 84 26 60 32z', i % 2 ? c : lighter(c, 0.16), 3)}</g>`;
    }).join('') +
    [30, 80, 150, 210, 280, 330].map(a => `<g transform="rotate(${a} 64 62)">${ball(64, 18, 6, 6, '#e2382c', 2)}</g>`).join('') +
    solid('M64 102 34 88v32zM64 102l30-14v32z', '#e2382c', 4) +
    ball(64, 103, 9, 9, '#f0574a', 3),
  stocking: (c = '#d8342c') =>
    solid('M40 26h48v46q0 10 14 18 14 8 14 20 0 14-16 14-40 0-54-14-8-8-6-24z', c, 7) +
    path('M102 90q14 8 14 20 0 14-16 14l-10-.5Q84 104 102 90z', '#4f9a4c') +
    centred(noto('star'), 64, 62, 28) +
    box(32, 8, 64, 24, 12, '#ffffff', 5) +
    line('M92 10q12-12 10 4', darker(c, 0.2), 4),
  bauble: (c = '#d8342c') =>
    line('M64 16q-8-14 2-14t2 12', BRASS, 3.5) +
    box(52, 14, 24, 14, 3, BRASS, 3) +
    ball(64, 76, 50, 50, c, 9) +
    clipped(
      rect(10, 62, 108, 26, 0, lighter(c, 0.75)) + line('M10 75l9-8 9 16 9-16 9 16 9-16 9 16 9-16 9 16 9-16 9 16 9-16', c, 3.5),
      ellipsePath(64, 76, 50, 50),
    ) +
    shine(44, 46, 13, 7, -38, 0.6),
  'cold fireplace': (c?: string) => hearth(c, ''),
  fireplace: (c?: string) => hearth(c, centred(noto('fire'), 64, 90, 58)),
  candlestick: (c = BRASS) =>
    oval(64, 116, 36, 10, darker(c, 0.35)) +
    ball(64, 112, 36, 10, c, 4) +
    solid('M58 46h12q-4 18 0 26 6 10 0 18-2 8 6 22H52q8-14 6-22-6-8 0-18 4-8 0-26z', c, 4) +
    oval(64, 44, 34, 9, darker(c, 0.3)) +
    ball(64, 41, 34, 9, c, 3) +
    box(50, 16, 28, 24, 4, lighter(c, 0.1), 4) +
    oval(64, 17, 14, 4, darker(c, 0.55)),
  'lit candlestick': (c?: string) => at(home.candlestick(c), 14, 28, 0.78) + centred(noto('candle'), 64, 22, 62),
  'winter window': (c = WOOD) =>
    box(6, 6, 116, 112, 8, c, 5) +
    rect(16, 16, 96, 92, 5, '#27427a') +
    clipped(
      oval(88, 36, 13, 13, '#fff3c4') +
        oval(40, 112, 54, 26, '#eaf4ff') +
        oval(100, 114, 44, 20, '#cfe2f7') +
        centred(noto('evergreen-tree'), 36, 78, 42) +
        [24, 46, 76, 100, 30, 58, 92, 70, 104, 22].map((x, i) => oval(x, 24 + ((i * 37) % 70), 2.6, 2.6, '#ffffff')).join(''),
      'M16 16h96v92H16z',
    ) +
    rect(60, 16, 8, 92, 0, c) +
    rect(16, 57, 96, 8, 0, c) +
    box(0, 110, 128, 14, 5, lighter(c, 0.15), 3) +
    path('M2 112q10-12 24-6 10-8 24 0 14-8 26 0 14-8 26 0 12-4 22 6z', '#ffffff'),

  'spit of meat': (c = '#a8562c') =>
    box(60, 0, 8, 126, 3, STEEL, 2) +
    oval(64, 119, 40, 8, darker(STEEL, 0.35)) +
    ball(64, 115, 40, 8, STEEL, 3) +
    solid('M26 16q38-12 76 0L82 104q-18 8-36 0z', c, 8) +
    clipped(
      Array.from({ length: 8 }, (_, i) =>
        line(`M20 ${26 + i * 11}q22 ${i % 2 ? 9 : -3} 44 3t44-2`, i % 2 ? lighter(c, 0.32) : darker(c, 0.28), 4),
      ).join(''),
      'M26 16q38-12 76 0L82 104q-18 8-36 0z',
    ) +
    ball(64, 12, 12, 9, '#f4614a', 3),
  'shaved meat': (c = '#a8562c') =>
    Array.from({ length: 17 }, (_, i) => {
      const x = 64 + Math.cos(i * 2.4) * (52 - i * 2.6);
      const y = 92 - i * 3;
      return `<g transform="rotate(${((i * 67) % 90) - 45} ${x} ${y})">${solid(`M${x - 24} ${y - 6}q24-14 48 2l-4 11q-20-12-42-1z`, i % 3 ? c : lighter(c, 0.25), 3)}</g>`;
    }).join(''),
  'fries box': (c = '#e2382c') =>
    path('M20 26q44 34 88 0l-4 36H24z', darker(c, 0.4)) +
    solid('M12 22q52 52 104 0l-14 98q-38 10-76 0z', c, 7) +
    centred(noto('star'), 64, 88, 40),
  'drinks machine': (c = '#5b6369') =>
    [
      [4, '#ffa52c'],
      [66, '#d8425c'],
    ]
      .map(([x, juice]) =>
        at(
          box(0, 10, 58, 66, 8, '#e6f4f8', 4) +
            rect(5, 24, 48, 48, 5, juice as string) +
            shine(14, 42, 4, 16, 0, 0.45) +
            rect(-1, 4, 60, 11, 5, c) +
            rect(24, 84, 10, 16, 2, STEEL) +
            box(19, 82, 20, 8, 3, '#e2382c', 2),
          x as number,
          0,
        ),
      )
      .join('') +
    box(2, 74, 124, 12, 4, c, 3) +
    box(6, 108, 116, 16, 5, c, 4) +
    rect(56, 86, 16, 24, 0, darker(c, 0.2)) +
    rect(14, 108, 100, 4, 2, lighter(c, 0.4)),
};
