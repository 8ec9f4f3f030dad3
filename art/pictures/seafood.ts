/** What swims and crawls, whole and in the parts that a cook makes of it. */
import {
  at,
  ball,
  blend,
  box,
  centred,
  clipped,
  darker,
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
import { eel, fishOf } from './animals.ts';
import type { Cuts } from './cuts.ts';
import { BELLY, EEL, FLESH } from './eelParts.ts';
import { tint } from './filters.ts';
import { cutInto, type Food, thing } from './foods.ts';
import { crumbs } from './pieces.ts';

const spots = (colour: string) =>
  [
    [50, 48],
    [62, 50],
    [74, 47],
    [86, 54],
    [56, 56],
    [98, 60],
    [80, 58],
  ]
    .map(([x, y]) => oval(x, y, 2.2, 1.8, colour))
    .join('');
const salmon = fishOf('#7d93a6', '#f3e3de', '#f98b62', spots('#4f6374') + line('M40 68q34 6 68-4', '#eda59a', 5));
const skinnedSalmon = fishOf('#fa9168', '#ffb394', '#f98b62', line('M40 56q34 6 68-2M42 76q30 6 60-2', '#ffd0ba', 3.5));
const carp = fishOf(
  '#8d9a5a',
  '#f4edd0',
  '#f6d9cc',
  fan(5, 46, 94, x => line(`M${x} 46q6 7 0 14t0 14`, '#6f7d42', 2)),
);

const filletShape = 'M6 78C20 42 62 24 116 30c8 2 8 10 2 18-18 30-52 50-98 46-12-2-18-8-14-16z';
/** Out of the pan, with its skin, in flakes and with a brown crust. */
const cookedSalmon =
  at(solid(filletShape, '#5f7280', 4), 0, 9) +
  solid(filletShape, '#f3a27c', 5) +
  clipped(
    line('M8 80C24 44 64 28 122 34', '#c8713a', 13, 'opacity=".75"') +
      line('M14 96q2-26 20-46M38 100q-2-30 20-62M62 98q0-30 20-66M86 86q2-22 18-52', '#ffe6d3', 5) +
      line('M27 98q0-26 19-52M51 100q-2-30 20-62M76 92q2-28 18-58', '#dd8558', 3),
    filletShape,
  );

/** Pale lines need a dark rim to be seen on a plate. */
const bones = (d: string, width: number) => line(d, '#c4a98a', width + 3.5) + line(d, '#fff8ea', width);
const fishBone =
  bones('M34 64H106', 7) +
  [46, 58, 70, 82, 94].map((x, i) => bones(`M${x} ${34 + i * 4}q9 30 0 ${60 - i * 8}`, 5)).join('') +
  line('M34 64H106', '#fff8ea', 7) +
  solid('M104 64 124 42q-5 22 0 44z', '#fff8ea', 4, '#d8c2a4') +
  solid('M4 66q10-24 34-26 6 24 0 50Q14 88 4 66z', '#fff8ea', 5, '#d8c2a4') +
  oval(24, 58, 5, 5.5, '#6b5444') +
  line('M8 70q8 4 14 2', '#b59a7c', 2.5);
/** What is left between two fillets, without the tail and with it. */
const ribs =
  bones('M4 64H108', 5) +
  fan(10, 10, 91, (x, i) => bones(`M${x} ${44 + i}q8 ${20 - i} 0 ${40 - 2 * i}`, 3.5)) +
  line('M4 64H108', '#fff8ea', 5);
const fishSpine = ribs + solid('M104 64 124 44q-6 20 0 40z', '#8d9a5a', 4);
/** Half of a fish that was opened along its belly, from the neck to the tail, with the bone's edge below. */
const fishSide =
  solid('M4 86C4 62 18 50 44 50c32 0 56 14 80 36z', '#8d9a5a', 4) +
  path('M8 86C8 66 20 55 44 55c28 0 48 12 70 31z', '#fbdfd5') +
  fan(7, 24, 92, x => line(`M${x - 4} 82l-6-9 6-${(100 - x) * 0.1 + 5}`, '#f0b5a6', 2.5));
const fishSlice = (colour: string, edge: string) =>
  solid('M6 70C22 36 74 28 122 54 104 92 50 100 6 70z', edge, 6) +
  path('M14 69C30 42 74 35 114 55 98 84 52 92 14 69z', colour) +
  line('M36 66q26-14 52-10', '#ffffff', 5);
const heapOfSlices = (slice: string) =>
  [
    [64, 34, 4],
    [30, 46, -24],
    [98, 46, 28],
    [64, 58, 0],
    [26, 74, -12],
    [102, 74, 16],
    [46, 88, -8],
    [82, 90, 10],
  ]
    .map(([x, y, angle]) => centred(slice, x, y, 58, angle))
    .join('');
/** Curled up in the heat: tender flakes with a little pink along the skin. */
const poachedSlice =
  solid('M4 76C10 36 50 16 86 24q34 8 38 46-14-6-30 2-18 10-26 26-36 12-56 0Q4 92 4 76z', '#fffaf3', 7, '#dccab8') +
  line('M7 70C16 36 52 19 86 27q28 7 34 32', '#f6b5a6', 5) +
  line('M24 84q8-24 32-34M42 88q10-20 32-28M72 38q18 0 30 12', '#e8d8c8', 3.5);
const fishLiver =
  solid('M12 66C12 30 52 20 78 34c26 10 44 34 34 52-16 20-40 2-62 10-20 6-38-8-38-30z', '#9c3a30', 7) + shine(46, 44, 16, 5, -16, 0.5);
const gut = 'M14 40c30-24 84-24 96 0s-30 34-56 28-40 22-16 34 56 2 74-10';
const fishGut = line(gut, '#c27a72', 25) + line(gut, '#f0a8a0', 19) + line(gut, '#f9cdc6', 5);
const fishBladder =
  ball(38, 62, 32, 27, '#eef1f4', 7) + ball(88, 66, 36, 24, '#eef1f4', 7) + shine(28, 50, 10, 5, -20) + shine(76, 55, 14, 4, -10);
const fishGall =
  solid('M96 20q-12 10-20 24c28 10 34 66-12 68-48 0-44-54-8-68 8-4 20-16 30-32z', '#6f8f3a', 6) + shine(46, 68, 6, 12, 20, 0.6);
const fishGill =
  fan(9, -70, 70, a => turned(line('M64 60V22', '#e2574b', 10), a, 64, 98)) + line('M26 92Q28 58 64 56t38 36', '#a8302c', 12);
const fishGuts =
  ball(42, 50, 32, 24, '#9c3a30', 6) +
  line('M56 64c30-20 58-4 48 14s-44 4-58 14 14 26 40 16', '#c27a72', 17) +
  line('M56 63c30-20 58-4 48 14s-44 4-58 14 14 26 40 16', '#f0a8a0', 12) +
  ball(30, 88, 22, 15, '#f6ecdf', 4) +
  ball(76, 40, 9, 9, '#6f8f3a', 3);
/** Dried: a flat golden bladder with a rolled edge, its two whiskers on the left. */
const fishMaw =
  line('M26 56Q16 50 8 34M26 80Q14 88 8 100', '#d9a951', 8) +
  solid('M18 68C20 46 36 44 50 38s30-10 46-2 26 14 26 30c-2 18-16 24-30 30s-30 0-44-4-28-4-30-24z', '#e9b95c', 7) +
  solid('M34 66c4-12 16-12 28-18s26-4 34 2 12 8 12 16c-2 10-10 14-20 18s-22 0-32-2-20-4-22-16z', '#fbe9b6', 0) +
  line('M46 66Q66 52 94 58M56 76Q74 68 98 70', '#e9c678', 4);
const roeOf = (colour: string) =>
  [
    [40, 44],
    [64, 36],
    [88, 44],
    [26, 66],
    [52, 60],
    [78, 60],
    [104, 66],
    [38, 84],
    [64, 82],
    [92, 84],
    [52, 102],
    [78, 102],
  ]
    .map(([x, y]) => ball(x, y, 15, 15, colour, 5) + shine(x - 5, y - 6, 4, 2.6, -30, 0.9))
    .join('');
const ROE = '#f5732c';
const SAC = '#f4b49c';
const roeLobe = 'M4 62q14-28 54-28 42 0 62 20 10 12-6 22-24 16-58 14Q18 88 4 62z';
const roeInSkin =
  solid(roeLobe, '#f79a5c', 5, '#cf6a38') +
  clipped(
    [42, 55, 68, 81]
      .flatMap((y, row) =>
        [0, 1, 2, 3, 4, 5, 6, 7, 8].map(
          i => oval(8 + 14 * i + 7 * (row % 2), y, 5, 5, ROE) + oval(6 + 14 * i + 7 * (row % 2), y - 2, 1.6, 1.2, '#ffe3c8'),
        ),
      )
      .join(''),
    roeLobe,
  ) +
  shine(50, 41, 24, 3, -4, 0.6);
/** Roe as it comes out of the fish: two long lobes, each in its skin. */
const roeSac = turned(at(roeInSkin, 4, -4, 0.92), -12, 8, 62) + turned(at(roeInSkin, 4, 22, 0.92), 10, 8, 80);
/** Cut open: its skin lies below. */
const openRoeSac = solid('M2 84q-2-22 20-24l84 0q22 4 20 24-4 26-62 26T2 84z', SAC, 5, '#d98a70') + at(roeOf(ROE), 13, 2, 0.8);

/** Split along its belly and laid flat, without head and tail. */
const EEL_SPLIT = 'M5 45q-3 19 0 38q57 7 117-2 4-17 0-34Q62 37 5 45z';
const splitEel = (skin: string, flesh: string, crease: string, more: string) =>
  path(EEL_SPLIT, skin, 'transform="translate(1 5)"') +
  solid(EEL_SPLIT, flesh, 4) +
  clipped(
    line('M4 64h120', crease, 5) + fan(7, 18, 108, x => line(`M${x + 9} 44q-9 8-9 18M${x + 9} 84q-9-8-9-18`, crease, 3)) + more,
    EEL_SPLIT,
  );

/** How they looked before they were boiled. */
const grey = (name: string) => tint(noto(name), '.34 .24 .1 .2', '.22 .36 .14 .2', '.2 .3 .3 .24');

// --- squid, shrimp

const SQUID = '#f48abb';
const squidBody =
  solid('M64 4 104 44q-8 12-26 8H50q-18 4-26-8z', darker(SQUID, 0.08), 5) +
  solid('M64 4c20 14 30 44 26 112q-26 12-52 0C34 48 44 18 64 4z', SQUID, 8) +
  [
    [56, 40],
    [74, 52],
    [58, 70],
    [76, 84],
    [54, 94],
  ]
    .map(([x, y]) => oval(x, y, 3.6, 3, '#c95c98'))
    .join('') +
  oval(64, 116, 25, 7, '#fbe3ee') +
  oval(64, 117, 18, 4, '#c95c98');
const tentacle = (i: number) => `M64 54C${58 + (i % 2) * 12} 76 ${70 - (i % 2) * 12} 92 ${64 + (i % 2 ? 9 : -9)} 122`;
const squidHead =
  fan(7, 50, -50, (a, i) => turned(line(tentacle(i), darker(SQUID, 0.22), 13) + line(tentacle(i), SQUID, 9), a, 64, 36)) +
  solid('M40 20q24-8 48 0l6 30q-30 18-60 0z', SQUID, 6) +
  oval(64, 20, 24, 7, '#fbe3ee') +
  [44, 84].map(x => oval(x, 42, 7, 8, '#fff') + oval(x, 43, 4.5, 5.5, '#3a2a2a')).join('');
/** Cut off, with suckers: it grows thinner and curls up. */
const squidArm = Array.from({ length: 30 }, (_, i) => {
  const angle = 2.6 + i * 0.2;
  const reach = 52 - i * 1.55;
  return { x: 62 + reach * Math.cos(angle) * 1.1, y: 64 + reach * Math.sin(angle), r: 17 - i * 0.36 };
});
const squidTentacle =
  squidArm.map(({ x, y, r }) => oval(x, y, r + 3, r + 3, darker(SQUID, 0.25))).join('') +
  squidArm.map(({ x, y, r }) => oval(x, y, r, r, SQUID)).join('') +
  squidArm
    .filter((_, i) => i % 3 === 1)
    .map(({ x, y, r }) => oval(x, y, r * 0.5, r * 0.5, '#fde3ee') + oval(x, y, r * 0.2, r * 0.2, '#c95c98'))
    .join('');
const ring = (x: number, y: number, turn: number) =>
  turned(
    `<path d="${ellipsePath(x, y + 5, 30, 21)}${ellipsePath(x, y + 5, 16, 9)}" fill="#d987ad" fill-rule="evenodd"/>` +
      `<path d="${ellipsePath(x, y, 30, 21)}${ellipsePath(x, y, 16, 9)}" fill="#fdeef2" fill-rule="evenodd"/>` +
      line(`M${x - 24} ${y - 5}q10-12 26-11`, '#ffffff', 3),
    turn,
    x,
    y,
  );
const squidRings = ring(42, 40, -14) + ring(86, 48, 16) + ring(40, 80, 10) + ring(86, 90, -10);

const curl = 'M112 30C74 6 18 22 12 66c-4 32 26 52 58 46 20-4 24-24 8-28-22-4-28-16-14-26 16-10 34-4 48-6 12-2 12-16 0-22z';
const shrimpTail = solid('M76 86c14-6 24 0 38-6-2 12-8 16-14 18 8 4 10 12 8 20-14-4-24-6-34-8z', '#f2742c', 4);
const peeledShrimp = (flesh: string, bands: string) =>
  shrimpTail +
  solid(curl, flesh, 7) +
  clipped(line('M92 10q-4 24 2 46M58 10q-4 24 10 44M24 28q16 8 32 34M6 72q24-2 46 6M28 116q14-14 30-30', bands, 6), curl) +
  shine(52, 28, 14, 4, -18);
const shrimpVein = line('M102 26C74 16 32 28 26 64c-1 18 8 28 22 33', '#5a4638', 3.6);
/** Its back is cut open. */
const splitShrimp =
  peeledShrimp('#fbd9c6', '#f6a987') +
  line('M106 26C74 14 28 26 22 64c-2 22 12 36 32 38', '#ffffff', 13) +
  line('M106 26C74 14 28 26 22 64c-2 22 12 36 32 38', '#e8b59c', 2, 'transform="translate(0 7)"');
const openShrimp = splitShrimp + shrimpVein;

// --- shells

const openScallop =
  solid('M64 60C30 58 8 40 14 22 26 4 46 2 64 2s38 2 50 20c6 18-16 36-50 38z', '#f7e3d0', 5) +
  line('M64 54V10M56 54C44 42 34 28 32 14M72 54c12-12 22-26 24-40', '#dcbba0', 3) +
  solid('M64 124C26 120 2 96 10 74c14-16 34-18 54-18s40 2 54 18c8 22-16 46-54 50z', '#f0a582', 7) +
  oval(64, 80, 45, 19, '#fff3e6') +
  ball(62, 78, 23, 15, '#fffaf0', 5) +
  line('M86 72q18 6 6 18-14 8-28 6', '#f2803c', 8) +
  shine(54, 72, 8, 3.5);

/** The round muscle alone, dried until it is golden. */
const driedScallop =
  solid('M12 52h104v34q0 30-52 30T12 86z', '#dfa044', 7) +
  line(
    fan(9, 22, 106, x => `M${x} 76v${34 - Math.abs(x - 64) * 0.3}`),
    '#c07f2c',
    3,
  ) +
  oval(64, 52, 52, 27, '#f3c97c') +
  line('M34 48q14 10 30 2t32 2M44 62q20 6 38-2', '#d79a45', 3.5) +
  shine(44, 38, 10, 4, -16);

/** A pond snail with a long, pointed shell; the garden snail of Noto has a round one. */
const spire = (shell: string, tip: string, end = '') =>
  turned(
    solid(`${tip} 8 14 16 28 16 46 0 22-14 34-34 34S30 102 30 82c0-18 8-34 16-48`, shell, 7) +
      line('M42 46q20 12 42 0M34 68q28 16 60 0', darker(shell, 0.35), 4.5) +
      end +
      oval(54, 94, 18, 15, darker(shell, 0.5)) +
      ball(55, 95, 14, 11, '#c9a26a', 3) +
      shine(48, 52, 3, 9, 18),
    38,
  );
const SNAIL = '#7a7a4a';
const riverSnail = spire(SNAIL, 'M46 34c4-12 8-24 16-32 10 8 14 20 18 32', line('M50 28q14 8 28 0', darker(SNAIL, 0.35), 4.5));
/** Without its tip, so that the broth gets in. */
const cutSnail = spire(SNAIL, 'M46 34c10-6 24-6 34 0', oval(63, 33, 17, 6, '#f2e0bd') + oval(63, 33, 10, 3, '#5a4c38'));
/** Plump and ivory, with fine rings, and curled up towards its dark tail. Brown and smooth it looks like something else. */
const snailMeat =
  fan(17, 1, 0, t => {
    const turn = 5.6 * t - 0.9;
    const far = 33 - 20 * t;
    const size = 27 - 17 * t;
    return ball(62 + far * Math.cos(turn), 66 + far * Math.sin(turn), size, size, mix('#f3e0b8', '#5f4632', t ** 2), 3.5);
  }) + shine(78, 30, 9, 5, 20, 0.7);
/** A snail shell from the front. */
const snailShell = (mouth: string) =>
  solid('M14 74C2 34 36 4 70 12q34 8 44 44 6 34-22 50-34 16-60 0Q18 94 14 74z', '#e3bd84', 7, '#a97a45') +
  line('M22 44q18-26 48-24M17 62q4-10 12-18M108 50q-8-24-32-34M112 66q0-10-4-20M22 88q-6-12-4-24', '#a9662f', 6) +
  line('M58 54c-4-10 12-14 17-4 5 12-8 24-23 22-20-2-24-26-12-38 16-14 44-10 54 10', '#7d4e24', 5) +
  oval(63, 53, 5, 4, '#f6deb0') +
  shine(40, 34, 11, 5, -40, 0.6) +
  ball(74, 92, 42, 28, '#f2dcb4', 5) +
  mouth;
/** With herb butter, which turns golden in the oven. */
const filledShell = (butter: string, crumbs: string) =>
  snailShell(
    ball(74, 90, 36, 23, butter, 4) +
      [
        [56, 84],
        [72, 78],
        [92, 84],
        [64, 98],
        [82, 100],
        [98, 96],
      ]
        .map(([x, y], i) => oval(x, y, 5, 3.2, i % 2 ? '#3f8530' : crumbs))
        .join(''),
  );

// --- crab and lobster

const CRAB = '#f0562c';
const claw = (c: string) =>
  solid('M58 126q-12-20-2-40l18 2q6 20 4 36z', darker(c, 0.1), 4) +
  solid('M52 92C18 88 6 50 30 14c4-8 12-8 12 2-2 18 4 28 14 34 4-18 14-34 34-40 8-2 10 6 8 12 12 30-4 66-46 70z', c, 8) +
  line('M44 40l5 6M40 28l5 4M62 44l6 1M68 32l6 2', lighter(c, 0.75), 4) +
  shine(28, 52, 4, 12, 10);
const leg = (c: string) =>
  line('M14 98Q30 50 66 34', darker(c, 0.25), 20) +
  line('M13 96Q30 48 66 32', c, 15) +
  line('M66 34 98 46', darker(c, 0.25), 15) +
  line('M66 32 98 44', lighter(c, 0.1), 10) +
  solid('M94 36q22 14 28 54-20-20-34-38z', darker(c, 0.05), 4) +
  oval(15, 98, 9, 6, '#fff0e2', 'transform="rotate(-60 15 98)"') +
  line('M26 68q10-16 22-22', lighter(c, 0.5), 3.5);
const crabShell =
  fan(7, 22, 106, x => path(`M${x - 7} ${34 + Math.abs(x - 64) * 0.22}l7-16 7 16z`, darker(CRAB, 0.1))) +
  solid('M64 24c34 0 58 14 60 34-6 30-30 50-60 50S10 88 4 58c2-20 26-34 60-34z', CRAB, 9) +
  line('M30 52q16 14 34 4 18 10 34-4', darker(CRAB, 0.25), 4.5) +
  [
    [34, 72],
    [94, 72],
    [64, 92],
    [52, 42],
    [78, 42],
  ]
    .map(([x, y]) => oval(x, y, 3.4, 3, lighter(CRAB, 0.4)))
    .join('') +
  shine(28, 42, 10, 4, -30);
const crabRoe = crumbs(['#f5871c', '#ffa53a', '#ee6f14', '#ffbe5c'], [4, 6, 8, 10, 9], 6);
const crabBody =
  [44, 84].map(x => line(`M${x + (x - 64) * 0.1} 32L${x} 16`, darker(CRAB, 0.2), 6) + ball(x, 12, 7, 8, '#2f2622', 2)).join('') + crabShell;
/** The four legs of its right side. */
const crabLegs = fan(4, 0, 3, i => {
  const [y, knee, foot] = [44 + i * 12, 10 + i * 26, 34 + i * 27];
  const upper = `M12 ${y}Q34 ${knee - 2} 62 ${knee + 4}`;
  const lower = `M62 ${knee + 4}L${100 - i * 4} ${knee + 16}`;
  return (
    line(upper, darker(CRAB, 0.25), 17) +
    line(upper, CRAB, 12) +
    line(lower, darker(CRAB, 0.25), 13) +
    line(lower, lighter(CRAB, 0.1), 8) +
    solid(`M${94 - i * 4} ${knee + 8}q20 8 ${26 - i * 2} ${foot - knee + 6}-20-6-30-14z`, darker(CRAB, 0.05), 4) +
    oval(12, y, 5, 7, '#fff0e2')
  );
});
/** A straight piece between two joints, and what comes out of it. */
const legPiece =
  solid('M42 10q22-6 44 0-6 54 0 108-22 6-44 0 6-54 0-108z', CRAB, 7) +
  [11, 117].map(y => oval(64, y, 21, 6, darker(CRAB, 0.25)) + oval(64, y, 16, 4.4, '#fff0e2')).join('') +
  shine(54, 62, 3.4, 32, 0, 0.6);
const legKnee = solid('M31 86C27 58 42 42 64 42s37 16 33 44q-33 14-66 0z', darker(CRAB, 0.1), 6) + shine(46, 64, 4, 9, 14, 0.5);
const legTip =
  solid('M40 18q24-12 48 0c4 40-4 78-34 104C40 90 36 54 40 18z', darker(CRAB, 0.1), 7) +
  path('M78 82C72 98 64 112 54 122c-4-8-8-18-10-28z', '#4a2018') +
  shine(54, 44, 4, 14, 0, 0.5);
const legMeat = box(44, 6, 40, 116, 16, '#fff8f0', 6) + line('M52 16v96M76 16v96', '#ef6a48', 6) + line('M64 20v88', '#ecd6c6', 3);
/** The trunk without its shell: chambers on both sides, and the sockets of the legs. */
const opened = (meat: string, walls: string) =>
  fan(4, 46, 88, (y, i) => [10 + i * 4, 118 - i * 4].map(x => ball(x, y, 9, 8, CRAB, 3) + oval(x, y, 4.4, 4, '#fff0e2')).join('')) +
  solid('M40 26h48q26 4 26 30c0 28-26 52-50 52S14 84 14 56q0-26 26-30z', CRAB, 6) +
  fan(4, 40, 82, (y, i) =>
    [-1, 1]
      .map(side => turned(ball(64 + side * (27 - i * 3), y, 23 - i * 3, 9.5, meat, 3), side * (26 - i * 20), 64 + side * 27, y))
      .join(''),
  ) +
  solid('M58 30h12l3 66q-9 8-18 0z', walls, 3);
const openCrabBody = opened('#fff6ea', '#e9c3a8');
/** The shell is off: white meat in chambers, the roe in the middle. */
const openCrab =
  fan(4, 20, 74, (y, i) =>
    line(
      `M20 ${70 + i * 4}Q${4 - i} ${y + 10} ${6 + i * 4} ${y + 34}M108 ${70 + i * 4}Q${124 + i} ${y + 10} ${122 - i * 4} ${y + 34}`,
      CRAB,
      7,
    ),
  ) +
  openCrabBody +
  ball(64, 58, 22, 17, '#f5871c', 5) +
  ball(56, 54, 6, 5, '#ffb13c', 2) +
  ball(70, 60, 6, 5, '#ffb13c', 2);
/** The same with its claws and legs. */
const wholeOpenCrab = noto('crab') + centred(openCrabBody, 64, 84, 76);
/** Grey feathers, which nobody eats. */
const crabGills = fan(5, -52, 52, a =>
  turned(solid('M64 116C50 84 54 40 64 10c10 30 14 74 0 106z', '#b9bdb0', 5) + line('M64 100V30', '#8d9386', 3), a, 64, 112),
);
const crabMouth =
  solid('M22 44q42-26 84 0 4 40-42 56-46-16-42-56z', '#a8482a', 7) +
  line('M64 40v54M40 46q4 24 20 40M88 46q-4 24-20 40', '#6f2a18', 5) +
  fan(4, 34, 94, x => line(`M${x} 36V22`, '#d9774e', 5));
const crabStomach =
  solid('M24 58c-4-30 26-42 44-30 14-10 40 0 36 30-2 28-22 48-40 48S26 86 24 58z', '#8f8a6a', 8) +
  line('M42 52q22 14 44 0M48 76q16 8 32 0', '#666248', 5) +
  shine(44, 40, 8, 4, -30);
/** The shell on its back: a dish full of brown meat. */
const upturnedShell =
  solid('M64 22c34 0 58 14 60 34-6 34-30 54-60 54S10 90 4 56c2-20 26-34 60-34z', CRAB, 8) +
  path('M64 32c28 0 48 11 50 25-6 26-26 43-50 43S20 83 14 57c2-14 22-25 50-25z', '#ffd9b8') +
  path('M64 40c24 0 42 9 43 20-6 20-22 33-43 33S27 80 21 60c1-11 19-20 43-20z', '#f2b98c');
/** Fibres that fell apart, white with a red edge. */
const crabMeat = [
  [40, 58, -32],
  [86, 56, 30],
  [62, 48, 4],
  [30, 84, 18],
  [98, 84, -20],
  [64, 78, -12],
  [48, 96, 10],
  [82, 98, -6],
]
  .map(([x, y, a]) =>
    turned(
      box(x - 28, y - 9, 56, 18, 8, '#fff8f0', 4) +
        line(`M${x - 20} ${y - 5}h40`, '#ef6a48', 4) +
        line(`M${x - 18} ${y + 3}h34`, '#ecd6c6', 2),
      a,
      x,
      y,
    ),
  )
  .join('');

const LOBSTER = '#e2382c';
const lobsterFront =
  line('M30 54C20 34 12 20 2 12M34 46C34 26 30 14 22 2', LOBSTER, 4) +
  solid('M4 70C16 46 44 36 76 36q24 2 34 10 8 20 0 44-12 8-34 10C44 98 16 92 4 70z', LOBSTER, 8) +
  line('M70 40q10 28 0 58', darker(LOBSTER, 0.28), 4.5) +
  line('M16 70q24-8 48-6', lighter(LOBSTER, 0.3), 3.5) +
  ball(32, 54, 6, 6, '#3a2220', 2) +
  oval(30, 52, 1.8, 1.8, '#fff');
const lobsterHead = lobsterFront + oval(110, 68, 9, 23, darker(LOBSTER, 0.2)) + oval(110, 68, 6, 18, '#ffe6d8');
const rings = (c: string) => fan(5, 26, 94, (x, i) => solid(ellipsePath(x, 64, 17, 32 - i * 2.5), i % 2 ? c : darker(c, 0.07), 5));
const lobsterTail =
  fan(5, -56, 56, a => turned(solid('M86 64q24-18 42 0-18 18-42 0z', darker(LOBSTER, 0.08), 4), a, 92, 64)) +
  rings(LOBSTER) +
  oval(18, 64, 9, 28, darker(LOBSTER, 0.2)) +
  oval(17, 64, 6.5, 23, '#ffe6d8');
const lobsterShell =
  fan(5, -56, 56, a => turned(solid('M86 64q24-18 42 0-18 18-42 0z', darker(LOBSTER, 0.08), 4), a, 92, 64)) +
  rings(LOBSTER) +
  solid('M8 62C18 46 60 44 104 56q4 8 0 16C60 84 18 80 8 62z', darker(LOBSTER, 0.5), 3) +
  line('M16 58q40-10 84 0', darker(LOBSTER, 0.3), 3);
/** Without claws. */
const lobsterBody = at(lobsterTail, 52, 30, 0.6) + at(lobsterFront, 0, 27, 0.64);
const lobsterMeat =
  solid('M10 92C2 60 24 30 60 26c32-2 60 16 60 38-2 18-24 12-34 16-14 6-10 26-30 30-22 4-40-2-46-18z', '#fff4ea', 8, '#e6cdbb') +
  line('M22 52q20 8 28 30M46 34q18 14 20 38M76 28q10 14 8 44M102 38q2 14-4 32M14 78q18 4 26 20', '#f0704c', 5.5) +
  shine(44, 42, 8, 3.5, -30);

const eelBone = bones('M4 64H124', 7) + fan(9, 14, 114, x => bones(`M${x} 50q6 14 0 28`, 4.5)) + line('M4 64H124', '#fff8ea', 7);

const eelFillet = splitEel(EEL, '#fbe6da', '#e9bba6', '');
/** The same, turned over: a smooth back in the middle, that turns into the belly on both sides. */
const eelSkin = (() => {
  const [upper, lower] = [blend(BELLY, EEL), blend(EEL, BELLY)];
  return (
    path(EEL_SPLIT, FLESH, 'transform="translate(1 5)"') +
    upper.defs +
    lower.defs +
    clipped(
      rect(0, 0, 128, 128, 0, EEL) +
        path('M0 38H128V58H0z', upper.fill) +
        path('M0 71H128V89H0z', lower.fill) +
        line('M0 63Q62 67 128 63', darker(EEL, 0.35), 2.5) +
        shine(42, 55, 28, 2, -2, 0.55) +
        shine(88, 55, 9, 1.8, 2, 0.55),
      EEL_SPLIT,
    )
  );
})();
/** Head, body and tail, side by side. */
const apart = ({ head, body, tail }: ReturnType<typeof fishOf>) => at(head, -12, 0) + body + at(tail, 12, 0);

export const seafood: Record<string, Food> = {
  'whole salmon': cutInto(thing(salmon.whole), apart(salmon)),
  'salmon head': thing(salmon.head),
  'salmon body': thing(salmon.body),
  'salmon tail': thing(salmon.tail),
  'salmon trunk': thing(salmon.trunk),
  'skinned salmon trunk': thing(skinnedSalmon.trunk),
  'salmon fin': thing(salmon.fin),
  'cooked salmon': thing(cookedSalmon),
  carp: cutInto(thing(carp.whole), apart(carp)),
  'fish head': thing(carp.head),
  'fish body': thing(carp.body),
  'fish tail': thing(carp.tail),
  'fish bone': thing(fishBone),
  'fish spine': thing(fishSpine),
  'fish ribs': thing(ribs),
  'fish side': thing(fishSide),
  'fish slices': thing(heapOfSlices(fishSlice('#f9d5ca', '#e3a596'))),
  'poached fish slices': thing(heapOfSlices(poachedSlice)),
  'fish guts': thing(fishGuts),
  'fish liver': thing(fishLiver),
  'fish gut': thing(fishGut),
  'fish bladder': thing(fishBladder),
  'fish gall': thing(fishGall),
  'fish gill': thing(fishGill),
  'fish maw': thing(fishMaw, undefined, 3),
  'fish roe': thing(roeOf(ROE)),
  'roe sac': thing(roeSac),
  'open roe sac': thing(openRoeSac),
  eel: cutInto(thing(eel()), eelFillet),
  'eel bone': thing(eelBone),
  'eel fillet': thing(eelFillet),
  'eel skin': thing(eelSkin),
  'grilled eel': thing(splitEel('#4a2410', '#b8591f', '#8a3c10', shine(40, 52, 22, 2.4, -2, 0.7) + shine(78, 53, 9, 2, 3, 0.7))),
  'squid body': cutInto(thing(squidBody), squidRings),
  'squid head': thing(squidHead),
  'squid rings': { ...thing(squidRings), piece: centred(ring(64, 62, 0), 64, 64, 240) },
  'squid tentacle': thing(squidTentacle),
  'peeled shrimp': cutInto(thing(peeledShrimp('#fbd9c6', '#f6a987'), undefined, 3), openShrimp),
  'open shrimp': thing(openShrimp, undefined, 3),
  'veined shrimp': thing(grey('shrimp') + line('M66 46C82 34 104 38 113 58q4 11 1 25', '#3a2a22', 4.5), undefined, 3),
  'shrimp vein': thing(line('M64 4c-14 16 14 28 0 46s14 28 0 46 6 18 4 28', '#3a2a22', 6)),
  'split shrimp': thing(splitShrimp, undefined, 3),
  'open scallop': thing(openScallop, undefined, 3),
  'dried scallop': thing(driedScallop, undefined, 3),
  'river snail': cutInto(thing(riverSnail, undefined, 3), cutSnail),
  'cut river snail': thing(cutSnail, undefined, 3),
  'snail meat': thing(snailMeat, undefined, 3),
  'snail shell': thing(snailShell(oval(74, 91, 34, 21, '#4a2c14')), undefined, 3),
  'filled shell': thing(filledShell('#9cc840', '#f6edb4'), undefined, 3),
  'baked filled shell': thing(filledShell('#d9c23e', '#b5711c'), undefined, 3),
  'crab claw': thing(claw(CRAB), undefined, 2),
  'crab leg': thing(leg(CRAB), undefined, 3),
  'crab shell': thing(crabShell),
  'crab roe': thing(crabRoe),
  'crab meat': thing(crabMeat),
  'crab body': thing(crabBody),
  'crab legs': thing(crabLegs),
  'crab leg piece': thing(legPiece, undefined, 3),
  'crab knee': thing(legKnee, undefined, 3),
  'crab leg tip': thing(legTip, undefined, 3),
  'crab leg meat': thing(legMeat, undefined, 3),
  'open crab': thing(openCrab),
  'open crab body': thing(openCrabBody),
  'whole open crab': thing(wholeOpenCrab),
  'empty crab body': thing(opened('#c9683f', '#e9c3a8')),
  'crab gills': thing(crabGills),
  'crab mouth': thing(crabMouth),
  'crab stomach': thing(crabStomach),
  'upturned crab shell': thing(upturnedShell),
  'lobster head': thing(lobsterHead),
  'lobster body': thing(lobsterBody),
  'lobster shell': thing(lobsterShell),
  'lobster tail': thing(lobsterTail),
  'lobster claw': thing(mirrored(claw(LOBSTER)), undefined, 2),
  'lobster meat': thing(lobsterMeat),
};

/** How a cook cuts them, and how they looked before. */
export const seafoodCuts: Record<string, Cuts> = {
  squid: { cut: squidRings, sliced: squidRings },
  lobster: { cut: centred(lobsterHead, 38, 38, 84, 8) + centred(lobsterTail, 86, 92, 78, 8), raw: grey('lobster') },
  shrimp: { cut: openShrimp, sliced: openShrimp, raw: grey('shrimp') },
  crab: { raw: grey('crab') },
};
