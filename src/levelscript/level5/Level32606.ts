import { Label, registerComponent } from '../../engine/index.ts';
import { atLeast } from '../common/kit/gestures.ts';
import type { Beat, Clip, Name, Plan, PlanLevel, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { serveSkewers } from './Level32606.serveSkewers.ts';

/** Of the foods on the shelves, by their numbers. */
const prices = [15, 5, 15, 15, 15, 5, 15];

const buyFood: PlanScene = {
  next: 's1_next',
  moves: [
    {
      box: 's1_food_1..7',
      carry: 's1_foodPics/#',
      on: 's1_counterArea',
      times: 7,
      alongside: true,
      each: [
        { sound: 'saoma_effect', react: 's1_dzc/cashierSk,animation2', run: (level, { nth }) => charge(level, prices[nth - 1]) },
        { from: { 's1_left_foods/#': { x: -260, y: -40 } }, for: 0.3 },
      ],
    },
    {
      box: 's1_touch_dz',
      carry: 's1_payPic',
      on: 's1_counterArea',
      result: [
        { sound: 'shaoma_effect', react: 's1_dzc/cashierSk,animation3', run: level => charge(level, 1) },
        { fadeOut: 's1_bagSlots', fadeIn: 's1_paidGoods' },
      ],
    },
    {
      box: 's1_bagTouch',
      carry: 's1_dzz',
      on: 's1_exitArea',
      result: [
        { sound: 'nadai_effect', hide: 's1_wish', show: 's1_ownerBag', loop: 's1_ownerSk,animation2', wait: 1 },
        { sound: 'f32121/shuitakaixin_effect' },
      ],
    },
  ],
};

/** Adds to the sum on the till. */
function charge(level: PlanLevel, price: number): void {
  const sum = level.nodeOf('s1_dzc/num').need(Label);
  sum.text = String(Number(sum.text) + price);
}

const BOARD = 's2_cb';

/** Knife, skewers and board serve all courses. */
const cut = (result: Beat[]): PlanMove => ({
  box: 's2_touch_d',
  carry: 's2_knife',
  on: BOARD,
  keep: true,
  result: [{ hide: 's2_knife' }, ...result, { show: 's2_knife' }],
});
const skewer = (result: Beat[], carry = 's2_qzHand'): PlanMove => ({
  box: 's2_touch_qz',
  carry,
  on: BOARD,
  // a single skewer is too thin for the panel
  picture: ['s2_jar', BOARD],
  keep: true,
  result: [{ sound: 'chuan_effect', hide: carry }, ...result],
});

/** The knife comes down on a place, and more happens meanwhile. */
const chop = (place: Name, more: Beat = {}): Beat[] => [
  { show: 's2_k_a', to: { s2_k_a: place }, for: 0 },
  { sound: 'qie_effect', play: 's2_k_a', ...more },
];
/** A tool goes to the three parts of something, one after the other, and each turns into what comes of it. */
const oneByOne = (tool: Clip, sound: Sound, before: Name, after: Name): Beat[] =>
  [1, 2, 3].flatMap((n): Beat[] => [
    { show: tool, to: { [tool]: `${before}/${n}` }, for: 0 },
    { sound, play: tool, fadeOut: `${before}/${n}`, fadeIn: `${after}/${n}`, for: 0.3 },
  ]);
/** Three heaps come apart from where the whole thing lay. */
const partInThree = (whole: Name, parts: Name): Beat => ({
  hide: whole,
  show: `${parts}/2`,
  from: { [`${parts}/1`]: { x: 180 }, [`${parts}/3`]: { x: -180 } },
  for: 0.2,
});

const enter = (node: Name): Beat => ({ sound: 'naqi_effect', from: { [node]: { x: -750 } }, for: 0.5 });
const leave = (...nodes: Name[]): Beat => ({ by: Object.fromEntries(nodes.map(node => [node, { x: 750 }])), for: 0.5 });

const squidSkewers: PlanMove[] = [
  { box: 's2_touch_c1_y1', carry: 's2_c1_squid', on: BOARD, result: [{ sound: 'fang_effect', fadeIn: 's2_c1_boardSquid' }] },
  cut([...chop('s2_c1_boardSquid'), partInThree('s2_c1_boardSquid', 's2_c1_cutSquid')]),
  {
    box: 's2_touch_cb',
    carry: BOARD,
    on: 's2_sinkArea',
    result: [
      { sound: 'xi_effect', fadeIn: 's2_xsc/cb', for: 0.3 },
      { loop: 's2_xsc/s_a_m', show: 's2_xsc/foam', wait: 0.3 },
      { fadeIn: 's2_xsc/cb/clean', for: 0.5 },
      { hide: ['s2_xsc/cb', 's2_xsc/s_a_m', 's2_xsc/foam', 's2_c1_cutSquid'], show: 's2_c1_cleanSquid', fadeIn: BOARD },
      { meanwhile: [{ loop: 's2_sg_a', for: 4 }] },
    ],
  },
  skewer([{ fadeOut: 's2_c1_cleanSquid', fadeIn: 's2_c1_y5' }]),
  {
    box: 's2_touch_jd',
    carry: 's2_scissors',
    on: BOARD,
    keep: true,
    result: [{ hide: 's2_scissors' }, ...oneByOne('s2_jd_a', 'jian_effect', 's2_c1_y5', 's2_c1_trimmed'), { show: 's2_scissors' }],
  },
  {
    box: 's2_touch_c1_y6',
    carry: 's2_c1_trimmed',
    on: 's2_serveArea',
    result: [
      { sound: 'fang_effect', fadeIn: 's2_servePlate/1', wait: 0.5 },
      { tick: 'rightMarkSk21' },
      { hint: true, ...leave('s2_servePlate') },
      { reset: ['s2_boardItems', 's2_servePlate'], fadeIn: 's2_c2_raw', ...enter('s2_servePlate') },
    ],
  },
];

const MUSHROOMS = 50;
const mushroomSkewers: PlanMove[] = [
  { box: 's2_touch_c2_g1', carry: 's2_c2_raw', on: BOARD, result: [{ sound: 'fang_effect', fadeIn: 's2_c2_boardPieces' }] },
  cut(oneByOne('s2_k_a', 'qie_effect', 's2_c2_boardPieces', 's2_c2_cutPieces')),
  skewer([{ fadeOut: 's2_c2_cutPieces', fadeIn: 's2_c2_skewered' }]),
  {
    box: 's2_touch_c2_g4',
    carry: 's2_c2_skewered',
    on: 's2_serveArea',
    step: MUSHROOMS,
    result: [
      { sound: 'fang_effect', fadeIn: 's2_servePlate/2', wait: 0.5 },
      { tick: 'rightMarkSk21' },
      { hint: true, ...leave('s2_servePlate', 's2_dz_1') },
      { reset: 's2_boardItems', ...enter('s2_c3_tray') },
      // either meat can be taken up at once, to be told whose turn it is
      { ...enter('s2_c3_dishes'), show: ['s2_touch_c3_nr1', 's2_touch_c3_nr12'] },
    ],
  },
];

/** The last steps of the two bundles, and of all that is made of them. */
const ROLLED = [60, 70];
const ROLLS = 80;

/**
 * A bundle of enoki is rolled into beef. The board takes one of the two at a time, and each has its own meat and its own plate: a tag
 * on the board tells which.
 */
function rollEnoki(bundle: 0 | 1): PlanMove[] {
  const label = ['1', '12'][bundle];
  const tag = `s2_c3_tag${bundle + 1}`;
  const plate = bundle + 2;
  return [
    {
      box: `s2_touch_c3_jg${label}`,
      carry: `s2_c3_enoki${bundle + 1}`,
      on: BOARD,
      after: [MUSHROOMS],
      when: level => ![1, 2].some(other => level.nodeOf(`s2_c3_tag${other}`).active),
      result: [{ sound: 'fang_effect', show: tag, fadeIn: 's2_c3_boardEnoki' }],
    },
    cut([...chop('s2_c3_boardEnoki/1'), ...chop('s2_c3_boardEnoki/2'), partInThree('s2_c3_boardEnoki', 's2_c3_cutEnoki')]),
    {
      box: `s2_touch_c3_nr${label}`,
      carry: `s2_c3_beef${bundle + 1}`,
      on: BOARD,
      result: [{ sound: 'fang_effect', fadeIn: 's2_c3_beefSheet', for: 0.2 }, { show: 's2_touch_c3_nr_s1..3' }],
    },
    {
      box: 's2_touch_c3_nr_s1..3',
      do: 'up',
      times: 3,
      keep: true,
      appears: false,
      each: [
        {
          sound: 'juanqi_effect',
          hide: ['s2_touch_c3_nr_s#', 's2_c3_beefSheet/#', 's2_c3_cutEnoki/#'],
          play: 's2_c3_roll#_a',
        },
        { show: 's2_c3_rolls/#' },
      ],
    },
    skewer([{ fadeOut: 's2_c3_rolls', fadeIn: 's2_c3_skewered' }], 's2_qzOne'),
    {
      box: 's2_touch_c3_nr4',
      carry: 's2_c3_skewered',
      on: `s2_c3_dishArea${bundle + 1}`,
      step: ROLLED[bundle],
      keep: true,
      result: [
        { sound: 'fang_effect', hide: 's2_touch_c3_nr4', reset: 's2_boardItems', fadeIn: `s2_c3_plate${plate}/rolls` },
        {
          run: level => (ROLLED.every(step => level.isMade(step)) ? level.play([{ tick: `rightMarkSk2${plate}` }]) : undefined),
        },
      ],
    },
  ];
}

/** Meat and pineapple take turns on the skewers; each bowl has two helpings for them. */
const mixedSkewers: PlanMove[] = [
  { box: 's2_touch_c4_bl1', carry: 's2_c4_blPic', on: BOARD, after: [ROLLS], result: [{ sound: 'naqi_effect', fadeIn: 's2_c4_boardBl' }] },
  cut([
    { hide: 's2_c4_boardBl/whole', show: 's2_c4_boardBl/1..3' },
    ...chop('s2_c4_boardBl/3', { by: { 's2_c4_boardBl/3': { x: 30 } }, for: 0.2 }),
    ...chop('s2_c4_boardBl/1', { by: { 's2_c4_boardBl/1': { x: -30 } }, for: 0.2 }),
    { fadeOut: 's2_c4_boardBl', fadeIn: 's2_c4_pieces1', for: 0.2 },
    ...chop('s2_c4_pieces2', { fadeOut: 's2_c4_pieces1', fadeIn: 's2_c4_pieces2' }),
    ...chop('s2_c4_pieces2', { fadeOut: 's2_c4_pieces2', fadeIn: 's2_c4_pieces3' }),
    { to: { s2_c4_pieces3: 's2_c4_blBowl' }, for: 0.2 },
    { hide: 's2_c4_pieces3', show: 's2_left1..2' },
  ]),
  {
    box: 's2_touch_qz',
    keep: true,
    step: 83,
    result: [{ sound: 'chuan_effect', from: { s2_c4_skewerRow: { y: -250, opacity: -255 } }, for: 0.3 }],
  },
  {
    box: 's2_touch_hj',
    carry: 's2_c4_pepper',
    on: 's2_dz_nr',
    after: [ROLLS],
    result: [{ sound: 'safen_effect', pour: { 's2_dz_nr/pepperSk': 's2_dz_nr/hj' } }],
  },
  {
    box: 's2_touch_lj',
    carry: 's2_lj',
    on: 's2_dz_nr',
    step: 85,
    result: [
      { sound: 'yetaitiaoliao_effect', pour: { 's2_dz_nr/wineSk': 's2_dz_nr/lj' } },
      {
        sound: 'jiaoban_effect',
        loop: 's2_dz_nr/s_a',
        fadeOut: ['s2_dz_nr/nr', 's2_dz_nr/lj', 's2_dz_nr/hj'],
        fadeIn: 's2_dz_nr/mixed',
        for: 1.5,
      },
    ],
  },
  { ...addPortion(1, 's2_touch_c4_w_nr', 's2_dz_nr/mixed/2'), after: [83, 85] },
  addPortion(2, 's2_touch_c4_w_bl', 's2_left2'),
  addPortion(3, 's2_touch_c4_w_nr', 's2_dz_nr/mixed/1'),
  addPortion(4, 's2_touch_c4_w_bl', 's2_left1'),
];

function addPortion(nth: number, box: Name, carry: Name): PlanMove {
  return {
    box,
    carry,
    on: BOARD,
    keep: true,
    guide: 3,
    // with the second helping the bowl is empty
    result: [{ sound: 'fang_effect', hide: carry, lock: nth > 2 ? box : [], from: { [`s2_c4_portions/${nth}`]: { y: 150 } }, for: 0.2 }],
  };
}

const prepareSkewers: PlanScene = {
  next: 's2_next',
  enter: [{ save: ['s2_boardItems', 's2_servePlate'] }],
  moves: [
    ...squidSkewers,
    ...mushroomSkewers,
    ...rollEnoki(0),
    ...rollEnoki(1),
    {
      step: ROLLS,
      after: ROLLED,
      result: [
        { hint: true, ...leave('s2_c3_tray', 's2_c3_dishes'), meanwhile: [{ by: { s2_xsc: { x: -750 } }, for: 0.5 }] },
        { ...enter('s2_c4_props'), fadeIn: ['s2_c4_blBowl', 's2_dz_nr'], show: 's2_touch_lj' },
      ],
    },
    ...mixedSkewers,
  ],
  leave: [{ wait: 1 }],
};

/** A barbecue stall: buy the food, put it on skewers, and grill what five customers want. */
export class Level32606 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'game_success1' },
    fade: 0.5,
    swipe: atLeast(60),
    pickSound: 'jichu_effect',
    scenes: [buyFood, prepareSkewers, serveSkewers()],
  };
}
registerComponent('Level-32606', Level32606);
