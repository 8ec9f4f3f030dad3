import { centreOf, distance, type Node, type Point, type Rect, rectHolds, rectsMeet, type Touch } from '../../../../engine/index.ts';
import { gestureOf, gestures, hasStayed, isStroke, isStroked, isTap } from '../gestures.ts';
import { checkPointInColliderOrNode } from '../hits.ts';
import type { MadeMove } from '../Ledger.ts';
import { picturesIn } from '../looks.ts';
import { eachName } from '../names.ts';
import type { Name, PlanMove, Rubbing } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import type { Row } from '../steps.ts';
import { fingerTime, type Hands, type Rest, type Touched, TouchFollower } from '../TouchFollower.ts';
import { Early } from './Early.ts';
import { Load } from './Load.ts';
import { fits, freePlaces, heldBy, hitBy, isGathered, isLedOver, nearestOf, placesOf, targetOf } from './moves.ts';
import { Rub } from './Rub.ts';

/** Seconds and units within which a second tap belongs to the first one. */
const DOUBLE = { time: 0.25, way: 60 };

/** A right move, which counts now or `waits` for its turn or a result. */
interface RightMove extends MadeMove {
  waits: boolean;
}

/**
 * Finds out what fingers mean. What is dropped goes through `pick`, `carry`, `letGo` and `judgeDrop`; all else through `pick`, `feel`
 * and `judgeTouch`. A right move that comes too early waits, and is judged again when something is over.
 */
export class Fingers extends TouchFollower {
  readonly early = new Early();
  private readonly load: Load;
  private readonly rubs = new Map<Row, Rub>();
  /** Where the last box lay that was touched. */
  private lastPlace?: Rect;
  private lastTap?: { row: Row; time: number; place: Point };

  constructor(private readonly level: StepLevel) {
    super();
    this.load = new Load(level);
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
    screen.on('touchend', touch => touch.target === screen && !this.follows(touch) && this.miss(touch), this);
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
      const isGoal = (point: Point) => placesOf(level, move.on).some(place => place.isShown && checkPointInColliderOrNode(place, point));
      if (gestureOf(move) === 'drop' && box.isShown) return box.holds(touch) && isGoal(start);
      if (isAgain) return false;
      if (gestureOf(move) !== 'drop') return move.appears !== false && box.holds(start);
      return !box.active && isGoal(touch) && rectHolds(level.homes.areaOf(box), start);
    });
    if (later) level.refuse(later, level.nodeOf(later));
  }

  /** A stroke may begin beside its box. */
  private enter(touch: Touch): void {
    const { level } = this;
    const box = level.node.scene!.touches.targetAt(touch);
    const name = [...level.boxesNow()].find(name => level.nodeOf(name) === box);
    const row = name && level.nextRow(name);
    if (!row || row.move.inside || !isStroked(row.move) || !level.soon().isOpen(row) || level.ledger.isLocked(name)) return;
    this.takeUp(row.move, name);
    this.begin(touch, box!, this.strokes(row, name, box!));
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

  /** Whether a finger is on this box, which may still be away. */
  holds(name: Name): boolean {
    return this.load.box === name || this.load.swept.has(name);
  }
  /** Whether the player has it in hand. */
  carries(box: Node): boolean {
    return box.active && this.holds(box.name);
  }

  /** A finger comes down on a box, or on a `thing` to which its tool comes. */
  private pick(name: Name, touched: Touched, touch: Touch, thing?: Node): Rest {
    const { level, load } = this;
    const box = level.nodeOf(name);
    const row = level.nextRow(name);
    const next = row && !level.soon().isOpen(row) ? this.nextAt(touch) : undefined;
    if (next && next !== name) return this.pick(next, touched, touch);
    const passing = this.passing(name);
    this.lastPlace = box.worldBox();
    if (!row) return passing && { move: (touched, touch) => this.strokeOthers(passing, name, touched, touch) };
    const { move } = row;
    if (!isTap(move) && !level.isHeld(name)) this.takeUp(move, name);
    if (gestureOf(move) !== 'drop') return this.feel(row, name, { ...touched, box }, touch);
    // the next tap belongs to none before it
    this.lastTap = undefined;
    load.grasp(name);
    // a tool that is full already comes to the finger too
    if (thing && heldBy(level, move, box) !== thing.name) load.fetch(move, box, thing);
    return {
      move: (touched, touch) => this.carry(name, { ...touched, box }, touch, thing),
      up: (touched, touch) => void this.letGo(name, { ...touched, box }, touch),
    };
  }

  private takeUp(move: PlanMove, box: Name): void {
    const { level } = this;
    const { touchSound, pickSound } = level.plan;
    const sound = touchSound ?? (gestureOf(move) === 'drop' ? pickSound : undefined);
    if (move.pick) void level.play(move.pick, { box, nth: 0 });
    else if (sound) void level.playLevelSound(sound);
  }

  private carry(name: Name, touched: Touched, touch: Touch, thing?: Node): true {
    const { level, load } = this;
    const { box } = touched;
    const move = level.nextRow(name)?.move;
    if (thing && move && !heldBy(level, move, box)) load.fetch(move, box, thing);
    load.follow(name, move, touch);
    if (load.hasSlipped) return true;
    this.sweep(name, touch);
    for (const row of level.rowsNow(name)) {
      const target = targetOf(level, row, box, touch);
      if (target?.isShown && this.isDue(row, name, touched)) load.pass(row, target, touch);
    }
    return true;
  }

  /** Others that go to the same place come along when the finger passes them. */
  private sweep(name: Name, touch: Touch): void {
    const { level, load } = this;
    const row = level.nextRow(name);
    // what lies at the place itself waits for its own turn
    if (!row || !isGathered(row) || targetOf(level, row, level.nodeOf(name), touch)) return;
    const isHit = (node: Node) => {
      const box = node.worldBox();
      return distance(centreOf(box), touch) < Math.min(box.width, box.height) / 2;
    };
    for (const other of row.boxes) {
      const node = level.nodeOf(other);
      if (other === name || load.swept.has(other) || !level.isFree(row, other) || level.isGliding(node) || !isHit(node)) continue;
      this.takeUp(row.move, other);
      load.sweep(other);
    }
  }

  /** It is judged when the scene stands. */
  private async letGo(name: Name, touched: Touched, touch: Touch): Promise<void> {
    const { level, load } = this;
    const swept = load.spread();
    load.hasSlipped = load.isLost;
    load.box = undefined;
    if (level.slide) {
      await level.slide;
      // what is still away has its place at home
      if (touched.box.active) touched.box.worldPosition = { x: touch.x, y: touch.y };
    }
    const meant = touched.lost ? [] : this.meantOnTheWay(name, touched, touch);
    for (const made of meant)
      this.early.add(made, () => this.judgeDrop(made.box, { ...touched, box: level.nodeOf(made.box) }, touch, made));
    if (!meant.length) this.judgeDrop(name, touched, touch);
    for (const other of swept) this.judgeDrop(other, { ...touched, box: level.nodeOf(other) }, touch);
    load.hasSlipped = false;
    this.judgeEarly();
  }

  /** The moves that the finger made on its way, where not only its end counts. They count one after the other. */
  private meantOnTheWay(name: Name, touched: Touched, touch: Touch): MadeMove[] {
    const led = hasStayed(touched) ? [] : this.ledOver(name, touch);
    return led.length || this.made(name, touched, touch) ? led : this.filledOnTheWay(name, touch);
  }

  /**
   * A tool that is let go on the last of several things was meant for all on its way. Who holds it far from its tip may aim with the
   * finger instead.
   */
  private ledOver(name: Name, touch: Touch): MadeMove[] {
    const { level, load } = this;
    const made: MadeMove[] = [];
    const row = level.nextRow(name);
    if (!row || !isLedOver(row)) return made;
    const tool = level.nodeOf(name);
    const isTouched = (place: Node) => place.isShown && checkPointInColliderOrNode(place, touch);
    const isTipAimed = level.rowsNow(name).some(each => targetOf(level, each, tool, touch));
    const aimed = isTipAimed ? targetOf(level, row, tool, touch) : freePlaces(level, row).find(isTouched);
    if (!aimed) return made;
    const awaited = this.early.moves.map(({ target }) => target);
    const passed = load.passed.filter(each => each.row === row).map(({ target }) => target);
    for (const target of new Set([aimed, ...passed]))
      if (!awaited.includes(target) && level.soon(made).isOpen(row)) made.push({ row, box: name, target });
    return made;
  }

  /**
   * A spoon that is led through the food and on to its dish was meant for both. The full one is another box, still out of sight: it lies
   * at the food, or where the hand took up the empty one.
   */
  private filledOnTheWay(name: Name, touch: Touch): MadeMove[] {
    const { level, load } = this;
    const now = level.soon();
    const foods = load.passed.filter(({ row }) => !row.move.takes && now.isOpen(row)).sort((a, b) => a.way - b.way);
    // what it could also do on its way, such as stir, brings up nothing for this dish
    for (const { row, target } of foods) {
      const filled = { row, box: name, target };
      const emptied = this.emptiedAfter(filled, touch);
      if (emptied) return [filled, emptied];
    }
    return [];
  }

  /** What the full spoon that comes of a move does where the finger let go. */
  private emptiedAfter(filled: Required<Pick<MadeMove, 'row' | 'box' | 'target'>>, touch: Touch): MadeMove | undefined {
    const { level } = this;
    const now = level.soon();
    const then = level.soon([filled]);
    const uses = level.usesOf(filled);
    const spoon = level.nodeOf(filled.box);
    const food = filled.target.worldBox();
    // where it was emptied last, or where the result brings it
    const isThere = (box: Node) =>
      [box.worldBox(), level.homes.areaOf(box)].some(area => rectsMeet(area, food) || rectHolds(area, touch.start));
    // of several, and of what beats show, only that comes up now which the result names
    const comesUp = (box: Node, { boxes, move }: Row) =>
      (boxes.length === 1 && move.appears !== false) || (uses !== 'all' && uses.has(box));
    const isFull = (box: Node, row: Row) => !box.active && box.parent!.isShown && isThere(box) && comesUp(box, row);
    const fullOf = (row: Row) => row.boxes.find(other => isFull(level.nodeOf(other), row));
    const goalOf = (row: Row) => targetOf(level, row, spoon, touch);
    const rows = level.rowsNow().filter(row => !now.isOpen(row) && then.isOpen(row) && goalOf(row) && fullOf(row));
    const row = nearestOf(level, rows, spoon, touch);
    return row && { row, box: fullOf(row)!, target: goalOf(row) };
  }

  private judgeDrop(name: Name, touched: Touched, touch: Touch, earlier?: MadeMove): void {
    const { level, load } = this;
    const { box } = touched;
    const next = level.nextRow(name)?.move;
    const made = touched.lost ? undefined : this.made(name, touched, touch, earlier);
    // what waits and is let go again is no second one, unless its step counts how often the same thing comes
    if (made && !earlier && (made.thing || !made.row.step)) this.early.drop(name);
    if (made?.waits) {
      this.early.add(made, () => this.judgeDrop(name, touched, touch, made));
      return;
    }
    // what waited has left the hand, which may hold something else by now
    const hand = earlier ? undefined : load;
    const isAway = !hand || hand.isAway;
    // it wasn't taken back from where it waits
    if (!made && !isAway && this.waitsAgain(name, touch)) return;
    void level.play(next?.put, { box: name, nth: 0 });
    if (made) {
      void this.settle(made, box);
      return;
    }
    // what is away can't fly home
    if (isAway && !box.active) return;
    // what can't be moved now says so itself
    const aimed = hand?.hasSlipped ? box : hitBy(level, name, touched, touch);
    const hit = touched.lost || hand?.hasTaken ? undefined : aimed;
    const refuse = () => void level.reject(name, next, hit);
    const isHome = load.bringHome(box, next);
    if (hit !== box) refuse();
    // coming home ends all motion of the box, so it wobbles after that
    else void isHome.then(refuse);
  }

  /** An accepted box goes out of view, home, or onto its target, where it stays as a child. */
  private async settle(made: MadeMove, box: Node): Promise<void> {
    const { level, load } = this;
    const { move } = made.row;
    const isLanding = move.land && made.target;
    load.putDown(box, move);
    if (isLanding) box.moveTo(made.target!);
    // beats expect an invisible box and its picture at their own places
    else if (move.heap || move.carry) level.homes.restoreNode(box);
    else if (move.keep) void load.bringHome(box, move);
    const landing = isLanding && level.play([{ to: { [made.box]: { x: 0, y: 0 } } }]);
    await Promise.all([landing, this.make(made, box)]);
  }

  /** The box disappears with its last move; a dropped one with each, and it is back while more of them are wanted. */
  private async make(made: MadeMove, box: Node): Promise<void> {
    const { level } = this;
    const { row } = made;
    const { keep, heap, land, carry } = row.move;
    const comesBack = level.ledger.with(made).comesBack(row);
    const moved = keep || heap || land ? [] : [box, carry ? level.nodeOf(carry, { box: made.box, nth: 0 }) : box];
    if (gestureOf(row.move) === 'drop' || !comesBack) for (const node of moved) node.active = false;
    await level.accept(made, () => {
      if (!comesBack) return;
      // beats may have brought it back sooner, and the player has it in hand again
      if (!this.carries(box)) for (const node of moved) level.homes.restoreNode(node);
      // it waits out of sight while another step has to be done again
      if (moved.length) box.active = level.ledger.isOpen(row);
    });
  }

  /** The right move that was made with a box, if it is one. An `earlier` one counts wherever results have moved the box. */
  private made(box: Name, touched: Touched, touch: Touch, earlier?: MadeMove): RightMove | undefined {
    const { level, load } = this;
    const { position } = touched.box;
    // a box that couldn't follow counts where the finger let it go
    if (load.hasSlipped && !earlier) touched.box.worldPosition = { x: touch.x, y: touch.y };
    const isRight = (row: Row) => (row === earlier?.row || fits(level, row, touched, touch)) && this.canCome(row, box, touched);
    const rows = level.rowsNow(box).filter(isRight);
    // what is ruled out now may still come, but not before what isn't
    const due = rows.filter(row => this.isDue(row, box, touched));
    const row = nearestOf(level, due, touched.box, touch) ?? rows.find(each => each === earlier?.row) ?? rows[0];
    const aimed = row && freePlaces(level, row).find(place => place === earlier?.target);
    const target = row && (aimed ?? targetOf(level, row, touched.box, touch));
    touched.box.position = position;
    // something else lies there by now
    if (!row || (earlier?.target && !target)) return undefined;
    const move = { row, box, target, thing: heldBy(level, row.move, touched.box) };
    return { ...move, waits: !this.isDue(row, box, touched) || level.mustWait(move) };
  }

  /** Whether a move can be made now, or when all that plays and waits is over. */
  private canCome(row: Row, box: Name, touched: Touched): boolean {
    const { level } = this;
    if (!level.soon().isOpen(row)) return false;
    if (!level.ledger.isOpen(row)) return true;
    // conditions of taps are a matter of the right moment
    return this.isDue(row, box, touched) || (gestureOf(row.move) === 'drop' && level.isBusy);
  }

  private isDue({ move }: Row, box: Name, touched: Touched): boolean {
    return !this.level.ledger.isLocked(box) && (move.when?.(this.level, touched) ?? true);
  }

  /** To be called when something is over. */
  judgeEarly(): void {
    this.early.judge(this.load.box);
  }
  /** Whether a box that was taken up lies again where it waited. If not, the player took its moves back. */
  private waitsAgain(box: Name, touch: Touch): boolean {
    const { level } = this;
    const node = level.nodeOf(box);
    const lies = this.early.moves.some(made => made.box === box && made.target && targetOf(level, made.row, node, touch) === made.target);
    if (!lies) this.early.drop(box);
    return lies;
  }

  /**
   * Touches on a box that isn't carried now. A tap counts as soon as the finger comes down, if nothing else can be meant, and so
   * does the second one of a double tap; a stroke when it is long enough, and rubbing on makes the next ones of the same move. All
   * else counts at the end.
   */
  private feel(row: Row, box: Name, start: Touched, touch: Touch): Hands {
    const strokes = this.strokes(row, box, start.box);
    const judge = (touched: Touched, touch: Touch) => this.judgeTouch(box, { ...touched, box: start.box }, touch);
    if (row.move.rub) return { ...strokes, up: (touched, touch) => void (hasStayed(touched) && judge(touched, touch)) };
    if (!this.isTapped(box) && !(start.again && gestureOf(row.move) === 'double'))
      return { ...strokes, hold: (touched, touch) => gestureOf(row.move) !== 'hold' || judge(touched, touch), up: judge };
    this.countStroke(row.move.every);
    judge(start, touch);
    return strokes;
  }

  private strokes(row: Row, name: Name, box: Node): Hands {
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
  private strokeOthers(row: Row, first: Name, { dx, dy, ...touched }: Omit<Touched, 'box'>, touch: Touch): true {
    const { level } = this;
    for (const other of row.boxes) {
      const box = level.nodeOf(other);
      const stroke = { ...touched, box, dx, dy, stroke: { x: dx, y: dy } };
      if (other === first || !level.isFree(row, other) || !isStroke(row.move, stroke, level.swipe)) continue;
      if (rectHolds(box.worldBox(), touch)) this.judgeTouch(other, stroke, touch);
    }
    return true;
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
    const made = touched.lost ? undefined : this.made(box, touched, touch, earlier);
    if (made && !earlier && this.isSecondTap(made.row, touch)) return false;
    if (made?.waits) this.early.add(made, () => this.judgeTouch(box, touched, touch, made));
    else if (made) void this.make(made, touched.box);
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

  private rub(row: Row, rubbing: Rubbing, box: Name, touched: Touched, touch: Touch): boolean {
    const { level } = this;
    const move = { row, box };
    if (level.mustWait(move) || row.move.when?.(level, touched) === false) return true;
    const rub = this.rubs.get(row) ?? new Rub(level, rubbing, level.atOf(move, level.ledger.made(row) + 1));
    this.rubs.set(row, rub);
    if (!rub.go(Math.hypot(touch.dx, touch.dy))) return true;
    this.rubs.delete(row);
    void this.make(move, touched.box);
    return false;
  }
  /** What was rubbed in part begins anew. */
  forgetRubs(): void {
    this.rubs.clear();
  }
}
