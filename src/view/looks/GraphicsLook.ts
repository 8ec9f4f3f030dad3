/*
 * Draws a component's shapes, and draws them anew only when it holds another list. Lists are
 * compared by identity, so one altered in place stays as drawn; the tint is set at every refresh.
 */
import { Graphics as PixiGraphics } from 'pixi.js';
import type { Graphics, Shape } from '../../engine/index.ts';
import type { Look } from './Look.ts';
import { drawShapes } from './shapes.ts';

export class GraphicsLook implements Look {
  readonly view = new PixiGraphics();
  private drawn: readonly Shape[] = [];

  constructor(private readonly graphics: Graphics) {}

  refresh(): void {
    const { shapes, node } = this.graphics;
    this.view.tint = node.color;
    if (shapes !== this.drawn) drawShapes(this.view, shapes);
    this.drawn = shapes;
  }

  destroy(): void {
    this.view.destroy();
  }
}
