import { distance, type Node, type Point, type Rect, rectHolds, rectsMeet, type Touch } from '../../../../engine/index.ts';
import { gestureOf, isStroke, isStroked, isTap } from '../gestures.ts';
import { checkPointInColliderOrNode } from '../hits.ts';
import type { MadeMove } from '../Ledger.ts';
import { picturesIn } from '../looks.ts';
import { eachName } from '../names.ts';
import type { Name, PlanMove } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import type { Row } from '../steps.ts';
import { atRest, fingerTime, type Rest, type Touched, TouchFollower } from '../TouchFollower.ts';
import { Drops } from './Drops.ts';
import { Early } from './Early.ts';
import { Judge } from './Judge.ts';
import { Load } from './Load.ts';
import { AIMED, changedAt, placesOf, takeUp } from './moves.ts';
import { DOUBLE, Taps } from './Taps.ts';

/** Seconds in which a hand may make its last stroke once more, though that has counted. */
const STROKES_ON = 0.7;

/**
 * Finds the box that a finger means, in five ways: boxes with a use hear it themselves (`attend`); what comes next there may not hear
 * yet (`press`) or lie below (`pick`); a stroke may begin beside its box (`enter`); and what was touched too early is refused (`miss`).
 *
 * What the finger does with the box is then followed by `Drops` or `Taps`, and `Judge` tells which right move that is. One that comes
 * too early waits, and is judged again when something is over.
 */
export class Fingers extends TouchFollower {
  readonly early = new Early();
  readonly load: Load;
  private readonly drops: Drops;
  private readonly taps: Taps;
  /** Where the last box lay that was touched. */
  private lastPlace?: Rect;
  /** The last finger that has pulled at something which doesn't hear it, or stirred it. */
  private pulling?: Touch;

  constructor(private readonly level: StepLevel) {
    super();
    this.load = new Load(level);
    const judge = new Judge(level, this.load);
    this.drops = new Drops(level, this.load, judge, this.early);
    this.taps = new Taps(level, judge, this.early, every => this.countStroke(every));
  }

  /** From now on all boxes with a use take touches. What a tool takes can be dragged itself, and brings the tool along. */
  attend(): void {
    const { level } = this;
    const rows = level.rowsNow();
    const boxes = level.boxesNow();
    const soon = level.soon();
    const due = [...boxes].filter(name => level.rowsNow(name).some(row => soon.isOpen(row)));
    const places = due.map(name => level.nodeOf(name).worldBox());
    for (const name of boxes) {
      const box = level.nodeOf(name);
      // one without a picture is only a place, which doesn't cover what has its turn
      const isInTheWay = !due.includes(name) && !picturesIn(box).length && places.some(place => rectsMeet(place, box.worldBox()));
      if (isInTheWay || !this.hasUse(name)) this.ignore(box);
      else if (!box.listensTo('touchstart')) this.listen(box, { down: (touched, touch) => this.pick(name, touched, touch) });
    }
    for (const name of new Set(rows.flatMap(({ move }) => eachName(move.takes)))) {
      const thing = level.nodeOf(name);
      // a tool that is away would take it out of sight
      const canTake = (row: Row) => eachName(row.move.takes).includes(name) && soon.isOpen(row) && level.nodeOf(row.boxes[0]).isShown;
      const tool = rows.find(canTake)?.boxes[0];
      if (boxes.has(name)) continue;
      if (tool && !level.ledger.isGone(name)) this.listen(thing, { down: (touched, touch) => this.pick(tool, touched, touch, thing) });
      else this.ignore(thing);
    }
  }

  /** Fingers that nothing hears are heard here. */
  watch(screen: Node): void {
    screen.on('touchstart', touch => touch.target === screen && this.press(touch), this);
    screen.on('touchmove', touch => (this.follows(touch) ? this.move(touch) : touch.target === screen && this.enter(touch)), this);
    screen.on('touchend', touch => touch.target === screen && !this.hasHeard(touch) && this.miss(touch), this);
    for (const end of ['touchend', 'touchcancel'] as const) screen.on(end, touch => this.end(touch), this);
  }

  /** What is touched next there doesn't hear it yet: its move waits for the end of a result. */
  private press(touch: Touch): void {
    const next = this.nextAt(touch);
    if (next) this.begin(touch, this.level.nodeOf(next), { down: (touched, touch) => this.pick(next, touched, touch) });
  }

  /**
   * What is touched next at a place may still wait out of sight, or below something else: a bowl that will be stirred, the switch that
   * puts a stove out, a spoon that comes back.
   */
  private nextAt(place: Point): Name | undefined {
    const { level } = this;
    const soon = level.soon();
    return [...level.boxesNow()].find(name => {
      const box = level.nodeOf(name);
      const row = level.rowsNow(name).find(row => row.step > 0 && soon.isOpen(row));
      if (!row || soon.isSpent(row, name)) return false;
      // what is carried again and again is away while it is used
      if (gestureOf(row.move) === 'drop') return !box.active && row.times > row.boxes.length && rectHolds(level.homes.areaOf(box), place);
      return box.parent!.isShown && box.holds(place) && !(isTap(row.move) && this.isSecond(place));
    });
  }

  /** A hasty finger touches twice, and after a stroke or a press too that doesn't tap what comes next there. */
  private isSecond(place: Point): boolean {
    return this.lastPlace !== undefined && rectHolds(this.lastPlace, place) && fingerTime() - this.endedAt < DOUBLE.time;
  }

  /**
   * Nothing heard this finger. What is touched there later is refused, and also what is carried from there later, such as bread that is
   * taken out of the pan too early; who only touches where he has just been means nothing new. Who carries a place to its thing, such
   * as a plate to the food, learns that it goes the other way round.
   */
  private miss(touch: Touch): void {
    const { start } = touch;
    const { level } = this;
    const isAgain = this.lastPlace !== undefined && rectHolds(this.lastPlace, start);
    const later = [...level.boxesNow()].find(name => {
      const box = level.nodeOf(name);
      const move = level.nextRow(name)?.move;
      if (!move || level.ledger.isGone(name) || !box.parent!.isShown) return false;
      if (gestureOf(move) === 'drop' && box.isShown) return box.holds(touch) && this.goalAt(start, move);
      if (isAgain) return false;
      if (gestureOf(move) !== 'drop') return move.appears !== false && box.holds(start);
      return !box.active && this.goalAt(touch, move) && rectHolds(level.homes.areaOf(box), start);
    });
    if (later) level.refuse(later, level.nodeOf(later));
    else if (touch === this.pulling && !(isAgain && fingerTime() - this.endedAt < STROKES_ON)) this.showWhatComesTo(start);
  }

  /** Who pulls by hand at what a tool has to come to, or stirs it, sees the tool; before its turn, what has to come first. */
  private showWhatComesTo(place: Point): void {
    const { level } = this;
    const due = level.nextMoves().find(({ row }) => this.goalAt(place, row.move));
    const later = level.rowsNow().find(row => row.step > 0 && level.ledger.isLeft(row) && this.goalAt(place, row.move));
    if (due) level.refuse(due.boxes[0], level.nodeOf(due.boxes[0]));
    else if (later) level.refuse(later.boxes[0], this.goalAt(place, later.move)!);
  }

  /** The target of a move that is seen at a place. */
  private goalAt(place: Point, { on }: PlanMove): Node | undefined {
    return placesOf(this.level, on).find(goal => goal.isShown && checkPointInColliderOrNode(goal, place));
  }

  /** A stroke may begin beside its box and come there. On what it changes, such as the dough at a rolling pin, it may also lead away. */
  private enter(touch: Touch): void {
    const { level } = this;
    if (distance(touch.start, touch) > AIMED) this.pulling = touch;
    const here = level.node.scene!.touches.targetAt(touch);
    const soon = level.soon();
    const strokes = level
      .rowsNow()
      .filter(row => isStroked(row.move) && !row.move.inside && soon.isOpen(row))
      .flatMap(row => row.boxes.map(box => ({ row, box })))
      .filter(({ row, box }) => level.nextRow(box) === row && !level.ledger.isLocked(box));
    const entered = strokes.find(({ box }) => level.nodeOf(box) === here);
    const meant = entered ?? strokes.find(stroke => this.leadsAway(stroke, touch));
    if (!meant) return;
    const box = level.nodeOf(meant.box);
    if (!this.begin(touch, box, this.taps.strokes(meant.row, meant.box, box), entered ? touch : touch.start)) return;
    takeUp(level, meant.row.move, meant.box);
    if (!entered) this.move(touch);
  }

  private leadsAway({ row, box }: MadeMove, touch: Touch): boolean {
    const { level } = this;
    // a stroke of this finger has counted there already
    if (this.hasHeard(touch)) return false;
    const { start } = touch;
    const stroke = { x: touch.x - start.x, y: touch.y - start.y };
    const node = level.nodeOf(box);
    const isMade = !isTap(row.move) && isStroke(row.move, { ...atRest(node), stroke }, level.swipe);
    return isMade && node.isShown && changedAt(level, { row, box }).some(thing => thing.holds(start));
  }

  /** A tool can always be carried; what was laid down for good can't. */
  private hasUse(name: Name): boolean {
    const rows = this.level.rowsNow(name);
    return (
      rows.some(row => this.level.ledger.isLeft(row)) ||
      (rows.some(row => gestureOf(row.move) === 'drop') && !rows.some(row => row.move.land)) ||
      this.passing(name) !== undefined
    );
  }

  /** The move of one stroke over several boxes, where this is one of them, done or not. */
  private passing(name: Name): Row | undefined {
    const { level } = this;
    return level
      .rowsNow()
      .find(row => row.move.sweeps && gestureOf(row.move) !== 'drop' && row.boxes.includes(name) && level.ledger.isLeft(row));
  }

  /** A finger comes down on a box, or on a `thing` to which its tool comes. */
  private pick(name: Name, touched: Touched, touch: Touch, thing?: Node): Rest {
    const { level, taps } = this;
    const box = level.nodeOf(name);
    const row = level.nextRow(name);
    const next = row && !level.soon().isOpen(row) ? this.nextAt(touch) : undefined;
    if (next && next !== name) return this.pick(next, touched, touch);
    const passing = this.passing(name);
    this.lastPlace = box.worldBox();
    if (!row) return passing && { move: (touched, touch) => taps.strokeOthers(passing, name, touched, touch) };
    const { move } = row;
    if (!isTap(move) && !level.isHeld(name)) takeUp(level, move, name);
    if (gestureOf(move) !== 'drop') return taps.feel(row, name, { ...touched, box }, touch);
    taps.forgetLast();
    return this.drops.take(name, move, thing);
  }

  /** To be called when something is over. */
  judgeEarly(): void {
    this.early.judge(this.load.box);
  }
  /** What was rubbed in part begins anew. */
  forgetRubs(): void {
    this.taps.forgetRubs();
  }
}
