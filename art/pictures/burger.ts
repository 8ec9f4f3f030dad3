/** The layers of a hamburger, each a round slab seen from above at a slant, so that they can be piled up. */
import { ball, clipped, darker, dice, ellipsePath, lighter, line, oval, path, shine, solid, turned } from '../draw.ts';
import { type Food, thing } from './foods.ts';

const CRUST = '#df9138';

/** A round slab: its upper face lies at this height, and its side is so high. */
const slab = (y: number, high: number, rx: number, ry: number, colour: string) =>
  solid(`M${64 - rx} ${y}v${high}a${rx} ${ry} 0 0 0 ${2 * rx} 0v${-high}z`, darker(colour, 0.18), 4) + ball(64, y, rx, ry, colour, 3);

const bunBottom =
  solid('M4 44v18c0 20 26 32 60 32s60-12 60-32V44z', CRUST, 7) +
  oval(64, 44, 60, 22, darker(CRUST, 0.15)) +
  oval(64, 43, 57, 20, '#fbe3b0') +
  oval(64, 42, 47, 15, '#fff1cf') +
  [36, 54, 78, 92, 66, 46].map((x, i) => oval(x, [42, 34, 36, 44, 51, 50][i], 4, 1.7, '#f0cf92')).join('');

const seed = (x: number, y: number, angle: number) => turned(oval(x, y, 5, 3, '#fff0c4') + oval(x, y + 1, 4, 1.6, '#f2d796'), angle, x, y);
const bunTop =
  solid('M4 84C4 44 30 22 64 22s60 22 60 62c0 14-26 22-60 22S4 98 4 84z', CRUST, 9) +
  shine(38, 42, 18, 7, -34, 0.35) +
  seed(40, 52, -20) +
  seed(60, 38, 10) +
  seed(84, 44, 30) +
  seed(52, 68, 15) +
  seed(76, 62, -15) +
  seed(102, 66, 35) +
  seed(24, 74, -35);

/** Meat that was chopped and pressed: its face is uneven. */
function patty(colour: string, more: string): string {
  const roll = dice(7);
  const crumbs = Array.from({ length: 26 }, () => {
    const [angle, far] = [roll() * 2 * Math.PI, 0.25 + 0.65 * roll()];
    return oval(
      64 + 58 * far * Math.cos(angle),
      54 + 21 * far * Math.sin(angle),
      3.4,
      1.7,
      roll() > 0.5 ? lighter(colour, 0.22) : darker(colour, 0.16),
    );
  });
  return slab(54, 15, 61, 23, colour) + crumbs.join('') + clipped(more, ellipsePath(64, 54, 57, 20));
}
const grillMarks = line('M14 62 54 28M34 76 82 30M60 80 108 36M88 80 122 50', '#42210f', 6, 'opacity=".75"');

const meltedCheese =
  solid(
    'M64 26 118 44q8 4 7 12l-2 9q-4 6-8-2l-2-4-34 15q-3 2-4 8l-3 16q-5 8-9 0l-4-16q-1-6-5-8L15 58l-3 7q-4 7-8 0l-1-9q0-8 7-11z',
    '#ffc62e',
    5,
  ) +
  path('M64 31 112 47 70 68q-6 3-12 0L15 47z', '#ffd95a') +
  oval(48, 46, 7, 2.8, '#f2b01e') +
  oval(80, 50, 6, 2.4, '#f2b01e') +
  oval(66, 38, 5, 2, '#f2b01e');

/** A leaf lies with its curled edge over the rim. */
const frill = (y: number, rx: number, ry: number, wave: number, colour: string) => {
  const count = 16;
  const at = (n: number, grow: number) => {
    const angle = (n / count) * 2 * Math.PI;
    return `${(64 + (rx + grow) * Math.cos(angle)).toFixed(1)} ${(y + (ry + grow) * Math.sin(angle)).toFixed(1)}`;
  };
  return solid(`M${at(0, 0)}${Array.from({ length: count }, (_, n) => `Q${at(n + 0.5, wave)} ${at(n + 1, 0)}`).join('')}z`, colour, 4);
};
const lettuce =
  frill(66, 58, 22, 9, '#5fae3c') +
  frill(60, 57, 20, 8, '#8ed05c') +
  frill(58, 42, 12, 5, '#a9de78') +
  line('M22 58q40-8 84 0M44 50l12 6M74 48l-8 7M42 68l14-8M84 66l-12-7', '#d6f0b4', 3);

const tomatoSlice = (x: number, y: number) =>
  `<g transform="translate(${x - 64} ${y - 54})">${slab(54, 6, 33, 14, '#e0281c')}${oval(64, 54, 28, 11, '#ff7a5c')}${[
    0, 60, 120, 180, 240, 300,
  ]
    .map(angle => {
      const [dx, dy] = [Math.cos((angle * Math.PI) / 180), Math.sin((angle * Math.PI) / 180)];
      return oval(64 + 17 * dx, 54 + 6.6 * dy, 5.4, 2.6, '#c81e14') + oval(64 + 17 * dx, 54 + 6.6 * dy, 2, 1.2, '#ffe08a');
    })
    .join('')}</g>`;
const tomato = tomatoSlice(64, 46) + tomatoSlice(35, 58) + tomatoSlice(93, 58) + tomatoSlice(64, 70);

export const burger: Record<string, Food> = {
  'bun bottom': thing(bunBottom),
  'bun top': thing(bunTop),
  'burger bun': thing(`<g transform="translate(0 26)">${bunBottom}</g><g transform="translate(0 -14)">${bunTop}</g>`),
  patty: { ...thing(patty('#85502e', grillMarks)), cuts: { raw: patty('#cf6660', '') } },
  'melted cheese': thing(meltedCheese),
  'burger lettuce': thing(lettuce),
  'burger tomato': thing(tomato),
};
