import { registerComponent } from '../../engine/index.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';
import { weaving, woven } from './Level32586.weaving.ts';

/** Only the apples above the basket fall into it. */
const catchApple: PlanScene = {
  next: 'cj1_next',
  enter: [{ sound: 'dengdeng_effect', from: { cj1_shuita1: { x: -400 } }, for: 0.6 }],
  moves: [
    {
      box: 'slideBox_1',
      do: 'down',
      result: [{ hide: 'cj1_shuita1:cj1_maozi', show: 'cj1_lanzi', from: { cj1_lanzi: { y: 230 } }, for: 0.3 }, { loop: 'cj1_jian1..2' }],
    },
    {
      box: 'pgClickBox_1..2',
      step: 2,
      guide: 4,
      picture: 'pgSp_2',
      result: [
        { hide: 'cj1_jian1..2', to: { 'pgSp_#': 'cj1_kou' }, for: 0.3 },
        {
          sound: 'shuitakaixin_effect',
          hide: 'pgSp_#',
          show: 'cj1_zhong',
          loop: ['cj1_shuita1,animation2', 'cj1_shuita2,animation2'],
          wait: 1,
        },
      ],
    },
    { box: 'pgClickBox_1..2', step: 0, keep: true, each: missApple('cj1_shuita1') },
    { box: 'pgClickBox_3..5', step: 0, keep: true, each: missApple('cj1_shuita2') },
  ],
};

/** It bursts on the ground, and another one grows. */
function missApple(otter: Name): Beat[] {
  return [
    { to: { 'pgSp_#': 'pgEndPos_#' }, for: 0.3 },
    { sound: ['cuopingguo_effect', 'shuitajusang_effect'], hide: 'pgSp_#', show: 'pgEndPos_#', react: `${otter},animation3`, wait: 0.7 },
    { fadeOut: 'pgEndPos_#', to: { 'pgSp_#': 'pgClickBox_#' }, for: 0 },
    { fadeIn: 'pgSp_#' },
  ];
}

const cutApple: PlanScene = {
  next: 'cj2_next',
  moves: [
    {
      box: 'slideBox_3',
      do: 'right',
      result: [
        { by: { cj2_xiaopi: { x: 420 } }, to: { cj2_pi1: { fill: 0 } }, for: 0.5 },
        { by: { cj2_xiaopi: { x: -420, y: -150 } }, for: 0.2 },
      ],
    },
    {
      box: 'slideBox_4',
      do: 'right',
      result: [
        { by: { cj2_xiaopi: { x: 420 } }, to: { cj2_pi2: { fill: 0 } }, for: 0.5 },
        { fadeOut: 'cj2_xiaopi', fadeIn: 'cj2_dao' },
      ],
    },
    {
      box: 'slideBox_5',
      do: 'right',
      result: [
        { by: { cj2_dao: { x: 480 } }, for: 0.4 },
        { hide: ['cj2_pingguo', 'cj2_ying'], from: { cj2_ban1: { x: 100 }, cj2_ban2: { x: -100 } }, for: 0.25 },
      ],
    },
    {
      box: 'clickBox_7',
      do: 'touch',
      result: [
        { by: { 'cj2_ban1/xin': { y: 90 }, 'cj2_ban2/xin': { y: 90 } }, fadeOut: ['cj2_ban1/xin', 'cj2_ban2/xin'], for: 0.4 },
        { hide: 'cj2_dao', loop: 'cj2_qie', to: { cj2_ban1: { x: -90 }, cj2_ban2: { x: 90 } }, for: 0.9 },
        { hide: 'cj2_ban1..2', show: 'cj2_ding', wait: 0.4 },
        { to: { cj2_ding: { y: -280, scale: 0.7 } }, for: 0.4 },
        { hide: 'cj2_ding', show: 'show_7' },
      ],
    },
  ],
};

/** Water runs into the bowl, which then comes back from the sink. */
const pourWater: Beat[] = [
  { loop: 'cj3_liu', fadeIn: 'cj3_shui', for: 1.5 },
  { to: { moveBox_10: 'cj3_wanPos' }, for: 0.5 },
];

const makeDough: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'moveBox_8', on: 'area_wan2', first: '先放筛子' },
    {
      box: 'moveBox_9',
      on: 'area_wan2',
      first: '先倒面粉',
      each: [{ sound: 'keli_effect', pour: { cj3_daomianfen: 'cj3_shaimian' } }],
      result: [
        { shake: ['show_8', 'cj3_shaimian'], fadeIn: 'show_9', fadeOut: 'cj3_shaimian', for: 1.2 },
        { fadeOut: 'show_8' },
        // a hollow for the water
        { hum: 'roumian_effect', loop: 'cj3_shou', fadeIn: 'cj3_keng', for: 2 },
      ],
    },
    { box: 'moveBox_10', on: 'area_shuicao', first: '先把盆放进水池', land: true, result: [] },
    {
      box: 'clickBox_11',
      first: '先打开水龙头',
      result: [
        ...pourWater,
        { hum: 'roumian_effect', loop: 'cj3_shou', fadeOut: ['show_9', 'cj3_keng', 'cj3_shui'], fadeIn: 'cj3_mian1', for: 2 },
      ],
    },
    { box: 'moveBox_10', on: 'area_shuicao', first: '再把盆放进水池', step: 12, land: true, result: [] },
    {
      box: 'clickBox_14',
      first: '先打开水龙头',
      result: [
        ...pourWater,
        { hum: 'roumian_effect', loop: 'cj3_shou', fadeOut: ['cj3_mian1', 'cj3_shui'], fadeIn: 'show_14_2', for: 2 },
        { tick: 'rightMarkSk3_1', hint: true },
      ],
    },
    { box: 'moveBox_16', on: 'area_wan2', first: '先盖保鲜膜' },
    { box: 'slideBox_17', do: 'right', first: '先打开冰箱', after: [14], result: [{ hide: 'cj3_men', show: 'cj3_bing' }] },
    {
      box: 'moveBox_10',
      on: 'area_bingxiang',
      first: '先把面团放进去',
      step: 18,
      after: [16, 17],
      land: true,
      result: [{ to: { moveBox_10: { scale: 0.45 } }, for: 0.2 }],
    },
    { box: 'slideBox_19', do: 'left', result: [{ hide: ['cj3_bing', 'moveBox_10'], show: 'cj3_men' }] },
  ],
};

const cookFilling: PlanScene = {
  next: 'cj4_next',
  moves: [
    { box: 'moveBox_20', on: 'area_guo', first: '先放黄油', each: [{ play: 'daohuangyou' }] },
    stove({ n: 4, on: 'clickBox_21', lit: 'show_21', after: [] }),
    { after: [20, 21], result: [{ sound: 'rongjie_effect', fadeOut: 'show_20', fadeIn: ['cj4_you', 'cj4_pao'], for: 2 }] },
    { box: 'moveBox_22', on: 'area_guo', first: '先放苹果丁', after: [20, 21], result: [{ pour: { cj4_daopingguo: 'show_22' } }] },
    { box: 'moveBox_23', on: 'area_guo', first: '先放糖', after: [20, 21], result: [{ pour: { cj3_daotang: 'show_23' } }] },
    { box: 'moveBox_24', on: 'area_guo', first: '先拿铲子', after: [22, 23], result: [] },
    {
      box: 'slideBox_25',
      do: 'left',
      first: '先炒一炒',
      times: 4,
      picture: 'potNode',
      each: [
        { hide: 'cj4_chan', shake: 'potNode', play: 'chanzichao' },
        { nth: 2, fadeIn: 'cj4_jiao', fadeOut: 'show_23' },
        { show: 'cj4_chan' },
      ],
      result: [{ hide: ['show_22', 'cj4_you'] }],
    },
    { box: 'moveBox_26', on: 'area_diezi', first: '先往淀粉里加水', after: [], result: [{ pour: { cj3_daoshui: 'show_26' } }] },
    {
      box: 'moveBox_27',
      quiet: true,
      on: 'area_diezi',
      first: '先搅匀淀粉',
      result: [
        { hum: 'jiaoban_effect', loop: 'cj3_tieshao', for: 1.5 },
        { hide: ['cj4_die', 'show_26'], show: 'moveBox_28' },
      ],
    },
    {
      box: 'moveBox_28',
      on: 'area_guo',
      first: '先倒淀粉水',
      after: [25, 27],
      appears: false,
      result: [{ pour: { cj3_daomianhu: 'show_28' } }, { fadeOut: ['show_28', 'cj4_jiao'], fadeIn: 'cj4_xian', for: 1.5 }],
    },
    stove({ n: 4, off: 'clickBox_29', lit: 'show_21', boils: 'cj4_pao', result: [{ from: { area_dapan: { y: -500 } }, for: 0.4 }] }),
    {
      box: 'moveBox_30',
      on: 'area_dapan',
      held: 'moveBox_30/sp',
      away: 'potNode',
      result: [{ hide: ['potNode', 'cj4_xian'], pour: { cj4_daoxian: 'show_30' } }, { show: 'potNode' }],
    },
  ],
};

const shapeDough: PlanScene = {
  next: 'cj5_next',
  moves: [
    {
      box: 'slideBox_31',
      do: 'left',
      first: '先分成两半',
      result: [{ hide: 'cj5_mian', from: { cj4_miantuan1: { x: 100 }, cj4_miantuan2: { x: -100 } }, for: 0.3 }],
    },
    {
      box: 'moveBox_32',
      on: 'area_board',
      result: [{ loop: 'cj5_gan', fadeOut: 'cj4_miantuan1', fadeIn: 'moveBox_33', for: 1 }, { home: 'moveBox_32' }],
    },
    { box: 'moveBox_33', on: 'area_moju', first: '先铺进模具', appears: false },
    {
      box: 'moveBox_32',
      on: 'area_board',
      step: 36,
      result: [
        { to: { cj4_miantuan2: { x: 0 }, cj5_gan: { x: 0 } }, for: 0.2 },
        { loop: 'cj5_gan', fadeOut: 'cj4_miantuan2', fadeIn: 'cj5_mianpi', for: 1 },
      ],
    },
    {
      box: 'moveBox_37',
      quiet: true,
      on: 'area_board',
      result: [{ show: 'knifeSkSp' }, ...eachName('1..8').flatMap(cutStrip), { hide: 'knifeSkSp', wait: 0.5 }],
    },
    { box: 'moveBox_34', on: 'area_moju', after: [33], each: [{ loop: 'cj4_chazi', for: 1.5 }] },
    { box: 'moveBox_35', on: 'area_moju', result: [{ pour: { cj4_daopingguoding: 'show_35' } }] },
  ],
};

function cutStrip(strip: string): Beat[] {
  return [
    { sound: 'qiemiantiao_effect', by: { knifeSkSp: { y: -50 } }, for: 0.07 },
    { show: `cj5_tiao${strip}`, by: { knifeSkSp: { x: 60, y: 50 }, cj5_mianpi: { fill: 1 / 8 } }, for: 0.07 },
  ];
}

const weave: PlanScene = {
  next: 'cj6_next',
  enter: [{ save: 'cj6_mian' }],
  moves: [
    ...weaving,
    {
      after: [54, 55],
      result: [
        { sound: 'dengdeng_effect', hide: 'clickBox_refresh', fadeOut: 'cj6_bing', fadeIn: 'dabing', for: 1 },
        { by: { nodePanzi: { x: -800 } }, from: { cj6_dan: { x: 700 } }, for: 0.4 },
      ],
    },
    { box: 'moveBox_56', on: 'area_wan3', result: [{ loop: 'cj4_shuazi', fadeIn: 'show_56', for: 1.5 }] },
  ],
};

const bake: PlanScene = {
  next: 'cj7_next',
  moves: [
    { box: 'slideBox_57', do: 'down', first: '先打开烤箱', result: [{ hide: 'cj4_kaoxiang', show: 'show_57' }] },
    { box: 'moveBox_58', on: 'area_kaoxiang', first: '先把派放进去' },
    { box: 'slideBox_59', do: 'up', first: '先关上门', result: [{ hide: ['show_57', 'show_58'], show: ['cj4_kaoxiang', 'cj7_li'] }] },
    {
      box: 'clickBox_60',
      first: '先按下开关',
      result: [
        { hide: 'cj7_guan', show: ['cj7_kai', 'ovenProgressRoot', 'cj7_guang'] },
        { to: { ovenProgressBar: { fill: 1 } }, fadeIn: 'cj7_kao', for: 3 },
        { sound: 'kaihao_effect', hide: ['cj7_kai', 'ovenProgressRoot', 'cj7_guang'], show: 'cj7_guan' },
      ],
    },
    {
      box: 'slideBox_61',
      do: 'down',
      result: [
        { hide: ['cj4_kaoxiang', 'cj7_li'], show: ['show_57', 'cj7_shu'], wait: 0.3 },
        { hide: 'cj7_shu', show: 'cj7_reqi', from: { cj7_pai: { y: 400, scale: -0.4 } }, for: 0.5, wait: 0.5 },
      ],
    },
  ],
};

const eat: PlanScene = {
  enter: [
    { pose: ['cj8_shuita1,animation2', 'cj8_shuita2,animation2'] },
    {
      sound: ['f31957/liangjingjing_effect', 'f32070/shuitayao_effect'],
      loop: ['cj8_shuita1,animation3', 'cj8_shuita2,animation3', 'end_xx'],
    },
    {
      hide: 'jiesuan',
      show: ['cj8_sheng', 'cj8_pian1..2'],
      to: { cj8_pian1: 'cj8_zui1', cj8_pian2: 'cj8_zui2' },
      by: { 'cj8_pian1..2': { scale: -0.6 } },
      for: 0.7,
    },
    { hide: 'cj8_pian1..2', wait: 1.3 },
  ],
};

/** Apple pie: catch an apple, peel and dice it, make dough and filling, weave a lattice, bake. */
export class Level32586 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    tells: { lastStep: 'finishEvent' },
    scenes: [catchApple, cutApple, makeDough, cookFilling, shapeDough, weave, bake, eat],
    effectDict: {
      slideBox_1: 'lanzi_effect',
      'pgClickBox_1..5': 'pingguo_effect',
      'slideBox_3..4': 'xuepi_effect',
      slideBox_5: 'qiekai_effect',
      clickBox_7: 'qieding_effect',
      'moveBox_8..10': 'fang_effect',
      clickBox_11: 'shui_effect',
      clickBox_14: 'shui_effect',
      moveBox_16: 'baoxianmo_effect',
      slideBox_17: 'kaimen_effect',
      slideBox_19: 'guanbingxiang_effect',
      moveBox_20: 'fang_effect',
      clickBox_21: 'kai_effect',
      moveBox_22: 'fang_effect',
      moveBox_23: 'keli_effect',
      moveBox_24: 'fang_effect',
      slideBox_25: 'chao_effect',
      moveBox_26: 'shui_effect',
      moveBox_28: 'shui_effect',
      clickBox_29: 'kai_effect',
      moveBox_30: 'fang_effect',
      slideBox_31: 'qiekai_effect',
      moveBox_32: 'ganmian_effect',
      moveBox_33: 'fang_effect',
      moveBox_34: 'chazi_effect',
      moveBox_35: 'fang_effect',
      ...Object.fromEntries(woven.map(box => [box, 'bian_effect'])),
      moveBox_56: 'shuadan_effect',
      slideBox_57: 'kaoxiang_effect',
      moveBox_58: 'fang_effect',
      slideBox_59: 'kaoxiang_effect',
      clickBox_60: 'kai_effect',
      slideBox_61: 'kaoxiang_effect',
    },
  };
}
registerComponent('Level-32586', Level32586);
