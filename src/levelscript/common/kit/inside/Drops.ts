import { centreOf, distance, type Node, type Touch } from '../../../../engine/index.ts';
import { hasStayed } from '../gestures.ts';
import type { MadeMove } from '../Ledger.ts';
import type { Name, PlanMove } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import type { Hands, Touched } from '../TouchFollower.ts';
import type { Early } from './Early.ts';
import type { Judge } from './Judge.ts';
import type { Load } from './Load.ts';
import { heldBy, hitBy, isGathered, takeUp, targetOf } from './moves.ts';
import { Way } from './Way.ts';

/** Follows what a finger carries, and finds out what was meant where it is let go. */
export class Drops {
  private readonly way: Way;

  constructor(
    private readonly level: StepLevel,
    private readonly load: Load,
    private readonly judge: Judge,
    private readonly early: Early,
  ) {
    this.way = new Way(level, early);
  }

  /** A box is taken up, or a `thing` to which its tool comes. */
  take(name: Name, move: PlanMove, thing?: Node): Hands {
    const { level, load } = this;
    const box = level.nodeOf(name);
    load.grasp(name);
    this.way.begin();
    // a tool that is full already comes to the finger too
    if (thing && heldBy(level, move, box) !== thing.name) load.fetch(move, box, thing);
    return {
      move: (touched, touch) => this.carry(name, { ...touched, box }, touch, thing),
      up: (touched, touch) => void this.letGo(name, { ...touched, box }, touch),
    };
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
      if (target?.isShown && this.judge.isDue(row, name, touched)) this.way.pass(row, target, touch);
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
      takeUp(level, row.move, other);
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
    this.early.judge(load.box);
  }

  /** The moves that the finger made on its way, where not only its end counts. They count one after the other. */
  private meantOnTheWay(name: Name, touched: Touched, touch: Touch): MadeMove[] {
    const led = hasStayed(touched) ? [] : this.way.ledOver(name, touch);
    return led.length || this.judge.made(name, touched, touch) ? led : this.way.filled(name, touch);
  }

  private judgeDrop(name: Name, touched: Touched, touch: Touch, earlier?: MadeMove): void {
    const { level, load } = this;
    const { box } = touched;
    const next = level.nextRow(name)?.move;
    const made = touched.lost ? undefined : this.judge.made(name, touched, touch, earlier);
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

  /** Whether a box that was taken up lies again where it waited. If not, the player took its moves back. */
  private waitsAgain(box: Name, touch: Touch): boolean {
    const { level } = this;
    const node = level.nodeOf(box);
    const lies = this.early.moves.some(made => made.box === box && made.target && targetOf(level, made.row, node, touch) === made.target);
    if (!lies) this.early.drop(box);
    return lies;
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
    await Promise.all([landing, this.judge.make(made, box)]);
  }
}
