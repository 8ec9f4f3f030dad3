/** A pig as on a butcher's chart, in the parts that it is sold in. Each part fills its own box; together they make the pig. */
import { clipped, darker, ellipsePath, lighter, line, oval, path } from '../draw.ts';
import type { Stretched } from './stretched.ts';

const SKIN = '#f6a5a8';
const LINE = '#a8434f';
const FAT = '#ffe9e4';

const body = 'M132 176C150 84 250 44 372 44C500 44 618 74 640 176C654 258 612 312 548 326Q400 352 250 328C170 318 118 262 132 176z';

/** Where it lies on the chart, which is 720 x 450 from -22,0 (left, top, width, height), its outline, and what is drawn on it. */
interface Part {
  box: readonly [x: number, y: number, w: number, h: number];
  outline: string;
  /** The outline is cut out of the body. */
  isBody?: boolean;
  colour?: string;
  marks?: string;
}

const streaks = (d: string, width = 5) => line(d, FAT, width, 'opacity=".8"');
const hoof = (x: number) => path(`M${x - 40} 424h80v30h-80z`, '#7a4a42') + line(`M${x} 426v22`, '#5a332d', 4);

/** By the numbers of the parts, from head to tail. */
const parts: Record<number, Part> = {
  1: {
    box: [92, 60, 82, 100],
    outline: 'M96 152Q86 84 146 64Q180 110 166 156Q130 172 96 152z',
    colour: '#ee8f96',
    marks: path('M114 142Q110 106 142 86Q158 114 150 144Q132 152 114 142z', '#f9c4c2'),
  },
  2: {
    box: [2, 112, 164, 170],
    outline: 'M166 140Q174 270 102 280Q34 284 16 240Q-2 196 30 162Q78 104 166 140z',
    marks:
      oval(78, 178, 9, 11, '#3a2226') +
      oval(75, 174, 3, 3.4, '#ffffff') +
      line('M58 254q22 12 42-6', LINE, 5) +
      oval(114, 224, 17, 12, '#f07f88', 'opacity=".6"'),
  },
  3: {
    box: [-22, 184, 70, 74],
    outline: ellipsePath(13, 221, 33, 35),
    colour: '#ee8f96',
    marks: oval(2, 220, 6, 11, LINE) + oval(24, 220, 6, 11, LINE),
  },
  4: {
    box: [130, 62, 94, 256],
    outline: 'M100 40H222L214 340H100z',
    isBody: true,
    colour: '#f3989d',
    marks: streaks('M176 200q14 40 4 84M202 150q8 60-2 120'),
  },
  5: {
    box: [216, 38, 124, 142],
    outline: 'M222 20H338L332 178L218 166z',
    isBody: true,
    marks: streaks('M244 100q28-22 60 2M240 130q40-22 78 6M262 76q24-12 50 0'),
  },
  6: {
    box: [212, 164, 122, 178],
    outline: 'M218 166L332 178L328 360H210z',
    isBody: true,
    colour: '#ee8f96',
    marks: streaks('M246 214q22 24 60 2M240 270q34 28 70 0'),
  },
  7: { box: [226, 318, 80, 74], outline: 'M230 326Q266 346 304 332L298 386H238z', colour: '#f3989d' },
  8: { box: [236, 384, 66, 66], outline: 'M238 388H298L300 446H238z', marks: hoof(268) },
  9: {
    box: [334, 38, 176, 70],
    outline: 'M338 20H506L508 100L334 106z',
    isBody: true,
    colour: '#f3989d',
    marks: line('M330 52Q420 40 510 54', FAT, 16) + streaks('M366 84l16-14M412 82l14-14M458 82l14-14', 7),
  },
  10: { box: [332, 98, 178, 56], outline: 'M334 106L508 100L510 148L332 152z', isBody: true, colour: '#e8747f' },
  11: {
    box: [330, 146, 182, 90],
    outline: 'M332 152L510 148L512 226L330 234z',
    isBody: true,
    marks: [354, 386, 418, 450, 482]
      .map(x => line(`M${x} 164q-14 28-2 56`, '#fff8ef', 11) + line(`M${x + 3} 166q-13 27-2 52`, '#e3c4b4', 2.5))
      .join(''),
  },
  12: {
    box: [328, 224, 186, 118],
    outline: 'M330 234L512 226L514 360H328z',
    isBody: true,
    colour: '#ee8f96',
    marks: line('M320 262Q420 278 520 254M320 290Q420 306 520 282M320 318Q420 334 520 310', FAT, 10),
  },
  13: {
    box: [506, 44, 136, 136],
    outline: 'M506 20H680V176L510 160z',
    isBody: true,
    colour: '#ee8f96',
    marks: streaks('M540 106q30-18 56 10M536 134q40-16 76 10'),
  },
  14: {
    box: [508, 158, 140, 176],
    outline: 'M510 160L680 176V360H514z',
    isBody: true,
    marks: streaks('M546 208q28 26 70 2M542 262q30 24 62 0'),
  },
  15: { box: [524, 314, 86, 78], outline: 'M528 328Q570 330 606 300L590 386H534z', colour: '#f3989d' },
  16: { box: [530, 384, 64, 66], outline: 'M532 388H590L592 446H532z', marks: hoof(562) },
  17: {
    box: [628, 118, 76, 90],
    outline: 'M634 168C660 178 684 160 676 140C668 124 650 136 658 150C668 166 690 156 694 132L698 140C694 176 660 204 634 192z',
    colour: '#ee8f96',
  },
};

export const pigParts: Record<string, Stretched> = Object.fromEntries(
  Object.entries(parts).map(
    ([
      number,
      {
        box: [x, y, w, h],
        outline,
        isBody,
        colour = SKIN,
        marks = '',
      },
    ]) => {
      const within = (inner: string, edge: string) =>
        isBody ? clipped(clipped(inner, outline) + line(body, edge, 8), body) : clipped(inner, outline);
      const meat = within(
        path(outline, colour) +
          (isBody ? '' : line(outline, lighter(colour, 0.4), 7, 'transform="translate(3 4)"')) +
          marks +
          line(outline, LINE, 5),
        darker(LINE, 0.1),
      );
      // in a colour it is an empty place on the chart
      const place = (c: string) => within(path(outline, c) + line(outline, darker(c, 0.2), 5), darker(c, 0.25));
      return [
        `pig part ${number}`,
        (width, height, c) => `<g transform="scale(${width / w} ${height / h}) translate(${-x} ${-y})">${c ? place(c) : meat}</g>`,
      ];
    },
  ),
);
