import { Label, registerComponent } from '../../engine/index.ts';
import { checkIsIntersection } from '../common/kit/hits.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { Belt } from '../common/pieces/Belt.ts';
import { beckon } from '../common/pieces/beckon.ts';
import { Pieces } from '../common/pieces/Pieces.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';
import { popUp } from '../common/popUp.ts';
import type { Tip } from '../common/ZcTipHelper.ts';

/** What the halves of the pot need, by the numbers of the foods. The halves take turns. */
const halves = [
  {
    label: 'top_label',
    box: 'guo_top_box',
    foods: { 2: '牛肉', 3: '鱼丸', 4: '牛丸', 6: '香肠', 7: '鱿鱼', 8: '螃蟹', 12: '鸡翅', 15: '扇贝', 17: '大虾', 20: '培根' },
  },
  {
    label: 'bottom_label',
    box: 'guo_bottom_box',
    foods: { 1: '青菜', 5: '香菇', 9: '莲藕', 10: '豆腐', 11: '玉米', 13: '金针菇', 14: '木耳', 16: '西兰花', 18: '南瓜', 19: '海带' },
  },
];

/** "摆放火锅所需的所有食材": takes the foods off a belt that a hot pot asks for, then heats it. */
export class Level27116 extends PuzzleLevel {
  private pieces!: Pieces;
  /** What each half hasn't asked for yet. */
  private readonly needs = halves.map(({ foods }) => Object.entries(foods));
  private asked = 0;
  /** The number of the food that is needed now, and the half of the pot that takes it. */
  private needed?: { foodId: string; box: string };

  protected override get hints(): readonly Tip[] {
    return [{ id: 'switch', tips: '在全部菜品成功下锅后，点击电磁炉的开关按钮' }];
  }

  override onLevelLoad(): void {
    const { ConveyorBelt, Foots, guo_shiwu } = this.dict;
    const foods = [...Foots.children];
    ConveyorBelt.add(Belt, { across: 1.2, down: 1.8, slow: 0.3 }).load(foods);
    this.pieces = new Pieces(this, {
      pieces: foods,
      carried: true,
      places: guo_shiwu,
      when: (key, food) => key === this.needed?.foodId && checkIsIntersection(food, this.dict[this.needed.box]),
      landed: () => this.updateNeedFood(),
    });
  }

  protected override async solve(): Promise<void> {
    const { guo_sw_off, ruleText } = this.dict;
    this.after(5.7, () => this.updateNeedFood());
    this.after(6, () => this.startTime());
    await this.pieces.play();
    // only the switch is left
    ruleText.need(Label).text = '食材齐了，可以开火啦！';
    beckon(guo_sw_off);
    await new Promise<void>(resolve => guo_sw_off.on('touchstart', () => !this.isEnd && resolve()));
  }

  protected override async finale(): Promise<void> {
    const { guo_sw_off, guo_sw_on, jiare, paopao } = this.dict;
    void this.playLevelSound('heat');
    guo_sw_off.active = false;
    guo_sw_on.active = jiare.active = true;
    await this.rest(1.5);
    paopao.active = true;
    await this.rest(1.5);
  }

  private updateNeedFood(): void {
    for (const { label } of halves) this.dict[label].active = false;
    const turn = this.asked++ % halves.length;
    const left = this.needs[turn];
    const { label, box } = halves[turn];
    if (!left.length) return;
    const [[foodId, name]] = left.splice(LevelUtil.getRandomInt(0, left.length), 1);
    const { [label]: card } = this.dict;
    this.needed = { foodId, box };
    card.child('text2')!.need(Label).text = name;
    popUp(card);
  }
}
registerComponent('Level-27116', Level27116);
