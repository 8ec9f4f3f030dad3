/*
 * Cuts a node's container to the form of its mask. The stencil is a sprite for an image mask and
 * drawn graphics for the other kinds, chosen once when the look is made. Each refresh brings the
 * stencil up to date, then hangs it on the container if it isn't there yet.
 */
import { type Container, Graphics, Sprite } from 'pixi.js';
import type { Mask } from '../../engine/index.ts';
import { pictureOf } from '../pictures.ts';
import type { Look } from './Look.ts';
import { drawShapes } from './shapes.ts';

/** Its view is the stencil, which isn't seen itself. Shapes are cut out while drawing; pictures cost a pass of their own. */
export class MaskLook implements Look {
  readonly view: Graphics | Sprite;

  constructor(
    private readonly mask: Mask,
    private readonly masked: Container,
  ) {
    this.view = mask.shape === 'image' ? new Sprite() : new Graphics();
  }

  refresh(): void {
    const { mask, view, masked } = this;
    const { node, frame, inverted: inverse } = mask;
    if (view instanceof Graphics) drawStencil(view, mask);
    else if (frame?.texture.image) {
      view.texture = pictureOf(frame);
      view.anchor.set(node.anchorX, 1 - node.anchorY);
      view.setSize(node.width, node.height);
    } else {
      // Without a picture the container is shown uncut, and a later refresh hangs the stencil
      // again.
      masked.mask = null;
      view.visible = false;
      return;
    }
    view.visible = true;
    if (masked.mask !== view) masked.setMask({ mask: view, inverse, channel: 'alpha' });
  }

  destroy(): void {
    this.masked.mask = null;
    this.view.destroy();
  }
}

function drawStencil(view: Graphics, { node, shape, shapes }: Mask): void {
  if (shape === 'drawn') {
    drawShapes(view, shapes);
    return;
  }
  const { x, y, width, height } = node.box();
  view.clear();
  // The box's y is its lower edge, y running up: with y 10 and height 30 the stencil reaches from
  // -40 to -10.
  if (shape === 'ellipse') view.ellipse(x + width / 2, -y - height / 2, width / 2, height / 2);
  else view.rect(x, -y - height, width, height);
  view.fill(0xffffff);
}
