import { centreOf, DESIGN, distance, distanceToLine, type Point, type Rect } from '../../src/engine/index.ts';

/** Units between two points that a detour may lead over. */
const STEP = 60;

/** The shortest way over which a finger meets none of these boxes: what it meets may come along. Straight on where there is none. */
export function wayPast(boxes: Rect[], from: Point, to: Point): Point[] {
  const meets = (box: Rect, a: Point, b: Point) => distanceToLine(centreOf(box), a, b) < Math.min(box.width, box.height) / 2;
  // at both ends there is no way past
  const others = boxes.filter(box => !meets(box, from, from) && !meets(box, to, to));
  const isFree = (a: Point, b: Point) => !others.some(box => meets(box, a, b));
  const length = (via: Point) => distance(from, via) + distance(via, to);
  if (isFree(from, to)) return [from, to];
  const points: Point[] = [];
  for (let x = -DESIGN.width / 2 + STEP / 2; x < DESIGN.width / 2; x += STEP)
    for (let y = -DESIGN.height / 2 + STEP / 2; y < DESIGN.height / 2; y += STEP) points.push({ x, y });
  const via = points.sort((a, b) => length(a) - length(b)).find(point => isFree(from, point) && isFree(point, to));
  return via ? [from, via, to] : [from, to];
}
