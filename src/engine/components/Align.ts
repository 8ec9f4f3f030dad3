import { registerComponent } from '../Component.ts';
import { ScreenFit } from './ScreenFit.ts';

/**
 * Keeps its node at these distances from the edges of the screen, inside of notches and bars; with both sides given it is
 * stretched between them. Its parent has to rest in the middle of the screen at full size; it may be on its way there.
 */
export class Align extends ScreenFit {
  static override readonly properties: readonly string[] = ['left', 'right', 'top', 'bottom'];

  left: number | null = null;
  right: number | null = null;
  top: number | null = null;
  bottom: number | null = null;

  protected override fit(): void {
    const { node } = this;
    const { root, safe } = node.scene!;
    const screen = root.box();
    const scaleX = Math.abs(node.scaleX);
    const scaleY = Math.abs(node.scaleY);
    const left = this.left !== null ? screen.x + safe.left + this.left : null;
    const right = this.right !== null ? screen.x + screen.width - safe.right - this.right : null;
    const bottom = this.bottom !== null ? screen.y + safe.bottom + this.bottom : null;
    const top = this.top !== null ? screen.y + screen.height - safe.top - this.top : null;
    if (left !== null && right !== null) node.width = (right - left) / scaleX;
    if (bottom !== null && top !== null) node.height = (top - bottom) / scaleY;
    if (left !== null) node.x = left + node.anchorX * node.width * scaleX;
    else if (right !== null) node.x = right - (1 - node.anchorX) * node.width * scaleX;
    if (bottom !== null) node.y = bottom + node.anchorY * node.height * scaleY;
    else if (top !== null) node.y = top - (1 - node.anchorY) * node.height * scaleY;
  }
}
registerComponent('Align', Align);
