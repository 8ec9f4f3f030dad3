export interface Point {
  x: number;
  y: number;
}
export interface Size {
  width: number;
  height: number;
}
/** `x`, `y` is the lower left corner. */
export interface Rect extends Point, Size {}

/** Maps (px, py) to (a * px + c * py + x, b * px + d * py + y). */
export interface Matrix extends Point {
  a: number;
  b: number;
  c: number;
  d: number;
}

/** The place that `inner` has when `outer` is applied on top of it. */
export function multiply(outer: Matrix, inner: Matrix): Matrix {
  return {
    a: outer.a * inner.a + outer.c * inner.b,
    b: outer.b * inner.a + outer.d * inner.b,
    c: outer.a * inner.c + outer.c * inner.d,
    d: outer.b * inner.c + outer.d * inner.d,
    x: outer.a * inner.x + outer.c * inner.y + outer.x,
    y: outer.b * inner.x + outer.d * inner.y + outer.y,
  };
}

export const apply = (m: Matrix, p: Point): Point => ({ x: m.a * p.x + m.c * p.y + m.x, y: m.b * p.x + m.d * p.y + m.y });

/** Whether it leaves nothing of a space, as a scale of 0 does. */
export const isFlat = ({ a, b, c, d }: Matrix): boolean => Math.abs(a * d - b * c) < 1e-12;

/** Leads back; from a flat space everything to the origin. */
export function inverse(matrix: Matrix): Matrix {
  const { a, b, c, d, x, y } = matrix;
  const part = isFlat(matrix) ? 0 : 1 / (a * d - b * c);
  return { a: d * part, b: -b * part, c: -c * part, d: a * part, x: (c * y - d * x) * part, y: (b * x - a * y) * part };
}

export function boxOf(points: Point[]): Rect {
  const xs = points.map(p => p.x);
  const ys = points.map(p => p.y);
  const x = Math.min(...xs);
  const y = Math.min(...ys);
  return { x, y, width: Math.max(...xs) - x, height: Math.max(...ys) - y };
}

export const cornersOf = (r: Rect): Point[] => [
  { x: r.x, y: r.y },
  { x: r.x + r.width, y: r.y },
  { x: r.x + r.width, y: r.y + r.height },
  { x: r.x, y: r.y + r.height },
];

export const centreOf = (r: Rect): Point => ({ x: r.x + r.width / 2, y: r.y + r.height / 2 });

export const uniteRects = (a: Rect, b: Rect): Rect => boxOf([...cornersOf(a), ...cornersOf(b)]);

export const rectsMeet = (a: Rect, b: Rect): boolean =>
  a.x <= b.x + b.width && b.x <= a.x + a.width && a.y <= b.y + b.height && b.y <= a.y + a.height;

export const rectHolds = (r: Rect, p: Point): boolean => p.x >= r.x && p.x <= r.x + r.width && p.y >= r.y && p.y <= r.y + r.height;

export const distance = (a: Point, b: Point): number => Math.hypot(b.x - a.x, b.y - a.y);

/** From a point to the nearest one of a straight line between two others. */
export function distanceToLine(point: Point, from: Point, to: Point): number {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const along = ((point.x - from.x) * dx + (point.y - from.y) * dy) / (dx * dx + dy * dy || 1);
  const part = Math.min(1, Math.max(0, along));
  return distance(point, { x: from.x + part * dx, y: from.y + part * dy });
}

export function pointInPolygon(p: Point, polygon: readonly Point[]): boolean {
  let inside = false;
  for (let i = 0, j = polygon.length - 1; i < polygon.length; j = i++) {
    const a = polygon[i];
    const b = polygon[j];
    if (a.y > p.y !== b.y > p.y && p.x < ((b.x - a.x) * (p.y - a.y)) / (b.y - a.y) + a.x) inside = !inside;
  }
  return inside;
}

const side = (a: Point, b: Point, p: Point) => Math.sign((b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x));
const between = (a: Point, b: Point, p: Point) =>
  Math.min(a.x, b.x) <= p.x && p.x <= Math.max(a.x, b.x) && Math.min(a.y, b.y) <= p.y && p.y <= Math.max(a.y, b.y);

/** Touching counts. */
export function segmentsMeet(a: Point, b: Point, c: Point, d: Point): boolean {
  const s1 = side(a, b, c);
  const s2 = side(a, b, d);
  const s3 = side(c, d, a);
  const s4 = side(c, d, b);
  if (s1 !== s2 && s3 !== s4) return true;
  return (
    (s1 === 0 && between(a, b, c)) || (s2 === 0 && between(a, b, d)) || (s3 === 0 && between(c, d, a)) || (s4 === 0 && between(c, d, b))
  );
}

function segmentMeetsPolygon(a: Point, b: Point, polygon: readonly Point[]): boolean {
  return pointInPolygon(a, polygon) || polygon.some((p, i) => segmentsMeet(a, b, p, polygon[(i + 1) % polygon.length]));
}

/** True when they cross, touch, or one lies in the other. */
export function polygonsMeet(a: readonly Point[], b: readonly Point[]): boolean {
  if (!a.length || !b.length) return false;
  return a.some((p, i) => segmentMeetsPolygon(p, a[(i + 1) % a.length], b)) || pointInPolygon(b[0], a);
}
