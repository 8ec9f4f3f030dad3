import { registerComponent } from '../../engine/index.ts';
import type { Name, Plan, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const breakIce: PlanScene = {
  moves: [
    { box: 'slideBox_1', do: 'down', ...cubes('cj1_bing1'), each: [{ hide: 'cj1_chui', sound: 'qiaobing_effect', play: 'cj1_qiao' }] },
    {
      box: 'slideBox_2',
      rub: { way: 250, loop: 'cj1_la', hum: 'jubing_effect' },
      rest: 'cj1_ju',
      ...cubes('cj1_bing2'),
      each: [{ hide: 'cj1_ju' }],
    },
  ],
  leave: [
    { sound: 'kaigai_effect', fadeOut: 'hide_tong', fadeIn: 'show_tong' },
    { sound: 'fang_effect', from: { jiu1: { x: -300 } }, for: 0.2 },
    { sound: 'fang_effect', from: { jiu2: { x: 300 } }, for: 0.2, wait: 0.5 },
  ],
};

/** The block falls into cubes, which fly into the bucket. */
function cubes(ice: Name): Partial<PlanMove> {
  return {
    step: 'own',
    after: [],
    keep: true,
    result: [
      { sound: 'bing1_effect', pose: `${ice},animation2` },
      { to: { [ice]: 'bingEndPos' }, for: 0.4 },
      { sound: 'bing2_effect', hide: ice, fill: 'show_tong2' },
    ],
  };
}

/** Ice meant for the empty jug beside it lands in the glass too. */
const intoGlass: Partial<PlanMove> = { on: ['area_tiaojiubei', 'show_1'], appears: false };

const mix: PlanScene = {
  next: 'cj2_next',
  moves: [
    { box: 'moveBox_1', on: 'area_board', picture: ['moveBox_1', 'cj2_dian1'], after: [] },
    { box: 'moveBox_2', on: 'area_board', picture: ['moveBox_2', 'cj2_dian3'], after: [] },
    { box: 'moveBox_3', on: 'area_jiu1', each: [{ play: 'cj2_kaipingqi' }], result: [{ hide: 'hide_3', show: 'moveBox_11' }] },
    { box: 'clickBox_4', after: [], picture: 'hide_4', result: [{ by: { hide_4: { y: 150, opacity: -255 } }, for: 0.3 }] },
    scoopUp(5, 6),
    { box: 'moveBox_6', ...intoGlass },
    scoopUp(7, 8),
    {
      box: 'moveBox_8',
      ...intoGlass,
      result: [
        { hide: 'show_6', fadeIn: 'show_8' },
        { fadeOut: 'show_8', fadeIn: 'cj2_shui', for: 0.6 },
      ],
    },
    { box: 'moveBox_9', on: 'area_tiaojiubei' },
    {
      box: 'moveBox_12',
      on: 'area_wan',
      step: 10,
      each: [{ pour: { cj2_daojiu1: 'show_10' } }],
      result: [{ hide: ['cj2_shui', 'show_9'], show: 'show_8', home: 'moveBox_12' }],
    },
    {
      box: 'moveBox_11',
      on: 'area_tiaojiubei',
      after: [3, 10],
      appears: false,
      result: [{ pour: { cj2_daojiu2: 'show_11' } }, { hide: 'show_8' }],
    },
    { box: 'moveBox_12', on: 'area_beizi', after: [1, 11], result: [{ pour: { cj2_daojiu3: 'show_12' }, wait: 0.5 }] },
  ],
};

/** The scoop comes out of the bucket full. */
function scoopUp(empty: number, full: number): PlanMove {
  return { box: `moveBox_${empty}`, on: 'area_bingkuai', result: [{ loop: 'cj2_chanbing', for: 0.7 }, { show: `moveBox_${full}` }] };
}

const addLemon: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'moveBox_13', on: 'area_ningmeng', result: [{ show: 'clickBox_14' }] },
    {
      box: 'clickBox_14',
      appears: false,
      keep: true,
      each: [{ hide: 'cj3_dao', play: 'cj2_qieningmeng' }],
      result: [{ hide: 'clickBox_14', show: ['cj3_dao', 'show_14', 'moveBox_15'] }],
    },
    { box: ['moveBox_15', 'show_14'], on: 'area_jiyaqi', appears: false },
    {
      box: 'moveBox_16',
      on: 'area_beizi2',
      each: [{ play: 'cj2_jiningmeng' }],
      result: [{ hide: 'show_15', back: true }],
    },
    {
      box: 'moveBox_17',
      on: 'area_beizi2',
      each: [{ loop: 'cj2_jiaoban', fadeOut: 'cj3_jiu', fadeIn: 'show_17', for: 1.5 }],
      result: [{ wait: 0.5 }],
    },
  ],
};

const saltRim: PlanScene = {
  next: 'cj4_next',
  moves: [
    { box: 'moveBox_18', on: 'area_beizi3', each: [{ loop: 'cj2_chabian', for: 1.5 }], result: [{ show: 'doubleBox_19' }] },
    {
      box: 'doubleBox_19',
      do: 'double',
      appears: false,
      guide: true,
      picture: 'nodeJiubei',
      result: [{ hide: 'nodeJiubei', play: 'cj4_fan' }, { show: 'moveBox_20' }],
    },
    {
      box: 'moveBox_20',
      on: 'area_yan',
      appears: false,
      each: [{ loop: 'cj2_zhanyan', for: 1 }],
      result: [{ show: ['nodeJiubei', 'show_20'], by: { yan: { x: -600 } }, for: 0.3 }],
    },
    { box: 'moveBox_21', on: 'area_beizi3', result: [{ pour: { cj2_daojiu4: 'show_21' } }] },
    { box: 'moveBox_22', on: 'area_beizi3', after: [21] },
    { box: 'moveBox_23', on: 'area_beizi3', after: [21, 22] },
  ],
  leave: [{ sound: 'f31957/liangjingjing_effect', wait: 0.6 }],
};

const drink: PlanScene = {
  enter: [
    { into: { cj4_jiu: 'jiesuan' }, show: 'end_xx', sound: 'end_effect', pose: 'jiesuan2,animation2' },
    { sound: 'f31956/kaixin_effect', loop: 'jiesuan1,animation2', wait: 1.5 },
  ],
};

const sounds: Record<Name, Sound> = {
  'moveBox_1..2': 'fang_effect',
  moveBox_3: 'qipao_effect',
  clickBox_4: 'kaigai_effect',
  moveBox_5: 'bing1_effect',
  moveBox_6: 'bing2_effect',
  moveBox_7: 'bing1_effect',
  moveBox_8: 'bing2_effect',
  moveBox_9: 'fang_effect',
  'moveBox_11..12': 'daojiu_effect',
  moveBox_13: 'fang_effect',
  clickBox_14: 'qie_effect',
  moveBox_15: 'fang_effect',
  show_14: 'fang_effect',
  moveBox_16: 'ji_effect',
  moveBox_17: 'jiaoban_effect',
  moveBox_18: 'ca_effect',
  doubleBox_19: 'beizi_effect',
  moveBox_20: 'zhanyan_effect',
  moveBox_21: 'daojiu_effect',
  moveBox_22: 'fang_effect',
  moveBox_23: 'xing_effect',
};

/** Cocktail: break ice at the beach, mix a cherry drink with lemon, and serve it in a glass with a salted rim. */
export class Level32611 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastStep: 'levelFinishEvent' },
    pick: 'na_effect',
    effectDict: sounds,
    scenes: [breakIce, mix, addLemon, saltRim, drink],
  };
}
registerComponent('Level-32611', Level32611);
