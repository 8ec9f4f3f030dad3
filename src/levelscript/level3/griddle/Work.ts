import type { Node, Point } from '../../../engine/index.ts';
import type { Result } from './recipe.ts';
import { Trail } from './Trail.ts';

/** How far a tool works to all sides, and what is poured. */
const RUBBED = 120;
const POURED = 180;
/** A tool at work is heard every so many units. */
const HEARD = 260;

/** A tool on the griddle, led by the finger. Where it has been stays as it left it, however often it is taken up. */
export class Work {
  readonly trail: Trail;
  readonly tool: Node;
  /** From the finger to the tool. */
  private readonly aside: Point;
  /** Units since it was heard. */
  private way = HEARD;

  constructor(dict: Record<string, Node>, { tool, over, flows, wipes = [], leaves = [], boils }: Result, isHot: boolean) {
    const nodes = (labels: string[]) => labels.map(label => dict[label]);
    const wiped = nodes(wipes).filter(({ active }) => active);
    const left = nodes(isHot && boils ? [...leaves, boils] : leaves);
    this.tool = dict[tool!];
    this.aside = this.tool.position;
    this.trail = new Trail(new Set(dict[over!].children), wiped, left, flows ? POURED : RUBBED);
  }

  /** The finger is at this point of world space. Answers what the tool has reached, its way there, and whether that is heard. */
  leadTo(place: Point): { reached: Node[]; way: Point; isHeard: boolean } {
    const { tool, aside, trail } = this;
    const { x, y } = tool.worldPosition;
    tool.worldPosition = { x: place.x + aside.x, y: place.y + aside.y };
    const way = { x: tool.worldPosition.x - x, y: tool.worldPosition.y - y };
    this.way += Math.hypot(way.x, way.y);
    const isHeard = this.way > HEARD;
    if (isHeard) this.way = 0;
    return { reached: trail.to(place), way, isHeard };
  }
}
