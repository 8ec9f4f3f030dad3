import { Component, events, registerComponent } from '../../engine/index.ts';
import { LevelUtil } from './LevelUtil.ts';

/** A hint, in the order in which the player should do the steps. One without text is no hint. */
export interface Tip {
  id: string;
  tips: string;
}

const OPEN = '(未获得)';
/** Emitted with `{ tips }` on the global event target when a hint is done. */
const DELETED = 'zc_tips_delete';

/** Keeps a level's hints: which are still open, and what they say. */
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

  override onEnable(): void {
    globalThis.currentTipHelper = this;
  }
  override onDisable(): void {
    if (globalThis.currentTipHelper === this) globalThis.currentTipHelper = undefined;
  }

  initWordTip(rows: readonly Tip[], isRandom = false): void {
    this.data = LevelUtil.deepCopy([...rows]);
    const ids = this.data.filter(row => row.tips !== '').map(row => row.id);
    this.delete_ids = [];
    this.tips_record = ids.map(() => OPEN);
    this.tips_record_id = ids;
    this.idList = isRandom ? LevelUtil.fisherYatesShuffle([...ids]) : [...ids];
  }

  /** The texts of the first open hints, one a line; null when there are none. */
  show(count: number): string | null {
    const texts = this.idList.slice(0, Math.max(0, count)).map(id => this.getData(id)!.tips);
    return texts.length ? texts.join('\n') : null;
  }

  /** Marks a hint as done. */
  delete(id: string | number): void {
    const index = this.idList.indexOf(String(id));
    if (index < 0) return;
    const [done] = this.idList.splice(index, 1),
      { tips } = this.getData(done)!;
    this.delete_ids.push(done);
    this.tips_record[this.tips_record_id.indexOf(done)] = tips;
    events.emit(DELETED, { tips });
  }

  /** From now on the hints say only what went wrong. */
  setFailTips(text: string): void {
    this.isFailTips = true;
    this.initWordTip([{ id: 'fail', tips: text }]);
  }

  /** The next open hint, or with `isRandom` any of them. */
  getID(isRandom = false): string | null {
    if (isRandom) LevelUtil.fisherYatesShuffle(this.idList);
    return this.idList[0] ?? null;
  }
  getData(id: string | number): Tip | null {
    return this.data.find(row => row.id === String(id)) ?? null;
  }
  /** A text of one or two letters is none. */
  getTip(id: string | number): string | null {
    const { tips = '' } = this.getData(id) ?? {};
    return tips.length > 2 ? tips : null;
  }
  hasTips(): boolean {
    return this.data.length > 0;
  }
  getLastDeleted(): Tip | null {
    return this.getData(this.delete_ids.at(-1) ?? '');
  }
}
registerComponent('ZcTipHelper', ZcTipHelper);
