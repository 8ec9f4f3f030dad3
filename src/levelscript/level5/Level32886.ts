import { registerComponent } from '../../engine/index.ts';
import type { Plan, PlanLevel, PlanMove, PlanScene, Values } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { skimmer } from '../common/kit/skimmer.ts';
import { stove } from '../common/kit/stove.ts';

const TILT: Values = { x: -25, y: 95, angle: 40 };
const FALL: Values = { x: 25, y: -95, angle: -40 };

const clearSeaBed: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: ['cj1_gabbageBox1', 'cj1_gabbageBox3'],
      on: 'cj1_fishNetNode',
      first: '先捡垃圾',
      step: 1,
      times: 2,
      each: [{ show: 'cj1_fishNetSk:pingzi#' }],
      result: [
        { wait: 0.5 },
        { by: { cj1_net: { x: -750 } }, for: 0.5 },
        {
          fadeOut: 'cj1_dirty',
          fadeIn: ['cj1_abalone1', 'cj1_abalone2'],
          for: 1,
          pose: 'seaGrassSk1..4',
          show: 'cj1_lightSk',
          meanwhile: [
            { wait: 0.7 },
            { loop: ['seaGrassSk1,animation2', 'seaGrassSk2,animation2', 'seaGrassSk3,animation2', 'seaGrassSk4,animation2'] },
          ],
        },
      ],
    },
    ...gather(1),
    ...gather(2),
    // in dirty water a stone only stirs up mud, and two have nothing to eat under them
    {
      box: 'cj1_stoneBox1..4',
      do: 'up',
      step: 0,
      keep: true,
      each: [
        { by: { 'cj1_stone#': TILT }, show: 'cj1_under#', for: 0.2 },
        { wait: 0.8 },
        { by: { 'cj1_stone#': FALL }, for: 0.2 },
        { hide: 'cj1_under#' },
      ],
    },
  ],
};

/** The stone is lifted, and stays up; the shovel brings the abalone below it into the basket. */
function gather(n: number): PlanMove[] {
  return [
    {
      box: `cj1_stoneBox${n}`,
      do: 'up',
      step: 30 + n,
      first: '先搬开石头',
      after: [1],
      result: [{ by: { [`cj1_stone${n}`]: TILT }, for: 0.2 }],
    },
    // by hand it doesn't come off, and the shovel tells so
    { box: `cj1_abalone${n}`, on: 'cj1_basket', step: 'own', after: [40 + n], optional: true, appears: false },
    {
      box: 'cj1_shovelBox',
      on: `cj1_abalone${n}`,
      step: 40 + n,
      after: [30 + n],
      first: '先用铲子挖',
      result: [
        { pose: `cj1_shovelSk${n}` },
        { hide: `cj1_abalone${n}`, show: `cj1_shovelAbalone${n}` },
        { to: { [`cj1_shovelSk${n}`]: `cj1_basket/${n}`, [`cj1_shovelAbalone${n}`]: `cj1_basket/${n}` }, for: 0.5 },
        { hide: [`cj1_shovelSk${n}`, `cj1_shovelAbalone${n}`], show: `cj1_basket/${n}`, home: 'cj1_shovelBox' },
      ],
    },
  ];
}

const makeStock: PlanScene = {
  next: 'cj2_next',
  enter: [{ lock: 'cj2_inductionCookerPot' }],
  moves: [
    {
      box: 'cj2_foodBox1..4',
      on: 'cj2_potNode',
      step: 4,
      first: '先放肉',
      times: 4,
      each: [{ show: 'cj2_potFood#' }],
      result: [{ by: { element2_1: { x: -750 } }, from: { element2_2: { x: 750 } }, for: 0.5 }],
    },
    stove({
      n: 2,
      on: 'switchBox1_1',
      step: 5,
      result: [
        { wait: 1 },
        {
          show: ['cj2_bubbleSk', 'cj2_smokeSk2'],
          fadeOut: ['cj2_potWater1', 'cj2_potFoodRoot1'],
          fadeIn: ['cj2_potWater2', 'cj2_potFloat'],
          for: 2,
        },
      ],
    }),
    ...skimmer({
      box: 'cj2_colanderBox',
      full: 'cj2_potColanderBox',
      pot: 'cj2_potNode',
      dish: 'cj2_bowl',
      step: 6,
      first: '先撇浮沫',
      out: [{ play: 'cj2_fishSk', fadeOut: 'cj2_potFloat' }],
      laid: [{ play: 'cj2_putSk' }, { show: 'cj2_bowlFloat' }],
    }),
    stove({ n: 2, off: 'switchBox1_2', boils: 'cj2_bubbleSk', step: 8, result: [{ wait: 1, unlock: 'cj2_inductionCookerPot' }] }),
    { box: 'cj2_basketBox', on: 'cj2_basketNode', step: 9, after: [4], first: '先放漏盆', result: [{ show: 'cj2_strainer' }] },
    {
      box: 'cj2_inductionCookerPot',
      on: 'cj2_basketNode',
      step: 10,
      after: [7, 8, 9],
      first: '先倒汤',
      result: [
        {
          hide: ['cj2_potWater2', 'cj2_smokeSk2'],
          pour: { cj2_pourSk: ['cj2_basinWater', 'cj2_basinFront', 'cj2_strainer/rou'] },
          back: true,
        },
      ],
    },
    {
      box: 'cj2_slideBox1',
      do: 'right',
      step: 11,
      result: [
        { by: { cj2_strainer: { y: 130 } }, for: 0.3 },
        { by: { cj2_strainer: { x: 750 } }, for: 0.5, wait: 1 },
      ],
    },
  ],
};

const cookSeafood: PlanScene = {
  next: 'cj3_next',
  moves: [
    stove({ n: 3, on: 'switchBox2_1', step: 12 }),
    { box: 'cj3_gingerBox', on: 'cj3_potNode', step: 13, after: [12], first: '先放姜', result: [{ show: 'cj3_potGinger' }] },
    { box: 'cj3_shallotBox', on: 'cj3_potNode', step: 14, after: [12], first: '先放葱', result: [{ show: 'cj3_potShallot1' }] },
    {
      box: 'c3_cookingWineBox',
      on: 'cj3_potNode',
      step: 15,
      after: [12],
      first: '先倒料酒',
      result: [{ pour: { cj3_pourSk: [] } }],
    },
    // the wine boils in while the seafood comes
    {
      step: 50,
      after: [15],
      result: [
        { show: 'cj3_bubbleSk', wait: 1 },
        { fadeOut: 'cj3_potWater1', fadeIn: 'cj3_potWater2', for: 1 },
      ],
    },
    {
      step: 51,
      after: [13, 14, 15],
      result: [{ show: 'cj3_smokeSk2', from: { cj3_raw: { x: 750 }, element3_2: { x: 750 }, cj3_colanderBox: { x: 750 } }, for: 0.5 }],
    },
    {
      box: 'cj3_foodBox1..6',
      on: 'cj3_potNode',
      step: 161,
      after: [50, 51],
      first: '先放食材',
      keep: true,
      appears: false,
      // any of them may go in, one at a time
      wanted: (level, box) => box === [1, 2, 3, 4, 5, 6].map(n => `cj3_foodBox${n}`).find(food => level.nodeOf(food).active),
      each: [
        {
          hide: 'cj3_foodBox#',
          show: 'cj3_potFood#',
          loop: 'cj3_clockSk',
          hum: 'f31969/shijian_effect',
          fadeOut: 'cj3_potFood#/raw',
          for: 2,
        },
      ],
    },
    { box: 'cj3_colanderBox', on: 'cj3_potNode', step: 162, first: '先用漏勺捞起来', result: [{ run: liftOut }] },
    {
      box: 'cj3_potColanderBox1..6',
      on: 'element3_2/*',
      step: 16,
      first: '先装盘',
      times: 6,
      appears: false,
      each: [
        { to: { 'cj3_dishFoodSk#': 'cj3_above$' }, for: 0, play: 'cj3_dishFoodSk#' },
        { into: { 'cj3_ripeFood#': 'element3_2/*' } },
        { reopen: [161, 162] },
      ],
    },
    stove({ n: 3, off: 'switchBox2_2', boils: ['cj3_bubbleSk', 'cj3_smokeSk2'], step: 18, result: [{ shake: 'element3_2', for: 1 }] }),
  ],
};

/** The skimmer brings up what is in the pot. */
function liftOut(level: PlanLevel): Promise<void> {
  const food = [1, 2, 3, 4, 5, 6].find(n => level.nodeOf(`cj3_potFood${n}`).active);
  return level.play([
    { hide: `cj3_potFood${food}`, show: `cj3_potColanderBox${food}`, from: { [`cj3_potColanderBox${food}`]: { y: -40 } } },
  ]);
}

const stew: PlanScene = {
  next: 'cj4_next',
  enter: [{ lock: 'cj4_vat' }],
  moves: [
    { box: 'cj4_bambooBox', on: 'cj4_vatNode', step: 19, first: '先垫竹片', result: [{ show: 'cj4_vatBamboo' }] },
    { box: 'cj4_bigFoodBox', on: 'cj4_vatNode', step: 20, first: '先放肉', result: [{ show: 'cj4_vatBigFood' }, nextTray(1)] },
    {
      box: 'cj4_ripeFoodBox1..6',
      on: 'cj4_vatNode',
      step: 21,
      first: '先放齐食材',
      times: 6,
      each: [{ show: 'cj4_potFood#' }],
      result: [nextTray(2)],
    },
    {
      box: 'cj4_basinBox',
      on: 'cj4_vatNode',
      step: 22,
      first: '先倒高汤',
      result: [{ pour: { cj4_pourSk: 'cj4_vatWater' } }],
    },
    {
      box: 'cj4_vatCoverBox',
      on: 'cj4_vatNode',
      step: 23,
      first: '先盖上坛盖',
      result: [{ show: 'cj4_vatCover', hide: ['cj4_vatBamboo', 'cj4_vatBigFood', 'cj4_vatFoodRoot', 'cj4_vatWater'], unlock: 'cj4_vat' }],
    },
    stove({
      n: 4,
      on: 'switchBox3_1',
      step: 24,
      result: [{ wait: 1 }, { fadeIn: ['cj4_bubbleSk', 'cj4_smokeSk2'], for: 1 }],
    }),
    {
      box: 'cj4_vat',
      on: 'cj4_potNode',
      step: 25,
      first: '先放坛子',
      away: 'cj4_ying2',
      result: [{ hide: 'cj4_ying2', show: ['cj4_potVat', 'cj4_potVatCover'] }],
    },
    {
      box: 'cj4_potCoverBox',
      on: 'cj4_potNode',
      step: 26,
      first: '先盖上锅盖',
      result: [
        { show: 'cj4_potCover' },
        { loop: 'clockSk', hum: 'f31969/shijian_effect', shake: 'cj4_potCover', for: 2 },
        { hide: ['s4_on', 'cj4_bubbleSk'], by: { cj4_potCover: { y: 100 } }, for: 0.3 },
        { to: { cj4_potCover: 'cj4_aside1' }, for: 0.5 },
      ],
    },
    {
      box: 'cj4_slideBox',
      do: 'up',
      step: 27,
      picture: 'cj4_pot',
      result: [
        { by: { cj4_potVatCover: { y: 100 } }, for: 0.3 },
        { to: { cj4_potVatCover: 'cj4_aside2' }, for: 0.5, wait: 1 },
      ],
    },
  ],
};

/** What is used up leaves to the right, and the next things come from there. */
function nextTray(n: number) {
  return { by: { [`element4_${n}`]: { x: 450 } }, from: { [`element4_${n + 1}`]: { x: 450 } }, for: 0.5 };
}

/** Seafood stew: clear the sea bed, make a stock, cook six seafoods, and stew all of it in a vat. */
export class Level32886 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    tickRest: 1,
    tells: { lastStep: 'levelEndEvent', lastScene: 'levelEndEvent' },
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      cj1_gabbageBox1: 'laji_effect',
      cj1_gabbageBox3: 'laji_effect',
      cj1_stoneBox1: 'shitou_effect',
      cj1_stoneBox2: 'fangshitou_effect',
      cj1_stoneBox3: 'shitou_effect',
      cj1_stoneBox4: 'fangshitou_effect',
      cj1_shovelBox: 'chanzi_effect',
      cj2_foodBox1: 'dropwater_effect',
      cj2_foodBox2: 'luoshui_effect',
      cj2_foodBox3: 'dropwater_effect',
      cj2_foodBox4: 'luoshui_effect',
      'switchBox1_1..2': 'kaiguan_effect',
      cj2_colanderBox: 'laoqi_effect',
      cj2_potColanderBox: 'laoqi_effect',
      cj2_inductionCookerPot: 'daotangshui1_effect',
      cj2_slideBox1: 'tuikai_effect',
      switchBox2_1: 'kaiguan_effect',
      cj3_gingerBox: 'luoshui_effect',
      cj3_shallotBox: 'luoshui_effect',
      c3_cookingWineBox: 'daojiu_effect',
      'cj3_foodBox1..6': 'luoshui_effect',
      cj3_colanderBox: 'daojiu_effect',
      switchBox2_2: 'di_effect',
      cj4_bambooBox: 'fangcai_effect',
      cj4_bigFoodBox: 'fangrou_effect',
      cj4_ripeFoodBox1: 'Leaf_effect',
      cj4_ripeFoodBox2: 'fangcai_effect',
      cj4_ripeFoodBox3: 'Leaf_effect',
      'cj4_ripeFoodBox4..5': 'fangcai_effect',
      cj4_ripeFoodBox6: 'Leaf_effect',
      cj4_basinBox: 'daotang_effect',
      cj4_vatCoverBox: 'fanggai_effect',
      switchBox3_1: 'kaiguan_effect',
      cj4_vat: 'fanggang_effect',
      cj4_potCoverBox: 'guogai_effect',
      cj4_slideBox: 'kaigai_effect',
    },
    scenes: [
      clearSeaBed,
      makeStock,
      cookSeafood,
      stew,
      {
        enter: [
          {
            pose: 'starSk',
            loop: 'otterSk,animation2',
            sound: 'f31957/xing_effect',
            wait: 1.5,
            // he eats up what is in his bowl
            meanwhile: [{ wait: 0.6 }, { fadeOut: 'piece3_4..6', for: 0.5, wait: 0.7 }, { fadeOut: 'piece3_1..3', for: 0.5 }],
          },
          { sound: 'f32296/shuitakaixin_effect', loop: 'starSk,animation2', wait: 1.3 },
        ],
      },
    ],
  };
}
registerComponent('Level-32886', Level32886);
