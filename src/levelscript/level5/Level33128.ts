import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { sink } from '../common/kit/sink.ts';
import { skimmer } from '../common/kit/skimmer.ts';
import { stove } from '../common/kit/stove.ts';

const pickPeppers: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'cj1_slideBox',
      picture: 'cj1_scarecrow1',
      do: 'down',
      step: 1,
      first: '先插稻草人',
      guide: true,
      result: [
        {
          hide: 'cj1_scarecrow1',
          show: 'cj1_scarecrow2',
          // it startles them, but they are bold
          react: ['cj1_birdSk1,animation3', 'cj1_birdSk2,animation3', 'cj1_birdSk3,animation3'],
          meanwhile: [{ from: { cj1_basket: { x: 750 } }, for: 1.5 }],
        },
      ],
    },
    {
      box: 'cj1_birdBox1..3',
      step: 2,
      first: '先赶走小鸟',
      times: 3,
      each: [{ loop: 'cj1_birdSk#,animation2', to: { 'cj1_birdSk#': 'cj1_away#' }, for: 1.5 }, { hide: 'cj1_birdSk#' }],
    },
    {
      box: 'cj1_pepperBox1..3',
      on: 'cj1_basket',
      step: 3,
      times: 3,
      held: 'cj1_pepperBox#/sp',
      away: 'cj1_tree#1',
      each: [{ hide: 'cj1_tree#1', show: 'cj1_pepperRoot/#' }],
    },
  ],
};

/** The basin and the board are used side by side; the scene ends when the basin is empty and all peppers are in their dishes. */
const washAndCut: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...sink({ name: 'cj2_', box: 'cj2_foodBox11..15', washed: 'cj2_foodBox2@' }),
    {
      box: 'cj2_foodBox31..35',
      on: 'smallDishRoot1/*',
      land: true,
      step: 8,
      first: '先把切好的装盘',
      after: [],
      times: 5,
      appears: false,
      each: [
        { to: { 'cj2_foodBox#/sp2': { y: 14, scale: 0.6 } }, for: 0.3 },
        { hide: ['cj2_foodBox#/sp1', 'cj2_foodBox#/sp2'], show: 'cj2_foodBox#/dish' },
      ],
    },
    ...cuttingBoard(
      { on: 'cj2_boardNode', knife: 'cj2_knifeSk,animation3', tool: 'cj2_knifeBox1', press: 'cj2_knifeBox2' },
      { box: 'cj2_foodBox21..25', appears: false, lies: 'cj2_foodBox3@', touches: 3, sound: 'cut2_effect' },
    ),
  ],
};

const frySpices: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'cj3_inductionCookerPot' }],
  moves: [
    stove({ n: 3, on: 'switchBox3_1', step: 11, guide: true }),
    {
      box: 'cj3_oilBox',
      on: 'cj3_potNode',
      step: 12,
      first: '先倒油',
      result: [{ pour: { cj3_oilSk: 'cj3_potOil' } }, { meanwhile: [{ wait: 1 }, { show: 'cj2_yan1' }] }],
    },
    {
      box: 'cj3_foodBox1..5',
      on: 'cj3_potNode',
      step: 13,
      first: '先放齐香料',
      times: 5,
      each: [{ show: 'cj3_potFood#' }],
      result: [
        {
          show: 'cj3_bubbleSk',
          meanwhile: [{ fadeOut: ['cj3_potFoodRoot1', 'cj3_potOil'], fadeIn: ['cj3_potFoodRoot2', 'cj3_potOil2'], for: 2 }],
          wait: 1,
        },
      ],
    },
    stove({
      n: 3,
      off: 'switchBox3_2',
      step: 14,
      result: [{ unlock: 'cj3_inductionCookerPot', meanwhile: [{ fadeOut: 'cj3_bubbleSk', for: 1 }] }],
    }),
    { box: 'cj3_colanderBox', on: 'cj3_bowlNode', step: 15, first: '先放漏盆', result: [{ show: 'cj3_colander' }] },
    {
      box: 'cj3_inductionCookerPot',
      on: 'cj3_bowlNode',
      step: 16,
      first: '先把油倒进碗里',
      result: [
        {
          hide: ['cj3_potFoodRoot2', 'cj3_potOil2', 'cj2_yan1'],
          pour: { cj3_pourSk: ['cj3_colanderFood', 'cj3_bowlOil', 'cj3_bowlSk'] },
          back: true,
        },
      ],
    },
    {
      box: 'cj3_slideBox',
      do: 'up',
      step: 17,
      result: [
        { hide: 'cj3_bowlSk', by: { cj3_colander: { y: 130 } }, for: 0.4 },
        { to: { cj3_colander: { x: 205, y: -195 } }, for: 0.4 },
      ],
    },
  ],
};

const boilPeppers: PlanScene = {
  next: 'cj4_next',
  moves: [
    stove({ n: 4, on: 'switchBox4_1', step: 18 }),
    {
      box: 'cj4_bowlBox',
      on: 'cj4_potNode',
      step: 19,
      first: '先倒水',
      result: [{ pour: { cj4_waterSk: 'cj4_potWater' } }, { meanwhile: [{ wait: 1 }, { show: 'cj4_bubbleSk' }] }],
    },
    { box: 'cj4_vinegarBox', on: 'cj4_potNode', step: 20, first: '先倒醋', result: [{ pour: { cj4_vinegarSk: 'cj4_potVinegar' } }] },
    {
      box: 'cj4_pepperBox',
      on: 'cj4_potNode',
      step: 21,
      first: '先放辣椒',
      result: [{ show: ['cj4_potPepper1', 'cj4_smokeSk'], meanwhile: [{ fadeOut: 'cj4_potPepper1', fadeIn: 'cj4_potPepper2', for: 2 }] }],
    },
    stove({
      n: 4,
      off: 'switchBox4_2',
      step: 22,
      result: [{ meanwhile: [{ fadeOut: ['cj4_smokeSk', 'cj4_bubbleSk'], for: 1 }] }],
    }),
    ...skimmer({
      box: 'cj4_colanderBox',
      full: 'cj4_potColanderBox',
      pot: 'cj4_potNode',
      dish: 'cj4_dishNode',
      step: 23,
      first: '先捞起辣椒',
      out: [{ play: 'cj4_putSk' }, { hide: 'cj4_potPepper1..2' }],
      laid: [{ play: 'cj4_fishSk', fadeIn: 'cj4_dishPepper', for: 0.7 }],
    }),
  ],
};

const blend: PlanScene = {
  next: 'cj5_next',
  enter: [{ lock: 'liner' }],
  moves: [
    {
      box: 'cj5_slideBox',
      do: 'up',
      step: 25,
      first: '先打开盖子',
      result: [{ to: { cj5_lid: { angle: -118 } }, for: 0.5 }, { show: 'cj5_openLid' }],
    },
    {
      box: 'cj5_foodBox1..2',
      on: 'cj5_linerNode',
      step: 26,
      first: '先放辣椒和大蒜',
      times: 2,
      each: [
        { show: 'cj5_linerFood#1', to: { 'cj5_linerFood#1': 'cj5_linerFood#2' }, for: 0.3 },
        { hide: 'cj5_linerFood#1', show: 'cj5_linerFood#2' },
      ],
      result: [
        { hide: 'cj5_openLid', to: { cj5_lid: { angle: 0 } }, for: 0.5 },
        { hide: 'linerFoodRoot1', sound: 'f31935/zhazhi_effect', loop: 'highSpeedBlenderSk', shake: 'blenderRoot', for: 2 },
        { show: 'linerFoodRoot2', unlock: 'liner' },
      ],
    },
    // it closes by itself: who tries it before hears what is missing
    { box: 'cj5_openLid', do: 'down', after: [26], optional: true, appears: false },
    {
      box: 'liner',
      on: 'cj5_dish',
      step: 27,
      after: [26],
      result: [{ hide: 'linerFoodRoot2', pour: { cj5_pourSk: 'cj5_blowPepper' }, back: true }, { wait: 1 }],
    },
  ],
};

const cookSauce: PlanScene = {
  next: 'cj6_next',
  enter: [{ lock: 'cj6_inductionCookerPot' }],
  moves: [
    stove({ n: 6, on: 'switchBox6_1', step: 28 }),
    flavour('1', 29, [28], '先放辣椒酱'),
    flavour('2..3', 30, [29], '先放红糖和八角'),
    turn(1, 32, [30], ['cj6_spicedOil', 'cj6_flavour1', 'cj6_flavour2', 'cj6_flavour3']),
    flavour('4..5', 33, [32], '先放豆豉和花生'),
    turn(2, 35, [33], ['cj6_flavour4', 'cj6_flavour5', 'cj6_potSauce2']),
    flavour('6', 36, [35], '先倒酱油', [{ meanwhile: [{ from: { cj6_bowl: { x: 750 } }, for: 0.5 }] }]),
    turn(3, 37, [36], ['cj6_flavour6', 'cj6_potSauce3']),
    stove({ n: 6, off: 'switchBox6_2', step: 38, result: [{ unlock: 'cj6_inductionCookerPot' }] }),
    {
      box: 'cj6_inductionCookerPot',
      on: 'cj6_bowl',
      step: 39,
      result: [{ hide: 'cj6_potSauce4', pour: { cj6_pourSk: 'cj6_blowSauce' }, back: true }, { wait: 1 }],
    },
  ],
};

/** Dishes are poured into the pot, in any order. */
function flavour(dishes: string, step: number, after: number[], first: string, result: Beat[] = []): PlanMove {
  const box = eachName(`cj6_dishBox${dishes}`);
  return {
    box,
    on: 'cj6_potNode',
    step,
    after,
    first,
    times: box.length,
    alongside: true,
    each: [{ pour: { 'cj6_flavourSk#': 'cj6_flavour#' } }],
    result,
  };
}

/** What lies in the pot is stirred, first slowly, and becomes the next sauce. */
function turn(n: number, step: number, after: number[], inPot: string[]): PlanMove {
  const pan = `cj6_flySk${n}`;
  return {
    box: `cj6_turnerBox${n}`,
    on: 'cj6_potNode',
    first: '先翻炒',
    step,
    after,
    result: [
      { hide: inPot, loop: pan, for: 1.5 },
      { hum: n < 3 ? 'chao_effect' : 'hunhe_effect', loop: `${pan},animation2`, for: 1.5 },
      { show: [`cj6_potSauce${n + 1}`, ...(n < 3 ? [`cj6_turnerBox${n + 1}`] : [])] },
    ],
  };
}

/** Pepper sauce: pick, wash and cut the peppers, fry spices in oil, boil and blend the peppers, cook the sauce. */
export class Level33128 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    tickRest: 1,
    tells: { lastStep: 'levelEndEvent', lastScene: 'levelEndEvent' },
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      cj1_slideBox: 'fang_effect',
      cj1_birdBox1: 'ganzouniao_effect',
      'cj1_birdBox2..3': 'feizou_effect',
      cj1_pepperBox1: 'qu_effect',
      'cj1_pepperBox2..3': 'fang_effect',
      cj2_coverBox: 'fangshitou_effect',
      cj2_faucetBox: 'kai_effect',
      cj2_foodBox11: 'dropwater_effect',
      'cj2_foodBox12..15': 'luoshui_effect',
      cj2_centerCoverBox: 'paishui_effect',
      'cj2_foodBox21..24': 'caiban_effect',
      cj2_foodBox25: 'Leaf_effect',
      'switchBox3_1..2': 'kaiguan_effect',
      cj3_oilBox: 'daodayou_effect',
      cj3_foodBox1: 'Pourin2_effect',
      cj3_foodBox2: 'daoru_effect',
      cj3_foodBox3: 'Pourin2_effect',
      'cj3_foodBox4..5': 'daoru_effect',
      cj3_colanderBox: 'loupen_effect',
      cj3_slideBox: 'tiqi_effect',
      switchBox4_1: 'kaiguan_effect',
      cj4_bowlBox: 'Pourin2_effect',
      cj4_vinegarBox: 'daocu_effect',
      cj4_pepperBox: 'luoshui_effect',
      switchBox4_2: 'di_effect',
      cj4_colanderBox: 'laoqi_effect',
      cj4_potColanderBox: 'daochu_effect',
      cj5_slideBox: 'kaigai_effect',
      cj5_foodBox1: 'nian_effect',
      cj5_foodBox2: 'daochu_effect',
      liner: 'daochu_effect',
      'switchBox6_1..2': 'kaiguan_effect',
      'cj6_dishBox1..3': 'daoru_effect',
      cj6_dishBox4: 'daochu_effect',
      cj6_dishBox5: 'daohuasheng_effect',
      cj6_dishBox6: 'daocu_effect',
      'cj6_turnerBox1..2': 'chao_effect',
      cj6_turnerBox3: 'hunhe_effect',
      cj6_inductionCookerPot: 'daochu_effect',
    },
    scenes: [
      pickPeppers,
      washAndCut,
      frySpices,
      boilPeppers,
      blend,
      cookSauce,
      {
        enter: [
          { show: ['cj7_otterSk', 'starSk'], sound: 'f31935/xing_effect', wait: 1 },
          { sound: 'f32296/kaixin_effect', loop: 'cj7_otterSk,animation2', meanwhile: [{ loop: 'starSk,animation2' }], wait: 2 },
        ],
      },
    ],
  };
}
registerComponent('Level-33128', Level33128);
