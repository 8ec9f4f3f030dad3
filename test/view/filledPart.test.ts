import { expect, test } from 'vitest';
import { type Point, pointInPolygon } from '../../src/engine/index.ts';
import { filledPart } from '../../src/view/looks/filledPart.ts';

const areaOf = (corners: Point[]) =>
  corners.reduce((sum, { x, y }, i) => {
    const next = corners[(i + 1) % corners.length];
    return sum + (x * next.y - next.x * y) / 2;
  }, 0);

test.each([
  ['horizontal', 0, 0.3, 0.3, { x: 0.1, y: 0.5 }],
  ['horizontal', 1, -0.3, 0.3, { x: 0.9, y: 0.5 }],
  ['vertical', 0.5, 0.9, 0.5, { x: 0.5, y: 0.9 }],
  ['radial', 0, 0.25, 0.25, { x: 0.9, y: 0.9 }],
  ['radial', 0.25, -0.25, 0.25, { x: 0.9, y: 0.9 }],
  ['radial', 0.25, -0.75, 0.75, { x: 0.1, y: 0.1 }],
  ['radial', 0.6, 1, 1, { x: 0.2, y: 0.9 }],
  ['radial', 0, 0, 0, null],
] as const)('%s from %d by %d fills %d of the box', (fillType, fillStart, fillRange, area, inside) => {
  const part = filledPart({ fillType, fillStart, fillRange });
  expect(Math.abs(areaOf(part))).toBeCloseTo(area);
  if (inside) expect(pointInPolygon(inside, part)).toBe(true);
});
