import { eachName, stepOf } from './names.ts';
import type { PlanMove } from './Plan.ts';

/** Another way to make a step: what it needs is said, and its result and `first` where they differ. */
type OtherWay = PlanMove & { after: number[] };

/** Two moves that make the same step, whichever the player prefers. */
export function either(move: PlanMove, other: OtherWay): PlanMove[] {
  const { result = [] } = move;
  const [box] = eachName(move.box);
  const step = typeof move.step === 'number' ? move.step : stepOf(box);
  if (Number.isNaN(step)) throw new Error(`The move of "${box}" can be made in two ways, so give it a number: \`step: 3\``);
  // between two whole numbers, where no other step lies
  const second = step + 0.5;
  return [
    { ...move, result: [{ done: [second] }, ...result] },
    { first: move.first, ...other, step: second, result: [{ done: [step] }, ...(other.result ?? result)] },
  ];
}
