import { centreOf, distance, type Point, type Rect, segmentsMeet, uniteRects } from '../../src/engine/index.ts';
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

/** Things that lie over each other look like one: they have one ring and one arrow. */
interface Heap extends Mark {
  things: number;
}
/** In parts of a ring's width: what lies nearer to the next thing forms a heap with it. */
const NEAR = 0.82;
/** Where more than so many arrows cross, nobody can follow them. Their tips may lie anywhere on the goal: only this part counts. */
const FEW = 3;
const CLEAR = 0.8;

/** Draws over `room`, in pixels, where `seen` of the scene is shown. */
export function drawMarks(
  pen: CanvasRenderingContext2D,
  shown: Mark[],
  isOrdered: boolean,
  room: Rect,
  seen: Rect,
  hand: CanvasImageSource,
): void {
  const marks = heapsOf(shown);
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
  const rings = new Path2D();
  for (const { x, y, width, height } of marks.map(ringOf)) rings.roundRect(x, y, width, height, Math.min(width, height) * 0.4);
  paint(pen, rings, RING * size);
  const count = (times: number, x: number, y: number) =>
    write(pen, `×${times}`, Math.min(room.x + room.width - 8, x + 30 * size), Math.max(room.y + 40 * size, y + 14 * size), size);
  const arrows = arrowsOf(marks);
  // things that stand in one line of the play-through may come in any order
  const lines = isOrdered ? [...new Set(marks.map(({ move }) => move.line))] : [];
  for (const [mark, ways] of arrows) {
    const way = mark.way.map(place);
    const { verb } = mark.move;
    if (verb === 'drag') way[0] = edgeOf(ringOf(mark), way[1], HEAD * size);
    // a stroke begins at a hand, and a downward one is seen on it
    else if (verb !== 'draw') drawHand(pen, way[0], hand, false, size);
    drawArrow(pen, way, explained[verb]!.way.length > 1, size);
    // beside a long arrow, behind the tip of a stroke
    const from = verb === 'drag' ? way[0] : way[1];
    if (ways > 1 && lines.length < 2) count(ways, (from.x + way[1].x) / 2 + HEAD * size, (from.y + way[1].y) / 2);
  }
  for (const mark of marks) {
    const ring = ringOf(mark);
    const { taps, stays } = explained[mark.move.verb]!;
    const times = taps * mark.move.times;
    // what is left sooner is a tap that waits for its moment
    if (!mark.way.length) drawHand(pen, centreOf(ring), hand, stays !== undefined && (mark.move.seconds ?? stays) >= 1, size);
    if (times > 1) count(times, ring.x + ring.width, ring.y);
    if (lines.length < 2) continue;
    const nth = lines.indexOf(mark.move.line) + 1;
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

function heapsOf(marks: Mark[]): Heap[] {
  const heaps: Heap[] = [];
  for (const [i, mark] of marks.entries()) {
    const last = heaps.at(-1);
    if (last && areOneHeap(marks[i - 1], mark)) {
      last.ring = uniteRects(last.ring, mark.ring);
      last.way = [centreOf(last.ring), last.way[1]];
      last.things++;
    } else heaps.push({ ...mark, things: 1 });
  }
  return heaps;
}

const areAlike = ({ move: a }: Mark, { move: b }: Mark): boolean => a.verb === 'drag' && a.line === b.line && a.to === b.to;
const areOneHeap = (a: Mark, b: Mark): boolean =>
  areAlike(a, b) && distance(centreOf(a.ring), centreOf(b.ring)) < NEAR * Math.min(a.ring.width, b.ring.width);

/** Each arrow, and for how many things it stands: where there are too many, or they cross, the shortest one to a goal is enough. */
function arrowsOf(marks: Heap[]): Map<Heap, number> {
  const ways = marks.filter(({ way }) => way.length);
  const length = ({ way: [from, to] }: Mark) => distance(from, to);
  const arrows = new Map<Heap, number>();
  for (const goal of new Set(ways.map(({ move }) => move.to))) {
    const some = ways.filter(({ move }) => move.to === goal);
    const areMixedUp =
      some.length > FEW && some.some((mark, i) => some.slice(i + 1).some(other => areAlike(mark, other) && cross(mark, other)));
    if (ways.length > ARROWS || areMixedUp) {
      const things = some.reduce((sum, mark) => sum + mark.things, 0);
      arrows.set(some.toSorted((a, b) => length(a) - length(b))[0], things);
    } else for (const mark of some) arrows.set(mark, mark.things);
  }
  return arrows;
}

function cross({ way: [a, b] }: Mark, { way: [c, d] }: Mark): boolean {
  const before = (from: Point, to: Point) => ({ x: from.x + CLEAR * (to.x - from.x), y: from.y + CLEAR * (to.y - from.y) });
  return segmentsMeet(a, before(a, b), c, before(c, d));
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
