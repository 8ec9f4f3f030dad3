import { Label, type Node, registerComponent } from '../../engine/index.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const backToRest: Beat[] = [{ loop: 'clampSk' }, { to: { clamp: 'clampRest' }, for: 0.5 }];

const catchShrimps: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      // the first tap only stirs up the mud
      box: 'holeBox',
      step: 'own',
      times: 2,
      keep: true,
      each: [
        { to: { clamp: 'holeBox' } },
        { sound: 'dong_effect', pose: 'clampSk,animation2', meanwhile: [{ pose: 'sedimentSk' }, { play: 'sedimentSk,animation2' }] },
        { nth: 2, hide: ['holeBox', 'cj1_pao'], fadeIn: 'shrimpBox3', for: 0.5 },
        ...backToRest,
      ],
    },
    {
      box: 'shrimpBox1..3',
      step: 1,
      after: [],
      times: 3,
      appears: false,
      each: [
        { to: { clamp: 'shrimpBox#' } },
        { pose: 'clampSk,animation3' },
        { sound: 'jiaqi_effect', show: 'clampSk:shrimp', loop: 'clampSk,animation5', to: { clamp: 'overBasket' } },
        { hide: 'clampSk:shrimp', from: { 'basketShrimp#': { y: 200 } }, meanwhile: backToRest, for: 0.5 },
        { run: count },
      ],
    },
    {
      box: 'decoyBox',
      step: 0,
      keep: true,
      each: [{ to: { clamp: 'decoyBox' } }, { pose: 'clampSk,animation4' }, ...backToRest],
    },
  ],
};

/** How many lie in the basket. */
function count(level: PlanLevel): void {
  const caught = level.nodeOf('basketRoot').children.filter(shrimp => shrimp.active);
  level.nodeOf('shrimpCountLbl').need(Label).text = `${caught.length}/3`;
}

const cleanShrimps: PlanScene = {
  next: 'cj2_next',
  moves: [
    {
      box: 'centerCoverBox',
      step: 2,
      first: '先拔掉塞子',
      result: [
        {
          fadeOut: 'cj2_plug',
          to: { blueWater: { scale: 0, y: -95 }, cj2_xia1: 'cj2_xia4', cj2_xia2: 'cj2_xia5', cj2_xia3: 'cj2_xia6' },
          for: 0.5,
        },
        { hide: ['blueWater', 'cj2_inWater'], show: 'waterShrimpBox' },
      ],
    },
    { box: 'waterShrimpBox', on: 'cj2_board', step: 3, first: '先把虾放到砧板上', appears: false, result: [{ show: 'cj2_boardShrimps' }] },
    {
      box: 'toothPickBox1..3',
      on: 'boardShrimpBox1..3',
      step: 4,
      first: '先用牙签挑虾线',
      times: 3,
      each: [{ play: 'boardShrimpBox$/lineSk', hide: 'boardShrimpBox$/sp1', show: 'boardShrimpBox$/sp2' }],
    },
    {
      box: 'knifeBox',
      on: 'cj2_board',
      step: 5,
      first: '先切开虾背',
      result: [
        { lock: 'boardShrimpBox1..3' },
        ...[3, 2, 1].flatMap((n): Beat[] => [
          { sound: 'qiexia_effect', play: `boardShrimpBox${n}/knifeSk` },
          { hide: `boardShrimpBox${n}/sp2`, show: `boardShrimpBox${n}/sp3` },
        ]),
        { unlock: 'boardShrimpBox1..3' },
      ],
    },
    { box: 'boardShrimpBox1..3', on: 'cj2_dishBox', step: 6, first: '先把虾放进盘子', times: 3, each: [{ fill: 'cj2_slots' }] },
    { box: 'cj2_dishBox', on: 'cj2_basin', step: 7, first: '先把盘子放进水池', land: true },
    {
      box: 'faucetBox',
      step: 8,
      picture: 'cj2_tap',
      result: [
        { loop: ['cj2_waterSk', 'cj2_handSk'], for: 2 },
        { to: { cj2_dishBox: 'cj2_dishHome' }, for: 0.4 },
        { sound: 'f31957/liangjingjing_effect', play: 'cj2_sparkle', wait: 0.7 },
      ],
    },
  ],
};

const mixBatter: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'cj3_bowl1Box',
      on: 'cj3_bowlNode2',
      step: 9,
      first: '先倒一半进蓝碗',
      quiet: true,
      result: [
        { sound: 'daofen_effect', play: 'cj2_bowlSk2' },
        { hide: 'cj3_bowl1_powder1', show: ['cj3_bowl2_powder', 'cj3_bowl1_powder2'], home: 'cj3_bowl1Box' },
      ],
    },
    { box: 'cj3_bowl1Box', on: 'cj3_basin', step: 10, first: '先把碗放进水池', land: true },
    {
      box: 'faucetBox2',
      step: 11,
      first: '先打开水龙头',
      picture: 'cj3_tap',
      result: [
        { loop: 'cj3_waterSk', fadeIn: 'cj3_bowl1_water', for: 1.5 },
        { to: { cj3_bowl1Box: 'cj3_bowl1Home' }, for: 0.4 },
      ],
    },
    {
      box: 'stirrerBox',
      on: 'cj3_bowl1Box',
      step: 12,
      result: [{ loop: 'cj3_stirSk', fadeOut: ['cj3_bowl1_powder2', 'cj3_bowl1_water'], fadeIn: 'cj3_bowl1_batter', for: 2 }],
    },
  ],
};

const foods = ['leafBox', 'mushroomBox', 'eggplantBox', 'cj4_shrimpBox1', 'cj4_shrimpBox2', 'cj4_shrimpBox3'];

/** Raw, battered, floured, fried; a shrimp gets more batter in the oil. */
type Look = 'sp1' | 'sp2' | 'sp3' | 'sp4' | 'sp5';
const looks = (food: Node | undefined, look: Look): boolean => food?.child(look)?.active ?? false;

/** Ready to be taken out of the oil. */
const isDone = (food: Node | undefined): boolean => looks(food, food?.child('sp5') ? 'sp5' : 'sp4');

/** The food in the oil. */
const inOil = (level: PlanLevel): Node | undefined => level.nodeOf('potFoodRoot').children[0];
const hasCrumbs = (level: PlanLevel): boolean => level.nodeOf('residueRoot').active;

/** What a food looks like says where it goes next, so these moves are no steps; only the cleaning of the oil is one. */
const fry: PlanScene = {
  next: 'cj4_next',
  moves: [
    { box: 'oilBottleBox', on: 'cj4_pot', step: 13, first: '先倒油', result: [{ pour: { cj4_pourOilSk: 'cj4_oil' } }] },
    stove({
      n: 4,
      on: 'switchBox1',
      step: 14,
      result: [{ wait: 1 }, { show: 'oilSk1', loop: 'smokeSk2', for: 1.5 }, { show: 'potFoodRoot' }],
    }),
    {
      box: 'colanderBox',
      on: 'cj4_pot',
      step: 16,
      first: '先捞掉碎渣',
      times: 6,
      appears: false,
      when: level => hasCrumbs(level) && !inOil(level),
      each: [
        { pose: 'fishOutSk', fadeOut: 'residueRoot', for: 0.6 },
        { by: { fishOutSk: { x: -500 } }, for: 0.5 },
        { hide: 'fishOutSk', by: { fishOutSk: { x: 500 } }, for: 0 },
      ],
    },
    {
      box: 'foodClampBox',
      on: 'cj4_pot',
      step: 0,
      first: '先用夹子夹出来',
      guide: 10,
      alongside: true,
      when: level => isDone(inOil(level)),
      each: [{ run: liftOut }],
    },
    ...[1, 2, 3]
      .map(n => `cj4_shrimpBox${n}`)
      .map(
        (shrimp): PlanMove => ({
          box: 'cj4_wetPowderBox',
          held: 'cj4_wetPowderBox/sp',
          on: 'cj4_pot',
          step: 0,
          first: '再淋一勺面糊',
          guide: 10,
          when: level => inOil(level)?.name === shrimp && !isDone(inOil(level)),
          each: [{ play: 'cj4_pourSk', fadeOut: `${shrimp}/sp4`, fadeIn: `${shrimp}/sp5`, for: 2 }, { home: 'cj4_wetPowderBox' }],
        }),
      ),
    ...foods.map(
      (food): PlanMove => ({
        box: food,
        on: 'potFoodRoot',
        picture: [food, 'cj4_pot'],
        step: 0,
        first: '先炸食材',
        guide: 10,
        land: true,
        when: (level, { box }) => looks(box, 'sp3') && level.nodeOf('potFoodRoot').active && !inOil(level) && !hasCrumbs(level),
        each: [{ lock: food, hum: 'zha_effect', loop: 'smokeSk2', fadeOut: `${food}/sp3`, fadeIn: [`${food}/sp4`, 'residueRoot'], for: 3 }],
      }),
    ),
    ...foods.map(food => coat(food, 'bowlFoodRoot1', 'sp1', 'sp2', '食材先裹面糊')),
    ...foods.map(food => coat(food, 'bowlFoodRoot2', 'sp2', 'sp3', '食材先裹面粉')),
    ...[...foods, 'foodClampBox', 'colanderBox'].map(notYet),
    { ...notYet('cj4_wetPowderBox'), held: 'cj4_wetPowderBox/sp' },
    stove({ n: 4, off: 'switchBox2', boils: 'oilSk1', step: 17 }),
  ],
};

/** In a bowl a food takes on its next look, then it comes back. */
function coat(food: Name, bowl: Name, before: Look, after: Look, first: string): PlanMove {
  return {
    box: food,
    on: bowl,
    step: 0,
    first,
    guide: 10,
    land: true,
    when: (_, { box }) => looks(box, before),
    each: [
      { lock: food, fadeOut: `${food}/${before}`, fadeIn: `${food}/${after}`, for: 1 },
      { wait: 0.5 },
      { to: { [food]: `${food}Home` }, for: 0.3 },
      { into: { [food]: `${food}Home` }, unlock: food },
    ],
  };
}

/** Over the pot too early, it says what comes first. */
function notYet(box: Name): PlanMove {
  return {
    box,
    on: 'cj4_pot',
    step: 0,
    keep: true,
    guide: false,
    picture: false,
    quiet: true,
    alongside: true,
    each: [
      {
        run: level => {
          const first = comesFirst(level, box);
          // a cold pot, and a food without its coat, say what they lack; else what is missing hops
          const hops = first !== box && level.nodeOf('potFoodRoot').active;
          level.refuse(first, level.nodeOf(hops ? first : 'cj4_pot'));
        },
      },
    ],
  };
}

function comesFirst(level: PlanLevel, box: Name): Name {
  const food = level.nodeOf(box);
  if (looks(food, 'sp1') || looks(food, 'sp2')) return box;
  if (inOil(level)) return isDone(inOil(level)) ? 'foodClampBox' : 'cj4_wetPowderBox';
  // a cold pot and crumbs hold up the skimmer too
  if (!level.nodeOf('potFoodRoot').active || hasCrumbs(level)) return 'colanderBox';
  const raw = (['sp3', 'sp2', 'sp1'] as const).flatMap(look => foods.filter(each => looks(level.nodeOf(each), look)));
  return raw[0] ?? 'colanderBox';
}

/** The clamp brings the food out of the oil back to its place. */
async function liftOut(level: PlanLevel): Promise<void> {
  const food = inOil(level)!.name;
  await level.play([
    { sound: 'jiaqi_effect', show: 'foodClamp', into: { [food]: 'clampFoodRoot' }, wait: 0.1 },
    { to: { foodClamp: `${food}Home` }, for: 0.4 },
    { into: { [food]: `${food}Home` }, show: `${food}/smokeSk1`, hide: 'foodClamp', home: 'foodClampBox' },
    { to: { foodClamp: 'potFoodRoot' }, for: 0 },
  ]);
}

const serve: PlanScene = {
  next: 'cj5_next',
  moves: [
    {
      box: 'cj5_dishBox5..7',
      on: 'cj5_sauceArea',
      step: 18,
      after: [],
      times: 3,
      each: [{ pour: { 'flavourSk#': 'flavour#' } }],
      result: [{ fadeOut: 'flavour5..7', fadeIn: 'cj5_mixed', for: 1 }],
    },
    {
      box: 'cj5_dish8Box',
      on: 'cj5_dish8Area',
      picture: ['cj5_dish8Box', 'cj5_dish8Place'],
      step: 19,
      after: [],
      result: [{ hide: 'cj5_dish8Place', show: 'cj5_dish8' }],
    },
    {
      box: 'cj5_foodBox1..3',
      on: 'cj5_dishArea',
      step: 20,
      after: [],
      first: '先摆蔬菜',
      times: 3,
      each: [{ hide: 'bigDishFood#/sp1', show: 'bigDishFood#/sp2' }],
    },
    {
      box: 'cj5_foodBox4',
      on: 'cj5_dishArea',
      step: 21,
      after: [20],
      result: [{ hide: 'bigDishFood4/sp1', show: 'bigDishFood4/sp2' }],
    },
  ],
  leave: [{ sound: 'f31957/liangjingjing_effect', play: 'starSk2' }, { copy: { cj5_meal: 'cj6_meal' } }],
};

const eat: PlanScene = {
  hint: false,
  enter: [
    { sound: 'n1_effect', wait: 1 },
    { sound: 'end_effect', pose: 'otterSk,animation2', meanwhile: [{ wait: 0.3 }, { hide: 'cj6_wish' }] },
    { sound: 'f32296/end_effect', fadeIn: 'cj6_heart', loop: 'otterSk,animation3', wait: 1 },
  ],
};

/** Fried shrimps: catch three, clean and wash them, mix batter, fry them with three vegetables, serve with a dip. */
export class Level32587 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    tells: { lastStep: 'levelFinishingEvent' },
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      centerCoverBox: 'shuifa_effect',
      'toothPickBox1..3': 'yaqian_effect',
      faucetBox: 'longtou_effect',
      faucetBox2: 'liushuii_effect',
      stirrerBox: 'jiaoban_effect',
      oilBottleBox: 'daoyou_effect',
      'switchBox1..2': 'kai_effect',
      colanderBox: 'loushao_effect',
      cj5_dishBox5: 'jiang_effect',
      cj5_dishBox7: 'jiang_effect',
    },
    scenes: [catchShrimps, cleanShrimps, mixBatter, fry, serve, eat],
  };
}
registerComponent('Level-32587', Level32587);
