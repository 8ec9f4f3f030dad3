import { registerComponent } from '../../engine/index.ts';
import { cleaning } from './griddle/cleaning.ts';
import { Griddle } from './griddle/Griddle.ts';
import type { Result } from './griddle/recipe.ts';

/** "清洁铁板后制作烤冷面": cleans the griddle, then grills cold noodles with an egg and all that belongs on it. */
export class Level29907 extends Griddle {
  protected override readonly lines = { wish: 'start', blame: 'fail', praise: 'win' };
  protected override readonly served = 22;
  protected override readonly signs: Record<number, string> = {
    ...cleaning.signs,
    13: '好亮，能照出我的脸！抹点黄黄香香的，就不粘了',
    14: '油热了，滋滋响！我的冷面呢？',
    15: '光有面可不行，加个鸡蛋！',
    16: '蛋黄圆圆的，快把它摊开',
    17: '好香！我喜欢酱多多的',
    18: '我要吃火腿肠！',
    19: '再来点洋葱，甜甜的',
    20: '香菜呢？我最爱香菜',
    21: '料都齐啦，快把它卷起来！',
    22: '好烫好烫！用什么装呢？',
    23: '装好了，快给我吧！',
  };
  protected override readonly table = [
    ...cleaning.table,
    { obstacle: '14' },
    {},
    { precondition: '14', obstacle: '17,18,19,20,21' },
    { precondition: '15' },
    { precondition: '14' },
    { precondition: '14' },
    { precondition: '14' },
    { precondition: '14' },
    { precondition: '14' },
    { precondition: '21' },
    {},
  ];
  protected override readonly results: Record<number, Result | Result[]> = {
    ...cleaning.results,
    14: { shows: ['show_14'] },
    15: { tool: '12jidan', shows: ['show_15'] },
    16: [
      { tool: '13tankai', over: 'foodWays', wipes: ['show_15'], leaves: ['hide_16'] },
      { rest: 0.3, removes: ['hide_16'], shows: ['show_16'] },
    ],
    17: { tool: '14shuazi', over: 'foodWays', leaves: ['show_17'] },
    18: { shows: ['show_18'] },
    19: { shows: ['show_19'] },
    20: { shows: ['show_20'] },
    21: [
      { shows: ['hide_21'] },
      { tool: '15chanzi', becomes: { food: { height: 0 }, hide_21: { y: -205 }, '15chanzi': { y: -170 } } },
      { tool: '15qie', removes: ['food', 'hide_21'], shows: ['show_21'] },
    ],
    22: { shows: ['show_22'], removes: ['show_21'] },
  };

  protected override mistake(): string {
    return '您的操作已失误，请重新开始游戏';
  }
  protected override isOpen(step: number): boolean {
    // nothing gets into the noodles once they are rolled up
    return super.isOpen(step) && (step !== 21 || ![16, 17, 18, 19, 20].some(other => super.isOpen(other)));
  }

  protected override prepare(): void {
    const { show_22: dish } = this.dict;
    this.drag(dish, () => this.serve(dish, true));
  }
}
registerComponent('Level-29907', Level29907);
