import { distance, type Node, type Point, type Rect, stopTweens, type Tween, tween } from '../../../engine/index.ts';

interface Home {
  parent: Node;
  position: Point;
  scaleX: number;
  scaleY: number;
  angle: number;
  /** The siblings that lie over it, the lowest first. */
  above: readonly Node[];
}

/** Boxes on their way home. */
const flights = new WeakMap<Node, Tween<Node>>();

/** Whether a node flies home, by itself or with what it lies in: it doesn't belong where it is just now. */
export const isFlying = (node: Node): boolean => flights.has(node) || (node.parent !== null && isFlying(node.parent));

/** The opacity at which nodes arrive that fade now, or are hidden soon. */
export const fadesTo = new WeakMap<Node, number>();

/** Remembers where boxes belong, and brings them back there. */
export class Homes {
  private readonly homes = new Map<Node, Home>();
  /** What the hand has taken up, and in what it hangs there. */
  private readonly lent = new WeakMap<Node, Node>();

  /** @param speed of a returning box, units a second */
  constructor(private readonly speed: number) {}

  /** Here it belongs from now on. */
  record(box: Node): void {
    const { parent, position, scaleX, scaleY, angle } = box;
    if (parent)
      this.homes.set(box, { parent, position, scaleX, scaleY, angle, above: parent.children.slice(parent.children.indexOf(box) + 1) });
  }

  /** The hand takes it up: it hangs in the hand's layer, or in what is carried. */
  lend(box: Node, holder: Node): void {
    this.lent.set(box, holder);
    box.moveTo(holder);
  }
  /** What a beat moves is no longer in the hand: it lies there among its old neighbours. */
  reclaim(box: Node): void {
    const home = this.homes.get(box);
    if (home && this.isLent(box)) box.moveTo(home.parent);
  }

  /** A beat moved it: what has a home has it here now, among its old neighbours. */
  settle(box: Node): void {
    const home = this.homes.get(box);
    if (!home) return;
    if (home.parent === box.parent) sortIn(box, home);
    this.record(box);
  }

  /** It belongs where it lies, whatever carried it there. */
  stay(box: Node): void {
    const home = this.homes.get(box);
    if (home) box.moveTo(home.parent);
    this.settle(box);
  }

  /** Where it belongs, in its parent's space; where it is, if it has no home. */
  placeOf(box: Node): Point {
    return this.homes.get(box)?.position ?? box.position;
  }

  /** What it covers of the screen where it belongs, wherever it is. */
  areaOf(box: Node): Rect {
    const home = this.homes.get(box);
    const { width, height } = box.worldBox();
    const { x, y } = home ? home.parent.toWorld(home.position) : box.worldPosition;
    return { x: x - width / 2, y: y - height / 2, width, height };
  }

  /** Whether it is in the hand, or waits where the player let it go. */
  isLent(box: Node): boolean {
    return this.lent.get(box) === box.parent;
  }

  /** Looks at things as they lie at home, though the player may have some in hand. */
  atHome<T>(look: () => T): T {
    // what is used up lies in the hand's layer too, out of sight
    const away = [...this.homes].filter(([box]) => box.active && (flights.has(box) || this.isLent(box)));
    const returns = away.map(([box, home]) => {
      const { parent, position } = box;
      sortIn(box, home);
      box.position = home.position;
      return () => {
        parent!.addChild(box);
        box.position = position;
      };
    });
    const seen = look();
    for (const putBack of returns) putBack();
    return seen;
  }

  /** Puts it home at once and shows it. */
  restoreNode(box: Node): void {
    const home = this.homes.get(box);
    if (!home || !box.isValid) return;
    stopTweens(box);
    flights.delete(box);
    fadesTo.delete(box);
    sortIn(box, home);
    const { position, scaleX, scaleY, angle } = home;
    Object.assign(box, { position, scaleX, scaleY, angle, opacity: 255, active: true });
  }

  /** Flies home, above its siblings or in another layer. Answers whether it came there. */
  async back(box: Node, layer?: Node): Promise<boolean> {
    const home = this.homes.get(box);
    if (!home || !box.isValid) return false;
    // what never left may be fading in there; what was caught on its last step home lies over its siblings
    if (box.parent === home.parent && distance(box.position, home.position) < 1) {
      sortIn(box, home);
      return true;
    }
    box.moveTo(layer ?? home.parent);
    const goal = box.parent!.toLocal(home.parent.toWorld(home.position));
    const flight = tween(box).to(distance(box.position, goal) / this.speed, goal);
    flights.set(box, flight);
    await flight.start();
    if (flights.get(box) !== flight || !box.isValid) return false;
    flights.delete(box);
    if (box.active) this.restoreNode(box);
    // a result has hidden it meanwhile, and may show it again
    else if (box.parent === home.parent) sortIn(box, home);
    return true;
  }

  /** It was caught in flight. */
  halt(box: Node): void {
    const flight = flights.get(box);
    flights.delete(box);
    flight?.stop();
  }
}

/** Some of its siblings may be away too. */
function sortIn(box: Node, { parent, above }: Home): void {
  const siblings = parent.children.filter(sibling => sibling !== box);
  const index = siblings.findIndex(sibling => above.includes(sibling));
  parent.insertChild(box, index < 0 ? siblings.length : index);
}
