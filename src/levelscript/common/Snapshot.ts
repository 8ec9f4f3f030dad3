import { Label, type Node, type Point, Skeleton, Sprite, stopTweens } from '../../engine/index.ts';

interface Look {
  node: Node;
  parent: Node;
  /** Among its siblings. */
  index: number;
  values: { active: boolean; position: Point } & Pick<Node, 'scaleX' | 'scaleY' | 'angle' | 'opacity' | 'width' | 'height'>;
  fill?: Pick<Sprite, 'fillStart' | 'fillRange'>;
  text?: string;
  slots: [slot: string, alpha: number][];
}

/** How a node and all below it lie and look at one moment. What their skeletons play isn't part of it. */
export class Snapshot {
  private readonly looks: Look[];

  constructor(root: Node) {
    this.looks = [...root.all()].map(lookOf);
  }

  /** Whether the node lay there. */
  holds(node: Node): boolean {
    return this.looks.some(look => look.node === node);
  }

  /** Puts all back, also what lies elsewhere by now, and ends what moves it. */
  restore(): void {
    for (const { node, parent, index, values, fill, text, slots } of this.looks) {
      if (!node.isValid || !parent.isValid) continue;
      stopTweens(node);
      // in their old order, so that each finds its place
      parent.insertChild(node, index);
      Object.assign(node, values);
      if (fill) Object.assign(node.need(Sprite), fill);
      if (text !== undefined) node.need(Label).text = text;
      for (const [slot, alpha] of slots) node.need(Skeleton).setSlotAlpha(slot, alpha);
    }
  }
}

function lookOf(node: Node): Look {
  const { active, position, scaleX, scaleY, angle, opacity, width, height } = node;
  const parent = node.parent!;
  const sprite = node.get(Sprite);
  return {
    node,
    parent,
    index: parent.children.indexOf(node),
    values: { active, position, scaleX, scaleY, angle, opacity, width, height },
    fill: sprite ? { fillStart: sprite.fillStart, fillRange: sprite.fillRange } : undefined,
    text: node.get(Label)?.text,
    slots: node.get(Skeleton)?.slotAlphas ?? [],
  };
}
