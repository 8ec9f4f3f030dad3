import { registerComponent } from '../../engine/index.ts';
import type { Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const fetchEggs: PlanScene = {
  enter: [{ hum: 'qiaomen_effect', loop: 'cj1_qiaomen', for: 1.2 }, { show: 'clickBox_1' }],
  moves: [
    {
      box: 'clickBox_1',
      appears: false,
      guide: true,
      result: [
        { hide: 'door_close', show: 'openDoorPic', loop: ['cj_ji1,animation2', 'cj_ji2,animation2'], wait: 0.3 },
        { sound: 'ji1_effect', to: { cj_ji1: 'chick1Spot', chick2Carrier: 'chick2Spot' }, for: 0.6 },
        { sound: 'jiao_effect', loop: ['cj_ji1,animation3', 'cj_ji2,animation3'] },
      ],
    },
    {
      box: 'clickBox2_1..3',
      step: 2,
      times: 3,
      guide: true,
      each: [
        { to: { NodeHan: 'spotPic_#' }, for: 0 },
        { play: 'handSkeleton' },
        { to: { 'spotPic_#': 'cj1_dan#' }, for: 0.3 },
        { hide: 'spotPic_#', show: 'cj1_dan#' },
      ],
    },
  ],
  leave: [{ wait: 1 }],
};

const fryAndRoll: PlanScene = {
  next: 'cj2_next',
  moves: [
    {
      box: 'moveBox_3..5',
      on: 'area_cj2_crack',
      first: '先敲开三个鸡蛋',
      step: 3,
      times: 3,
      each: [
        { pose: 'cj2_jidan' },
        // it drops out of the open shell
        { play: 'cj2_jidan,animation2', meanwhile: [{ wait: 0.18 }, { from: { 'show_#': { y: 95 } }, for: 0.25 }] },
      ],
    },
    {
      box: 'moveBox_6',
      on: 'area_cj2_crack',
      first: '先打散鸡蛋',
      quiet: true,
      result: [{ hum: 'dadan_effect', loop: 'cj2_dadan', fadeOut: 'hide_6', fadeIn: 'show_6', for: 2 }],
    },
    {
      box: 'moveBox_7',
      on: 'area_cj2_crack',
      first: '先放盐',
      result: [
        { pour: { sprinkleSk: 'show_7' } },
        { fadeOut: 'show_7', by: { slideOutA: { x: -800 }, slideOutB: { x: 800 } }, for: 0.3 },
        { to: { wan: { x: -125, y: -330, scale: 0.45 } }, for: 0.3 },
        {
          sound: 'huan_effect',
          hide: 'wan',
          show: 'moveBox_10',
          from: { swapInLeft: { x: -800 }, cj2_pan2: { x: 800 }, moveBox_9: { x: 800 }, moveBox_11: { x: 800 }, moveBox_13: { x: 800 } },
          for: 0.3,
        },
      ],
    },
    stove({ n: 2, on: 'clickBox_8' }),
    {
      box: 'moveBox_9',
      on: 'area_cj2_guo',
      appears: false,
      first: '先倒油',
      result: [{ pour: { pourOilSk: 'show_9' } }, { loop: 'fryFx' }],
    },
    { box: 'moveBox_10', on: 'area_cj2_guo', appears: false, first: '先倒蛋液', result: [{ pour: { potDropSk: 'show_10' } }] },
    {
      box: 'moveBox_11',
      on: 'area_cj2_guo',
      appears: false,
      first: '先用筷子搅一搅',
      quiet: true,
      result: [
        { hum: 'jiaoban_effect', loop: 'cj2_jiaoban', fadeIn: 'show_11', for: 1.5 },
        { show: 'cj2_kuaizi', loop: 'cj2_yan1' },
      ],
    },
    {
      box: 'clickBox_12',
      first: '先晃一晃锅',
      picture: 'cj2_guo',
      guide: true,
      result: [{ shake: 'shakenPot', fadeOut: ['hide_12', 'show_9'], fadeIn: 'panSk', for: 1.5 }],
    },
    {
      box: 'moveBox_13',
      on: 'area_cj2_guo',
      appears: false,
      first: '先掀起蛋皮',
      result: [
        { play: 'cj2_chan', fadeIn: 'cj2_zhe' },
        { hide: 'cj2_kuaizi', show: 'moveBox_14' },
      ],
    },
    {
      box: 'moveBox_14',
      on: 'area_cj2_guo',
      first: '先卷好蛋皮',
      result: [
        // the sheet gets shorter as the roll gets thicker
        {
          show: 'cj2_kuai',
          fadeOut: 'cj2_zhe',
          from: { moveBox_16: { x: -95, scale: -0.6 } },
          by: { cj2_kuai: { x: 160 } },
          to: { panSk: { fill: 0 } },
          for: 1.2,
        },
        { hide: ['cj2_kuai', 'panSk'], by: { cj2_pan2: { x: -800 } }, for: 0.25 },
        { from: { cj2_dapan: { x: 800 } }, for: 0.25 },
      ],
    },
    stove({ n: 2, off: 'clickBox_15', boils: ['fryFx', 'cj2_yan1'] }),
    { box: 'moveBox_16', on: 'area_cj2_dapan', after: [14], appears: false, result: [{ show: 'show_16', fadeOut: 'fryFx' }] },
  ],
  leave: [{ wait: 1 }],
};

const cutAndGarnish: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'moveBox_17',
      on: 'area_cj3_drop',
      first: '先切蛋卷',
      quiet: true,
      result: [
        ...[1, 2, 3, 4].flatMap(n => [
          { sound: 'f31935/qiecai_effect', pose: 'cj3_qiedan' },
          { show: `cj3_pian${n}`, by: { cj3_juan: { fill: 0.25 }, cj3_qiedan: { x: 100 } }, for: 0.1 },
        ]),
        { hide: ['cj3_qiedan', 'cj3_juan'] },
      ],
    },
    {
      box: 'moveBox_18',
      on: 'area_cj3_drop',
      first: '先挤番茄酱',
      result: [{ play: 'scene3ToolSk', by: { scene3ToolSk: { x: 200 } }, fadeIn: 'show_18', for: 1 }],
    },
    { box: 'moveBox_19', on: 'area_cj3_drop', result: [{ pour: { cj3_sacong: 'show_19' } }] },
  ],
  leave: [{ wait: 1.5 }],
};

const eat: PlanScene = {
  enter: [
    { into: { cj3_dapan: 'jiesuan' } },
    { sound: 'f31957/liangjingjing_effect', from: { jiesuan: { y: -500 } }, pose: 'end_xx', for: 0.4 },
    { sound: ['chi_effect', 'f31956/kaixin_effect'], loop: 'finaleSk,animation2', wait: 2 },
  ],
};

/** Rolled omelette: fetch three eggs from the hen house, beat, fry and roll them, cut the roll, and eat. */
export class Level33352 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    endRest: 1.5,
    tells: { lastStep: 'game_success1' },
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      clickBox_1: 'kaimen_effect',
      'clickBox2_1..3': 'na_effect',
      'moveBox_3..5': 'jidan_effect',
      moveBox_7: 'sayan_effect',
      clickBox_8: 'kai_effect',
      moveBox_9: 'daoyou_effect',
      moveBox_10: 'daodan_effect',
      clickBox_12: 'naguo_effect',
      moveBox_13: 'chan_effect',
      moveBox_14: 'juan_effect',
      clickBox_15: 'di_effect',
      moveBox_16: 'fang_effect',
      moveBox_18: 'daojiang_effect',
      moveBox_19: 'naqi_effect',
    },
    scenes: [fetchEggs, fryAndRoll, cutAndGarnish, eat],
  };
}
registerComponent('Level-33352', Level33352);
