import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene, Values } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** Where the outer leaves lie when they are off. */
const FALLEN: Values[] = [
  { x: -255, y: -130, angle: 112, scale: 0.75 },
  { x: 20, y: -255, angle: 175, scale: 0.75 },
  { x: 255, y: -130, angle: -112, scale: 0.75 },
];
const harvest: PlanScene = {
  next: 'cj1_next',
  moves: [
    ...FALLEN.map(
      (place, i): PlanMove => ({
        box: `cj1_sildeBox${i + 1}`,
        do: 'down',
        step: i + 1,
        after: [],
        first: '先剥掉叶子',
        picture: `leaf${i + 1}_1`,
        each: [{ to: { [`leaf${i + 1}_1`]: place } }],
      }),
    ),
    {
      box: 'sickleBox',
      on: 'cj1_cabbage',
      after: [1, 2, 3],
      result: [{ play: 'sickleSk' }, { hide: 'cj1_cabbage', show: 'cj1_cabbageBox' }],
    },
    { box: 'cj1_cabbageBox', on: 'cj1_basketNode', appears: false, result: [{ show: 'basketCabbage' }] },
  ],
};

/** Three times a leaf is turned out and gets something on it from the same vessel; then they close again. */
function betweenLeaves(scene: Name, vessel: PlanMove, spread: (leaf: number) => Beat[], end: Beat[]): PlanMove[] {
  return [1, 2, 3].flatMap((n): PlanMove[] => [
    {
      box: `${scene}_slideBox${n}`,
      do: 'down',
      first: '先翻开一层叶子',
      picture: `${scene}_heart`,
      each: [{ to: { [`${scene}_leaf${n}`]: { angle: 21 * n - 84 } } }],
    },
    {
      ...vessel,
      on: `${scene}_cabbageBox${n}`,
      result: [...spread(n), ...(n === 3 ? [{ to: { [`${scene}_leaf1..3`]: { angle: 0 } }, for: 0.5 }, ...end] : [])],
    },
  ]);
}

const salt: PlanScene = {
  next: 'cj2_next',
  moves: [
    { box: 'cj2_basketCabbageBox', on: 'cj2_boardNode', first: '先放白菜', result: [{ show: 'cj2_cabbageSk' }] },
    { box: 'cj2_knifeBox', on: 'cj2_boardNode', first: '先拿刀', result: [{ show: 'cj2_knife' }] },
    {
      box: 'cj2_slideBox0',
      do: 'right',
      first: '先切成两半',
      picture: 'cj2_knife',
      result: [
        { play: 'cj2_knife', by: { cj2_knife: { x: 340 } }, for: 0.7 },
        { hide: 'cj2_cabbageSk', show: ['cj2_half', 'cj2_cabbage1'] },
        { by: { cj2_half: { x: 750 }, cj2_lan: { x: -400 } }, from: { cj2_pen: { x: -400 } }, for: 0.5 },
      ],
    },
    ...betweenLeaves(
      'cj2',
      { box: 'cj2_saltBox', held: 'cj2_saltBox/sp' },
      n => [{ loop: `cj2_saltSk${n}`, fadeIn: `salt${n}`, for: 2 }, { home: 'cj2_saltBox' }],
      [{ fadeIn: 'cj2_boardCabbagebox', for: 1 }, { hide: 'cj2_cabbage1' }],
    ),
    { box: 'cj2_boardCabbagebox', on: 'cj2_basinNode', appears: false, result: [{ show: 'cj2_basinCabbage' }] },
  ],
};

const cookPaste: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'inductionCookerPot' }],
  moves: [
    { box: 'cj3_kettleBox', on: 'potNode', first: '先倒水', result: [{ pour: { cj3_waterSk: 'potWater' } }] },
    {
      box: 'cj3_bowlBox',
      on: 'potNode',
      first: '先倒糯米粉',
      result: [{ hide: 'cj3_bowlPowder', pour: { cj3_powderSk: 'cj3_fen' }, back: true }],
    },
    stove({
      n: 3,
      on: 'switchBox1',
      result: [{ wait: 1 }, { loop: ['cj3_bubbleSk', 'cj3_smokeSk'], wait: 1 }, { fadeOut: 'cj3_smokeSk' }],
    }),
    {
      box: 'cj3_spoonBox',
      on: 'potNode',
      first: '先搅成米糊',
      result: [{ loop: 'cj3_spoonSk', fadeOut: ['cj3_fen', 'potWater'], fadeIn: 'cj3_hu', for: 1.6 }],
    },
    stove({ n: 3, off: 'switchBox2', boils: 'cj3_bubbleSk', result: [{ unlock: 'inductionCookerPot' }] }),
    { box: 'inductionCookerPot', on: 'cj3_bowlBox', result: [{ hide: 'cj3_hu', pour: { cj3_potSk: 'cj3_bowlWater' }, back: true }] },
  ],
};

const cutVegetables: PlanScene = {
  next: 'cj4_next',
  moves: [
    ...cuttingBoard(
      { on: 'cj4_boardNode', knife: 'cj4_knifeSk,animation3', tool: 'cj4_knifeBox1', press: 'cj4_knifeBox2' },
      { box: 'cj4_foodBox11..14', first: '先把菜放上砧板', lies: 'cj4_foodBox2@', touches: 3, sound: 'cut2_effect' },
    ),
    {
      box: ['cj4_foodBox21..22', 'cj4_foodBox24'],
      on: 'cj4_slots/*',
      step: 'own',
      after: [],
      times: 3,
      appears: false,
      quiet: true,
      land: true,
      each: [{ to: { 'cj4_foodBox#': { scale: 0.66 } } }],
    },
    {
      box: 'cj4_slideBox',
      do: 'up',
      step: 24,
      after: [],
      first: '先打开榨汁机',
      picture: 'highSpeedBlender',
      result: [{ to: { blenderCover: { x: 110, y: 275 } } }],
    },
    {
      box: 'cj4_foodBox23',
      on: 'cj4_blenderNode',
      after: [24],
      appears: false,
      result: [
        { show: 'cj4_tomato1', to: { cj4_tomato1: 'cj4_tomato2' } },
        { hide: 'cj4_tomato1', show: 'cj4_tomato2', to: { blenderCover: { x: 248, y: 520 } } },
        { sound: 'zhazhi_effect', hide: ['cj4_tomato2', 'highSpeedBlender', 'blenderCover'], play: 'highSpeedBlenderSk' },
        { show: 'cj4_zhi' },
      ],
    },
  ],
};

const pour: Beat[] = [{ pour: { 'flavourSk#': 'flavour#' } }];
const season: PlanScene = {
  next: 'cj5_next',
  moves: [
    { box: 'cj5_flavourBox1', on: 'cj5_basinNode', each: pour, result: [{ from: { platform5_1: { x: 750 } } }] },
    {
      box: 'cj5_flavourBox2..6',
      on: 'cj5_basinNode',
      first: '先放齐调料',
      times: 5,
      alongside: true,
      each: pour,
      result: [{ by: { platform5_1: { x: -750 } }, from: { platform5_2: { x: 750 } }, for: 0.5 }],
    },
    { box: 'cj5_flavourBox7..11', on: 'cj5_basinNode', first: '先放齐调料', times: 5, alongside: true, each: pour },
    {
      box: 'cj5_slideBox',
      do: 'up',
      picture: 'cj5_basin',
      result: [{ loop: 'cj5_basinSk', fadeOut: 'flavourRoot', fadeIn: 'cj5_jiang', for: 1.6 }],
    },
  ],
};

/** The last leaf gets all that is left. */
const sauceLeaf = (n: number): Beat[] => [
  { loop: `cj6_sauceSk${n}`, fadeIn: `sauce${n}`, for: 2, ...(n === 3 && { show: 'cj6_rest', fadeOut: 'cj6_jiang' }) },
];

const spreadSauce: PlanScene = {
  next: 'cj6_next',
  moves: [
    {
      box: 'cj6_faucetBox',
      first: '先洗掉盐',
      picture: 'cj6_tap',
      result: [
        { lock: 'cj6_basinCabbageBox', loop: 'cj6_waterSk', fadeIn: 'cj6_water1', for: 1 },
        { fadeOut: 'cj6_yan', for: 2 },
        { unlock: 'cj6_basinCabbageBox' },
      ],
    },
    { box: 'cj6_basinCabbageBox', on: 'cj6_dishNode', first: '先放白菜', result: [{ show: 'cj6_cabbage1' }] },
    ...betweenLeaves('cj6', { box: 'cj6_sauceBox', keep: true }, sauceLeaf, [{ fadeIn: 'cj6_cabbage2', for: 1 }, { hide: 'cj6_cabbage1' }]),
  ],
};

const fillJar: PlanScene = {
  next: 'cj7_next',
  enter: [{ lock: 'cj7_jar1' }],
  moves: [
    { box: 'cj7_cabbageBox', on: 'cj7_jar1', first: '先把白菜放进坛子', result: [{ from: { cj7_jarCabbage: { y: 300 } }, for: 0.5 }] },
    { box: 'stoneBox1', on: 'cj7_pen', first: '先把石头放进水池', result: [{ show: 'cj7_stone' }] },
    {
      box: 'cj7_faucetBox1',
      first: '先洗石头',
      picture: 'cj7_tap1',
      result: [{ loop: 'cj7_waterSk1', fadeOut: 'cj7_stone', fadeIn: 'stoneBox2', for: 2 }],
    },
    {
      box: 'stoneBox2',
      on: 'cj7_jar1',
      first: '先用石头压住白菜',
      appears: false,
      result: [
        { from: { cj7_jarStone: { y: 200 } }, for: 0.5, wait: 0.5 },
        { from: { cj7_jarCover: { y: 150 } }, for: 0.5 },
        { sound: 'kaigai_effect', wait: 0.5, unlock: 'cj7_jar1' },
      ],
    },
    { box: 'cj7_jar1', on: 'cj7_jarPlace', first: '先把坛子放过来', land: true, picture: ['cj7_jar1', 'cj7_die'] },
    {
      box: 'cj7_faucetBox2',
      picture: 'cj7_tap2',
      result: [
        { loop: 'cj7_waterSk2', fadeIn: 'cj7_jarWater', for: 2, wait: 1 },
        { to: { cj7_jar1: 'cj7_jarHome' } },
        { copy: { cj7_jar1: 'cj8_jar' } },
      ],
    },
  ],
};

const wait: PlanScene = {
  moves: [],
  enter: [
    { into: { cj7_jar1: 'cj9_jar1' }, sound: 'zhoye_effect' },
    ...[1, 3, 7].flatMap((day): Beat[] => [
      { write: { cj8_days: `第${day}天` }, to: { cj8_ri: { x: -300 } }, for: 0 },
      { fadeOut: 'cj8_ye', show: 'cj8_ri', by: { cj8_ri: { x: 600 } }, for: 0.5 },
      { fadeIn: 'cj8_ye', fadeOut: 'cj8_ri', for: 0.4 },
    ]),
  ],
};

const serve: PlanScene = {
  next: 'cj9_next',
  moves: [
    {
      box: 'cj9_slideBox1',
      do: 'up',
      picture: 'cj9_jar1',
      result: [
        {
          fadeOut: 'cj7_jarWater',
          by: { cj7_jarCover: { y: 200, opacity: -255 }, cj7_jarStone: { y: 200, opacity: -255 } },
          for: 0.5,
        },
        { by: { cj7_jarCabbage: { y: 400 } }, for: 0.5 },
        { to: { cj7_jarCabbage: 'cj9_boardCabbage' } },
        { hide: 'cj7_jarCabbage', show: ['cj9_boardCabbage', 'cj9_cuttingSk'] },
      ],
    },
    {
      box: 'cj9_slideBox2',
      do: 'right',
      picture: 'cj9_cuttingSk',
      result: [
        ...[1, 2, 3].flatMap((): Beat[] => [
          { sound: 'cut1_effect', pose: 'cj9_cuttingSk' },
          { by: { cj9_cuttingSk: { x: 110 } }, for: 0.1 },
        ]),
        { hide: ['cj9_cuttingSk', 'cj9_boardCabbage'], show: 'cj9_cut', wait: 0.3 },
        { by: { cj9_view: { x: -750 } }, for: 0.5 },
        { loop: 'cj9_lightSk,animation2', fadeIn: 'cj9_dishCabbage2', for: 2 },
        { to: { cj9_pai: { scale: 1.25 } }, for: 0.5 },
        { hide: 'cj9_pai', by: { cj9_lian1: { x: -500 }, cj9_lian2: { x: 500 } }, for: 0.5 },
        { sound: 'f31957/liangjingjing_effect', pose: 'cj9_starSk', wait: 0.2 },
        { sound: 'f31956/kaixin_effect', loop: 'otterSk,animation2', wait: 1 },
      ],
    },
  ],
};

/** Pickled cabbage, from the field through salt, chilli sauce and seven days in a jar to the table. */
export class Level32607 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    tickRest: 1,
    pickSound: 'na_effect',
    effectDict: {
      cj1_sildeBox1: 'ye_effect',
      'cj1_sildeBox2..3': 'qu_effect',
      sickleBox: 'liandao_effect',
      cj1_cabbageBox: 'qu_effect',
      cj2_basketCabbageBox: 'ye_effect',
      cj2_knifeBox: 'liandao_effect',
      cj2_slideBox0: 'qie_effect',
      'cj2_slideBox1..2': 'ye_effect',
      cj2_slideBox3: 'qu_effect',
      cj2_saltBox: 'sayan_effect',
      cj2_boardCabbagebox: 'fang_effect',
      cj3_kettleBox: 'daoshui_effect',
      cj3_bowlBox: 'daofen_effect',
      'switchBox1..2': 'di_effect',
      cj3_spoonBox: 'jiaoban_effect',
      'cj4_foodBox11..14': 'fang_effect',
      cj4_foodBox23: 'qu_effect',
      cj4_slideBox: 'kaigai_effect',
      cj5_flavourBox1: 'ye_effect',
      'cj5_flavourBox2..3': 'daofen_effect',
      cj5_flavourBox4: 'nian_effect',
      cj5_flavourBox5: 'daoshui_effect',
      cj5_flavourBox6: 'nian_effect',
      'cj5_flavourBox7..8': 'daofen_effect',
      'cj5_flavourBox9..11': 'luo_effect',
      cj5_slideBox: 'jiaoban_effect',
      cj6_faucetBox: 'shuilongtou_effect',
      cj6_basinCabbageBox: 'luo_effect',
      'cj6_slideBox1..3': 'ye_effect',
      cj6_sauceBox: 'tujiang_effect',
      cj7_cabbageBox: 'luo_effect',
      'stoneBox1..2': 'fangshitou_effect',
      cj7_faucetBox1: 'small-water-flow-43845_effect',
      cj7_jar1: 'fang_effect',
      cj7_faucetBox2: 'shuilongtou_effect',
      cj9_slideBox1: 'kaigai_effect',
      cj9_slideBox2: 'qie_effect',
    },
    scenes: [harvest, salt, cookPaste, cutVegetables, season, spreadSauce, fillJar, wait, serve],
  };
}
registerComponent('Level-32607', Level32607);
