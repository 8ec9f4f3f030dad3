import type { Insets, Rect, Size } from '../../engine/index.ts';
import type { Triangles } from './mesh.ts';

const STEPS = [0, 1, 2, 3];

/** Stretches a picture to a box in nine parts, so that its borders keep their size. In a box too small for them they shrink evenly. */
export function slices(box: Rect, picture: Size, [left, right, top, bottom]: Insets): Triangles {
  const across = Math.min(1, box.width / (left + right));
  const down = Math.min(1, box.height / (top + bottom));
  const xs = [0, left * across, box.width - right * across, box.width];
  const ys = [0, top * down, box.height - bottom * down, box.height];
  const us = [0, left / picture.width, 1 - right / picture.width, 1];
  const vs = [0, top / picture.height, 1 - bottom / picture.height, 1];
  return {
    positions: STEPS.flatMap(row => STEPS.flatMap(column => [box.x + xs[column], ys[row] - box.y - box.height])),
    uvs: STEPS.flatMap(row => STEPS.flatMap(column => [us[column], vs[row]])),
    indices: [0, 1, 2, 4, 5, 6, 8, 9, 10].flatMap(corner => [0, 1, 4, 4, 1, 5].map(step => corner + step)),
  };
}
