import { Label, machine, type Node, type Point, Sprite, type Touch, tween } from '../../../engine/index.ts';
import { nodesApart } from '../kit/hits.ts';
import { TouchFollower } from '../kit/TouchFollower.ts';
import { AUDIO_URL } from '../LevelConstant.ts';
import type { PuzzleLevel } from './PuzzleLevel.ts';

/** A name cut in two. */
export interface CutName {
  id: string;
  left: string;
  right: string;
}

/** Names cut in two, and the blocks on which their halves lie. */
export interface NameBoard {
  names: readonly CutName[];
  /** The block that is copied for each name. It holds `leftNode` and `rightNode`, each with a text. */
  block: Node;
  /** Where the blocks lie, in their parent's space. */
  places: readonly Point[];
  /** A half trades places with one of its side that is nearer than this. */
  snap: number;
  /** A half can also be laid where a whole name has been. */
  reuses: boolean;
  /** The block had both halves of a name, and they are gone. */
  joined(id: string, block: Node): void;
}

interface Half {
  id: string;
  node: Node;
  side: 'leftNode' | 'rightNode';
  block: Node;
  /** It has found its other half and can't be seen any more. */
  isJoined: boolean;
}

/** Seconds of a flight to a block. */
const FLIGHT = 0.2;

/** Halves of names that the player swaps until each lies beside its other half. In the scene they are called 'left7' and 'right7'. */
export class Halves {
  private readonly halves: Half[] = [];
  private readonly follower = new TouchFollower();
  private grip: Point = { x: 0, y: 0 };
  private allJoined = () => {};

  constructor(
    private readonly level: PuzzleLevel,
    private readonly board: NameBoard,
  ) {}

  /** Deals the halves; over when all names are whole. */
  play(): Promise<void> {
    const { names, block: template, places } = this.board;
    const rights = displaced(names);
    names.forEach((name, i) => {
      const block = template.clone();
      block.position = places[i];
      block.scale = 0;
      block.active = true;
      template.parent!.addChild(block);
      void tween(block).to(0.3, { scale: 1 }).start();
      this.addHalf('leftNode', block, name.id, name.left);
      this.addHalf('rightNode', block, rights[i].id, rights[i].right);
    });
    return new Promise(resolve => {
      this.allJoined = resolve;
    });
  }

  private addHalf(side: Half['side'], block: Node, id: string, text: string): void {
    const node = block.child(side)!;
    const half = { id, node, side, block, isJoined: false };
    node.name = side.replace('Node', id);
    node.children.find(child => child.get(Label))!.need(Label).text = text;
    this.halves.push(half);
    this.follower.listen(node, {
      down: (_, touch) => this.pick(half, touch),
      move: (_, touch) => {
        node.worldPosition = { x: touch.x + this.grip.x, y: touch.y + this.grip.y };
      },
      up: () => void this.drop(half),
    });
  }

  private pick({ node, block }: Half, touch: Touch): boolean {
    if (this.level.isBusy) return false;
    const { x, y } = node.worldPosition;
    this.grip = { x: x - touch.x, y: y - touch.y };
    // above all others
    block.parent!.addChild(block);
    block.addChild(node);
    return true;
  }

  private async drop(half: Half): Promise<void> {
    if (!half.node.isValid) return;
    const { level, board, halves } = this;
    const apart = (other: Half) => nodesApart(other.node, half.node);
    void level.playClickSound();
    const [other] = halves
      .filter(one => one !== half && one.side === half.side && (board.reuses || !one.isJoined) && apart(one) < board.snap)
      .sort((a, b) => apart(a) - apart(b));
    const free = level.busy();
    const moved = other ? [half, other] : [half];
    if (other) [half.block, other.block] = [other.block, half.block];
    await Promise.all(moved.map(one => this.goHome(one)));
    free();
    if (level.isValid && !level.isEnd) for (const { block } of moved) this.join(block);
  }

  private async goHome({ node, side, block }: Half): Promise<void> {
    const home = this.board.block.child(side)!;
    node.moveTo(block);
    await tween(node).to(FLIGHT, home.position).start();
    if (block.isValid) block.insertChild(node, home.parent!.children.indexOf(home));
  }

  private join(block: Node): void {
    const { level, halves, board } = this;
    const pair = halves.filter(half => half.block === block);
    const [{ id, isJoined }, other] = pair;
    if (id !== other.id || isJoined) return;
    for (const half of pair) {
      half.isJoined = true;
      half.node.active = false;
    }
    block.need(Sprite).enabled = false;
    void level.playRemoteSound(AUDIO_URL.SUC);
    level.deleteTip(id);
    board.joined(id, block);
    if (halves.every(half => half.isJoined)) this.allJoined();
  }
}

/** Shuffles so that nothing stays where it was. */
function displaced<T>(list: readonly T[]): T[] {
  const mixed = [...list];
  for (let i = mixed.length - 1; i > 0; i--) {
    const j = Math.floor(machine.random() * i);
    [mixed[i], mixed[j]] = [mixed[j], mixed[i]];
  }
  return mixed;
}
