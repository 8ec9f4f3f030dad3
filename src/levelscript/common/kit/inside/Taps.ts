import { distance, type Node, type Point, rectHolds, type Touch } from '../../../../engine/index.ts';
import { gestureOf, gestures, hasStayed, isStroke, isTap } from '../gestures.ts';
import type { MadeMove } from '../Ledger.ts';
import type { Name, Rubbing } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import type { Row } from '../steps.ts';
import { fingerTime, type Hands, type Touched } from '../TouchFollower.ts';
import type { Early } from './Early.ts';
import type { Judge } from './Judge.ts';
import { Rub } from './Rub.ts';

/** Seconds and units within which a second tap belongs to the first one. */
export const DOUBLE = { time: 0.25, way: 60 };

/** Taps, presses, strokes and rubs: what fingers do with boxes that they don't carry. */
export class Taps {
  private readonly rubs = new Map<Row, Rub>();
  private lastTap?: { row: Row; time: number; place: Point };

  constructor(
    private readonly level: StepLevel,
    private readonly judge: Judge,
    private readonly early: Early,
    private readonly countStroke: (every?: number) => void,
  ) {}

  /**
   * Touches on a box that isn't carried now. A tap counts as soon as the finger comes down, if nothing else can be meant, and so
   * does the second one of a double tap; a stroke when it is long enough, and rubbing on makes the next ones of the same move. All
   * else counts at the end.
   */
  feel(row: Row, box: Name, start: Touched, touch: Touch): Hands {
    const strokes = this.strokes(row, box, start.box);
    const judge = (touched: Touched, touch: Touch) => this.judgeTouch(box, { ...touched, box: start.box }, touch);
    if (row.move.rub) return { ...strokes, up: (touched, touch) => void (hasStayed(touched) && judge(touched, touch)) };
    if (!this.isTapped(box) && !(start.again && gestureOf(row.move) === 'double'))
      return { ...strokes, hold: (touched, touch) => gestureOf(row.move) !== 'hold' || judge(touched, touch), up: judge };
    this.countStroke(row.move.every);
    judge(start, touch);
    return strokes;
  }

  strokes(row: Row, name: Name, box: Node): Hands {
    const { rub, sweeps, every } = row.move;
    const strokes: Hands = {
      move: (touched, touch) => {
        const here = { ...touched, box };
        if (rub) return this.rub(row, rub, name, here, touch);
        if (sweeps) this.strokeOthers(row, name, touched, touch);
        if (this.level.nextRow(name) !== row || !isStroke(row.move, touched, this.level.swipe)) return true;
        this.countStroke(every);
        this.judgeTouch(name, here, touch);
        return strokes;
      },
    };
    return strokes;
  }

  /** A stroke goes on over other boxes of its move, and counts for them too. */
  strokeOthers(row: Row, first: Name, { dx, dy, ...touched }: Omit<Touched, 'box'>, touch: Touch): true {
    const { level } = this;
    for (const other of row.boxes) {
      const box = level.nodeOf(other);
      const stroke = { ...touched, box, dx, dy, stroke: { x: dx, y: dy } };
      if (other === first || !level.isFree(row, other) || !isStroke(row.move, stroke, level.swipe)) continue;
      if (rectHolds(box.worldBox(), touch)) this.judgeTouch(other, stroke, touch);
    }
    return true;
  }

  private rub(row: Row, rubbing: Rubbing, box: Name, touched: Touched, touch: Touch): boolean {
    const { level } = this;
    const move = { row, box };
    if (level.mustWait(move) || row.move.when?.(level, touched) === false) return true;
    const rub = this.rubs.get(row) ?? new Rub(level, rubbing, level.atOf(move, level.ledger.made(row) + 1));
    this.rubs.set(row, rub);
    if (!rub.go(Math.hypot(touch.dx, touch.dy))) return true;
    this.rubs.delete(row);
    void this.judge.make(move, touched.box);
    return false;
  }

  /** The next tap belongs to none before it. */
  forgetLast(): void {
    this.lastTap = undefined;
  }
  /** What was rubbed in part begins anew. */
  forgetRubs(): void {
    this.rubs.clear();
  }

  /** Whether a box only waits for taps: then any touch is one. */
  private isTapped(box: Name): boolean {
    const { level } = this;
    const open = level.rowsNow(box).filter(row => level.ledger.isOpen(row));
    const next = level.nextRow(box);
    return next !== undefined && isTap(next.move) && open.every(row => isTap(row.move));
  }

  private judgeTouch(box: Name, touched: Touched, touch: Touch, earlier?: MadeMove): false {
    const { level } = this;
    const made = touched.lost ? undefined : this.judge.made(box, touched, touch, earlier);
    if (made && !earlier && this.isSecondTap(made.row, touch)) return false;
    if (made?.waits) this.early.add(made, () => this.judgeTouch(box, touched, touch, made));
    else if (made) void this.judge.make(made, touched.box);
    // what waits already isn't wrong when it is done once more
    else if (!touched.lost && !this.early.has(box)) {
      const next = level.nextRow(box);
      // the right gesture at the wrong moment says enough by itself
      const isUntimely = next && level.ledger.isOpen(next) && gestures[gestureOf(next.move)].isMade(touched, level.swipe);
      const refuse = () => void level.reject(box, next?.move, isUntimely ? undefined : touched.box);
      const isHalf = next && gestureOf(next.move) === 'double' && level.ledger.isOpen(next) && hasStayed(touched);
      if (isHalf) void this.becomesDouble(next, box).then(isDouble => isDouble || refuse());
      else refuse();
    }
    return false;
  }

  /** The first tap of a double one is wrong only when no second one comes, which may have to wait. */
  private async becomesDouble(row: Row, box: Name): Promise<boolean> {
    const { level } = this;
    const made = level.ledger.used(row);
    await level.rest(DOUBLE.time);
    return level.ledger.used(row) > made || this.early.has(box);
  }

  /** A hasty finger taps twice: that doesn't make the next step too. */
  private isSecondTap(row: Row, touch: Touch): boolean {
    const { lastTap: last } = this;
    if (!isTap(row.move)) return false;
    if (last && last.row !== row && fingerTime() - last.time < DOUBLE.time && distance(last.place, touch.start) < DOUBLE.way) return true;
    this.lastTap = { row, time: fingerTime(), place: touch.start };
    return false;
  }
}
