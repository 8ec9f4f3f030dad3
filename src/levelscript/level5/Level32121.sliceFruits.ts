import {
  distance,
  Label,
  Mask,
  machine,
  type Node,
  type Point,
  Skeleton,
  Sprite,
  segmentsMeet,
  stopTweens,
  type Touch,
  tween,
} from '../../engine/index.ts';
import type { PlanLevel, Sound } from '../common/kit/Plan.ts';
import { LevelUtil } from '../common/LevelUtil.ts';

interface Kind {
  /** To be cut. */
  count: number;
  /** That cut one through. */
  strokes: number;
  /** So many first strokes take a chip off; the others only loosen a piece. */
  chips?: number;
  sound: Sound;
}
/** By the numbers in the prefab's labels. */
const KINDS: Record<number, Kind> = {
  // watermelon and pineapple
  1: { count: 1, strokes: 5, sound: 'daguo_effect' },
  2: { count: 1, strokes: 15, chips: 10, sound: 'daguo_effect' },
  // orange, passion fruit, mango and blueberry
  3: { count: 2, strokes: 1, sound: 'zhongguo_effect' },
  4: { count: 3, strokes: 1, sound: 'zhongguo_effect' },
  5: { count: 2, strokes: 1, sound: 'xiaoshuiguo_effect' },
  6: { count: 5, strokes: 1, sound: 'xiaoshuiguo_effect' },
};
const isBig = (kind: number): boolean => KINDS[kind].strokes > 1;

type Range = readonly [least: number, most: number];
/** Ways up from below the screen, left, middle and right: the start, the degrees, and the speeds to the side and up. */
const LANES: { x: Range; angle: Range; aside: Range; up: Range }[] = [
  { x: [-300, -200], angle: [75, 84], aside: [600, 800], up: [1400, 1750] },
  { x: [0, 0], angle: [75, 105], aside: [400, 400], up: [1500, 1800] },
  { x: [200, 300], angle: [90, 105], aside: [600, 800], up: [1500, 1800] },
];
/** On screens less than twice as high as wide. */
const LOWER: Range = [1400, 1600];
const some = ([least, most]: Range): number => least + (most - least) * machine.random();
const toward = (degrees: number, length: number): Point => {
  const angle = (degrees * Math.PI) / 180;
  return { x: length * Math.cos(angle), y: length * Math.sin(angle) };
};

/** Units a second, a second. */
const GRAVITY = -1000;
/** Seconds between two throws, and how many fruits may be in the air before one. */
const REST = 0.5;
const CROWD = 3;
/** Seconds until a row of cuts is broken. */
const COMBO = 2;
const ZOOM = 1.8;
/** From here down a big fruit can't be hit: it would hang too low. */
const LOWEST = -200;

/** Radius of the chunks in the middle of a big fruit with many pieces, their number, and a radius that holds all of it. */
const CORE = 65;
const CHUNKS = 6;
const FRUIT = 260;
/** So much further from the middle of the fruit lies what is loose. */
const LOOSE = 1.3;

interface Falling {
  node: Node;
  velocity: Point;
}
interface Fruit extends Falling {
  kind: number;
  /** It was hit, and hangs in the air. */
  isHeld: boolean;
  strokes: number;
  /** Which way the stroke over it went when it cut. */
  way?: Point;
}

/** Fruits fly up and fall, and the player cuts them with strokes, until all of the list are cut. */
export function sliceFruits(level: PlanLevel): Promise<void> {
  return new FruitSlicing(level).play();
}

class FruitSlicing {
  private readonly air: Node;
  /** Shows a stroke until the first cut. */
  private readonly hand: Node;
  /** The kind of each fruit that is still to be cut. */
  private left = Object.entries(KINDS).flatMap(([kind, { count }]) => Array<number>(count).fill(Number(kind)));
  private fruits: Fruit[] = [];
  private pieces: Falling[] = [];
  private sinceThrow = REST;
  private combo = { count: 0, time: 0 };

  constructor(private readonly level: PlanLevel) {
    this.air = level.nodeOf('s1_throw_fruits');
    this.hand = level.nodeOf('s1_hand');
  }

  play(): Promise<void> {
    const { level } = this;
    const blade = level.nodeOf('s1_flash_gas');
    level.listen('s1_touchNode', {
      down: (_, touch) => {
        blade.worldPosition = touch;
        blade.active = true;
        return true;
      },
      move: (_, touch) => {
        blade.worldPosition = touch;
        this.stroke(touch);
        return true;
      },
      up: () => {
        blade.active = false;
        for (const fruit of this.fruits) fruit.way = undefined;
      },
    });
    this.showStroke(0.4);
    return new Promise(resolve => {
      void level.eachFrame(frames => {
        this.live(frames / 60);
        if (!this.left.length) resolve();
        return !this.left.length && !this.pieces.length;
      });
    });
  }

  /** A hand strokes over the middle. Without a rest it goes to and fro. */
  private showStroke(rest = 0): void {
    const { hand } = this;
    const stroke = tween(hand)
      .set({ x: -150 })
      .to(rest ? 0.7 : 0.25, { x: 150 });
    void (rest ? stroke.delay(rest) : stroke.to(0.25, { x: -150 })).forever().start();
    hand.active = true;
  }

  private live(seconds: number): void {
    this.fruits = this.fruits.filter(fruit => fruit.isHeld || fall(fruit, seconds));
    this.pieces = this.pieces.filter(piece => fall(piece, seconds));
    for (const { node, isHeld } of this.fruits) if (!isHeld) node.child('f')!.angle += 120 * seconds;
    this.combo.time -= seconds;
    this.sinceThrow += seconds;
    if (this.fruits.length > CROWD || this.sinceThrow < REST) return;
    this.sinceThrow = 0;
    const kinds = this.kindsToThrow();
    if (kinds.length) this.throwFruit(LevelUtil.getRandomItem(kinds));
  }

  /** The big ones come alone and last. What is in the air already is left out. */
  private kindsToThrow(): number[] {
    const small = this.left.filter(kind => !isBig(kind));
    const kinds = small.length ? small : this.left.slice(0, 1);
    for (const { kind } of this.fruits) if (kinds.includes(kind)) kinds.splice(kinds.indexOf(kind), 1);
    return kinds;
  }

  private throwFruit(kind: number): void {
    const { air } = this;
    const { width, height } = air.scene!.root;
    const lane = LevelUtil.getRandomItem(LANES);
    const angle = some(lane.angle);
    const node = this.level.nodeOf(`pre_s1_ft_${kind}`).clone();
    air.addChild(node);
    node.active = true;
    node.position = { x: some(lane.x), y: -height / 2 - 100 };
    const velocity = { x: toward(angle, some(lane.aside)).x, y: toward(angle, some(width / height < 0.5 ? lane.up : LOWER)).y };
    this.fruits.push({ node, velocity, kind, isHeld: false, strokes: 0 });
  }

  /** Each fruit takes one cut from a stroke, until it turns back. */
  private stroke({ x, y, dx, dy }: Touch): void {
    if (!dx && !dy) return;
    const here = { x, y };
    const before = { x: x - dx, y: y - dy };
    for (const fruit of [...this.fruits]) {
      if (isBig(fruit.kind) && fruit.node.y < LOWEST) continue;
      const { way } = fruit;
      const isOver = isHit(fruit, before, here);
      if (!isOver) fruit.way = undefined;
      // up and down does as well as left and right
      if (!isOver || (way && way.x * dx + way.y * dy >= 0)) continue;
      fruit.way = { x: dx, y: dy };
      this.cut(fruit, here, (Math.atan2(dy, dx) * 180) / Math.PI);
    }
  }

  /** @param angle of the stroke, in degrees */
  private cut(fruit: Fruit, here: Point, angle: number): void {
    const { level, air } = this;
    const { node, kind } = fruit;
    stopTweens(this.hand);
    this.hand.active = false;
    fruit.isHeld = true;
    fruit.strokes++;
    this.countCombo(node);
    this.flash('pre_s1_xx', air.toLocal(here), angle);
    this.flash(`pre_s1_fb_${kind}`, node.position, 0);
    void level.playLevelSound(KINDS[kind].sound);
    if (isBig(kind)) {
      this.hew(fruit, here);
      this.tellCuts(fruit);
    } else this.halve(node, angle);
    if (fruit.strokes === KINDS[kind].strokes) this.finish(fruit);
  }

  /** The halves lie on both sides of the stroke, and show what is in the fruit. */
  private halve(fruit: Node, angle: number): void {
    const turn = fruit.child('f')!.angle;
    const speed = some([200, 300]);
    for (const [name, side] of [
      ['c1', 90],
      ['c2', -90],
    ] as const) {
      const half = fruit.child(name)!;
      half.angle = angle;
      half.children[0].angle = turn - angle;
      this.letFall(half, toward(angle + side, speed));
    }
  }

  /** A big fruit comes close, and loses a piece with each stroke, from its rim where the blade is; or only looser ones. */
  private hew({ node, kind, strokes }: Fruit, here: Point): void {
    const { strokes: all, chips = 0 } = KINDS[kind];
    const whole = node.child('f')!;
    const pieces = node.children.filter(piece => piece !== whole);
    const outward = () => some([0, 360]);
    if (whole.active) {
      node.angle = ((whole.angle + 180) % 360) - 180;
      whole.active = false;
      crack(pieces);
      void tween(node).to(0.2, { angle: 0 }).start();
    }
    this.focus(node.position, ZOOM);
    if (strokes === all) for (const piece of pieces) this.letFall(piece, toward(outward(), some([200, 300])));
    else if (strokes <= chips) {
      const blade = node.toLocal(here);
      const wayTo = (piece: Node) => distance(piece.position, blade);
      const [chip] = pieces.slice(0, -CHUNKS).sort((a, b) => wayTo(a) - wayTo(b));
      this.letFall(chip, { x: 3 * chip.x, y: 3 * chip.y });
    } else {
      const piece = pieces[(strokes - chips - 1) % pieces.length];
      piece.position = { x: LOOSE * piece.x, y: LOOSE * piece.y };
    }
  }

  /** How many cuts are left, and at first how they are made. */
  private tellCuts({ kind, strokes }: Fruit): void {
    const { level } = this;
    const all = KINDS[kind].strokes;
    if (strokes < 3) this.showStroke();
    level.nodeOf('s1_cuts').active = strokes < all;
    level.nodeOf('s1_cuts_left').need(Label).text = `来回划！还差 ${all - strokes} 刀`;
    level.nodeOf('s1_cuts_done').need(Sprite).fillRange = strokes / all;
  }

  private letFall(piece: Node, velocity: Point): void {
    piece.active = true;
    piece.moveTo(this.air);
    this.pieces.push({ node: piece, velocity });
  }

  private finish(fruit: Fruit): void {
    const { level, left } = this;
    const { kind } = fruit;
    this.fruits = this.fruits.filter(other => other !== fruit);
    fruit.node.destroy();
    left.splice(left.indexOf(kind), 1);
    if (isBig(kind)) this.focus({ x: 0, y: 0 }, 1);
    const more = left.filter(other => other === kind).length;
    const item = `s1_top_item${kind}`;
    if (more) level.nodeOf(`${item}/count`).need(Label).text = `×${more}`;
    else void level.play([{ hide: `${item}/count`, from: { [`${item}/tick`]: { scale: -1, opacity: -255 } }, for: 0.5 }]);
  }

  /** Brings a place into the middle of the screen. */
  private focus({ x, y }: Point, scale: number): void {
    stopTweens(this.air);
    void tween(this.air)
      .to(0.2, { x: -scale * x, y: -scale * y, scale })
      .start();
  }

  /** A copy of an effect plays once. */
  private flash(name: string, place: Point, angle: number): void {
    const effect = this.level.nodeOf(name).clone();
    const skeleton = effect.need(Skeleton);
    this.air.addChild(effect);
    Object.assign(effect, { position: place, angle, active: true });
    skeleton.onComplete(() => effect.destroy());
    skeleton.play('animation');
  }

  private countCombo(fruit: Node): void {
    const { combo, level } = this;
    const label = level.nodeOf('s1_combo');
    const { x, y } = label.parent!.toLocal(fruit.toWorld({ x: -150, y: 150 }));
    combo.count = combo.time > 0 ? combo.count + 1 : 1;
    combo.time = COMBO;
    if (combo.count < 2) return;
    label.need(Label).text = `连击 ×${combo.count}`;
    stopTweens(label);
    // beside the fruit, but on the screen
    Object.assign(label, { x: Math.max(-240, Math.min(240, x)), y: Math.min(400, y), scale: 0, opacity: 0, active: true });
    void tween(label).to(0.2, { scale: 1, opacity: 255 }).delay(COMBO).to(0.1, { opacity: 0 }).start();
  }
}

/** Parts a fruit into wedges round its middle, with a ring of further ones where there are many. */
function crack(pieces: Node[]): void {
  const inner = pieces.length > 8 ? CHUNKS : 0;
  const outer = pieces.length - inner;
  for (const [i, piece] of pieces.entries()) {
    const isInner = i >= outer;
    const count = isInner ? inner : outer;
    const [near, far] = isInner ? [0, CORE] : [inner ? CORE : 0, FRUIT];
    const wide = 360 / count;
    const start = 20 + wide * (i % count);
    const arc = (radius: number) => Array.from({ length: 7 }, (_, step) => toward(start + (wide * step) / 6, radius));
    const outline = [...arc(near), ...arc(far).reverse()];
    const place = toward(start + wide / 2, near + CORE / 2);
    piece.need(Mask).polygon(outline.map(({ x, y }) => ({ x: x - place.x, y: y - place.y })));
    piece.children[0].position = { x: -place.x, y: -place.y };
    Object.assign(piece, { position: place, active: true });
  }
}

/** Answers whether it is still in the air; otherwise it is gone. */
function fall({ node, velocity }: Falling, seconds: number): boolean {
  node.x += velocity.x * seconds;
  node.y += velocity.y * seconds + (GRAVITY * seconds ** 2) / 2;
  velocity.y += GRAVITY * seconds;
  if (node.y > -1000) return true;
  node.destroy();
  return false;
}

/** A stroke must cross a small fruit's border; in a big one its end is enough. */
function isHit({ node, kind }: Fruit, before: Point, here: Point): boolean {
  const corners = node.worldCorners();
  return corners.some((corner, i) => segmentsMeet(before, here, corner, corners[(i + 1) % 4])) || (isBig(kind) && node.holds(here));
}
