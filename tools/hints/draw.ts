/** Makes the pictures of hint pages while their level is played: what lies around a thing, as it looks just before it is touched. */
import type { ImageSource } from 'pixi.js';
import { centreOf, type Node, type Rect, rectHolds, type Scene, Skeleton, Sprite, uniteRects } from '../../src/engine/index.ts';
import { StepLevel } from '../../src/levelscript/common/kit/StepLevel.ts';
import { atRest } from '../../src/levelscript/common/kit/TouchFollower.ts';
import type { Screen } from '../../src/view/Screen.ts';
import { explained, type Move } from '../play/moves.ts';
import type { Player } from '../play/Player.ts';
import { arrange, HALF, MOST_PARTS, type Shot, scaleFor, WHOLE, windowAround } from './arrange.ts';
import { guidesIn } from './guides.ts';
import { Landing } from './Landing.ts';
import { type Mark, marksOf } from './marks.ts';
import type { HintPage } from './pages.ts';

/** Pixels of a shot for each of the picture. */
const SHARPER = 1.15;
/** Pixels a unit where a shot shows the whole screen, to become one of several parts. */
const SHARP_PART = 0.6;
/** Units around what has to be seen. */
const MARGIN = 30;

/** Lets what appears, leaves, moves or pours do so, as long as that takes no more than two seconds. */
export async function settle(scene: Scene, frame: () => Promise<void>): Promise<void> {
  const shown = () => [...scene.root.all()].filter(node => node.isShown);
  const look = () => shown().reduce((sum, node) => sum + node.opacity + node.x + node.y, 0);
  const isPouring = () => shown().some(node => node.get(Skeleton)?.willEnd);
  for (let still = 0, frames = 0, before = look(); still < 3 && frames < 120; frames++) {
    await frame();
    const now = look();
    still = now === before && !isPouring() ? still + 1 : 0;
    before = now;
  }
}

/** Lets what comes into view from beyond the screen's edge do so as a whole. */
async function flyIn(thing: Node, screen: Rect, frame: () => Promise<void>): Promise<void> {
  for (let before: Rect | undefined; thing.isShown; ) {
    const { x, y, width, height } = thing.worldBox();
    const isWhole = rectHolds(screen, { x, y }) && rectHolds(screen, { x: x + width, y: y + height });
    if (isWhole || (before?.x === x && before.y === y)) return;
    before = { x, y, width, height };
    await frame();
  }
}

/** Takes shots while a level is played, and makes the pictures of its hint pages from them. */
export class HintPainter {
  private readonly shots = new Map<HintPage, Shot[]>();
  /** Moves that no shot shows yet, by page. */
  private readonly missing: Map<HintPage, Move[]>;
  /** Marks of things whose place isn't known yet. */
  private readonly aloft = new Set<Mark>();
  private landing?: Landing;

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly screen: Screen,
    private readonly pages: HintPage[],
  ) {
    this.missing = new Map(pages.map(page => [page, page.moves]));
  }

  get isDone(): boolean {
    return !this.landing && [...this.missing.values()].every(moves => !moves.length);
  }

  /** To be called before each move. The canvas may have another size afterwards. */
  async before(move: Move, player: Player, frame: () => Promise<void>): Promise<void> {
    this.landing?.see();
    await this.shootBefore(move, player, frame);
    const mark = [...this.aloft].find(one => isOne(one.move, move));
    const goal = mark && player.find(move.to!);
    this.landing = mark && goal ? new Landing(mark, goal, this.screen.scene.root) : undefined;
    if (mark) this.aloft.delete(mark);
  }

  private async shootBefore(move: Move, player: Player, frame: () => Promise<void>): Promise<void> {
    const page = this.pages.find(({ moves }) => moves.some(({ line }) => line === move.line));
    const missing = (page && this.missing.get(page)) ?? [];
    const first = missing.findIndex(other => isOne(other, move));
    if (!page || first < 0) return;
    await settle(this.screen.scene, frame);
    // what can be seen for a moment only has to come again
    const thing = move.verb === 'wait' ? undefined : await player.open(move.what, move.until);
    if (thing) await flyIn(thing, this.screen.scene.root.box(), frame);
    if (thing) await this.rightMoment(thing, frame);
    const find = (name: string) => player.find(name);
    const isThere = ({ what }: Move) => {
      const thing = find(what);
      return thing?.isShown && rectHolds(this.screen.scene.root.box(), centreOf(thing.worldBox()));
    };
    const next = missing.slice(first + 1).findIndex(other => move.verb === 'draw' || !isAlike(other, move) || !isThere(other));
    const shown = missing.slice(first, next < 0 ? undefined : first + 1 + next);
    const left = missing.filter(other => !shown.some(one => isSame(one, other)));
    const shots = this.shots.get(page) ?? [];
    // what the text names comes first
    const told = new Set(left.filter(({ remark }) => remark).map(({ line }) => line));
    const room = MOST_PARTS - shots.length - (move.remark ? 0 : told.size);
    this.missing.set(page, left);
    if (room > 0) this.shots.set(page, [...shots, this.shoot(shown, find, !shots.length && !left.length)]);
  }

  /** Where a tap counts only at times, lets such a time begin, as long as that takes no more than three seconds. */
  private async rightMoment(thing: Node, frame: () => Promise<void>): Promise<void> {
    const { level } = this;
    const when = level?.openMoves().find(({ boxes }) => boxes.includes(thing.name))?.row.move.when;
    if (!level || !when) return;
    for (let right = 0, frames = 0; right < 7 && frames < 180; frames++) {
      right = when(level, atRest(thing)) ? right + 1 : 0;
      await frame();
    }
  }

  private get level(): StepLevel | undefined {
    return [...this.screen.scene.root.all()].flatMap(node => node.get(StepLevel) ?? [])[0];
  }

  /** By the keys of their pages. */
  pictures(player: Player): Map<string, HTMLCanvasElement> {
    const hand = imageOf(player.find('guideHand')!);
    return new Map([...this.shots].map(([{ key }, shots]) => [key, arrange(shots, hand)]));
  }

  private shoot(moves: Move[], find: (name: string) => Node | undefined, isAlone: boolean): Shot {
    const { view, scene } = this.screen;
    const { root } = scene;
    const screen = root.box();
    const marks = marksOf(moves, find, root);
    const area = marks.length ? within(marks.map(one => one.area).reduce(uniteRects), screen) : screen;
    const scale = scaleFor(area, isAlone ? WHOLE : HALF);
    // how the others will lie isn't known yet
    const frame = isAlone ? windowAround(area, { width: WHOLE.width / scale, height: WHOLE.height / scale }, screen) : screen;
    const middle = centreOf(frame);
    const hidden = guidesIn(root);
    for (const node of hidden) node.active = false;
    // only what is seen is drawn: without a graphics card each pixel takes its time
    view.resize(frame.width, frame.height, isAlone ? scale * SHARPER : SHARP_PART);
    Object.assign(root, { x: -middle.x, y: -middle.y });
    view.draw();
    const picture = copyOf(this.canvas, this.canvas.width);
    Object.assign(root, { x: 0, y: 0 });
    for (const node of hidden) node.active = true;
    for (const mark of marks) if (mark.move.verb === 'drag') this.aloft.add(mark);
    return { picture, frame, area, marks, isOrdered: !this.areOpen(moves.map(({ what }) => what)) };
  }

  /** Whether the player can touch any of these first. */
  private areOpen(boxes: string[]): boolean {
    const open = new Set(this.level?.openMoves().flatMap(move => move.boxes));
    return new Set(boxes).size === boxes.length && boxes.every(box => open.has(box));
  }
}

const isOne = (a: Move, b: Move) => a.line === b.line && a.what === b.what;

/** Whether the first one tells enough: of strokes that stand in one line, and of paths that are drawn. */
const isSame = (a: Move, b: Move) =>
  a.text === b.text ? a.what === b.what || (!a.to && explained[a.verb]!.way.length > 0) : a.verb === 'draw' && isAlike(a, b);

/** Whether one picture can show both. */
const isAlike = (a: Move, b: Move) => a.verb === b.verb && kindOf(a) === kindOf(b);
const kindOf = ({ what, to }: Move) => (to ?? what).replace(/\d+/g, '');

export function copyOf(canvas: HTMLCanvasElement, width: number): HTMLCanvasElement {
  const height = Math.round((width * canvas.height) / canvas.width);
  const copy = Object.assign(document.createElement('canvas'), { width, height });
  const pen = copy.getContext('2d')!;
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(canvas, 0, 0, width, height);
  return copy;
}

function imageOf(node: Node): CanvasImageSource {
  const { texture } = node.need(Sprite).frame!;
  const { resource } = texture.image as ImageSource;
  return resource as ImageBitmap;
}

function within(area: Rect, screen: Rect): Rect {
  const x = Math.max(area.x - MARGIN, screen.x);
  const y = Math.max(area.y - MARGIN, screen.y);
  return {
    x,
    y,
    width: Math.min(area.x + area.width + MARGIN, screen.x + screen.width) - x,
    height: Math.min(area.y + area.height + MARGIN, screen.y + screen.height) - y,
  };
}
