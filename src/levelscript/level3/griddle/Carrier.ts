import type { Node, Point, Touch } from '../../../engine/index.ts';
import { Homes } from '../../common/kit/Homes.ts';
import { type Hands, TouchFollower } from '../../common/kit/TouchFollower.ts';
import type { Griddle } from './Griddle.ts';

/** What becomes of a thing that was let go: it is used, it flies home, or it is a tool that stays where it is, to be taken again. */
export type Use = boolean | Node;

/** How a thing is dragged that isn't simply picked up. */
interface Hold {
  lift?: number;
  pulled?(touch: Touch): boolean;
  moved?(): void;
}

/** Units a second. */
const HOMEWARD = 3000;
/** Seconds that the player has to go on with a tool that was let go. */
const BREATH = 1.5;

/** Lets the player drag one thing at a time, over everything else. */
export class Carrier {
  readonly follower = new TouchFollower();
  held?: Node;
  /** Brings a tool home that was let go before its work was done. */
  putAway?: () => Promise<void>;
  /** A dropped thing waits for its turn, or flies home. */
  private isDropping = false;
  private readonly homes = new Homes(HOMEWARD);

  constructor(private readonly level: Griddle) {}

  /** The player is about to see what comes of the last drop, or has something in hand. */
  get isBusy(): boolean {
    return this.held !== undefined || this.isDropping;
  }

  /** It flies home from where there is no use for it. */
  drag(thing: Node, use: () => Use, { lift = 0, pulled, moved }: Hold = {}): void {
    const { level, follower } = this;
    const { moveLayer, ways } = level.dict;
    let grip: Point;
    let grips: readonly Node[] = [];
    const bringBack = async () => {
      this.putAway = undefined;
      hands.lift = lift;
      for (const box of [ways, ...grips]) follower.ignore(box);
      const free = level.busy();
      const flight = this.homes.back(thing, moveLayer);
      moved?.();
      await flight;
      free();
      if (thing.isValid) level.pointOutIn(0);
    };
    const hands: Hands = {
      lift,
      pulled,
      down: ({ box }, touch) => {
        if (this.isDropping || level.isEnd) return false;
        const { x, y } = thing.worldPosition;
        // out of the list it hangs by its middle, and comes to a finger on the griddle
        grip = lift && !grips.includes(box) ? { x: 0, y: 0 } : { x: x - touch.x, y: y - touch.y };
        if (thing.parent !== moveLayer) {
          void this.putAway?.();
          this.homes.record(thing);
          thing.moveTo(moveLayer);
        }
        this.held = thing;
        void level.playClickSound();
        level.stopPointing();
        return true;
      },
      move: (_, { x, y }) => {
        if (this.held !== thing) return;
        thing.worldPosition = { x: x + grip.x, y: y + grip.y };
        moved?.();
      },
      up: async ({ lost }) => {
        // its work may have been done on the way
        if (this.held !== thing) return;
        this.held = undefined;
        this.isDropping = true;
        const way = !lost && (await level.whenIdle()) && use();
        if (typeof way === 'object') {
          hands.lift = 0;
          // the player goes on anywhere, or takes what hangs over it
          grips = way.children;
          for (const box of [ways, ...grips]) follower.listen(box, hands);
          this.putAway = bringBack;
          level.pointOutIn(BREATH);
        } else if (!way) await bringBack();
        this.isDropping = false;
      },
    };
    follower.listen(thing, hands);
  }

  /** Its work is done, and nobody can take it any more. */
  drop(thing: Node, tool: Node): void {
    this.held = this.putAway = undefined;
    for (const box of [thing, this.level.dict.ways, ...tool.children]) this.follower.ignore(box);
  }
}
