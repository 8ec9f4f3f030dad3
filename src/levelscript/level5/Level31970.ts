import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { either } from '../common/kit/either.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** A bottle is poured out over something, and stands at its place again. */
function pour(step: number, on: Name, clip: Name, more: Partial<PlanMove>): PlanMove & { step: number } {
  return { box: `moveBox_${step}`, on, ...more, step, result: [{ pour: { [clip]: `show_${step}` }, back: true }] };
}

/** A layer of the burger drops into its place. */
function lay(step: number, first?: string): PlanMove & { step: number } {
  return { box: `moveBox_${step}`, on: 'assembleArea', step, first, result: [{ from: { [`show_${step}`]: { y: 60 } }, for: 0.15 }] };
}

/** What lies on the patty is piled up in the player's own order, here and in the boy's hands. */
function pile({ result = [], ...move }: PlanMove & { step: number }): PlanMove {
  const { step } = move;
  const piles = ['show_', 'cj4_', 'cj4_sheng'].map(name => [`${name}${step}`, `${name}pile/*`]);
  return { ...move, after: [19], result: [{ into: Object.fromEntries(piles), for: 0 }, ...result] };
}

/** The beef comes, and can be taken when the knife is sharp. */
const sharpen: Beat[] = [
  { show: 'moveBox_2', lock: 'moveBox_2', play: 'stepOneSk' },
  { sound: 'fengli_effect', fadeIn: 'knifeSk2', unlock: 'moveBox_2' },
];

/** An egg says that the beef comes first. */
function sayTooEarly(level: PlanLevel) {
  if (!level.isDone(2)) void level.playLevelSound('4');
}

const mixBeef: PlanScene = {
  next: 'cj1_next',
  guide: 5,
  moves: [
    // a finger on the whetstone does it too, a second later
    ...either(
      { box: 'moveBox_1', on: 'firstDropArea', first: '先磨刀', astray: '先磨刀', result: sharpen },
      {
        box: 'longBox_1',
        do: 'touch',
        after: [],
        picture: false,
        result: [{ lock: 'moveBox_1', wait: 1 }, { sound: 'modao_effect', hide: 'moveBox_1' }, ...sharpen],
      },
    ),
    ...cuttingBoard(
      { on: 'boardArea', knife: 'knifeSk2', press: 'knifeBox3' },
      {
        box: 'moveBox_2',
        step: 2,
        after: [1],
        first: '先剁碎牛肉',
        lies: 'vagetableBox_4',
        sound: 'qieniurou_effect',
        each: [{ hide: 'vagetableBox_4', show: 'moveBox_4', meanwhile: [{ by: { knifeSk2: { x: -500 } } }, { hide: 'knifeSk2' }] }],
      },
    ),
    { box: 'moveBox_4', on: 'mixArea', after: [2], first: '先放肉末' },
    pour(5, 'mixArea', 'pourSkA', { after: [4], first: '先放齐调料' }),
    pour(6, 'mixArea', 'pourSkB', { after: [4], first: '先放齐调料' }),
    { box: 'moveBox_7', on: 'mixArea', after: [4], first: '先打鸡蛋', pick: [{ run: sayTooEarly }], each: [{ play: 'eggSk' }] },
    // comes by itself; who brings it too early hears what has to lie in the bowl
    { box: 'cj1_shaozi', on: 'mixArea', step: 0, when: () => false },
    { after: [5, 6, 7], result: [{ to: { cj1_shaozi: { x: 235, y: 190 } } }] },
    {
      box: 'moveBox_8',
      quiet: true,
      rub: { way: 400, loop: 'cj1_shaozi,jiao', hum: 'jiaoban_effect', to: { 'show_4..7': { opacity: 0 }, show_8: { opacity: 255 } } },
      result: [{ show: 'cj1_shaozi', to: { cj1_shaozi: { x: 240, y: -410 } }, for: 0, wait: 1 }],
    },
  ],
};

const fryPatty: PlanScene = {
  next: 'cj2_next',
  moves: [
    stove({ n: 2, on: 'clickBox_10', lit: 'show_10', boils: 'panMarker' }),
    {
      box: 'moveBox_11',
      on: 'eleventhDropArea',
      after: [],
      first: '先压肉饼',
      result: [
        { show: 'show_11', by: { elevenOff: { y: 268 } }, for: 0.2 },
        { hide: 'elevenOff', play: 'elevenSk', to: { elevenOff: { y: -130 } } },
        { hide: 'show_11', show: ['moveBox_12', 'elevenOff'], to: { elevenOff: { x: 275, y: -170 } } },
      ],
    },
    {
      box: 'moveBox_12',
      on: 'spatulaArea',
      after: [10, 11],
      first: '先放肉饼',
      appears: false,
      result: [{ hide: 'panMarker', show: ['twelveOn', 'cj2_yan'], meanwhile: [{ fadeIn: 'spatulaIdle', for: 3 }] }],
    },
    {
      box: 'moveBox_13',
      on: 'area_guo',
      after: [12],
      first: '先倒酱油',
      result: [
        { pour: { soyPourSk: 'soyResult' }, back: true },
        { show: 'cj2_jianyou2', loop: 'show_13', for: 1.5 },
        { hide: 'cj2_jianyou2', show: 'panMarker' },
      ],
    },
    {
      box: 'moveBox_14',
      on: 'spatulaArea',
      after: [12],
      first: '先翻面',
      result: [{ hide: ['twelveOn', 'spatulaIdle'], pose: 'cj2_chan', play: 'turnSk', back: true }, { show: 'turnedPatty' }],
    },
    {
      box: 'moveBox_15',
      on: 'area_guo',
      after: [13, 14],
      result: [{ hide: 'panMarker', pose: 'panPourSk' }, { show: 'panMarker' }],
    },
    stove({ n: 2, off: 'clickBox_16', lit: 'show_10', boils: ['panMarker', 'cj2_yan'], result: [{ wait: 0.5 }] }),
  ],
};

const pileUp: PlanScene = {
  next: 'cj3_next',
  tickRest: 1.7,
  moves: [
    lay(17, '先放下面的面包'),
    pour(18, 'assembleArea', 'cj3_tiaoliao3', { first: '先挤番茄酱' }),
    lay(19, '先放肉饼'),
    pile(lay(20, '还没放生菜')),
    pile(pour(21, 'assembleArea', 'sauceSkB', { first: '还没挤蛋黄酱' })),
    pile(pour(22, 'assembleArea', 'sauceSkC', { first: '还没挤芥末酱' })),
    pile(lay(23, '还没放番茄')),
    { ...lay(24), after: [20, 21, 22, 23] },
  ],
};

const eat: PlanScene = {
  enter: [
    { from: { jiesuanSp: { y: -500 } }, wait: 0.3 },
    { sound: 'chi_effect', hide: 'cj4_quan', show: 'cj4_yao', loop: 'resultNode,animation2', wait: 0.8 },
    { sound: 'meiwei_effect', wait: 1 },
  ],
};

/** Hamburger: chop and mix the beef, fry a patty, pile up the burger, and hand it to the boy at the stand. */
export class Level31970 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    effectDict: {
      moveBox_1: 'modao_effect',
      moveBox_2: 'fangrou_effect',
      moveBox_4: 'fang_effect',
      moveBox_5: 'daojiu_effect',
      moveBox_6: 'jiangliao_effect',
      moveBox_7: 'dadan_effect',
      clickBox_10: 'kaihuo_effect',
      moveBox_11: 'yarou_effect',
      moveBox_12: 'jianrou_effect',
      moveBox_13: 'daojiang_effect',
      moveBox_14: 'fanmian_effect',
      moveBox_15: 'fangzhishi_effect',
      clickBox_16: 'guanhuo_effect',
      moveBox_17: 'fangmianbao_effect',
      moveBox_18: 'jijiang_effect',
      moveBox_19: 'fang3_effect',
      moveBox_20: 'fangshucai_effect',
      moveBox_21: 'jijiang_effect',
      moveBox_22: 'fang2_effect',
      moveBox_23: 'fangshucai_effect',
      moveBox_24: 'fang1_effect',
    },
    scenes: [mixBeef, fryPatty, pileUp, eat],
  };
}
registerComponent('Level-31970', Level31970);
