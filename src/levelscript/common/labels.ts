import type { Node } from '../../engine/index.ts';

/** A name that contains it is no label. */
export const SKIP = '$';

/** All nodes below one: what lies in a child comes before the child, earlier siblings before later ones. */
export function below(node: Node, found: Node[] = []): Node[] {
  for (const child of node.children) {
    below(child, found);
    found.push(child);
  }
  return found;
}

/** Enters all below a node under their labels, which become their names. Of several with one label the first stays. */
export function indexLabels(root: Node, dict: Record<string, Node>): void {
  for (const node of below(root)) {
    if (node.name.includes(SKIP)) continue;
    node.name = node.name.split('=')[1] ?? node.name;
    dict[node.name] ??= node;
  }
}
