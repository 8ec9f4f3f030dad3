import { centreOf, cornersOf, machine, type Node, type Point, type Rect, stopTweens, type Touch, tween } from '../../../engine/index.ts';
import { hasStayed } from '../kit/gestures.ts';
import { checkIsIntersection, checkPointInColliderOrNode, nodesApart } from '../kit/hits.ts';
import { TouchFollower } from '../kit/TouchFollower.ts';
import { AUDIO_URL } from '../LevelConstant.ts';
import type { PuzzleLevel } from './PuzzleLevel.ts';
import { settle, sway } from './sway.ts';

/**
 * What lies on the board and where it belongs. Pieces, places and areas find each other by the number in their names, their key:
 * the piece '7' belongs on the place 'shiwu_7'; a piece '3,4' fits both 3 and 4.
 */
export interface Board {
  pieces: readonly Node[];
  /** Each piece lies on something of its own, such as a plate on a belt, which goes when the piece has found its place. */
  carried?: boolean;
  /** So far the finger must rise to take a piece out of a list, which scrolls otherwise. */
  lift?: number;
  /** For the anchors of the pieces, in their parent's space. */
  bounds?: { left: number; right: number; bottom: number; top: number };
  /** A piece that is dropped outside of it goes home. */
  zone?: Node;
  /**
   * Holds an area for each key, which the piece must meet. One that is hidden takes nothing. One for several keys, '2,3,4', takes
   * their pieces anywhere, however far from their places.
   */
  areas?: Node;
  /** The middle of the piece must be on its area, and in the zone: for areas side by side. */
  middle?: boolean;
  /** Holds the places. Without them a piece is used up where it is dropped. */
  places?: Node;
  /** The key of a piece's place, where that isn't its own. */
  goes?: Readonly<Record<string, string>>;
  /** How near the anchors of piece and place must be. */
  within?: number;
  /** Places that must be filled before: `{ 14: '12,13' }`. */
  after?: Readonly<Record<string, string>>;
  /** One more condition, in plain code. */
  when?(key: string, piece: Node): boolean;
  /** Seconds of the flight onto the place (0.1). */
  land?: number;
  /** Seconds of the flight home (0.2). */
  back?: number;
  /** The piece itself stays on its place; otherwise the place appears in its stead. */
  stays?: boolean;
  /** What a refused piece does: it goes home, stays where it is, or stays and tilts. Boards whose pieces tilt make no click. */
  miss?: 'home' | 'stay' | 'tilt';
  taken?(piece: Node): void;
  moved?(piece: Node, touch: Touch): void;
  dropped?(piece: Node): void;
  /**
   * The piece was dropped on an area, but may not land there; with a zone, anywhere in it. Beside them nothing is wrong, nor is a tap
   * on a piece that lies there. `allowance` makes it cost something.
   */
  wrong?(piece: Node): void;
  /** A refused piece has stayed where it was dropped, and may lie astray: on the place of another one. */
  left?(piece: Node, isAstray: boolean): void;
  /** Gets what lies on the place now. With a promise the other pieces wait for it. */
  landed?(key: string, shown: Node): void | Promise<void>;
}

interface Home {
  parent: Node;
  position: Point;
  angle: number;
  scale: number;
}

/** Seconds in which a picked piece turns upright and takes the size that it has on its place. */
const LIFT = 0.15;
/** Small pieces can be taken from beside them too: no finger needs to aim better than this. */
const FINGER = 100;
/** In a list that may just have moved on, they are taken by all of their card. */
const CARD = 130;
/** Tints of a thing that was dropped in the wrong place, and of all others. */
const BLAMED = 0xff6a5a;
const PLAIN = 0xffffff;

/**
 * Pieces that the player drags onto their places, one at a time. To be made in `onLevelLoad` where it has to hide the places, so
 * that nobody sees them before.
 */
export class Pieces {
  private readonly loose: Set<Node>;
  /** Keys of the places that are taken. */
  private readonly filled = new Set<string>();
  private readonly follower = new TouchFollower();
  /** Pieces that were left on the place of another. */
  private readonly astray = new Set<Node>();
  /** Pieces that were refused and lie where the player left them. */
  private readonly left = new Set<Node>();
  /** Pieces on their way home; they can be caught. */
  private readonly returning = new Map<Node, Home>();
  private landing = 0;
  /** The piece in the player's hand, where it was, and how far from the finger its anchor is. */
  private held: Node | null = null;
  private home!: Home;
  private grip: Point = { x: 0, y: 0 };
  private allLanded = () => {};

  constructor(
    private readonly level: PuzzleLevel,
    private readonly board: Board,
  ) {
    this.loose = new Set(board.pieces);
    for (const place of board.places && !board.stays ? board.places.children : []) if (keysOf(place).length) place.active = false;
    this.showAreas();
  }

  /** Lets the player begin; over when all pieces have landed. */
  play(): Promise<void> {
    for (const piece of this.loose) this.listen(piece);
    return new Promise(resolve => {
      this.allLanded = resolve;
    });
  }

  /** A piece that had landed can be played again from where it lies now. */
  recall(piece: Node): void {
    for (const key of this.placesOf(piece)) this.filled.delete(key);
    this.loose.add(piece);
    this.listen(piece);
  }

  /**
   * What was put on its place too early lands by itself as soon as it may: it looks right already, and nobody would think of moving
   * it again. To be called when the level has shown further areas.
   */
  catchUp(): void {
    for (const piece of this.left) {
      const key = this.placesOf(piece).find(one => this.fits(piece, one));
      if (key !== undefined) void this.land(piece, key);
    }
  }

  private listen(piece: Node): void {
    piece.touchShape = cornersOf(atLeast(this.board.lift ? CARD : FINGER, piece.box()));
    this.follower.listen(piece, {
      lift: this.board.lift,
      down: (_, touch) => this.pick(piece, touch),
      move: (_, touch) => {
        this.carry(piece, touch);
        this.board.moved?.(piece, touch);
      },
      // nobody chose where a lost one falls
      up: touched => void this.drop(piece, touched.lost || hasStayed(touched)),
    });
  }

  private pick(piece: Node, touch: Touch): boolean {
    const { level, board } = this;
    if (level.isBusy) return false;
    if (this.astray.delete(piece)) settle(piece);
    this.left.delete(piece);
    this.held = piece;
    const { x, y } = piece.worldPosition;
    this.home = this.returning.get(piece) ?? { parent: piece.parent!, position: piece.position, angle: piece.angle, scale: piece.scale };
    this.grip = board.carried ? { x: 0, y: 0 } : { x: x - touch.x, y: y - touch.y };
    if (board.carried) piece.moveTo(level.dict.game);
    // above its siblings
    else piece.parent!.addChild(piece);
    stopTweens(piece);
    void tween(piece)
      .to(LIFT, { angle: 0, scale: this.scaleOnPlace(piece) })
      .start();
    this.carry(piece, touch);
    if (board.lift) void level.playClickSound();
    board.taken?.(piece);
    return true;
  }

  private carry(piece: Node, touch: Touch): void {
    const { x, y } = piece.parent!.toLocal({ x: touch.x + this.grip.x, y: touch.y + this.grip.y });
    const { left = x, right = x, bottom = y, top = y } = this.board.bounds ?? {};
    piece.position = { x: Math.min(right, Math.max(left, x)), y: Math.min(top, Math.max(bottom, y)) };
  }

  private async drop(piece: Node, isBlameless: boolean): Promise<void> {
    this.held = null;
    if (!piece.isValid) return;
    const { level, board } = this;
    const isInZone = !board.zone || this.meets(piece, board.zone);
    const key = isInZone && !level.isEnd ? this.placesOf(piece).find(one => this.fits(piece, one)) : undefined;
    board.dropped?.(piece);
    if (!board.lift && board.miss !== 'tilt') void level.playClickSound();
    if (key === undefined && !isBlameless && !level.isEnd && (board.zone ? isInZone : this.isOnArea(piece))) this.blame(piece);
    if (key !== undefined) await this.land(piece, key);
    else await this.refuse(piece, isInZone ? board.miss : 'home');
  }

  /** Where a wrong drop costs something, the player sees which thing it was. */
  private blame(piece: Node): void {
    const { wrong } = this.board;
    if (!wrong) return;
    wrong(piece);
    piece.color = BLAMED;
    void this.level.rest(1).then(() => {
      piece.color = PLAIN;
    });
  }

  private fits(piece: Node, key: string): boolean {
    const { places, areas, within, when } = this.board;
    if (!this.isTurnOf(key)) return false;
    const area = areas && childOf(areas, key);
    const isShared = area && keysOf(area).length > 1;
    if (area && !this.meets(piece, area)) return false;
    if (places && within !== undefined && !isShared && nodesApart(piece, childOf(places, key)) >= within) return false;
    return when?.(key, piece) ?? true;
  }

  private meets(piece: Node, area: Node): boolean {
    if (!area.isShown) return false;
    return this.board.middle ? checkPointInColliderOrNode(area, piece.worldPosition) : checkIsIntersection(piece, area);
  }

  private isOnArea(piece: Node): boolean {
    return this.board.areas?.children.some(area => this.meets(piece, area)) ?? false;
  }

  private isAstray(piece: Node): boolean {
    const { places, within = 0 } = this.board;
    if (!places) return this.isOnArea(piece);
    return places.children.some(place => keysOf(place).length > 0 && nodesApart(piece, place) < within);
  }

  private isTurnOf(key: string): boolean {
    return !this.filled.has(key) && (this.board.after?.[key]?.split(',').every(other => this.filled.has(other)) ?? true);
  }

  /** In an order of pieces, the areas of those that may land now can be seen. */
  private showAreas(): void {
    const { after, areas } = this.board;
    if (after && areas) for (const area of areas.children) area.active = keysOf(area).some(key => this.isTurnOf(key));
  }

  private async land(piece: Node, key: string): Promise<void> {
    const { level, board } = this;
    const place = board.places && childOf(board.places, key);
    this.landing++;
    this.loose.delete(piece);
    this.left.delete(piece);
    this.filled.add(key);
    this.follower.ignore(piece);
    // what is used up has a sound of its own
    if (place) void level.playRemoteSound(AUDIO_URL.SUC);
    level.deleteTip(key);
    if (board.carried) this.home.parent.active = false;
    this.showAreas();
    if (place) {
      const goal = piece.parent!.toLocal(place.worldPosition);
      stopTweens(piece);
      await tween(piece)
        .to(board.land ?? 0.1, { ...goal, angle: 0, scale: this.scaleOnPlace(piece) })
        .start();
      if (!piece.isValid) return;
      place.active = true;
    }
    if (place && board.stays) piece.moveTo(place);
    else piece.active = false;
    const free = level.busy();
    await board.landed?.(key, place && !board.stays ? place : piece);
    free();
    this.landing--;
    if (!level.isValid) return;
    if (!level.isEnd) this.catchUp();
    if (!this.loose.size && !this.landing) this.allLanded();
  }

  private async refuse(piece: Node, miss: Board['miss'] = 'home'): Promise<void> {
    const { parent, position, angle, scale } = this.home;
    stopTweens(piece);
    if (miss === 'home') {
      piece.moveTo(parent);
      this.returning.set(piece, this.home);
      await tween(piece)
        .to(this.board.back ?? 0.2, { ...position, angle, scale })
        .start();
      this.returning.delete(piece);
    } else {
      this.left.add(piece);
      await tween(piece)
        .to(LIFT, { angle: miss === 'tilt' ? randomTilt() : 0, scale })
        .start();
      if (miss !== 'stay' || this.held === piece || !this.left.has(piece)) return;
      const isAstray = this.isAstray(piece);
      if (isAstray) {
        this.astray.add(piece);
        sway(piece);
      }
      this.board.left?.(piece, isAstray);
    }
  }

  /** The keys of the places that it fits. */
  private placesOf(piece: Node): string[] {
    return keysOf(piece).map(key => this.board.goes?.[key] ?? key);
  }

  /** A piece may lie smaller than it is on its place. */
  private scaleOnPlace(piece: Node): number {
    const { places, stays } = this.board;
    return places && !stays ? childOf(places, this.placesOf(piece)[0]).width / piece.width : piece.scale;
  }
}

/** The box, made as wide and high as that around its middle. */
function atLeast(size: number, box: Rect): Rect {
  const { x, y } = centreOf(box);
  const width = Math.max(size, box.width);
  const height = Math.max(size, box.height);
  return { x: x - width / 2, y: y - height / 2, width, height };
}

/** To either side, so that it looks put down in a hurry. */
const randomTilt = (): number => (machine.random() < 0.5 ? -1 : 1) * (10 + Math.floor(machine.random() * 11));

/** The numbers in its name. */
const keysOf = (node: Node): string[] => node.name.match(/\d+/g) ?? [];

function childOf(holder: Node, key: string): Node {
  const child = holder.children.find(one => keysOf(one).includes(key));
  if (!child) throw new Error(`"${holder.path}" has nothing for piece ${key}: add it to the prefab`);
  return child;
}
