import { Skeleton } from '../../../engine/index.ts';
import type { PuzzleLevel } from '../../common/pieces/PuzzleLevel.ts';
import { say, tell } from '../../common/say.ts';

/** What she says aloud, and for how many seconds, by the name of its sound. */
export type Lines = Record<string, { text: string; time: string }>;

/** Who waits for her food at the griddle, and lets the cook know. */
export class Girl {
  constructor(
    private readonly level: PuzzleLevel,
    private readonly lines: Lines,
  ) {}

  private get skeleton(): Skeleton {
    return this.level.dict.xiaonvhai.need(Skeleton);
  }

  /** She does it until she does something else. */
  act(animation: string): void {
    this.skeleton.play(animation, true);
  }

  /** A line in her bubble, until the next one. */
  tell(text: string): void {
    tell(this.level.dict.tipNode, text);
  }

  /** The same, with a frown. */
  scold(text: string): void {
    this.tell(text);
    this.skeleton.play('upset');
    this.skeleton.queue('animation', true);
  }

  say(line: string): Promise<void> {
    const { text, time } = this.lines[line];
    void this.level.playLevelSound(line);
    return say(this.level.dict.tipNode, text, Number(time));
  }
}
