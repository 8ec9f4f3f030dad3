import { distance, type Node, type Point, stopTweens, tween } from '../../../engine/index.ts';

interface Home {
  parent: Node;
  position: Point;
  scaleX: number;
  scaleY: number;
  angle: number;
  /** The siblings that lie over it, the lowest first. */
  above: readonly Node[];
}

/** Remembers where boxes belong, and brings them back there. */
export class Homes {
  private readonly homes = new Map<Node, Home>();

  /** @param speed of a returning box, units a second */
  constructor(private readonly speed: number) {}

  /** Here it belongs from now on. */
  record(box: Node): void {
    const { parent, position, scaleX, scaleY, angle } = box;
    if (parent)
      this.homes.set(box, { parent, position, scaleX, scaleY, angle, above: parent.children.slice(parent.children.indexOf(box) + 1) });
  }

  /** A beat moved it: what has a home has it here now. */
  settle(box: Node): void {
    if (this.homes.has(box)) this.record(box);
  }

  /** Where it belongs, in its parent's space; where it is, if it has no home. */
  placeOf(box: Node): Point {
    return this.homes.get(box)?.position ?? box.position;
  }

  /** Puts it home at once and shows it. */
  restoreNode(box: Node): void {
    const home = this.homes.get(box);
    if (!home || !box.isValid) return;
    stopTweens(box);
    // some of its siblings may be away too
    const siblings = home.parent.children.filter(sibling => sibling !== box),
      index = siblings.findIndex(sibling => home.above.includes(sibling));
    home.parent.insertChild(box, index < 0 ? siblings.length : index);
    const { position, scaleX, scaleY, angle } = home;
    Object.assign(box, { position, scaleX, scaleY, angle, opacity: 255, active: true });
  }

  /** Flies home, above its siblings. */
  async back(box: Node): Promise<void> {
    const home = this.homes.get(box);
    if (!home || !box.isValid) return;
    box.moveTo(home.parent);
    await tween(box)
      .to(distance(box.position, home.position) / this.speed, { ...home.position })
      .start();
    if (box.active) this.restoreNode(box);
  }
}
