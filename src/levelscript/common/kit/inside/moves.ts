import { centreOf, distance, type Node, rectsMeet, type Touch } from '../../../../engine/index.ts';
import { gestureOf, gestures, hasStayed } from '../gestures.ts';
import { checkIsIntersection, checkPointInColliderOrNode, nodesApart, solid } from '../hits.ts';
import type { MadeMove } from '../Ledger.ts';
import { frameOf, isThing, picturesIn } from '../looks.ts';
import { eachName, holderOf } from '../names.ts';
import type { At, Name, Names, PlanLevel, PlanMove, PlanScene } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import type { Row } from '../steps.ts';
import type { Touched } from '../TouchFollower.ts';

/** Whether the player has something to do in a scene: moves, or a game of its own. Others only show something. */
export const isPlayed = (scene: PlanScene): boolean => scene.moves !== undefined || (scene.enter?.some(beat => beat.run) ?? false);

/** Whether what a finger did with a box is that move, wherever its turn is. */
export function fits(level: StepLevel, row: Row, touched: Touched, touch: Touch): boolean {
  const gesture = gestureOf(row.move);
  if (!gestures[gesture].isMade(touched, level.swipe) || (row.move.takes && !heldBy(level, row.move, touched.box))) return false;
  return gesture !== 'drop' || targetOf(level, row, touched.box, touch) !== undefined;
}

/** Whether one stroke can take several of its boxes to their place: by itself wherever each is dropped there once. */
export const isGathered = ({ move, boxes, times, step }: Row): boolean =>
  move.sweeps ??
  (step > 0 &&
    boxes.length > 1 &&
    times >= boxes.length &&
    gestureOf(move) === 'drop' &&
    eachName(move.on).length === 1 &&
    !(move.takes || move.keep || move.heap || move.carry || move.stays || move.when));

/** Whether a tool does the same to several things, and to all of them on one way. */
export const isLedOver = ({ move, boxes, times }: Row): boolean =>
  boxes.length === 1 && times > 1 && eachName(move.on).length > 1 && !move.takes;

/** What is seen and heard when a finger takes hold of a box. */
export function takeUp(level: StepLevel, move: PlanMove, box: Name): void {
  const { touchSound, pickSound } = level.plan;
  const sound = touchSound ?? (gestureOf(move) === 'drop' ? pickSound : undefined);
  if (move.pick) void level.play(move.pick, { box, nth: 0 });
  else if (sound) void level.playLevelSound(sound);
}

/** What a tool has taken, and not yet brought to its target. */
export const heldBy = (level: StepLevel, move: PlanMove, tool: Node): Name | undefined =>
  eachName(move.takes).find(name => !level.ledger.isGone(name) && [...tool.all()].includes(level.nodeOf(name)));

/** Nodes in which something can lie. Of a holder's slots the free ones count, those without a child. */
export const placesOf = (level: Pick<PlanLevel, 'nodeOf'>, names: Names | undefined, at?: At): Node[] =>
  eachName(names).flatMap(name => {
    const holder = holderOf(name);
    const node = level.nodeOf(holder, at);
    return holder === name ? node : node.children.filter(slot => !slot.children.length);
  });

/** Where a thing can still be dropped for a move: on targets that have not got their thing. */
export function freePlaces(level: StepLevel, row: Row): Node[] {
  const taken = level.ledger.taken(row);
  return placesOf(level, row.move.on).filter(place => !taken.includes(place));
}

/** Of a move's free targets on which the box lies, the one whose middle is nearest to its own. */
export function targetOf(level: StepLevel, row: Row, box: Node, touch: Touch): Node | undefined {
  return freePlaces(level, row)
    .filter(target => lies(box, target, row.move.within, touch))
    .sort((a, b) => apart(box, a) - apart(box, b))[0];
}

/** Between the middle of what counts of a box and that of a target. */
const apart = (box: Node, target: Node): number => distance(centreOf(target.worldBox()), centreOf(solid(box).worldBox()));

/** Of several moves that a box could make where it lies, the one with the nearest target. Taps, and moves of no step, go by their order. */
export function nearestOf(level: StepLevel, rows: Row[], box: Node, touch: Touch): Row | undefined {
  const aimed = rows.flatMap(row => {
    const target = row.step ? targetOf(level, row, box, touch) : undefined;
    return target ? { row, way: apart(box, target) } : [];
  });
  return aimed[0]?.row === rows[0] ? aimed.sort((a, b) => a.way - b.way)[0]?.row : rows[0];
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
export function hitBy(level: StepLevel, name: Name, touched: Touched, touch: Touch): Node | undefined {
  const { box, dx, dy } = touched;
  if (hasStayed(touched)) return box;
  if (Math.hypot(dx, dy) < AIMED) return undefined;
  const things = level.rowsNow().flatMap(({ move, boxes }) => [...placesOf(level, move.on), ...boxes.map(other => level.nodeOf(other))]);
  const middle = centreOf(solid(box).worldBox());
  const [own] = level.rowsNow(name).flatMap(row => targetOf(level, row, box, touch) ?? []);
  return own ?? things.find(thing => thing !== box && thing.isShown && checkPointInColliderOrNode(thing, middle));
}

/** From this way on a drop is meant. */
export const AIMED = 60;

/** From its box on, so far away lies what a move is seen to change there. */
const BESIDE = 40;

/** The things at its box that a move changes, such as the dough at a rolling pin. */
export function changedAt(level: StepLevel, move: MadeMove): Node[] {
  const uses = level.usesOf(move);
  const { x, y, width, height } = level.nodeOf(move.box).worldBox();
  const around = { x: x - BESIDE, y: y - BESIDE, width: width + 2 * BESIDE, height: height + 2 * BESIDE };
  const isThere = (node: Node) =>
    node.isShown && rectsMeet(node.worldBox(), around) && picturesIn(node).length > 0 && isThing(frameOf(node));
  return uses === 'all' ? [] : [...uses].filter(isThere);
}
