import { events, registerComponent } from '../../engine/index.ts';
import type { Beat, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const readBook: PlanScene = {
  next: 'cj1_next',
  tick: false,
  enter: [
    { sound: 'he_effect', pose: 'cj1_otterSk,animation2' },
    { sound: 'tucha_effect', hide: 'cj1_otterSk:cup', play: 'cj1_spitSk', loop: 'cj1_otterSk,animation3' },
    { fadeIn: 'cj1_wish' },
  ],
  moves: [
    {
      box: 'cj1_bookBox',
      on: 'cj1_bookNode',
      result: [
        { hide: 'cj1_wish', loop: 'cj1_otterSk', play: 'cj1_bookSk' },
        { sound: 'fanshu_effect', pose: 'cj1_bookSk', show: ['cj1_bookSk:cj1_page1', 'cj1_bookSk:cj1_page2'], wait: 0.4 },
        { loop: 'cj1_otterSk,animation4', wait: 0.8 },
      ],
    },
  ],
};

const pickLeaves: PlanScene = {
  next: 'cj2_next',
  moves: [
    {
      box: 'leafBox1..3',
      on: 'cj2_leafNode',
      step: 2,
      times: 3,
      alongside: true,
      each: [
        ...[1, 2, 3].map((nth): Beat => ({ nth, write: { leafCountLbl: `${nth}/3` } })),
        { show: 'cj2_basketLeaf', by: { cj2_basketLeaf: { y: 30 } } },
      ],
    },
  ],
};

const rollLeaves: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'cj3_leafBox1',
      on: 'cj3_basketNode',
      result: [{ fadeIn: 'cj3_leaf1_0' }, { shake: 'cj3_cloud', fadeIn: 'cj3_leaf1_3', for: 1.5 }],
    },
    {
      box: 'cj3_slideBox1',
      do: 'down',
      picture: 'cj3_basket',
      result: [
        { to: { cj3_basket: { x: 0, y: -280, scale: 1.2 } }, for: 0.5 },
        { by: { cj3_shelf: { x: -750 } }, for: 0.4 },
      ],
    },
    {
      box: 'cj3_slideBox2',
      step: 5,
      do: 'up',
      picture: 'cj3_basket',
      result: [
        { hide: 'cj3_basket', play: 'throwSk' },
        { show: 'cj3_basket2', from: { rollerRoot: { x: 750 } }, for: 0.5 },
      ],
    },
    {
      box: 'cj3_slideBox3',
      do: 'up',
      step: 7,
      first: '先打开盖子',
      picture: 'cj3_rollerDoor1',
      result: [{ to: { cj3_rollerDoor1: { x: 190, y: 235, angle: -14 } } }],
    },
    {
      box: 'cj3_leaf1_1',
      on: 'rollerNode',
      appears: false,
      step: 8,
      result: [{ fadeIn: 'cj3_leaf4_1' }],
    },
    { box: 'cj3_slideBox4', do: 'down', picture: 'cj3_rollerDoor1', result: [{ to: { cj3_rollerDoor1: { x: 15, y: 145, angle: 0 } } }] },
    { box: 'cj3_slideBox5', do: 'down', picture: 'cj3_lever', result: [{ to: { cj3_lever: { angle: -80 } } }] },
    {
      box: 'cj3_slideBox6',
      do: 'left',
      quiet: true,
      picture: 'cj3_zhuo',
      result: [
        { hide: ['cj3_zhuo', 'cj3_rollerDoor1', 'cj3_leaf4_1'], hum: 'gun_effect', loop: 'rollerKs', for: 2 },
        { show: ['cj3_zhuo', 'cj3_rollerDoor1'], to: { cj3_lever: { angle: 0 } }, fadeIn: 'cj3_leaf4_2' },
      ],
    },
    { box: 'cj3_leaf4_2', on: 'cj3_place', appears: false, result: [{ show: 'cj3_leaf1_2' }] },
  ],
};

const roast: PlanScene = {
  next: 'cj4_next',
  moves: [
    {
      box: 'cj4_slideBox1',
      do: 'down',
      step: 13,
      first: '先揉好茶叶再扇火',
      quiet: true,
      picture: 'cj4_basket',
      result: [{ hum: 'rou_effect', loop: 'cj4_leafSk1', fadeOut: 'cj4_basketLeaf1', fadeIn: 'cj4_basketLeaf2', for: 4 }],
    },
    {
      box: 'cj4_slideBox2',
      do: 'up',
      step: 14,
      after: [],
      first: '先掀开锅盖',
      picture: 'cj4_ovenCover',
      result: [{ by: { cj4_ovenCover: { y: 200, opacity: -255 } }, for: 0.6 }],
    },
    {
      box: 'cj4_slideBox3',
      do: 'right',
      step: 15,
      after: [],
      first: '先打开炉门',
      picture: 'cj4_ovenDoor1',
      result: [{ by: { cj4_ovenDoor1: { x: 250 } }, for: 0.5 }],
    },
    {
      box: 'cj4_fanBox',
      on: 'cj4_ovenNode',
      step: 16,
      after: [13, 14, 15],
      first: '先把火扇旺',
      quiet: true,
      result: [{ hum: 'shanzi_effect', loop: 'cj4_fanSk', for: 2, meanwhile: [{ wait: 0.6 }, { loop: 'fireSk' }] }],
    },
    { box: 'cj4_basketLeaf2', on: 'cj4_potNode', step: 17, appears: false, result: [{ fadeIn: 'cj4_potLeaf1' }] },
    {
      box: 'cj4_slideBox4',
      do: 'up',
      step: 18,
      quiet: true,
      picture: 'cj4_pot',
      result: [
        { hum: 'chao_effect', loop: 'cj4_leafSk2', fadeOut: 'cj4_potLeaf1', fadeIn: 'cj4_potLeaf2', for: 4 },
        { from: { caddyNode: { x: 400 } }, for: 0.4 },
      ],
    },
    {
      box: 'cj4_slideBox5',
      do: 'up',
      step: 19,
      first: '先打开茶罐',
      picture: 'caddyNode',
      result: [{ to: { cj4_teaCaddyCover1: { x: 0, y: -185 } } }],
    },
    {
      box: 'cj4_potLeaf2',
      on: 'caddyNode',
      after: [19],
      appears: false,
      result: [{ fadeIn: 'caddyTea', wait: 0.4 }],
    },
  ],
};

/** The cup is stroked in ever other ways; the box that takes the stroke lies over it. */
const strokeCup = (box: number, way: PlanMove['do'], result: Beat[], more?: Partial<PlanMove>): PlanMove => ({
  box: `cj5_slideBox${box}`,
  do: way,
  picture: 'cj5_bigCup',
  result,
  ...more,
});
const OPEN_CUP: Beat = { to: { cj5_bigCupCover1: { x: 235, y: 30, angle: -24 } } };
const openCup = (box: number, step: number): PlanMove => strokeCup(box, 'up', [OPEN_CUP], { step, first: '先打开碗盖' });
const shakeCup = (box: number, step: number): PlanMove =>
  strokeCup(box, 'right', [{ hide: 'cj5_bigCup', loop: 'cj5_bigCupSk', for: 2 }, { show: 'cj5_bigCup' }], { step, first: '先摇一摇盖碗' });
const TILT_LID: Beat = { to: { cj5_bigCupCover1: { x: 60, y: 160, angle: -20 } } };
const CLOSE_CUP: Beat = { to: { cj5_bigCupCover1: { x: 0, y: 62, angle: 0 } } };

const brew: PlanScene = {
  next: 'cj5_next',
  enter: [{ lock: ['cj5_bigCup', 'cj5_teaHolder', 'cj5_justiceCup'] }],
  moves: [
    {
      box: 'cj5_kettleBox1',
      on: 'cj5_cupNode',
      appears: false,
      step: 21,
      after: [],
      first: '先烫盖碗',
      result: [
        { ...OPEN_CUP, pour: { cj5_kettleSk: 'cj5_bigCupHot' } },
        { ...CLOSE_CUP, show: 'cj5_kettleBox2' },
        { loop: 'cj5_steamSk', for: 1 },
      ],
    },
    strokeCup(
      1,
      'right',
      [
        { sound: 'yao_effect', hide: ['cj5_bigCup', 'cj5_bigCupHot'], loop: 'cj5_bigCupSk', for: 1 },
        { sound: 'daochulaitang_effect', pour: { cj5_pourHotSk: 'cj5_warm' } },
        { show: 'cj5_bigCup', fadeOut: 'cj5_warm' },
      ],
      { step: 22, first: '先摇一摇盖碗', quiet: true },
    ),
    {
      box: 'cj5_slideBox2',
      do: 'up',
      step: 23,
      first: '先打开茶罐',
      picture: 'cj5_teaCaddy',
      result: [{ to: { cj5_teaCaddyCover1: { x: -30, y: -340 } } }],
    },
    { box: 'cj5_spoonBox1', on: 'cj5_teaCaddyNode', step: 24, first: '先用勺子取茶叶', result: [{ show: 'cj5_spoonBox2' }] },
    {
      box: 'cj5_spoonBox2',
      on: 'cj5_teaHolder',
      step: 25,
      first: '先把茶叶放进茶荷',
      appears: false,
      result: [{ pour: { holderSpoonSk: 'holderTea' } }, { unlock: 'cj5_teaHolder' }],
    },
    openCup(3, 26),
    {
      box: 'cj5_teaHolder',
      on: 'cj5_cupNode',
      appears: false,
      step: 27,
      first: '先倒茶叶',
      result: [{ pour: { cj5_pourLeafSk: 'cj5_bigCupLeaf1' } }, { ...CLOSE_CUP, by: { cj5_teaThings: { x: 750 } } }],
    },
    shakeCup(4, 28),
    openCup(5, 29),
    {
      box: 'cj5_kettleBox2',
      on: 'cj5_cupNode',
      appears: false,
      step: 30,
      first: '先倒热水',
      result: [{ pour: { cj5_kettleSk: 'cj5_bigCupWater1' } }, { show: 'cj5_kettleBox3', wait: 1 }, { ...CLOSE_CUP, fadeIn: 'cj5_first' }],
    },
    strokeCup(
      6,
      'down',
      [
        { hide: ['cj5_bigCup', 'cj5_bigCupWater1', 'cj5_bigCupLeaf1'], pour: { cj5_pourWaterSk: 'cj5_rinse' } },
        { show: ['cj5_bigCup', 'cj5_bigCupWet'], fadeOut: 'cj5_first' },
      ],
      { step: 31, first: '先倒掉第一泡' },
    ),
    openCup(7, 32),
    {
      box: 'cj5_kettleBox3',
      on: 'cj5_cupNode',
      appears: false,
      step: 33,
      first: '先倒热水',
      result: [{ play: 'cj5_kettleSk', fadeIn: 'cj5_bigCupLeaf2', fadeOut: ['cj5_bigCupWet', 'cj5_rinse'], for: 2, wait: 1 }, CLOSE_CUP],
    },
    strokeCup(8, 'up', [{ sound: 'wen_effect', ...TILT_LID, loop: 'cj5_steamSk', for: 1 }]),
    strokeCup(9, 'down', [CLOSE_CUP, { from: { cj5_smallCupRoot: { x: 750 } }, unlock: 'cj5_bigCup', for: 0.5 }]),
    {
      box: 'cj5_bigCup',
      on: 'cj5_justiceCup',
      first: '先倒盖碗里的茶',
      keep: true,
      result: [
        { hide: 'cj5_bigCup', pour: { cj5_bigCupSk2: 'cj5_justiceCupWater' } },
        { show: 'cj5_bigCup', unlock: 'cj5_justiceCup' },
      ],
    },
    {
      box: 'cj5_justiceCup',
      on: 'cj5_smallCupNode',
      keep: true,
      quiet: true,
      result: [
        { hide: 'cj5_justiceCup' },
        ...[1, 2, 3].map((cup): Beat => ({ sound: 'daochatang_effect', pour: { [`cj5_justiceCupSk${cup}`]: `cj5_cha${cup}` } })),
        { sound: 'fang_effect', hide: 'cj5_justiceCupWater', show: 'cj5_justiceCup', wait: 0.4 },
      ],
    },
  ],
};

const AT_MOUTHS = ['cj6_otterSk1:cup', 'cj6_otterSk2:cup'];
const serve: PlanScene = {
  next: 'cj6_next',
  moves: [{ box: 'cj6_cupBox1..3', on: 'cj6_cupRoot/*', step: 38, times: 3, land: true, picture: ['cj6_cupBox1', 'cj6_plate1'] }],
  leave: [
    { wait: 1 },
    { run: () => events.emit('levelEndEvent'), hide: 'cj6_cupBox1..3', show: 'cj6_full1..3' },
    { to: { cj6_full1: { x: -201, y: 58, scale: 0.64 }, cj6_full2: { x: 169, y: 58, scale: 0.64 } }, for: 0.4 },
    { sound: 'f31957/liangjingjing_effect', hide: 'cj6_full1..2', show: AT_MOUTHS },
    { sound: 'he_effect', loop: ['cj6_otterSk1,animation2', 'cj6_otterSk2,animation2'], wait: 1.6 },
    {
      sound: 'f31956/kaixin_effect',
      hide: AT_MOUTHS,
      from: { cj6_empty1: { x: -6, y: 303 }, cj6_empty2: { x: 169, y: 303 } },
      loop: ['cj6_otterSk1,animation3', 'cj6_otterSk2,animation3'],
    },
  ],
};

/** Tea, from the leaves on the hill to three small cups: picked, tossed, rolled, roasted, rinsed and brewed. */
export class Level32614 extends StepLevel {
  override readonly plan: Plan = {
    speed: 1800,
    tickRest: 1,
    tells: { lastStep: 'game_success1' },
    pickSound: 'na_effect',
    effectDict: {
      cj1_bookBox: 'fang_effect',
      'leafBox1..3': 'zhaiye_effect',
      cj3_leafBox1: 'daochaye_effect',
      cj3_slideBox1: 'xia_effect',
      cj3_slideBox2: 'douchaye_effect',
      'cj3_slideBox3..4': 'kaigai_effect',
      cj3_leaf1_1: 'daochaye_effect',
      cj3_slideBox5: 'di_effect',
      cj3_leaf4_2: 'daochuchaye_effect',
      cj4_slideBox2: 'kaigai_effect',
      cj4_slideBox3: 'xia_effect',
      cj4_basketLeaf2: 'daochaye_effect',
      cj4_slideBox5: 'kaigai_effect',
      cj4_potLeaf2: 'daochaye_effect',
      cj5_kettleBox1: 'daoshui_effect',
      'cj5_slideBox2..3': 'kaigai_effect',
      cj5_spoonBox1: 'qu_effect',
      cj5_spoonBox2: 'xia_effect',
      cj5_teaHolder: 'daochaye_effect',
      cj5_slideBox4: 'yao_effect',
      cj5_slideBox5: 'kaigai_effect',
      cj5_kettleBox2: 'zhushui_effect',
      cj5_slideBox6: 'daochulaitang_effect',
      'cj5_slideBox7..9': 'kaigai_effect',
      cj5_kettleBox3: 'zhushui_effect',
      cj5_bigCup: 'daochulaitang_effect',
      'cj6_cupBox1..3': 'fencha_effect',
    },
    scenes: [readBook, pickLeaves, rollLeaves, roast, brew, serve],
  };
}
registerComponent('Level-32614', Level32614);
