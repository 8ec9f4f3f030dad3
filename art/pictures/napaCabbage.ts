/** Napa cabbage, and what chilli paste makes of it: whole, leaf by leaf, in halves and in pieces. */
import { centred, clipped, darker, dice, lighter, line, oval, path, solid, turned } from '../draw.ts';
import { type Food, thing } from './foods.ts';
import { inside } from './pieces.ts';

interface Colours {
  leaf: string;
  rib: string;
}
const FRESH: Colours = { leaf: '#8cc653', rib: '#f7faec' };
const SPICY: Colours = { leaf: '#cf3a20', rib: '#f6a988' };

const LEAF =
  'M50 124C48 100 28 86 24 58q-10-8 0-16-6-12 6-16 0-14 14-14 6-12 20-10 14-2 20 10 14 0 14 14 12 4 6 16 10 8 0 16c-4 28-24 42-26 66z';
const RIB = 'M50 124C52 92 58 54 62 22h4c4 32 10 70 12 102z';
/** Flakes of chilli. */
const flakes = (count: number, outline: string) => {
  const roll = dice(count);
  return clipped(
    Array.from({ length: count }, () => turned(oval(12 + roll() * 104, 8 + roll() * 112, 3.4, 1.8, '#8f1c0c'), roll() * 180)).join(''),
    outline,
  );
};

/** It points up. */
const leaf = ({ leaf, rib }: Colours) =>
  solid(LEAF, leaf, 6) +
  line(
    'M56 84Q40 74 32 54M58 62Q46 52 42 34M60 42Q54 32 54 20M72 84q16-10 24-30M70 62q12-10 16-28M68 42q6-10 6-22',
    lighter(leaf, 0.5),
    3,
  ) +
  solid(RIB, rib, 4, darker(rib, 0.12));

const HALF =
  'M50 123C32 112 24 80 28 52q-8-10 1-18-2-12 10-15 4-12 15-9 10-9 20 0 11-3 15 9 12 3 10 15 9 8 1 18c4 28-4 60-22 71-9 4-19 4-28 0z';
/** Leaves close round each other, white below and green above. */
const head = (colours: Colours) => {
  const scaled = (x: number, wide: number, high: number, angle: number, shade: number) =>
    turned(
      `<g transform="translate(${x - 64 * wide} ${124 - 124 * high}) scale(${wide} ${high})">${leaf({ ...colours, leaf: darker(colours.leaf, shade) })}</g>`,
      angle,
      x,
      124,
    );
  return (
    solid(HALF, darker(colours.leaf, 0.16), 6) +
    clipped(scaled(50, 0.56, 0.98, -7, 0.1) + scaled(78, 0.56, 0.98, 7, 0.1) + scaled(64, 0.66, 0.84, 0, 0), HALF)
  );
};

/** The cut face: one layer in the other, round a white core. */
const half = ({ leaf, rib }: Colours) => {
  const layers = [26, 19, 12, 5].map(w =>
    [-w, w].map(x => `M64 116C${64 + x * 1.3} 98 ${64 + x * 1.3} 56 ${64 + x * 0.7} ${22 + w * 0.3}`).join(''),
  );
  return (
    solid(HALF, leaf, 6) +
    clipped(path('M52 119C34 106 30 74 37 44q27-24 54 0c7 30 3 62-15 75z', lighter(rib, 0.1)) + line(layers.join(''), leaf, 3), HALF) +
    solid('M52 122q3-20 12-27 9 7 12 27-12 4-24 0z', rib, 4, darker(rib, 0.14))
  );
};

/** A bit of a folded leaf: the thick rib between red edges. */
const piece = ({ leaf, rib }: Colours) =>
  solid('M12 34q10-12 22-4 12-10 24-1 12-9 24 1 12-8 26 4 8 30 0 62-12 8-24 1-12 8-24 0-12 8-24 0-12 6-24-1-8-32 0-62z', leaf, 9) +
  solid('M30 44q34-10 68 0 4 18 0 38-34 9-68 0-4-20 0-38z', rib, 6, darker(rib, 0.16)) +
  line('M40 54q24-6 48 0M40 70q24-6 48 0', leaf, 4) +
  line('M14 36q10-10 20-3 12-9 24-1 12-8 24 1', '#8fae3c', 6);
/** Cut across and heaped up. */
const pieces = (colours: Colours) =>
  [
    [44, 42, -10],
    [84, 42, 12],
    [28, 66, 8],
    [100, 66, -12],
    [64, 64, -4],
    [42, 90, -8],
    [86, 90, 10],
  ]
    .map(([x, y, angle]) => centred(piece(colours), x, y, 58, angle))
    .join('');

/** By itself a leaf is as long as the half from which it comes. */
const slim = (art: string) => `<g transform="translate(26 0) scale(.6 1)">${art}</g>`;

export const napaCabbage: Record<string, Food> = {
  'napa cabbage': {
    ...thing(head(FRESH), inside('#8cc653', '#f0f5d4', 'rings', '#b9dc86')),
    cuts: { cut: half(FRESH) },
  },
  'napa leaf': thing(slim(leaf(FRESH))),
  kimchi: { ...thing(half(SPICY) + flakes(16, HALF), inside('#cf3a20', '#f6a988')), cuts: { cut: pieces(SPICY), sliced: pieces(SPICY) } },
  'kimchi leaf': thing(slim(leaf(SPICY) + flakes(20, LEAF))),
};
