import {
  boxOf,
  distance,
  events,
  Graphics,
  Label,
  Mask,
  type Node,
  type Point,
  Polygon,
  pointInPolygon,
  polygonsMeet,
  type Touch,
  tween,
} from '../../engine/index.ts';
import type { PlanLevel } from '../common/kit/Plan.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { getPolygonArea, lineCutPolygon } from './Level32613.cutPolygon.ts';

/** Kilograms: the whole slab, what is asked for, and how far off it may be. */
const SLAB = 10;
const TARGET = 3;
const TOLERANCE = 0.3;
/** So far two parts move away from the cut between them. */
const GAP = 15;
/** Up to so far beside the landing point a piece comes to lie on the balance. */
const SHIFT = 100;
/** Half of the screen, less a rim: no part of a piece leaves it. */
const SCREEN = { x: 370, y: 600 };

/** The player cuts a slab of meat with straight lines, until what lies on the balance weighs enough. */
export async function cutMeat(level: PlanLevel): Promise<void> {
  const panel = level.nodeOf('nodePanel');
  const block = level.nodeOf('node_choppingBlock');
  const balance = level.nodeOf('node_balance');
  const onBalance = new Set<Node>();
  const [slab] = panel.children;
  const perKilogram = areaOf(slab) / SLAB;
  const task = level.nodeOf('lbl_tips').need(Label).text;
  let weighings = 0;

  const isOnBlock = (point: Point) => pointInPolygon(point, outlineOf(block));
  const write = (label: string, text: string) => {
    level.nodeOf(label).need(Label).text = text;
  };

  function weigh(): number {
    const weight = [...onBalance].reduce((sum, piece) => sum + areaOf(piece), 0) / perKilogram;
    write('lbl_balance', weight.toFixed(2));
    // the whole slab is never right
    level.nodeOf('s1_here').active = !onBalance.size && panel.children.length > 1;
    return weight;
  }

  /** Only a line with both ends on the block cuts what it goes all the way through. */
  function cut(from: Point, to: Point): void {
    const pieces = isOnBlock(from) && isOnBlock(to) ? panel.children : [];
    const cuts = pieces
      .map(piece => ({ piece, parts: lineCutPolygon(piece.toLocal(from), piece.toLocal(to), outlineIn(piece)).filter(isArea) }))
      .filter(({ parts }) => parts.length > 1);
    // the hint is gone by now
    write('lbl_tips', cuts.length ? task : '画过整块肉，别出砧板');
    if (!cuts.length) return;
    events.emit('cut-Piece');
    for (const { piece, parts } of cuts) {
      for (const outline of parts) {
        const part = piece.clone();
        panel.addChild(part);
        shape(part, outline);
        pushOff(part, panel.toLocal(from), panel.toLocal(to));
      }
      onBalance.delete(piece);
      piece.destroy();
    }
    weigh();
  }

  /** Answers whether the meat is weighed out. */
  function drop(piece: Node, home: Point): boolean {
    if (!polygonsMeet(outlineOf(piece), outlineOf(balance))) {
      if (polygonsMeet(outlineOf(piece), outlineOf(block))) onBalance.delete(piece);
      else piece.position = home;
      weigh();
      return false;
    }
    const { x, y } = level.nodeOf('landingPoint').worldPosition;
    piece.worldPosition = { x: x + LevelUtil.getRandomInt(-SHIFT, SHIFT + 1), y };
    onBalance.add(piece);
    void level.playLevelSound('fang_effect');
    const weight = weigh();
    const isEnough = Math.abs(weight - TARGET) <= TOLERANCE + 1e-9;
    write('lbl_tips', isEnough ? LevelUtil.getRandomItem(PRAISE) : remarkOn(weight, ++weighings));
    return isEnough;
  }

  shape(slab, outlineIn(slab));
  await level.rest(0.4);
  await level.play([{ fadeIn: 'cutTipsLable', for: 0.5 }]);
  await new Promise<void>(resolve => {
    events.once('cut-Suc', resolve, level);
    let held: Node | undefined;
    let home: Point = { x: 0, y: 0 };
    level.listen('qieLevel', {
      down(_, touch) {
        held = panel.children.filter(piece => pointInPolygon(touch, outlineOf(piece))).at(-1);
        if (held) {
          home = held.position;
          panel.addChild(held);
        }
        return true;
      },
      move(_, touch) {
        if (held) carry(held, home, touch);
        else drawLine(level, touch, isOnBlock(touch.start) && isOnBlock(touch));
        return true;
      },
      up(_, touch) {
        hideLine(level);
        if (held && drop(held, home)) events.emit('cut-Suc');
        else if (!held) cut(touch.start, touch);
        held = undefined;
      },
    });
  });
  // the meat lies as it was weighed
  level.listen('qieLevel', {});
  write('lbl_balance', `${TARGET.toFixed(2)}kg`);
  await level.play([{ play: 'winParticle' }]);
}

// --- pieces of meat

const outlineIn = (piece: Node) => piece.need(Polygon).points;
const outlineOf = (node: Node) => node.need(Polygon).worldPoints();
const areaOf = (piece: Node) => getPolygonArea(outlineIn(piece));
const isArea = (points: readonly Point[]) => points.length > 2;

/** Gives a piece an outline, in its own space, and lays its origin into the middle, where a finger finds it. */
function shape(piece: Node, points: readonly Point[]): void {
  const sum = points.reduce((a, b) => ({ x: a.x + b.x, y: a.y + b.y }));
  const middle = { x: sum.x / points.length, y: sum.y / points.length };
  const outline = points.map(({ x, y }) => ({ x: x - middle.x, y: y - middle.y }));
  const meat = piece.child('meat')!;
  const mask = piece.need(Mask);
  const edge = piece.child('edge')!.need(Graphics);
  piece.position = { x: piece.x + middle.x, y: piece.y + middle.y };
  meat.position = { x: meat.x - middle.x, y: meat.y - middle.y };
  piece.need(Polygon).points = outline;
  mask.clear();
  mask.polygon(outline);
  edge.clear();
  edge.line([...outline, outline[0]], { stroke: { color: 0x8f3038, width: 5 } });
}

/** Moves a part straight away from the cut between two points of its parent. */
function pushOff(part: Node, a: Point, b: Point): void {
  const along = ((part.x - a.x) * (b.x - a.x) + (part.y - a.y) * (b.y - a.y)) / distance(a, b) ** 2;
  const foot = { x: a.x + (b.x - a.x) * along, y: a.y + (b.y - a.y) * along };
  const step = GAP / (distance(foot, part) || 1);
  void tween(part)
    .by(0.1, { x: (part.x - foot.x) * step, y: (part.y - foot.y) * step })
    .start();
}

/** A piece follows the finger from its home, and the whole of it stays on the screen. */
function carry(piece: Node, home: Point, touch: Touch): void {
  piece.position = { x: home.x + touch.x - touch.startX, y: home.y + touch.y - touch.startY };
  const { x, y, width, height } = boxOf(outlineOf(piece));
  piece.x += Math.max(0, -SCREEN.x - x) - Math.max(0, x + width - SCREEN.x);
  piece.y += Math.max(0, -SCREEN.y - y) - Math.max(0, y + height - SCREEN.y);
}

// --- the line of a cut, with scissors at both ends

function drawLine(level: PlanLevel, touch: Touch, isRight: boolean): void {
  const line = level.nodeOf('nodeLine').need(Graphics);
  const ends = [touch.start, touch];
  level.nodeOf('cutTipsLable').active = false;
  line.clear();
  line.line(
    ends.map(end => line.node.toLocal(end)),
    { stroke: { color: isRight ? 0x000000 : 0xe23b3b, width: 8 }, opacity: 0.6 },
  );
  for (const [i, name] of SCISSORS.entries()) {
    const scissors = level.nodeOf(name);
    scissors.active = true;
    scissors.worldPosition = ends[i];
    scissors.angle = (Math.atan2(touch.y - touch.startY, touch.x - touch.startX) * 180) / Math.PI;
  }
}

function hideLine(level: PlanLevel): void {
  level.nodeOf('nodeLine').need(Graphics).clear();
  for (const name of SCISSORS) level.nodeOf(name).active = false;
}

const SCISSORS = ['scissor1', 'scissor2'];

// --- what the cook says

const PRAISE = ['刚刚好！', '好刀工！', '一两不多，一两不少！'];
const TEASING = ['再试试看。', '是怕切到手指吗？', '你会不会切？'];
const IMPATIENT = ['面都快凉了……', '秤都看累啦！', '要不要我来切？', '客人肚子咕咕叫了。'];

/** The longer it takes, the more impatient he gets. */
function remarkOn(weight: number, weighings: number): string {
  if (weighings > 10) return '切错了！';
  if (weighings > 6) return LevelUtil.getRandomItem(IMPATIENT);
  return LevelUtil.getRandomItem([weight > TARGET ? '切多啦。' : '还不够呢。', ...TEASING]);
}
