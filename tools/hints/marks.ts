/** What a hint picture shows of each move: a ring around the thing that is touched, and what the finger does there. */
import { boxOf, centreOf, Mask, type Node, type Point, Polygon, type Rect, rectHolds, uniteRects } from '../../src/engine/index.ts';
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

/** Units between a thing and its ring. */
const APART = 8;
/** What covers less of a thing's box is a part of it. */
const LEAST = 0.3;
/** What is larger is a place and no thing: the ring tells where to touch it. */
const LARGEST = 520;
const TOUCH = 160;
/** Units of a stroke, and around the tip of an arrow. */
const STROKE = 220;
const ROOM = 34;

const isPlace = ({ width, height }: Rect) => Math.max(width, height) > LARGEST;

/** `find` answers the node of a name. */
export function marksOf(moves: Move[], find: (name: string) => Node | undefined, scene: Node): Mark[] {
  return moves.flatMap(move => {
    const thing = move.what ? find(move.what) : undefined;
    if (!thing) return [];
    const ring = ringAround(thing, scene, move.verb === 'drag');
    const goal = move.to ? find(move.to) : undefined;
    const way = wayOf(move, ring, goal, scene.box());
    const seen = [
      ring,
      // what a stroke on a place works on may lie anywhere in it
      ...(isPlace(thing.worldBox()) && !move.to ? [thing.worldBox()] : []),
      // and what tells the moment for a tap, anywhere in the scene
      ...(move.verb === 'tap' && /^rightMark/.test(move.until ?? '') ? [scene.box()] : []),
      ...way.map(({ x, y }) => grown({ x, y, width: 0, height: 0 }, ROOM)),
      ...(goal && move.verb === 'drag' ? [wholeOf(goal, scene)] : []),
    ];
    return [{ move, ring, way, area: seen.reduce(uniteRects) }];
  });
}

/** Boxes are often larger than what they stand for, some things leave their picture elsewhere, and others are cut out of one. */
function ringAround(thing: Node, scene: Node, isCarried: boolean): Rect {
  const outline = thing.get(Mask) && thing.get(Polygon);
  if (outline) return grown(boxOf(outline.worldPoints()), APART);
  const box = thing.worldBox();
  // what is cut out of a picture is as large as its mask
  const pictures = picturesIn(thing).map(one => (one !== thing && one.parent?.get(Mask) ? one.parent : one));
  const seen = pictures.length ? around(pictures) : wholeOf(thing, scene);
  const isIt = rectHolds(seen, centreOf(box)) && seen.width * seen.height > LEAST * box.width * box.height;
  // a turned picture is smaller than the box around it
  const isTurned = pictures.some(({ angle }) => angle % 90);
  const frame = isIt && !isTurned ? seen : box;
  return isCarried || !isPlace(frame) ? grown(frame, APART) : grown({ ...centreOf(box), width: 0, height: 0 }, TOUCH / 2);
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
  const [{ x, y }] = way;
  const within = (at: number, from: number, length: number) => Math.min(from + length - ROOM, Math.max(from + ROOM, at));
  const reach = (x ? ring.width : ring.height) / 2 + STROKE / 2;
  const wish = { x: start.x + reach * x, y: start.y + reach * y };
  const tip = { x: within(wish.x, screen.x, screen.width), y: within(wish.y, screen.y, screen.height) };
  if (tip.x === wish.x || ring.width > STROKE) return [{ x: tip.x - STROKE * x, y: tip.y - STROKE * y }, tip];
  // a small thing at the screen's edge: the arrow runs below its middle, so that it stays in sight
  const below = ring.y + ROOM / 2;
  return [
    { x: start.x - (ring.width / 2 - ROOM) * x, y: below },
    { x: tip.x, y: below },
  ];
}

const grown = ({ x, y, width, height }: Rect, by: number): Rect => ({
  x: x - by,
  y: y - by,
  width: width + 2 * by,
  height: height + 2 * by,
});
const around = (nodes: Node[]): Rect => nodes.map(node => node.worldBox()).reduce(uniteRects);
