import { machine, type Node, registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { eaten } from '../common/kit/eaten.ts';
import { moreThan } from '../common/kit/gestures.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { sink } from '../common/kit/sink.ts';
import { stove } from '../common/kit/stove.ts';
import { LevelUtil } from '../common/LevelUtil.ts';

/** What may take the bait. */
interface Fish {
  /** What is seen of it in the water, and how it swims there: after so many seconds, and as a share of the time until it bites. */
  seen: Name;
  swim(seen: Node, time: number, near: number): void;
  /** It bites after a whole number of seconds, from the first one to just below the second. */
  bites: [number, number];
  /** Seconds that it holds on. */
  stays: number;
  /** While it does. */
  bite: Beat;
  /** When it is pulled up. */
  caught: Beat[];
}

const catchSalmon: PlanScene = { enter: [{ run: goFishing }, { done: [1] }] };

const rodShakes: Beat = { loop: ['diaoyuSp,animation2', 'cj1_piao,animation2'] };

const salmon: Fish = {
  seen: 'cj1_sanwenyu',
  swim(seen, _, near) {
    seen.x = 165 - 560 * (1 - Math.min(1, near));
  },
  bites: [3, 7],
  stays: 2,
  bite: { ...rodShakes, show: 'cj1_yaogou' },
  caught: [{ show: 'diaoyuSp:sanwenyu', sound: 'gaoxing_effect', react: 'cj1_shuita,animation2', pose: 'diaoyuSp,animation3', wait: 0.3 }],
};

const shark: Fish = {
  seen: 'cj1_yuqi',
  swim(seen, time) {
    seen.x = 140 + 190 * Math.sin(1.6 * time);
    seen.scaleX = Math.cos(1.6 * time) > 0 ? -1 : 1;
  },
  bites: [2, 5],
  stays: 3,
  bite: rodShakes,
  caught: [
    { show: 'diaoyuSp:shayu', sound: 'shark_effect', react: 'cj1_shuita,animation3', pose: 'diaoyuSp,animation5' },
    { hide: 'diaoyuSp:shayu', sound: 'paogan_effect', play: 'cj1_shuihua' },
  ],
};

const nothing: Beat[] = [
  { sound: 'shibai_effect', react: 'cj1_shuita,animation4', pose: 'diaoyuSp,animation3' },
  { sound: 'paogan_effect', play: 'cj1_shuihua' },
];

const isLift = moreThan(30);

async function goFishing(level: PlanLevel): Promise<void> {
  const rod = { isLifted: false };
  // a finger that rests on it while a fish swims off can lift it at the next bite
  level.listen('slideBox_1', {
    move({ dy }) {
      rod.isLifted ||= isLift(dy);
      return !rod.isLifted;
    },
  });
  while ((await castOut(level, rod)) !== salmon);
}

/** The rod is out until the player lifts it, or a fish has had enough. Answers what he pulled up. */
async function castOut(level: PlanLevel, rod: { isLifted: boolean }): Promise<Fish | undefined> {
  const fish = machine.random() < 0.3 ? shark : salmon;
  const bitesAt = LevelUtil.getRandomInt(...fish.bites);
  const seen = level.nodeOf(fish.seen);
  let time = 0;
  rod.isLifted = false;
  fish.swim(seen, 0, 0);
  await level.play([{ loop: ['diaoyuSp', 'cj1_piao'], show: ['slideBox_1', 'cj1_piao', fish.seen] }]);
  await level.eachFrame(frames => {
    const bitBefore = time >= bitesAt;
    time += frames / 60;
    fish.swim(seen, time, time / bitesAt);
    if (time >= bitesAt && !bitBefore) void level.play([fish.bite]);
    return rod.isLifted || time > bitesAt + fish.stays;
  });
  await level.play([{ hide: [fish.seen, 'cj1_yaogou'] }]);
  if (!rod.isLifted) return undefined;
  const caught = time >= bitesAt ? fish : undefined;
  await level.play([{ hide: ['slideBox_1', 'cj1_piao'], sound: 'qigan_effect', meanwhile: [{ play: 'cj1_shuihua' }] }]);
  await level.play(caught?.caught ?? nothing);
  return caught;
}

/** The knife goes through the salmon from head to tail. */
const cutAlong: Beat = { loop: 'daoSp', from: { daoSp: { x: -460 } }, for: 1 };

const [plug, tap, wash, drain] = sink({ name: 'cj2_', box: 'moveBox_4', washed: 'moveBox_5', muddy: true });

const fillet: PlanScene = {
  next: 'cj2_next',
  tick: false,
  moves: [
    { ...plug, step: 2, on: 'cj2_platformNode', within: 'middle', picture: ['cj2_coverBox', 'cj2_cover'] },
    { ...tap, step: 3 },
    {
      ...wash,
      first: '先洗鱼',
      each: [{ lock: 'moveBox_5', from: { moveBox_5: { scale: -0.37 } }, for: 0.2 }, ...wash.each!],
      result: [...wash.result!, { by: { cj2_pan: { x: 300 } }, for: 0.2 }, { hide: 'cj2_pan', from: { cj2_tong: { x: 300 } }, for: 0.2 }],
    },
    { box: 'moveBox_5', on: 'area_board', first: '先把鱼放上砧板', appears: false },
    { ...drain, step: 6 },
    { box: 'moveBox_7', on: 'area_board', first: '先擦干', each: [{ play: 'cj2_zhijin' }] },
    {
      box: 'moveBox_8',
      on: 'area_board',
      first: '先切开',
      each: [cutAlong],
      result: [{ hide: 'show_5', show: ['show_8', 'fishMoveBox_1..8', 'moveBox_10'] }],
    },
    {
      box: 'fishMoveBox_1..8',
      on: 'area_lajitong',
      first: '先扔掉这些',
      step: 9,
      times: 8,
      appears: false,
      alongside: true,
      each: [{ react: 'cj2_tong,animation2' }],
    },
    {
      box: 'moveBox_10',
      on: 'area_board',
      first: '再切一刀',
      each: [cutAlong],
      result: [{ fadeOut: 'show_8', fadeIn: ['show_10', 'moveBox_11'] }],
    },
    { box: 'moveBox_11', on: 'area_lajitong', first: '先扔掉鱼骨', appears: false, result: [{ react: 'cj2_tong,animation2' }] },
    { box: 'moveBox_12', on: 'area_board', first: '先撒盐', result: [{ pour: { cj2_yan: 'show_12' } }] },
    {
      box: 'slideBox_13',
      do: 'right',
      step: 'own',
      after: [],
      wanted: level => level.isDone(12),
      first: '先打开胡椒瓶',
      each: [{ show: ['moveBox_13', 'cj2_gai'], by: { cj2_gai: { x: 90, opacity: -255 } }, for: 0.3 }],
    },
    { box: 'moveBox_13', on: 'area_board', appears: false, result: [{ pour: { cj2_hujiao: 'show_13' } }] },
  ],
};

const [plugAgain, tapAgain, washAll] = sink({
  name: 'cj3_',
  box: ['moveBox16_17', 'moveBox16_21', 'moveBox16_25', 'moveBox16_30'],
  washed: 'moveBox_#',
  for: 2,
});

const [bringKnife, ...cutAll] = cuttingBoard(
  { on: 'area_board2', knife: 'knifeSk2,animation3', tool: 'moveBox_dao', press: 'knifeBox3' },
  { box: 'moveBox_17', step: 17, appears: false, lies: 'moveBox_20', result: [{ done: [19] }] },
  { box: 'moveBox_21', step: 21, appears: false, lies: 'moveBox_24', result: [{ done: [23] }] },
  { box: 'moveBox_25', step: 25, appears: false, lies: 'moveBox_28', result: [{ done: [27] }] },
);

const prepareVegetables: PlanScene = {
  hint: false,
  next: 'cj3_next',
  moves: [
    { ...plugAgain, step: 14, on: 'cj3_platformNode', within: 'middle', picture: ['cj3_coverBox', 'cj3_cover'] },
    { ...tapAgain, step: 15 },
    // side by side; each can be taken out when it is clean
    { ...washAll, first: '先洗菜', step: 16, alongside: true },
    // it stays there for all three
    { ...bringKnife, result: [{ done: [18, 22, 26] }] },
    ...cutAll,
    ...[20, 24, 28].map(toPlate),
    stove({ n: 3, on: 'clickBox_29', lit: 'show_29' }),
    {
      box: 'moveBox_30',
      on: 'area_xiaoguo',
      appears: false,
      result: [
        // it isn't cut, and no hint text may ask for that meanwhile
        { done: [31, 32, 33] },
        { fadeIn: 'show_30' },
        { loop: 'cj3_feiteng', fadeOut: 'show_30', fadeIn: 'moveBox_34', for: 1.5 },
        { show: 'clickBox_34' },
      ],
    },
    stove({ n: 3, off: 'clickBox_34', lit: 'show_29', boils: 'cj3_feiteng', appears: false }),
    { box: 'moveBox_34', on: 'area_panzi', appears: false },
  ],
};

/** With its pile on the plate, all that was done to a vegetable is done. */
function toPlate(step: number): PlanMove {
  return {
    box: `moveBox_${step}`,
    on: 'area_panzi',
    first: '先把切好的装盘',
    after: [],
    appears: false,
  };
}

const cook: PlanScene = {
  next: 'cj4_next',
  moves: [
    stove({ n: 4, on: 'clickBox_35', lit: 'show_35' }),
    { box: 'moveBox_36', on: 'area_guo', first: '先倒油', result: [{ pour: { cj2_you: 'you1' } }, { show: 'moveBox_39' }] },
    {
      box: 'moveBox_37',
      on: 'area_guo',
      first: '先煎三文鱼',
      result: [
        { fadeIn: 'show_37', wait: 1.25 },
        { show: ['cj4_paopao', 'cj4_yan'], fadeOut: ['show_37', 'you1'], fadeIn: ['moveBox_38', 'you2'], for: 1.5 },
      ],
    },
    {
      box: 'moveBox_38',
      on: 'area_dapan',
      first: '先把鱼拖进盘子',
      appears: false,
      result: [{ hide: 'cj4_paopao', fadeIn: 'moveBox_50' }],
    },
    { box: 'moveBox_39', on: 'area_guo', first: '再倒点油', result: [{ pour: { cj2_you: 'you1' } }, { show: 'cj4_paopao' }] },
    { box: 'moveBox_40', on: 'area_guo', first: '先放蒜末' },
    { box: 'moveBox_41', on: 'area_guo', first: '先放洋葱' },
    stir(42, ['show_40', 'show_41', 'you1', 'you2'], 46),
    { box: 'moveBox_43', on: 'area_guo', first: '先放小番茄' },
    { box: 'moveBox_44', on: 'area_guo', first: '先倒白葡萄酒', result: [{ pour: { cj4_daojiu: 'show_44' } }] },
    { box: 'moveBox_45', on: 'area_guo', first: '先倒淡奶油', result: [{ pour: { cj4_daonai: 'show_45' } }] },
    stir(46, ['show_42..45'], 49),
    { box: 'moveBox_47', on: 'area_guo', first: '先放盐和胡椒', result: [{ pour: { cj3_yan: 'show_47', cj4_hujiao: 'show_47' } }] },
    { box: 'moveBox_48', on: 'area_guo', first: '先放菠菜' },
    stir(49, ['show_46..48'], 49),
    { box: 'moveBox_50', on: 'area_guo', first: '先放三文鱼', appears: false, result: [{ fadeIn: 'show_50', wait: 3 }] },
    stove({ n: 4, off: 'clickBox_51', lit: 'show_35', boils: ['cj4_paopao', 'cj4_yan'], result: [{ wait: 0.5 }] }),
  ],
};

/** What lay apart in the wok becomes one dish. Then the spatula lies there for its next step. */
function stir(step: number, apart: Name[], next: number): PlanMove {
  return {
    box: `moveBox_${step}`,
    on: 'area_guo',
    first: '先翻炒',
    result: [{ loop: 'cj2_chanzi', shake: 'potNode', fadeOut: apart, fadeIn: `show_${step}`, for: 1.5 }, { home: `moveBox_${next}` }],
  };
}

/** It goes on after the tick. */
const dine: Beat[] = [
  { wait: 0.8 },
  { loop: ['cj5_shuita,animation2', 'cj5_mao,animation2'], meanwhile: eaten('cj5_zui2', 'chi_effect', ['cj5_yu4', 'cj5_yu3']) },
  ...eaten('cj5_zui1', 'chi_effect', ['cj5_yu1', 'cj5_yu2']),
  { wait: 0.6 },
  { sound: 'f31956/kaixin_effect', loop: ['cj5_shuita,animation3', 'cj5_mao,animation3'] },
];

const eat: PlanScene = {
  enter: [
    { from: { cj5_shuita: { x: -500 } }, for: 0.5 },
    { from: { cj5_mao: { x: 500 } }, for: 0.5 },
    { sound: 'f31957/liangjingjing_effect', loop: 'cj5_xing', meanwhile: dine },
  ],
};

/** Salmon in cream: catch the salmon, wash and fillet it, prepare the vegetables, cook the sauce, and share it with the cat. */
export class Level32008 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    texts: true,
    tells: { lastStep: 'game_success1' },
    effectDict: { slideBox_13: 'kaigai_effect', clickBox_34: 'di_effect' },
    scenes: [catchSalmon, fillet, prepareVegetables, cook, eat],
  };
}
registerComponent('Level-32008', Level32008);
