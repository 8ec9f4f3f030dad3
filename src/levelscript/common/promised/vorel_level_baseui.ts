import { Button, Component, type Listener, machine, type Node, registerComponent } from '../../../engine/index.ts';
import { SKIP } from '../labels.ts';

/** Base of panels that fill the screen and find their nodes by name. */
export class vorel_level_baseui extends Component {
  /** The first node of each name, parents before their children. */
  readonly dict: Record<string, Node> = {};

  override onLoad(): void {
    const { width, height } = this.node.scene!.root;
    Object.assign(this.node, { width, height });
    this.loadAllObj(this.node);
  }

  /** Enters all below a node, except what lies in or below one with "_" in front or the mark that keeps it out. */
  loadAllObj(node: Node): void {
    for (const child of node.children) {
      if (child.name.startsWith('_') || child.name.includes(SKIP)) continue;
      this.dict[child.name] ??= child;
      this.loadAllObj(child);
    }
  }

  /** Makes a button of a named node, if it isn't one. */
  bindClick(name: string, handler: Listener, owner?: unknown): void {
    const node = this.dict[name];
    if (!node) {
      machine.failed(new Error(`没有 "${name}" in the panel "${this.node.path}"`));
      return;
    }
    const button = node.get(Button) ?? node.add(Button);
    button.zoom = 1.2;
    node.on('click', handler, owner);
  }
}
registerComponent('vorel_level_baseui', vorel_level_baseui);
