import { registerComponent, ScreenFit } from '../../engine/index.ts';

/**
 * Keeps its node's box within its parent's, as near to the middle of the screen as that allows, and makes it smaller where it
 * doesn't fit.
 */
export class Fit extends ScreenFit {
  protected override fit(): void {
    const { node } = this;
    const parent = node.parent!;
    const room = parent.box();
    const { x, y, width, height } = node.box();
    const scale = Math.min(1, room.width / width, room.height / height);
    node.scale = scale;
    node.x = within(room.x - x * scale, room.x + room.width - (x + width) * scale, -parent.x);
    node.y = within(room.y - y * scale, room.y + room.height - (y + height) * scale, -parent.y);
  }
}
const within = (least: number, most: number, wish: number) => Math.max(least, Math.min(most, wish));
registerComponent('Fit', Fit);
