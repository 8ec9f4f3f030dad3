/** Devices, jars and boxes that show what lies in them. An open device has the outline of the closed one, so that they can take turns. */
import {
  ball,
  box,
  centred,
  clipped,
  darker,
  ellipsePath,
  fan,
  lighter,
  line,
  oval,
  path,
  rect,
  roundedBox,
  shine,
  solid,
  turned,
} from '../draw.ts';
import { noto } from '../noto.ts';
import { column, helping, type Place, type Stuff, surface } from './stuff.ts';
import { electricOvenPanel, riceCookerPanel } from './tools.ts';
import { label, uncapped, type Vessel, vessels, within } from './vessels.ts';

const STEEL = '#cfd6dc';
const DARK = '#4a4d52';
const WOOD = '#c98a4b';
const WHITE = '#f3f5f6';
const CLAY = '#9a5a34';
/** What stands in an opening; the front edge hides its foot. */
export const inMouth = (place: Place, contents: Stuff[], edge = place.rx) =>
  within(
    clipped(
      helping(place, contents),
      `M${place.x - edge} ${place.y}A${edge} ${place.ry * 1.2} 0 0 0 ${place.x + edge} ${place.y}V-60H${place.x - edge}z`,
    ),
  );

/** Its door opens to the right, away from the handle of the closed one. */
const openFridge: Vessel = (contents, colour = '#bfe0ea') =>
  rect(32, 121, 14, 6, 2, DARK) +
  rect(82, 121, 14, 6, 2, DARK) +
  box(24, 2, 80, 120, 11, colour, 6) +
  rect(31, 9, 61, 105, 5, '#8fb4c2') +
  rect(34, 12, 55, 99, 4, '#eefaff') +
  [40, 76].map(y => rect(34, y, 55, 4, 0, '#9cc3d1') + rect(34, y + 4, 55, 5, 0, '#d5edf5')).join('') +
  rect(39, 92, 45, 17, 4, '#bfe3b0') +
  rect(53, 95, 17, 4, 2, '#ffffff') +
  ball(62, 15, 8, 4, '#fff3b0', 1) +
  within(helping({ x: 62, y: 70, rx: 24, ry: 9, flat: true }, contents)) +
  solid('M104 13Q104 2 93 2l-2 7v106l2 7q11 0 11-11z', lighter(colour, 0.35), 3) +
  rect(98, 50, 4, 22, 2, '#7c98a4');

const openLowFridge: Vessel = (contents, colour = '#bfe0ea') =>
  rect(18, 117, 14, 7, 2, DARK) +
  rect(84, 117, 14, 7, 2, DARK) +
  box(8, 10, 98, 108, 13, colour, 6) +
  rect(15, 17, 80, 93, 6, '#8fb4c2') +
  rect(18, 20, 74, 87, 5, '#eefaff') +
  rect(18, 84, 74, 4, 0, '#9cc3d1') +
  rect(18, 88, 74, 6, 0, '#d5edf5') +
  ball(55, 24, 10, 4, '#fff3b0', 1) +
  within(helping({ x: 55, y: 78, rx: 32, ry: 9, flat: true }, contents)) +
  solid('M121 24Q121 8 106 10l-3 9v92l3 7q15 2 15-14z', lighter(colour, 0.35), 3) +
  rect(114, 46, 4, 26, 2, '#7c98a4');

const openOven: Vessel = (contents, colour = WHITE) =>
  box(6, 6, 116, 114, 10, colour, 5) +
  rect(14, 14, 100, 22, 6, darker(colour, 0.1)) +
  [26, 43, 85, 102].map(x => ball(x, 25, 6, 6, '#5e676d', 2) + line(`M${x} 25v-4`, '#ffffff', 2)).join('') +
  rect(54, 18, 20, 14, 3, '#35454d') +
  rect(58, 23, 12, 4, 2, '#7df0a0') +
  rect(14, 40, 100, 58, 6, '#5e676d') +
  rect(19, 44, 90, 54, 4, '#3a241a') +
  path('M19 98 32 82h64l13 16z', '#5c3a28') +
  oval(64, 91, 38, 6, '#74513f') +
  line('M20 84h88M26 78h76', '#b9bfc3', 3) +
  within(helping({ x: 64, y: 78, rx: 34, ry: 11, flat: true }, contents)) +
  solid('M12 97h104l6 20q0 3-4 3H10q-4 0-4-3z', darker(colour, 0.12), 3) +
  path('M24 101h80l4 12H20z', '#6b4a38') +
  path('M30 101h14l-6 12H24z', '#ffffff', 'opacity=".25"') +
  rect(18, 119, 14, 7, 2, DARK) +
  rect(96, 119, 14, 7, 2, DARK);

const openMicrowave: Vessel = (contents, colour = WHITE) =>
  box(2, 24, 124, 80, 9, colour, 5) +
  rect(10, 31, 83, 66, 5, '#5e676d') +
  rect(16, 36, 72, 56, 4, '#ffe9b8') +
  path('M16 92 24 78h56l8 14z', '#e9cf98') +
  oval(52, 83, 30, 7, '#b5d3dd') +
  oval(52, 82, 27, 5.5, '#e2f3f8') +
  within(helping({ x: 52, y: 81, rx: 28, ry: 9, flat: true }, contents)) +
  solid('M2 33q0-9 9-9l5 9v62l-5 9q-9 0-9-9z', darker(colour, 0.08), 3) +
  rect(97, 34, 22, 13, 3, '#35454d') +
  rect(101, 39, 14, 3, 1, '#7df0a0') +
  [0, 1, 2].flatMap(r => [0, 1].map(i => rect(98 + i * 11, 53 + r * 11, 9, 8, 2, '#9aa6ae'))).join('') +
  ball(108, 92, 6, 5, '#e2574b', 2) +
  rect(18, 103, 14, 7, 2, DARK) +
  rect(96, 103, 14, 7, 2, DARK);

/** Its door opens to the left, away from its handle. */
const openElectricOven: Vessel = (contents, colour = WHITE) =>
  box(2, 24, 124, 80, 9, colour, 5) +
  rect(10, 31, 83, 66, 5, '#5e676d') +
  rect(16, 36, 72, 56, 4, '#3a241a') +
  path('M16 92 27 80h50l11 12z', '#5c3a28') +
  line('M18 66h68M18 82h68', '#b9bfc3', 2.5) +
  within(helping({ x: 52, y: 81, rx: 28, ry: 9, flat: true }, contents)) +
  solid('M2 33q0-9 9-9l5 9v62l-5 9q-9 0-9-9z', darker(colour, 0.08), 3) +
  electricOvenPanel +
  rect(18, 103, 14, 7, 2, DARK) +
  rect(96, 103, 14, 7, 2, DARK);

const openRiceCooker: Vessel = (contents, colour = WHITE) =>
  ball(64, 39, 47, 23, darker(colour, 0.04), 5) +
  oval(64, 39, 38, 17, STEEL) +
  oval(64, 27, 6, 3.5, DARK) +
  solid('M12 57h104v41q0 20-20 20H32q-20 0-20-20z', colour, 7) +
  oval(64, 57, 52, 15, lighter(colour, 0.5)) +
  oval(64, 57, 46, 12.5, darker(STEEL, 0.5)) +
  inMouth({ x: 64, y: 59, rx: 41, ry: 9.5 }, contents, 44) +
  riceCookerPanel;

const openCupboard: Vessel = (contents, colour = WOOD) =>
  rect(18, 118, 14, 7, 2, DARK) +
  rect(96, 118, 14, 7, 2, DARK) +
  box(6, 6, 116, 112, 8, colour, 5) +
  rect(20, 14, 88, 96, 3, darker(colour, 0.5)) +
  rect(24, 18, 80, 92, 2, darker(colour, 0.3)) +
  [60, 106].map(y => rect(20, y, 88, 6, 0, lighter(colour, 0.25))).join('') +
  within(helping({ x: 64, y: 102, rx: 36, ry: 11, flat: true }, contents)) +
  [0, 1]
    .map(
      side =>
        `<g transform="translate(${side * 128} 0) scale(${side ? -1 : 1} 1)">${solid('M6 12Q6 6 12 6l10 9v96l-10 7q-6 0-6-6z', lighter(colour, 0.12), 3)}${rect(16, 56, 3, 14, 1.5, '#fbe3b4')}</g>`,
    )
    .join('');

// --- jars and barrels

const jarBody = 'M42 24C44 38 8 46 8 76c0 30 22 48 56 48s56-18 56-48c0-30-36-38-34-52z';
const glaze = (c: string) =>
  solid(jarBody, c, 8) +
  clipped(path('M0 10h128v46q-8 14-18 6-8 16-22 6-12 14-24 2-14 12-24-2-12 10-20-6-12 4-20-6z', darker(c, 0.42)), jarBody) +
  shine(26, 82, 5, 15, 14, 0.5);
const clayJar: Vessel = (contents, colour = CLAY) =>
  glaze(colour) +
  oval(64, 24, 32, 12, lighter(colour, 0.3)) +
  oval(64, 25, 26, 8.5, darker(colour, 0.65)) +
  inMouth({ x: 64, y: 27, rx: 24, ry: 7 }, contents, 26);
const sealedJar: Vessel = (_, colour = CLAY) =>
  glaze(colour) +
  solid('M30 40Q24 10 64 8t34 32q-8-6-12 2-8-8-14 1-8-8-16 0-8-8-14 0-6-8-12-3z', '#e0392e', 5) +
  line('M33 29q31 10 62 0', '#f7c83a', 5) +
  ball(64, 34, 6, 5, '#f7c83a', 2) +
  solid('M64 58 88 82 64 106 40 82z', '#e0392e', 4) +
  line('M64 67 79 82 64 97 49 82z', '#f7c83a', 3.5);

/** So wide that all of a stew can be seen in it. */
const stewJar: Vessel = (contents, colour = CLAY) => {
  const body = 'M12 34C8 44 2 54 2 74c0 32 24 50 62 50s62-18 62-50c0-20-6-30-10-40z';
  return (
    solid(body, colour, 8) +
    clipped(path('M0 20h128v44q-8 12-18 4-10 16-24 5-10 13-24 2-14 12-26-1-12 8-20-5-8 6-16-3z', darker(colour, 0.42)), body) +
    shine(18, 90, 5, 13, 12, 0.5) +
    oval(64, 34, 54, 24, lighter(colour, 0.3)) +
    oval(64, 35, 47, 19, darker(colour, 0.65)) +
    inMouth({ x: 64, y: 38, rx: 44, ry: 15 }, contents, 47)
  );
};
/** What is seen of it above the water in which it stands. */
const sunkenStewJar: Vessel = (contents, colour) => clipped(stewJar(contents, colour), 'M-4-60H132V44A68 30 0 0 1 -4 44z');

/** Of glass, with a gutter for water round its neck, which keeps the air out. */
const picklingJar: Vessel = contents =>
  rect(8, 30, 112, 94, 26, '#c9e9f0', 'opacity=".85"') +
  within(clipped(column(contents, 64, 52, 118, 48, 8), roundedBox(14, 44, 100, 74, 20))) +
  shine(20, 82, 4, 24, 0, 0.85) +
  line('M110 66v36', '#ffffff', 3, 'opacity=".5"') +
  oval(64, 32, 54, 15, '#8fbccb') +
  oval(64, 29, 54, 15, '#dff3f8') +
  oval(64, 30, 47, 11, '#a9cfdb') +
  rect(32, 14, 64, 17, 0, '#c9e9f0') +
  oval(64, 31, 32, 6, '#c9e9f0') +
  oval(64, 14, 32, 8, '#eefafc') +
  oval(64, 14.5, 27, 5.5, '#8fbccb');

/** A pot of clay for the stove. */
const casserole: Vessel = (contents, colour = '#d9a878') =>
  solid('M100 62l24-8q6 8-2 14l-20 8z', darker(colour, 0.15), 4) +
  solid('M6 52h104q4 56-34 62H40Q2 108 6 52z', colour, 8) +
  clipped(path('M0 92h128v40H0z', darker(colour, 0.35)), 'M6 52h104q4 56-34 62H40Q2 108 6 52z') +
  oval(58, 52, 53, 21, lighter(colour, 0.35)) +
  oval(58, 53, 46, 17, darker(colour, 0.45)) +
  oval(58, 58, 37, 11, darker(colour, 0.3)) +
  inMouth({ x: 58, y: 57, rx: 43, ry: 16 }, contents, 46);
const barrelBody = 'M24 10h80q18 54 0 108H24Q6 64 24 10z';
const staves = (c: string) =>
  solid(barrelBody, c, 7) +
  line('M42 12q-10 52 0 104M64 12v104M86 12q10 52 0 104', darker(c, 0.28), 3) +
  clipped(
    rect(0, 26, 128, 10, 0, '#77808a') +
      rect(0, 92, 128, 10, 0, '#77808a') +
      rect(0, 27, 128, 3, 0, '#aab4bd') +
      rect(0, 93, 128, 3, 0, '#aab4bd'),
    barrelBody,
  );
const barrel: Vessel = (contents, colour = WOOD) =>
  staves(colour) +
  oval(64, 13, 42, 11, lighter(colour, 0.3)) +
  oval(64, 14, 36, 8, darker(colour, 0.55)) +
  inMouth({ x: 64, y: 16, rx: 34, ry: 7 }, contents, 36);
const tapBarrel =
  (turn: number): Vessel =>
  (contents, colour = WOOD) =>
    staves(colour) +
    oval(64, 12, 41, 8, lighter(colour, 0.25)) +
    oval(64, 62, 27, 25, '#fff6e2') +
    within(label(contents, 64, 62, 42)) +
    line('M64 98v12h-2', darker('#e0b04a', 0.35), 13) +
    line('M64 97v12', '#f0c25a', 8) +
    turned(box(48, 90, 32, 9, 4, '#e0392e', 3), turn, 64, 94);

/** An iron bowl on feet, for coals. */
const fireBasin: Vessel = (contents, colour = DARK) =>
  line('M26 92 16 124M102 92l10 32M64 98v26', darker(colour, 0.3), 9) +
  solid('M6 58h116q-4 44-58 44T6 58z', colour, 7) +
  oval(64, 58, 58, 18, lighter(colour, 0.3)) +
  oval(64, 59, 52, 14, '#2a2422') +
  inMouth({ x: 64, y: 62, rx: 48, ry: 13 }, contents, 52);

const cageFront = (colour = '#7d8a92') =>
  line(fan(7, 22, 106, x => `M${x} 26v92`) + 'M8 50h112M8 74h112M8 98h112', darker(colour, 0.25), 4.5) +
  line(roundedBox(8, 24, 112, 94, 10), darker(colour, 0.3), 8) +
  line(roundedBox(8, 23, 112, 94, 10), colour, 4);
/** Wire on all sides: what is in it looks out between the bars. */
const cage: Vessel = (contents, colour = '#7d8a92') =>
  line('M48 22q16-22 32 0', darker(colour, 0.2), 6) +
  rect(8, 26, 112, 92, 10, '#dfe8ec', 'opacity=".5"') +
  within(helping({ x: 64, y: 100, rx: 46, ry: 14, flat: true }, contents)) +
  cageFront(colour);

// --- small ones

const eggBox: Vessel = (contents, colour = '#b9ad9c') =>
  solid('M10 20h108l6 40H4z', lighter(colour, 0.12), 5) +
  fan(3, 32, 96, x => oval(x, 40, 13, 10, darker(colour, 0.1))) +
  path('M4 60h120l-3 16H7z', darker(colour, 0.45)) +
  within(
    contents
      .map(({ art, level = 1 }) =>
        fan(3, 26, 102, (x, i) => (i < 3 * level ? `<g transform="translate(${x - 21} 42) scale(.33)">${art}</g>` : '')),
      )
      .join(''),
  ) +
  solid('M4 76q10-12 20 0t20 0 20 0 20 0 20 0 20 0l-7 40q-2 6-8 6H19q-6 0-8-6z', colour, 6) +
  line('M44 82l3 34M84 82l-3 34', darker(colour, 0.2), 4);
const closedEggBox: Vessel = (_, colour = '#b9ad9c') =>
  solid('M4 72 12 44q4-12 16-12t14 6q8-8 22-8t22 8q2-6 14-6t16 12l8 28z', lighter(colour, 0.16), 6) +
  line('M42 40l-3 30M86 40l3 30', darker(colour, 0.12), 4) +
  centred(noto('egg'), 64, 54, 30) +
  solid('M4 76h120l-7 40q-2 6-8 6H19q-6 0-8-6z', colour, 6) +
  line('M44 84l3 32M84 84l-3 32', darker(colour, 0.2), 4) +
  rect(2, 69, 124, 9, 4, darker(colour, 0.08)) +
  box(54, 66, 20, 17, 4, lighter(colour, 0.3), 3);
const can: Vessel = (contents, colour = '#e2574b') =>
  box(18, 10, 92, 112, 8, STEEL, 6) +
  rect(18, 26, 92, 80, 0, colour) +
  rect(92, 26, 18, 80, 0, darker(colour, 0.2)) +
  oval(60, 66, 31, 30, '#fff6e2') +
  within(label(contents, 60, 66, 46)) +
  oval(64, 13, 46, 9, lighter(STEEL, 0.45)) +
  oval(64, 14, 38, 6, darker(STEEL, 0.12)) +
  shine(28, 66, 3, 32, 0, 0.5);
const cupFromAbove: Vessel = (contents, colour = '#fbfaf6') =>
  ball(64, 64, 63, 63, darker(colour, 0.04), 5) +
  oval(64, 64, 50, 50, darker(colour, 0.1)) +
  line('M98 98l14 14', darker(colour, 0.25), 15) +
  line('M97 97l14 14', colour, 10) +
  ball(64, 64, 46, 46, colour, 5) +
  oval(64, 64, 40, 40, darker(colour, 0.25)) +
  within(contents.length ? surface({ x: 64, y: 64, rx: 39, ry: 39 }, contents[0].colour) : '');
const raisedLid = oval(64, 19, 43, 14, darker(STEEL, 0.3)) + oval(64, 17, 41, 13, lighter(STEEL, 0.4)) + oval(64, 17, 32, 9, STEEL);
const openCan: Vessel = (contents, colour = '#e2574b') =>
  box(18, 26, 92, 96, 8, STEEL, 6) +
  rect(18, 44, 92, 62, 0, colour) +
  rect(92, 44, 18, 62, 0, darker(colour, 0.2)) +
  oval(60, 77, 27, 25, '#fff6e2') +
  within(label(contents, 60, 77, 40)) +
  raisedLid +
  oval(64, 32, 46, 13, lighter(STEEL, 0.45)) +
  oval(64, 33, 40, 9.5, darker(STEEL, 0.5)) +
  inMouth({ x: 64, y: 35, rx: 38, ry: 8.5 }, contents, 40);
/** Pieces in a row on a stick, each as large as its part of the stick allows. */
const skewer: Vessel = (contents, colour = '#d8a566') => {
  const pieces = contents.length === 1 ? [0, 0, 0] : contents.length ? [0, 1, 0, 1].map(i => i % contents.length) : [];
  const step = 114 / Math.max(1, pieces.length);
  const piece = ({ art, colour, ink = { x: 14, y: 14, w: 100, h: 100 } }: Stuff, y: number) => {
    const scale = Math.min(74 / ink.w, (step * 1.25) / ink.h);
    return `<g transform="translate(64 ${y}) scale(${scale.toFixed(3)}) translate(${-ink.x - ink.w / 2} ${-ink.y - ink.h / 2})">${art || ball(64, 64, 50, 50, colour, 8)}</g>`;
  };
  const stick = (end: number) => path(`M59.5-6 64-16l4.5 10V${end}h-9z`, colour) + path(`M65-10l3.5 4V${end}H65z`, darker(colour, 0.35));
  return turned(
    stick(134) + within(pieces.map((n, i) => piece(contents[n], 2 + step * (i + 0.5))).join('')) + (pieces.length ? stick(2) : ''),
    38,
  );
};
/** With a label that tells what it holds, and holes in its cap. */
const spiceShaker: Vessel = (contents, colour = '#fff6e2') =>
  box(28, 36, 72, 88, 12, colour, 6) +
  within(
    contents
      .slice(0, 1)
      .map(s => rect(28, 100, 72, 12, 0, s.colour) + (s.art ? centred(s.art, 64, 72, 54) : ball(64, 72, 22, 20, s.colour, 5)))
      .join(''),
  ) +
  solid('M26 40q0-34 38-34t38 34z', STEEL, 6) +
  [48, 64, 80].map(x => oval(x, 22 + Math.abs(x - 64) / 6, 4, 3, darker(STEEL, 0.5))).join('');
/** A thin roll that stands upright, so that its filling is seen at the end. */
const laverRoll: Vessel = (contents, colour = '#2c4a38') =>
  box(46, 12, 36, 114, 10, colour, 6) +
  line('M56 34v76M67 40v72', lighter(colour, 0.16), 3) +
  oval(64, 13, 18, 12, lighter(colour, 0.12)) +
  oval(64, 13, 14, 9, darker(colour, 0.4)) +
  within(contents.map(({ colour }, i) => oval(64, 13, 14 / (i + 1), 9 / (i + 1), colour)).join(''));
/** A scoop with a spring, for balls of ice cream and dough. */
const scoop: Vessel = (contents, colour = '#3f9be0') =>
  line('M58 70 96 32', darker(STEEL, 0.3), 10) +
  line('M58 70 96 32', STEEL, 6) +
  line('M86 42 116 12', darker(colour, 0.3), 17) +
  line('M86 41 115 12', colour, 12) +
  line('M66 52l18-8', STEEL, 5) +
  solid('M4 84a34 22 0 0 1 68 0c0 26-14 38-34 38S4 110 4 84z', STEEL, 7) +
  oval(38, 84, 34, 17, lighter(STEEL, 0.35)) +
  oval(38, 85, 29, 13.5, darker(STEEL, 0.3)) +
  inMouth({ x: 38, y: 88, rx: 27, ry: 13 }, contents, 29);
/** A flat sieve of wire with a long handle, to lift things out of a pot. */
const skimmer: Vessel = (contents, colour = STEEL) => {
  const mouth = ellipsePath(46, 82, 40, 23);
  return (
    line('M76 66 118 18', darker(colour, 0.4), 11) +
    line('M76 65 117 17', lighter(colour, 0.2), 6) +
    line('M98 40 118 17', '#8a5a34', 12) +
    ball(46, 86, 44, 27, darker(colour, 0.2), 4) +
    oval(46, 82, 40, 23, lighter(colour, 0.5)) +
    clipped(
      line(
        fan(9, -10, 102, x => `M${x} 50l-24 60M${x} 50l24 60`),
        darker(colour, 0.25),
        2,
      ),
      mouth,
    ) +
    within(helping({ x: 46, y: 84, rx: 34, ry: 17, flat: true }, contents)) +
    line('M2 84a44 27 0 0 0 88 0', darker(colour, 0.3), 4)
  );
};
/** Seen from higher above than other bowls, so that all that swims in the soup has room. */
const ramenBowl: Vessel = (contents, colour = '#2f4358') => {
  const wall = 'M1 52h126q-4 50-38 64H39Q5 102 1 52z';
  const sign = 'm-7 5v-10h14v10h-8v-5h3';
  return (
    path('M40 108h48l-4 14H44z', darker(colour, 0.3)) +
    solid(wall, colour, 8) +
    [
      [16, 82],
      [38, 98],
      [64, 104],
      [90, 98],
      [112, 82],
    ]
      .map(([x, y]) => line(`M${x} ${y}${sign}`, '#f0c25a', 2.5))
      .join('') +
    oval(64, 50, 63, 42, lighter(colour, 0.2)) +
    oval(64, 50, 58, 38, '#f6ead2') +
    oval(64, 54, 53, 33, '#e4d3b2') +
    within(clipped(helping({ x: 64, y: 53, rx: 54, ry: 33 }, contents), ellipsePath(64, 50, 58, 38)))
  );
};
/** Heaped as it falls from the grinder; some is levelled, and little is pressed. */
const filterHolder: Vessel = (contents, colour = DARK) => {
  const [{ level = 1, colour: powder = '' } = {}] = contents;
  return (
    line('M78 58 118 34', darker(colour, 0.3), 19) +
    line('M78 57 117 33', colour, 14) +
    line('M82 50 112 32', lighter(colour, 0.4), 3) +
    path('M34 100h8v14h-8zM54 100h8v14h-8z', darker(STEEL, 0.4)) +
    solid('M4 60h88l-6 34q-10 12-38 12T10 94z', STEEL, 6) +
    oval(48, 60, 44, 17, lighter(STEEL, 0.35)) +
    oval(48, 61, 37, 13, darker(STEEL, 0.5)) +
    (level === 1
      ? inMouth({ x: 48, y: 60, rx: 34, ry: 18 }, contents, 37)
      : level > 0.5
        ? within(oval(48, 61, 36, 12, powder))
        : within(oval(48, 65, 31, 8.5, darker(powder, 0.25)) + line('M22 66a26 6 0 0 0 52 0', lighter(powder, 0.25), 2)))
  );
};
/** Stands on a grinder and feeds it. */
const hopper: Vessel = (contents, colour = '#d5eaf0') => {
  const wall = 'M6 22h116l-24 74H30z';
  return (
    path(wall, colour, 'opacity=".6"') +
    within(clipped(column(contents, 64, 40, 96, 60, 8), wall)) +
    line(wall, '#9fb4bd', 4) +
    oval(64, 22, 58, 8, '#ffffff', 'opacity=".6"') +
    box(34, 94, 60, 12, 4, DARK, 3) +
    shine(28, 54, 3.5, 20, -17, 0.8)
  );
};
const milkJug: Vessel = (contents, colour = STEEL) =>
  line('M94 44c34-4 30 52-4 54', darker(colour, 0.3), 10) +
  line('M94 43c32-4 28 50-4 52', lighter(colour, 0.1), 5) +
  solid('M6 20 26 28h70q6 24 6 50c0 28-8 44-14 44H34c-8 0-14-16-14-44q0-26 4-36z', colour, 8) +
  path('M6 20q46-14 90 8-38 12-70 4z', darker(colour, 0.4)) +
  within(contents.length ? clipped(surface({ x: 58, y: 28, rx: 36, ry: 8 }, contents[0].colour), 'M6 20q46-14 90 8-38 12-70 4z') : '') +
  shine(36, 74, 4, 22, 2, 0.8);
const lollyMould: Vessel = (contents, colour = '#f28fb0') =>
  box(2, 22, 124, 88, 14, colour, 6) +
  fan(4, 20, 108, (x, i) => {
    const shape = roundedBox(x - 12, 34, 24, 60, 11);
    const stuff = contents[i % Math.max(1, contents.length)];
    return (
      path(shape, darker(colour, 0.45)) +
      path(roundedBox(x - 10, 38, 21, 56, 10), darker(colour, 0.22)) +
      (stuff ? within(path(roundedBox(x - 10, 38, 21, 56, 10), stuff.colour) + shine(x - 4, 52, 2.5, 9, 0, 0.6)) : '')
    );
  }) +
  fan(4, 20, 108, x => rect(x - 3, 94, 6, 16, 2, darker(colour, 0.45)));
const paperBag: Vessel = (contents, colour = '#d9ab72') =>
  path('M22 18l10-8h74l4 8z', darker(colour, 0.45)) +
  within(helping({ x: 66, y: 22, rx: 34, ry: 8, flat: true }, contents)) +
  solid('M18 18l9 8 9-8 9 8 9-8 9 8 9-8 9 8 9-8 9 8 9-8 4 100q0 6-6 6H20q-6 0-6-6z', colour, 6) +
  path('M92 26l9-2 8-6 4 100q0 6-6 6H92z', darker(colour, 0.14)) +
  line('M16 96h76', darker(colour, 0.2), 3) +
  `<g transform="translate(34 42) scale(.32)">${noto('red-heart')}</g>`;

export const holders: Record<string, Vessel> = {
  'open fridge': openFridge,
  'open low fridge': openLowFridge,
  'open oven': openOven,
  'open microwave': openMicrowave,
  'open electric oven': openElectricOven,
  'open rice cooker': openRiceCooker,
  'open cupboard': openCupboard,
  'open blender': (contents, colour) => uncapped(vessels.blender(contents, colour)) + line('M34 18h60', '#b4cfd7', 3),
  'open bottle': (contents, colour) => uncapped(vessels.bottle(contents, colour)),
  'open jar': (contents, colour) => uncapped(vessels.jar(contents, colour)),
  'pickling jar': picklingJar,
  'clay jar': clayJar,
  'sealed clay jar': sealedJar,
  'stew jar': stewJar,
  'sunken stew jar': sunkenStewJar,
  casserole,
  barrel,
  'barrel with tap': tapBarrel(0),
  'barrel with open tap': tapBarrel(-60),
  'fire basin': fireBasin,
  cage,
  'cage front': (_, colour) => cageFront(colour),
  'egg box': eggBox,
  'closed egg box': closedEggBox,
  can,
  'open can': openCan,
  skewer,
  'spice shaker': spiceShaker,
  'laver roll': laverRoll,
  'cup from above': cupFromAbove,
  scoop,
  skimmer,
  'ramen bowl': ramenBowl,
  'filter holder': filterHolder,
  hopper,
  'milk jug': milkJug,
  'lolly mould': lollyMould,
  'paper bag': paperBag,
};
