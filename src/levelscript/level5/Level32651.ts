import { centreOf, machine, type Node, type Point, registerComponent, type Touch } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Plan, PlanScene, Sound } from '../common/kit/Plan.ts';
import { Prey } from '../common/kit/Prey.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { sink } from '../common/kit/sink.ts';
import { stove } from '../common/kit/stove.ts';

const catchDuck: PlanScene = { enter: [{ run: tossRings }] };

const RINGS = 5;

/** A ring that lands on a duck's head catches it half the time. There are always more rings. */
function tossRings(level: StepLevel): Promise<void> {
  const ducks = new Prey(level, Object.fromEntries(eachName('eNode_1..4').map(name => [name, { way: lapOf(level.nodeOf(name)) }])));
  let rings = RINGS,
    isThrowing = false;

  async function toss(goal: Point): Promise<boolean> {
    await throwRing(level, goal, rings--);
    const [duck] = ducks.touching(level.nodeOf('ringPre'));
    if (duck) {
      ducks.hold(duck);
      if (await catches(level, duck.name)) return true;
      ducks.hold(duck, false);
    } else
      await level.play([
        { to: { cj1_shuihua: 'ringPre' }, for: 0 },
        { sound: 'luoshui_effect', hide: 'ringPre', meanwhile: [{ play: 'cj1_shuihua' }] },
      ]);
    if (!rings) {
      await level.play([{ sound: 'fang_effect', fadeIn: `quan_1..${RINGS}`, for: 0.4 }]);
      rings = RINGS;
    }
    return false;
  }

  return new Promise(resolve => {
    const aim = async (goal: Point) => {
      if (isThrowing) return;
      isThrowing = true;
      isThrowing = await toss(goal);
      if (!isThrowing) return;
      ducks.end();
      resolve();
    };
    level.listen('touchArea', {
      down(_, { x, y }) {
        void aim({ x, y });
        return false;
      },
    });
    // a ring can be dragged over the water, or flicked
    level.listen('cj1_anbian', { up: (_, touch) => touch.y - touch.startY > FLICK && void aim(flownTo(touch, level.nodeOf('touchArea'))) });
  });
}

/** Units upwards that make a flick. */
const FLICK = 40;

/** Where a finger leads that began on the shore: where it is, or on in the same direction to the middle of the water. */
function flownTo({ x, y, startX, startY }: Touch, water: Node): Point {
  const box = water.worldBox(),
    middle = centreOf(box);
  if (y > box.y) return { x, y };
  const far = startX + ((x - startX) * (middle.y - startY)) / (y - startY);
  return { x: Math.min(box.x + box.width, Math.max(box.x, far)), y: middle.y };
}

/** How far ducks swim to either side, and units a second. */
const SHORE = 275,
  SPEED = 100;

/** To one shore, to the other one, and back to where it is now. */
function lapOf(duck: Node): { x: number; for: number }[] {
  const side = machine.random() > 0.5 ? 1 : -1,
    ways = [side * SHORE - duck.x, -2 * side * SHORE, side * SHORE + duck.x];
  duck.scaleX = -side;
  return ways.map(x => ({ x, for: Math.abs(x) / SPEED }));
}

/** It lands soon: the duck swims on meanwhile, and players aim at where they see it. */
async function throwRing(level: StepLevel, goal: Point, ring: number): Promise<void> {
  await level.play([
    { sound: 'diu_effect', react: 'youshou,animation2', hide: ['cj1_shou', `quan_${ring}`], to: { ringPre: 'launchPoint' }, for: 0 },
    { wait: 0.1 },
    {
      show: 'ringPre',
      to: { ringPre: level.nodeOf('ringLayer').toLocal(goal) },
      meanwhile: [
        { by: { ringSp: { y: 100 } }, for: 0.2 },
        { by: { ringSp: { y: -100 } }, for: 0.2 },
      ],
      for: 0.4,
    },
  ]);
}

/** The duck has the ring around its neck. Either it comes ashore with it, or it slips out. */
async function catches(level: StepLevel, duck: Name): Promise<boolean> {
  const isCaught = machine.random() < 0.5,
    at = { box: duck, nth: 0 };
  await level.play(
    [
      { hide: 'touchArea', to: { ringPre: 'eNode_#' }, for: 0.1 },
      { hide: 'ringPre', show: 'eSp_#:ring' },
    ],
    at,
  );
  if (isCaught)
    await level.play(
      [
        { sound: 'yazizhuazhu_effect', loop: 'eSp_#,animation5', wait: 0.8 },
        { to: { 'eNode_#': 'cj1_an' }, for: 0.6, wait: 0.4 },
      ],
      at,
    );
  else
    await level.play(
      [
        { sound: 'yazi_effect', pose: 'eSp_#,animation2' },
        // the ring slips off over its head and is lost
        { hide: 'eSp_#:ring', show: 'ringPre', loop: 'eSp_#', by: { ringPre: { x: 60, y: 110 } }, for: 0.25 },
        { by: { ringPre: { x: 60, y: -130 } }, for: 0.25 },
        { to: { cj1_shuihua: 'ringPre' }, for: 0 },
        { sound: 'luoshui_effect', hide: 'ringPre', show: 'touchArea', meanwhile: [{ play: 'cj1_shuihua' }] },
      ],
      at,
    );
  return isCaught;
}

const [plug, fill, wash] = sink({ name: 'cj2_', box: 'moveBox_4', washed: 'moveBox_5' });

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
      each: [{ loop: 'cj2_zhijin', fadeOut: 'cj2_shuizhu', for: 1 }],
      result: intoBin('cj2_zhituan'),
    },
    { box: 'moveBox_7', on: 'area_board', after: [5], each: [{ play: 'cj2_jiandao' }] },
    {
      box: 'moveBox_8',
      on: 'area_board',
      after: [6, 7],
      each: [{ hum: 'daqi_effect', loop: 'cj2_daqi', to: { cj2_ya: { scale: 1 } }, for: 1.5 }],
      result: [{ show: 'slideBox_9' }],
    },
    {
      box: 'slideBox_9',
      do: 'up',
      keep: true,
      appears: false,
      result: [{ by: { slideBox_9: { y: 200, opacity: -255 } }, fadeOut: 'show_7' }, { hide: 'slideBox_9' }],
    },
    { box: 'moveBox_11', on: 'area_board', each: [{ play: 'cj2_dao' }], result: [{ fadeIn: ['show_11', 'slideBox_12'] }] },
    { box: 'slideBox_12', do: 'up', keep: true, appears: false, result: [{ fadeOut: 'show_11' }, ...intoBin('slideBox_12')] },
    { box: 'moveBox_13', on: 'area_board' },
    {
      box: 'moveBox_14',
      on: 'area_board',
      each: [
        { play: 'cj2_jiandao2', fadeOut: 'cj2_gun1' },
        { sound: 'jiandao_effect', play: 'cj2_jiandao3', fadeOut: 'cj2_gun2' },
      ],
    },
    { box: 'moveBox_15', on: 'area_board', result: [{ fadeIn: 'show_15', wait: 0.5 }] },
  ],
};

function intoBin(rubbish: Name): Beat[] {
  return [
    { show: rubbish, to: { [rubbish]: 'lajitongPos' }, for: 0.4 },
    { sound: 'fang_effect', to: { [rubbish]: { scale: 0 } }, for: 0.2 },
    { hide: rubbish },
  ];
}

const dry: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'moveBox_16', on: 'area_jiazi' },
    { box: 'clickBox_17', result: [{ hum: 'shan_effect', loop: 'cj3_fenshan', fadeOut: 'cj3_shuizhu', for: 1.8 }] },
  ],
};

const boilGlaze: PlanScene = {
  next: 'cj4_next',
  moves: [
    stove({ n: 4, on: 'clickBox_18' }),
    { box: 'moveBox_19', on: 'area_daguo', after: [], result: [{ pour: { cj4_daoshui: 'show_19' } }] },
    { box: 'moveBox_20', on: 'area_daguo', after: [], result: [{ pour: { cj4_daotang: 'show_20' } }] },
    { box: 'moveBox_21', on: 'area_daguo', after: [], result: [{ pour: { cj4_daocu: 'show_21' } }] },
    { after: [18, 19], result: [{ sound: 'shaokai_effect', loop: ['cj4_paopao', 'cj4_yan'] }] },
    {
      box: 'moveBox_22',
      on: 'area_daguo',
      after: [18, 19, 20, 21],
      each: [{ loop: 'cj4_jiaoban', fadeOut: 'show_19..21', fadeIn: 'show_22', for: 1.5 }],
      result: [{ wait: 0.4 }],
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
        { nth: 1, by: { cj5_jiang: { opacity: 100 } }, for: 0.4 },
        { nth: 2, by: { cj5_jiang: { opacity: 80 } }, for: 0.4 },
        { nth: 3, by: { cj5_jiang: { opacity: 75 } }, for: 0.4 },
      ],
      result: [{ hum: 'shan_effect', loop: 'cj5_shan', fadeOut: 'hide_25', fadeIn: 'show_25', for: 1.6 }, { wait: 0.3 }],
    },
  ],
};

const cookBroth: PlanScene = {
  next: 'cj6_next',
  enter: [{ fadeIn: 's6_on' }],
  moves: [
    { box: 'moveBox_26', on: 'area_guo', after: [] },
    { box: 'moveBox_27', on: 'area_guo', after: [] },
    { box: 'moveBox_28', on: 'area_guo', after: [] },
    { box: 'moveBox_29', on: 'area_guo', after: [], result: [{ pour: { cj6_sayan: 'show_29' } }] },
    { box: 'moveBox_30', on: 'area_guo', after: [], result: [{ pour: { cj6_sahujiao: 'show_30' } }] },
    { box: 'moveBox_31', on: 'area_guo', after: [], result: [{ pour: { cj6_daojiang: 'show_31' } }] },
    {
      after: [26, 27, 28, 29, 30, 31],
      result: [
        { sound: 'shaokai_effect', shake: 'cj6_guo', fadeOut: 'show_26..31', fadeIn: 'cj6_tang', for: 1.5 },
        { sound: 'quan_effect', to: { cj6_zuo: { x: 0 } }, from: { shuihuNode: { x: 500 }, cj6_gai: { x: 500 } }, for: 0.3 },
        { show: 'slideBox_32' },
      ],
    },
    {
      box: 'slideBox_32',
      do: 'up',
      appears: false,
      picture: 'cj6_gai',
      each: [
        { to: { cj6_gai: 'moveBox_34' }, for: 0.3 },
        { hide: ['cj6_gai', 'cj6_guo', 'cj6_yan', 's6_on'], show: 'moveBox_34', play: 'cj6_daotang' },
        { fadeIn: ['cj6_mantang', 'moveBox_33', 'clickBox_32'] },
      ],
    },
    { box: 'clickBox_32', appears: false },
    { box: 'moveBox_33', on: 'area_shuihu', appears: false, each: [{ play: 'cj6_fangtang' }] },
    { box: 'moveBox_34', on: 'area_shuihu', appears: false, result: [{ wait: 0.5 }] },
  ],
};

const fillDuck: PlanScene = {
  next: 'cj7_next',
  moves: [
    { box: 'moveBox_35', on: 'area_yazi2' },
    { box: 'moveBox_36', on: 'area_yazi2', after: [] },
    {
      box: 'moveBox_37',
      on: 'area_yazi2',
      after: [35, 36],
      each: [{ play: 'cj7_guantang' }],
      result: [{ to: { cj7_ya: { scale: 1.08 } }, fadeOut: 'show_36', for: 0.3 }, { play: 'cj7_xing' }],
    },
  ],
};

const roast: PlanScene = {
  next: 'cj8_next',
  moves: [
    { box: 'moveBox_38', on: 'area_lu' },
    { box: 'slideBox_39', do: 'left', keep: true, result: [{ by: { slideBox_39: { x: -303 } }, for: 0.3 }] },
    {
      box: 'clickBox_40',
      keep: true,
      result: [
        { to: { clickBox_40: 'cj8_huo' }, for: 0.3 },
        { hide: ['clickBox_40', 'klClose'], show: 'klOpen' },
        { hum: 'kao_effect', loop: 'cj8_huo', fadeOut: 'hide_40', fadeIn: 'show_40', for: 2.2 },
        { sound: 'guanlu_effect', hide: 'klOpen', show: 'klClose', by: { slideBox_39: { x: 303 } }, for: 0.3 },
        { sound: 'f31957/liangjingjing_effect', play: 'cj8_xing' },
      ],
    },
  ],
};

const SLICES = 14;

const carve: PlanScene = {
  next: 'cj9_next',
  moves: [
    {
      box: 'moveBox_41',
      on: 'area_kaoya',
      quiet: true,
      each: Array.from({ length: SLICES }, (_, i): Beat[] => [
        { sound: 'qierou_effect', pose: 'dao2Sp' },
        {
          meanwhile: [{ from: { [`rk_${i + 1}`]: { y: 300 } }, for: 0.2 }],
          by: { cj9_kaoya: { fill: 1 / SLICES }, dao2Sp: { x: 20 } },
          for: 0,
        },
      ]).flat(),
      result: [
        { hide: 'dao2Sp', wait: 0.3 },
        { sound: 'quan_effect', by: { kaoyaPanzi: { x: -800 } }, for: 0.2 },
        { hide: 'kaoyaPanzi', from: { cj9_caiban: { x: 800 } }, for: 0.2 },
      ],
    },
    ...cuttingBoard(
      { on: 'area_board2', knife: 'dao3Sp', press: 'knifeBox9', after: [41] },
      { box: 'moveBox_42', step: 42, lies: 'cj9_huanggua', flies: 'show_43', cuts: 4, touches: 1 },
      { box: 'moveBox_44', after: [42], lies: 'cj9_cong', flies: 'show_45', cuts: 4, touches: 1 },
    ),
  ],
  leave: [{ sound: 'f31957/liangjingjing_effect', wait: 0.5 }],
};

const eat: PlanScene = {
  enter: [
    { into: { cj9_can: 'jiesuan' }, loop: 'end_xx', sound: ['end_effect', 'langman_effect'], wait: 0.5 },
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
  moveBox_8: 'fang_effect',
  slideBox_9: 'bo_effect',
  moveBox_11: 'qiedu_effect',
  slideBox_12: 'bo_effect',
  moveBox_13: 'fang_effect',
  moveBox_14: 'jiandao_effect',
  'moveBox_15..16': 'fang_effect',
  clickBox_17: 'quan_effect',
  clickBox_18: 'kai_effect',
  moveBox_19: 'shui_effect',
  'moveBox_20..21': 'daotang_effect',
  moveBox_22: 'jiaoban_effect',
  moveBox_23: 'lingjiang_effect',
  'moveBox_26..28': 'luoshui_effect',
  'moveBox_29..30': 'sayan_effect',
  moveBox_31: 'daoruyeti_effect',
  slideBox_32: 'gaizi_effect',
  clickBox_32: 'gaizi_effect',
  moveBox_33: 'luoshui_effect',
  moveBox_34: 'gaizi_effect',
  'moveBox_35..36': 'fang_effect',
  moveBox_37: 'shui_effect',
  moveBox_38: 'fang_effect',
  slideBox_39: 'guanlu_effect',
  clickBox_40: 'dianhuo_effect',
  moveBox_42: 'fang_effect',
  moveBox_44: 'fang_effect',
};

/** Roast duck: catch it with a ring, clean and glaze it, fill it with broth, roast and carve it, and eat by candlelight. */
export class Level32651 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 2,
    tells: { lastStep: 'levelFinishEvent' },
    pick: 'naqi_effect',
    effectDict: sounds,
    scenes: [catchDuck, clean, dry, boilGlaze, glaze, cookBroth, fillDuck, roast, carve, eat],
  };
}
registerComponent('Level-32651', Level32651);
