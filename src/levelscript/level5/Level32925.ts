import { registerComponent } from '../../engine/index.ts';
import { atLeast } from '../common/kit/gestures.ts';
import type { Beat, Clip, Name, Plan, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const milkCow: PlanScene = {
  enter: [
    { loop: 's1_st_a,animation2' },
    { sound: 'niujiao_effect', to: { s1_st_a: 's1_p2' }, for: 1 },
    { sound: 'fang_effect', hide: 's1_st_a:s1_load', fadeIn: 's1_t', for: 0.2 },
    { to: { s1_st_a: 's1_p1' }, for: 1 },
    { loop: 's1_st_a' },
  ],
  moves: [
    {
      box: 's1_touch_nn',
      do: 'down',
      inside: true,
      times: 5,
      each: [
        { sound: 'nainiu_effect', react: 's1_n_a,animation2', show: ['s1_nn', 's1_milk'], by: { s1_milk: { scale: 0.1 } }, for: 0.35 },
        { hide: 's1_nn' },
      ],
    },
  ],
  leave: [
    { loop: 's1_st_a,animation2', to: { s1_st_a: 's1_p2' }, for: 1 },
    { sound: 'naqi_effect', hide: ['s1_t', 's1_milk'], show: 's1_st_a:s1_full', pose: 's1_st_a,animation3' },
    { loop: 's1_st_a,animation2', by: { s1_st_a: { x: 700 } }, for: 1 },
  ],
};

const whipCream: PlanScene = {
  next: 's2_next',
  enter: [{ lock: 's2_t' }],
  moves: [
    { box: 's2_ms', on: 's2_t', first: '先倒桶里的牛奶', result: [{ sound: 'daoshui_effect', pour: { s2_ms_a: 's2_t/ms' } }] },
    { box: 's2_ln', on: 's2_t', first: '先倒炼乳', result: [{ sound: 'dao_effect', pour: { s2_ln_a: 's2_t/ln' } }] },
    { box: 's2_nl', on: 's2_t', first: '先放奶酪', result: [{ sound: 'fang_effect', pour: { s2_nl_a: 's2_t/nl' } }] },
    { box: 's2_ny', on: 's2_t', first: '先倒奶油', result: [{ sound: 'dao_effect', pour: { s2_ny_a: 's2_t/ny' } }, { unlock: 's2_t' }] },
    { box: 's2_t', on: 's2_place', first: '先放好碗', land: true, picture: ['s2_t', 's2_m'], result: [{ sound: 'fang_effect' }] },
    {
      box: 's2_touch_m_o',
      keep: true,
      result: [
        { sound: 'kai_effect', show: 's2_touch_m_o/o' },
        {
          hum: 'posui_effect',
          shake: 's2_m',
          loop: 's2_whisk,animation2',
          fadeOut: ['s2_t/ln', 's2_t/nl', 's2_t/ny'],
          fadeIn: 's2_t/r',
          for: 2,
        },
        { show: 's2_whisk', hide: 's2_touch_m_o/o', react: 's2_cook,animation2', wait: 1 },
      ],
    },
  ],
};

const SCOOP = 31;
const EGGS = 32;
const SUGAR_IN_WHITES = 33;
const SUGAR_IN_YOLKS = 34;
const LEMON_CUT = 35;
const WHITES_BEATEN = 36;
const YOLKS_BEATEN = 37;

const beatEggs: PlanScene = {
  next: 's3_next',
  enter: [{ lock: 's3_w2' }],
  moves: [
    {
      box: 's3_jd1..2',
      on: 's3_w1',
      // the other bowl does as well
      within: 400,
      step: EGGS,
      times: 2,
      after: [],
      first: '先打两个鸡蛋',
      each: [
        { sound: 'jidan_effect', play: 's3_jd_a' },
        { nth: 1, fadeIn: 's3_w1/dq' },
        { from: { 's3_w2/d#': { x: -360, y: 110 } }, by: { 's3_w1/dq': { scale: 0.1 } }, for: 0.5 },
      ],
    },
    {
      box: 's3_sz',
      on: 's3_d1',
      step: SCOOP,
      after: [],
      first: '先加够糖',
      result: [
        { sound: 'shaozi_effect', home: 's3_sy', by: { 's3_d1/r': { scale: -0.2 } }, for: 0.25 },
        { nth: 3, hide: 's3_d1/r' },
      ],
    },
    {
      box: 's3_sy',
      on: 's3_w1',
      step: SUGAR_IN_WHITES,
      times: 2,
      after: [EGGS, SCOOP],
      first: '先给粉红碗加糖',
      appears: false,
      each: [{ sound: 'shaozi_effect', play: 's3_sz1_a', fill: 's3_w1/t' }, { reopen: [SCOOP] }],
      result: [spoonUnless(SUGAR_IN_YOLKS)],
    },
    {
      box: 's3_sy',
      on: 's3_w2',
      step: SUGAR_IN_YOLKS,
      after: [SCOOP],
      first: '先给蓝碗加糖',
      appears: false,
      result: [{ sound: 'keli_effect', pour: { s3_sz2_a: 's3_w2/t' } }, spoonUnless(SUGAR_IN_WHITES)],
    },
    {
      box: 's3_d',
      on: 's3_d2',
      step: LEMON_CUT,
      after: [],
      first: '先切柠檬',
      result: [
        { sound: 'qieyidao_effect', play: 's3_k_a' },
        { hide: 's3_d2/lm', show: 's3_lm1..2' },
      ],
    },
    {
      box: 's3_lm1..2',
      on: 's3_w1',
      after: [LEMON_CUT, SUGAR_IN_WHITES],
      first: '先挤柠檬',
      appears: false,
      // whichever half is taken, the other one follows
      result: [1, 2].map(n => ({ sound: 'ji_effect', hide: 's3_lm1..2', play: 's3_lm_a', fadeIn: `s3_w1/lmz/lmz${n}` })),
    },
    beatBowl('s3_w1', WHITES_BEATEN, 's3_m1_a', ['dq', 't', 'lmz'], 'r1'),
    { ...beatBowl('s3_w2', YOLKS_BEATEN, 's3_m2_a', ['d1', 'd2', 't'], 'r'), after: [EGGS, SUGAR_IN_YOLKS] },
    { after: [WHITES_BEATEN, YOLKS_BEATEN], result: [{ fadeOut: 's3_m', unlock: 's3_w2' }] },
    { box: 's3_w2', on: 's3_w1', first: '先倒进粉红碗', result: [{ sound: 'dao_effect', pour: { s3_w2_a: 's3_w1/r2' } }] },
    {
      box: 's3_cz',
      on: 's3_w1',
      result: [{ hum: 'jiaoban_effect', loop: 's3_cz_a', fadeOut: ['s3_w1/r1', 's3_w1/r2'], fadeIn: 's3_w1/r3', for: 3, wait: 1 }],
    },
  ],
};

/** The empty spoon comes back while the other bowl still wants sugar. */
function spoonUnless(sugared: number): Beat {
  return {
    run: level => {
      if (!level.isDone(sugared)) level.setPartState(SCOOP, false);
    },
  };
}

/** The beater serves both bowls. */
function beatBowl(bowl: Name, step: number, clip: Clip, before: Name[], after: Name): PlanMove {
  return {
    box: 's3_m',
    on: bowl,
    step,
    // said over the finished bowl too
    first: `先用电动打蛋器打发${bowl === 's3_w1' ? '粉红' : '蓝'}碗`,
    keep: true,
    result: [
      {
        hum: 'posui_effect',
        hide: 's3_m',
        loop: clip,
        fadeOut: before.map(part => `${bowl}/${part}`),
        fadeIn: `${bowl}/${after}`,
        for: 2,
      },
      { show: 's3_m' },
    ],
  };
}

const EGGS_IN = 41;
const CREAM_IN = 42;
const MIXED = 43;
const SLICED = 44;
const CRUMBS_ON = 45;

const layerCake: PlanScene = {
  next: 's4_next',
  enter: [{ lock: ['s4_d6', 's4_hz'] }],
  moves: [
    {
      box: 's4_tw',
      on: 's4_d6',
      step: EGGS_IN,
      after: [],
      first: '先倒蛋糊',
      result: [{ sound: 'dadanji_effect', pour: { s4_tw_a: 's4_d6/l1' } }],
    },
    {
      box: 's4_ny',
      on: 's4_d6',
      step: CREAM_IN,
      after: [],
      first: '先倒奶油',
      result: [{ sound: 'dao_effect', pour: { s4_ny_a: 's4_d6/l2' } }],
    },
    {
      step: MIXED,
      after: [EGGS_IN, CREAM_IN],
      result: [
        { hum: 'jiaoban_effect', loop: 's4_cz_a', fadeOut: ['s4_d6/l1', 's4_d6/l2'], fadeIn: 's4_d6/y', for: 1 },
        { sound: 'hua_effect', from: { s4_hz: { x: 700 } }, unlock: 's4_d6', for: 0.4 },
      ],
    },
    {
      box: 's4_d4',
      on: 's4_d5',
      step: SLICED,
      after: [],
      first: '先切蛋糕',
      result: [{ sound: 'fang_effect', show: 's4_slice1..3', wait: 0.2 }, ...[3, 2, 1].map(slice), { hide: 's4_k_a' }],
    },
    ...[1, 2, 3].flatMap(addLayer),
    {
      box: 's4_touch_bx',
      do: 'right',
      keep: true,
      first: '先打开冰箱',
      result: [{ sound: 'kaoxiang_effect', hide: 's4_bxg', show: 's4_bxk', unlock: 's4_hz' }],
    },
    {
      box: 's4_hz',
      on: 's4_shelf',
      land: true,
      first: '先把盒子放进去',
      result: [{ sound: 'fang_effect', to: { s4_hz: { y: 158, scale: 0.36 } } }],
    },
    {
      box: 's4_touch_bx',
      do: 'left',
      keep: true,
      result: [
        { sound: 'kaoxiang_effect', hide: ['s4_bxk', 's4_shelf'], show: 's4_bxg', wait: 0.2 },
        { hum: 'f32865/shizhong_effect', show: 's4_clock', by: { s4_clockHand: { angle: -360 } }, for: 1 },
        // the box can be laid down where it came from
        { hide: 's4_clock', show: 's4_frost', to: { s4_zhuo: { x: 0 } }, for: 0, hint: true, meanwhile: [{ tick: 'rightMarkSk41' }] },
      ],
    },
    {
      box: 's4_touch_bx',
      do: 'right',
      keep: true,
      result: [{ sound: 'kaoxiang_effect', hide: 's4_bxg', show: ['s4_bxk', 's4_shelf'] }],
    },
    {
      box: 's4_hz',
      on: 's4_zhuo',
      land: true,
      result: [
        { sound: 'fang_effect', fadeOut: 's4_frost', to: { s4_hz: { scale: 1 } } },
        {
          sound: 'hua_effect',
          by: { s4_you: { x: 800 } },
          from: { s4_c2: { x: -800 } },
          to: { s4_zhuo: { y: 90, scale: 1.35 } },
          for: 0.4,
        },
      ],
    },
    { box: 's4_d', on: 's4_zhuo', first: '先切几刀', result: [...[1, 2, 3].map(cutPiece), { hide: 's4_knife_a' }] },
    { box: 's4_d1', on: 's4_zhuo', first: '先筛可可粉', result: strew('sa_effect', 's4_d1_a', 's4_powder') },
    {
      box: 's4_d3',
      on: 's4_zhuo',
      step: CRUMBS_ON,
      first: '先撒草莓碎',
      result: [...strew('keli_effect', 's4_d3_a', 's4_grains'), { fadeIn: ['s4_ghost_by1..2', 's4_ghost_cm1..2'] }],
    },
    decorate('by'),
    decorate('cm'),
  ],
  leave: [{ sound: 'f31957/liangjingjing_effect', play: 's4_shine' }, { copy: { s4_hz: 's5_dish' } }],
};

/** The knife takes the uppermost layer off the cake. */
function slice(n: number): Beat {
  return { sound: 'qie_effect', pose: 's4_k_a', fadeOut: `s4_slice${n}`, fadeIn: `s4_p${n}`, for: 0.3 };
}

/** A piece of cake, and cream over it. */
function addLayer(n: number): PlanMove[] {
  const isLast = n === 3;
  return [
    {
      box: 's4_p1..3',
      on: 's4_hz',
      appears: false,
      after: n === 1 ? [MIXED, SLICED] : undefined,
      first: '先放一片蛋糕',
      result: [{ sound: 'naqi_effect', from: { [`s4_cake${n}`]: { y: 100 } }, for: 0.25 }],
    },
    {
      box: 's4_d6',
      on: 's4_hz',
      keep: !isLast,
      first: '先倒一层奶油',
      result: [
        { hide: 's4_d6', ...spread('dao_effect', 's4_pour_a', `s4_cream${n}`), by: { s4_pour_a: { x: 150 }, 's4_d6/y': { scale: -0.2 } } },
        isLast
          ? { sound: 'hua_effect', by: { s4_zuo: { x: -800 } }, from: { s4_you: { x: 800 } }, to: { s4_hz: { scale: 0.6 } }, for: 0.4 }
          : { show: 's4_d6', by: { s4_pour_a: { x: -150 } }, for: 0 },
      ],
    },
  ];
}

/** The cake is covered from the left to the right. */
function spread(sound: Sound, clip: Clip, cover: Name): Beat {
  return { sound, play: clip, to: { [cover]: { fill: 1 } }, for: 0.9 };
}
function strew(sound: Sound, clip: Clip, cover: Name): Beat[] {
  return [{ ...spread(sound, clip, cover), by: { [clip]: { x: 320 } } }];
}

function cutPiece(n: number): Beat {
  return {
    sound: 'qie_effect',
    pose: 's4_knife_a',
    to: { s4_knife_a: { x: 152 * n - 304 }, s4_cuts: { fill: [0.36, 0.62, 1][n - 1] } },
    for: 0.3,
  };
}

/** Two of a kind, each on either of their places. */
function decorate(kind: 'by' | 'cm'): PlanMove {
  return {
    box: `s4_${kind}1..2`,
    on: [1, 2].map(n => `s4_touch_hz_${kind}_${n}`),
    within: 0,
    times: 2,
    after: [CRUMBS_ON],
    each: [{ sound: 'fang_effect', hide: `s4_ghost_${kind}$`, from: { [`s4_top_${kind}$`]: { y: 50 } }, for: 0.2 }],
  };
}

const twice: Beat = { sound: 'end_effect', meanwhile: [{ wait: 0.8 }, { sound: 'end_effect' }] };

const eat: PlanScene = {
  enter: [{ ...twice, pose: 's5_js_a,chi' }, { pose: 's5_js_a,chi' }, { ...twice, loop: 's5_js_a,animation2', wait: 3.5 }],
};

/** Strawberry tiramisu, from the cow to the mint on top. */
export class Level32925 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'levelEndEvent' },
    swipe: atLeast(60),
    pickSound: 'naqi_effect',
    scenes: [milkCow, whipCream, beatEggs, layerCake, eat],
  };
}
registerComponent('Level-32925', Level32925);
