import { registerComponent } from '../../engine/index.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const tearCalendar: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'calendarBox1..5',
      do: 'down',
      times: 5,
      each: [{ show: 'calendarBox#', by: { 'calendarBox#': { y: -560, angle: 40, opacity: -255 } }, for: 0.5 }, { hide: 'calendarBox#' }],
      result: [
        { pose: 'calendarSk,animation2' },
        { sound: 'f31956/kaixin_effect', loop: 'calendarSk,animation3', fadeIn: 'cj1_xiang', wait: 2 },
      ],
    },
  ],
};

/** The bowl goes into the pot and then into the fridge. */
const meltChocolate: PlanScene = {
  next: 'cj2_next',
  moves: [
    stove({ n: 2, on: 'switchBox1', step: 6 }),
    { box: 'cj2_cupBox', on: 'potNode', first: '先倒水', step: 7, result: [{ pour: { potWaterSk1: 'potWaterSk2' } }] },
    { after: [6, 7], result: [{ loop: 'cj2_paopao' }] },
    {
      box: 'cj2_milkBox',
      on: 'cj2_bowlNode',
      first: '先往碗里倒牛奶',
      step: 8,
      after: [],
      result: [{ pour: { cj2_daonai: 'cj2_bowlMilk' } }],
    },
    {
      box: 'cj2_chocolateBox',
      on: 'cj2_bowlNode',
      first: '先往碗里放巧克力',
      step: 9,
      after: [],
      result: [{ from: { cj2_bowlChocolate1: { y: 130 } } }],
    },
    {
      box: 'cj2_bowlBox',
      on: 'potNode',
      first: '先把碗放进锅里',
      step: 10,
      after: [6, 7, 8, 9],
      land: true,
      result: [
        // it stays in the pot until all is melted
        { lock: 'cj2_bowlBox', to: { cj2_bowlBox: { scale: 0.9 } } },
        { fadeOut: ['cj2_bowlMilk', 'cj2_bowlChocolate1'], fadeIn: 'cj2_bowlChocolateWater', for: 2 },
        { unlock: 'cj2_bowlBox' },
      ],
    },
    stove({ n: 2, off: 'switchBox2', step: 11, result: [{ loop: 'cj2_zhong', for: 3 }, { fadeOut: 'cj2_paopao' }] }),
    {
      box: 'plasticWrapBox',
      on: 'potNode',
      first: '先盖保鲜膜',
      step: 12,
      result: [{ play: 'cj2_bowlPlasticWrapSk' }, { show: 'cj2_bowlPlasticWrap' }],
    },
    {
      box: 'refrigeratorDoorBox1',
      do: 'right',
      first: '先打开冰箱',
      step: 13,
      after: [],
      picture: 'refrigeratorClosed',
      result: [{ hide: 'refrigeratorClosed', show: 'refrigeratorOpen' }],
    },
    {
      box: 'cj2_bowlBox',
      on: 'cj2_bowlRoot2',
      first: '先把碗放进去',
      step: 14,
      after: [12, 13],
      land: true,
      result: [{ to: { cj2_bowlBox: { scale: 0.62 } } }],
    },
    {
      box: 'refrigeratorDoorBox2',
      do: 'left',
      picture: 'refrigeratorOpen',
      result: [{ hide: ['refrigeratorOpen', 'cj2_bowlRoot2'], show: 'refrigeratorClosed', wait: 0.3 }],
    },
  ],
};

const mixBatter: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'eggBox',
      on: 'cj3_bowlBox3',
      first: '先打三个鸡蛋',
      step: 16,
      times: 3,
      picture: 'eggBox/sp',
      held: 'eggBox/sp',
      each: [
        { nth: 1, hide: 'cj3_he3', show: 'cj3_he2' },
        { nth: 2, hide: 'cj3_he2', show: 'cj3_he1' },
        { nth: 3, hide: 'cj3_he1', show: 'cj3_he0' },
        { play: 'cj3_eggSk1', fadeIn: 'cj3_danqing' },
        { from: { 'cj3_danhuang@': { x: -185, y: 250 } }, for: 0.4 },
      ],
    },
    { box: 'cj3_powderBox', on: 'cj3_batter', first: '先倒面粉', step: 17, after: [], result: [{ pour: { cj3_powderSk: 'cj3_powder' } }] },
    {
      box: 'cj3_sugarBox1',
      on: 'cj3_batter',
      first: '先给面糊加糖',
      step: 18,
      after: [],
      result: [{ pour: { cj3_bowlSugarSk1: 'cj3_sugar1' } }, { show: 'cj3_sugarBox2' }],
    },
    {
      box: 'cj3_stirrerBox2_1',
      on: 'cj3_batter',
      first: '先搅匀',
      step: 19,
      after: [17, 18],
      result: [
        { loop: 'cj3_stirrerSk1', fadeOut: ['cj3_powder', 'cj3_sugar1'], fadeIn: 'cj3_bowlChocolateWater2', for: 2 },
        { show: 'cj3_stirrerBox2_2' },
      ],
    },
    {
      box: 'cj3_bowlBox2',
      on: 'cj3_batter',
      first: '先倒蛋黄',
      step: 20,
      after: [16, 19],
      result: [{ pour: { cj3_bowlSk2: 'cj3_huang' } }],
    },
    {
      box: 'cj3_stirrerBox2_2',
      on: 'cj3_batter',
      first: '先搅匀',
      step: 21,
      result: [
        { loop: 'cj3_stirrerSk1', fadeOut: 'cj3_huang', fadeIn: 'cj3_bowlChocolateWater3', for: 2 },
        { tick: 'rightMarkSk3_1', hint: true },
      ],
    },
    {
      box: 'cj3_sugarBox2',
      on: 'cj3_whites',
      after: [16, 18],
      first: '先给蛋清加糖',
      result: [{ pour: { cj3_bowlSugarSk3: 'cj3_sugar2' } }, { show: 'cj3_sugarBox3' }],
    },
    {
      box: 'cj3_stirrerBox1_1',
      on: 'cj3_whites',
      step: 23,
      first: '先打发蛋清',
      result: [{ loop: 'cj3_mixerSk', fadeOut: 'cj3_sugar2', fadeIn: 'cj3_bowlCream3_1', for: 2 }, { show: 'cj3_stirrerBox1_2' }],
    },
    { box: 'cj3_sugarBox3', on: 'cj3_whites', first: '再加一次糖', result: [{ pour: { cj3_bowlSugarSk3: 'cj3_sugar3' } }] },
    {
      box: 'cj3_stirrerBox1_2',
      on: 'cj3_whites',
      first: '先打发蛋清',
      result: [{ loop: 'cj3_mixerSk', fadeOut: 'cj3_sugar3', fadeIn: 'cj3_bowlCream3_2', for: 2 }],
    },
    {
      box: 'cj3_turnerBox1',
      on: 'cj3_whites',
      step: 26,
      first: '先用刮刀舀蛋清',
      result: [{ hide: ['cj3_bowlCream3_2', 'cj3_bowlCream3_1', 'cj3_danqing'], show: 'cj3_turnerBox2' }],
    },
    {
      box: 'cj3_turnerBox2',
      on: 'cj3_batter',
      after: [21, 26],
      appears: false,
      result: [
        { show: 'cj3_bowlCream1', loop: 'cj3_turnerSk2', for: 0.2 },
        { loop: 'cj3_turnerSk2', fadeOut: 'cj3_bowlCream1', fadeIn: 'cj3_bowlChocolateWater4', for: 2 },
      ],
    },
  ],
};

const fillTray: PlanScene = {
  next: 'cj4_next',
  moves: [
    {
      box: 'cj4_turnerBox1',
      do: 'scoop',
      step: 28,
      picture: 'cj4_wan',
      result: [{ hide: 'cj4_turner', play: 'cj4_turnerSk1' }, { show: 'cj4_turnerBox2' }],
    },
    {
      box: 'cj4_turnerBox2',
      on: 'ironDish',
      times: 3,
      appears: false,
      each: [
        { play: 'cj4_turnerSk2' },
        { loop: 'cj4_turnerSk2', fadeIn: 'face@', by: { cj4_bowlEggWater: { scale: -0.2 } }, for: 2 },
        { show: 'cj4_turner', reopen: [28] },
      ],
      result: [{ fadeOut: ['cj4_bowlEggWater', 'cj4_turner'] }],
    },
  ],
};

const bake: PlanScene = {
  next: 'cj5_next',
  moves: [
    { box: 'switchBox3', first: '先按下开关', step: 30, picture: 'cj5_guan', result: [{ hide: 'cj5_guan', show: 'cj5_liang' }] },
    { box: 'paperBox', on: 'cj5_panNode', first: '先盖上油纸', step: 31, result: [{ from: { cj5_zhi: { y: 120 } } }] },
    {
      box: 'trayBox1',
      do: 'up',
      first: '先送进烤箱',
      picture: 'cj5_tie',
      result: [
        { to: { cj5_pan: 'cj5_rukou' }, by: { cj5_pan: { scale: -0.5 } }, for: 0.4 },
        { hide: ['cj5_pan', 'cj5_kai'], show: ['ovenCover', 'cj5_bar'] },
        { to: { cj5_jindu: { fill: 1 } }, for: 3 },
        { sound: 'f31935/kaoxiangwancheng_effect', hide: ['ovenCover', 'cj5_bar', 'cj5_liang', 'cj5_sheng'] },
        { show: ['cj5_kai', 'cj5_guan', 'cj5_shu', 'cj5_ping'] },
      ],
    },
    {
      box: 'trayBox2',
      do: 'down',
      picture: 'cj5_kai',
      result: [
        { hide: 'cj5_ping', show: 'cj5_pan', to: { cj5_pan: 'cj5_zhuo' }, by: { cj5_pan: { scale: 0.5 } }, for: 0.4 },
        { loop: 'cj5_yan' },
        { by: { cj5_zhi: { y: 150 } }, fadeOut: 'cj5_zhi', for: 0.5 },
      ],
    },
  ],
  // it cools down while the screen is dark
  tick: false,
  leave: [{ tick: 'rightMarkSk5' }, { fadeIn: 'blackMask', for: 0.5 }],
};

const cutRounds: PlanScene = {
  next: 'cj6_next',
  enter: [{ fadeOut: 'blackMask', for: 0.5 }],
  moves: [
    {
      box: 'cj6_circleBox1..6',
      on: 'cj6_kong1..6',
      step: 34,
      times: 6,
      picture: ['cj6_circleBox1', 'cj6_dangao'],
      each: [
        { from: { cj6_mu$: { y: 50 } }, for: 0.3 },
        { hide: 'cj6_mu$', show: ['cj6_dong$', 'cj6_circleBox2_$'] },
      ],
    },
    { box: 'cj6_circleBox2_1..6', on: 'cj6_dish', step: 35, after: [], times: 6, appears: false, each: [{ fill: 'cj6_die' }] },
  ],
};

/** One more layer is laid on the others, and creamed with the scraper while the plate turns. */
function layer(n: 1 | 2 | 3): PlanMove[] {
  return [
    { box: `cj7_circleBox${n}`, on: 'cj7_cakeNode', first: '先放一层蛋糕', result: [{ from: { [`cj7_gao${n}`]: { y: 60 } }, for: 0.2 }] },
    {
      box: `cj7_cardBox${n}`,
      on: 'cj7_cakeNode',
      first: '先刮上奶油',
      result: [{ loop: `cardSk${n}`, fadeIn: `cj7_small${n}`, for: 2 }, { show: `cardSk${n}` }],
    },
    {
      box: `cj7_dishFaceBox${n}`,
      do: 'side',
      first: '先抹平奶油',
      picture: 'cj7_cakeNode',
      result: [{ loop: `cardSk${n}`, fadeOut: `cj7_small${n}`, fadeIn: `cj7_big${n}`, for: 2 }],
    },
  ];
}

/** The bag goes along the foot of the cake, and the border follows it. */
const pipeTo = (point: string): Beat => ({
  to: { cj7_biaohua: `cj7_lu${point}`, cj7_bian: { fill: (+point - 1) / 6 } },
  for: 0.2,
});

const decorate: PlanScene = {
  next: 'cj7_next',
  moves: [
    ...layer(1),
    ...layer(2),
    ...layer(3),
    { box: 'cj7_cardBox4', on: 'cj7_cakeNode', first: '先刮上奶油', result: [{ show: 'cj7_gua', hide: 'cj7_pan' }] },
    {
      box: 'bigFaceBox',
      do: 'side',
      first: '先抹平奶油',
      picture: 'cj7_cakeNode',
      result: [{ hide: 'cj7_gua', loop: 'cj7_guaSk', fadeIn: 'cj7_cake2', for: 2 }, { hide: 'cj7_ceng1..3' }],
    },
    {
      box: 'cj7_dishBox3',
      on: 'cj7_cakeNode',
      first: '先淋巧克力酱',
      result: [{ pour: { cj7_jiangSk: 'cj7_cake3' } }, { hide: 'cj7_cake2' }],
    },
    {
      box: 'cj7_pipingBagBox1',
      on: 'cj7_cakeNode',
      step: 48,
      first: '先挤花边',
      result: [{ show: 'cj7_biaohua' }, ...eachName('1..7').map(pipeTo), { hide: 'cj7_biaohua', fadeIn: 'cj7_kong1..6' }],
    },
    {
      box: 'cj7_pipingBagBox2',
      on: 'cj7_kong1..6',
      first: '先挤奶油花',
      times: 6,
      keep: true,
      each: [{ hide: 'cj7_kong$', from: { cj7_hua$: { scale: -0.9 } }, for: 0.3 }],
      result: [{ hide: 'cj7_pipingBagBox2' }],
    },
    { box: 'cj7_dishBox2', on: 'cj7_cakeNode', result: [{ from: { 'cj7_guo1..6': { y: 60 } }, wait: 0.5 }] },
  ],
  leave: [{ copy: { cj7_dangao: 'cj8_wei' } }],
};

const celebrate: PlanScene = {
  next: 'cj8_next',
  moves: [
    { box: 'birthdayCardBox', on: ['matchNode', 'cj8_kaNode'], step: 51, result: [{ fadeIn: 'cj8_ka' }] },
    { box: 'candleBox', on: 'matchNode', first: '先插上蜡烛', step: 52, after: [], result: [{ from: { cj8_lazhu: { y: 60 } } }] },
    {
      box: 'matchBoxBox1',
      do: 'up',
      first: '先抽出火柴',
      step: 53,
      after: [],
      picture: 'cj8_he',
      result: [{ show: 'match1', to: { match1: 'match2' } }],
    },
    {
      box: 'matchBoxBox2',
      do: 'right',
      first: '先划着火柴',
      step: 54,
      after: [53],
      picture: 'cj8_he',
      result: [{ hide: 'match1', play: 'matchSk' }, { show: 'matchBox' }],
    },
    {
      box: 'matchBox',
      on: 'matchNode',
      first: '先点燃蜡烛',
      step: 55,
      after: [52, 54],
      appears: false,
      result: [
        { loop: 'fireSk', hide: 'cj8_he' },
        { fadeIn: 'cj8_guang', to: { cj8_hei: { opacity: 60 } }, for: 0.5 },
      ],
    },
    {
      box: 'lightBox',
      do: 'down',
      step: 56,
      first: '先打开灯',
      picture: 'lightSk',
      result: [
        { by: { lightSk: { y: -40 } }, for: 0.1 },
        { by: { lightSk: { y: 40 } }, hide: ['lightOff', 'cj8_guang'], show: 'lightOn', fadeOut: 'cj8_hei', fadeIn: 'cj8_liang', for: 0.2 },
        { by: { actorSk2: { x: -300 } }, for: 0.4 },
        { sound: 'f31956/kaixin_effect', pose: 'actorSk2,animation2' },
      ],
    },
    { box: 'crownBox', on: 'actorSk2', result: [{ show: ['actorSk2:crown', 'loveSk'], loop: 'actorSk2,animation3', wait: 1.5 }] },
  ],
  leave: [
    {
      sound: 'shengrikuaile_effect',
      hide: 'loveSk',
      loop: ['noteSk1..2', 'actorSk,animation3', 'actorSk2,animation4'],
      fadeIn: 'cj8_caidai',
      wait: 7,
    },
  ],
};

/** A birthday cake: count the days, melt chocolate, bake, cut, cream and decorate, and surprise a friend with it. */
export class Level32138 extends StepLevel {
  override readonly plan: Plan = {
    touchSound: 'naqi_effect',
    speed: 800,
    tickRest: 1,
    tells: { lastStep: 'game_success1' },
    effectDict: {
      'calendarBox1..5': 'sirili_effect',
      'switchBox1..2': 'kaiguan_effect',
      cj2_cupBox: 'daoshui_effect',
      cj2_milkBox: 'daoshui_effect',
      cj2_chocolateBox: 'fang_effect',
      cj2_bowlBox: 'fang_effect',
      refrigeratorDoorBox1: 'kaibingxiang_effect',
      refrigeratorDoorBox2: 'guanbingxiang_effect',
      eggBox: 'jidan_effect',
      cj3_powderBox: 'daomianfen_effect',
      'cj3_sugarBox1..3': 'daomianfen_effect',
      'cj3_stirrerBox2_1..2': 'jiaoban_effect',
      cj3_bowlBox2: 'fang_effect',
      'cj3_stirrerBox1_1..2': 'dadan_effect',
      'cj3_turnerBox1..2': 'guaban_effect',
      'cj4_turnerBox1..2': 'guaban_effect',
      switchBox3: 'kai_effect',
      paperBox: 'si_effect',
      'trayBox1..2': 'kaopan_effect',
      'cj6_circleBox1..6': 'muju_effect',
      'cj6_circleBox2_1..6': 'fang_effect',
      'cj7_circleBox1..3': 'fang_effect',
      'cj7_cardBox1..4': 'guaban_effect',
      'cj7_dishFaceBox1..3': 'monaiyou_effect',
      bigFaceBox: 'monaiyou_effect',
      cj7_dishBox3: 'jiang_effect',
      'cj7_pipingBagBox1..2': 'ji_effect',
      cj7_dishBox2: 'fang_effect',
      birthdayCardBox: 'fang_effect',
      candleBox: 'fang_effect',
      matchBoxBox1: 'fang_effect',
      matchBoxBox2: 'huocai_effect',
      matchBox: 'huo_effect',
      lightBox: 'kaiguan_effect',
      crownBox: 'fang_effect',
    },
    scenes: [tearCalendar, meltChocolate, mixBatter, fillTray, bake, cutRounds, decorate, celebrate],
  };
}
registerComponent('Level-32138', Level32138);
