import type { Point, Sprite } from '../../engine/index.ts';

/**
 * The filled part of a picture as a polygon in a box from (0, 0), lower left, to (1, 1). All of it can be seen from its first
 * corner.
 */
export function filledPart({ fillType, fillStart, fillRange }: Pick<Sprite, 'fillType' | 'fillStart' | 'fillRange'>): Point[] {
  const end = fillStart + fillRange;
  const low = Math.min(fillStart, end);
  const high = Math.max(fillStart, end);
  if (fillType === 'radial') return pie(low, Math.min(high, low + 1));
  const from = Math.max(0, low);
  const to = Math.min(1, high);
  const corners = [
    { x: from, y: 0 },
    { x: to, y: 0 },
    { x: to, y: 1 },
    { x: from, y: 1 },
  ];
  return fillType === 'horizontal' ? corners : corners.map(({ x, y }) => ({ x: y, y: x }));
}

/** From one turn to another, 0 to the right, anticlockwise: the middle, then the way along the box's edge. */
function pie(from: number, to: number): Point[] {
  const turns = [from];
  for (let corner = Math.ceil(from * 4 + 0.5) - 0.5; corner < to * 4; corner++) if (corner > from * 4) turns.push(corner / 4);
  turns.push(to);
  return [{ x: 0.5, y: 0.5 }, ...turns.map(edgeAt)];
}

function edgeAt(turn: number): Point {
  const x = Math.cos(turn * 2 * Math.PI);
  const y = Math.sin(turn * 2 * Math.PI);
  const reach = 2 * Math.max(Math.abs(x), Math.abs(y));
  return { x: 0.5 + x / reach, y: 0.5 + y / reach };
}
