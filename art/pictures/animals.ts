/** Animals that Noto lacks, or shows only the face of. They look to the left, as Noto's do. */
import { at, ball, clipped, darker, lighter, line, oval, path, shine, solid, turned } from '../draw.ts';
import { noto } from '../noto.ts';
import { people } from './people.ts';
import type { Painted } from './tools.ts';

const eye = (x: number, y: number, size = 3.4) =>
  oval(x, y, size, size * 1.1, '#2f2622') + oval(x - 1, y - 1.4, size * 0.35, size * 0.35, '#fff');

const birdLeg = (x: number) => line(`M${x} 100v18M${x} 118l-9 5M${x} 118l-1 6M${x} 118l8 5`, '#e59a2c', 4.5);
const henBody = 'M22 34C20 14 50 12 53 34c1 16 18 22 36 14 14-4 27 8 27 24 0 24-24 38-52 36C38 105 24 90 24 68c0-12-1-22-2-34z';
const hen: Painted = (c = '#d9844a') =>
  birdLeg(60) +
  birdLeg(78) +
  [
    [24, 18, -20],
    [35, 12, 0],
    [46, 16, 20],
  ]
    .map(([x, y, turn]) => turned(ball(x, y, 7, 10, '#e0382e', 3), turn, x, y))
    .join('') +
  oval(22, 49, 6, 10, '#e0382e') +
  [52, 32, 12]
    .map(turn => turned(solid('M86 76C78 50 82 26 92 14c12 14 14 42 6 62z', darker(c, 0.2 - turn / 400), 4), turn, 92, 76))
    .join('') +
  solid(henBody, c, 7) +
  line('M30 60q4 6 10 5M32 74q5 6 12 4M40 88q6 4 12 1', lighter(c, 0.4), 3.5) +
  solid('M54 70c14-10 38-10 52 0-6 18-26 26-42 22-11-3-14-13-10-22z', darker(c, 0.14), 5) +
  line('M70 84q12 4 24-6M68 74q12 5 26-2', darker(c, 0.32), 3) +
  path('M22 32 4 40l19 7z', '#f2a92c') +
  path('M4 40l19 7-1-6z', '#d9861c') +
  eye(35, 32, 4);

/** The skin of a long fish: back and belly, with a line between them. */
export const eel: Painted = (c = '#5b6150') => {
  const way = 'M20 34C44 20 66 36 58 56S22 78 34 98s56 18 84-8';
  return (
    line(way, darker(c, 0.35), 21) +
    line(way, c, 17) +
    line(way, '#e8dfb4', 6, 'transform="translate(2 5)"') +
    path('M112 84q14-2 14-14-2 18-10 28z', darker(c, 0.2)) +
    solid('M4 36C4 22 24 18 36 24q8 10-2 20C22 50 6 48 4 36z', c, 4) +
    line('M6 40q8 3 15-1', darker(c, 0.5), 2.5) +
    eye(17, 30, 3) +
    line('M32 36q4 5 10 3', lighter(c, 0.2), 4) +
    shine(44, 28, 9, 2, 10, 0.4)
  );
};

/** With its mouth open, behind the tusks. */
const munchingMammoth: Painted = () =>
  noto('mammoth').replace(
    '<path fill="#fadcb2"',
    path('M66 59Q50 66 35 65C36 88 62 92 66 59z', '#85574a') +
      path('M62 62Q50 67 38 66C39 82 58 86 62 62z', '#6b1f22') +
      path('M42 75q8-7 16-2-7 10-16 2z', '#f0808a') +
      '$&',
  );

/** At a table it looks at its guests. */
const sittingCat: Painted = (c = '#ffc022') =>
  solid('M28 128C22 98 42 84 64 84s42 14 36 44z', c, 5) +
  oval(64, 112, 19, 20, lighter(c, 0.6)) +
  at(noto('cat-face'), 13, -2, 0.8) +
  ball(42, 122, 11, 8, lighter(c, 0.25), 3) +
  ball(86, 122, 11, 8, lighter(c, 0.25), 3);
const munchingCat: Painted = c => sittingCat(c) + solid('M50 72q14 5 28 0 0 20-14 20T50 72z', '#6b1f22', 2) + oval(64, 86, 7, 4, '#f0808a');

/** A fin that looks out of the water, and its wake. */
const sharkFin: Painted = (c = '#7f93a3') =>
  solid('M34 98C44 60 62 24 100 10c-14 32-6 62 8 88z', c, 7) +
  line('M58 84q6-22 20-40', lighter(c, 0.4), 4) +
  line('M4 102q14-10 28 0t28 0 28 0 36 0', '#eaf8fd', 7) +
  line('M18 114q12-8 24 0t24 0 24 0 20 0', '#bfe4f2', 5);

/** The otter of the kitchens without its apron, stretched out in the water. */
const swimmingOtter: Painted = (c = '#a8714a') =>
  solid('M96 70c12-8 18 6 31-6 0 16-14 26-32 16z', darker(c, 0.12), 3) +
  solid('M84 82c10 2 20 10 26 20-10 2-24-4-32-12z', darker(c, 0.2), 3) +
  solid('M30 58C50 46 88 50 104 70c4 8-4 14-12 16-24 6-50 4-62-4z', c, 5) +
  path('M34 78c16 6 38 8 56 4-16 10-42 8-56 2z', '#fbe6c8') +
  solid('M40 76C28 82 14 88 4 90c-4 6 2 11 9 10 14-2 28-8 36-16z', darker(c, 0.08), 3) +
  at(people.otter('happy').find(limb => limb.name === 'head')!.art, 2, 26, 0.5);

/** Only head and back look out of the water. */
const floatingOtter: Painted = c =>
  clipped(swimmingOtter(c), 'M0 0h128v80q-16 7-32 0t-32 0-32 0-32 0z') +
  line('M2 83q10 7 21 0t21 0 21 0 21 0 21 0 18 0', '#eaf8fd', 5) +
  line('M22 95q9 5 18 0t18 0 18 0 18 0', '#bfe4f2', 4);

/** Its legs are under water. */
const swimmingDuck: Painted = () =>
  clipped(`<g transform="translate(0 14)">${noto('duck')}</g>`, 'M0 0h128v103q-16 8-32 0t-32 0-32 0-32 0z') +
  line('M14 106q10 7 21 0t21 0 21 0 21 0 20 0', '#eaf8fd', 5) +
  line('M34 118q9 5 18 0t18 0 18 0', '#bfe4f2', 4);

/** Slender and spotted, with a pointed face and a long tail without rings. */
const civet: Painted = (c = '#b8966c') => {
  const dark = '#46342b';
  const body = 'M34 58C48 46 86 44 102 56c12 10 10 28-2 32-18 6-40 6-54 0-14-6-20-20-12-30z';
  const leg = (x: number, colour: string) => solid(`M${x - 1} 84q1-10 8-10t7 10l-2 24q-6 4-15 1 0-5 4-6z`, colour, 3);
  const spots = [
    [50, 58, 6],
    [64, 55, 6],
    [78, 55, 6],
    [92, 59, 5],
    [56, 69, 5],
    [71, 67, 5],
    [86, 68, 5],
    [99, 71, 4],
    [64, 80, 4],
    [79, 79, 4],
  ];
  return (
    line('M100 62C122 68 126 44 117 22', darker(dark, 0.3), 14) +
    line('M100 62C122 68 126 44 117 22', dark, 10) +
    leg(54, darker(dark, 0.25)) +
    leg(84, darker(dark, 0.25)) +
    solid(body, c, 6) +
    clipped(spots.map(([x, y, size]) => oval(x, y, size, size * 0.62, dark)).join(''), body) +
    leg(42, dark) +
    leg(95, dark) +
    ball(25, 31, 7, 8, dark, 3) +
    ball(44, 33, 8, 9, dark, 3) +
    oval(44, 35, 4, 5, '#d8a08c') +
    solid('M3 59C8 50 15 47 19 39c8-10 27-9 32 4 4 14-6 27-21 27-11 0-23-4-27-11z', c, 5) +
    path('M4 59C9 50 16 47 19 41c8-3 18 0 21 8-4 9-14 12-22 13-6 1-12 0-14-3z', dark) +
    path('M22 36q8-4 15 1-1 6-7 5-5-1-8-6z', '#fff4dc') +
    oval(33, 61, 7, 4, '#fff4dc') +
    oval(27, 50, 5, 5.4, '#ffd98a') +
    eye(26.5, 50, 3.6) +
    oval(6, 57, 4, 3.4, '#e59a8c') +
    line('M15 62l-9 7M18 64l-5 9', '#fff4dc', 1.5)
  );
};

const blush = (x: number, y: number, size: number) => oval(x, y, size, size * 0.7, '#ff8f7f', 'opacity=".5"');

/** Noto's looks shocked. */
const smilingMonkey: Painted = () =>
  noto('monkey')
    .replace(/<path fill="#000504"[^>]*>/, oval(45, 54, 4, 2.6, '#3b2620') + line('M29 50q4-8 11-5M47 45q5-7 11-2', '#3b2620', 3.4))
    .replace(/<path fill="#ff6b19"[^>]*>/, line('M36 62q12 9 21-4', '#3b2620', 3.2) + blush(28, 58, 6) + blush(64, 51, 6));

/** At a table, with closed eyes. */
const sittingPanda: Painted = () => {
  const head = noto('panda')
    .replace(/<path fill="#040301"[^>]*>/, line('M33 66q8-11 16-1M79 65q8-10 16 1', '#ffffff', 5))
    .replace(/<path fill="#e0e0e0"[^>]*>/, blush(27, 90, 10) + blush(101, 90, 10));
  return (
    solid('M26 128C22 98 42 82 64 82s42 16 38 46z', '#fbfaf6', 5) +
    solid('M20 128C12 104 26 88 42 86q4 22-2 42z', '#4d4d4d', 5) +
    solid('M108 128c8-24-6-40-22-42q-4 22 2 42z', '#4d4d4d', 5) +
    at(head, 13, -4, 0.8)
  );
};

export const animals: Record<string, Painted> = {
  civet,
  'munching mammoth': munchingMammoth,
  'sitting cat': sittingCat,
  'sitting panda': sittingPanda,
  'smiling monkey': smilingMonkey,
  'munching cat': munchingCat,
  hen,
  'shark fin': sharkFin,
  'swimming otter': swimmingOtter,
  'floating otter': floatingOtter,
  'swimming duck': swimmingDuck,
};

/** A whole fish from the side, and what is cut from the same drawing. */
export function fishOf(back: string, belly: string, flesh: string, marks = '') {
  const body = 'M4 68C16 46 46 36 74 41c16 3 28 11 36 19l15-17q-7 21 1 44L108 73C98 86 74 96 48 93 28 91 12 83 4 68z';
  const fins = solid('M44 42q10-18 34-14l10 18zM52 92q4 14 20 16l2-18z', darker(back, 0.12), 4);
  const skin = solid(body, back, 6) + clipped(path('M0 70Q30 78 60 72t50-8l-4 60H0z', belly) + marks, body);
  const finless =
    skin +
    line('M112 60q4 6 12 2M112 72q4-4 12 2', darker(back, 0.25), 2.5) +
    line('M36 46Q46 66 35 88', darker(back, 0.35), 3.5) +
    solid('M50 68q18-4 26 8-12 10-24 2z', darker(back, 0.06), 3) +
    line('M5 70q8 5 15 2', darker(back, 0.5), 2.5) +
    oval(22, 60, 6, 6, '#fff') +
    eye(21, 60, 3.6);
  const whole = fins + finless;
  const face = (x: number, y: number, ry: number) =>
    oval(x, y, ry * 0.34, ry, darker(back, 0.2)) +
    oval(x, y, ry * 0.27, ry * 0.88, flesh) +
    oval(x, y - ry * 0.2, ry * 0.1, ry * 0.13, '#fff8ee') +
    line(`M${x - 1} ${y + ry * 0.1}v${ry * 0.5}`, lighter(flesh, 0.6), 2);
  return {
    whole,
    head: clipped(whole, 'M-9-9H42V140H-9z') + face(42, 67, 26),
    body: clipped(whole, 'M42-9h52v149H42z') + face(42, 67, 26),
    trunk: clipped(skin, 'M42-9h50q9 76 0 149H42z') + line('M94 53q5 14 1 27', darker(back, 0.2), 3.5) + face(42, 67, 26),
    fin:
      solid('M8 100C20 56 56 22 118 18q-12 22-6 38-16 4-20 22-16 2-24 18-32-4-60 4z', darker(back, 0.12), 6) +
      line('M26 90 100 36M40 92 96 58M56 92l26-14', darker(back, 0.35), 4),
    tail: clipped(whole, 'M92-9h50v149H92z') + face(92, 66, 18),
  };
}
