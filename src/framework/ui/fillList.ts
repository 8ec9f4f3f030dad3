import type { Node } from '../../engine/index.ts';

const latest = new WeakMap<Node, object>();

/** Fills a box with one copy of the template for each row, all at once. A later call for the same box wins, whenever its rows come. */
export async function fillList<Row>(
  box: Node,
  template: Node,
  rows: Promise<readonly Row[]> | readonly Row[],
  fill: (item: Node, row: Row, index: number) => void,
): Promise<void> {
  const mine = {};
  latest.set(box, mine);
  const list = await rows;
  if (latest.get(box) !== mine || !box.isValid) return;
  for (const child of [...box.children]) if (child !== template) child.destroy();
  template.active = false;
  list.forEach((row, index) => {
    const item = template.clone();
    item.active = true;
    box.addChild(item);
    fill(item, row, index);
  });
}
