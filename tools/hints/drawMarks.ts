import { centreOf, distance, type Point, type Rect, segmentsMeet } from '../../src/engine/index.ts';
import { explained } from '../play/moves.ts';
import type { Mark } from './marks.ts';

const RED = '#e8392b';
const ORANGE = '#ffb21c';
/** Pixels of a ring's line, of an arrow's, and of the arrow's wings. */
const RING = 6;
const SHAFT = 13;
const HEAD = 42;
/** How far white reaches out below all that. */
const EDGE = 4;
/** More arrows than these can't be told apart. */
const ARROWS = 5;
/** The hand's width in pixels, and where the tip of its finger lies in it, from the upper left. */
const HAND = 84;
const TIP = { x: 0.41, y: 0.05 };

/** Where more than so many arrows to one goal cross, nobody can follow them. */
const FEW = 3;
/** Tips may lie anywhere on their goal: only this part of an arrow has to be clear of others. */
const CLEAR = 0.8;

/** Draws over `room`, in pixels, where `seen` of the scene is shown. */
export function drawMarks(
  pen: CanvasRenderingContext2D,
  marks: Mark[],
  isOrdered: boolean,
  room: Rect,
  seen: Rect,
  hand: CanvasImageSource,
): void {
  const scale = room.width / seen.width;
  // in small parts of a picture all is smaller
  const size = Math.sqrt(Math.min(room.width, room.height) / 440);
  const place = ({ x, y }: Point) => ({ x: room.x + (x - seen.x) * scale, y: room.y + (seen.y + seen.height - y) * scale });
  const ringOf = ({ ring: { x, y, width, height } }: Mark): Rect => ({
    ...place({ x, y: y + height }),
    width: width * scale,
    height: height * scale,
  });
  Object.assign(pen, { lineJoin: 'round', lineCap: 'round' });
  const count = (times: number, x: number, y: number) =>
    write(pen, `×${times}`, Math.min(room.x + room.width - 8, x + 30 * size), Math.max(room.y + 40 * size, y + 14 * size), size);
  // things that stand in one line of the play-through may come in any order
  const lines = isOrdered ? [...new Set(marks.map(({ move }) => move.line))] : [];
  const haveNumbers = lines.length > 1;
  const numberOf = (mark: Mark) => lines.indexOf(mark.move.line) + 1;
  for (const mark of marks) {
    const others = marks.filter(other => other !== mark && numberOf(other) === numberOf(mark));
    drawRing(pen, ringOf(mark), others.map(ringOf), size);
  }
  const arrows = arrowsOf(marks, numberOf);
  for (const [mark, ways] of arrows) {
    const way = mark.way.map(place);
    const { verb } = mark.move;
    if (verb === 'drag') way[0] = edgeOf(ringOf(mark), way[1], HEAD * size);
    // a stroke begins at a hand, and a downward one is seen on it
    else if (verb !== 'draw') drawHand(pen, way[0], hand, false, size);
    drawArrow(pen, way, explained[verb]!.way.length > 1, size);
    if (ways < 2 || haveNumbers) continue;
    // beside a long arrow, behind the tip of a stroke
    const [from, to] = [verb === 'drag' ? way[0] : way[1], way[1]];
    const [right, up] = Math.abs(to.x - from.x) > Math.abs(to.y - from.y) ? [0, HEAD * size] : [HEAD * size, 0];
    count(ways, (from.x + to.x) / 2 + right, (from.y + to.y) / 2 - up);
  }
  for (const mark of marks) {
    const ring = ringOf(mark);
    const { taps, stays } = explained[mark.move.verb]!;
    const times = taps * mark.move.times;
    // what is left sooner is a tap that waits for its moment
    if (!mark.way.length) drawHand(pen, centreOf(ring), hand, stays !== undefined && (mark.move.seconds ?? stays) >= 1, size);
    // the upper left corner is for the number
    if (times > 1) count(times, ring.x + ring.width, haveNumbers ? ring.y + ring.height : ring.y);
    if (!haveNumbers) continue;
    const nth = numberOf(mark);
    // a thing that is used again has its numbers on its ways
    const isUsedAgain = marks.some(({ move }) => move.what === mark.move.what && move.line !== mark.move.line);
    const [from, to] = isUsedAgain ? mark.way.map(place) : [];
    if (to && !arrows.has(mark)) continue;
    if (to) number(pen, nth, { x: (from.x + to.x) / 2, y: (from.y + to.y) / 2 }, 0.9 * size, '#fff', RED);
    else number(pen, nth, { x: ring.x + 6 * size, y: ring.y + 6 * size }, 0.9 * size, RED, '#fff');
  }
}

/** Tells what comes first, second ... */
export function number(pen: CanvasRenderingContext2D, value: number, { x, y }: Point, size: number, disc: string, ink: string): void {
  pen.fillStyle = disc;
  pen.beginPath();
  pen.arc(x, y, 17 * size, 0, 7);
  pen.fill();
  Object.assign(pen, { fillStyle: ink, font: `bold ${24 * size}px sans-serif`, textAlign: 'center', textBaseline: 'middle' });
  pen.fillText(String(value), x, y + size);
}

/** Each arrow, and for how many things it stands: where there are too many, or they are tangled, one to each goal is enough. */
function arrowsOf(marks: Mark[], numberOf: (mark: Mark) => number): Map<Mark, number> {
  const length = ({ move, way: [from, to] }: Mark) => (move.to ? distance(from, to) : 0);
  const ways = marks.filter(({ way }) => way.length).toSorted((a, b) => numberOf(a) - numberOf(b) || length(a) - length(b));
  const arrows = new Map<Mark, number>();
  for (const some of grouped(ways, ({ move }) => move.to)) {
    const clear = grouped(some, numberOf).flatMap(same => (areTangled(same) ? same.slice(0, 1) : same));
    const shown = ways.length > ARROWS || (clear.length > FEW && areTangled(clear)) ? clear.slice(0, 1) : clear;
    for (const mark of shown) arrows.set(mark, shown.length > 1 ? 1 : some.length);
  }
  return arrows;
}

const grouped = <Key>(marks: Mark[], keyOf: (mark: Mark) => Key): Mark[][] =>
  [...new Set(marks.map(keyOf))].map(key => marks.filter(mark => keyOf(mark) === key));

const areTangled = (some: Mark[]): boolean =>
  some.some(a => a.move.to && some.some(b => a !== b && (runsOver(a, b) || (some.length > FEW && cross(a, b)))));

const clearEnd = ({ way: [from, to] }: Mark): Point => ({ x: from.x + CLEAR * (to.x - from.x), y: from.y + CLEAR * (to.y - from.y) });
const cross = (a: Mark, b: Mark): boolean => segmentsMeet(a.way[0], clearEnd(a), b.way[0], clearEnd(b));

/** Whether the first one's arrow lies over the other thing, and not only over a corner of its ring. */
function runsOver(mark: Mark, { ring: { x, y, width, height } }: Mark): boolean {
  const middle = { x: x + width / 2, y: y + height / 2 };
  const isHit = (a: Point, b: Point) => segmentsMeet(mark.way[0], clearEnd(mark), a, b);
  return isHit({ x, y: middle.y }, { x: x + width, y: middle.y }) || isHit({ x: middle.x, y }, { x: middle.x, y: y + height });
}

/** Rings that overlap have one outline: each leaves out what lies within others. */
function drawRing(pen: CanvasRenderingContext2D, ring: Rect, others: Rect[], size: number): void {
  const outline = ({ x, y, width, height }: Rect, inset = 0): Path2D => {
    const path = new Path2D();
    path.roundRect(x + inset, y + inset, width - 2 * inset, height - 2 * inset, Math.min(width, height) * 0.4 - inset);
    return path;
  };
  pen.save();
  for (const other of others) {
    // their lines lie outside, as some things have the same ring
    const outside = outline(other, (RING * size) / 2 + EDGE);
    outside.rect(0, 0, pen.canvas.width, pen.canvas.height);
    pen.clip(outside, 'evenodd');
  }
  paint(pen, outline(ring), RING * size);
  pen.restore();
}

/** Where the way from its middle leaves a ring; its middle, if that way is short. */
function edgeOf(ring: Rect, to: Point, head: number): Point {
  const middle = centreOf(ring);
  const [dx, dy] = [to.x - middle.x, to.y - middle.y];
  const part = Math.min(ring.width / 2 / Math.abs(dx || 1), ring.height / 2 / Math.abs(dy || 1));
  const edge = { x: middle.x + part * dx, y: middle.y + part * dy };
  return part < 1 && distance(edge, to) > 1.5 * head ? edge : middle;
}

function drawArrow(pen: CanvasRenderingContext2D, way: Point[], isDouble: boolean, size: number): void {
  const line = [...way];
  const heads = new Path2D();
  const shaft = new Path2D();
  const addHead = (tip: Point, from: Point): Point => {
    const turn = Math.atan2(from.y - tip.y, from.x - tip.x);
    const back = (length: number, angle = 0) => ({
      x: tip.x + length * Math.cos(turn + angle),
      y: tip.y + length * Math.sin(turn + angle),
    });
    const wings = [0.5, -0.5].map(angle => back(HEAD * size, angle));
    heads.moveTo(tip.x, tip.y);
    for (const { x, y } of wings) heads.lineTo(x, y);
    heads.closePath();
    return back(Math.min(distance(tip, from), 0.7 * HEAD * size));
  };
  // the shaft ends within the head
  line[line.length - 1] = addHead(way.at(-1)!, way.at(-2)!);
  if (isDouble) line[0] = addHead(way[0], way[1]);
  for (const { x, y } of line) shaft.lineTo(x, y);
  paint(pen, shaft, SHAFT * size, heads);
}

/** In red on white, so that it is seen on everything. */
function paint(pen: CanvasRenderingContext2D, line: Path2D, width: number, heads?: Path2D): void {
  for (const [color, more] of [
    ['#fff', 2 * EDGE],
    [RED, 0],
  ] as const) {
    Object.assign(pen, { strokeStyle: color, fillStyle: color, lineWidth: width + more });
    pen.stroke(line);
    if (!heads) continue;
    pen.lineWidth = more + 3;
    pen.stroke(heads);
    pen.fill(heads);
  }
}

/** The tip of its finger touches that place; rings around it tell that it stays. */
function drawHand(pen: CanvasRenderingContext2D, { x, y }: Point, hand: CanvasImageSource, stays: boolean, size: number): void {
  for (const radius of stays ? [18, 34] : []) {
    pen.beginPath();
    pen.arc(x, y, radius * size, 0, 7);
    for (const [strokeStyle, lineWidth] of [
      ['#fff', 7 * size + 2 * EDGE],
      [ORANGE, 7 * size],
    ] as const) {
      Object.assign(pen, { strokeStyle, lineWidth });
      pen.stroke();
    }
  }
  pen.drawImage(hand, x - TIP.x * HAND * size, y - TIP.y * HAND * size, HAND * size, HAND * size * 1.09);
}

function write(pen: CanvasRenderingContext2D, text: string, x: number, y: number, size: number): void {
  Object.assign(pen, {
    font: `bold ${44 * size}px sans-serif`,
    textAlign: 'right',
    strokeStyle: '#fff',
    fillStyle: RED,
    lineWidth: 10 * size,
  });
  pen.strokeText(text, x, y);
  pen.fillText(text, x, y);
}
