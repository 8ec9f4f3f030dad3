/** The steps at a griddle: what each shows, which one is due, and which have become impossible. */
import type { Ledger } from '../../common/kit/Ledger.ts';

/** What the griddle shows of a step, by labels of the prefab. */
export interface Result {
  /** Works on the griddle and is gone again. */
  tool?: string;
  /** The player leads the tool over the children of this node. It is seen as far from the finger as it lies from the middle. */
  over?: string;
  /** It runs off to all sides, so that the player has less to do. */
  flows?: boolean;
  /** Layers that go, and that come, where it passes; on the hot griddle `boils` comes too, with steam. */
  wipes?: string[];
  leaves?: string[];
  boils?: string;
  /** Seconds before the rest of it; the tool lies there so long. */
  rest?: number;
  /** What changes its height or place under the tool. */
  becomes?: Record<string, { y?: number; height?: number }>;
  /** When the tool has done its work. */
  shows?: string[];
  removes?: string[];
}

/** These two things make a third one when the player puts one on the other. */
export const partners: Record<string, string | undefined> = { 2: '3', 3: '2' };
export const MIXTURE = 4;
/** The sign that asks for the mixture. */
export const PARTS = 2;
/** The step of the switch. */
export const HEAT = 6;
/** The first step that makes food; those before clean the griddle. */
export const FOOD = 13;

/** Steps that are still to be done, in their order. */
const undone = (steps: Ledger): number[] =>
  Object.keys(steps.partInfo)
    .map(Number)
    .filter(step => !steps.isCompletedById(step));

/** A step that is still undone, and will stay so. */
function isLost(steps: Ledger, step: number): boolean {
  const { precondition, obstacle } = steps.partInfo[step];
  const isDone = (other: number) => steps.isCompletedById(other);
  const isWasted = step === MIXTURE && Object.keys(partners).some(part => isDone(Number(part)));
  return isWasted || obstacle.some(isDone) || precondition.some(other => !isDone(other) && isLost(steps, other));
}

/** The parts of the mixture are no steps by themselves. Once food lies on the griddle, nobody asks for a clean or a hot one. */
export function nextStep(steps: Ledger): number | undefined {
  const isCooking = Object.values(steps.partInfo).some(({ completed }, i) => i >= FOOD && completed);
  return undone(steps).find(step => !partners[step] && !isLost(steps, step) && (!isCooking || step > FOOD));
}

/** An earlier step that can't be done after this one. Alone a part is lost for the mixture. */
export function missedBy(steps: Ledger, step: number): number | undefined {
  if (partners[step]) return PARTS;
  return undone(steps).find(other => other < step && steps.partInfo[other].obstacle.includes(step));
}
