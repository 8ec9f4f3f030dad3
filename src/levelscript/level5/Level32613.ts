import { events, registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';
import { cutMeat } from './Level32613.cutMeat.ts';

const weighPork: PlanScene = { enter: [{ run: cutMeat }] };

const boilEgg: PlanScene = {
  next: 's2_next',
  moves: [
    { box: 's2EggBox', do: 'up', step: 2, first: '先打开鸡蛋盒', result: [{ show: ['s2_EggBox3', 'eggs'], wait: 0.2 }] },
    stove({ n: 2, on: 's2Button', step: 3, after: [], result: [{ show: 's2_yan', wait: 1.2 }, { show: 's2_fei' }] }),
    { box: 'egg1..3', on: 's2_guo', step: 4, after: [2, 3], first: '先放鸡蛋', result: [{ fadeIn: 's2_egg2', lock: 'egg1..3' }] },
    { box: 's2Strainet', on: 's2_guo', result: [{ hide: 's2_egg2' }] },
    { box: 's2strainetEgg', on: 's2_pen', result: [{ play: 's2_jin' }, { show: 's2_dan' }] },
    stove({ n: 2, off: 's2ButtonOff', boils: ['s2_fei', 's2_yan'] }),
  ],
};

const TIED = 9;
const SEASONED = [10, 11, 12, 13, 14];

const season = (box: Name, step: number, first: string): PlanMove => ({
  box,
  on: 's3_spoonBox',
  step,
  after: [10],
  first,
  // blue water under soy sauce would look grey
  result: [{ play: `${box}_sp`, meanwhile: [{ wait: 0.3 }, { fadeIn: 's3_brown', by: { s3_water: { opacity: 60 } }, for: 0.5 }] }],
});

const braisePork: PlanScene = {
  next: 's3_next',
  moves: [
    { box: 's3_meat', do: 'up', first: '先把肉卷起来', result: [{ show: 's3_juan' }] },
    { box: 's3_rope', on: 's3_juan', step: TIED, result: [{ hide: 's3_juan', show: 's3_meatRoll2' }] },
    stove({ n: 3, on: 's3_Button', step: 10, after: [], result: [{ show: 's3_qi', wait: 1 }, { show: 's3_fei' }] }),
    season('s3_soysauce', 11, '先倒酱油'),
    season('s3_mirin', 12, '先倒味淋'),
    season('s3_sake', 13, '先倒清酒'),
    season('s3_sugar', 14, '先放糖'),
    {
      box: 's3_meatRoll2',
      on: 's3_guo',
      after: [TIED, ...SEASONED],
      appears: false,
      result: [{ fadeIn: 's3_rou' }, { fadeOut: 's3_rope', from: { s3_pen: { x: 400 } }, for: 0.3 }],
    },
    { box: 's3_iceWater', do: 'up', picture: 's3_sheng', result: [{ show: ['s3_egg2', 's3_ke'] }] },
    { box: 's3_egg2', on: 's3_guo', result: [{ show: 's3_dan' }, { fadeIn: 's3_ludan', for: 1 }] },
  ],
};

const sliceVegetables: PlanScene = {
  next: 'cj4_next',
  moves: cuttingBoard(
    { on: 'cj4_ban', knife: 'cj3_knifeSk,animation2', tool: 'cj3_knifeBox1', press: 'cj3_knifeBox2' },
    { box: 'foodBox21..25', lies: 'boardFood#', touches: 3, sound: 'qie_effect', flies: 'cj4_die/*' },
  ),
};

const cookStock: PlanScene = {
  next: 's5_next',
  moves: [
    stove({ n: 5, on: 's5_Button', step: 33, after: [], result: [{ show: 's5_yan', wait: 1 }, { show: 's5_fei' }] }),
    { box: 's5_kubu', on: 's5_guo', step: 34, after: [33], result: [{ fadeIn: 's5_kunbu', by: { s5_box: { opacity: 125 } } }] },
    { box: 's5_fish', on: 's5_guo', step: 35, after: [33], result: [{ fadeIn: 's5_yu', by: { s5_box: { opacity: 125 } } }] },
    stove({ n: 5, off: 's5_ButtonOff', boils: ['s5_fei', 's5_yan'], after: [34, 35] }),
    {
      box: 's5_Strainet',
      on: 's5_guo',
      result: [
        { hide: ['s5_kunbu', 's5_yu'], show: 's5_shaoziYao', wait: 0.9 },
        { by: { s5_shaoziYao: { x: 550 } }, for: 1 },
        { hide: 's5_shaoziYao' },
      ],
    },
  ],
};

const cookBroth: PlanScene = {
  next: 's6_next',
  moves: [
    { box: 's6_kutou', on: 's6_guo', step: 40, after: [], first: '先放猪骨', result: [{ fadeIn: 's6_gutou' }] },
    stove({
      n: 6,
      on: 's6_Button',
      step: 39,
      result: [
        { show: 's6_yan', wait: 1 },
        // the bones have made it white
        { show: 's6_feiteng', fadeIn: ['s6_tang', 's6_tangmo'], for: 1 },
      ],
    }),
    { box: 's6_loushao', on: 's6_guo', first: '先撇浮沫', result: [{ play: 's6_loushao2', fadeOut: 's6_tangmo', for: 0.8 }] },
    {
      box: 's6_loushao3',
      on: 's6_zawan',
      first: '先倒掉浮沫',
      result: [{ play: 's6_loushao4', fadeIn: 's6_zha' }, { meanwhile: [{ wait: 0.4 }, { fadeOut: ['s6_zawan', 's6_zha'], for: 0.3 }] }],
    },
    {
      box: 's6_weizeng',
      on: 's6_guo',
      result: [{ show: 's6_weizeng2' }, { fadeOut: 's6_weizeng2', fadeIn: 's6_miso', for: 1 }],
    },
  ],
};

/** All of these lie in the pot, or the bowl, as what is called like them with a "2". */
const add = (on: Name, box: Name, step: number, after: number[] = []): PlanMove => ({
  box,
  on,
  step,
  after,
  result: [{ fadeIn: `${box}2` }],
});

const VEGETABLES = ['s7_shengjiang', 's7_dacong', 's7_dasuan', 's7_huluobo', 's7_yangcong'];

const cookSoup: PlanScene = {
  next: 's7_next',
  enter: [{ show: 's7_on' }],
  moves: [
    ...VEGETABLES.map((name, i) => ({ ...add('s7_guo', name, 44 + i), first: '先放完蔬菜' })),
    {
      box: 's7_shaozi',
      on: 's7_guo',
      after: [44, 45, 46, 47, 48],
      result: [{ loop: 's7_shaozi2', fadeOut: VEGETABLES.map(name => `${name}2`), fadeIn: 's7_tang', for: 2 }],
    },
  ],
};

const SLICED = 50;
const PORK = 56;
const EGG = 57;
const SOUP = 60;

const [knife, ...slices] = cuttingBoard(
  { on: 's8_cj3_boradNode', knife: 's8_cj3_knifeSk,animation2', tool: 's8_cj3_knifeBox1', press: 's8_cj3_knifeBox2' },
  { box: 's8_foodBox21', step: SLICED, lies: 's8_boardFood21', touches: 3, sound: 'qie_effect', flies: 's8_qie1' },
  { box: 's8_foodBox22', step: SLICED + 1, lies: 's8_boardFood22', cuts: 1, sound: 'qie_effect', flies: 's8_qie2' },
);

const fillBowl: PlanScene = {
  next: 's8_next',
  moves: [
    knife,
    ...slices,
    {
      step: 53,
      after: [SLICED, SLICED + 1],
      result: [{ by: { s8_qiepan: { x: -750 } }, from: { s8_wanpan: { x: 750 } }, for: 0.5 }, { hide: 's8_qiepan' }],
    },
    add('s8_wan', 's8_chashao', PORK, [53]),
    add('s8_wan', 's8_egg', EGG, [53]),
    add('s8_wan', 's8_haitai', 58, [53]),
    add('s8_wan', 's8_zhulun', 59, [53]),
    { box: 's8_shaozi', on: 's8_wan', step: SOUP, after: [PORK, EGG], result: [{ play: 's8_dao', fadeIn: 's8_tang', for: 0.9 }] },
    add('s8_wan', 's8_cong', 61, [PORK, EGG, 58, 59, SOUP]),
  ],
  leave: [{ wait: 0.5 }],
};

const eat: PlanScene = {
  tick: false,
  enter: [
    { into: { s8_wan: 's9_wan' }, from: { s9_wan: { y: -800 } }, for: 0.4 },
    { sound: 'kaixin_effect', loop: 's8_sk,kaixin', fadeIn: 'cj2_xx', wait: 2 },
  ],
};

/** Ramen: cut and weigh the pork, boil an egg, braise a tied roll, cook three soups, and lay all of it into one bowl. */
export class Level32613 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      s2EggBox: 'kaihe_effect',
      s2Button: 'di_effect',
      'egg1..3': 'rushui_effect',
      s2Strainet: 'lao_effect',
      s2strainetEgg: 'bing_effect',
      s2ButtonOff: 'di_effect',
      s3_meat: 'kaihe_effect',
      s3_rope: 'fang_effect',
      s3_Button: 'di_effect',
      s3_soysauce: 'daojinshuili_effect',
      s3_mirin: 'daojinshuili_effect',
      s3_sake: 'daojiu_effect',
      s3_sugar: 'satang_effect',
      s3_meatRoll2: 'rushui_effect',
      s3_iceWater: 'bojidan_effect',
      s3_egg2: 'rushui_effect',
      'foodBox21..25': 'fang_effect',
      cj3_knifeBox1: 'qie_effect',
      s5_Button: 'di_effect',
      s5_kubu: 'rushui_effect',
      s5_fish: 'fang_effect',
      s5_ButtonOff: 'di_effect',
      s5_Strainet: 'lao_effect',
      s6_Button: 'di_effect',
      s6_kutou: 'rushui_effect',
      s6_loushao: 'laoqi_effect',
      s6_loushao3: 'dropwater_effect',
      s6_weizeng: 'rushui_effect',
      s7_shengjiang: 'dropwater_effect',
      s7_dacong: 'rushui_effect',
      s7_dasuan: 'rushui_effect',
      s7_huluobo: 'rushui_effect',
      s7_yangcong: 'rushui_effect',
      s7_shaozi: 'lao_effect',
      's8_foodBox21..22': 'fang_effect',
      s8_chashao: 'qie_effect',
      s8_egg: 'kaihe_effect',
      s8_haitai: 'kaihe_effect',
      s8_zhulun: 'fang_effect',
      s8_shaozi: 'daochulaitang_effect',
      s8_cong: 'spread_effect',
    },
    scenes: [weighPork, boilEgg, braisePork, sliceVegetables, cookStock, cookBroth, cookSoup, fillBowl, eat],
  };

  /** The cutting tells how it goes; others can tell so too, and end it. */
  override onLevelEnable(): void {
    events.on('cut-Piece', () => void this.playLevelSound('qierou_effect'), this);
    events.on('cut-Lose', () => void this.playError(), this);
  }
  override onLevelDisable(): void {
    super.onLevelDisable();
    events.offOwner(this);
  }
}
registerComponent('Level-32613', Level32613);
