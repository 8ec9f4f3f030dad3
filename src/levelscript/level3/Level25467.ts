import { type Node, PageView, registerComponent, type Touch, tween } from '../../engine/index.ts';
import { checkPointInColliderOrNode } from '../common/kit/hits.ts';
import { TouchFollower } from '../common/kit/TouchFollower.ts';
import { AUDIO_URL } from '../common/LevelConstant.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { settle, sway } from '../common/pieces/sway.ts';

/** Dishes, and the wishes that their names play on. */
const wishes = [
  ['清蒸鱼', '年年有余'],
  ['白切鸡', '大吉大利'],
  ['元宝饺子', '招财进宝'],
  ['莲藕汤', '好事连连'],
  ['烤乳猪', '鸿运当头'],
  ['汤圆', '团团圆圆'],
  ['粉蒸肉', '蒸蒸日上'],
  ['发糕', '步步高升'],
  ['大虾', '笑口常开'],
  ['生菜', '生财有道'],
  ['长寿面', '福寿绵长'],
  ['鲜橙', '心想事成'],
].map(([dish, wish], i) => ({ id: String(i + 1), tips: `将${dish}拖动至“${wish}”处。` }));

/** How far the table gives way under a finger, to each side. */
const GIVE = 10;

/**
 * "匹配菜名和寓意": dishes are taken off a strip with pages and put on the places of their wishes. A wrong dish stays where it is put,
 * and can trade places with another wrong one.
 */
export class Level25467 extends PuzzleLevel {
  protected override readonly lastSecond = 1;
  protected override readonly tickTime = 3;
  private readonly follower = new TouchFollower();
  private dishes: Node[] = [];
  /** Dishes on the places of their own wishes. */
  private readonly served = new Set<Node>();
  /** The page or place from which the carried dish comes. */
  private home!: Node;
  private allServed = () => {};

  protected override get hints() {
    return wishes;
  }

  override onLevelLoad(): void {
    const { pvContent } = this.dict;
    for (const page of LevelUtil.fisherYatesShuffle([...pvContent.children])) pvContent.addChild(page);
    this.dishes = pvContent.children.map(page => page.children[0]);
  }

  protected override solve(): Promise<void> {
    const { blackMask, shiwuPageView, prev, next, touchM, game } = this.dict;
    const strip = shiwuPageView.need(PageView);
    void tween(blackMask).to(0.3, { opacity: 0 }).start();
    this.after(0.5, () => {
      shiwuPageView.active = true;
    });
    // round and round
    const turn = (by: number) => {
      const { length } = strip.pages;
      strip.current = (strip.current + by + length) % length;
    };
    prev.on('click', () => turn(-1));
    next.on('click', () => turn(1));
    touchM.on('touchmove', ({ dx }) => {
      game.x = Math.min(GIVE, Math.max(-GIVE, game.x + dx));
    });
    for (const dish of this.dishes) {
      this.follower.listen(dish, {
        down: (_, touch) => this.pick(dish, touch),
        move: (_, touch) => {
          dish.worldPosition = touch;
        },
        up: (_, touch) => void this.drop(dish, touch),
      });
    }
    return new Promise(resolve => {
      this.allServed = resolve;
    });
  }

  private pick(dish: Node, touch: Touch): boolean {
    if (this.isBusy) return false;
    settle(dish);
    this.home = dish.parent!;
    dish.moveTo(this.dict.OnDradNode);
    dish.worldPosition = touch;
    return true;
  }

  private async drop(dish: Node, touch: Touch): Promise<void> {
    if (!dish.isValid) return;
    const { home } = this;
    const { CanZhuoNode, controls, prev, next, pvContent } = this.dict;
    const places = CanZhuoNode.children;
    const wasOnTable = places.includes(home);
    const place = this.isEnd ? undefined : places.find(one => checkPointInColliderOrNode(one, touch));
    const other = this.dishes.find(one => one.parent === place);
    const free = this.busy();
    // only wrong dishes on the table trade places
    if (!place || (other && (!wasOnTable || this.served.has(other)))) await this.put(dish, home);
    else {
      this.startTime();
      // its page is empty now, perhaps the last one
      if (!wasOnTable) home.active = false;
      prev.active = next.active = pvContent.children.some(page => page.active);
      await Promise.all([this.put(dish, place), other && this.put(other, home)]);
    }
    free();
    if (this.served.size < this.dishes.length || !this.isValid) return;
    controls.active = false;
    this.allServed();
  }

  /** Onto a place, or back into the strip. */
  private async put(dish: Node, holder: Node): Promise<void> {
    dish.moveTo(holder);
    if (holder.name === `shiwu_${dish.name}`) this.serve(dish);
    await tween(dish).to(0.2, { x: 0, y: 0 }).start();
    if (holder.parent === this.dict.CanZhuoNode && !this.served.has(dish)) sway(dish);
  }

  private serve(dish: Node): void {
    const { texiaoNode, prefabXX } = this.dict;
    const shine = prefabXX.clone();
    this.served.add(dish);
    this.follower.ignore(dish);
    this.deleteTip(dish.name);
    void this.playRemoteSound(AUDIO_URL.SUC);
    texiaoNode.addChild(shine);
    shine.worldPosition = dish.parent!.worldPosition;
    shine.active = true;
  }
}
registerComponent('Level-25467', Level25467);
