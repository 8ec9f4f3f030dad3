import { registerComponent } from '../../engine/index.ts';
import { moreThan } from '../common/kit/gestures.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** The scene's tick in its midst, for which nobody waits. */
const ticked = (scene: number): Beat => ({ meanwhile: [{ tick: `rightMarkSk${scene}` }] });

const season: PlanScene = {
  next: 'next1',
  moves: [
    ...seasonSide(1, []),
    {
      box: 's1_steak',
      do: 'up',
      step: 4,
      first: '先翻面',
      keep: true,
      result: [
        { sound: 'fanmian_effect', hide: 's1_steak', play: 'flipEffect' },
        { hide: 'seasonedLook', show: ['s1_steak', 'rawLook'] },
      ],
    },
    ...seasonSide(5, [4]),
  ],
};

/** Pepper and salt in any order, then the glove rubs them in: three steps from `first` on. */
function seasonSide(first: number, after: number[]): PlanMove[] {
  const sprinkle = (box: Name, within: number, step: number, effect: Name, grains: Name, words: string): PlanMove => ({
    box,
    on: 's1_plate',
    within,
    step,
    after,
    first: words,
    alongside: true,
    each: [
      { sound: 'sa_effect', loop: effect, for: 1 },
      { fadeIn: grains, home: box },
    ],
  });
  return [
    sprinkle('pepper', 150, first, 'pepperEffect', 'pepperFinish', '先撒胡椒'),
    sprinkle('s1_salt', 300, first + 1, 's1_saltEffect', 'saltFinish', '先撒盐'),
    {
      box: 'glove',
      on: 's1_plate',
      within: 300,
      step: first + 2,
      after: [first, first + 1],
      first: '先用手套揉匀',
      result: [
        { hum: 'roumian_effect', loop: 'rubEffect', for: 2 },
        { hide: ['rawLook', 'pepperFinish', 'saltFinish'], show: 'seasonedLook', home: 'glove', ...(first === 1 && ticked(1)) },
      ],
    },
  ];
}

const blend: PlanScene = {
  next: 'next2',
  moves: [
    {
      box: 'ingredient1..3',
      on: 's2_box',
      within: 150,
      first: '先放完食材',
      times: 3,
      each: [{ sound: 'na_effect', into: { 'ingredient#': 's2_mixTool/*' } }],
    },
    {
      box: 's2_salt',
      on: 's2_box',
      within: 150,
      first: '先撒盐',
      result: [{ sound: 'sa_effect', loop: 's2_saltEffect', for: 1, back: true }],
    },
    {
      box: 'blender',
      on: 'lidPlace',
      within: 200,
      first: '先盖上盖子',
      land: true,
      picture: ['blender', 's2_box'],
      // five turns each
      result: [
        { sound: 'juanban_effect', shake: 's2_mixTool', for: 2 },
        { sound: 'juanban_effect', hide: ['s2_mixTool', 'jug'], loop: 'mixEffect', for: 2 },
        { show: ['jug', 'paste'] },
      ],
    },
    {
      // the jug, or the lid on it
      box: ['s2_box', 'blender'],
      do: 'up',
      keep: true,
      picture: 's2_box',
      result: [{ by: { blender: { y: 100, opacity: -255 } }, for: 0.3 }, { hide: 'blender' }],
    },
    {
      box: 's2_box',
      on: 's2_plate',
      within: 150,
      result: [{ sound: 'daojiang_effect', hide: 'paste', pour: { s2_outEffect: 'finish1' }, back: true }],
    },
  ],
};

const fryMushrooms: PlanScene = {
  next: 'next3',
  moves: [
    stove({ n: 3, on: 's3_stoveSwitch', sound: 'kai_effect' }),
    {
      box: 's3_plate',
      on: 's3_box',
      within: 150,
      first: '先放蘑菇碎',
      result: [{ sound: 'daojiang_effect', pour: { s3_outEffect: 'rawPaste' } }, { show: 's3_emptied' }],
    },
    { box: 's3_shovel', on: 's3_box', within: 150, first: '先用铲子翻炒', result: [{ show: ['stirring', 's3_panSmoke', 'cookProgress'] }] },
    {
      box: 'panTouch',
      do: 'left',
      times: 6,
      keep: true,
      each: [
        {
          sound: 'chao_effect',
          pose: 'stirring',
          by: { fillBar: { fill: 1 / 6 }, rawPaste: { opacity: -42.5 }, cookedPaste: { opacity: 42.5 } },
          for: 0.4,
        },
      ],
      result: [{ hide: ['cookProgress', 'rawPaste', 'stirring', 's3_panSmoke'] }],
    },
    {
      box: 'panTouch',
      on: 'pasteBowl',
      within: 150,
      result: [
        { sound: 'daojiang_effect', pour: { pourEffect: 'pasteInBowl' } },
        { hide: 'cookedPaste', home: 'panTouch' },
      ],
    },
  ],
};

const OIL = 'oilEffect1..2';
const SIZZLE = 'niupai_effect';

const sear: PlanScene = {
  next: 'next4',
  tick: false,
  leave: [{ wait: 0.5 }],
  enter: [{ fadeIn: 'stoveFire' }],
  moves: [
    {
      box: 'oilBottle',
      on: 's4_box',
      within: 300,
      first: '先倒油',
      result: [{ sound: 'daoyou_effect', pour: { oilPourEffect: 'panOil' }, back: true }, { show: OIL }],
    },
    {
      box: 's4_steak',
      on: 's4_box',
      within: 300,
      first: '先放牛肉',
      // until the plate has it
      result: [{ hide: OIL, show: ['steakInPan', 's4_panSmoke'], run: level => level.hum(SIZZLE), wait: 2 }, ticked(4)],
    },
    {
      box: 's4_shovel',
      on: 's4_box',
      within: 300,
      first: '先翻面',
      result: [
        { sound: 'fanrou_effect', hide: 'steakInPan', play: 'panFlipEffect' },
        { hide: 's4_panSmoke', show: 's4_cookedItem', home: 's4_shovel', wait: 2 },
        ticked(4),
      ],
    },
    {
      box: 's4_cookedItem',
      on: 's4_plate',
      within: 300,
      first: '先把牛肉拖进盘子',
      land: true,
      appears: false,
      step: 10,
      result: [{ sound: 'na_effect', show: OIL, to: { s4_cookedItem: { y: 40 } }, for: 0.1, run: level => level.stopLevelSound(SIZZLE) }],
    },
    {
      box: 's4_brushTool',
      on: 's4_plate',
      within: 300,
      after: [10],
      result: [
        { sound: 'shuajiang_effect', play: 'brushEffect' },
        { hide: 's4_cookedItem', show: 'steakBrushed', home: 's4_brushTool' },
        { tick: 'rightMarkSkBrushed' },
      ],
    },
    stove({ n: 4, off: 's4_stoveSwitch', lit: 'stoveFire', boils: OIL, sound: 'guanbi_effect', after: [10] }),
  ],
};

const roll: PlanScene = {
  next: 'next5',
  moves: [
    {
      box: 'clingTouch',
      do: 'right',
      first: '先揭开保鲜膜',
      result: [{ sound: 'baoxianmo_effect', by: { 'mask/film': { x: 430 } }, for: 0.5 }, { hide: '53' }],
    },
    {
      // nobody can tell which one is the first
      box: ['firstSlice', 'slice2', 'slice3'],
      on: 's5_box',
      within: 300,
      first: '先铺完火腿',
      times: 3,
      picture: ['firstSlice', 'rollBase'],
      each: [{ sound: 'na_effect', run: (level, { box }) => level.play([{ into: { [box]: 'hams/*' } }]) }],
    },
    {
      box: 's5_bowl',
      picture: ['s5_bowl', 'rollBase'],
      on: 's5_box',
      first: '先倒蘑菇碎',
      within: 300,
      result: [{ sound: 'daojiang_effect', pour: { s5_pourEffect: 'sauceLaid' } }, { show: 's5_emptied' }],
    },
    {
      box: 's5_steak',
      picture: ['s5_steak', 'rollBase'],
      on: 's5_box',
      within: 300,
      first: '先放牛肉',
      result: [{ sound: 'na_effect', show: 'steakLaid' }],
    },
    {
      box: 'switchTouch',
      do: 'right',
      first: '先卷起来',
      times: 2,
      // the roll takes up what it rolls over
      each: [
        {
          sound: 'juan_effect',
          hide: 'steakLaid',
          show: 'rollEffect',
          by: { rollEffect: { x: 240 }, assembly: { width: -290 } },
          for: 0.6,
        },
      ],
      result: [{ to: { rollEffect: { x: 0, angle: 0 } } }, { fadeOut: 'rollEffect', fadeIn: 's5_finish1' }],
    },
    { box: 's5_door', do: 'right', first: '先打开冰箱', result: [{ sound: 'kaimen_effect', show: 'fridgeOpen' }] },
    {
      box: 's5_finish1',
      on: 'ice',
      within: 300,
      appears: false,
      picture: ['s5_finish1', 'fridgeOpen'],
      result: [{ sound: 'na_effect', show: 'finish2' }],
    },
    {
      box: 'ice',
      do: 'left',
      result: [
        { hide: ['fridgeOpen', 'finish2'], show: 's5_door' },
        { hum: 'shizhong_effect', loop: 's5_clockEffect', for: 2 },
      ],
    },
  ],
};

const openOven: PlanMove = {
  box: 'ovenTouch',
  do: 'left',
  first: '先打开烤箱',
  result: [{ sound: 'kaimen_effect', hide: 's6_door', show: 'ovenDoorOpen' }],
};

/** From its middle on, all of the board. */
const ON_BOARD = 350;

const bake: PlanScene = {
  next: 'next6',
  moves: [
    {
      box: 'eggItem',
      on: 'blow',
      within: 200,
      first: '先敲开鸡蛋',
      result: [{ sound: 'jidan_effect', play: 'eggCrackEffect' }, { fadeIn: 'eggInBowl' }],
    },
    {
      box: 's6_mixTool',
      on: 'blow',
      within: 200,
      first: '先打散鸡蛋',
      result: [{ hum: 'dadan_effect', loop: 'beatEffect', fadeOut: 'eggInBowl', fadeIn: 'eggBeaten', for: 1.2 }],
    },
    {
      box: 'wrapTouch',
      do: 'right',
      first: '先包上酥皮',
      keep: true,
      result: [{ sound: 'na_effect', to: { 'wrapBase/left': { fill: -0.2 } }, from: { wrapStage1: { x: -110 } } }],
    },
    {
      box: 'wrapTouch',
      do: 'left',
      first: '先包上酥皮',
      result: [
        { sound: 'na_effect', to: { 'wrapBase/right': { fill: 0.2 } }, from: { wrapStage2: { x: 110 } } },
        { hide: ['wrapBase', 'wrapStage1..2', 'beef'], show: 'wrappedBeef' },
      ],
    },
    {
      box: 'wrappedBeef',
      on: 's6_board',
      within: ON_BOARD,
      first: '先把肉卷放上砧板',
      land: true,
      appears: false,
      result: [{ to: { wrappedBeef: { x: -200 } } }],
    },
    {
      box: 'beefClearTouch',
      do: 'right',
      first: '先滚一滚',
      times: 2,
      each: [{ sound: 'juanqi_effect', by: { wrappedBeef: { x: 200 }, 'wrappedBeef/seam': { x: 30 } }, for: 0.5 }],
      result: [{ to: { wrappedBeef: { x: 0, angle: -90 } } }, { hide: 'wrappedBeef', show: 'beefRoll' }],
    },
    { box: 's6_brushTool', on: 'blow', within: 150, first: '先刷蛋液', result: [{ sound: 'na_effect', show: 'brushFill' }] },
    {
      box: 'brushFill',
      on: 's6_board',
      within: ON_BOARD,
      first: '先刷蛋液',
      appears: false,
      result: [
        { sound: 'shuadan_effect', play: 'brushing' },
        { hide: 'beefRoll', show: 'beefRollBrushed' },
      ],
    },
    { box: 's6_knife', on: 'table', within: 250, picture: ['s6_knife', 'beefRollBrushed'], result: [{ show: 'knifeCutEffect' }] },
    {
      box: 'table',
      do: 'right',
      result: [1, 2, 3, 4].flatMap(n => [
        { sound: n === 1 ? 'qie_effect' : 'kan_effect', pose: 'knifeCutEffect' },
        { show: `cutLine${n}`, by: { knifeCutEffect: { x: 80 } }, for: 0.1 },
      ]),
    },
    {
      box: 's6_board',
      do: 'down',
      keep: true,
      result: [
        { sound: 'kan_effect', by: { knifeCutEffect: { x: -200 } }, for: 0.1 },
        { pose: 'knifeCutEffect' },
        { hide: ['knifeCutEffect', 'cutLine1..4', 'beefRollBrushed'], show: 'beefRollCut' },
      ],
    },
    openOven,
    {
      box: 'beefRollCut',
      on: 'ovenInside',
      picture: ['beefRollCut', 'ovenDoorOpen'],
      within: 200,
      appears: false,
      result: [{ sound: 'na_effect', show: 'beefRollCut2' }],
    },
    { box: 'ovenInside', do: 'right', result: [{ sound: 'guanbingxiang_effect', hide: 'ovenDoorOpen', show: 's6_door' }] },
    {
      box: 'ovenOpen',
      picture: 'ovenButton',
      result: [
        { sound: 'kai_effect', show: 'ovenFire', to: { ovenButton: { angle: -60 } } },
        { hum: 'shizhong_effect', loop: 's6_clockEffect', for: 2 },
        {
          hide: ['ovenFire', 'beefRollCut2'],
          show: 's6_cookedItem',
          home: 'ovenTouch',
          to: { ovenButton: { angle: 0 } },
          meanwhile: [{ tick: 'rightMarkSkOven' }],
        },
      ],
    },
    openOven,
    { box: 's6_cookedItem', on: 's6_board', within: ON_BOARD, appears: false, result: [{ sound: 'na_effect', show: 'bakedOnBoard' }] },
  ],
};

const serve: PlanScene = {
  tick: false,
  next: 'next7',
  moves: [
    {
      box: 's7_knife',
      on: 's7_board',
      within: 300,
      result: [
        { sound: 'kan_effect', play: 's7_knifeCutEffect' },
        { home: 's7_knife', hide: 'bread', show: ['breadLeft', 'breadRight'] },
        { by: { breadLeft: { x: -50 }, breadRight: { x: 50 } }, for: 0.3 },
      ],
    },
  ],
  leave: [
    { tick: 'rightMarkSk7', wait: 1 },
    { show: 'sceneFinish', from: { finishDish: { x: 700 } }, for: 0.5 },
    { sound: 'liangjingjing_effect', fadeIn: ['other1', 'other2'], pose: 'pencake,animation2' },
    { loop: 'pencake,animation3', wait: 1 },
    { run: level => level.playRightOnce() },
  ],
};

/** Beef Wellington: season, sear and brush the beef, roll it into mushrooms, ham and pastry, bake and cut it. */
export class Level32068 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 0,
    tells: { lastStep: 'levelFinishAnnounce' },
    swipe: moreThan(100),
    slide: 1,
    pickSound: 'f31935/naqi_effect',
    scenes: [season, blend, fryMushrooms, sear, roll, bake, serve],
  };
}
registerComponent('Level-32068', Level32068);
