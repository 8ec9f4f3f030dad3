import { registerComponent } from '../Component.ts';
import { Drawing } from './Drawing.ts';

/** Draws shapes, tinted in the node's colour. */
export class Graphics extends Drawing {
  static override readonly properties: readonly string[] = ['shapes'];
}
registerComponent('Graphics', Graphics);
