import { type Node, registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const harvest: PlanScene = {
  next: 'cj1_next',
  tick: false,
  enter: [{ lock: 'moveBox_5..6' }],
  moves: [
    dig(1, 'potato', { fadeOut: 'tu3' }),
    dig(2, 'potato', { fadeOut: 'potatoCover2', to: { potatoTilt: { angle: -50 } }, unlock: 'moveBox_5' }),
    dig(3, 'carrot', { fadeOut: 'carrotCover1' }),
    dig(4, 'carrot', { fadeOut: 'carrotCover2..3', unlock: 'moveBox_6' }),
    { after: [2, 4], result: [{ fadeOut: 'moveBox_tiechan' }] },
    { box: 'moveBox_5', on: 'area_lanzi', stays: true },
    { box: 'moveBox_6', on: 'area_lanzi', stays: true },
    {
      box: 'moveBox_fanqie1..2',
      on: 'area_lanzi',
      step: 7,
      times: 2,
      stays: true,
      pick: pluck({ react: 'tomatoPlantSk,animation2' }),
      each: [{ fadeIn: 'fanqie#' }],
    },
    { box: 'moveBox_8', on: 'area_lanzi', stays: true, pick: pluck() },
    { box: 'moveBox_9', on: 'area_lanzi', stays: true, pick: pluck({ to: { pickTilt: { angle: 50, y: 110 } }, for: 0.2 }) },
  ],
  leave: [{ react: 'cj1_otter,animation2', tick: 'rightMarkSk1' }, { by: { basketSlide: { x: 800 } } }],
};

const plucked = new WeakSet<Node>();

/** It comes off its plant once; after that it is only taken up. */
function pluck(plant?: Beat): Beat[] {
  return [
    {
      run: (level, { box }) => {
        const thing = level.nodeOf(box);
        if (plucked.has(thing)) return level.playLevelSound('naqi_effect');
        plucked.add(thing);
        return level.play([{ sound: 'caizhai_effect', ...plant }]);
      },
    },
  ];
}

/** The spade goes in, and is back for the next time: each root takes two digs. */
function dig(step: number, root: 'potato' | 'carrot', uncover: Beat): PlanMove {
  const name = root === 'potato' ? '土豆' : '胡萝卜';
  return {
    box: 'moveBox_tiechan',
    on: `${root}DigArea`,
    step,
    first: step % 2 ? `先用铲子挖两下${name}` : `再用铲子挖一下${name}`,
    result: [{ play: root === 'carrot' ? 'tiechan1' : 'tiechan2' }, { ...uncover, home: 'moveBox_tiechan' }],
  };
}

const seasonAndCut: PlanScene = {
  next: 'cj2_next',
  moves: [
    season(10, 'steakArea', '先撒盐', 'saltSk', 'moveBox_14'),
    season(11, 'steakArea', '先撒黑胡椒', 'pepperSk', 'moveBox_15'),
    season(12, 'area_board', '先刷油', 'oilBrushSk', 'moveBox_16'),
    { box: 'slideBox_13', do: 'up', first: '先翻面', result: [{ hide: 'hide_13', play: 'flipSk' }, { show: 'show_13' }] },
    season(14, 'steakArea', '先撒盐', 'saltSk'),
    season(15, 'steakArea', '先撒黑胡椒', 'pepperSk'),
    season(16, 'area_board', '先刷油', 'oilBrushSk'),
    {
      after: [16],
      result: [
        { sound: 'shijian_effect', loop: 'restSk', for: 2 },
        { tick: 'rightMarkSk2' },
        { by: { steakBoard: { x: -700 }, seasonings: { x: -700 } }, from: { vegetables: { x: 700 } } },
      ],
    },
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2,animation2', tool: 'moveBox_17', press: 'cutTapArea', after: [16] },
      cut(18, 'qie1_effect'),
      cut(19, 'qie2_effect'),
      cut(20, 'qie1_effect'),
      cut(21, 'qie3_effect', 'cj2_suiyangcong'),
      cut(22, 'qie3_effect', 'cj2_suixihongshi'),
      cut(23, 'qie3_effect', 'cj2_suisuantou'),
    ),
  ],
};

/** Over the steak with it; `again` stands there for the other side. */
function season(step: number, on: Name, first: string, clip: Name, again: Name | Name[] = []): PlanMove {
  return { box: `moveBox_${step}`, on, first, result: [{ pour: { [clip]: `show_${step}` } }, { show: again }] };
}

function cut(step: number, sound: string, crumbs?: Name) {
  return { box: `moveBox_${step}`, step, lies: `vagetableBox_${step}`, flies: `show_${step}`, sound, crumbs };
}

const fry: PlanScene = {
  next: 'cj3_next',
  moves: [
    stove({ n: 3, on: 'clickBox_24', lit: 'cookerOn', first: '先打开炉子' }),
    oil(25, 'moveBox_33'),
    { box: 'moveBox_26', on: 'potArea', first: '先放洋葱、番茄和蒜' },
    { box: 'moveBox_27', on: 'potArea', first: '先加蚝油', result: [{ pour: { cj2_daohaoyou: 'show_27' } }] },
    { box: 'moveBox_28', on: 'potArea', first: '先加生抽', result: [{ pour: { soyPourSk: 'show_28' } }] },
    { box: 'moveBox_29', on: 'potArea', first: '先加黑胡椒', result: [{ pour: { pepperPourSk: 'show_29' } }] },
    { box: 'moveBox_30', on: 'potArea', first: '先拿铲子', result: [{ show: ['prog', 'slideBox_31'] }] },
    stir(31, 'stirSk1', { fadeIn: 'stirLayer1', fadeOut: 'show_27..28', by: { show_26: { opacity: -40 } } }, [
      { fadeOut: ['show_26..29', 'showYou1'], fadeIn: 'moveBox_32', show: 'moveBox_35' },
      { hide: 'stirLayer1' },
    ]),
    {
      box: 'moveBox_32',
      on: 'plateArea',
      first: '先端锅倒出酱汁',
      picture: ['moveBox_32', 'cj3_die2'],
      away: 'potNode',
      result: [
        { hide: 'potNode', pour: { sauceToPlateSk: 'show_32' } },
        { show: 'potNode', hint: true, meanwhile: [{ tick: 'rightMarkSk3_1' }] },
      ],
    },
    oil(33, 'moveBox_38'),
    { box: 'moveBox_34', on: 'potArea', first: '先放配菜' },
    { box: 'moveBox_35', on: 'potArea', first: '先拿铲子', result: [{ show: ['prog', 'slideBox_36'] }] },
    stir(36, 'stirSk2', { by: { browned: { opacity: 51 } } }, [
      { fadeOut: ['show_34', 'browned', 'showYou1'], fadeIn: 'moveBox_37', show: 'moveBox_40' },
    ]),
    {
      box: 'moveBox_37',
      on: 'area_diezi',
      first: '先把配菜拖出来',
      result: [{ fadeIn: 'show_37', hint: true, meanwhile: [{ tick: 'rightMarkSk3_2' }] }],
    },
    oil(38),
    {
      box: 'moveBox_39',
      on: 'potArea',
      first: '先放牛排',
      result: [{ fadeIn: 'show_39' }, { loop: ['oilHot', 'cj2_yan2'], shake: 'show_39', for: 1.3 }],
    },
    {
      box: 'moveBox_40',
      on: 'potArea',
      first: '先翻面',
      result: [
        { hide: 'show_39', pose: 'niupaiSp', play: 'flipSk2', back: true },
        { sound: 'peicai_effect', loop: ['oilHot', 'cj2_yan2'], for: 1.2 },
        { hide: 'niupaiSp', show: 'moveBox_41' },
      ],
    },
    {
      box: 'moveBox_41',
      on: 'plateArea',
      first: '先把牛排拖出来',
      picture: ['moveBox_41', 'cj3_die3'],
      result: [{ fadeIn: 'show_41', fadeOut: ['cj2_yan', 'showYou1'], meanwhile: [{ tick: 'rightMarkSk3_3' }] }],
    },
    stove({ n: 3, off: 'clickBox_42', lit: 'cookerOn' }),
  ],
};

/** The bottle is back for `again`. */
function oil(step: number, again: Name | Name[] = []): PlanMove {
  return {
    box: `moveBox_${step}`,
    on: 'area_guo',
    first: '先倒油',
    result: [{ pour: { oilPourSk: 'showYou1' } }, { show: ['cj2_yan', again].flat(), loop: 'oilHot', for: 1.2 }],
  };
}

/** Five strokes, each with its star, and each of them `cooks`. */
function stir(step: number, clip: Name, cooks: Beat, result: Beat[]): PlanMove {
  return {
    box: `slideBox_${step}`,
    do: 'left',
    times: 5,
    first: '先炒匀',
    each: [{ hide: 'cj3_chan#', fill: 'pips_#', shake: 'potNode', play: clip, ...cooks }, { show: 'cj3_chan#' }],
    result: [{ hide: ['prog', 'pips_#'] }, ...result],
  };
}

const plate: PlanScene = {
  next: 'cj4_next',
  tickRest: 1.4,
  moves: [
    { box: 'moveBox_43', on: 'servingArea', first: '先放配菜' },
    { box: 'moveBox_44', on: 'servingArea', first: '先放牛排' },
    {
      box: 'moveBox_45',
      on: 'servingArea',
      result: [{ pour: { sauceOnSteakSk: 'show_45' }, back: true }, { hide: 'sauceBoat' }],
    },
  ],
};

const dine: PlanScene = {
  enter: [
    { from: { chazi: { x: 500 } }, for: 0.4 },
    { from: { endSlideIn: { x: -500 } }, for: 0.4 },
    { from: { endCenter: { x: -750 } }, for: 0.5 },
    {
      sound: ['f31957/liangjingjing_effect', 'f31956/kaixin_effect'],
      fadeIn: 'endReveal',
      loop: ['endShow', 'cj5_nv,animation2', 'cj5_nan,animation2'],
      wait: 1,
    },
  ],
};

/** Steak dinner: from the field to a table for two. */
export class Level32004 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    pickSound: 'naqi_effect',
    effectDict: {
      'moveBox_5..6': 'fanglanzi_effect',
      'moveBox_fanqie1..2': 'fanglanzi_effect',
      'moveBox_8..9': 'fanglanzi_effect',
      'moveBox_18..23': 'fang_effect',
      moveBox_25: 'daoyou_effect',
      moveBox_33: 'daoyou_effect',
      moveBox_38: 'daoyou_effect',
      moveBox_32: 'jiangliao_effect',
      moveBox_37: 'fang_effect',
      moveBox_41: 'fang_effect',
    },
    scenes: [harvest, seasonAndCut, fry, plate, dine],
  };
}
registerComponent('Level-32004', Level32004);
