/** Food whose pieces tell what they were: each cut in its own way. What isn't listed here is cut by its `inside`. */
import { at, ball, box, centred, clipped, darker, dice, fan, lighter, line, mix, oval, path, solid, turned } from '../draw.ts';
import { noto } from '../noto.ts';
import { drawnFoods } from './drawnFoods.ts';
import { flat, rimmed, tint } from './filters.ts';
import { crumbs, fanned } from './pieces.ts';

export type Way = 'cut' | 'sliced' | 'diced' | 'minced' | 'shredded';
/** `bit` is one small piece, `slice` one slice; `raw` is for food that our pictures show cooked. */
export type Cuts = Partial<Record<Way | 'bit' | 'slice' | 'opened' | 'raw' | 'peeled', string>>;

// --- how pieces lie, the rear ones first

const SPOTS = [
  [46, 34, -14],
  [82, 32, 18],
  [24, 58, 24],
  [62, 54, -8],
  [102, 56, 10],
  [42, 78, 12],
  [82, 78, -20],
  [20, 94, -10],
  [60, 100, 16],
  [104, 94, -6],
];
/** Strewn over the board. The first pieces are the rear ones; a piece may be another than the rest. */
const strewn = (pieces: string[], size = 44, spots = SPOTS) =>
  spots.map(([x, y, angle], i) => centred(pieces[i % pieces.length], x, y, size, angle)).join('');
/** In a small heap, the rear ones first. */
const piled = (pieces: string[], size = 38) =>
  oval(64, 100, 56, 14, '#2a1408', 'opacity=".12"') +
  strewn(pieces, size, [
    [50, 40, -14],
    [80, 42, 16],
    [34, 62, 8],
    [64, 58, -6],
    [96, 62, 12],
    [20, 86, -10],
    [50, 84, 14],
    [78, 86, -12],
    [108, 88, 6],
    [64, 100, 4],
  ]);
/** Many small pieces in a low heap. */
const heaped = (pieces: string[], size = 25) => {
  const roll = dice(pieces[0].length);
  return (
    oval(64, 96, 54, 17, '#2a1408', 'opacity=".14"') +
    [4, 6, 8, 8]
      .flatMap((count, row) =>
        Array.from({ length: count }, (_, i) =>
          centred(
            pieces[(i * 3 + row) % pieces.length],
            64 + (i - (count - 1) / 2) * (15.5 - size * 0.04) + roll() * 5 - 2.5,
            56 + row * 12 + roll() * 5 - 2.5,
            size,
            Math.round(roll() * 360),
          ),
        ),
      )
      .join('')
  );
};
// --- pieces

/** A short tube, seen from above at a slant. */
const tube = (skin: string, wall: string, hollow: string, seeds = '', high = 20) =>
  ball(64, 62 + high, 54, 42, skin, 7) +
  path(`M10 62h108v${high}H10z`, skin) +
  path(`M86 62h32v${high}H86z`, darker(skin)) +
  ball(64, 62, 54, 42, lighter(skin, 0.12), 4) +
  oval(64, 62, 45, 34, wall) +
  oval(64, 63, 27, 19, hollow) +
  seeds;

/** Hollow, with thin walls and a few seeds: filled to the wall it would be a small tomato. */
const chilliRing = tube(
  '#d8261a',
  '#ff8a5c',
  '#8f1a10',
  oval(64, 63, 36, 26, '#8f1a10') +
    oval(64, 70, 31, 18, '#b52a18') +
    [
      [50, 66],
      [66, 76],
      [80, 64],
    ]
      .map(([x, y]) => oval(x, y, 9, 6.5, '#ffe9a8'))
      .join(''),
  38,
);
/** Hollow, with thin walls: with a core it would be a cucumber. */
const scallionRing = tube('#4fa23a', '#c9ec94', '#2f6f2c', oval(64, 63, 35, 25, '#2f6f2c') + oval(64, 70, 30, 17, '#478f38'), 34);
const scallionWhite = tube('#d5e6b8', '#fdfef2', '#a9c684', oval(64, 63, 35, 25, '#a9c684') + oval(64, 70, 30, 17, '#c6dca4'), 34);
/** A slanting piece of the stalk, with its layers at the end. */
const lemongrassPiece =
  line('M30 92 100 40', '#a9c766', 46) +
  line('M24 80 90 32', '#d3e39a', 12) +
  line('M40 98 104 52', '#8fb04c', 5) +
  turned(oval(30, 92, 17, 25, '#f8f3d4') + oval(30, 92, 11, 17, '#d2de9c') + oval(30, 92, 7, 11, '#f8f3d4'), 36, 30, 92);

/** A ribbed chunk; celery is a gutter, so its end is an arch. */
const celeryChunk =
  solid('M30 18 112 34q10 20 0 62L34 112q16-46-4-94z', '#a5d268', 7) +
  line('M50 30l58 10M56 48l56 6M58 66h54M56 84l54-6', '#86b84a', 4) +
  solid('M30 16q24 4 26 48t-24 50q-16-4-18-16 18-4 18-34T14 32q4-14 16-16z', '#dcf0b4', 4, '#bfdd8a');

/** A bit of some layers that still hang together. */
const onionBit =
  solid('M10 44Q64 2 118 44L104 112Q64 86 24 112z', '#fffaf0', 8, '#d9c39a') +
  line('M16 62Q64 24 112 62M22 84Q64 52 106 84', '#d8c28e', 5) +
  line('M12 43Q64 3 116 43', '#e3c05a', 6);
/** Peeled, and cut across. */
const onionRing =
  ball(64, 66, 58, 55, '#e6d3a0', 7) +
  oval(64, 62, 54, 50, '#fffaf0') +
  [40, 24].map(r => oval(64, 62, r, r * 0.92, 'none', 'stroke="#e0d0a0" stroke-width="4"')).join('') +
  oval(64, 62, 8, 7, '#e6d8ae');
/** Thin and bent: its skin shines, and its pale inside shows at the edge. */
const pepperBit =
  path('M8 30Q64 6 120 26L118 110Q64 96 12 114z', '#cdeba0') +
  solid('M8 30Q64 6 120 26L118 92Q64 78 12 96z', '#4fae3c', 9) +
  line('M30 42q20-10 42-10', '#ffffff', 7, 'opacity=".6"');
/** Leaves and stalks of herbs. */
const herbBit = solid(
  'M64 122q-6-26-2-40-30 14-46-8 8-16 26-14-12-20 6-38 10 6 14 14 4-22 22-24 12 16 4 32 22-4 32 12-16 24-48 12-4 24 0 54z',
  '#5fae3c',
  6,
);
const stalkBit = box(50, 20, 26, 88, 13, '#9fd06a', 6);
/** A spear is cut into its tip and pieces of its stalk. */
const asparagusTip =
  line('M64 120V60', '#5f9b36', 44) +
  line('M54 118V64', '#a6d672', 10) +
  solid('M64 6c32 20 36 46 22 66H42C28 52 32 26 64 6z', '#6f9a4a', 5) +
  line('M48 58l16 14 16-14M50 36l14 14 14-14', '#8a5f8f', 6);
const asparagusStalk =
  line('M64 100V30', '#5f9b36', 44) +
  line('M52 96V36', '#a6d672', 10) +
  oval(64, 28, 22, 13, '#d6ecb0') +
  path('M60 78l14-22 6 22z', '#8a5f8f');
/** Its lobes, hollow inside, with the rest of a rib. */
const pepperRing = (() => {
  const lobes = (r: number) =>
    `M64 ${64 - r}q${r} ${-r * 0.5} ${r} ${r * 0.5}q${r * 0.35} ${r * 0.5} ${-r * 0.2} ${r}q${-r * 0.3} ${r * 0.4} ${-r * 0.8} 0q${-r * 0.5} ${r * 0.4} ${-r * 0.8} 0q${-r * 0.55} ${-r * 0.5} ${-r * 0.2} ${-r}q0 ${-r} ${r} ${-r * 0.5}z`;
  return (
    path(lobes(54) + lobes(31), '#2f7a2a', 'fill-rule="evenodd" transform="translate(3 8)"') +
    path(lobes(54) + lobes(31), '#48a33a', 'fill-rule="evenodd"') +
    path(lobes(46) + lobes(31), '#bfe58a', 'fill-rule="evenodd"')
  );
})();
const carrotSlice =
  oval(68, 74, 54, 52, '#c85f0c') +
  oval(64, 64, 54, 52, '#f07f16') +
  oval(64, 64, 46, 44, '#ffa23a') +
  // a core with an uneven rim, and no rays: those make an orange
  path('M64 38q12-4 18 8 12 4 8 16 4 14-10 18-8 12-18 6-14 4-18-8-12-6-6-18-4-14 8-16 6-10 18-6z', '#f58a1f') +
  oval(64, 63, 19, 17, '#ffc063') +
  oval(63, 62, 8, 7, '#ffd68c');

/** Slabs of meat, with fat along the upper edge. */
const slab = (lean: string, fat: string, more: string) => {
  const d = 'M10 46Q12 26 34 24l62-6q22 0 24 20l-2 48q-4 18-24 20l-62 4Q12 110 10 92z';
  return (
    path(d, darker(lean, 0.35), 'transform="translate(4 8)"') +
    path(d, lean) +
    clipped(path('M0 0h128v34Q64 48 0 50z', fat) + more, d) +
    line('M16 60v26', lighter(lean, 0.3), 4)
  );
};
const mince = (lean: string, fat: string) =>
  crumbs([lean, lighter(lean, 0.14), darker(lean, 0.08), lean, mix(lean, fat, 0.6)], [6, 9, 11, 12, 11], 4.8);
const veins = (colour: string) => line('M24 66q20-12 38 0t44-8M30 90q18-10 34-2t40-8M84 56q6 12 0 22', colour, 5);
const beefSlab = slab('#c42f38', '#fbe6d8', veins('#f4b8ac'));
const lambSlab = slab('#d2575c', '#fff1ea', veins('#fbe3da'));
const porkSlab = slab('#ec8f86', '#fff1e6', line('M4 64Q64 54 128 58M4 88Q64 78 128 82', '#fff1e6', 9));
const chickenSlab = slab('#f6d3bd', '#fbe6d6', line('M24 70q40-14 80-6M28 92q36-12 72-8', '#fffaf4', 5));
/** Uneven and soft, not hewn; what lies on top catches the light. */
const chickenBits = [
  [
    'M10 52Q12 28 38 22L88 14Q114 12 117 40L119 82Q116 106 90 109L40 115Q14 114 12 90z',
    'M16 50Q20 32 40 28L88 20Q108 20 110 40 98 60 62 62 30 64 16 50z',
  ],
  [
    'M14 36Q20 14 46 17L96 24Q118 30 116 56L112 94Q106 114 82 112L30 106Q8 102 9 78z',
    'M20 38Q26 21 48 23L94 30Q110 35 108 52 90 68 60 62 28 58 20 38z',
  ],
].map(([whole, top]) => solid(whole, '#efbf9f', 12, '#cf9270') + path(top, '#f9d6bf') + line('M40 78q14 8 30 3', '#d9a080', 5));
/** So many to a row, from back to front. */
const chunks = (bits: string[], rows: number[], size: number) => {
  const roll = dice(7);
  return (
    oval(64, 98, 56, 15, '#2a1408', 'opacity=".14"') +
    rows
      .flatMap((count, row) =>
        Array.from({ length: count }, (_, i) =>
          centred(
            bits[(i + row) % bits.length],
            64 + (i - (count - 1) / 2) * size * 0.8 + roll() * 4 - 2,
            102 + (row - rows.length + 1) * size * 0.5 - Math.abs(i - (count - 1) / 2) * 1.6 + roll() * 4 - 2,
            size,
            Math.round(roll() * 44 - 22),
          ),
        ),
      )
      .join('')
  );
};
const steakSlab = (() => {
  const d = 'M22 30Q60 14 104 26q8 38-4 76-40 16-80 2-10-36 2-74z';
  return (
    path(d, '#4a2212', 'transform="translate(4 8)"') +
    path(d, '#7a4022') +
    centred(path(d, '#d9707a') + line('M36 52q28 8 54-2M36 80q28 8 54-2', '#f0a8a4', 5), 64, 64, 98)
  );
})();
const sausageSlice = (() =>
  ball(70, 74, 52, 50, '#8f2a18', 5) +
  ball(64, 64, 52, 50, '#c8452f', 4) +
  oval(64, 64, 43, 41, '#f0907a') +
  [
    [48, 50],
    [76, 46],
    [62, 70],
    [86, 72],
    [44, 78],
  ]
    .map(([x, y]) => oval(x, y, 6, 5, '#fbd0c0'))
    .join(''))();

/** The outline of the fried one. */
const rawSteak = (() => {
  const d = 'M12 62C10 30 44 20 72 26c30 4 50 22 46 44-4 26-34 24-46 32-20 12-58 0-60-40z';
  return (
    path(d, '#e6bfae', 'transform="translate(2 8)"') +
    path(d, '#fbe9dc') +
    centred(path(d, '#cf3b45') + line('M30 58q18-10 30 2t34-4M34 80q16-10 30 0t26-8M62 36q10 8 26 6', '#f4b0a8', 5), 65, 63, 112)
  );
})();

/**
 * The whole drawing, cut apart by lines that meet in a pivot; the pieces move `gap` away from each other and show their flesh.
 * Angles in degrees, clockwise from the right.
 */
const parted = (art: string, [px, py]: [number, number], angles: number[], gap: number, flesh: string) => {
  const at = (angle: number, far: number) => [px + far * Math.cos((angle * Math.PI) / 180), py + far * Math.sin((angle * Math.PI) / 180)];
  const middle = (angles.length - 2) / 2;
  return angles
    .slice(1)
    .map((to, i) => {
      const from = angles[i];
      const piece = clipped(art, `M${px} ${py}L${at(from, 2000)}L${at(to, 2000)}z`);
      // along the drawing, away from its middle
      const [dx, dy] = at((from + to) / 2 + 90, (i - middle) * gap).map((v, axis) => v - [px, py][axis]);
      return `<g transform="translate(${dx.toFixed(1)} ${dy.toFixed(1)})">${i < angles.length - 2 ? `<g transform="translate(${at(to + 90, gap * 0.5).map((v, axis) => (v - [px, py][axis]).toFixed(1))})">${flat(piece, flesh)}</g>` : ''}${piece}</g>`;
    })
    .join('');
};

const chilliInParts = parted(noto('hot-pepper'), [40, 0], [-10, 40, 62, 84, 106, 130, 190], 10, '#ffd0a0');
const fishInParts = parted(noto('fish'), [64, -1000], [80, 88.7, 90.1, 91.5, 100], 12, '#fbd5c8');
const inThree = (art: string, flesh: string) => parted(art, [64, -1000], [80, 89, 91, 100], 12, flesh);

/** Across, with its rind and without its core. */
const pineappleRing =
  ball(64, 66, 58, 56, '#d9931c', 6) +
  fan(12, 0, 330, a => turned(oval(64, 10, 11, 8, '#b5741a'), a, 64, 64)) +
  oval(64, 64, 50, 48, '#ffdc4a') +
  fan(12, 15, 345, a => turned(line('M64 24v16', '#f2b81c', 5), a, 64, 64)) +
  oval(64, 64, 17, 16, '#c98a1c') +
  oval(64, 67, 15, 12, '#fff3c0');
/** Lengthwise: its leaves stay green. */
const pineappleHalf =
  clipped(noto('pineapple'), 'M0 0h128v52H0z') +
  solid('M64 40C92 40 100 62 98 84C96 110 82 124 64 124S32 110 30 84C28 62 36 40 64 40z', '#c98a1c', 6) +
  path('M64 47C86 47 92 66 90 84C88 106 78 116 64 116S40 106 38 84C36 66 42 47 64 47z', '#ffdc4a') +
  fan(5, 60, 104, y => line(`M46 ${y}l8 4M82 ${y}l-8 4`, '#f2b81c', 4)) +
  path('M64 54q9 0 8 28t-8 28-8-28 8-28z', '#fff3c0');
/** A cheek that was scored and turned out. */
const mangoCheek =
  solid('M6 70q6 48 58 48t58-48z', '#f0642c', 7) +
  path('M84 112q30-8 38-42h-14q-6 30-24 42z', '#8fae3c') +
  [
    [30, 44],
    [64, 34],
    [98, 44],
    [16, 66],
    [47, 60],
    [81, 60],
    [112, 66],
    [32, 84],
    [64, 82],
    [96, 84],
  ]
    .map(([x, y]) => box(x - 15, y - 14, 30, 27, 7, '#ffb92e', 5))
    .join('');

/** Along its long flat stone, without the leaf. */
const mangoHalf =
  solid('M3 90c20-10 30-40 41-60C60 4 94-4 112 16c22 22 18 64-6 88-24 22-64 28-88 14C5 110 0 99 3 90z', '#f2a01c', 5) +
  path('M13 94c17-12 28-38 40-58 13-21 38-26 52-11 17 19 13 54-7 73-20 18-53 23-72 12-9-4-14-10-13-16z', '#ffc83a') +
  turned(ball(66, 66, 46, 17, '#f3dc9a', 5) + line('M30 62q36-9 72 0M32 71q34 8 68 0', '#d9b565', 2.5), -46, 66, 66);

/** Our pictures of these show them open. */
const openFruit = Object.fromEntries(
  Object.entries({ kiwi: 'kiwi-fruit', avocado: 'avocado', coconut: 'coconut', lime: 'lime', watermelon: 'watermelon' }).map(
    ([name, art]) => [name, { cut: noto(art), sliced: fanned(noto(art), 3, 86) }],
  ),
);

const unwrappedBar =
  box(4, 16, 120, 94, 6, '#5a3424', 8) + [9, 37, 65, 93].flatMap(x => [20, 49, 78].map(y => box(x, y, 25, 26, 4, '#7a4a34', 4))).join('');

/** Cut lengthwise, with its leaves: pale in the middle, and seeds along the edge. */
const strawberryHalf =
  solid('M64 124C36 112 10 74 16 46Q22 24 44 26Q56 26 64 32Q72 26 84 26q22-2 28 20C118 74 92 112 64 124z', '#e0281e', 7) +
  path('M64 112C42 102 22 72 26 50Q30 34 46 36Q58 36 64 42Q70 36 82 36q16-2 20 14C106 72 86 102 64 112z', '#ff7d6e') +
  path('M64 98C50 86 42 66 48 54Q54 46 64 54Q74 46 80 54C86 66 78 86 64 98z', '#ffe9e2') +
  line('M64 60v28M56 62l3 16M72 62l-3 16', '#ffb3a6', 3) +
  [
    [21, 62, 8],
    [30, 84, -24],
    [44, 104, -40],
    [107, 62, -8],
    [98, 84, 24],
    [84, 104, 40],
  ]
    .map(([x, y, angle]) => turned(oval(x, y, 2.6, 4.4, '#ffe08a'), angle, x, y))
    .join('') +
  solid('M64 34Q44 42 28 32Q44 26 46 16Q56 20 62 18L60 4h9l-1 14q8 2 16-2q2 10 18 16Q84 42 64 34z', '#7fb32e', 4);

export const cuts: Record<string, Cuts> = {
  ...openFruit,
  chilli: {
    bit: chilliRing,
    sliced: chilliInParts,
    diced: strewn([chilliRing], 44),
    minced: heaped([chilliRing, box(30, 40, 70, 50, 16, '#d8301c', 9)]),
  },
  scallion: {
    bit: scallionRing,
    cut: parted(drawnFoods.scallion, [-1000, 64], [-5, -1.6, 0.4, 2.2, 5], 8, '#c4e696'),
    sliced: strewn([scallionRing, scallionRing, scallionWhite], 44),
    diced: strewn([scallionRing, scallionRing, scallionWhite], 44),
    minced: heaped([scallionRing, scallionRing, scallionWhite]),
  },
  lemongrass: { bit: lemongrassPiece, sliced: strewn([lemongrassPiece], 46), diced: heaped([lemongrassPiece], 32) },
  celery: { bit: celeryChunk, sliced: strewn([celeryChunk], 46), diced: heaped([celeryChunk], 32), minced: heaped([celeryChunk], 22) },
  asparagus: {
    bit: asparagusStalk,
    sliced: strewn([asparagusTip, asparagusStalk, asparagusStalk], 46),
    diced: strewn([asparagusTip, asparagusStalk, asparagusStalk], 46),
  },
  coriander: { bit: herbBit, minced: heaped([herbBit, herbBit, stalkBit]) },
  herb: { bit: herbBit, minced: heaped([herbBit]) },
  broccoli: { bit: noto('broccoli'), sliced: piled([noto('broccoli')], 50) },
  onion: { bit: onionBit, slice: onionRing, sliced: fanned(onionRing, 4, 74), diced: piled([onionBit]), minced: heaped([onionBit], 24) },
  pepper: {
    bit: pepperBit,
    slice: pepperRing,
    sliced: strewn([pepperRing], 56),
    diced: piled([pepperBit]),
    minced: heaped([pepperBit], 22),
  },
  garlic: { minced: crumbs(['#fdf1cf', '#fffaf0', '#f0dca4', '#fff6dd'], [4, 6, 8, 9, 8], 6) },
  ginger: { minced: crumbs(['#efcf62', '#f9e48c', '#ddb548', '#f4da74'], [4, 6, 8, 9, 8], 6) },
  pineapple: { opened: pineappleHalf, cut: pineappleHalf, slice: pineappleRing, sliced: fanned(pineappleRing, 3, 84) },
  mango: { opened: mangoHalf, cut: at(noto('mango'), -6, -14, 0.84) + at(mangoHalf, 28, 22, 0.84), sliced: mangoCheek },
  strawberry: {
    slice: strawberryHalf,
    opened: strawberryHalf,
    cut: at(noto('strawberry'), -6, -14, 0.84) + at(strawberryHalf, 28, 22, 0.84),
    sliced: fanned(strawberryHalf, 3, 84),
  },
  tomato: { slice: drawnFoods.tomatoSlice, sliced: fanned(drawnFoods.tomatoSlice) },
  carrot: {
    slice: carrotSlice,
    sliced: fanned(carrotSlice, 5, 68),
    // its leaves stay green
    peeled: tint(noto('carrot'), '.8 0 0 .2', '0 .9 0 .16', '0 0 .9 .16'),
  },
  chocolate: { peeled: unwrappedBar },
  // white on the cream of a panel needs an edge
  egg: { peeled: rimmed(tint(noto('egg'), '.14 .2 .06 .76', '.14 .2 .06 .75', '.14 .2 .06 .7'), '#cdb48f', 2.5) },
  cucumber: { cut: noto('cucumber') },
  bacon: { cut: inThree(noto('bacon'), '#f4b8ac'), sliced: inThree(noto('bacon'), '#f4b8ac') },
  beef: { cut: inThree(drawnFoods.beef, '#a82530'), slice: beefSlab, sliced: fanned(beefSlab), minced: mince('#c4414a', '#fbe6d8') },
  pork: { cut: inThree(drawnFoods.pork, '#d9737c'), slice: porkSlab, sliced: fanned(porkSlab), minced: mince('#e58a86', '#fff1e6') },
  lamb: { cut: inThree(drawnFoods.lamb, '#b9424c'), slice: lambSlab, sliced: fanned(lambSlab) },
  chicken: { bit: chickenBits[0], diced: chunks(chickenBits, [3, 5, 6, 6], 24) },
  'chicken breast': { slice: chickenSlab, sliced: fanned(chickenSlab) },
  steak: { raw: rawSteak, slice: steakSlab, sliced: fanned(steakSlab) },
  sausage: { cut: inThree(drawnFoods.sausage, '#f0907a'), slice: sausageSlice, sliced: fanned(sausageSlice, 5, 66) },
  fish: { cut: fishInParts, sliced: fishInParts },
};
