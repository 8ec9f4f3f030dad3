import { Graphics, Node, Sprite, stopTweens, tween } from '../../../engine/index.ts';
import { layOver } from '../layOver.ts';
import { fisherYatesShuffle } from '../lists.ts';

const GREEN = 0x2fc25b;
const LINE = 8;
/** Seconds in which a circle fades away; it comes back in the same time. */
const FADE = 0.8;

/** A green ring around a picture. */
export class GreenCircle extends Node {
  constructor(
    /** The node that the player should touch. */
    readonly target: Node,
    readonly tips: string | null,
    picture: Node,
    parent?: Node,
  ) {
    super('green');
    this.active = false;
    layOver(this, picture, parent);
    this.zIndex = picture.zIndex;
    const box = this.box();
    this.add(Graphics).rect(box, { stroke: { color: GREEN, width: LINE } }, Math.min(box.width, box.height) / 2);
  }

  flash(): void {
    stopTweens(this);
    this.active = true;
    this.opacity = 255;
    void tween<Node>(this).to(FADE, { opacity: 0 }).to(FADE, { opacity: 255 }).forever().start();
  }

  hide(): void {
    stopTweens(this);
    this.active = false;
  }
}

/** Hints that show where to touch, in the order in which the player should do it. */
export class GreenTips {
  readonly greens: GreenCircle[] = [];
  /** Those that were asked for and aren't done yet. */
  show_greens: GreenCircle[] = [];
  /** Those that are done, the latest last. */
  readonly delete_greens: GreenCircle[] = [];

  constructor(private readonly isRandom: boolean) {}

  /** The node's own picture, or else that of its first child, gets a circle; a node without one gets none. */
  mark(node: Node, tips: string | null, parent?: Node): void {
    const picture = [node, node.children[0]].find(one => one?.get(Sprite));
    if (picture) this.greens.push(new GreenCircle(node, tips, picture, parent));
  }

  /** Lets so many circles blink, first of all those that did before, and answers their texts. */
  show(count: number): string[] {
    const next = this.greens.filter(green => !this.show_greens.includes(green) && !this.delete_greens.includes(green));
    if (this.isRandom) fisherYatesShuffle(next);
    this.show_greens.push(...next.slice(0, Math.max(0, count - this.show_greens.length)));
    for (const green of this.show_greens) green.flash();
    return this.show_greens.flatMap(green => green.tips ?? []);
  }

  /** Answers the circle, if the node had one that wasn't done. */
  delete(node: Node): GreenCircle | undefined {
    const done = this.of(node);
    if (!done || this.delete_greens.includes(done)) return;
    done.hide();
    this.show_greens = this.show_greens.filter(green => green !== done);
    this.delete_greens.push(done);
    return done;
  }

  of(node: Node): GreenCircle | undefined {
    return this.greens.find(green => green.target === node);
  }
}
