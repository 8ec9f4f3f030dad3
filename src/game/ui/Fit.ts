import { registerComponent, ScreenFit } from '../../engine/index.ts';

/** Puts its node's box into the middle of its parent's, and makes it smaller where it doesn't fit. */
export class Fit extends ScreenFit {
  protected override fit(): void {
    const { node } = this,
      room = node.parent!.box(),
      { x, y, width, height } = node.box(),
      scale = Math.min(1, room.width / width, room.height / height);
    node.scale = scale;
    node.x = room.x + room.width / 2 - (x + width / 2) * scale;
    node.y = room.y + room.height / 2 - (y + height / 2) * scale;
  }
}
registerComponent('Fit', Fit);
