import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const makeDough: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'spoonBox',
      on: 'cj1_bowlTarget',
      step: 1,
      first: '先舀三勺面粉',
      times: 3,
      away: 'spoon',
      picture: 'spoonBox/sp',
      held: 'spoonBox/sp',
      each: [
        { hide: 'spoon' },
        { nth: 1, pour: { spoonSk: 'powder' } },
        { nth: 2, play: 'spoonSk', by: { powder: { scale: 0.25 } }, for: 0.6 },
        { nth: 3, play: 'spoonSk', by: { powder: { scale: 0.25 } }, for: 0.6 },
        { show: 'spoon' },
      ],
    },
    {
      box: 'milkBox',
      on: 'cj1_bowlTarget',
      step: 2,
      first: '先倒牛奶',
      result: [{ pour: { cj1_milkPourSk: 'cj1_milkInBowl' } }],
    },
    { box: 'saltBox', on: 'cj1_bowlTarget', step: 3, first: '先加盐', result: [{ pour: { saltSk: 'cj1_saltInBowl' } }] },
    { box: 'sugarBox', on: 'cj1_bowlTarget', step: 4, after: [2], first: '先加糖', result: [{ pour: { cj1_sugarPourSk: 'sugar' } }] },
    {
      box: 'cj1_bowlBox',
      do: 'left',
      after: [3, 4],
      times: 2,
      picture: 'cj1_wan',
      each: [
        { nth: 1, loop: 'cj1_mixSk', fadeIn: 'cj1_mian', fadeOut: ['cj1_saltInBowl', 'sugar', 'cj1_milkInBowl'], for: 2 },
        { nth: 2, loop: 'cj1_handSk1', fadeOut: ['cj1_mian', 'powder'], fadeIn: 'pasteBox', for: 2 },
      ],
    },
    { box: 'pasteBox', on: 'cj1_boardTarget', appears: false, result: [{ show: 'cj1_doughOnBoard' }] },
    {
      box: 'cj1_longClickBox1',
      do: 'hold',
      guide: true,
      picture: 'cj1_doughOnBoard',
      pick: [{ shake: 'cj1_doughOnBoard', for: 0.5 }],
      result: [{ loop: 'cj1_handSk2', fadeOut: 'cj1_doughOnBoard', fadeIn: 'cj1_doughSheet', for: 2 }],
    },
    {
      box: 'cj1_boardSlideBox',
      do: 'right',
      picture: 'cj1_doughSheet',
      result: [{ by: { cj1_doughSheet: { angle: -90 } }, for: 0.5 }],
    },
    {
      box: 'cj1_longClickBox2',
      do: 'hold',
      guide: true,
      picture: 'cj1_doughSheet',
      pick: [{ shake: 'cj1_doughSheet', for: 0.5 }],
      result: [
        { hide: 'cj1_doughSheet', show: 'cj1_kuai2', from: { cj1_kuai1: { x: 175 }, cj1_kuai3: { x: -175 } }, for: 0.4 },
        { play: ['cj1_ranSk1', 'cj1_ranSk2'], fadeIn: 'cj1_se1..2' },
        { loop: 'cj1_handSk2', by: { cj1_handSk2: { x: 120 } }, fadeIn: 'cj1_cakeDough', for: 2 },
        { fadeOut: ['cj1_kuai1..3', 'cj1_se1..2'] },
        { sound: 'f31935/xing_effect', play: 'cj1_sparkleSk', react: 'cj1_shuita,animation2', wait: 0.6 },
      ],
    },
  ],
};

const cutDough: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'cj2_boardTarget', knife: 'knifeSk', tool: 'knifeBox1', press: 'knifeBox2' },
      {
        box: 'foodBox11',
        lies: 'foodBox21',
        do: 'up',
        press: 'cj2_boardSlideBox',
        cuts: 1,
        knife: 'cj2_slideSk',
        sound: 'slide_effect',
      },
      { box: 'foodBox12', lies: 'foodBox22', cuts: 5, sound: 'cut_effect' },
      { box: 'foodBox13', lies: 'foodBox23', cuts: 5, sound: 'cut_effect' },
    ),
    ...[1, 2, 3].map(
      (n): PlanMove => ({
        box: `foodBox2${n}`,
        on: `cj2_slot${n}`,
        first: '先把切好的装盘',
        land: true,
        after: [],
        appears: false,
        result: [{ hide: `cj2_ying${n}`, to: { [`foodBox2${n}`]: { scale: 0.82 } }, for: 0.25 }],
      }),
    ),
    {
      box: 'leafClickBox1',
      do: 'touch',
      step: 15,
      after: [],
      picture: 'leaf1',
      result: [{ by: { leaf1: { x: -250, y: -120, angle: 40 } }, fadeOut: 'leaf1', for: 0.4 }],
    },
    {
      box: 'leafClickBox2',
      do: 'touch',
      after: [15],
      picture: 'leaf2',
      result: [
        { by: { leaf2: { x: 250, y: -120, angle: -40 } }, fadeOut: 'leaf2', for: 0.4 },
        { sound: 'pangxie_effect', loop: 'cj2_leafCover,animation2', by: { cj2_leafCover: { x: 655 } }, for: 1 },
        { hide: 'cj2_leafCover', play: 'cj2_leafUncovered' },
      ],
    },
  ],
};

const bake: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'cj3_board' }],
  moves: [
    { box: 'cj3_dishBox', on: 'cj3_foodTarget', step: 17, first: '先淋蜂蜜', result: [{ pour: { sauceSk: 'sauce' } }] },
    {
      box: 'bagMouthBox',
      do: 'right',
      after: [],
      first: '先打开奶酪袋',
      picture: 'cheeseBag',
      result: [
        { by: { cheeseBag: { angle: -30 } }, for: 0.3 },
        { show: 'cheeseBox', by: { cheeseBox: { y: 60 } }, for: 0.4 },
      ],
    },
    {
      box: ['foodBox31..33', 'cheeseBox'],
      on: 'cj3_foodTarget',
      step: 18,
      after: [17],
      first: '先放齐面团和奶酪',
      times: 4,
      appears: false,
      each: [{ show: 'cj3_placedRoot/@' }, { nth: 4, fadeOut: ['cheeseBag', 'cj3_die31..33'] }],
    },
    {
      box: 'ovenDoorBox1',
      do: 'down',
      first: '先打开烤箱',
      result: [{ hide: 'ovenDoorClosed', show: 'ovenDoorOpen', unlock: 'cj3_board' }],
    },
    {
      box: 'cj3_board',
      on: 'ovenInside',
      land: true,
      result: [
        { to: { cj3_board: { scale: 0.4 } }, for: 0.3 },
        { hide: 'cj3_board', show: 'ovenDish' },
      ],
    },
    {
      box: 'ovenDoorBox2',
      do: 'up',
      result: [{ hide: 'ovenDoorOpen', show: 'ovenDoorClosed' }],
    },
    {
      box: 'ovenSwitchBox',
      result: [
        { hide: 'ovenSwitchOff', show: ['ovenSwitchLit', 'ovenBar', 'ovenInnerLight'] },
        { to: { ovenProgressBar: { fill: 1 } }, fadeOut: 'ovenRawDish', fadeIn: 'ovenDish3', for: 2 },
        {
          hide: ['ovenSwitchLit', 'ovenBar', 'ovenInnerLight'],
          show: 'ovenSwitchOff',
          sound: 'f31935/kaoxiangwancheng_effect',
          wait: 1,
        },
        { sound: 'f31935/dagou_effect', play: 'ovenDoneSk' },
      ],
    },
    {
      box: 'ovenDoorBox3',
      do: 'down',
      result: [
        { hide: 'ovenDoorClosed', show: 'ovenDoorOpen', wait: 1 },
        {
          hide: ['ovenYe', 'ovenDish3'],
          from: { foodBox34: { x: -160, y: 350, scale: -0.6 }, cj3_leafTarget: { y: -500 } },
          for: 0.5,
        },
      ],
    },
    { box: 'foodBox34', on: 'cj3_leafTarget', appears: false, result: [{ show: 'cj3_leaf', wait: 0.5 }] },
  ],
};

const eat: PlanScene = {
  hint: false,
  enter: [
    { sound: 'shuita_effect', pose: 'endOtterSk' },
    { sound: 'f31956/shuitakaixin_effect', loop: ['endOtterSk,animation3', 'loveSk'], fadeIn: 'endFestiveSk', wait: 1.5 },
  ],
};

/** Leaf cakes: knead a dough, cut three colours of it, bake them with cheese on a leaf. */
export class Level32288 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    tells: { lastStep: 'finishEvent', lastScene: 'finishEvent' },
    touchSound: 'naqi_effect',
    effectDict: {
      spoonBox: 'put_effect',
      milkBox: 'milk_effect',
      saltBox: 'sprinkle_effect',
      sugarBox: 'sprinkle_effect',
      cj1_bowlBox: 'stir_effect',
      pasteBox: 'put_effect',
      cj1_longClickBox1: 'nian_effect',
      cj1_boardSlideBox: 'put_effect',
      cj1_longClickBox2: 'stir_effect',
      knifeBox1: 'put_effect',
      'foodBox11..13': 'put_effect',
      foodBox12: 'fang_effect',
      'foodBox21..23': 'put_effect',
      'leafClickBox1..2': 'put_effect',
      cj3_dishBox: 'stir_effect',
      'foodBox31..34': 'put_effect',
      foodBox32: 'fang_effect',
      cheeseBox: 'put_effect',
      bagMouthBox: 'bagMouth_effect',
      ovenDoorBox1: 'ovenDoor_effect',
      cj3_board: 'put_effect',
      ovenSwitchBox: 'ovenSwitch_effect',
      'ovenDoorBox2..3': 'f31935/kaikaoxiang_effect',
    },
    scenes: [makeDough, cutDough, bake, eat],
  };
}
registerComponent('Level-32288', Level32288);
