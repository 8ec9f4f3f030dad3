import { registerComponent } from '../../engine/index.ts';
import type { Beat, Name, Names, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** Eggs, sausage and bread take turns in the pan. The first egg may be either. */
const fry: PlanScene = {
  next: 'next1',
  tick: 'rightMarkSk3',
  moves: [
    stove({ n: 1, on: 'switchBox1', lit: 'switch2', step: 1 }),
    oil(1, 2, [1]),
    {
      box: 'cj1_eggBox1..2',
      on: 'pot',
      first: '先煎完鸡蛋',
      step: 3,
      after: [2],
      times: 2,
      picture: 'wholeEgg',
      // there is room for one: each must be whole still, or on the plate already
      when: level => [1, 2].every(n => level.nodeOf(`cj1_eggBox${n}`).active || level.nodeOf(`egg${n}`).active),
      each: [{ play: 'pot_eggSk#', show: 'turnerBox#' }, ...heat(['potEgg#_1', 'eggWater'], 'potEgg#_2')],
      result: [],
    },
    ...fryEgg(1),
    ...fryEgg(2),
    { after: [4, 7], result: [{ fadeOut: 'oil' }] },
    { after: [5, 8], result: [{ hint: true, meanwhile: [{ tick: 'rightMarkSk1' }] }] },
    oil(2, 9, [3, 5, 8]),
    {
      box: 'knifeBox1',
      on: 'board',
      first: '先切香肠',
      step: 10,
      after: [3, 5, 8],
      result: [
        { sound: 'qie_effect', play: 'knifeSk1' },
        { hide: 'sausage', show: 'sausageCut' },
      ],
    },
    {
      box: 'knifeBox2',
      on: 'board',
      first: '先切完香肠',
      step: 11,
      result: [...slice(), ...slice(), ...slice(), { hide: ['knifeSk2', 'sausageCut'], show: 'cj1_sausageBox' }],
    },
    { box: 'cj1_sausageBox', on: 'pot', first: '先煎香肠', appears: false, after: [9, 11], result: heat('potSausage1', 'potSausage2') },
    {
      box: 'turnerBox3',
      on: 'pot',
      first: '先翻面',
      result: [...turn('potSausage2', 'potSausageSk', 'potSausageBox', { home: 'turnerBox4' }), { fadeOut: 'oil' }],
    },
    {
      box: 'potSausageBox',
      on: 'cj1_dish2',
      first: '先把香肠拖出来',
      step: 14,
      result: [{ hide: 'wish3', show: 'sausageDone', hint: true, meanwhile: [{ tick: 'rightMarkSk2' }] }],
    },
    oil(3, 15, [14]),
    { box: 'cj1_breadBox', on: 'pot', first: '先煎面包', result: heat('potBread1', 'potBread2') },
    ...press(1, 'potBread3'),
    {
      box: 'turnerBox4',
      on: 'pot',
      first: '先翻面',
      result: [...turn('potBread3', 'breadTurnSk', 'potBread3', { home: 'turnerBox4' }), { fadeOut: 'oil' }],
    },
    ...press(2, 'potBreadBox'),
    { box: 'potBreadBox', on: 'cj1_dish4', appears: false, result: [{ hide: 'wish4', show: 'breadDone' }] },
    stove({ n: 1, off: 'switchBox2', lit: 'switch2' }),
  ],
};

/** The brush goes back to its bowl. */
function oil(nth: number, step: number, after: number[]): PlanMove {
  return {
    box: `brushBox${nth}`,
    on: 'pot',
    first: '先刷油',
    step,
    after,
    result: [
      { sound: 'f31969/shuayou_effect', play: 'brushSk', meanwhile: [{ wait: 0.3 }, { fadeIn: 'oil', for: 0.6 }] },
      {
        ...(nth < 3 ? { from: { [`brushBox${nth + 1}`]: { x: -350, y: 200 } } } : { back: true }),
        meanwhile: [{ sound: 'f31969/sizzle_effect', loop: ['oilSk1', 'smokeSk'], for: 1 }],
      },
    ],
  };
}

/** It is turned and put on the plate. */
function fryEgg(n: 1 | 2): PlanMove[] {
  const step = 3 * n;
  const other = 3 - n;
  const isOtherTurned = (level: PlanLevel) => level.isDone(3 * other + 1);
  return [
    {
      box: `turnerBox${n}`,
      on: 'pot',
      first: '先翻面',
      step: step + 1,
      after: [2],
      when: level => level.nodeOf(`potEgg${n}_2`).active,
      appears: false,
      result: turn(`potEgg${n}_2`, `pot_eggTurnSk${n}`, `potEggBox${n}`, {
        run: level => level.play([{ show: `turnerBox${isOtherTurned(level) ? 3 : other}` }]),
      }),
    },
    { box: `potEggBox${n}`, on: 'eggPlate', first: '先把煎蛋拖出来', step: step + 2, result: [{ hide: `wish${n}`, show: `egg${n}` }] },
  ];
}

function heat(raw: Names, done: Name): Beat[] {
  return [{ show: raw, wait: 0.1 }, { sound: 'f31969/sizzle_effect', loop: ['oilSk1', 'smokeSk'], fadeIn: done, for: 1.4 }, { hide: raw }];
}

function turn(before: Name, clip: Name, after: Name, next: Beat): Beat[] {
  return [
    { hide: before, play: [clip, 'turnerSk'] },
    { ...next, show: after, sound: 'f31969/sizzle_effect', loop: 'oilSk1', for: 1.5 },
  ];
}

function slice(): Beat[] {
  return [
    { sound: 'qie_effect', pose: 'knifeSk2' },
    { by: { knifeSk2: { x: 33 } }, for: 0.07 },
  ];
}

/** The press is put on the bread, and pushed down at once; four more pushes brown one side. */
function press(side: 1 | 2, done: Name): PlanMove[] {
  const down: Beat = { pose: `breadSk${side}`, by: { press: { y: -60 } }, for: 0.1 };
  const up: Beat = { by: { press: { y: 60 } }, for: 0.15 };
  return [
    {
      box: `breadClickBox${side}`,
      do: 'touch',
      first: '先压面包',
      result: [
        { from: { press: { x: 191, y: -565 } } },
        { hide: side === 1 ? 'potBread2' : 'potBread3', show: 'bar', sound: 'yabing_effect', ...down },
        up,
      ],
    },
    {
      box: `pushBox${side}`,
      do: 'touch',
      first: '再压几下面包',
      times: 4,
      picture: 'press',
      each: [down, { ...up, by: { ...up.by, progressBar: { fill: 1 / 4 } } }],
      result: [{ hide: ['press', 'bar', `breadSk${side}`], show: done, home: 'breadClickBox2', to: { progressBar: { fill: 0 } }, for: 0 }],
    },
  ];
}

const fill: PlanScene = {
  next: 'next2',
  tick: 'rightMarkSk4',
  // one stroke of the brush may be meant for both slices: the second waits for it
  enter: [{ lock: 'cj2_breadBox1' }],
  moves: [
    {
      box: 'redBrushBox',
      on: 'cj2_breadBox1..2',
      first: '先刷番茄酱',
      times: 2,
      each: [{ loop: 'cj2_breadBox$/sauceSk', fadeIn: 'cj2_breadBox$/ketchup', for: 1.5 }],
      result: [{ unlock: 'cj2_breadBox1' }],
    },
    lay('bowlEggBox1..2', 'egg1', '先放煎蛋'),
    lay('bowlSausageBox', 'sausage', '先放香肠'),
    lay(['lettuceBox', 'lettuceBox1..2'], 'lettuce', '先放生菜'),
    lay('bowlEggBox1..2', 'egg2', '再放一个煎蛋'),
    lay(['tomatoBox', 'tomatoBox1..2'], 'tomato', '先放番茄'),
    { box: 'cj2_breadBox1', on: 'cj2_breadBox2', first: '先盖上面包', result: [{ hide: 'cj2_breadBox2', pose: 'sandwich1' }] },
    { box: 'plasticWrapBox', on: 'sandwich1', first: '先包保鲜膜', result: [{ hide: 'sandwich1', pose: 'sandwich2' }] },
    {
      box: 'knifeBox3',
      on: 'sandwich2',
      result: [
        { sound: 'qie_effect', play: 'knifeSk3' },
        { hide: 'sandwich2', show: 'half1..2', by: { half1: { x: 50 }, half2: { x: -50 } }, for: 0.5 },
      ],
    },
  ],
};

/** On top of what lies on the lower slice. */
function lay(box: Names, topping: Name, first: string): PlanMove {
  const layer = `cj2_breadBox2/${topping}`;
  return { box, on: 'cj2_breadBox2', first, picture: layer, result: [{ from: { [layer]: { scale: -0.4 } }, for: 0.2 }] };
}

const serve: PlanScene = {
  hint: false,
  tick: 'finishSk',
  enter: [
    { from: { drink: { x: -500 }, tableware: { y: -800 } }, for: 0.5 },
    { sound: 'f31957/liangjingjing_effect', show: 'sparkleSk', loop: 'otterSk,animation2', wait: 1 },
  ],
};

/** Breakfast sandwich: fry eggs, sausage and bread in one pan, fill, wrap and cut it. */
export class Level32005 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    pickSound: 'naqi_effect',
    effectDict: {
      switchBox1: 'kai_effect',
      switchBox2: 'guan_effect',
      'cj1_eggBox1..2': 'jidan_effect',
      'turnerBox1..4': 'chanzi_effect',
      'knifeBox1..3': 'nadao_effect',
      'pushBox1..2': 'yabing_effect',
      redBrushBox: 'tujiang_effect',
      plasticWrapBox: 'baoxianmo_effect',
    },
    scenes: [fry, fill, serve],
  };
}
registerComponent('Level-32005', Level32005);
