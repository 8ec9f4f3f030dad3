import { distance, machine, type Point, registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { Prey } from '../common/kit/Prey.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const catchLobster: PlanScene = { enter: [{ run: goFishing }, { done: [1] }] };

/** The otter swims to where the player taps, and brings back the first animal that it meets on the way. */
function goFishing(level: PlanLevel): Promise<void> {
  // the lobster first: whatever swims before it, it is what the player aims at
  const prey = new Prey(level, {
    longxia: {
      way: [
        { x: -570, for: 14 },
        { x: 570, for: 14 },
      ],
    },
    ...Object.fromEntries(Object.entries(FISH).map(([fish, way]) => [fish, { way: [way], away: 1 }])),
  });
  void level.eachFrame(() => {
    const area = level.nodeOf('touchArea');
    level.nodeOf('cj1_hand').active = area.active && isWayFree(level);
    return !level.nodeOf('longxia').active;
  });
  return new Promise(resolve => {
    level.listen('touchArea', {
      down(_, touch) {
        void level.playClickSound();
        void dive(level, prey, { x: touch.x, y: touch.y }).then(caught => {
          if (caught !== 'longxia') return;
          prey.end();
          resolve();
        });
        return false;
      },
    });
  });
}

/** How each fish crosses the water: units and seconds. */
const FISH = {
  yu_1: { x: -1000, for: 8 },
  yu_2: { x: -1100, for: 3 },
  yu_3: { x: -1250, for: 5.5 },
  yu_4: { x: -1400, for: 8 },
};

/** Units a second. */
const SPEED = 300;

/** Whether no fish will meet an otter that is sent to the lobster now, or by a slow finger a second later. */
function isWayFree(level: PlanLevel): boolean {
  const [home, goal] = ['mainRole', 'longxia'].map(name => level.nodeOf(name).position);
  const way = distance(home, goal);
  return Object.entries(FISH).every(([name, swims]) => {
    const fish = level.nodeOf(name);
    for (let gone = 0; gone < way; gone += 30) {
      const y = home.y + ((goal.y - home.y) * gone) / way;
      if (Math.abs(y - fish.y) > 70) continue;
      const x = home.x + ((goal.x - home.x) * gone) / way;
      const [soon, late] = [0.5, 1.2].map(wait => fish.x + (swims.x / swims.for) * (wait + gone / SPEED) - x);
      if (late < 95 && soon > -95) return false;
    }
    return true;
  });
}

async function dive(level: PlanLevel, prey: Prey, goal: Point): Promise<Name | undefined> {
  const otter = level.nodeOf('mainRole');
  const net = level.nodeOf('shuitaBox');
  const home = otter.position;
  const target = otter.parent!.toLocal(goal);
  const plunge = 'shuitaluoshui_effect';
  const splash: Beat[] = [{ play: 'splashSk' }];
  await level.play([
    { sound: plunge, hide: ['touchArea', 'cj1_wish'], pose: 'shuitaSp1,animation2' },
    { meanwhile: splash, hide: 'shuitaSp1', show: 'mainRole' },
  ]);

  const turn = (to: Point) => {
    otter.scaleX = to.x < otter.x ? 1 : -1;
    otter.angle = (Math.atan2(to.y - otter.y, Math.abs(to.x - otter.x)) * -180 * otter.scaleX) / Math.PI;
  };
  turn(target);
  await level.eachFrame(frames => {
    const way = distance(otter.position, target);
    const part = Math.min(1, (SPEED * frames) / 60 / way);
    otter.position = { x: otter.x + (target.x - otter.x) * part, y: otter.y + (target.y - otter.y) * part };
    return way < 30 || prey.touching(net).length > 0;
  });
  const caught = prey.touching(net)[0]?.name;
  const sound = caught === 'longxia' ? 'shuilaikaixin_effect' : 'shuitabukaixin_effect';
  if (caught) await level.play([{ sound, hide: caught, show: `shuitaSp2:${caught}`, wait: 0.5 }]);
  else await level.play([{ sound, wait: 0.5 }]);

  turn(home);
  await level.play([
    { to: { mainRole: { ...home } }, for: distance(otter.position, home) / SPEED / 2 },
    { sound: plunge, meanwhile: splash, hide: 'mainRole', show: 'shuitaSp1' },
  ]);
  Object.assign(otter, { scaleX: 1, angle: 0 });
  if (caught) await bringHome(level, caught);
  await level.play([{ loop: 'shuitaSp1', show: caught === 'longxia' ? [] : ['touchArea', 'cj1_wish'] }]);
  return caught;
}

/** A fish isn't what it wants, but a bite; then the next one swims in. The lobster is kept. */
async function bringHome(level: PlanLevel, caught: Name): Promise<void> {
  await level.play([{ hide: `shuitaSp2:${caught}`, show: `shuitaSp1:${caught}`, sound: 'paoyu_effect' }]);
  if (caught === 'longxia') return level.play([{ loop: 'shuitaSp1,animation8', for: 1 }]);
  await level.play([
    { pose: 'shuitaSp1,animation4' },
    { sound: 'chi_effect', pose: 'shuitaSp1,animation5', meanwhile: [{ wait: 0.3 }, { hide: `shuitaSp1:${caught}` }] },
    // at any moment, or who taps at a steady pace would meet it again each time
    { meanwhile: [{ wait: 2 * machine.random() }, { show: caught }] },
  ]);
}

const [knife, ...foods] = cuttingBoard(
  { on: 'area_board', knife: 'knifeSk2,animation2', tool: 'moveBox_dao', press: 'knifeBox3' },
  { box: 'moveBox_2', lies: 'vagetableBox_201', crumbs: 'cj2_suikoumo' },
  { box: 'moveBox_6', lies: 'vagetableBox_601', crumbs: 'cj2_suiyangcong' },
  { box: 'moveBox_9', lies: 'vagetableBox_901', crumbs: 'cj2_suixiangcai' },
  {
    box: 'moveBox_12',
    lies: 'cj2_suan',
    do: 'down',
    press: 'knifeBox_suan',
    cuts: 1,
    sound: 'pai_effect',
    // patted once it is cracked, twice it is open
    again: { lies: 'cj2_suan2', again: { lies: 'vagetableBox_1201', do: 'touch', crumbs: 'cj2_suisuantou' } },
  },
);

const cutVegetables: PlanScene = {
  next: 'cj2_next',
  moves: [
    { ...knife, step: 3 },
    ...foods,
    backToPlate(1, 201, 5, [2, 4]),
    backToPlate(2, 601, 8, [6, 7]),
    backToPlate(3, 901, 11, [9, 10]),
    backToPlate(4, 1201, 16, [12, 13, 14, 15]),
  ],
  leave: [{ wait: 1 }],
};

/** With the cut food back in its place, its cutting is done. */
function backToPlate(plate: number, food: number, step: number, done: number[]): PlanMove {
  const box = `vagetableBox_${food}`;
  return {
    box,
    on: 'area_panzi',
    picture: [box, `cj2_die${plate}`],
    step,
    after: [],
    first: '先把切好的装盘',
    appears: false,
    result: [{ fadeIn: `show_${step}`, done }],
  };
}

const boilLobster: PlanScene = {
  next: 'cj3_next',
  moves: [
    stove({ n: 3, on: 'clickBox_17', lit: 'show_17' }),
    { box: 'moveBox_18', on: 'area_guo', first: '先倒水', result: [{ pour: { cj3_daoshui: 'show_18' } }] },
    { after: [17, 18], result: [{ wait: 1.5 }, { fadeIn: ['cj3_feiteng', 'cj2_yanwu'] }] },
    { box: 'moveBox_19', on: 'area_guo', first: '先放盐', result: [{ pour: { cj3_sayan: 'show_19' } }] },
    {
      box: 'moveBox_20',
      on: 'area_guo',
      first: '先放意面',
      result: [
        { fadeOut: 'show_19', fadeIn: 'show_20', wait: 0.5 },
        { hide: 'show_20', show: 'moveBox_21' },
      ],
    },
    { box: 'moveBox_21', on: 'area_wan', first: '先盛出意面', appears: false },
    { box: 'moveBox_22', on: 'area_board2', first: '先切下虾钳', result: [{ show: ['clickBox_24', 'cj3_dao1'], done: [23] }] },
    {
      box: 'clickBox_24',
      do: 'touch',
      first: '先切下虾钳',
      appears: false,
      each: [{ hide: 'cj3_dao1', play: 'daoSp' }],
      result: [
        { to: { cj3_zuo: 'cj3_qian1', cj3_you: 'cj3_qian2' }, for: 0.4 },
        { hide: 'hide_24', show: ['cj3_qian1..2', 'moveBox_25', 'moveBox_29'], hint: true },
      ],
    },
    {
      box: 'moveBox_25',
      on: 'area_guo',
      first: '先煮龙虾',
      appears: false,
      result: [
        { fadeIn: 'show_25', to: { cj3_qian1: 'cj3_sheng1', cj3_qian2: 'cj3_sheng2' }, for: 0.3 },
        { hide: 'cj3_qian1..2', show: 'cj3_sheng1..2' },
      ],
    },
    {
      box: 'moveBox_26',
      on: 'area_guo',
      first: '先盖上锅盖',
      result: [{ show: 'show_26', hide: 'show_25', hum: 'f31956/shizhong_effect', loop: 'shizhong', for: 3 }, { show: 'slideBox_27' }],
    },
    {
      box: 'slideBox_27',
      do: 'up',
      first: '先打开锅盖',
      appears: false,
      result: [{ show: 'moveBox_28', by: { show_26: { y: 200, opacity: -255 } }, for: 0.4 }, { hide: 'show_26' }],
    },
    {
      box: 'moveBox_28',
      on: 'area_board2',
      first: '先拿出龙虾',
      appears: false,
      result: [{ hide: 'cj2_yanwu', show: ['show_28', 'cj3_hong1..2'], from: { 'cj3_hong1..2': { x: -240, y: -200 } }, for: 0.4 }],
    },
    {
      box: 'moveBox_29',
      on: 'area_board2',
      first: '先切开龙虾',
      appears: false,
      each: [{ play: 'cj3_qieduan' }],
      result: [
        { hide: 'show_28', show: ['hide_29', 'hide_30'], wait: 0.2 },
        { to: { hide_29: 'cj3_tou', hide_30: 'hide_31' }, by: { hide_29: { scale: -0.4 }, hide_30: { scale: 0.56 } }, for: 0.5 },
        { hide: ['hide_29', 'hide_30'], show: ['cj3_tou', 'hide_31', 'cj3_dao2'], done: [30] },
      ],
    },
    {
      box: 'slideBox_31',
      do: 'right',
      first: '先切开虾壳',
      each: [{ hide: 'cj3_dao2', play: 'cj3_qiexu' }],
      result: [
        { hide: 'hide_31', show: ['cj3_ke', 'cj3_rou'] },
        { to: { cj3_ke: { x: 196, y: 38, scale: 0.36 } }, for: 0.4 },
        { show: 'knifeSk3' },
      ],
    },
    {
      box: 'knifeBox4',
      do: 'touch',
      step: 32,
      times: 5,
      alongside: true,
      quiet: true,
      each: [{ sound: 'f31935/qiecai_effect', pose: 'knifeSk3', fill: 'cj3_qiehen', by: { knifeSk3: { x: 30 } }, for: 0.06 }],
      result: [{ hide: ['knifeSk3', 'cj3_rou'], fadeIn: 'cj3_rouding', wait: 1 }],
    },
  ],
};

const cookSauce: PlanScene = {
  next: 'cj4_next',
  enter: [{ fadeIn: 's4_on' }],
  moves: [
    { box: 'moveBox_33', on: 'area_guo2', first: '先倒油', result: [{ pour: { cj4_daoyou: 'show_33' } }, { show: 'cj2_jianyou1' }] },
    { box: 'moveBox_34', on: 'area_guo2', first: '先放蒜末' },
    { box: 'moveBox35_1..2', on: 'area_guo2', step: 35, first: '先放洋葱和欧芹', times: 2, each: [{ fadeIn: 'show_35_#' }] },
    { box: 'moveBox_36', on: 'area_guo2', first: '先用铲子翻炒', result: [] },
    stir(37, '先炒一炒', [{ hide: ['show_34', 'show_35_1..2'], fadeIn: 'show_37', show: 'slideBox_39' }]),
    { box: 'moveBox_38', on: 'area_guo2', first: '先放口蘑' },
    stir(39, '先炒一炒', [{ hide: 'show_38', fadeIn: 'show_39', show: 'moveBox_42' }]),
    { box: 'moveBox_40', on: 'area_guo2', first: '先倒牛奶', result: [{ pour: { cj4_daonai: 'show_40' } }] },
    { box: 'moveBox_41', on: 'area_guo2', first: '先倒淡奶油', result: [{ pour: { cj4_daonaiyou: 'show_41' } }] },
    { box: 'moveBox_42', on: 'area_guo2', first: '先用铲子搅匀', result: [] },
    stir(43, '先搅匀', [{ hide: ['cj2_jianyou1', 'show_33', 'show_40', 'show_41'], show: ['show_43', 'moveBox_48'] }]),
    { box: 'moveBox_44', on: 'area_guo2', first: '先加盐', result: [{ pour: { cj4_sayan: 'show_44' } }] },
    { box: 'moveBox_45', on: 'area_guo2', first: '先加黑胡椒', result: [{ pour: { cj4_sahujiao: 'show_45' } }] },
    { box: 'moveBox_46', on: 'area_guo2', first: '先加奶酪' },
    { box: 'moveBox_47', on: 'area_guo2', first: '先加意面' },
    { box: 'moveBox_48', on: 'area_guo2', first: '先用铲子搅匀', result: [] },
    stir(49, '先搅匀', [{ hide: ['show_44..47'], show: ['moveBox_50', 'moveBox_52'] }]),
    {
      box: 'moveBox_50',
      on: 'area_wan2',
      first: '先把意面拖进碗里',
      appears: false,
      result: [{ fadeIn: 'show_50', show: 'moveBox_51', from: { xiarouNode: { x: -700 } }, for: 0.5, hint: true }],
    },
    { box: 'moveBox_51', on: 'area_guo2', first: '先放虾肉' },
    { box: 'moveBox_52', on: 'area_guo2', first: '先翻炒', result: [{ shake: 'potNode2', loop: 'cj4_chao', for: 2.2 }] },
    {
      box: 'moveBox_53',
      on: 'area_guo2',
      result: [
        {
          show: 'show_53',
          hum: 'f31956/shizhong_effect',
          loop: 'shizhong2',
          fadeOut: 'show_51',
          fadeIn: ['cj4_nongzhi', 'cj4_jianrou'],
          for: 3,
        },
        { by: { show_53: { y: 200, opacity: -255 } }, show: 'cj4_zhengqi', for: 0.4, wait: 1 },
      ],
    },
  ],
};

/** Four strokes with the spatula, with a star for each. */
function stir(step: number, first: string, result: Beat[]): PlanMove {
  const box = `slideBox_${step}`;
  return {
    box,
    do: 'left',
    first,
    times: 4,
    each: [{ show: ['prog', 'prog@'], hide: `${box}/0`, shake: 'potNode2', play: 'cj4_chao' }, { show: `${box}/0` }],
    result: [{ hide: ['prog', 'prog1..4'] }, ...result],
  };
}

/** What is laid on the plate, by the numbers of its boxes. */
const layers = { 意面: [54], 虾壳: [55], 虾肉: [56, 57, 58, 59], 虾头: [60], 钳子: [61, 62], 西兰花: [63, 64], 薄荷叶: [65] };

const layOut: PlanScene = {
  next: 'cj5_next',
  moves: Object.entries(layers).flatMap(([food, boxes]) =>
    boxes.map((n): PlanMove => ({ box: `moveBox_${n}`, on: 'area_yuanpan', first: `先放${food}` })),
  ),
  leave: [{ wait: 1.25 }, { copy: { dishNode: 'endNode' } }],
};

const eat: PlanScene = {
  enter: [
    { sound: 'f31957/liangjingjing_effect', wait: 0.5 },
    { sound: 'meiwei_effect', loop: ['lfMove_1,animation2', 'rgMove_1,animation2'], wait: 2 },
  ],
};

/** Lobster pasta: catch the lobster, boil and cut it, cook a cream sauce, and lay all of it on one plate. */
export class Level32070 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    tells: { lastStep: 'game_success1' },
    scenes: [catchLobster, cutVegetables, boilLobster, cookSauce, layOut, eat],
  };
}
registerComponent('Level-32070', Level32070);
