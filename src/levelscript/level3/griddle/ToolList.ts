import { Label, type Node, Sprite, type Touch } from '../../../engine/index.ts';
import { beckonInList } from '../../common/pieces/beckon.ts';
import { MIXTURE, partners } from './recipe.ts';
import { lineUp, mixed } from './twoRows.ts';

/** A thing in the list. Its id is that of its step. */
export interface Item {
  id: string;
  name: string;
  /** Its picture, a child of `iconSpriteNodes`. */
  iconId: string;
  audio: string;
}

/** So far the finger must go to take a thing out of the list. */
export const LIFT = 10;

/** All that cleans the griddle and is cooked on it, in two rows that scroll. Each cell is called by the id of its thing. */
export class ToolList {
  constructor(
    private readonly dict: Record<string, Node>,
    private readonly items: readonly Item[],
  ) {}

  /** The first tool is in view, and the two that belong together lie side by side. */
  fill(added: (cell: Node, icon: Node) => void): void {
    const { content, pre_listItem, plus } = this.dict;
    const [first, ...others] = this.items.filter(({ id }) => id !== String(MIXTURE));
    const pair = others.splice(0, 2);
    for (const [item, y] of mixed(first, pair, others)) {
      const cell = pre_listItem.clone();
      this.label(cell, item);
      cell.y = y;
      content.addChild(cell);
      added(cell, cell.child('icon_Root')!);
    }
    content.child(pair[1].id)!.addChild(plus);
    lineUp(content);
  }

  private label(cell: Node, item: Item): void {
    cell.name = item.id;
    cell.child('lbl_name')!.need(Label).text = item.name;
    cell.find('icon_Root/img_Icon')!.need(Sprite).frame = this.iconOf(item).need(Sprite).frame;
  }

  itemOf(step: number | string): Item | undefined {
    return this.items.find(({ id }) => id === String(step));
  }
  iconOf({ iconId }: Item): Node {
    return this.dict.iconSpriteNodes.child(iconId)!;
  }
  cellOf(step: number | string): Node | null {
    return this.dict.content.child(String(step));
  }

  /** What it makes a third thing with. */
  partnerOf({ name }: Node): Node | null {
    return this.cellOf(partners[name] ?? '');
  }

  /** The two that belong together lie side by side: straight over to the other one is a way out of the list too. */
  isDrawnToPartner(cell: Node, touch: Touch): boolean {
    const partner = this.partnerOf(cell);
    const way = touch.x - touch.startX;
    return partner !== null && way * Math.sign(partner.x - cell.x) >= LIFT && Math.abs(way) > Math.abs(touch.y - touch.startY);
  }

  /** The cell holds the mixture from now on. */
  mix(cell: Node): void {
    this.label(cell, this.itemOf(MIXTURE)!);
  }

  /** The thing is used up. */
  takeOut(cell: Node): void {
    const { content, allUsed } = this.dict;
    cell.destroy();
    lineUp(content);
    allUsed.active = !content.children.length;
  }

  /** Its frame beckons, and the list brings it into view. */
  pointAt(step: number | undefined): void {
    beckonInList(this.dict.content, this.cellOf(String(step)));
  }
}
