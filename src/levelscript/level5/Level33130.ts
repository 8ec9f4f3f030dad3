import { registerComponent, stopTweens, tween } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** The zones of the dial, from below: a gentle pull brings up a boot, the right one a carp, a rough one tears it off. */
const zones = ['0', '1', '2'];
const RIGHT = 1;

/** What comes of a pull that ended in each zone. */
const pulledUp: Beat[][] = [
  [
    { sound: 'shuihua_effect', show: 'cj1_diaoyu:xie', meanwhile: [{ play: 'cj1_shuihua' }], pose: 'cj1_diaoyu,animation3' },
    { sound: 'xiezi_effect', pose: 'cj1_shuita,animation3' },
    { hide: 'cj1_diaoyu:xie' },
  ],
  [
    { sound: 'shuihua_effect', show: 'cj1_diaoyu:yu', meanwhile: [{ play: 'cj1_shuihua' }], pose: 'cj1_diaoyu,animation3' },
    { hide: ['cj1_diaoyu:yu', 'cj1_tong'], show: 'cj1_tongyu', sound: 'gaoxing_effect', pose: 'cj1_shuita,animation2' },
  ],
  [
    { sound: 'duanxian_effect', show: 'cj1_diaoyu:yu', pose: 'cj1_diaoyu,animation5' },
    { hide: 'cj1_diaoyu:yu', sound: 'shuihua_effect', meanwhile: [{ play: 'cj1_shuihua' }], pose: 'cj1_shuita,animation4' },
  ],
];

/** The reel can be used when the pointer is on its way: a tap too many after a miss isn't the next miss. */
const castOut: Beat[] = [{ show: 'cj1_piao', loop: ['cj1_shuita', 'cj1_diaoyu'], run: swing, wait: 0.25 }, { show: 'clickBox_1' }];
const reelIn: Beat[] = [
  { run: stop },
  {
    sound: 'lunpan_effect',
    hide: ['clickBox_1', 'cj1_piao'],
    loop: ['cj1_bashou,animation2', 'cj1_diaoyu,animation2'],
    // what will come of it
    run: level => level.play([{ shake: `biaoLayer/${zones[zoneOf(level)]}`, for: 1 }]),
  },
  { loop: 'cj1_bashou' },
];

const catchCarp: PlanScene = {
  enter: castOut,
  moves: [
    {
      box: 'clickBox_1',
      step: 'own',
      appears: false,
      quiet: true,
      guide: true,
      when: level => zoneOf(level) === RIGHT,
      miss: [...reelIn, { run: level => level.play(pulledUp[zoneOf(level)]) }, ...castOut],
      each: reelIn,
      result: pulledUp[RIGHT],
    },
  ],
};

/** The dial's pointer goes up and down, from below. */
function swing(level: PlanLevel) {
  const [pointer, start, end] = ['biaoNode', 'biaoStartPos', 'biaoEndPos'].map(name => level.nodeOf(name));
  pointer.position = { ...start.position };
  void tween(pointer).to(0.5, { y: end.y }).to(0.5, { y: start.y }).forever().start();
}
function stop(level: PlanLevel) {
  stopTweens(level.nodeOf('biaoNode'));
}
function zoneOf(level: PlanLevel): number {
  const { y } = level.nodeOf('biaoNode').worldPosition;
  return zones.findIndex(zone => {
    const { worldPosition, height } = level.nodeOf(`biaoLayer/${zone}`);
    return Math.abs(y - worldPosition.y) <= height / 2;
  });
}

const cleanFish: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2,animation2', tool: 'moveBox_2', press: 'knifeBox3' },
      {
        box: 'moveBox_1',
        step: 1,
        first: '先放鱼',
        lies: 'cj2_yu',
        cuts: 1,
        sound: 'daoguang_effect',
        each: [{ hide: 'cj2_yu', show: ['moveBox8_1..4', 'moveBox4_1..5'] }],
      },
      { box: 'moveBox_10', step: 10, after: [8], first: '先切鱼骨', appears: false, picture: 'xi_3', lies: 'vagetableBox_1001', cuts: 3 },
      {
        box: 'moveBox_13',
        step: 13,
        after: [8],
        first: '先切鱼肉',
        appears: false,
        lies: 'vagetableBox_1301',
        cuts: 3,
        sound: 'huakai_effect',
        each: [{ show: 'clickBox_15' }],
      },
    ),
    {
      box: 'moveBox4_1..5',
      on: 'area_lajitong',
      step: 4,
      after: [1],
      first: '先扔掉内脏',
      times: 5,
      appears: false,
      alongside: true,
      each: [
        { show: 'moveBox4_#', to: { 'moveBox4_#': 'cj2_tong' }, by: { 'moveBox4_#': { scale: -1 } }, for: 0.2 },
        { hide: 'moveBox4_#', react: 'cj2_tong,animation2' },
      ],
      result: [
        { by: { cj2_tong: { x: 250 } }, for: 0.3 },
        { hide: 'cj2_tong', fadeIn: 'cj2_die' },
      ],
    },
    {
      box: 'slideBox_5',
      do: 'right',
      first: '先切下鱼肉',
      times: 2,
      guide: true,
      picture: 'moveBox_2',
      each: [
        { hide: 'knifeSk2', pose: 'cj2_huadao', by: { cj2_huadao: { x: 320 } }, for: 1 },
        { hide: 'cj2_huadao', show: 'knifeSk2', by: { cj2_huadao: { x: -320 } }, for: 0 },
        { nth: 1, by: { moveBox8_1: { y: 20 } }, for: 0.15 },
        { nth: 2, by: { moveBox8_2: { y: -20 } }, for: 0.15 },
      ],
      result: [{ from: { cj2_shuicao: { x: -520 } }, for: 0.3 }],
    },
    { box: 'moveBox_6', on: 'area_shuicao', first: '先把盆放进水池' },
    {
      box: 'clickBox_7',
      first: '先打开水龙头',
      picture: 'cj2_tap',
      result: [{ loop: 'cj2_waterSk', fadeIn: 'show_7', for: 2 }],
    },
    {
      box: 'moveBox8_1..4',
      on: 'area_shuicao',
      step: 8,
      first: '先全部洗干净',
      times: 4,
      appears: false,
      alongside: true,
      each: [
        // in the basin all is half as big as on the board
        { from: { 'xi_#': { scale: 1 } }, for: 0.2 },
        { to: { cj2_xing: 'xi_#' }, for: 0 },
        { sound: 'xing_effect', play: 'cj2_xing' },
      ],
      result: [{ fadeOut: 'show_7' }],
    },
    { box: 'moveBox_9', on: 'area_die', after: [8], first: '先放鱼头', appears: false, picture: 'xi_4' },
    {
      box: 'vagetableBox_1001',
      on: 'area_die',
      step: 12,
      after: [10],
      first: '先把鱼骨装盘',
      appears: false,
      result: [{ from: { show_12: { scale: 1.9 } }, for: 0.2 }],
    },
    {
      box: 'clickBox_15',
      after: [13],
      first: '先片开鱼肉',
      appears: false,
      guide: true,
      picture: 'moveBox_2',
      result: [
        { hide: 'knifeSk2', play: 'cj2_dao' },
        { hide: ['cj2_rou', 'vagetableBox_1301/cuts'], show: 'knifeSk2', fadeIn: 'show_15' },
        { show: 'show_20', from: { show_20: { y: -300 } }, for: 0.3 },
      ],
    },
    {
      box: 'vagetableBox_1301',
      on: ['area_dapanzi', 'area_die'],
      step: 16,
      first: '先把鱼片装盘',
      appears: false,
      picture: ['show_15', 'cj2_dapanzi'],
      result: [{ from: { show_16: { y: 120 } }, for: 0.2 }],
    },
    { box: 'moveBox_17', on: 'area_dapanzi', after: [16], first: '先撒盐', result: [{ pour: { cj2_yan: 'show_17' } }] },
    { box: 'moveBox_18', on: 'area_dapanzi', after: [16], first: '先撒胡椒', result: [{ pour: { cj2_hujiao: 'show_18' } }] },
    {
      box: 'slideBox_19',
      do: 'left',
      after: [17, 18],
      first: '先抓匀鱼片',
      guide: true,
      picture: 'cj2_dapanzi',
      result: [{ loop: 'cj2_shou', fadeOut: ['show_17', 'show_18'], for: 1.5 }],
    },
    { box: 'slideBox_20', do: 'right', after: [9, 12, 19], picture: 'cj2_dapanzi', result: [{ by: { show_20: { x: 750 } }, for: 0.4 }] },
  ],
  leave: [{ wait: 1 }],
};

const cutVegetables: PlanScene = {
  next: 'cj3_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board2', knife: 'knifeSk3,animation2', tool: 'moveBox_21', press: 'knifeBox4' },
      ...[22, 25, 28, 31].map(n => ({ box: `moveBox_${n}`, step: n, lies: `vagetableBox_${n}01`, cuts: 3 })),
    ),
    toPlate(22, 1),
    toPlate(25, 1),
    toPlate(28, 1),
    toPlate(31, 2),
  ],
  leave: [{ wait: 1 }],
};

function toPlate(food: number, plate: number): PlanMove {
  const box = `vagetableBox_${food}01`;
  return {
    box,
    on: `area_cj3_diezi${plate}`,
    picture: [box, `cj3_diezi${plate}`],
    step: food + 2,
    after: [food],
    first: '先把切好的装盘',
    appears: false,
    // on the board it lies larger
    result: [{ from: { [`show_${food + 2}`]: { scale: 0.8 } }, for: 0.2 }],
  };
}

const cookSoup: PlanScene = {
  next: 'cj4_next',
  moves: [
    stove({ n: 4, on: 'clickBox_34' }),
    { box: 'moveBox_35', on: 'area_guo', after: [], first: '先倒油', result: [{ pour: { cj4_daoyou: 'show_35' } }] },
    { after: [34, 35], result: [{ loop: 'cj4_paopao' }] },
    { box: 'moveBox_36', on: 'area_guo', after: [35], first: '先放辣椒', result: [{ pour: { cj4_dajiao: 'show_36' } }] },
    { box: 'moveBox_37', on: 'area_guo', after: [35], first: '先放葱姜蒜', result: [{ pour: { cj4_dajiang: 'show_37' } }] },
    { box: 'moveBox_38', on: 'area_guo', after: [35], first: '先放酸菜' },
    { box: 'moveBox_39', on: 'area_guo', after: [35], first: '先放鱼头鱼骨' },
    { box: 'moveBox_40', on: 'area_guo', after: [34, 36, 37, 38, 39], first: '先用铲子翻炒', result: [{ show: 'cj4_chan' }] },
    {
      box: 'slideBox_41',
      do: 'left',
      first: '先炒一炒',
      picture: 'moveBox_40',
      result: [{ loop: 'cj4_chan', shake: 'moveBox_guo', fadeOut: ['hide_41', 'show_35'], fadeIn: 'show_41', for: 1.5 }],
    },
    {
      box: 'moveBox_42',
      on: 'area_guo',
      first: '先倒水',
      result: [
        { pour: { cj4_daoshui: 'show_42' } },
        { sound: 'guogai_effect', hide: 'cj4_paopao', from: { NodeGaizi: { x: 500 } }, for: 0.2 },
        { hum: 'feiteng_effect', hide: 'cj4_you', loop: 'cj4_shizhong', for: 2 },
        { show: ['cj4_paopao', 'cj3_yanwu'], by: { NodeGaizi: { x: 600 } }, for: 0.2 },
        { hide: 'NodeGaizi', from: { cj4_dawan: { x: 800 } }, for: 0.3 },
      ],
    },
    ...skim(43, 'show_41', '先用漏勺捞酸菜'),
    { result: [{ show: 'moveBox_46' }] },
    {
      box: 'moveBox_45',
      on: 'area_guo',
      first: '先放鱼片',
      result: [{ fadeIn: 'show_45' }, { fadeOut: 'show_45', fadeIn: 'cj4_laoyu', for: 1 }],
    },
    ...skim(46, 'cj4_laoyu', '先用漏勺捞鱼片'),
    {
      box: 'moveBox_guo',
      on: 'area_yuwan',
      step: 48,
      first: '先倒出汤',
      each: [{ pour: { cj4_daotang: 'show_48' } }],
      result: [{ hide: ['show_42', 'cj4_paopao', 'cj3_yanwu'], home: 'moveBox_guo' }],
    },
    { box: 'moveBox_49', on: 'area_guo', first: '先倒油', result: [{ pour: { cj4_daoyou: 'show_49' } }, { loop: 'cj4_paopao' }] },
    { box: 'moveBox_50', on: 'area_guo', after: [49], first: '先放辣椒', result: [{ pour: { cj4_dajiao: 'show_50' } }] },
    { box: 'moveBox_51', on: 'area_guo', after: [49], first: '先放花椒', result: [{ pour: { cj4_dahuajiao: 'show_51' } }] },
    stove({ n: 4, off: 'clickBox_52', boils: 'cj4_paopao', after: [50, 51] }),
    {
      box: 'moveBox_guo',
      on: 'area_yuwan',
      step: 53,
      each: [{ pour: { cj4_jiaoyou: 'show_53' } }],
      result: [{ hide: 'show_49..51', home: 'moveBox_guo', sound: 'youcai_effect', loop: 'show_53_2', wait: 1.5 }],
    },
  ],
  leave: [{ copy: { cj4_dawan: 'jiesuan' } }],
};

/** The skimmer is dipped into the wok, and then brings what is done to the bowl. */
function skim(step: number, food: Name, first: string): PlanMove[] {
  const full = step + 1;
  return [
    { box: `moveBox_${step}`, on: 'area_guo', first, result: [{ hide: food, show: `moveBox_${full}` }] },
    { box: `moveBox_${full}`, on: 'area_yuwan', first, appears: false, result: [{ from: { [`show_${full}`]: { y: 160 } }, for: 0.25 }] },
  ];
}

const eat: PlanScene = {
  enter: [
    { sound: 'f31957/liangjingjing_effect', loop: 'end_xx', wait: 0.5 },
    { sound: 'f31956/kaixin_effect', loop: ['cj5_shuita,animation2', 'cj5_yeye,animation2'], wait: 2 },
  ],
};

/** Fish soup: pull a carp out of the pond, clean and slice it, cut the vegetables, cook the soup and pour hot oil over it. */
export class Level33130 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 1.5,
    tells: { lastStep: 'game_success1' },
    effectDict: {
      'moveBox_1..31': 'fang_effect',
      'moveBox_17..18': 'sayan_effect',
      'moveBox4_1..5': 'diuqi_effect',
      'moveBox8_1..4': 'luoshui_effect',
      slideBox_5: 'huakai_effect',
      clickBox_7: 'shuilongtou_effect',
      clickBox_15: 'pian_effect',
      slideBox_19: 'nian_effect',
      slideBox_20: 'da_effect',
      ...Object.fromEntries([1001, 1301, 2201, 2501, 2801, 3101].map(n => [`vagetableBox_${n}`, 'fang_effect'])),
      clickBox_34: 'kai_effect',
      moveBox_35: 'you_effect',
      'moveBox_36..40': 'fanchao_effect',
      slideBox_41: 'chao_effect',
      moveBox_42: 'daojiu_effect',
      'moveBox_43..44': 'naguo_effect',
      moveBox_45: 'luoshui_effect',
      moveBox_46: 'fang_effect',
      moveBox_47: 'naguo_effect',
      moveBox_guo: 'daoruyeti_effect',
      moveBox_49: 'you_effect',
      moveBox_50: 'fanchao_effect',
      moveBox_51: 'you_effect',
      clickBox_52: 'di_effect',
    },
    scenes: [catchCarp, cleanFish, cutVegetables, cookSoup, eat],
  };
}
registerComponent('Level-33130', Level33130);
