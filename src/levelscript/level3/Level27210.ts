import { Label, registerComponent, Sprite, tween } from '../../engine/index.ts';
import { doubleFingerScaleCtl } from '../common/component/doubleFingerScale/doubleFingerScaleCtl.ts';
import { checkPointInColliderOrNode } from '../common/kit/hits.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { popUp } from '../common/popUp.ts';
import { say } from '../common/say.ts';

interface Dish {
  name: string;
  /** The spot of its food on the map. */
  spot: string;
  food: string;
  /** Their names by their numbers. Of two each has a spot of its own beside the food, with its number. */
  creatures: Readonly<Record<string, string>>;
}

const dishes: readonly Dish[] = [
  { name: '水晶虾饺', spot: '15', food: '水晶', creatures: { 1: '虾' } },
  { name: '虎皮青椒', spot: '16', food: '青椒', creatures: { 7: '老虎' } },
  { name: '热狗', spot: '17', food: '肉沫', creatures: { 4: '狗' } },
  { name: '鱼香肉丝', spot: '18', food: '肉丝', creatures: { 2: '鱼' } },
  { name: '花甲粉丝', spot: '19', food: '粉丝', creatures: { 5: '花甲' } },
  { name: '驴打滚', spot: '22', food: '面团', creatures: { 13: '驴' } },
  { name: '熊猫饭团', spot: '23', food: '米饭', creatures: { 8: '熊猫' } },
  { name: '猴头菇汤', spot: '24', food: '蘑菇', creatures: { 10: '猴子' } },
  { name: '泡椒凤爪', spot: '25', food: '泡椒', creatures: { 6: '凤凰' } },
  { name: '蚂蚁上树', spot: '26', food: '树', creatures: { 9: '蚂蚁' } },
  { name: '紫苏牛蛙鸡煲', spot: '20', food: '紫苏', creatures: { 3: '鸡', 11: '牛蛙' } },
  { name: '猪脚螺蛳粉', spot: '21', food: '米粉', creatures: { 12: '猪', 14: '田螺' } },
];

/** Seconds that a letter of a message stays. */
const READING = 0.25;

/** "合出全部美食": creatures out of a list join the foods on a map, and make dishes whose names are puns on both. */
export class Level27210 extends PuzzleLevel {
  protected override get hints() {
    return dishes.map(({ name, spot, food, creatures }) => ({
      id: spot,
      tips: `拖动${Object.values(creatures).join('和')}到${food}合成${name}`,
    }));
  }

  override onLevelLoad(): void {
    const { move } = this.dict;
    for (const slot of LevelUtil.fisherYatesShuffle([...move.children])) move.addChild(slot);
    this.count();
  }

  protected override solve(): Promise<void> {
    const { mapView, move, bg, msg } = this.dict;
    const view = mapView.need(doubleFingerScaleCtl);
    void tween(view.map).to(0.5, { scale: view.maxScale }).start();
    void say(msg, '双指缩放地图，单指移动', 4);
    return new Pieces(this, {
      pieces: move.children.map(slot => slot.children[0]),
      carried: true,
      lift: 20,
      areas: bg,
      places: bg,
      goes: Object.fromEntries(
        dishes.flatMap(({ spot, creatures }) => {
          const numbers = Object.keys(creatures);
          return numbers.length === 1 ? [[numbers[0], spot]] : [];
        }),
      ),
      stays: true,
      // the map goes on beneath the list
      when: (_, creature) => checkPointInColliderOrNode(mapView, creature.worldPosition),
      taken: creature => {
        creature.children[0].active = false;
      },
      moved: (creature, { dx, dy }) => view.dealTouchMoveNode({ x: dx, y: dy }, creature, { edgeDistance: creature.width / 2 }),
      dropped: creature => {
        creature.children[0].active = true;
        view.resetTouchMoveNode();
      },
      landed: (spot, creature) => {
        creature.active = false;
        this.join(spot);
      },
    }).play();
  }

  protected override finale(): Promise<void> {
    return this.rest(2);
  }

  /** A creature has come to a spot. */
  private join(spot: string): void {
    const { bg } = this.dict;
    this.serve(spot);
    const shared = dishes.find(({ creatures }) => spot in creatures);
    const guests = Object.keys(shared?.creatures ?? {});
    if (shared && guests.every(guest => bg.child(guest)!.children[1].active)) {
      for (const guest of guests) {
        bg.child(guest)!.opacity = 0;
        this.toggleLines(guest);
      }
      this.deleteTip(shared.spot);
      this.serve(shared.spot);
    }
    this.count();
  }

  /** What was on the spot makes way for what comes of it. */
  private serve(spot: string): void {
    const node = this.dict.bg.child(spot)!;
    const [before, result] = node.children;
    node.need(Sprite).enabled = before.active = false;
    popUp(result);
    this.toggleLines(spot);
    const text = this.remark(spot);
    if (text === undefined) return;
    void this.playLevelSound(spot);
    if (text) void say(this.dict.msg, text, READING * text.length);
  }

  private toggleLines(spot: string): void {
    for (const line of this.dict.line.children) if (line.name === spot) line.active = !line.active;
  }

  /** Tells how many spots are still to be served. */
  private count(): void {
    const { countLabel, bg } = this.dict;
    countLabel.need(Label).text = String(bg.children.filter(({ children }) => !children[1].active).length);
  }
}
registerComponent('Level-27210', Level27210);
