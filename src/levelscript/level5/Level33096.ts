import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { Prey } from '../common/kit/Prey.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const netHen: PlanScene = {
  next: 'cj1_next',
  tick: false,
  enter: [
    {
      run: level => {
        new Prey(level, {
          cj1_ji: {
            way: [
              { x: -430, for: 4 },
              { x: 430, for: 4 },
            ],
          },
        });
      },
    },
  ],
  moves: [
    {
      box: 'moveBox_wang',
      on: 'cj1_ji',
      result: [
        { to: { cj1_zhua: 'cj1_ji' }, for: 0 },
        { hide: 'cj1_ji', show: 'cj1_zhua', loop: 'cj1_shuita,animation2', wait: 1 },
        { to: { cj1_zhua: 'cj1_huai' }, for: 0.4 },
        { tick: 'rightMarkSk1' },
        { sound: 'e_effect', by: { cj1_zhua: { x: -600 }, cj1_shuita: { x: -600 } }, for: 0.6 },
      ],
    },
  ],
};

const cut: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2,animation2', tool: 'moveBox_1', press: 'knifeBox3' },
      { box: 'moveBox_2', lies: 'vagetableBox_201', cuts: 3 },
      { box: 'moveBox_5', lies: 'vagetableBox_501', cuts: 3 },
      {
        box: 'moveBox_8',
        lies: 'vagetableBox_801',
        do: 'down',
        press: 'slideBox_9',
        knife: 'daoSp',
        needsKnife: true,
        cuts: 1,
        sound: 'qierou_effect',
      },
    ),
    toPlate('vagetableBox_201', 1, 4),
    toPlate('vagetableBox_501', 2, 7),
    toPlate('vagetableBox_801', 3, 10),
  ],
  leave: [{ wait: 1 }],
};

/** On the board all lies larger than on its plate. */
function toPlate(box: Name, plate: number, step: number): PlanMove {
  return {
    box,
    on: `cj2_die${plate}`,
    step,
    after: [],
    appears: false,
    result: [{ from: { [`show_${step}`]: { scale: 0.8 } }, for: 0.2 }],
  };
}

const boil: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'clickBox_11', guide: true, first: '先点着木柴', picture: 'cj3_chai', result: [{ fadeIn: 'cj3_huo' }] },
    { box: 'moveBox_12', on: 'area_guo', after: [], first: '先倒水', result: [{ pour: { cj3_daoshui: 'show_12' } }] },
    { box: 'moveBox_13', on: 'area_guo', after: [], first: '先把鸡块拖进锅里' },
    {
      after: [11, 12, 13],
      result: [{ wait: 1 }, { sound: 'gulu_effect', show: ['cj3_fei', 'cj3_yan'], fadeOut: 'show_13', fadeIn: 'jirou_1..3', for: 2 }],
    },
    {
      box: 'moveBox_14',
      takes: 'jirou_1..3',
      taken: [{ sound: 'fang_effect' }],
      on: 'area_panzi',
      times: 3,
      each: [{ into: { 'jirou_#': 'rouRoot/*' } }],
    },
  ],
  leave: [{ wait: 1 }],
};

const braise: PlanScene = {
  next: 'cj4_next',
  enter: [{ show: 'cj4_huo' }],
  moves: [
    { box: 'moveBox_15', on: 'area_guo2', first: '先倒油', result: [{ pour: { cj4_daoyou: 'show_15' } }] },
    { box: 'moveBox_16', on: 'area_guo2', after: [], first: '先放冰糖' },
    {
      box: 'moveBox_17',
      on: 'area_guo2',
      after: [15, 16],
      each: [{ loop: 'cj4_chan' }],
    },
    {
      box: 'slideBox_17',
      do: 'left',
      first: '先把糖炒化',
      picture: 'cj4_chan',
      result: [
        { loop: 'cj4_chan,animation2', fadeOut: ['show_15', 'show_16'], fadeIn: 'show_17', for: 2 },
        { by: { 'cj4_pan1..3': { x: -750 } }, for: 0.3 },
      ],
    },
    { box: 'moveBox_18', on: 'area_guo2', first: '先倒料酒', result: [{ pour: { cj4_daojiu: 'show_18' } }] },
    { box: 'moveBox_19', on: 'area_guo2', after: [17], first: '先放葱' },
    { box: 'moveBox_20', on: 'area_guo2', after: [17], first: '先放姜' },
    { box: 'moveBox_21', on: 'area_guo2', after: [18, 19, 20], result: [{ loop: 'cj4_chan' }] },
    stir(22, ['show_18..20'], [{ by: { 'cj4_pan2..3': { x: -750 } }, for: 0.3 }]),
    { box: 'moveBox_23', on: 'area_guo2', first: '先放鸡块' },
    stir(24, ['show_22', 'show_23']),
    { box: 'moveBox_25', on: 'area_guo2', after: [23], first: '先倒酱油', result: [{ pour: { cj4_daojiang: 'show_25' } }] },
    { ...stir(26, ['show_24', 'show_25']), after: [24, 25] },
    {
      box: 'moveBox_27',
      on: 'area_guo2',
      result: [
        { pour: { cj4_daoshui: 'show_27' } },
        { hide: 'cj4_chan', by: { cj4_pan3: { x: -800 } }, for: 0.2 },
        {
          sound: ['f31956/shizhong_effect', 'gulu_effect'],
          show: ['cj4_fei', 'cj4_yan'],
          loop: 'shizhong',
          // over the old, lest the bare wok shines through both
          fadeIn: ['cj4_tang', 'show_27_2'],
          for: 2,
        },
      ],
    },
  ],
  leave: [{ wait: 1 }],
};

/** The spatula stirs what is in the wok until it looks otherwise. */
function stir(step: number, before: Name[], then: Beat[] = []): PlanMove {
  return {
    box: `slideBox_${step}`,
    do: 'left',
    first: '先炒匀',
    picture: 'cj4_chan',
    result: [
      { loop: 'cj4_chan,animation2', shake: 'potNode', fadeOut: before, fadeIn: `show_${step}`, for: 1.2 },
      { loop: 'cj4_chan' },
      ...then,
    ],
  };
}

const makeDough: PlanScene = {
  next: 'cj5_next',
  moves: [
    { box: 'moveBox_28', on: 'area_mianfenwan', first: '先倒面粉', result: [{ pour: { cj5_daoshui: 'show_28' } }] },
    {
      box: 'slideBox_29',
      do: 'left',
      first: '先揉面',
      picture: 'cj5_pen',
      result: [{ loop: 'cj5_rou', fadeOut: ['hide_29', 'show_28'], fadeIn: 'moveBox_31', for: 2 }],
    },
    { box: 'moveBox_30', on: 'area_board2', after: [], first: '先撒面粉' },
    ...cuttingBoard(
      { on: 'area_board2', knife: 'knifeSk3,animation2', tool: 'moveBox_32', press: 'knifeBox4' },
      {
        box: 'moveBox_31',
        step: 31,
        after: [29, 30],
        appears: false,
        lies: 'cj5_tuan',
        do: 'right',
        press: 'slideBox_31',
        knife: false,
        hand: 'cj5_cuo',
        sound: 'cuo_effect',
        cuts: 1,
        again: { lies: 'vagetableBox_31', do: 'touch', cuts: 5 },
      },
    ),
  ],
  leave: [{ shake: 'vagetableBox_31', for: 0.5 }, { wait: 1 }],
};

const bake: PlanScene = {
  next: 'cj6_next',
  enter: [{ show: ['cj6_huo', 'cj6_fei'] }],
  moves: [
    {
      box: 'slideBox_34',
      do: 'right',
      first: '先刷油',
      picture: 'cj6_shua',
      result: [{ fadeIn: 'show_34', by: { cj6_shua: { x: 400 } }, for: 1 }, { fadeOut: 'cj6_shua' }],
    },
    {
      box: 'longBox35_1..6',
      do: 'hold',
      step: 35,
      after: [],
      times: 6,
      each: [{ fadeIn: 'moveBox36_#' }],
    },
    {
      box: 'moveBox36_1..6',
      on: 'area_guo3',
      step: 36,
      after: [34],
      times: 6,
      appears: false,
      each: [{ into: { 'moveBox36_#': 'cj6_bing/*' } }],
      result: [{ by: { cj6_ban: { x: -750 } }, from: { moveBox_37: { x: 750 } }, for: 0.3 }],
    },
    {
      box: 'moveBox_37',
      on: 'area_guo3',
      appears: false,
      result: [
        { sound: 'f31956/guogai_effect', show: 'show_37', wait: 0.2 },
        { sound: 'f31956/shizhong_effect', show: 'cj6_yan', loop: 'shizhong2', hide: 'cj6_bing', for: 2.5 },
        { show: 'cj6_shu', by: { show_37: { x: -800 } }, for: 0.3 },
        { sound: 'f31957/liangjingjing_effect', hide: 'show_37', loop: 'cj6_xx' },
      ],
    },
    { box: 'clickBox_38', guide: true, picture: 'cj6_huo', result: [{ fadeOut: 'cj6_huo', play: 'cj6_qing' }] },
  ],
  leave: [{ copy: { cj6_pot: 'jiesuan' }, wait: 1 }],
};

const eat: PlanScene = {
  enter: [
    { sound: 'f31957/liangjingjing_effect', wait: 0.5 },
    { sound: 'f31956/kaixin_effect', loop: ['cj7_shuita,animation2', 'cj7_yeye,animation2'], wait: 2 },
  ],
};

/** Chicken stew with flat breads: net a hen, cut, boil and braise the chicken, and bake breads on the wall of the wok. */
export class Level33096 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 1.5,
    effectDict: {
      moveBox_wang: 'e_effect',
      'moveBox_1..8': 'fang_effect',
      vagetableBox_201: 'fang_effect',
      vagetableBox_501: 'fang_effect',
      vagetableBox_801: 'fang_effect',
      clickBox_11: 'huo_effect',
      moveBox_12: 'daoruyeti_effect',
      moveBox_13: 'xiaguo_effect',
      moveBox_14: 'fang_effect',
      moveBox_15: 'daoyou_effect',
      'moveBox_16..17': 'nian_effect',
      slideBox_17: 'fanchao_effect',
      moveBox_18: 'daojiu_effect',
      'moveBox_19..20': 'rucai_effect',
      moveBox_21: 'fang_effect',
      'slideBox_22..26': 'fanchao_effect',
      moveBox_23: 'you_effect',
      moveBox_25: 'daoyou_effect',
      moveBox_27: 'daoruyeti_effect',
      moveBox_28: 'safen_effect',
      slideBox_29: 'roumian_effect',
      moveBox_30: 'safen_effect',
      'moveBox_31..32': 'fang_effect',
      slideBox_34: 'shua_effect',
      'longBox35_1..6': 'shounie_effect',
      'moveBox36_1..6': 'youcai_effect',
      moveBox_37: 'fang_effect',
      clickBox_38: 'miehuo_effect',
    },
    scenes: [netHen, cut, boil, braise, makeDough, bake, eat],
  };
}
registerComponent('Level-33096', Level33096);
