import { registerComponent } from '../../engine/index.ts';
import type { Beat, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const wakeCook: PlanScene = {
  enter: [
    { wait: 0.3 },
    { from: { openingSk: { x: 500 } }, for: 0.5 },
    { sound: 'jiao_effect', loop: 'kaichang2,animation2', show: 'clickBox_1' },
  ],
  moves: [
    {
      box: 'clickBox_1',
      appears: false,
      guide: 2,
      result: [
        { loop: 'kaichang2', pose: 'openingSk,animation2' },
        { loop: 'openingSk,animation3', wait: 1 },
      ],
    },
  ],
};

const BREADS = [1, 2, 3, 4, 5];

const bakeBread: PlanScene = {
  next: 'cj2_next',
  moves: [
    {
      box: 'moveBox_2',
      on: 'area_cj2_guo',
      first: '先放面饼',
      quiet: true,
      result: [
        { meanwhile: [{ play: 'cj2_dao' }] },
        ...BREADS.map((n): Beat => ({ sound: 'fang_effect', from: { [`cj2_pei${n}`]: { y: 170 } }, for: 0.15 })),
      ],
    },
    stove({ n: 2, on: 'clickBox_3' }),
    { box: 'moveBox_4', on: 'area_cj2_guo', after: [2], first: '先倒油', result: [{ pour: { cj2_daoyou: 'show_4' } }] },
    {
      after: [2, 3, 4],
      result: [{ loop: 'cj1_jianyou2' }, { hum: 'zha_effect', fadeIn: 'show_4_2', fadeOut: 'show_4', for: 2.5 }, { hide: 'dropGroup_2' }],
    },
    {
      box: 'moveBox_5',
      on: 'area_cj2_guo',
      first: '先刷油',
      result: [
        { loop: 'cj2_shua', by: { cj2_shua: { x: 240 } }, fadeIn: 'show_5', for: 1.2 },
        { hide: 'show_5' },
        ...BREADS.map((n): Beat => ({ sound: 'fan_effect', hide: `cj2_ban${n}`, meanwhile: [{ pose: `cj2_bing${n}` }], wait: 0.15 })),
        { wait: 1 },
        { loop: 'cj2_yan' },
      ],
    },
    stove({ n: 2, off: 'clickBox_6', boils: 'cj1_jianyou2', result: [{ wait: 1 }] }),
  ],
};

/** With all that belongs into the wok; a plate takes the place of the empty mat. */
const DONE = 140;

const stirFry: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'moveBox_15' }],
  moves: [
    stove({ n: 3, on: 'clickBox_7' }),
    { box: 'moveBox_8', on: 'area_cj3_guo', after: [], first: '先倒油', result: [{ pour: { cj3_daoyou: 'show_8' } }] },
    { box: 'moveBox_9', on: 'area_cj3_guo', after: [], first: '先放香料', result: [{ pour: { cj3_daoliao: 'show_9' } }] },
    { box: 'moveBox_10', on: 'area_cj3_guo', after: [], first: '先放肉', result: [{ pour: { cj1_daoshengrou: 'show_10' } }] },
    {
      box: 'moveBox_11',
      on: 'area_cj3_guo',
      first: '先翻炒',
      after: [7, 8, 9, 10],
      result: [
        { hum: 'fanchao_effect', loop: 'wokSk', fadeOut: 'show_10', fadeIn: 'show_11', for: 2.5 },
        { show: 'NodeChanzi', loop: 'cj3_yan' },
      ],
    },
    season(12, '先加葱花', 'cj3_daocong', { fadeIn: 'show_12' }),
    season(13, '先加酱油', 'cj1_daoguojiang', { fadeOut: ['show_9', 'show_11'], fadeIn: 'show_13' }),
    // with an area of its own it needn't wait for the spatula
    {
      box: 'moveBox_14',
      on: 'area_cj3_yan',
      after: [11],
      first: '先加盐',
      result: [{ pour: { cj1_sayan: 'show_14' } }, { fadeOut: 'show_14' }],
    },
    {
      step: DONE,
      after: [12, 13, 14],
      result: [
        { hide: 'NodeChanzi', by: { slideA: { x: -800 } }, for: 0.2 },
        { sound: 'huan_effect', from: { slideB: { x: 800 } }, for: 0.2 },
        { unlock: 'moveBox_15' },
      ],
    },
    {
      box: 'moveBox_15',
      on: 'area_cj3_panzi',
      first: '先盛出肉',
      picture: ['cj3_guo', 'slideB'],
      result: [{ pour: { cj1_daoshurou: 'show_15' } }, { hide: ['hide_15', 'show_8', 'cj3_yan'], back: true }],
    },
    stove({ n: 3, off: 'clickBox_16', result: [{ wait: 1 }] }),
  ],
};

/** It falls into the wok and is stirred in. */
function season(step: number, first: string, vessel: string, becomes: Beat): PlanMove {
  return {
    box: `moveBox_${step}`,
    on: 'area_cj3_guo',
    first,
    after: [11],
    result: [{ play: vessel }, { hide: 'NodeChanzi', hum: 'fanchao_effect', loop: 'wokSk', ...becomes, for: 2.8 }, { show: 'NodeChanzi' }],
  };
}

const fillBread: PlanScene = {
  next: 'cj4_next',
  moves: [
    {
      box: 'moveBox_17',
      on: 'area_cj4_ban',
      first: '先剁碎肉',
      quiet: true,
      result: [
        { hum: 'qierou_effect', loop: 'step17Sk', by: { step17Sk: { x: 220 } }, fadeOut: 'hide_17', fadeIn: 'moveBox_21', for: 1.5 },
      ],
    },
    { box: 'moveBox_18', on: 'area_cj4_ban', after: [], first: '先放饼', result: [{ from: { show_18: { scale: -0.48 } }, for: 0.2 }] },
    {
      box: 'doubleBox_19',
      do: 'double',
      after: [18],
      first: '先切开饼',
      guide: true,
      picture: 'show_18',
      result: [{ hide: 'show_18', pose: 'breadOpenSk' }],
    },
    {
      box: 'moveBox_21',
      on: 'area_cj4_mianbao',
      first: '先夹肉',
      after: [17, 19],
      appears: false,
      result: [{ play: 'breadSk' }, { hide: 'breadOpenSk', show: 'show_21' }],
    },
    { box: 'moveBox_20', on: 'area_cj4_ban', after: [21], result: [{ play: 'step20Sk', fadeIn: 'show_20', for: 1 }, { wait: 1.5 }] },
  ],
  leave: [{ copy: { cj4_mo: 'cj5_mo' } }],
};

const eat: PlanScene = {
  enter: [
    { pose: 'finaleSk' },
    { sound: 'f31957/liangjingjing_effect', pose: 'end_xx' },
    { sound: 'chi_effect', hide: 'cj5_mo', into: { cj4_mo: 'cj5_sheng' }, loop: 'finaleSk,animation2', for: 1.2 },
    { sound: 'f31956/kaixin_effect', loop: 'finaleSk,animation3', wait: 1 },
  ],
};

/** Meat in bread: wake the cook of a street stall, bake five breads, stir-fry pork, chop it and fill a bread. */
export class Level33351 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    endRest: 1.5,
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      clickBox_1: 'shuita_effect',
      clickBox_3: 'kaiji_effect',
      'moveBox_4..5': 'you_effect',
      clickBox_6: 'di_effect',
      clickBox_7: 'di_effect',
      moveBox_8: 'daoyou_effect',
      moveBox_9: 'daoliao_effect',
      moveBox_10: 'daorou_effect',
      moveBox_11: 'naqiguochan_effect',
      moveBox_12: 'daoliao_effect',
      moveBox_13: 'daojiang_effect',
      moveBox_14: 'f31935/sayan_effect',
      moveBox_15: 'daochu_effect',
      clickBox_16: 'di_effect',
      moveBox_18: 'fang_effect',
      doubleBox_19: 'kai_effect',
      moveBox_20: 'linzhi_effect',
      moveBox_21: 'jia_effect',
    },
    scenes: [wakeCook, bakeBread, stirFry, fillBread, eat],
  };
}
registerComponent('Level-33351', Level33351);
