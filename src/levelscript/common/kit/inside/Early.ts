import type { MadeMove } from '../Ledger.ts';
import type { Name } from '../Plan.ts';

/** Right moves that came too early, in the order in which they were made. Each is judged again whenever something is over. */
export class Early {
  private waiting: (MadeMove & { judge: () => void })[] = [];

  get moves(): readonly MadeMove[] {
    return this.waiting;
  }
  has(box: Name): boolean {
    return this.waiting.some(made => made.box === box);
  }

  add(made: MadeMove, judge: () => void): void {
    this.waiting.push({ ...made, judge });
  }
  /** The player took the box up again, and with it its moves back. */
  drop(box: Name): void {
    this.waiting = this.waiting.filter(made => made.box !== box);
  }

  /** @param held what was made with this box waits on: it is in the hand */
  judge(held?: Name): void {
    for (const made of this.waiting.splice(0)) {
      if (made.box === held) this.waiting.push(made);
      else made.judge();
    }
  }
}
