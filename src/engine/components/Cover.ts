import { registerComponent } from '../Component.ts';
import { ScreenFit } from './ScreenFit.ts';

/** Enlarges its node, which rests in the middle of the screen, as far as it takes to fill the screen. */
export class Cover extends ScreenFit {
  protected override fit(): void {
    const { node } = this;
    const { width, height } = node.scene!.root;
    node.scale = Math.max(1, width / node.width, height / node.height);
  }
}
registerComponent('Cover', Cover);
