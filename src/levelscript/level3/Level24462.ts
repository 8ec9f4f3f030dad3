import { registerComponent } from '../../engine/index.ts';
import { Belt } from '../common/pieces/Belt.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
// two fingers make its tip sheet larger
import '../common/component/doubleFingerScale/doubleFingerScaleCtl.ts';

/** "做好麻辣烫出摊准备": foods come by on a belt, and each belongs over its name on the stall's board. */
export class Level24462 extends PuzzleLevel {
  private pieces!: Pieces;

  override onLevelLoad(): void {
    const { ConveyorBelt, Foots, ShiwuContent } = this.dict;
    const foods = [...Foots.children];
    ConveyorBelt.add(Belt, { across: 1, down: 2, slow: 0.1 }).load(foods);
    this.pieces = new Pieces(this, { pieces: foods, carried: true, places: ShiwuContent, within: 60, land: 0.2, stays: true });
  }

  protected override solve(): Promise<void> {
    this.after(1, () => this.startTime());
    return this.pieces.play();
  }

  protected override finale(): Promise<void> {
    return this.rest(2);
  }
}
registerComponent('Level-24462', Level24462);
