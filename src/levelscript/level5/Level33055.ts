import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Names, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { skimmer } from '../common/kit/skimmer.ts';
import { stove } from '../common/kit/stove.ts';
import { packBox } from './Level33055.packBox.ts';

const pack: PlanScene = {
  tick: false,
  tickRest: 0,
  enter: [
    { wait: 2 },
    { fadeIn: ['blackMask', 'cj1_cover'], for: 0.5 },
    { show: 'cj1_puzzle', wait: 0.5 },
    { fadeOut: ['blackMask', 'cj1_cover'], for: 0.5, run: packBox },
  ],
  leave: [
    { tick: 'rightMarkSk1' },
    { fadeIn: ['blackMask', 'cj1_cover'], for: 0.5 },
    { hide: ['cj1_puzzle', 'cj1_food', 'cj1_xiang', 'cj1_otterSk1'], show: 'cj1_otterSk2', wait: 0.5 },
    {
      meanwhile: [{ fadeOut: ['blackMask', 'cj1_cover'], for: 0.5 }],
      loop: 'cj1_otterSk2,animation2',
      by: { cj1_otterSk2: { x: 750, y: -200 } },
      for: 1.5,
    },
  ],
};

const fryPeanuts: PlanScene = {
  next: 'cj2_next',
  moves: [
    stove({ n: 2, on: 'switchBox2_1', step: 2 }),
    {
      box: 'cj2_oilBox',
      on: 'cj2_potNode',
      step: 3,
      first: '先倒油',
      result: [
        { pour: { cj2_pourSk: 'cj2_potOil' }, wait: 1 },
        { show: ['cj2_bubbleSk', 'cj2_smokeSk'], wait: 1 },
      ],
    },
    {
      box: 'cj2_bowl',
      on: 'cj2_potNode',
      step: 4,
      first: '先倒花生',
      result: [
        { pour: { cj2_peanutSk: 'cj2_raw' } },
        { hide: 'cj2_potOil', meanwhile: [{ from: { cj2_emptyBowl: { x: 60, y: 500 } } }] },
        { fadeOut: 'cj2_raw', fadeIn: 'cj2_fried', for: 2 },
      ],
    },
    ...skimmer({
      box: 'cj2_colanderBox',
      full: 'cj2_potColanderBox',
      pot: 'cj2_potNode',
      dish: 'cj2_bowlNode',
      step: 5,
      first: '先用漏勺捞花生',
      out: [{ play: 'cj2_scoopSk' }, { hide: 'cj2_fried', show: 'cj2_potOil' }],
      laid: [{ play: 'cj2_putSk', fadeIn: 'cj2_drained' }],
    }),
    stove({ n: 2, off: 'switchBox2_2', boils: ['cj2_bubbleSk', 'cj2_smokeSk'], step: 7, result: [{ wait: 1 }] }),
  ],
};

/** The step in which the bone goes into the bin. */
const BONE = 108;

const cutFoods: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'cj3_foodBox21..24',
      on: 'cj3_dishRoot/*',
      land: true,
      step: 9,
      after: [],
      times: 4,
      appears: false,
      each: [{ to: { 'cj3_foodBox#': { scale: 0.42 } } }],
    },
    {
      box: 'cj3_boneBox',
      on: 'cj3_bin',
      land: true,
      step: BONE,
      after: [],
      appears: false,
      result: [{ react: 'cj3_binSk,animation2', to: { cj3_boneBox: { scale: 0 } }, for: 0.4 }, { hide: 'cj3_boneBox' }],
    },
    ...cuttingBoard(
      { on: 'cj3_boardNode', knife: 'cj3_knifeSk,animation2', tool: 'cj3_knifeBox1', press: 'cj3_knifeBox2' },
      {
        box: 'cj3_foodBox11',
        lies: 'cj3_leg',
        do: 'right',
        press: 'cj3_boneSwipe',
        cuts: 1,
        each: [{ show: 'cj3_boneBox' }, { run: level => level.eachFrame(() => level.isDone(BONE)) }],
        again: { lies: 'cj3_foodBox21', do: 'touch', touches: 3 },
      },
      ...[2, 3, 4].map(n => ({ box: `cj3_foodBox1${n}`, lies: `cj3_foodBox2${n}`, touches: 3 })),
    ),
  ],
};

const marinate: PlanScene = {
  next: 'cj4_next',
  moves: [
    { box: 'cj4_meatBox', on: 'cj4_basinNode', step: 12, first: '先放鸡丁', result: [{ fadeIn: 'cj4_basinMeat1' }] },
    {
      box: 'cj4_flavourBox1..5',
      on: 'cj4_basinNode',
      step: 13,
      first: '先放齐五种调料',
      times: 5,
      alongside: true,
      each: [{ pour: { 'cj4_flavourSk#': 'cj4_flavour#' } }],
    },
    knead(1, 14, ['cj4_basinMeat1', 'cj4_flavourRoot1', 'cj4_flavour2', 'cj4_flavour4']),
    {
      box: 'cj4_flavourBox6',
      on: 'cj4_basinNode',
      step: 15,
      first: '先放淀粉',
      result: [{ pour: { cj4_flavourSk6: 'cj4_flavour6' } }],
    },
    knead(2, 16, ['cj4_basinMeat2', 'cj4_flavour6']),
    { box: 'cj4_oilBox', on: 'cj4_basinNode', step: 17, result: [{ pour: { cj4_oilSk: 'cj4_oil' } }] },
  ],
};

/** What lies in the basin becomes one. */
function knead(n: number, step: number, inBasin: Name[]): PlanMove {
  return {
    box: `cj4_gloveBox${n}`,
    on: 'cj4_basinNode',
    step,
    first: '先用手抓匀',
    result: [{ loop: 'cj4_handSk', fadeOut: inBasin, fadeIn: `cj4_basinMeat${n + 1}`, for: 2 }],
  };
}

const stirSauce = {
  box: 'cj5_spoonBox',
  on: 'cj5_bowlNode',
  // first comes what may still be poured
  result: [
    {
      loop: 'cj5_spoonSk',
      meanwhile: [{ wait: 0.8 }, { hum: 'jiaoban_effect', fadeOut: 'cj5_flavour1..8', fadeIn: 'cj5_sauce', for: 4 }],
      for: 5,
    },
  ],
} satisfies PlanMove;

const mixSauce: PlanScene = {
  next: 'cj5_next',
  moves: [
    {
      box: 'cj5_flavourBox1..8',
      on: 'cj5_bowlNode',
      step: 18,
      times: 8,
      alongside: true,
      each: [{ pour: { 'cj5_flavourSk#': 'cj5_flavour#' } }],
    },
    { ...stirSauce, step: 19 },
    // whoever likes less in it may stir at any time
    { ...stirSauce, step: 190, after: [], optional: true, picture: false, result: [...stirSauce.result, { done: [18, 19] }] },
  ],
};

const stirFry: PlanScene = {
  next: 'cj6_next',
  moves: [
    stove({ n: 6, on: 'switchBox6_1', step: 20, after: [19] }),
    {
      box: 'cj6_oilBox',
      on: 'cj6_potNode',
      step: 21,
      first: '先倒油',
      result: [{ pour: { cj6_oilSk: 'cj6_potOil' }, wait: 1 }, { show: 'cj6_bubbleSk' }],
    },
    { box: 'cj6_meatBox', on: 'cj6_potNode', step: 22, first: '先放鸡丁', result: [{ pour: { cj6_meatSk: 'cj6_potMeat1' } }] },
    fry(1, 23, 'cj6_potMeat1', ['cj6_potOil', 'cj6_bubbleSk'], [{ show: ['cj6_potMeat2', 'cj6_slideBox1'] }]),
    {
      box: 'cj6_slideBox1',
      do: 'side',
      step: 24,
      first: '先把鸡丁推到一边',
      appears: false,
      result: [
        { play: 'cj6_pushSk', to: { cj6_potMeat2: { x: -190, scale: 0.7 } }, for: 1.5 },
        { hide: 'cj6_potMeat2', show: ['cj6_potMeat3', 'cj6_turnerBox2'] },
        { from: { cj6_tray: { x: 750 } }, for: 0.4 },
      ],
    },
    {
      box: 'cj6_dishBox1..4',
      on: 'cj6_potNode',
      step: 25,
      first: '先放齐配菜和料汁',
      times: 4,
      alongside: true,
      each: [{ pour: { 'cj6_dishSk#': 'cj6_flavour#' } }],
      result: [{ by: { cj6_tray: { x: -750 } }, for: 0.4 }],
    },
    fry(2, 26, 'cj6_potMeat3', 'cj6_flavour1..4', [{ show: ['cj6_potMeat4', 'cj6_turnerBox3'] }]),
    { box: 'cj6_dishBox5', on: 'cj6_potNode', step: 27, first: '先放花生', result: [{ pour: { cj6_dishSk5: 'cj6_flavour5' } }] },
    fry(3, 28, 'cj6_potMeat4', 'cj6_flavour5', [{ show: ['cj6_potMeat5', 'cj6_smokeSk'] }]),
    stove({ n: 6, off: 'switchBox6_2', step: 29 }),
  ],
};

/** What is in the wok is stirred, and takes up what was added. */
function fry(n: number, step: number, inPot: Name, added: Names, result: Beat[]): PlanMove {
  return {
    box: `cj6_turnerBox${n}`,
    on: 'cj6_potNode',
    step,
    first: '先用铲子翻炒',
    result: [{ hide: inPot, fadeOut: added, loop: `cj6_flySk${n}`, for: 2 }, ...result],
  };
}

/** Chicken with peanuts: pack the box, fry peanuts, bone and cut, marinate, mix a sauce, stir-fry. */
export class Level33055 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    tickRest: 1,
    tells: { lastStep: 'levelEndEvent', lastScene: 'levelEndEvent' },
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      switchBox2_1: 'kaiguan_effect',
      cj2_oilBox: 'daodayou_effect',
      cj2_bowl: 'daohuasheng_effect',
      cj2_colanderBox: 'laoqi_effect',
      cj2_potColanderBox: 'daochu_effect',
      switchBox2_2: 'di_effect',
      cj3_foodBox11: 'fangrou_effect',
      'cj3_foodBox12..14': 'caiban_effect',
      cj3_foodBox21: 'qu_effect',
      cj3_foodBox22: 'Leaf_effect',
      cj3_foodBox23: 'qu_effect',
      cj3_foodBox24: 'daofen_effect',
      cj3_boneBox: 'rengu_effect',
      cj4_meatBox: 'fangrou_effect',
      cj4_flavourBox1: 'sayan_effect',
      cj4_flavourBox2: 'daocu_effect',
      cj4_flavourBox3: 'sayan_effect',
      cj4_flavourBox4: 'daocu_effect',
      cj4_flavourBox5: 'jidan_effect',
      cj4_flavourBox6: 'daofen_effect',
      cj4_gloveBox1: 'nian_effect',
      cj4_gloveBox2: 'fangrou_effect',
      cj4_oilBox: 'daoyou_effect',
      cj5_flavourBox1: 'daotangshui1_effect',
      cj5_flavourBox2: 'daocu_effect',
      'cj5_flavourBox3..4': 'sayan_effect',
      cj5_flavourBox5: 'daocu_effect',
      cj5_flavourBox6: 'sayan_effect',
      cj5_flavourBox7: 'daofen_effect',
      cj5_flavourBox8: 'daocu_effect',
      cj5_spoonBox: 'jiaoban_effect',
      switchBox6_1: 'kaiguan_effect',
      cj6_oilBox: 'daodayou_effect',
      cj6_meatBox: 'xiaguo_effect',
      cj6_turnerBox1: 'chao_effect',
      cj6_slideBox1: 'chao_effect',
      'cj6_dishBox1..4': 'daoru_effect',
      cj6_turnerBox2: 'guoc_effect',
      cj6_dishBox5: '_',
      cj6_turnerBox3: 'chao_effect',
      switchBox6_2: 'kaiguan_effect',
    },
    scenes: [
      pack,
      fryPeanuts,
      cutFoods,
      marinate,
      mixSauce,
      stirFry,
      {
        tick: false,
        enter: [
          { pose: 'starSk', sound: 'f31935/xing_effect', wait: 0.2 },
          { sound: 'f32296/shuitakaixin_effect', loop: ['cj7_otterSk,animation2', 'starSk,animation2'], wait: 1.7 },
        ],
      },
    ],
  };
}
registerComponent('Level-33055', Level33055);
