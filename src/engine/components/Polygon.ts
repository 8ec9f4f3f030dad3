import { Component, registerComponent } from '../Component.ts';
import { apply, type Point } from '../geometry.ts';

/** An outline for its node that is no box, such as the area where a thing may be dropped. */
export class Polygon extends Component {
  static override readonly properties: readonly string[] = ['points'];

  /** In the node's own space. */
  points: readonly Point[] = [];

  /** On the screen, for `pointInPolygon`, `polygonsMeet` and their like. */
  worldPoints(): Point[] {
    const matrix = this.node.worldMatrix();
    return this.points.map(point => apply(matrix, point));
  }
}
registerComponent('Polygon', Polygon);
