import { centreOf, distance, type Node, type Touch } from '../../../engine/index.ts';
import { checkIsIntersection, checkPointInColliderOrNode, nodesApart, solid } from './hits.ts';
import type { KitLevel } from './KitLevel.ts';
import { eachName, holderOf } from './names.ts';
import type { At, Gesture, Name, Names, PlanMove, PlanScene, Touched } from './Plan.ts';
import type { Row } from './Steps.ts';
import { isGesture } from './TouchFollower.ts';

export const gestureOf = (move: PlanMove): Gesture => move.do ?? (move.on ? 'drop' : move.rub ? 'rub' : 'tap');

/** Whether the finger stays where it comes down. */
export const isPress = (gesture: Gesture): boolean => ['tap', 'touch', 'double', 'hold'].includes(gesture);

export const isTap = (move: PlanMove): boolean => ['tap', 'touch'].includes(gestureOf(move));

/** Whether a finger on its way has made a stroke that this move wants; the others are complete at its end. */
export function isStroke(move: PlanMove, touched: Touched, swipe: number): boolean {
  const gesture = gestureOf(move);
  return !['drop', 'tap', 'double', 'hold'].includes(gesture) && isGesture(gesture === 'touch' ? 'any' : gesture, touched, swipe);
}

/** Whether the player has something to do in a scene: moves, or a game of its own. Others only show something. */
export const isPlayed = (scene: PlanScene): boolean => scene.moves !== undefined || (scene.enter?.some(beat => beat.run) ?? false);

/** Whether what a finger did with a box is that move, wherever its turn is. `swipe` is the way that a swipe must be longer than. */
export function fits(level: KitLevel, { move, taken }: Row, touched: Touched, touch: Touch, swipe: number): boolean {
  const gesture = gestureOf(move);
  if (!isGesture(gesture, touched, swipe) || (move.takes && !heldBy(level, move, touched.box))) return false;
  return gesture !== 'drop' || targetOf(level, move, touched.box, touch, taken) !== undefined;
}

/** What a tool has taken. */
export const heldBy = (level: KitLevel, move: PlanMove, tool: Node): Name | undefined =>
  eachName(move.takes).find(name => [...tool.all()].includes(level.nodeOf(name)));

/** Nodes in which something can lie. Of a holder's slots the free ones count, those without a child. */
export const placesOf = (level: KitLevel, names: Names | undefined, at?: At): Node[] =>
  eachName(names).flatMap(name => {
    const holder = holderOf(name),
      node = level.nodeOf(holder, at);
    return holder === name ? node : node.children.filter(slot => !slot.children.length);
  });

/** Of a move's targets on which the box lies, the one whose middle is nearest to its own. */
export function targetOf(level: KitLevel, move: PlanMove, box: Node, touch: Touch, taken: Node[] = []): Node | undefined {
  const middle = centreOf(solid(box).worldBox()),
    apart = (target: Node) => distance(centreOf(target.worldBox()), middle);
  return placesOf(level, move.on)
    .filter(target => !taken.includes(target) && lies(box, target, move.within, touch))
    .sort((a, b) => apart(a) - apart(b))[0];
}

function lies(box: Node, target: Node, within: PlanMove['within'], touch: Touch): boolean {
  if (within === 'middle') return checkPointInColliderOrNode(target, centreOf(solid(box).worldBox()));
  if (within === 0) return checkPointInColliderOrNode(target, touch);
  return within ? nodesApart(box, target) <= within : checkIsIntersection(box, target);
}

/**
 * What a thing was dropped on: its own target, or anything else of the scene; the thing itself when it was only tapped. Nothing when it
 * was moved a little or put aside.
 */
export function hitBy(level: KitLevel, name: Name, touched: Touched, touch: Touch): Node | undefined {
  const { box, dx, dy } = touched;
  if (isGesture('tap', touched, level.swipe)) return box;
  if (Math.hypot(dx, dy) < AIMED) return undefined;
  const things = level.rowsNow().flatMap(({ move, boxes }) => [...placesOf(level, move.on), ...boxes.map(other => level.nodeOf(other))]),
    middle = centreOf(solid(box).worldBox()),
    [own] = level.rowsNow(name).flatMap(({ move }) => targetOf(level, move, box, touch) ?? []);
  return own ?? things.find(thing => thing !== box && thing.isShown && checkPointInColliderOrNode(thing, middle));
}

/** From this way on a drop is meant. */
const AIMED = 60;
/** From this way on a box looks carried. */
export const LIFTED = 5;

/** A thing looks different in the hand: its children `sp` and `show` are seen then and `hide` isn't, and `rest` is away. */
export function setLifted(level: KitLevel, thing: Node, move: PlanMove | undefined, lifted: boolean): void {
  const at = { box: thing.name, nth: 0 };
  for (const name of ['sp', 'show']) if (thing.child(name)) thing.child(name)!.active = lifted;
  if (thing.child('hide')) thing.child('hide')!.active = !lifted;
  for (const name of eachName(move?.rest)) level.nodeOf(name, at).active = !lifted;
}
