import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const buy: PlanScene = {
  enter: [
    { sound: 'f32120/tuiche_effect', meanwhile: [{ loop: 'kaichang,yidong' }], to: { kaichang: 'endPos' }, for: 1 },
    { loop: 'kaichang,daiji' },
  ],
  moves: [
    {
      box: 'needMoveBox_1..5',
      on: 'area_che',
      step: 'own',
      times: 5,
      guide: 6,
      quiet: true,
      each: [
        { sound: 'f32120/gouwuche_effect', show: ['cj1_mai#', 'cj1_gou#'], wait: 0.2 },
        { sound: 'f32120/shuitayao_effect', react: 'kaichang,kaixin' },
      ],
    },
    {
      box: ['propMoveBox_1..2', 'propMoveBox_4..7'],
      on: 'area_che',
      step: 0,
      keep: true,
      quiet: true,
      each: [{ sound: 'f32120/shuitabuyao_effect', react: 'kaichang,tanqi' }],
    },
  ],
  leave: [{ wait: 1.9 }, { tick: 'rightMarkSk1' }, { meanwhile: [{ loop: 'kaichang,yidong' }], to: { kaichang: 'leavePos' }, for: 0.8 }],
  tick: false,
};

const season: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2,animation3', tool: 'moveBox_1', press: 'knifeBox' },
      ...[2, 5, 8].map(n => ({ box: `moveBox_${n}`, first: '先把没切的放上砧板', step: n, lies: `vagetableBox_${n}01`, cuts: 3 })),
    ),
    ...[2, 5, 8].map(n => ({
      box: `vagetableBox_${n}01`,
      on: 'area_panzi',
      first: '先把切好的装盘',
      after: [1, n],
      appears: false as const,
      picture: [`vagetableBox_${n}01`, 'cj2_panzi'],
      result: [{ fadeIn: `show_${n + 2}` }],
    })),
    { box: 'moveBox_11', on: 'area_panzi', first: '先撒盐', after: [201, 501, 801], result: [{ pour: { cj2_sayan: 'show_11' } }] },
    { box: 'moveBox_12', on: 'area_panzi', first: '先撒辣椒粉', after: [201, 501, 801], result: [{ pour: { cj2_lajiao: 'show_12' } }] },
    {
      box: 'slideBox_13',
      do: 'left',
      after: [11, 12],
      times: 2,
      picture: 'cj2_panzi',
      each: [
        { loop: 'cj2_shou', for: 1.5 },
        { nth: 1, to: { 'show_11..12': { opacity: 190 } }, for: 0.25 },
      ],
      result: [{ fadeOut: 'hide_13', fadeIn: 'show_13', wait: 0.5 }],
    },
  ],
};

const fry: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'moveBox_25' }],
  moves: [
    stove({ n: 3, on: 'clickBox_14', after: [] }),
    { box: 'moveBox_15', on: 'area_guo3', first: '先倒油', after: [], result: [{ pour: { cj2_daoyou: 'show_15' } }] },
    { after: [14, 15], step: 150, result: [{ wait: 0.5 }, { show: 'cj2_jianyou1' }] },
    { box: 'moveBox_16', on: 'area_guo3', first: '先把鸡翅放进锅里', result: [{ fadeIn: 'show_16', show: 'moveBox_25' }] },
    { box: 'moveBox_17', on: 'area_guo3', first: '先用铲子翻面', after: [14, 16], result: [] },
    {
      box: 'slideBox_18',
      do: 'right',
      first: '先翻面',
      times: 2,
      each: [
        { nth: 1, hide: 'show_16' },
        { nth: 2, hide: 'hide_18' },
        { hide: 'cj3_chan1', play: ['cj2_fanjichi', 'cj3_fan@_1..3'], shake: 'potNode' },
        { nth: 1, show: ['cj3_chan1', 'hide_18'] },
      ],
      result: [{ show: 'show_18' }],
    },
    // two wings fit on the spatula, and the third one comes after them
    {
      box: 'moveBox_19',
      on: 'area_guo3',
      first: '先用铲子铲鸡翅',
      result: [{ play: 'cj2_chanjichi1' }, { hide: 'hide_19_@', show: 'moveBox_20' }],
    },
    {
      box: 'moveBox_20',
      on: 'area_wan3',
      first: '先把铲子上的装盘',
      appears: false,
      times: 2,
      each: [{ hide: ['moveBox_20', 'cj3_chi1'], show: 'cj3_chi2', fadeIn: 'show_20_@' }, { reopen: [19] }],
      result: [{ fadeOut: 'cj2_jianyou1', show: 'moveBox_26' }],
    },
    {
      box: 'moveBox_21',
      on: 'area_guo3',
      first: '先放黄油',
      result: [
        { hide: 'hide_21', play: 'daohuangyou', back: true },
        { show: 'show_21', wait: 0.5 },
        { fadeOut: 'show_21', fadeIn: 'show_21_2', for: 1 },
        { show: 'cj2_jianyou1' },
      ],
    },
    { box: 'moveBox_22', on: 'area_guo3', first: '先放蒜末', after: [20], result: [{ pour: { cj2_suan: 'show_22' } }] },
    {
      box: 'longBox_23',
      do: 'hold',
      first: '先挤柠檬汁',
      after: [21, 22],
      each: [{ pour: { cj2_jiningmeng: 'show_23' } }],
      result: [{ hide: 'moveBox_26' }],
    },
    {
      box: 'slideBox_24',
      do: 'left',
      first: '先搅匀',
      each: [{ hide: 'cj3_chan2', loop: 'cj2_jiaojichi', shake: 'potNode', for: 1 }],
      result: [{ fadeOut: ['show_21_2', 'show_23'], fadeIn: 'show_24', show: 'moveBox_26', unlock: 'moveBox_25' }],
    },
    {
      box: 'moveBox_25',
      on: 'area_guo3',
      first: '先把鸡翅倒回锅里',
      appears: false,
      result: [
        { pour: { cj2_daojichi: 'show_25' }, wait: 0.5 },
        { sound: 'fan_effect', loop: ['cj2_feiteng', 'cj2_yan'], for: 2 },
      ],
    },
    { box: 'moveBox_26', on: 'area_guo3', first: '先用铲子翻炒' },
    {
      box: 'slideBox_26',
      do: 'down',
      first: '先裹上酱汁',
      each: [{ hide: ['cj3_chan3', 'hide_26'], play: ['cj2_fanjichi', 'cj3_fan3_1..3'], shake: 'potNode' }, { show: 'show_26' }],
    },
    stove({ n: 3, off: 'clickBox_26', boils: 'cj2_jianyou1', result: [{ wait: 1 }] }),
  ],
};

const serve: PlanScene = {
  next: 'cj4_next',
  moves: [
    ...['生菜', '鸡翅', '柠檬片'].map((food, i) => ({ box: `moveBox_${27 + i}`, on: 'area_dapan', first: `先放${food}`, after: [] })),
    {
      box: 'moveBox_30',
      on: 'area_diezi',
      first: '先倒蜂蜜',
      after: [],
      each: [{ play: 'cj4_daomi' }],
      result: [{ hide: 'hide_30', show: 'moveBox_31' }],
    },
    { box: 'moveBox_31', on: 'area_dapan', first: '先放蜂蜜', appears: false },
    { box: 'moveBox_32', on: 'area_dapan', after: [27, 28, 29, 31] },
  ],
  leave: [{ sound: 'f31957/liangjingjing_effect', loop: 'cj3_xx', for: 2 }, { copy: { cj4_dapan: 'cj5_pan' } }],
};

const eat: PlanScene = {
  enter: [
    { show: 'end_xx', sound: 'f31957/liangjingjing_effect', pose: 'jiesuan1,animation2' },
    { sound: 'f32120/shuitayao_effect', loop: ['jiesuan1,animation2', 'jiesuan2,animation2'], wait: 1 },
  ],
};

/** Chicken wings in lemon butter: buy, slit, rub, fry, glaze and serve. */
export class Level32612 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    tells: { lastStep: 'game_success1' },
    pickSound: 'na_effect',
    effectDict: {
      'moveBox_1..2': 'fangxia_effect',
      moveBox_5: 'fangxia_effect',
      moveBox_8: 'fangxia_effect',
      vagetableBox_201: 'fang_effect',
      vagetableBox_501: 'fang_effect',
      vagetableBox_801: 'fang_effect',
      moveBox_11: 'sayan_effect',
      moveBox_12: 'salajiao_effect',
      slideBox_13: 'nian_effect',
      clickBox_14: 'kai_effect',
      moveBox_15: 'daoyou_effect',
      moveBox_16: 'jichi_effect',
      moveBox_17: 'fang_effect',
      slideBox_18: 'fan_effect',
      'moveBox_19..20': 'fangxia_effect',
      moveBox_21: 'you_effect',
      moveBox_22: 'nian_effect',
      longBox_23: 'daozhi_effect',
      slideBox_24: 'fan_effect',
      moveBox_25: 'you_effect',
      moveBox_26: 'fang_effect',
      slideBox_26: 'youcai_effect',
      clickBox_26: 'kai_effect',
      'moveBox_27..29': 'fangxia_effect',
      moveBox_30: 'daozhi_effect',
      'moveBox_31..32': 'fangxia_effect',
    },
    scenes: [buy, season, fry, serve, eat],
  };
}
registerComponent('Level-32612', Level32612);
