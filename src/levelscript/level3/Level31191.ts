import { registerComponent } from '../../engine/index.ts';
import { isHalted } from '../common/halt.ts';
import { TouchFollower } from '../common/kit/TouchFollower.ts';
import { allowance } from '../common/pieces/allowance.ts';
import { beckon } from '../common/pieces/beckon.ts';
import { later } from '../common/pieces/later.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { popUp } from '../common/popUp.ts';

/** Places that can't be seen at first, by what brings them: the cupboards, the stove and the table. */
const brought = {
  clickBox_1: ['29'],
  clickBox_2: ['21', '22', '23'],
  clickBox_3: ['15'],
  16: ['17'],
  25: ['26', '27', '31'],
};
/** What comes along with a thing: the fire of the stove, the cloth of the table. */
const along: Readonly<Record<string, string>> = { 16: '18', 25: '28' };

/** Units a second. */
const SPEED = 160;
/** From thing to thing on the belt, and from ridge to ridge of its picture. */
const PITCH = 134;
const RIDGE = 60;
/** Where things come onto the belt, from its left end. */
const ENTRY = 750 + PITCH / 2;

/** "整理物品": tidies a larder. Its things ride past again and again. */
export class Level31191 extends PuzzleLevel {
  private pieces!: Pieces;
  private showPlaces!: (by: string) => void;
  private readonly follower = new TouchFollower();
  private isRolling = false;

  override onLevelLoad(): void {
    const { content, areaRoot, imgLayer, dropZone, wrongNumLabel } = this.dict;
    this.showPlaces = later(areaRoot, brought);
    for (const [i, slot] of content.children.entries()) slot.x = (i + 0.5) * PITCH;
    this.pieces = new Pieces(this, {
      pieces: content.children.map(({ children: [thing] }) => thing),
      carried: true,
      lift: 10,
      zone: dropZone,
      areas: areaRoot,
      places: imgLayer,
      land: 0.25,
      wrong: allowance(wrongNumLabel, 10, () => this.playError(undefined, 2, () => this.rest(1))),
      landed: key => {
        this.showPlaces(key);
        if (along[key]) popUp(imgLayer.child(along[key])!);
      },
    });
  }

  override onLevelUpdate(dt: number): void {
    if (this.isRolling && !isHalted()) this.roll(SPEED * dt);
  }

  protected override solve(): Promise<void> {
    this.isRolling = true;
    for (const number of [1, 2, 3]) this.awaitTap(number);
    return this.pieces.play();
  }

  protected override finale(): Promise<void> {
    return this.rest(1);
  }

  private awaitTap(number: number): void {
    const { [`clickBox_${number}`]: shut, [`openGuimen_${number}`]: open } = this.dict;
    beckon(shut.child('tapMark')!);
    this.follower.listen(shut, {
      down: () => {
        void this.playClickSound();
        shut.active = false;
        open.active = true;
        this.showPlaces(shut.name);
        return false;
      },
    });
  }

  private roll(way: number): void {
    const { belt, content } = this.dict;
    const slots = content.children.filter(slot => slot.active);
    belt.x = (belt.x - way) % RIDGE;
    for (const slot of slots) slot.x -= way;
    // what has gone by lines up behind the others: the gaps of taken things close, and the last few are soon back
    for (const slot of slots) if (slot.x < -PITCH / 2) slot.x = Math.max(ENTRY, ...slots.map(({ x }) => x + PITCH));
  }
}
registerComponent('Level-31191', Level31191);
