import { ease, type Node, tween } from '../../../engine/index.ts';

/** Grows and shrinks until it is hidden, so that the player sees what is due. */
export function beckon(node: Node): void {
  void tween(node).to(0.4, { scale: 1.15 }, ease.sineInOut).to(0.4, { scale: 1 }, ease.sineInOut).forever().start();
}
