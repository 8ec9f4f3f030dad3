import { type Node, type Point, registerComponent, tween } from '../../engine/index.ts';
import type { CutName } from '../common/pieces/Halves.ts';
import { Level23359 } from './Level23359.ts';

/** "将所有美食归位": the same with foods from near and far, on larger plaques. */
export class Level30879 extends Level23359 {
  protected override readonly names: readonly CutName[] = [
    { id: '17', left: '佛跳', right: '墙' },
    { id: '18', left: '三明', right: '治' },
    { id: '19', left: '过桥', right: '米线' },
    { id: '20', left: '甜甜', right: '圈' },
    { id: '21', left: '肉夹', right: '馍' },
    { id: '22', left: '天妇', right: '罗' },
    { id: '23', left: '狮子', right: '头' },
    { id: '24', left: '爆米', right: '花' },
    { id: '25', left: '松鼠', right: '桂鱼' },
    { id: '26', left: '关东', right: '煮' },
    { id: '27', left: '韭菜', right: '盒子' },
    { id: '28', left: '冰淇', right: '淋' },
  ];
  protected override readonly reuses = false;

  protected override placeOf(i: number): Point {
    return { x: 230 * (i % 3) - 230, y: 348 - 232 * Math.floor(i / 3) };
  }

  /** First the name is to be admired. */
  protected override async unveil(_tag: Node, picture: Node): Promise<void> {
    await tween(picture).delay(0.5).to(0.5, { opacity: 255 }).start();
  }

  protected override finale(): Promise<void> {
    return this.rest(0.6);
  }
}
registerComponent('Level-30879', Level30879);
