import { type Node, registerComponent, tween } from '../../engine/index.ts';
import { nodesApart } from '../common/kit/hits.ts';
import { cleaning } from './griddle/cleaning.ts';
import { Griddle } from './griddle/Griddle.ts';
import type { Result } from './griddle/recipe.ts';

const MISTAKE = '您的操作已失误，正确操作为：';
const allCleaning =
  '需要先使用铲子，再使用清洁喷壶，再使用抹布，再使用煎锅液，再使用钢丝球，再使用刮片，再使用水，再使用厨房纸，再使用白醋';
/** The right order, by the step that broke it. */
const orders: Record<number, string> = {
  7: '需要先点击铁板开关开启铁板再使用煎锅液',
  8: '需要先点击铁板开关开启铁板，再使用煎锅液，最后使用钢丝球',
  9: '需要先点击铁板开关开启铁板，再使用煎锅液，再使用钢丝球，最后使用刮片',
  10: '需要先点击铁板开关开启铁板，再使用水',
  11: '需要先点击铁板开关开启铁板，再使用厨房纸',
  12: '需要先点击铁板开关开启铁板，再使用白醋',
  13: `${allCleaning}，最后使用黄油`,
  14: `${allCleaning}，再使用黄油，最后使用面包`,
  15: `${allCleaning}，再使用黄油，最后使用牛肉团`,
  18: '需要先清洁铁板，再用面包、牛肉饼和芝士做好汉堡包，最后拖动给小女孩',
};

/** How near bread and patty must come to each other. */
const TOGETHER = 180;

/** "清洁铁板后制作汉堡包": cleans the griddle, then makes a hamburger. */
export class Level27205 extends Griddle {
  protected override readonly lines = { wish: '1_19', blame: '1_20', praise: '1_21' };
  protected override readonly signs = {
    ...cleaning.signs,
    13: '好亮呀！抹上黄油就不粘了',
    14: '先放面包',
    15: '面包有了，再放牛肉团',
    16: '肉团太圆，用压具压扁它',
    17: '我还想要一片芝士！',
    18: '把面包拖到肉饼上，再拖给我！',
  };
  protected override readonly table = [
    ...cleaning.table,
    { obstacle: '14,15' },
    {},
    {},
    { precondition: '15' },
    { precondition: '16' },
    {},
  ];
  protected override readonly results: Record<number, Result> = {
    ...cleaning.results,
    14: { shows: ['show_14'] },
    15: { shows: ['show_15'] },
    16: { tool: '12ya', removes: ['show_15'], shows: ['nrb'] },
    17: { shows: ['show_17', 'zhishi'] },
  };

  protected override mistake(step: number): string {
    return MISTAKE + (orders[step] ?? this.func_getTips() ?? '');
  }

  protected override prepare(): void {
    const { show_14: bread, show_15: ball, nrb: patty, hamburger } = this.dict;
    this.drag(bread, () => this.join(bread, patty) || this.serve(bread));
    this.drag(patty, () => this.join(patty, bread) || this.serve(patty));
    this.drag(ball, () => this.serve(ball));
    this.drag(hamburger, () => this.serve(hamburger, true));
  }

  /** Nothing of it is a dish: she eats it all up. */
  protected override serve(food: Node, isDish = false): boolean {
    const isServed = super.serve(food, isDish);
    if (isServed) void tween(food).delay(0.3).by(1.2, { y: 115, scale: -0.6 }).start();
    return isServed;
  }

  private join(dropped: Node, other: Node): boolean {
    if (!other.active || nodesApart(dropped, other) > TOGETHER) return false;
    this.dict.hamburger.worldPosition = other.worldPosition;
    dropped.active = other.active = false;
    void this.fadeIn('hamburger');
    this.signs[18] = '汉堡包做好啦，快拖给我！';
    this.lookOn();
    return true;
  }
}
registerComponent('Level-27205', Level27205);
