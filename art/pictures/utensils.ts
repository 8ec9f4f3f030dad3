/** Hand tools of the kitchen, the farm and the workshop, besides those of tools.ts. They stand upright here and lean in pictures. */
import {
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
  oval,
  path,
  rect,
  roundedBox,
  shine,
  solid,
  turned,
} from '../draw.ts';
import { noto } from '../noto.ts';
import { leaning, type Painted } from './tools.ts';

const STEEL = '#cfd6dc';
const WOOD = '#c98a4b';
const DARK = '#4a4d52';
const RED = '#e2574b';
const grip = (y: number, colour: string, length: number, width = 15) => box(64 - width / 2, y, width, length, width / 2, colour, 3);
const palm = 'M64 4c38 0 58 22 54 46-4 22-28 32-46 40h-16C38 82 14 72 10 50 6 26 26 4 64 4z';
const matchHead = ball(64, 14, 9, 12, '#d8382c', 4);

/** Two long handles that press what lies in its cup; open, so that this is seen. */
const lemonSqueezer =
  (held: string): Painted =>
  (c = '#b9c4cb') =>
    line('M14 74 120 90', darker(c, 0.35), 13) +
    line('M14 72 119 88', c, 9) +
    held +
    solid('M16 76h62c0 26-12 40-31 40S16 102 16 76z', c, 7) +
    fan(3, 34, 60, x => oval(x, 104, 3, 2.5, darker(c, 0.55))) +
    line('M12 72 112 16', darker(c, 0.35), 13) +
    line('M12 70 111 14', c, 9) +
    solid('M26 60 66 38c8 14 4 24-8 29s-24 4-32-7z', darker(c, 0.12), 5) +
    ball(12, 72, 9, 9, darker(c, 0.2), 3);

const throwingRing = (c = RED) => {
  const ring = `${ellipsePath(64, 64, 62, 40)}${ellipsePath(64, 64, 49, 29)}`;
  return (
    `<path d="${ring}" fill="${darker(c, 0.35)}" fill-rule="evenodd" transform="translate(0 8)"/><path d="${ring}" fill="${c}" fill-rule="evenodd"/>` +
    fan(6, 0, 300, a => {
      const way = (turn: number, rx: number, ry: number) =>
        `${(64 + rx * Math.cos(turn)).toFixed(1)} ${(64 + ry * Math.sin(turn)).toFixed(1)}`;
      const from = (a * Math.PI) / 180;
      const to = from + 0.42;
      return path(`M${way(from, 62, 40)}L${way(to, 62, 40)} ${way(to, 49, 29)} ${way(from, 49, 29)}z`, '#fff6e4');
    }) +
    line('M12 48q14-16 36-20', '#ffffff', 4, 'opacity=".6"')
  );
};

const CLAY = '#cfa06c';
const clayCap = 'M8 94C8 46 28 28 64 28s56 18 56 66q-56 20-112 0z';
const dents = (c: string) =>
  [
    [30, 84],
    [52, 40],
    [92, 52],
    [86, 90],
  ]
    .map(([x, y]) => oval(x, y, 6, 3.5, darker(c, 0.2)))
    .join('');

export const upright: Record<string, Painted> = {
  fork: (c = STEEL) =>
    solid('M58 62h12l4 58q-10 8-20 0z', c, 3) +
    solid('M42 4q4-4 8 0v26h3V4q4-4 8 0v26h6V4q4-4 8 0v26h3V4q4-4 8 0v34c0 16-8 20-15 26H57c-7-6-15-10-15-26z', c, 4),
  tweezers: (c = STEEL) =>
    line('M60 8C40 44 44 84 61 122', darker(c, 0.35), 9) +
    line('M68 8c20 36 16 76-1 114', darker(c, 0.35), 9) +
    line('M60 8C40 44 44 84 61 122M68 8c20 36 16 76-1 114', lighter(c, 0.25), 5) +
    box(54, 2, 20, 22, 7, c, 3) +
    line('M50 54h4M49 60h5M49 66h5M74 54h4M74 60h5M74 66h5', darker(c, 0.4), 2),
  'bottle opener': (c = RED) =>
    grip(58, c, 68, 20) +
    `<path d="${ellipsePath(64, 34, 32, 32)}${ellipsePath(64, 36, 19, 19)}" fill="${darker(STEEL, 0.3)}" fill-rule="evenodd" transform="translate(2 3)"/>` +
    `<path d="${ellipsePath(64, 34, 32, 32)}${ellipsePath(64, 36, 19, 19)}" fill="${STEEL}" fill-rule="evenodd"/>` +
    rect(54, 46, 20, 9, 3, darker(STEEL, 0.25)) +
    line('M40 24q8-14 22-16', '#ffffff', 4),
  'can opener': (c = RED) =>
    turned(grip(48, c, 78, 17), 9, 64, 40) +
    turned(grip(48, darker(c, 0.12), 78, 17), -9, 64, 40) +
    solid('M44 10h40q8 0 8 10v26q0 10-10 10H46q-10 0-10-10V20q0-10 8-10z', STEEL, 5) +
    fan(10, 0, 324, a => turned(rect(61, 8, 6, 8, 1, darker(STEEL, 0.45)), a, 64, 30)) +
    ball(64, 30, 17, 17, lighter(STEEL, 0.3), 4) +
    oval(64, 30, 5, 5, DARK) +
    box(86, 24, 26, 13, 6, DARK, 3),
  nutcracker: (c = STEEL) =>
    [-1, 1]
      .map(side =>
        turned(
          line('M64 10V120', darker(c, 0.35), 17) +
            line('M63 10V120', c, 12) +
            line('M60 14v100', lighter(c, 0.6), 3) +
            [26, 33, 40, 47].map(y => line(`M56 ${y}h15`, darker(c, 0.35), 3)).join(''),
          side * 13,
          64,
          4,
        ),
      )
      .join('') +
    ball(64, 11, 13, 10, darker(c, 0.12), 4) +
    oval(64, 11, 4, 4, DARK),
  match: () => rect(59, 14, 10, 112, 2, '#ecc48c') + rect(65, 14, 4, 112, 2, '#c99a5c') + matchHead,
  'burning match': () =>
    rect(59, 44, 10, 82, 2, '#ecc48c') +
    rect(65, 44, 4, 82, 2, '#c99a5c') +
    rect(59, 40, 10, 20, 3, '#3a2a22') +
    `<g transform="translate(26 -14) scale(.6)">${noto('fire')}</g>`,
  'lolly stick': (c = '#ecc48c') => box(54, 4, 20, 120, 10, c, 3) + line('M60 18v70M67 40v70', darker(c, 0.16), 2),
  /** Square and blunt, to pound meat with. */
  'iron bar': (c = '#76828a') =>
    grip(88, WOOD, 40, 19) +
    box(55, 2, 18, 90, 4, c, 4) +
    rect(57, 4, 5, 86, 2, lighter(c, 0.4)) +
    [8, 78, 84].map(y => rect(54, y, 20, 3, 1, darker(c, 0.45))).join(''),
  'shell opener': (c = '#e58a3a') =>
    grip(58, c, 68, 18) + solid('M56 60 58 16q6-14 20-10 4 14-6 22l-2 32z', STEEL, 4) + line('M62 54l2-32', '#ffffff', 3),
  /** Long and slim, for glasses. */
  'bar spoon': (c = STEEL) =>
    line('M64 6V104', darker(c, 0.35), 6) +
    line('M63 6V104', lighter(c, 0.2), 3) +
    fan(6, 26, 76, y => line(`M61 ${y + 5}l6-5`, darker(c, 0.35), 2)) +
    ball(64, 7, 5, 5, RED, 2) +
    ball(64, 110, 10, 16, c, 4) +
    oval(64, 109, 7, 11, darker(c, 0.2)),
  /** For batter and eggs on a griddle. */
  spreader: (c = WOOD) => box(59, 26, 10, 100, 5, c, 3) + box(14, 8, 100, 22, 9, lighter(c, 0.15), 5),
  /** Its blade stands across the handle; along it, it would be an axe. */
  hoe: (c = WOOD) =>
    box(84, 6, 11, 120, 5, c, 3) +
    solid('M94 4 70 2C46 6 28 22 18 52l34 12c4-18 18-32 42-40z', STEEL, 6) +
    line('M22 53l28 9', '#ffffff', 5) +
    box(80, 1, 19, 26, 5, '#8d979e', 4),
  rake: (c = WOOD) =>
    box(59, 22, 10, 104, 5, c, 3) +
    box(22, 14, 84, 11, 4, '#8d979e', 3) +
    [26, 42, 58, 74, 90].map(x => solid(`M${x} 2h8v16h-8z`, STEEL, 2)).join(''),
  sickle: (c = WOOD) =>
    grip(76, c, 50, 17) +
    rect(56, 70, 16, 12, 3, DARK) +
    solid('M58 74C66 44 54 24 18 18 60-6 112 16 98 54 92 70 82 76 70 76z', STEEL, 5) +
    line('M28 16q48-6 60 26', '#ffffff', 3),
};

export const utensils: Record<string, Painted> = {
  ...Object.fromEntries(Object.entries(upright).map(([name, draw]) => [name, leaning(draw)])),
  'bottle cap': (c = '#d8483c') =>
    solid(`M16 54q48-28 96 0l8 32${'q-7 10-14 0'.repeat(8)}z`, c, 6) +
    line('M34 62l-6 20M54 58l-2 24M74 58l2 24M94 62l6 20', darker(c, 0.25), 4),
  cork: (c = '#c9935a') =>
    solid('M26 30h76l-12 84q-26 14-52 0z', c, 6) +
    oval(64, 30, 38, 14, lighter(c, 0.3)) +
    [
      [46, 62],
      [76, 56],
      [60, 84],
      [82, 90],
      [46, 102],
    ]
      .map(([x, y]) => oval(x, y, 5, 3, darker(c, 0.3)))
      .join(''),
  /** It hangs over the mouth of a jar. */
  'pickling jar lid': (c = '#e4f2f6') =>
    solid('M14 98C14 48 36 32 64 32s50 16 50 66q-50 20-100 0z', c, 9, darker(c, 0.3)) +
    ball(64, 28, 16, 12, '#e2574b', 4) +
    shine(36, 62, 5, 15, 24, 0.9),
  'jar cloth': (c = '#e8604c') => {
    const drape = `M24 30q40-14 80 0l14 36${'q-7 16-15 2'.repeat(7)}z`;
    const check = [14, 40, 66, 92].map(x => path(`M${x} 0h13v128h-13z`, c, 'opacity=".75"')).join('');
    return (
      solid(drape, '#fffaf2', 6) +
      clipped(check + path('M0 28h128v11H0zM0 54h128v11H0z', c, 'opacity=".75"'), drape) +
      line('M21 42q43 12 86 0', '#c98a4b', 6)
    );
  },
  /** Pushes meat out of shells, upwards. */
  pusher: (c = '#e8a04a') => box(58, 14, 12, 88, 4, STEEL, 4) + box(50, 4, 28, 14, 6, STEEL, 4) + box(28, 98, 72, 26, 13, c, 6),
  lighter: (c = RED) =>
    `<g transform="translate(34 -18) scale(.48)">${noto('fire')}</g>` +
    box(44, 38, 40, 20, 4, STEEL, 4) +
    ball(52, 40, 8, 8, DARK, 2) +
    rect(68, 32, 16, 10, 3, DARK) +
    box(40, 56, 48, 68, 8, c, 6) +
    rect(46, 64, 7, 50, 3, '#ffffff', 'opacity=".5"'),
  /** Of plaited palm, to blow at coals and to cool. */
  fan: (c = '#e6c06c') =>
    turned(
      line('M64 78v46', '#a8713a', 10) +
        line('M62 80v42', '#c98a4b', 4) +
        solid(palm, c, 6) +
        clipped(
          fan(9, -62, 62, a => turned(line('M64 84V-4', darker(c, 0.2), 2.5), a, 64, 88)) +
            line('M12 40q52-26 104 0M16 62q48-24 96 0', darker(c, 0.12), 2.5),
          palm,
        ) +
        line(palm, '#c4513f', 4),
      24,
    ),
  cloth: (c = '#7cc2e8') => {
    const edge = 'M10 34q28-12 54 0t54-2l-4 62q-28 10-52 0t-52 4z';
    return (
      solid(edge, c, 6) + clipped(line('M28 22v86M64 22v86M98 22v86M8 52q28-10 56 0t58-2M8 78q28-10 56 0t58-2', lighter(c, 0.55), 4), edge)
    );
  },
  'white cloth': (c = '#fbf8f0') =>
    solid('M4 30q30-12 60-2t60-6q4 42-2 80-30 10-58 2t-58 4Q0 66 4 30z', c, 6, darker(c, 0.16)) +
    line('M26 30q10 34 0 72M64 32q-8 32 2 68M100 28q8 32 0 66', darker(c, 0.1), 4),
  'folded cloth': (c = '#fbf8f0') =>
    solid('M12 84 30 38q34-10 72-4l16 46q-50 22-106 4z', c, 6, darker(c, 0.2)) +
    line('M12 84q56 18 106-4M16 96q52 16 100-6', darker(c, 0.2), 4) +
    solid('M10 86q56 18 110-4l-2 22q-54 16-104 2z', darker(c, 0.05), 5, darker(c, 0.22)) +
    line('M14 96q52 12 104-4', darker(c, 0.18), 3.5) +
    line('M48 42 38 80M78 40l10 36', darker(c, 0.1), 3),
  /** Thin sticks side by side, to roll food in. */
  'bamboo mat': (c = '#dfc274') =>
    fan(13, 14, 110, y => box(4, y - 4, 120, 9, 4, y % 16 > 7 ? c : lighter(c, 0.12), 2.5)) +
    line('M24 8v110M64 8v110M104 8v110', '#b5442e', 4),
  'coffee grinder': (c = WOOD) =>
    box(22, 66, 84, 56, 6, c, 6) +
    box(44, 86, 40, 24, 4, lighter(c, 0.2), 4) +
    ball(64, 98, 5, 5, '#f0c25a', 2) +
    solid('M30 40h68l-10 28H40z', '#e0b04a', 5) +
    oval(64, 40, 34, 10, lighter('#e0b04a', 0.4)) +
    oval(64, 41, 28, 7, '#5a3420') +
    line('M64 38V16H108', darker(STEEL, 0.4), 7) +
    box(100, 4, 15, 18, 7, RED, 3),
  /** Presses ground coffee flat. */
  tamper: (c = WOOD) =>
    solid('M46 10q18-12 36 0 6 14-4 30l-4 26H54l-4-26q-10-16-4-30z', c, 6) +
    box(54, 64, 20, 22, 3, STEEL, 4) +
    solid('M20 88h88v18q-44 16-88 0z', darker(STEEL, 0.12), 6) +
    oval(64, 88, 44, 12, lighter(STEEL, 0.4)),
  /** Turned on ground coffee, it spreads it evenly. */
  'coffee leveller': (c = '#3f8f8a') =>
    solid('M14 74h100v20q-50 28-100 0z', darker(STEEL, 0.15), 6) +
    oval(64, 74, 50, 20, lighter(STEEL, 0.35)) +
    solid('M26 44h76v24q-38 22-76 0z', c, 6) +
    oval(64, 44, 38, 15, lighter(c, 0.3)) +
    fan(6, 30, 98, x => line(`M${x} ${58 + 4 * Math.cos((x - 64) / 24)}v13`, darker(c, 0.25), 3)) +
    line('M48 40a18 8 0 1 1 2 9M50 49l-8-1M50 49l3-8', '#ffffff', 4),
  'lemon squeezer': lemonSqueezer(''),
  'full lemon squeezer': lemonSqueezer(solid('M19 80c-4-16 10-30 29-30s32 14 28 30z', '#f5b81c', 7) + line('M20 78h55', '#fff3c4', 5)),
  /** Under a cake that is creamed; its disc is as round as the cake. */
  turntable: (c = '#f4f1ef') =>
    solid('M46 50h36l8 26H38z', darker(c, 0.2), 4) +
    oval(64, 76, 30, 8, darker(c, 0.3)) +
    oval(64, 74, 30, 8, darker(c, 0.08)) +
    oval(64, 32, 62, 22.7, darker(c, 0.28)) +
    oval(64, 26, 62, 22.7, c) +
    oval(64, 25, 56, 19, darker(c, 0.06)),
  /** For round pieces; what lies in it can be seen. */
  'ring mould': (c = STEEL) =>
    line('M6 40a58 20 0 0 1 116 0', darker(c, 0.35), 5) +
    solid('M4 26v16a60 22 0 0 0 120 0V26h-5a55 18 0 0 1-110 0z', c, 5) +
    `<path d="${ellipsePath(64, 26, 58, 20)}" fill="none" stroke="${lighter(c, 0.5)}" stroke-width="4"/>` +
    shine(34, 54, 12, 4, 18, 0.8),
  'cake stand': (c = '#f4f1ef') =>
    solid('M54 74h20l6 34H48z', darker(c, 0.1), 4) +
    oval(64, 112, 34, 10, darker(c, 0.25)) +
    oval(64, 109, 34, 10, c) +
    oval(64, 74, 62, 20, darker(c, 0.28)) +
    oval(64, 68, 62, 20, c) +
    oval(64, 67, 54, 15, darker(c, 0.06)),
  'fruit press': (c = '#5fae4a') =>
    line('M28 120V24M100 120V24', darker(STEEL, 0.35), 9) +
    box(14, 112, 100, 12, 5, DARK, 4) +
    box(18, 14, 92, 16, 6, c, 5) +
    line('M64 16V58', darker(STEEL, 0.2), 10) +
    line('M36 6h56', '#4a4d52', 8) +
    box(38, 54, 52, 12, 4, STEEL, 3) +
    solid('M34 70h60l-6 34H40z', lighter(STEEL, 0.25), 5) +
    fan(4, 46, 82, x => line(`M${x} 76v20`, darker(STEEL, 0.3), 3.5)) +
    solid('M90 92h24v8l-8 4H88z', STEEL, 3),
  'cocktail shaker': (c = STEEL) =>
    solid('M34 48h60l-8 72q-1 6-8 6H50q-7 0-8-6z', c, 7) +
    solid('M34 46q4-22 18-24h24q14 2 18 24z', lighter(c, 0.15), 6) +
    box(50, 4, 28, 20, 6, c, 4) +
    line('M34 48h60', darker(c, 0.35), 4) +
    shine(50, 84, 4, 26, -4, 0.9),
  /** As it sticks in a drink. */
  'paper umbrella': (c = '#f28fb0') =>
    line('M64 20V124', WOOD, 5) +
    solid('M4 58C18 30 44 14 64 10c20 4 46 20 60 48-20-8-40-10-60-10S24 50 4 58z', c, 5) +
    path('M36 52C42 32 54 18 64 10c10 8 22 22 28 42-18-5-38-5-56 0z', lighter(c, 0.45)) +
    line('M64 10V48', darker(c, 0.15), 2.5) +
    ball(64, 10, 5, 5, WOOD, 2),
  /** Along the edge of a glass: a crust, from which some grains stand out. */
  'salt rim': () => {
    const roll = dice(5);
    const grain = (x: number, y: number, size: number, colour: string) => oval(x, y, size, size * 0.8, colour);
    return (
      fan(24, 5, 123, x => grain(x, 67 + roll() * 3, 4.5, '#cfdde4')) +
      box(2, 59, 124, 9, 4.5, '#ffffff', 2) +
      fan(24, 5, 123, x => grain(x, 60 + roll() * 8, 2.4 + roll() * 1.6, roll() < 0.3 ? '#dbe7ed' : '#ffffff'))
    );
  },
  'birthday candle': (c = '#f28fb0') =>
    line('M64 22V6', '#4a3a30', 4) +
    box(53, 20, 22, 106, 6, c, 5) +
    clipped([30, 56, 82, 108].map(y => line(`M48 ${y + 8}L80 ${y - 8}`, '#ffffff', 9)).join(''), roundedBox(53, 20, 22, 106, 6)),
  'birthday card': (c = '#f28fb0') =>
    solid('M66 16 116 26v92L66 108z', darker(c, 0.12), 4) +
    solid('M12 26 66 14v96l-54 12z', c, 5) +
    centred(noto('birthday-cake'), 40, 68, 46, -8) +
    line('M76 44l30 5M76 60l30 5M76 76l22 4', '#ffffff', 5, 'opacity=".8"'),
  'party hat': (c = '#f28fb0') =>
    solid('M64 12 104 116q-40 14-80 0z', c, 7) +
    clipped([24, 56, 88].map(y => line(`M10 ${y + 24}L110 ${y}`, '#ffe14a', 8)).join(''), 'M64 12 104 116q-40 14-80 0z') +
    ball(64, 12, 13, 12, '#ffffff', 4),
  /** What a milker sees of a cow. */
  udder: (c = '#f7b8b4') =>
    solid('M0-10h128v50q-20 30-64 30T0 40z', '#fbfaf6', 6, '#d9d4cc') +
    clipped(ball(14, 8, 30, 24, '#4a4444', 4) + ball(104, 2, 34, 22, '#4a4444', 4), 'M0-10h128v50q-20 30-64 30T0 40z') +
    [38, 90].map(x => solid(`M${x - 9} 84h18l-3 30q-6 6-12 0z`, darker(c, 0.06), 4)).join('') +
    solid('M22 46q42 20 84 0 12 50-42 50T22 46z', c, 8) +
    [56, 74].map(x => solid(`M${x - 8} 90h16l-2 34q-6 5-12 0z`, darker(c, 0.02), 4)).join('') +
    shine(42, 66, 7, 10, 20, 0.5),
  'paper ball': (c = '#f4f1e8') =>
    solid('M14 66 22 34 48 14l34 2 26 20 8 34-14 30-32 18-36-6-18-20z', c, 7, darker(c, 0.2)) +
    line(
      'M22 34 50 46 48 14M50 46 84 40 82 16M84 40l24-4M50 46 42 78 14 66M42 78l30 10 12-48M72 88l44-18M72 88l-2 30M42 78l-6 32',
      darker(c, 0.18),
      3.5,
    ),
  'calendar page': (c = RED) =>
    solid('M14 12h100v88l-22 22H14z', '#fffdf6', 5, '#ddd3c0') +
    path('M14 12h100v26H14z', c) +
    [34, 64, 94].map(x => oval(x, 25, 4.5, 4.5, '#ffffff')).join('') +
    path('M92 122V100h22z', '#d9cdb6'),
  globe: (c = '#c98a4b') =>
    line('M64 98v16', darker(c, 0.2), 9) +
    box(34, 112, 60, 12, 6, c, 4) +
    line('M84 6A54 54 0 1 1 24 90', darker(c, 0.15), 7) +
    `<g transform="translate(21 7) scale(.68)">${noto('globe-showing-asia-australia')}</g>`,
  'ice cream machine': (c = '#f28fb0') =>
    box(22, 4, 84, 52, 10, c, 6) +
    rect(32, 14, 40, 20, 5, '#fff6ea') +
    ball(90, 24, 8, 8, '#ffe14a', 3) +
    rect(30, 54, 68, 52, 0, darker(c, 0.25)) +
    box(14, 102, 100, 20, 7, c, 5) +
    box(54, 50, 20, 16, 4, STEEL, 3) +
    line('M74 56 106 40', darker(STEEL, 0.35), 7) +
    ball(110, 38, 9, 9, '#4a4d52', 3) +
    `<g transform="translate(42 60) scale(.36)">${noto('soft-ice-cream')}</g>`,
  /** It presses ice cream through two nozzles onto what lies on its tray; its sliding door and its lever are pictures of their own. */
  'ice cream press': (c = '#f28fb0') =>
    rect(14, 44, 100, 66, 0, darker(c, 0.28)) +
    box(2, 106, 124, 16, 7, c, 6) +
    box(4, 2, 120, 50, 11, c, 7) +
    rect(62, 9, 54, 33, 5, darker(c, 0.5)) +
    rect(66, 13, 46, 25, 3, darker(c, 0.65)) +
    [36, 92].map(x => solid(`M${x - 11} 52h22l-5 16h-12z`, STEEL, 3)).join('') +
    `<g transform="translate(16 12) scale(.2)">${noto('strawberry')}</g>`,
  'press door': (c = '#fbd3de') => box(4, 26, 120, 74, 12, c, 8) + box(14, 44, 14, 38, 7, darker(c, 0.35), 4),
  'press lever': (c = '#4a4d52') =>
    line('M40 108 100 34', darker(STEEL, 0.35), 17) +
    line('M40 106 100 32', STEEL, 11) +
    ball(100, 30, 21, 21, c, 6) +
    shine(93, 22, 6, 4) +
    ball(38, 106, 17, 17, darker(STEEL, 0.15), 5),
  'food colour': (c = RED) =>
    solid('M56 4h16l4 22H52z', c, 3) +
    box(48, 24, 32, 16, 4, '#ffffff', 3) +
    solid('M44 40h40q16 8 16 26v48q0 10-10 10H38q-10 0-10-10V66q0-18 16-26z', c, 7) +
    path('M64 62q20 24 12 36-12 12-24 0-8-12 12-36z', '#ffffff', 'opacity=".9"') +
    shine(40, 72, 4, 16, 4, 0.6),
  'full net': (c = '#3f9be0') =>
    line('M84 40 120 6', WOOD, 10) +
    solid('M8 46q46 26 88 0c2 44-14 76-44 76S4 88 8 46z', '#dcebf2', 5) +
    `<g transform="translate(10 46) scale(.38) rotate(-20)">${noto('canned-food')}</g><g transform="translate(44 48) scale(.4) rotate(12)">${noto('baby-bottle')}</g>` +
    line('M24 56q4 36 24 64M48 60v62M76 58q-4 34-24 62M8 70q44 22 86 0M14 92q36 16 74 0', '#8fb0c0', 3) +
    line('M8 46a44 14 0 1 0 88 0 44 14 0 1 0-88 0z', darker(c, 0.2), 7) +
    line('M8 45a44 14 0 1 0 88 0 44 14 0 1 0-88 0z', c, 4),
  'throwing ring': throwingRing,
  // around a neck, which hides its back
  'worn throwing ring': c => clipped(throwingRing(c), 'M0 0h35v64h58V0h35v128H0z'),
  'air pump': (c = '#3f9be0') =>
    line('M38 102q44 12 42-28t34-50', DARK, 6) +
    turned(box(106, 16, 20, 10, 4, STEEL, 3), -35, 116, 21) +
    rect(24, 14, 8, 40, 2, STEEL) +
    box(1, 4, 54, 14, 7, DARK, 4) +
    box(16, 48, 24, 62, 6, c, 5) +
    rect(14, 46, 28, 9, 3, darker(c, 0.3)) +
    box(1, 108, 58, 14, 6, DARK, 4),
  'vegetable cutter': (c = '#5fae4a') => {
    const frame = `M26 64a38 38 0 1 0 76 0a38 38 0 1 0-76 0z`;
    return (
      box(0, 52, 34, 24, 10, c, 5) +
      box(94, 52, 34, 24, 10, c, 5) +
      line(frame, darker(c, 0.25), 13) +
      line(frame, c, 9) +
      clipped(
        line('M42 20v88M57 20v88M71 20v88M86 20v88M20 42h88M20 57h88M20 71h88M20 86h88', darker(STEEL, 0.45), 4.5) +
          line('M41 20v88M56 20v88M70 20v88M85 20v88M20 41h88M20 56h88M20 70h88M20 85h88', '#f4f7f9', 2.5),
        ellipsePath(64, 64, 34, 34),
      )
    );
  },
  /** A machine: potatoes go in at its top, and fries fall on the tray before it. */
  'fries cutter': (c = '#e2574b') =>
    solid('M32 6h64L84 36H44z', STEEL, 5) +
    oval(64, 8, 32, 7, darker(STEEL, 0.45)) +
    box(16, 32, 96, 62, 12, c, 7) +
    rect(36, 56, 56, 34, 5, darker(c, 0.55)) +
    line('M47 57v32M58 57v32M70 57v32M81 57v32M37 67h54M37 79h54', '#f4f7f9', 2.5) +
    shine(28, 50, 4, 10, 0, 0.5) +
    solid('M12 96h104l12 26H0z', STEEL, 5) +
    path('M18 100h92l7 16H11z', darker(STEEL, 0.18)),
  'sink plug': (c = DARK) =>
    line('M64 60C56 30 74 26 66 8', darker(STEEL, 0.3), 5, 'stroke-dasharray="1 8"') +
    solid('M26 84h76l-8 28q-30 10-60 0z', darker(c, 0.2), 4) +
    ball(64, 82, 46, 18, c, 5) +
    oval(64, 80, 32, 10, lighter(c, 0.2)) +
    line('M52 80a12 14 0 0 1 24 0', STEEL, 6),
  /** In its drain, which it fills. */
  'seated plug': (c = DARK) =>
    line('M64 56C58 36 74 26 66 6', darker(STEEL, 0.3), 5, 'stroke-dasharray="1 8"') +
    ball(64, 66, 62, 32, c, 7) +
    oval(64, 63, 44, 19, lighter(c, 0.25)) +
    line('M48 64a16 18 0 0 1 32 0', STEEL, 7),
  foil: (c = '#c9d3da') =>
    solid('M6 34 28 22l22 8 24-10 22 8 26-4-6 30 6 26-10 30-26-4-20 8-24-8-26 6-8-28 6-22z', c, 5) +
    path('M28 22 50 30 42 62 14 58zM74 20l22 8-8 30-30-4zM88 58l32-4-10 30-26 2zM42 62l28 8-8 36-24-6z', '#f6fafc', 'opacity=".8"') +
    line('M50 30 42 62l28 8 18-12 8-30M42 62 16 82M70 70l-8 36M70 70l38 14', darker(c, 0.2), 2.5),
  'foil roll': (c = '#c9d3da') =>
    solid('M16 62h88l14 56q-50-10-112 2z', lighter(c, 0.3), 4) +
    line('M34 70l-6 40M62 70v38M90 70l8 40', c, 4) +
    box(4, 26, 112, 44, 20, c, 7) +
    oval(110, 48, 10, 21, '#e9bd84') +
    oval(110, 48, 5, 11, '#a8713a') +
    shine(50, 38, 36, 4, 0, 0.8),
  /** Bottom up, as flat bread is baked on it. */
  'upturned wok': (c = DARK) =>
    line('M12 82C-3 76-1 98 13 96M116 82c15-6 13 16-1 14', darker(c, 0.2), 7) +
    solid('M9 86C14 50 38 32 64 32s50 18 55 54a55 25 0 0 1-110 0z', c, 6) +
    line('M10 86a54 24 0 0 0 108 0', lighter(c, 0.3), 4) +
    oval(64, 54, 34, 15, lighter(c, 0.12)) +
    shine(36, 56, 12, 4, -40, 0.35),
  'rubber band': (c = '#f0a03a') =>
    line('M14 62C8 30 60 14 92 30s30 62-8 72S20 96 14 62z', darker(c, 0.3), 12) +
    line('M14 60C8 28 60 12 92 28s30 62-8 72S20 94 14 60z', c, 8) +
    line('M26 42q18-18 44-16', lighter(c, 0.6), 3),
  /** For the kitchen: thin and smooth. */
  'rubber gloves': (c = '#58b7dd') => {
    const hand = (colour: string) =>
      line('M32 66V32M46 64V19M60 64V20M74 66V33', colour, 11.5) +
      line('M80 84q10-8 14-24', colour, 13) +
      path('M26 62h54l6 26-8 10H32z', colour) +
      path('M32 94h44l7 28H25z', colour);
    const glove =
      `<g transform="translate(2 3)">${hand(darker(c, 0.3))}</g>` +
      hand(c) +
      line('M30 35v24M44 23v32M58 24v31M72 37v20', lighter(c, 0.5), 2.6) +
      line('M36 98q18 5 36 0M38 106q16 4 34 0', darker(c, 0.18), 2.5) +
      line('M26 121h56', lighter(c, 0.35), 8);
    return centred(mirrored(glove), 88, 70, 86, 16) + centred(glove, 40, 58, 86, -16);
  },
  /** On a wooden spool. */
  string: (c = '#f3e6cc') =>
    line('M92 92c22 4 26 16 10 22-14 4-20-6-34-2', darker(c, 0.15), 5) +
    oval(62, 102, 42, 14, '#a9713a') +
    oval(62, 98, 42, 14, '#d59a55') +
    box(30, 30, 64, 68, 14, c, 8) +
    line([0, 1, 2, 3, 4, 5, 6, 7].map(i => `M31 ${40 + i * 7.5}q32 7 62-4`).join(''), darker(c, 0.22), 2.6) +
    oval(62, 30, 42, 14, '#a9713a') +
    oval(62, 26, 42, 14, '#d59a55') +
    oval(62, 26, 11, 4.5, '#7a4c22'),
  /** Full of sticks for kebabs. */
  'skewer jar': (c = '#4f9a8c') =>
    fan(7, -17, 17, a => turned(path('M61 4 64-4l3 8v100h-6z', '#d8a566') + line('M65 8v60', '#b5803f', 1.5), a, 64, 150)) +
    solid('M28 58h72l-6 60q-2 8-10 8H44q-8 0-10-8z', c, 7) +
    oval(64, 58, 36, 7, darker(c, 0.35)) +
    fan(5, 46, 82, x => path(`M${x - 3} 30h6v32h-6z`, '#d8a566')) +
    line('M32 84h64', lighter(c, 0.5), 5),
  /** What closes a jar that is to be buried: a leaf, tied round its neck, and over it a cap of dry clay. */
  'leaf cover': (c = '#74b04a') =>
    solid('M12 56Q6 14 64 12t52 44q8 24 2 52-12-12-20 0-10-12-18 2-8-12-16 0-8-12-16 0-8-14-18-2-8-12-20 0-6-28 2-52z', c, 6) +
    line('M64 18q-4 44-2 84M58 20Q30 50 24 98M70 20q28 30 34 78M50 20Q20 30 14 62M78 20q30 10 36 42', lighter(c, 0.35), 3) +
    line('M10 64q54 20 108 0', darker('#e8c98a', 0.35), 10) +
    line('M10 62q54 20 108 0', '#f3dca4', 6) +
    line('M64 72q-22-20-24-6t24 6 24-6-24 6l-8 18M64 72l10 16', '#f3dca4', 5),
  'clay cap': (c = CLAY) => solid(clayCap, c, 8) + dents(c) + shine(36, 50, 14, 5, -34, 0.45),
  'cracked clay cap': (c = CLAY) =>
    solid(clayCap, c, 8) + dents(c) + line('M70 30 60 48l14 10-12 18 8 24M60 48 36 52 24 74M74 58l24 2 10 20', darker(c, 0.6), 5),
  'broken clay cap': (c = CLAY) =>
    solid('M8 94C8 76 12 60 22 48l16 14 14-6 2 20 16 4 14-12 12 14 20-4q4 8 4 16-56 20-112 0z', c, 8) +
    line('M38 62l-4 24M70 80l4 20M96 82l-6 14', darker(c, 0.6), 5),
};
