import { registerComponent, tween } from '../../engine/index.ts';
import { nodesApart } from '../common/kit/hits.ts';
import { chevrons } from '../common/kit/signs.ts';
import { isGesture, TouchFollower } from '../common/kit/TouchFollower.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { room } from '../common/pieces/room.ts';

/** Places that can't be seen at first, by what brings them: the left and the right drawer, the ring of the blind, and the cup for pens. */
const hidden: Readonly<Record<string, readonly string[]>> = {
  lfDrawer: ['32', '33', '34', '35'],
  rgDrawer: ['39', '40'],
  pull: ['43'],
  8: ['9', '10'],
};

/** Shortest stroke that opens something. */
const SWIPE = 30;

/** "摆放桌面物品": tidies a desk. Some things belong into its drawers, and one behind the blind. */
export class Level29571 extends PuzzleLevel {
  private pieces!: Pieces;
  private readonly follower = new TouchFollower();

  override onLevelLoad(): void {
    const { bg } = this.dict;
    this.pieces = new Pieces(this, {
      ...room(this.dict),
      within: undefined,
      when: (key, piece) => {
        const place = bg.child(key)!;
        return nodesApart(piece, place) < Math.max(place.width, place.height) / 2;
      },
      landed: key => this.showPlaces(key, true),
    });
    for (const what of Object.keys(hidden)) this.showPlaces(what, false);
  }

  protected override solve(): Promise<void> {
    for (const what of ['lfDrawer', 'rgDrawer', 'pull']) this.awaitStroke(what);
    return this.pieces.play();
  }

  protected override finale(): Promise<void> {
    return this.rest(1);
  }

  private showPlaces(what: string, isShown: boolean): void {
    for (const key of hidden[what] ?? []) this.dict.areaRoot.child(key)!.active = isShown;
  }

  private awaitStroke(what: string): void {
    const box = this.dict[`touchBox_${what}`];
    box.addChild(chevrons('down'));
    this.follower.listen(box, {
      move: touched => {
        if (!isGesture('down', touched, SWIPE)) return true;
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
    this.showPlaces(what, true);
    if (drawer) {
      drawer.active = true;
      void tween(drawer).by(0, { y: 70 }).by(0.2, { y: -70 }).start();
    } else void tween(curtain).by(0.2, { y: 300 }).start();
  }
}
registerComponent('Level-29571', Level29571);
