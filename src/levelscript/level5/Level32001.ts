import { registerComponent } from '../../engine/index.ts';
import type { Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const LIGHT = '1-点击电磁炉开关打开电磁炉';

const eggs = ['s1_egg_a', 'egg2', 's1_egg_c'];
const sticks = ['s5_stick_a', 's5_stick_b', 'gunzi3', 's5_stick_d'];

const beatEggs: PlanScene = {
  next: 's1_next',
  moves: [
    ...[1, 2, 3].map(
      (step): PlanMove => ({
        box: eggs,
        on: 's1_bowl',
        step,
        after: step === 1 ? [] : [step - 1],
        tip: `${step}-拖动鸡蛋到红边的碗`,
        first: '先打三个鸡蛋',
        each: [{ sound: 'egg_crack_effect', play: 'cj1_jidan@', fadeOut: step === 3 ? 'jidanhe' : [] }, { show: 'eggsIn/@' }],
        result: [],
      }),
    ),
    {
      box: 's1_milk_carton',
      on: 'beizi',
      step: 4,
      after: [],
      tip: '4-拖动牛奶到杯子',
      first: '先把牛奶倒进杯子',
      result: [{ sound: 'daoniunai_effect', pour: { s1_pour_milk: 's1_milk_cup' } }, { hide: 'beizi' }],
    },
    {
      box: 'weibolu_open_btn',
      do: 'left',
      step: 5,
      after: [],
      tip: '5-向左滑动，打开微波炉',
      first: '先打开微波炉',
      result: [{ sound: 'door_open_effect', hide: 'weibolu', show: 's1_oven' }],
    },
    {
      box: 's1_milk_cup',
      on: 'cupInside',
      step: 6,
      after: [4, 5],
      appears: false,
      tip: '6-拖动杯子到微波炉',
      first: '先放牛奶',
      result: [{ sound: 'fang_effect', show: 'weibolu_niunai' }],
    },
    {
      box: 's1_oven_close_btn',
      do: 'right',
      picture: 's1_oven',
      step: 7,
      tip: '7-向右滑动，关上微波炉',
      first: '先关上微波炉',
      result: [{ sound: 'door_shut_effect', hide: 's1_oven', show: ['weibolu', 'inTheDark'] }],
    },
    {
      box: 's1_oven_start_btn',
      step: 8,
      tip: '8-点击开关，加热牛奶',
      first: '先加热牛奶',
      result: [
        {
          sound: ['switch_on_effect', 'microwave_effect'],
          show: ['runLight', 's1_oven_bar'],
          to: { s1_oven_progress: { fill: 1 } },
          for: 1.5,
        },
        { sound: 'bell_effect', hide: ['weibolu', 'weibolu_niunai', 's1_oven_bar'], show: ['s1_oven', 's1_hot_milk'] },
      ],
    },
    {
      box: 's1_sugar',
      on: 's1_bowl',
      step: 9,
      after: [3],
      optional: true,
      tip: '9-拖动糖到红边的碗',
      result: [
        { sound: 'satiaoliao_effect', hide: 's1_sugar/yt', pour: { s1_sugar_anim: '151' }, back: true },
        { meanwhile: [{ wait: 0.6 }, { fadeOut: '151', for: 1 }] },
      ],
    },
    {
      box: 's1_hot_milk',
      on: 's1_bowl',
      step: 10,
      after: [3, 8],
      appears: false,
      tip: '10-拖动牛奶到红边的碗',
      first: '先倒热牛奶',
      result: [{ sound: 'pour_effect', pour: { cj1_reniunai: 'wan_milk' } }],
    },
    {
      box: 's1_whisk',
      on: 's1_bowl',
      step: 11,
      tip: '11-拖动打蛋器到红边的碗',
      result: [{ sound: 'whisk_effect', loop: 's1_whisk_anim', fadeOut: ['eggsIn', '151'], fadeIn: 'mix_foam', for: 1.5, back: true }],
    },
    // eggs may be beaten before the milk is in
    {
      box: 's1_whisk',
      on: 's1_bowl',
      step: 110,
      after: [3],
      optional: true,
      picture: false,
      each: [{ sound: 'whisk_effect', loop: 's1_whisk_anim', fadeOut: 'eggsIn', fadeIn: 'beaten', for: 0.8 }, { home: 's1_whisk' }],
    },
  ],
};

const whipCream: PlanScene = {
  next: 's2_next',
  moves: [
    {
      box: 'dannaiyou',
      on: 's2_bowl',
      step: 12,
      after: [11],
      tip: '12-拖动牛奶到紫边的碗',
      first: '先倒奶油',
      result: [{ sound: 'daoniunai_effect', pour: { s2_pour_cream: '35' } }],
    },
    {
      box: 's2_condensed_milk',
      on: 's2_bowl',
      step: 13,
      tip: '13-拖动炼乳到紫边的碗',
      first: '先倒炼乳',
      result: [{ sound: 'daoniunai_effect', pour: { cj1_lianru: '51' } }],
    },
    {
      box: 's2_dadanqi',
      on: 's2_bowl',
      step: 14,
      tip: '14-拖动打蛋器到紫边的碗',
      result: [{ sound: 'whisk_effect', loop: 's2_whisk_anim', fadeOut: '51', fadeIn: 's2_done_look', for: 1.5, back: true }],
    },
  ],
};

const strain: PlanScene = {
  next: 's3_next',
  moves: [
    stove({
      n: 3,
      on: 's3_cooker_switch',
      lit: 's3_cooker_on',
      sound: 'kaiji_effect',
      keep: true,
      step: 15,
      after: [],
      tip: LIGHT,
    }),
    {
      box: 's3_wan_red',
      on: 's3_pot_zone',
      step: 16,
      tip: '2-拖动红色的碗到锅',
      first: '先把蛋奶倒进锅里',
      result: [
        { sound: 'pour_effect', hide: 's3_wan_red/yt', pour: { s3_pour_red: 'guo_ye' }, back: true },
        { show: ['s3_pot_anim', 'melted'], meanwhile: [{ tick: 'guo_rm' }] },
      ],
    },
    {
      box: 's3_item17',
      on: 's3_item17_zone',
      step: 17,
      tip: '3-拖动漏盆到紫色的碗',
      first: '先放漏盆',
      result: [{ sound: 'fang_effect', show: 's3_item17_placed' }],
    },
    {
      box: 'guo',
      on: 's3_item17_zone',
      step: 170,
      first: '先把锅里的倒进漏盆',
      result: [{ sound: 'pour_effect', pour: { s3_pour_pot: 's3_purple_liquid' }, back: true, hide: ['guo_ye', 's3_pot_anim', 'melted'] }],
    },
    {
      box: 's3_spatula',
      on: 's3_item17_zone',
      step: 18,
      tip: '4-把锅里的奶倒进漏盆，再拖动锅铲到漏盆',
      result: [{ sound: 'fangchanzi_effect', show: ['cj2_chanzi_tongyong', 'cj2_chanzi_tongyong_move', 'bar_white'] }],
    },
    {
      box: 'cj2_chanzi_tongyong_move',
      do: 'up',
      step: 19,
      times: 4,
      tip: '5-上下滑动锅铲4次',
      each: [
        {
          sound: 'stir_effect',
          pose: 'cj2_chanzi_tongyong',
          by: { s3_bar_fill: { fill: 1 / 4 }, s3_purple_liquid: { opacity: -60 } },
        },
      ],
      result: [
        { hide: 'cj2_chanzi_tongyong', show: 's3_naijiang', home: 's3_spatula', lock: 's3_spatula' },
        { by: { s3_item17_placed: { y: 160, opacity: -255 } }, for: 0.5, wait: 0.5 },
        { hide: 'bar_white' },
      ],
    },
    stove({
      n: 3,
      off: 's3_cooker_switch',
      lit: 's3_cooker_on',
      sound: 'switch_off_effect',
      step: 'own',
      after: [170],
      tip: '6-点击关闭电磁炉',
    }),
    // whoever likes stirs the hot pot
    {
      box: 's3_spatula',
      on: 's3_pot_zone',
      step: 0,
      when: level => level.nodeOf('guo_ye').active,
      each: [{ sound: 'stir_effect', loop: 's3_pot_stir', for: 0.8 }, { home: 's3_spatula' }],
    },
  ],
};

const meltChocolate: PlanScene = {
  next: 's4_next',
  moves: [
    stove({
      n: 4,
      on: 's4_cooker_switch',
      lit: 's4_cooker_glow',
      sound: 'switch_on_effect',
      keep: true,
      step: 400,
      after: [],
      tip: LIGHT,
    }),
    {
      box: 'water',
      on: 's4_pot_zone',
      step: 20,
      tip: '2-拖动水到锅',
      first: '先倒水',
      result: [
        { sound: 'daoniunai_effect', hide: 'water/yt', pour: { s4_pour_water: '106' }, back: true },
        { meanwhile: [{ wait: 1.5 }, { sound: 'boil_effect', show: 'cj3_shuipao' }] },
      ],
    },
    {
      box: 's4_chocolate',
      on: 's4_red_bowl',
      step: 21,
      after: [],
      tip: '3-拖动巧克力到红色的碗',
      first: '先放巧克力',
      result: [{ sound: 'add_effect', show: 's4_wan_red_c' }],
    },
    {
      box: 's4_milk_jug',
      on: 's4_red_bowl',
      step: 22,
      after: [],
      tip: '4-拖动牛奶到红色的碗',
      first: '先倒牛奶',
      result: [{ sound: 'pour_effect', hide: 's4_milk_jug/yt', pour: { s4_pour_milk: 's4_wan_red_m' }, back: true }],
    },
    {
      box: 's4_red_bowl',
      on: 's4_pot_zone',
      step: 23,
      after: [20, 21, 22],
      first: '先把红碗放进锅里',
      result: [{ sound: 'fang_effect', show: 's4_wan_red2', meanwhile: [{ wait: 1 }, { show: 's4_red_bowl_steam' }] }],
    },
    {
      box: 's4_spatula',
      on: 's4_pot_zone',
      step: 231,
      tip: '5-拖动红色的碗到锅，再用锅铲搅拌',
      first: '先用铲子搅拌',
      result: [
        { sound: 'stir_effect', loop: 's4_stir_anim', fadeOut: 's4_bowl_solid', fadeIn: 's4_bowl_melted', for: 1.5 },
        { home: 's4_spatula' },
      ],
    },
    {
      box: 's4_tongs',
      on: 'guoCheck',
      step: 24,
      tip: '6-拖动夹子到锅，夹出红色的碗',
      first: '先用夹子夹出来',
      result: [
        { sound: 'clip_effect', hide: ['s4_wan_red2', 's4_red_bowl_steam'], show: 's4_tongs_carry' },
        { to: { s4_tongs_carry: 's4_bowl_out' }, for: 1.2 },
        { hide: 's4_tongs_carry', show: 's4_bowl_out' },
      ],
    },
    {
      box: 's4_jug_a',
      on: 's4_bowl_out',
      step: 25,
      after: [24],
      tip: '7-拖动紫色的碗到红色的碗',
      first: '先倒紫碗里的蛋奶',
      result: [{ sound: 'pour_effect', hide: 's4_jug_a/yt', pour: { s4_pour_a: 's4_bowl_layer_a' }, back: true }],
    },
    {
      box: 's4_jug_b',
      on: 's4_bowl_out',
      step: 26,
      after: [24],
      tip: '8-拖动奶油到红色的碗',
      first: '先倒奶油',
      result: [{ sound: 'pour_effect', hide: 's4_jug_b/yt', pour: { cj3_dao2: 's4_bowl_layer_b' }, back: true }],
    },
    stove({
      n: 4,
      off: 's4_cooker_switch',
      lit: 's4_cooker_glow',
      boils: 'cj3_shuipao',
      sound: 'guan_effect',
      step: 'own',
      after: [24],
      tip: '9-点击关闭电磁炉',
    }),
    {
      box: 's4_spatula',
      on: 's4_bowl_out',
      step: 232425,
      after: [25, 26],
      tip: '10-拖动锅铲到红色的碗，搅拌均匀',
      result: [
        {
          sound: 'stir_effect',
          loop: 's4_cj2_chanzi_tongyong',
          fadeOut: ['s4_bowl_layer_a', 's4_bowl_layer_b'],
          fadeIn: 's4_bowl_final',
          for: 1.5,
          back: true,
        },
      ],
    },
  ],
};

const freeze: PlanScene = {
  next: 's5_next',
  moves: [
    {
      box: 's5_chocolate_bowl',
      on: 'biaohuadai',
      picture: ['s5_chocolate_bowl', 's5_bag_flat'],
      step: 28,
      tip: '1-拖动红色的碗到裱花袋',
      first: '先装满裱花袋',
      result: [
        { sound: 'pour_effect', hide: 's5_chocolate_bowl/yt', pour: { cj4_dao: 's5_piping_bag' }, back: true },
        { fadeOut: 's5_bag_flat' },
      ],
    },
    ...[29, 30, 31, 32].map(
      (step): PlanMove => ({
        box: sticks,
        on: 's5_mould',
        step,
        after: step === 29 ? [] : [step - 1],
        tip: `${step - 27}-拖动雪糕柄到雪糕模具`,
        first: '先插好四根雪糕柄',
        result: [{ sound: 'fang_effect', fill: 's5_mould/sp' }],
      }),
    ),
    ...[33, 34, 35, 36].map(
      (step): PlanMove => ({
        box: 's5_piping_bag',
        on: 's5_mould',
        appears: false,
        step,
        after: step === 33 ? [28, 32] : [step - 1],
        tip: `${step - 27}-拖动裱花袋到雪糕模具`,
        first: '先挤满四个格子',
        result: [
          { show: 's5_piping_bag', to: { s5_piping_bag: `cj4_ji${step - 32}` }, for: 0.1 },
          { sound: 'jichu_effect', pose: 's5_piping_bag', fadeIn: `s5_mould/yt/${step - 32}`, fadeOut: 's5_beizi', for: 0.4 },
          // above the last one it waits for the next
          step === 36 ? { fadeOut: 's5_piping_bag' } : { by: { s5_piping_bag: { y: 105 } }, for: 0.1 },
        ],
      }),
    ),
    {
      box: 's5_fridge_door',
      do: 'right',
      step: 37,
      keep: true,
      tip: '10-向右滑动，打开冰箱',
      first: '先打开冰箱',
      result: [{ sound: 'fridge_open_effect', hide: 'bingxiang/close', show: 'bingxiang/open' }],
    },
    {
      box: 's5_mould',
      on: 'bingxiang',
      step: 38,
      tip: '11-拖动模具到冰箱',
      first: '先放模具',
      result: [{ sound: 'fridge_put_effect', show: 'moju2' }],
    },
    {
      box: 's5_fridge_door',
      do: 'left',
      step: 39,
      tip: '12-向左滑动，关上冰箱',
      result: [
        { sound: 'guanbingxiang_effect', hide: ['bingxiang/open', 'moju2'], show: 'bingxiang/close', wait: 0.3 },
        { hum: 'clock_effect', show: 's5_clock_panel', loop: 's5_shizhong', for: 2 },
        { hide: 's5_clock_panel' },
      ],
    },
  ],
};

const coat: PlanScene = {
  next: 's6_next',
  moves: [
    stove({
      n: 6,
      on: 's6_diancilu_switch',
      lit: 's6_cooker_glow',
      sound: 'switch_on_effect',
      keep: true,
      step: 40,
      after: [],
      tip: '1-点击打开电磁炉',
    }),
    {
      box: 's6_water',
      on: 's6_guoCheck',
      step: 41,
      tip: '2-拖动水到锅',
      first: '先倒水',
      result: [
        { sound: 'pour_effect', hide: 's6_water/yt', pour: { s6_cj3_shui: 's6_pot_water' }, back: true },
        { meanwhile: [{ wait: 1.5 }, { sound: 'boil_effect', show: 's6_bubbles' }] },
      ],
    },
    add('s6_jianguosui', 42, '3-拖动坚果碎到水杯', 'nuts', '先放坚果碎'),
    add('s6_chocolate_piece', 43, '4-拖动巧克力到水杯', 'qkl', '先放巧克力'),
    add('s6_kekezhi', 44, '5-拖动可可脂到水杯', 'butter', '先放可可脂'),
    {
      box: 's6_bolibei',
      on: 's6_guoCheck',
      step: 451,
      after: [41, 42, 43, 44],
      first: '先把杯子放进锅里',
      result: [
        { sound: 'plop_effect', show: 's6_glass_in_pot' },
        { fadeOut: 'lumps', fadeIn: 's6_bolibei2/melted', for: 2 },
      ],
    },
    {
      box: 's6_spoon',
      on: 's6_guoCheck',
      step: 45,
      tip: '6-拖动水杯到锅，再用勺子搅拌',
      first: '先用勺子搅拌',
      result: [{ sound: 'stir_effect', loop: 's6_stir_anim', fadeOut: 's6_bolibei2/melted', fadeIn: 'stirred', for: 1.5, back: true }],
    },
    {
      box: 's6_tongs',
      on: 's6_guoCheck',
      step: 46,
      tip: '7-拖动夹子到锅，夹出水杯',
      first: '先用夹子夹出来',
      result: [
        { sound: 'clip_effect', hide: 's6_glass_in_pot', show: 's6_tongs_carry' },
        { to: { s6_tongs_carry: 's6_dip_cup' }, for: 1.2 },
        {
          sound: 'plop_effect',
          hide: 's6_tongs_carry',
          show: 's6_dip_cup',
          fadeOut: 's6_water',
          by: { s6_worktop: { x: -750 } },
          for: 0.2,
        },
        { hide: 's6_worktop', from: { s6_xuegao: { x: -750 } }, for: 0.2 },
      ],
    },
    stove({
      n: 6,
      off: 's6_diancilu_switch',
      lit: 's6_cooker_glow',
      boils: 's6_bubbles',
      sound: 'switch_off_effect',
      step: 'own',
      after: [46],
      tip: '8-点击关闭电磁炉',
    }),
    ...[48, 49, 50, 51].flatMap((step): PlanMove[] => [
      {
        box: 'xg1..4',
        on: 's6_dip_cup',
        step: 10 * step,
        after: [step === 48 ? 46 : step - 1],
        appears: false,
        result: [{ sound: 'fang_effect', show: 'xg#-a' }],
      },
      {
        box: 'xg1..4-a',
        do: 'down',
        step,
        appears: false,
        tip: `${step - 39}-拖动雪糕到杯子，然后下滑雪糕`,
        keep: true,
        each: [
          { sound: 'dip_effect', by: { 'xg@-a': { y: -150 } } },
          { hide: 'xg@-a/plain', show: 'xg@-a/coated', wait: 0.2 },
          { by: { 'xg@-a': { y: 150 } } },
          { hide: ['xg@-a', 'xg@/plain'], show: 'xg@/coated', home: 'xg@', lock: 'xg@' },
        ],
      },
    ]),
  ],
};

function add(box: Name, step: number, tip: string, piece: Name, first: string): PlanMove {
  return {
    box,
    on: 's6_mix_glass',
    step,
    after: [],
    tip,
    first,
    result: [
      { sound: 'add_effect', hide: `${box}/yt`, show: piece, into: { [piece]: 'inGlass/*' }, back: true },
      { copy: { [piece]: 'lumps/*' } },
    ],
  };
}

const eat: PlanScene = {
  enter: [
    { sound: 'fang_effect', wait: 0.5 },
    { sound: 'finale_effect', loop: ['s7_final_show,main', 's7_haizi,main'], play: 's7_finale,finale', wait: 1.5 },
  ],
};

/** Ice lollies: whip egg milk and cream, melt chocolate, freeze the lollies, and dip them into chocolate with nuts. */
export class Level32001 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    touchSound: 'f31935/naqi_effect',
    scenes: [beatEggs, whipCream, strain, meltChocolate, freeze, coat, eat],
  };
}
registerComponent('Level-32001', Level32001);
