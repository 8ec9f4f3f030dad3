/** Puts what was seen before the moves of a page into one picture, so that all that matters gets as large as it can. */
import { centreOf, type Rect, type Size } from '../../src/engine/index.ts';
import { drawMarks, number } from './drawMarks.ts';
import type { Mark } from './marks.ts';

/** Pixels of a picture, and between its parts. */
export const WHOLE: Size = { width: 440, height: 550 };
const GAP = 8;
export const HALF: Size = { width: (WHOLE.width - GAP) / 2, height: WHOLE.height };
/** Units of the scene that a picture is wide at least, and one of several parts. */
const LEAST = 560;
const LEAST_PART = 360;
/** Parts in each row, by the number of parts. */
const LAYOUTS = [[[1]], [[2], [1, 1]], [[3], [1, 1, 1], [1, 2], [2, 1]], [[2, 2], [4]]];
export const MOST_PARTS = LAYOUTS.length;

export interface Shot {
  picture: HTMLCanvasElement;
  /** Of the scene: all that is in the picture, and what has to be seen of it. */
  frame: Rect;
  area: Rect;
  marks: Mark[];
  /** Its moves come one after the other. */
  isOrdered: boolean;
}

export function arrange(shots: Shot[], hand: CanvasImageSource): HTMLCanvasElement {
  const picture = Object.assign(document.createElement('canvas'), { ...WHOLE });
  const pen = picture.getContext('2d')!;
  const layouts = LAYOUTS[shots.length - 1].map(cellsOf);
  const smallest = (cells: Rect[]) => Math.min(...cells.map((cell, i) => scaleFor(shots[i].area, cell)));
  const cells = layouts.reduce((best, layout) => (smallest(layout) > smallest(best) ? layout : best));
  pen.imageSmoothingQuality = 'high';
  for (const [i, { picture: shot, frame, area, marks, isOrdered }] of shots.entries()) {
    const cell = cells[i];
    const scale = scaleFor(area, cell);
    const seen = windowAround(area, { width: cell.width / scale, height: cell.height / scale }, frame);
    const sharp = shot.width / frame.width;
    const [width, height] = [seen.width * scale, seen.height * scale];
    const [x, y] = [cell.x + (cell.width - width) / 2, cell.y + (cell.height - height) / 2];
    const top = frame.y + frame.height - seen.y - seen.height;
    pen.save();
    pen.beginPath();
    pen.roundRect(x, y, width, height, 12);
    pen.clip();
    pen.drawImage(shot, (seen.x - frame.x) * sharp, top * sharp, seen.width * sharp, seen.height * sharp, x, y, width, height);
    drawMarks(pen, marks, isOrdered, { x, y, width, height }, seen, hand);
    if (shots.length > 1) number(pen, i + 1, { x: x + 20, y: y + 20 }, 1, '#fff', '#7a4a12');
    pen.restore();
  }
  return picture;
}

/** Cells in pixels, row by row. */
const cellsOf = (rows: number[]): Rect[] =>
  rows.flatMap((columns, row) => {
    const width = (WHOLE.width + GAP) / columns;
    const height = (WHOLE.height + GAP) / rows.length;
    return Array.from({ length: columns }, (_, column) => ({
      x: column * width,
      y: row * height,
      width: width - GAP,
      height: height - GAP,
    }));
  });

/** Pixels a unit. */
export const scaleFor = (area: Rect, { width, height }: Size) =>
  Math.min(
    width / area.width,
    height / area.height,
    width * height < WHOLE.width * WHOLE.height ? Math.min(width, height) / LEAST_PART : width / LEAST,
  );

/** A part of `whole` with that size, or what there is of it, around the middle of an area. */
export function windowAround(area: Rect, size: Size, whole: Rect): Rect {
  const middle = centreOf(area);
  const [width, height] = [Math.min(size.width, whole.width), Math.min(size.height, whole.height)];
  const place = (at: number, from: number, room: number) => Math.min(from + room, Math.max(from, at));
  return {
    x: place(middle.x - width / 2, whole.x, whole.width - width),
    y: place(middle.y - height / 2, whole.y, whole.height - height),
    width,
    height,
  };
}
