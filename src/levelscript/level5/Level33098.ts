import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const chopCane: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'clickBox_1..2',
      do: 'touch',
      step: 'own',
      times: 4,
      keep: true,
      guide: true,
      each: [
        { hide: ['cj1_chu1..2', 'cj1_dao1..2'] },
        { show: 'cj1_chu#', pose: 'cj1_dao#' },
        { show: 'cj1_luo', to: { cj1_luo: 'lanziPos' }, by: { NodeSugarcane: { y: -120 } }, for: 0.25 },
        { hide: 'cj1_luo', to: { cj1_luo: 'cj1_kaishi' }, for: 0, fill: 'lanziRoot', sound: 'diao_effect' },
      ],
    },
  ],
  leave: [{ wait: 1 }],
};

const cutFruit: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2,animation2', tool: 'moveBox_2', press: 'knifeBox3' },
      {
        box: 'moveBox_1',
        lies: 'vagetableBox_1',
        cuts: 1,
        sound: 'qiekai_effect',
        again: { lies: 'vagetableBox_101', cuts: 3, sound: 'f31935/qiecai_effect' },
      },
      { box: 'moveBox_6', lies: 'vagetableBox_601', cuts: 3 },
    ),
    intoBowl('vagetableBox_101', 'show_1', 'cj2_wan1'),
    intoBowl('vagetableBox_601', 'show_6', 'cj2_wan2'),
  ],
  leave: [{ wait: 1 }],
};

function intoBowl(fruit: Name, inBowl: Name, bowl: Name): PlanMove {
  return {
    box: fruit,
    on: 'area_wans',
    step: 'own',
    after: [],
    appears: false,
    picture: [fruit, bowl],
    result: [{ fadeIn: inBowl }],
  };
}

const FRUITS = [1, 2, 3, 4, 5, 6, 7];

/** Seven times the same. Juice is pressed and poured for all fruits at once, but only that of the fruit in the jug is in sight. */
const pressJuices: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'slideBox_9',
      do: 'up',
      first: '先打开盖子',
      after: [],
      picture: 'cj3_gai',
      result: [{ to: { cj3_gaizhou: { angle: -80 } }, for: 0.2 }],
    },
    {
      box: 'proMoveBox_1..7',
      on: 'area_zhazhiji',
      first: '先放水果',
      step: 10,
      keep: true,
      appears: false,
      each: [{ hide: ['proMoveBox_#', 'showZhi_#'], show: ['zhi_#', 'Bowl_#'], to: { 'showZhi_#': 'cj3_bei' }, for: 0 }],
    },
    { box: 'slideBox_11', do: 'down', first: '先盖上盖子', picture: 'cj3_gai', result: [{ to: { cj3_gaizhou: { angle: 0 } }, for: 0.2 }] },
    {
      box: 'clickBox_12',
      first: '先按开关榨汁',
      picture: 'cj3_zuo',
      result: [
        { hum: 'f32607/zhazhi_effect', shake: 'NodeJuicer', for: 0.6 },
        { hide: 'prop_1..7', show: 'cj3_ye1..7', to: { cj3_gaizhou: { angle: -80 } }, for: 0.2 },
      ],
    },
    { box: 'moveBox_13', on: 'area_cj3_guo', first: '先装水龙头', picture: ['moveBox_13', 'cj3_tong'], result: [{ show: 'show_13' }] },
    {
      box: 'moveBox_14',
      on: 'area_cj3_guo',
      first: '先接果汁',
      step: 14,
      times: 7,
      picture: ['moveBox_14', 'show_13'],
      each: [
        { show: 'cj3_bei', fadeIn: 'showZhi_1..7', fadeOut: 'cj3_ye1..7', for: 0.35 },
        { to: { cj3_gaizhou: { angle: 0 } }, for: 0.1 },
        { hide: ['cj3_bei', 'zhi_1..7', 'show_13'], show: 'prop_1..7', reopen: [9, 10, 11, 12, 13] },
        // the next round can begin while the glass goes to its place
        { hide: 'moveBox_13', meanwhile: [{ to: Object.fromEntries(FRUITS.map(n => [`showZhi_${n}`, `proMoveBox_${n}`])), for: 0.2 }] },
      ],
    },
  ],
  leave: [{ wait: 1 }],
};

/** The water boils. */
const HOT = 116;

const boilSugar: PlanScene = {
  next: 'cj4_next',
  moves: [
    stove({ n: 4, on: 'clickBox_15', after: [] }),
    { box: 'moveBox_16', on: 'area_cj4_guo', first: '先倒水', after: [], result: [{ pour: { cj4_daozhi1: 'show_16' } }] },
    {
      step: HOT,
      after: [15, 16],
      result: [{ hum: 'f31956/shizhong_effect', loop: 'shizhong', for: 2 }, { loop: ['cj4_feiteng', 'cj4_yan1'] }],
    },
    { box: 'moveBox_17', on: 'area_cj4_guo', first: '先倒白糖', result: [{ pour: { cj4_satang: 'show_17' } }] },
    {
      box: 'slideBox_18',
      do: 'left',
      first: '先搅到糖化开',
      picture: 'cj4_chan',
      result: [{ hum: 'gulu_effect', loop: 'cj4_jiaoban', fadeOut: ['show_16', 'show_17'], fadeIn: 'show_18', for: 2 }],
    },
    {
      box: 'moveBox_19',
      on: 'area_cj4_guo',
      first: '先倒甘蔗汁',
      result: [{ hide: 'cj4_zhi', pour: { cj4_daozhi2: 'show_19' }, back: true }],
    },
    stove({ n: 4, off: 'clickBox_20', boils: ['cj4_feiteng', 'cj4_yan1'] }),
  ],
  leave: [{ wait: 1 }],
};

/** Fruits and their colours, in the order of the rainbow. */
const RAINBOW = [
  [5, '红'],
  [1, '橙'],
  [2, '黄'],
  [6, '绿'],
  [3, '蓝'],
  [4, '紫'],
] as const;

const makeCandy: PlanScene = {
  next: 'cj5_next',
  enter: [{ sound: 'daotang_effect', pour: { cj5_daotang: 'cj5_tang' } }],
  moves: [
    {
      box: 'moveBox21_1..6',
      on: 'area_cj5_tiepan',
      first: '先倒别的果汁',
      step: 21,
      times: 6,
      each: [{ hide: 'cj5_ye#', pour: { 'cj5_daose#': 'cj5_zhi_#' }, back: true }],
    },
    { box: 'moveBox_22', on: 'area_cj5_tiepan', first: '先拿刮刀', result: [] },
    {
      box: 'slideBox_23',
      do: 'right',
      first: '先向右切一刀',
      picture: 'cj5_dao0',
      result: [
        { show: ['cj5_dao0', 'show_23'], by: { cj5_dao0: { x: 600 } }, to: { show_23: { fill: 1 } }, for: 0.8 },
        { hide: 'cj5_dao0' },
      ],
    },
    ...[1, 2, 3].map(
      (n): PlanMove => ({
        box: `slideBox24_${n}`,
        do: 'up',
        first: '先切成八块',
        step: 24,
        picture: `cj5_dao${n}`,
        each: [
          {
            show: [`cj5_dao${n}`, `show_24_${n}`],
            by: { [`cj5_dao${n}`]: { y: 260 } },
            to: { [`show_24_${n}`]: { fill: 1 } },
            for: 0.6,
          },
          { hide: `cj5_dao${n}` },
        ],
        ...(n === 3 && { result: [{ hide: ['cj5_tang', 'cj5_zhi_1..6', 'show_23', 'show_24_1..3'], show: 'cj5_kuai1..8' }] }),
      }),
    ),
    {
      box: 'sugarLongBox_1..8',
      do: 'hold',
      first: '先把糖都揉成团',
      step: 25,
      times: 8,
      each: [{ loop: 'cj5_shou#', fadeOut: 'cj5_kuai#', fadeIn: 'moveBox26_#', for: 1.5 }],
    },
    {
      box: 'moveBox26_1..7',
      on: 'area_cj5_wans',
      first: '先把彩色糖团放进碗里',
      step: 26,
      times: 7,
      appears: false,
      each: [{ fadeIn: 'show_26_#' }],
      result: [{ to: { moveBox26_8: { x: 190, y: 272, scale: 1.9 } }, from: { area_cj5_tangtiao: { x: 750 } } }],
    },
    {
      box: 'slideBox_27',
      do: 'left',
      first: '先拉长白糖',
      picture: 'moveBox26_8',
      result: [{ from: { show_27: { x: 150 } }, by: { moveBox26_8: { scale: -0.1 } } }],
    },
    {
      box: 'moveBox_28',
      on: 'area_cj5_tiepan',
      first: '先剪下一段',
      result: [{ play: 'cj5_jiandao2' }, { hide: 'show_27', show: 'moveBox_29' }],
    },
    {
      box: 'moveBox_29',
      on: 'area_cj5_tangtiao',
      first: '先把白糖都放上木板',
      times: 5,
      appears: false,
      each: [{ fill: 'cj5_tiaoRoot', reopen: [27, 28] }],
    },
    {
      box: 'slideBox_30',
      do: 'left',
      first: '先拉长白糖',
      picture: 'moveBox26_8',
      result: [{ fadeOut: 'moveBox26_8', from: { moveBox_31: { x: 150 } } }],
    },
    {
      box: 'moveBox_31',
      on: ['area_cj5_tangtiao', 'area_cj5_wans'],
      first: '先把白糖都放上木板',
      appears: false,
      result: [{ fill: ['cj5_tiaoRoot', 'cj5_xuxian'], unlock: 'moveBox21_1..6' }],
    },
    ...RAINBOW.flatMap(([n, name], i) => [colour(n, i + 1, `先放${name}色`), stick(i + 1)]),
    {
      box: 'moveBox_34',
      on: 'area_cj5_tiepan',
      first: '先包上糖团',
      result: [{ hide: 'cj5_xuxian', fadeIn: 'show_34', to: { cj5_shoulatang: { x: 0 } } }],
    },
    { box: 'slideBox_35', do: 'right', ...pull('cj5_tiao', 'show_35') },
    { box: 'slideBox_36', do: 'left', ...pull('show_35', 'show_36') },
    { box: 'longBox_37', do: 'hold', ...pull('show_36', 'show_37') },
    {
      box: 'moveBox_38',
      on: 'area_cj5_tiepan',
      first: '先剪成三段',
      result: [{ play: 'cj5_jiandao3..4' }, { hide: 'show_37', show: 'show_38' }],
    },
    { box: 'slideBox_39', do: 'left', ...pull('show_38', 'show_39') },
    {
      box: 'moveBox_40',
      on: 'area_cj5_tiepan',
      result: [
        { fadeOut: 'show_39', fadeIn: 'show_40' },
        { sound: 'f31957/liangjingjing_effect', play: 'cj5_xing', wait: 1 },
      ],
    },
  ],
  leave: [{ wait: 1 }, { copy: { show_40: 'cj6_tang' } }],
};

/** Two hands bring the sugar into its next shape. */
function pull(before: Name, after: Name): Partial<PlanMove> {
  return { picture: before, result: [{ loop: 'cj5_shoulatang', fadeOut: before, fadeIn: after, for: 0.6 }] };
}

/** A lump of sugar out of its bowl becomes the next stripe, then a white one lies beside it. An outline shows which is next. */
function colour(n: number, place: number, first: string): PlanMove {
  return {
    box: `moveBox21_${n}`,
    on: 'area_cj5_tiepan',
    first,
    step: 'own',
    keep: true,
    quiet: true,
    result: [
      { to: { cj5_shoulatang: { x: 76 * place - 276 } }, for: 0 },
      { sound: 'la_effect', hide: `show_26_${n}`, loop: 'cj5_shoulatang', fadeIn: `show_32_${place}`, for: 0.4 },
      { fill: 'cj5_xuxian' },
    ],
  };
}
function stick(place: number): PlanMove {
  return {
    box: 'moveBox33_1..6',
    on: 'area_cj5_tiepan',
    first: '先放一条白的',
    step: 'own',
    appears: false,
    result: [{ fadeIn: `show_33_${place}` }, { fill: 'cj5_xuxian' }],
  };
}

const eat: PlanScene = {
  enter: [
    { sound: 'f31957/liangjingjing_effect', loop: 'jiesuan1,animation2', wait: 1 },
    { sound: 'f31956/kaixin_effect', loop: 'jiesuan2,animation2', pose: 'end_xx', wait: 1 },
  ],
};

/** Rainbow candy: chop cane, cut fruit, press seven juices, boil sugar, colour and pull it, and coil it up as lollies. */
export class Level33098 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    endRest: 1.5,
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      'clickBox_1..2': 'kan_effect',
      moveBox_1: 'fang_effect',
      moveBox_2: 'naqi_effect',
      moveBox_6: 'fang_effect',
      vagetableBox_101: 'fangwan_effect',
      vagetableBox_601: 'fangwan_effect',
      slideBox_9: 'kaigai_effect',
      'proMoveBox_1..7': 'fangguo_effect',
      slideBox_11: 'gai_effect',
      clickBox_12: 'di_effect',
      moveBox_13: 'fangxia_effect',
      moveBox_14: 'jie_effect',
      clickBox_15: 'kai_effect',
      moveBox_16: 'daotang_effect',
      moveBox_17: 'satang_effect',
      slideBox_18: 'jiaoban_effect',
      moveBox_19: 'daozhi_effect',
      clickBox_20: 'di_effect',
      'moveBox21_1..6': 'daoyanse_effect',
      moveBox_22: 'fangxia_effect',
      slideBox_23: 'qietang_effect',
      slideBox24_1: 'qietang_effect',
      slideBox24_2: 'jian_effect',
      slideBox24_3: 'qietang_effect',
      'sugarLongBox_1..8': 'nian_effect',
      'moveBox26_1..7': 'fangwan_effect',
      slideBox_27: 'la_effect',
      moveBox_28: 'jian_effect',
      moveBox_29: 'fangxia_effect',
      slideBox_30: 'la_effect',
      moveBox_31: 'fangxia_effect',
      'moveBox33_1..6': 'la_effect',
      moveBox_34: 'nian_effect',
      slideBox_35: 'nian_effect',
      slideBox_36: 'fangxia_effect',
      longBox_37: 'nian_effect',
      moveBox_38: 'jian_effect',
      slideBox_39: 'nian_effect',
      moveBox_40: 'nian_effect',
    },
    scenes: [chopCane, cutFruit, pressJuices, boilSugar, makeCandy, eat],
  };
}
registerComponent('Level-33098', Level33098);
