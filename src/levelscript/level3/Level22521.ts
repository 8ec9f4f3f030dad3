import { type Node, registerComponent, tween } from '../../engine/index.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { say } from '../common/say.ts';

/** "归位全部火锅料": every ingredient of the hot pot goes back to its spot on the board. Some of them have something to say. */
export class Level22521 extends PuzzleLevel {
  private pieces!: Pieces;
  /** What the last piece had to say. */
  private talk = Promise.resolve();

  override onLevelLoad(): void {
    const { bg, root0, ro } = this.dict;
    this.pieces = new Pieces(this, {
      pieces: bg.children,
      places: root0,
      zone: ro,
      within: 60,
      miss: 'stay',
      taken: () => this.startTime(),
      landed: (key, spot) => this.greet(key, spot),
    });
  }

  protected override solve(): Promise<void> {
    return this.pieces.play();
  }

  protected override async finale(): Promise<void> {
    await this.talk;
    await this.rest(1.5);
  }

  private greet(key: string, spot: Node): void {
    void tween(spot).by(0.2, { angle: 30 }).start();
    const text = this.remark(key);
    this.talk = text ? say(this.dict.msg, text, 3) : Promise.resolve();
    if (text) void this.playLevelSound(key);
  }
}
registerComponent('Level-22521', Level22521);
