import { clock, registerComponent } from '../../engine/index.ts';
import { atLeast } from '../common/kit/gestures.ts';
import { hurried } from '../common/kit/hurried.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene, Values } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** Falls into its place. */
const above: Values = { y: 80, opacity: -255 };

/** The cook grumbles and pulls the blanket up again, though not all the way; without it he remembers the snails. */
const wakeCook: PlanScene = {
  moves: [
    {
      box: 's1_touch_swipe',
      do: 'down',
      inside: true,
      keep: true,
      result: [
        { sound: 'bei_effect', by: { s1_bei: { y: -190 } }, for: 0.3 },
        { sound: 'bo_effect', pose: 's1_role_a,animation2', fadeIn: 's1_grumble' },
        { sound: 'bei_effect', by: { s1_bei: { y: 90 } }, for: 0.3 },
        { loop: 's1_role_a' },
      ],
    },
    {
      box: 's1_touch_swipe',
      do: 'down',
      inside: true,
      result: [
        {
          sound: ['bei_effect', 'xitianluo_effect'],
          hide: ['s1_role_a', 's1_grumble', 's1_meng'],
          by: { s1_bei: { y: -800 } },
          pose: 's1_xing,animation2',
        },
        { sound: 'bo_effect', show: 's1_tianluo', pose: 's1_xing,animation3' },
        { sound: ['bo_effect', 'shuitakaixin_effect'], show: 's1_longtou', loop: 's1_xing,animation4' },
      ],
    },
  ],
};

const washSnails: PlanScene = {
  next: 's2_next',
  enter: [{ hide: 's2_coverBox', show: 's2_plugged' }],
  moves: [
    // nobody needs it yet, but it works
    { box: 's2_faucetBox', step: 0, keep: true, each: [{ sound: 'liushui_effect', loop: 's2_waterSk', for: 0.4 }] },
    {
      box: 's2_touch_fsl_1..4',
      on: 's2_touch_bin_area',
      alongside: true,
      step: 21,
      after: [],
      times: 4,
      first: '先扔掉福寿螺',
      land: true,
      appears: false,
      each: [
        { sound: 'diu_effect', to: { 's2_touch_fsl_#': { scale: 0 } }, for: 0.2 },
        { hide: 's2_touch_fsl_#', react: 's2_bin,animation2' },
      ],
    },
    {
      box: 's2_touch_ls_1..5',
      on: 's2_platformNode',
      step: 22,
      after: [],
      times: 5,
      first: '先挑出螺蛳',
      each: [{ sound: 'fang_effect', fadeIn: 's2_touch_xsc_ls_#', for: 0.2 }],
    },
    {
      after: [21, 22],
      result: [
        {
          by: { s2_sort_prop: { x: -800 }, s2_bin: { x: 300 } },
          fadeIn: ['s2_touch_cb_area', 's2_touch_jd', 's2_touch_pz'],
          for: 0.5,
          wait: 0.5,
        },
        { sound: 'liushui_effect', loop: 's2_waterSk', fadeIn: 's2_water', for: 1.5 },
        { fadeOut: 's2_mud1..5' },
      ],
    },
    {
      box: 's2_touch_xsc_ls_1..5',
      on: 's2_touch_cb_area',
      step: 23,
      times: 5,
      appears: false,
      each: [{ sound: 'fang_effect', fadeIn: 's2_cb_ls/#', for: 0.2 }],
    },
    {
      box: 's2_centerCoverBox',
      step: 24,
      first: '先把水放掉',
      result: [{ sound: 'liushui_effect', fadeOut: ['s2_water', 's2_plugged'], for: 0.6 }],
    },
    {
      box: ['s2_touch_cb_turn_5', 's2_touch_cb_turn_1', 's2_touch_cb_turn_3'],
      do: 'right',
      keep: true,
      sweeps: true,
      first: '先把螺蛳转正',
      after: [23],
      times: 3,
      each: [{ sound: 'zhuan_effect', to: { 's2_cb_ls/#': { angle: 0 } }, for: 0.3 }],
    },
    { box: 's2_touch_jd', on: 's2_touch_cb_area', first: '先剪掉尾尖', result: [4, 1, 3, 2, 5].flatMap(cutTip) },
    {
      box: 's2_touch_cb_ls_ja_1..5',
      on: 's2_touch_pz',
      step: 25,
      first: '先把螺蛳放进盆里',
      times: 5,
      appears: false,
      each: [{ sound: 'fang_effect', fadeIn: 's2_pz_inner/#', for: 0.2 }],
    },
    {
      box: 's2_touch_pz',
      on: 's2_platformNode',
      after: [24, 25],
      result: [
        { sound: 'fang_effect', show: 's2_xsc_pz', wait: 0.5 },
        { sound: 'liushui_effect', loop: 's2_waterSk', fadeIn: 's2_xsc_pz/muddy', for: 0.5 },
        hurried('s2_rub', 2, { hum: 'paopao_effect', loop: 's2_xsc_pz/bubbles' }),
        { loop: 's2_waterSk', fadeOut: 's2_xsc_pz/muddy', fadeIn: ['s2_xsc_pz/clean', 's2_daoTip'], for: 0.5 },
      ],
    },
    {
      box: 's2_touch_xsc_s',
      do: 'down',
      result: [
        { sound: 'daoshui_effect', hide: ['s2_xsc_pz', 's2_xsc_pz/clean', 's2_daoTip'], play: 's2_pour_out_a' },
        { show: 's2_xsc_pz', play: 's2_clearSk' },
      ],
    },
  ],
};

function cutTip(n: number): Beat[] {
  const snail = `s2_cb_ls/${n}`;
  return [
    { to: { s2_jd_a: snail }, for: 0 },
    { sound: 'jiandao_effect' },
    hurried('s2_snip', 0.5, { loop: 's2_jd_a' }),
    {
      hide: snail,
      show: `s2_touch_cb_ls_ja_${n}`,
      meanwhile: [
        { by: { [`s2_touch_cb_ls_ja_${n}`]: { y: 18 } }, for: 0.08 },
        { by: { [`s2_touch_cb_ls_ja_${n}`]: { y: -18 } }, for: 0.1 },
      ],
    },
  ];
}

/** From a dish into the pot. */
const add = (food: string, name: string): PlanMove => ({
  first: `先放${name}`,
  box: `s3_touch_die_${food}`,
  on: 's3_pot',
  result: [{ sound: 'xiayouguo_effect', hide: `s3_touch_die_${food}/yt`, from: { [`s3_pot/${food}`]: above }, for: 0.4, back: true }],
});
/** From a bowl into the pot. */
const pour = (liquid: string, name: string): PlanMove => ({
  first: `先倒${name}`,
  box: `s3_touch_wan_${liquid}`,
  on: 's3_pot',
  result: [
    { sound: 'daoshui_effect', hide: `s3_touch_wan_${liquid}/yt`, pour: { [`s3_pot/pour_${liquid}`]: `s3_pot/${liquid}` }, back: true },
  ],
});

/** Spices first, in any order; then one thing after the other, as each needs what the one before did to the oil. */
const cookBase: PlanScene = {
  next: 's3_next',
  moves: [
    stove({ n: 3, on: 's3_touch_lu_o', sound: 'kaiji_effect', after: [] }),
    { ...pour('y', '油'), step: 31 },
    {
      after: [31],
      step: 32,
      result: [
        { play: 's3_pot/steam_a', wait: 0.3 },
        { sound: 'xiayouguo_effect', show: 's3_pot/oil_hot' },
      ],
    },
    { ...add('jiang', '豆酱'), step: 33, after: [32] },
    { ...add('xml', '鲜辣椒'), step: 34, after: [32], each: [{ run: fry }] },
    { ...add('dl', '八角'), step: 35, after: [32], each: [{ run: fry }] },
    { ...pour('mj', '料酒'), after: [33, 34, 35] },
    { ...add('ljg', '干辣椒'), each: [{ meanwhile: [{ wait: 0.4 }, { fadeIn: 's3_pot/y2', play: 's3_pot/yan1' }] }] },
    pour('jy', '酱油'),
    add('ls', '螺蛳'),
    { ...add('fz', '腐竹'), step: 36 },
    { after: [36], result: [{ by: { s3_row: { x: -750 } }, from: { s3_c2: { x: 750 } }, for: 0.3, meanwhile: [{ play: 's3_pot/yan1' }] }] },
    { ...pour('hy', '蚝油'), step: 37, after: [36] },
    {
      box: 's3_touch_wan_bt1..2',
      on: 's3_pot',
      step: 38,
      after: [36],
      times: 2,
      each: [{ sound: 'fang_effect', from: { 's3_pot/bt#': above }, for: 0.4 }],
    },
    {
      after: [37, 38],
      result: [
        // the wok needs room above the casserole
        { by: { s3_tuopan: { x: -800 }, s3_c2: { x: -800 }, s3_sha: { y: -200 } }, for: 0.5 },
        hurried('s3_stir', 1, { to: { s3_touch_pot: { opacity: 255 } } }),
        { hide: ['s3_pot', 's3_c_a'], meanwhile: [{ play: 's3_steam_a' }] },
      ],
    },
    {
      box: 's3_touch_lid_area',
      do: 'up',
      first: '先打开盖子',
      result: [{ sound: 'gai_effect', by: { s3_gz: { y: 120, opacity: -255 } }, for: 0.4 }],
    },
    {
      box: 's3_touch_pot',
      on: 's3_gzt',
      appears: false,
      result: [
        { sound: 'dao_effect', pour: { s3_dsg_a: 's3_touch_gzt' }, lock: 's3_touch_gzt' },
        { hide: 's3_gzt', unlock: 's3_touch_gzt' },
      ],
    },
    {
      box: 's3_touch_gzt',
      on: 's3_touch_lu_area',
      land: true,
      appears: false,
      result: [
        {
          sound: 'fang_effect',
          hum: 'f32865/shizhong_effect',
          show: 's3_clock',
          by: { s3_clockHand: { angle: -720 } },
          for: 2,
          meanwhile: [{ wait: 0.5 }, { loop: 's3_boil_a' }],
        },
        { hide: 's3_clock' },
      ],
    },
  ],
};

/** From the first spice on it is stirred: the pot bobs, and so does all that is in it. */
function fry(level: PlanLevel): void {
  const [pot, spatula] = ['s3_pot', 's3_c_a'].map(name => level.nodeOf(name));
  const foods = ['jiang', 'xml', 'dl', 'ljg', 'ls', 'fz', 'bt1', 'bt2'].map(food => level.nodeOf(`s3_pot/${food}`));
  if (spatula.active) return;
  void level.play([{ loop: 's3_c_a' }]);
  void level.eachFrame(() => {
    const bob = (late: number) => (spatula.active ? 5 - 5 * Math.cos(clock.now * 14 - late) : 0);
    pot.nudgeY = bob(0);
    for (const [i, food] of foods.entries()) food.nudgeY = bob(i);
    return !spatula.active;
  });
}

const fryEgg: PlanScene = {
  next: 's4_next',
  moves: [
    {
      box: 's4_touch_dan_1..2',
      on: 's4_touch_wan',
      first: '先打两个鸡蛋',
      after: [],
      times: 2,
      each: [
        { nth: 2, meanwhile: [{ fadeOut: 's4_dan_p' }] },
        { sound: 'jidan_effect', play: 's4_crack#_a' },
        { nth: 1, meanwhile: [{ fadeIn: 's4_touch_wan/dy' }] },
        { fadeIn: 's4_touch_wan/yolk#', for: 0.2 },
      ],
    },
    {
      box: 's4_touch_kz',
      on: 's4_touch_wan',
      first: '先打散蛋液',
      result: [
        hurried('s4_stir', 2, {
          hum: 'jiaoban_effect',
          loop: 's4_touch_wan/dd_a',
          to: { 's4_touch_wan/yolk1..2': { y: 30, scale: 0 }, 's4_touch_wan/beaten': { opacity: 255 } },
        }),
        { hide: ['s4_touch_wan/yolk1..2', 's4_touch_wan/dy'], show: 's4_touch_kz_b' },
      ],
    },
    stove({ n: 4, on: 's4_touch_lu_o', sound: 'kaiji_effect' }),
    {
      box: 's4_touch_y',
      on: 's4_pot',
      first: '先倒油',
      result: [
        {
          sound: 'daoshui_effect',
          hide: 's4_touch_y/yt',
          pour: { 's4_pot/pour_oil_a': 's4_pot/y' },
          back: true,
          meanwhile: [{ wait: 2 }, { sound: 'xiayouguo_effect', show: 's4_pot/heat_a', play: 's4_pot/steam_a' }],
        },
      ],
    },
    { box: 's4_touch_ls', on: 's4_pot', first: '先放漏勺', result: [{ sound: 'fang_effect', show: 's4_pot/ls' }] },
    {
      box: 's4_touch_wan',
      on: 's4_pot',
      first: '先倒蛋液',
      result: [
        // it fills the skimmer, and drips through it into the oil
        { sound: 'daoshui_effect', hide: 's4_touch_wan/beaten', pour: { 's4_pot/pour_egg_a': 's4_pot/full' }, back: true },
        {
          sound: 'xiayouguo_effect',
          fadeOut: 's4_pot/full',
          fadeIn: 's4_pot/fry_a',
          by: { 's4_pot/ls': { y: 110, opacity: -255 } },
          for: 0.5,
          meanwhile: [{ play: 's4_pot/steam_a' }],
        },
        { hide: 's4_pot/ls', home: 's4_touch_ls2', wait: 1.2 },
      ],
    },
    { box: 's4_touch_ls2', on: 's4_pot', first: '先放漏勺', result: [{ sound: 'fang_effect', show: 's4_pot/ls2' }] },
    {
      box: 's4_touch_kz_b',
      on: 's4_pot',
      result: [
        { sound: ['fang_effect', 'xiayouguo_effect'] },
        hurried('s4_fold', 2, { loop: 's4_pot/kz', to: { 's4_pot/jd': { opacity: 255 } } }),
        { hide: ['s4_pot/ls2', 's4_pot/fry_a'], home: ['s4_touch_ls2', 's4_touch_kz_b'], play: 's4_pot/steam_a' },
      ],
    },
    stove({ n: 4, off: 's4_touch_lu_off', boils: 's4_pot/heat_a', sound: 'guan_effect', result: [{ wait: 0.25 }] }),
  ],
};

/** Each food has a colander of its own, in which it boils for a while. */
const boil = (n: number, food: Name): PlanMove[] => [
  {
    box: `s5_touch_ls_${n}`,
    on: 's5_pot',
    first: '先放漏勺',
    step: 50 + n,
    after: [],
    result: [{ sound: 'loushao_effect', fadeIn: `s5_c1/ls_${n}`, for: 0.2 }],
  },
  {
    box: food,
    on: 's5_pot',
    step: 52 + n,
    first: '先烫熟',
    result: [
      {
        sound: 'loushao_effect',
        hide: `${food}/yt`,
        show: `s5_c1/raw${n}`,
        back: true,
        meanwhile: [
          { loop: `s5_c1/pao${n}`, fadeOut: `s5_c1/raw${n}`, fadeIn: `s5_c1/soft${n}`, for: 3 },
          { hide: [`s5_c1/ls_${n}`, `s5_c1/soft${n}`], show: `s5_touch_pot_ls_${n}` },
        ],
      },
    ],
  },
  {
    box: `s5_touch_pot_ls_${n}`,
    on: 's5_touch_wan',
    step: 54 + n,
    first: '先把煮好的放进碗里',
    appears: false,
    result: [{ sound: 'fang_effect', show: `s5_ls${n}_item`, fadeIn: `s5_wan/food${n}` }],
  },
];

const addTopping: Beat = {
  sound: 'fang_effect',
  hide: ['s5_name#', 's5_touch_xl_#/yt'],
  back: true,
  meanwhile: [{ from: { 's5_wan/xl#': above }, for: 0.4 }],
};

/** The soup goes over all toppings but the egg, which would soak it up. */
const fillBowl: PlanScene = {
  next: 's5_next',
  moves: [
    ...boil(1, 's5_touch_fs'),
    ...boil(2, 's5_touch_qc'),
    {
      after: [55, 56],
      step: 57,
      result: [
        {
          by: { s5_c1: { x: -750 }, s5_touch_fs: { x: -750 }, s5_touch_qc: { x: -750 } },
          from: { s5_c_right: { x: 750 }, s5_c_left: { x: -750 } },
          for: 0.3,
        },
      ],
    },
    {
      box: ['s5_touch_xl_1', 's5_touch_xl_3..5'],
      on: 's5_touch_wan',
      step: 58,
      after: [57],
      times: 4,
      first: '先放齐四种配料',
      each: [addTopping],
    },
    {
      box: 's5_touch_ls_3',
      on: 's5_sha',
      first: '先舀一勺汤',
      step: 59,
      after: [57],
      wanted: level => level.isMade(58),
      result: [{ sound: 'loushao_effect', play: 's5_dt_a' }, { show: 's5_touch_pot_ls_3' }],
    },
    {
      box: 's5_touch_pot_ls_3',
      on: 's5_touch_wan',
      first: '先浇汤',
      after: [58, 59],
      appears: false,
      result: [
        { sound: 'dao_effect', play: 's5_wan/lift_3', fadeIn: ['s5_wan/t', 's5_wan/luo'] },
        { home: 's5_touch_ls_3', loop: 's5_wan/yan_a' },
      ],
    },
    { box: 's5_touch_xl_2', on: 's5_touch_wan', first: '先放炸蛋', result: [addTopping, { wait: 0.4 }] },
    { box: 's5_touch_kz', on: 's5_touch_wan', result: [{ sound: 'shangcai_effect', show: 's5_wan/kz', play: 's5_xing' }] },
  ],
  leave: [{ fadeOut: 's5_wan/yan_a', wait: 1 }, { copy: { s5_wan: 's6_tang' } }],
};

const eat: PlanScene = {
  enter: [
    { hide: 's6_tang', into: { s5_wan: 's6_wan' }, sound: 'meiwei_effect', play: 's6_open_a' },
    {
      sound: 'f32121/shuitakaixin_effect',
      pose: 's6_a,animation2',
      hide: 's5_wan/kz',
      show: 's6_kz',
      meanwhile: [{ by: { s6_kz: { y: 235 } }, for: 0.5 }, { to: { s6_fen: { scale: 0 } }, for: 0.4 }, { fadeOut: 's6_kz' }],
    },
    { loop: 's6_a,animation3', wait: 1 },
  ],
  tick: false,
};

/** What was made stays in view for a moment. */
const cooking = [wakeCook, washSnails, cookBase, fryEgg, fillBowl].map(scene => ({ leave: [{ wait: 1 }], ...scene }));

/** River-snail noodles: wake the cook, sort and wash the snails, cook the soup, fry an egg, fill the bowl. */
export class Level32881 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'game_success1' },
    pickSound: 'naqi_effect',
    swipe: atLeast(60),
    scenes: [...cooking, eat],
  };
}
registerComponent('Level-32881', Level32881);
