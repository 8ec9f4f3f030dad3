import { centreOf, DESIGN, distance, type Node, type Point, type Touch } from '../../../../engine/index.ts';
import { solid } from '../hits.ts';
import { eachName } from '../names.ts';
import type { Name, PlanMove } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import { heldBy } from './moves.ts';

/** From this way on a box looks carried. */
const LIFTED = 5;

/** Whether its middle is on the screen. */
function isInReach(box: Node): boolean {
  const { x, y } = centreOf(box.worldBox());
  return Math.abs(x) < DESIGN.width / 2 && Math.abs(y) < DESIGN.height / 2;
}

/** What the hand carries: a box follows the finger, looks different there, takes things if it is a tool, and comes home again. */
export class Load {
  /** The box in the hand. */
  box?: Name;
  /** Others that the finger picked up on its way; they hang under the box. */
  readonly swept = new Set<Name>();
  /** Where the hand has brought the box, on the screen. */
  private place: Point = { x: 0, y: 0 };
  /** The box doesn't follow the finger now. */
  hasSlipped = false;
  /** It hadn't come back from its last move when the finger came down, which carries nothing until then. */
  isAway = false;
  /** A tool took something on this way: it may go home with it. */
  hasTaken = false;
  /** By invisible boxes: the picture that hangs under each, its place there, and whether it is seen at home too. */
  private readonly pictures = new Map<Node, { picture: Node; place: Point; isSeen: boolean }>();
  /** Pictures that a finger once found at home, locked or not. One that is taken up again while a result hides it belongs there too. */
  private readonly seen = new WeakSet<Node>();

  constructor(private readonly level: StepLevel) {}

  /** Whether a finger is on this box, which may still be away. */
  holds(name: Name): boolean {
    return this.box === name || this.swept.has(name);
  }
  /** Whether the player has it in hand. */
  carries(box: Node): boolean {
    return box.active && this.holds(box.name);
  }

  grasp(name: Name): void {
    this.box = name;
    this.hasTaken = false;
    this.isAway = !this.level.nodeOf(name).active;
    this.hasSlipped = this.isAway;
    this.level.homes.halt(this.level.nodeOf(name));
    this.place = this.level.nodeOf(name).worldPosition;
  }

  /**
   * A box follows the finger, unless it has to stay or a result moves it: then it slips out of the hand until that is over. Out of a
   * scene that slides in, it comes into the middle of the hand.
   */
  follow(name: Name, move: PlanMove | undefined, touch: Touch): void {
    const { level } = this;
    const { x, y, dx, dy } = touch;
    const box = level.nodeOf(name);
    const picture = this.pictureFor(box, move);
    // an invisible box stays where it is while its picture comes
    const isGliding = level.isGliding(box) || level.isGliding(picture ?? box);
    const isThere = box.active && (level.slide || !isGliding);
    if (isThere && picture?.active) this.seen.add(picture);
    const place = this.isLost || level.slide ? { x: x - dx, y: y - dy } : box.worldPosition;
    this.hasSlipped = !isThere || level.isHeld(name);
    if (this.hasSlipped) return;
    if (Math.hypot(x - touch.startX, y - touch.startY) >= LIFTED) this.lift(box, move, picture);
    this.regain(box);
    box.worldPosition = { x: place.x + dx, y: place.y + dy };
    const layer = level.findNode('tempRoot') ?? level.findNode('dragLayer');
    if (layer && box.parent !== layer) level.homes.lend(box, layer);
    this.reach(move, box);
    this.place = box.worldPosition;
  }

  /** Whether it isn't where the hand has brought it: a result may have moved it, or put it home. */
  get isLost(): boolean {
    return this.hasSlipped || distance(this.level.nodeOf(this.box!).worldPosition, this.place) > 1;
  }

  sweep(other: Name): void {
    const { homes } = this.level;
    const node = this.level.nodeOf(other);
    homes.halt(node);
    homes.lend(node, this.level.nodeOf(this.box!));
    this.swept.add(other);
  }
  /** What was picked up lies beside the box again. */
  spread(): Name[] {
    const { level } = this;
    const box = level.nodeOf(this.box!);
    // a result may have taken some out of the hand
    const names = [...this.swept].filter(name => level.nodeOf(name).parent === box);
    for (const name of names) level.homes.lend(level.nodeOf(name), box.parent!);
    this.swept.clear();
    return names;
  }

  private lift(box: Node, move: PlanMove | undefined, picture: Node | undefined): void {
    if (picture) {
      this.level.homes.record(picture);
      picture.active = true;
      this.level.homes.lend(picture, box);
      this.pictures.set(box, { picture, place: picture.position, isSeen: this.seen.has(picture) });
    }
    this.look(box, move, true);
  }

  /** The picture that an invisible box takes along once it is lifted. */
  private pictureFor(box: Node, move: PlanMove | undefined): Node | undefined {
    return move?.carry && !this.pictures.has(box) ? this.level.nodeOf(move.carry, { box: box.name, nth: 0 }) : undefined;
  }

  /** A result may have put its picture home, while the hand carries the box on. */
  private regain(box: Node): void {
    const load = this.pictures.get(box);
    if (!load || load.picture.parent === box || this.level.isGliding(load.picture)) return;
    this.level.homes.lend(load.picture, box);
    load.picture.position = load.place;
  }

  /** A thing looks different in the hand. */
  private look(box: Node, move: PlanMove | undefined, isLifted: boolean): void {
    const at = { box: box.name, nth: 0 };
    for (const name of eachName(move?.held)) this.level.nodeOf(name, at).active = isLifted;
    for (const name of eachName(move?.away)) this.level.nodeOf(name, at).active = !isLifted;
  }

  /** The box lies somewhere again. The picture of an invisible one is at its own place, as it was. */
  putDown(box: Node, move: PlanMove | undefined): void {
    const load = this.pictures.get(box);
    this.look(box, move, false);
    if (!load) return;
    this.pictures.delete(box);
    this.level.homes.restoreNode(load.picture);
    load.picture.active = load.isSeen;
  }

  /** It flies home, unless it is caught on the way, stays where it was let go, or a result moves it. */
  async bringHome(box: Node, move: PlanMove | undefined): Promise<void> {
    if (move?.stays && isInReach(box)) this.level.homes.stay(box);
    else if (!this.level.isGliding(box) && !(await this.level.homes.back(box))) return;
    this.putDown(box, move);
    this.level.guide.redraw();
  }

  /** A tool comes to a thing and takes it. */
  fetch(move: PlanMove, tool: Node, thing: Node): void {
    const [goal, tip] = [thing, solid(tool)].map(node => centreOf(node.worldBox()));
    const { x, y } = tool.worldPosition;
    this.place = tool.worldPosition = { x: x + goal.x - tip.x, y: y + goal.y - tip.y };
    this.reach(move, tool);
  }

  /** A tool takes the nearest thing under its tip, one at a time. */
  private reach(move: PlanMove | undefined, tool: Node): void {
    const { level } = this;
    if (!move?.takes || heldBy(level, move, tool)) return;
    const tip = centreOf(solid(tool).worldBox());
    const apart = (name: Name) => distance(level.nodeOf(name).worldPosition, tip);
    const isUnder = (name: Name) =>
      !level.ledger.isGone(name) && !level.isHeld(name) && level.nodeOf(name).isShown && level.nodeOf(name).holds(tip);
    const [thing] = eachName(move.takes)
      .filter(isUnder)
      .sort((a, b) => apart(a) - apart(b));
    if (!thing) return;
    this.hasTaken = true;
    level.nodeOf(thing).moveTo(tool);
    void level.play([{ to: { [thing]: tool.toLocal(tip) }, for: 0.1 }]);
    void level.play(move.taken, { box: thing, nth: 0 });
  }
}
