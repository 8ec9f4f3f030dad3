import { registerComponent } from '../../engine/index.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { dealer } from '../common/pieces/dealer.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';

/** "拯救牛魔王": the bull king is frozen in a block of ice. A button brings warm things, and all of them together thaw him. */
export class Level22803 extends PuzzleLevel {
  private pieces!: Pieces;

  override onLevelLoad(): void {
    const { bg, root0, btn } = this.dict;
    this.pieces = new Pieces(this, {
      pieces: bg.children,
      places: root0,
      within: 60,
      bounds: { left: -300, right: 300, bottom: -150, top: 380 },
      miss: 'stay',
    });
    dealer(this, btn, bg.children, -335, { draw: LevelUtil.getRandomItem });
  }

  protected override solve(): Promise<void> {
    return this.pieces.play();
  }

  protected override async finale(): Promise<void> {
    const { kai, yan, 21: puddle, ro, cow, niu } = this.dict;
    kai.active = true;
    await this.rest(1);
    void this.playLevelSound('2');
    yan.active = puddle.active = true;
    await this.rest(0.5);
    ro.active = false;
    await this.rest(0.6);
    void this.playLevelSound('1');
    cow.active = false;
    niu.active = true;
    await this.rest(2);
  }
}
registerComponent('Level-22803', Level22803);
