import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { At, Beat, Name, Plan, PlanLevel, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { sink } from '../common/kit/sink.ts';

/** A bird and its shadow. */
const run = (x: number) => ({ 'henSk@': { x }, 'cj1_ying@': { x } });

/** A bird looks the other way. */
function turn(level: PlanLevel, { nth }: At): void {
  level.nodeOf(`henSk${nth}`).scaleX *= -1;
}

/** Who takes something out of the water, or rubs it there, sees foam. */
const lather = (foam: Name, washed: Name): Beat[] => [
  { sound: ['naqi_effect', 'luoshui_effect'], to: { [foam]: washed }, for: 0, meanwhile: [{ play: foam }] },
];

/** A bird runs out of sight, and comes back. */
const flight: Beat[] = [
  { loop: 'henSk@,pao' },
  { by: run(-750), for: 0.5 },
  { run: turn },
  { by: run(750), for: 0.5 },
  { run: turn },
  { loop: 'henSk@', show: ['henSk@Box', 'cj1_bubble'] },
];

const farm: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'webBox',
      do: 'touch',
      step: 1,
      keep: true,
      result: [
        { to: { webBox: 'hand2' }, for: 0.4 },
        { hide: 'webBox', show: 'hand2' },
      ],
    },
    {
      box: 'henSk1Box',
      step: 2,
      // whoever has drawn the net to her waits for something
      guide: 1,
      quiet: true,
      result: [
        { hide: 'cj1_bubble', sound: 'huiwang_effect', to: { handNode: 'cj1_jifan' }, for: 0.3 },
        { hide: 'hand2', sound: 'jijiao2_effect', pose: 'webSk1', loop: ['henSk1,zhua', 'cj1_shuita,animation2'], wait: 0.5 },
      ],
    },
    // the net falls beside the others, and without it all of them run away
    {
      box: 'henSk1..3Box',
      step: 0,
      when: level => level.nodeOf('hand2').active,
      keep: true,
      each: [
        { hide: ['henSk@Box', 'cj1_bubble', 'hand2'], sound: 'huiwang_effect', meanwhile: [{ play: 'webSk@' }, { show: 'hand2' }] },
        ...flight,
      ],
    },
    {
      box: 'henSk1..3Box',
      step: 0,
      keep: true,
      each: [
        { hide: ['henSk@Box', 'cj1_bubble'], to: { handNode: 'henSk@Box' }, for: 0.25 },
        { meanwhile: [{ to: { handNode: 'cj1_jia' }, for: 0.4 }] },
        ...flight,
      ],
    },
  ],
};

const [plug, tap, washChicken, drain] = sink({ name: 'cj2_', box: 'boardChikenBox1', washed: 'waterChikenBox1' });
const [plugAgain, tapAgain, washVegetables] = sink({ name: 'cj2_', box: 'vagetableBox11..15', washed: 'vagetableBox2@' });
const [knife, ...vegetables] = cuttingBoard(
  { on: 'boardNode', knife: 'knifeSk2,animation3', tool: 'knifeBox2', press: 'knifeBox3', after: [13] },
  { box: 'vagetableBox21..25', appears: false, pick: lather('cj2_pao2', 'vagetableBox#'), lies: 'vagetableBox4@' },
);

const washAndCut: PlanScene = {
  next: 'cj2_next',
  moves: [
    plug,
    tap,
    washChicken,
    {
      box: 'waterChikenBox1',
      on: 'boardNode',
      step: 6,
      first: '先把鸡放回砧板',
      appears: false,
      pick: lather('cj2_pao1', 'waterChikenBox1'),
      result: [{ show: 'boardChikenBox2' }],
    },
    { ...drain, step: 7 },
    {
      box: 'tissueBox',
      on: 'boardNode',
      step: 8,
      after: [6],
      first: '先把鸡擦干',
      result: [{ play: 'tissueSk', fadeOut: 'cj2_shui', for: 1.2 }, { from: { paperBallBox: { x: -370, y: 80 } } }],
    },
    { box: 'paperBallBox', on: 'cj2_tongBox', step: 9, appears: false, result: [{ react: 'cj2_tong,animation2', wait: 0.4 }] },
    {
      box: 'toothpickBox1',
      on: 'boardNode',
      step: 10,
      after: [8],
      first: '先给鸡扎小孔',
      result: [
        { play: 'toothpickSk' },
        { fadeIn: 'cj2_kong1', wait: 0.6 },
        { tick: 'rightMarkSk2' },
        { hint: true, by: { chickenLayer: { x: -750 } }, from: { vegetableLayer: { x: 750 } }, for: 0.5 },
      ],
    },

    { ...plugAgain, after: [7, 10] },
    tapAgain,
    {
      ...washVegetables,
      first: '先洗完蔬菜',
      step: 13,
      alongside: true,
      result: [{ by: { vegetableLayer: { x: 750 } }, from: { toolLayer: { x: 750 } }, for: 0.5 }],
    },
    {
      box: 'dishBox1..5',
      on: 'smallDishArea',
      first: '先摆好小碟子',
      picture: ['dishBox5', 'cj2_kong'],
      step: 14,
      times: 5,
      each: [{ fill: 'smallDishRoot2' }],
    },
    {
      box: 'knifeBox1',
      on: 'cj2_shi',
      step: 15,
      after: [13],
      first: '先磨刀',
      astray: '先磨刀',
      result: [{ play: 'knifeSk1' }, { show: 'knifeBox2', meanwhile: [{ play: 'cj2_shan' }] }],
    },
    { ...knife, after: [15] },
    ...vegetables,
    {
      box: 'vagetableBox41..45',
      on: 'smallDishArea',
      first: '先把切好的放进碟子',
      step: 19,
      after: [14],
      times: 5,
      appears: false,
      picture: ['vagetableBox41', 'smallDishRoot2/5'],
      each: [{ into: { 'cj2_cai@': 'smallDishRoot2/*' } }],
    },
  ],
  tick: 'rightMarkSk3',
};

const marinate: PlanScene = {
  next: 'cj3_next',
  moves: [
    {
      box: 'flavourBox1..6',
      on: 'marinateArea',
      step: 20,
      first: '先放完调料',
      times: 6,
      alongside: true,
      each: [{ pour: { 'flavourSk#': 'cj3_liao/#' } }],
    },
    {
      box: 'gloveBox1',
      on: 'marinateArea',
      step: 26,
      first: '先揉一揉鸡',
      result: [{ loop: 'handSk', fadeOut: ['cj3_sheng', 'cj3_liao'], fadeIn: 'bigChickenBox', for: 2 }, { fadeIn: 'gloveBox2' }],
    },
    {
      box: 'refrigeratorDoorBox1',
      step: 27,
      after: [],
      first: '先打开冰箱',
      result: [{ hide: 'refrigeratorDoor1', show: 'refrigeratorDoor2' }],
    },
    {
      box: 'bigChickenBox',
      on: 'cj3_ceng',
      step: 28,
      after: [26, 27],
      first: '先把鸡放冰箱',
      appears: false,
      result: [{ show: 'refrigeratorChiken' }],
    },
    {
      box: 'refrigeratorDoorBox2',
      step: 29,
      first: '先关上冰箱',
      result: [
        { hide: ['refrigeratorDoor2', 'refrigeratorChiken'], show: 'refrigeratorDoor1' },
        { hum: 'f31956/shizhong_effect', loop: 'cj3_zhong', for: 1.8 },
        { tick: 'rightMarkSk4' },
        { hint: true, by: { bigDish1: { x: -750 } }, from: { bigDish2: { x: -750 } }, for: 0.5 },
      ],
    },
    {
      box: 'flavourBox7..8',
      on: 'marinateArea',
      step: 30,
      first: '先放完调料',
      times: 2,
      alongside: true,
      each: [{ pour: { 'flavourSk#': 'cj3_liao2/#' } }],
    },
    {
      box: 'gloveBox2',
      on: 'marinateArea',
      step: 32,
      result: [{ loop: 'handSk', for: 2, meanwhile: [{ fadeOut: 'bigVegatable1', fadeIn: 'bigVegatable2', for: 1.5 }] }],
    },
  ],
  tick: 'rightMarkSk5',
};

/** The chicken looks different after each step. */
const turns = (before: number): Beat => ({
  hide: `appleChickenBox1/sp${before}`,
  show: `appleChickenBox1/sp${before + 1}`,
});

/** The roasting tin as it is seen on the table, and in the oven. */
const fromAbove = { cj4_kaopan: { height: 300 }, ironDishNode: { y: 35 }, cj4_cai: { y: -50 } };
const fromTheFront = { cj4_kaopan: { height: 190 }, cj4_huangyou: { height: 130 }, ironDishNode: { y: 10 }, cj4_cai: { y: -35 } };

const stuffAndBake: PlanScene = {
  next: 'cj4_next',
  enter: [{ lock: ['appleChickenBox1', 'ironDishBox'] }],
  moves: [
    { box: 'chickenSlideBox1', do: 'right', step: 3201, first: '先打开鸡肚子', guide: 1, result: [turns(1)] },
    // the hand comes at once: the way back looks like closing it again
    { box: 'chickenSlideBox2', do: 'left', step: 3202, first: '先把鸡肚子全打开', guide: true, result: [turns(2)] },
    {
      box: 'appleBox1..6',
      on: 'stuffArea',
      step: 33,
      first: '先塞完苹果',
      times: 6,
      each: [{ from: { 'appleRef/@': { y: 60, scale: 1.2 } } }],
    },
    { box: 'toothpickBox2', on: 'stuffArea', step: 34, first: '先用牙签封口', result: [{ play: 'toothpickSk2' }, turns(3)] },
    { box: 'butterBox', on: 'stuffArea', step: 35, first: '先抹黄油', result: [{ fadeIn: 'cj4_huangyou' }] },
    { box: 'flavourBox9', on: 'stuffArea', step: 36, after: [34], first: '先刷蜂蜜', result: [{ play: 'flavourSk9' }, turns(4)] },
    { box: 'rubberBanBox', on: 'stuffArea', step: 37, after: [35, 36], first: '先用绳子扎好', result: [{ play: 'rubberBanSk' }, turns(5)] },
    {
      box: 'tinfoilBox',
      on: 'stuffArea',
      step: 38,
      first: '先包锡纸',
      result: [
        turns(6),
        { tick: 'rightMarkSk7_00' },
        { unlock: 'appleChickenBox1', by: { appleRoot: { x: 750 } }, from: { cj4_diezi: { x: -750 } }, for: 0.5 },
      ],
    },
    { box: 'appleChickenBox1', on: 'appleDishNode', step: 39, first: '先把鸡放白盘子里', result: [{ show: 'appleChickenBox2' }] },
    {
      box: 'appleDishBox',
      on: 'stuffArea',
      step: 40,
      first: '先倒蔬菜',
      result: [{ show: 'cj4_cai', from: { cj4_cai: { y: 200 } }, for: 0.3 }],
    },
    {
      box: 'appleChickenBox2',
      on: 'ironDishNode',
      first: '先把鸡放回烤盘',
      land: true,
      step: 41,
      appears: false,
      result: [
        { wait: 0.3 },
        { tick: 'rightMarkSk6' },
        { hint: true, unlock: 'ironDishBox', by: { cj4_diezi: { x: -750 } }, from: { ovenNode: { x: 750 } }, for: 0.5 },
      ],
    },
    {
      box: 'ovenDoorBox1',
      do: 'down',
      first: '先打开烤箱',
      picture: 'cj4_kao',
      step: 42,
      guide: 1,
      result: [{ hide: 'cj4_kao', show: 'ovenDoor' }],
    },
    {
      box: 'ironDishBox',
      on: 'ovenChamber',
      first: '先放进烤箱',
      land: true,
      picture: ['ironDishBox', 'ovenDoor'],
      step: 43,
      result: [{ to: { ironDishBox: { x: 0, y: -35, scale: 0.7 }, ...fromTheFront } }],
    },
    {
      box: 'ovenDoorBox2',
      do: 'up',
      first: '先关上烤箱',
      picture: 'ovenDoor',
      step: 44,
      result: [{ hide: 'ovenDoor', show: ['cj4_kao', 'cj4_boli'] }],
    },
    {
      box: 'ovenSwitchBox',
      first: '先打开开关',
      step: 45,
      result: [
        {
          hide: 'ovenSwitch1',
          show: ['ovenSwitch2', 'cj4_tiaodi'],
          hum: 'f31956/shizhong_effect',
          loop: 'clockSk2',
          fadeIn: 'cj4_shu',
          fadeOut: 'cj4_huangyou',
          to: { cj4_tiao: { fill: 1 } },
          for: 2.5,
        },
        { sound: 'kaoxiangwancheng_effect', hide: ['ovenSwitch2', 'cj4_tiaodi'], show: 'ovenSwitch1', wait: 1 },
        { tick: 'rightMarkSk7_0' },
      ],
    },
    {
      box: 'ovenDoorBox3',
      do: 'down',
      picture: 'cj4_kao',
      step: 46,
      result: [
        { hide: ['cj4_kao', 'cj4_boli'], show: 'ovenDoor', wait: 1 },
        { to: { ironDishBox: { y: 490, scale: 1.1 }, ...fromAbove }, for: 0.5, wait: 1 },
      ],
    },
  ],
  tick: 'rightMarkSk7',
};

/** The dish is photographed and posted, and somebody sees that the table is laid for two. */
const post: PlanScene = {
  enter: [
    {
      by: { cj5_lian1: { x: -500 }, cj5_lian2: { x: 500 } },
      from: { cj5_zhuo_tableware: { y: -500 } },
      for: 0.5,
    },
    { sound: 'liangxiang_effect', pose: 'starSk2', wait: 0.4 },
    { pose: 'cameraSk' },
    { sound: 'paizhao_effect', play: 'cameraSk,animation2', show: 'cj5_guang', fadeOut: 'cj5_guang', for: 0.4, wait: 0.6 },
    { by: { tiezi: { y: 1480 } }, for: 0.5 },
    { sound: 'pinglun_effect', fadeIn: 'pinglun', for: 2, wait: 3.5 },
  ],
  tick: 'rightMarkSk8',
};

/** Roast chicken with apples: catch the hen, wash and cut, marinate, fill and bake, and show it around. */
export class Level31935 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    endRest: 0,
    touchSound: 'naqi_effect',
    effectDict: {
      webBox: 'nawang_effect',
      henSk1Box: 'jijiao2_effect',
      henSk2Box: 'gongji_effect',
      henSk3Box: 'yajiao_effect',
      cj2_coverBox: 'saizi_effect',
      cj2_faucetBox: 'kaishuilongtou_effect',
      boardChikenBox1: 'dropwater_effect',
      waterChikenBox1: 'fangcai_effect',
      cj2_centerCoverBox: 'saizi_effect',
      tissueBox: 'cashi_effect',
      paperBallBox: 'diuzhi_effect',
      'toothpickBox1..2': 'yaqian_effect',
      'vagetableBox11..13': 'dropwater_effect',
      'vagetableBox14..15': 'luoshui_effect',
      'dishBox1..5': 'fangdie_effect',
      knifeBox1: 'modao_effect',
      knifeBox2: 'fangcai_effect',
      'vagetableBox21..25': 'fangcai_effect',
      'vagetableBox41..45': 'fangcai_effect',
      'flavourBox1..2': 'daoru_effect',
      flavourBox3: 'jiangliao_effect',
      flavourBox4: 'daoru_effect',
      flavourBox5: 'sayan_effect',
      'flavourBox6..7': 'satiaoliao_effect',
      flavourBox8: 'daoru_effect',
      flavourBox9: 'jiangliao_effect',
      gloveBox1: 'nieji_effect',
      gloveBox2: 'rou_effect',
      refrigeratorDoorBox1: 'kaibingxiang_effect',
      refrigeratorDoorBox2: 'guanbingxiang_effect',
      'chickenSlideBox1..2': 'qiekai_effect',
      appleBox1: 'saipingguo_effect',
      'appleBox2..3': 'saipingguo2_effect',
      'appleBox4..5': 'saipingguo_effect',
      appleBox6: 'saipingguo2_effect',
      butterBox: 'mohuangyou_effect',
      rubberBanBox: 'bangsheng_effect',
      tinfoilBox: 'baoxizhi_effect',
      'appleChickenBox1..2': 'fangcai_effect',
      appleDishBox: 'fangcai_effect',
      ovenDoorBox1: 'lakaikaoxiang_effect',
      'ovenDoorBox2..3': 'kaikaoxiang_effect',
      ironDishBox: 'fangdie_effect',
      ovenSwitchBox: 'xuanniu_effect',
    },
    scenes: [farm, washAndCut, marinate, stuffAndBake, post],
  };
}
registerComponent('Level-31935', Level31935);
