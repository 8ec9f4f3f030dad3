import { registerComponent } from '../../engine/index.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const breakIce: PlanScene = {
  moves: [
    { box: 'slideBox_1', do: 'down', ...block('cj1_bing1'), each: [{ hide: 'cj1_chui', sound: 'qiaobing_effect', play: 'cj1_qiao' }] },
    {
      box: 'slideBox_2',
      rub: { way: 250, loop: 'cj1_la', hum: 'jubing_effect' },
      away: 'cj1_ju',
      ...block('cj1_bing2'),
      each: [{ hide: 'cj1_ju' }],
    },
  ],
  leave: [
    { wait: 0.2 },
    // the same bucket comes over it, with its lid
    { sound: 'kaigai_effect', fadeIn: 'show_tong' },
    { hide: 'hide_tong' },
    { sound: 'fang_effect', from: { jiu1: { x: -300 } }, for: 0.2 },
    { sound: 'fang_effect', from: { jiu2: { x: 300 } }, for: 0.2, wait: 0.3 },
    // off to the bar, before anybody reaches for it
    { by: { cj1_che: { x: 800 } }, for: 0.7 },
  ],
};

/** It trembles under the finger, and falls into cubes, which fly into the bucket. */
function block(ice: Name): Partial<PlanMove> {
  return {
    step: 'own',
    after: [],
    keep: true,
    pick: [{ sound: 'yaoh_effect', react: ice }],
    result: [
      { sound: 'bing1_effect', pose: `${ice},animation2`, wait: 0.5 },
      { to: { [ice]: 'bingEndPos#' }, by: { [ice]: { scale: -0.8 } }, for: 0.5 },
      // the other block can be worked on all the time
      { sound: 'bing2_effect', hide: ice, meanwhile: [{ fill: 'show_tong2' }] },
    ],
  };
}

const iceGlass: Beat[] = [{ fadeIn: 'show_8', ...sparkle('show_8_xxSp') }, { hide: 'cj2_bei' }];

/** The first ice may go into the glass: then the scoop comes back for the jug. */
const GLASS_FIRST = 60;

/** Both juices are chilled in the glass with ice, and then poured into the jug. */
const mix: PlanScene = {
  next: 'cj2_next',
  moves: [
    { box: 'moveBox_1', on: 'area_beizi', picture: ['moveBox_1', 'hide_1'], after: [], first: '先放好大杯子' },
    { box: 'moveBox_2', on: 'area_jiu1', picture: ['moveBox_2', 'hide_2'], after: [], first: '先放好樱桃汁' },
    {
      box: 'moveBox_3',
      on: 'area_jiu1',
      after: [2],
      first: '先打开瓶盖',
      each: [{ play: 'cj2_kaipingqi' }],
      result: [{ hide: 'hide_3', show: 'moveBox_11' }],
    },
    {
      box: 'clickBox_4',
      after: [],
      picture: 'hide_4',
      first: '先打开冰桶',
      result: [{ by: { hide_4: { y: 150, opacity: -255 } }, for: 0.3 }],
    },
    scoopUp(5, 6, '先给大杯子放冰'),
    {
      box: 'moveBox_6',
      on: 'area_beizi',
      after: [1, 5],
      appears: false,
      first: '先倒冰块',
      result: [{ fadeIn: 'show_6', ...sparkle('show_6_xxSp') }],
    },
    {
      box: 'moveBox_6',
      on: 'area_tiaojiubei',
      step: GLASS_FIRST,
      after: [5],
      optional: true,
      appears: false,
      picture: false,
      result: [...iceGlass, { home: 'moveBox_6' }, { hide: 'moveBox_6', done: [7, 8], reopen: [5] }],
    },
    { ...scoopUp(7, 8, '先给中间的杯子放冰'), after: [6] },
    { box: 'moveBox_8', on: 'area_tiaojiubei', appears: false, first: '先倒冰块', result: iceGlass },
    {
      box: 'moveBox_9',
      on: 'area_tiaojiubei',
      first: '先把橙汁冰一冰',
      result: [{ pour: { cj2_daojiu1: 'moveBox_10' } }, { hide: 'show_8', ...chilled('moveBox_10') }],
    },
    {
      box: 'moveBox_10',
      on: 'area_beizi',
      after: [6, 9],
      appears: false,
      first: '先把橙汁倒进大杯子',
      result: [{ pour: { cj2_daojiu3: 'show_10' } }, { fadeIn: 'show_8' }],
    },
    {
      box: 'moveBox_11',
      on: 'area_tiaojiubei',
      after: [3, 10],
      appears: false,
      first: '先把樱桃汁冰一冰',
      result: [{ pour: { cj2_daojiu2: 'moveBox_12' } }, { hide: 'show_8', ...chilled('moveBox_12') }],
    },
    {
      box: 'moveBox_12',
      on: 'area_beizi',
      appears: false,
      result: [
        { pour: { cj2_daojiu5: 'show_12' }, wait: 0.5 },
        { fadeOut: 'hide_12', fadeIn: 'show_12_2', wait: 1 },
      ],
    },
  ],
};

/** The scoop comes out of the bucket full, and can go on while the ice still rattles. */
function scoopUp(empty: number, full: number, first: string): PlanMove {
  return {
    box: `moveBox_${empty}`,
    on: 'area_bingkuai',
    first,
    result: [{ meanwhile: [{ loop: 'cj2_chanbing', for: 1.5 }], from: { [`moveBox_${full}`]: { y: -60 } }, for: 0.2 }],
  };
}

/** Snow on the glass tells why the juice went there first. */
function chilled(glass: Name): Beat {
  return { meanwhile: [{ sound: 'bing2_effect', from: { [`${glass}/xue1`]: { y: 90 }, [`${glass}/xue2`]: { y: 60 } }, for: 0.4 }] };
}

function sparkle(stars: Name): Beat {
  return { meanwhile: [{ loop: stars, for: 0.8 }] };
}

const addLemon: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'moveBox_13',
      on: 'area_ningmeng',
      first: '先把柠檬放上砧板',
      // the knife comes to the lemon, so that a tap is a cut
      result: [{ show: 'clickBox_14' }, { to: { cj3_dao: 'cj2_qieningmeng' }, for: 0.2 }],
    },
    {
      box: 'clickBox_14',
      appears: false,
      keep: true,
      guide: 2,
      first: '先切开柠檬',
      each: [{ hide: 'cj3_dao', play: 'cj2_qieningmeng' }],
      result: [
        { hide: 'clickBox_14', show: ['cj3_dao', 'show_14', 'moveBox_15'], to: { cj3_dao: { x: 260, y: -125 } }, for: 0.2 },
        // one half is kept for the rim
        { from: { cj3_die: { x: -240 } }, for: 0.2 },
        { to: { show_14: { x: -240, y: -140 } }, for: 0.2 },
      ],
    },
    { box: ['moveBox_15', 'show_14'], on: 'area_beizi2', appears: false, first: '先放柠檬' },
    {
      box: 'moveBox_16',
      on: 'area_beizi2',
      first: '先用夹子挤柠檬',
      each: [{ hide: 'show_15', play: 'cj2_jiningmeng', meanwhile: [{ wait: 0.3 }, { fadeIn: 'cj3_ningmeng', for: 0.6 }] }],
      result: [{ back: true }],
    },
    {
      box: 'moveBox_17',
      on: 'area_beizi2',
      each: [{ loop: 'cj2_jiaoban', fadeIn: 'show_17', for: 2 }],
      result: [{ hide: ['cj3_jiu', 'cj3_ningmeng'], wait: 1 }],
    },
  ],
};

/** A step of its own beside the double tap that turns the glass. */
const STROKE = 190;

const turnOver = (done: number): Partial<PlanMove> => ({
  first: '先把杯子倒过来',
  result: [
    { hide: ['nodeJiubei', 'cj4_tishi'], play: 'cj4_fan' },
    { show: 'moveBox_20', done: [done] },
  ],
});

const saltRim: PlanScene = {
  next: 'cj4_next',
  moves: [
    {
      box: 'moveBox_18',
      on: 'area_beizi3',
      first: '先用柠檬擦杯口',
      each: [{ loop: 'cj2_chabian', for: 1.5 }],
      result: [{ show: ['doubleBox_19', 'cj4_tishi'], fadeOut: 'cj4_die2' }],
    },
    { box: 'doubleBox_19', do: 'double', appears: false, guide: true, picture: 'nodeJiubei', ...turnOver(STROKE) },
    // who turns it with a stroke, or drags it to the salt at once, means the same
    { box: 'doubleBox_19', do: 'any', step: STROKE, after: [18], optional: true, picture: false, guide: false, ...turnOver(19) },
    {
      box: 'moveBox_20',
      on: 'area_yan',
      appears: false,
      first: '先蘸一圈盐',
      each: [{ sound: 'zhanyan_effect', loop: 'cj2_zhanyan', for: 1 }],
      result: [{ show: ['nodeJiubei', 'show_20'], by: { yan: { x: -600 } }, for: 0.2 }],
    },
    {
      box: 'moveBox_21',
      on: 'area_beizi3',
      first: '先倒酒',
      result: [
        { pour: { cj2_daojiu4: 'show_21' } },
        { from: { cj4_di22: { x: -600 }, moveBox_22: { x: -600 }, cj4_di23: { x: 600 }, moveBox_23: { x: 600 } }, for: 0.3 },
      ],
    },
    garnish(22),
    garnish(23),
  ],
  leave: [{ sound: 'f31957/liangjingjing_effect', loop: 'cj2_xx', wait: 2.5 }, { copy: { cj4_jiu: 'jiesuan' } }],
};

/** Slice and umbrella, whichever comes first. What it lay in slides away. */
function garnish(step: number): PlanMove {
  return {
    box: ['moveBox_22', 'moveBox_23'],
    on: 'area_beizi3',
    step,
    appears: false,
    each: [{ fadeIn: 'show_#', meanwhile: [{ wait: 0.5 }, { to: { 'cj4_di#': 'cj4_wai#' }, for: 0.2 }] }],
    result: [],
  };
}

const drink: PlanScene = {
  enter: [
    {
      sound: 'end_effect',
      pose: 'jiesuan2,animation2',
      meanwhile: [{ wait: 0.5 }, { sound: 'f31956/kaixin_effect', loop: 'jiesuan1,animation2' }],
    },
    { show: 'end_xx', sound: 'f31957/meiwei_effect', loop: 'jiesuan2,animation2', wait: 0.5 },
  ],
};

const sounds: Record<Name, Sound> = {
  moveBox_1: 'fang_effect',
  moveBox_2: 'fangxia_effect',
  moveBox_3: 'qipao_effect',
  clickBox_4: 'kaigai_effect',
  moveBox_5: 'bing1_effect',
  moveBox_6: 'fang_effect',
  moveBox_7: 'chanbing_effect',
  moveBox_8: 'fangxia_effect',
  moveBox_9: 'daoshui_effect',
  'moveBox_10..12': 'daojiu_effect',
  moveBox_13: 'fangxia_effect',
  clickBox_14: 'qie_effect',
  moveBox_15: 'fang_effect',
  show_14: 'fang_effect',
  moveBox_16: 'ji_effect',
  moveBox_17: 'jiaoban_effect',
  moveBox_18: 'ca_effect',
  doubleBox_19: 'beizi_effect',
  moveBox_20: 'fang_effect',
  moveBox_21: 'daojiu_effect',
  moveBox_22: 'fang_effect',
  moveBox_23: 'xing_effect',
};

/** Cocktail: break ice at the beach, mix orange and cherry juice with lemon, and serve it in a glass with a salted rim. */
export class Level32611 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastStep: 'levelFinishEvent' },
    pickSound: 'na_effect',
    effectDict: sounds,
    scenes: [breakIce, mix, addLemon, saltRim, drink],
  };
}
registerComponent('Level-32611', Level32611);
