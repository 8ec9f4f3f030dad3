import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { either } from '../common/kit/either.ts';
import type { Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';
import { turnMill } from '../common/kit/turnMill.ts';

const grindPotatoes: PlanScene = {
  next: 'cj1_next',
  tick: 'rightMarkSk1_1',
  moves: [
    {
      box: 'cj1_basketBox',
      on: 'cj1_basketNode',
      first: '先倒土豆',
      result: [{ pour: { cj1_basketSk: 'cj1_millStoneSk' } }, { loop: 'cj1_millStoneSk' }],
    },
    {
      box: 'cj1_slideBox1',
      do: 'down',
      picture: 'cj1_mo',
      result: [
        { hide: 'cj1_mo', meanwhile: [{ fadeOut: 'cj1_millStoneSk', fadeIn: 'cj1_jiang', for: 1.6 }] },
        ...turnMill('cj1_modou'),
        { show: 'cj1_mo', wait: 0.7 },
      ],
    },
  ],
};

const settleStarch: PlanScene = {
  hint: false,
  next: 'cj2_next',
  tick: 'rightMarkSk1_2',
  moves: [
    {
      box: 'cj2_bowlBox',
      on: 'cj2_bowlNode',
      first: '先倒土豆浆',
      result: [
        { pour: { cj2_pourSk: 'basinWater2_1' } },
        { by: { cj2_ri: { x: 320 } }, fadeIn: 'basinWater2_2', for: 2 },
        { fadeIn: ['cj2_ye', 'basinWater2_3'], for: 2 },
        { by: { cj2_ri: { x: -320 } }, for: 0 },
        { hide: ['cj2_basin1', 'basinWater2_1..2'], fadeOut: 'cj2_ye', from: { cj2_drain: { x: 750 }, cj2_bottle: { x: 750 } }, for: 0.4 },
      ],
    },
    {
      box: 'cj2_slideBox1',
      do: 'up',
      picture: 'basinWater2_3',
      result: [{ hide: 'basinWater2_3', pour: { cj2_pourWaterSk: 'cj2_drained' } }, { show: ['cj2_basin2', 'cj2_basinPowderBox'] }],
    },
    { box: 'cj2_basinPowderBox', on: 'cj2_bottle', appears: false, result: [{ fadeIn: 'cj2_bottlePowder' }] },
  ],
};

const mixPaste: PlanScene = {
  next: 'cj3_next',
  tick: 'rightMarkSk2',
  moves: [
    {
      box: 'cj3_spoonBox',
      on: 'cj3_bottle',
      first: '先舀淀粉',
      keep: true,
      quiet: true,
      result: [{ sound: 'daotudou_effect', hide: 'cj3_spoonBox', from: { cj3_bottleSpoonBox: { y: -120 } }, for: 0.3 }],
    },
    {
      box: 'cj3_bottleSpoonBox',
      on: 'cj3_bowlNode',
      first: '先倒淀粉',
      appears: false,
      result: [{ pour: { cj3_bowlSpoonSk1: 'cj3_bowlPowder' } }, { home: 'cj3_spoonBox' }],
    },
    {
      box: 'cj3_bowlBox',
      on: 'cj3_bowlNode',
      first: '先往碗里加水',
      result: [{ hide: 'cj3_bowlBox/yt', pour: { cj3_waterSk: 'cj3_bowlWater' }, back: true }],
    },
    {
      box: 'cj3_spoonBox',
      on: 'cj3_bowlNode',
      result: [{ loop: 'cj3_bowlSpoonSk2', fadeOut: ['cj3_bowlPowder', 'cj3_bowlWater'], fadeIn: 'cj3_bowlWater2', for: 2, back: true }],
    },
  ],
};

const mixSauce: PlanScene = {
  next: 'cj4_next',
  tick: 'rightMarkSk3',
  moves: [
    {
      box: 'cj4_flavourBox1..4',
      on: 'cj4_bowlNode',
      times: 4,
      alongside: true,
      each: [{ pour: { 'flavourSk#': 'flavour#' } }],
    },
    {
      box: 'cj4_spoonBox',
      on: 'cj4_bowlNode',
      result: [{ loop: 'cj4_spoonSk', fadeOut: ['flavourRoot', 'cj4_bowlWater1'], fadeIn: 'cj4_bowlWater2', for: 2, back: true }],
    },
  ],
};

const coatPork: PlanScene = {
  next: 'cj5_next',
  tick: 'rightMarkSk4',
  moves: [
    ...cuttingBoard(
      { on: 'cj5_boardNode', knife: 'cj5_knifeSk,animation2', tool: 'cj5_knifeBox1', press: 'cj5_knifeBox2' },
      { box: 'cj5_foodBox11', first: '先把肉放上砧板', lies: 'cj5_foodBox21', touches: 3 },
    ),
    { box: 'cj5_foodBox21', on: 'cj5_bowl2', first: '先把肉片放进盆里', appears: false, result: [{ show: 'cj5_meat' }] },
    {
      box: 'cj5_dishBox1..2',
      on: 'cj5_bowl2',
      first: '先给肉撒齐盐和胡椒',
      times: 2,
      alongside: true,
      each: [{ play: 'cj5_powderSk#' }, { fadeIn: 'cj5_powder#' }],
    },
    {
      box: 'cj5_slideBox1',
      do: 'up',
      picture: 'cj5_bowl1',
      result: [{ loop: 'cj5_meatSk', fadeOut: ['cj5_meat', 'cj5_powder1..2'], fadeIn: 'cj5_seasoned', for: 2 }],
    },
    { box: 'cj5_dishBox3', on: 'cj5_bowl2', first: '先倒淀粉糊', result: [{ pour: { cj5_waterSk: 'cj5_water' } }] },
    {
      box: 'cj5_slideBox2',
      do: 'up',
      picture: 'cj5_bowl1',
      result: [{ loop: 'cj5_meatSk', fadeOut: ['cj5_seasoned', 'cj5_water'], fadeIn: 'cj5_coated', for: 2, wait: 1 }],
    },
  ],
};

/** Takes what is fried out of the oil and lays it into the strainer. */
const liftOut = (nth: number, meat: Name): PlanMove[] => [
  {
    box: `cj6_colanderBox${nth}`,
    on: 'cj6_potNode',
    first: '先用漏勺捞肉',
    result: [{ hide: meat, from: { [`cj6_potColanderBox${nth}`]: { y: -70 } }, for: 0.3 }],
  },
  {
    box: `cj6_potColanderBox${nth}`,
    on: 'cj6_strainer',
    first: '先把肉放进沥水篮',
    appears: false,
    result: [{ show: `cj6_louMeat${nth}`, home: 'cj6_colanderBox2' }],
  },
];
const fryTwice: PlanScene = {
  next: 'cj6_next',
  tick: 'rightMarkSk5',
  moves: [
    stove({ n: 6, on: 'switchBox1_1', step: 23 }),
    {
      box: 'cj6_oilBottleBox',
      on: 'cj6_potNode',
      first: '先倒油',
      result: [
        { pour: { cj6_oilSk1: 'cj6_oil' }, wait: 1 },
        { loop: ['cj6_oilSk2', 'cj6_smokeSk2'], wait: 1 },
      ],
    },
    {
      box: 'cj6_bowlBox',
      on: 'cj6_potNode',
      first: '先把肉片倒进锅里',
      result: [
        { hide: 'cj6_bowlBox/yt', pour: { cj6_meatSk: 'cj6_potMeat1' }, back: true },
        { wait: 1 },
        { fadeOut: 'cj6_potMeat1', fadeIn: 'cj6_potMeat2', for: 2 },
      ],
    },
    ...liftOut(1, 'cj6_potMeat2'),
    {
      box: 'cj6_strainer',
      on: 'cj6_potNode',
      first: '先把肉倒回锅里',
      keep: true,
      result: [
        { hide: ['cj6_lou', 'cj6_louMeat1'], pour: { cj6_meatSk2: 'cj6_potMeat2' } },
        { show: 'cj6_lou', wait: 1 },
        { fadeOut: 'cj6_potMeat2', fadeIn: 'cj6_potMeat3', for: 2 },
      ],
    },
    ...liftOut(2, 'cj6_potMeat3'),
    stove({ n: 6, off: 'switchBox1_2', boils: ['cj6_oilSk2', 'cj6_smokeSk2'], step: 31 }),
  ],
};

const OFF = 38;
const glaze: PlanScene = {
  next: 'cj7_next',
  tick: false,
  moves: [
    stove({ n: 7, on: 'switchBox2_1', step: 32 }),
    {
      box: 'cj7_bowlBox',
      on: 'cj7_potNode',
      first: '先倒糖醋汁',
      result: [
        { pour: { cj7_waterSk1: 'cj7_potWater1' }, wait: 1 },
        { loop: ['cj7_waterSk2', 'cj7_smokeSk1'], wait: 1 },
      ],
    },
    {
      box: 'cj7_turnerBox1',
      on: 'cj7_potNode',
      first: '先搅到浓稠',
      result: [
        { hide: 'cj7_waterSk2', loop: 'cj7_turnerSk', fadeOut: 'cj7_potWater1', fadeIn: 'cj7_potWater2', for: 2 },
        { home: 'cj7_turnerBox2' },
      ],
    },
    { box: 'cj7_strainer', on: 'cj7_potNode', first: '先把肉倒进锅里', result: [{ pour: { cj7_pourSk1: 'cj7_potFood1' } }] },
    {
      box: 'cj7_dishBox',
      on: 'cj7_potNode',
      first: '先放配菜',
      result: [{ pour: { cj7_pourSk2: 'cj7_potFood2..3' } }],
    },
    {
      box: 'cj7_turnerBox2',
      on: 'cj7_potNode',
      first: '先炒匀',
      result: [
        { loop: 'cj7_turnerSk', fadeOut: 'cj7_potFood1..3', fadeIn: 'cj7_potFood4', for: 2 },
        { home: 'cj7_turnerBox3', from: { cj7_dish: { x: 750 } }, for: 0.3 },
      ],
    },
    stove({ n: 7, off: 'switchBox2_2', boils: 'cj7_smokeSk1', step: OFF }),
    ...either(
      {
        box: 'cj7_turnerBox3',
        on: ['cj7_potNode', 'cj7_dish'],
        step: 39,
        result: [
          // it belongs to the dish at once, and so glides over its rim
          {
            fadeOut: 'cj7_potWater2',
            into: { cj7_potFood4: 'cj7_dishMeat' },
            from: { cj7_potFood4: { x: -60, y: 640 } },
            for: 0.5,
          },
          { home: 'cj7_turnerBox3', wait: 0.6 },
        ],
      },
      {
        box: 'cj7_potFood4',
        on: 'cj7_dishMeat',
        after: [OFF],
        appears: false,
        land: true,
        picture: false,
        result: [{ fadeOut: 'cj7_potWater2', wait: 0.6 }],
      },
    ),
  ],
};

const eat: PlanScene = {
  tick: 'rightMarkSk7',
  enter: [
    { into: { cj7_dish: 'cj6_bigDish' }, sound: 'f31957/liangjingjing_effect', from: { cj6_bigDish: { y: -500 } }, for: 0.4 },
    { pose: 'starSk2', loop: 'happyNode', for: 0.8 },
    { sound: 'f31956/kaixin_effect', loop: 'otterSk,animation2', wait: 1.5 },
  ],
};

/** Starch-coated pork: from potatoes on a millstone to a sweet and sour dish that was fried twice. */
export class Level32878 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    tickRest: 1,
    endRest: 2,
    tells: { lastStep: 'levelEndEvent', lastScene: 'game_success1' },
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      cj1_basketBox: 'daotudou_effect',
      cj1_slideBox1: 'modao_effect',
      cj2_bowlBox: 'daojiang_effect',
      cj2_slideBox1: 'daoshui_effect',
      cj2_basinPowderBox: 'mianfen_effect',
      cj3_bottleSpoonBox: 'yaofen_effect',
      cj3_bowlBox: 'daoshui_effect',
      cj3_spoonBox: 'jiaoban_effect',
      cj4_flavourBox1: 'daoshui_effect',
      cj4_flavourBox2: 'daotiaoliao_effect',
      cj4_flavourBox3: 'sayan_effect',
      cj4_flavourBox4: 'daotiaoliao_effect',
      cj4_spoonBox: 'jiaoban_effect',
      cj5_foodBox11: 'SockDrop2_effect',
      cj5_foodBox21: 'banrou_effect',
      cj5_dishBox1: 'sayan_effect',
      cj5_dishBox2: 'spread_effect',
      cj5_dishBox3: 'daoshui_effect',
      'cj5_slideBox1..2': 'banrou_effect',
      'switchBox1_1..2': 'di_effect',
      cj6_oilBottleBox: 'daodayou_effect',
      cj6_bowlBox: 'xiaguo_effect',
      'cj6_colanderBox1..2': 'lao_effect',
      cj6_strainer: 'zhazhi_effect',
      'switchBox2_1..2': 'di_effect',
      cj7_bowlBox: 'daorou_effect',
      cj7_turnerBox1: 'huaguo_effect',
      cj7_strainer: 'daorou_effect',
      cj7_dishBox: 'daocai_effect',
      cj7_turnerBox2: 'guoc_effect',
      cj7_turnerBox3: 'chanqi_effect',
      cj7_potFood4: 'chanqi_effect',
    },
    scenes: [grindPotatoes, settleStarch, mixPaste, mixSauce, coatPork, fryTwice, glaze, eat],
  };
}
registerComponent('Level-32878', Level32878);
