import { Component, registerComponent } from '../Component.ts';

/**
 * Lines up its node's shown children in drawing order, from the left and the top. A row moves them from left to right only, a
 * column only up and down. It acts when it is switched on, and when children come, go, or change their order or size; in
 * between they can be moved. Their scale doesn't count, so that a pressed button doesn't push its neighbours.
 */
export class Layout extends Component {
  static override readonly properties: readonly string[] = ['direction', 'gap', 'gapY', 'padding', 'columns', 'resize'];
  /** Before the scroll views, which go by the size of what they hold. */
  static override readonly order: number = -1;

  direction: 'row' | 'column' | 'grid' = 'row';
  gap = 0;
  /** Between the rows of a grid, where that isn't `gap`. */
  gapY: number | null = null;
  /** Around all of them. */
  padding = 0;
  /** Of a grid. */
  columns = 3;
  /** Fits the node's own size to them. */
  resize = false;
  private last: number[] = [];

  override onEnable(): void {
    this.apply();
  }

  override lateUpdate(): void {
    const { width, height, children } = this.node;
    const now = [width, height, ...children.filter(c => c.active).flatMap(c => [c.id, c.width, c.height])];
    if (now.length === this.last.length && now.every((value, i) => value === this.last[i])) return;
    this.last = now;
    this.apply();
  }

  /** At once, for whoever needs the new places in this frame. */
  apply(): void {
    const { node, direction, padding, gap } = this;
    const shown = node.children.filter(c => c.active);
    const columns = { row: shown.length, column: 1, grid: this.columns }[direction];
    const widths: number[] = [];
    const heights: number[] = [];
    shown.forEach(({ width, height }, i) => {
      const column = i % columns;
      const row = Math.floor(i / columns);
      widths[column] = Math.max(widths[column] ?? 0, width);
      heights[row] = Math.max(heights[row] ?? 0, height);
    });
    const across = lineUp(widths, gap, padding);
    const down = lineUp(heights, this.gapY ?? gap, padding);
    if (this.resize && direction !== 'column') node.width = across.length;
    if (this.resize && direction !== 'row') node.height = down.length;
    const { x, y, height } = node.box();
    shown.forEach((child, i) => {
      const fromLeft = across.middles[i % columns];
      const fromTop = down.middles[Math.floor(i / columns)];
      if (direction !== 'column') child.x = x + fromLeft + (child.anchorX - 0.5) * child.width;
      if (direction !== 'row') child.y = y + height - fromTop + (child.anchorY - 0.5) * child.height;
    });
  }
}
registerComponent('Layout', Layout);

function lineUp(sizes: number[], gap: number, padding: number): { middles: number[]; length: number } {
  let end = padding - gap;
  const middles = sizes.map(size => {
    end += gap + size;
    return end - size / 2;
  });
  return { middles, length: sizes.length ? end + padding : 2 * padding };
}
