import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const shop: PlanScene = {
  enter: [
    { sound: 'tuiche_effect', meanwhile: [{ loop: 'kaichang,zou' }], to: { kaichang: 'endPos' }, for: 1, wait: 0.5 },
    { loop: 'kaichang,daiji' },
  ],
  moves: [
    buy(1, 'cj1_jichi'),
    buy(2, 'cj1_kele'),
    buy(3, 'cj1_pijiu'),
    {
      box: 'propMoveBox_1..7',
      on: 'area_che',
      step: 0,
      keep: true,
      quiet: true,
      each: [{ sound: 'shuitabuyao_effect', react: 'kaichang,buyao' }],
    },
  ],
  leave: [{ wait: 1 }, { tick: 'rightMarkSk1' }, { meanwhile: [{ loop: 'kaichang,zou' }], to: { kaichang: 'leavePos' }, for: 0.8 }],
  tick: false,
};

/** Into the cart with it. */
function buy(step: number, inCart: Name): PlanMove {
  return {
    box: `moveBox_${step}`,
    on: 'area_che',
    result: [
      { sound: 'gouwuche_effect', show: [inCart, `cj1_got${step}`], hide: `cj1_want${step}`, wait: 0.2 },
      { sound: 'shuitayao_effect', react: 'kaichang,yao' },
    ],
  };
}

/** A stroke for each wing, on both sides. Each side is seen for a moment when they turn over. */
const slits = { do: 'right' as const, press: 'slideBox_wings', cuts: 3, sound: 'nadao_effect', seen: 0.5, each: [{ wait: 0.5 }] };

const [knife, ...foods] = cuttingBoard(
  { on: 'area_board', knife: 'knifeSk2,animation3', tool: 'moveBox_dao', press: 'knifeBox3' },
  { box: 'moveBox_4', ...slits, lies: 'front7', again: { lies: 'moveBox_7' } },
  { box: 'moveBox_8', ...slits, lies: 'front10', again: { lies: 'moveBox_10' } },
  {
    box: 'moveBox_11',
    lies: 'vagetableBox_121',
    sound: 'qiejiang_effect',
    crumbs: 'cj1_suijiang',
    flies: 'show_121',
    again: { lies: 'vagetableBox_122', flies: 'show_122' },
    result: [{ done: [11, 12] }],
  },
);

const cut: PlanScene = {
  next: 'cj2_next',
  moves: [{ ...knife, step: 5 }, ...foods, toPlate(7, [4, 6]), toPlate(10, [8, 9])],
};

/** On the plate the three wings move together, and their cutting is done. */
function toPlate(step: number, done: number[]): PlanMove {
  const [box, pile] = [`moveBox_${step}`, `show_${step}`];
  return {
    box,
    on: 'area_panzi',
    after: [],
    appears: false,
    result: [
      { show: box, to: { [box]: pile }, by: { [box]: { scale: -0.6 } }, for: 0.25 },
      { hide: box, show: pile, done },
    ],
  };
}

const braise: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'moveBox_13', on: 'area_guo', first: '先倒水', result: [{ pour: { cj2_daoshui: 'show_13' } }] },
    stove({ n: 3, on: 'clickBox_14', lit: 'show_14', result: [{ wait: 1.25 }, { fadeIn: ['cj2_feiteng', 'cj2_yan'] }] }),
    { box: 'moveBox_15', on: 'area_guo', first: '先放鸡翅', result: [{ fadeIn: 'hide_17' }] },
    { box: 'moveBox_16', on: 'area_guo', first: '先放姜片' },
    { after: [15, 16], result: [{ wait: 0.5 }, { fadeOut: 'show_13', fadeIn: 'cj3_xuemo', for: 2 }] },
    { box: 'moveBox_17', on: 'area_guo', first: '先用漏勺捞鸡翅', result: [{ fadeOut: 'hide_17', show: 'moveBox_19', done: [18] }] },
    {
      box: 'moveBox_19',
      on: 'area_lspz',
      first: '先把鸡翅放回盘子',
      result: [
        { show: 'moveBox_21' },
        { to: { potNode: { x: -650 } }, for: 0.5 },
        { hide: ['show_13', 'cj3_xuemo', 'show_16', 'cj2_feiteng', 'cj2_yan'], wait: 0.5 },
        { to: { potNode: { x: 0 } }, for: 0.5 },
      ],
    },
    {
      box: 'moveBox_20',
      on: 'area_guo',
      first: '先倒油',
      result: [{ pour: { cj2_daoyou: 'show_20' }, wait: 1.25 }, { show: ['cj2_feiteng', 'cj2_yan'] }],
    },
    {
      box: 'moveBox_21',
      on: 'area_guo',
      first: '先煎鸡翅',
      result: [
        { fadeIn: 'show_21', wait: 0.95 },
        { to: { 'jichiClickBox_1..6': { scale: 0.9 } }, for: 0.5 },
      ],
    },
    {
      box: 'jichiClickBox_1..6',
      step: 22,
      times: 6,
      first: '先点鸡翅，翻个面',
      appears: false,
      each: [{ fadeIn: 'sjc_#' }],
    },
    { box: 'moveBox_23', on: 'area_guo', first: '先放姜丝' },
    { box: 'moveBox_24', on: 'area_guo', first: '先倒啤酒', result: [{ pour: { cj2_daopijiu: 'show_24' } }, { hide: 'show_20' }] },
    { box: 'moveBox_25', on: 'area_guo', first: '先倒蚝油', result: [{ pour: { cj2_daojiangyou: 'show_25' } }] },
    { box: 'moveBox_26', on: 'area_guo', first: '先拿铲子', result: [{ show: ['slideBox_27', 'prog'] }] },
    {
      box: 'slideBox_27',
      do: 'left',
      times: 4,
      first: '先翻炒',
      each: [{ fill: 'prog', hide: 'slideBox_27/0', shake: 'potNode', play: 'cj2_chaojichi' }, { show: 'slideBox_27/0' }],
      result: [{ hide: ['prog', 'show_24'], fadeOut: 'show_21', fadeIn: ['cj3_tang', 'show_27'], home: 'moveBox_26' }],
    },
    { box: 'moveBox_28', on: 'area_guo', result: [{ fadeOut: 'moveBox_26', pour: { cj2_daokele: ['show_28', 'moveBox_29'] } }] },
    {
      box: 'moveBox_29',
      on: 'area_guo',
      result: [
        { hide: 'cj2_yan', show: 'slideBox_30', sound: 'shijian_effect', loop: 'shizhong', fadeOut: 'show_27', fadeIn: 'show_29', for: 3 },
      ],
    },
    { box: 'slideBox_30', do: 'left', result: [{ fadeIn: 'show_30', show: 'cj2_yan', wait: 1 }] },
  ],
};

const plate: PlanScene = {
  next: 'cj4_next',
  moves: [
    ...[31, 32, 33, 34, 35, 36].map(n => lay(n, '先摆好鸡翅')),
    lay(37, '先放花'),
    ...[38, 39, 40, 41].map(n => lay(n, '先放叶子')),
    { box: 'moveBox_42', on: 'area_dapanzi', result: [{ pour: { cj3_sazhima: 'show_42' }, wait: 1.25 }] },
  ],
};

/** Onto the plate with it. */
function lay(step: number, first: string): PlanMove {
  return { box: `moveBox_${step}`, on: 'area_dapanzi', first };
}

const serve: PlanScene = {
  enter: [{ sound: ['shuitayao_effect', 'f31957/liangjingjing_effect'], pose: 'jiesuan', wait: 1.4 }],
};

/** Cola chicken wings: buy, cut, blanch, fry and braise, then garnish. */
export class Level32120 extends StepLevel {
  override readonly plan: Plan = { endRest: 3, tells: { lastStep: 'game_success1' }, scenes: [shop, cut, braise, plate, serve] };
}
registerComponent('Level-32120', Level32120);
