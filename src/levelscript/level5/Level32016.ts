import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { sink } from '../common/kit/sink.ts';
import { stove } from '../common/kit/stove.ts';

const [plug, tap, wash, drain] = sink({ name: 'cj1_', box: 'boardChikenBox1', washed: 'waterChikenBox1', for: 1.5, muddy: true });
const [cutMeat, pressOnMeat] = cuttingBoard(
  { on: 'boardArea1', knife: 'knifeSk2,animation3', press: 'knifeBox1_3' },
  { box: 'knifeBox1_2', lies: 'boardChikenBoneless', flies: 'boardChikenBox5' },
);

const marinate: PlanScene = {
  next: 'cj1_next',
  moves: [
    plug,
    tap,
    wash,
    { box: 'waterChikenBox1', on: 'boardArea1', step: 4, first: '先把鸡放回砧板', appears: false, result: [{ show: 'boardChikenWashed' }] },
    // pulled off, to whatever side
    { ...drain, on: 'cj1_beside1..5', within: 'middle', carry: 'cj1_plugged', guide: 2, picture: ['cj1_centerCoverBox', 'cj1_pulled'] },
    {
      box: 'knifeBox1_1',
      on: 'boardArea1',
      first: '先用大刀剁开',
      step: 6,
      after: [4],
      pick: [],
      result: [
        { loop: 'knifeSk1', for: 1.2 },
        { hide: 'boardChikenWashed', show: ['boardChiken3', 'boneBox'] },
      ],
    },
    { box: 'boneBox', on: 'trashBinTarget', first: '先扔骨头', appears: false, result: [{ react: 'cj1_tong,animation2' }] },
    // the meat lies there already: it is the knife that is laid on the board
    {
      ...cutMeat,
      first: '先拿小刀',
      when: undefined,
      after: undefined,
      each: [{ hide: 'boardChiken3', show: 'knifeSk2' }, ...cutMeat.each!],
    },
    pressOnMeat,
    {
      box: 'boardChikenBox5',
      on: 'bowlArea1',
      first: '先放鸡块',
      step: 10,
      appears: false,
      result: [{ hide: 'knifeSk2', show: 'cj1_bowlChiken1' }],
    },
    season(11, 'turmericPowderBox', 'cj1_daofen', 'bowlTurmericPowder'),
    season(1100, 'saltBox', 'saltSk', 'bowlSalt'),
    season(12, 'yogurtBox', 'yogurtSk', 'bowlYogurt'),
    season(13, 'whitePepperBox', 'whitePepperSk', 'bowlWhitePepper'),
    {
      box: 'cj1_bowlBox',
      after: [11, 1100, 12, 13],
      quiet: true,
      rub: {
        loop: 'cj1_shaozi',
        hum: 'creamWiping_effect',
        to: { cj1_bowlChiken1: { opacity: 0 }, cj1_liao: { opacity: 0 }, cj1_bowlChiken2: { opacity: 255 } },
      },
    },
  ],
};

function season(step: number, box: Name, pouring: Name, inBowl: Name): PlanMove {
  return { box, on: 'bowlArea1', step, after: [10], first: '先放齐调料', result: [{ pour: { [pouring]: inBowl } }] };
}

const [plugAgain, tapAgain, washAll] = sink({ name: 'cj2_', box: 'vagetableBox11..17', washed: 'vagetableBox2@' });

const cutVegetables: PlanScene = {
  next: 'cj2_next',
  moves: [
    plugAgain,
    tapAgain,
    {
      ...washAll,
      alongside: true,
      result: [{ by: { rawVegetableTray: { x: 400 } }, for: 0.5 }, { hide: 'rawVegetableTray' }, ...washAll.result!],
    },
    ...cuttingBoard(
      { on: 'boardArea2', knife: 'knifeSk3,animation3', tool: 'knifeBox2_1', press: 'knifeBox2_2' },
      { box: 'vagetableBox21..27', appears: false, lies: 'vagetableBox3@', cuts: 3 },
    ),
    {
      box: 'vagetableBox31..37',
      on: 'plateSlotRoot/*',
      first: '先装盘',
      after: [],
      times: 7,
      appears: false,
      land: true,
      each: [{ to: { 'vagetableBox3@': { scale: 2 / 3 } } }],
    },
  ],
};

const cook: PlanScene = {
  next: 'cj3_next',
  moves: [
    stove({ n: 3, on: 'switchBox1', lit: 'stoveFire' }),
    { box: 'oilBox', on: 'potArea', first: '先倒油', result: [{ pour: { oilSk: 'potOil' } }, { show: 'cj3_paopao' }] },
    add('potatoBox1', 'potPotato1_1', '先放土豆'),
    stir(1, ['potPotato1_1'], 'potPotatoBox1'),
    { ...add('potPotatoBox1', 'potatoBox2', '先把土豆拖出来'), on: 'potatoDishArea', step: 26 },
    { ...add('garlicBox', 'potGarlic', '先放大蒜'), step: 27, after: [26] },
    { ...add('onionBox', 'potOnion', '先放洋葱'), step: 28, after: [26] },
    { ...add('gingerBox', 'potGinger', '先放姜'), step: 29, after: [26] },
    { ...stir(2, ['potOil', 'potGarlic', 'potOnion', 'potGinger'], 'potFood1'), after: [27, 28, 29] },
    add('curryBox', 'potCurry', '先放咖喱块'),
    { ...stir(3, ['potFood1', 'potCurry'], 'potFood2'), step: 32 },
    { ...add('tomatoBox', 'potTomato', '先放番茄'), step: 33, after: [32] },
    { ...add('pepperBox', 'potPepper', '先放青椒'), step: 34, after: [32] },
    { ...stir(4, ['potFood2', 'potTomato', 'potPepper'], 'potFood3'), after: [33, 34] },
    add('chickenBox', 'potChiken', '先放鸡肉'),
    stir(5, ['potFood3', 'potChiken'], 'potFood4'),
    { box: 'cupBox', on: 'potArea', first: '先倒水', result: [{ pour: { cupSk: 'potFood5' } }, { hide: 'potFood4', show: 'cj3_yan' }] },
    add('potatoBox2', 'potPotato2', '先把土豆放回锅里'),
    stir(6, ['potFood5', 'potPotato2'], 'potFood6'),
    { box: 'corianderBox', on: 'potArea', first: '先撒香菜', result: [{ pour: { corianderSk: 'potCoriander' } }] },
    stove({ n: 3, off: 'switchBox2', lit: 'stoveFire', boils: ['cj3_paopao', 'cj3_yan'], result: [{ wait: 0.5 }] }),
  ],
};

function add(box: Name, inPot: Name, first: string): PlanMove {
  return { box, on: 'potArea', step: 'own', first, result: [{ show: inPot }] };
}

/** What lay apart in the pot becomes one. Then the spatula lies there for the next time. */
function stir(n: number, apart: Name[], becomes: Name): PlanMove {
  return {
    box: `turnerBox${n}`,
    on: 'potArea',
    first: '先翻炒',
    result: [{ loop: 'turnerSk', shake: 'potNode', fadeOut: apart, fadeIn: becomes, for: 2 }, { home: `turnerBox${(n % 6) + 1}` }],
  };
}

const serve: PlanScene = {
  enter: [
    {
      from: { servingLeftItem: { x: -500 }, chopsticks: { x: -500 }, servingRightItem: { x: 500 }, spoon: { x: 500 } },
      for: 0.5,
    },
    { sound: 'f31935/xing_effect', pose: 'starSk2' },
    { sound: 'f31956/kaixin_effect', loop: ['cj4_shuita,animation2', 'cj4_houzi,animation2'], wait: 0.2 },
  ],
};

/** Chicken curry: marinate the chicken, prepare seven vegetables, cook all of it, and serve it with rice. */
export class Level32016 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tells: { lastStep: 'game_success1' },
    touchSound: 'naqi_effect',
    effectDict: {
      'cj1..2_coverBox': 'saizi_effect',
      boardChikenBox1: 'luoshui_effect',
      waterChikenBox1: 'fangrou_effect',
      boardChikenBox5: 'fangrou_effect',
      knifeBox1_1: 'duorou_effect',
      vagetableBox11: 'luoshui_effect',
      vagetableBox12: 'dropwater_effect',
      'vagetableBox13..17': 'luoshui_effect',
      vagetableBox21: 'SockDrop2_effect',
      vagetableBox22: 'fangcai_effect',
      vagetableBox23: 'SockDrop2_effect',
      'vagetableBox24..27': 'fangcai_effect',
      'vagetableBox31..37': 'fangcai_effect',
      'vagetableBox32..33': 'Leaf_effect',
      vagetableBox36: 'Leaf_effect',
      'switchBox1..2': 'di_effect',
      oilBox: 'daoyou_effect',
      'potatoBox1..2': 'xiaguo_effect',
      tomatoBox: 'xiaguo_effect',
      pepperBox: 'Pourin2_effect',
      'turnerBox1..6': 'chao_effect',
      turnerBox1: 'guoc_effect',
      turnerBox5: 'guoc_effect',
      curryBox: 'gali_effect',
      chickenBox: 'jirou_effect',
      corianderBox: 'xiangcai_effect',
    },
    scenes: [marinate, cutVegetables, cook, serve],
  };
}
registerComponent('Level-32016', Level32016);
