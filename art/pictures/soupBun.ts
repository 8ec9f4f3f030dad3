/** A soup bun, from the dough that is folded over its filling to the thin skin through which the soup shines. */
import { ball, clipped, darker, lighter, line, oval, path, shine, solid } from '../draw.ts';
import { type Food, thing } from './foods.ts';
import { inside } from './pieces.ts';

const DOUGH = '#f8e3b8';
const SOUP = '#f2a544';

const FOLDED = 'M6 76C4 56 30 42 64 42s60 14 58 34c-2 24-28 34-58 34S8 100 6 76z';
/** The near half of the sheet, folded up over the filling. */
const flap =
  solid('M5 74C22 58 40 56 64 56s42 2 59 18c-2 26-30 38-59 38S7 100 5 74z', lighter(DOUGH, 0.2), 7, darker(DOUGH, 0.2)) +
  line('M12 74q52-24 104 0', darker(DOUGH, 0.22), 3);
const folded =
  solid(FOLDED, lighter(DOUGH, 0.2), 8, darker(DOUGH, 0.22)) +
  line('M10 72q26 12 54 2t54-4', darker(DOUGH, 0.32), 4.5) +
  shine(38, 56, 14, 4, -18);

/** Pleats run from the knot to all sides. */
const pleats = Array.from({ length: 13 }, (_, i) => {
  const turn = (i - 6) * 0.3;
  const [x, y] = [64 + Math.sin(turn) * 50, 52 + Math.cos(turn) * 34];
  return `M${64 + Math.sin(turn) * 9} ${46 + Math.cos(turn) * 5}Q${64 + Math.sin(turn) * 34} ${44 + Math.cos(turn) * 14} ${x} ${y}`;
}).join('');
const BUN = 'M4 84C4 58 32 36 64 36s60 22 60 48c0 20-26 28-60 28S4 104 4 84z';
const bun = (skin: string, soup: string) =>
  solid(BUN, skin, 8, darker(skin, 0.18)) +
  soup +
  clipped(line(pleats, darker(skin, 0.2), 3.4), BUN) +
  oval(64, 46, 14, 8, darker(skin, 0.22)) +
  ball(64, 42, 10, 7, skin, 3);
const steamed =
  bun(
    '#fff6e2',
    clipped(path('M0 70q64 32 128 0v58H0z', SOUP, 'opacity=".22"') + path('M0 82q64 26 128 0v46H0z', SOUP, 'opacity=".3"'), BUN),
  ) + shine(30, 66, 13, 5, -42, 0.9);

/** Soup that has set: it stands by itself, and light falls through it. */
const JELLY = 'M6 104C8 60 28 40 64 40s56 20 58 64q-58 22-116 0z';
const soupJelly =
  solid(JELLY, '#ffb638', 7, '#e8891c') +
  clipped(oval(76, 104, 44, 26, '#ffe08a', 'opacity=".7"') + path('M0 100q64 26 128 0v28H0z', '#d9741a', 'opacity=".35"'), JELLY) +
  shine(40, 60, 15, 5, -32, 0.95) +
  shine(26, 78, 4, 7, 20, 0.8);

export const soupBun: Record<string, Food> = {
  'dough flap': thing(flap),
  'folded soup bun': thing(folded),
  'raw soup bun': thing(bun(DOUGH, '')),
  'soup bun': thing(steamed),
  'soup jelly': thing(soupJelly, inside('#ff9a1c', '#ffae2e')),
};
