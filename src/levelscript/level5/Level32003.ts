import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Names, Plan, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { Seasoning } from './Level32003.Seasoning.ts';

const cut: PlanScene = {
  next: 'cj1_next',
  moves: cuttingBoard(
    { on: 'boradNode', knife: 'knifeSk', tool: 'knifeBox', press: 'knifeBox2' },
    { box: 'foodBox11..14', lies: 'boardFood@', touches: 3, sound: 'cut_effect', flies: 'cj1_pos@/qie' },
  ),
};

const season: PlanScene = { enter: [{ run: level => new Seasoning(level).play() }], tick: false };

const cook: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'switchBox1', step: 7, after: [], first: '先开火', result: [{ show: ['stoveFire', 'cj3_kai'] }] },
    {
      box: 'cupBox1',
      on: 'potNode',
      step: 8,
      after: [],
      first: '先往锅里加水',
      result: [{ play: 'waterSk1', from: { potWater: { scale: -1 } }, for: 0.5 }, { show: 'cupBox2' }],
    },
    { after: [7, 8], result: [{ loop: 'waitEffect', for: 1.5 }, { show: 'waterBubbleSk' }] },
    {
      box: 'rawNoodleBox',
      on: 'potNode',
      first: '先下面条',
      result: [{ play: 'noodleSk' }, { sound: 'feiteng_effect', play: 'noodleSk2' }, { show: 'potNoodleBox' }],
    },
    {
      box: 'cupBox2',
      on: 'waterBowl',
      first: '先往碗里倒凉水',
      result: [{ hide: 'cupBox2/yt', play: 'waterSk2', from: { bowlWater: { scale: -1 } }, for: 0.5, back: true }],
    },
    {
      box: 'potNoodleBox',
      on: 'waterBowl',
      first: '先把面条拖出来',
      appears: false,
      result: [
        { show: 'bowlNoodleBox' },
        { tick: 'rightMarkSk3_1' },
        { by: { potBody: { x: -500 } } },
        { hide: ['potWater', 'waterBubbleSk'], by: { potBody: { x: 500 } } },
      ],
    },
    oil(1, 'f31969/oil_effect', [{ from: { brushBox2: { x: -355, y: 510 } } }]),
    { box: 'cj3_foodBox1_1', on: 'potNode', first: '先放牛肉', result: [{ hide: ['oil', 'oilSk1'], show: 'potFood1' }] },
    ...fry(1, 'potFood1', 'potFoodBox1'),
    {
      box: 'potFoodBox1',
      on: 'meatDish',
      first: '先把牛肉拖出来',
      appears: false,
      result: [{ show: 'cj3_foodBox1_2' }, { tick: 'rightMarkSk3_2' }],
    },
    oil(2, 'f31969/youmaopao_effect', [{ show: 'smokeSk' }]),
    { box: 'cj3_foodBox2_1', on: 'potNode', step: 17, first: '先放蔬菜', result: [{ hide: ['oil', 'oilSk1'], show: 'potFood2' }] },
    {
      box: 'cj3_flavourBox1',
      on: 'potNode',
      step: 18,
      after: [17],
      first: '先加黑椒酱',
      result: [{ hide: 'cj3_flavourBox1/yt', pour: { cj3_bowlSk1: 'potFlavour1' }, back: true }],
    },
    {
      box: 'cj3_flavourBox2',
      on: 'potNode',
      step: 19,
      after: [17],
      first: '先加盐',
      result: [{ hide: 'cj3_flavourBox2/yt', pour: { cj3_bowlSk2: 'potFlavour2' }, back: true }],
    },
    ...fry(2, ['potFood2', 'potFlavour1..2'], 'potFoodBox2', [18, 19]),
    {
      box: 'cj3_foodBox1_2',
      on: 'potNode',
      step: 21,
      after: [20],
      first: '先放回牛肉',
      result: [{ home: 'potFoodBox1', lock: 'potFoodBox1', to: { potFoodBox1: { x: 60 } }, for: 0 }],
    },
    {
      box: 'bowlNoodleBox',
      on: 'potNode',
      step: 22,
      after: [20],
      first: '先放回面条',
      result: [{ home: 'potNoodleBox', lock: 'potNoodleBox' }],
    },
    {
      after: [21, 22],
      result: [
        {
          hide: ['potNoodleBox', 'potFoodBox1..2'],
          show: 'potFood3',
          fadeOut: 'cupBox2',
          meanwhile: [{ from: { cj3_dish4: { x: -500 } } }],
        },
      ],
    },
    ...fry(3, 'potFood3', 'potPastaBox'),
    { box: 'potPastaBox', on: 'cj3_dish4', first: '先把炒面拖出来', appears: false, result: [{ show: 'dishPasta' }] },
    { box: 'switchBox2', result: [{ hide: ['stoveFire', 'cj3_kai', 'smokeSk'] }] },
  ],
  tick: 'rightMarkSk3_3',
};

/** Oil is brushed into the pot, and gets hot. */
function oil(nth: number, sound: Sound, then: Beat[]): PlanMove {
  return {
    box: `brushBox${nth}`,
    on: 'potNode',
    first: '先刷油',
    result: [
      { sound: 'f31969/brush_effect', play: 'brushSk', fadeIn: 'oil', for: 0.9 },
      { sound, show: 'oilSk1', meanwhile: then, wait: 1 },
    ],
  };
}

/** The turner starts a frying, and four touches of the pot finish it. */
function fry(nth: number, raw: Names, done: Name, after?: number[]): PlanMove[] {
  const [food, grow] = [`frySk${nth}`, { progressBar: { width: 53 } }];
  return [
    {
      box: 'turnerBox',
      on: 'potNode',
      step: 'own',
      after,
      first: '先拿铲子',
      result: [
        { sound: 'fry_effect', hide: raw, pose: food },
        { show: [`fryBox${nth}`, 'progressRoot'], by: grow, for: 0.2 },
      ],
    },
    {
      box: `fryBox${nth}`,
      do: 'touch',
      step: [14, 20, 23][nth - 1],
      times: 4,
      first: '先翻炒',
      appears: false,
      each: [{ pose: food, by: grow, meanwhile: [{ play: 'tossSk' }] }],
      result: [
        { hide: [food, 'progressRoot'], show: done, home: 'turnerBox', from: { turnerBox: { x: -355, y: 200 } } },
        { to: { progressBar: { width: 0 } }, for: 0 },
      ],
    },
  ];
}

const eat: PlanScene = {
  enter: [{ pose: 'finishSk' }, { sound: 'chi_effect', loop: 'endSk,animation2', wait: 2.5 }],
  hint: false,
  leave: [{ run: level => level.playRightOnce() }],
  tick: false,
};

/** Noodles with beef and black pepper: cut, season by the spoon, boil and fry, and eat at night. */
export class Level32003 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    endRest: 0,
    pickSound: 'pick_effect',
    effectDict: {
      switchBox1: 'switch_on_effect',
      switchBox2: 'switch_off_effect',
      potNoodleBox: 'luoshui_effect',
      cj3_foodBox1_1: 'luoshui_effect',
      cj3_foodBox1_2: 'meat_in_effect',
      cj3_foodBox2_1: 'pour_in_effect',
      'cj3_flavourBox1..2': 'pour_in_effect',
      'cupBox1..2': 'cup_pour_effect',
      'fryBox1..3': 'fry_effect',
    },
    scenes: [cut, season, cook, eat],
  };
}
registerComponent('Level-32003', Level32003);
