import { registerComponent } from '../../engine/index.ts';
import { customers, reunion } from '../common/kit/customers.ts';
import { overBin } from '../common/kit/freeMoves.ts';
import { atLeast } from '../common/kit/gestures.ts';
import type { Beat, Clip, Name, Plan, PlanLevel, PlanMove, PlanScene, Sound, Values } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

/** Comes down into its place, or goes up out of it. */
const above: Values = { y: 50, opacity: -255 };
const below: Values = { y: -50, opacity: -255 };

/** Some things sound lighter than others when they are taken up. */
const light: Beat[] = [{ sound: 'naqi_effect' }];

const openStall: PlanScene = {
  moves: [
    {
      box: 's1_touch_men',
      do: 'left',
      inside: true,
      guide: true,
      result: [
        { sound: 'kaimen_effect', show: 's1_do', by: { s1_men: { x: -470 } }, pose: 's1_actor,animation2' },
        { sound: 'kaichang_effect', play: 's1_shine' },
      ],
    },
  ],
};

const mixBatter: PlanScene = {
  next: 's2_next',
  moves: [
    addEggs(1),
    { ...addEggs(2), pick: light },
    {
      box: 's2_touch_mf',
      carry: 's2_mf',
      on: 's2_touch_bucket',
      after: [21, 22],
      first: '先放面粉',
      result: [{ sound: 'daofen_effect', pour: { s2_mf_anim: 's2_bucket/mf' } }],
    },
    {
      box: 's2_touch_y',
      carry: 's2_y',
      on: 's2_touch_bucket',
      first: '先倒油',
      result: [{ sound: 'daoye_effect', pour: { s2_y_anim: 's2_bucket/y' } }],
    },
    {
      box: 's2_touch_nn',
      carry: 's2_nn',
      on: 's2_touch_bucket',
      first: '先倒牛奶',
      result: [{ sound: 'daoye_effect', pour: { s2_nn_anim: 's2_bucket/nn' } }],
    },
    {
      box: 's2_touch_s',
      carry: 's2_s',
      on: 's2_touch_bucket',
      first: '先搅拌',
      pick: light,
      result: [
        {
          sound: 'jiaoban_effect',
          play: 's2_s_anim',
          fadeOut: ['s2_bucket/nn', 's2_bucket/white', 's2_bucket/jd', 's2_bucket/mf', 's2_bucket/y'],
          fadeIn: 's2_bucket/r',
        },
      ],
    },
    {
      box: 's2_touch_m',
      carry: 's2_m',
      on: 's2_touch_bucket',
      first: '先盖保鲜膜',
      result: [
        { sound: 'baoxianmo_effect', play: 's2_m_anim' },
        { fadeIn: 's2_bucket/m', show: 's2_clock', hum: 'f32865/shizhong_effect', by: { s2_clockHand: { angle: -720 } }, for: 2 },
        { hide: 's2_clock' },
      ],
    },
    {
      box: 's2_touch_g',
      carry: 's2_bucket_g',
      on: 's2_touch_bucket',
      result: [{ sound: 'baoxianmo_effect', from: { 's2_bucket/g': above }, fadeOut: 's2_bucket/m', for: 0.5 }],
    },
  ],
};

/** Both hands crack two eggs each. */
function addEggs(box: number): PlanMove {
  const crack: Beat[] = [
    { sound: 'dajidan_effect', pose: ['s2_jd1_anim', 's2_jd2_anim'], fadeIn: 's2_bucket/white' },
    { fill: ['s2_bucket/jd', 's2_bucket/jd'], hide: ['s2_jd1_anim', 's2_jd2_anim'] },
  ];
  return {
    step: 20 + box,
    box: `s2_touch_jd${box}`,
    carry: `s2_jd${box}`,
    on: 's2_touch_bucket',
    after: [],
    first: '先打鸡蛋',
    result: [...crack, ...crack],
  };
}

/** The seasonings by number; each has a step of its own, 300 higher. */
const SEASONINGS = [1, 2, 3, 4, 5, 6];
const SEASONED = SEASONINGS.map(n => 300 + n);

const setUpStall: PlanScene = {
  moves: [
    { box: 's3_touch_xgz', do: 'up', step: 1, after: [], first: '先打开小格子', result: SEASONINGS.map(openCompartment) },
    { box: 's3_touch_dgz', do: 'up', step: 2, after: [], first: '先打开柜子', result: [lift('s3_m/dgz', 'guizi_effect')] },
    { box: 's3_touch_men', do: 'touch', step: 3, after: [], guide: true, result: [{ sound: 'guizi_effect', show: 's3_store' }] },
    { ...bring('ljt', 's3_ljt'), step: 4 },
    { ...bring('dz', 's3_dz'), step: 5 },
    { ...bring('dzj', 's3_m/dzj'), step: 6 },
    { ...bring('ny', 's3_m_car/ny'), step: 7, pick: light },
    { ...bring('bz', 's3_m/bz'), carry: 's3_m_car_bottom/bz', step: 8 },

    // oil, once there is a machine that needs it
    {
      box: 's3_touch_c_ygz',
      do: 'up',
      step: 9,
      after: [6],
      result: [lift('s3_store/gz'), { show: 's3_touch_c_yt' }],
    },
    { ...bring('yt', 's3_m/ry'), step: 10, after: [2, 9], result: [{ sound: 'daoye_effect', pour: { s3_dt_a: 's3_m/ry' } }] },

    // the upper box, once cream and pouches are in their places
    {
      box: 's3_touch_c_xz_gz1',
      do: 'up',
      step: 11,
      after: [7, 8],
      result: [lift('s3_store/b1/c'), { show: ['s3_touch_c_jy', 's3_touch_c_ls1..6'] }],
    },
    { ...bring('jy', 's3_m/jy'), carry: 's3_store/b1/jy', step: 12, after: [11] },
    ...SEASONINGS.map(bringSeasoning),
    { after: [12, ...SEASONED], result: clearAway('s3_store/b1') },

    // the box under it
    {
      box: 's3_touch_c_xz_gz2',
      do: 'up',
      step: 13,
      after: [12, ...SEASONED],
      result: [lift('s3_store/b2/c'), { show: ['s3_touch_c_xz2_gs', 's3_touch_c_xz2_sz'], fadeIn: 's3_shadow_sz' }],
    },
    {
      ...bring('xz2_gs', 's3_m_car/gs'),
      carry: 's3_store/b2/gs',
      step: 15,
      after: [2, 13],
      pick: light,
      result: [{ sound: 'fang_effect', from: { 's3_m_car/gs': above }, for: 0.5 }],
    },
    {
      ...bring('xz2_sz', 's3_m/sz'),
      carry: 's3_store/b2/sz',
      step: 16,
      after: [13],
      result: [{ hide: 's3_shadow_sz' }, ...SEASONINGS.map(addSpoon)],
    },
    { after: [15, 16], result: clearAway('s3_store/b2') },
  ],
  leave: [{ wait: 1 }],
};

/** Something of the storeroom that is wanted elsewhere. */
function bring(item: Name, there: Name): PlanMove {
  return {
    box: `s3_touch_c_${item}`,
    carry: `s3_store/${item}`,
    on: `s3_touch_t_${item}`,
    after: [],
    result: [{ sound: 'fang_effect', fadeIn: there }],
  };
}

/** The last thing has been taken out of a box. */
function clearAway(box: Name): Beat[] {
  return [{ by: { [box]: below }, for: 0.5 }, { hide: box }];
}

function bringSeasoning(n: number): PlanMove {
  const there = `s3_m_car/ls/${n - 1}`;
  return {
    ...bring(`ls${n}`, there),
    carry: `s3_store/b1/ls${n}`,
    step: 300 + n,
    after: [1, 11],
    pick: light,
    result: [{ sound: n === 2 ? 'tangguo_effect' : 'sa_effect', pour: { [`s3_m_car/ls_a/${n - 1}`]: there } }],
  };
}

function lift(cover: Name, sound: Sound = 'gaizi_effect'): Beat {
  return { sound, by: { [cover]: above }, for: 0.5 };
}

/** One after the other the compartments open. */
function openCompartment(n: number): Beat {
  const beat: Beat = { sound: 'guizi_effect', fadeOut: `s3_m_car/c/${n - 1}`, fadeIn: `s3_m/c/${n - 1}`, for: 0.2 };
  return { meanwhile: [{ wait: 0.1 * (n - 1) }, beat] };
}

/** One after the other the seasonings get their spoons. */
function addSpoon(n: number): Beat {
  return { meanwhile: [{ wait: 0.2 * (n - 1) }, { sound: 'fang_effect', from: { [`s3_m/sz/${n - 1}`]: above }, for: 0.5 }] };
}

const CREAM = 2001;
const SAUCE = 2002;
const TOPPINGS = [CREAM, SAUCE, ...SEASONINGS.map(n => 1000 + n)];

/** Toppings that the customers want. */
const orders = [
  [CREAM, 1005, SAUCE],
  [CREAM, 1003, 1002, 1005, 1004],
  [CREAM, 1006, 1004, 1001, 1003],
  [CREAM, 1001, 1006, 1004, 1005, SAUCE],
];

const emptyPot: Beat = {
  show: 's4_pot/c_o',
  hide: ['s4_pot/c_c', 's4_pot/c_t', 's4_pot/l/y', 's4_pot/l/dy', 's4_pot/l/r', 's4_touch_r', 's4_pot/yan1_a', 's4_pot/yan2_a'],
};

/** Once round, as long as it bakes. */
const turnHand: Beat = { by: { s4_clockHand: { angle: -360 } } };

/** What bakes a snack, once the iron is on. */
const BAKING = [42, 43, 44, 45, 46];
/** The snack is gone, and there is a pouch for another one. The iron stays as it is. */
const clearSnack: Beat[] = [
  { show: 's4_dz_pt', hide: ['s4_touch_dz', 's4_dz/z', 's4_dz/dz', 's4_dz/ny', 's4_dz/tj', 's4_dz/ls1..6'] },
  { reopen: [47, ...TOPPINGS] },
];

/** What is on the snack can't be taken off again. */
const { offer, ...wasted } = overBin('s4_waste_bin', -580, 'jichu_effect');

/** The snack in its box. */
const snack = {
  ...wasted,
  box: 's4_touch_dz',
  carry: 's4_dz',
} satisfies PlanMove;

const queue = customers({
  actors: 's4_actors',
  way: { from: -700, to: 700 },
  signs: 's4_pv',
  sign: 'slides',
  feelings: 's4_actor_ax',
  rounds: 3,
  orders,
  itemsOf: level => TOPPINGS.filter(topping => level.isDone(topping)),
  goods: { ...snack, on: 's4_touch_actor', after: [47], picture: ['s4_touch_dz', 's4_face'] },
  hands: 's4_hands',
  taken: clearSnack,
  next: [
    { ...emptyPot, reopen: [41, ...BAKING] },
    { hide: 's4_s_o', show: 's4_served@' },
  ],
});

/** The customer says what he wants, so the iron's display doesn't show these. */
const addToppings: PlanMove[] = [
  {
    box: 's4_touch_ny',
    carry: 's4_ny',
    on: 's4_touch_dz',
    picture: false,
    step: CREAM,
    first: '先挤奶油',
    pick: light,
    guide: true,
    result: squeeze('s4_ny', 's4_dz/ny_a', { fadeIn: 's4_dz/ny' }),
  },
  ...SEASONINGS.map(addSeasoning),
  {
    box: 's4_touch_tj',
    carry: 's4_tj',
    on: 's4_touch_dz',
    picture: false,
    step: SAUCE,
    after: [CREAM],
    alongside: true,
    each: [queue.frown(SAUCE, offer)],
    result: squeeze('s4_tj', 's4_dz/tj_a', { from: { 's4_dz/tj': { fill: -1 } }, for: 1 }),
  },
];

/** Whoever holds a snack serves it first. */
const needsSnack = (level: PlanLevel): boolean => queue.isWaiting(level) && !level.nodeOf('s4_touch_dz').active;

/** Always possible, and shown while something is on it that the customer doesn't want. */
const throwAway: PlanMove = { ...snack, picture: false, on: 's4_waste_bin', offer, step: 0, keep: true, each: clearSnack };

const sellSnacks: PlanScene = {
  enter: [{ meanwhile: queue.enter }],
  next: 's4_next',
  moves: [
    { ...throwAway, guide: true, when: queue.isWrong },
    throwAway,
    ...[...bakeSnack().map((move, i) => ({ ...move, step: 41 + i, wanted: needsSnack })), ...addToppings].map(
      (move): PlanMove => ({ ...move, keep: true, optional: true }),
    ),
    ...queue.moves,
    // without its pouch it can't be taken, and the pouch tells so
    {
      box: 's4_touch_r',
      carry: 's4_r',
      // what lies in it: `r` itself is hidden once the pouch has got it
      away: 's4_pot/l/r/waffle',
      on: 's4_touch_plate',
      step: 48,
      after: [47],
      keep: true,
      optional: true,
      appears: false,
    },
  ],
  leave: reunion({ actors: 's4_actors', count: 4, party: 's4_party', place: { y: 352, scale: 0.7 } }),
};

/** Oil and batter go into the hot iron, which is closed, turned and opened; then the snack goes into a pouch. */
function bakeSnack(): PlanMove[] {
  return [
    { box: 's4_touch_swtich', do: 'touch', guide: true, first: '先打开开关', result: [{ sound: 'kaiguan_effect', fadeIn: 's4_s_o' }] },
    {
      box: 's4_touch_ys',
      carry: 's4_ys',
      on: 's4_touch_dzj',
      first: '先刷油',
      result: [
        { sound: 'shuayou_effect', hide: 's4_ys', play: 's4_pot/ys_a', meanwhile: [{ fadeIn: 's4_pot/l/y', for: 1.5 }] },
        { show: 's4_ys' },
      ],
    },
    {
      box: 's4_touch_dzy',
      carry: 's4_dzy',
      on: 's4_touch_dzj',
      first: '先倒面糊',
      result: [
        { sound: 'daomianhu_effect', hide: 's4_dzy', play: 's4_pot/ddy_a', meanwhile: [{ wait: 0.5 }, { fadeIn: 's4_pot/l/dy' }] },
        { show: 's4_dzy' },
      ],
    },
    {
      box: 's4_touch_dzj_c',
      do: 'down',
      first: '先合上盖子',
      result: [
        {
          sound: 'fang_effect',
          hide: ['s4_pot/c_o', 's4_next'],
          show: ['s4_pot/c_c', 's4_clock'],
          shake: 's4_pot/c_c',
          ...turnHand,
          for: 3,
        },
        { hide: 's4_clock', show: ['s4_next', 's4_pot/yan1_a', 's4_pot/yan2_a'] },
      ],
    },
    {
      box: 's4_touch_dzj_turn',
      do: 'up',
      picture: 's4_turnSign',
      first: '先翻面',
      result: [
        { sound: 'zhuan_effect', hide: ['s4_pot', 's4_pot/yan1_a', 's4_pot/yan2_a'] },
        { meanwhile: [0, 1, 2, 3, 4, 5].map(showTurn), wait: 0.55 },
        { hide: ['s4_pot/c_c', 's4_next'], show: ['s4_pot', 's4_pot/c_t', 's4_clock'], shake: 's4_pot/c_t', ...turnHand, for: 2.45 },
        { hide: 's4_clock', show: ['s4_next', 's4_pot/yan1_a', 's4_pot/yan2_a'] },
      ],
    },
    {
      box: 's4_touch_dzj_o',
      do: 'up',
      first: '先打开盖子',
      result: [
        {
          sound: 'fang_effect',
          show: ['s4_pot/c_o', 's4_pot/l/r', 's4_touch_r'],
          hide: ['s4_pot/c_t', 's4_pot/l/y', 's4_pot/l/dy', 's4_pot/yan1_a', 's4_pot/yan2_a'],
        },
      ],
    },
    {
      box: 's4_touch_dz_p',
      do: 'touch',
      first: '先点纸袋',
      result: [
        { sound: 'jichu_effect', hide: ['s4_dz_pt', 's4_touch_r'], show: 's4_dz_p', to: { s4_dz_p: 's4_dz/z' }, for: 0.1 },
        { hide: ['s4_dz_p', 's4_pot/l/r'], show: ['s4_dz/z', 's4_dz_k'], to: { s4_dz_k: 's4_dz/dz' }, for: 0.2 },
        { hide: 's4_dz_k', show: 's4_dz/dz', to: { s4_dz_p: 's4_dz_pt', s4_dz_k: 's4_pot' }, for: 0 },
        // it can bake the next one already
        { ...emptyPot, reopen: BAKING },
      ],
    },
  ];
}

/** The iron turns over in pictures, which come ever later and stay ever longer. */
function showTurn(i: number): Beat {
  const picture = `s4_pot_a/${i}`;
  return { meanwhile: [{ wait: 0.05 * i }, { show: picture, wait: 0.05 * (i + 1) }, { hide: picture }] };
}

/** While a bottle is at work over the snack, its place is empty. */
function squeeze(bottle: Name, clip: Clip, topping: Beat): Beat[] {
  return [{ sound: 'naiyou_effect', hide: bottle, play: clip, ...topping }, { show: bottle }];
}

/** Large pieces are laid on the cream, small ones are sprinkled over it. */
function addSeasoning(n: number): PlanMove {
  const topping = `s4_dz/ls${n}`;
  const sprinkled: Record<number, Sound> = { 2: 'sa_effect', 4: 'sa_effect', 6: 'shaozi_effect' };
  return {
    box: `s4_touch_ls${n}`,
    carry: `s4_sr/${n}`,
    away: `s4_sv/${n}`,
    on: 's4_touch_dz',
    picture: false,
    step: 1000 + n,
    after: [CREAM],
    alongside: true,
    each: [queue.frown(1000 + n, offer)],
    result: [
      sprinkled[n]
        ? { sound: sprinkled[n], play: `s4_dz/ls${n}_a`, fadeIn: topping }
        : { sound: 'fang_effect', meanwhile: [{ from: { [topping]: above }, for: 0.5 }] },
    ],
  };
}

/** A stall for egg waffles, from its door to its customers. */
export class Level32605 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'game_success1' },
    fade: 0.5,
    swipe: atLeast(60),
    pickSound: 'jichu_effect',
    scenes: [openStall, mixBatter, setUpStall, sellSnacks],
  };
}
registerComponent('Level-32605', Level32605);
