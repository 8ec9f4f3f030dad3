import type { Node } from './Node.ts';

/** Keeps nodes that are needed again and again, such as drops and sparks. */
export class NodePool {
  private readonly free: Node[] = [];

  /** A node that was put back, or a new one. It is switched on and has no parent. */
  take(make: () => Node): Node {
    const node = this.free.pop() ?? make();
    node.active = true;
    return node;
  }

  put(node: Node): void {
    if (!node.isValid || this.free.includes(node)) return;
    node.active = false;
    node.remove();
    this.free.push(node);
  }

  clear(): void {
    for (const node of this.free.splice(0)) node.destroy();
  }
}
