/*
 * Draws a skeleton's current pose with a pool of sprites, the sprite at each index showing the
 * slot at that index. The pool grows when a pose has more slots and doesn't shrink; sprites
 * without a slot or a usable picture are hidden.
 */
import { Container, Matrix, Sprite } from 'pixi.js';
import type { Skeleton } from '../../engine/index.ts';
import { pictureOf } from '../pictures.ts';
import type { Look } from './Look.ts';

/**
 * Shared by all sprites, as `setFromMatrix` takes the values over at once.
 */
const matrix = new Matrix();

/** One sprite a slot; hidden ones are kept for later. */
export class SkeletonLook implements Look {
  readonly view = new Container();

  constructor(private readonly skeleton: Skeleton) {}

  refresh(): void {
    const { view } = this;
    const slots = this.skeleton.pose?.slots ?? [];
    view.tint = this.skeleton.node.color;
    while (view.children.length < slots.length) view.addChild(new Sprite({ anchor: 0.5 }));
    view.children.forEach((child, i) => {
      const sprite = child as Sprite;
      const slot = slots[i];
      const frame = slot?.attachment?.frame;
      sprite.visible = frame?.texture.isValid === true && frame.texture.image !== null;
      if (!sprite.visible) return;
      const { a, b, c, d, x, y, alpha, color } = slot;
      const { width, height } = slot.attachment!;
      const picture = pictureOf(frame!);
      sprite.texture = picture;
      const wide = width / picture.width;
      const high = height / picture.height;
      // Turning y round negates b, c and y, while d keeps its sign. A picture 100 wide for an
      // attachment 50 wide has its first axis halved.
      sprite.setFromMatrix(matrix.set(a * wide, -b * wide, -c * high, d * high, x, -y));
      sprite.tint = color;
      sprite.alpha = alpha;
    });
  }

  destroy(): void {
    this.view.destroy({ children: true });
  }
}
