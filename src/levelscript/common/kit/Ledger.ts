import type { Node } from '../../../engine/index.ts';
import { eachName } from './names.ts';
import type { Name } from './Plan.ts';
import type { Part, Row, Steps } from './steps.ts';

/** A move that was accepted. */
export interface MadeMove {
  row: Row;
  /** Empty where it happened by itself. */
  box: Name;
  /** Where the box was dropped. */
  target?: Node;
  /** What the tool `box` held. */
  thing?: Name;
}

/** What can happen to steps and boxes. `back`: a reset brought back a box that was used up. */
export type Fact = MadeMove | { done: number } | { reopen: number } | { lock: Name } | { unlock: Name } | { back: Name };

/**
 * What came of all that happened in a play so far: which steps are done, what may come next, which boxes are used up. It never
 * changes; `with` gives the ledger as it is after further facts.
 *
 * A row `isLeft` as long as more of its moves are wanted, and `isOpen` when its turn has come. A box `isSpent` for a row in which it
 * has done its part, `isGone` when nothing wants it any more, and `isLocked` by beats. `StepLevel` adds what plays right now: a box
 * that `isHeld` stays where it is, one that `isFree` can make its move, and a move that `mustWait` is right but counts later.
 */
export class Ledger {
  private completed = new Set<number>();
  /** Of each row since its step was reopened, and how many in all. */
  private moves = new Map<Row, readonly MadeMove[]>();
  private counts = new Map<Row, number>();
  private gone = new Set<Name>();
  private locked = new Set<Name>();

  constructor(private readonly steps: Steps) {}

  with(...facts: readonly Fact[]): Ledger {
    if (!facts.length) return this;
    const next = new Ledger(this.steps);
    next.completed = new Set(this.completed);
    next.moves = new Map(this.moves);
    next.counts = new Map(this.counts);
    next.gone = new Set(this.gone);
    next.locked = new Set(this.locked);
    for (const fact of facts) next.read(fact);
    return next;
  }

  private read(fact: Fact): void {
    if ('row' in fact) this.readMove(fact);
    else if ('done' in fact) this.complete(fact.done);
    else if ('reopen' in fact) this.reopen(fact.reopen);
    else if ('lock' in fact) this.locked.add(fact.lock);
    else if ('unlock' in fact) this.locked.delete(fact.unlock);
    else this.gone.delete(fact.back);
  }

  private readMove(move: MadeMove): void {
    const { row, box, thing } = move;
    const { keep, heap, land } = row.move;
    this.counts.set(row, this.made(row) + 1);
    if (row.step || land) this.moves.set(row, [...this.movesOf(row), move]);
    if (thing) this.gone.add(thing);
    if (box && !keep && !heap && !land && !this.comesBack(row)) this.gone.add(box);
  }

  private complete(step: number): void {
    if (this.steps.parts[step]) this.completed.add(step);
  }
  private reopen(step: number): void {
    this.completed.delete(step);
    for (const row of this.rowsOf(step)) {
      this.moves.delete(row);
      for (const name of thingsOf(row)) this.gone.delete(name);
    }
  }

  /** What each step needs, and whether it is done. */
  get partInfo(): Record<number, Part & { completed: boolean }> {
    const parts = Object.entries(this.steps.parts);
    return Object.fromEntries(parts.map(([step, part]) => [step, { ...part, completed: this.isCompletedById(Number(step)) }]));
  }
  get rows(): readonly Row[] {
    return this.steps.rows;
  }
  private rowsOf(step: number): Row[] {
    return this.rows.filter(row => row.step === step);
  }
  private movesOf(row: Row): readonly MadeMove[] {
    return this.moves.get(row) ?? [];
  }

  isCompletedById(step: number): boolean {
    return this.completed.has(step);
  }

  /** Whether the step may be done now. */
  isCanUse(step: number): boolean {
    const part = this.steps.parts[step];
    const isDone = (s: number) => this.isCompletedById(s);
    if (!part) return true;
    return !isDone(step) && part.precondition.every(isDone) && !part.obstacle.some(isDone);
  }

  /** Whether the level is lost, as the step was done before others that it needs. */
  isLostBy(step: number): boolean {
    const needed = step === this.steps.last ? Object.keys(this.steps.parts).map(Number) : (this.steps.parts[step]?.failJudge ?? []);
    return !needed.every(s => this.isCompletedById(s));
  }

  /** Moves of this row so far, those before its step was reopened left aside. */
  used(row: Row): number {
    return this.movesOf(row).length;
  }
  /** All moves of this row. */
  made(row: Row): number {
    return this.counts.get(row) ?? 0;
  }
  /** Of several targets those that have got their thing. */
  taken(row: Row): Node[] {
    return row.times > 1 && eachName(row.move.on).length > 1 ? this.movesOf(row).flatMap(({ target }) => target ?? []) : [];
  }

  /** Whether the player can still make a move, now or later. */
  isLeft(row: Row): boolean {
    return !row.step || (this.used(row) < row.times && !this.isCompletedById(row.step));
  }
  /** Whether a move may be made now: its step's turn has come, and earlier moves of the same step are made. */
  isOpen(row: Row): boolean {
    if (!row.step) return true;
    const before = this.rowsOf(row.step).filter(other => this.rows.indexOf(other) < this.rows.indexOf(row));
    return this.isLeft(row) && this.isCanUse(row.step) && before.every(other => this.used(other) >= other.times);
  }
  /** Whether one more of these moves makes its step. */
  isLast(row: Row): boolean {
    return row.step > 0 && this.rowsOf(row.step).every(each => this.used(each) + Number(each === row) >= each.times);
  }
  /** Whether all these moves are made, those that a scene can do without left aside. */
  areMade(rows: readonly Row[]): boolean {
    return rows.every(row => !row.step || row.move.optional || !this.isLeft(row));
  }
  /** A step, and those that still have to come before it. What is done for now waits for those that reopen it. */
  leadingTo(step: number): Set<number> {
    const found = new Set([step]);
    // it grows on the way
    for (const each of found) {
      const before = this.isCompletedById(each) ? this.reopening(each) : (this.steps.parts[each]?.precondition ?? []);
      for (const other of before) if (!this.isCompletedById(other)) found.add(other);
    }
    return found;
  }
  private reopening(step: number): number[] {
    const reopens = ({ move: { each = [], result = [] } }: Row) => [...each, ...result].some(beat => beat.reopen?.includes(step));
    return this.rows.filter(reopens).map(row => row.step);
  }

  /** Whether the box has done its part here: it lies on its target, or others make the moves that are left. */
  isSpent(row: Row, box: Name): boolean {
    const { land, heap } = row.move;
    const once = land || (row.step > 0 && row.times > 1 && row.boxes.length >= row.times && !heap);
    return Boolean(once) && this.movesOf(row).some(move => move.box === box);
  }
  /** Whether a box is wanted again after its move, as there are fewer boxes than moves. */
  comesBack(row: Row): boolean {
    return row.step > 0 && row.boxes.length < row.times && this.used(row) < row.times;
  }
  /** Whether a move took the box, or the thing in a tool, out of the play. */
  isGone(box: Name): boolean {
    return this.gone.has(box);
  }
  get allGone(): Name[] {
    return [...this.gone];
  }
  /** The boxes that the moves of this step used up. */
  goneFrom(step: number): Name[] {
    return this.rowsOf(step).flatMap(({ boxes }) => boxes.filter(box => this.isGone(box)));
  }
  isLocked(box: Name): boolean {
    return this.locked.has(box);
  }

  /** What is different when the result of one more such move is over. */
  outcomeOf(row: Row): Fact[] {
    const { each = [], result = [] } = row.move;
    const isLast = this.isLast(row);
    return [
      ...(isLast ? [{ done: row.step }] : []),
      ...(isLast ? [...each, ...result] : each).flatMap(beat => beat.done ?? []).map(done => ({ done })),
      ...(isLast ? result : each).flatMap(beat => beat.reopen ?? []).map(reopen => ({ reopen })),
    ];
  }

  /** As it will be when these results are over, and then these moves with their results. `scene`: the rows of which some happen by themselves. */
  foresee(results: readonly Fact[][], moves: readonly MadeMove[], scene: readonly Row[]): Ledger {
    const over = (ledger: Ledger, outcome: readonly Fact[]): Ledger => {
      const next = ledger.with(...outcome);
      const row = scene.find(each => !each.boxes.length && next.isOpen(each));
      return row ? made(next, { row, box: '' }) : next;
    };
    const made = (ledger: Ledger, move: MadeMove) => over(ledger.with(move), ledger.outcomeOf(move.row));
    return moves.reduce(made, results.reduce(over, this));
  }
}

/** What a row can use up: its boxes, and what its tool takes. */
const thingsOf = ({ boxes, move }: Row): Name[] => [...boxes, ...eachName(move.takes)];
