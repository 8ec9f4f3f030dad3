import { registerComponent } from '../../engine/index.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** All animals can be lifted, but only one hen wants to lay an egg. */
const yard: PlanScene = {
  moves: [
    {
      box: 'henSk1Box',
      on: 'nest1',
      guide: 6,
      held: 'henSk1Box/sp',
      away: ['henSk1', 'wish'],
      pick: [{ sound: 'hencluck_effect', react: 'henSk1,nod' }],
      result: [
        { hide: ['henSk1', 'wish'], show: 'nestHenNode', sound: 'nestle_effect', play: 'nestHenSk' },
        { play: 'nestHenSk,animation2' },
        { show: 'laidEgg', hide: 'clockSk', sound: 'hencall_effect', loop: 'henSk3', by: { nestHenNode: { x: -900 } }, for: 0.6 },
        { from: { hand: { x: 400, y: -200 } }, for: 0.8 },
        { sound: 'na_effect', hide: 'laidEgg', show: 'fetched', by: { hand: { x: 400, y: -200 } }, for: 0.3 },
      ],
    },
    decoy('henSk2', 'hencall_effect'),
    decoy('gooseSk', 'ejiao_effect'),
    decoy('chickSk1'),
    decoy('chickSk2'),
    decoy('chickSk3'),
  ],
};

/** It flies home from wherever it is dropped. */
function decoy(animal: Name, sound: Sound = 'naqi_effect'): PlanMove {
  return { box: `${animal}Box`, on: 'nest1', step: 0, when: () => false, held: `${animal}Box/sp`, away: animal, pick: [{ sound }] };
}

const cook: PlanScene = {
  next: 'next2',
  tick: 'rightMarkSk4',
  enter: [{ lock: 'inductionCookerPotBox' }],
  moves: [
    add('eggBox1', '先打鸡蛋', 'eggSk1', 'bowlEgg1', 2, []),
    add('eggBox2', '先打鸡蛋', 'crackEggSk2', 'bowlEgg2', 3, []),
    add('milkBox', '先倒牛奶', 'pourMilkSk', 'milk', 4, [2, 3]),
    add('saltBox', '先加盐', 'saltSk', 'salt', 5, [4]),
    add('sugarBox', '先加糖', 'pourSugarSk', 'sugar', 6, [4]),
    {
      box: 'stirrerBox',
      on: 'mixBowl',
      after: [5, 6],
      first: '先用打蛋器搅匀',
      result: [
        { loop: 'stirrerSk', fadeIn: 'eggMix', for: 1.5 },
        { hide: ['milk', 'bowlEgg1..2', 'salt', 'sugar'], show: 'bowlBox1', hint: true, meanwhile: [{ tick: 'rightMarkSk2' }] },
      ],
    },
    stove({ n: 2, on: 'switchBox', lit: 'switch2', sound: 'knob_effect' }),
    {
      box: 'brushBox',
      on: 'potNode2',
      first: '先刷油',
      result: [
        { sound: 'oilbrush_effect', play: 'brushOilSk', meanwhile: [{ wait: 0.3 }, { fadeIn: 'oil', for: 0.6 }] },
        ...heat('youmaopao_effect', 'hotOilSk'),
      ],
    },
    pour(1),
    {
      box: 'turner1Box',
      on: 'potNode2',
      first: '先用铲子卷起来',
      held: 'turner1Box/sp',
      away: 'turnerImg',
      result: [{ hide: 'turnerImg', show: 'rightTurner' }],
    },
    {
      box: 'turnerSlideBox1',
      do: 'left',
      first: '先卷起来',
      result: [
        {
          sound: 'juan_effect',
          show: 'eggRollSk',
          to: { eggSheet1: { fill: 0 } },
          by: { eggRollSk: { x: -175 }, rightTurner: { x: -175 } },
          for: 0.7,
        },
        { hide: 'rightTurner', show: ['turnerImg', 'turner2Box'] },
      ],
    },
    pour(2),
    {
      box: 'turner2Box',
      on: 'potNode2',
      first: '先用铲子卷起来',
      held: 'turner2Box/sp',
      away: 'turnerImg',
      result: [{ hide: 'turnerImg', show: 'rightTurner', to: { rightTurner: { x: -195, angle: 35 } }, for: 0 }],
    },
    {
      box: 'turnerSlideBox2',
      do: 'right',
      first: '先卷起来',
      result: [
        {
          sound: 'juan_effect',
          to: { eggSheet2: { fill: 0 } },
          by: { eggRollSk: { x: 75, scale: 0.25 }, rightTurner: { x: 110 } },
          for: 0.7,
        },
        { hide: 'rightTurner', wait: 0.2 },
        { by: { table2: { x: 750 } }, from: { breadArea: { x: -700 }, knifeBox: { x: 300 } }, for: 0.4 },
        { hint: true, meanwhile: [{ tick: 'rightMarkSk3' }] },
      ],
    },
    stove({ n: 2, off: 'switchBox2', lit: 'switch2', sound: 'knob_effect' }),
    { box: 'knifeBox', on: 'knifeTarget', appears: false, first: '先切蛋卷', result: [{ show: 'knifeRest' }] },
    {
      box: 'clickBox',
      do: 'touch',
      times: 3,
      first: '先切蛋卷',
      picture: 'knifeRest',
      each: [
        { nth: 1, sound: 'qiecai_effect' },
        { nth: 2, sound: 'qiecai_effect' },
        { nth: 3, sound: 'lastcut_effect' },
        { hide: 'knifeRest', play: 'knifeSk' },
        { show: 'knifeRest', from: { 'rollPieces/@': { x: 90 } }, by: { eggRollSk: { x: 30, scale: -0.25 } }, for: 0.2 },
      ],
      result: [{ hide: ['eggRollSk', 'knifeRest'], show: 'rollPieces/4', unlock: 'inductionCookerPotBox' }],
    },
    {
      box: 'inductionCookerPotBox',
      on: 'breadBoard',
      keep: true,
      picture: ['inductionCookerPotBox', 'breadArea'],
      result: [
        { into: { rollPieces: 'bread2' }, to: { rollPieces: { y: -75, scale: 0.55 } }, for: 0 },
        { wait: 0.3 },
        // the slices look out below it
        { to: { bread1: { x: 135, y: 62 } }, for: 0.3 },
        { sound: 'breadlid_effect', to: { sandwich: { x: -155, y: -40, scale: 1.15 } }, wait: 0.3 },
        { sound: 'platedone_effect', show: 'sandwichFx', wait: 1.5 },
      ],
    },
  ],
};

/** Into the bowl; the next one may follow at once. */
function add(box: Name, first: string, clip: Name, inBowl: Name, step: number, after: number[]): PlanMove {
  return { box, on: 'mixBowl', step, after, first, alongside: true, result: [{ pour: { [clip]: inBowl } }] };
}

/** A bar tells how long it takes, in four jumps. */
function heat(sound: Sound, done: Name): Beat[] {
  const jumps = [1, 2, 3, 4].flatMap((n): Beat[] => [{ wait: 0.3 }, { to: { progressView: { fill: n / 4 } }, for: 0 }]);
  return [
    { sound, show: 'bar', loop: 'smokeSk', fadeIn: done, for: 1.5, meanwhile: jumps },
    { hide: 'bar', to: { progressView: { fill: 0 } }, for: 0 },
  ];
}

/** Half of the egg runs into the pan and sets. */
function pour(half: 1 | 2): PlanMove {
  return {
    box: `bowlBox${half}`,
    on: 'potNode2',
    first: '先倒蛋液',
    held: `bowlBox${half}/sp`,
    away: 'bowlOnTable',
    result: [
      { hide: ['bowlOnTable', half === 1 ? 'eggMix' : 'eggLeft'], pour: { [half === 1 ? 'eggWaterSk' : 'eggRestSk']: 'eggWaterInPot' } },
      { show: half === 1 ? ['bowlOnTable', 'eggLeft'] : 'bowlOnTable', wait: 0.5 },
      ...heat('sizzle_effect', `eggSheet${half}`),
      half === 1 ? { hide: 'eggWaterInPot', show: 'bowlBox2' } : { hide: ['eggWaterInPot', 'oil', 'hotOilSk'] },
    ],
  };
}

/** Egg-roll sandwich: put the hen on her nest, mix the egg, fry and roll it twice, cut it, and put it between two slices of bread. */
export class Level31969 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    touchSound: 'naqi_effect',
    effectDict: { 'eggBox1..2': 'eggcrack_effect', stirrerBox: 'mixstir_effect' },
    scenes: [yard, cook],
  };
}
registerComponent('Level-31969', Level31969);
