import type { Node } from '../../../engine/index.ts';
import { eachName, stepOf } from './names.ts';
import type { PlanMove } from './Plan.ts';

/** What a step needs and forbids. */
export interface Part {
  completed: boolean;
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
  precondition?: string;
  obstacle?: string;
  failJudge?: string;
}

/** A move of the plan with what was done of it. */
export interface Row {
  readonly move: PlanMove;
  readonly boxes: string[];
  readonly step: number;
  readonly times: number;
  /** Accepted moves so far, those before its step was reopened left aside. */
  used: number;
  /** All accepted moves. */
  made: number;
  /** Of several targets those that have got their thing. */
  taken: Node[];
  /** Boxes that lie on their targets for good. */
  laid: string[];
}

/** Steps that nobody else names are numbered from here. */
const OWN = 100_000;

/** The ledger of a level's steps: which are done, which may come next. */
export class Steps {
  readonly partInfo: Record<number, Part> = {};
  readonly rows: Row[];
  /** The number of the record's last step. When it is done, all others must be. */
  private readonly recorded: number;

  /**
   * @param moves in playing order; with `records` (one for each step, the first is step 1) they say what comes first
   * @param numberOf the step of a move that names none, by its box and its place from 0; NaN for one of its own
   */
  constructor(moves: PlanMove[], records: StepRecord[] = [], numberOf: (box: string, place: number) => number = stepOf) {
    this.recorded = records.length;
    this.rows = moves.map((move, i) => {
      const boxes = eachName(move.box),
        step = move.step === 'own' ? Number.NaN : (move.step ?? (boxes.length ? numberOf(boxes[0], i) : Number.NaN));
      if (Number.isNaN(step) && records.length && !move.step && !move.after)
        throw new Error(`The move of "${boxes[0]}" has no step in the level's record: its label names none, so give it \`step\``);
      return { move, boxes, step: Number.isNaN(step) ? OWN + i : step, times: move.times ?? 1, used: 0, made: 0, taken: [], laid: [] };
    });
    for (const [i, record] of records.entries()) {
      const others = (list: string | undefined) => stepsIn(list, i + 1, records.length);
      this.partInfo[i + 1] = {
        completed: false,
        precondition: others(record.precondition),
        obstacle: others(record.obstacle),
        failJudge: others(record.failJudge),
      };
    }
    let before: number[] = [];
    for (const { move, step } of this.rows) {
      if (!step) continue;
      this.partInfo[step] ??= { completed: false, precondition: before, obstacle: [], failJudge: [] };
      if (move.after) this.partInfo[step].precondition = move.after;
      before = [step];
    }
  }

  isCompletedById(step: number): boolean {
    return this.partInfo[step]?.completed ?? false;
  }

  /** Whether the step may be done now. */
  isCanUse(step: number): boolean {
    const part = this.partInfo[step],
      isDone = (s: number) => this.isCompletedById(s);
    if (!part) return true;
    return !part.completed && part.precondition.every(isDone) && !part.obstacle.some(isDone);
  }

  /** Whether the player can still make a move, now or later. */
  isLeft(row: Row): boolean {
    return !row.step || (row.used < row.times && !this.isCompletedById(row.step));
  }

  /** Whether a move may be made now: its step's turn has come, and earlier moves of the same step are made. */
  isOpen(row: Row): boolean {
    if (!row.step) return true;
    const earlier = this.rows.slice(0, this.rows.indexOf(row));
    return this.isLeft(row) && this.isCanUse(row.step) && areMade(earlier, row.step);
  }

  /** A step, and those that still have to come before it. */
  leadingTo(step: number): Set<number> {
    const found = new Set([step]);
    // it grows on the way
    for (const each of found)
      for (const before of this.partInfo[each]?.precondition ?? []) if (!this.isCompletedById(before)) found.add(before);
    return found;
  }

  /** Whether one more of these moves makes its step. */
  isLast(row: Row): boolean {
    return row.step > 0 && this.rows.every(each => each.step !== row.step || each.used + Number(each === row) >= each.times);
  }

  /** Counts an accepted move, on its target. Answers whether it was the last one of its step. */
  use(row: Row, target?: Node): boolean {
    const isLast = this.isLast(row);
    if (target && row.times > 1 && eachName(row.move.on).length > 1) row.taken.push(target);
    row.used++;
    row.made++;
    return isLast;
  }

  /** Marks a step as done, or as to be done again. Answers false when the level is lost by it. */
  setPartState(step: number, completed = true): boolean {
    const part = this.partInfo[step];
    if (!part) return true;
    part.completed = completed;
    if (!completed) for (const row of this.rows) if (row.step === step) Object.assign(row, { used: 0, taken: [], laid: [] });
    const needed = step === this.recorded ? Object.keys(this.partInfo).map(Number) : part.failJudge;
    return !completed || needed.every(s => this.isCompletedById(s));
  }

  /** The returned function puts the ledger back as it is now. */
  save(): () => void {
    const rows = this.rows.map(row => ({ ...row })),
      parts = Object.values(this.partInfo),
      completed = parts.map(part => part.completed);
    return () => {
      for (const [i, row] of this.rows.entries()) Object.assign(row, rows[i]);
      for (const [i, part] of parts.entries()) part.completed = completed[i];
    };
  }

  /** Whether all these moves are made, those that a scene can do without left aside. */
  allUsed(moves: readonly PlanMove[] = this.rows.map(row => row.move)): boolean {
    return this.rows.every(row => !moves.includes(row.move) || !row.step || row.move.optional || !this.isLeft(row));
  }
}

const areMade = (rows: Row[], step: number): boolean => rows.every(row => row.step !== step || row.used >= row.times);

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
