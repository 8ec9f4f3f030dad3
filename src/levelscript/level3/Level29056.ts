import { registerComponent } from '../../engine/index.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { room } from '../common/pieces/room.ts';
import { say } from '../common/say.ts';

/** "把店面的东西摆放好": sets up a kebab shop, two people included. Cards tell what belongs where. */
export class Level29056 extends PuzzleLevel {
  private pieces!: Pieces;
  private isOpened = false;

  override onLevelLoad(): void {
    this.pieces = new Pieces(this, {
      ...room(this.dict),
      // the beggar brings no bowl of his own
      after: { 27: '25' },
      when: () => this.isOpened,
      landed: key => {
        const { [`cover_${key}`]: card, [`t_${key}`]: tag } = this.dict;
        for (const sign of [card, tag]) if (sign) sign.active = false;
      },
    });
  }

  protected override async solve(): Promise<void> {
    const allLanded = this.pieces.play();
    await this.tell('openingMsg', '天黑了，帮我把摊子摆好吧！');
    // what was laid at its place meanwhile counts now
    this.isOpened = true;
    this.pieces.catchUp();
    await allLanded;
  }

  protected override async finale(): Promise<void> {
    await this.rest(1);
    await this.tell('winMsg', '开张大吉！第一份送给你吃！');
  }

  private tell(line: string, text: string): Promise<void> {
    void this.playLevelSound(line);
    return say(this.dict.msgBox, text, 1.5);
  }
}
registerComponent('Level-29056', Level29056);
