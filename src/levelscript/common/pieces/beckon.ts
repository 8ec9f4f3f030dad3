import { ease, type Node, ScrollView, stopTweens, tween } from '../../../engine/index.ts';

/** Seconds that the player has to find out what is due, before it beckons. */
export const PAUSE = 6;

/** Grows and shrinks until it is hidden, so that the player sees what is due. */
export function beckon(node: Node): void {
  void tween(node).to(0.4, { scale: 1.15 }, ease.sineInOut).to(0.4, { scale: 1 }, ease.sineInOut).forever().start();
}

const GOLD = 0xffc21c;
const PLAIN = 0xffffff;

/** In the content of a scrolled list, the frame of the due thing beckons, and no other. The list brings it into view, or stands. */
export function beckonInList(list: Node, due: Node | null): void {
  for (const item of list.children) {
    const frame = item.child('frame')!;
    stopTweens(frame);
    frame.scale = 1;
    frame.color = item === due ? GOLD : PLAIN;
    if (item === due) beckon(frame);
  }
  const scroll = list.parent!.parent!.need(ScrollView);
  scroll.scrollTo(due ? scroll.offsetOf(due) : scroll.offset);
}
