import { distance, ease, Mask, type Node, type Point, type Shape, tween } from '../../engine/index.ts';

/** Half the width of what a tool works on at once. */
const REACH = 95;
/** So far a finger goes until the line gets another point. */
const STEP = 14;
/** Seconds until the rest is done too. */
const REST = 0.4;
/** From anywhere on a plate to all of it. */
const ALL = 760;

/** The way of a tool over a plate. Exactly there layers are wiped off, and others are left behind. */
export class Trail {
  private readonly masks: Mask[];
  private readonly shapes: Shape[] = [];
  private line: Point[] = [];

  /** @param places where the tool has to pass; it may leave out one in six */
  constructor(
    private readonly places: Set<Node>,
    private readonly wiped: readonly Node[],
    left: readonly Node[],
    private readonly spared = Math.floor(places.size / 6),
  ) {
    for (const layer of left) layer.active = true;
    this.masks = [...wiped, ...left].map(layer => {
      const mask = layer.get(Mask) ?? layer.add(Mask);
      return Object.assign(mask, { shape: 'drawn', inverted: wiped.includes(layer) });
    });
  }

  get isDone(): boolean {
    return this.places.size <= this.spared;
  }

  /** The tool goes on to a point of world space. Answers which places it has reached. */
  to(point: Point): Node[] {
    const last = this.line.at(-1);
    if (last && distance(last, point) < STEP) return [];
    const reached = [...this.places].filter(({ worldPosition }) => fromLine(worldPosition, last ?? point, point) < REACH);
    for (const place of reached) this.places.delete(place);
    if (!last) {
      this.line = [point];
      this.shapes.push({ kind: 'circle', ...point, radius: REACH, fill: 0xffffff });
    } else {
      if (this.line.length > 1) this.shapes.pop();
      this.line.push(point);
      this.shapes.push({ kind: 'line', points: this.line, stroke: { color: 0xffffff, width: 2 * REACH } });
    }
    this.draw(this.shapes);
    return reached;
  }

  /** The next point begins another stroke. */
  lift(): void {
    this.line = [];
  }

  /** What is left is done from the tool on in all directions. */
  async finish(): Promise<void> {
    const { shapes } = this,
      centre = this.line.at(-1) ?? { x: 0, y: 0 },
      draw = (radius: number) => this.draw([...shapes, { kind: 'circle', ...centre, radius, fill: 0xffffff }]);
    let radius = REACH;
    const spreading = {
      isValid: true,
      get radius() {
        return radius;
      },
      set radius(value) {
        radius = value;
        draw(value);
      },
    };
    await tween(spreading).to(REST, { radius: ALL }, ease.sineInOut).start();
    for (const layer of this.wiped) layer.active = false;
    for (const mask of this.masks) mask.destroy();
  }

  private draw(shapes: readonly Shape[]): void {
    for (const mask of this.masks) {
      const there = ({ x, y }: Point) => mask.node.toLocal({ x, y });
      mask.shapes = shapes.map(shape =>
        'points' in shape ? { ...shape, points: shape.points.map(there) } : { ...shape, ...there(shape) },
      );
    }
  }
}

/** How far a point is from a straight line between two others. */
function fromLine(point: Point, from: Point, to: Point): number {
  const [dx, dy] = [to.x - from.x, to.y - from.y],
    along = ((point.x - from.x) * dx + (point.y - from.y) * dy) / (dx * dx + dy * dy || 1),
    part = Math.min(1, Math.max(0, along));
  return distance(point, { x: from.x + part * dx, y: from.y + part * dy });
}
