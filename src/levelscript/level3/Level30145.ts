import { registerComponent } from '../../engine/index.ts';
import { dealer } from '../common/pieces/dealer.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { popUp } from '../common/popUp.ts';
import { say } from '../common/say.ts';

/** On the tray, from its middle on, then on both sides of the fridge. */
const rests = [
  ...[0, 140, -140, 280, -280].map(x => ({ x, y: 250 })),
  ...[-350, -460, -570].flatMap(y => [-260, 260].map(x => ({ x, y }))),
];

/** "拼完猪肉位置": a butcher's chart fell apart. A button brings the parts of the pig, and each belongs to its place. */
export class Level30145 extends PuzzleLevel {
  private pieces!: Pieces;

  override onLevelLoad(): void {
    const { bg, targetRoot, btn } = this.dict;
    this.pieces = new Pieces(this, {
      pieces: bg.children,
      places: targetRoot,
      within: 60,
      bounds: { left: -300, right: 300, bottom: -575, top: 380 },
      miss: 'stay',
      left: (_, isAstray) => isAstray && void say(this.dict.msgBox, '这块放错地方啦，换一换！', 1.5),
    });
    dealer(this, btn, bg.children, -335, { rests });
  }

  protected override async solve(): Promise<void> {
    const { introNode, btnPanel } = this.dict;
    await this.rest(0.5);
    void this.tell(1, '哎呀，猪肉图散架了！', 2.3);
    await this.rest(2.8);
    void this.tell(2, '快帮我拼回去吧！', 1);
    await this.rest(1.4);
    introNode.active = false;
    btnPanel.active = true;
    await this.pieces.play();
  }

  protected override async finale(): Promise<void> {
    const { end, btnPanel } = this.dict;
    await this.rest(0.8);
    btnPanel.active = false;
    popUp(end);
    void this.tell(3, '一块不少，开张卖肉！', 1.5);
    await this.rest(3);
  }

  private tell(sound: number, text: string, seconds: number): Promise<void> {
    void this.playLevelSound(String(sound));
    return say(this.dict.msgBox, text, seconds);
  }
}
registerComponent('Level-30145', Level30145);
