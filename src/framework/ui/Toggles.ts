import type { Node } from '../../engine/index.ts';
import type { ViewBase } from './ViewBase.ts';

/** One choice out of several nodes. Each shows its child "ON" or "OFF". */
export class Toggles {
  chosen = 0;

  constructor(
    view: ViewBase,
    private readonly options: Node[],
  ) {
    options.forEach((option, index) => {
      view.bindTouchEndEvents(option, () => this.choose(index));
    });
    this.choose(0);
  }

  choose(index: number): void {
    this.chosen = index;
    this.options.forEach((option, i) => {
      for (const child of option.children)
        if (child.name === 'ON' || child.name === 'OFF') child.active = (child.name === 'ON') === (i === index);
    });
  }
}
