import { centreOf, clock, distance, type Node, type Point, type Touch } from '../../../engine/index.ts';
import { solid } from './hits.ts';
import type { KitLevel } from './KitLevel.ts';
import { fits, gestureOf, heldBy, isStroke, isTap, targetOf } from './moves.ts';
import { eachName } from './names.ts';
import type { Name, PlanMove, Rubbing, Touched } from './Plan.ts';
import { Rub } from './Rub.ts';
import type { Row } from './Steps.ts';
import { type Hands, TouchFollower } from './TouchFollower.ts';

/** Seconds and units within which a second tap belongs to the first one. */
const DOUBLE = { time: 0.25, way: 60 };

/** A right move, which counts now or `waits` for a result. */
export interface Made {
  row: Row;
  /** Where the box was dropped. */
  target?: Node;
  waits: boolean;
}

/** A right move that came too early. */
interface Early extends Made {
  box: Name;
  judge: () => void;
}

/** Finds the moves that fingers make with boxes. A right one that comes too early counts as soon as nothing holds it up. */
export class Fingers extends TouchFollower {
  /** In the order in which they were made. */
  private early: Early[] = [];
  /** The box that is carried. What was made with it before waits until it is let go. */
  private inHand?: Name;
  private readonly rubs = new Map<Row, Rub>();
  /** The box under the finger doesn't follow it now. */
  private hasSlipped = false;
  private lastTap?: { row: Row; time: number; place: Point };

  constructor(private readonly level: KitLevel) {
    super();
  }

  /** The right move that was made with a box, if it is one. An `earlier` one counts wherever results have moved the box. */
  made(box: Name, touched: Touched, touch: Touch, earlier?: Made): Made | undefined {
    const { level } = this,
      { position } = touched.box;
    // a box that couldn't follow counts where the finger let it go
    if (this.hasSlipped && !earlier) touched.box.worldPosition = { x: touch.x, y: touch.y };
    const isRight = (row: Row) =>
        (row === earlier?.row || fits(level, row, touched, touch, level.swipe)) && this.canCome(row, box, touched),
      row = level.rowsNow(box).find(isRight),
      target = row && (targetOf(level, row.move, touched.box, touch, row.taken) ?? earlier?.target);
    touched.box.position = position;
    return row && { row, target, waits: !this.isDue(row, box, touched) || level.mustWait(row, box, target) };
  }

  /** Answers as it will be when all that plays and waits is over. */
  foresee<T>(answer: () => T): T {
    return this.level.foresee(this.early, answer);
  }

  /** Whether a move can be made now, or when all that plays and waits is over. */
  private canCome(row: Row, box: Name, touched: Touched): boolean {
    const { level } = this;
    if (!this.foresee(() => level.steps.isOpen(row))) return false;
    if (!level.steps.isOpen(row)) return true;
    // conditions of taps are a matter of the right moment
    return this.isDue(row, box, touched) || (gestureOf(row.move) === 'drop' && !level.isLocked(box) && level.isBusy);
  }

  private isDue({ move }: Row, box: Name, touched: Touched): boolean {
    return !this.level.isLocked(box) && (move.when?.(this.level, touched) ?? true);
  }

  /** A move came too early: it is judged again when something is over. Until then a dropped box waits where it lies. */
  wait(box: Name, made: Made, judge: () => void): void {
    this.early.push({ ...made, box, judge });
  }
  /** Whether it lies on its target and waits there. */
  isWaiting(box: Name): boolean {
    return this.early.some(made => made.box === box && made.target);
  }
  judgeEarly(): void {
    for (const made of this.early.splice(0)) {
      if (made.box === this.inHand) this.early.push(made);
      else made.judge();
    }
  }

  /** The box is taken up to be carried. */
  grasp(box: Name): void {
    this.inHand = box;
    this.hasSlipped = false;
  }
  /** It is let go, and judged when the scene stands. */
  async letGo(box: Name, touch: Touch, judge: () => void): Promise<void> {
    const { level } = this,
      node = level.nodeOf(box);
    if (level.slide) {
      await level.slide;
      node.worldPosition = { x: touch.x, y: touch.y };
    }
    this.inHand = undefined;
    judge();
    this.hasSlipped = false;
    this.judgeEarly();
  }
  /** Whether a box that was taken up lies again where it waited. If not, the player took its moves back. */
  waitsAgain(box: Name, touch: Touch): boolean {
    const { level } = this,
      node = level.nodeOf(box),
      lies = this.early.some(made => made.box === box && made.target && targetOf(level, made.row.move, node, touch) === made.target);
    if (!lies) this.early = this.early.filter(made => made.box !== box);
    return lies;
  }

  /**
   * Touches on a box that isn't carried now. A tap counts as soon as the finger comes down, if nothing else can be meant, a
   * stroke when it is long enough; rubbing on makes the next ones of the same move. All else counts at the end.
   */
  feel(row: Row, box: Name, start: Touched, touch: Touch): Hands {
    const { rub } = row.move;
    if (rub) return { move: (touched, touch) => this.rub(row, rub, box, { ...touched, box: start.box }, touch) };
    const judge = (touched: Touched, touch: Touch) => this.judge(box, { ...touched, box: start.box }, touch);
    const strokes: Hands = {
      move: (touched, touch) => {
        if (this.level.nextRow(box) !== row || !isStroke(row.move, touched, this.level.swipe)) return true;
        this.countStroke();
        judge(touched, touch);
        return strokes;
      },
    };
    if (!this.isTapped(box))
      return { ...strokes, hold: (touched, touch) => gestureOf(row.move) !== 'hold' || judge(touched, touch), up: judge };
    this.countStroke();
    judge(start, touch);
    return strokes;
  }

  /** Whether a box only waits for taps: then any touch is one. */
  private isTapped(box: Name): boolean {
    const { level } = this,
      open = level.rowsNow(box).filter(row => level.steps.isOpen(row)),
      next = level.nextRow(box);
    return next !== undefined && isTap(next.move) && open.every(row => isTap(row.move));
  }

  private judge(box: Name, touched: Touched, touch: Touch, earlier?: Made): false {
    const { level } = this,
      made = touched.lost ? undefined : this.made(box, touched, touch, earlier);
    if (made && !earlier && this.isSecondTap(made.row, touch)) return false;
    if (made?.waits) this.wait(box, made, () => this.judge(box, touched, touch, made));
    else if (made) void level.take(made.row, box, [touched.box]);
    else if (!touched.lost) {
      const next = level.nextRow(box);
      void level.refuse(box, next?.move, next && level.steps.isOpen(next) ? undefined : touched.box);
    }
    return false;
  }

  /** A hasty finger taps twice: that doesn't make the next step too. */
  private isSecondTap(row: Row, touch: Touch): boolean {
    const { lastTap: last } = this;
    if (!isTap(row.move)) return false;
    if (last && last.row !== row && clock.now - last.time < DOUBLE.time && distance(last.place, touch.start) < DOUBLE.way) return true;
    this.lastTap = { row, time: clock.now, place: touch.start };
    return false;
  }

  private rub(row: Row, rubbing: Rubbing, name: Name, touched: Touched, touch: Touch): boolean {
    const { level } = this;
    if (level.mustWait(row, name) || row.move.when?.(level, touched) === false) return true;
    const rub = this.rubs.get(row) ?? new Rub(level, rubbing, level.atOf(row, name, row.made + 1));
    this.rubs.set(row, rub);
    if (!rub.go(Math.hypot(touch.dx, touch.dy))) return true;
    this.rubs.delete(row);
    void level.take(row, name, [touched.box]);
    return false;
  }
  /** What was rubbed in part begins anew. */
  forgetRubs(): void {
    this.rubs.clear();
  }

  /**
   * A box follows the finger, unless it is locked or a result moves it: then it slips out of the hand until that is over. Out of a
   * scene that slides in, it comes into the middle of the hand.
   */
  carry(name: Name, { x, y, dx, dy }: Touch): boolean {
    const { level } = this,
      box = level.nodeOf(name),
      hasSlipped = level.isLocked(name) || (!level.slide && level.isGliding(box)),
      place = this.hasSlipped || level.slide ? { x: x - dx, y: y - dy } : box.worldPosition;
    if (!hasSlipped) box.worldPosition = { x: place.x + dx, y: place.y + dy };
    this.hasSlipped = hasSlipped;
    return !hasSlipped;
  }

  /** A tool comes to a thing and takes it. */
  fetch(move: PlanMove, tool: Node, thing: Node): void {
    const [goal, tip] = [thing, solid(tool)].map(node => centreOf(node.worldBox())),
      { x, y } = tool.worldPosition;
    tool.worldPosition = { x: x + goal.x - tip.x, y: y + goal.y - tip.y };
    this.reach(move, tool);
  }

  /** A tool takes the nearest thing under its tip, one at a time. */
  reach(move: PlanMove | undefined, tool: Node): void {
    const { level } = this;
    if (!move?.takes || heldBy(level, move, tool)) return;
    const tip = centreOf(solid(tool).worldBox()),
      apart = (name: Name) => distance(level.nodeOf(name).worldPosition, tip),
      within = eachName(move.takes).filter(name => !level.isGone(name) && level.nodeOf(name).isShown && level.nodeOf(name).holds(tip)),
      [thing] = within.sort((a, b) => apart(a) - apart(b));
    if (!thing) return;
    level.nodeOf(thing).moveTo(tool);
    void level.play([{ to: { [thing]: tool.toLocal(tip) }, for: 0.1 }]);
    void level.play(move.taken, { box: thing, nth: 0 });
  }
}
