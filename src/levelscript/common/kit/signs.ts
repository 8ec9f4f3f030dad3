import { Graphics, Label, Node, type Point, type Size } from '../../../engine/index.ts';
import { gestures } from './gestures.ts';
import type { Gesture } from './Plan.ts';

/** What the kit draws over a scene for the player. It is no thing of the scene. */
export class Sign extends Node {}

const ORANGE = 0xffb21c,
  BROWN = 0xb07a10,
  WHITE = 0xffffff,
  FRAME = 0xf0b765,
  FRAME_SHADE = 0xa88047,
  PAPER = 0xfef0dd;

/** Degrees, anticlockwise from the right; nothing for strokes that may go both ways. */
function turnOf(gesture: Gesture): number | undefined {
  const [{ x, y }, other] = gestures[gesture].way;
  return other ? undefined : (Math.atan2(y, x) * 180) / Math.PI;
}

const ARROW = [-58, 18, 0, 18, 0, 46, 58, 0, 0, -46, 0, -18, -58, -18];
const BOTH_WAYS = [-58, 0, -20, 42, -20, 16, 20, 16, 20, 42, 58, 0, 20, -42, 20, -16, -20, -16, -20, -42];

/** A thick arrow in the way of a stroke, or from a thing to its target. */
export function arrow(gesture: Gesture): Sign {
  const sign = Object.assign(new Sign(), { width: 116, height: 100 }),
    way = turnOf(gesture),
    points = turned(way === undefined ? BOTH_WAYS : ARROW, way),
    drawing = sign.add(Graphics);
  drawing.polygon(
    points.map(({ x, y }) => ({ x, y: y - 6 })),
    { fill: BROWN },
  );
  drawing.polygon(points, { fill: ORANGE });
  return sign;
}

/** An empty place where something is laid down. */
export function emptyPlace(): Sign {
  const sign = Object.assign(new Sign(), { width: 120, height: 84 });
  sign.add(Graphics).rect({ x: -56, y: -38, width: 112, height: 76 }, { stroke: { color: BROWN, width: 6 }, opacity: 0.5 }, 22);
  return sign;
}

/** Parts two moves that lie side by side. */
export function divider(height: number): Sign {
  const sign = Object.assign(new Sign(), { width: 6, height });
  sign.add(Graphics).rect({ x: -3, y: -height / 2, width: 6, height }, { fill: FRAME }, 3);
  return sign;
}

/** How many of a thing there are. */
export function amount(count: number): Sign {
  const sign = Object.assign(new Sign(), { width: 56, height: 50, color: BROWN });
  Object.assign(sign.add(Label), { text: `×${count}`, size: 40 });
  return sign;
}

/** Around the tip of a finger that presses. */
export function rings(): Sign {
  const sign = new Sign(),
    drawing = sign.add(Graphics);
  for (const radius of [22, 40]) drawing.circle({ x: -10, y: 50 }, radius, { stroke: { color: ORANGE, width: 8 } });
  return sign;
}

/** Chevrons on a box that is to be stroked. */
export function chevrons(gesture: Gesture): Sign {
  const sign = new Sign(),
    way = turnOf(gesture),
    drawing = sign.add(Graphics),
    places = way === undefined ? [-62, -34, 34, 62] : [-26, 2, 30];
  for (const [i, x] of places.entries()) {
    const back = x < 0 && way === undefined ? 17 : -17,
      line = turned([x + back, 30, x, 0, x + back, -30], way),
      opacity = way === undefined ? 1 : 0.4 + 0.3 * i;
    drawing.line(line, { stroke: { color: WHITE, width: 22 }, opacity });
    drawing.line(line, { stroke: { color: ORANGE, width: 13 }, opacity });
  }
  return sign;
}

/** The calm strip on which the next moves are shown. */
export function strip(sign: Sign, { width, height }: Size): void {
  const drawing = sign.get(Graphics) ?? sign.add(Graphics),
    [x, y] = [-width / 2, -height / 2];
  drawing.clear();
  drawing.rect({ x, y, width, height: height - 6 }, { fill: FRAME_SHADE }, 26);
  drawing.rect({ x, y: y + 6, width, height: height - 6 }, { fill: FRAME }, 26);
  drawing.rect({ x: x + 10, y: y + 18, width: width - 20, height: height - 28 }, { fill: PAPER }, 18);
}

/** Points from a list of x and y. */
function turned(numbers: number[], degrees = 0): Point[] {
  const turn = (degrees * Math.PI) / 180,
    [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  return Array.from({ length: numbers.length / 2 }, (_, i) => {
    const [x, y] = numbers.slice(2 * i);
    return { x: x * cos - y * sin, y: x * sin + y * cos };
  });
}
