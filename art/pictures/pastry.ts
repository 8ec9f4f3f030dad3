/** Dough, what is baked of it, and sweets. */
import {
  at,
  ball,
  box,
  centred,
  clipped,
  darker,
  ellipsePath,
  fan,
  lighter,
  line,
  mix,
  oval,
  path,
  rect,
  roundedBox,
  shine,
  solid,
  turned,
} from '../draw.ts';
import { noto } from '../noto.ts';
import { drawnFoods as d } from './drawnFoods.ts';
import { cutInto, type Food, thing } from './foods.ts';
import { heap } from './pieces.ts';

const DOUGH = '#f8e3b8';
const CRUST = '#e2a04a';

/** A long roll that lies on its side; its right end shows what is in it. */
const rolled = (skin: string, end: string, more = '') => {
  const d = 'M16 40H98q22 2 22 26t-22 26H16Q4 92 4 66t12-26z';
  return solid(d, skin, 8) + clipped(more, d) + shine(44, 50, 30, 3.5, 0, 0.5) + end;
};
const endOf = (skin: string, rings: [size: number, colour: string][]) =>
  oval(104, 66, 17, 26, darker(skin, 0.15)) + rings.map(([size, colour]) => oval(104, 66, 15.5 * size, 24 * size, colour)).join('');
const spiral = (x: number, y: number, rx: number, ry: number, colour: string, width: number) => {
  const points = Array.from({ length: 46 }, (_, i) => {
    const turn = (i / 45) * 5 * Math.PI;
    const far = 1 - i / 50;
    return `${(x + rx * far * Math.cos(turn)).toFixed(1)} ${(y + ry * far * Math.sin(turn)).toFixed(1)}`;
  });
  return line(`M${points.join('L')}`, colour, width);
};

const doughRoll = rolled(DOUGH, endOf(DOUGH, [[1, lighter(DOUGH, 0.45)]]));
const pastryRoll = rolled(DOUGH, endOf(DOUGH, [[1, '#fdf0d2']]) + spiral(104, 66, 13, 20, '#d9a95c', 2.6));
const pastrySlice = oval(67, 72, 56, 48, darker(DOUGH, 0.25)) + ball(64, 62, 56, 48, '#fdf0d2', 5) + spiral(64, 62, 50, 42, '#e0b268', 4.5);
const doughPiece = box(38, 12, 52, 104, 20, DOUGH, 12) + oval(71, 64, 15, 40, lighter(DOUGH, 0.45));
const doughPieces = fan(5, 18, 110, x => centred(doughPiece, x, 65, 50));
const doughStrips = fan(4, 20, 108, x => box(x - 10, 6, 20, 116, 5, DOUGH, 4));

/** Cut off a roll of dough and set on end: its cut face is floured. */
const doughSlice =
  solid('M14 50v32q2 34 50 34t50-34V50z', '#ecd3a0', 5, '#c9a266') +
  line('M30 76v24M48 82v26M82 82v25M99 75v22', '#dcbd84', 4) +
  oval(64, 48, 50, 30, '#fdf6e6') +
  line('M40 44q10-8 26-8M56 58q14 3 26-3', '#e8d6b0', 4) +
  oval(84, 36, 4, 2.5, '#ffffff') +
  oval(40, 64, 4, 2.5, '#ffffff');
/** Rolled out thinly, floured, and never quite round. */
const wrapper =
  path('M8 68q-2-36 40-44 50-10 70 26 10 34-28 50-74 18-82-32z', '#b9a283', 'transform="translate(2 5)"') +
  path('M8 68q-2-36 40-44 50-10 70 26 10 34-28 50-74 18-82-32z', '#fbf7ee') +
  line('M20 68q-2-26 32-34M108 58q6 24-24 34M30 82q10 14 32 14', '#e3d8c4', 3.5) +
  [
    [44, 52],
    [60, 44],
    [82, 50],
    [92, 66],
    [70, 70],
    [52, 74],
    [36, 66],
    [76, 84],
  ]
    .map(([x, y], i) => oval(x, y, 3 + (i % 2), 2 + (i % 2) * 0.6, '#e8dcc4'))
    .join('');
const filledWrapper =
  d.flatDough +
  ball(64, 62, 27, 17, '#c9754f', 5) +
  [
    [52, 58],
    [66, 54],
    [76, 62],
    [60, 68],
    [72, 70],
  ]
    .map(([x, y], i) => oval(x, y, 4.5, 3, i % 2 ? '#7cc24c' : '#f0a98a'))
    .join('');
/** A pocket; pressed shut with a fork on both sides, and then cut open a little on top. */
const pocket = 'M8 36q56-12 112 0 6 28 0 58-56 12-112 0-6-30 0-58z';
const openPocket = solid(pocket, DOUGH, 7) + solid('M24 40q40-8 80 0 4 24 0 48-40 8-80 0-4-24 0-48z', lighter(DOUGH, 0.3), 6);
const pressedPocket =
  openPocket +
  line(
    fan(6, 42, 88, y => `M8 ${y}h10M110 ${y}h10`),
    darker(DOUGH, 0.28),
    3,
  );
const foldedPastry = pressedPocket + line('M46 50l8 28M62 50l8 28M78 50l8 28', darker(DOUGH, 0.25), 4);
/** It lies on such a pocket and runs down in drops. */
const pastryIcing =
  solid(
    'M22 38h86q12 0 12 14v16q0 9-8 9t-8-9q0-6-7-6t-7 6v16q0 9-8 9t-8-9V68q0-6-7-6t-7 6v6q0 9-8 9t-8-9v-6q0-6-7-6t-7 6v12q0 9-8 9t-8-9V52q0-14 8-14z',
    '#fffaf0',
    5,
  ) + shine(48, 46, 20, 3.5, 0, 1);

// --- a long loaf of meat in its wraps

const loaf = 'M10 92C4 70 10 42 34 36q32-8 64 0c22 6 26 34 20 56-2 10-104 10-108 0z';
const fillet = 'M12 64q0-31 36-31h48q22 3 22 33t-22 33H46Q12 97 12 64z';
/** Its right end shows how far it is cooked. */
const filletOf = (c: string, flesh: string, marks: string) =>
  solid(fillet, c, 8) +
  clipped(marks, fillet) +
  oval(97, 66, 20, 32, darker(c, 0.2)) +
  oval(98, 66, 17, 27, flesh) +
  line('M90 56q8 6 14-2M88 72q9 7 18 0', lighter(flesh, 0.45), 3.5);
const rawFillet = filletOf('#c9343f', '#e0535a', line('M18 58q16-12 30 0t36-4M24 82q16-9 30 0t30-2M40 42q12 6 30 1', '#f6bdb4', 4.5));
const searedFillet = filletOf('#83431f', '#d98273', line('M28 32 50 100M48 32l22 68M66 32l20 66', '#4f240f', 5));
const brushedFillet =
  searedFillet +
  clipped(solid('M10 30h74q8 12-2 22t-12 18-12 0-13 8-13-9-12 6-12-10-10-6z', '#f0bf2c', 4), fillet) +
  shine(40, 42, 16, 3.5, -4, 0.8);
const rolledUp = 'M16 66C10 40 40 34 64 34s54 6 48 32-22 32-48 32-42-6-48-32z';
const hamRoll =
  solid(rolledUp, '#e48a82', 7) +
  clipped(
    line('M44 30q-14 36 2 72M78 30q-14 36 2 72', '#fbe0d8', 6) +
      line('M28 40q-6 26 4 50M62 34q-8 30 2 64M96 38q-8 26 0 56', '#c96a64', 3.5),
    rolledUp,
  ) +
  shine(50, 44, 20, 3.5, -4, 0.6);
const inFilm =
  hamRoll +
  [0, 1]
    .map(i => `<g transform="translate(${i * 128} 0) scale(${i ? -1 : 1} 1)">${solid('M18 66 2 48q-4 18 0 36z', '#cfeaf3', 3)}</g>`)
    .join('') +
  path(rolledUp, '#d8f2fa', 'opacity=".55"') +
  line('M34 40q-8 26 2 52M56 36q-6 30 2 60M78 36q6 30-2 60M98 42q6 24-2 46', '#ffffff', 3.5, 'opacity=".8"') +
  shine(50, 46, 22, 4, -4, 0.9);
const inPastry = (c: string, marks = '') => solid(loaf, c, 8) + clipped(marks, loaf) + line('M14 88q50 10 100 0', darker(c, 0.2), 3);
const scores = (c: string) =>
  line('M26 100 50 30M46 102 72 30M68 102 94 30M90 100l24-62M34 32 62 102M56 30l28 72M80 30l26 66M16 50l22 50', c, 4);
const cutLoaf =
  inPastry('#d98f38', scores('#b06a20')) +
  oval(96, 68, 25, 33, '#c27d2c') +
  oval(98, 68, 23, 30, '#f2cf8a') +
  oval(98, 68, 18, 24, '#6b4a34') +
  oval(98, 68, 15, 20, '#e58a86') +
  oval(98, 68, 10, 14, '#d4525a');

/** Pastry, mushrooms, ham and beef, from the outside in. */
const rollSlice =
  oval(68, 72, 56, 50, '#a8661c') +
  ball(62, 64, 56, 50, '#d98f38', 4) +
  oval(62, 64, 49, 43, '#f8dfa6') +
  oval(62, 64, 43, 37, '#6b4a34') +
  oval(62, 64, 36, 31, '#f0a09a') +
  oval(62, 64, 32, 27, '#9a4a3a') +
  oval(62, 64, 28, 23, '#d8545a') +
  line('M46 58q10-7 18 0t14-2M48 72q12 6 26-1', '#f0a8a4', 4);

// --- banana bread; raw it is a `roll in pastry`, whose outline it keeps

const bakedSlices = [38, 63, 88]
  .map(x => ball(x, 52, 12, 9, '#f0c060', 3) + fan(3, x - 3.5, x + 3.5, seed => oval(seed, 52, 1, 1.8, '#7a4a20')))
  .join('');
const bananaBread = inPastry('#c98238', line('M20 66q44-12 88 0', '#e8b468', 5)) + bakedSlices;
const bananaBreadSlice = (x: number) =>
  solid(`M${x} 98V56q-4-18 16-20 22 2 18 20v42z`, '#a8642a', 4) +
  path(`M${x + 4} 94V57q-3-15 12-17 17 2 14 17v37z`, '#f6d894') +
  [
    [11, 56],
    [21, 66],
    [12, 78],
    [22, 86],
  ]
    .map(([dx, y]) => oval(x + dx!, y!, 2.6, 2, '#c99a4c'))
    .join('');
const cutBananaBread = bananaBread + bananaBreadSlice(72) + bananaBreadSlice(90);

const salmonSlice = (x: number, y: number) =>
  oval(x + 2, y + 8, 36, 31, '#a8661c') +
  ball(x, y, 36, 31, '#dc9a3c', 5) +
  oval(x, y, 30, 25, '#f9e2ae') +
  oval(x, y, 26, 21, '#5f9a3c') +
  oval(x, y, 21, 16.5, '#ff9a74') +
  line(`M${x - 13} ${y - 4}q8-7 14 0t12-2M${x - 9} ${y + 6}q8-6 18-1`, '#ffd3c0', 3);

/** A parcel in the shape of a fish; its scales are cut into the dough. */
const fishParcel = 'M4 66C8 38 40 24 68 30c18 4 32 13 40 22l14-16q6 28 0 58l-14-14c-10 14-34 26-62 23C22 100 6 88 4 66z';
const pastryFish = (c: string, marks = '') =>
  solid(fishParcel, c, 8) +
  clipped(marks, fishParcel) +
  line('M36 38q14 26-2 56', darker(c, 0.2), 4.5) +
  ball(21, 58, 5, 5, darker(c, 0.3), 2);
const scales = (c: string) =>
  [50, 64, 78, 92]
    .map((x, i) => fan(5 - (i % 2), 38 + (i % 2) * 7, 90 - (i % 2) * 7, y => line(`M${x} ${y - 7}q9 7 0 14`, c, 3.5)))
    .join('') + line('M108 58l12-8M110 66h12M108 74l12 8', c, 3.5);
const candyStick = (c: string) =>
  box(4, 50, 120, 28, 13, c, 7) + line('M18 57h84', '#ffffff', 4, 'opacity=".75"') + line('M14 70h98', darker(c, 0.14), 3);

// --- biscuits with chocolate and cranberries, as dough and baked

/** A piece of chocolate, or of a cranberry, in turn. */
const bits = (places: [x: number, y: number][]) =>
  places
    .map(([x, y], i) =>
      i % 2
        ? ball(x, y, 7, 5.5, '#c41c34', 2.5) + shine(x - 2, y - 2, 2, 1.2, -20, 0.8)
        : turned(box(x - 7, y - 6, 14, 12, 3, '#5f3520', 3), i * 23, x, y),
    )
    .join('');
const onTop: [number, number][] = [
  [40, 42],
  [66, 34],
  [92, 46],
  [28, 64],
  [56, 60],
  [82, 70],
  [104, 66],
  [44, 86],
  [70, 90],
];
const biscuitDough = solid('M4 84C2 52 24 22 62 20s66 28 62 62q-10 26-60 26T4 84z', '#e8c898', 8) + bits(onTop);
const BISCUIT = '#dc9848';
const biscuit =
  ball(64, 66, 60, 52, BISCUIT, 9) +
  oval(60, 58, 48, 38, lighter(BISCUIT, 0.25), 'opacity=".7"') +
  line('M22 50q8-14 20-18M84 96q14-4 22-16M50 74l12 6M76 52l10-5', darker(BISCUIT, 0.22), 3.5) +
  bits(onTop);

// --- cakes and sweets

const foot = (c: string, y: number) => fan(9, 16, 112, x => ball(x, y, 9, 7, lighter(c, 0.2), 2.5));
const shellOf = (c: string) =>
  foot(c, 84) + solid('M6 82C6 44 34 32 64 32s58 12 58 50q-58 10-116 0z', c, 8) + shine(38, 50, 15, 5, -24, 0.6);
/** Its flat side up, ready for the cream. */
const turnedShellOf = (c: string) =>
  solid('M8 62C14 88 40 96 64 96s50-8 56-34z', c, 6) +
  fan(10, 8, 120, x => oval(x, 62 + 22 * Math.sqrt(Math.max(0, 1 - ((x - 64) / 58) ** 2)), 8, 6, lighter(c, 0.2))) +
  oval(64, 62, 61, 25, lighter(c, 0.2)) +
  oval(64, 61, 54, 20, lighter(c, 0.45)) +
  [34, 50, 72, 92].map((x, i) => oval(x, 58 + (i % 2) * 7, 3, 1.6, lighter(c, 0.2))).join('');
const pipedCream =
  solid('M6 58q0-22 58-24 58 2 58 24v14q-6 24-58 24T6 72z', '#fff3dc', 7) +
  oval(64, 56, 52, 18, '#fffaf0') +
  line('M28 56q36-18 72 0-34 16-58 2', '#f0dfbf', 4) +
  line('M20 74v10M42 80v10M64 82v10M86 80v10M108 74v10', '#f0dfbf', 4);
const macaronOf = (c: string, cream: string) =>
  solid('M8 88q56-10 112 0-4 28-56 28T8 88z', darker(c, 0.06), 6) +
  foot(c, 88) +
  box(12, 66, 104, 18, 9, cream, 4) +
  foot(c, 64) +
  solid('M6 62C6 24 34 12 64 12s58 12 58 50q-58 10-116 0z', c, 8) +
  shine(38, 30, 15, 5, -24, 0.6);
const PINK = '#f28fb0';

const flatCake =
  solid('M4 56 44 30h80v22L86 84H4z', '#e9b763', 4) +
  path('M4 56 44 30h80L86 58z', '#c98436') +
  path('M10 55 46 33h70L84 56z', '#dc9a46') +
  path('M4 58 86 58v26H4z', '#f9dfa6') +
  path('M86 58 124 32v20L86 84z', '#e6c080') +
  [16, 32, 48, 64, 78].map((x, i) => oval(x, 68 + (i % 2) * 8, 2.2, 1.6, '#d9b06a')).join('');

/** A round of cake or cream that lies on its side of that height; all have the same outline from above. */
export const tier = (c: string, height: number, more = '', top = lighter(c, 0.12)) => {
  const side = `M4 26v${height}a60 22 0 0 0 120 0v${-height}z`;
  return solid(side, c, 5) + clipped(more, side) + oval(64, 26, 60, 22, lighter(c, 0.3)) + oval(64, 26.8, 58.5, 20.8, top);
};
const onRim = (x: number) => 26 + 22 * Math.sqrt(Math.max(0, 1 - ((x - 64) / 60) ** 2));
const CHOCOLATE = '#84502f';
const pores = [
  [34, 22],
  [58, 33],
  [86, 20],
  [98, 31],
  [66, 15],
]
  .map(([x, y]) => oval(x, y, 3, 1.6, darker(CHOCOLATE, 0.25)))
  .join('');
const cakeRound = tier(CHOCOLATE, 9) + pores;
const cakeLayer = tier(CHOCOLATE, 18, line('M4 35a60 22 0 0 0 120 0', darker(CHOCOLATE, 0.4), 2.5)) + pores;
const CREAM = '#fff3e0';
const frostedCake = tier(CREAM, 64, line('M4 48a60 22 0 0 0 120 0M4 70a60 22 0 0 0 120 0', darker(CREAM, 0.07), 2.5), '#fffdf8');
/** Sauce over its top, which runs down the side here and there. */
const drippedCake = (() => {
  const runs = (c: string, dy: number) =>
    fan(12, 9, 119, (x, i) => line(`M${x} ${onRim(x) - 5 + dy}v${[14, 26, 9, 20, 32, 12, 24, 10, 30, 16, 22, 11][i]}`, c, 10.5));
  return (
    frostedCake +
    runs(darker(CHOCOLATE, 0.55), 2) +
    runs(darker(CHOCOLATE, 0.3), 0) +
    oval(64, 26, 60, 22, darker(CHOCOLATE, 0.3)) +
    oval(64, 25, 55, 18, darker(CHOCOLATE, 0.15)) +
    shine(36, 19, 14, 3, -14, 0.6)
  );
})();
/** Little shells of cream along the foot of a cake. */
const pipedBorder = fan(
  13,
  10,
  118,
  x => ball(x, onRim(x), 7, 6, '#fffaf0', 2.5) + line(`M${x - 3} ${onRim(x) + 1}q3-4 6-1`, '#e6d4b4', 1.6),
);

/** Soft ice cream in a row of rosettes, as a press leaves it. */
const pipedIceCream = (c: string) =>
  fan(
    5,
    14,
    114,
    x =>
      ball(x, 74, 17, 11, c, 4) +
      ball(x, 63, 12, 8, lighter(c, 0.12), 3.5) +
      ball(x + 1, 54, 7, 6, lighter(c, 0.25), 3) +
      path(`M${x - 4} 52q5-5 7-13 4 8 2 14z`, lighter(c, 0.3)),
  );

const layers = (x: number, w: number, top: number) =>
  [
    ['#fff6e6', 12],
    ['#e9b763', 13],
    ['#fff6e6', 11],
    ['#f2788a', 7],
    ['#e9b763', 13],
    ['#fff6e6', 9],
  ].reduce<[string, number]>(([svg, y], [c, h]) => [svg + rect(x, y, w, +h + 0.5, 0, c as string), y + +h], ['', top])[0];
const berry = (x: number, y: number, size: number, a = 0) => centred(noto('strawberry'), x, y, size, a);
const tiramisu =
  clipped(layers(6, 116, 48), roundedBox(8, 48, 112, 66, 8)) +
  solid('M8 48 26 30h76l18 18z', '#fffaf0', 3) +
  path('M16 46 30 33h68l14 13z', '#f7d9dd') +
  berry(38, 30, 34, -10) +
  berry(64, 26, 36, 6) +
  berry(90, 30, 34, 14) +
  line(roundedBox(8, 46, 112, 70, 9), '#a8d3e2', 5) +
  line('M18 58v44', '#ffffff', 5, 'opacity=".8"');
const tiramisuSlice =
  clipped(layers(20, 62, 44), 'M20 44h62v66H20z') +
  clipped(`<g transform="translate(82 0) skewY(-26) translate(-82 0)">${layers(82, 28, 44)}</g>`, 'M82 44l28-14v66l-28 14z') +
  path('M82 44l28-14v66l-28 14z', '#7a4a2a', 'opacity=".16"') +
  solid('M20 44 48 30h62L82 44z', '#f7d9dd', 2) +
  berry(64, 24, 42, 8);

const lolly = (c: string, more = '') => {
  const body = 'M30 42C30 14 46 2 64 2s34 12 34 40v46q0 8-8 8H38q-8 0-8-8z';
  return (
    box(56, 90, 16, 36, 7, '#ecc48c', 3) +
    solid(body, c, 7) +
    clipped(more, body) +
    line('M50 26v48M78 26v48', darker(c, 0.12), 5) +
    shine(42, 34, 4, 14, 10, 0.7)
  );
};
const nuts = [
  [44, 18],
  [66, 12],
  [84, 28],
  [52, 38],
  [72, 46],
  [88, 54],
  [40, 54],
  [60, 62],
  [80, 72],
  [46, 78],
]
  .map(([x, y], i) => turned(ball(x, y, 4.5, 3, '#f2d49a', 1.5), i * 50, x, y))
  .join('');

const marshmallow = (x: number, y: number, c: string) =>
  solid(`M${x - 20} ${y - 12}v26q20 12 40 0v-26z`, c, 5) + oval(x, y - 12, 20, 10, lighter(c, 0.6));
/** What is kneaded into marshmallow crisp: cookie, cranberry, peanut and blueberry. */
const crispBits = (places: [x: number, y: number][]) =>
  places
    .map(([x, y], i) => {
      const [colour, wide, high] = (
        [
          ['#a8642c', 9, 8],
          ['#c2203a', 7, 6],
          ['#e0a850', 9, 6],
          ['#4a5fa8', 6, 6],
        ] as const
      )[i % 4];
      return ball(x, y, wide, high, colour, 2);
    })
    .join('');
const marshmallowCrisp =
  solid('M14 46v46l50 26 50-26V46L64 70z', '#f6bccb', 5) +
  path('M14 46 64 22l50 24-50 25z', '#fff4f6') +
  crispBits([
    [40, 46],
    [64, 34],
    [66, 56],
    [90, 46],
    [32, 74],
    [50, 92],
    [80, 90],
    [98, 72],
  ]);
const marshmallowSlab =
  solid('M4 44q0-14 14-14h92q14 0 14 14v42q0 14-14 14H18Q4 100 4 86z', '#f9cdd8', 9) +
  crispBits(
    [16, 34, 52, 70, 88, 108].flatMap((x, i) => [44, 62, 80].map((y): [number, number] => [x + ((i + y) % 3) * 3, y + (i % 2) * 7 - 4])),
  ) +
  shine(34, 37, 20, 2.5, 0, 0.8);
const dippedStrawberry =
  centred(noto('strawberry'), 64, 64, 124) +
  solid('M30 76q10-12 22-4t20-12 20-14q22 0 26 18t-6 40-32 18-36-14-14-32z', '#fbd3dd', 5) +
  shine(88, 66, 12, 4, 40, 0.8);
const stripes = ['#e8443a', '#f5923a', '#f7d23e', '#6cc04a', '#43a0e0', '#9a64c4'];
/** The stripes of a candy rope, with white between the colours. */
export const ropeStripes = stripes.flatMap(c => [c, '#fffaf2']);
const stripedCandy =
  solid('M34 42 8 26q-8 18 0 36l-4 6 8 6-4 18 26-10zM94 42l26-16q8 18 0 36l4 6-8 6 4 18-26-10z', '#ffe9f1', 4) +
  clipped(
    rect(0, 0, 128, 128, 0, '#fff') + stripes.map((c, i) => path(`M${20 + i * 15} 20q18 42-4 88h9q22-46 4-88z`, c)).join(''),
    roundedBox(28, 36, 72, 56, 26),
  ) +
  shine(56, 46, 18, 4, -4, 0.7);
/** A candy rope, coiled up from its middle. */
const candySwirl = () => {
  const place = (i: number) => {
    // steps of one length along the rope
    const turn = Math.sqrt(i) * 1.62;
    const r = turn * 3.05;
    return `${(64 + r * Math.cos(turn)).toFixed(1)} ${(64 + r * Math.sin(turn)).toFixed(1)}`;
  };
  const steps = Array.from({ length: 110 }, (_, i) => i);
  return (
    ball(64, 64, 61, 61, '#e7c79a', 5) +
    steps.map(i => line(`M${place(i)}L${place(i + 1.15)}`, ropeStripes[Math.floor(i / 3) % 12], 17)).join('') +
    line(`M${steps.map(i => place(i)).join('L')}`, '#ffffff', 4, 'opacity=".55"') +
    shine(36, 36, 14, 5, -45, 0.7)
  );
};
const swirlLolly = box(58, 84, 12, 43, 5, '#fdf3e0', 4) + centred(candySwirl(), 64, 47, 92);
/** A hank of sugar, pulled until it shines like silk. */
const pulledCandy = (c: string) =>
  ball(64, 66, 62, 40, darker(c, 0.12), 5) +
  [0, 1, 2, 3, 4].map(i => line(ellipsePath(64, 64, 56 - i * 10, 33 - i * 6.5), i % 2 ? lighter(c, 0.65) : c, 6.5)).join('') +
  [30, 64, 98].map((x, i) => line(`M${x - 8} ${32 + (i % 2) * -6}q14 30 2 66`, '#ffffff', 3, 'opacity=".45"')).join('') +
  shine(36, 42, 14, 4, -30, 0.8);

/** A soft loaf. Its dough may have any colour, its crust stays brown. */
const leafCake = (dough = '#a47cc0') => {
  const loaf = 'M4 80Q2 44 28 40q36-8 72 0 26 4 24 40-2 16-20 16H24Q6 96 4 80z';
  return (
    solid(loaf, dough, 7) +
    clipped(oval(64, 47, 66, 22, mix(dough, '#c98436', 0.55)) + oval(64, 42, 64, 21, '#e8a94e'), loaf) +
    line('M38 44q-6 7-5 17M66 43q-4 8-3 19M94 44q-3 8-1 17', '#b9702a', 3.5, 'opacity=".6"') +
    shine(26, 47, 10, 3.5, -10, 0.6)
  );
};
/** In its three colours, on their leaf. */
const leafCakes =
  solid('M2 68C22 20 60 20 84 24c24 4 38 24 42 44-22 40-50 42-72 42C30 110 12 92 2 68z', '#4f9e40', 5) +
  line('M6 68h116', '#9ad07a', 4) +
  centred(leafCake('#f9edd2'), 38, 50, 62) +
  centred(leafCake(), 92, 50, 62) +
  centred(leafCake('#6fc05c'), 65, 82, 68);

/** A tart in its mould, step by step; all have one outline. */
const inMould = (rim: string, hollow: string, inside: string) =>
  solid('M12 54h104l-14 48q-2 6-10 6H36q-8 0-10-6z', '#c3ccd2', 6) +
  line('M34 62l8 42M54 66l4 42M74 66l-4 42M94 62l-8 42', '#95a1a9', 3.5) +
  oval(64, 54, 58, 22, darker(rim, 0.12)) +
  oval(64, 52, 58, 22, rim) +
  oval(64, 54, 46, 15, hollow) +
  inside;
const lined = (inside: string) => inMould(DOUGH, darker(DOUGH, 0.22), inside);
const baked = (inside: string) => inMould(CRUST, darker(CRUST, 0.2), oval(64, 55, 44, 14, '#ffd24d') + inside + shine(42, 50, 8, 3, -12));
const brownSpots = [
  [50, 51, 15, 5],
  [78, 58, 12, 4],
  [84, 49, 7, 2.5],
  [56, 62, 8, 2.5],
]
  .map(([x, y, rx, ry]) => oval(x, y, rx, ry, '#a3541a', 'opacity=".75"'))
  .join('');

export const pastry: Record<string, Food> = {
  'dough roll': cutInto(thing(doughRoll), doughPieces),
  'dough piece': thing(doughPiece),
  'dough slice': thing(doughSlice),
  'dumpling wrapper': thing(wrapper),
  'dough strips': thing(doughStrips),
  'pastry roll': cutInto(thing(pastryRoll), heap(pastrySlice, 3)),
  'pastry slice': thing(pastrySlice, undefined, 3),
  'tart mould': thing(inMould('#e3e9ec', '#87939b', oval(64, 58, 42, 11, '#a9b5bc')), undefined, 3),
  'tart shell': thing(
    lined(oval(64, 58, 42, 11, lighter(DOUGH, 0.2)) + fan(4, 46, 82, x => oval(x, 58, 2, 1.4, darker(DOUGH, 0.3)))),
    undefined,
    3,
  ),
  'filled tart shell': thing(lined(oval(64, 56, 44, 13, '#ffe9a0') + shine(46, 51, 12, 3, -8)), undefined, 3),
  'baked tart shell': thing(baked(''), undefined, 3),
  'browned tart shell': thing(baked(brownSpots), undefined, 3),
  'filled wrapper': thing(filledWrapper),
  'open pocket': thing(openPocket),
  'pressed pocket': thing(pressedPocket),
  'folded pastry': thing(foldedPastry),
  'pastry icing': thing(pastryIcing),
  'beef fillet': { ...thing(searedFillet), cuts: { raw: rawFillet } },
  'brushed fillet': thing(brushedFillet),
  'ham roll': thing(hamRoll),
  'roll in film': thing(inFilm),
  'roll in pastry': thing(inPastry(DOUGH)),
  'brushed roll': thing(inPastry('#f5c25c', shine(50, 46, 24, 5, -6, 0.8) + shine(92, 58, 8, 4, 40, 0.7))),
  'scored roll': thing(inPastry('#f5c25c', scores('#d9993c'))),
  'baked roll': cutInto(thing(inPastry('#d98f38', scores('#b06a20') + shine(50, 44, 22, 4, -6, 0.5))), cutLoaf),
  'cut roll': thing(cutLoaf),
  'roll slice': thing(rollSlice),
  'pastry fish': thing(pastryFish(DOUGH)),
  'brushed pastry fish': thing(pastryFish('#f5c25c', shine(56, 42, 20, 4, -6, 0.8) + shine(92, 54, 7, 3, 30, 0.7))),
  'scored pastry fish': thing(pastryFish('#f5c25c', scales('#cf8a30'))),
  'baked pastry fish': thing(pastryFish('#d98f38', scales('#a05c18') + shine(56, 40, 20, 3.5, -6, 0.6))),
  'banana bread': cutInto(thing(bananaBread), cutBananaBread),
  'loaf glaze': thing(path(loaf, '#f7a520', 'opacity=".5"') + shine(46, 46, 24, 4, -6, 0.8) + shine(98, 58, 8, 4, 40, 0.7)),
  'salmon roll slice': thing(at(salmonSlice(38, 35), 0, 4, 1.68)),
  'salmon roll slices': thing(salmonSlice(40, 38) + salmonSlice(88, 48) + salmonSlice(56, 88)),
  'macaron shell': thing(shellOf(PINK), undefined, 3),
  'turned macaron shell': thing(turnedShellOf(PINK), undefined, 3),
  'piped cream': thing(pipedCream, undefined, 3),
  macaron: thing(macaronOf(PINK, '#fff3dc'), undefined, 3),
  'biscuit dough': thing(biscuitDough),
  'cranberry biscuit': thing(biscuit),
  'flat cake': thing(flatCake),
  'cake round': thing(cakeRound),
  'cake layer': thing(cakeLayer),
  'cream layer': thing(tier(CREAM, 4, '', '#fffdf8')),
  'frosted cake': thing(frostedCake),
  'dripped cake': thing(drippedCake),
  'piped border': thing(pipedBorder),
  'piped ice cream': thing(pipedIceCream('#f7a9bd')),
  'leaf cake': thing(leafCake()),
  'leaf cakes': thing(leafCakes),
  tiramisu: cutInto(thing(tiramisu), tiramisuSlice),
  'tiramisu slice': thing(tiramisuSlice),
  lolly: thing(lolly('#fff1cf'), undefined, 2),
  'cocoa lolly': thing(lolly('#d9ae86'), undefined, 2),
  'chocolate lolly': thing(lolly('#6b3d26', nuts), undefined, 2),
  marshmallow: thing(marshmallow(40, 52, '#fbd9e4') + marshmallow(86, 48, '#fffaf4') + marshmallow(64, 88, '#fff2f6')),
  'marshmallow crisp': thing(marshmallowCrisp),
  'marshmallow slab': thing(marshmallowSlab),
  'dipped strawberry': thing(dippedStrawberry, undefined, 3),
  'striped candy': thing(stripedCandy, undefined, 3),
  'candy swirl': thing(candySwirl()),
  'swirl lolly': thing(swirlLolly, undefined, 3),
  'candy stick': thing(candyStick('#f28fb0')),
  'pulled candy': thing(pulledCandy('#f5d9a0')),
};
