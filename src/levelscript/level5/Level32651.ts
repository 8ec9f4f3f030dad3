import { centreOf, distance, machine, type Node, type Point, registerComponent, type Touch } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { nodesApart, solid } from '../common/kit/hits.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Plan, PlanLevel, PlanScene, Sound } from '../common/kit/Plan.ts';
import { Prey } from '../common/kit/Prey.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { sink } from '../common/kit/sink.ts';
import { stove } from '../common/kit/stove.ts';

const catchDuck: PlanScene = { enter: [{ run: tossRings }] };

const RINGS = 5;

/** A ring that comes down on a duck's head catches it half the time. There are always more rings. */
function tossRings(level: PlanLevel): Promise<void> {
  const ducks = new Prey(level, Object.fromEntries(eachName('eNode_1..4').map(name => [name, { way: lapOf(level.nodeOf(name)) }])));
  let rings = RINGS;
  let isThrowing = false;
  let isCaught = false;

  async function toss(goal: Point): Promise<boolean> {
    await throwRing(level, goal, rings--);
    const duck = await ringed(level, ducks);
    if (duck) {
      ducks.hold(duck);
      if (await catches(level, duck.name)) return true;
      ducks.hold(duck, false);
    } else await level.play(sinks);
    if (!rings) {
      await level.play([{ sound: 'fang_effect', fadeIn: `quan_1..${RINGS}`, for: 0.3 }]);
      rings = RINGS;
    }
    return false;
  }

  const mark = level.nodeOf('cj1_zhun');
  void level.eachFrame(() => {
    mark.position = headAhead(level.nodeOf('eNode_4'));
    mark.active = !isThrowing && Math.abs(mark.x) < SHORE;
    return isCaught;
  });

  return new Promise(resolve => {
    const aim = async (goal: Point) => {
      if (isThrowing) return void ripple(level, goal);
      isThrowing = true;
      isCaught = await toss(goal);
      isThrowing = isCaught;
      if (!isCaught) return;
      ducks.end();
      resolve();
    };
    level.listen('touchArea', {
      down(_, { x, y }) {
        void aim({ x, y });
        return false;
      },
    });
    // the water answers while no ring can be thrown there
    level.listen('cj1_di', {
      down(_, { x, y }) {
        void ripple(level, { x, y });
        return false;
      },
    });
    // a ring can be dragged over the water, or flicked
    level.listen('cj1_anbian', { up: (_, touch) => touch.y - touch.startY > FLICK && void aim(flownTo(touch, level.nodeOf('touchArea'))) });
  });
}

/** The otter has no free hand. */
const ripple = (level: PlanLevel, at: Point): Promise<void> =>
  level.play([{ sound: 'naqi_effect', to: { cj1_dian: level.nodeOf('ringLayer').toLocal(at) }, for: 0 }, { play: 'cj1_dian' }]);

/** Units upwards that make a flick. */
const FLICK = 40;

/** Where a finger leads that began on the shore: where it is, or on in the same direction to the middle of the water. */
function flownTo({ x, y, startX, startY }: Touch, water: Node): Point {
  const box = water.worldBox();
  const middle = centreOf(box);
  if (y > box.y) return { x, y };
  const far = startX + ((x - startX) * (middle.y - startY)) / (y - startY);
  return { x: Math.min(box.x + box.width, Math.max(box.x, far)), y: middle.y };
}

/** How far ducks swim to either side, and units a second. */
const SHORE = 275;
const SPEED = 100;

/** To one shore, to the other one, and back to where it is now. */
function lapOf(duck: Node): { x: number; for: number }[] {
  const side = machine.random() > 0.5 ? 1 : -1;
  const ways = [side * SHORE - duck.x, -2 * side * SHORE, side * SHORE + duck.x];
  duck.scaleX = -side;
  return ways.map(x => ({ x, for: Math.abs(x) / SPEED }));
}

/** Seconds from a touch until its ring lies on the water. */
const LEAD = 1;

/** Where the head of a duck will be when a ring comes down that is thrown now, unless it turns before. */
function headAhead(duck: Node): Point {
  const head = solid(duck);
  return { x: duck.x + duck.scaleX * (head.x - SPEED * LEAD), y: duck.y + head.y };
}

/** Units a second of a ring in the air. */
const RING_SPEED = 1400;

/** The otter swings it first, and the ducks swim on meanwhile: a mark on the water shows where it will come down. */
async function throwRing(level: PlanLevel, goal: Point, ring: number): Promise<void> {
  const place = level.nodeOf('ringLayer').toLocal(goal);
  const way = distance(place, level.nodeOf('launchPoint').position);
  await level.play([
    {
      sound: 'diu_effect',
      react: 'youshou,animation2',
      hide: `quan_${ring}`,
      show: 'cj1_mubiao',
      to: { ringPre: 'launchPoint', cj1_mubiao: place },
      for: 0,
    },
    { wait: 0.4 },
    { show: 'ringPre' },
  ]);
  await Promise.all([
    level.play([{ to: { ringPre: place }, for: way / RING_SPEED }]),
    level.play([
      { by: { ringSp: { y: 100 } }, for: 0.25 },
      { by: { ringSp: { y: -100 } }, for: 0.25 },
    ]),
  ]);
  await level.play([{ hide: 'cj1_mubiao' }]);
}

/** How near a head must be to the middle of a ring, and for how many frames the ring lies open on the water. */
const REACH = 100;
const OPEN = 12;

/** The first duck that has its head in the ring before it goes under. */
async function ringed(level: PlanLevel, ducks: Prey): Promise<Node | undefined> {
  const ring = level.nodeOf('ringPre');
  let duck: Node | undefined;
  let left = OPEN;
  await level.eachFrame(frames => {
    duck = ducks.touching(ring).find(each => nodesApart(ring, solid(each)) < REACH);
    left -= frames;
    return Boolean(duck) || left <= 0;
  });
  return duck;
}

/** The ring goes under. */
const sinks: Beat[] = [
  { to: { cj1_shuihua: 'ringPre' }, for: 0 },
  { sound: 'luoshui_effect', hide: 'ringPre', meanwhile: [{ play: 'cj1_shuihua' }] },
];

/** Either the duck comes ashore with the ring around its neck, or it ducks, and the ring jumps off its head at once. */
async function catches(level: PlanLevel, duck: Name): Promise<boolean> {
  const isCaught = machine.random() < 0.5;
  const at = { box: duck, nth: 0 };
  await level.play(
    isCaught
      ? [
          { hide: 'touchArea', to: { ringPre: 'eNode_#' }, for: 0.1 },
          { hide: 'ringPre', show: 'eSp_#:ring', sound: 'yazizhuazhu_effect', pose: 'eSp_#,animation5' },
          { loop: 'eSp_#,animation6' },
          { to: { 'eNode_#': 'cj1_an' }, for: 1.2 },
          { wait: 1 },
        ]
      : [
          {
            hide: 'touchArea',
            sound: 'yazi_effect',
            pose: 'eSp_#,animation3',
            meanwhile: [{ by: { ringPre: { x: 70, y: 90 } }, for: 0.2 }, { by: { ringPre: { x: 60, y: -150 } }, for: 0.25 }, ...sinks],
          },
          { pose: 'eSp_#,animation4' },
          { show: 'touchArea', meanwhile: [{ loop: 'eSp_#,animation2' }] },
        ],
    at,
  );
  return isCaught;
}

const [plug, fill, wash] = sink({ name: 'cj2_', box: 'moveBox_4', washed: 'moveBox_5', fills: 1.2, for: 1.1 });

const clean: PlanScene = {
  next: 'cj2_next',
  moves: [
    plug,
    fill,
    wash,
    {
      box: 'moveBox_5',
      on: 'area_board',
      appears: false,
      result: [{ show: 'cj2_ya', hide: 'cj2_plugged', home: 'cj2_coverBox', fadeOut: 'cj2_water' }],
    },
    {
      box: 'moveBox_6',
      on: 'area_board',
      result: [{ loop: 'cj2_zhijin', fadeOut: 'cj2_shuizhu', for: 1.5 }, { show: 'cj2_zhituan', wait: 0.5 }, ...intoBin('cj2_zhituan')],
    },
    { box: 'moveBox_7', on: 'area_board', each: [{ play: 'cj2_jiandao' }] },
    {
      box: 'moveBox_8',
      on: 'area_board',
      result: [{ loop: 'cj2_daqi', to: { cj2_ya: { scale: 0.91 } }, for: 0.5 }, { show: 'slideBox_9' }],
    },
    {
      box: 'slideBox_9',
      do: 'up',
      keep: true,
      appears: false,
      result: [
        // the last breath, and off it comes
        { hide: 'slideBox_9', loop: 'cj2_daqi', to: { cj2_ya: { scale: 1 } }, for: 1 },
        { show: 'slideBox_9', by: { slideBox_9: { y: 200, opacity: -255 } }, fadeOut: 'show_7' },
        { hide: 'slideBox_9' },
      ],
    },
    { box: 'moveBox_11', on: 'area_board', each: [{ play: 'cj2_dao' }], result: [{ fadeIn: ['show_11', 'slideBox_12'] }] },
    {
      box: 'slideBox_12',
      do: 'up',
      keep: true,
      appears: false,
      result: [{ fadeOut: 'show_11' }, ...intoBin('slideBox_12'), { from: { jiegenPanzi: { x: 500 } }, for: 0.2 }],
    },
    {
      box: 'moveBox_13',
      on: 'area_board',
      each: [{ play: 'cj2_sai' }],
      result: [
        { show: 'show_13' },
        { sound: 'quan_effect', by: { jiegenPanzi: { x: 500 } }, for: 0.2 },
        { hide: 'jiegenPanzi', from: { guagouPanzi: { x: 500 } }, for: 0.2 },
      ],
    },
    {
      box: 'moveBox_14',
      on: 'area_board',
      first: '先剪掉木棍两头',
      each: [
        { play: 'cj2_jiandao2', fadeOut: 'cj2_gun1' },
        { sound: 'jiandao_effect', play: 'cj2_jiandao3', fadeOut: 'cj2_gun2' },
      ],
    },
    { box: 'moveBox_15', on: 'area_board', result: [{ fadeIn: 'show_15' }, { wait: 1 }] },
  ],
};

function intoBin(rubbish: Name): Beat[] {
  return [
    { to: { [rubbish]: 'lajitongPos' }, for: 0.25 },
    { sound: 'fang_effect', to: { [rubbish]: { scale: 0 } }, for: 0.2 },
    { hide: rubbish },
  ];
}

const dry: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'moveBox_16', on: 'area_jiazi', result: [{ from: { show_16: { y: -40 } } }] },
    {
      box: 'clickBox_17',
      quiet: true,
      result: [
        { hum: 'shan_effect', loop: 'cj3_fenshan', fadeIn: 'show_17', for: 2.5 },
        { hide: 'hide_17', wait: 1 },
      ],
    },
  ],
};

const boilGlaze: PlanScene = {
  next: 'cj4_next',
  moves: [
    stove({ n: 4, on: 'clickBox_18' }),
    {
      box: 'moveBox_19',
      on: 'area_daguo',
      first: '先倒水',
      result: [
        { hide: 'moveBox_19/yt', pour: { cj4_daoshui: 'show_19' }, back: true },
        { hum: 'shaokai_effect', loop: 'cj4_paopao', wait: 2.5 },
        { loop: 'cj4_yan' },
      ],
    },
    { box: 'moveBox_20', on: 'area_daguo', first: '先倒蜂蜜', result: [{ pour: { cj4_daotang: 'show_20' }, back: true }] },
    {
      box: 'moveBox_21',
      on: 'area_daguo',
      first: '先倒醋',
      result: [{ pour: { cj4_daocu: 'show_21' }, back: true }, { wait: 0.5 }, { fadeIn: 'show_21_2' }, { hide: 'show_19..21' }],
    },
    {
      box: 'moveBox_22',
      on: 'area_daguo',
      result: [
        { loop: 'cj4_jiaoban', fadeIn: 'show_22', for: 2, back: true },
        { hide: 'show_21_2', wait: 1 },
      ],
    },
  ],
};

const glaze: PlanScene = {
  next: 'cj5_next',
  moves: [
    {
      box: 'moveBox_23',
      on: 'area_yazi',
      times: 3,
      each: [
        { play: 'cj5_lingjiang' },
        { nth: 1, home: 'moveBox_23', by: { cj5_jiang: { opacity: 100 } }, for: 0.5 },
        { nth: 2, home: 'moveBox_23', by: { cj5_jiang: { opacity: 80 } }, for: 0.5 },
        { nth: 3, by: { cj5_jiang: { opacity: 75 } }, for: 0.5 },
      ],
      result: [{ wait: 0.5 }, { hum: 'shan_effect', loop: 'cj5_shan', fadeIn: 'show_25', for: 2.5 }, { hide: 'hide_25', wait: 1 }],
    },
  ],
};

/** It is seen in the pot for a moment. */
const dissolve = (clip: Name, seen: Name): Beat[] => [{ pour: { [clip]: seen } }, { wait: 0.5 }, { meanwhile: [{ fadeOut: seen }] }];

const cookBroth: PlanScene = {
  next: 'cj6_next',
  enter: [{ fadeIn: 's6_on' }],
  moves: [
    { box: 'moveBox_26', on: 'area_guo', after: [], first: '先放葱' },
    { box: 'moveBox_27', on: 'area_guo', after: [], first: '先放姜' },
    { box: 'moveBox_28', on: 'area_guo', after: [], first: '先放八角' },
    { box: 'moveBox_29', on: 'area_guo', after: [26, 27, 28], first: '先加盐', result: dissolve('cj6_sayan', 'show_29') },
    { box: 'moveBox_30', on: 'area_guo', first: '先加胡椒', result: dissolve('cj6_sahujiao', 'show_30') },
    {
      box: 'moveBox_31',
      on: 'area_guo',
      result: [
        { pour: { cj6_daojiang: 'show_31' } },
        { wait: 0.5 },
        { hum: 'shaokai_effect', shake: 'cj6_guo', fadeOut: ['show_26..28', 'show_31'], fadeIn: 'cj6_tang', for: 1.5 },
        { sound: 'quan_effect', to: { cj6_zuo: { x: 0 } }, from: { shuihuNode: { x: 500 }, cj6_gai: { x: 500 } }, for: 0.2 },
        { show: 'slideBox_32' },
      ],
    },
    {
      box: 'slideBox_32',
      do: 'up',
      appears: false,
      picture: 'cj6_gai',
      each: [
        { to: { cj6_gai: 'moveBox_34' }, for: 0.2 },
        { hide: ['cj6_gai', 'cj6_guo', 'cj6_yan', 's6_on'], show: 'moveBox_34', play: 'cj6_daotang' },
        { fadeIn: ['cj6_mantang', 'moveBox_33', 'clickBox_32'], hide: ['cj6_shui', 'cj6_tang', 'cj6_paopao'], show: 'cj6_guo' },
      ],
    },
    { box: 'clickBox_32', first: '先打开糖罐', appears: false },
    {
      box: 'moveBox_33',
      on: 'area_shuihu',
      first: '先放冰糖',
      appears: false,
      each: [{ hide: 'moveBox_33/yt', play: 'cj6_fangtang', back: true }],
    },
    { box: 'moveBox_34', on: 'area_shuihu', appears: false, result: [{ show: 'show_34', hide: 'shuihuNode', wait: 1 }] },
  ],
};

const fillDuck: PlanScene = {
  next: 'cj7_next',
  moves: [
    { box: 'moveBox_35', on: 'area_yazi2', first: '先塞住下面' },
    { box: 'moveBox_36', on: 'area_yazi2', first: '先放漏斗' },
    {
      box: 'moveBox_37',
      on: 'area_yazi2',
      each: [{ play: 'cj7_guantang', back: true }],
      result: [
        { to: { cj7_ya: { scale: 1.08 } }, fadeOut: 'show_36', for: 0.5 },
        { play: 'cj7_xing', wait: 0.3 },
      ],
    },
  ],
};

const roast: PlanScene = {
  next: 'cj8_next',
  moves: [
    { box: 'moveBox_38', on: 'area_lu', first: '先把鸭子挂进去', result: [{ from: { show_38: { y: -40, scale: 0.43 } } }] },
    { box: 'slideBox_39', do: 'left', keep: true, result: [{ by: { slideBox_39: { x: -303 } }, for: 0.3 }] },
    {
      box: 'clickBox_40',
      keep: true,
      result: [
        { to: { clickBox_40: 'cj8_huo' }, for: 0.3 },
        { hide: ['clickBox_40', 'klClose'], show: 'klOpen' },
        { hum: 'kao_effect', loop: 'cj8_huo', fadeIn: 'show_40', for: 2.7 },
        { sound: 'guanlu_effect', hide: ['hide_40', 'klOpen'], show: 'klClose', by: { slideBox_39: { x: 303 } }, for: 0.3 },
        { sound: 'f31957/liangjingjing_effect', play: 'cj8_xing', wait: 0.2 },
      ],
    },
  ],
};

/** The knife goes on so far after each slice, and rests for so many frames, unless a touch hurries it. */
const SLICES = 14;
const STROKE = 20;
const REST = 15;

async function carveUp(level: PlanLevel): Promise<void> {
  let isHurried = false;
  level.listen('area_kaoya', {
    down() {
      isHurried = true;
      return false;
    },
  });
  for (let i = 0; i < SLICES; i++) {
    await level.play([
      { sound: 'qierou_effect', pose: 'dao2Sp' },
      {
        by: { cj9_kaoya: { fill: 1 / SLICES }, dao2Sp: { x: STROKE } },
        for: 0,
        meanwhile: [{ wait: 0.1 }, { from: { [`rk_${i + 1}`]: { x: STROKE * i - 45 * (i % 7), y: 300 } }, for: 0.15 }],
      },
    ]);
    let left = REST;
    await level.eachFrame(frames => {
      left -= frames;
      return left <= 0 || isHurried;
    });
    isHurried = false;
  }
}

const carve: PlanScene = {
  next: 'cj9_next',
  moves: [
    {
      box: 'moveBox_41',
      on: 'area_kaoya',
      quiet: true,
      each: [{ run: carveUp }],
      result: [
        { hide: 'dao2Sp', wait: 0.3 },
        { sound: 'quan_effect', by: { kaoyaPanzi: { x: -800 } }, for: 0.2 },
        { hide: 'kaoyaPanzi', from: { cj9_caiban: { x: 800 } }, for: 0.2 },
      ],
    },
    ...cuttingBoard(
      { on: 'area_board2', knife: 'dao3Sp', press: 'clickBox_43', after: [41] },
      { box: 'moveBox_42', step: 42, lies: 'cj9_huanggua', flies: 'show_43', cuts: 8, touches: 1, sound: 'qie6_effect' },
      {
        box: 'moveBox_44',
        after: [42],
        lies: 'cj9_cong',
        press: 'clickBox_45',
        flies: 'show_45',
        cuts: 6,
        touches: 1,
        sound: 'qiecong_effect',
      },
    ),
  ],
  leave: [{ wait: 1.75 }, { copy: { cj9_can: 'jiesuan' } }],
};

const eat: PlanScene = {
  enter: [
    {
      loop: 'end_xx',
      sound: ['end_effect', 'f32120/shuitayao_effect', 'f31957/liangjingjing_effect'],
      wait: 0.5,
    },
    // the first bite is hers
    { from: { cj10_juan: { y: -100 } }, for: 0.3 },
    { to: { cj10_juan: { x: 190, y: -80 } }, for: 0.5 },
    { hide: 'cj10_juan', sound: 'yao_effect', loop: 'jiesuan2,animation2', wait: 1 },
    { sound: 'f31956/kaixin_effect', loop: ['jiesuan1,animation4', 'jiesuan2,animation4'], wait: 1.5 },
  ],
};

const sounds: Record<Name, Sound> = {
  cj2_coverBox: 'fang_effect',
  cj2_faucetBox: 'kai_effect',
  moveBox_4: 'luoshui_effect',
  moveBox_5: 'fang_effect',
  moveBox_6: 'ca_effect',
  moveBox_7: 'jiandao_effect',
  moveBox_8: 'daqi_effect',
  slideBox_9: 'naqi2_effect',
  moveBox_11: 'qiedu_effect',
  slideBox_12: 'naqi2_effect',
  moveBox_13: 'fang_effect',
  moveBox_14: 'jiandao_effect',
  'moveBox_15..16': 'fang_effect',
  clickBox_18: 'kai_effect',
  moveBox_19: 'shui_effect',
  moveBox_20: 'daotang_effect',
  moveBox_21: 'luoshui_effect',
  moveBox_22: 'jiaoban_effect',
  moveBox_23: 'shaoshui_effect',
  'moveBox_26..30': 'tiaoliao_effect',
  moveBox_31: 'daoruyeti_effect',
  slideBox_32: 'kaihu_effect',
  clickBox_32: 'kaitang_effect',
  moveBox_33: 'luoshui_effect',
  moveBox_34: 'gaizi_effect',
  'moveBox_35..36': 'fang_effect',
  moveBox_37: 'luoshui_effect',
  moveBox_38: 'naqi5_effect',
  slideBox_39: 'guanlu_effect',
  clickBox_40: 'dianhuo_effect',
  moveBox_42: 'naqi5_effect',
  moveBox_44: 'tiaoliao_effect',
};

/** Roast duck: catch it with a ring, clean and glaze it, fill it with broth, roast and carve it, and eat by candlelight. */
export class Level32651 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 2,
    tells: { lastStep: 'levelFinishEvent' },
    pickSound: 'naqi_effect',
    effectDict: sounds,
    scenes: [catchDuck, clean, dry, boilGlaze, glaze, cookBroth, fillDuck, roast, carve, eat],
  };
}
registerComponent('Level-32651', Level32651);
