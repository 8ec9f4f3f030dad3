import { Label, registerComponent } from '../../engine/index.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const pick: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'slideBox_1',
      do: 'up',
      keep: true,
      result: [
        { hum: 'shui_effect', loop: 'cj1_shui', for: 0.8 },
        { sound: 'zhang_effect', from: { 'clickBox_2..3': { scale: -0.9 }, 'clickBox_prop1..3': { scale: -0.9 } }, for: 0.4 },
        { react: 'shuilaiSp,animation2' },
      ],
    },
    cutBunch(2),
    cutBunch(3),
    {
      box: 'clickBox_prop1..3',
      step: 0,
      keep: true,
      each: [{ sound: 'shuitabuyao_effect', react: 'shuilaiSp,animation5', shake: 'clickBox_prop#', for: 0.6 }],
    },
  ],
  leave: [{ wait: 1.3 }],
};

/** The otter cuts it off, and it falls into the basket. */
function cutBunch(step: number): PlanMove {
  const box = `clickBox_${step}`;
  return {
    box,
    after: [1],
    appears: false,
    keep: true,
    each: [
      { react: `shuilaiSp,animation${step + 1}`, play: `cj1_jian${step}` },
      { to: { [box]: `show_${step}` }, for: 0.35 },
    ],
    result: [{ sound: 'diu_effect', hide: box, show: `show_${step}` }],
  };
}

const wash: PlanScene = {
  next: 'cj2_next',
  enter: [{ lock: 'moveBox_18' }],
  moves: [
    takeApart(4, 'moveBox_6', 'moveBox_8..10', 'moveBox16_1'),
    takeApart(5, 'moveBox_7', 'moveBox_11..13', 'moveBox16_2'),
    {
      box: 'moveBox_6..13',
      on: 'area_lou',
      step: 6,
      times: 8,
      after: [],
      first: '先放齐八颗葡萄',
      appears: false,
      each: [{ from: { 'putaoRoot/@': { y: 120 } }, for: 0.2 }],
      result: [],
    },
    {
      box: 'moveBox16_1..2',
      on: 'area_lajitong',
      step: 16,
      times: 2,
      after: [],
      first: '先扔葡萄梗',
      appears: false,
      picture: ['moveBox16_1', 'cj2_tong'],
      each: [{ fill: 'cj2_geng' }],
      result: [],
    },
    { after: [6, 16], result: [{ fadeOut: ['cj2_ban', 'cj2_tong'] }] },
    {
      box: 'slideBox_14',
      do: 'right',
      after: [4, 5, 6],
      first: '先把篮子推进水池',
      result: [{ hide: 'cj2_ying', to: { moveBox_18: { x: 125, y: 190 } }, for: 0.5 }],
    },
    {
      box: 'clickBox_15',
      after: [14],
      first: '先打开水龙头',
      each: [{ loop: 'cj2_waterSk', hum: 'shui_effect', fadeIn: ['show_15', 'cj2_qian', 'hide_18'], for: 1.2 }],
      result: [],
    },
    {
      box: 'moveBox_17',
      on: 'area_shuicao',
      after: [15, 16],
      first: '先撒面粉',
      each: [{ pour: { cj2_mianfen: 'hide_17' } }],
      result: [
        { fadeIn: 'show_17' },
        { fadeOut: 'hide_17', for: 1 },
        { hum: 'rouxi_effect', loop: 'cj2_shou', for: 2 },
        { fadeOut: 'show_17', fadeIn: 'cj2_bu', for: 0.5, unlock: 'moveBox_18' },
      ],
    },
    {
      box: 'moveBox_18',
      on: 'area_bu',
      land: true,
      result: [
        { fadeOut: ['cj2_qian', 'hide_18'], loop: 'cj2_di1..3', for: 2.5 },
        { sound: 'f31957/liangjingjing_effect', loop: 'cj2_xx', for: 1 },
      ],
    },
  ],
};

/** A bunch falls into its grapes and the stalk. */
function takeApart(step: number, ...pieces: Name[]): PlanMove {
  return { box: `clickBox_${step}`, after: [], first: '先摘散葡萄', result: [{ fadeIn: pieces }] };
}

/** Makes good wine; the jar takes two pieces more. */
const SUGARS = 5;

const sugarsIn = (level: PlanLevel): number => level.nodeOf('bingtangRoot').children.filter(piece => piece.active).length;
const isGood = (level: PlanLevel): boolean => sugarsIn(level) === SUGARS;
const isStirred = (level: PlanLevel): boolean => level.isDone(27);

/** The otter's thought counts, and the panel shows the pieces that are still wanted. */
function countSugar(level: PlanLevel): void {
  const count = sugarsIn(level);
  level.nodeOf('cj3_shu').need(Label).text = `${count}/${SUGARS}`;
  for (const [i, piece] of level.nodeOf('cj3_wu').children.entries()) piece.active = i < SUGARS - count;
}

const sweeten: Partial<PlanMove> = { on: 'area_guangzi', heap: true, each: [{ fill: 'bingtangRoot' }, { run: countSugar }] };

/** The sugar melts, and the otter tastes: too sour, just right, or too sweet. */
const stir: Beat[] = [
  {
    hide: 'moveBox_22',
    loop: 'cj3_jiaoban',
    for: 1.5,
    run(level) {
      const taste = 2 + Math.sign(sugarsIn(level) - SUGARS);
      return level.play([
        { fadeOut: ['show_20', 'bingtangRoot'], fadeIn: `show_27_${taste}`, for: 1.5 },
        {
          hide: 'cj3_tang',
          fadeIn: `cj3_wei${taste}`,
          ...(taste === 2 ? { react: 'cj3_shuita,animation2' } : { loop: 'cj3_shuita,animation3' }),
        },
      ]);
    },
  },
];

const close: Beat[] = [
  { lock: 'clickBox_reset', show: 'gaizi' },
  { hum: 'f31956/shizhong_effect', loop: 'shizhong', for: 1 },
];

const startAgain: Beat[] = [
  {
    sound: 'di_effect',
    reset: ['cj3_guan', 'cj3_xiangfa', 'cj3_wu'],
    hide: 'gaizi',
    loop: 'cj3_shuita',
    home: 'moveBox_22',
    reopen: [22, 27, 28, 29],
  },
];

const ferment: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'longBox_19', do: 'hold', first: '先压碎葡萄', ...press() },
    // who taps twice means the same
    { box: 'longBox_19', do: 'double', step: 'own', after: [], optional: true, picture: false, ...press([19]) },
    {
      box: 'moveBox_20',
      on: 'area_guangzi',
      after: [19],
      first: '先倒葡萄',
      each: [{ pour: { cj3_daoputao: 'show_20' } }],
      result: [],
    },
    {
      box: 'moveBox_21',
      on: 'area_guangzi',
      quiet: true,
      result: [
        { play: 'cj3_jiaomu' },
        { sound: 'gaizi_effect', from: { gaizi: { y: 120 } }, for: 0.3 },
        { show: 'cj3_pao', hum: 'f31956/shizhong_effect', loop: 'shizhong', for: 1 },
        { hide: ['gaizi', 'cj3_pao', 'cj3_jiu'], show: 'cj3_tang', from: { moveBox_29: { x: -100, y: 590 } }, for: 0.3 },
        { sound: 'fang_effect', from: { moveBox_22: { x: -500 } }, for: 0.2 },
        { sound: 'fang_effect', from: { moveBox_27: { x: 500 } }, for: 0.2 },
        { sound: 'fang_effect', from: { moveBox_28: { x: -500 } }, for: 0.2 },
        { show: 'clickBox_reset', save: ['cj3_guan', 'cj3_xiangfa', 'cj3_wu'] },
      ],
    },
    { box: 'moveBox_22', ...sweeten, times: SUGARS, first: '先放冰糖', appears: false, picture: 'cj3_wu', result: [] },
    { box: 'moveBox_22', ...sweeten, step: 0, when: level => sugarsIn(level) >= SUGARS && sugarsIn(level) < SUGARS + 2 },
    { box: 'moveBox_27', on: 'area_guangzi', after: [22], first: '先搅一搅', appears: false, each: stir, result: [] },
    {
      box: 'moveBox_27',
      on: 'area_guangzi',
      step: 0,
      when: level => sugarsIn(level) > 0 && sugarsIn(level) < SUGARS,
      each: [...stir, { done: [22, 27] }],
    },
    { box: 'moveBox_28', on: 'area_guangzi', after: [27], first: '先蒙上布', appears: false, wanted: isGood },
    {
      box: 'moveBox_29',
      on: 'area_guangzi',
      after: [28],
      appears: false,
      when: isGood,
      each: [...close, { sound: 'hao_effect', play: 's3_aixin' }],
      result: [{ hide: 'clickBox_reset', wait: 0.5 }],
    },
    {
      box: 'moveBox_29',
      on: 'area_guangzi',
      step: 0,
      when: level => level.isDone(28) && !isGood(level),
      each: [...close, { sound: 'cuo_effect', play: 's3_aixin,animation2', wait: 1 }, ...startAgain, { unlock: 'clickBox_reset' }],
    },
    // the hand comes when only this helps
    { box: 'clickBox_reset', step: 0, keep: true, guide: true, when: level => isStirred(level) && !isGood(level), each: startAgain },
    { box: 'clickBox_reset', step: 0, keep: true, each: startAgain },
  ],
};

/** A fist presses the juice out of the grapes. */
function press(done: number[] = []): Partial<PlanMove> {
  return {
    each: [{ lock: 'moveBox_20', hum: 'jiya_effect', loop: 'cj3_shou', show: 'show_19', fadeOut: 'hide_19', for: 1 }],
    result: [{ done, unlock: 'moveBox_20' }],
  };
}

const months: Beat[] = [6, 5, 4, 3, 2, 1].map(page => ({
  sound: 'rili_effect',
  by: { [`rili${page}`]: { x: 50, y: 220, angle: 25, opacity: -255 } },
  for: 0.5,
}));

const bottle: PlanScene = {
  next: 'cj4_next',
  enter: [{ lock: 'moveBox_34' }],
  moves: [
    {
      box: 'slideBox_30',
      do: 'up',
      first: '先打开盖子再倒酒',
      result: [{ by: { hide_30: { y: 200, opacity: -255 } }, for: 0.3 }, { show: 'slideBox_31' }],
    },
    {
      box: 'slideBox_31',
      do: 'up',
      first: '先揭开布再倒酒',
      result: [{ by: { hide_31: { y: 200, opacity: -255 } }, for: 0.3, unlock: 'moveBox_34' }],
    },
    { box: 'moveBox_32', on: 'area_jiupinzi', after: [], first: '先放漏斗' },
    { box: 'moveBox_33', on: 'area_jiupinzi', first: '先放滤网再倒酒' },
    {
      box: 'moveBox_34',
      on: 'area_jiupinzi',
      after: [31, 33],
      first: '先倒酒',
      each: [{ hide: 'cj4_ying1', pour: { cj4_daojiu: 'show_34_2' }, fadeIn: 'show_34_3' }],
      result: [{ by: { hide_34: { y: 200, opacity: -255 } }, for: 0.4 }],
    },
    {
      box: 'moveBox_35',
      on: 'area_jiupinzi',
      result: [
        { fadeIn: ['show_35', 'cj4_rili'], wait: 0.5 },
        ...months,
        { fadeIn: 'show_35_2', sound: 'f31957/liangjingjing_effect', play: 'cj4_xx' },
      ],
    },
  ],
  leave: [{ copy: { cj4_ping: 'jiesuan' } }],
};

/** The cork comes off, both glasses are filled, and the otters drink to each other. */
const drink: PlanScene = {
  enter: [
    {
      sound: 'langman_effect',
      from: { loveRoot: { y: -120, opacity: -255 } },
      for: 0.5,
      wait: 0.5,
      meanwhile: [{ wait: 0.5 }, { by: { loveRoot: { y: 150, opacity: -255 } }, for: 1.5 }],
    },
    { hide: 'jiesuan', pour: { cj5_dao1: 'jiu1' } },
    { react: 'jiesuan1,animation2', pour: { cj5_dao2: 'jiu2' } },
    { show: 'jiesuan', react: 'jiesuan2,animation2', wait: 1.5 },
    { to: { bei1: { x: -56, angle: -12 }, bei2: { x: 56, angle: 12 } }, for: 1 },
    { sound: 'pengbei_effect', loop: ['jiesuan1,animation2', 'jiesuan2,animation2', 'end_xx'], wait: 1.2 },
    { sound: 'f31956/kaixin_effect' },
  ],
};

const sounds: Record<Name, Sound> = {
  slideBox_1: 'kaishui_effect',
  clickBox_2: 'jiandao_effect',
  clickBox_3: 'jian_effect',
  clickBox_4: 'sankai_effect',
  clickBox_5: 'zhaixia_effect',
  'moveBox_6..13': 'fang_effect',
  slideBox_14: 'tui_effect',
  clickBox_15: 'daojiu_effect',
  'moveBox16_1..2': 'fangxia_effect',
  moveBox_17: 'rouxi_effect',
  moveBox_18: 'fangxia_effect',
  moveBox_20: 'fangxia_effect',
  moveBox_21: 'gaizi_effect',
  moveBox_22: 'fangxia_effect',
  moveBox_27: 'jiaoban_effect',
  moveBox_28: 'fangxia_effect',
  moveBox_29: 'gaizi_effect',
  slideBox_30: 'gaizi_effect',
  slideBox_31: 'fangxia_effect',
  'moveBox_32..33': 'fangxia_effect',
  moveBox_34: 'daojiu_effect',
  moveBox_35: 'kaigai_effect',
};

/** Grape wine: water the vine, wash the grapes, press them into a jar with five pieces of sugar, and bottle the wine. */
export class Level32650 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 2,
    tells: { lastStep: 'game_success1' },
    pickSound: 'na_effect',
    effectDict: sounds,
    scenes: [pick, wash, ferment, bottle, drink],
  };
}
registerComponent('Level-32650', Level32650);
