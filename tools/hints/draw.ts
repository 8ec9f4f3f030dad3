/** Draws the picture of a hint page: what lies around the touched things, with a ring on each and the way that the finger goes. */
import { centreOf, distance, Graphics, Node, type Point, type Rect, type Scene, uniteRects } from '../../src/engine/index.ts';
import { below } from '../../src/levelscript/common/labels.ts';
import type { Screen } from '../../src/view/Screen.ts';
import { explained, type Move } from '../play/moves.ts';
import type { Player } from '../play/Player.ts';

/** Pixels of a picture's side. */
const SIZE = 440;
/** It is drawn this much larger first. */
const SHARPER = 1.4;
/** Units of the scene that a picture shows at least, and around its marks. */
const LEAST = 560;
const MARGIN = 40;
/** Length of an arrow that leads to no other thing. */
const SWIPE = 140;
/** Arrows in one picture, at most. */
const ARROWS = 4;
const RED = 0xe8392b;
const RING = 9;
const LEAST_RADIUS = 34;

/** Lets what just appears, or leaves, do so, for a second at most. */
export async function settle(scene: Scene, frame: () => Promise<void>): Promise<void> {
  const shade = () => [...scene.root.all()].filter(node => node.isShown).reduce((sum, node) => sum + node.opacity, 0);
  for (let still = 0, frames = 0, before = shade(); still < 3 && frames < 60; frames++) {
    await frame();
    const now = shade();
    still = now === before ? still + 1 : 0;
    before = now;
  }
}

/** `moves` are those of one line, which come next. */
export function drawHint(canvas: HTMLCanvasElement, { scene, view }: Screen, player: Player, moves: Move[]): HTMLCanvasElement {
  const { root } = scene,
    guides = [...below(root)].filter(node => node.active && /guide/i.test(node.name)),
    marks = new Node('marks');
  for (const guide of guides) guide.active = false;
  root.addChild(marks);
  const screenBox = root.box(),
    touched = mark(marks.add(Graphics), moves, name => player.find(name)),
    { x, y, side } = squareAround(touched ?? screenBox, screenBox);
  // only the square is drawn: without a graphics card each pixel takes its time
  view.resize(side, side, (SIZE * SHARPER) / side);
  Object.assign(root, { x: -x, y: -y });
  view.draw();
  const picture = copyOf(canvas, SIZE),
    beside = Math.max(0, ((side - root.width) / 2 / side) * SIZE);
  for (const left of [0, SIZE - beside]) picture.getContext('2d')!.clearRect(left, 0, beside, SIZE);
  Object.assign(root, { x: 0, y: 0 });
  dispatchEvent(new Event('resize'));
  marks.destroy();
  for (const guide of guides) guide.active = true;
  return picture;
}

export function copyOf(canvas: HTMLCanvasElement, width: number): HTMLCanvasElement {
  const height = Math.round((width * canvas.height) / canvas.width),
    copy = Object.assign(document.createElement('canvas'), { width, height }),
    pen = copy.getContext('2d')!;
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(canvas, 0, 0, width, height);
  return copy;
}

/** Rings what is touched and shows the way that the finger goes. Answers what has to be in the picture; nothing, if all has. */
function mark(marks: Graphics, moves: Move[], find: (name: string) => Node | undefined): Rect | undefined {
  const touched = moves.flatMap(move => {
    const node = move.what ? find(move.what) : undefined;
    return node?.isShown ? [{ move, ...roundOf(node) }] : [];
  });
  const arrows = touched.slice(0, ARROWS).map(({ move, place, radius }): [Point, Point] => {
    const goal = move.verb === 'drag' ? find(move.to!) : undefined,
      [way] = explained[move.verb]?.way ?? [];
    if (goal) return [place, centreOf(goal.worldBox())];
    if (way) return [place, { x: place.x + way.x * (radius + SWIPE), y: place.y + way.y * (radius + SWIPE) }];
    // towards what is tapped, from the side that has room
    const side = place.y > -300 ? -1 : 1;
    return [{ x: place.x, y: place.y + side * (radius + SWIPE) }, place];
  });
  touched.forEach(({ place, radius }, i) => {
    const near = touched.filter((_, other) => other !== i).map(other => distance(place, other.place) / 2 - RING),
      free = Math.max(LEAST_RADIUS, Math.min(radius, ...near));
    marks.circle(place, free, { stroke: { color: 0xffffff, width: RING + 7 } });
    marks.circle(place, free, { stroke: { color: RED, width: RING } });
    const arrow = arrows[i];
    if (arrow) drawArrow(marks, ...arrow, arrow[0] === place ? free + 12 : 0, arrow[1] === place ? free + 12 : 0);
  });
  if (!touched.length) return undefined;
  const seen = [...arrows.flat().map(tip => ({ place: tip, radius: 0 })), ...touched];
  return seen
    .map(({ place: { x, y }, radius }) => ({ x: x - radius, y: y - radius, width: 2 * radius, height: 2 * radius }))
    .reduce(uniteRects);
}

function roundOf(node: Node): { place: Point; radius: number } {
  const box = node.worldBox();
  return { place: centreOf(box), radius: Math.min(110, Math.max(LEAST_RADIUS, Math.max(box.width, box.height) * 0.55)) };
}

/** `before` and `behind` are left free at its ends. */
function drawArrow(marks: Graphics, from: Point, to: Point, before: number, behind: number): void {
  const whole = distance(from, to) || 1,
    along = { x: (to.x - from.x) / whole, y: (to.y - from.y) / whole },
    at = (way: number, aside: number) => ({ x: from.x + along.x * way - along.y * aside, y: from.y + along.y * way + along.x * aside }),
    length = whole - behind,
    neck = length - 46;
  const outline = (more: number) => [
    at(before - more, -8 - more),
    at(neck, -11 - more),
    at(neck - more, -34 - 1.6 * more),
    at(length + 1.6 * more, 0),
    at(neck - more, 34 + 1.6 * more),
    at(neck, 11 + more),
    at(before - more, 8 + more),
  ];
  marks.polygon(outline(6), { fill: 0xffffff });
  marks.polygon(outline(0), { fill: RED });
}

/** Its middle and side, as far as the screen has room for it. */
function squareAround(area: Rect, screen: Rect): Point & { side: number } {
  const side = Math.min(screen.height, Math.max(LEAST, Math.max(area.width, area.height) + 2 * MARGIN)),
    within = (middle: number, from: number, length: number) =>
      length <= side ? from + length / 2 : Math.min(from + length - side / 2, Math.max(from + side / 2, middle));
  return {
    x: within(area.x + area.width / 2, screen.x, screen.width),
    y: within(area.y + area.height / 2, screen.y, screen.height),
    side,
  };
}
