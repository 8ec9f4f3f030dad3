import { centreOf, distance, machine, type Node, PageView, type Point, type Scene, ScrollView } from '../../src/engine/index.ts';
import { gestures } from '../../src/levelscript/common/kit/gestures.ts';
import { below } from '../../src/levelscript/common/labels.ts';
import { wayPast } from './detour.ts';
import { explained, type Move, readMoves } from './moves.ts';

/** Units that a finger goes in a frame. */
const PACE = 60;
/** Seconds of play that a move may take to become possible. */
const PATIENCE = 30;
const FRAMES_A_SECOND = 60;

/** Anything in a scene that ignores touches for a while, such as a level whose result still plays. */
interface Busy {
  isBusy?: boolean;
}

export interface Manner {
  /** Every drag misses first, a second finger joins in, and every node is touched again at once. */
  clumsy?: boolean;
  /** Waits for no result: touches whatever can be seen, this many seconds after the last touch. */
  hasty?: number;
  /** Moves that aren't possible within these seconds of waiting for a touch are left out; otherwise they end the play with an Error. */
  skipAfter?: number;
  /** Called when a move has become possible, before it is made. */
  before?: (move: Move) => Promise<void>;
}

/** Fingers for a scene: touches the screen where nodes lie, so that a covered node is found out. */
export class Player {
  private last?: Point[];

  /** @param frame lets one frame of the scene pass */
  constructor(
    private readonly scene: Scene,
    private readonly frame: () => Promise<void>,
    private readonly manner: Manner = {},
  ) {}

  /** Plays a text as `readMoves` explains it, or its first moves. Stops early when `isOver` answers true. */
  async play(text: string, isOver = () => false, count = Number.POSITIVE_INFINITY): Promise<void> {
    for (const move of readMoves(text).slice(0, count)) {
      if (isOver()) return;
      try {
        await this.make(move);
      } catch (error) {
        if (this.manner.skipAfter === undefined) throw new Error(`Line ${move.line}, "${move.text}": ${(error as Error).message}`);
      }
    }
  }

  async wait(seconds: number): Promise<void> {
    for (let i = 0; i < seconds * FRAMES_A_SECOND; i++) await this.frame();
  }

  /** Does the last stroke again at once, whatever lies there by now. */
  async again(): Promise<void> {
    if (this.last) await this.stroke(this.last);
  }

  /** Puts a finger down, leads it through all points and lifts it at the last one. */
  async stroke(points: Point[], rest = 0): Promise<void> {
    this.last = points;
    const { touches } = this.scene;
    const fingers = this.manner.clumsy ? [0, 1] : [0];
    let { x, y } = points[0];
    for (const finger of fingers) touches.begin(finger, x, y);
    await this.frame();
    for (const goal of points.slice(1)) {
      while (x !== goal.x || y !== goal.y) {
        const part = PACE / distance({ x, y }, goal);
        if (part >= 1) ({ x, y } = goal);
        else {
          x += (goal.x - x) * part;
          y += (goal.y - y) * part;
        }
        for (const finger of fingers) touches.move(finger, x, y);
        await this.frame();
      }
    }
    await this.wait(rest);
    for (const finger of fingers) touches.end(finger, x, y);
    await this.frame();
  }

  /** Two fingers come together in the middle of the screen. */
  private async zoomOut(): Promise<void> {
    const { touches } = this.scene;
    for (const side of [1, -1]) touches.begin(side, 0, 300 * side);
    for (let apart = 300; apart > 50; apart -= 5) {
      for (const side of [1, -1]) touches.move(side, 0, apart * side);
      await this.frame();
    }
    for (const side of [1, -1]) touches.end(side, 0, 50 * side);
  }

  private async make(move: Move): Promise<void> {
    if (move.verb === 'wait') {
      // players read of some waits: there is something to see
      if (move.remark) await this.manner.before?.(move);
      if (!move.until) return this.wait(move.seconds ?? 1);
      for (let i = 0; !this.holds(move.until) && i < PATIENCE * FRAMES_A_SECOND; i++) await this.frame();
      return;
    }
    if (move.verb === 'zoom') return this.zoomOut();
    if (move.verb === 'random') {
      machine.random = () => Number(move.what);
      return;
    }
    let made = 0;
    // before its turn comes, what a move hides in the end is hidden too
    if (move.until?.startsWith('!')) await this.appearance(move.until.slice(1));
    if (this.manner.hasty && move.until) {
      await this.gesture({ ...move, until: undefined });
      made++;
    }
    for (; move.until ? !this.holds(move.until) : made < move.times; made++) {
      if (made > 200) throw new Error(`done 200 times, and still not "${move.until}"`);
      await this.gesture(move);
    }
  }

  /** Waits until a node is shown. When nothing happens for a second, it has been there before and is used up. */
  private async appearance(path: string): Promise<void> {
    for (let frames = 0, idle = 0; !this.holds(path) && idle < FRAMES_A_SECOND && frames < PATIENCE * FRAMES_A_SECOND; frames++) {
      if (!isBusy(this.scene.root.all())) idle++;
      await this.frame();
    }
  }

  private async gesture(move: Move): Promise<void> {
    let node = await this.open(move.what, move.until);
    if (node && this.manner.before) {
      await this.manner.before(move);
      // that may take so long that the moment has passed
      node = await this.open(move.what, move.until);
    }
    if (!node) return;
    if (this.manner.hasty) await this.rested(node);
    const from = this.gripOf(node);
    const { way, taps, stays } = explained[move.verb] ?? gestures.tap;
    const along = (length: number) => way.map(({ x, y }) => ({ x: from.x + length * x, y: from.y + length * y }));
    if (move.verb === 'drag') await this.drag(node, move.to!);
    else if (move.verb === 'draw') await this.stroke([from, ...this.find(move.to!)!.children.map(placeOf)]);
    else if (move.verb === 'rub') {
      const strokes = Math.ceil(((move.seconds ?? 2) * FRAMES_A_SECOND * PACE) / 160);
      await this.stroke([from, ...Array.from({ length: strokes }, (_, i) => along(80)[i % way.length])]);
    } else for (let tap = 0; tap < taps; tap++) await this.stroke([from, ...along(220)], move.seconds ?? stays);
    if (this.manner.clumsy) await this.stroke([from]);
    if (this.manner.hasty) await this.wait(this.manner.hasty * (0.5 + machine.random()));
  }

  private async drag(node: Node, to: string): Promise<void> {
    const goal = this.find(to);
    if (!goal) throw new Error(`there is no "${to}"`);
    if (this.manner.clumsy) {
      const { x, y } = placeOf(goal);
      await this.stroke([placeOf(node), { x: x > 0 ? -360 : 360, y: y > 0 ? -650 : 650 }]);
      await this.rested(node);
      await this.open(node);
    }
    const from = this.gripOf(node);
    const isListed = lineOf(node).some(up => up.get(ScrollView));
    // pulled aside, a list would scroll
    const start = isListed ? [from, { x: from.x, y: from.y + 100 }] : [from];
    const others = [...below(this.scene.root)].filter(other => takesTouches(other) && other.isShown && !lineOf(other).includes(node));
    await this.stroke([
      ...start.slice(0, -1),
      ...wayPast(
        others.map(other => other.worldBox()),
        start.at(-1)!,
        placeOf(goal),
      ),
    ]);
  }

  /** Waits until a refused node is back where it belongs; one that never rests isn't waited for long. */
  private async rested(node: Node): Promise<void> {
    for (let i = 0, before = placeOf(node); i < 2 * FRAMES_A_SECOND; i++) {
      await this.frame();
      const now = placeOf(node);
      if (distance(before, now) === 0) return;
      before = now;
    }
  }

  /** Waits until a touch would reach the node. Nothing when meanwhile no more touches are needed. */
  async open(what: string | Node, enough?: string): Promise<Node | undefined> {
    const { skipAfter = PATIENCE } = this.manner;
    for (let frames = 0, idle = 0; ; frames++) {
      if (enough && this.holds(enough)) return undefined;
      const node = typeof what === 'string' ? this.find(what) : what;
      const obstacle = node ? this.obstacle(node) : `there is no "${what}"`;
      if (node && !obstacle) return node;
      if (!isBusy(this.scene.root.all())) idle++;
      if (idle > skipAfter * FRAMES_A_SECOND || frames >= PATIENCE * FRAMES_A_SECOND) throw new Error(obstacle);
      await this.frame();
    }
  }

  /** Its middle. After wild touches things lie on each other: then any part will do that can be seen. */
  private gripOf(node: Node): Point {
    const middle = placeOf(node);
    if (this.manner.skipAfter === undefined) return middle;
    const { width, height } = node.worldBox();
    const [dx, dy] = [width, height].map(size => Math.min(45, size * 0.35));
    const corners = [-dx, dx].flatMap(x => [-dy, dy].map(y => ({ x: middle.x + x, y: middle.y + y })));
    return [middle, ...corners].find(place => this.scene.touches.targetAt(place) === node) ?? middle;
  }

  private obstacle(node: Node): string | undefined {
    if (!node.isShown) return `"${node.name}" is hidden`;
    // the screen itself hears what nothing else does
    const { touches, root } = this.scene;
    const place = this.gripOf(node);
    if (lineOf(node).some(up => up.clip && !up.clip(place))) {
      scrollTo(node);
      return `"${node.name}" is out of view`;
    }
    const target = touches.targetAt(place);
    if (!target || target === root)
      return `nothing takes touches at the place of "${node.name}" (${Math.round(place.x)}, ${Math.round(place.y)})`;
    const related = [...lineOf(node), ...below(node)].filter(other => other !== root);
    if (!related.includes(target) && related.some(takesTouches)) return `"${node.name}" is covered by "${target.path}"`;
    return !this.manner.hasty && isBusy(lineOf(target)) ? 'the level still takes no touches' : undefined;
  }

  /** By its label, or by a path that begins with one; what is shown comes first. */
  find(path: string): Node | undefined {
    const [label, ...way] = path.split('/');
    const found = [...below(this.scene.root)]
      .filter(node => node.name === label)
      .map(node => (way.length ? node.find(way.join('/')) : node))
      .filter(node => node !== null);
    return found.find(node => node.isShown) ?? found[0];
  }

  /** 'label': it is shown; '!label': it isn't. */
  private holds(state: string): boolean {
    const isWanted = !state.startsWith('!');
    return (this.find(state.replace('!', ''))?.isShown ?? false) === isWanted;
  }
}

const placeOf = (node: Node): Point => centreOf(node.worldBox());
const takesTouches = (node: Node) => node.listensTo('touchstart') || node.listensTo('touchend');

function isBusy(nodes: Iterable<Node>): boolean {
  for (const { components } of nodes) if (components.some(component => (component as Busy).isBusy)) return true;
  return false;
}

/** Lets the list that holds the node glide on, or turn its pages, until the node can be seen. */
function scrollTo(node: Node): void {
  const line = lineOf(node);
  const list = line.map(up => up.get(ScrollView)).find(found => found);
  if (list instanceof PageView) list.current = list.pages.findIndex(page => line.includes(page));
  else list?.scrollTo(list.offsetOf(node));
}

/** The node and its parents. */
function lineOf(node: Node): Node[] {
  const line = [node];
  for (let up = node.parent; up; up = up.parent) line.push(up);
  return line;
}
