import {
  boxOf,
  centreOf,
  Graphics,
  Label,
  type Node,
  Polygon,
  type Rect,
  rectHolds,
  type Size,
  Skeleton,
  Sprite,
  uniteRects,
} from '../../../engine/index.ts';
import { fadesTo, isFlying } from './Homes.ts';
import { Sign } from './signs.ts';

/** Larger pictures are no things, but what they lie on. */
const BACKGROUND = 640;
export const isThing = ({ width, height }: Size): boolean => Math.max(width, height) < BACKGROUND;

/** The pictures that can be seen in a node, the lowest first; itself it may be hidden. */
export function picturesIn(node: Node): Node[] {
  if (node instanceof Sign || (fadesTo.get(node) ?? node.opacity) === 0) return [];
  const below = node.children.filter(child => child.active).flatMap(picturesIn);
  return isPicture(node) ? [node, ...below] : below;
}

function isPicture({ components, width, height }: Node): boolean {
  return (
    components.some(
      one =>
        (one instanceof Sprite && (one.mode !== 'filled' || one.fillRange !== 0)) ||
        one instanceof Skeleton ||
        one instanceof Label ||
        one instanceof Graphics,
    ) &&
    width > 0 &&
    height > 0
  );
}

/** The pictures that lie at a place, such as a pot with all that is in it; where there are none, the smallest one around it. */
export function picturesAt(scene: Node, place: Rect): Node[] {
  const all = picturesIn(scene)
    .filter(picture => !isFlying(picture))
    .map(picture => ({ picture, box: picture.worldBox() }));
  const inside = all.filter(({ box }) => shared(box, place) > 0.6 * box.width * box.height);
  const behind = all
    .filter(({ box }) => isThing(box) && rectHolds(box, centreOf(place)))
    .sort((a, b) => a.box.width * a.box.height - b.box.width * b.box.height);
  return (inside.length ? inside : behind.slice(0, 1)).map(({ picture }) => picture);
}

function shared(a: Rect, b: Rect): number {
  const way = (from: 'x' | 'y', size: 'width' | 'height') =>
    Math.max(0, Math.min(a[from] + a[size], b[from] + b[size]) - Math.max(a[from], b[from]));
  return way('x', 'width') * way('y', 'height');
}

/** Whether two things show the same pictures. */
export const lookAlike = (a: Node[], b: Node[]): boolean =>
  a.length === b.length && a.every((picture, i) => contentOf(picture) === contentOf(b[i]));

const contentOf = (picture: Node): unknown =>
  picture.get(Sprite)?.frame?.region ?? picture.get(Sprite)?.frame?.texture ?? picture.get(Skeleton)?.data ?? picture;

/** Where a thing or a place lies on the screen, by its outline, its pictures or its box. */
export function frameOf(node: Node): Rect {
  const outline = node.get(Polygon);
  const pictures = picturesIn(node);
  if (outline) return boxOf(outline.worldPoints());
  if (!pictures.length) return node.worldBox();
  return node.width ? uniteRects(node.worldBox(), around(pictures)) : around(pictures);
}

const around = (pictures: Node[]): Rect => pictures.map(picture => picture.worldBox()).reduce(uniteRects);

/** A copy of pictures as they look now, shrunk into a size if one is given. Its own box is theirs. */
export function copyOf(pictures: Node[], size?: Size): Sign {
  const copy = new Sign();
  const box = pictures.length ? around(pictures) : { x: 0, y: 0, width: 0, height: 0 };
  const scale = size ? Math.min(size.width / box.width, size.height / box.height) : 1;
  const { x, y } = centreOf(box);
  // from now on its space is that of the screen, around the middle of the pictures
  copy.position = { x, y };
  for (const picture of pictures) {
    const one = picture.clone();
    for (const child of [...one.children]) child.destroy();
    picture.parent?.addChild(one);
    one.moveTo(copy);
    Object.assign(one, { name: '', active: true, opacity: fadesTo.get(picture) ?? picture.opacity });
    // it is a picture of what moves, and stands still; a hidden tool is at rest, as its motion may begin off its place
    const skeleton = one.get(Skeleton);
    const clip = picture.isShown && picture.get(Skeleton)?.playing;
    if (skeleton) skeleton.timeScale = 0;
    if (clip) skeleton?.play(clip);
    else skeleton?.clear();
  }
  return Object.assign(copy, { x: 0, y: 0, scale, width: box.width, height: box.height });
}
