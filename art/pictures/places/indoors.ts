/** Backgrounds with walls. Rooms in different colours also differ in their tiles, wood and shelves. */
import {
  at,
  ball,
  box,
  centred,
  clipped,
  darker,
  dice,
  faded,
  lighter,
  line,
  mix,
  oval,
  path,
  radial,
  rect,
  solid,
  turned,
} from '../../draw.ts';
import { noto } from '../../noto.ts';
import { stretched } from '../stretched.ts';
import { greens, tools } from '../tools.ts';
import { vessels } from '../vessels.ts';
import { bulb, fillBox, garland, type Place, repeat, stand, unit, worktop } from './ground.ts';
import { lit, sky, type Time } from './light.ts';
import { sign } from './outdoors.ts';

const WOOD = '#c98a4b';

type Wall = (w: number, h: number, u: number, c: string) => string;
const tiled =
  (across: number, down: number, gap: number, offset: number, tint: (c: string, x: number, y: number) => string): Wall =>
  (w, h, u, c) =>
    rect(0, 0, w, h, 0, darker(c, 0.09)) +
    repeat(h, down * u, (y, r) =>
      repeat(w + across * u, across * u, (x, i) =>
        rect(
          x - (r % 2) * offset * u + gap * u,
          y + gap * u,
          (across - 2 * gap) * u,
          (down - 2 * gap) * u,
          Math.min(8, down / 8) * u,
          tint(c, i, r),
        ),
      ),
    );
const striped: Wall = (w, h, u, c) =>
  rect(0, 0, w, h, 0, c) +
  repeat(w, 92 * u, x => rect(x, 0, 46 * u, h, 0, lighter(c, 0.16))) +
  rect(0, h - 120 * u, w, 14 * u, 0, darker(c, 0.16));
const boards: Wall = (w, h, u, c) =>
  rect(0, 0, w, h, 0, c) +
  repeat(w, 84 * u, (x, i) => rect(x, 0, 84 * u, h, 0, lighter(c, (i % 3) * 0.07)) + rect(x, 0, 4 * u, h, 0, darker(c, 0.14)));
const checked: Wall = (w, h, u, c) =>
  rect(0, 0, w, h, 0, lighter(c, 0.5)) +
  repeat(w, 104 * u, x => rect(x, 0, 52 * u, h, 0, c, 'opacity=".4"')) +
  repeat(h, 104 * u, y => rect(0, y, w, 52 * u, 0, c, 'opacity=".4"'));
const dotted: Wall = (w, h, u, c) =>
  rect(0, 0, w, h, 0, c) +
  repeat(h, 62 * u, (y, r) => repeat(w, 124 * u, x => oval(x + (r % 2) * 62 * u, y + 20 * u, 9 * u, 9 * u, lighter(c, 0.38))));
const walls: Wall[] = [
  tiled(88, 88, 2, 44, (c, x, y) => ((x * 7 + y * 3) % 5 ? c : mix(c, '#f6cf94', 0.25))),
  tiled(104, 46, 2, 52, (c, x, y) => lighter(c, ((x * 5 + y * 3) % 4) * 0.06)),
  tiled(74, 74, 1.5, 0, (c, x, y) => ((x + y) % 2 ? lighter(c, 0.4) : c)),
  striped,
  boards,
  checked,
  dotted,
];
const worktops = ['#e6b273', '#d39a60', '#d8a878', '#d69e54', '#dcb27e', '#c98f5c'];

/** One choice for each colour. */
const chooser = (colour: string) => {
  const roll = dice(parseInt(colour.slice(1), 16) % 99991);
  roll();
  return <T>(things: T[]): T => things[Math.floor(roll() * things.length)];
};

/** A window of 128 x 128; without a view it has glazing bars. */
const windowOn = (time: Time, view = '', frame = WOOD) => {
  const outside = sky(96, 92, time) + lit(oval(30, 92, 50, 26, '#8fd06a') + oval(80, 96, 46, 24, '#7cc257'), 96, 96, time);
  return (
    box(6, 6, 116, 112, 8, frame, 5) +
    at(clipped(outside + (view && lit(centred(view, 48, 52, 84), 96, 96, time, 0.4)), 'M0 0h96v92H0z'), 16, 16) +
    (view ? '' : rect(60, 16, 8, 92, 0, frame) + rect(16, 57, 96, 8, 0, frame)) +
    path('M22 22h20L26 52h-4z', '#ffffff', 'opacity=".4"') +
    box(0, 110, 128, 14, 5, lighter(frame, 0.15), 3)
  );
};
const curtains = (c: string) =>
  solid('M-6 0h46q-4 56-34 74l-12-2z', c, 4) + solid('M134 0H88q4 56 34 74l12-2z', c, 4) + box(-10, -6, 148, 10, 5, WOOD, 3);

/** The table stays bright, since a lamp hangs over it at night; the morning sun falls in. */
const inLight = (walls: string, table: string, w: number, h: number, time: Time) =>
  lit(walls, w, h, time, 0.6) +
  lit(table, w, h, time, 0.28) +
  (time === 'night' ? faded(at(stretched.glow(w * 1.4, h * 0.7, '#ffe6a8'), -w * 0.2, h * 0.25), 0.4) : '') +
  (time === 'morning' ? sunbeam(w, h) : '');

/** It has no edge above and below. */
function sunbeam(w: number, h: number): string {
  const b = radial(
    [
      [0, '#fff6d0', 0.3],
      [1, '#fff6d0', 0],
    ],
    'cy=".55" r=".6"',
  );
  return b.defs + path(`M${w * 0.3} ${h * 0.2}h${w * 0.3}L${w} ${h * 0.8}H${w * 0.42}z`, b.fill);
}

const onShelves = () => [
  greens.bush + solid('M34 92h60l-8 32H42z', '#d9764a', 6),
  vessels.jar([{ kind: 'grain', colour: '#f2d58a', art: ball(64, 64, 50, 54, '#f2d58a', 12), many: 1 }]),
  vessels.teapot([]),
  vessels.bottle([], '#6fa86a'),
  vessels.kettle([]),
  noto('potted-plant'),
  vessels.cup([], '#7fb6ca'),
  vessels.bowl([]),
];
const shelfOf = (length: number, things: string[], u: number) =>
  things.map((thing, i) => stand(thing, (length * (i + 0.5)) / things.length, 4 * u, 92 * u, false)).join('') +
  stretched['long shelf'](length, 38 * u, WOOD);
/** Tools on hooks. There is no clock on the wall: levels show one when the player has to wait. */
const rail = (length: number, u: number) =>
  line(`M0 0h${length}`, '#8d979e', 7 * u) +
  [tools.spatula(), tools.whisk(), tools['wooden spatula']()]
    .map((tool, i) => at(turned(tool, -38), length * i * 0.29 - 14 * u, -5 * u, 0.78 * u))
    .join('');

const kitchen: Place = (w, h, { colour = '#fff3dc', second, time, shows }) => {
  const u = unit(w, h);
  const top = h * 0.38;
  const choose = chooser(colour);
  const wall = colour === '#fff3dc' ? walls[0] : choose(walls);
  const wood = colour === '#fff3dc' ? worktops[0] : choose(worktops);
  const front = second ?? mix(colour, '#a8683a', 0.62);
  const things = onShelves();
  const first = choose([...things.keys()]);
  const pane = (x: number, size = 1.75) =>
    at(windowOn(time, shows) + curtains(second ?? lighter(colour, 0.3)), w * x - 64 * size * u, h * 0.158, size * u);
  // steps of 3 bring no thing twice
  const shelf = (x: number, long: number, ...places: number[]) =>
    at(
      shelfOf(
        w * long,
        places.map(i => things[(first + i * 3) % things.length]),
        u,
      ),
      w * x,
      h * 0.25,
    );
  const hooks = (x: number, long: number) => at(rail(w * long, u), w * x, h * 0.17);
  // what is seen through the window belongs into the middle
  const inMiddle = [pane(0.5) + shelf(-0.01, 0.25, 0) + hooks(0.75, 0.25), pane(0.5) + shelf(-0.01, 0.25, 0) + shelf(0.76, 0.25, 1)];
  const aside = [
    pane(0.23) + shelf(0.49, 0.52, 0, 1, 2),
    pane(0.77) + shelf(-0.01, 0.27, 0, 1) + hooks(0.32, 0.22),
    pane(0.16, 1.3) + shelf(0.33, 0.34, 0, 1) + pane(0.84, 1.3),
  ];
  const room = wall(w, top + 20, u, mix(colour, '#fff3dc', 0.18)) + choose(shows ? inMiddle : [...inMiddle, ...aside]);
  return inLight(room, worktop(w, h, top, h * 0.895, u, wood, front), w, h, time);
};
const shop: Place = (w, h, { colour = '#ffd9cb', second, time, shows }) => {
  const u = unit(w, h);
  const top = h * 0.58;
  const choose = chooser(colour);
  const stripes = second ?? (colour === '#ffd9cb' ? '#e8574f' : darker(colour, 0.2));
  const front = second ?? mix(colour, '#a8683a', 0.55);
  const room =
    choose([striped, boards, dotted, checked])(w, top + 40, u, mix(colour, '#fff3dc', 0.18)) +
    [0, 1].map(i => at(shelfOf(w * 0.27, [choose(onShelves()), choose(onShelves())], u), i * w * 0.73, h * 0.33)).join('') +
    at(stretched.awning(w, 150 * u, stripes), 0, h * 0.085);
  return (
    inLight(room, worktop(w, h, top, h * 0.84, u, choose(worktops), front), w, h, time) +
    (shows ? at(sign(shows, 210 * u, stripes), w / 2 - 105 * u, h * 0.085 + 100 * u) : '')
  );
};
const dining: Place = (w, h, { colour = '#ffe9d0', second, time, shows = noto('framed-picture') }) => {
  const u = unit(w, h);
  const top = h * 0.52;
  const cloth = second ?? (colour === '#ffe9d0' ? '#e2574b' : colour);
  const picture =
    shows === noto('framed-picture')
      ? shows
      : box(6, 6, 116, 116, 8, '#d9a441', 5) + rect(18, 18, 92, 92, 4, '#fffaf0') + centred(shows, 64, 64, 82);
  const room =
    fillBox(w, top + 40, lighter(colour, 0.2), colour) +
    repeat(w, 150 * u, x => line(`M${x + 75 * u} 0v${top}`, darker(colour, 0.09), 5 * u)) +
    at(windowOn(time), w * 0.08, h * 0.14, 1.9 * u) +
    at(picture, w * 0.64, h * 0.155, 1.6 * u) +
    // it hangs high enough for the title of a level below it
    line(`M${w / 2} 0v${h * 0.06}`, '#8d7a66', 6 * u) +
    solid(`M${w / 2 - 70 * u} ${h * 0.1}q0-${70 * u} ${70 * u}-${70 * u}t${70 * u} ${70 * u}z`, cloth, 6 * u) +
    oval(w / 2, h * 0.1, 66 * u, 12 * u, '#fff3b0') +
    // pushed in: a seat would show beside the head of who sits there
    [0.22, 0.78].map(x => stand(tools.chair(), w * x, top + 175 * u, 260 * u, false)).join('');
  const table =
    fillBox(w, h, '#fffaf2', '#f3e4cf', top) +
    rect(0, top, w, 14 * u, 0, '#ffffff') +
    clipped(
      repeat(w, 140 * u, x => rect(x, top, 70 * u, h, 0, cloth, 'opacity=".14"')) +
        repeat(h - top, 140 * u, y => rect(0, top + y, w, 70 * u, 0, cloth, 'opacity=".14"')),
      `M0 ${top}h${w}v${h}h${-w}z`,
    );
  return inLight(room, table, w, h, time);
};
/** Bare walls and a floor, to be furnished. */
const emptyRoom: Place = (w, h, { colour = '#f6dfc0', second = WOOD, time, shows }) => {
  const u = unit(w, h);
  const floor = h * 0.62;
  const room =
    fillBox(w, floor, lighter(colour, 0.15), colour) +
    repeat(w, 110 * u, x => rect(x, 0, 55 * u, floor, 0, '#ffffff', 'opacity=".08"')) +
    at(windowOn(time, shows), w / 2 - 140 * u, h * 0.14, 2.2 * u);
  const ground =
    fillBox(w, h - floor, lighter(second, 0.2), second, floor) +
    repeat(
      h - floor,
      80 * u,
      (y, r) =>
        rect(0, floor + y, w, 4 * u, 0, darker(second, 0.2), 'opacity=".6"') +
        repeat(w, 300 * u, x => rect(x + (r % 3) * 100 * u, floor + y, 4 * u, 80 * u, 0, darker(second, 0.2), 'opacity=".6"')),
    ) +
    rect(0, floor - 34 * u, w, 34 * u, 0, lighter(colour, 0.6)) +
    rect(0, floor - 4 * u, w, 6 * u, 0, darker(colour, 0.2));
  return inLight(room, ground, w, h, time);
};
const fridgeInside: Place = (w, h, { colour: c = '#dff2f8' }) => {
  const u = unit(w, h);
  const m = 34 * u;
  const shelves = 4;
  const step = (h * 0.72 - m) / shelves;
  return (
    rect(0, 0, w, h, 0, darker(c, 0.2)) +
    fillBox(w, h, c, c) +
    rect(m, m, w - 2 * m, h - 2 * m, 30 * u, lighter(c, 0.55)) +
    at(stretched.glow(w * 0.7, h * 0.3, '#ffffff'), w * 0.15, -h * 0.06) +
    Array.from({ length: shelves }, (_, i) => {
      const y = m + step * (i + 1);
      return (
        rect(m, y, w - 2 * m, 15 * u, 0, '#8fc4d6') +
        rect(m, y, w - 2 * m, 6 * u, 0, '#ffffff') +
        rect(m, y + 15 * u, w - 2 * m, 16 * u, 0, '#7fb6ca', 'opacity=".16"')
      );
    }).join('') +
    [0, 1]
      .map(i => {
        const bw = (w - 2 * m - 30 * u) / 2;
        const x = m + 10 * u + i * (bw + 10 * u);
        const y = h * 0.76;
        return (
          rect(x, y, bw, h * 0.19, 18 * u, '#bfe3ee', 'opacity=".85"') +
          rect(x, y, bw, 26 * u, 12 * u, '#8fc4d6') +
          rect(x + bw * 0.34, y + h * 0.06, bw * 0.32, 16 * u, 8 * u, '#ffffff')
        );
      })
      .join('')
  );
};
const ovenInside: Place = (w, h, { colour: c = '#4a3128' }) => {
  const u = unit(w, h);
  const m = 60 * u;
  return (
    rect(0, 0, w, h, 0, '#2f201b') +
    fillBox(w, h, c, '#6b3d26') +
    path(`M0 0l${m} ${m}v${h - 2 * m}l${-m} ${m}zM${w} 0l${-m} ${m}v${h - 2 * m}l${m} ${m}z`, '#2a1b16', 'opacity=".55"') +
    at(stretched.glow(w * 1.2, h * 0.55, '#ff9a3c'), -w * 0.1, h * 0.62) +
    at(stretched.glow(w * 0.5, h * 0.2, '#ffd98a'), w * 0.25, -h * 0.04) +
    [0.3, 0.55, 0.8]
      .map(
        y =>
          line(`M${m * 0.6} ${h * y}h${w - m * 1.2}`, '#c9cdd0', 9 * u) +
          repeat(w - m * 2, 70 * u, x => line(`M${m + x} ${h * y}l${(x - w / 2 + m) * 0.06} ${34 * u}`, '#9aa0a4', 5 * u)) +
          line(`M${m * 0.4} ${h * y + 34 * u}h${w - m * 0.8}`, '#dfe3e6', 9 * u),
      )
      .join('') +
    repeat(w - 2 * m, 84 * u, x => line(`M${m + x} ${h * 0.955}h${50 * u}`, '#ff7a2c', 14 * u))
  );
};
const tableTop: Place = (w, h, { colour = '#e3b074', time }) =>
  inLight('', stretched.planks(w, h, colour) + rect(0, 0, w, h, 0, '#ffffff', 'opacity=".06"'), w, h, time);
const boardView: Place = (w, h, { colour = '#c9d8cf', second, time }) => {
  const u = unit(w, h);
  const m = 50 * u;
  return (
    tableTop(w, h, { colour, time }) +
    rect(m * 0.8, h * 0.26, w - 1.4 * m, h * 0.57, 44 * u, '#2a1408', 'opacity=".16"') +
    at(stretched.board(w - 2 * m, h * 0.56, second), m, h * 0.24)
  );
};
const celebration: Place = (w, h, { colour: c = '#ffcf6b' }) => {
  const rays = Array.from({ length: 14 }, (_, i) => {
    const a = (i / 14) * 2 * Math.PI;
    const b = a + Math.PI / 14;
    const r = Math.hypot(w, h);
    return path(
      `M${w / 2} ${h * 0.48}L${w / 2 + r * Math.cos(a)} ${h * 0.48 + r * Math.sin(a)} ${w / 2 + r * Math.cos(b)} ${h * 0.48 + r * Math.sin(b)}z`,
      '#ffffff',
      'opacity=".22"',
    );
  }).join('');
  return (
    fillBox(w, h, lighter(c, 0.2), darker(c, 0.03)) +
    clipped(rays, `M0 0h${w}v${h}h${-w}z`) +
    at(stretched.glow(w * 1.1, w * 1.1, '#fffbe6'), -w * 0.05, h * 0.48 - w * 0.55)
  );
};
const plain: Place = (w, h, { colour: c = '#fbe9cf' }) =>
  fillBox(w, h, lighter(c, 0.35), c) +
  repeat(h, 120, (y, r) => repeat(w, 120, x => ball(x + (r % 2) * 60 + 20, y + 40, 9, 9, lighter(c, 0.25), 0)));

/** Hung up for a feast, over any place. */
const festoon: Place = (w, h, { shows = bulb }) => {
  const size = h * 0.62;
  return garland(w, h * 0.04, h * 0.28, size, Math.max(2, Math.round(w / (size * 1.25))), shows);
};

export const indoors: Record<string, Place> = {
  garland: festoon,
  kitchen,
  'shop counter': shop,
  'dining room': dining,
  'empty room': emptyRoom,
  'fridge inside': fridgeInside,
  'oven inside': ovenInside,
  'table top': tableTop,
  'chopping board view': boardView,
  celebration,
  'plain background': plain,
};
