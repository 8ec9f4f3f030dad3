/** Dishes as they come to the table or out of a street kitchen, and what is prepared for them. */
import {
  at,
  ball,
  box,
  centred,
  clipped,
  darker,
  dice,
  ellipsePath,
  fan,
  lighter,
  line,
  mirrored,
  mix,
  oval,
  path,
  rect,
  shine,
  solid,
  turned,
} from '../draw.ts';
import { noto } from '../noto.ts';
import { fishOf } from './animals.ts';
import { drawnFoods as d } from './drawnFoods.ts';
import { tint } from './filters.ts';
import { cutInto, type Food, thing } from './foods.ts';
import { face, inside } from './pieces.ts';

const PLATE = '#fbfaf8';
const plate = (food: string) =>
  oval(64, 88, 63, 29, darker(PLATE, 0.25)) +
  oval(64, 84, 63, 29, PLATE) +
  oval(64, 84, 50, 21, darker(PLATE, 0.1)) +
  oval(64, 86, 48, 19, '#ffffff') +
  food;
/** Scallion rings, herbs or seeds strewn over a dish. */
const strewn = (x: number, y: number, rx: number, ry: number, count: number, colours: string[], size = 3.2) => {
  const random = dice(count * 31 + Math.round(rx));
  return Array.from({ length: count }, (_, i) => {
    const far = Math.sqrt(random());
    const turn = random() * 2 * Math.PI;
    const px = +(x + rx * far * Math.cos(turn)).toFixed(1);
    const py = +(y + ry * far * Math.sin(turn)).toFixed(1);
    return turned(oval(px, py, size, size * 0.66, colours[i % colours.length]), Math.round(random() * 180), px, py);
  }).join('');
};
const GREENS = ['#4f9a3c', '#7cc24c'];

const soupBowl = (soup: string, food: string, c = '#3f7fb5') =>
  path('M42 108h44l-4 14H46z', darker(c, 0.35)) +
  solid('M4 56h120c0 32-22 56-60 56S4 88 4 56z', c, 7) +
  line('M12 74q22 24 52 24t52-24', '#ffffff', 4) +
  oval(64, 56, 60, 25, lighter(c, 0.75)) +
  oval(64, 57, 54, 21, soup) +
  clipped(food, 'M10 57A54 21 0 0 0 118 57V-60H10z');
/** Clear soup, white radish, red oil, green herbs, beef and thin noodles. */
const beefNoodles = soupBowl(
  '#d9883c',
  fan(7, 0, 6, i =>
    line(`M${20 + i * 5} ${60 + (i % 3) * 4}q${18 + i} ${-16 + i} 42 ${2 + i}t36 ${-6 + i}`, i % 2 ? '#fff0b8' : '#f7d98a', 4),
  ) +
    strewn(64, 58, 44, 15, 12, ['#e0392e', '#f2622c'], 3) +
    [
      [36, 48, -12],
      [56, 44, 10],
      [46, 58, 4],
    ]
      .map(([x, y, a]) => turned(box(x - 12, y - 6, 24, 13, 4, '#8a4a30', 3) + line(`M${x - 7} ${y}h13`, '#b5775a', 2), a, x, y))
      .join('') +
    [
      [84, 46],
      [96, 56],
    ]
      .map(([x, y]) => oval(x, y + 2, 12, 8, '#d8dcc8') + oval(x, y, 12, 8, '#fdfdf6'))
      .join('') +
    strewn(66, 54, 36, 12, 14, GREENS, 4),
);
/** Beef and vegetables between glazed noodles, in a heap that lies in any vessel. */
const friedNoodles = (() => {
  const heap = 'M5 92Q8 58 34 46q30-20 62 2 24 12 27 44-4 18-59 18T5 92z';
  const roll = dice(11);
  const strand = (x: number, y: number, wide: number, colour: string) =>
    line(`M${x} ${y}q${wide * 0.3} ${-16 - roll() * 12} ${wide * 0.55} ${-roll() * 6}t${wide * 0.45} ${4 - roll() * 10}`, colour, 4.5);
  const strands = [0, 1, 2, 3, 4].flatMap(row =>
    [0, 1, 2].map(i => strand(4 + i * 34 + row * 3, 106 - row * 12, 44 + roll() * 14, ['#f6cf7c', '#eab553', '#ffe2a0'][(row + i) % 3])),
  );
  const arc = (rim: string, flesh: string) => line('M52 64q12-10 24 0', rim, 9) + line('M52 64q12-10 24 0', flesh, 5);
  const beef = box(49, 57, 30, 14, 5, '#7a4028', 3) + line('M55 63h15', '#b5775a', 2);
  const pepper = arc('#3f8c2f', '#7cc24c');
  const onion = arc('#d9b48a', '#fff6e4');
  const carrot = line('M54 64h20', '#d9690f', 9) + line('M54 63h20', '#ffa23a', 5);
  const bits: [string, x: number, y: number, angle: number][] = [
    [beef, 34, 72, -24],
    [carrot, 50, 62, 40],
    [beef, 74, 58, 14],
    [beef, 92, 88, -12],
    [beef, 52, 96, 8],
    [pepper, 56, 50, -30],
    [pepper, 102, 68, 34],
    [pepper, 26, 92, 20],
    [pepper, 76, 102, -8],
    [onion, 56, 78, 16],
    [onion, 88, 48, -20],
    [onion, 110, 90, -40],
    [carrot, 78, 76, -30],
    [carrot, 98, 102, 10],
  ];
  return (
    clipped(path(heap, '#c98232') + strands.join(''), heap) +
    bits.map(([bit, x, y, angle]) => centred(bit, x, y, 128, angle)).join('') +
    strewn(64, 76, 46, 24, 22, ['#2f2320'], 1.6)
  );
})();
const tomatoEggs = plate(
  [
    [36, 74, '#ffd24d'],
    [64, 66, '#ffc62e'],
    [92, 74, '#ffd24d'],
    [48, 88, '#ffc62e'],
    [80, 88, '#ffd24d'],
    [64, 80, '#ffdf7a'],
  ]
    .map(([x, y, c]) => solid(`M${+x - 18} ${+y + 6}q-4-16 12-18 10-8 18 0 12 4 8 16-18 14-38 2z`, c as string, 5))
    .join('') +
    [
      [46, 68, -20],
      [82, 66, 16],
      [62, 94, 4],
      [28, 84, 30],
      [98, 86, -24],
    ]
      .map(([x, y, a]) =>
        turned(solid(`M${x - 14} ${y}q14-16 28 0-14 12-28 0z`, '#e8382a', 4) + line(`M${x - 6} ${y}h12`, '#ff9a84', 2.5), a, x, y),
      )
      .join('') +
    strewn(64, 78, 36, 14, 12, GREENS),
);
const cooked = fishOf('#a86a3c', '#e9c99a', '#fff0e0');
/** A whole fish under a dark, sour glaze. */
const vinegarFish = plate(
  oval(64, 86, 50, 17, '#6b2f16') +
    `<g transform="translate(2 16) scale(.97)">${cooked.whole}</g>` +
    solid('M36 70q10-14 34-10 22 0 34 12-4 8-12 6-4 12-12 4-8 10-14 2-8 8-14 0-16 4-16-14z', '#7a3416', 4) +
    line('M46 68q18-8 44 0', '#e0a27a', 3.5) +
    strewn(70, 72, 26, 6, 9, ['#f7e08a', '#7cc24c', '#ffffff'], 3.4),
);
const hawthorn = (y: number) =>
  ball(64, y, 19, 18, '#d81f26', 5) +
  line(`M52 ${y - 9}q8-8 18-5`, '#ffffff', 4) +
  oval(72, y + 5, 1.8, 1.8, '#ffd9c0') +
  oval(58, y + 6, 1.8, 1.8, '#ffd9c0');
const candiedHawthorn = rect(61, 2, 6, 124, 3, '#d8a566') + [98, 75, 52, 29].map(hawthorn).join('');
const roastPig = plate(
  strewn(64, 92, 52, 15, 26, ['#6db33f', '#4f9a3c', '#8fcf5a'], 7) +
    solid('M112 62q12-10 8-18-10 2-12 10z', '#b5521c', 3) +
    solid('M36 58C44 38 96 32 112 56c8 14 2 32-10 36H40C28 86 28 70 36 58z', '#c9621f', 8) +
    solid('M48 84q-4 14-20 14 0-10 10-18zM100 84q4 14 18 14 0-10-8-16z', '#b5521c', 4) +
    line('M62 46q-6 18 0 38M78 42q-5 20 0 42M94 46q-3 18 2 36', '#8a3a10', 3.5) +
    shine(72, 46, 22, 4, -4, 0.6) +
    solid('M22 44l6-18 16 12zM50 36l14-8 0 18z', '#b5521c', 3) +
    ball(40, 60, 25, 23, '#d9722a', 6) +
    ball(26, 68, 11, 9, '#e89a5a', 3) +
    oval(22, 68, 2, 3, '#7a3410') +
    oval(30, 68, 2, 3, '#7a3410') +
    line('M30 54q4-5 8 0M46 52q4-5 8 0', '#5a240c', 3.5) +
    ball(27, 80, 8, 7, '#e0382e', 3),
);
/** A thin pancake folded round a crisp stick, egg and salad, in its paper. */
const folded =
  solid('M44 6q10-8 18 2l6 46H42zM66 12q10-6 16 4l-4 44H62z', '#d9932e', 4) +
  solid('M24 42q4-18 16-10 6-14 18-4 10-10 20 2 14-6 14 10 12 2 8 14z', '#7cc24c', 4) +
  solid('M12 52q50-24 104 0l-14 66q-40 10-76 0z', '#f2c777', 7) +
  clipped(
    line('M30 46 44 122M98 46 84 122', '#d99a44', 3.5) + strewn(64, 70, 46, 18, 22, ['#4f9a3c', '#3a2a20', '#c9781f', '#fff0b0'], 3.2),
    'M12 52q50-24 104 0l-14 66q-40 10-76 0z',
  ) +
  solid('M17 78q47 14 94 0l-10 44q-36 8-74 0z', '#fffaf0', 5) +
  line('M24 92q40 12 80 0M28 108q36 10 72 0', '#e2574b', 4);

/** A tortilla, rolled; its open end shows the filling. */
const wrapRoll =
  solid('M22 62 92 20q22 2 28 26L52 108Q24 104 22 62z', '#f3d49a', 8) +
  [
    [52, 54],
    [70, 48],
    [86, 34],
    [66, 74],
    [84, 62],
    [100, 46],
  ]
    .map(([x, y], i) => oval(x, y, 5 + (i % 2) * 2, 3.4, '#cf9544', `opacity=".7" transform="rotate(-32 ${x} ${y})"`))
    .join('') +
  turned(
    oval(36, 84, 20, 27, '#dcae62') +
      oval(35, 84, 17, 24, '#fbe7bd') +
      ball(33, 72, 12, 8, '#7cc24c', 3) +
      ball(38, 82, 11, 8, '#e8443a', 3) +
      ball(30, 88, 10, 8, '#c9824a', 3) +
      ball(38, 98, 9, 6, '#ffd24d', 2),
    -32,
    36,
    84,
  );

const TORTILLA = '#f6dfae';
const toasted = (places: number[][]) =>
  places
    .map(
      ([x, y, r]) =>
        oval(x, y, r, r * 0.62, '#cf9445', 'opacity=".75"') + oval(x - r * 0.2, y, r * 0.5, r * 0.3, '#a8662a', 'opacity=".6"'),
    )
    .join('');
const tortilla =
  oval(64, 70, 61, 43, darker(TORTILLA, 0.25)) +
  oval(64, 66, 61, 43, TORTILLA) +
  oval(60, 62, 52, 34, lighter(TORTILLA, 0.3)) +
  toasted([
    [34, 48, 7],
    [62, 40, 5],
    [88, 50, 8],
    [48, 68, 5],
    [76, 74, 7],
    [28, 78, 5],
    [100, 74, 5],
    [56, 92, 8],
    [86, 94, 4],
  ]);
const leaf = (x: number, y: number) =>
  solid(`M${x - 15} ${y + 10}q-7-8 0-12-2-9 7-9 3-8 10-3 8-3 10 4 8 2 5 10 6 6-1 11z`, '#7cc24c', 3) +
  line(`M${x} ${y + 8}v-12M${x} ${y + 2}l-7-5M${x} ${y + 2}l7-5`, '#c4e69a', 2);
const cucumberSlice = (x: number, y: number) =>
  ball(x, y, 11, 11, '#3f8f3a', 2) +
  oval(x, y, 8.5, 8.5, '#dff2b8') +
  fan(5, 0, 288, a => turned(oval(x, y - 4.5, 1.1, 2, '#9cc96a'), a, x, y));
const tomatoSlice = (x: number, y: number) =>
  ball(x, y, 12, 12, '#d8382c', 2) +
  fan(3, 0, 240, a => turned(oval(x, y - 5.5, 3.4, 3.6, '#ff9a6a') + oval(x, y - 5.5, 1, 1.8, '#ffe08a'), a, x, y));
const potatoSlice = (x: number, y: number) => ball(x, y, 10, 11, '#d9953a', 2) + oval(x, y, 7.5, 8.5, '#f4c976');
const shreds = (x: number, y: number) =>
  line(`M${x - 9} ${y + 9}l5-20M${x - 2} ${y + 10}l-1-22M${x + 4} ${y + 10}l4-21`, '#b9713c', 5) +
  line(`M${x - 6} ${y + 8}l9-18M${x + 8} ${y + 8}l-7-16`, '#e3a86c', 4);

/** Pale meat along its fibres, with brown skin on one side. */
const tornPiece = (x: number, y: number, angle: number) =>
  turned(
    solid(`M${x - 27} ${y + 3}q4-13 24-13 19 0 31 5l-8 5 7 5-10 3q-12 7-28 5-13-2-16-10z`, '#f3d9b2', 4) +
      path(`M${x - 27} ${y + 3}q4-13 24-13 19 0 31 5-14 1-29 0-17 0-26 8z`, '#b5602a') +
      line(`M${x - 15} ${y + 4}q16-4 32-1M${x - 12} ${y + 9}q12-3 24-1`, '#d4aa78', 2.5),
    angle,
    x,
    y,
  );
const tornChicken = [
  [34, 62, -38],
  [92, 62, 30],
  [62, 54, -6],
  [32, 86, 14],
  [96, 86, -20],
  [64, 76, 12],
  [62, 96, -8],
]
  .map(([x, y, angle]) => tornPiece(x, y, angle))
  .join('');

/** Half folded over what lies in it. */
const tortillaFold =
  solid('M4 62q6-8 16-8h88q10 0 16 8 4 40-60 40T4 62z', darker(TORTILLA, 0.08), 5) +
  leaf(20, 50) +
  leaf(44, 46) +
  leaf(100, 50) +
  cucumberSlice(34, 52) +
  tomatoSlice(56, 50) +
  potatoSlice(72, 46) +
  potatoSlice(81, 51) +
  shreds(94, 50) +
  cucumberSlice(110, 55) +
  solid('M2 60q62 10 124 0 0 42-62 42T2 60z', TORTILLA, 6) +
  toasted([
    [28, 74, 6],
    [60, 82, 8],
    [94, 76, 6],
    [78, 94, 4],
  ]);
/** Lies on its side; the filling looks out at both ends. */
const tortillaRoll =
  leaf(12, 54) +
  potatoSlice(8, 64) +
  tomatoSlice(13, 72) +
  leaf(116, 54) +
  turned(shreds(118, 64), 80, 118, 64) +
  cucumberSlice(115, 73) +
  solid('M14 44h100q6 20 0 40H14q-6-20 0-40z', TORTILLA, 7) +
  line('M16 74q48 6 96-2', darker(TORTILLA, 0.22), 3) +
  toasted([
    [28, 54, 5],
    [52, 62, 6],
    [78, 52, 5],
    [100, 62, 6],
    [40, 78, 4],
    [88, 78, 4],
  ]);

/** The same, upright in its paper. */
const wrapInPaper = turned(
  leaf(44, 18) +
    leaf(66, 12) +
    leaf(86, 18) +
    potatoSlice(56, 16) +
    potatoSlice(76, 17) +
    tomatoSlice(44, 28) +
    shreds(65, 26) +
    cucumberSlice(85, 29) +
    solid('M30 30q34 20 68 0l-4 70H34z', TORTILLA, 6) +
    toasted([
      [46, 50, 6],
      [74, 54, 7],
    ]) +
    solid('M28 66 98 52l-4 66q-30 10-60 0z', '#f4f7f9', 6, '#b9c8d2') +
    line('M34 80 94 68M36 104q28 8 56 0', '#cbd8e0', 3) +
    centred(noto('red-heart'), 66, 92, 24),
  26,
);

const bunTop = 'M4 60C6 28 34 18 64 18s58 10 60 42q-60 14-120 0z';
const bunRings = fan(
  3,
  0,
  2,
  i => `<path d="${ellipsePath(64, 42, 46 - i * 15, 17 - i * 5.5)}" fill="none" stroke="#d99a4c" stroke-width="4"/>`,
);
const meatBun = (open: string) =>
  solid('M6 76q58 16 116 0 2 34-58 34T6 76z', '#eec58a', 6) +
  open +
  solid(bunTop, '#f7dcae', 7) +
  bunRings +
  shine(36, 30, 10, 3, -20, 0.7);
/** Not yet cut open. Its rings come with baking. */
const closedBun = (side: string, top: string, rings = '') =>
  solid('M4 56v14q2 30 60 30t60-30V56z', side, 6) + solid(bunTop, top, 3) + rings + shine(36, 30, 10, 3, -20, 0.7);
const CHOPPED = ['#b5643a', '#6a2f18', '#7cc24c', '#d98a5a'];
const chopped =
  solid('M6 60h116q6 8 0 18-10 12-20 4-12 10-22 2-12 10-24 0-14 8-24-2-14 6-22-4-8-8-4-18z', '#8a4326', 5) +
  strewn(64, 70, 54, 8, 26, CHOPPED, 4.6);
const choppedHeap =
  solid('M4 92q4-22 26-30 14-22 38-18 26 0 34 20 20 8 22 28-10 18-60 18T4 92z', '#8a4326', 6) +
  strewn(64, 88, 54, 16, 34, CHOPPED, 5) +
  strewn(64, 64, 30, 14, 18, CHOPPED, 5);
const sauceDrips =
  solid(
    'M10 66q54 14 108 0 4 8-2 16-6 8-10 0-4-6-8 2v12q-5 8-10 0V84q-6-6-10 2v6q-5 8-10 0v-4q-8-6-12 2v14q-5 8-10 0V88q-8-6-10 0-6 10-12 0-6-6-10 0-6 4-8-6-2-8 4-16z',
    '#7a1f10',
    3,
  ) +
  shine(40, 77, 12, 2.4, 4, 0.7) +
  shine(88, 77, 10, 2.2, -4, 0.7);

/** Of belly: rind, fat and lean. */
const porkCubes = (lean: string, rind: string, fat: string, gloss = 0) => {
  const cube = (x: number, y: number) =>
    solid(`M${x - 19} ${y - 8}l17-9 21 6v20l-17 11-21-7z`, lean, 4) +
    path(`M${x - 19} ${y - 8}l17-9 21 6-17 9z`, rind) +
    path(`M${x - 19} ${y - 2}l21 6 17-9v5l-17 9-21-6z`, fat) +
    shine(x - 1, y - 11, 8, 2.4, 6, gloss);
  return cube(64, 36) + cube(63, 60) + cube(38, 58) + cube(88, 56) + cube(24, 88) + cube(64, 80) + cube(104, 86);
};

const tiedRoll =
  solid('M14 40q6-10 50-10t50 10q10 26 0 52-6 10-50 10t-50-10q-10-26 0-52z', '#e2977a', 8) +
  clipped(line('M4 54h120M4 78h120', '#f7cdb5', 7), 'M14 40q6-10 50-10t50 10q10 26 0 52-6 10-50 10t-50-10q-10-26 0-52z') +
  fan(5, 24, 104, x => line(`M${x} 30q9 36 0 72`, '#b59a6c', 6) + line(`M${x - 1} 30q9 36 0 72`, '#fff6dc', 3.5)) +
  line('M64 30q-10-20-18-12t18 12 20-14-20 14', '#fff6dc', 4);
/** Not tied yet, so that its end still shows how it was rolled. */
const rolledPork =
  solid('M14 40q6-10 44-10h44v72H58q-38 0-44-10-10-26 0-52z', '#e8877e', 8) +
  clipped(line('M4 54h120M4 78h120', '#fbd9cc', 7), 'M14 40q6-10 44-10h44v72H58q-38 0-44-10-10-26 0-52z') +
  ball(100, 66, 24, 36, '#fbe3d6', 4) +
  line('M117 66q0 26-17 27t-16-29 16-23 11 27-11 14-4-14', '#e8877e', 6.5);
/** It lay in soy sauce. */
const smallEgg = (shell: string) => ball(64, 64, 44, 56, shell, 8) + shine(46, 38, 8, 15, 20, 0.9);
const quailEgg =
  smallEgg('#f1e4c6') +
  [
    [54, 22, 7],
    [82, 36, 9],
    [40, 62, 9],
    [66, 56, 6],
    [90, 68, 7],
    [58, 84, 10],
    [80, 98, 6],
    [38, 92, 5],
  ]
    .map(([x, y, r]) => oval(x, y, r, r * 0.75, '#7a5638'))
    .join('');
const marinatedEgg =
  solid('M64 10c26 0 42 34 42 62 0 28-18 46-42 46S22 100 22 72c0-28 16-62 42-62z', '#b8703a', 9) + shine(46, 46, 8, 18, 24, 0.55);
const rice = '#fdfbf4';
const cutRiceRoll = (x: number, y: number, r: number) =>
  oval(x + 1, y + r * 0.28, r, r * 0.92, '#182c22') +
  oval(x, y, r, r * 0.92, '#2f4f3c') +
  oval(x, y, r * 0.87, r * 0.79, rice) +
  ball(x - r * 0.25, y - r * 0.15, r * 0.25, r * 0.23, '#ffc62e', 2) +
  ball(x + r * 0.24, y - r * 0.17, r * 0.24, r * 0.22, '#f2803c', 2) +
  ball(x + r * 0.02, y + r * 0.24, r * 0.25, r * 0.22, '#6fb04a', 2);
const riceSlices = cutRiceRoll(36, 44, 34) + cutRiceRoll(92, 52, 34) + cutRiceRoll(58, 92, 34);
const riceRoll = turned(
  box(8, 38, 100, 52, 18, '#2c4a38', 7) + line('M28 48h60M22 62h70M28 78h60', '#46705a', 2.5) + cutRiceRoll(104, 64, 25),
  -14,
);

/** Purple rice around eight thin rolls: their fillings make a flower. */
const cutFlowerRoll = (x: number, y: number, r: number) =>
  oval(x + 1, y + r * 0.2, r, r * 0.94, '#182c22') +
  oval(x, y, r, r * 0.94, '#2f4f3c') +
  oval(x, y, r * 0.9, r * 0.84, '#d9c2ec') +
  ['#f2803c', '#7cc24c', '#9a5fc0', '#ffd23e', '#c9304e', '#fdfbf4', '#3f8f4a']
    .map((filling, i) => {
      const turn = (i / 3.5) * Math.PI;
      const [px, py] = [x + r * 0.58 * Math.sin(turn), y - r * 0.54 * Math.cos(turn)];
      return oval(px, py, r * 0.235, r * 0.22, '#2f4f3c') + oval(px, py, r * 0.18, r * 0.165, filling);
    })
    .join('') +
  oval(x, y, r * 0.29, r * 0.27, '#2f4f3c') +
  oval(x, y, r * 0.24, r * 0.22, '#fffdf6') +
  oval(x, y, r * 0.14, r * 0.13, '#ffc62e');
const flowerSlices = cutFlowerRoll(34, 42, 33) + cutFlowerRoll(94, 50, 33) + cutFlowerRoll(58, 92, 33);
const flowerRoll = box(2, 26, 104, 76, 26, '#2c4a38', 8) + line('M20 42h62M14 62h66M20 82h62', '#46705a', 3) + cutFlowerRoll(92, 62, 35);

/** Its spiral, `r` wide to each side. */
function omeletteEnd(x: number, y: number, r: number): string {
  const to = (...way: number[]) => way.map(units => (units * r) / 33).join(' ');
  return (
    ball(x, y, r, r * 0.91, '#ffd95e', 4) +
    line(
      `M${x + (18 * r) / 33} ${y - (10 * r) / 33}q${to(-16, -16, -32, -2)} ${to(-10, 18, 8, 28)} ${to(20, 6, 24, -12)} ${to(-2, -12, -14, -10)} ${to(-8, 4, -4, 10)}`,
      '#d98f22',
      r * 0.12,
    )
  );
}
const omeletteRoll =
  solid('M30 49 92 20q24-6 32 16 6 20-10 32L46 107z', '#f5c044', 8) +
  // browned where it lay in the pan
  [
    [62, 50, 11],
    [86, 36, 9],
    [106, 44, 10],
    [80, 64, 10],
    [102, 64, 7],
    [64, 78, 8],
  ]
    .map(([x, y, r]) => oval(x, y, r * 1.5, r * 0.6, '#d98f22', `opacity=".5" transform="rotate(-25 ${x} ${y})"`))
    .join('') +
  omeletteEnd(36, 78, 33);
const omeletteSlices = omeletteEnd(34, 38, 29) + omeletteEnd(94, 52, 29) + omeletteEnd(58, 96, 29);
const sheet = (c: string, spots: string) =>
  solid('M12 30q52-16 104 0 12 36 0 70-52 14-104 0-12-36 0-70z', c, 5) +
  [
    [34, 44],
    [62, 38],
    [92, 48],
    [48, 66],
    [78, 70],
    [30, 86],
    [62, 92],
    [98, 88],
  ]
    .map(([x, y], i) => oval(x, y, 9 + (i % 3) * 5, 5 + (i % 2) * 4, spots, 'opacity=".3"'))
    .join('');
/** The end of a sheet that was turned over: it shows its browned side, and throws a shade on the rest. */
const sheetFold =
  path('M94 6q18 58 0 118l8 2q20-62 0-122z', '#8a4f1c', 'opacity=".4"') +
  solid('M34 4q32-5 60 2 16 58 0 118-30 6-60 2-10-60 0-122z', '#f7c548', 5) +
  [
    [52, 24],
    [80, 40],
    [50, 62],
    [84, 82],
    [56, 104],
  ]
    .map(([x, y], i) => oval(x, y, 9 + (i % 2) * 4, 6 + (i % 3) * 2, '#b8702a', 'opacity=".4"'))
    .join('') +
  line('M91 10q15 54 0 110', '#c9812e', 5);
const lyingRoll = (c: string) =>
  box(6, 44, 108, 42, 20, c, 7) +
  oval(104, 65, 13, 20, lighter(c, 0.45)) +
  line('M104 50q10 4 9 16t-12 13-9-14 9-11 6 12', darker(c, 0.25), 3) +
  line('M18 74q40 6 74 0', darker(c, 0.2), 3);
const sheetRoll = (c: string) => turned(lyingRoll(c), -16);

/** Cold noodles from the griddle: rolled up, their sheet shows the egg, the sauce and the sausage inside at its ends only. */
const noodleSpiral = (x: number, y: number, s: number) =>
  ball(x, y, 13 * s, 20 * s, '#f5e3bb', 3) +
  line(
    `M${x} ${y - 13 * s}q${8 * s} ${3 * s} ${7 * s} ${13 * s}t-${8 * s} ${11 * s}-${6 * s}-${10 * s} ${6 * s}-${9 * s} ${4 * s} ${8 * s}`,
    '#b8452c',
    5 * s,
  ) +
  line(
    `M${x} ${y - 13 * s}q${8 * s} ${3 * s} ${7 * s} ${13 * s}t-${8 * s} ${11 * s}-${6 * s}-${10 * s} ${6 * s}-${9 * s} ${4 * s} ${8 * s}`,
    '#ffc93c',
    2.8 * s,
  ) +
  oval(x, y + 2 * s, 3 * s, 4 * s, '#e8776a');
const noodlePiece = (x: number, y: number, wide: number) => {
  const browned = [0.25, 0.5].map(far => line(`M${x + 7} ${y + 40 * far}h${wide - 16}`, '#cfa265', 2, 'opacity=".6"')).join('');
  return box(x, y, wide, 40, 11, '#e9d3a4', 5) + browned + noodleSpiral(x + wide - 7, y + 20, 0.95);
};
const noodleRoll = noodlePiece(4, 44, 118);
const cutNoodleRoll = [0, 1, 2, 3, 4].map(i => turned(noodlePiece(-4 + i * 27, 44, 26), i % 2 ? 4 : -3, 10 + i * 27, 64)).join('');
/** Of paper, and open. */
const snackTray = (food = '') =>
  solid('M6 58h116l-12 52q-46 8-92 0z', '#d9cdb8', 4) +
  food +
  solid('M4 70q60 18 120 0l-12 42q-48 9-96 0z', '#ffffff', 5) +
  line('M16 88q48 13 96 0', '#e2574b', 5);
const grilledNoodles = snackTray(
  [
    [20, 30],
    [50, 24],
    [80, 30],
    [34, 48],
    [66, 48],
  ]
    .map(([x, y]) => noodlePiece(x, y, 28))
    .join('') + line('M84 44 106 4M94 48l22-36', '#d9a561', 4),
);

/** Curled up at its edges, with blisters. */
const prawnCracker = (x: number, y: number, c: string, a: number) =>
  turned(
    solid(
      `M${x - 34} ${y + 2}q2-20 14-17 6-12 18-7 10-8 20 2 14-2 14 12 6 14-8 18-8 12-20 6-12 8-20-1-16 0-18-13z`,
      c,
      7,
      darker(c, 0.16),
    ) +
      path(`M${x - 22} ${y + 2}q4-14 20-14 18-2 24 10-12-4-22 0-12 6-22 4z`, lighter(c, 0.5)) +
      [-12, 2, 15].map((dx, i) => oval(x + dx, y + (i % 2 ? 13 : 9), 4.5, 3, lighter(c, 0.6))).join(''),
    a,
    x,
    y,
  );
const breadStew =
  line('M10 58C-4 50-2 36 12 42M118 58c14-8 12-22-2-16', '#2f3236', 8) +
  solid('M4 58h120c0 34-22 52-60 52S4 92 4 58z', '#4a4d52', 7) +
  oval(64, 58, 60, 32, '#5f6468') +
  oval(64, 59, 54, 27, '#a84a22') +
  [
    [48, 52, 12],
    [78, 54, -14],
    [62, 66, 4],
  ]
    .map(([x, y, a]) => turned(box(x - 15, y - 8, 30, 17, 6, '#d9935a', 4), a, x, y))
    .join('') +
  strewn(64, 56, 24, 12, 14, ['#e0392e', '#6db33f', '#f2b04a'], 4.4) +
  fan(8, 0, 315, a => {
    const x = 64 + 46 * Math.cos((a * Math.PI) / 180);
    const y = 58 + 23 * Math.sin((a * Math.PI) / 180);
    return turned(
      solid(ellipsePath(x, y, 17, 10), '#f2c57a', 4) + oval(x - 3, y - 2, 6, 2.4, '#c98432', 'opacity=".55"'),
      Math.sin((a * 2 * Math.PI) / 180) * 24,
      x,
      y,
    );
  });

const bonedLeg =
  solid('M10 84C4 58 26 30 58 30c26-2 58 10 62 34 2 20-18 30-40 32-24 8-66 12-70-12z', '#f0b9a0', 7) +
  solid('M28 80c-4-18 14-34 36-32 22-4 42 6 42 20-4 14-22 14-36 18s-38 8-42-6z', '#f7d3c2', 4) +
  line('M44 76q20-16 48-10M52 60q14-6 28-4', '#e39a86', 4);
/** Yellow and full of spices: a brown bar is chocolate. */
const curryBlock = (() => {
  const cell = (x: number, y: number) =>
    box(x, y, 48, 38, 7, '#e5a11f', 6) +
    [
      [12, 12, '#c8321f'],
      [30, 9, '#7a4a1c'],
      [21, 22, '#4f8a2c'],
      [37, 26, '#c8321f'],
      [10, 28, '#7a4a1c'],
    ]
      .map(([dx, dy, colour]) => oval(x + +dx, y + +dy, 2.6, 2, `${colour}`))
      .join('');
  return box(4, 18, 120, 96, 12, '#f4c04a', 6) + [14, 66].map(x => cell(x, 27) + cell(x, 67)).join('');
})();

/** A crisp, thin roll. */
const wafer = (x: number, y: number, a: number) =>
  turned(
    box(x - 52, y - 14, 104, 28, 12, '#eeb04a', 6) +
      line(`M${x - 36} ${y - 13}l12 26M${x - 14} ${y - 13}l12 26M${x + 8} ${y - 13}l12 26`, '#c9822a', 3) +
      oval(x + 44, y, 8, 13, '#f9d88e') +
      line(`M${x + 44} ${y - 7}q7 2 5 8t-7 5-4-7 6-3`, '#b5701f', 2.5),
    a,
    x,
    y,
  );
/** The dried skin of soy milk. */
const tofuSkin = [
  [44, -10],
  [64, 4],
  [84, -6],
]
  .map(([y, a]) =>
    turned(
      solid(`M8 ${y - 10}q14 8 28 0t28 0 28 0 28 0v20q-14 8-28 0t-28 0-28 0-28 0z`, '#f2d68a', 5) +
        line(`M14 ${y}q14 8 28 0t28 0 28 0 16 0`, '#d9b04e', 3),
      a,
      64,
      y,
    ),
  )
  .join('');
/** A ring of small waves. */
const frill = (x: number, y: number, rx: number, ry: number, waves: number) => {
  const at = (i: number, far: number) => {
    const turn = (i / waves) * Math.PI;
    return `${(x + rx * far * Math.cos(turn)).toFixed(1)} ${(y + ry * far * Math.sin(turn)).toFixed(1)}`;
  };
  return `M${at(0, 0.94)}${Array.from({ length: waves }, (_, i) => `Q${at(2 * i + 1, 1.16)} ${at(2 * i + 2, 0.94)}`).join('')}z`;
};
/** Beaten egg that puffed up in hot oil: crisp and brown at its rim, soft folds within, and threads of egg white. */
const fluffyEgg =
  solid(frill(64, 70, 60, 38, 12), '#d98324', 3, '#a85a14') +
  solid(frill(64, 65, 49, 28, 13), '#ffc23c', 5, '#e8962a') +
  solid(frill(46, 60, 24, 15, 8), '#ffd966', 4, '#eda531') +
  solid(frill(83, 63, 25, 15, 8), '#ffd966', 4, '#eda531') +
  solid(frill(64, 50, 24, 14, 8), '#ffe48c', 4, '#eda531') +
  line('M34 62q8-8 18-4M74 68q10 4 20-4M54 50q9-7 20-2M50 80q14 5 26 0', '#fffbe8', 4);
/** An uneven lump of boned meat. */
const chickenChunk = (meat: string) =>
  solid('M38 62q-4-18 14-20 8-10 22-5 18 0 17 20 6 14-8 22-6 12-22 8-20 4-22-10-6-6-1-15z', meat, 6, darker(meat, 0.25)) +
  path('M46 60q0-12 12-12 10-7 20 0 8 5 2 12-12 8-20 5-12 4-14-5z', lighter(meat, 0.35)) +
  line('M54 55q8-5 14-3', lighter(meat, 0.8), 4);
const chickenChunks = (meat: string): Food => ({
  ...thing(
    [
      [64, 36, 10],
      [30, 58, -24],
      [98, 56, 30],
      [64, 74, 170],
      [28, 96, 14],
      [100, 94, -150],
    ]
      .map(([x, y, a]) => at(chickenChunk(meat), x - 64, y - 64, 0.95, a))
      .join(''),
  ),
  piece: centred(chickenChunk(meat), 64, 68, 240),
});
/** A bird under the cleaver: drumsticks, and pieces that show their bone. */
const choppedChicken = (meat: string) => {
  const bone = '#fbf3e2';
  const drumstick =
    line('M74 62 104 30', bone, 10) +
    ball(103, 25, 7, 7, bone, 2) +
    ball(110, 33, 7, 7, bone, 2) +
    solid('M28 98C14 82 22 58 42 50c16-6 34-6 42 4 6 10-2 24-12 34-14 14-32 22-44 10z', meat, 7, darker(meat, 0.3)) +
    line('M34 74q4-12 16-15', lighter(meat, 0.7), 5);
  const piece =
    solid('M28 46q34-22 72 0 12 24-4 46-32 16-64 0-16-22-4-46z', meat, 7, darker(meat, 0.3)) +
    path('M36 58q28-12 56 0 7 16-3 29-25 10-50 0-10-13-3-29z', mix(meat, '#d9604f', 0.35)) +
    solid('M70 62l16 26q-6 8-14 2L60 66q2-8 10-4z', bone, 3);
  return at(piece, -22, -30, 0.74) + at(drumstick, 36, -22, 0.78, 10) + at(piece, 38, 26, 0.76, 8) + at(drumstick, -24, 26, 0.82, -14);
};
/** Hung by its neck: wings at its sides, legs below. Head and feet tell it from a chicken, and from garlic. */
const pluckedDuck = (() => {
  const skin = '#f6d6b4';
  const limb = '#eec39a';
  const bill = '#f2953a';
  const edge = darker(limb, 0.16);
  const wing = 'M42 52Q29 58 24 76 31 86 36 98';
  const leg = 'M46 92Q38 102 33 112';
  const half =
    solid('M33 108l-4 6-15 7q8 2 11 1 2 5 6 2 5 3 6-1 5 0 5-3l-4-12z', bill, 3) +
    line(wing, edge, 15) +
    line(wing, limb, 11) +
    line(leg, edge, 22) +
    line(leg, limb, 18);
  const body =
    half +
    mirrored(half) +
    solid('M55 12q9-7 18 0c0 10-1 18 5 28 16 8 22 24 21 42-1 20-15 33-35 33S30 102 29 82c-1-18 5-34 21-42 6-10 5-18 5-28z', skin, 8) +
    line('M64 62v34', '#e6b98c', 3) +
    line('M57 26q5 3 9 1M56 34q5 3 9 1', '#dfae82', 2.5) +
    line('M57 114q7 9 14 0', limb, 7) +
    shine(47, 72, 5, 14, 14, 0.5);
  return (
    at(body, 4, 9, 0.93) +
    solid('M72 10q20-4 34 5 5 4-1 7-16 6-33 2z', bill, 4) +
    line('M78 17q14 2 26 0', darker(bill), 2.5) +
    ball(64, 17, 17, 15, skin, 5) +
    line('M64 14q4 4 8 1', '#5a3420', 3)
  );
})();
/** Straight from the oven, crisp and brown all over. */
const roastWholeDuck =
  tint(pluckedDuck, '.62 .16 .04 -.02', '.2 .3 .04 -.08', '.1 .1 .1 -.08') + shine(47, 74, 5, 17, 14, 0.55) + shine(58, 60, 3, 5, 20, 0.45);
const duckSlice =
  solid('M8 70C20 30 108 30 120 70 104 108 24 108 8 70z', '#f6dcbc', 5, '#d9a877') +
  line('M32 78q14-9 28 0M68 88q14-9 26 0M52 62q12-7 22 0', '#e2b88c', 4) +
  line('M10 69C24 32 104 32 118 69', '#7a3210', 12) +
  line('M11 67C25 31 103 31 117 67', '#c05a20', 7) +
  shine(46, 40, 13, 2.5, -14, 0.7);
const giblets =
  solid('M14 66C10 34 44 22 60 44c10 14 4 44-16 50S16 86 14 66z', '#a8443c', 6) +
  solid('M62 42c8-24 48-24 54 2 4 22-24 46-34 54-14-8-28-34-20-56z', '#c9584a', 6) +
  line('M86 26q2-12 12-14', '#e89a7a', 7) +
  shine(32, 52, 5, 12, 20, 0.6) +
  shine(76, 48, 5, 10, 20, 0.6);
/** A bunch of mustard greens that lay in brine: the leaves have turned to olive, the stalks to yellow. */
const pickledCabbage = tint(noto('leafy-green'), '.8 .28 0 .06', '.2 .62 0 .04', '.1 0 .4 .02');
const pickledStalk =
  solid('M8 70q4-26 30-30l60 2q24 4 22 26t-26 24l-58 2q-26-2-28-24z', '#e9d67c', 7) + line('M30 58h66M34 74h58', '#fbf2b8', 6);
const pickledLeaf =
  solid(
    'M10 74q-4-20 14-24 2-18 22-14 14-16 28 0 20-6 24 12 22 4 18 22 2 18-18 18-8 16-26 6-14 12-28 0-20 6-22-8-12-2-12-12z',
    '#a39a2c',
    7,
  ) + line('M28 72q34-16 72-2M60 66l10-14', '#dccb6a', 6);
const choppedPickles = [
  [34, 46, -24],
  [66, 36, 12],
  [98, 48, 30],
  [20, 74, 16],
  [52, 66, -14],
  [84, 70, 8],
  [110, 78, -30],
  [36, 94, 6],
  [68, 94, -20],
  [98, 98, 14],
]
  .map(([x, y, angle], i) => centred(i % 3 === 1 ? pickledStalk : pickledLeaf, x, y, 44, angle))
  .join('');
/** White discs with a pink rim. */
const pickledSlices = [
  [40, 40],
  [88, 44],
  [28, 78],
  [70, 76],
  [102, 88],
]
  .map(
    ([x, y]) =>
      ball(x, y, 25, 22, '#e8668c', 4) +
      oval(x, y, 20, 17, '#fff3f2') +
      fan(8, 0, 315, a => turned(line(`M${x} ${y - 6}v-7`, '#f6b3c3', 2.5), a, x, y)),
  )
  .join('');

/** As it is made from the cassava root on: pearls, jelly, taro balls, mango, ice, cream and a straw. */
const pearlMilkTea = (() => {
  const cup = 'M28 34h72l-9 84q-1 8-9 8H46q-8 0-9-8z';
  const row = (art: string, y: number, size: number, xs: number[]) => xs.map(x => centred(art, x, y, size)).join('');
  return (
    turned(box(72, -14, 11, 60, 4, '#ffffff', 2) + fan(4, -6, 36, y => path(`M72 ${y}l11-5v6l-11 5z`, '#e2574b')), 16, 78, 30) +
    path(cup, '#d8eef4', 'opacity=".6"') +
    clipped(
      rect(0, 44, 128, 90, 0, '#d9aa7a') +
        row(d.pearl, 118, 12, [40, 51, 62, 73, 84]) +
        row(d.pearl, 109, 12, [45, 56, 67, 78, 88]) +
        row(d.jellyCube, 96, 17, [43, 57, 71, 85]) +
        row(d.taroBall, 83, 14, [41, 54, 67, 80, 91]) +
        row(d.butterCube, 71, 13, [42, 55, 68, 81]) +
        row(noto('ice'), 57, 20, [44, 64, 84]),
      cup,
    ) +
    line(cup, '#a8c6d1', 3.5) +
    centred(d.swirl, 62, 26, 66) +
    shine(41, 84, 3, 26, -6, 0.8)
  );
})();

const LATTE = '#b5774a';
/** Poured into coffee, as it is seen from above. */
const milkHeart =
  solid('M64 120C28 96 2 74 8 42 12 16 48 8 64 34 80 8 116 16 120 42c6 32-20 54-56 78z', '#fff4dc', 5, '#ecd3ab') +
  line('M30 44q4 32 34 54 30-22 34-54M47 46q4 18 17 30 13-12 17-30', LATTE, 4.5);
const latteCup = (c: string) =>
  line('M108 52c30 0 22 38-8 36', darker('#f5f3ef', 0.18), 10) +
  solid('M4 60h112q0 50-56 50T4 60z', '#f5f3ef', 7) +
  oval(60, 60, 56, 31, '#ffffff') +
  oval(60, 61, 50, 26, c) +
  solid('M60 84C40 74 24 62 32 50c8-8 22-6 28 3 6-9 20-11 28-3 8 12-8 24-28 34z', '#fff4dc', 3) +
  line('M44 55q6 12 16 20 10-8 16-20', darker(c, 0.05), 2.5);

const porkSlices = fan(3, 0, 2, i => face(inside('#b5643a', '#f3cdb4', 'marble', '#d98a6a'), 38 + i * 27, 50 + i * 14, 34, 31, 5));

/** A bundle of enoki in a slice of beef. */
const enokiRoll =
  fan(
    6,
    44,
    86,
    (y, i) =>
      line(`M12 ${y}H114`, '#cfae78', 12) +
      line(`M12 ${y}H114`, '#fff8e4', 8.5) +
      line(`M12 ${y + 4}H108`, '#e6d9b8', 2) +
      ball(116 + (i % 2) * 5, y, 9, 7, '#fff3d4', 3),
  ) +
  box(28, 26, 66, 78, 20, '#c2333c', 8) +
  line('M40 44q16 10 42 0M38 64q20 12 46-2M42 86q18 8 40-2', '#f7c9bf', 4.5);
/** Out of a slice, with its piece of the rind. */
const pineappleChunk =
  [
    [14, 92],
    [36, 105],
    [64, 110],
    [92, 105],
    [114, 92],
  ]
    .map(([x, y]) => ball(x, y, 14, 11, '#b9772a', 3))
    .join('') +
  solid('M36 20q28-12 56 0l28 66q-56 42-112 0z', '#ffcf33', 6) +
  path('M36 20q28-12 56 0l5 12q-33-12-66 0z', '#fff2b0') +
  line('M46 38 30 82M58 34l-5 60M70 34l5 60M82 38l16 44', '#eaa51e', 4);

export const dishes: Record<string, Food> = {
  'enoki roll': thing(enokiRoll, undefined, 3),
  'pineapple chunk': thing(pineappleChunk, undefined, 5),
  'beef noodles': thing(beefNoodles),
  'fried noodles': thing(friedNoodles),
  'tomato and eggs': thing(tomatoEggs),
  'vinegar fish': thing(vinegarFish),
  'candied hawthorn': thing(candiedHawthorn, undefined, 3, 0),
  'roast pig': thing(roastPig),
  'folded pancake': thing(folded),
  'rolled wrap': thing(wrapRoll),
  wrap: thing(wrapInPaper),
  tortilla: thing(tortilla),
  'folded tortilla': thing(tortillaFold),
  'torn chicken': thing(tornChicken),
  'tortilla roll': thing(tortillaRoll),
  'meat bun': thing(meatBun(chopped)),
  'open bun': thing(meatBun(ball(64, 72, 57, 17, '#fff6e4', 4))),
  'closed bun': thing(closedBun('#e8b676', '#f7dcae', bunRings)),
  'bun dough': thing(closedBun('#ecdcbc', '#fbf2de')),
  'juicy meat bun': thing(meatBun(chopped + sauceDrips)),
  'chopped pork': thing(choppedHeap),
  'pork cubes': thing(porkCubes('#e2736c', '#fbe3d6', '#fff3ea')),
  'boiled pork cubes': thing(porkCubes('#c99a86', '#f1dcc8', '#fff6ea')),
  'browned pork cubes': thing(porkCubes('#a85a34', '#dfa068', '#f6d3a8', 0.4)),
  'braised pork': thing(porkCubes('#8a3214', '#c9582a', '#f0b98a', 0.85)),
  'pork roll': cutInto(thing(tiedRoll, inside('#b5643a', '#e9a98a', 'marble', '#fbe3d6')), porkSlices),
  'rolled pork': thing(rolledPork),
  'quail egg': thing(quailEgg, undefined, 3),
  'peeled quail egg': thing(smallEgg('#fbf5ea'), undefined, 3),
  'marinated egg': thing(marinatedEgg, inside('#a8622e', '#fff3dc', 'yolk', '#ff9a1c'), 3),
  'rice roll': cutInto(thing(riceRoll), riceSlices),
  'rice roll slices': thing(riceSlices),
  'flower roll': cutInto(thing(flowerRoll), flowerSlices),
  'flower roll slice': thing(cutFlowerRoll(64, 62, 60)),
  'omelette roll': cutInto(thing(omeletteRoll), omeletteSlices),
  'omelette roll slices': thing(omeletteSlices),
  'omelette roll slice': thing(omeletteEnd(64, 64, 58)),
  'egg sheet': thing(sheet('#ffd95e', '#b8702a')),
  'egg sheet fold': thing(sheetFold),
  'egg sheet roll': thing(sheetRoll('#ffd95e')),
  'pancake roll': thing(
    lyingRoll('#f7ca62') + [34, 52, 72].map((x, i) => oval(x, 56 + (i % 2) * 8, 6, 3, '#d99a3a', 'opacity=".7"')).join(''),
  ),
  'noodle sheet': thing(sheet('#f3ead2', '#e2d3ae')),
  'noodle sheet roll': thing(sheetRoll('#f3ead2')),
  'noodle roll': thing(noodleRoll),
  'cut noodle roll': thing(cutNoodleRoll),
  'grilled cold noodles': thing(grilledNoodles),
  'snack tray': thing(snackTray()),
  'prawn crackers': thing(prawnCracker(40, 40, '#f6c48e', -12) + prawnCracker(90, 52, '#f7ab8c', 14) + prawnCracker(56, 84, '#f9cf9a', 6)),
  'bread stew': thing(breadStew),
  'boned chicken leg': thing(bonedLeg, inside('#e9b99a', '#f7dccb', 'marble', '#ffffff')),
  'curry block': thing(curryBlock),
  'pearl milk tea': thing(pearlMilkTea),
  latte: thing(latteCup(LATTE)),
  'milk heart': thing(milkHeart),
  'egg roll': thing(wafer(62, 36, -14) + wafer(66, 66, -10) + wafer(62, 96, -14)),
  'tofu skin': thing(tofuSkin),
  'fluffy egg': thing(fluffyEgg),
  'fish cake': thing(noto('fish-cake-with-swirl'), undefined, 3),
  'chicken chunks': chickenChunks('#f0b9a0'),
  'marinated chicken chunks': chickenChunks('#d9822e'),
  'chopped chicken': thing(choppedChicken('#f3c8a4')),
  'plucked duck': thing(pluckedDuck),
  'whole roast duck': thing(roastWholeDuck),
  'duck slice': thing(duckSlice),
  giblets: thing(giblets),
  'pickled cabbage': cutInto(thing(pickledCabbage, inside('#a39a2c', '#e9d67c')), choppedPickles),
  'pickled radish': thing(pickledSlices),
  'pork slices': thing(porkSlices),
};
