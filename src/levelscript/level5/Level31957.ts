import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const [board, ...foods] = cuttingBoard(
  { on: 'area_board', knife: 'knifeSk2,animation3', tool: 'moveBox_1', press: 'knifeBox3' },
  {
    box: 'moveBox_2..8',
    lies: 'vagetableBox_#',
    flies: 'moveBox_prop@',
    // nothing asks for food on the bare mat
    wanted: level => level.nodeOf('cj1_ban').active,
    // it comes back on a dish of its own
    each: [{ hide: 'cj1_die@', react: 'cj1_otter,animation2' }],
  },
);

const cutFoods: PlanScene = {
  next: 'cj1_next',
  enter: [{ meanwhile: [{ fadeIn: 'tipNode', wait: 3 }, { fadeOut: 'tipNode' }] }],
  moves: [{ ...board, first: '先放砧板', wanted: undefined, guide: true, each: [{ show: ['cj1_ban', 'knifeSk2'] }] }, ...foods],
};

const boilStock: PlanScene = {
  next: 'cj2_next',
  moves: [
    stove({ n: 2, on: 'clickBox_9' }),
    { box: 'moveBox_10', on: 'area_guo', after: [], first: '先倒高汤', result: [{ pour: { cj1_gaotang: 'show_10' } }] },
    {
      box: 'moveBox_11..12',
      on: 'area_guo',
      after: [9, 10],
      times: 2,
      each: [{ fadeIn: 'show_#' }],
      result: [{ show: 'cj2_zhengqi', hum: 'shijian_effect', loop: ['shizhong1', 'cj2_feiteng'], for: 1.6 }],
    },
  ],
};

const seasonSoup: PlanScene = {
  next: 'cj3_next',
  enter: [{ fadeIn: 's3_on' }],
  moves: [
    {
      box: 'moveBox_14',
      on: 'area_guo2',
      first: '先捞出香茅和姜',
      each: [{ play: 'cj3_lao1', fadeOut: 'hide_14', for: 0.9 }],
      result: [{ from: { show_14: { x: 275, y: 440 } }, ...putAway('moveBox_14') }],
    },
    { box: 'moveBox_15', on: 'area_guo2', after: [], each: [{ pour: { cj3_lajiang: 'show_15' } }, { show: 'empty_15' }] },
    { box: 'moveBox_16', on: 'area_guo2', after: [], each: [{ show: 'empty_16', play: 'cj3_ningmeng' }, { fadeIn: 'show_16' }] },
    { after: [15, 16], result: [{ fadeIn: 'cj3_hongtang', fadeOut: 'show_15..16' }] },
    { box: 'moveBox_17..20', on: 'area_guo2', after: [], times: 4, each: [{ fadeIn: 'show_#' }], result: [] },
    {
      after: [14, 15, 16, 17],
      result: [
        { hum: 'shijian_effect', loop: ['shizhong2', 'cj3_feiteng'], for: 1.6 },
        { fadeIn: 'paopao2', from: { moveBox_21: { x: 300 } } },
      ],
    },
    {
      box: 'moveBox_21',
      on: 'area_guo2',
      first: '先撇浮沫',
      appears: false,
      each: [{ play: 'cj2_lao2', fadeOut: 'paopao2', for: 0.9 }],
      result: [{ fadeIn: 'show_21', ...putAway('moveBox_21') }],
    },
    { box: 'moveBox_22..23', on: 'area_guo2', times: 2, each: [{ fadeIn: 'show_#' }], result: [{ loop: 'cj3_feiteng', for: 0.8 }] },
  ],
};

/** A tool that has no more use is taken out of the scene. */
function putAway(tool: Name): Beat {
  return { meanwhile: [{ home: tool, lock: tool }, { by: { [tool]: { x: 300 } } }, { hide: tool }] };
}

const addPrawns: PlanScene = {
  next: 'cj4_next',
  enter: [{ fadeIn: 's4_on', lock: 'moveBox_32' }],
  moves: [
    {
      box: 'moveBox_24',
      on: 'area_pen',
      first: '先捞面条',
      each: [{ play: 'cj3_lao' }],
      result: [{ hide: 'hide_24', show: 'moveBox_25' }],
    },
    { box: 'moveBox_25', on: 'area_guo3', first: '先下面条', appears: false },
    { box: 'clickBox_26', do: 'touch', first: '先洗虾', result: [{ hide: 'hide_26', fadeIn: ['show_26', 'hide_27'] }] },
    { box: 'clickBox_27', do: 'touch', first: '先洗虾', result: [{ fadeOut: 'hide_27', show: 'xiaBox' }] },
    {
      box: 'moveBox_28',
      on: 'area_pen',
      first: '先剪虾头',
      each: [{ hide: 'xiaBox', play: 'cj3_jiandao' }],
      result: [{ hide: 'show_26', show: 'moveBox_29' }],
    },
    {
      box: 'moveBox_29',
      on: 'area_guo3',
      first: '先放虾',
      appears: false,
      result: [{ fadeIn: 'cj4_xia' }, { from: { hide_30: { y: 200 } }, for: 0.3 }, { hide: 'cj4_xia', show: 'show_29', wait: 1.5 }],
    },
    {
      box: 'clickBox_30',
      do: 'touch',
      first: '先打开锅盖',
      picture: 'hide_30',
      result: [{ by: { hide_30: { y: 200, opacity: -255 } } }, { hide: 'hide_30' }],
    },
    {
      box: 'moveBox_31',
      on: 'area_guo3',
      first: '先倒椰奶',
      result: [{ pour: { cj4_yenai: 'cj4_yetang' } }, { unlock: 'moveBox_32' }],
    },
    {
      box: 'moveBox_32',
      on: 'area_wan',
      result: [{ hide: ['cj4_tang', 'cj4_yetang', 'cj4_nei'], fadeOut: 's4_on', pour: { cj4_dao: 'show_32' }, back: true }],
    },
    // with their heads on they don't go into the pot, and the scissors tell so
    { box: 'xiaBox', carry: 'show_26', on: 'area_guo3', step: 'own', after: [28], optional: true, appears: false },
  ],
};

const eat: PlanScene = {
  enter: [
    { from: { ningmengshui: { x: -500 } }, for: 0.5 },
    { from: { xiapian: { x: 500 } }, for: 0.5 },
    { show: 'cj4_xx', sound: 'liangjingjing_effect', wait: 0.5 },
    { sound: 'f31956/kaixin_effect', loop: ['cj5_otter,animation2', 'cj5_girl,animation2'], wait: 1 },
  ],
};

/** Sour prawn soup with noodles: cut the herbs, boil and season the soup, add noodles and prawns, and eat by the sea. */
export class Level31957 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 1.5,
    tells: { lastStep: 'game_success1' },
    scenes: [cutFoods, boilStock, seasonSoup, addPrawns, eat],
    effectDict: {
      'moveBox_2..4': 'naqi_effect',
      moveBox_1: 'fang_effect',
      'moveBox_5..8': 'fang_effect',
      clickBox_9: 'kai_effect',
      moveBox_10: 'daoshui_effect',
      'moveBox_11..12': 'luoshui_effect',
      moveBox_14: 'lao_effect',
      'moveBox_15..16': 'jialiao2_effect',
      'moveBox_17..18': 'luoshui_effect',
      moveBox_19: 'fang_effect',
      moveBox_20: 'fangxiangcai_effect',
      moveBox_21: 'lao_effect',
      'moveBox_22..23': 'luoshui_effect',
      moveBox_24: 'lao_effect',
      moveBox_25: 'luoshui_effect',
      clickBox_26: 'luoshui_effect',
      clickBox_27: 'xi_effect',
      moveBox_28: 'jiandao_effect',
      moveBox_29: 'jialiao_effect',
      clickBox_30: 'kaigai_effect',
      moveBox_31: 'daoshui_effect',
      moveBox_32: 'fang_effect',
    },
  };
}
registerComponent('Level-31957', Level31957);
