import { registerComponent } from '../../engine/index.ts';
import type { Beat, Clip, Name, Names, Plan, PlanLevel, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** What is heard until the next such sound. */
const humming = new WeakMap<PlanLevel, () => void>();
const hum =
  (sound?: Sound) =>
  (level: PlanLevel): void => {
    humming.get(level)?.();
    humming.set(level, sound ? level.hum(sound) : () => {});
  };

const sayHello: PlanScene = {
  enter: [{ run: hum('yaoh_effect') }],
  moves: [
    {
      box: 'slideBox_1',
      do: 'left',
      guide: true,
      result: [
        { run: hum(), by: { cj1_lian: { x: -700 } }, for: 0.4 },
        { sound: 'shuita_effect', fadeIn: 'cj1_qipao', pose: 'storySk,animation2' },
        { sound: 'jutie_effect', from: { cj1_tie1: { y: -200 }, cj1_tie2: { y: -200 } }, for: 0.3 },
        { loop: 'storySk,animation3', wait: 1 },
      ],
    },
  ],
};

/** The cook goes on so until he does something else. */
const cook = (clip: Clip, sound?: Sound): Beat => ({ loop: `pounderSk,${clip}`, run: hum(sound) });
const POUND = cook('animation', 'manqiao_effect');
const POUND_HARD = cook('animation2', 'qiao_effect');
const LOOK_UP = cook('animation3');

/** All pieces are alike, so any of them will do. */
const ICE = ['moveBox_3', 'moveBox_5', 'moveBox_8'];

/** Is pounded into the meat. `becomes` is what the meat looks like then, or what comes to light. */
function add(step: number, box: Names, first: string, becomes: Beat = {}): PlanMove {
  const isIce = box === ICE;
  const [drop, lies] = isIce ? ['cj2_dao3', 'show_3'] : [`cj2_dao${step}`, `show_${step}`];
  return {
    box,
    on: 'meatArea',
    step,
    first,
    picture: isIce ? drop : undefined,
    result: [
      { play: drop },
      { fadeIn: lies },
      { ...POUND_HARD, fadeIn: becomes.fadeIn, fadeOut: [lies, becomes.fadeOut ?? []].flat(), for: 3 },
      POUND,
    ],
  };
}

/** The cook looks up while a bone is in the hand. */
function throwAway(box: Name): PlanMove {
  return {
    box,
    on: 'trashArea',
    first: '先扔掉骨头',
    land: true,
    appears: false,
    pick: [{ sound: 'f31935/naqi_effect' }, LOOK_UP],
    put: [POUND],
    each: [{ to: { [box.replace(/\d\.\.\d$/, '#')]: { scale: 0 } }, for: 0.2 }],
    result: [{ ...POUND_HARD, wait: 3 }, POUND],
  };
}

const poundBeef: PlanScene = {
  next: 'cj2_next',
  enter: [{ sound: 'fang_effect', from: { introProp: { x: -600 } }, for: 0.2 }, { ...POUND, wait: 2 }, { fadeIn: 'moveBox2_1..3' }],
  moves: [
    { ...throwAway('moveBox2_1..3'), step: 2, times: 3, guide: true },
    add(3, ICE, '先放冰块'),
    add(4, 'moveBox_4', '先放肥肉', { fadeOut: 'niuroutuanNode', fadeIn: 'meatLook2' }),
    add(5, ICE, '先放冰块', { fadeIn: 'moveBox_6' }),
    throwAway('moveBox_6'),
    add(7, 'moveBox_7', '先放盐'),
    add(8, ICE, '先放冰块', { fadeOut: 'meatLook2', fadeIn: 'meatLook3' }),
    add(9, 'moveBox_9', '先放黑胡椒'),
    { box: 'moveBox_10', on: 'meatArea', first: '先放沙茶酱', result: [{ pour: { cj2_dao10: 'show_10' } }] },
    {
      box: 'moveBox_11',
      on: 'meatArea',
      result: [
        { pour: { cj2_dao11: 'show_11' } },
        {
          ...POUND_HARD,
          sound: 'end_effect',
          fadeOut: ['show_10', 'show_11', 'meatLook3'],
          fadeIn: 'niuroutuanNode4',
          for: 2.5,
        },
        { ...LOOK_UP, play: 'scene2EndSk', wait: 0.5 },
      ],
    },
    // what comes too early is knocked away
    {
      box: [...ICE, 'moveBox_4', 'moveBox_7', 'moveBox_9', 'moveBox_10', 'moveBox_11'],
      on: 'meatArea',
      step: 0,
      keep: true,
      alongside: true,
      quiet: true,
      each: [
        {
          sound: 'diu_effect',
          react: 'pounderSk,animation4',
          run: (level, { box }) => level.refuse(box, level.nodeOf('meatArea')),
        },
      ],
    },
  ],
};

const SEASONED = 126;
const STEAM = ['potSteam', 'cj3_yan2'];
/** What is in the pot in the end. */
const SOUP = ['cj3_tang', 'show_23_2', 'show_24', 'wanziRoot2', 'show_26'];
/** How large the paste still is after each spoonful. */
const PASTE = [0.9, 0.75, 0.55, 0.35, 0];

const cookSoup: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'moveBox_28' }],
  moves: [
    stove({ n: 3, on: 'clickBox_12', result: [{ wait: 1.5 }, { loop: STEAM }] }),
    {
      box: 'moveBox_shaozi',
      on: 'area_wan',
      first: '先舀牛肉丸',
      step: 13,
      each: [
        { play: 'cj3_shaozi' },
        { sound: 'shounie_effect', show: 'moveBox_wanzi' },
        ...PASTE.map((scale, i) => ({ nth: i + 1, to: { pasteNode: { scale } }, for: 0.2 })),
      ],
    },
    {
      box: 'moveBox_wanzi',
      on: 'potArea',
      first: '先煮牛肉丸',
      step: 14,
      times: 5,
      appears: false,
      each: [{ hide: STEAM, play: 'ballDropSk', fill: 'wanziRoot', home: 'moveBox_shaozi', reopen: [13] }, { hide: 'moveBox_wanzi' }],
      result: [
        { fadeOut: 'wanziRoot', fadeIn: 'wanziRoot2', for: 2.5 },
        { loop: STEAM },
        { by: { toolGroupA: { x: -800 } }, for: 0.2 },
        { hide: 'toolGroupA', sound: 'fanchao_effect', from: { toolGroupB: { x: 800 } }, for: 0.2 },
      ],
    },
    {
      box: 'moveBox_23',
      on: 'potArea',
      first: '先放粿条',
      after: [14],
      result: [{ hide: STEAM, pour: { cj3_dao23: 'show_23' } }, { fadeOut: 'show_23', fadeIn: 'show_23_2', for: 2.5 }, { loop: STEAM }],
    },
    {
      box: 'moveBox_24',
      on: 'potArea',
      first: '先放青菜',
      after: [14],
      result: [{ hide: STEAM, pour: { cj3_dao24: 'show_24' }, wait: 2.5 }, { loop: STEAM }],
    },
    {
      box: 'moveBox_25',
      on: 'potArea',
      first: '先放盐',
      after: [14],
      result: [{ pour: { cj3_dao25: 'show_25' }, wait: 1 }, { fadeOut: 'show_25' }],
    },
    { box: 'moveBox_26', on: 'potArea', first: '先放葱花', after: [14], result: [{ pour: { cj3_dao26: 'show_26' } }] },
    {
      step: SEASONED,
      after: [23, 24, 25, 26],
      result: [
        { by: { toolGroupB: { x: -800 } }, for: 0.2 },
        { hide: 'toolGroupB', sound: 'fanchao_effect', from: { toolGroupC: { x: 800 } }, for: 0.2 },
      ],
    },
    stove({ n: 3, off: 'clickBox_27', boils: STEAM, result: [{ unlock: 'moveBox_28' }] }),
    {
      box: 'moveBox_28',
      on: 'finalArea',
      result: [
        { hide: SOUP, pour: { finalPourSk: 'finalBowl' }, back: true },
        { hide: 'kongwan', sound: 'f31957/liangjingjing_effect', wait: 1.5 },
      ],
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
    pickSound: 'f31935/naqi_effect',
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
      moveBox_shaozi: 'jichu_effect',
      moveBox_wanzi: 'luoshui_effect',
      'moveBox_23..24': 'diaoshui_effect',
      moveBox_25: 'sa_effect',
      moveBox_26: 'sayan_effect',
      clickBox_27: 'di_effect',
      moveBox_28: 'daotang_effect',
    },
    scenes: [sayHello, poundBeef, cookSoup, eat],
  };
}
registerComponent('Level-32882', Level32882);
