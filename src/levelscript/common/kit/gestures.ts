/** Each gesture of a finger is explained here once: for whoever judges it, makes it, acts it out, draws it or tells of it. */
import type { Point } from '../../../engine/index.ts';
import type { Gesture, PlanMove, Touched } from './Plan.ts';

interface Explained {
  /** Whether what a finger did with a box is it. `swipe` is the way that a swipe must be longer than. */
  isMade(touched: Touched, swipe: number): boolean;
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
const LEFT: Point = { x: -1, y: 0 },
  RIGHT: Point = { x: 1, y: 0 };

const stayed = ({ dx, dy }: Touched) => Math.hypot(dx, dy) < TAP;

export const gestures: Record<Gesture, Explained> = {
  tap: { isMade: stayed, way: [], taps: 1, says: '点一下圈里的东西' },
  touch: { isMade: () => true, way: [], taps: 1, says: '点一下圈里的东西' },
  double: { isMade: ({ again }) => again, way: [], taps: 2, word: '双击', says: '双击圈里的东西' },
  hold: { isMade: ({ held }) => held, way: [], taps: 1, stays: 1.2, word: '长按', says: '按住圈里的东西不放' },
  drop: { isMade: () => true, way: [RIGHT], taps: 1, says: '按箭头的方向拖过去' },
  left: { isMade: ({ stroke }, swipe) => stroke.x < -swipe, way: [LEFT], taps: 1, says: '向左滑' },
  right: { isMade: ({ stroke }, swipe) => stroke.x > swipe, way: [RIGHT], taps: 1, says: '向右滑' },
  up: { isMade: ({ stroke }, swipe) => stroke.y > swipe, way: [{ x: 0, y: 1 }], taps: 1, says: '向上滑' },
  down: { isMade: ({ stroke }, swipe) => stroke.y < -swipe, way: [{ x: 0, y: -1 }], taps: 1, says: '向下滑' },
  scoop: {
    isMade: ({ stroke }, swipe) => stroke.x < -swipe || stroke.y < -swipe,
    way: [{ x: -0.7, y: -0.7 }],
    taps: 1,
    says: '向左下滑',
  },
  side: { isMade: ({ stroke }, swipe) => Math.abs(stroke.x) > swipe, way: [RIGHT, LEFT], taps: 1, says: '向左或向右滑' },
  any: { isMade: ({ stroke }, swipe) => Math.hypot(stroke.x, stroke.y) > swipe, way: [RIGHT, LEFT], taps: 1, says: '滑一下' },
  // no single touch makes it
  rub: { isMade: () => false, way: [RIGHT, LEFT, RIGHT, LEFT], taps: 1, says: '在圈里来回滑' },
};

export const gestureOf = (move: PlanMove): Gesture => move.do ?? (move.on ? 'drop' : move.rub ? 'rub' : 'tap');

/** Whether the finger stays where it comes down. */
export const isPress = (gesture: Gesture): boolean => !gestures[gesture].way.length;

export const isTap = (move: PlanMove): boolean => ['tap', 'touch'].includes(gestureOf(move));

/** Whether a finger on its way has made a stroke that this move wants; the others are complete at its end. */
export function isStroke(move: PlanMove, touched: Touched, swipe: number): boolean {
  const gesture = gestureOf(move);
  if (gesture === 'touch') return gestures.any.isMade(touched, swipe);
  return gesture !== 'drop' && !isPress(gesture) && gestures[gesture].isMade(touched, move.swipe ?? swipe);
}
