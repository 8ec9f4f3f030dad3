/** An apple pie, seen from above, step by step; all have one outline. Its strips lie where level 32586 lets the player weave them. */
import { ball, box, clipped, darker, dice, ellipsePath, fan, lighter, line, oval, rect, shine, solid, turned } from '../draw.ts';
import { type Food, thing } from './foods.ts';
import { inside } from './pieces.ts';
import type { Stretched } from './stretched.ts';

const DOUGH = '#f8e3b8';
const EGG = '#f6cc68';
const CRUST = '#d98f38';
const DISH = '#d9483f';

const ring = (r: number, colour: string, width: number) => line(ellipsePath(64, 64, r, r), colour, width);
const dish =
  oval(64, 66, 62, 61, darker(DISH, 0.35)) +
  fan(36, 0, 350, angle => turned(ball(64, 6, 5.6, 4.6, DISH, 1.5), angle)) +
  oval(64, 64, 59, 59, DISH) +
  oval(64, 64, 54, 54, darker(DISH, 0.22)) +
  oval(64, 66, 51, 50, darker(DISH, 0.08));
/** Peeled. */
const appleFlesh = solid('M64 26C42 6 6 18 8 62c2 36 30 60 56 52 26 8 54-16 56-52C122 18 86 6 64 26z', '#fbe7a4', 6);
const appleCore =
  oval(64, 68, 20, 26, '#f3d27c') +
  line('M64 26q-4-10 2-20', '#6b4a3a', 6) +
  [-1, 1].map(side => turned(oval(64 + side * 8, 68, 4, 9, '#7a4522'), side * -14, 64 + side * 8, 68)).join('');

/** Dough that lies in the dish and over its edge. */
const crust = (c: string, filled: string) =>
  oval(64, 65.5, 58.5, 58, darker(c, 0.25)) + oval(64, 64, 58.5, 58, c) + oval(64, 64, 51, 51, darker(c, 0.14)) + filled;
const lined = (c: string, filled: string) => dish + crust(c, filled);
const bottom = oval(64, 66, 49, 48, lighter(DOUGH, 0.25)) + shine(40, 42, 12, 4, -40, 0.6);
const pricks = [-32, -16, 0, 16, 32]
  .flatMap((x, i) => [-32, -16, 0, 16, 32].map(y => ({ x: 64 + x + (i % 2) * 2, y: 64 + y })))
  .filter(({ x, y }) => Math.hypot(x - 64, y - 64) < 42)
  .map(({ x, y }) => [-3, 0, 3].map(dx => oval(x + dx, y, 1, 1.7, darker(DOUGH, 0.42))).join(''))
  .join('');

/** Cubes of apple in caramel. */
const filling = (() => {
  const roll = dice(11);
  const cubes = Array.from({ length: 84 }, (_, i) => {
    const far = 46 * Math.sqrt((i + 0.5) / 84);
    const x = 64 + far * Math.cos(i * 2.4);
    const y = 64 + far * Math.sin(i * 2.4);
    return turned(
      box(x - 4.2, y - 4, 8.4, 8, 1.8, i % 3 ? '#fbdc8c' : '#f4c566', 1.6),
      Math.round(roll() * 90),
      +x.toFixed(1),
      +y.toFixed(1),
    );
  });
  return oval(64, 64, 51, 51, '#c9762a') + oval(64, 63, 49, 48, '#dc8f38') + clipped(cubes.join(''), ellipsePath(64, 64, 50, 50));
})();

const PLACES = [28, 52, 76, 100];
const WIDE = 14;
const strip = (x: number, y: number, w: number, h: number, c: string) =>
  rect(x, y, w, h, 0, darker(c, 0.24)) +
  (h > w
    ? rect(x, y, w - 1.6, h, 0, c) + rect(x + 1.4, y, 2, h, 0, lighter(c, 0.5))
    : rect(x, y, w, h - 1.6, 0, c) + rect(x, y + 1.4, w, 2, 0, lighter(c, 0.5)));
/** Uncut, so that several of them can be put together. */
const doughStrip: Stretched = (w, h, c = DOUGH) => {
  const u = Math.min(w, h) / WIDE;
  return `<g transform="scale(${u.toFixed(3)})">${strip(0, 0, w / u, h / u, c)}</g>`;
};
const upright = (x: number, y: number, h: number, c: string) => strip(x - WIDE / 2, y, WIDE, h, c);
/** Every other crossing has the upright strip on top. */
const woven = (c: string) =>
  PLACES.map(x => upright(x, 0, 128, c)).join('') +
  PLACES.map(y => strip(0, y - WIDE / 2, 128, WIDE, c)).join('') +
  PLACES.flatMap((y, row) => PLACES.filter((_, i) => (i + row) % 2).map(x => upright(x, y - 10, 20, c))).join('');
const crimped = (c: string) =>
  ring(54, darker(c, 0.25), 11) + ring(53.6, c, 9.5) + fan(40, 0, 351, angle => turned(line('M62 6.5 66 14', darker(c, 0.2), 2), angle));
const lattice = (c: string, more = '') => crust(c, filling + clipped(woven(c), ellipsePath(64, 64, 52, 52)) + crimped(c) + more);
const latticePie = (c: string, more = '') => dish + lattice(c, more);
const gloss = shine(34, 30, 13, 3, -42, 0.7) + shine(92, 38, 6, 2.4, 40, 0.6) + shine(52, 98, 9, 2.4, 12, 0.5);

/** The slice lies where it misses in the pie, and mirrored the one beside it. */
const slice = clipped(lattice(CRUST), 'M64 64 114.6 106.4A66 66 0 0 1 64 130z');
const startedPie =
  dish +
  [38, 52, 66, 82, 92].map((x, i) => ball(x, 100 + ((i * 7) % 12), 2.6, 2, '#f4c566', 1)).join('') +
  clipped(lattice(CRUST, gloss), 'M64 64 13.4 106.4A66 66 0 1 1 114.6 106.4z') +
  line('M19 102 64 64l45 38', darker(CRUST, 0.4), 4);

export const pie: Record<string, Food> = {
  'apple half': {
    ...thing(appleFlesh + appleCore, inside('#f3d27c', '#fbe7a4', 'plain', '#f3d27c'), 3),
    cuts: { bit: box(28, 28, 72, 72, 12, '#fbe7a4', 9) },
  },
  'cored apple half': thing(appleFlesh + oval(64, 68, 20, 26, '#e3bd68') + oval(64, 72, 17, 21, '#f3d27c')),
  'apple core': thing(appleCore),
  'pie dish': thing(dish + shine(38, 36, 12, 4, -40, 0.4)),
  'lined pie dish': thing(lined(DOUGH, bottom)),
  'pricked pie dish': thing(lined(DOUGH, bottom + pricks)),
  'filled pie dish': thing(lined(DOUGH, filling)),
  'lattice pie': thing(latticePie(DOUGH)),
  'brushed lattice pie': thing(latticePie(EGG, gloss)),
  'baked lattice pie': thing(latticePie(CRUST, gloss)),
  'started lattice pie': thing(startedPie),
  'lattice pie slice': thing(slice),
};

export const pieStrips: Record<string, Stretched> = { 'dough strip': doughStrip };
