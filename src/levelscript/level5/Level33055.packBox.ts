import { centreOf, clock, type Node, type Point, stopTweens, type Touch, tween } from '../../engine/index.ts';
import { hasStayed } from '../common/kit/gestures.ts';
import { Hand } from '../common/kit/Hand.ts';
import { checkIsIntersection } from '../common/kit/hits.ts';
import { picturesIn } from '../common/kit/looks.ts';
import type { PlanLevel } from '../common/kit/Plan.ts';
import type { Touched } from '../common/kit/TouchFollower.ts';

/** Width and height of a block of the box. A food takes as many of them as its node is large. */
const BLOCK = 100;
/** Seconds without a food in the box after which a hand shows what has to be cut or turned. */
const PATIENCE = 6;
/** Seconds of a flight home. */
const HOME = 0.1;

/**
 * All foods have to lie side by side in a box. The scallion is too long for it until the knife has cut it, and the cucumber until
 * a double tap has turned it.
 */
export const packBox = (level: PlanLevel): Promise<void> => new Packing(level).play();

class Packing {
  private readonly blocks: readonly Node[];
  private readonly foods: readonly Node[];
  private readonly knife: Node;
  private readonly scallion: Node;
  private readonly cucumber: Node;
  private readonly starts = new Map<Node, Point>();
  /** The blocks that each packed food takes. */
  private readonly packed = new Map<Node, readonly Node[]>();
  private readonly hand: Hand;
  /** The last touch was a tap on it. A second one makes a double tap, however slow the finger is. */
  private tapped?: Node;
  /** What the player tried to pack although it is too long. */
  private refused?: Node;
  private since = clock.now;
  private isPointing = false;
  private allPacked = () => {};

  constructor(private readonly level: PlanLevel) {
    this.blocks = level.nodeOf('cj1_blocks').children;
    this.foods = ['item_12', 'item_32', 'item_4', 'item_5', 'item_6'].map(name => level.nodeOf(name));
    [this.knife, this.scallion, this.cucumber] = ['item_2', 'item_11', 'item_31'].map(name => level.nodeOf(name));
    this.hand = new Hand(level.nodeOf('guideHand'));
  }

  async play(): Promise<void> {
    for (const piece of [...this.foods, this.knife, this.scallion, this.cucumber]) {
      this.starts.set(piece, piece.position);
      this.level.listen(piece.name, {
        down: () => this.take(piece),
        move: (_, touch) => this.carry(piece, touch),
        up: touched => void this.drop(piece, touched),
      });
    }
    const guide = this.level.every(0.2, () => this.guide());
    await new Promise<void>(resolve => {
      this.allPacked = resolve;
    });
    guide.cancel();
    this.rest();
  }

  private take(piece: Node): boolean {
    // what is cut or turned stays where it is
    const isWorkedOn = this.level.isGliding(piece) || (piece === this.scallion && !this.knife.active);
    if (this.level.isBusy || isWorkedOn) return false;
    this.rest();
    stopTweens(piece);
    this.packed.delete(piece);
    // above the others
    piece.parent!.addChild(piece);
    void this.level.playLevelSound('f31935/naqi_effect');
    return true;
  }

  private carry(piece: Node, { dx, dy }: Touch): boolean {
    piece.position = { x: piece.x + dx, y: piece.y + dy };
    this.light(piece);
    this.since = clock.now;
    return true;
  }

  private async drop(piece: Node, touched: Touched): Promise<void> {
    const blocks = this.blocksBelow(piece);
    const isCut = [this.knife, this.scallion].includes(piece) && checkIsIntersection(this.knife, this.scallion);
    const isTap = hasStayed(touched);
    const isSecondTap = isTap && this.tapped === piece;
    this.tapped = isTap ? piece : undefined;
    this.light();
    void this.level.playLevelSound('fang_effect');
    if (this.fits(piece, blocks)) {
      const [block] = blocks;
      const [cell] = cellsOf(piece);
      const { x, y } = block.worldPosition;
      this.packed.set(piece, blocks);
      await tween(piece)
        .to(0.3, { x: piece.x + x - cell.x, y: piece.y + y - cell.y })
        .start();
      if (this.foods.every(food => this.packed.has(food))) this.allPacked();
      return;
    }
    if (isCut && !touched.lost) return this.cut();
    if (isSecondTap && piece === this.cucumber) return this.turn();
    if ([this.scallion, this.cucumber].includes(piece)) {
      this.refused = piece;
      // the hand comes as soon as it lies at home again
      this.since = clock.now - PATIENCE + 3 * HOME;
    }
    await tween(piece).to(HOME, this.starts.get(piece)!).start();
  }

  private async cut(): Promise<void> {
    stopTweens(this.scallion);
    await this.level.play([
      { hide: 'item_2', to: { item_11: this.starts.get(this.scallion)! }, for: 0.1 },
      { sound: 'f31935/qiecai_effect', play: 'cj1_knifeSk' },
      { hide: 'item_11', show: 'item_12' },
      { by: { cj1_paper: { x: -750 } }, for: 0.4 },
    ]);
  }

  private async turn(): Promise<void> {
    stopTweens(this.cucumber);
    await this.level.play([
      { sound: 'zhuan_effect', hide: 'cj1_turnTip', to: { item_31: { ...this.level.nodeOf('item_32').position, angle: 90 } }, for: 0.3 },
      { hide: 'item_31', show: 'item_32' },
    ]);
  }

  // --- the blocks

  /** For each cell of a piece the nearest block within half a cell, where there is one. */
  private blocksBelow(piece: Node): Node[] {
    return cellsOf(piece).flatMap(cell => {
      const isNear = ({ worldPosition: { x, y } }: Node) => Math.max(Math.abs(x - cell.x), Math.abs(y - cell.y)) < BLOCK / 2;
      return this.blocks.find(isNear) ?? [];
    });
  }

  private fits(piece: Node, blocks: readonly Node[]): boolean {
    const taken = [...this.packed.values()].flat();
    return piece !== this.knife && blocks.length === cellsOf(piece).length && !blocks.some(block => taken.includes(block));
  }

  /** Shows on the blocks below a piece whether it fits there. */
  private light(piece?: Node): void {
    const below = piece ? this.blocksBelow(piece) : [];
    const isRight = piece !== undefined && this.fits(piece, below);
    for (const block of this.blocks) {
      const isBelow = below.includes(block);
      block.child('blue')!.active = isBelow && isRight;
      block.child('red')!.active = isBelow && !isRight;
    }
  }

  // --- the hand that shows the way

  private rest(): void {
    this.since = clock.now;
    this.isPointing = false;
    this.hand.rest();
  }

  private guide(): void {
    const { knife, scallion, cucumber } = this;
    const tooLong = [this.refused, scallion, cucumber].find(piece => piece?.active);
    if (!tooLong || this.isPointing || this.level.isBusy || clock.now - this.since < PATIENCE) return;
    this.isPointing = true;
    const start = centreOf((tooLong === scallion ? knife : cucumber).worldBox());
    void this.hand.act(() =>
      tooLong === scallion
        ? { gesture: 'drop', start, carry: { goal: centreOf(scallion.worldBox()), pictures: picturesIn(knife) } }
        : { gesture: 'double', start },
    );
  }
}

/** The middles of the blocks that a piece would cover. */
function cellsOf({ width, height, worldPosition: { x, y } }: Node): Point[] {
  const along = (size: number, middle: number) => Array.from({ length: size / BLOCK }, (_, i) => middle + (i + 0.5) * BLOCK - size / 2);
  return along(width, x).flatMap(cellX => along(height, y).map(cellY => ({ x: cellX, y: cellY })));
}
