import type { Node } from '../../../../engine/index.ts';
import { ZcTipHelper } from '../../ZcTipHelper.ts';
import type { Row, StepRecord } from '../steps.ts';

/** The texts that a plan gives with its moves, or a level's record with its steps. The hint button offers the first one whose step isn't done. */
export class TextHints {
  private readonly texts: { id: string; tips: string }[];
  private helper?: ZcTipHelper;

  /** @param records one for each step, the first is step 1 */
  constructor(rows: readonly Row[], records: readonly StepRecord[]) {
    this.texts = [
      ...records.map(({ tips = '' }, i) => ({ id: String(i + 1), tips })),
      ...rows.map(({ step, move: { tip = '' } }) => ({ id: String(step), tips: tip })),
    ].filter(({ tips }) => tips);
  }

  /** At a level's root, with the start of the play. */
  start(root: Node): void {
    if (!this.texts.length) return;
    this.helper = root.add(ZcTipHelper);
    this.helper.initWordTip(this.texts);
  }

  /** The step is done, or not wanted any more. */
  drop(step: number): void {
    this.helper?.delete(step);
  }

  /** One text takes the place of all. */
  fail(text: string): void {
    this.helper?.setFailTips(text);
  }

  /** The first text that can be followed now, as one of these steps is open; if none can, the first one. */
  due(open: readonly number[]): string | null {
    const id = this.helper?.idList.find(each => open.includes(Number(each)));
    return id ? this.helper!.getData(id)!.tips : this.next(1);
  }

  /** The first texts, one a line; all without a count. */
  next(count = this.texts.length): string | null {
    return this.helper?.show(count) ?? null;
  }

  /** The step that the first text is about. */
  get step(): number {
    return Number(this.helper?.getID());
  }
}
