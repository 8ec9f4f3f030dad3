import { registerComponent } from '../../engine/index.ts';
import { atLeast } from '../common/kit/gestures.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene, Sound, Values } from '../common/kit/Plan.ts';
import { Prey } from '../common/kit/Prey.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

/** Apples that fill the basket. */
const WANTED = 10;
/** How far the basket goes to either side. */
const REACH = 225;

const catchApples: PlanScene = {
  enter: [
    { sound: 'yaoshu_effect', loop: 's1_tree,animation2', meanwhile: [1, 2, 3, 4].flatMap(() => [show(180), show(-180)]) },
    { run: fillBasket },
    { fadeOut: 's1_lz', fadeIn: 's1_bk_a', for: 0.5 },
    { sound: 'guoshu_effect', pose: 's1_bk_a,animation2', wait: 0.2 },
    { sound: ['guoshu_effect', 'f32925/kaixin_effect'], loop: 's1_bk_a,animation3', by: { s1_bk_a: { x: 700, scale: 0.2 } }, for: 1 },
  ],
};

/** The hand shows that the basket goes to the left and right. */
function show(x: number): Beat {
  return { by: { s1_hand: { x } }, for: 0.7 };
}

/** Every half second an apple falls; the basket follows the finger to the left and right, and stays where it is left. */
async function fillBasket(level: PlanLevel): Promise<void> {
  const apples = new Prey(level, { 's1_fruit1..10': { way: [{ y: -1200, for: 5 }], away: 0, late: 0.5, spread: 270 } });
  const basket = level.nodeOf('s1_lz');
  let start = basket.x;
  let caught = 0;
  level.listen('s1_touchArea', {
    down() {
      start = basket.x;
      return true;
    },
    move({ dx }) {
      basket.x = Math.min(REACH, Math.max(-REACH, start + dx));
      level.nodeOf('s1_hand').active = false;
      return true;
    },
  });
  await level.eachFrame(() => {
    for (const { name } of apples.touching(basket).slice(0, WANTED - caught)) {
      caught++;
      level.nodeOf('s1_pick').x = basket.x;
      void level.play([{ sound: 'jie_effect', hide: name, fill: 's1_slots', meanwhile: [{ play: 's1_pick' }], wait: 0.3 }, { show: name }]);
    }
    return caught === WANTED;
  });
  // the others fall on while they fade, and the basket goes to where the cook will take it
  await level.play([
    {
      sound: 'yaoshu_effect',
      hide: ['s1_hand', 's1_touchArea'],
      fadeOut: 's1_fruits',
      to: { s1_lz: { x: 0 } },
      react: 's1_tree,animation3',
      for: 0.5,
      wait: 0.3,
    },
  ]);
  apples.end();
}

const mixDough: PlanScene = {
  next: 's2_next',
  leave: [{ react: 's2_cook,animation2' }],
  moves: [
    {
      box: 's2_nn',
      do: 'right',
      first: '先打开牛奶',
      keep: true,
      result: [{ sound: 'kaigai_effect', show: 's2_neck', by: { s2_cap: { x: 110, y: 40, angle: -200, opacity: -255 } }, for: 0.4 }],
    },
    { box: 's2_nn', on: 's2_w', first: '先倒牛奶', step: 22, result: [{ sound: 'niunai_effect', pour: { s2_nn_a: 's2_w/nn' } }] },
    {
      box: 's2_jd1..2',
      on: 's2_w',
      first: '先打两个鸡蛋',
      step: 23,
      times: 2,
      after: [],
      each: [{ sound: 'jidan_effect', play: 's2_jd_a' }, { fill: 's2_w/jd' }],
    },
    whisk(24, [22, 23], ['nn', 'jd'], 'jb1'),
    { box: 's2_y', on: 's2_w', first: '先加盐', step: 25, after: [24], result: [{ sound: 'sayan_effect', pour: { s2_dy_a: 's2_w/y' } }] },
    { box: 's2_zwy', on: 's2_w', first: '先倒油', step: 26, result: [{ sound: 'tiaoliao_effect', pour: { s2_zwy_a: 's2_w/zwy' } }] },
    { box: 's2_pgy', on: 's2_w', first: '先加苹果酱', step: 27, result: [{ sound: 'guojiang_effect', pour: { s2_pgy_a: 's2_w/pg' } }] },
    whisk(28, [27], ['y', 'zwy', 'pg', 'jb1'], 'jb2'),
    { box: 's2_mf', on: 's2_w', first: '先倒面粉', step: 29, result: [{ sound: 'mianfen_effect', pour: { s2_mf_a: 's2_w/mf' } }] },
    whisk(30, [29], ['mf', 'jb2'], 'jb3', [
      { wait: 1 },
      { hum: 'rou_effect', loop: 's2_hand_a', fadeOut: 's2_w/jb3', fadeIn: 's2_w/jb4', for: 1.5, wait: 1 },
    ]),
  ],
};

/** What is in the bowl becomes one, and the whisk is back for the next time. */
function whisk(step: number, after: number[], parts: Name[], mixed: Name, more: Beat[] = [{ home: 's2_m' }]): PlanMove {
  return {
    box: 's2_m',
    on: 's2_w',
    first: '先搅一搅',
    step,
    after,
    result: [
      { hum: 'jiaoban_effect', loop: 's2_m_a', fadeOut: parts.map(part => `s2_w/${part}`), fadeIn: `s2_w/${mixed}`, for: 2 },
      ...more,
    ],
  };
}

/** A knife or a hand does its work at one place after the other. */
function workAt(x: number, tool: Name, sound: Sound, done: Beat): Beat {
  return { sound, pose: tool, to: { [tool]: { x } }, for: 0.3, ...done };
}

const cutSlice = (n: number): Beat =>
  workAt(112 * n - 348, 's3_knife_a', 'qie_effect', { by: { 's3_pz/mt': { fill: 0.2 } }, fadeIn: `s3_slice${n}` });

const rollBall = (n: number): Beat =>
  workAt(118 * n - 366, 's3_hand_a', 'cuo_effect', { fadeOut: `s3_slice${n}`, fadeIn: `s3_mtq${n}`, wait: 0.2 });

const divideDough: PlanScene = {
  next: 's3_next',
  leave: [{ react: 's3_cook,animation2' }],
  moves: [
    { box: 's3_mt', on: 's3_pz', first: '先把面团放上砧板', result: [{ sound: 'fang_effect', fadeIn: 's3_pz/mt', for: 0.3 }] },
    { box: 's3_d', on: 's3_pz', first: '先切开面团', result: [...[1, 2, 3, 4, 5].map(cutSlice), { hide: ['s3_knife_a', 's3_pz/mt'] }] },
    { box: 's3_touch_pz_mp', first: '先搓成圆球', picture: 's3_pz/mp', result: [...[1, 2, 3, 4, 5].map(rollBall), { hide: 's3_hand_a' }] },
    {
      box: 's3_mtq1..5',
      on: 's3_w',
      first: '先把面球放回碗里',
      times: 5,
      appears: false,
      each: [{ sound: 'fang_effect', fill: 's3_w/mtq' }],
    },
    {
      box: 's3_m',
      on: 's3_w',
      result: [
        { sound: 'baoxianmo_effect', play: 's3_film_a', fadeIn: 's3_w/bxm' },
        { hum: 'f31956/shizhong_effect', show: 's3_clock', by: { s3_clockHand: { angle: -360 } }, for: 1 },
        { hide: 's3_clock', fadeOut: 's3_w/mtq', fadeIn: 's3_w/r', wait: 1 },
      ],
    },
  ],
};

const grindNuts: PlanScene = {
  next: 's4_next',
  leave: [{ react: 's4_cook,animation2' }],
  moves: [
    {
      box: 's4_qz',
      on: 's4_d1',
      first: '先夹开核桃',
      step: 41,
      result: [...[4, 2, 1, 3].map(crackNut), { fadeOut: ['s4_bka', 's4_ljt'] }],
    },
    { box: 's4_touch_jqt', do: 'up', first: '先打开料理机盖', keep: true, step: 42, after: [], result: [lid(1)] },
    {
      box: 's4_d2',
      on: 's4_jbj',
      first: '先打碎开心果',
      keep: true,
      step: 43,
      after: [42],
      result: [{ sound: 'sa_effect', hide: 's4_d2/g', fadeIn: 's4_jbj/kxg' }],
    },
    { box: 's4_touch_jqt', do: 'down', first: '先盖上盖子', keep: true, step: 44, result: grind('kxg', 's4_d2') },
    {
      box: 's4_d1',
      on: 's4_jbj',
      first: '先打碎核桃仁',
      keep: true,
      step: 45,
      after: [41, 44],
      result: [{ sound: 'sa_effect', hide: 's4_d1/s', fadeIn: 's4_jbj/ht' }],
    },
    { box: 's4_touch_jqt', do: 'down', first: '先盖上盖子', keep: true, step: 46, result: grind('ht', 's4_d1') },
    { box: 's4_d1', on: 's4_w', first: '先把核桃碎倒进大碗', step: 47, result: [{ sound: 'sa_effect', pour: { s4_ht_a: 's4_w/ht' } }] },
    // some pistachios stay for the top of the pastry
    {
      box: 's4_d2',
      on: 's4_w',
      first: '先倒进大碗',
      keep: true,
      step: 48,
      result: [{ sound: 'keli_effect', hide: ['s4_d2', 's4_d2/r'], show: 's4_d2/r2', pour: { s4_kxg_a: 's4_w/kxg' } }, { show: 's4_d2' }],
    },
    {
      box: 's4_sz',
      on: 's4_yd',
      step: 49,
      after: [],
      result: [
        { sound: 'you_effect', fadeIn: 's4_sy_a', by: { 's4_yd/r': { scale: -0.3 } }, for: 0.3 },
        { nth: 2, hide: 's4_yd/r' },
      ],
    },
    {
      box: 's4_sy_a',
      on: ['s4_w', 's4_d2'],
      after: [48, 49],
      times: 2,
      appears: false,
      each: [{ run: (level, { on }) => level.play(on === 's4_w' ? oilBowl : oilPistachios) }, { nth: 1, home: 's4_sz', reopen: [49] }],
    },
  ],
  tick: false,
};

/** The nut goes to the block; its kernel comes back, and the shell flies into the bin. */
function crackNut(n: number, i: number): Beat {
  const nut = `s4_nut${n}`;
  return {
    to: { [nut]: 's4_shell_a' },
    for: 0.2,
    meanwhile: [
      { wait: 0.2 },
      { sound: 'hetao_effect', hide: nut, play: ['s4_qz_a', 's4_shell_a'] },
      { show: ['s4_ke', 's4_ren'], to: { s4_ke: 's4_shell_a', s4_ren: 's4_shell_a' }, for: 0 },
      { sound: 'diu_effect', to: { s4_ke: 's4_ljt', s4_ren: `s4_half${2 * i + 1}` }, for: 0.25 },
      { hide: ['s4_ke', 's4_ren'], show: [`s4_half${2 * i + 1}`, `s4_half${2 * i + 2}`] },
    ],
    wait: 0.45,
  };
}

/** 1 opens the lid, -1 shuts it. */
function lid(way: 1 | -1): Beat {
  return { sound: 'gaizi_effect', by: { 's4_jbj/g': { x: 70 * way, y: 50 * way, angle: -50 * way } }, for: 0.3 };
}

/** The blender grinds what is in it, opens, and its jug is emptied into the dish, which stays in its place for that. */
function grind(nuts: Name, dish: Name): Beat[] {
  const whole = `s4_jbj/${nuts}`;
  const ground = `s4_jbj/${nuts}_r`;
  return [
    { lock: dish },
    lid(-1),
    { hum: 'posui_effect', shake: 's4_jbj', fadeOut: whole, fadeIn: ground, for: 2 },
    lid(1),
    { sound: 'keli_effect', hide: ['s4_jbj/base', 's4_jbj/g', ground], pour: { [`${dish}_a`]: `${dish}/r` } },
    { show: ['s4_jbj/base', 's4_jbj/g'], unlock: dish },
  ];
}

const oilBowl = oil('s4_w', ['ht', 'kxg'], 'r', 'rightMarkSk41');
const oilPistachios = oil('s4_d2', ['r2'], 'r2_y', 'rightMarkSk4');

/** A spoonful of oil is stirred into a dish. */
function oil(dish: Name, dry: Name[], mixed: Name, tick: Name): Beat[] {
  const parts = [...dry, 'y'].map(part => `${dish}/${part}`);
  return [
    { to: { s4_pour_a: dish, s4_stir_a: dish }, for: 0 },
    { by: { s4_pour_a: { y: 150 }, s4_stir_a: { x: 30, y: 110 } }, for: 0 },
    { sound: 'shaozi_effect', play: 's4_pour_a', fadeIn: `${dish}/y` },
    { hum: 'jiaoban_effect', loop: 's4_stir_a', fadeOut: parts, fadeIn: [`${dish}/${mixed}`, `${dish}/gl`], for: 1.5 },
    { tick },
  ];
}

const cutPiece = (n: number): Beat =>
  workAt(152 * n - 304, 's5_k_a', 'qie_effect', { by: { 's5_pz/strip': { fill: 0.25 } }, fadeIn: `s5_open${n}` });

const foldPastry: PlanScene = {
  next: 's5_next',
  leave: [{ react: 's5_cook,animation2' }],
  moves: [
    {
      box: 's5_ch',
      do: 'up',
      first: '先揭开保鲜膜',
      keep: true,
      result: [
        { sound: 'baoxianmo_effect', by: { 's5_ch/k': { y: 130, opacity: -255 } }, for: 0.3 },
        { sound: 'fang_effect', hide: 's5_ch/r5', show: 's5_ch/r4', from: { 's5_pz/mt': { x: 225, y: 330 } }, for: 0.3 },
      ],
    },
    {
      box: 's5_mf',
      on: 's5_pz',
      first: '先撒面粉',
      step: 52,
      keep: true,
      // there is less in the bag each time, and nothing after the third
      result: [
        { sound: 'sa_effect', hide: ['s5_mf', 's5_mf/@'], pour: { s5_flour_a: 's5_pz/mf' } },
        { nth: 1, show: ['s5_mf', 's5_mf/2'] },
        { nth: 2, show: ['s5_mf', 's5_mf/3'] },
      ],
    },
    {
      box: 's5_gmz',
      on: 's5_pz',
      first: '先擀一擀',
      step: 53,
      keep: true,
      times: 3,
      each: [
        { nth: 1, meanwhile: [{ fadeOut: 's5_pz/mt', fadeIn: 's5_pz/mp', for: 0.2 }] },
        rollOut(1, 330, 130),
        rollOut(2, 470, 140),
        rollOut(3, 610, 150),
        { show: 's5_gmz', reopen: [52] },
      ],
      result: [
        { hint: true, sound: 'diu_effect', by: { s5_ch: { x: 500 }, s5_gmz: { x: 500 } }, for: 0.3 },
        { from: { s5_c2: { x: 750 } }, for: 0.5 },
      ],
    },
    {
      box: 's5_touch_pz_mp',
      do: 'up',
      first: '先拉大面皮',
      keep: true,
      step: 54,
      times: 5,
      each: [{ sound: 'la_effect', by: { 's5_pz/mp': { height: 36 } }, for: 0.2 }],
    },
    {
      box: 's5_sz',
      on: 's5_w',
      first: '先舀馅',
      step: 55,
      after: [53],
      appears: false,
      result: [{ sound: 'keli_effect', fadeIn: 's5_sz2', for: 0.2 }],
    },
    {
      box: 's5_sz2',
      on: 's5_touch_pz_mp',
      first: '先放四勺馅',
      times: 4,
      after: [54, 55],
      appears: false,
      each: [
        { sound: 'tianxian_effect', pour: { s5_scoop_a: 's5_heap@' }, by: { 's5_w/r': { scale: -0.1 } } },
        { by: { s5_scoop_a: { x: 146 } }, for: 0 },
      ],
      result: [{ hide: 's5_w/r' }],
    },
    {
      box: 's5_touch_pz_mp',
      do: 'down',
      first: '先折面皮',
      keep: true,
      result: [
        {
          sound: 'zhe_effect',
          to: { 's5_pz/mp': { y: -55, height: 220 } },
          from: { 's5_pz/flap1': { y: 110, height: -100 } },
          for: 0.4,
        },
      ],
    },
    {
      box: 's5_touch_pz_mp',
      do: 'up',
      first: '先折面皮',
      keep: true,
      result: [
        {
          sound: 'zhe_effect',
          to: { 's5_pz/mp': { y: 0, height: 110 } },
          from: { 's5_pz/flap2': { y: -110, height: -100 } },
          for: 0.4,
        },
        { hide: ['s5_pz/mp', 's5_pz/flap1', 's5_pz/flap2', 's5_pz/rt'], show: 's5_pz/strip' },
      ],
    },
    {
      box: 's5_d',
      on: 's5_pz',
      first: '先切成四块',
      result: [...[1, 2, 3].map(cutPiece), { hide: ['s5_k_a', 's5_pz/strip'], show: 's5_open4' }],
    },
    { ...press('s5_open', 's5_pressed'), keep: true },
    { ...press('s5_pressed', 's5_folded'), first: '再按一下边' },
    { box: 's5_r4', on: 's5_d2', first: '先把点心放进盘子', picture: 's5_folded1', result: [{ sound: 'fang_effect', fadeIn: 's5_d2/r4' }] },
    {
      box: 's5_ys',
      on: 's5_d2',
      result: [{ sound: 'shua_effect', play: 's5_d2/ys_a', fadeOut: 's5_d2/r4', fadeIn: 's5_d2/r', wait: 1 }],
    },
  ],
};

function rollOut(nth: number, width: number, height: number): Beat {
  return {
    nth,
    hum: 'gan_effect',
    hide: 's5_gmz',
    play: 's5_roll_a',
    fadeOut: 's5_pz/mf',
    to: { 's5_pz/mp': { width, height } },
    for: 0.8,
  };
}

/** A hand presses one piece after the other. */
function press(before: Name, after: Name): PlanMove {
  return {
    box: 's5_touch_pz_mp',
    do: 'touch',
    first: '先压紧边',
    result: [
      ...[1, 2, 3, 4].map(n => workAt(152 * n - 380, 's5_hand_a', 'ya_effect', { fadeOut: before + n, fadeIn: after + n })),
      { hide: 's5_hand_a' },
    ],
  };
}

/** Where the tray lies. */
const inOven: Values = { y: 280, scale: 0.6, opacity: 0 };
const before: Values = { y: 20, scale: 1, opacity: 255 };
const trayOut: Beat[] = [
  { sound: 'kaoxiang_effect', hide: 's6_shut', show: ['s6_open', 's6_pz'], to: { s6_pz: inOven }, for: 0 },
  { to: { s6_pz: before }, for: 0.4 },
];
const trayIn: Beat[] = [
  { to: { s6_pz: inOven }, for: 0.4 },
  { sound: 'kaoxiang_effect', hide: ['s6_open', 's6_pz'], show: 's6_shut' },
];

const bake: PlanScene = {
  next: 's6_next',
  moves: [
    { box: 's6_touch_pz_s1', do: 'down', first: '先拉出烤盘', keep: true, result: trayOut },
    { box: 's6_dz', on: 's6_pz', first: '先放点心', result: [{ sound: 'fang_effect', fadeIn: 's6_pz/m1', for: 0.2 }] },
    { box: 's6_pz', do: 'up', first: '先推进烤箱', keep: true, result: [{ show: 's6_shut/raw' }, ...trayIn] },
    {
      box: 's6_touch_kx_o',
      first: '先打开开关',
      keep: true,
      result: [
        { sound: 'kai_effect', fadeIn: ['s6_touch_kx_o/o', 's6_glow'], for: 0.2 },
        { hum: 'f31956/shizhong_effect', show: 's6_clock1', by: { s6_clock1Hand: { angle: -360 } }, for: 1.2 },
        {
          sound: 'ding_effect',
          hide: ['s6_clock1', 's6_pz/m1', 's6_shut/raw'],
          show: ['s6_pz_dz', 's6_shut/done'],
          fadeOut: ['s6_touch_kx_o/o', 's6_glow'],
          for: 0.2,
        },
        { meanwhile: [{ tick: 'rightMarkSk61' }] },
      ],
    },
    {
      box: 's6_touch_pz_s1',
      do: 'down',
      first: '先拉出烤盘',
      keep: true,
      result: [...trayOut, { hide: 's6_shut/done', show: 's6_pz/y1_a' }],
    },
    {
      box: 's6_pz_dz',
      on: 's6_zz',
      result: [{ sound: 'fang_effect', hide: 's6_pz/y1_a', show: 's6_m' }, ...trayIn, { from: { s6_c2: { x: 700 } }, for: 0.4 }],
    },
    {
      box: 's6_nm',
      on: 's6_d2',
      first: '先挤柠檬汁',
      result: [{ sound: 'ningmeng_effect', pour: { s6_nm_a: 's6_d2/nm' }, wait: 0.5 }, { fadeOut: 's6_d2/nm' }],
    },
    {
      box: 's6_sz',
      on: 's6_d2',
      first: '先搅匀糖霜',
      result: [
        { hum: 'jiaoban_effect', loop: 's6_stir_a', fadeIn: 's6_d2/r', for: 1 },
        { fadeIn: 's6_sz2', for: 0.2 },
      ],
    },
    {
      box: 's6_sz2',
      on: 's6_zz',
      first: '先淋糖霜',
      appears: false,
      result: [
        { sound: 'shaozi_effect', pour: { s6_lt_a: 's6_m/tj' } },
        { hum: 'f31956/shizhong_effect', show: 's6_clock', by: { s6_clockHand: { angle: -1440 } }, for: 2 },
        { hide: 's6_clock', fadeOut: 's6_m/tj', fadeIn: 's6_m/m3', for: 0.5 },
      ],
    },
    { box: 's6_w1', on: 's6_zz', first: '先撒开心果碎', result: [{ sound: 'keli_effect', pour: { s6_kxg_a: 's6_m/kxg' } }] },
    {
      box: 's6_sg',
      on: 's6_zz',
      result: [
        { sound: 'fang_effect', from: { 's6_m/sg': { y: 60, opacity: -255 } }, for: 0.3 },
        { sound: 'f31957/liangjingjing_effect', play: 's6_shine' },
      ],
    },
  ],
  leave: [{ copy: { s6_zz: 's7_dish' } }],
};

const eat: PlanScene = {
  enter: [
    { sound: 'f31956/kaixin_effect', pose: 's7_js_a,chi' },
    { sound: 'f31956/kaixin_effect', loop: 's7_js_a,animation2' },
  ],
};

/** Nut and apple pastry, from the apple tree to the oven. */
export class Level33097 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'levelEndEvent' },
    swipe: atLeast(60),
    pickSound: 'na_effect',
    scenes: [catchApples, mixDough, divideDough, grindNuts, foldPastry, bake, eat],
  };
}
registerComponent('Level-33097', Level33097);
