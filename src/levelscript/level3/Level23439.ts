import { type Node, type Point, registerComponent, Sprite, tween } from '../../engine/index.ts';
import type { CutName } from '../common/pieces/Halves.ts';
import { Level23359 } from './Level23359.ts';

/** "奶茶名称配对": the same with drinks, in four rows. */
export class Level23439 extends Level23359 {
  protected override readonly names: readonly CutName[] = [
    { id: '47', left: '珍珠', right: '奶茶' },
    { id: '52', left: '柠檬', right: '水' },
    { id: '61', left: '姜撞', right: '奶' },
    { id: '48', left: '卡布', right: '奇诺' },
    { id: '56', left: '现磨', right: '豆浆' },
    { id: '53', left: '草莓', right: '奶昔' },
    { id: '57', left: '百香', right: '果茶' },
    { id: '49', left: '酸梅', right: '汤' },
    { id: '51', left: '冰美', right: '式' },
    { id: '54', left: '热可', right: '可' },
    { id: '59', left: '抹茶', right: '拿铁' },
    { id: '50', left: '杨枝', right: '甘露' },
    { id: '55', left: '西米', right: '露' },
    { id: '58', left: '烧仙', right: '草' },
    { id: '60', left: '桂花', right: '乌龙' },
  ];
  protected override readonly minDistance = 60;
  protected override readonly reuses = false;

  protected override placeOf(i: number): Point {
    const row = Math.floor(i / 4);
    // three blocks in the last row
    return { x: 170 * (i % 4) - 260 + (row === 3 ? 100 : 0), y: 350 - 240 * row };
  }

  /** The tag is there before the drink, which then stands in its place. */
  protected override async unveil(tag: Node, picture: Node): Promise<void> {
    picture.y = 20;
    await this.rest(0.4);
    tag.need(Sprite).enabled = false;
    await tween(picture).to(0.5, { opacity: 255 }).start();
  }
}
registerComponent('Level-23439', Level23439);
