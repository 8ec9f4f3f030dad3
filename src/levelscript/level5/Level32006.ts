import { registerComponent } from '../../engine/index.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const SIX = [1, 2, 3, 4, 5, 6];
const SLICES = ['s1_slice_a', 's1_slice_b', 'supi_fanzhuan3', 'supi_fanzhuan4', 'supi_fanzhuan5', 'supi_fanzhuan6'];

/** The moulds are the target of brush and pastry first; then their tray is carried. */
const makePastry: PlanScene = {
  next: 'next1',
  enter: [{ lock: ['s1_mould_tray', 's1_spice_bowl'], save: 'supi_gan' }],
  moves: [
    {
      box: 's1_shuazi',
      on: 's1_mould_tray',
      step: 1,
      first: '先刷黄油',
      tip: '1-拖动刷子到蛋挞模具',
      result: [...SIX.flatMap(butter), { hide: 's1_brush_anim', back: true }],
    },
    {
      box: 's1_sugar_bowl',
      on: 's1_spice_bowl',
      step: 2,
      after: [],
      first: '先加糖',
      tip: '2-拖动糖碗到肉桂粉碗',
      result: [
        { sound: 'sugar_pour_effect', hide: 's1_sugar_bowl/yt', pour: { cj2_daotang: 's1_spice_bowl/sugar' }, back: true },
        { unlock: 's1_spice_bowl' },
      ],
    },
    {
      box: 's1_spice_bowl',
      on: 's1_pastry_sheet',
      step: 4,
      first: '先撒肉桂糖',
      tip: '3-拖动肉桂糖碗到酥皮\n4-把肉桂糖撒满酥皮',
      result: [
        { hide: ['s1_spice_bowl/spice', 's1_spice_bowl/sugar'] },
        {
          sound: 'pour_effect',
          play: 's1_sprinkle_anim',
          by: { s1_sprinkle_anim: { x: 300 } },
          fadeIn: 's1_sugared_sheet',
          for: 1,
          back: true,
        },
      ],
    },
    {
      box: 's1_roll_swipe',
      do: 'up',
      step: 5,
      first: '先把酥皮卷起来',
      times: 3,
      tip: '5-上滑三次，把酥皮卷起来',
      each: [
        {
          sound: 'roll_effect',
          show: 's1_pastry_roll',
          by: {
            s1_pastry_sheet: { height: -76 },
            s1_sugared_sheet: { height: -64 },
            s1_pastry_roll: { y: 60 },
            's1_pastry_roll/body': { height: 24 },
            's1_pastry_roll/end/spiral': { scale: 0.18 },
          },
        },
      ],
      result: [{ hide: ['s1_pastry_sheet', 's1_sugared_sheet'] }],
    },
    {
      box: 's1_pastry_roll',
      on: 'boardBox',
      first: '先把酥皮放上砧板',
      picture: 's1_rolled',
      appears: false,
      result: [{ sound: 'place_effect', hide: 'dao_stay', show: ['s1_cut_roll', 'knifeSk'] }],
    },
    {
      box: 'knifeBox',
      do: 'touch',
      step: 6,
      first: '先切成六块',
      times: 6,
      picture: 'knifeSk',
      tip: '6-拖动酥皮卷到砧板，连续点击切成六块',
      each: [
        { by: { knifeSk: { x: 96 } }, for: 0.08 },
        { sound: 'cut_effect', pose: 'knifeSk' },
        { show: ['s1_slices_swipe', 's1_slices_swipe/sp/@'], by: { 's1_cut_roll/sp1': { fill: 1 / 6 } }, for: 0 },
      ],
      result: [{ hide: ['s1_cut_roll', 'knifeSk'], show: 'dao_stay' }],
    },
    {
      box: 's1_slices_swipe',
      do: 'left',
      keep: true,
      step: 7,
      first: '先放倒酥皮',
      tip: '7-从最左边的酥皮左滑酥皮',
      result: [...SLICES.map(tipOver), { hide: 's1_slices_swipe', fadeIn: ['supi_fanzhuan_box', 'ganmianzhang'] }],
    },
    ...SIX.flatMap(lineMould),
    {
      box: 'bingxiangBox_open',
      do: 'right',
      step: 20,
      first: '先打开冰箱',
      tip: '20-右滑打开冰箱',
      result: [{ sound: 'kaibingxiang_effect', hide: 'bingxiang/closed', show: 'bingxiang/open', unlock: 's1_mould_tray' }],
    },
    {
      box: 's1_mould_tray',
      on: 'bingxiangBox_open',
      picture: ['s1_mould_tray', 'bingxiang'],
      step: 21,
      tip: '21-拖动蛋挞模具到冰箱',
      result: [{ sound: 'place_effect', show: 's1_tray_in_fridge' }],
    },
    {
      box: 'bingxiangBox_close',
      do: 'left',
      step: 22,
      tip: '22-左滑关上冰箱',
      result: [
        { sound: 'fridge_close_effect', hide: ['s1_tray_in_fridge', 'bingxiang/open'], show: 'bingxiang/closed', wait: 0.2 },
        { hum: 'shizhong_effect', loop: 's1_shizhong', for: 1.6 },
      ],
    },
  ],
};

function butter(mould: number): Beat[] {
  const slot = `s1_mould_slots/${mould}`;
  return [
    { to: { s1_brush_anim: slot }, for: 0.06 },
    { sound: 'brush_effect', pose: 's1_brush_anim', fadeIn: slot },
  ];
}

/** A standing slice falls on its back. */
function tipOver(slice: Name, i: number): Beat {
  return { sound: 'slice_fall_effect', hide: `s1_slices_swipe/sp/${i + 1}`, from: { [slice]: { x: 25, scale: -0.5 } }, for: 0.2 };
}

/** Any slice is rolled out and flies into the next mould. */
function lineMould(mould: number): PlanMove[] {
  const step = 6 + 2 * mould;
  const sheet = `s1_mould_sheets/${mould}`;
  return [
    {
      box: SLICES,
      on: 'supi_fanzhuan_box',
      picture: ['s1_slice_a', 'mat'],
      step,
      first: '先把酥皮放到面粉上',
      ...(mould === 1 ? { after: [1, 7] } : {}),
      tip: `${step}-拖动一片酥皮到面粉上`,
      result: [{ sound: 'slice_fall_effect', show: 'supi_fanzhuan_pos' }],
    },
    {
      box: 'ganmianzhang',
      on: 'supi_fanzhuan_box',
      picture: ['ganmianzhang', 'mat'],
      step: step + 1,
      first: '先擀圆酥皮',
      tip: `${step + 1}-用擀面杖将酥皮擀成圆`,
      result: [
        { sound: 'rolling_pin_effect', loop: 's1_rolling_anim', fadeOut: 'supi_fanzhuan_pos', fadeIn: 'supi_gan', for: 0.8 },
        { home: 'ganmianzhang', to: { supi_gan: sheet, 'supi_gan/sp': { scale: 0.4 }, cj2_xx: sheet }, for: 0.25 },
        { sound: 'sheet_placed_effect', show: sheet, reset: 'supi_gan', meanwhile: [{ play: 'cj2_xx' }] },
      ],
    },
  ];
}

const cookCustard: PlanScene = {
  next: 'next2',
  enter: [{ lock: ['guo', 's2_wan'] }],
  moves: [
    {
      box: 's2_milk',
      on: 'guo',
      step: 23,
      after: [],
      first: '先倒牛奶',
      tip: '1-拖动牛奶到锅',
      result: [{ sound: 'milk_pour_effect', pour: { s2_milk_pour_anim: 's2_milk_layer' } }],
    },
    {
      box: 's2_vanilla',
      on: 'guo',
      step: 24,
      after: [],
      first: '先加香草',
      tip: '2-拖动香草到锅',
      result: [{ sound: 'vanilla_pour_effect', pour: { cj2_xiangjing: 's2_vanilla_layer' } }],
    },
    stove({
      n: 2,
      on: 's2_diancilu_btn',
      sound: 'kaiji_effect',
      step: 25,
      after: [23, 24],
      keep: true,
      tip: '3-点击打开电磁炉',
      result: [
        { fadeIn: 's2_cj2_paopao', wait: 0.5 },
        { fadeOut: 's2_vanilla_layer', fadeIn: 's2_pot_heat', for: 0.8 },
      ],
    }),
    intoBowl('s2_yolk', 26, '蛋黄', 'cj2_daohuang', 'yt_yolk'),
    intoBowl('s2_sugar', 27, '白糖', 's2_sugar_pour_anim', 'yt_sugar'),
    intoBowl('s2_dianfen', 28, '淀粉', 'cj2_daomianfen', 'yt_df'),
    {
      box: 's2_spoon',
      on: 's2_wan',
      step: 29,
      after: [26, 27, 28],
      first: '先搅匀',
      tip: '7-拖动勺子到碗',
      result: [stir('yt_mix'), { hide: ['s2_wan/yt_yolk', 's2_wan/yt_sugar', 's2_wan/yt_df'], home: 's2_spoon' }],
    },
    // the pot stays there until it is hot and the bowl is ready for it; `result` would unlock it too late for a drop that waits
    { after: [25, 29], each: [{ unlock: 'guo' }] },
    {
      box: 'guo',
      on: 's2_wan',
      step: 30,
      after: [25, 29],
      first: '先倒热牛奶',
      tip: '8-拖动锅到碗',
      result: [
        { sound: 'jiaoban_effect', pour: { cj2_dao2: 's2_wan/yt_milk' } },
        { back: true, hide: ['s2_milk_layer', 's2_cj2_paopao', 's2_pot_heat'] },
      ],
    },
    {
      box: 's2_spoon',
      on: 's2_wan',
      step: 31,
      first: '先搅匀',
      tip: '9-拖动勺子到碗',
      result: [stir('yt_milk_mix'), { hide: ['s2_wan/yt_mix', 's2_wan/yt_milk'], back: true, unlock: 's2_wan' }],
    },
    {
      box: 's2_wan',
      on: 'guo',
      step: 32,
      first: '先倒回锅里',
      tip: '10-拖动碗到锅',
      result: [
        { sound: 'daojidan_effect', pour: { s2_bowl_pour_anim: 's2_pot_egg_layer' } },
        { back: true, hide: 's2_wan/yt_milk_mix', show: ['s2_cj2_paopao', 's2_pot_heat'] },
      ],
    },
    stove({
      n: 2,
      off: 's2_diancilu_btn',
      boils: 's2_cj2_paopao',
      sound: 'switch_off_effect',
      step: 33,
      tip: '11-点击关闭电磁炉',
      result: [{ by: { s2_wan: { x: -750 } }, from: { s2_shuihu: { x: 750 } }, unlock: 'guo', for: 0.4 }],
    }),
    {
      box: 'guo',
      on: 's2_shuihu',
      tip: '12-拖动锅到水壶',
      result: [
        { sound: 'custard_pour_effect', pour: { s2_kettle_pour_anim: 's2_shuihu/yt' } },
        { back: true, hide: ['s2_pot_egg_layer', 's2_pot_heat'], show: 's2_shuihu/kettle_steam' },
      ],
    },
  ],
};

function intoBowl(box: Name, step: number, food: string, vessel: Name, contents: Name): PlanMove {
  return {
    box,
    on: 's2_wan',
    step,
    after: [],
    first: `先放${food}`,
    tip: `${step - 22}-拖动${food}到碗`,
    result: [{ sound: 'pour_effect', hide: `${box}/yt`, pour: { [vessel]: `s2_wan/${contents}` }, back: true }],
  };
}

function stir(mixture: Name): Beat {
  return { sound: 'stir_effect', loop: 'cj2_shaozi', fadeIn: `s2_wan/${mixture}`, for: 1 };
}

/** The custard may be poured whenever the player likes before the tray goes into the oven. */
const bake: PlanScene = {
  next: 'next3',
  enter: [{ lock: 's3_moju' }],
  moves: [
    {
      box: 'kaoxiang_btn',
      step: 34,
      keep: true,
      after: [],
      first: '先预热烤箱',
      tip: '1-点击烤箱按钮预热',
      result: [{ sound: 'oven_on_effect', show: 'kaoxiang_light', fadeIn: 'kaoxiang/state', for: 2 }],
    },
    {
      box: 's3_kettle',
      on: 's3_moju',
      step: 35,
      after: [],
      first: '先倒蛋奶液',
      tip: '2-拖动水壶到模具',
      result: [
        { hide: ['s3_kettle/yt', 's3_kettle/cj2_yan1'] },
        ...SIX.flatMap(fillTart),
        { hide: 'cj3_daodanye', back: true, unlock: 's3_moju' },
      ],
    },
    {
      box: 'kaoxiang_btn',
      step: 36,
      after: [34],
      first: '先关掉烤箱',
      keep: true,
      picture: 'kaoxiang_light',
      tip: '3-点击烤箱按钮关机',
      result: [{ sound: 'switch_off_effect', hide: 'kaoxiang_light', fadeOut: 'kaoxiang/state' }],
    },
    {
      box: 's3_door_down_swipe',
      do: 'down',
      step: 37,
      first: '先打开烤箱门',
      keep: true,
      tip: '4-下滑打开烤箱盖子',
      result: [{ sound: 'place_effect', show: 'kaoxiang/door_open' }],
    },
    {
      box: 's3_moju',
      on: 'kaoxiang',
      step: 38,
      after: [35, 37],
      first: '先放进烤箱',
      tip: '5-拖动模具到烤箱',
      result: [{ sound: 'place_effect', show: 's3_moju2' }],
    },
    {
      box: 'kaoxiang_door_open_btn',
      do: 'up',
      picture: 'kaoxiang',
      step: 39,
      first: '先关上门',
      tip: '6-上滑关上烤箱盖子',
      result: [{ sound: 'place_effect', hide: 'kaoxiang/door_open', show: 'kaoxiang_window' }],
    },
    {
      box: 'kaoxiang_btn',
      step: 40,
      first: '先烤蛋挞',
      keep: true,
      tip: '7-点击烤箱按钮烘烤',
      result: [
        { sound: 'oven_on_effect', show: 'kaoxiang_light', fadeIn: 'kaoxiang/state' },
        { hum: 'bake_effect', loop: 's3_bake_anim', fadeIn: 's3_moju2/baked', for: 2 },
        { hide: 'kaoxiang_light', fadeOut: 'kaoxiang/state' },
      ],
    },
    {
      box: 's3_door_down_swipe',
      do: 'down',
      step: 41,
      tip: '8-下滑打开烤箱盖子',
      result: [{ sound: 'place_effect', hide: ['kaoxiang_window', 's3_moju2'], show: ['kaoxiang/door_open', 's3_baked_tray'] }],
    },
    {
      box: 's3_baked_tray',
      on: ['s3_table', 's3_before_oven'],
      step: 42,
      appears: false,
      tip: '9-拖动烤好的蛋挞到桌上',
      result: [
        { from: { s3_moju3: { scale: -0.4 } }, for: 0.25 },
        { sound: 'switch_off_effect', hide: 'kaoxiang/door_open' },
      ],
    },
    ...SIX.map(brown),
  ],
};

function fillTart(tart: number): Beat[] {
  const fill = `s3_tart_fill/${tart}`;
  return [
    { to: { cj3_daodanye: fill }, for: 0 },
    { by: { cj3_daodanye: { y: 150 } }, for: 0 },
    { sound: 'custard_pour_effect', pose: 'cj3_daodanye', fadeIn: fill },
  ];
}

/** Held anywhere over the tray, the torch browns the nearest tart. */
function brown(nth: number): PlanMove {
  const tart = `s3_brown${nth}`;
  return {
    box: 's3_torch',
    on: 's3_danta_penqiang/*',
    within: 285,
    step: 42 + nth,
    tip: `${9 + nth}-拖动喷枪到蛋挞`,
    result: [
      { into: { [tart]: 's3_danta_penqiang/*' }, to: { cj3_penhuoqiang: tart, [tart]: { opacity: 0 } }, for: 0 },
      { sound: 'torch_effect', show: 'cj3_penhuoqiang', to: { [tart]: { opacity: 255 } }, for: 0.35 },
      { hide: 'cj3_penhuoqiang', home: 's3_torch' },
    ],
  };
}

const TARTS = ['s4_tart_1', 's4_tart_2', 'dt3', 's4_tart_4', 's4_tart_5', 's4_tart_6'];
const FRUITS = { caomei: '草莓', s4_fruit_b: '蓝莓', s4_fruit_c: '猕猴桃', s4_fruit_d: '青提', s4_fruit_e: '樱桃' };

/** All tarts but the one in the middle get cream, and one fruit each, where the player puts it. */
const decorate: PlanScene = {
  next: 'next4',
  moves: [
    ...TARTS.map(
      (_, i): PlanMove => ({
        box: TARTS,
        on: 's4_plate_slots/*',
        first: '先摆蛋挞',
        land: true,
        step: 49 + i,
        tip: `${1 + i}-拖动蛋挞到盘子`,
        // or it could be laid there again in place of another
        result: [{ sound: 'place_effect', run: (level, { box }) => level.play([{ lock: box }]) }],
      }),
    ),
    { after: [54], result: [{ fadeOut: 's4_tray' }] },
    ...[1, 2, 3, 4, 5].map(pipe),
    { after: [59], result: [{ fadeIn: 's4_fruit_shelf' }] },
    ...Object.entries(FRUITS).map(
      ([box, fruit], i): PlanMove => ({
        box,
        on: 's4_fruits/*',
        first: `先放${fruit}`,
        land: true,
        step: 61 + i,
        after: [59],
        tip: `${13 + i}-拖动${fruit}到蛋挞（除了中间）`,
        result: [{ sound: 'place_effect', to: { [box]: { x: 0, y: 45, scale: 0.65 } } }],
      }),
    ),
    {
      box: 's4_fruit_f',
      on: 's4_centre_top',
      first: '先放芒果',
      within: 330,
      land: true,
      step: 66,
      after: [59],
      tip: '18-拖动芒果到中间的蛋挞',
      result: [{ sound: 'place_effect', to: { s4_fruit_f: { x: 0, y: 0, scale: 0.75 } } }],
    },
    {
      box: 's4_final_item',
      on: 's4_last_place',
      picture: ['s4_final_item', 's4_centre_top'],
      within: 330,
      land: true,
      step: 67,
      after: [61, 62, 63, 64, 65, 66],
      tip: '19-拖动巧克力到中间的蛋挞',
      result: [{ sound: 'place_effect', fadeOut: 's4_fruit_shelf', to: { s4_final_item: { x: 0, y: 0, scale: 0.6 } }, wait: 0.3 }],
    },
  ],
  leave: [{ copy: { panzi: 'endNode' } }],
};

function pipe(nth: number): PlanMove {
  const cream = `s4_cream${nth}`;
  return {
    box: 's4_piping_bag',
    on: 's4_creams/*',
    first: '先挤奶油',
    within: 455,
    step: 54 + nth,
    after: [53 + nth],
    tip: `${6 + nth}-拖动裱花袋到蛋挞(外围）`,
    result: [
      { into: { [cream]: 's4_creams/*' }, show: 'cj4_jinaiyou', to: { cj4_jinaiyou: cream, [cream]: { scale: 0.2 } }, for: 0 },
      { sound: 'cream_effect', by: { cj4_jinaiyou: { x: 45, y: 85 } }, to: { [cream]: { scale: 1 } }, for: 0.1 },
      { play: 'cj4_jinaiyou' },
      nth < 5 ? { home: 's4_piping_bag' } : {},
    ],
  };
}

const present: PlanScene = {
  enter: [
    { sound: 'f31957/liangjingjing_effect', loop: 'shineSk', wait: 0.5 },
    { sound: 'f31956/kaixin_effect', pose: 's5_finale_anim,animation2' },
    { loop: 's5_finale_anim,loop_anim', wait: 1 },
  ],
};

/** Egg tarts: roll and cut puff pastry, cook a custard, bake and brown the tarts, decorate them. */
export class Level32006 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    endRest: 2,
    texts: true,
    tells: { lastScene: 'levelEndEvent' },
    touchSound: 'f31935/naqi_effect',
    scenes: [makePastry, cookCustard, bake, decorate, present],
  };
}
registerComponent('Level-32006', Level32006);
