/** What grows in gardens, orchards and on fields, and single parts of it. */
import { ball, box, centred, clipped, darker, ellipsePath, fan, lighter, line, oval, path, rect, shine, solid, turned } from '../draw.ts';
import { noto, notoParts } from '../noto.ts';
import type { Cuts } from './cuts.ts';
import { type Food, grain, thing } from './foods.ts';
import { crumbs, face, inside } from './pieces.ts';
import type { Painted } from './tools.ts';

/** A leaf that points up, its stalk at the foot. */
const leaf = (c: string) =>
  line('M64 98v26', darker(c, 0.25), 6) +
  solid('M64 4c34 22 44 66 0 100C20 70 30 26 64 4z', c, 7) +
  line('M64 100V20M64 84 42 64M64 84l22-20M64 62 44 44M64 62l20-18M64 42 54 32M64 42l10-10', lighter(c, 0.45), 3);
const BROAD = 'M64 2c44 14 58 60 40 94-10 14-30 14-40 10-10 4-30 4-40-10C6 62 20 16 64 2z';
const largeLeaf = (c: string) =>
  turned(
    line('M64 104v22', darker(c, 0.2), 8) +
      solid(BROAD, c, 8) +
      line('M64 108V10', lighter(c, 0.5), 5) +
      clipped(
        fan(5, 30, 94, y => line(`M64 ${y}Q40 ${y - 6} 16 ${y - 30}M64 ${y}q24-6 48-30`, lighter(c, 0.35), 2.6)),
        BROAD,
      ),
    34,
  );

const bananaOne = (a: number, x = 64, y = 12) =>
  turned(
    solid('M60 8q6-4 10 2l2 14c18 30 16 66-14 92-6 4-12 0-10-6 12-30 12-58 4-84-2-6 0-12 8-18z', '#ffd23c', 7) +
      line('M66 26q14 42-10 82', '#d9a01c', 3) +
      path('M60 8q6-4 10 2l1 10-12 3q-1-8 1-15z', '#8f8a2c') +
      path('M48 112q4 2 10 4-6 6-10 2z', '#5a4630'),
    a,
    x,
    y,
  );
const bananaBunch = [40, 20, 0, -20].map(a => bananaOne(a)).join('') + ball(64, 12, 11, 9, '#7a6a2c', 3);
const bananaPlant =
  box(56, 44, 16, 82, 6, '#9ab04a', 4) +
  [-84, 84, -52, 52, -20, 20]
    .map((a, i) =>
      turned(
        solid('M64 48C46 30 48 6 64 -14c16 20 18 44 0 62z', i % 2 ? '#6db33f' : '#5aa53c', 5) + line('M64 46V-6', '#a6d672', 3),
        a,
        64,
        46,
      ),
    )
    .join('');
/** What is scraped out of a sago palm. */
const palmPith =
  solid('M4 106C14 70 30 74 40 50q24-34 48 0c10 22 26 20 36 56q-60 18-120 0z', '#f7e6c4', 8) +
  line('M22 96q14-24 32-34M44 104q8-30 26-48M66 102q4-20 20-34M88 102q4-14 12-20M54 54l22-8M34 76l14 8M78 76l20 8', '#dcbf8a', 5) +
  line('M30 88q12-16 24-20M74 92q8-12 16-16', '#fffaf0', 5);

const bananaSlice =
  ball(64, 64, 56, 46, '#fff0b8', 6) +
  oval(64, 64, 25, 22, '#e9d28a', 'opacity=".6"') +
  // three chambers, each with its seeds
  fan(3, 0, 240, a => turned(line('M64 64V50', '#cfae62', 3) + oval(57, 49, 2.4, 4, '#8a6a3a') + oval(71, 49, 2.4, 4, '#8a6a3a'), a));

/** Furry, with the dry end of its blossom. */
const wholeKiwi = turned(
  ball(64, 64, 58, 47, '#94763a', 9) +
    [
      [30, 52],
      [46, 34],
      [50, 66],
      [70, 46],
      [88, 64],
      [68, 86],
      [40, 84],
      [96, 42],
    ]
      .map(([x, y]) => line(`M${x} ${y}l7-5`, '#6f5628', 2.5))
      .join('') +
    oval(112, 66, 6, 9, '#54401f') +
    shine(42, 38, 15, 6, -24, 0.3),
  -28,
);
const wholeAvocado =
  solid('M74 8c14 2 18 14 22 28 14 18 20 34 12 54-10 26-38 36-64 26C20 106 14 80 28 60c12-18 24-26 32-40 3-8 8-13 14-12z', '#4f7a2e', 9) +
  [
    [60, 50],
    [44, 72],
    [78, 62],
    [62, 88],
    [90, 84],
    [40, 96],
  ]
    .map(([x, y]) => oval(x, y, 3.4, 2.6, '#86ad52'))
    .join('') +
  line('M76 8l4-8', '#6b4a24', 6) +
  shine(46, 62, 5, 13, 34, 0.45);
const stripesOf = 'M64 6C44 30 44 96 64 122M36 14C10 40 10 88 34 114M92 14c26 26 26 74 2 100';
const wholeMelon =
  ball(64, 64, 61, 57, '#5aa83c', 8) +
  clipped(line(stripesOf, '#2c6b28', 12) + line(stripesOf, '#3c8530', 5, 'stroke-dasharray="8 6"'), ellipsePath(64, 64, 60, 56)) +
  line('M64 8q2-10 12-8', '#7a8f3a', 6) +
  shine(34, 36, 14, 7, -36, 0.5);
/** Off its stalk. */
const grape = (c: string) =>
  oval(64, 64, 50, 54, darker(c, 0.45)) + ball(64, 64, 47, 51, c, 9) + oval(68, 15, 7, 3.5, '#8a7a4a') + shine(46, 42, 9, 14, 28, 0.6);
/** What is left when the grapes are off. */
const grapeStalk =
  line('M64 122V40q0-24 22-30', '#7d8b3a', 9) +
  line('M64 62 34 44M64 66l32-14M64 88 38 76M64 92l28-12M64 112l-20-6M64 112l18-8', '#8f9d48', 6) +
  [
    [32, 42],
    [98, 50],
    [35, 74],
    [94, 78],
    [42, 105],
    [84, 102],
  ]
    .map(([x, y]) => ball(x, y, 6, 6, '#a3b05a', 2))
    .join('');
const greenGrapes =
  line('M64 30V6M64 12q12-8 22-4', '#7a6a3a', 6) +
  solid('M62 20Q34 2 18 18q10 18 42 14z', '#5fae3c', 5) +
  [
    [34, 42],
    [58, 38],
    [82, 40],
    [104, 48],
    [26, 62],
    [48, 60],
    [72, 58],
    [94, 64],
    [40, 82],
    [62, 80],
    [84, 82],
    [52, 102],
    [74, 102],
    [63, 116],
  ]
    .map(([x, y]) => ball(x, y, 14, 14, '#a8d84a', 4) + shine(x - 5, y - 5, 3.4, 2.4, -30, 0.8))
    .join('');
const cranberry = (x: number, y: number) =>
  ball(x, y, 23, 21, '#c41c34', 6) +
  shine(x - 8, y - 8, 5, 3.4, -30, 0.8) +
  path(`M${x + 4} ${y + 8}l6-5 2 6 6 0-4 5 3 6-7-2-4 4-1-6z`, '#7a0f22');
const cranberries = cranberry(40, 42) + cranberry(86, 46) + cranberry(62, 84) + solid('M64 30q12-24 40-20-8 22-40 20z', '#5fae3c', 4);

const asparagus = fan(4, -15, 15, a =>
  turned(
    line('M64 122V36', '#5f9b36', 13) +
      line('M61 120V40', '#a6d672', 4) +
      solid('M64 2c12 12 14 34 6 46H58C50 36 52 14 64 2z', '#6f9a4a', 4) +
      line('M58 30l6 8 6-8M58 18l6 8 6-8', '#8a5f8f', 3) +
      [64, 82, 100].map((y, i) => path(`M${i % 2 ? 58 : 64} ${y}l6-10 3 10z`, '#8a5f8f')).join(''),
    a,
    64,
    126,
  ),
);
const lemongrass = fan(3, -14, 14, a =>
  turned(
    solid('M56 124q-6-30 4-52L62 6q6-8 6 0l2 66q10 22 2 52z', '#b9d67a', 4) +
      path('M56 124q-6-30 4-50h10q8 22 2 50z', '#f6efcf') +
      line('M60 120q-3-24 3-44M68 120q4-24 0-44', '#d9a9b4', 3) +
      line('M65 70V14', '#7ca83c', 2.5),
    a,
    64,
    128,
  ),
);
const vanilla =
  line('M20 116C40 70 50 40 52 8M44 120C58 80 66 50 70 12', '#4a2a1a', 9) +
  line('M18 112C38 70 47 40 50 10M42 116C56 78 64 50 68 14', '#7a4a30', 2.5) +
  `<g transform="translate(50 34) scale(.6)">${fan(5, 0, 288, a => turned(solid('M64 60C46 44 48 16 64 4c16 12 18 40 0 56z', '#fff3c4', 5), a, 64, 64))}${ball(64, 64, 15, 15, '#f5b82c', 4)}</g>`;
const lemonZest = [
  [34, 40, 10],
  [78, 34, -30],
  [56, 64, 40],
  [96, 70, 0],
  [30, 88, -20],
  [70, 98, 16],
  [100, 104, -36],
]
  .map(([x, y, a]) =>
    turned(line(`M${x - 20} ${y}q10-16 20 0t20 0`, '#d99a12', 9) + line(`M${x - 20} ${y - 2}q10-16 20 0t20 0`, '#ffd83c', 6), a, x, y),
  )
  .join('');

const pistachio =
  solid('M64 8c30 12 46 44 40 78-6 32-34 38-40 38S30 118 24 86C18 52 34 20 64 8z', '#ecd2a0', 8) +
  solid('M64 20c16 16 20 46 14 76-4 14-24 14-28 0-6-30-2-60 14-76z', '#8fbf4a', 6) +
  line('M64 36q6 26 2 54', '#a8567a', 5) +
  line('M44 34q-12 24-6 52M84 34q12 24 6 52', '#cfae74', 3);
/** Longer than a bean, with a tip. A seam along it would make it a coffee bean. */
const peanutKernel = (c: string) =>
  turned(
    solid('M8 66C8 40 34 28 62 28c30-2 48 12 54 28l5 8-5 10c-8 18-26 28-54 28-30 0-54-12-54-36z', c, 8) +
      line('M98 52q8 8 8 22', darker(c, 0.2), 4) +
      line('M30 76l10 3M54 80l10 1M76 76l9-2', darker(c, 0.14), 3) +
      shine(48, 46, 16, 5, -6),
    -30,
  );
const pistachioKernel =
  solid('M64 14c24 14 34 42 28 72-6 24-50 24-56 0-6-30 4-58 28-72z', '#8fbf4a', 8) + line('M60 30q8 30 2 62', '#a8567a', 7);
const walnutKernel =
  solid('M62 12C44 2 26 16 28 32 12 36 8 58 20 68c-8 16 2 34 18 34 6 14 22 16 26 6V12z', '#d9a566', 6) +
  solid('M66 12c18-10 36 4 34 20 16 4 20 26 8 36 8 16-2 34-18 34-6 14-20 16-24 6z', '#cf9854', 6) +
  line('M50 24q-12 14 0 26M34 46q14 4 10 20M30 78q16-2 20 12M78 24q12 14 0 26M94 46q-14 4-10 20M98 78q-16-2-20 12', '#96602c', 4.5) +
  line('M64 12v94', '#96602c', 3);
const walnutShell =
  solid('M4 50h120c0 40-24 66-60 66S4 90 4 50z', '#c99a62', 8) +
  line('M30 70q10 24 24 34M64 76v34M98 70q-10 24-24 34', '#8f6232', 4) +
  oval(64, 50, 60, 22, '#dcb47e') +
  oval(64, 52, 51, 16, '#8a5c30') +
  line('M64 38v28M40 46q10 6 8 14M88 46q-10 6-8 14', '#b5824a', 4);
const coffeeBean = (c: string) =>
  ball(64, 64, 40, 56, c, 9) + line('M64 12c-14 30 14 60 0 104', darker(c, 0.45), 7) + shine(42, 44, 5, 14, 12, 0.4);
const UNROASTED = '#a3b56b';

/** As they are picked: the beans are in the fruits. Birds and worms have been at the spoilt ones. */
const coffeeFruits = (c: string, leafColour: string, marks = '') =>
  [
    [38, 58, 27],
    [90, 56, 27],
    [64, 90, 29],
  ]
    .map(
      ([x, y, r]) =>
        ball(x, y, r, r * 1.08, c, 7) + oval(x + r * 0.2, y + r * 0.84, 6, 3.4, darker(c, 0.45)) + shine(x - 10, y - 12, 6, 4, -30, 0.7),
    )
    .join('') +
  marks +
  solid('M62 36C44 6 22 4 6 12c8 20 30 30 56 24zM66 36C78 8 100 2 120 8c-6 22-28 32-54 28z', leafColour, 5) +
  line('M58 34Q34 24 16 16M70 34q22-12 40-20', lighter(leafColour, 0.4), 3);
const bite = (x: number, y: number, r: number) => oval(x, y, r, r * 0.9, '#4a3020') + oval(x + 1, y + 2, r * 0.66, r * 0.56, '#2c1a10');
const spoiltMarks =
  bite(34, 62, 9) +
  bite(96, 48, 7) +
  bite(58, 100, 10) +
  line('M58 98q2-16 14-15t11-11', '#b9d96a', 9) +
  oval(83, 70, 6.5, 6, '#a3c94e') +
  oval(85, 68, 1.8, 2, '#2f2622');
/** Coffee beans that a civet has eaten, stuck together. */
const droppings = (() => {
  const lump = [
    [34, 46, -30],
    [60, 36, 14],
    [88, 44, 40],
    [24, 74, 20],
    [50, 66, -16],
    [78, 70, 24],
    [104, 70, -26],
    [40, 92, 34],
    [66, 96, -10],
    [92, 92, 16],
  ];
  return (
    solid('M10 76C6 48 28 24 62 22s60 20 58 50-22 40-56 42S14 104 10 76z', '#5d3c22', 8) +
    lump.map(([x, y, a]) => centred(coffeeBean(UNROASTED), x, y, 36, a)).join('')
  );
})();

const cherryRadish =
  line('M62 100q2 14-6 24', '#f3e3e0', 5) +
  solid('M62 46C50 30 34 20 22 4c20 0 34 10 42 28C66 18 72 8 88 2c4 18-6 32-20 44z', '#5fae3c', 5) +
  ball(64, 72, 42, 34, '#d9365e', 8) +
  solid('M38 94q26 14 52 0-12 18-26 18T38 94z', '#fbeef0', 3) +
  shine(46, 60, 9, 6, -30, 0.7);
const cucumberSlice =
  ball(64, 64, 56, 58, '#3d8b2f', 6) +
  oval(62, 62, 46, 48, '#dff0b8') +
  Array.from({ length: 8 }, (_, i) => `<g transform="rotate(${i * 45} 62 62)">${oval(62, 38, 3.5, 7, '#b5d67a')}</g>`).join('') +
  shine(44, 34, 12, 5, -34, 0.6);
const radishSlice =
  ball(64, 64, 58, 56, '#d9365e', 5) +
  ball(63, 62, 47, 45, '#fdf6f5', 4) +
  fan(6, 0, 300, a => turned(line('M64 44v-12', '#f3d3da', 3.5), a));

const osmanthus = (() => {
  const flower = (x: number, y: number, s: number) =>
    fan(4, 45, 315, a => turned(ball(x, y - s * 0.62, s * 0.44, s * 0.52, '#ffb52e', 2.5), a, x, y)) +
    oval(x, y, s * 0.26, s * 0.26, '#e07a14');
  const side = (a: number, x: number, y: number) =>
    turned(solid(`M${x} ${y}q-16-26 0-56 16 30 0 56z`, '#4f8f3a', 5) + line(`M${x} ${y}v-44`, '#8fc46a', 2.5), a, x, y);
  return (
    line('M64 126V40', '#8a6a44', 6) +
    side(-62, 62, 92) +
    side(62, 66, 92) +
    side(-44, 62, 60) +
    side(44, 66, 60) +
    [
      [46, 62],
      [82, 62],
      [64, 76],
      [64, 46],
      [40, 86],
      [88, 86],
      [50, 30],
      [78, 30],
      [64, 100],
    ]
      .map(([x, y]) => flower(x, y, 17))
      .join('')
  );
})();
const teaLeaves =
  line('M64 124V60', '#7a8f3a', 5) +
  turned(leafBlade('#5fa83c'), -48, 64, 92) +
  turned(leafBlade('#6fb84a'), 48, 64, 92) +
  leafBlade('#9ad062');
function leafBlade(c: string) {
  return solid('M64 92C42 70 46 32 64 4c18 28 22 66 0 88z', c, 5) + line('M64 88V24', lighter(c, 0.5), 2.6);
}
/** Single leaves, and how they look once they are rolled and roasted. */
const looseTea = turned(leafBlade('#6fb84a'), 38, 64, 56);
const rolledTea = solid('M10 76Q60 34 118 54 70 92 10 76z', '#3f5d35', 5) + line('M26 72Q66 50 102 56', '#86a264', 6);
const canePiece =
  box(44, 14, 40, 110, 8, '#8c5a86', 5) +
  rect(50, 22, 7, 96, 3, lighter('#8c5a86', 0.3)) +
  rect(43, 96, 42, 9, 3, '#f2e2b0') +
  ball(64, 16, 20, 9, '#f7efc8', 3) +
  oval(64, 15, 11, 4, '#e9dca0');
const sugarCane = [
  [-13, '#7a8f4a'],
  [13, '#7a8f4a'],
  [0, '#93587c'],
]
  .map(([a, c]) =>
    turned(
      solid('M64 20Q44 6 36 -6q20 2 30 24zM64 20Q84 4 92 -6q-20 4-30 24z', '#6db33f', 3) +
        box(55, 18, 18, 108, 6, c as string, 5) +
        [42, 68, 94].map(y => rect(53, y, 22, 5, 2, '#f2e2b0')).join(''),
      +a,
      64,
      150,
    ),
  )
  .join('');

const cherryTomatoes =
  line('M8 18Q60 10 118 40M34 16v20M66 20v22M98 32v22', '#5f9b36', 5) +
  [
    [32, 54],
    [66, 62],
    [100, 74],
    [46, 94],
    [82, 104],
  ]
    .map(
      ([x, y]) =>
        ball(x, y, 20, 20, '#e5392b', 6) + shine(x - 7, y - 7, 5, 3.4, -30, 0.8) + path(`M${x - 9} ${y - 19}l9 5 9-5-4 9h-10z`, '#5f9b36'),
    )
    .join('');
const cherryHalf = (x: number, y: number, size: number) =>
  face(inside('#d6281e', '#f4614a', 'seeds', '#ffe0a0'), x, y, size, size * 0.87, size * 0.3);
const cherryHalves = [
  [36, 38, -14],
  [90, 36, 12],
  [62, 66, 0],
  [28, 92, 10],
  [96, 94, -12],
]
  .map(([x, y, a]) => turned(cherryHalf(x, y, 24), a, x, y))
  .join('');
/** How walnuts open. */
export const produceCuts: Record<string, Cuts> = {
  cranberries: { minced: crumbs(['#c41c34', '#e0465a', '#8a1226', '#f28a8f'], [3, 5, 7, 7], 7.5) },
  walnut: { cut: centred(walnutShell, 88, 44, 80, 12) + centred(walnutShell, 42, 82, 82, -8) + centred(walnutKernel, 43, 68, 54) },
};

const avocado = [0, 1, 2, 3].map(part => notoParts('avocado', part));
const coloured = (art: string, colour: string) => art.replace(/fill="[^"]*"/, `fill="${colour}"`);
/** A half without its stone, and what the spoon leaves of it. */
const hollowAvocado = [...avocado.slice(0, 3), coloured(avocado[3], '#dcc95c')].join('');
const avocadoShell = [...avocado.slice(0, 2), coloured(avocado[2], '#8f963c')].join('');

export const produce: Record<string, Food> = {
  'whole banana': thing(bananaOne(-26), inside('#f2c230', '#fff0b8', 'plain', '#e9d28a', true), 2),
  bananas: thing(bananaBunch),
  'palm pith': thing(palmPith),
  'banana slice': thing(bananaSlice, undefined, 3),
  'whole kiwi': thing(wholeKiwi, inside('#8a6a3a', '#a8d64a', 'seeds', '#2a2a1a'), 2),
  'whole avocado': thing(wholeAvocado, inside('#3c5a26', '#dbe58a', 'stone', '#8a5a2e')),
  'hollow avocado': thing(hollowAvocado),
  'avocado shell': thing(avocadoShell),
  'avocado pulp': thing(avocado[2] + coloured(avocado[3], '#dcc95c')),
  'avocado stone': thing(ball(64, 66, 48, 52, '#855c52', 10) + shine(46, 44, 8, 12, 28, 0.5)),
  'whole watermelon': thing(wholeMelon, inside('#3f8c2f', '#f4545c', 'seeds', '#3a2a20')),
  grape: thing(grape('#7a3c9a'), undefined, 5),
  'green grape': thing(grape('#a8d84a'), undefined, 5),
  'green grapes': thing(greenGrapes),
  'grape stalk': thing(grapeStalk),
  cranberries: thing(cranberries),
  'cherry tomatoes': {
    ...thing(cherryTomatoes),
    cuts: { bit: cherryHalf(64, 62, 56), cut: cherryHalves, sliced: cherryHalves, diced: cherryHalves },
  },
  asparagus: thing(asparagus),
  lemongrass: thing(lemongrass),
  vanilla: thing(vanilla),
  'vanilla essence': { kind: 'liquid', art: vanilla, colour: '#8a5426', many: 1, served: 'bottle' },
  'lemon zest': thing(lemonZest),
  pistachios: grain(pistachio, '#d9b67c', 1.9),
  'pistachio kernels': { ...grain(pistachioKernel, '#7aa83a', 1.5), inside: inside('#8fbf4a', '#b9d67a') },
  'peanut kernels': grain(peanutKernel('#dfa183'), '#dfa183', 1.3),
  'fried peanut kernels': grain(peanutKernel('#e3a95c'), '#e3a95c', 1.3),
  'roasted peanut': thing(peanutKernel('#e3a95c')),
  'walnut kernel': thing(walnutKernel, inside('#cf9854', '#f2d9ae'), 3),
  'walnut shell': thing(walnutShell, undefined, 2),
  'cherry radish': thing(cherryRadish),
  'radish slice': thing(radishSlice, undefined, 3),
  'cucumber slice': thing(cucumberSlice, undefined, 3),
  'coffee fruits': thing(coffeeFruits('#dc2f2a', '#4f9a3a')),
  'spoilt coffee fruits': thing(coffeeFruits('#9a8248', '#a89a4c', spoiltMarks)),
  droppings: thing(droppings),
  'coffee beans': grain(coffeeBean('#7a4526'), '#7a4526', 1.2),
  'green coffee beans': grain(coffeeBean(UNROASTED), UNROASTED, 1.2),
  osmanthus: thing(osmanthus),
  'tea leaves': thing(teaLeaves, undefined, 3),
  'loose tea': grain(looseTea, '#6fb84a', 2.2),
  'rolled tea': grain(rolledTea, '#3c5a34', 1.6),
  'cane piece': thing(canePiece, undefined, 3),
  'sugar cane': thing(sugarCane, inside('#7a8f4a', '#f7efc8', 'plain', '#e9dca0', true)),
  'large leaf': thing(largeLeaf('#5aa845')),
};

// --- plants and what farms have

const plant = (stem: string, more: string) => line('M64 126C60 90 68 60 64 24', '#5f9b36', 6) + stem + more;
const blade = (x: number, y: number, a: number, size: number, c = '#5fae3c') =>
  turned(centred(leafBlade(c), x, y - size * 0.36, size), a, x, y);
const bush = [
  [64, 96, -70, 62],
  [64, 96, 70, 62],
  [64, 70, -54, 58],
  [64, 70, 54, 58],
  [64, 44, -34, 54],
  [64, 44, 34, 54],
  [64, 34, 0, 46],
]
  .map(([x, y, a, s], i) => blade(x, y, a, s, i % 2 ? '#6db33f' : '#5aa53c'))
  .join('');
const pods = [
  [34, 74, 18],
  [92, 84, -14],
  [60, 98, 6],
]
  .map(([x, y, a]) =>
    turned(
      solid(`M${x} ${y - 20}q12 4 10 22t-8 22q-12-4-12-22t10-22z`, '#a9cf5a', 4) +
        [-10, 1, 12].map(dy => oval(x, y + dy, 4, 4.5, '#8ab53c')).join(''),
      a,
      x,
      y,
    ),
  )
  .join('');
/** A stem with small, feathery leaves. */
const coriandrum =
  line('M64 62V14', '#5f9b36', 4) +
  [18, 30, 42].map((y, i) => ball(64 - 9 - i, y, 8, 6, '#5fae3c', 2) + ball(64 + 9 + i, y, 8, 6, '#6fbf48', 2)).join('') +
  ball(64, 10, 8, 8, '#7cc850', 2);
const inGround = (above: string, below: string) =>
  above + solid('M2 64q62-12 124 0v56q-62 8-124 0z', '#7a4e2c', 5) + line('M8 70q56-10 112 0', '#9a6a40', 4) + below;
const fence = (c: string) =>
  box(0, 46, 128, 12, 3, darker(c, 0.1), 3) +
  box(0, 84, 128, 12, 3, darker(c, 0.1), 3) +
  fan(5, 14, 114, x => solid(`M${x - 9} 24 ${x} 10l9 14v94h-18z`, c, 4));

/** One of the three parts of a strawberry's leaf, its stalk at (64, 92). */
const TOOTHED = `M64 92${Array.from({ length: 19 }, (_, i) => {
  const turn = ((i + 1) / 20) * 2 * Math.PI;
  const reach = i % 2 ? 1 : 0.86;
  return `L${(64 - 34 * reach * Math.sin(turn)).toFixed(1)} ${(50 + 42 * reach * Math.cos(turn)).toFixed(1)}`;
}).join('')}z`;
const strawberryLeaf = (c: string) =>
  line('M64 88v38', darker(c, 0.2), 7) +
  [-78, 78, 0]
    .map((a, i) =>
      turned(
        solid(TOOTHED, i === 2 ? lighter(c, 0.1) : c, 5) +
          line('M64 90V20M64 74 46 56M64 74l18-18M64 54 50 38M64 54l14-16', lighter(c, 0.4), 3),
        a,
        64,
        90,
      ),
    )
    .join('');

/** After so many quarter turns. The top of its handle stays level, so that all four have the same outline. */
const millstone =
  (quarters: number): Painted =>
  (c = '#a8a39c') => {
    const across = Math.round(Math.cos((quarters * Math.PI) / 2));
    const near = Math.round(Math.sin((quarters * Math.PI) / 2));
    const [x, y] = [64 + 54 * across, 40 + 11 * near];
    return (
      oval(64, 104, 62, 21, darker(c, 0.4)) +
      oval(64, 98, 62, 21, lighter(c, 0.12)) +
      oval(64, 97, 53, 16, darker(c, 0.25)) +
      path('M52 112h24l-3 14H55z', darker(c, 0.2)) +
      solid('M22 48h84v38q-42 20-84 0z', c, 8) +
      line('M34 60v28M50 64v30M66 66v30M82 64v28M96 58v28', darker(c, 0.2), 3) +
      oval(64, 48, 42, 15, lighter(c, 0.3)) +
      oval(64 - 14 * across, 48 - 6 * near, 10, 4.5, darker(c, 0.65)) +
      line(`M${64 + 20 * across} ${48 + 6 * near} ${x} ${y}`, '#8a5a34', 9) +
      line(`M${x} ${y}V12`, '#c98a4b', 9)
    );
  };

export const farm: Record<string, Painted> = {
  'strawberry leaf': (c = '#5aa845') => strawberryLeaf(c),
  'single leaf': (c = '#6db33f') => turned(leaf(c), 32),
  'tomato plant': () =>
    plant(line('M64 124V10', '#c98a4b', 4), bush + centred(noto('tomato'), 36, 76, 40) + centred(noto('tomato'), 92, 92, 42)),
  'apple tree': () =>
    noto('deciduous-tree') +
    [
      [38, 46],
      [66, 30],
      [92, 48],
      [52, 72],
      [82, 76],
    ]
      .map(([x, y]) => centred(noto('red-apple'), x, y, 24))
      .join(''),
  'coffee plant': () =>
    plant(
      '',
      bush +
        [
          [46, 60],
          [56, 70],
          [74, 62],
          [82, 72],
          [44, 92],
          [56, 98],
          [76, 96],
          [66, 44],
        ]
          .map(([x, y]) => ball(x, y, 7, 7, '#d8302c', 2.5))
          .join(''),
    ),
  'banana plant': () => bananaPlant + centred(bananaBunch, 82, 76, 46),
  'picked banana plant': () => bananaPlant,
  'grape vine': () =>
    line('M8 30q56-20 112 0', '#8a5a34', 8) +
    line('M20 28v96M108 28v96', '#a8713a', 7) +
    centred(noto('grapes'), 44, 66, 52) +
    centred(noto('grapes'), 84, 70, 56) +
    [22, 64, 106].map(x => [-66, 66, 0].map(a => turned(centred(leafBlade('#5fa83c'), x, 20, 34), a, x, 34)).join('')).join(''),
  /** Half in the ground, so that one sees what is to be had. */
  'carrot plant': () =>
    inGround(
      fan(5, -40, 40, a => turned(coriandrum, a, 64, 62)),
      solid('M52 62q12-6 24 0 2 24-12 52-14-28-12-52z', '#ef7d1a', 4) + line('M56 74h10M64 86h8M60 96h6', '#c95f0c', 3),
    ),
  'potato plant': () =>
    inGround(
      `<g transform="translate(14 -14) scale(.78 .62)">${line('M64 126V30', '#5f9b36', 7)}${bush}</g>`,
      ball(40, 88, 15, 12, '#c9a06a', 4) +
        ball(84, 92, 16, 13, '#c9a06a', 4) +
        ball(62, 106, 14, 11, '#c9a06a', 4) +
        line('M64 64 44 82M64 64l18 20M64 64v32', '#d9c49a', 3),
    ),
  'strawberry plant': () =>
    [-64, 64, -24, 24, 0]
      .map(a => turned(line('M64 118V60', '#7cb850', 5) + centred(noto('four-leaf-clover'), 64, 44, 46), a, 64, 118))
      .join('') +
    centred(noto('strawberry'), 30, 100, 40, -14) +
    centred(noto('strawberry'), 98, 100, 40, 14) +
    centred(noto('strawberry'), 64, 104, 44),
  'bean plant': () => plant('', bush + pods),
  'young plant': () => plant('', bush),
  fence: (c = '#fbf3e2') => fence(c),
  'garden bed': (c = '#c98a4b') =>
    solid('M14 40h100l12 46H2z', '#7a4a2a', 5) +
    fan(3, 52, 76, y => line(`M${24 - y * 0.2} ${y}q14-8 28 0t28 0 28 0 ${6 + y * 0.1} 0`, '#5a3218', 4)) +
    box(0, 84, 128, 22, 5, c, 4) +
    line('M42 86v18M86 86v18', darker(c, 0.3), 3) +
    path('M14 40 2 86h8l11-46zM114 40l12 46h-8l-11-46z', darker(c, 0.2)),
  seeds: (c = '#f0b429') =>
    solid('M22 8h84l4 112H18z', '#fff6e2', 5) +
    path('M22 8h84v16H22z', c) +
    centred(noto('seedling'), 64, 58, 56) +
    [34, 50, 66, 82, 96].map((x, i) => turned(oval(x, 102 + (i % 2) * 6, 6, 3.6, '#a8713a'), i * 40, x, 102)).join(''),
  millstone: millstone(0),
  'millstone handle front': millstone(1),
  'millstone handle left': millstone(2),
  'millstone handle back': millstone(3),
  'palm trunk': (c = '#a87848') =>
    solid('M4 44h108q14 4 14 24t-14 24H4q8-24 0-48z', c, 7) +
    fan(5, 22, 90, x => line(`M${x} 44q8 24 0 48`, darker(c, 0.3), 4)) +
    oval(112, 68, 13, 24, darker(c, 0.2)) +
    oval(112, 68, 9, 18, '#f7e6c4'),
  /** Its outline is that of the closed one. */
  'open palm trunk': (c = '#a87848') =>
    solid('M4 44h108q14 4 14 24t-14 24H4q8-24 0-48z', c, 7) +
    fan(5, 22, 90, x => line(`M${x} 72q4 10-2 20`, darker(c, 0.3), 4)) +
    solid('M6 45h102q-6 6-8 24-46 8-90 0 2-16-4-24z', '#f9ecd0', 4) +
    line('M18 54h78M24 61h60M16 67q38 5 74 0', '#e2c894', 3) +
    oval(112, 68, 13, 24, darker(c, 0.2)) +
    oval(112, 68, 9, 18, '#f7e6c4'),
  'cabbage field': () =>
    solid('M2 44q62-18 124 0v74H2z', '#8a5a34', 5) +
    line('M6 62q58-16 116 0M4 100q60-14 120 0', '#6b4424', 4) +
    [
      [26, 46, 42],
      [64, 42, 42],
      [102, 46, 42],
      [36, 86, 54],
      [92, 86, 54],
    ]
      .map(([x, y, s]) =>
        centred(
          ball(64, 70, 62, 48, '#5fa83c', 9) + ball(64, 60, 42, 40, '#b5dc82', 8) + line('M64 92V38M64 76 44 56M64 76l20-20', '#e6f5c8', 5),
          x,
          y,
          s,
        ),
      )
      .join(''),
};

/** Broken pieces with a lit upper face. */
const lump = (x: number, y: number, s: number, a: number, c: string, glow: string) =>
  turned(
    solid(
      `M${x - s} ${y - s * 0.1}l${s * 0.5}-${s * 0.7} ${s * 0.9} ${s * 0.1} ${s * 0.6} ${s * 0.6}-${s * 0.3} ${s * 0.8}-${s * 1.1} ${s * 0.1}z`,
      c,
      4,
    ) +
      path(`M${x - s * 0.7} ${y - s * 0.1}l${s * 0.4}-${s * 0.5} ${s * 0.7} ${s * 0.1}-${s * 0.3} ${s * 0.5}z`, glow || lighter(c, 0.25)) +
      line(`M${x - s * 0.2} ${y + s * 0.1}l${s * 0.5} ${s * 0.4}`, glow ? '#ffe27a' : darker(c, 0.4), s * 0.14),
    a,
    x,
    y,
  );
const coals = (c: string, glow: string) =>
  [
    [60, 34, 27, 8],
    [94, 52, 24, 70],
    [30, 58, 25, 130],
    [64, 68, 26, 200],
    [100, 90, 25, 20],
    [24, 92, 24, 260],
    [60, 100, 27, 100],
  ]
    .map(([x, y, s, a]) => lump(x, y, s, a, c, glow))
    .join('');
const COLD = ['#4a4544', ''] as const;
const HOT = ['#8f2a18', '#f5762a'] as const;
export const fuel: Record<string, Food> = {
  charcoal: thing(coals(...COLD)),
  'glowing charcoal': thing(coals(...HOT)),
  /** Burns at once, so that the coals catch fire. */
  'fire starter': thing(
    fan(3, -26, 26, (a, i) => turned(box(6, 56 + 4 * i, 116, 20, 6, i % 2 ? '#c9935a' : '#b9824c', 5), a, 64, 66)),
    undefined,
    3,
  ),
  'coal lump': thing(lump(64, 64, 56, 0, ...COLD), undefined, 5),
  'glowing coal lump': thing(lump(64, 64, 56, 0, ...HOT), undefined, 5),
};
