import { registerComponent } from '../Component.ts';
import type { Node } from '../Node.ts';
import { Layout } from './Layout.ts';
import { ScrollView } from './ScrollView.ts';

/**
 * Shows the children of its content one at a time, as pages in a row. When a page is taken out, the next one takes its place.
 * Emits 'page' on its own node when another one comes up.
 */
export class PageView extends ScrollView {
  override direction: 'horizontal' | 'vertical' = 'horizontal';
  private shown = 0;

  get pages(): Node[] {
    return this.content.children.filter(page => page.active);
  }

  /** The page in view, counted from 0. A new one glides in. */
  get current(): number {
    return this.shown;
  }
  set current(index: number) {
    const kept = Math.max(0, Math.min(this.pages.length - 1, index));
    if (kept === this.shown) return;
    this.shown = kept;
    this.node.emit('page');
  }

  override onLoad(): void {
    if (!this.content.get(Layout)) {
      this.content.add(Layout, { direction: this.direction === 'horizontal' ? 'row' : 'column', resize: true });
    }
  }

  protected override restingPlace(): number {
    this.current = this.shown;
    const page = this.pages[this.shown];
    return page ? this.offsetOf(page) : 0;
  }

  /** A fifth of a page is enough to turn it, or a quick flick of any length. */
  protected override push(speed: number, way = 0): void {
    const wanted = way + speed / ScrollView.friction;
    if (Math.abs(wanted) > this.room / 5) this.current += Math.sign(wanted);
    super.push(0);
  }
}
registerComponent('PageView', PageView);
