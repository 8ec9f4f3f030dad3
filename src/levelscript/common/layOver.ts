import type { Node } from '../../engine/index.ts';

/** Gives a node the box of another one and puts it exactly there on the screen, into any parent. */
export function layOver(node: Node, target: Node, parent = target.parent!): void {
  const { width, height, anchorX, anchorY, position, scaleX, scaleY, angle } = target;
  Object.assign(node, { width, height, anchorX, anchorY, position, scaleX, scaleY, angle });
  target.parent!.addChild(node);
  node.moveTo(parent);
}
