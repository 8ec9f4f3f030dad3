import { Graphics, Label, Node, type Point, type Size, uniteRects } from '../../../engine/index.ts';
import { gestures } from './gestures.ts';
import type { Gesture } from './Plan.ts';

/** What the kit draws over a scene for the player. It is no thing of the scene. */
export class Sign extends Node {}

const ORANGE = 0xffb21c;
const BROWN = 0xb07a10;
const WHITE = 0xffffff;
const FRAME = 0xf0b765;
const FRAME_SHADE = 0xa88047;
const INK = 0x5c3510;
const POST = 0x9a6338;
const POST_LIGHT = 0xb98050;
const POST_SHADE = 0x6f4423;
// pale food can be seen on it as well as brown
const PAPER = 0x93bfd4;

/** Degrees, anticlockwise from the right; nothing for strokes that may go both ways. */
function turnOf(gesture: Gesture): number | undefined {
  const [{ x, y }, other] = gestures[gesture].way;
  return other ? undefined : (Math.atan2(y, x) * 180) / Math.PI;
}

const ARROW = [-58, 18, 0, 18, 0, 46, 58, 0, 0, -46, 0, -18, -58, -18];
const BOTH_WAYS = [-58, 0, -20, 42, -20, 16, 20, 16, 20, 42, 58, 0, 20, -42, 20, -16, -20, -16, -20, -42];

/** A thick arrow in the way of a stroke, or from a thing to its target. */
export function arrow(gesture: Gesture): Sign {
  const sign = Object.assign(new Sign(), { width: 116, height: 100 });
  const way = turnOf(gesture);
  const points = turned(way === undefined ? BOTH_WAYS : ARROW, way);
  const drawing = sign.add(Graphics);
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

/** Stands where two scenes meet while they pass: without it roofs and tables look cut off there. */
export function post(): Sign {
  const sign = new Sign();
  const drawing = sign.add(Graphics);
  const beam = (x: number, width: number, fill: number) => drawing.rect({ x, y: -850, width, height: 1700 }, { fill });
  beam(-26, 52, POST_SHADE);
  beam(-20, 40, POST);
  beam(-14, 8, POST_LIGHT);
  return sign;
}

/** How many of a thing there are. */
export const amount = (count: number): Sign => word(`×${count}`, 56);

export function word(text: string, width = 40 * text.length): Sign {
  const sign = Object.assign(new Sign(), { width, height: 50, color: INK });
  Object.assign(sign.add(Label), { text, size: 40 });
  return sign;
}

/** Words over a scene. */
export function bubble(text: string): Sign {
  const sign = new Sign();
  const said = word(text);
  const { width, height } = Object.assign(sign, { width: said.width + 56, height: 84 });
  sign.add(Graphics).rect({ x: -width / 2, y: -height / 2, width, height }, { fill: WHITE, stroke: { color: FRAME_SHADE, width: 6 } }, 30);
  sign.addChild(said);
  return sign;
}

/** More than there is room for. */
export function more(): Sign {
  const sign = Object.assign(new Sign(), { width: 56, height: 50 });
  const drawing = sign.add(Graphics);
  for (const x of [-20, 0, 20]) drawing.circle({ x, y: 0 }, 7, { fill: INK });
  return sign;
}

/** From the middle of the hand's picture to the tip of its finger. */
export const TIP: Point = { x: -10, y: 56 };

/** A hand with what tells its gesture from a mere tap: the way that it goes, or the disc that it keeps pressed. */
export function acting(gesture: Gesture, hand: Sign): Sign {
  const { way, stays } = gestures[gesture];
  const [first] = way;
  const sign = new Sign();
  const mark = stays ? pressed() : way.length > 2 ? wave() : first && arrow(gesture);
  if (mark) {
    // the hand lies below its finger, and more to the right
    const beside = first?.x > 0 ? 105 : -60;
    const aside = way.length === 1 ? { x: first.y ? -65 : beside, y: first.y ? -50 : -4 } : { x: 0, y: 0 };
    Object.assign(mark, { x: TIP.x + aside.x, y: TIP.y + aside.y });
    sign.addChild(mark);
  }
  sign.addChild(hand);
  const { x, y, width, height } = sign.children.map(child => child.worldBox()).reduce(uniteRects);
  for (const child of sign.children) child.position = { x: child.x - x - width / 2, y: child.y - y - height / 2 };
  return Object.assign(sign, { width, height });
}

/** Under a finger that stays. */
export function pressed(): Sign {
  const sign = Object.assign(new Sign(), { width: 90, height: 90 });
  const drawing = sign.add(Graphics);
  drawing.circle({ x: 0, y: 0 }, 26, { fill: ORANGE });
  drawing.circle({ x: 0, y: 0 }, 40, { stroke: { color: ORANGE, width: 10 } });
  return sign;
}

/** To and fro, again and again. */
function wave(): Sign {
  const sign = Object.assign(new Sign(), { width: 130, height: 90 });
  const points = [-55, -28, 55, -12, -55, 6, 55, 22, -55, 40];
  sign.add(Graphics).line(turned(points), { stroke: { color: ORANGE, width: 15 } });
  return sign;
}

/** Chevrons on a box that is to be stroked. */
export function chevrons(gesture: Gesture): Sign {
  const sign = new Sign();
  const way = turnOf(gesture);
  const drawing = sign.add(Graphics);
  const places = way === undefined ? [-62, -34, 34, 62] : [-26, 2, 30];
  for (const [i, x] of places.entries()) {
    const back = x < 0 && way === undefined ? 17 : -17;
    const line = turned([x + back, 30, x, 0, x + back, -30], way);
    const opacity = way === undefined ? 1 : 0.4 + 0.3 * i;
    drawing.line(line, { stroke: { color: WHITE, width: 22 }, opacity });
    drawing.line(line, { stroke: { color: ORANGE, width: 13 }, opacity });
  }
  return sign;
}

/** The calm strip on which the next moves are shown. */
export function strip(sign: Sign, { width, height }: Size): void {
  const drawing = sign.get(Graphics) ?? sign.add(Graphics);
  const [x, y] = [-width / 2, -height / 2];
  drawing.clear();
  drawing.rect({ x, y, width, height: height - 6 }, { fill: FRAME_SHADE }, 26);
  drawing.rect({ x, y: y + 6, width, height: height - 6 }, { fill: FRAME }, 26);
  drawing.rect({ x: x + 10, y: y + 18, width: width - 20, height: height - 28 }, { fill: PAPER }, 18);
}

/** Points from a list of x and y. */
function turned(numbers: number[], degrees = 0): Point[] {
  const turn = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  return Array.from({ length: numbers.length / 2 }, (_, i) => {
    const [x, y] = numbers.slice(2 * i);
    return { x: x * cos - y * sin, y: x * sin + y * cos };
  });
}
