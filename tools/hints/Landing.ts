import { centreOf, distance, type Node, type Point, rectHolds, uniteRects } from '../../src/engine/index.ts';
import { picturesIn } from '../../src/levelscript/common/kit/looks.ts';
import { guidesIn } from './guides.ts';
import type { Mark } from './marks.ts';

/** A place so many times as large as the thing has room for others, such as a table with plates. */
const ROOMY = 2;
/** Units that a picture moves at least when it was carried. */
const CARRIED = 20;

/** Lets an arrow end where its thing will lie: on a large place that is where something new is seen after the drop. */
export class Landing {
  private readonly before: Map<Node, Point>;

  constructor(
    private readonly mark: Mark,
    private readonly goal: Node,
    private readonly scene: Node,
  ) {
    this.before = this.look();
  }

  /** To be called when the result has played. */
  see(): void {
    const { goal, mark } = this;
    const { width, height } = goal.worldBox();
    const place = { x: -width / 2, y: -height / 2, width, height };
    if (width * height < ROOMY * mark.ring.width * mark.ring.height) return;
    const guides = new Set(guidesIn(this.scene));
    const fresh = [...this.look()].filter(([node, at]) => {
      const known = this.before.get(node);
      return rectHolds(place, at) && !guides.has(node) && (!known || distance(known, at) > CARRIED);
    });
    if (!fresh.length) return;
    const middle = centreOf(goal.worldBox());
    const landed = centreOf(fresh.map(([node]) => node.worldBox()).reduce(uniteRects));
    const tip = mark.way[1];
    mark.way[1] = { x: tip.x + landed.x - middle.x, y: tip.y + landed.y - middle.y };
  }

  /** All pictures, measured from the middle of the goal, as the whole scene may glide away. */
  private look(): Map<Node, Point> {
    const middle = centreOf(this.goal.worldBox());
    return new Map(
      picturesIn(this.scene).map(node => {
        const { x, y } = centreOf(node.worldBox());
        return [node, { x: x - middle.x, y: y - middle.y }];
      }),
    );
  }
}
