import { Component, events, Node, registerComponent } from '../../engine/index.ts';
import { LevelEvent } from './LevelConstant.ts';
import { deepCopy, fisherYatesShuffle } from './lists.ts';
import { type GreenCircle, GreenTips } from './promised/GreenTips.ts';

/** A hint, in the order in which the player should do the steps. One without text is no hint. */
export interface Tip {
  id: string;
  tips: string;
}

export const ZcTipType = { 文字提示: 1, 绿圈提示: 2 } as const;

const OPEN = '(未获得)';

/**
 * Keeps a level's hints: which are still open, and what they say. They are texts, known by their ids, or green circles, known by
 * the nodes that they mark.
 */
export class ZcTipHelper extends Component {
  /** All rows of the last `initWordTip`. */
  data: Tip[] = [];
  /** Of the open hints, in order. */
  idList: string[] = [];
  /** Of those that are done, the latest last. */
  delete_ids: string[] = [];
  /** A text for each hint, which appears when it is done; and their ids. */
  tips_record: string[] = [];
  tips_record_id: string[] = [];
  /** One text has taken the place of all hints. */
  isFailTips = false;
  /** A node that gets a circle brings its text, if any, in this field. */
  readonly tipKey = Symbol('tip');
  /** Only while the hints are circles. */
  green: GreenTips | null = null;

  get type(): number {
    return this.green ? ZcTipType.绿圈提示 : ZcTipType.文字提示;
  }

  override onEnable(): void {
    globalThis.currentTipHelper = this;
  }
  override onDisable(): void {
    if (globalThis.currentTipHelper === this) globalThis.currentTipHelper = undefined;
  }

  initWordTip(rows: readonly Tip[], isRandom = false): void {
    for (const green of this.green?.greens ?? []) green.destroy();
    this.green = null;
    this.data = deepCopy([...rows]);
    const ids = this.data.filter(row => row.tips !== '').map(row => row.id);
    this.delete_ids = [];
    this.tips_record = ids.map(() => OPEN);
    this.tips_record_id = ids;
    this.idList = isRandom ? fisherYatesShuffle([...ids]) : [...ids];
  }

  /** Lays a hidden circle over each node's picture, in the picture's parent or in the one given. */
  initGreenTip(nodes: readonly Node[], parent?: Node, isRandom = false): void {
    if (!nodes.length) return;
    this.initWordTip([]);
    this.green = new GreenTips(isRandom);
    for (const node of nodes) this.green.mark(node, Reflect.get(node, this.tipKey) ?? null, parent);
    const withText = this.green.greens.filter(green => green.tips);
    this.tips_record = withText.map(() => OPEN);
    this.tips_record_id = withText.map(green => String(green.id));
  }

  /** The texts of the first open hints, one a line; null when there are none. Circles begin to blink. */
  show(count: number): string | null {
    return this.dealString(this.green?.show(count) ?? this.idList.map(id => this.getData(id)!.tips), count) || null;
  }

  /** Only circles can be hidden. They come back with the next `show`. */
  hide(): void {
    for (const green of this.green?.greens ?? []) green.hide();
  }

  /** Marks a hint as done. */
  delete(hint: string | number | Node): void {
    if (hint instanceof Node) {
      const green = this.green?.delete(hint);
      if (green) this.tellDone(String(green.id), green.tips, green);
      return;
    }
    const index = this.idList.indexOf(String(hint));
    if (index < 0) return;
    const [done] = this.idList.splice(index, 1);
    this.delete_ids.push(done);
    this.tellDone(done, this.getData(done)!.tips);
  }

  private tellDone(id: string, tips: string | null, green?: GreenCircle): void {
    if (tips) this.updateRecordTip(this.tips_record_id.indexOf(id), tips);
    events.emit(LevelEvent.zc_tips_delete, { tips, green });
  }

  /** An index that isn't in the record changes nothing. */
  updateRecordTip(index: number, text: string): void {
    if (index in this.tips_record) this.tips_record[index] = text;
  }
  clearTipsRecord(): void {
    this.tips_record = [];
    this.tips_record_id = [];
  }
  /** The first texts, one a line. */
  dealString(texts: readonly string[], count: number): string {
    return texts.slice(0, Math.max(0, count)).join('\n');
  }

  /** From now on the hints say only what went wrong. */
  setFailTips(text: string): void {
    this.isFailTips = true;
    this.initWordTip([{ id: 'fail', tips: text }]);
  }

  /** The next open hint, or with `isRandom` any of them. */
  getID(isRandom = false): string | null {
    if (isRandom) fisherYatesShuffle(this.idList);
    return this.idList[0] ?? null;
  }
  getData(id: string | number): Tip | null {
    return this.data.find(row => row.id === String(id)) ?? null;
  }
  /** A text of one or two letters is none, but a circle's always counts. */
  getTip(hint: string | number | Node): string | null {
    if (hint instanceof Node) return this.green?.of(hint)?.tips ?? null;
    const { tips = '' } = this.getData(hint) ?? {};
    return tips.length > 2 ? tips : null;
  }
  getGreenTip(green: GreenCircle): string | null {
    return green.tips;
  }
  flashGreen(green: GreenCircle): void {
    green.flash();
  }
  hasTips(): boolean {
    return (this.green?.greens ?? this.data).length > 0;
  }
  getLastDeleted(): Tip | { green: GreenCircle; tips: string | null } | null {
    const green = this.green?.delete_greens.at(-1);
    return green ? { green, tips: green.tips } : this.getData(this.delete_ids.at(-1) ?? '');
  }
}
registerComponent('ZcTipHelper', ZcTipHelper);
