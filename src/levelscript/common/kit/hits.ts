import {
  cornersOf,
  distance,
  type Node,
  type Point,
  Polygon,
  pointInPolygon,
  polygonsMeet,
  type Rect,
  rectHolds,
  rectsMeet,
} from '../../../engine/index.ts';
import { frameOf } from './looks.ts';

/** What counts of a carried thing: its child `box`, if it has one. */
export const solid = (item: Node): Node => item.child('box') ?? item;

/** A node without a size is as large as what is seen of it. */
const areaOf = (node: Node): Rect => (node.width ? node.worldBox() : frameOf(node));

/** Whether a dropped thing lies on a target. A target with an outline of its own must be shown; a plain one may be hidden. */
export function checkIsIntersection(item: Node, target: Node): boolean {
  const outline = target.get(Polygon);
  const box = solid(item).worldBox();
  if (outline) return target.isShown && polygonsMeet(cornersOf(box), outline.worldPoints());
  return rectsMeet(box, areaOf(target));
}

export function checkPointInColliderOrNode(node: Node, point: Point): boolean {
  const outline = node.get(Polygon);
  return outline ? pointInPolygon(point, outline.worldPoints()) : rectHolds(areaOf(node), point);
}

export const nodesApart = (a: Node, b: Node): number => distance(a.worldPosition, b.worldPosition);
