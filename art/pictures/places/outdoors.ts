/** Backgrounds under the sky. */
import { at, ball, box, centred, darker, faded, lighter, line, mix, oval, path, rect, solid } from '../../draw.ts';
import { noto } from '../../noto.ts';
import { stretched } from '../stretched.ts';
import { greens } from '../tools.ts';
import { bulb, fillBox, garland, hills, meadow, type Place, repeat, stand, unit, worktop } from './ground.ts';
import { clearSky, lit, sky } from './light.ts';

const GRASS = '#7cc257';
const lantern = () => noto('red-paper-lantern');

const field =
  (usual: () => string): Place =>
  (w, h, { time, colour = '#a8703f', shows = usual() }) => {
    const u = unit(w, h);
    const ground = h * 0.44;
    const row = (y: number, size: number, green: number) =>
      repeat(w, size * 0.62, x => at(shows, x - size * 0.6, y - size, size / 128)) +
      rect(0, y - 6 * u, w, size * 0.1, 0, mix(darker(colour, 0.15), '#6fb544', green));
    const land =
      hills(w, ground - 30 * u, u, GRASS) +
      stand(noto('house-with-garden'), w * 0.8, ground - 40 * u, 170 * u, false) +
      faded(row(ground + 10 * u, 150 * u, 0.5), 0.75) +
      row(ground + 70 * u, 210 * u, 0.3) +
      fillBox(w, h, colour, darker(colour, 0.3), ground + 70 * u) +
      repeat(
        h - ground,
        150 * u,
        (dy, r) =>
          line(
            `M0 ${ground + 130 * u + dy}q${w / 4} ${(-26 + r * 4) * u} ${w / 2} 0t${w / 2} 0`,
            darker(colour, 0.45),
            12 * u,
            'opacity=".35"',
          ) +
          repeat(w, 240 * u, (x, i) =>
            oval(x + ((r * 90 + i * 40) % 200) * u, ground + 170 * u + dy, 13 * u, 7 * u, lighter(colour, 0.2), 'opacity=".6"'),
          ),
      );
    return sky(w, ground + 80, time) + lit(land, w, h, time);
  };

const fence = (w: number, ground: number, u: number, c: string) =>
  repeat(w, 96 * u, x => box(x + 14 * u, ground - 50 * u, 34 * u, 120 * u, 9 * u, lighter(c, 0.3), 4 * u)) +
  rect(0, ground - 22 * u, w, 18 * u, 4, c) +
  rect(0, ground + 26 * u, w, 18 * u, 4, c);
const yard: Place = (w, h, { time, colour = '#d9ab68' }) => {
  const u = unit(w, h);
  const ground = h * 0.42;
  const land =
    hills(w, ground - 20 * u, u, GRASS) +
    stand(noto('house-with-garden'), w * 0.26, ground - 14 * u, 290 * u, false) +
    stand(noto('deciduous-tree'), w * 0.8, ground - 4 * u, 230 * u, false) +
    meadow(w, h, ground, u) +
    fence(w, ground, u, colour);
  return sky(w, ground + 40, time) + lit(land, w, h, time);
};
const garden: Place = (w, h, { time, colour = '#fbfaf6' }) => {
  const u = unit(w, h);
  const ground = h * 0.3;
  const flowers = ['tulip', 'sunflower', 'blossom', 'rose', 'hibiscus'];
  const land =
    repeat(w, 190 * u, (x, i) => stand(greens.bush, x + 40 * u, ground - (i % 2) * 24 * u, 250 * u, false)) +
    meadow(w, h, ground, u, '#b5de78', '#83c254') +
    fence(w, ground - 10 * u, u, colour) +
    repeat(w, 118 * u, (x, i) => stand(noto(flowers[i % 5]), x + 30 * u, ground + 84 * u, 86 * u, false));
  return sky(w, ground, time) + lit(land, w, h, time);
};
const orchard: Place = (w, h, { time, shows = noto('red-apple') }) => {
  const u = unit(w, h);
  const ground = h * 0.45;
  const tree = (x: number, foot: number, size: number) =>
    stand(noto('deciduous-tree'), x, foot, size) +
    [
      [-0.2, 0.66],
      [0.02, 0.78],
      [0.2, 0.62],
      [-0.04, 0.52],
      [-0.26, 0.46],
      [0.24, 0.42],
    ]
      .map(([dx, dy]) => centred(shows, x + dx * size, foot - dy * size, size * 0.13))
      .join('');
  const land =
    hills(w, ground - 50 * u, u, GRASS) +
    faded([0.12, 0.38, 0.64, 0.9].map(x => tree(w * x, ground - 30 * u, 190 * u)).join(''), 0.8) +
    meadow(w, h, ground - 20 * u, u) +
    [0.08, 0.5, 0.92].map(x => tree(w * x, ground + 60 * u, 370 * u)).join('');
  return sky(w, ground, time) + lit(land, w, h, time);
};

/** Rows of clipped tea bushes run round a slope. */
const teaHill: Place = (w, h, { time, colour = '#7fa37a' }) => {
  const u = unit(w, h);
  const ground = h * 0.5;
  const row = (y: number, size: number, c: string) =>
    repeat(w + size, size * 0.8, x => {
      const top = y + 46 * u * Math.sin((x / w) * Math.PI * 1.2 + 2.4);
      return (
        ball(x - size / 2, top, size * 0.56, size * 0.42, c, 5 * u) +
        oval(x - size * 0.6, top - size * 0.18, size * 0.24, size * 0.09, lighter(c, 0.3))
      );
    });
  const land =
    hills(w, ground - 250 * u, u, colour) +
    stand(noto('house-with-garden'), w * 0.82, ground - 250 * u, 130 * u, false) +
    meadow(w, h, ground - 70 * u, u, '#b9d98a', '#86b866') +
    [0, 1, 2, 3].map(i => row(ground - (215 - i * 62) * u, (62 + i * 18) * u, mix('#4f9a4a', colour, 0.55 - i * 0.16))).join('');
  return sky(w, ground - 100 * u, time) + lit(land, w, h, time);
};

const roofed =
  (roof: (w: number, u: number, colour?: string) => string, behind: Place, posts: string): Place =>
  (w, h, setting) => {
    const u = unit(w, h);
    const { time, colour, second, shows } = setting;
    const top = h * 0.6;
    const c = second ?? (colour ? mix(colour, '#8a5a34', 0.35) : '#b97a44');
    const stall =
      [0.04 * w, 0.96 * w - 26 * u].map(x => rect(x, h * 0.12, 26 * u, h * 0.5, 0, posts)).join('') +
      worktop(w, h, top, h * 0.84, u, '#e0ab6c', c) +
      at(roof(w, u, colour), 0, h * 0.085);
    return (
      behind(w, h, { time }) +
      clearSky(w, h * 0.1, time) +
      lit(stall, w, h, time === 'night' ? 'evening' : time) + // its lamps are lit
      (shows ? at(sign(shows, 190 * u, colour), w / 2 - 95 * u, h * 0.085 + 150 * u) : '') +
      (time === 'night'
        ? garland(w, h * 0.085 + 120 * u, 30 * u, 84 * u, 5, lantern()) + faded(at(stretched.glow(w, h * 0.5, '#ffd98a'), 0, h * 0.36), 0.4)
        : '')
    );
  };
/** A board that hangs on two strings and shows what is sold. */
export const sign = (thing: string, size: number, colour = '#c98a4b') =>
  at(
    line('M34 0v30M94 0v30', '#6b4a3a', 4) + ball(64, 74, 54, 52, colour, 5) + oval(64, 74, 45, 43, '#fffaf0') + centred(thing, 64, 74, 62),
    0,
    0,
    size / 128,
  );

const square: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const land =
    hills(w, h * 0.5, u, '#8cc76a') +
    [0.16, 0.5, 0.84].map((x, i) => stand(noto(i === 1 ? 'house' : 'deciduous-tree'), w * x, h * 0.53, 200 * u, false)).join('') +
    rect(0, h * 0.53, w, h, 0, '#ead2a4');
  return sky(w, h * 0.5, time) + lit(land, w, h, time);
};
const marketStall = roofed((w, u, c = '#5fae8a') => stretched.awning(w, 190 * u, c), square, '#a8713a');

const shore = (w: number, h: number, u: number, sea: number, sand: number) =>
  at(stretched['water surface'](w, sand - sea + 40, '#45b9d8'), 0, sea) +
  fillBox(w, h, '#fbe3a8', '#edc67c', sand) +
  path(
    `M0 ${sand - 30 * u}q${w / 6} ${40 * u} ${w / 3} ${10 * u}t${w / 3} 0t${w / 3} ${4 * u}v${26 * u}q-${w / 6} ${20 * u}-${w / 3}-${6 * u}t-${w / 3} ${2 * u}t-${w / 3} 0z`,
    '#ffffff',
    'opacity=".85"',
  );
const beach: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const sea = h * 0.3;
  const sand = h * 0.5;
  const land =
    shore(w, h, u, sea, sand) +
    stand(noto('palm-tree'), w * 0.88, sand + 60 * u, 330 * u) +
    [
      [0.2, 0.62],
      [0.93, 0.66],
      [0.42, 0.93],
      [0.88, 0.92],
    ]
      .map(([x, y], i) => centred(noto(i % 2 ? 'spiral-shell' : 'star'), w * x, h * y, 46 * u, i * 30))
      .join('');
  return sky(w, sea, time) + lit(land, w, h, time);
};
const bay: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const land =
    shore(w, h, u, h * 0.36, h * 0.53) + [0.14, 0.88].map(x => stand(noto('palm-tree'), w * x, h * 0.6, 400 * u, false)).join('');
  return sky(w, h * 0.36, time) + lit(land, w, h, time);
};
/** A roof of palm leaves in three layers, as high as the picture. */
const thatch = (w: number, u: number) =>
  [2, 1, 0]
    .map(row =>
      repeat(w, 46 * u, (x, i) =>
        solid(
          `M${x - 30 * u} 0v-${160 * u}h${74 * u}v${160 * u}l-${(8 + (i % 3) * 5) * u} ${(92 + row * 52 + (i % 2) * 16) * u}q-${22 * u} ${26 * u}-${42 * u} 0z`,
          mix('#e5bd6a', '#a8743a', row * 0.3 + (i % 2) * 0.08),
          4 * u,
        ),
      ),
    )
    .join('');
const beachBar = roofed(thatch, bay, '#9a6a3a');

const pond: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const bank = h * 0.36;
  const land =
    oval(w / 2, bank, w * 0.75, 130 * u, '#8fd06a') +
    [0.1, 0.3, 0.82]
      .map((x, i) => stand(noto(i === 1 ? 'evergreen-tree' : 'deciduous-tree'), w * x, bank - (34 - i * 8) * u, 190 * u, false))
      .join('') +
    at(stretched['water surface'](w, h - bank), 0, bank) +
    path(`M0 ${bank}q${w / 4} ${26 * u} ${w / 2} 0t${w / 2} 0v-${20 * u}H0z`, '#6fb544') +
    [
      [0.1, 0.62],
      [0.88, 0.52],
      [0.8, 0.86],
    ]
      .map(
        ([x, y]) =>
          oval(w * x, h * y + 7 * u, 66 * u, 24 * u, '#1f7ea8', 'opacity=".4"') +
          solid(`M${w * x} ${h * y}l${62 * u}-${12 * u}a${64 * u} ${24 * u} 0 1 1-${30 * u}-${10 * u}z`, '#5fae3c', 4 * u),
      )
      .join('') +
    repeat(w, w / 5, (x, i) =>
      i % 2
        ? ''
        : line(`M${x + 20 * u} ${bank + 60 * u}v-${110 * u}M${x + 44 * u} ${bank + 64 * u}v-${80 * u}`, '#4f8f34', 7 * u) +
          rect(x + 12 * u, bank - 62 * u, 16 * u, 44 * u, 8 * u, '#8a5a34') +
          rect(x + 36 * u, bank - 26 * u, 16 * u, 40 * u, 8 * u, '#8a5a34'),
    );
  return sky(w, bank, time) + lit(land, w, h, time);
};
/** A wall of trees round a clearing; `ground` has small things that lie on the grass. */
const clearing =
  (trees: string[], far: string, from: string, to: string, ground: string[]): Place =>
  (w, h, { time }) => {
    const u = unit(w, h);
    const grass = h * 0.46;
    const row = (y: number, size: number, step: number, o: number) =>
      faded(
        repeat(w, step, (x, i) => stand(noto(trees[i % trees.length]), x + 30 * u, y, size * (0.9 + (i % 2) * 0.2), false)),
        o,
      );
    const land =
      hills(w, grass - 40 * u, u, far) +
      row(grass - 20 * u, 210 * u, 130 * u, 0.55) +
      row(grass + 30 * u, 330 * u, 250 * u, 1) +
      meadow(w, h, grass, u, from, to) +
      [
        [0.1, 0.56],
        [0.9, 0.62],
        [0.08, 0.95],
        [0.9, 0.95],
      ]
        .map(([x, y], i) => stand(noto(ground[i]), w * x, h * y, 84 * u))
        .join('');
    return sky(w, grass, time) + lit(land, w, h, time);
  };
const forest = clearing(['deciduous-tree', 'evergreen-tree', 'deciduous-tree'], '#86c766', '#93cc62', '#5b9f3d', [
  'brown-mushroom',
  'mushroom',
  'tulip',
  'blossom',
]);
const jungle = clearing(['palm-tree'], '#5fae6a', '#b5d66a', '#7fae3c', ['hibiscus', 'potted-plant', 'coconut', 'hibiscus']);

const acacia =
  line('M64 122C60 90 70 74 62 52M66 84C80 72 92 66 96 52M64 74C50 66 38 62 34 50', '#7a5232', 7) +
  solid('M4 50C8 28 34 18 64 18s56 10 60 32q-28 12-60 8T4 50z', '#9aae4a', 6);
const savannah: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const ground = h * 0.42;
  const land =
    hills(w, ground - 30 * u, u, '#d9b56a') +
    faded(stand(acacia, w * 0.5, ground - 10 * u, 150 * u, false), 0.6) +
    [0.14, 0.84].map((x, i) => stand(acacia, w * x, ground + (20 + i * 20) * u, (300 - i * 50) * u, false)).join('') +
    meadow(w, h, ground, u, '#f2d489', '#d9a650') +
    stand(greens.rock, w * 0.1, h * 0.9, 120 * u) +
    stand(noto('cactus'), w * 0.92, h * 0.62, 110 * u);
  const hot = time === 'day' ? ball(w * 0.22, ground * 0.32, 62 * u, 62 * u, '#ffe07a', 4 * u) : '';
  return sky(w, ground, time) + hot + lit(land, w, h, time);
};
/** The lamps hang below the title of a level. */
const terrace: Place = (w, h, { time, colour = '#e2a35c' }) => {
  const u = unit(w, h);
  const rail = h * 0.42;
  const white = '#fffaf0';
  const land =
    at(stretched['water surface'](w, rail, '#45b9d8'), 0, h * 0.29) +
    stand(noto('sailboat'), w * 0.24, h * 0.32, 90 * u, false) +
    fillBox(w, h, lighter(colour, 0.25), colour, rail) +
    repeat(h - rail, 96 * u, y => rect(0, rail + y, w, 5 * u, 0, darker(colour, 0.18), 'opacity=".5"')) +
    repeat(w, 64 * u, x => box(x + 20 * u, rail - 116 * u, 24 * u, 130 * u, 10 * u, white, 3 * u)) +
    box(0, rail - 132 * u, w, 26 * u, 8 * u, white, 4 * u) +
    box(0, rail, w, 24 * u, 8 * u, white, 4 * u) +
    [0.07, 0.93].map(x => stand(noto('potted-plant'), w * x, rail + 70 * u, 190 * u)).join('');
  return (
    sky(w, h * 0.29, time) +
    lit(land, w, h, time) +
    garland(w, h * 0.19, 26 * u, 56 * u, 9, time === 'day' || time === 'morning' ? centred(bulb, 64, 44, 90) : bulb)
  );
};
const harbour: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const sea = h * 0.34;
  const quay = h * 0.84;
  const land =
    repeat(w, 150 * u, (x, i) => stand(noto(i % 3 ? 'house' : 'office-building'), x + 40 * u, sea + 8 * u, 150 * u, false)) +
    at(stretched['water surface'](w, h - sea, '#3f9bc4'), 0, sea) +
    rect(0, sea, w, 16 * u, 0, '#a88f76') +
    [0.2, 0.78].map((x, i) => stand(noto(i ? 'sailboat' : 'ferry'), w * x, sea + (60 + i * 20) * u, 180 * u, false)).join('') +
    fillBox(w, h, '#c9a27a', '#a87c52', quay) +
    repeat(w, 120 * u, x => rect(x, quay, 6 * u, h, 0, '#8a6240', 'opacity=".5"')) +
    rect(0, quay - 10 * u, w, 20 * u, 0, '#e0c09a') +
    [0.1, 0.9].map(x => box(w * x - 26 * u, quay - 60 * u, 52 * u, 76 * u, 14 * u, '#6b4a3a', 5 * u)).join('');
  return (
    sky(w, sea, time) +
    lit(land, w, h, time) +
    (time === 'night'
      ? repeat(
          w,
          62 * u,
          x =>
            oval(x + 20 * u, sea, 7 * u, 7 * u, '#ffe28a') +
            rect(x + 17 * u, sea + 14 * u, 6 * u, 90 * u, 3 * u, '#ffe28a', 'opacity=".35"'),
        )
      : '')
  );
};
const street: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const road = h * 0.56;
  const land =
    repeat(w, 230 * u, (x, i) =>
      stand(noto(['convenience-store', 'house', 'department-store', 'bank'][i % 4]), x + 100 * u, road + 10 * u, 270 * u, false),
    ) +
    rect(0, road, w, h, 0, '#dcd7cf') +
    repeat(w, 120 * u, x => line(`M${x} ${road}v${h * 0.14}`, '#c4beb5', 4 * u)) +
    fillBox(w, h, '#8d9299', '#747a82', road + h * 0.14) +
    repeat(w, 190 * u, x => rect(x + 30 * u, road + h * 0.29, 110 * u, 16 * u, 5, '#ffffff', 'opacity=".8"'));
  return (
    sky(w, road, time) +
    lit(land, w, h, time) +
    (time === 'night' ? garland(w, h * 0.1, 40 * u, 100 * u, 6, lantern()) + garland(w, h * 0.2, 50 * u, 78 * u, 8, lantern()) : '')
  );
};
const underWater: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const sea =
    fillBox(w, h, '#7fd3ee', '#1f6f9e') +
    [0.1, 0.4, 0.72].map(x => path(`M${w * x} 0h${90 * u}l${130 * u} ${h * 0.92}h-${220 * u}z`, '#ffffff', 'opacity=".1"')).join('') +
    path(`M0 ${h * 0.88}q${w / 4}-${60 * u} ${w / 2} 0t${w / 2} 0V${h}H0z`, '#f0d69a') +
    [
      [0.08, 330],
      [0.9, 290],
      [0.2, 220],
    ]
      .map(([x, s]) => stand(greens['water weed'], w * x, h * 0.93, s * u, false))
      .join('') +
    stand(greens.rock, w * 0.76, h * 0.94, 190 * u, false) +
    stand(noto('coral'), w * 0.36, h * 0.95, 130 * u, false) +
    [
      [0.16, 0.3, 12],
      [0.2, 0.25, 8],
      [0.82, 0.5, 14],
      [0.86, 0.44, 9],
      [0.8, 0.4, 6],
    ]
      .map(([x, y, r]) => oval(w * x, h * y, r * u, r * u, '#ffffff', 'opacity=".45"'))
      .join('');
  return lit(sea, w, h, time);
};
const open: Place = (w, h, { time }) => {
  const u = unit(w, h);
  const ground = h * 0.62;
  return sky(w, ground, time) + lit(hills(w, ground, u, GRASS) + meadow(w, h, ground, u), w, h, time);
};

export const outdoors: Record<string, Place> = {
  field: field(() => noto('seedling')),
  'corn field': field(() => greens['corn plant']),
  'cassava field': field(() => greens['cassava plant']),
  'wheat field': field(() => noto('sheaf-of-rice')),
  'farm yard': yard,
  garden,
  orchard,
  'tea hill': teaHill,
  meadow: open,
  'market stall': marketStall,
  'beach bar': beachBar,
  pond,
  beach,
  forest,
  jungle,
  savannah,
  terrace,
  harbour,
  street,
  'under water': underWater,
  'night sky': (w, h) => open(w, h, { time: 'night' }),
  sky: (w, h, { time }) => sky(w, h, time),
};
