import type { Node, Touch } from '../../../engine/index.ts';
import { checkIsIntersection, checkPointInColliderOrNode, nodesApart } from './hits.ts';
import type { KitLevel } from './KitLevel.ts';
import { eachName } from './names.ts';
import type { Gesture, Move, Name, Touched } from './Plan.ts';
import { isGesture } from './TouchFollower.ts';

export const gestureOf = (move: Move): Gesture => move.do ?? (move.on ? 'drop' : 'tap');

/** Whether what a finger did with a box is that move. `swipe` is the way that a swipe must be longer than. */
export function fits(level: KitLevel, move: Move, touched: Touched, touch: Touch, swipe: number): boolean {
  const gesture = gestureOf(move);
  if (!isGesture(gesture, touched, swipe)) return false;
  if (gesture === 'drop' && !eachName(move.on).some(on => lies(level, touched.box, on, move.within, touch))) return false;
  return move.when?.(level, touched) ?? true;
}

function lies(level: KitLevel, box: Node, on: Name, within: number | undefined, touch: Touch): boolean {
  const target = level.nodeOf(on.replace(/\/\*$/, ''));
  if (within === 0) return checkPointInColliderOrNode(target, touch);
  return within ? nodesApart(box, target) <= within : checkIsIntersection(box, target);
}

/** A thing looks different in the hand: its children `sp` and `show` are seen then and `hide` isn't, and `rest` is away. */
export function setLifted(level: KitLevel, thing: Node, move: Move | undefined, lifted: boolean): void {
  for (const name of ['sp', 'show']) if (thing.child(name)) thing.child(name)!.active = lifted;
  if (thing.child('hide')) thing.child('hide')!.active = !lifted;
  for (const name of eachName(move?.rest)) level.nodeOf(name).active = !lifted;
}
