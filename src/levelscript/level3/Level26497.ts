import { registerComponent } from '../../engine/index.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { room } from '../common/pieces/room.ts';

/** What must be in the room before a thing, by level: a cushion needs the bed. */
const roomConfig: Record<number, Record<string, string>> = {
  [-26497]: { 2: '1', 3: '1', 7: '6', 8: '11', 9: '11', 10: '11', 13: '12', 14: '12,13', 15: '12', 18: '23', 19: '23', 20: '6', 22: '11' },
  [-26592]: { 3: '1', 6: '15', 8: '12', 9: '22', 10: '5', 16: '5', 17: '10', 18: '5' },
  [-29044]: { 6: '1', 7: '3', 13: '8', 14: '8', 20: '16', 21: '18', 22: '18', 29: '24', 30: '25', 31: '27', 32: '27' },
};

/** "布置女生的房间", "布置男生的房间", "帮助整屋装修布置": furnishes an empty room, or a whole house. */
export class Level26497 extends PuzzleLevel {
  private pieces!: Pieces;

  override onLevelLoad(): void {
    this.pieces = new Pieces(this, { ...room(this.dict), after: roomConfig[this.levelID] });
  }

  protected override solve(): Promise<void> {
    return this.pieces.play();
  }

  protected override finale(): Promise<void> {
    return this.rest(1);
  }
}
registerComponent('Level-26497', Level26497);
