import { Component } from '../Component.ts';
import type { Node } from '../Node.ts';

/** Brings its node into line with the screen: when it is shown, and whenever the screen changes its size. */
export abstract class ScreenFit extends Component {
  private root: Node | null = null;

  protected abstract fit(): void;

  override onEnable(): void {
    this.root = this.node.scene!.root;
    this.root.on('resize', () => this.fit(), this);
    this.fit();
  }

  override onDisable(): void {
    this.root?.offOwner(this);
  }
}
