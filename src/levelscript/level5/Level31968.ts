import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { either } from '../common/kit/either.ts';
import type { Beat, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const wakeUp: Beat[] = [{ hide: 'cj1_shuita1', react: 'cj1_shuita2,animation2' }];

const takeEggs: PlanScene = {
  next: 'cj1_next',
  moves: [
    ...either(
      {
        box: 'longBox_1',
        do: 'hold',
        first: '先叫醒水獭',
        pick: [{ sound: '1', react: 'cj1_shuita1,animation2', shake: 'cj1_shuita1', for: 0.3 }],
        result: wakeUp,
      },
      { box: 'longBox_1', after: [], times: 5, picture: false, quiet: true },
    ),
    {
      box: 'moveBox_2',
      on: 'area_2',
      first: '先喂玉米',
      result: [{ hide: ['cj1_qipao', 'cj1_yumi2'], fadeIn: 'show_2', loop: 'cj1_ji,animation3', back: true }],
    },
    { box: 'moveBox_jidan1..3', on: 'area_3', step: 3, times: 3, each: [{ fill: 'jidanRoot' }], result: [{ wait: 1 }] },
    // without corn the hen guards them
    { box: 'moveBox_jidan1..3', on: 'area_3', step: 0, when: () => false, pick: [{ sound: '4', react: 'cj1_ji,animation2' }] },
  ],
};

const beatEggs: PlanScene = {
  next: 'cj2_next',
  moves: [
    {
      box: 'moveBox_jidan4..6',
      on: 'area_5',
      step: 5,
      first: '先打三个鸡蛋',
      times: 3,
      each: [
        {
          meanwhile: [
            { by: { wan: { angle: -5 } }, for: 0.2 },
            { by: { wan: { angle: 5 } }, for: 0.2 },
          ],
          play: 'cj2_jidan',
        },
        { fadeIn: 'cj2_danqing', fill: 'hide_8', play: 'cj2_jidan,animation2' },
      ],
    },
    { box: 'moveBox_6', on: 'area_5', first: '先撒盐', result: [{ pour: { cj2_yan: 'show_6' } }] },
    {
      box: 'moveBox_7',
      on: 'area_5',
      each: [{ loop: 'cj2_dadanqi', for: 1.5 }],
      result: [{ fadeIn: 'show_8', fadeOut: ['hide_8', 'show_6'], wait: 0.75 }],
    },
  ],
};

const [knife, foods, cob, peel, press] = cuttingBoard(
  { on: 'area_board', knife: 'knifeSk2,animation2', tool: 'moveBox_dao', press: 'knifeBox3' },
  { box: 'moveBox_9..10', lies: 'vagetableBox_#' },
  { box: 'moveBox_14', after: [13], lies: 'vagetableBox_14' },
  { box: 'moveBox_xiaopidao', after: [11], lies: 'vagetableBox_12' },
);
const waitsForPeeler = (level: PlanLevel) => level.nodeOf('show_luobo').active;
const isFree: PlanMove['when'] = (level, touched) => !waitsForPeeler(level) && foods.when!(level, touched);

const cutFoods: PlanScene = {
  next: 'cj3_next',
  // the last food on its dish ends the scene
  tick: false,
  moves: [
    { ...knife, guide: true },
    { ...foods, when: isFree },
    {
      box: 'slideBox_13',
      do: 'up',
      after: [],
      first: '先剥玉米叶',
      result: [{ by: { show_13: { y: 160, opacity: -255 } }, for: 0.4 }, { hide: 'show_13' }],
    },
    { ...cob, when: isFree },
    { box: 'moveBox_11', on: 'area_board', first: '先放胡萝卜', after: [], when: isFree, result: [{ show: 'show_luobo' }] },
    { ...peel, first: '先削皮', when: waitsForPeeler, each: [{ play: 'cj3_paopi' }, { hide: 'show_luobo' }, ...peel.each!] },
    press,
    {
      box: ['vagetableBox_9..10', 'vagetableBox_12', 'vagetableBox_14'],
      on: 'area_pen',
      first: '先把切好的装盘',
      picture: ['vagetableBox_9', 'cj3_die4'],
      after: [],
      times: 4,
      appears: false,
      alongside: true,
      each: [{ fadeIn: 'show_#' }, { tick: 'rightMarkSk3' }],
    },
  ],
};

const serve: Beat[] = [
  { hide: 'potNode', pour: { jiesuan: 'show_26' } },
  { fadeIn: 'cj4_kongguo', wait: 0.5 },
];

const fry: PlanScene = {
  next: 'cj4_next',
  moves: [
    stove({ n: 4, on: 'clickBox_15', lit: 'show_15' }),
    { box: 'moveBox_16', on: 'area_guo', first: '先倒油', after: [], result: [{ pour: { cj4_you: 'show_16' } }] },
    {
      box: 'moveBox_17',
      on: 'area_guo',
      first: '先倒蛋液',
      after: [15, 16],
      result: [{ hide: 'cj4_danye1', show: 'cj4_yanwu', pour: { cj4_danye: 'show_17' }, back: true }],
    },
    stir(18, [{ hide: ['show_16', 'show_17'], show: ['show_18', 'moveBox_20'] }]),
    { box: 'moveBox_19', on: 'area_guo', first: '先放香肠' },
    stir(20, [{ hide: 'show_18..19', show: ['show_20', 'moveBox_22'] }]),
    { box: 'foodMoveBox_211..213', on: 'area_guo', first: '先放齐蔬菜', step: 21, times: 3, each: [{ fadeIn: 'show_#' }], result: [] },
    stir(22, [{ hide: ['show_20', 'show_211..213'], show: ['show_22', 'moveBox_24'] }]),
    { box: 'moveBox_23', on: 'area_guo', first: '先撒盐', result: [{ pour: { cj4_yan: 'show_23' } }] },
    stir(24, [{ fadeOut: 'show_23' }]),
    { box: 'moveBox_25', on: 'area_guo', first: '先撒葱花', result: [{ hide: 'cj4_cong', fadeIn: 'show_25', back: true }] },
    stove({ n: 4, off: 'clickBox_26', lit: 'show_15', boils: 'cj4_yanwu' }),
    // who drags the wok to the plate means the same
    ...either(
      { box: 'longBox_26', do: 'hold', step: 26, guide: true, miss: [{ shake: 'potNode', for: 0.6 }], result: serve },
      { box: 'longBox_26', do: 'down', after: [25], appears: false, picture: false, guide: false },
    ),
  ],
};

/** The spatula goes round, and the wok hops. Then it lies there for the next time. */
function stir(step: number, result: Beat[]): PlanMove {
  return { box: `moveBox_${step}`, on: 'area_guo', first: '先炒匀', each: [{ loop: 'cj4_chanzi', shake: 'potNode', for: 1 }], result };
}

const eat: PlanScene = {
  enter: [
    { pose: 'jsSp,animation2' },
    { loop: 'jsSp' },
    { from: { ningmengshui: { x: -500 } }, for: 0.5 },
    { from: { xiapian: { x: 500 } }, for: 0.5 },
    {
      sound: ['f31957/liangjingjing_effect', 'f31956/kaixin_effect'],
      pose: 'end_xx',
      loop: ['cj5_shuita,animation2', 'cj5_ji,animation2'],
    },
  ],
};

/** Farm eggs: feed the hen for three eggs, beat them, cut four foods, fry all of it, and eat in the orchard. */
export class Level31968 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    pickSound: 'f31935/naqi_effect',
    scenes: [takeEggs, beatEggs, cutFoods, fry, eat],
    effectDict: {
      longBox_1: '1',
      moveBox_2: '2',
      'moveBox_jidan1..3': '3',
      'moveBox_jidan4..6': '5',
      moveBox_6: '6',
      moveBox_7: '8',
      moveBox_xiaopidao: '11',
      slideBox_13: '13',
      clickBox_15: '15',
      moveBox_16: '16',
      moveBox_17: '17',
      moveBox_18: '18',
      moveBox_20: '18',
      moveBox_22: '18',
      moveBox_24: '18',
      moveBox_19: '19',
      'foodMoveBox_211..213': '19',
      moveBox_23: '6',
      moveBox_25: '25',
      clickBox_26: '15',
      longBox_26: '26',
    },
  };
}
registerComponent('Level-31968', Level31968);
