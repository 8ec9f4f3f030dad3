import { registerComponent, stopTweens, tween } from '../../engine/index.ts';
import { beckon } from '../common/pieces/beckon.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { room } from '../common/pieces/room.ts';

const CANDLE = '19';
const STAND = '20';
/** Seconds in which the candle goes back to its stand. */
const BACK = 0.5;

/** "摆放平安夜装饰": decorates a room. The candle is no decoration: it lights the fire, and goes back to where it stood. */
export class Level29570 extends PuzzleLevel {
  private decorations!: Pieces;
  private candle!: Pieces;

  override onLevelLoad(): void {
    const { pieces, bg, hearthArea } = this.dict;
    const candle = pieces.child(CANDLE)!;
    const [light] = candle.children;
    const stand = bg.child(STAND)!;
    this.decorations = new Pieces(this, {
      ...room(this.dict),
      pieces: pieces.children.filter(piece => piece !== candle),
      after: { 2: '1', 3: '1', 4: '1', 5: '1', 6: '1', 7: '1', 8: '1', 20: '21', 22: '21', 23: '21', 24: '18', 26: '18', 34: '18' },
      landed: key => {
        if (key !== STAND) return;
        // from now on the candle is what stands there
        stand.active = false;
        candle.active = hearthArea.active = true;
        beckon(hearthArea.children[0]);
        beckon(light);
      },
    });
    this.candle = new Pieces(this, {
      ...room(this.dict),
      pieces: [candle],
      areas: hearthArea,
      // the fire is lit wherever the candle meets it
      within: undefined,
      miss: 'home',
      back: BACK,
      landed: () => {
        void this.playLevelSound('fire');
        hearthArea.active = false;
        stopTweens(light);
        light.scale = 1;
        candle.active = true;
        void tween(candle)
          .to(BACK, { ...candle.parent!.toLocal(stand.worldPosition), scale: 1 })
          .start();
      },
    });
  }

  protected override async solve(): Promise<void> {
    await Promise.all([this.decorations.play(), this.candle.play()]);
  }

  protected override finale(): Promise<void> {
    return this.rest(1);
  }
}
registerComponent('Level-29570', Level29570);
