import { registerComponent, stopTweens, tween } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';
import { AUDIO_URL } from '../common/LevelConstant.ts';

const openSafe: PlanScene = {
  enter: [{ run: swing }],
  moves: [
    {
      box: 'clickBox_1',
      guide: true,
      when: pointsToOpen,
      miss: [{ run: stop }, { run: buzz, wait: 0.5 }, { run: swing }],
      each: [{ run: stop, wait: 0.5 }],
      result: [
        { hide: 'hide_1', show: 'cj1_light', pose: 'cj1_baoxiangui' },
        { meanwhile: [{ loop: 'cj1_baoxiangui,animation2' }], to: { jiubeiNode: { x: 0, y: 40, scale: 1.9 } }, for: 0.5, wait: 0.5 },
      ],
    },
  ],
};

/** The dial's pointer goes from side to side. */
function swing(level: PlanLevel) {
  const arrow = level.nodeOf('arrow');
  arrow.angle = 80;
  void tween(arrow).to(0.8, { angle: -80 }).to(0.8, { angle: 80 }).forever().start();
}
function stop(level: PlanLevel) {
  stopTweens(level.nodeOf('arrow'));
}
function buzz(level: PlanLevel) {
  void level.playRemoteSound(AUDIO_URL.ERROR);
}
function pointsToOpen(level: PlanLevel): boolean {
  const { angle } = level.nodeOf('arrow');
  return angle >= -64 && angle <= -18;
}

const cutFoods: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2,animation2', press: 'knifeBox3' },
      { box: 'moveBox_2', first: '先把洋葱放上砧板', step: 201, lies: 'vagetableBox_201', crumbs: 'cj2_suiyangcong' },
      { box: 'moveBox_4', first: '先把芹菜放上砧板', step: 401, lies: 'vagetableBox_401', crumbs: 'cj2_suiqincai' },
      { box: 'moveBox_6', first: '先把胡萝卜放上砧板', step: 601, lies: 'vagetableBox_601', crumbs: 'cj2_suihuluobo' },
      { box: 'moveBox_8', first: '先把牛肉放上砧板', step: 801, lies: 'vagetableBox_801', sound: 'qierou_effect' },
    ),
    toDish(2, 'cj2_die1', 'moveBox_10'),
    toDish(4, 'cj2_die2', 'moveBox_12'),
    toDish(6, 'cj2_die3', 'moveBox_11'),
    toDish(8, 'cj2_pen', 'cj2_niurou'),
    { box: 'moveBox_10', on: 'area_wan', first: '先放洋葱' },
    { box: 'moveBox_11', on: 'area_wan', first: '先放胡萝卜' },
    { box: 'moveBox_12', on: 'area_wan', first: '先放芹菜' },
    {
      box: 'moveBox_13',
      on: 'area_wan',
      away: 'cj2_beiying',
      result: [
        { hide: 'cj2_beiying', pour: { cj2_daohongjiu: 'show_13' } },
        { sound: 'f31956/shizhong_effect', loop: 'shizhong', for: 1.8, wait: 0.5 },
      ],
    },
  ],
};

/** Cut pieces go from the board to the dishes, where their pile appears. With the food its cutting is done. */
function toDish(food: number, dish: Name, pile: Name): PlanMove {
  const cut = 100 * food + 1;
  const box = `vagetableBox_${cut}`;
  return {
    box,
    on: 'area_diezis',
    first: '先腾出砧板',
    picture: [box, dish],
    step: food,
    after: [cut],
    appears: false,
    result: [{ fadeIn: pile, done: [food + 1] }],
  };
}

const stew: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'moveBox_25' }],
  moves: [
    stove({ n: 3, on: 'clickBox_14', lit: 'show_14' }),
    {
      box: 'moveBox_15',
      on: 'area_guo',
      first: '先放黄油',
      result: [
        { show: ['show_15', 'cj2_jianyou2'], meanwhile: [{ fadeOut: 'show_15', for: 1 }], fadeIn: 'cj3_you1', for: 1 },
        { show: 'cj3_you2', wait: 0.2 },
      ],
    },
    {
      box: 'moveBox_16',
      on: 'area_guo',
      first: '先放口蘑',
      result: [
        { show: 'show_16', meanwhile: [{ fadeOut: 'hide_16', for: 1 }], to: { moveBox_18: 'moveBox18_2' }, for: 0.2 },
        { hide: 'moveBox_18', wait: 0.2 },
        { hide: 'show_16', ...stirFry('cj2_chaogu') },
        { show: ['show_16', 'moveBox_18', 'cj3_kongwei'], to: { moveBox_18: 'cj3_chanzidian' }, for: 0.2 },
      ],
    },
    { box: 'moveBox_17', on: 'area_panzi', first: '先拿下空盘子', result: [{ hide: 'cj3_kongwei', fadeIn: 'show_17' }] },
    { box: 'moveBox_18', on: 'area_guo', first: '先用铲子铲起口蘑', each: [{ hide: 'hide_18', show: 'cj3_quan' }] },
    { box: 'moveBox18_2', on: 'area_panzi2', first: '先把口蘑放回盘子', step: 18, result: [{ hide: 'cj3_quan', fadeIn: 'show_18_2' }] },
    { box: 'moveBox_19', on: 'area_roupen', first: '先用铲子捞牛肉' },
    {
      box: 'moveBox_20',
      on: 'area_guo',
      first: '先放牛肉',
      result: [
        { show: 'show_20', wait: 0.2 },
        { hide: 'show_20', ...stirFry('cj2_chaorou') },
        { fadeIn: 'show_20_2', loop: 'cj2_chaorou', for: 0.25 },
      ],
    },
    { box: 'moveBox_21', on: 'area_guo', first: '先用铲子铲起牛肉', each: [{ fadeOut: 'show_20_2' }] },
    { box: 'moveBox21_2', on: 'area_panzi', first: '先把牛肉放进盘子', step: 21, result: [{ fadeIn: 'moveBox_24' }] },
    { box: 'moveBox_22', on: 'area_roupen', first: '先用漏勺捞蔬菜' },
    {
      box: 'moveBox_23',
      on: 'area_guo',
      first: '先放蔬菜',
      result: [{ show: 'show_23', wait: 0.2 }, { hide: 'show_23', ...stirFry('cj2_chaoshucai') }, { show: 'show_23' }],
    },
    { box: 'moveBox_24', on: 'area_guo', first: '先放牛肉', result: [{ fadeIn: 'show_24', unlock: 'moveBox_25' }] },
    {
      box: 'moveBox_25',
      held: 'moveBox_25/show',
      away: 'moveBox_25/hide',
      on: 'area_guo',
      first: '先倒红酒',
      result: [{ pour: { cj2_daohongjiu2: 'show_25' } }, { fadeOut: 'youSp', hide: ['cj3_you1', 'cj3_you2'] }],
    },
    { box: 'moveBox_26', on: 'area_guo', result: [{ pour: { cj2_sayan: 'show_26' } }] },
    { box: 'moveBox_27', on: 'area_guo', result: [{ pour: { cj2_saheijiao: 'show_27' } }] },
  ],
  leave: [
    { hide: 'cj3_next', show: 'gaizi', to: { gaizi: 'gaiziEndPos' }, for: 0.2 },
    { sound: 'f31956/guogai_effect', fadeOut: 'hide_2627', fadeIn: 'show_27_2', loop: 'shizhong2', for: 1.5 },
    { by: { gaizi: { x: -600 } }, for: 0.25 },
    // the pot stays on the fire
    { hide: 'gaizi', show: ['cj2_feiteng', 'cj3_zhengqi', 'hide_35'], wait: 0.5 },
  ],
};

/** For some time the pot hops and its food flies. */
function stirFry(food: Name): Beat {
  return { sound: 'chao_effect', loop: food, shake: 'potNode', for: 1.8 };
}

const serve: PlanScene = {
  next: 'cj4_next',
  enter: [{ lock: 'moveBox_34' }],
  moves: [
    { box: 'moveBox_28', on: 'area_dapanzi', first: '先把口蘑放到饭上' },
    {
      box: 'moveBox_29',
      on: 'area_guo2',
      first: '先用漏勺捞出来',
      away: 'hide_29_2',
      result: [{ hide: 'hide_29_2', fadeOut: 'hide_29', fadeIn: 'moveBox_30', wait: 0.25 }],
    },
    { box: 'moveBox_30', on: 'area_dapanzi', first: '先把漏勺拿到饭上', result: [{ fadeIn: 'show_30', done: [31] }] },
    { box: 'moveBox_32', on: 'area_guo2', first: '先用铲子收汁' },
    {
      box: 'slideBox33_1',
      do: 'left',
      first: '先收汁',
      step: 33,
      each: [{ sound: 'chao_effect', loop: 'cj2_chanzijiao', for: 1 }, { show: 'slideBox33_2' }],
    },
    {
      box: 'slideBox33_2',
      do: 'right',
      first: '先收汁',
      step: 33,
      each: [{ sound: 'fanchao_effect', loop: 'cj2_chanzijiao2', for: 1 }],
      result: [{ fadeIn: 'show_33', fadeOut: 'hide_33', unlock: 'moveBox_34' }],
    },
    {
      box: 'moveBox_34',
      on: 'area_dapanzi',
      first: '先浇汤汁',
      result: [{ pour: { cj2_daojiangzhi: 'show_34' } }, { show: 'kongguo' }],
    },
    stove({ n: 4, off: 'clickBox_35', lit: 'hide_35', result: [{ wait: 0.25 }] }),
  ],
};

const eat: PlanScene = {
  enter: [
    { from: { lfMove_1: { x: 500 } }, for: 0.5 },
    { from: { rgMove_1: { x: -500 } }, for: 0.5, wait: 0.25 },
    {
      show: ['cj4_xx', 'shaozi2'],
      sound: 'f31956/kaixin_effect',
      meanwhile: [{ by: { cj5_gai: { x: -180 } }, for: 0.5 }, { hide: 'cj5_gai' }],
      to: { shaozi2: 'end_xx' },
      for: 1,
      wait: 0.3,
    },
    { hide: 'shaozi2', loop: ['cj4_xx', 'lfMove_1,animation2', 'rgMove_1,animation2'] },
  ],
};

/** Beef in red wine: open the safe, cut, fry and stew, serve it on rice. */
export class Level32257 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    tells: { lastStep: 'game_success1' },
    effectDict: { clickBox_1: 'kaimen_effect' },
    scenes: [openSafe, cutFoods, stew, serve, eat],
  };
}
registerComponent('Level-32257', Level32257);
