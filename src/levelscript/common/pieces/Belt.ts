import { Component, cornersOf, type Node, type Point } from '../../../engine/index.ts';
import { isHalted } from '../halt.ts';
import { LevelUtil } from '../LevelUtil.ts';

/**
 * Carries its children, the plates, clockwise round the edge of its node. They start at the upper left corner one after the other
 * and keep equal distances. It stands still while the game does.
 */
export class Belt extends Component {
  /** Seconds along the top or the bottom, and along a side. */
  across = 1;
  down = 1;
  /** From the second lap on it runs so much slower: 0.1 is a tenth of its speed. */
  slow = 1;
  private time = 0;

  /** Puts one item on each plate, in any order. */
  load(items: readonly Node[]): void {
    const shuffled = LevelUtil.fisherYatesShuffle([...items]);
    for (const [i, plate] of this.node.children.entries()) {
      plate.addChild(shuffled[i]);
      shuffled[i].position = { x: 0, y: 0 };
    }
  }

  override update(dt: number): void {
    if (isHalted()) return;
    const { children: plates } = this.node;
    const lap = 2 * (this.across + this.down);
    this.time += this.time < lap ? dt : dt * this.slow;
    for (const [i, plate] of plates.entries()) plate.position = this.placeAfter(Math.max(0, this.time - (lap * i) / plates.length) % lap);
  }

  private placeAfter(seconds: number): Point {
    const corners = cornersOf(this.node.box()).reverse();
    let left = seconds;
    for (const [i, from] of corners.entries()) {
      const leg = i % 2 ? this.down : this.across;
      const to = corners[(i + 1) % corners.length];
      if (left < leg) return { x: from.x + ((to.x - from.x) * left) / leg, y: from.y + ((to.y - from.y) * left) / leg };
      left -= leg;
    }
    return corners[0];
  }
}
