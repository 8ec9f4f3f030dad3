import { Component, registerComponent } from '../Component.ts';

/** Keeps every touch on its node's box from what lies below it. */
export class BlockInput extends Component {
  override onEnable(): void {
    for (const kind of ['touchstart', 'touchmove', 'touchend', 'touchcancel', 'wheel'] as const) {
      this.node.on(kind, touch => touch.stop(), this);
    }
  }

  override onDisable(): void {
    this.node.offOwner(this);
  }
}
registerComponent('BlockInput', BlockInput);
