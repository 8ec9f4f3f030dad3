import { Change } from '../Appearance.ts';
import { Component } from '../Component.ts';
import { distance, type Point, pointInPolygon, type Rect, rectHolds } from '../geometry.ts';

/** How a shape is painted: colours as 0xRRGGBB, opacity 0 to 1. What is left out isn't painted. */
export interface Paint {
  fill?: number;
  stroke?: { color: number; width: number };
  opacity?: number;
}

/** Points are in the node's own space. */
export type Shape = Paint &
  (
    | ({ kind: 'rect'; radius: number } & Rect)
    | ({ kind: 'circle'; radius: number } & Point)
    | { kind: 'polygon'; points: readonly Point[] }
    | { kind: 'line'; points: readonly Point[] }
  );

const white: Paint = { fill: 0xffffff };

/** Shapes as data, the first one lowest. Every change makes a new list, which tells the view to draw it anew. */
export abstract class Drawing extends Component {
  private list: readonly Shape[] = [];

  get shapes(): readonly Shape[] {
    return this.list;
  }
  set shapes(shapes: readonly Shape[]) {
    this.list = shapes;
    this.node.changed(Change.Look);
  }

  /** `radius` rounds the corners. */
  rect(rect: Rect, paint = white, radius = 0): void {
    this.add({ ...paint, ...rect, kind: 'rect', radius });
  }
  circle(centre: Point, radius: number, paint = white): void {
    this.add({ ...paint, ...centre, kind: 'circle', radius });
  }
  polygon(points: readonly Point[], paint = white): void {
    this.add({ ...paint, kind: 'polygon', points });
  }
  line(points: readonly Point[], paint: Paint): void {
    this.add({ ...paint, kind: 'line', points });
  }
  clear(): void {
    if (this.list.length) this.shapes = [];
  }

  /** Whether a point in the node's own space lies in one of the shapes. */
  covers(point: Point): boolean {
    return this.list.some(shape => {
      if (shape.kind === 'rect') return rectHolds(shape, point);
      if (shape.kind === 'circle') return distance(shape, point) <= shape.radius;
      return shape.kind === 'polygon' && pointInPolygon(point, shape.points);
    });
  }

  private add(shape: Shape): void {
    this.shapes = [...this.list, shape];
  }
}
