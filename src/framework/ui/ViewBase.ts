import { Button, Component, ease, type Node, type Touch, tween } from '../../engine/index.ts';

type Handler = (touch: Touch) => void;

/** Hooks of a component that a node's name could hit. */
const reserved = ['start', 'update', 'lateUpdate'];

/**
 * A component that shows a prefab and answers its buttons. On load every node below it becomes a field: "BtnClose" is `btnClose`.
 * Children come before their parents, the first of a name wins, and a field that has a value stays.
 */
export abstract class ViewBase extends Component {
  declare content?: Node;
  declare mask?: Node;
  /** Touches don't reach the handlers, as while the view leaves. */
  protected locked = false;

  /** Whether a touch would be in vain now. */
  get isBusy(): boolean {
    return this.locked;
  }

  override onLoad(): void {
    this.bindNodes(this.node);
  }

  /** For a button: when it is clicked. For any other node: when a touch ends on it. */
  bindTouchEndEvents(node: Node, handler: Handler): void {
    this.bind(node, node.get(Button) ? 'click' : 'touchend', handler);
  }
  bindTouchStartEvents(node: Node, handler: Handler): void {
    this.bind(node, 'touchstart', handler);
  }
  bindTouchMoveEvents(node: Node, handler: Handler): void {
    this.bind(node, 'touchmove', handler);
  }

  async showContentAnim(): Promise<void> {
    const { content, mask } = this;
    if (mask) {
      const { opacity } = mask;
      mask.opacity = 0;
      void tween(mask).to(0.2, { opacity }).start();
    }
    if (!content) return;
    const { scaleX, scaleY } = content;
    Object.assign(content, { scaleX: scaleX * 0.7, scaleY: scaleY * 0.7, opacity: 0 });
    await tween(content).to(0.25, { scaleX, scaleY, opacity: 255 }, ease.backOut).start();
  }

  async hideContentAnim(): Promise<void> {
    this.locked = true;
    const { content, mask } = this;
    if (mask) void tween(mask).to(0.2, { opacity: 0 }).start();
    if (content)
      await tween(content)
        .to(0.2, { scaleX: content.scaleX * 0.8, scaleY: content.scaleY * 0.8, opacity: 0 })
        .start();
  }

  private bind(node: Node, event: string, handler: Handler): void {
    const guard = (touch: Touch) => {
      if (!this.locked) handler.call(this, touch);
    };
    node.on(event, guard, this);
  }

  private bindNodes(parent: Node): void {
    const fields = this as unknown as Record<string, unknown>;
    for (const child of parent.children) {
      this.bindNodes(child);
      const field = child.name.charAt(0).toLowerCase() + child.name.slice(1);
      if (!reserved.includes(field)) fields[field] ??= child;
    }
  }
}
