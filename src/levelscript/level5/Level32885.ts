import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { skimmer } from '../common/kit/skimmer.ts';
import { stove } from '../common/kit/stove.ts';

const digUpWine: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'cj1_shovelBox1',
      on: 'cj1_jarMouse',
      first: '先挖开土堆',
      step: 1,
      quiet: true,
      picture: ['cj1_shovelBox1', 'cj1_soil1'],
      result: [
        work('wakai_effect', 'cj1_digSk', 'cj1_soil1', 'cj1_soil2'),
        work('chanzi_effect', 'cj1_digSk', 'cj1_soil2', 'cj1_soil3'),
        work('wakai_effect', 'cj1_digSk', 'cj1_soil3'),
      ].flat(),
    },
    {
      box: 'cj1_hammerBox1',
      on: 'cj1_jarMouse',
      first: '先敲开封泥',
      step: 4,
      quiet: true,
      result: [
        work('chuizi_effect', 'cj1_hammerSk', 'cj1_jarCover1', 'cj1_jarCover2'),
        { wait: 0.5 },
        work('qiaokai_effect', 'cj1_hammerSk', 'cj1_jarCover2', 'cj1_jarCover3'),
        { wait: 0.5 },
        work('chuizi_effect', 'cj1_hammerSk', 'cj1_jarCover3', 'cj1_jarCover4'),
        { wait: 0.5 },
        { hide: 'cj1_jarCover4' },
      ].flat(),
    },
    {
      box: 'cj1_slideBox1',
      do: 'up',
      step: 6,
      picture: 'cj1_jarLeaf',
      result: [
        { by: { cj1_jarLeaf: { y: 80 } }, for: 0.5 },
        { fadeOut: 'cj1_jarLeaf', for: 0.5 },
      ],
    },
    {
      box: 'cj1_wineSpoonBox1',
      on: 'cj1_jarMouse',
      step: 7,
      result: [
        { show: 'cj1_wineSpoonBox2', by: { cj1_wineSpoonBox2: { y: 50 } }, for: 0.5 },
        { by: { cj1_wineSpoonBox2: { y: -20 } }, for: 0.5 },
      ],
    },
    {
      box: 'cj1_wineSpoonBox2',
      on: 'cj1_potNode',
      step: 8,
      appears: false,
      result: [
        { pour: { cj1_pourSk: 'cj1_potWine' } },
        { hide: 'cj1_pot', wait: 0.5 },
        { to: { cj1_otterSk: 'cj1_pickUp' }, for: 1 },
        { hide: ['cj1_otterSk', 'cj1_potWine'], loop: 'cj1_otterSk2', to: { cj1_otterSk2: 'cj1_exit' }, for: 2 },
      ],
    },
  ],
};

/** The otter works with a tool, and one picture takes the place of another. */
function work(sound: Name, tool: Name, before: Name, then: Name[] | Name = []): Beat[] {
  return [
    { sound, play: tool, react: 'cj1_otterSk,animation2' },
    { hide: before, show: then },
  ];
}

const cut: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'cj2_boardNode', knife: 'cj2_knifeSk,animation2', tool: 'cj2_knifeBox1', press: 'cj2_knifeBox2' },
      { box: 'cj2_foodBox11', first: '先把肉放上砧板', lies: 'cj2_foodBox21', touches: 3 },
    ),
    {
      box: 'cj2_foodBox21',
      on: 'cj2_dishNode',
      land: true,
      step: 12,
      after: [],
      first: '先把肉放进盘子',
      appears: false,
      result: [
        { to: { cj2_foodBox21: { scale: 0.62 } }, for: 0.3 },
        { hide: 'cj2_foodBox21', show: 'cj2_dishMeat' },
      ],
    },
  ],
};

const blanch: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'cj3_dishBox4',
      on: 'cj3_potNode',
      first: '先倒水',
      step: 13,
      result: [{ pour: { cj3_waterSk: 'cj3_potWater' } }, { show: 'cj3_emptyBowl' }],
    },
    { box: 'cj3_shallotBox', on: 'cj3_potNode', first: '先放齐食材', step: 14, after: [13], result: [{ fadeIn: 'cj3_potShallot' }] },
    { box: 'cj3_gingerBox', on: 'cj3_potNode', first: '先放齐食材', step: 15, after: [13], result: [{ fadeIn: 'cj3_potGinger' }] },
    {
      box: 'cj3_dishBox3',
      on: 'cj3_potNode',
      first: '先放齐食材',
      step: 16,
      after: [13],
      result: [{ pour: { cj3_cookingWineSk: 'cj3_potCookingWine' } }],
    },
    {
      box: 'cj3_meatBox',
      on: 'cj3_potNode',
      first: '先放齐食材',
      step: 17,
      after: [13],
      result: [{ fadeIn: ['cj3_potMeat', 'cj3_dish5'] }],
    },
    stove({
      n: 3,
      on: 'switchBox1_1',
      step: 18,
      after: [13, 14, 15, 16, 17],
      result: [
        { wait: 1 },
        {
          show: ['cj3_bubbleSk', 'cj3_smokeSk1'],
          fadeOut: ['cj3_potMeat', 'cj3_potCookingWine'],
          fadeIn: ['cj3_potMeat2', 'cj3_potFloat'],
          for: 2,
        },
      ],
    }),
    ...skimmer({
      box: 'cj3_colanderBox1',
      full: 'cj3_potColanderBox1',
      pot: 'cj3_potNode',
      dish: 'cj3_bowlNode',
      step: 19,
      first: '先用漏勺撇浮沫',
      out: [{ play: 'cj3_fishSk1', fadeOut: 'cj3_potFloat', for: 0.8 }],
      laid: [{ play: 'cj3_putSk1' }, { show: 'cj3_dishFloat' }],
    }),
    ...skimmer({
      box: 'cj3_colanderBox2',
      full: 'cj3_potColanderBox2',
      pot: 'cj3_potNode',
      dish: 'cj3_dishNode',
      step: 21,
      first: '先用漏勺捞肉',
      out: [{ hide: 'cj3_potMeat2', play: 'cj3_fishSk2' }],
      laid: [{ play: 'cj3_putSk2' }, { show: 'cj3_dishMeat' }],
    }),
    stove({ n: 3, off: 'switchBox1_2', boils: ['cj3_bubbleSk', 'cj3_smokeSk1'], step: 23, result: [{ shake: 'cj3_dishMeat', for: 1 }] }),
  ],
};

const braise: PlanScene = {
  next: 'cj4_next',
  enter: [{ lock: 'cj4_inductionCookerPotBox' }],
  moves: [
    stove({ n: 4, on: 'switchBox2_1', step: 24 }),
    { box: 'cj4_suggarBox', on: 'cj4_potNode', first: '先放冰糖', step: 25, after: [24], result: [{ fadeIn: 'cj4_potSugar' }] },
    {
      box: 'cj4_dishBox3',
      on: 'cj4_potNode',
      first: '先倒水',
      step: 26,
      after: [24],
      result: [{ pour: { cj4_waterSk: 'cj4_potWater1' } }, { wait: 1 }, { show: 'cj4_bubbleSk' }],
    },
    { box: 'cj4_dishBox2', on: 'cj4_potNode', first: '先倒油', step: 27, after: [26], result: [{ pour: { cj4_pourSk: 'cj3_potOil' } }] },
    {
      box: 'cj4_turnerBox1',
      on: 'cj4_potNode',
      first: '先用铲子炒糖',
      step: 28,
      after: [25, 26, 27],
      result: [{ loop: 'cj4_turnerSk' }],
    },
    {
      box: 'cj4_slideBox1',
      do: 'left',
      first: '先炒出糖色',
      step: 29,
      picture: 'cj4_turnerSk',
      // the sugar melts, turns into syrup, and browns
      result: [
        {
          hum: 'tang_effect',
          loop: 'cj4_turnerSk,animation2',
          meanwhile: [
            { wait: 1 },
            { fadeOut: ['cj4_potSugar', 'cj3_potOil', 'cj4_potWater1'], fadeIn: 'cj4_potSyrup', for: 1.5 },
            { fadeIn: 'cj4_potSugarWater', for: 2.5 },
          ],
          for: 5.5,
        },
        { hide: ['cj4_bubbleSk', 'cj4_potSyrup'], show: 'cj4_turnerBox2' },
      ],
    },
    {
      box: 'cj4_meatBox',
      on: 'cj4_potNode',
      first: '先放肉',
      step: 30,
      result: [{ fadeIn: 'cj4_potMeat1' }, { by: { cj4_tray1: { x: -750 }, cj4_tray2: { x: -750 } }, for: 0.5 }],
    },
    { box: 'cj4_aniseBox', on: 'cj4_potNode', first: '先放八角', step: 31, after: [30], result: [{ fadeIn: 'cj4_potAnise1' }] },
    {
      box: 'cj4_dishBox7',
      on: 'cj4_potNode',
      first: '先倒老抽',
      step: 32,
      after: [30],
      alongside: true,
      result: [{ pour: { cj4_pourSk1: 'cj4_potSauce0' } }],
    },
    {
      box: 'cj4_turnerBox2',
      on: 'cj4_potNode',
      first: '先翻炒上色',
      step: 3201,
      after: [31, 32],
      result: [
        { show: 'cj4_smokeSk2', loop: 'cj4_turnerSk,animation2', fadeOut: 'cj4_potMeat1', fadeIn: 'cj4_potMeat2', for: 2 },
        { loop: 'cj4_turnerSk,animation2', fadeOut: 'cj4_potSauce0', fadeIn: 'cj4_potMeat2_2', for: 2 },
        { hide: 'cj4_potMeat2', show: 'cj4_turnerBox3' },
      ],
    },
    {
      box: 'cj4_dishBox8',
      on: 'cj4_potNode',
      first: '先加水',
      step: 33,
      after: [3201],
      alongside: true,
      result: [{ pour: { cj4_waterSk2: 'cj4_potSauce1' } }],
    },
    {
      box: 'cj4_dishBox9',
      on: 'cj4_potNode',
      first: '先倒老酒',
      step: 34,
      after: [33],
      alongside: true,
      result: [{ pour: { cj4_pourSk2: 'cj4_potSauce2' } }],
    },
    {
      box: 'cj4_dishBox6',
      on: 'cj4_potNode',
      first: '先倒蚝油',
      step: 35,
      after: [3201],
      alongside: true,
      result: [{ pour: { cj4_pourSk3: 'cj4_potSauce3' } }],
    },
    {
      box: 'cj4_dishBox5',
      on: 'cj4_potNode',
      first: '先倒生抽',
      step: 36,
      after: [3201],
      alongside: true,
      result: [{ pour: { cj4_pourSk4: 'cj4_potSauce4' } }],
    },
    { after: [33, 34, 35, 36], result: [{ by: { cj4_tray2: { x: -750 } }, from: { cj4_bigDish: { x: 750 } }, for: 0.5 }] },
    {
      box: 'cj4_turnerBox3',
      on: 'cj4_potNode',
      first: '先炒匀',
      step: 37,
      after: [33, 34, 35, 36],
      result: [
        { loop: 'cj4_turnerSk,animation2', fadeOut: 'cj4_potSauce1..4', fadeIn: 'cj4_potBigWater', for: 2 },
        { show: 'cj4_bubbleSk', wait: 1 },
        {
          sound: ['shijian_effect', 'dun_effect'],
          loop: 'clockSk',
          fadeOut: ['cj4_potMeat2_2', 'cj4_potAnise1'],
          fadeIn: 'cj4_potMeat3',
          for: 2,
        },
        { tick: 'rightMarkSk4_0' },
        { show: ['cj4_slideBox2', 'cj4_slideBox3'] },
      ],
    },
    {
      box: 'cj4_slideBox2',
      do: 'up',
      first: '先颠锅收汁',
      step: 38,
      appears: false,
      picture: 'cj4_inductionCookerPotBox',
      miss: [{ run: level => void level.playClickSound() }, ...shakePot()],
      result: [
        {
          hide: ['cj4_slideBox3', 'cj4_bubbleSk'],
          meanwhile: [{ fadeOut: ['cj4_potBigWater', 'cj4_potSugarWater'], fadeIn: 'cj4_potSauceWater1', for: 2 }],
        },
        ...[1, 2, 3, 4].flatMap(toss),
        { unlock: 'cj4_inductionCookerPotBox' },
      ],
    },
    { box: 'cj4_slideBox3', do: 'touch', step: 0, keep: true, appears: false, each: shakePot() },
    stove({ n: 4, off: 'switchBox2_2', step: 39, after: [38] }),
    {
      box: 'cj4_inductionCookerPotBox',
      on: 'cj4_bigDish',
      step: 40,
      result: [
        { pour: { cj4_bigDishSk: 'cj4_bigDishMeat' } },
        { hide: ['cj4_potSauceWater1', 'cj4_meat', 'cj4_smokeSk2'], home: 'cj4_inductionCookerPotBox' },
      ],
    },
  ],
};

function shakePot(): Beat[] {
  return [-20, 20, 20, -20].map(y => ({ by: { cj4_inductionCookerPotBox: { y } }, for: 0.15 }));
}

/** The pork flies up and falls back into the wok. */
function toss(): Beat[] {
  return [
    { sound: 'dianguo2_effect', by: { cj4_inductionCookerPotBox: { y: 40, angle: 8 }, cj4_meat: { y: 120, angle: -20 } }, for: 0.3 },
    { by: { cj4_inductionCookerPotBox: { y: -40, angle: -8 }, cj4_meat: { y: -120, angle: 20 } }, for: 0.3 },
  ];
}

/** Braised pork: dig up old wine, cut and blanch the pork, braise it in caramel and wine. */
export class Level32885 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    tickRest: 1,
    tells: { lastStep: 'levelEndEvent', lastScene: 'levelEndEvent' },
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      cj1_slideBox1: 'Leaf_effect',
      cj1_wineSpoonBox1: 'daojiu1_effect',
      cj1_wineSpoonBox2: 'daojiu2_effect',
      'cj2_foodBox11..21': 'fangrou_effect',
      cj3_dishBox4: 'daoshui_effect',
      cj3_shallotBox: 'fang_effect',
      cj3_gingerBox: 'dropwater_effect',
      cj3_dishBox3: 'daojiang_effect',
      cj3_meatBox: 'fang_effect',
      'switchBox1_1..2': 'kaiguan_effect',
      cj3_colanderBox1: 'laoqi_effect',
      cj3_potColanderBox1: 'laomo_effect',
      cj3_colanderBox2: 'laorou_effect',
      cj3_potColanderBox2: 'daorou_effect',
      switchBox2_1: 'kaiguan_effect',
      cj4_suggarBox: 'jiatang_effect',
      cj4_dishBox3: 'daoshui_effect',
      cj4_dishBox2: 'daojiang_effect',
      cj4_meatBox: 'xiaguo_effect',
      cj4_aniseBox: 'Leaf_effect',
      'cj4_dishBox6..7': 'daojiang_effect',
      cj4_turnerBox2: 'chao_effect',
      cj4_dishBox8: 'daoshui_effect',
      cj4_dishBox9: 'daojiang_effect',
      cj4_dishBox5: 'daodaoshuili_effect',
      cj4_turnerBox3: 'fanchao_effect',
      cj4_slideBox2: 'dianguo1_effect',
      switchBox2_2: 'di_effect',
      cj4_inductionCookerPotBox: 'chucai_effect',
    },
    scenes: [
      digUpWine,
      cut,
      blanch,
      braise,
      {
        enter: [
          { pose: 'starSk', sound: 'f31957/xing_effect', wait: 0.2 },
          { sound: 'f32296/kaixin_effect', loop: ['otterSk,animation2', 'starSk,animation2'], wait: 1 },
        ],
      },
    ],
  };
}
registerComponent('Level-32885', Level32885);
