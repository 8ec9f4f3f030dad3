import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const giveHeart: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'cj1_aixin',
      on: 'area_shuita',
      guide: true,
      picture: ['cj1_aixin', 'cj1_shuita'],
      result: [
        { hide: 'cj1_xiang', show: 'cj1_shuita:cj1_aixin2', pose: 'cj1_shuita,animation3', play: 'cj1_xingxing' },
        { loop: 'cj1_shuita,animation2' },
        { show: 'qiaokeli', to: { qiaokeli: 'qiaokeliTarget' }, for: 0.5 },
        { to: { qiaokeli: { scale: 1 } }, for: 0.3, wait: 0.5 },
      ],
    },
  ],
};

/** The basin is filled in any order; what is chopped may also come after the first kneading. */
const makeDough: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2', tool: 'moveBox_1', press: 'knifeBox3' },
      { box: 'moveBox_2', lies: 'vagetableBox_201', cuts: 4, crumbs: 'cj2_suiqiaokeli', sound: 'qierou_effect' },
      { box: 'moveBox_5', lies: 'vagetableBox_501', cuts: 4, crumbs: 'cj2_suimanyuemei', sound: 'qierou_effect' },
    ),
    {
      box: 'vagetableBox_201',
      on: 'area_wan2',
      step: 2,
      after: [],
      first: '先把切好的装盘',
      appears: false,
      result: [{ hide: 'cj2_wan1', show: 'moveBox_12' }],
    },
    {
      box: 'vagetableBox_501',
      on: 'area_wan2',
      step: 5,
      after: [],
      first: '先把切好的装盘',
      appears: false,
      result: [{ hide: 'cj2_wan2', show: 'moveBox_13' }],
    },
    { box: 'moveBox_8', on: 'area_wan', after: [], each: [{ play: 'cj2_huangyou' }] },
    { box: 'moveBox_9', on: 'area_wan', after: [], result: [{ sound: 'hongtang_effect', pour: { cj2_hongtang: 'show_9' } }] },
    { box: 'moveBox10_1..2', on: 'area_wan', step: 10, after: [], times: 2, each: [{ play: 'cj2_jidan' }, { fadeIn: 'eggInBowl_#' }] },
    {
      box: 'slideBox_11',
      do: 'up',
      after: [8, 9, 10],
      times: 2,
      wanted: () => 1,
      picture: 'cj2_pen',
      each: [
        { loop: 'cj2_shou', for: 1 },
        { nth: 1, fadeIn: 'cj2_mian', fadeOut: ['show_8', 'show_9', 'eggInBowl_1..2'] },
      ],
      result: [{ fadeOut: ['cj2_mian', 'hide_11'], fadeIn: 'show_11' }],
    },
    {
      box: 'moveBox_12',
      on: 'area_wan',
      after: [2],
      appears: false,
      result: [{ sound: 'hongtang_effect', pour: { cj2_daoqiaokeli: 'show_12' } }],
    },
    {
      box: 'moveBox_13',
      on: 'area_wan',
      after: [5],
      appears: false,
      result: [{ sound: 'hongtang_effect', pour: { cj2_daomanyuemei: 'show_13' } }],
    },
    {
      box: 'slideBox_14',
      do: 'up',
      after: [11, 12, 13],
      times: 2,
      wanted: () => 1,
      picture: 'cj2_pen',
      each: [{ loop: 'cj2_shou', for: 1 }],
      result: [{ fadeOut: ['show_11..13'], fadeIn: 'show_14', wait: 0.5 }],
    },
  ],
};

const bake: PlanScene = {
  next: 'cj3_next',
  enter: [{ hide: ['bingganRoot2', 'bakedBiscuits'], lock: 'moveBox_18' }],
  moves: [
    { box: 'moveBox_15', on: 'area_tiepan', first: '先放烤盘', result: [{ show: 'moveBox_18' }] },
    {
      box: 'slideBox_16',
      do: 'left',
      step: 161,
      after: [15],
      first: '先挖一勺面团',
      picture: 'cj3_pen',
      each: [
        { hide: 'cj3_shao', play: 'cj3_washao' },
        { show: 'moveBox_16', by: { cj3_mian: { y: -8, scale: -0.15 } }, for: 0.2 },
        { nth: 4, hide: 'cj3_mian' },
      ],
    },
    {
      box: 'moveBox_16',
      on: 'area_tiepan',
      times: 4,
      after: [161],
      first: '先把面团放上烤盘',
      appears: false,
      each: [{ show: 'cj3_shao', to: { cj3_washao2: 'binggan_@' }, for: 0 }, { play: 'cj3_washao2' }, { show: 'binggan_@', reopen: [161] }],
      result: [{ fadeOut: ['cj3_pen', 'cj3_mian', 'cj3_shao'] }],
    },
    {
      box: 'slideBox_17',
      do: 'left',
      first: '先打开烤箱',
      picture: 'cj3_kaoxiang',
      result: [{ hide: 'ovenClosed', show: 'open', unlock: 'moveBox_18' }],
    },
    { box: 'moveBox_18', on: 'area_kaoxiang', land: true, appears: false, result: [{ to: { moveBox_18: { scale: 0.53 } }, for: 0.3 }] },
    { box: 'slideBox_19', do: 'right', picture: 'cj3_kaoxiang', result: [{ hide: 'open', show: ['ovenClosed', 'cj3_limian'] }] },
    {
      box: 'clickBox_20',
      picture: 'cj3_guan',
      result: [
        { hide: ['cj3_guan', 'bingganRoot1'], show: ['cj3_kai', 'bingganRoot2', 'bakeGlow', 'cj3_shijian'] },
        { meanwhile: [{ fadeOut: 'bingganRoot3', fadeIn: 'bakedBiscuits', for: 3 }] },
        ...[1, 2, 3, 4, 5].map(() => ({ fill: 'progNode', wait: 0.5 })),
        { wait: 0.5 },
        { sound: 'kaoxiang_effect', hide: ['cj3_kai', 'cj3_shijian', 'bakeGlow'], show: 'cj3_guan' },
      ],
    },
    {
      box: 'slideBox_21',
      do: 'left',
      picture: 'cj3_kaoxiang',
      result: [
        { hide: ['ovenClosed', 'cj3_limian'], show: 'open', wait: 0.3 },
        { to: { moveBox_18: 'show_18_endPos' }, by: { moveBox_18: { scale: 0.47 } }, for: 0.5 },
        { show: 'cj3_reqi', wait: 1 },
      ],
    },
  ],
};

const share: PlanScene = {
  enter: [
    { sound: 'end_effect', pose: 'cj4_shuita,animation2' },
    { sound: ['f32120/end_effect', 'happy_effect'], loop: ['cj4_shuita,animation3', 'cj4_pengyou,animation3', 'cj4_xin'], wait: 1.5 },
  ],
};

/** Chocolate biscuits on Valentine's Day: the otter gives the chocolate for a heart, and gets it back baked. */
export class Level32595 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    tells: { lastStep: 'finishEvent' },
    pickSound: 'naqi_effect',
    effectDict: {
      cj1_aixin: 'happy_effect',
      moveBox_1: 'fang_effect',
      moveBox_2: 'fang_effect',
      moveBox_5: 'fang_effect',
      vagetableBox_201: 'fang_effect',
      vagetableBox_501: 'fang_effect',
      moveBox_16: 'fang_effect',
      moveBox_18: 'fang_effect',
      'moveBox_8..9': 'fang_effect',
      'moveBox10_1..2': 'jidan_effect',
      slideBox_11: 'rou_effect',
      'moveBox_12..13': 'fang_effect',
      slideBox_14: 'rou_effect',
      moveBox_15: 'fang_effect',
      slideBox_16: 'wa_effect',
      slideBox_17: 'door_effect',
      slideBox_19: 'door_effect',
      clickBox_20: 'kai_effect',
      slideBox_21: 'door_effect',
    },
    scenes: [giveHeart, makeDough, bake, share],
  };
}
registerComponent('Level-32595', Level32595);
