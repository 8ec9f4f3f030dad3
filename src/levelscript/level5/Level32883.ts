import { registerComponent } from '../../engine/index.ts';
import { atLeast } from '../common/kit/gestures.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene, Sound, Values } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** Falls into its place. */
const above: Values = { y: 70, opacity: -255 };

const answerPhone: PlanScene = {
  enter: [{ run: level => void level.playLevelSound('dianhua_effect', true) }],
  moves: [
    {
      box: 's1_touch_sj',
      do: 'touch',
      guide: true,
      result: [
        { run: level => level.stopLevelSound('dianhua_effect') },
        { hide: 's1_sj', show: 's1_shouji', loop: 's1_a,animation2', pose: 's1_tc_a' },
        { hum: 'tonghua_effect', wait: 3 },
      ],
    },
  ],
};

/** Steps of the fryer: it is on, each batch is in and out again. */
const HOT = 21;
const FRIES = { coated: 22, fried: 23, out: 24 };
const CRISPS = { fried: 25, out: 26 };

const fryPotatoes: PlanScene = {
  next: 's2_next',
  moves: [
    {
      box: 's2_touch_d',
      on: 's2_touch_td',
      first: '先削土豆皮',
      result: [
        { sound: 'qie_effect', play: 's2_k_a' },
        { sound: 'qie_effect', play: 's2_k_a', hide: 's2_touch_td/quan', show: ['s2_touch_td/qu', 's2_pi1..3'] },
        { by: { s2_pi1: { x: -120 }, s2_pi2: { y: -90 }, s2_pi3: { x: 120 } }, fadeOut: 's2_pi1..3', for: 0.4 },
      ],
    },
    {
      box: 's2_touch_td',
      on: 's2_touch_zj',
      first: '先把土豆放进切条机',
      result: [{ sound: 'fang_effect', show: 's2_guan', from: { 's2_zj/td': above } }],
    },
    {
      box: 's2_touch_zj_o',
      first: '先打开切条机',
      result: [
        { sound: 'kaiji_effect', show: 's2_zj/o', wait: 0.2 },
        { sound: 'jiqi_effect', shake: 's2_zj', by: { 's2_zj/td': { y: -60, scale: -0.6 } }, for: 1 },
        { hide: ['s2_zj/td', 's2_zj/o', 's2_guan'], from: { s2_touch_st: { y: 40 } } },
      ],
    },
    {
      box: 's2_touch_st',
      on: 's2_die_td',
      first: '先把薯条放回盘子',
      appears: false,
      result: [{ sound: 'fang_effect', show: 's2_touch_td_st', meanwhile: [{ by: { s2_zj: { x: -600 } }, for: 0.5 }] }],
    },
    {
      box: 's2_touch_mf',
      on: 's2_touch_td_st',
      first: '先撒面粉',
      step: FRIES.coated,
      result: [{ sound: 'safen_effect', pour: { s2_mf_a: 's2_touch_td_st/mf' } }],
    },
    {
      box: 's2_touch_zk_o',
      first: '先打开炸锅',
      step: HOT,
      after: [],
      result: [{ sound: 'kaiji_effect', show: 's2_pot/o', loop: 's2_qipao' }],
    },
    ...fry(
      'st',
      's2_touch_td_st',
      FRIES,
      [FRIES.coated, HOT],
      [{ sound: 'youza_effect', fadeOut: 's2_pot/st/sheng', fadeIn: 's2_pot/st/shu', for: 1 }],
    ),
    ...fry(
      'sp',
      's2_touch_sp',
      CRISPS,
      [HOT],
      [1, 2, 3].map(n => ({ sound: 'youza_effect', fadeOut: `s2_pot/sp/sheng/${n}`, fadeIn: `s2_pot/sp/shu/${n}`, for: 0.4 })),
    ),
    {
      box: 's2_touch_zk_c',
      after: [FRIES.out, CRISPS.out],
      result: [{ sound: 'kaiji_effect', fadeOut: ['s2_pot/o', 's2_qipao'], for: 0.5 }],
    },
  ],
  leave: [{ wait: 1 }],
};

/** There is room for one batch at a time. The skimmer brings it back to its plate. */
function fry(
  batch: 'st' | 'sp',
  box: Name,
  { fried, out }: { fried: number; out: number },
  after: number[],
  turnGolden: Beat[],
): PlanMove[] {
  const other = batch === 'st' ? 'sp' : 'st';
  const lifted = `s2_lao_${batch}`;
  return [
    {
      box,
      on: 's2_touch_zk',
      first: batch === 'st' ? '先炸薯条' : '先炸薯片',
      step: fried,
      after,
      when: level => !level.nodeOf(`s2_pot/${other}`).active,
      result: [{ sound: 'youzha_efffect', from: { [`s2_pot/${batch}`]: above }, meanwhile: [{ play: 's2_yan' }] }, ...turnGolden],
    },
    {
      box: 's2_touch_ls',
      on: 's2_touch_zk',
      first: '先用漏勺捞出来',
      step: out,
      after: [fried],
      result: [
        {
          sound: 'laoqi_effect',
          hide: `s2_pot/${batch}`,
          from: { [lifted]: { x: batch === 'st' ? 380 : 0, y: 300 } },
          for: 0.6,
        },
        { hide: lifted, show: `s2_cheng_${batch}`, home: 's2_touch_ls' },
      ],
    },
  ];
}

/** Steps that others wait for. */
const BUTTER = 31;
const BAG_OPEN = 32;
const CRANBERRIES = 33;
const STRAWBERRIES = 34;
const ON_TRAY = 35;

const makeCrisp: PlanScene = {
  next: 's3_next',
  moves: [
    stove({ n: 3, on: 's3_touch_lu_o', sound: 'kaiji_effect' }),
    {
      box: 's3_touch_hy',
      on: 's3_touch_pot',
      first: '先放黄油',
      step: BUTTER,
      result: [
        { from: { 's3_pot/hy': above }, wait: 0.7 },
        { sound: 'youzha_efffect', fadeOut: 's3_pot/hy', fadeIn: 's3_pot/y', meanwhile: [{ play: 's3_pot/s3_yan' }], for: 0.3 },
      ],
    },
    {
      box: 's3_touch_mht_s',
      do: 'right',
      first: '先打开棉花糖',
      step: BAG_OPEN,
      after: [],
      result: [{ sound: 'daizi_effect', fadeIn: 's3_touch_mht', for: 0.2 }],
    },
    {
      box: 's3_touch_mht',
      on: 's3_touch_pot',
      first: '先放棉花糖',
      after: [BUTTER, BAG_OPEN],
      appears: false,
      result: [
        { pour: { s3_mht_a: 's3_pot/mht' }, meanwhile: [{ by: { s3_c1: { x: 750 } }, from: { s3_c2: { x: 750 } }, for: 0.3 }], wait: 0.8 },
        { sound: 'youza_effect', fadeOut: ['s3_pot/mht', 's3_pot/y'], fadeIn: 's3_pot/rong', for: 0.5 },
      ],
    },
    addPowder([{ wait: 0.8 }, { fadeOut: 's3_pot/f', fadeIn: 's3_pot/tf', for: 0.5 }, { hide: 's3_pot/rong' }]),
    {
      box: 's3_touch_ls_2',
      on: 's3_touch_pot',
      first: '先放蔓越莓',
      step: CRANBERRIES,
      result: [
        { sound: 'fang_effect', from: { 's3_pot/ls_2': above } },
        { hum: 'jiaoban_effect', loop: 's3_cz_a', fadeOut: 's3_pot/ls_2', fadeIn: 's3_pot/cmq', for: 0.7 },
        { hide: 's3_pot/tf', fadeIn: ['s3_touch_pot_cmq', 's3_cmqDie', 's3_touch_cmq'] },
      ],
    },

    // the strawberries get their coat in the wok, or some of the mass is brought to them
    {
      box: 's3_touch_cmq',
      on: 's3_touch_pot',
      first: '先蘸草莓',
      step: STRAWBERRIES,
      appears: false,
      result: [{ sound: 'fang_effect', fadeOut: 's3_touch_pot_cmq', fadeIn: 's3_zhan' }],
    },
    {
      box: 's3_touch_pot_cmq',
      on: 's3_touch_die_2',
      picture: false,
      after: [CRANBERRIES],
      optional: true,
      appears: false,
      result: [{ sound: 'fang_effect', fadeOut: 's3_touch_cmq', fadeIn: 's3_zhan' }, { done: [STRAWBERRIES] }],
    },
    { ...addPowder([]), after: [STRAWBERRIES] },
    stir([{ fadeOut: ['s3_pot/f', 's3_pot/cmq'], fadeIn: 's3_pot/dg' }]),
    add(3, '先放花生'),
    stir([{ fadeOut: 's3_pot/dg/ls_3', fadeIn: 's3_sheng1' }]),
    add(1, '先放饼干'),
    add(4, '先放蓝莓', [
      { wait: 0.5 },
      {
        hum: 'jiaoban_effect',
        loop: 's3_s_a',
        shake: 's3_pot/dg',
        fadeOut: ['s3_pot/dg/ls_1', 's3_pot/dg/ls_4'],
        fadeIn: 's3_hun2',
        for: 0.8,
      },
    ]),
    addPowder([{ fadeOut: 's3_pot/f' }, { hide: 's3_pot/dg', show: 's3_touch_dg' }]),
    {
      box: 's3_touch_dg',
      on: 's3_pan',
      first: '先把糖团拖到盘子里',
      step: ON_TRAY,
      appears: false,
      result: [{ sound: 'naqi_effect', from: { 's3_pan/dg': above } }],
    },
    {
      box: 's3_touch_d',
      on: 's3_pan',
      result: [
        ...[1, 2, 3].flatMap((): Beat[] => [
          { sound: 'huadao_effect', play: 's3_k_a' },
          { by: { s3_k_a: { x: 110 } }, for: 0 },
        ]),
        { fadeOut: 's3_pan/dg', fadeIn: 's3_pan/kuai/1..4' },
      ],
    },
    stove({ n: 3, off: 's3_touch_lu_c', sound: 'kaiji_effect', after: [ON_TRAY] }),
  ],
  leave: [{ wait: 1 }],
};

/** Milk powder is poured into the wok, and lies there until something comes of it. */
function addPowder(result: Beat[]): PlanMove {
  return {
    box: 's3_touch_nf',
    on: 's3_touch_pot',
    first: '先加奶粉',
    result: [{ sound: 'safen_effect', pour: { s3_nf_a: 's3_pot/f' }, for: 0.2 }, { home: 's3_touch_nf' }, ...result],
  };
}

function add(food: number, first: string, result: Beat[] = []): PlanMove {
  return {
    box: `s3_touch_ls_${food}`,
    on: 's3_touch_pot',
    first,
    result: [{ sound: 'fang_effect', from: { [`s3_pot/dg/ls_${food}`]: above } }, ...result],
  };
}

function stir(result: Beat[]): PlanMove {
  return {
    box: 's3_touch_gc',
    on: 's3_touch_pot',
    first: '先搅匀',
    result: [{ hum: 'jiaoban_effect', loop: 's3_cz_a', for: 0.7, meanwhile: result }, { home: 's3_touch_gc' }],
  };
}

/** Steps of the two compartments and of the glasses. */
const UPPER = 41;
const LOWER = 42;
const SODA = 43;

const mixDrinks: PlanScene = {
  next: 's4_next',
  moves: [
    ...chill('s', 'xb', UPPER),
    ...chill('x', 'mzj', LOWER),
    pour('s', 'xb', 'daoqishui_effect', { step: SODA, after: [UPPER], first: '先倒汽水' }),
    pour('x', 'mzj', 'daoshui_effect', { after: [LOWER, SODA] }),
    {
      box: 's4_touch_bhy',
      on: 's4_beizi',
      after: [],
      result: [1, 2, 3, 4, 5].map(n => ({ sound: 'naqi_effect', from: { [`s4_jb_${n}/bhy`]: above }, for: 0.2 })),
    },
  ],
  leave: [{ wait: 1 }],
};

type Door = 's' | 'x';

function openDoor(door: Door): Beat {
  return {
    sound: door === 's' ? 'kaibingxiang_effect' : 'xiamen_effect',
    fadeOut: `s4_bx/${door}mg`,
    fadeIn: `s4_bx/${door}mk`,
    for: 0.2,
  };
}

function closeDoor(door: Door): Beat {
  return { sound: 'guanmen_effect', fadeOut: `s4_bx/${door}mk`, fadeIn: `s4_bx/${door}mg`, for: 0.2 };
}

/** The upper or the lower compartment of the fridge makes its bottle cold. */
function chill(door: Door, bottle: Name, cold: number): PlanMove[] {
  const shut = `s4_touch_bx_${door}mg`;
  const open = `s4_touch_bx_${door}mk`;
  const [nth, side, drink] = door === 's' ? [1, '上', '汽水'] : [2, '下', '梅子酒'];
  const first = `先打开${side}面的门`;
  return [
    { box: shut, do: 'right', first, after: [], keep: true, result: [{ hide: shut }, openDoor(door)] },
    {
      box: `s4_touch_${bottle}`,
      on: `s4_bx/${door}`,
      first: `先把${drink}放进去`,
      result: [{ sound: door === 's' ? 'fang_effect' : 'naqi_effect', fadeIn: `s4_bx/${bottle}`, fadeOut: `s4_ying${nth}`, for: 0.2 }],
    },
    {
      box: open,
      do: 'left',
      first: '先关上门',
      result: [
        closeDoor(door),
        { hum: 'f31956/shizhong_effect', loop: `s4_clock_${nth}`, for: 1.5 },
        { meanwhile: [{ tick: `s4_gou${nth}` }] },
      ],
    },
    {
      box: shut,
      do: 'right',
      first,
      step: cold,
      result: [openDoor(door), { hide: `s4_bx/${bottle}`, show: `s4_touch_bx_${bottle}` }],
    },
  ];
}

/** The bottle passes over all five glasses, and goes back into the fridge. */
function pour(door: Door, bottle: Name, sound: Name, order: Pick<PlanMove, 'step' | 'after' | 'first'>): PlanMove {
  const pouring = `s4_${bottle}_a`;
  return {
    box: `s4_touch_bx_${bottle}`,
    on: 's4_beizi',
    ...order,
    appears: false,
    result: [
      {
        hum: sound,
        loop: pouring,
        by: { [pouring]: { x: 572 } },
        for: 2,
        meanwhile: [1, 2, 3, 4, 5].map(n => ({ fadeIn: `s4_jb_${n}/${bottle}`, for: 0.4 })),
      },
      { show: `s4_bx/${bottle}`, ...closeDoor(door) },
    ],
  };
}

/** Steps that others wait for. */
const SPICED = 51;
const OVEN_OPEN = 52;
const CORN = 53;
const CORN_OUT = 54;
const WINGS_IN = 55;
const TIN_IN = 56;

const useOven: PlanScene = {
  next: 's5_next',
  moves: [
    {
      box: ['s5_touch_alf', 's5_touch_fm', 's5_touch_hj', 's5_touch_zm'],
      on: 's5_touch_wan',
      first: '先给鸡翅放齐调料',
      step: SPICED,
      times: 4,
      alongside: true,
      each: [{ lock: 's5_touch_wan', sound: 'liao@_effect', pour: { 's5_sa@': 's5_touch_wan/liao/@' } }],
      result: [
        { hum: 'rou_effect', loop: 's5_s_a', fadeOut: 's5_touch_wan/liao', fadeIn: 's5_touch_wan/jy_2', for: 1 },
        { unlock: 's5_touch_wan' },
      ],
    },
    { ...openOven(), step: OVEN_OPEN },
    {
      box: 's5_touch_y',
      on: 's5_touch_hz',
      first: '先放玉米',
      step: CORN,
      after: [],
      result: [{ sound: 'fang_effect', fadeIn: 's5_touch_hz/y' }, { hide: 's5_touch_hz/j' }],
    },
    {
      box: 's5_touch_hz',
      on: 's5_touch_lu',
      first: '先烤玉米',
      after: [OVEN_OPEN, CORN],
      result: [{ sound: 'fang_effect', fadeIn: 's5_lu/hz' }],
    },
    closeOven('kaoxiang_effect'),
    bake(1, [{ hide: 's5_lu/hz/y', show: 's5_lu/hz/y2' }]),
    openOven([{ hide: 's5_lu/hz', show: 's5_touch_lu_y' }]),
    {
      box: 's5_touch_lu_y',
      on: 's5_hzwei',
      first: '先拿出烤盘',
      step: CORN_OUT,
      appears: false,
      result: [
        { lock: 's5_touch_hz', sound: 'safen_effect', hide: 's5_touch_hz/y', show: 's5_touch_hz/y2', home: 's5_touch_hz', play: 's5_sa5' },
        { unlock: 's5_touch_hz' },
      ],
    },
    {
      box: 's5_touch_x',
      on: 's5_touch_hz',
      first: '先放虾',
      result: [
        { sound: 'fang_effect', fadeOut: 's5_touch_hz/y2', fadeIn: 's5_touch_hz/x', for: 0.3 },
        { hum: 'rou_effect', loop: 's5_s_a2', for: 0.8 },
      ],
    },
    {
      box: 's5_touch_hz',
      on: 's5_touch_lu',
      first: '先放烤盘',
      step: TIN_IN,
      result: [{ sound: 'naqi_effect', hide: 's5_lu/hz/y2', show: 's5_lu/hz/x', fadeIn: 's5_lu/hz' }],
    },
    {
      box: 's5_touch_wan',
      on: 's5_touch_lu',
      first: '先放鸡翅',
      step: WINGS_IN,
      after: [CORN_OUT],
      result: [{ sound: 'fang_effect', fadeIn: 's5_lu/wan' }],
    },
    { ...closeOven('kaibingxiang_effect'), after: [TIN_IN, WINGS_IN] },
    bake(3, [{ sound: 'wancheng_effect', fadeOut: ['s5_lu/wan/s5_sheng', 's5_lu/hz/x'], fadeIn: ['s5_lu/wan/shu', 's5_lu/hz/shu'] }]),
    {
      box: 's5_touch_lu_o_e',
      do: 'down',
      result: [{ sound: 'kaibingxiang_effect', hide: 's5_lu/c', show: 's5_lu/o' }, { play: 's5_lu/yan1' }],
    },
  ],
};

function openOven(result: Beat[] = []): PlanMove {
  return {
    box: 's5_touch_lu_o',
    do: 'down',
    first: '先打开烤箱',
    keep: true,
    result: [{ sound: 'kaoxiang_effect', hide: ['s5_touch_lu_o', 's5_lu/c'], show: 's5_lu/o' }, ...result],
  };
}

function closeOven(sound: Sound): PlanMove {
  return {
    box: 's5_touch_lu_c',
    do: 'up',
    first: '先关上烤箱',
    keep: true,
    result: [{ sound, hide: ['s5_touch_lu_c', 's5_lu/o'], show: 's5_lu/c' }],
  };
}

/** The oven glows while its bar fills up. */
function bake(seconds: number, result: Beat[]): PlanMove {
  return {
    box: 's5_touch_lu_so',
    first: '先打开开关',
    keep: true,
    result: [
      { sound: 'kaiji_effect', hide: 's5_touch_lu_so', show: ['s5_lu/o1', 's5_lu_bar'], fadeIn: 's5_lu/cr', for: 0.2 },
      ...[1, 2, 3].map(n => ({ fadeIn: `s5_lu_bar/${n}`, for: seconds / 3 })),
      { hide: ['s5_lu/o1', 's5_lu_bar', 's5_lu_bar/1..3', 's5_lu/cr'] },
      ...result,
    ],
  };
}

const celebrate: PlanScene = {
  enter: [
    {
      // it goes on until the card of the win comes
      run: level => void level.playLevelSound('paidui_effect', true, 0.7),
      loop: ['s6_pengyou1,animation2', 's6_pengyou2,animation2', 's6_a,animation2'],
      wait: 2,
    },
  ],
  tick: false,
  hint: false,
};

/** Party snacks: fries and crisps, marshmallow crisp, cold drinks, and chicken wings from the oven. */
export class Level32883 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'game_success1' },
    pickSound: 'naqi_effect',
    swipe: atLeast(60),
    scenes: [answerPhone, fryPotatoes, makeCrisp, mixDrinks, useOven, celebrate],
  };
}
registerComponent('Level-32883', Level32883);
