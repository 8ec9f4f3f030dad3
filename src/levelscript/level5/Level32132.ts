import { Label, registerComponent } from '../../engine/index.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Names, Plan, PlanLevel, PlanMove, PlanScene, Values } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const catchCrab: PlanScene = {
  next: 'cj1_next',
  moves: [
    {
      box: 'yumi',
      on: 'longzi_box',
      step: 1,
      after: [],
      tip: '1-拖动玉米粒到笼子',
      result: [{ sound: 'yumi_effect', fadeIn: 'long_yumi' }],
    },
    {
      box: 'yurou',
      on: 'longzi_box',
      step: 2,
      after: [],
      tip: '2-拖动鱼内脏到笼子',
      result: [{ sound: 'yuneizhang_effect', fadeIn: 'long_yurou' }],
    },
    {
      box: 'shuita_xia_box',
      do: 'down',
      step: 3,
      after: [1, 2],
      tip: '3-下滑笼子，放到海里',
      result: [
        { by: { longzi: { y: 60 } }, for: 0.15 },
        { to: { longzi: { x: 0, y: -680 } }, fadeOut: 'cj1_shuita', for: 0.35 },
        {
          // they stay under water while the view goes down
          sound: 'longziluoshui_effect',
          show: ['labShendu', 'cj1_youshui', 'cj1_sheng'],
          from: { cj1_youshui: { y: -580 }, cj1_sheng: { y: -580 } },
          to: { longzi: { y: -100 } },
          for: 1.8,
          run: sink,
        },
        { to: { cj1_pangxie: 'long_xie' }, for: 0.8 },
        { hide: 'cj1_pangxie', show: 'long_xie', meanwhile: [{ tick: 'rightMarkSktime' }] },
      ],
    },
    { box: 'shuita_box', do: 'hold', step: 4, tip: '4-长按水獭', picture: 'cj1_youshui', guide: 2 },
    {
      after: [3],
      alongside: true,
      each: [{ run: pullUp }],
      result: [
        {
          done: [4],
          hide: ['labShendu', 'cj1_youshui', 'cj1_sheng'],
          loop: 'cj1_shuita,animation2',
          to: { cj1_hai: { y: 0 }, longzi: 'longzi_box' },
        },
        { sound: 'pangxie_effect', wait: 1 },
      ],
    },
  ],
};

/** Metres: where the sea ends, where the first pull begins, and from where on the cage comes up without a finger. */
const FLOOR = 250;
const FIRST_PULL = 200;
const NEAR = 100;
/** Metres in a sixtieth of a second. */
const PULL = 2;
/** Height of a metre on the screen. */
const METRE = 8;

function sink(level: PlanLevel): Promise<void> {
  let depth = 0;
  return level.eachFrame(frames => {
    depth = Math.min(FLOOR, depth + frames);
    level.nodeOf('cj1_hai').y = depth * METRE;
    writeDepth(level, depth);
    return depth === FLOOR;
  });
}

/** The otter pulls while the player holds it. When it is let go too early, the cage is on the ground again. */
function pullUp(level: PlanLevel): Promise<void> {
  const sea = level.nodeOf('cj1_hai');
  const box = level.nodeOf('shuita_box');
  let depth = FIRST_PULL;
  let isPulling = false;
  level.listen('shuita_box', {
    down() {
      isPulling = true;
      void level.play([{ sound: 'la_effect', loop: 'cj1_youshui,animation2', to: { cj1_youshui: { angle: -30 } } }]);
      return true;
    },
    up() {
      // near the surface the box goes away under the finger
      if (!box.active) return;
      isPulling = false;
      depth = FLOOR;
      writeDepth(level, depth);
      void level.play([{ sound: 'chuanmao_effect', loop: 'cj1_youshui', to: { cj1_youshui: { angle: 0 } } }]);
    },
  });
  return level.eachFrame(frames => {
    if (isPulling) {
      depth = Math.max(0, depth - PULL * frames);
      if (depth <= NEAR) box.active = false;
      writeDepth(level, depth);
    }
    // the view follows softly, since the depth jumps
    const goal = (isPulling ? depth : FLOOR) * METRE;
    sea.y += (goal - sea.y) * Math.min(1, 0.15 * frames);
    return depth === 0;
  });
}

function writeDepth(level: PlanLevel, depth: number): void {
  level.nodeOf('labShendu').need(Label).text = `${Math.round(depth)}m`;
}

const boilCrab: PlanScene = {
  tickRest: 2,
  next: 'cj2_next',
  moves: [
    stove({ n: 2, on: 's2_diancilu_btn', sound: 'kaichang_effect', step: 5, keep: true, tip: '1-点击电磁炉开机' }),
    {
      box: 'shui',
      on: 'guo',
      step: 6,
      first: '先倒水',
      tip: '2-拖动水到锅里',
      each: [{ hide: 'shui_yt', sound: 'daoshui_effect', pour: { cj2_daoshui: 'guo_shui' }, back: true }],
      result: [{ show: 'cj2_paopao', meanwhile: [{ wait: 0.5 }, { by: { shui: { x: -750 } } }] }, { from: { s2_gaizi: { x: -750 } } }],
    },
    {
      box: 'pijiu_open2',
      do: 'up',
      step: 7,
      after: [],
      first: '先撬瓶盖',
      tip: '3-上滑开瓶器',
      picture: 'pijiu',
      result: [{ sound: 'kaiping_effect', hide: 'pijiu_ping', show: ['pijiu_kai', 'pijiu_gai'] }],
    },
    {
      box: 'pijiu_open3',
      do: 'right',
      step: 8,
      first: '先去掉瓶盖',
      tip: '4-右滑瓶盖',
      picture: 'pijiu',
      result: [{ sound: 'kaiping_effect', by: { pijiu_gai: { x: 160, y: 60, angle: -200 } }, fadeOut: 'pijiu_gai' }],
    },
    {
      box: 'pijiu',
      on: 'guo',
      step: 9,
      after: [5, 8],
      first: '先倒啤酒',
      tip: '5-拖动啤酒到锅里',
      each: [{ sound: 'daopijiu_effect', pour: { cj2_daopijiu: 'guo_pijiu' }, back: true }],
      result: [],
    },
    {
      box: 'cong',
      on: 'guo',
      step: 10,
      after: [],
      first: '先放葱',
      tip: '6-拖动葱到锅里',
      result: [{ sound: 'fang_effect', fadeIn: 'guo_cong' }],
    },
    { box: 'xie', on: 'guo', step: 11, first: '先放螃蟹', tip: '7-拖动螃蟹到锅里', result: [{ sound: 'fang_effect', fadeIn: 'guo_xie' }] },
    {
      box: 's2_gaizi',
      on: 'guo',
      step: 12,
      after: [6, 9, 10, 11],
      first: '先盖上锅盖',
      appears: false,
      tip: '8-拖动锅盖到锅上',
      result: [
        { sound: 'gaizi_effect', show: ['guo_gai', 'prog'], hide: 'guo_xie' },
        { hum: 'zhu_effect', shake: 'guo_gai', by: { progFill: { fill: 1 } }, for: 3 },
        { hide: 'prog', show: 'cj2_yan1' },
      ],
    },
    stove({
      n: 2,
      off: 's2_diancilu_btn',
      boils: 'cj2_paopao',
      sound: 'guan_effect',
      step: 13,
      tip: '9-点击电磁炉关火',
      result: [
        {
          sound: 'gaizi_effect',
          react: 'cj2_shuita,animation2',
          show: 'guo_xie2',
          by: { guo_gai: { y: 150 } },
          fadeOut: 'guo_gai',
          for: 0.5,
        },
        { home: 's2_gaizi', wait: 0.5 },
      ],
    }),
  ],
};

/** A tool does its work where it was dropped, and lies in its place again. */
const use = (box: Name, step: number, on: Names, first: string, tip: string, work: Beat[]): PlanMove => ({
  box,
  step,
  on,
  first,
  tip,
  result: [...work, { home: box }],
});

const cutOff = (step: number, way: Values, first: string, tip: string): PlanMove => ({
  ...use('jiandao', step, `xie_${step}`, first, tip, [
    // from where a miss left them, they come back to their own place
    { to: { jiandaoSk: `xie_${step}`, jiandao: { x: 0, y: -455 } }, for: 0 },
    { sound: 'jiandao_effect', play: 'jiandaoSk' },
    { by: { [`xie_${step}`]: way }, for: 0.2 },
  ]),
  after: [],
  stays: true,
});

/** The joints that a stroke of the scissors takes off. */
const joints = ['tui1..3/shang', 'tui1..4/xia', 'tui5..7/shang', 'tui5..8/xia'].map(eachName);

const cutRow = (row: number): PlanMove => ({
  box: 'zhenbangFood_box',
  do: 'right',
  step: 19 + row,
  keep: row < 3,
  tip: `${6 + row}-右滑剪刀`,
  result: [
    ...joints[row].flatMap((joint): Beat[] => [
      { to: { hangjian: joint }, for: 0.12 },
      { sound: 'jianke_effect', fadeOut: joint, for: 0.12 },
    ]),
    ...(joints[row + 1] ? [{ to: { hangjian: joints[row + 1][0] } }] : []),
  ],
});

const legs = [1, 2, 3, 5, 6, 7];

const pushOut = (leg: number, i: number): PlanMove => ({
  box: 'tuirou_box',
  do: 'up',
  step: 24 + i,
  first: '先推出蟹肉',
  keep: i < 5,
  tip: `${11 + i}-上划推的把手`,
  result: [
    { sound: 'tuirou_effect', by: { [`tui${leg}/rou`]: { y: 90 }, tuigan: { y: 70 } }, for: 0.2 },
    ...(legs[i + 1] ? [{ to: { tuigan: `tui${legs[i + 1]}/di` }, for: 0.15 }] : []),
  ],
});

/** The tweezers find by themselves what has to go next. */
const pluck = (step: number, on: Name, first: string, tip: string): PlanMove => ({
  ...use('niezi', step, on, first, tip, [
    { show: 'nieziSk', to: { nieziSk: `sai_${step}` }, for: 0 },
    { sound: 'jiazhu_effect', wait: 0.2 },
    { by: { nieziSk: { y: 110 }, [`sai_${step}`]: { y: 110 } }, fadeOut: ['nieziSk', `sai_${step}`], for: 0.4 },
  ]),
  picture: ['niezi', `sai_${step}`],
});

const takeApart: PlanScene = {
  next: 'cj3_next',
  tick: false,
  moves: [
    cutOff(14, { x: -50 }, '先剪左边的蟹腿', '1-拖动剪刀到左边的蟹腿'),
    cutOff(15, { x: 50 }, '先剪右边的蟹腿', '2-拖动剪刀到右边的蟹腿'),
    cutOff(16, { x: -30, y: 40 }, '先剪左边的蟹钳', '3-拖动剪刀到左边的钳子'),
    cutOff(17, { x: 30, y: 40 }, '先剪右边的蟹钳', '4-拖动剪刀到右边的钳子'),
    {
      after: [14, 15, 16, 17],
      result: [
        { to: { panzi: { x: -750 } }, for: 0.25 },
        { hide: 'panzi', from: { zhenban: { x: 750 } }, for: 0.25 },
      ],
    },
    { box: 'jiandao', on: 'zhenban', step: 18, tip: '5-拖动剪刀到蟹腿', result: [{ sound: 'jiandao_effect', loop: 'hangjian' }] },
    ...[0, 1, 2, 3].map(cutRow),
    { result: [{ hide: 'hangjian', home: 'jiandao', from: { tools: { x: -750 } }, hint: true }] },
    {
      box: 'tuirouqi',
      on: 'zhenban',
      step: 23,
      first: '先用推杆',
      tip: '10-拖动推杆到蟹腿',
      result: [{ sound: 'naqi_effect', show: 'tuigan', to: { tuigan: 'tui1/di' }, for: 0 }],
    },
    ...legs.map(pushOut),
    {
      result: [
        { hide: 'tuigan', home: 'tuirouqi', wait: 0.3 },
        { to: { zhenban: { x: 750 } }, for: 0.25 },
        { hide: 'zhenban', from: { xieti: { x: -750 }, wan: { x: 750 } }, hint: true },
      ],
    },
    {
      box: 'chuizi',
      on: 'xieti',
      step: 30,
      first: '先用小锤子',
      tip: '1-拖动最左边的小锤子到螃蟹',
      result: [{ sound: 'naqi_effect', show: 'cj3_chuizi' }],
    },
    {
      box: 'xietou_pos1..6',
      do: 'touch',
      step: 31,
      first: '先敲完亮点',
      times: 6,
      tip: '2-点击螃蟹的六个亮点',
      each: [
        { to: { cj3_chuizi: 'xietou_pos#' }, for: 0 },
        { sound: 'qiao_effect', pose: 'cj3_chuizi', fadeIn: 'lie#' },
      ],
      result: [{ hide: 'cj3_chuizi', home: 'chuizi' }],
    },
    use('kaikeqi', 32, 'xieti', '先用开壳器开壳', '3-拖动开壳器到蟹头', [
      { show: 'kaikeqiSk' },
      {
        sound: 'kaike_effect',
        by: { 'lie1..6': { y: 400 }, xieke: { y: 400 }, kaikeqiSk: { y: 400 } },
        fadeOut: ['xieke', 'lie1..6', 'kaikeqiSk'],
        for: 1.2,
      },
    ]),
    pluck(33, 'sai_33', '先用镊子夹蟹嘴', '4-拖动镊子到蟹嘴'),
    { ...pluck(34, 'xieti', '先用镊子夹蟹鳃', '5-拖动镊子到左边的蟹鳃'), picture: ['niezi', 'xieti'] },
    { ...pluck(35, 'xieti', '先用镊子夹蟹鳃', '6-拖动镊子到右边的蟹鳃'), picture: ['niezi', 'xieti'] },
    {
      box: 'shaozi',
      on: 'xieti',
      step: 36,
      first: '先用勺子舀蟹黄',
      tip: '7-拖动勺子到蟹黄',
      result: [{ sound: 'wa_effect', loop: 'shaoziSk', for: 0.5, hint: true }],
    },
    { step: 37, tip: '8-用勺子舀起蟹黄', result: [{ fadeOut: 'xiehuang', fadeIn: 'shaozi_man' }] },
    {
      box: 'shaozi_man',
      on: 'wan',
      step: 38,
      first: '先把蟹黄放碗里',
      tip: '9-拖动勺子到碗里',
      result: [{ sound: 'fang_effect', fadeIn: 'wan_huang', home: 'shaozi' }],
    },
    {
      box: 'jiandao',
      on: 'xieti',
      step: 39,
      first: '先剪成两半',
      tip: '10-拖动剪刀到螃蟹',
      result: [{ sound: 'naqi_effect', loop: 'zhongjian' }],
    },
    {
      box: 'jiandao_box',
      do: 'up',
      step: 40,
      first: '先剪成两半',
      tip: '11-上滑剪刀',
      result: [
        { sound: 'jiandao_effect', by: { zhongjian: { y: 320 } }, for: 0.5 },
        { hide: 'zhongjian', home: 'jiandao', by: { ban1: { x: -20 }, ban2: { x: 20 } } },
      ],
    },
    use('guadao', 41, 'xieti', '先用刮刀刮蟹肉', '12-拖动刮刀到螃蟹', [
      { to: { guadaoSk: 'ban1' }, for: 0 },
      { sound: 'guaxiehuang_effect', loop: 'guadaoSk', fadeIn: 'ban_kong1', for: 1 },
      { to: { guadaoSk: 'ban2' }, for: 0 },
      { sound: 'guaxiehuang_effect', loop: 'guadaoSk', fadeIn: ['ban_kong2', 'xierou'], for: 1 },
    ]),
    {
      box: 'xierou',
      on: 'wan',
      step: 42,
      first: '先把蟹肉放碗里',
      appears: false,
      tip: '13-拖动蟹肉到碗里',
      result: [
        { sound: 'fang_effect', fadeIn: 'wan_rou' },
        { to: { xieti: { x: 750 } }, for: 0.25 },
        { hide: 'xieti', from: { xietou: { x: -750 } }, hint: true },
      ],
    },
    pluck(43, 'xietou', '先夹掉蟹胃', '1-拖动镊子到头中间'),
    use('guadao', 44, 'xietou', '先用刮刀刮蟹膏', '2-拖动刮刀到头', [
      { to: { guadaoSk: 'tou_gao' }, for: 0 },
      { sound: 'guaxiehuang_effect', loop: 'guadaoSk', fadeOut: 'tou_gao', fadeIn: 'xiegao', for: 1 },
    ]),
    {
      box: 'xiegao',
      on: 'wan',
      step: 45,
      appears: false,
      tip: '3-拖动蟹膏到碗里',
      result: [{ sound: 'fang_effect', fadeIn: 'wan_gao', wait: 0.7 }],
    },
  ],
};

/** On the plate each thing has a place of its own. */
const layDown = (box: Name, step: number, after: number[], first: string, tip: string, sound = 'fang_effect'): PlanMove => ({
  box,
  on: 'dadie',
  step,
  after,
  first,
  tip,
  result: [{ sound, into: { [box]: `wei_${box}` }, from: { [box]: { y: 40 } }, for: 0.2, lock: box }],
});

/** Steps that lay down claws and legs. */
const limbs = [47, 48, 49, 50];

const layOut: PlanScene = {
  tickRest: 2,
  next: 'cj4_next',
  moves: [
    {
      box: 's4_wan',
      on: 'dadie',
      step: 46,
      first: '先倒蟹肉',
      tip: '1-拖动碗到大碟子',
      result: [{ sound: 'naqi_effect', pour: { cj4_daocai: ['dadie_rou', 'dadie_huang'] } }],
    },
    layDown('qian1', 47, [46], '先摆蟹钳', '2-拖动钳子到大碟子'),
    layDown('qian2', 48, [46], '先摆蟹钳', '3-拖动钳子到大碟子'),
    layDown('tui_1', 49, [46], '先摆蟹腿', '4-拖动螃蟹腿到大碟子'),
    layDown('tui_2', 50, [46], '先摆蟹腿', '5-拖动螃蟹腿到大碟子'),
    {
      box: 'xiangcai',
      on: 'dadie',
      step: 51,
      after: limbs,
      first: '先摆香菜',
      tip: '6-拖动香菜到碟子',
      result: [{ sound: 'fang_effect', fadeIn: 'xc1..6' }],
    },
    layDown('hua1', 52, limbs, '先摆花朵', '7-拖动花朵到碟子'),
    layDown('hua2', 53, limbs, '先摆花朵', '8-拖动花朵到碟子'),
    layDown('hua3', 54, limbs, '先摆花朵', '9-拖动花朵到碟子'),
    layDown('pxke', 55, [51, 52, 53, 54], '先放蟹壳', '10-拖动蟹壳到大碟子', 'naqi_effect'),
  ],
  leave: [{ copy: { dadie: 'cj5_die' }, wait: 0.5 }],
};

const eat: PlanScene = {
  hint: false,
  tick: false,
  enter: [
    { hide: 'cj5_die', into: { dadie: 'endNode' }, sound: 'meiwei_effect', show: 'cj5_caidai', pose: 'cj5_shuita' },
    { sound: 'chi_effect', loop: ['cj5_nv,animation2', 'cj5_nan,animation2', 'cj5_shuita,animation2'], wait: 0.5 },
    ...[
      ['wei_tui_1', 'wei_qian1'],
      ['wei_tui_2', 'wei_qian2'],
      ['dadie_rou', 'dadie_huang'],
    ].map((eaten): Beat => ({ fadeOut: eaten, for: 0.5 })),
  ],
};

/** A crab feast: catch the crab with a cage, boil it in beer, take it apart with all its tools, lay it out on a large plate. */
export class Level32132 extends StepLevel {
  override readonly plan: Plan = {
    tickRest: 1,
    endRest: 1,
    texts: true,
    tells: { lastStep: 'game_success1' },
    scenes: [catchCrab, boilCrab, takeApart, layOut, eat],
  };
}
registerComponent('Level-32132', Level32132);
