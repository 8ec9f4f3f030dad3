import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const cookRice: PlanScene = {
  next: 'cj1_next',
  tick: 'dagou1',
  moves: [
    { box: 'moveBox_1', on: 'area_1', first: '先舀米', result: [{ play: 'cj1_zimi', fadeOut: 'hide_1' }, { show: 'moveBox_2' }] },
    { box: 'moveBox_2', on: 'area_2', first: '先把米倒进盆里', result: [{ pour: { cj1_daomi: 'show_2' } }, { home: 'moveBox_1' }] },
    { ...wash(3), result: [{ fadeIn: 'show_3' }, { fadeOut: 'show_3', fadeIn: 'show_3_2', for: 0.8 }] },
    {
      box: 'moveBox_4',
      on: 'area_4',
      first: '先倒掉淘米水',
      each: [{ hide: 'show_3_2', show: 'cj1_hun', play: 'cj1_ximishui' }],
      result: [{ home: 'moveBox_4', show: 'show_4', meanwhile: [{ wait: 0.5 }, { to: { show_4: { scale: 0, opacity: 0 } } }] }],
    },
    // now the water stays clear
    { ...wash(5), result: [{ fadeIn: 'show_3', fadeOut: 'cj1_hun' }] },
    {
      box: 'moveBox_4',
      on: 'area_6',
      step: 6,
      first: '先把米放进锅里',
      result: [{ hide: ['show_2', 'show_3'], pour: { cj1_daoguo: 'show_6' }, back: true }],
    },
    { box: 'slideBox_7', do: 'up', first: '先插上电源', result: [{ from: { show_7: { y: -80 } }, for: 0.2 }] },
    { box: 'clickBox_8', after: [6], first: '先盖上盖子', result: [{ hide: 'show_6', fadeOut: 'hide_8', fadeIn: 'gaizi' }] },
    {
      box: 'clickBox_9',
      after: [7, 8],
      result: [
        { show: 'cj1_deng', hum: 'shizhong_effect', loop: ['shizhong', 'cj1_yan1..2'], for: 1.5 },
        { hide: ['cj1_deng', 'gaizi'], show: ['hide_8', 'show_9'], sound: 'guogai_effect', wait: 0.3 },
      ],
    },
  ],
};

/** Water on the rice, out of either jug. */
function wash(step: number): PlanMove {
  return {
    box: ['moveBox_3', 'moveBox_5'],
    on: 'area_2',
    step,
    first: '先往盆里倒水',
    each: [{ play: 'cj1_shui' }, { show: 'pz_#' }],
  };
}

const fryEggs: PlanScene = {
  next: 'cj2_next',
  enter: [{ lock: ['moveBox_17', 'moveBox_19'] }],
  moves: [
    {
      box: 'moveBox_jidan1..2',
      on: 'area_wan1',
      step: 101,
      first: '先打两个鸡蛋',
      keep: true,
      appears: false,
      result: [{ hide: 'moveBox_jidan#', play: 'cj2_jidan' }, { fill: 'sheng1' }],
    },
    { box: 'moveBox_danhuang', on: 'area_wan2', step: 10, first: '先把蛋黄放进蓝碗', times: 2, each: [{ fill: 'sheng2', reopen: [101] }] },
    {
      box: 'moveBox_11..12',
      on: 'area_wan1..2',
      step: 11,
      first: '两个碗都要撒盐',
      times: 2,
      each: [{ play: 'cj2_yan1$' }, { fadeIn: 'show_1$' }],
    },
    {
      box: 'moveBox_13..14',
      on: 'area_wan1..2',
      step: 13,
      after: [10],
      first: '两个碗都要打匀',
      times: 2,
      quiet: true,
      each: [{ hum: 'jiaoban_effect', loop: 'cj2_dadanqi$', fadeIn: 'danye$', fadeOut: ['sheng$', 'show_1$'], for: 2.5 }],
    },
    stove({ n: 2, on: 'clickBox_15', after: [] }),
    {
      box: 'moveBox_16',
      on: 'area_guo',
      first: '先倒油',
      result: [{ pour: { cj2_you: 'show_16' } }, { unlock: ['moveBox_17', 'moveBox_19'] }],
    },
    fry(17, 1, '先倒蛋液', 'cj2_danbaiye', 'danbaiNode'),
    takeOut(18, 'danbaiNode', 'cj2_jiandanbai'),
    fry(19, 2, '先倒蛋黄', 'cj2_danhuangye', 'danhuangNode'),
    takeOut(20, 'danhuangNode', 'cj2_jiandanhaung'),
  ],
};

/** White or yolk: the pan has room for one of them, and steams as long as something is in it. */
function fry(step: number, nth: number, first: string, pouring: Name, fried: Name): PlanMove {
  return {
    box: `moveBox_${step}`,
    on: 'area_guo',
    after: [11, 13, 16],
    first,
    when: level => !level.nodeOf('cj2_yanwu').active,
    result: [
      { hide: [`danye${nth}`, `show_1${nth}`], show: 'cj2_yanwu', pour: { [pouring]: `show_${step}` }, back: true },
      { wait: 1.5 },
      { fadeOut: `show_${step}`, fadeIn: fried },
    ],
  };
}

function takeOut(step: number, fried: Name, spatula: Name): PlanMove {
  return {
    box: 'moveBox_18',
    on: 'area_guo',
    step,
    first: '先用铲子盛出来',
    result: [
      { hide: [fried, 'cj2_yanwu'], show: spatula, shake: spatula, for: 1 },
      { to: { [spatula]: `show_${step}` }, for: 0.25 },
      { hide: spatula, show: `show_${step}`, home: 'moveBox_18' },
    ],
  };
}

const vegetables = [22, 25, 28, 31, 34, 37, 40];

const cutVegetables: PlanScene = {
  next: 'cj3_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_caiban', knife: 'knifeSk2,animation3', tool: 'moveBox_21', press: 'knifeBox3' },
      { box: vegetables.map(n => `moveBox_${n}`), first: '先放蔬菜', lies: 'vagetableBox_#', sound: 'qiecai_effect' },
    ),
    ...vegetables.map(
      (n): PlanMove => ({ box: `vagetableBox_${n}`, on: 'area_panzi', step: n + 2, after: [], first: '先把切好的装盘', appears: false }),
    ),
  ],
};

const fillings = [44, 47, 50, 53, 56, 59, 62, 65];
const layLaver: Beat = { show: 'cj4_zicai', to: { cj4_zicai: { fill: 1 } }, for: 0 };

const roll: PlanScene = {
  next: 'cj4_next',
  enter: [{ lock: 'moveBox_68' }],
  moves: [
    { box: 'moveBox_zicai', on: 'area_zhulian', step: 43, first: '先铺紫菜', heap: true, result: [layLaver] },
    {
      box: fillings.map(n => `moveBox_${n}`),
      on: 'area_zhulian',
      step: 44,
      first: '先放馅料',
      keep: true,
      appears: false,
      result: [{ hide: 'moveBox_#', show: 'show_#' }],
    },
    {
      box: 'slideBox_zicaijuan',
      do: 'left',
      step: 45,
      first: '先卷起来',
      times: fillings.length,
      each: [{ reopen: [43, 44], run: rollThin }],
    },
    { after: [45], result: [{ hide: 'hide_zicai', unlock: 'moveBox_68' }] },
    { box: 'moveBox_zicai', on: 'area_zhulian', step: 67, first: '先铺紫菜', each: [layLaver, { play: 'cj4_fan' }] },
    { box: 'moveBox_68', on: 'area_zhulian', first: '先放小卷' },
    {
      box: 'slideBox_69',
      do: 'left',
      first: '先卷起来',
      result: [
        { hide: ['show_67', 'show_68'], show: 'cj4_dajuan', by: { cj4_dajuan: { x: -220 }, cj4_zicai: { fill: -1 } }, for: 0.5 },
        { to: { cj4_dajuan: { x: 60, angle: 0 } } },
        { hide: ['cj4_dajuan', 'cj4_zicai'], show: 'scBox_69' },
      ],
    },
    { box: 'moveBox_70', on: 'area_zhulian', first: '先拿刀', result: [{ show: 'knifeSk3' }] },
    {
      box: 'knifeBox4',
      do: 'touch',
      step: 'own',
      times: 8,
      guide: 2,
      alongside: true,
      each: [{ pose: 'knifeSk3,animation3', fill: 'show_70', by: { knifeSk3: { x: 30 }, scBox_69: { fill: 1 / 8 } }, for: 0.06 }],
      result: [{ hide: 'knifeSk3', wait: 0.5 }],
    },
  ],
};

/** The laver is rolled up with its filling, and the roll flies to the others. */
async function rollThin(level: PlanLevel): Promise<void> {
  const filling = fillings.find(n => level.nodeOf(`show_${n}`).active)!;
  const thin = `cj4_juan${filling + 1}`;
  const place = `show_${filling + 1}`;
  await level.play([
    { hide: `show_${filling}`, show: thin, by: { [thin]: { x: -220 }, cj4_zicai: { fill: -1 } }, for: 0.35 },
    {
      hide: 'cj4_zicai',
      meanwhile: [
        { to: { [thin]: place }, by: { [thin]: { scale: -0.37 } }, for: 0.25 },
        { hide: thin, show: place },
      ],
    },
  ]);
}

const serve: PlanScene = {
  next: 'cj5_next',
  moves: [
    { box: 'moveBox_71', on: 'area_73', each: [{ play: 'cj5_jiemo' }] },
    { box: 'moveBox_72', on: 'area_73', after: [], result: [{ pour: { cj5_jiangyou: 'show_72' } }] },
    { box: 'scMoveBox_1..8', on: 'area_73', step: 73, after: [], times: 8, each: [{ show: 'sc_#' }] },
  ],
};

const eat: PlanScene = {
  enter: [
    { from: { end_diezi1: { x: -500 } }, for: 0.5 },
    { from: { end_diezi2: { x: 500 } }, for: 0.5 },
    { from: { end_diezi3: { x: 500 } }, for: 0.5 },
    { sound: 'kaixin_effect', loop: ['cj6_shuita,animation2', 'cj6_panda,animation2'], pose: 'end_xx' },
    { loop: 'end_xx,animation2', wait: 0.5 },
  ],
};

/** Flower rolls: cook purple rice, fry white and yolk of eggs, cut vegetables, roll them in laver, all of it into one big roll, and eat. */
export class Level31956 extends StepLevel {
  override readonly plan: Plan = {
    tickRest: 1,
    endRest: 1.5,
    tells: { lastStep: 'game_success1' },
    scenes: [cookRice, fryEggs, cutVegetables, roll, serve, eat],
    pickSound: 'naqi_effect',
    effectDict: {
      'moveBox_1..2': 'daomi_effect',
      'moveBox_3..5': 'daoshui_effect',
      slideBox_7: 'chatou_effect',
      clickBox_8: 'guandianfanguo_effect',
      clickBox_9: 'kaidianfanguo_effect',
      'moveBox_jidan1..2': 'dajidan_effect',
      'moveBox_11..12': 'satiaoliao_effect',
      clickBox_15: 'diancilukaiji_effect',
      moveBox_16: 'daoyou_effect',
      moveBox_17: 'danyeruguo_effect',
      moveBox_18: 'guochan_effect',
      moveBox_19: 'danyeruguo_effect',
      slideBox_zicaijuan: 'juan_effect',
      slideBox_69: 'juan_effect',
      knifeBox4: 'qiecai_effect',
      moveBox_71: 'ji_effect',
      moveBox_72: 'daojiangyou_effect',
    },
  };
}
registerComponent('Level-31956', Level31956);
