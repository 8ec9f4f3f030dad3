import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { Prey } from '../common/kit/Prey.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** In its ink the squid is gone, and another one swims in. */
const flee: Beat[] = [
  { hide: 'cj1_xin', meanwhile: squirt('cj1_youyu'), by: { cj1_youyu: { x: -1100 } }, for: 0.5 },
  { hide: 'cj1_youyu', show: 'youyuNode' },
];
function squirt(squid: Name): Beat[] {
  return [
    { to: { cj1_mozhi: squid }, for: 0 },
    { sound: 'liu_effect', play: 'cj1_mozhi' },
  ];
}
/** The squid stops where it swims. */
const halt: Beat = { hide: 'youyuNode', show: 'cj1_youyu', to: { cj1_youyu: 'youyuNode' }, for: 0 };

/** The lamp has three lights. Only the third one attracts the squid; from the others it flees. */
const catchSquid: PlanScene = {
  enter: [{ run: swim }],
  moves: [
    {
      box: 'clickBox_sw',
      step: 46,
      after: [],
      keep: true,
      guide: 5,
      each: [{ hide: ['l_1', 's_1'], show: ['l_2', 's_2'], meanwhile: squirt('youyuNode') }],
    },
    {
      box: 'clickBox_sw',
      step: 46,
      keep: true,
      guide: 5,
      each: [{ hide: ['l_2', 's_2'], show: ['l_3', 's_3'] }, halt, { show: 'cj1_xin', to: { cj1_youyu: 'cj1_dengxia' }, for: 0.6 }],
    },
    {
      box: 'clickBox_sw',
      step: 0,
      keep: true,
      each: [{ hide: ['l_3', 's_3'], show: ['l_1', 's_1'], reopen: [46] }, ...flee],
    },
    {
      box: 'cj1_yuwang',
      step: 47,
      after: [46],
      keep: true,
      guide: 5,
      miss: [{ run: level => void level.playClickSound() }, raiseNet(260), halt, ...flee, raiseNet(-260)],
      result: [
        raiseNet(260),
        { hide: 'cj1_youyu', show: 'cj1_buzhu', loop: 'cj1_shuita,animation2', wait: 0.2 },
        { by: { cj1_yuwang: { y: 120 } }, for: 0.5, wait: 0.4 },
      ],
    },
  ],
};

function swim(level: PlanLevel) {
  new Prey(level, { youyuNode: { way: [{ x: -1110, for: 3.5 }, { for: 0.5 }] } });
}
function raiseNet(y: number): Beat {
  return { sound: 'rushui_effect', by: { cj1_yuwang: { y } }, for: 0.35 };
}

const [knife, ...foods] = cuttingBoard(
  { on: 'area_board', knife: 'knifeSk2', tool: 'moveBox_1', press: 'knifeBox3' },
  { box: 'moveBox_2', lies: 'vagetableBox_201', sound: 'qiecai_effect', crumbs: 'cj2_suiyangcong' },
  { box: 'moveBox_5', lies: 'vagetableBox_501', sound: 'qiecai_effect', crumbs: 'cj2_suifanqie' },
  { box: 'moveBox_8', lies: 'vagetableBox_801', do: 'up', press: 'slideBox_9', cuts: 1, knife: 'daoSp', sound: 'qieguang_effect' },
  { box: 'moveBox_11', lies: 'vagetableBox_1101', do: 'hold', press: 'longBox_12', cuts: 1, knife: 'daoSp2', sound: 'qiao_effect' },
  {
    box: 'moveBox_14',
    lies: 'cj2_youyu',
    do: 'tap',
    press: 'vagetableClickBox_14',
    cuts: 1,
    knife: 'daoSp3',
    sound: 'qierou_effect',
    each: [{ by: { cj2_tou: { x: -500 } }, for: 0.3 }, { hide: 'cj2_tou' }],
    again: { lies: 'vagetableBox_1401', do: 'touch', cuts: 3, sound: 'qierou_effect' },
  },
);

const prepare: PlanScene = {
  next: 'cj2_next',
  moves: [
    { ...knife, step: 1, quiet: true },
    ...foods,
    backToPlate(2, 4, [2, 3]),
    backToPlate(5, 7, [5, 6]),
    backToPlate(8, 10, [8, 9]),
    backToPlate(11, 13, [11, 12]),
    backToPlate(14, 17, [14, 15, 16]),
  ],
  leave: [{ wait: 0.25 }],
};

/** With the food on its plate again, all that was done to it is done. */
function backToPlate(food: number, step: number, done: number[]): PlanMove {
  const box = `vagetableBox_${food}01`;
  return {
    box,
    on: 'area_diezis',
    picture: [box, `cj2_die${food}`],
    step,
    after: [],
    appears: false,
    result: [{ fadeIn: `show_${food}`, done }],
  };
}

const fry: PlanScene = {
  next: 'cj3_next',
  moves: [
    stove({ n: 3, on: 'clickBox_18', lit: 'show_18' }),
    { box: 'moveBox_19', on: 'area_guo', first: '先倒油', result: [{ pour: { cj3_daoyou: 'show_19' } }, { show: 'cj2_jianyou1' }] },
    ...fryAlone(20, '扇贝', 'cj3_pan1'),
    ...fryAlone(24, '虾', 'cj3_pan2'),
    { after: [22, 26], result: [{ hide: 'moveBox_chanzi', show: 'moveBox_30' }] },
    { box: 'moveBox_28', on: 'area_guo', first: '先放洋葱' },
    { box: 'moveBox_29', on: 'area_guo', first: '先放番茄' },
    { box: 'moveBox_30', on: 'area_guo', first: '先用铲子翻炒', result: [] },
    stir(31, [{ fadeOut: ['show_28', 'show_29'], fadeIn: 'show_31', show: 'clickBox_35' }]),
    { box: 'moveBox_32', on: 'area_guo', first: '先放鱿鱼' },
    { box: 'moveBox_33', on: 'area_guo', first: '先撒胡椒', result: [{ pour: { cj2_saheijiao: 'show_33' } }] },
    { box: 'moveBox_34', on: 'area_guo', first: '先撒盐', result: [{ pour: { cj3_sayan: 'show_34' } }] },
    stir(35, [{ fadeOut: ['show_19', 'show_31..34', 'cj2_jianyou1'], fadeIn: 'show_35', show: 'cj2_yan2', wait: 0.5 }]),
  ],
  // the wok stays on the fire
  leave: [{ show: 'hide_45' }],
};

/** Scallops and shrimps are fried one after the other, with one spatula: in, stirred, and back to their plate. */
function fryAlone(step: number, food: string, plate: Name): PlanMove[] {
  const fried = `moveBox_${step + 3}`;
  return [
    { box: `moveBox_${step}`, on: 'area_guo', first: `先煎${food}`, when: isWokFree },
    { box: 'moveBox_chanzi', step: step + 1, on: 'area_guo', first: '先用铲子翻炒', result: [{ show: 'clickBox_chao' }] },
    {
      box: 'clickBox_chao',
      step: step + 2,
      first: '先点一下铲子',
      do: 'touch',
      appears: false,
      result: [
        { hide: 'clickBox_chao', shake: 'potNode', loop: 'cj2_chao3', for: 1.5 },
        { fadeOut: `show_${step}`, fadeIn: fried, home: 'moveBox_chanzi' },
      ],
    },
    { box: fried, on: 'area_diezis2', first: `先把${food}直接拖回盘子`, picture: [fried, plate], appears: false },
  ];
}
function isWokFree(level: PlanLevel): boolean {
  return [20, 24].every(step => level.isDone(step) === level.isDone(step + 3));
}

/** Five taps on the spatula, with a star for each. */
function stir(step: number, result: Beat[]): PlanMove {
  const box = `clickBox_${step}`;
  return {
    box,
    do: 'touch',
    first: '先翻炒',
    times: 5,
    each: [{ show: ['prog', 'prog@'], hide: `${box}/0`, shake: 'potNode', loop: 'cj2_chao3', for: 0.5 }, { show: `${box}/0` }],
    result: [{ hide: ['prog', 'prog1..5'] }, ...result],
  };
}

const cookRice: PlanScene = {
  next: 'cj4_next',
  enter: [{ show: 'clickBox_45' }],
  moves: [
    { box: 'moveBox_36', on: 'area_guo2', first: '先倒水', result: [{ pour: { cj2_daoshui: 'show_36' } }, { fadeOut: 'hide_39' }] },
    { box: 'moveBox_37', on: 'area_guo2', first: '先放米', result: [{ pour: { cj4_daomi: 'show_37' } }] },
    { box: 'moveBox_38', on: 'area_guo2', first: '先用铲子拌匀', result: [] },
    {
      box: 'slideBox39_1',
      do: 'left',
      step: 39,
      first: '先拌匀',
      quiet: true,
      each: [turnRice('cj2_chanzijiao'), { show: 'slideBox39_2' }],
    },
    {
      box: 'slideBox39_2',
      do: 'right',
      step: 39,
      first: '先拌匀',
      quiet: true,
      each: [turnRice('cj2_chanzijiao2')],
      result: [{ fadeOut: ['show_36', 'show_37'], fadeIn: 'show_39', show: 'moveBox_44' }],
    },
    { box: 'moveBox_40', on: 'area_guo2', first: '先放虾' },
    { box: 'moveBox_41', on: 'area_guo2', first: '先放扇贝' },
    {
      box: 'moveBox_42',
      on: 'area_guo2',
      result: [
        { fadeIn: 'show_42', wait: 0.2 },
        { show: 'gaizi', to: { gaizi: 'gaiziEndPos' }, for: 0.3 },
        { sound: 'f32120/guogai_effect', fadeOut: 'show_39', fadeIn: 'show_44', loop: 'shizhong2', for: 1.5 },
        { by: { gaizi: { x: -800 } }, show: 'cj4_zhengqi', for: 0.3 },
        { hide: 'gaizi', tick: 'rightMarkSk4', done: [44] },
      ],
    },
    {
      box: 'longBox_43',
      do: 'hold',
      guide: true,
      pick: [{ shake: 'longBox_43', for: 1 }],
      result: [{ play: 'cj2_qingning', fadeIn: 'show_43' }],
    },
    // who likes may stir once more
    {
      box: 'moveBox_44',
      on: 'area_guo2',
      step: 0,
      when: level => level.isDone(43),
      keep: true,
      quiet: true,
      each: [
        { hide: 'moveBox_44', ...turnRice('cj2_chanzijiao'), for: 1.5 },
        { home: 'moveBox_44', tick: 'rightMarkSk4' },
      ],
    },
    stove({ n: 4, off: 'clickBox_45', lit: 'hide_45', boils: ['cj4_zhengqi', 'show_43'], after: [43], result: [{ wait: 1.25 }] }),
    // raw rice on a cold cooker: the level is lost
    { box: 'clickBox_45', step: 0, each: [{ fadeOut: 'hide_45', done: [45] }] },
  ],
  // the rice got its tick when the lid was lifted
  tick: false,
  leave: [{ copy: { potNode2: 'endNode' } }],
};
function turnRice(spatula: Name): Beat {
  return { sound: 'fanchao_effect', shake: 'potNode2', loop: spatula, for: 1 };
}

const eat: PlanScene = {
  enter: [
    { sound: 'f31957/liangjingjing_effect', wait: 0.5 },
    { sound: 'f31956/kaixin_effect', loop: ['jiesuan,animation2', 'cj5_nvhai,animation2', 'cj5_yeye,animation2'], wait: 2 },
    { tick: 'rightMarkSk5' },
    { sound: 'f32120/shuitayao_effect' },
  ],
  tick: false,
};

/** Squid and seafood rice: net a squid by night, prepare and fry the catch, cook it with rice in one wok. */
export class Level32258 extends StepLevel {
  override readonly plan: Plan = {
    effectDict: {},
    endRest: 3,
    tells: { lastStep: 'game_success1' },
    scenes: [catchSquid, prepare, fry, cookRice, eat],
  };
}
registerComponent('Level-32258', Level32258);
