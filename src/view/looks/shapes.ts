/*
 * Draws a list of shapes from scratch, in order, so later ones cover earlier ones. Each outline is
 * laid first, then filled and stroked with the shape's opacity.
 */
import type { Graphics } from 'pixi.js';
import type { Shape } from '../../engine/index.ts';

/** Draws shapes, given in a space where y runs up, into one where it runs down. */
export function drawShapes(graphics: Graphics, shapes: readonly Shape[]): void {
  graphics.clear();
  for (const shape of shapes) {
    const { fill, stroke, opacity: alpha = 1 } = shape;
    outline(graphics, shape);
    // Black is 0, so only `undefined` means no fill.
    if (fill !== undefined) graphics.fill({ color: fill, alpha });
    if (stroke) graphics.stroke({ ...stroke, alpha, cap: 'round', join: 'round' });
  }
}

function outline(graphics: Graphics, shape: Shape): void {
  if (shape.kind === 'circle') graphics.circle(shape.x, -shape.y, shape.radius);
  else if (shape.kind === 'rect') {
    const { x, y, width, height, radius } = shape;
    if (radius) graphics.roundRect(x, -y - height, width, height, radius);
    else graphics.rect(x, -y - height, width, height);
  } else {
    // Only a polygon is closed; other point lists stay open lines.
    graphics.poly(
      shape.points.map(({ x, y }) => ({ x, y: -y })),
      shape.kind === 'polygon',
    );
  }
}
