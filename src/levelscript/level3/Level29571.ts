import { registerComponent, tween } from '../../engine/index.ts';
import { gestures, moreThan } from '../common/kit/gestures.ts';
import { nodesApart } from '../common/kit/hits.ts';
import { chevrons } from '../common/kit/signs.ts';
import { TouchFollower } from '../common/kit/TouchFollower.ts';
import { later } from '../common/pieces/later.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { room } from '../common/pieces/room.ts';

/** Places that can't be seen at first, by what brings them: the left and the right drawer, the ring of the blind, and the cup for pens. */
const brought = {
  lfDrawer: ['32', '33', '34', '35'],
  rgDrawer: ['39', '40'],
  pull: ['43'],
  8: ['9', '10'],
};

/** Shortest stroke that opens something. */
const SWIPE = moreThan(30);

/** "摆放桌面物品": tidies a desk. Some things belong into its drawers, and one behind the blind. */
export class Level29571 extends PuzzleLevel {
  private pieces!: Pieces;
  private showPlaces!: (by: string) => void;
  private readonly follower = new TouchFollower();

  override onLevelLoad(): void {
    const { bg, areaRoot } = this.dict;
    this.showPlaces = later(areaRoot, brought);
    this.pieces = new Pieces(this, {
      ...room(this.dict),
      within: undefined,
      when: (key, piece) => {
        const place = bg.child(key)!;
        return nodesApart(piece, place) < Math.max(place.width, place.height) / 2;
      },
      landed: key => this.showPlaces(key),
    });
  }

  protected override solve(): Promise<void> {
    for (const what of ['lfDrawer', 'rgDrawer', 'pull']) this.awaitStroke(what);
    return this.pieces.play();
  }

  protected override finale(): Promise<void> {
    return this.rest(1);
  }

  private awaitStroke(what: string): void {
    const box = this.dict[`touchBox_${what}`];
    box.addChild(chevrons('down'));
    this.follower.listen(box, {
      move: touched => {
        if (!gestures.down.isMade(touched, SWIPE)) return true;
        this.open(what);
        return false;
      },
      // shows the way
      up: () => void tween(box).by(0.1, { y: -16 }).by(0.15, { y: 16 }).start(),
    });
  }

  private open(what: string): void {
    const { curtain, [`touchBox_${what}`]: box, [`${what}_2`]: drawer } = this.dict;
    void this.playClickSound();
    box.active = false;
    this.showPlaces(what);
    this.pieces.catchUp();
    if (drawer) {
      drawer.active = true;
      void tween(drawer).by(0, { y: 70 }).by(0.2, { y: -70 }).start();
    } else void tween(curtain).by(0.2, { y: 300 }).start();
  }
}
registerComponent('Level-29571', Level29571);
