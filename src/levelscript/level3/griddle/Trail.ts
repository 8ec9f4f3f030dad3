import { distance, distanceToLine, ease, Mask, type Node, type Point, tween } from '../../../engine/index.ts';

/** Units from one blot of the way to the next one. */
const STEP = 50;
/** Smaller blots lie all around the first one, and some around the others, so that no edge is straight: their size and number. */
const BUMP = 0.26;
const ROUND = 11;
const MORE = 3;
/** Seconds until the rest is done too. */
const REST = 0.4;
/** From anywhere on a plate to all of it. */
const ALL = 760;

interface Blot extends Point {
  radius: number;
}

/** The way of a tool over a plate. Exactly there layers are wiped off, and others are left behind. */
export class Trail {
  private readonly masks: Mask[];
  private readonly blots: Blot[] = [];
  private readonly spared: number;
  private last?: Point;

  /**
   * @param places where the tool has to pass; it may leave out one in six
   * @param reach how far it works to all sides
   */
  constructor(
    private readonly places: Set<Node>,
    private readonly wiped: readonly Node[],
    private readonly left: readonly Node[],
    private readonly reach: number,
  ) {
    this.spared = Math.floor(places.size / 6);
    for (const layer of left) layer.active = true;
    // what another tool has half done stays so until this one is through
    const whole = [...wiped, ...left].filter(layer => !layer.get(Mask));
    this.masks = whole.map(layer => Object.assign(layer.add(Mask), { shape: 'drawn', inverted: wiped.includes(layer) }));
  }

  get isDone(): boolean {
    return this.places.size <= this.spared;
  }

  /** The tool goes on to a point of world space. Answers which places it has reached. */
  to(point: Point): Node[] {
    const { last = point, reach, blots } = this;
    const way = distance(last, point);
    if (this.last && way < STEP) return [];
    const reached = [...this.places].filter(({ worldPosition }) => distanceToLine(worldPosition, last, point) < reach);
    const parts = Math.max(1, Math.floor(way / STEP));
    for (const place of reached) this.places.delete(place);
    for (let i = 1; i <= parts; i++) {
      const x = last.x + ((point.x - last.x) * i) / parts;
      const y = last.y + ((point.y - last.y) * i) / parts;
      const far = reach * (1 - BUMP);
      for (let left = this.last ? MORE : ROUND; left > 0; left--) {
        const turn = blots.length * 2.4;
        blots.push({ x: x + far * Math.cos(turn), y: y + far * Math.sin(turn), radius: reach * BUMP });
      }
      blots.push({ x, y, radius: far * 1.05 });
    }
    this.last = point;
    this.draw(blots);
    return reached;
  }

  /** The next point begins another stroke. */
  lift(): void {
    this.last = undefined;
  }

  /** As if no tool had been here. */
  undo(): void {
    for (const layer of this.left) layer.active = false;
    for (const mask of this.masks) mask.destroy();
  }

  /** What is left is done from the tool on in all directions. */
  async finish(): Promise<void> {
    const { blots } = this;
    const last = blots.at(-1)!;
    const draw = (radius: number) => this.draw([...blots, { ...last, radius }]);
    let { radius } = last;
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

  private draw(blots: readonly Blot[]): void {
    for (const mask of this.masks)
      mask.shapes = blots.map(({ x, y, radius }) => ({ kind: 'circle', ...mask.node.toLocal({ x, y }), radius, fill: 0xffffff }));
  }
}
