import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const greet: PlanScene = {
  next: 'cj1_next',
  enter: [
    { sound: 'kaimen_effect', from: { guke: { x: -400 } }, for: 0.6 },
    { react: 'cj1_chushi,animation2', show: 'clickBox_1' },
  ],
  moves: [
    {
      box: 'clickBox_1',
      appears: false,
      picture: 'guke',
      result: [
        { fadeIn: 'cj1_xiang', loop: 'guke,animation2', wait: 2 },
        { fadeOut: 'cj1_xiang', by: { guke: { x: -400 } }, for: 0.8 },
      ],
    },
  ],
};

const makeFeathers: PlanScene = {
  next: 'cj2_next',
  // lest a stroke that begins at its rim pulls it away from under the drops
  enter: [{ lock: 'moveBox_13' }],
  moves: [
    ...cuttingBoard(
      { on: 'area_caiban', knife: 'knifeSk2,animation2', tool: 'moveBox_3', press: 'cj2_qie' },
      { box: 'moveBox_2', step: 2, first: '先把巧克力放上砧板', lies: 'vagetableBox_2', cuts: 3, flies: 'show_2' },
    ),
    { box: 'moveBox_5', on: 'area_guo', after: [], first: '先倒水', each: [{ pour: { cj2_daoshui: 'cj2_shui' } }] },
    stove({
      n: 2,
      on: 'clickBox_5',
      result: [{ hum: 'f31956/shizhong_effect', loop: 'shizhong', for: 2 }, { loop: ['cj2_paopao', 'cj2_yan1'] }],
    }),
    { box: 'moveBox_6', on: 'area_guo', after: [2, 5], first: '先放上碗' },
    {
      box: 'moveBox_7',
      on: 'area_guo',
      first: '先搅到融化',
      result: [{ loop: 'cj2_jiaoban', fadeOut: 'hide_7', fadeIn: 'show_7', for: 2 }],
    },
    stove({
      n: 2,
      off: 'clickBox_8',
      result: [
        { fadeOut: ['cj2_paopao', 'cj2_yan1'], for: 1.5 },
        { hide: 'show_6', show: 'moveBox_9', fadeIn: 'cj2_kongdai' },
      ],
    }),
    {
      box: 'moveBox_9',
      on: 'area_dai',
      first: '先倒巧克力',
      appears: false,
      result: [
        { pour: { cj2_daoqiaokeli: 'moveBox_10' } },
        { hide: 'cj2_kongdai', wait: 0.2 },
        { sound: 'hua_effect', by: { cj2_zuo: { x: -800 } }, from: { cj2_you: { x: 800 } }, for: 0.4 },
      ],
    },
    {
      box: 'moveBox_10',
      on: 'area_pan',
      first: '先挤巧克力',
      appears: false,
      quiet: true,
      result: [
        ...eachName('cj2_di1..15').flatMap((drop): Beat[] => [
          { show: 'NodeJinaiyou', to: { NodeJinaiyou: drop }, for: 0.08 },
          { sound: 'ji_effect', pose: 'cj2_ji', fadeIn: drop },
        ]),
        { hide: 'NodeJinaiyou' },
      ],
    },
    {
      box: 'slideBox11_1..15',
      do: 'right',
      step: 11,
      first: '先抹成羽毛',
      times: 15,
      each: [{ play: 'cj2_gua#' }, { fadeOut: 'cj2_di#', fadeIn: 'cj2_yu#' }],
      result: [{ unlock: 'moveBox_13' }],
    },
    {
      box: 'slideBox_12',
      do: 'right',
      first: '先打开冰箱',
      picture: 'NodeCloseDoor',
      result: [{ hide: 'NodeCloseDoor', show: 'NodeIceBox' }],
    },
    { box: 'moveBox_13', on: 'area_bingxiang', first: '先放进冰箱' },
    {
      box: 'slideBox_14',
      do: 'left',
      picture: 'NodeIceBox',
      result: [
        { hide: ['NodeIceBox', 'show_13'], show: 'NodeCloseDoor', wait: 0.2 },
        { sound: 'xiu_effect', play: 'cj2_xue' },
      ],
    },
  ],
};

/** The packet is torn open. */
const OPEN = 117;

const shapeSwan: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'moveBox_15', on: 'area_guo3', first: '先倒牛奶', result: [{ pour: { cj3_daonai: 'show_15' } }] },
    stove({ n: 3, on: 'clickBox_16', result: [{ wait: 1.8 }, { loop: 'cj3_paopao' }] }),
    { box: 'slideBox_17', do: 'up', step: OPEN, after: [], first: '先撕开棉花糖', result: [{ show: 'moveBox_17' }] },
    {
      box: 'moveBox_17',
      on: 'area_guo3',
      after: [16, OPEN],
      first: '先倒棉花糖',
      appears: false,
      result: [{ pour: { cj3_daotang: 'show_17' } }],
    },
    {
      box: 'moveBox_18',
      on: 'area_guo3',
      first: '先倒糖粉',
      each: [
        { pour: { cj3_dafen: 'show_18' } },
        {
          hide: 'cj3_paopao',
          loop: 'cj3_jiao',
          hum: 'jiaoban_effect',
          fadeOut: ['show_15', 'show_17', 'show_18'],
          fadeIn: 'cj3_mian',
          for: 2,
        },
      ],
    },
    stove({ n: 3, off: 'clickBox_18' }),
    {
      box: 'moveBox_19',
      on: 'area_guo3',
      first: '先用夹子夹出来',
      result: [
        { hide: 'cj3_mian', show: 'cj3_jiazi', by: { cj3_jiazi: { y: 60 } }, for: 0.3 },
        { sound: 'hua_effect', by: { cj3_zuo: { x: -800 } }, from: { cj3_you: { x: 800 } }, for: 0.4 },
        { to: { cj3_jiazi: 'NodeClampTargetPos' }, for: 0.5 },
        { sound: 'rushui_effect', hide: 'cj3_jiazi', show: ['cj3_a1', 'longBox_20'] },
      ],
    },
    shape('longBox_20', 'hold', '先压扁糖团', 'a', 'b'),
    shape('clickBox_21', 'tap', '先捏出身体', 'b', 'c'),
    shape('slideBox_22', 'up', '先拉出脖子', 'c', 'd'),
    { ...shape('slideBox_23', 'down', '先弯出头', 'd', 'e'), keep: true },
    shape('slideBox_23', 'right', '先拉出尾巴', 'e', 'f'),
    { box: 'moveBox_24', on: 'area_tianer', first: '先涂嘴巴', result: [{ pour: { cj3_disejiang: 'show_24' } }, { hide: 'cj3_f1' }] },
    {
      box: 'moveBox_25',
      on: 'area_tianer',
      result: [{ pour: { cj3_diqiaokeli: 'show_25' } }, { sound: 'xiu_effect', hide: 'show_24', play: 'cj3_xing' }],
    },
  ],
};

/** Both hands press the dough from one shape into the next. */
function shape(box: Name, gesture: PlanMove['do'], first: string, from: string, to: string): PlanMove {
  return {
    box,
    do: gesture,
    first,
    picture: 'cj3_tuan',
    each: [
      { loop: 'cj3_shourou', for: 0.9 },
      { hide: `cj3_${from}1`, show: `cj3_${to}1` },
    ],
  };
}

const mixBatter: PlanScene = {
  next: 'cj4_next',
  moves: [
    { box: 'moveBox_26', on: 'area_jidanwan', first: '先倒油', result: [{ pour: { cj4_daoyou: 'show_26' } }] },
    {
      box: 'moveBox_27',
      on: 'area_danqingwan',
      after: [],
      first: '先打一个鸡蛋',
      result: [{ play: 'cj4_jidan', fadeIn: ['cj4_danqing', 'hide_28'] }],
    },
    {
      box: 'moveBox_28',
      on: 'area_danqingwan',
      first: '先舀出蛋黄',
      result: [
        { hide: 'hide_28', show: 'cj4_yaodanhuang' },
        { to: { cj4_yaodanhuang: { x: -130 } }, for: 0.5 },
        { hide: 'cj4_yaodanhuang', show: 'show_28' },
      ],
    },
    { box: 'moveBox_29', on: 'area_jidanwan', after: [], first: '先倒香草', result: [{ pour: { cj4_dixiangjing: 'show_29' } }] },
    { box: 'moveBox_30', on: 'area_danqingwan', after: [27], first: '先加糖', result: [{ pour: { cj4_daotang: 'show_30' } }] },
    {
      box: 'moveBox_31',
      on: 'area_danqingwan',
      after: [28, 30],
      first: '先打发蛋清',
      result: [{ loop: 'cj4_dadanqi', fadeOut: ['show_30', 'cj4_danqing'], fadeIn: 'show_31', for: 2 }],
    },
    { box: 'moveBox_32', on: 'area_jidanwan', after: [], first: '先倒面粉', result: [{ pour: { cj4_daofen: 'show_32' } }] },
    {
      box: 'moveBox_33',
      on: 'area_jidanwan',
      after: [26, 29, 31, 32],
      first: '先搅匀面糊',
      result: [{ loop: 'cj4_jiaoban', fadeOut: ['show_26', 'show_28', 'show_29', 'show_32'], fadeIn: 'show_33', for: 2 }],
    },
    {
      box: 'moveBox_34',
      on: 'area_danqingwan',
      result: [
        { hide: 'show_31', show: 'cj4_yaonaiyou' },
        { to: { cj4_yaonaiyou: { x: -120 } }, for: 0.5 },
        { hide: 'cj4_yaonaiyou', show: 'show_34' },
        { loop: 'cj4_fanban', fadeOut: 'show_34', fadeIn: 'cj4_hu', for: 0.9 },
        { sound: 'hua_effect', from: { cj4_kaopan: { x: 800 } }, for: 0.3 },
        { sound: 'daoruyeti_effect', hide: ['cj4_pen', 'cj4_hu', 'show_33'], pour: { cj4_daohu: 'cj4_mianhu' } },
        { sound: 'moping_effect', show: 'cj4_pen', play: 'cj4_moping' },
      ],
    },
  ],
  leave: [{ wait: 1 }],
};

const bake: PlanScene = {
  next: 'cj5_next',
  moves: [
    { box: 'slideBox_35', do: 'down', first: '先打开烤箱', picture: 'close_kx', result: [{ hide: 'close_kx', show: 'open_kx' }] },
    { box: 'moveBox_36', on: 'area_kaoxiang', first: '先放进烤箱', result: [{ from: { show_36: { y: -60, scale: 0.59 } } }] },
    {
      box: 'slideBox_37',
      do: 'up',
      first: '先关上烤箱',
      picture: 'open_kx',
      result: [{ hide: ['open_kx', 'show_36'], show: ['close_kx', 'cj5_chuang', 'cj5_guan'] }],
    },
    {
      box: 'clickBox_38',
      first: '先打开开关',
      picture: 'cj5_guan',
      result: [
        { hide: 'cj5_guan', show: ['cj5_kai', 'progNodeBg'], fadeIn: 'show_38' },
        {
          hum: 'kao_effect',
          fadeIn: 'cj5_shu',
          for: 3,
          meanwhile: eachName('cj5_ge1..6').map(show => ({ show, wait: 0.5 })),
        },
        { sound: 'kaoxiangwancheng_effect', hide: ['hide_38', 'cj5_kai', 'show_38', 'progNodeBg'] },
      ],
    },
    {
      box: 'slideBox_39',
      do: 'down',
      picture: 'close_kx',
      result: [
        { hide: ['close_kx', 'cj5_chuang'], show: ['open_kx', 'show_39'], wait: 0.2 },
        { to: { show_39: 'cj5_zhuo' }, for: 0.4 },
        { to: { show_39: { scale: 1.6 } }, for: 0.2 },
        { fadeOut: 'show_39', fadeIn: ['cj5_pan', 'cj5_dangao'], loop: 'cj5_yan', wait: 1 },
      ],
    },
  ],
};

/** What is spread on the cake is smoothed with the scraper. */
const smooth: Beat[] = [{ sound: 'guaban_effect', show: 'guaban', to: { guaban: 'NodeGuabanEndPos' }, for: 0.4 }, { reset: 'guaban' }];

const finish: PlanScene = {
  next: 'cj6_next',
  enter: [{ save: 'guaban' }],
  moves: [
    { box: 'moveBox_40', on: 'area_dangao', first: '先抹奶油', result: [{ loop: 'cj5_modao', fadeIn: 'show_40', for: 1 }, ...smooth] },
    {
      box: 'moveBox_41',
      on: 'area_dangao',
      first: '先抹巧克力奶油',
      result: [{ loop: 'cj5_modao', fadeIn: 'show_41', for: 1 }, ...smooth],
    },
    { box: 'moveBox_42', on: 'area_dangao', first: '先抹巧克力酱', result: [{ loop: 'cj5_modao', fadeIn: 'show_42', for: 1 }] },
    { box: 'moveBox_43', on: 'area_dangao', first: '先放天鹅', result: [{ from: { show_43: { y: 80 } } }] },
    { box: 'moveBox_44', on: 'area_etou2', after: [42], first: '先放草莓', result: [{ from: { show_44: { y: 80 } } }] },
    {
      box: 'moveBox_45',
      on: 'area_dangao',
      after: [43],
      first: '先插翅膀',
      result: [{ from: { show_45: { x: 90 }, show_45_2: { x: 90 } } }],
    },
    {
      box: 'moveBox_46',
      on: 'area_dangao',
      after: [44, 45],
      first: '先筛糖粉',
      result: [{ hide: 'cj6_fen', play: 'cj5_tangshuang', fadeIn: 'show_46', for: 0.8, back: true }],
    },
    {
      box: 'moveBox_47',
      on: 'area_dangao',
      result: [{ from: { show_47: { y: 80 } } }, { sound: 'f31957/liangjingjing_effect', play: 'cj5_xx', wait: 1.5 }],
    },
  ],
  leave: [{ copy: { cj6_dangao: 'jiesuan' } }],
};

const eat: PlanScene = {
  enter: [
    { loop: 'end_xx', sound: 'f31957/liangjingjing_effect', wait: 0.5 },
    { sound: 'f32120/shuitayao_effect', loop: ['cj7_guke,animation2', 'cj7_chushi,animation2'], wait: 1.2 },
    { sound: 'f31956/kaixin_effect', loop: 'cj7_guke,animation3', wait: 1 },
  ],
};

const sounds: Record<Name, Sound> = {
  clickBox_1: 'yaoh_effect',
  moveBox_2: 'qiaokeli_effect',
  moveBox_3: 'bingkuai_effect',
  moveBox_5: 'daoshui_effect',
  clickBox_5: 'kaihuo_effect',
  moveBox_6: 'qiaokeli_effect',
  moveBox_7: 'jiaobanrong_effect',
  clickBox_8: 'kaihuo_effect',
  moveBox_9: 'naqi_effect',
  'slideBox11_1..15': 'tui_effect',
  slideBox_12: 'kaibingxiang_effect',
  moveBox_13: 'fang_effect',
  slideBox_14: 'guanbingxiang_effect',
  moveBox_15: 'daoshui_effect',
  clickBox_16: 'kaiji_effect',
  slideBox_17: 'naqi_effect',
  'moveBox_17..18': 'daotang_effect',
  clickBox_18: 'kaihuo_effect',
  moveBox_19: 'naqi_effect',
  longBox_20: 'nie_effect',
  clickBox_21: 'nie_effect',
  slideBox_22: 'jichu_effect',
  slideBox_23: 'nie_effect',
  moveBox_24: 'youcai_effect',
  moveBox_25: 'jichu_effect',
  moveBox_26: 'you_effect',
  moveBox_27: 'jidan_effect',
  moveBox_28: 'jiaoban_effect',
  moveBox_29: 'yetaitiaoliao_effect',
  moveBox_30: 'satang_effect',
  moveBox_31: 'dadanqi_effect',
  moveBox_32: 'fen_effect',
  moveBox_33: 'dadanqi_effect',
  moveBox_34: 'jiaoban_effect',
  slideBox_35: 'kaoxiang_effect',
  moveBox_36: 'naqi_effect',
  slideBox_37: 'kaoxiang_effect',
  clickBox_38: 'kaihuo_effect',
  slideBox_39: 'kaoxiang_effect',
  'moveBox_40..42': 'tumo_effect',
  moveBox_43: 'naqi_effect',
  'moveBox_44..45': 'fang_effect',
  moveBox_46: 'satang_effect',
  moveBox_47: 'naqi_effect',
};

/** Chocolate cake: chocolate feathers, a swan of sugar dough, a flat sponge under them, and the guest who wished for it. */
export class Level32890 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 1.5,
    effectDict: sounds,
    scenes: [greet, makeFeathers, shapeSwan, mixBatter, bake, finish, eat],
  };
}
registerComponent('Level-32890', Level32890);
