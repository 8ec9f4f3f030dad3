import { registerComponent } from '../../engine/index.ts';
import { either } from '../common/kit/either.ts';
import { moreThan } from '../common/kit/gestures.ts';
import type { At, Beat, Name, Plan, PlanLevel, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const roast: PlanScene = {
  tick: false,
  next: 'next1',
  moves: [
    {
      box: 'seasoningItem1..4',
      on: 'marinateTray',
      within: 150,
      first: '先撒四种调料',
      guide: true,
      times: 4,
      each: [{ sound: 'sa_effect', meanwhile: [{ play: 'seasoning#Effect' }, { into: { 'seasoning#': 'trayContents/*' } }] }],
    },
    {
      box: 'seasoningItem5',
      on: 'marinateTray',
      within: 150,
      first: '先倒酱油',
      result: [{ sound: 'yeti_effect', play: 'liquidSeasoningEffect' }, { into: { liquidSeasoning: 'trayContents/*' } }],
    },
    {
      box: 'rubGlove',
      on: 'marinateTray',
      within: 150,
      first: '先揉匀鸡腿',
      result: [
        { sound: 'roucuo_effect', loop: 'rubSpine,rubMotion', for: 2 },
        { hide: ['trayContents', 'rawChicken'], show: 'picklechicken', meanwhile: [{ tick: 'stepDoneFx1' }] },
      ],
    },
    {
      box: 'ovenFront',
      do: 'left',
      first: '先打开烤箱',
      picture: 'ovenBody',
      result: [{ sound: 'kaixiangmen_effect', hide: 'door', show: 'doorOpen' }],
    },
    {
      box: 'tongs',
      takes: 'piece1..4',
      taken: [{ sound: 'jiaqi_effect' }],
      on: 'ovenMouth',
      within: 200,
      first: '先夹鸡腿放进烤箱',
      picture: ['tongs', 'ovenBody'],
      times: 4,
      each: [{ into: { 'piece#': ['ovenBottom/*', 'secondRack/*'] } }],
    },
    {
      box: 'ovenSwitch',
      do: 'right',
      first: '先关上烤箱',
      picture: 'ovenBody',
      result: [{ sound: 'guanxiangmen_effect', hide: 'doorOpen', show: 'door' }],
    },
    {
      box: 'ovenKnob',
      keep: true,
      guide: true,
      result: [
        {
          sound: 'kai_effect',
          show: ['ovenGlow', 'bakeMeter'],
          meanwhile: [{ to: { ovenKnob: { angle: -63 } } }],
          to: { 'bakeMeter/Bar': { fill: 1 } },
          for: 2,
        },
        { hide: 'ovenGlow', show: 'piece1..4/roasted', meanwhile: [{ tick: 'stepDoneFx2' }], wait: 0.2 },
        { show: 'bakedShine', wait: 0.8 },
      ],
    },
  ],
};

const OIL = 'oilEffect1..2';

/** Cake, potato and chicken take turns; the stove may be turned off while the chicken is torn. */
const fry: PlanScene = {
  tick: false,
  next: 'next2',
  moves: [
    stove({ n: 2, on: 'switch', lit: 'stoveFlame', sound: 'kai_effect', guide: true }),
    {
      box: 'oilBrush',
      on: 'pot',
      within: 150,
      first: '先刷油',
      result: [
        { sound: 'shuayou_effect', show: 'brushingFx', wait: 0.2 },
        { show: 'oilSpread', wait: 0.8 },
        { hide: ['oilSpread', 'brushingFx'], show: 'oiledPan', home: 'oilBrush', wait: 1 },
        { show: OIL },
      ],
    },
    {
      box: 'cake',
      on: 'pot',
      within: 150,
      first: '先把面饼放进锅里',
      land: true,
      step: 2,
      result: [{ sound: 'fangxia_effect', hide: OIL, show: 'potYan', wait: 1.5 }, ticked('stepDoneFx3')],
    },
    ...either(
      { box: 'cake', do: 'up', first: '先翻面', keep: true, step: 3, result: flip('fanbing_effect') },
      { box: 'shovel', on: 'pot', within: 150, after: [2], result: flip('fanmian_effect') },
    ),
    {
      box: 'cake',
      on: 'cakePlate',
      within: 150,
      first: '先把面饼拖出来',
      land: true,
      after: [3],
      result: [{ sound: 'fangxia_effect', show: OIL }],
    },
    {
      box: 'potato',
      on: 'pot',
      within: 150,
      first: '先放土豆',
      land: true,
      result: [{ sound: 'fangxia_effect', hide: OIL, show: 'potYan' }],
    },
    {
      box: 'shovel',
      on: 'pot',
      within: 150,
      first: '先用铲子翻炒',
      land: true,
      result: [{ sound: 'chanzi_effect', to: { shovel: { x: 220, y: 0, angle: 90 } }, for: 0.2 }, { show: 'stirMeter' }],
    },
    {
      box: 'stirPad',
      do: 'left',
      first: '先来回翻炒土豆',
      times: 6,
      each: [{ sound: 'chao_effect', hide: ['shovel', 'potato'], pose: 'stirSpine', by: { 'stirMeter/Bar': { fill: 1 / 6 } }, for: 0.6 }],
      result: [{ hide: ['stirSpine', 'stirMeter', 'potYan'], show: 'scoop', wait: 0.3 }, ticked('stepDoneFx3')],
    },
    {
      box: 'scoop',
      on: 'potatoPlate',
      within: 200,
      first: '先盛出土豆',
      step: 5,
      result: [{ sound: 'fang_effect', show: ['friedPotato', OIL] }],
    },
    {
      box: 'tearGlove',
      on: 'tearPlace',
      within: 150,
      picture: ['tearGlove', 'wholeChicken'],
      result: [{ sound: 'fangxia_effect', hide: 'wholeChicken', show: ['tearSpine', 'tearMeter'] }],
    },
    {
      box: 'tearPad',
      do: 'up',
      times: 12,
      each: [{ run: tear }],
      result: [
        { hide: ['tearSpine', 'tearMeter', 'chickenPlate'], show: 'tornChickenDish', wait: 0.3 },
        ticked('stepDoneFx4'),
        { wait: 1 },
      ],
    },
    stove({ n: 2, off: 'stoveKnob', lit: 'stoveFlame', boils: OIL, sound: 'guan_effect', after: [5], result: [{ wait: 0.5 }] }),
  ],
};

/** A tick that nobody waits for. */
function ticked(name: Name): Beat {
  return { meanwhile: [{ tick: name }] };
}

/** The cake turns over in the air. */
function flip(sound: Sound): Beat[] {
  return [
    { sound, by: { cake: { y: 190 }, 'cake/raw': { height: -150 } }, for: 0.3 },
    { hide: 'cake/raw', by: { cake: { y: -190 } }, from: { 'cake/fried': { height: -200 } }, for: 0.3 },
    { hide: 'potYan', home: 'shovel', wait: 1.5 },
    ticked('stepDoneFx3'),
  ];
}

const PULLS = ['animation1', 'animation2', 'tearFinal'];

/** Three pulls strip a leg, which gets thinner; then the next one is taken. */
async function tear(level: PlanLevel, { nth, last }: At) {
  const pull = (nth - 1) % 3;
  await level.play([
    {
      sound: 'si_effect',
      pose: `tearSpine,${PULLS[pull]}`,
      by: { 'tearMeter/Bar': { fill: 1 / 12 }, tearSpine: { scale: -0.14 } },
      for: 0.35,
    },
  ]);
  if (last) return;
  await level.play([{ fill: 'chickenPlate', for: 0 }]);
  if (pull < 2) return;
  const leg = ['chickenPartA', 'chickenPartB', 'chicken4'][nth / 3 - 1];
  await level.play([
    { to: { tearSpine: { scale: 1 } }, for: 0 },
    { loop: 'tearSpine', hide: leg },
  ]);
}

const fill: PlanScene = {
  tick: false,
  next: 'next3',
  moves: [
    {
      box: 'brush',
      on: 'sauceBowl',
      within: 300,
      first: '先蘸酱',
      land: true,
      result: [
        { sound: 'naqi_effect', wait: 0.2 },
        // not hidden: a hasty hand may have taken it already
        { to: { brush: { opacity: 0 } }, for: 0 },
        { play: 'brushSpine' },
        { play: 'brushSpine' },
        { show: ['brush', 'brush/sauce'] },
      ],
    },
    {
      box: 'brush',
      on: 'spreadPlace',
      within: 250,
      first: '先刷酱',
      land: true,
      result: [
        { sound: 'tumo_effect' },
        ...[-30, 30, 30, -60, 30, 30].map((x): Beat => ({ by: { brush: { x } }, for: 0.3 })),
        { hide: 'brush', show: 'sauceLayer' },
      ],
    },
    { ...lay('naqi_effect'), box: 'plate11..13', first: '先放三种蔬菜', times: 3 },
    { ...lay('fangxia_effect'), box: 'plate21..22', first: '先放土豆和鸡肉', times: 2 },
    {
      box: 'plate3',
      on: 'scene3/cake',
      within: 150,
      first: '先倒沙拉酱',
      result: [{ play: '63Effect' }, { sound: 'jijiang_effect', into: { 63: 'scene3/cake/*' } }],
    },
    {
      box: 'scene3/cake',
      do: 'up',
      keep: true,
      result: [{ sound: 'juan_effect', hide: ['flatSkin', 'sauceLayer'], show: ['rollSkin', 'cakeState1'], wait: 0.2 }],
    },
    {
      box: 'scene3/cake',
      do: 'down',
      result: [
        { sound: 'juan_effect', hide: ['cakeState1', 'rollSkin'], show: 'cakeState2', wait: 0.2 },
        ticked('stepDoneFx5'),
        { wait: 0.5 },
      ],
    },
  ],
};

/** The food of these plates is laid on the cake, side by side in the order in which it comes. */
function lay(sound: Sound) {
  return { on: 'scene3/cake', within: 150, each: [{ sound, into: { 'food#': 'scene3/cake/*' } }] };
}

const wrap: PlanScene = {
  tick: false,
  next: 'next4',
  moves: [
    // the paper comes to the roll, or the roll to the paper
    ...either(
      {
        box: 'wrapPaper',
        on: 'wrapTarget',
        within: 200,
        step: 6,
        result: [{ sound: 'zhizhang_effect', hide: 'wrapBase', show: 'paperFold1' }],
      },
      {
        box: 'wrapBase',
        on: 'wrapPaper',
        within: 200,
        first: '先用纸包好',
        after: [],
        picture: false,
        result: [{ sound: 'zhizhang_effect', hide: 'wrapPaper', show: 'paperFold1' }],
      },
    ),
    // the otter doesn't take it without its paper
    { box: 'wrapBase', on: 'otter', step: 0, when: () => false },
    { box: 'paperFold1', do: 'up', after: [6], result: [{ sound: 'zhezhi_effect', show: 'paperFold2' }] },
    { box: 'paperFold2', do: 'down', result: [{ sound: 'zhezhi_effect', show: 'paperState3' }] },
    {
      box: 'paperFlap',
      do: 'right',
      result: [{ sound: 'zhizhang_effect', hide: 'paperState3', show: 'wrappedParcel', wait: 0.2 }],
    },
  ],
  leave: [
    { show: 'sceneFinish', wait: 0.3 },
    { from: { drink: { x: -400 } }, for: 0.3 },
    { from: { finishDish: { scale: -1 } }, for: 0.5 },
    { sound: 'liangjingjing_effect', show: 'effect', wait: 1 },
    { run: level => level.playRightOnce() },
  ],
};

/** Chicken wrap: marinate and roast the chicken, fry cake and potato, fill, roll and wrap. */
export class Level32002 extends StepLevel {
  override readonly plan: Plan = { endRest: 0, swipe: moreThan(100), slide: 1, scenes: [roast, fry, fill, wrap] };
}
registerComponent('Level-32002', Level32002);
