import { eachName, stepOf } from './names.ts';
import type { PlanMove } from './Plan.ts';

/** What a step needs and forbids. */
export interface Part {
  /** All of these come first. */
  precondition: number[];
  /** Once one of these is done, this step can't be done any more. */
  obstacle: number[];
  /** The level is lost when the step is done before one of these. */
  failJudge: number[];
}

/** A row of the level's JSON record; lists are texts such as "3,5". */
export interface StepRecord {
  /** Sound of its moves. */
  audio?: string;
  /** What the hint button says until the step is done. */
  tips?: string;
  precondition?: string;
  obstacle?: string;
  failJudge?: string;
}

/** A move of the plan, which makes its step alone or with others. */
export interface Row {
  readonly move: PlanMove;
  readonly boxes: readonly string[];
  /** 0: none, it is open for ever. */
  readonly step: number;
  readonly times: number;
}

/** The steps of a level. */
export interface Steps {
  /** In playing order. */
  rows: readonly Row[];
  parts: Record<number, Part>;
  /** The number of the record's last step: when it is done, all others must be. 0 without a record. */
  last: number;
}

/** Steps that nobody else names are numbered from here. */
const OWN = 100_000;

/** @param records one for each step, the first is step 1; they say what comes first */
export function readSteps(moves: readonly PlanMove[], records: readonly StepRecord[] = []): Steps {
  const rows = moves.map((move, i): Row => {
    const boxes = eachName(move.box);
    const step = move.step === 'own' ? Number.NaN : (move.step ?? (boxes.length ? stepOf(boxes[0]) : Number.NaN));
    if (Number.isNaN(step) && records.length && !move.step && !move.after)
      throw new Error(`The move of "${boxes[0]}" has no step in the level's record: its label names none, so give it \`step\``);
    return { move, boxes, step: Number.isNaN(step) ? OWN + i : step, times: move.times ?? 1 };
  });
  const parts: Record<number, Part> = {};
  for (const [i, record] of records.entries()) {
    const others = (list: string | undefined) => stepsIn(list, i + 1, records.length);
    parts[i + 1] = { precondition: others(record.precondition), obstacle: others(record.obstacle), failJudge: others(record.failJudge) };
  }
  let before: number[] = [];
  for (const { move, step } of rows) {
    if (!step) continue;
    parts[step] ??= { precondition: before, obstacle: [], failJudge: [] };
    if (move.after) parts[step].precondition = move.after;
    before = [step];
  }
  return { rows, parts, last: records.length };
}

/** A remark in place of steps: "to be ignored", and why. */
const REMARK = /^忽略/;

/** The steps of a record's list, such as "3,5". What is no other step is reported and left out. */
function stepsIn(list = '', self: number, count: number): number[] {
  const parts = list.split(/[,，]/).map(part => part.trim());
  return parts
    .filter(part => part && !REMARK.test(part))
    .flatMap(part => {
      const step = Number(part);
      if (step >= 1 && step <= count && step !== self) return step;
      console.warn(`[steps] step ${self}: "${part}" is no other step and is left out`);
      return [];
    });
}
