/** What a hint picture shows of each move: a ring around the thing that is touched, and what the finger does there. */
import { centreOf, distance, type Node, type Point, type Rect, rectHolds, uniteRects } from '../../src/engine/index.ts';
import { frameOf, picturesAt, picturesIn } from '../../src/levelscript/common/kit/looks.ts';
import { explained, type Move } from '../play/moves.ts';

/** In units of the scene. */
export interface Mark {
  move: Move;
  ring: Rect;
  /** Where the finger goes, if it does. */
  way: Point[];
  /** What has to be seen. */
  area: Rect;
}

const RED = '#e8392b',
  ORANGE = '#ffb21c';
/** Pixels of a ring's line, of an arrow's, and of the arrow's wings. */
const RING = 6,
  SHAFT = 13,
  HEAD = 42;
/** How far white reaches out below all that. */
const EDGE = 4;
/** Units between a thing and its ring. */
const APART = 8;
/** What covers less of a thing's box is a part of it. */
const LEAST = 0.3;
/** What is larger is a place and no thing: the ring tells where to touch it. */
const LARGEST = 520,
  TOUCH = 160;
/** Units of a stroke, and around the tip of an arrow. */
const STROKE = 220,
  ROOM = 34;
/** More arrows to one place than these can't be told apart. */
const ARROWS = 4;
/** The hand's width in pixels, and where the tip of its finger lies in it, from the upper left. */
const HAND = 84,
  TIP = { x: 0.41, y: 0.05 };

/** `find` answers the node of a name. */
export function marksOf(moves: Move[], find: (name: string) => Node | undefined, scene: Node): Mark[] {
  return moves.flatMap(move => {
    const thing = move.what ? find(move.what) : undefined;
    if (!thing) return [];
    const ring = ringAround(thing, scene),
      goal = move.to ? find(move.to) : undefined,
      way = wayOf(move, ring, goal, scene.box()),
      seen = [
        ring,
        ...way.map(({ x, y }) => grown({ x, y, width: 0, height: 0 }, ROOM)),
        ...(goal && move.verb === 'drag' ? [wholeOf(goal, scene)] : []),
      ];
    return [{ move, ring, way, area: seen.reduce(uniteRects) }];
  });
}

/** Boxes are often larger than what they stand for, and some things leave their picture elsewhere. */
function ringAround(thing: Node, scene: Node): Rect {
  const box = thing.worldBox(),
    pictures = picturesIn(thing),
    seen = pictures.length ? around(pictures) : wholeOf(thing, scene),
    isIt = rectHolds(seen, centreOf(box)) && seen.width * seen.height > LEAST * box.width * box.height,
    frame = isIt ? seen : box;
  return Math.max(frame.width, frame.height) <= LARGEST ? grown(frame, APART) : grown({ ...centreOf(box), width: 0, height: 0 }, TOUCH / 2);
}

/** A box without a picture lies over the thing that it stands for, or in it, as in a pot. */
function wholeOf(node: Node, scene: Node): Rect {
  return picturesIn(node).length ? frameOf(node) : around([node, ...picturesAt(scene, node.worldBox())]);
}

function wayOf({ verb, to }: Move, ring: Rect, goal: Node | undefined, screen: Rect): Point[] {
  const start = centreOf(ring);
  if (verb === 'draw') return goal ? [start, ...goal.children.map(point => centreOf(point.worldBox()))] : [];
  if (to) return goal ? [start, centreOf(goal.worldBox())] : [];
  const way = explained[verb]?.way ?? [];
  if (!way.length) return [];
  if (way.length > 1) return [-1, 1].map(side => ({ x: start.x + (side * STROKE) / 2, y: start.y }));
  const [{ x, y }] = way,
    within = (at: number, from: number, length: number) => Math.min(from + length - ROOM, Math.max(from + ROOM, at)),
    reach = (x ? ring.width : ring.height) / 2 + STROKE / 2,
    tip = { x: within(start.x + reach * x, screen.x, screen.width), y: within(start.y + reach * y, screen.y, screen.height) };
  return [{ x: tip.x - STROKE * x, y: tip.y - STROKE * y }, tip];
}

/** Draws over `room`, in pixels, where `seen` of the scene is shown. */
export function drawMarks(pen: CanvasRenderingContext2D, marks: Mark[], room: Rect, seen: Rect, hand: CanvasImageSource): void {
  const scale = room.width / seen.width,
    // in small parts of a picture all is smaller
    size = Math.sqrt(Math.min(room.width, room.height) / 440),
    place = ({ x, y }: Point) => ({ x: room.x + (x - seen.x) * scale, y: room.y + (seen.y + seen.height - y) * scale }),
    ringOf = ({ ring: { x, y, width, height } }: Mark): Rect => ({
      ...place({ x, y: y + height }),
      width: width * scale,
      height: height * scale,
    });
  const paint = (line: Path2D, width: number, heads?: Path2D) => {
    for (const [color, more] of [
      ['#fff', 2 * EDGE],
      [RED, 0],
    ] as const) {
      Object.assign(pen, { strokeStyle: color, fillStyle: color, lineWidth: (width + more) * size });
      pen.stroke(line);
      if (!heads) continue;
      pen.lineWidth = (more + 3) * size;
      pen.stroke(heads);
      pen.fill(heads);
    }
  };
  Object.assign(pen, { lineJoin: 'round', lineCap: 'round', font: `bold ${44 * size}px sans-serif`, textAlign: 'right' });
  const rings = new Path2D();
  for (const { x, y, width, height } of marks.map(ringOf)) rings.roundRect(x, y, width, height, Math.min(width, height) * 0.4);
  paint(rings, RING);
  for (const mark of arrowsOf(marks)) {
    const way = mark.way.map(place),
      isRub = (explained[mark.move.verb]?.way.length ?? 0) > 1;
    if (mark.move.to && mark.move.verb === 'drag') way[0] = edgeOf(ringOf(mark), way[1], HEAD * size);
    const [shaft, heads] = arrowAlong(way, isRub, HEAD * size);
    paint(shaft, SHAFT, heads);
  }
  for (const mark of marks) {
    const { x, y, width, height } = ringOf(mark),
      { taps, stays } = explained[mark.move.verb]!,
      times = taps * mark.move.times,
      tip = { x: x + width / 2, y: y + height / 2 };
    if (!mark.way.length) {
      // what is left sooner is a tap that waits for its moment
      if (stays && (mark.move.seconds ?? stays) >= 1) drawRings(pen, tip, size);
      pen.drawImage(hand, tip.x - TIP.x * HAND * size, tip.y - TIP.y * HAND * size, HAND * size, HAND * size * 1.09);
    }
    if (times > 1) {
      const at = [
        `×${times}`,
        Math.min(room.x + room.width - 8, x + width + 30 * size),
        Math.max(room.y + 40 * size, y + 14 * size),
      ] as const;
      Object.assign(pen, { strokeStyle: '#fff', fillStyle: RED, lineWidth: 10 * size });
      pen.strokeText(...at);
      pen.fillText(...at);
    }
  }
}

/** Many things that go to one place share an arrow. */
function arrowsOf(marks: Mark[]): Mark[] {
  const ways = marks.filter(({ way }) => way.length),
    length = ({ way: [from, to] }: Mark) => distance(from, to);
  if (ways.length <= ARROWS || new Set(ways.map(({ move }) => move.to)).size > 1) return ways;
  return [ways.reduce((best, mark) => (length(mark) < length(best) ? mark : best))];
}

/** Where the way from its middle leaves a ring; its middle, if that way is short. */
function edgeOf(ring: Rect, to: Point, head: number): Point {
  const middle = centreOf(ring),
    [dx, dy] = [to.x - middle.x, to.y - middle.y],
    part = Math.min(ring.width / 2 / Math.abs(dx || 1), ring.height / 2 / Math.abs(dy || 1)),
    edge = { x: middle.x + part * dx, y: middle.y + part * dy };
  return part < 1 && distance(edge, to) > 1.5 * head ? edge : middle;
}

/** Its shaft, and its heads, which are filled. */
function arrowAlong(way: Point[], isDouble: boolean, head: number): [Path2D, Path2D] {
  const shaft = new Path2D(),
    heads = new Path2D(),
    tips = [way.at(-1)!, ...(isDouble ? [way[0]] : [])];
  for (const [i, tip] of tips.entries()) {
    const from = i ? way[1] : way.at(-2)!,
      turn = Math.atan2(from.y - tip.y, from.x - tip.x),
      back = (angle: number) => [tip.x + head * Math.cos(turn + angle), tip.y + head * Math.sin(turn + angle)] as const;
    heads.moveTo(tip.x, tip.y);
    heads.lineTo(...back(0.5));
    heads.lineTo(...back(-0.5));
    heads.closePath();
  }
  const inside = (tip: Point, from: Point): Point => {
    const part = Math.min(1, (0.7 * head) / (distance(tip, from) || 1));
    return { x: tip.x + part * (from.x - tip.x), y: tip.y + part * (from.y - tip.y) };
  };
  const line = [isDouble ? inside(way[0], way[1]) : way[0], ...way.slice(1, -1), inside(way.at(-1)!, way.at(-2)!)];
  for (const { x, y } of line) shaft.lineTo(x, y);
  return [shaft, heads];
}

/** Around the tip of a finger that stays. */
function drawRings(pen: CanvasRenderingContext2D, { x, y }: Point, size: number): void {
  for (const radius of [18, 34]) {
    pen.beginPath();
    pen.arc(x, y, radius * size, 0, 7);
    Object.assign(pen, { strokeStyle: ORANGE, lineWidth: 7 * size });
    pen.stroke();
  }
}

const grown = ({ x, y, width, height }: Rect, by: number): Rect => ({
  x: x - by,
  y: y - by,
  width: width + 2 * by,
  height: height + 2 * by,
});
const around = (nodes: Node[]): Rect => nodes.map(node => node.worldBox()).reduce(uniteRects);
