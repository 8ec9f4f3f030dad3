/** Each gesture of a finger is explained here once: for whoever judges it, makes it, acts it out, draws it or tells of it. */
import type { Point } from '../../../engine/index.ts';
import type { Gesture, PlanMove, Reach } from './Plan.ts';
import type { Touched } from './TouchFollower.ts';

interface Explained {
  /** Whether what a finger did with a box is it. */
  isMade(touched: Touched, isFar: Reach): boolean;
  /**
   * Where the finger goes, measured from where it came down, in lengths of a stroke and with y upwards. One place: that way. Two:
   * either way will do. More: to and fro. None: it stays. A drop goes to its target, which signs show to the right.
   */
  way: Point[];
  /** How often it comes down. */
  taps: number;
  /** Seconds that it stays there. */
  stays?: number;
  /** Written beside the hand where its picture could be taken for a tap. */
  word?: string;
  /** To the player; the picture beside it has a ring around the thing. */
  says: string;
}

/** A finger that went less far hasn't gone anywhere. */
const TAP = 15;
const LEFT: Point = { x: -1, y: 0 };
const RIGHT: Point = { x: 1, y: 0 };

export const hasStayed = ({ dx, dy }: Touched): boolean => Math.hypot(dx, dy) < TAP;

/** How far a swipe has to go. */
export const moreThan =
  (way: number): Reach =>
  units =>
    units > way;
export const atLeast =
  (way: number): Reach =>
  units =>
    units >= way;

export const gestures: Record<Gesture, Explained> = {
  tap: { isMade: hasStayed, way: [], taps: 1, says: '点一下圈里的东西' },
  touch: { isMade: () => true, way: [], taps: 1, says: '点一下圈里的东西' },
  double: { isMade: ({ again }) => again, way: [], taps: 2, word: '双击', says: '双击圈里的东西' },
  hold: { isMade: ({ held }) => held, way: [], taps: 1, stays: 1.2, word: '长按', says: '按住圈里的东西不放' },
  drop: { isMade: () => true, way: [RIGHT], taps: 1, says: '按箭头的方向拖过去' },
  left: { isMade: ({ stroke }, isFar) => isFar(-stroke.x), way: [LEFT], taps: 1, says: '向左滑' },
  right: { isMade: ({ stroke }, isFar) => isFar(stroke.x), way: [RIGHT], taps: 1, says: '向右滑' },
  up: { isMade: ({ stroke }, isFar) => isFar(stroke.y), way: [{ x: 0, y: 1 }], taps: 1, says: '向上滑' },
  down: { isMade: ({ stroke }, isFar) => isFar(-stroke.y), way: [{ x: 0, y: -1 }], taps: 1, says: '向下滑' },
  scoop: {
    isMade: ({ stroke }, isFar) => isFar(-stroke.x) || isFar(-stroke.y),
    way: [{ x: -0.7, y: -0.7 }],
    taps: 1,
    says: '向左下滑',
  },
  side: { isMade: ({ stroke }, isFar) => isFar(Math.abs(stroke.x)), way: [RIGHT, LEFT], taps: 1, says: '向左或向右滑' },
  any: { isMade: ({ stroke }, isFar) => isFar(Math.hypot(stroke.x, stroke.y)), way: [RIGHT, LEFT], taps: 1, says: '滑一下' },
  // no single touch makes it
  rub: { isMade: () => false, way: [RIGHT, LEFT, RIGHT, LEFT], taps: 1, says: '在圈里来回滑' },
};

export const gestureOf = (move: PlanMove): Gesture => move.do ?? (move.on ? 'drop' : move.rub ? 'rub' : 'tap');

/** Whether the finger stays where it comes down. */
export const isPress = (gesture: Gesture): boolean => !gestures[gesture].way.length;

export const isTap = (move: PlanMove): boolean => ['tap', 'touch'].includes(gestureOf(move));

/** Whether the finger makes it on its way over a box. */
export function isStroked(move: PlanMove): boolean {
  const gesture = gestureOf(move);
  return gesture === 'touch' || (gesture !== 'drop' && !isPress(gesture));
}

/** Whether a finger on its way has made a stroke that this move wants; the others are complete at its end. */
export function isStroke(move: PlanMove, touched: Touched, reach: Reach): boolean {
  const gesture = gestureOf(move);
  return isStroked(move) && gestures[gesture === 'touch' ? 'any' : gesture].isMade(touched, reach);
}
