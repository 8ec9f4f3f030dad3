import { registerComponent } from '../../engine/index.ts';
import type { Beat, Name, Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const sayHello: PlanScene = {
  moves: [
    {
      box: 'slideBox_1',
      do: 'left',
      guide: true,
      result: [
        { by: { cj1_lian: { x: -700 } }, for: 0.4 },
        { sound: 'yaoh_effect', fadeIn: 'cj1_qipao', pose: 'storySk,animation2' },
        { sound: 'jutie_effect', from: { cj1_tie1: { y: -200 }, cj1_tie2: { y: -200 } }, for: 0.3 },
        { loop: 'storySk,animation3', wait: 0.5 },
      ],
    },
  ],
};

const BONES = 2,
  INGREDIENTS = 3;
const ingredients = 'moveBox_3..5 moveBox_7..11'.split(' ');
/** While the cook pounds. */
const becomes = (before: Name, after: Name): Beat[] => [{ fadeOut: before, fadeIn: after, for: 1.2 }];

const poundBeef: PlanScene = {
  next: 'cj2_next',
  enter: [{ sound: 'fang_effect', from: { introProp: { x: -600 } }, for: 0.2 }, { fadeIn: ['workProp', 'lajitong', 'moveBox2_1..3'] }],
  moves: [
    {
      box: 'moveBox2_1..3',
      on: 'trashArea',
      step: BONES,
      times: 3,
      guide: true,
      land: true,
      appears: false,
      each: [{ to: { 'moveBox2_#': { scale: 0 } }, for: 0.2 }],
    },
    {
      box: ingredients,
      on: 'meatArea',
      step: INGREDIENTS,
      times: 8,
      each: [
        { play: 'cj2_dao#' },
        { show: 'show_#' },
        { nth: 3, meanwhile: becomes('niuroutuanNode', 'meatLook2') },
        { nth: 4, meanwhile: [{ fadeIn: 'moveBox_6', for: 1.2 }] },
        { nth: 6, meanwhile: becomes('meatLook2', 'meatLook3') },
        { nth: 8, meanwhile: becomes('meatLook3', 'niuroutuanNode4') },
        { hide: 'workProp', hum: 'qiao_effect', loop: 'cj2_da1..2', fadeOut: 'show_#', for: 1.2 },
        { show: 'workProp' },
      ],
    },
    // before the bones are out the cook knocks everything away
    {
      box: ingredients,
      on: 'meatArea',
      step: 0,
      keep: true,
      each: [{ sound: 'diu_effect', hide: 'workProp', play: 'cj2_dafei', shake: 'moveBox2_1..3' }, { show: 'workProp' }],
    },
    {
      box: 'moveBox_6',
      on: 'trashArea',
      after: [BONES],
      land: true,
      appears: false,
      each: [{ to: { moveBox_6: { scale: 0 } }, for: 0.2 }],
    },
  ],
  leave: [{ sound: 'end_effect', loop: 'scene2EndSk', for: 0.8 }],
};

const FIRE = 12,
  BALLS = 13,
  COOKED = 22,
  SEASONED = 26;
/** How large the paste still is after each spoonful. */
const PASTE = [0.9, 0.75, 0.55, 0.35, 0];

const cookSoup: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'moveBox_28' }],
  moves: [
    stove({ n: 3, on: 'clickBox_12', after: [] }),
    {
      box: 'moveBox_shaozi',
      takes: 'moveBox_wanzi1..5',
      taken: [
        {
          sound: 'shounie_effect',
          run: (level, { box }) => level.play([{ fadeIn: box, to: { pasteNode: { scale: PASTE[+box.slice(-1) - 1] } }, for: 0.2 }]),
        },
      ],
      on: 'potArea',
      step: BALLS,
      after: [],
      times: 5,
      picture: ['cj3_yishao', 'cj3_guo'],
      each: [{ into: { 'moveBox_wanzi#': 'wanziRoot/*' }, play: 'ballDropSk' }],
    },
    {
      after: [FIRE, BALLS],
      step: COOKED,
      result: [
        { loop: ['potSteam', 'cj3_yan2'], fadeOut: 'wanziRoot', fadeIn: 'wanziRoot2', for: 1.6 },
        { loop: ['potSteam', 'cj3_yan2'], by: { toolGroupA: { x: -800 } }, for: 0.2 },
        { hide: 'toolGroupA', sound: 'fanchao_effect', from: { toolGroupB: { x: 800 } }, for: 0.2 },
      ],
    },
    {
      box: 'moveBox_23..26',
      on: 'potArea',
      step: 23,
      after: [COOKED],
      times: 4,
      open: true,
      each: [{ play: 'cj3_dao#' }, { fadeIn: 'show_#' }],
    },
    {
      step: SEASONED,
      result: [
        { fadeOut: 'show_25', by: { toolGroupB: { x: -800 } }, for: 0.2 },
        { hide: 'toolGroupB', sound: 'fanchao_effect', from: { toolGroupC: { x: 800 } }, for: 0.2 },
        { free: 'moveBox_28' },
      ],
    },
    stove({ n: 3, off: 'clickBox_27', boils: ['potSteam', 'cj3_yan2'] }),
    {
      box: 'moveBox_28',
      on: 'finalArea',
      after: [SEASONED],
      result: [{ pour: { finalPourSk: 'finalBowl' } }, { hide: 'kongwan', sound: 'f31957/liangjingjing_effect', wait: 0.6 }],
    },
  ],
};

const eat: PlanScene = {
  enter: [
    { into: { finalBowl: 'guotiaoNode' }, from: { guotiaoNode: { x: -800 } }, for: 0.2 },
    { sound: 'f31957/liangjingjing_effect', pose: 'cj4_xing', loop: 'cj4_shan', for: 0.6 },
    { sound: 'f31956/kaixin_effect', loop: 'jiesuan,animation2', wait: 2 },
  ],
};

/** Beef balls with rice noodles: beef is pounded with iron bars, shaped to balls and cooked with noodles and greens. */
export class Level32882 extends StepLevel {
  override readonly plan: Plan = {
    pick: 'f31935/naqi_effect',
    effectDict: {
      slideBox_1: 'kaimen_effect',
      'moveBox2_1..3': 'diu_effect',
      moveBox_3: 'bing_effect',
      moveBox_4: 'fang_effect',
      moveBox_5: 'bing_effect',
      moveBox_6: 'diu_effect',
      moveBox_7: 'sayan_effect',
      moveBox_8: 'bing_effect',
      moveBox_9: 'sa_effect',
      'moveBox_10..11': 'jiang_effect',
      clickBox_12: 'di_effect',
      moveBox_shaozi: 'luoshui_effect',
      'moveBox_23..24': 'luoshui_effect',
      moveBox_25: 'sa_effect',
      moveBox_26: 'sayan_effect',
      clickBox_27: 'di_effect',
      moveBox_28: 'daotang_effect',
    },
    scenes: [sayHello, poundBeef, cookSoup, eat],
  };
}
registerComponent('Level-32882', Level32882);
