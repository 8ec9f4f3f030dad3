/** What makes and serves tea, in a box of 128. A closed thing is the open one with its lid, so that lids can be taken off. */
import { at, ball, box, centred, clipped, darker, fan, lighter, line, oval, shine, solid, turned } from '../draw.ts';
import { noto } from '../noto.ts';
import { inMouth } from './holders.ts';
import { helping } from './stuff.ts';
import { type Vessel, within } from './vessels.ts';

const PORCELAIN = '#fbfaf6';
const BLUE = '#3f7fb5';
const JADE = '#5f9a78';
const STEEL = '#cfd6dc';

const openCup: Vessel = (contents, colour = PORCELAIN) =>
  oval(64, 112, 58, 13, darker(colour, 0.25)) +
  oval(64, 108, 58, 13, colour) +
  oval(64, 107, 40, 8, darker(colour, 0.1)) +
  solid('M14 54h100q-4 52-50 52T14 54z', colour, 7) +
  centred(noto('cherry-blossom'), 64, 86, 32) +
  oval(64, 54, 51, 17, BLUE) +
  oval(64, 54, 48, 15, lighter(colour, 0.4)) +
  oval(64, 55, 45, 13, darker(colour, 0.14)) +
  inMouth({ x: 64, y: 57, rx: 42, ry: 11 }, contents, 45);
const cupLid: Vessel = (_, colour = PORCELAIN) =>
  solid('M12 54q4-28 52-28t52 28q-52 12-104 0z', colour, 6) + line('M13 54q51 12 102 0', BLUE, 4) + ball(64, 22, 12, 8, BLUE, 3);

/** Small, without a handle. */
const teaCup: Vessel = (contents, colour = PORCELAIN) =>
  box(42, 104, 44, 14, 4, darker(colour, 0.12), 4) +
  solid('M12 40h104q-4 56-34 70H46Q16 96 12 40z', colour, 7) +
  line('M19 70q45 22 90 0', BLUE, 5) +
  oval(64, 40, 52, 20, lighter(colour, 0.4)) +
  oval(64, 41, 47, 17, darker(colour, 0.14)) +
  inMouth({ x: 64, y: 44, rx: 44, ry: 15 }, contents, 47);

const openCaddy: Vessel = (contents, colour = JADE) =>
  solid('M22 38h84v72q-42 20-84 0z', colour, 8) +
  ball(64, 80, 25, 25, '#f6efd8', 3) +
  centred(solid('M64 4c30 24 30 90 0 120C34 94 34 28 64 4z', '#6fb84a', 8) + line('M64 120V30', '#d5edc0', 7), 64, 80, 38, 28) +
  oval(64, 38, 42, 14, lighter(colour, 0.4)) +
  oval(64, 39, 37, 11, darker(colour, 0.5)) +
  inMouth({ x: 64, y: 42, rx: 34, ry: 10 }, contents, 37);
const caddyLid: Vessel = (_, colour = JADE) =>
  solid('M20 22h88v18q-44 20-88 0z', darker(colour, 0.12), 5) +
  oval(64, 22, 44, 14, lighter(colour, 0.25)) +
  ball(64, 16, 11, 8, '#e0b04a', 3);

/** Open at one end, to look at the leaves and to let them slide into the cup. */
const teaHolder: Vessel = (contents, colour = PORCELAIN) =>
  solid('M2 62Q40 44 76 46q48 2 50 26-2 34-58 34Q24 104 2 62z', colour, 7) +
  oval(72, 70, 50, 21, darker(colour, 0.12)) +
  oval(72, 73, 46, 17, lighter(colour, 0.3)) +
  line('M4 63Q40 46 76 47q44 2 48 25', BLUE, 3.5) +
  within(helping({ x: 74, y: 74, rx: 40, ry: 14, flat: true }, contents));

const openRoller: Vessel = (contents, colour = '#c98a4b') =>
  line('M30 92 20 124M98 92l10 32', darker(colour, 0.35), 9) +
  oval(64, 94, 62, 24, darker(colour, 0.35)) +
  oval(64, 86, 62, 24, colour) +
  oval(64, 86, 54, 19, lighter(colour, 0.3)) +
  fan(8, 0, 315, a => clipped(turned(line('M64 86q14 4 26 0', darker(colour, 0.12), 3), a, 64, 86), 'M10 67h108v38H10z')) +
  solid('M24 38h80v42q-40 20-80 0z', STEEL, 7) +
  shine(36, 64, 4, 14, 2, 0.7) +
  oval(64, 38, 40, 14, lighter(STEEL, 0.4)) +
  oval(64, 39, 35, 11, darker(STEEL, 0.5)) +
  inMouth({ x: 64, y: 42, rx: 32, ry: 10 }, contents, 35);
const rollerLid: Vessel = () =>
  solid('M22 34h84v8q-42 20-84 0z', darker(STEEL, 0.12), 4) +
  oval(64, 34, 42, 14, lighter(STEEL, 0.3)) +
  line('M64 32V12H108', darker(STEEL, 0.45), 8) +
  box(100, 4, 15, 26, 6, '#e2574b', 3);

export const teaware: Record<string, Vessel> = {
  'lidded cup': (_, colour) => openCup([], colour) + at(cupLid([], colour), 0, 6),
  'open lidded cup': openCup,
  'lidded cup lid': cupLid,
  'tea cup': teaCup,
  'tea caddy': (_, colour) => openCaddy([], colour) + caddyLid([], colour),
  'open tea caddy': openCaddy,
  'tea caddy lid': caddyLid,
  'tea holder': teaHolder,
  'leaf roller': (_, colour) => openRoller([], colour) + rollerLid([]),
  'open leaf roller': openRoller,
  'leaf roller lid': rollerLid,
};
