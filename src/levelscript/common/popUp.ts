import { ease, type Node, tween } from '../../engine/index.ts';

/** Shows something that the player shouldn't miss. */
export function popUp(node: Node): void {
  node.active = true;
  node.scale = 0.6;
  void tween(node).to(0.3, { scale: 1 }, ease.backOut).start();
}
