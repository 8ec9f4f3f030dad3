import { ease, type Node, stopTweens, tween } from '../../../engine/index.ts';

/** What lies where it doesn't belong comes to no rest, so that nobody takes it for right. */
export function sway(node: Node): void {
  void tween(node)
    .to(0.3, { angle: 7 }, ease.sineInOut)
    .to(0.6, { angle: -7 }, ease.sineInOut)
    .to(0.3, { angle: 0 }, ease.sineInOut)
    .delay(0.4)
    .forever()
    .start();
}

export function settle(node: Node): void {
  stopTweens(node);
  node.angle = 0;
}
