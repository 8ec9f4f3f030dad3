import { clock, registerComponent } from '../../engine/index.ts';
import type { Beat, Plan, PlanScene, Values } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** Falls into its place. */
const above: Values = { y: 80, opacity: -255 };

/** The cook grumbles and pulls the blanket up again, though not all the way; without it he remembers the snails. */
const wakeCook: PlanScene = {
  moves: [
    {
      box: 's1_touch_swipe',
      do: 'down',
      keep: true,
      result: [
        { sound: 'bei_effect', by: { s1_bei: { y: -190 } }, for: 0.3 },
        { pose: 's1_role_a,animation2', fadeIn: 's1_grumble' },
        { sound: 'bei_effect', by: { s1_bei: { y: 90 } }, wait: 0.6, for: 0.3 },
        { loop: 's1_role_a' },
      ],
    },
    {
      box: 's1_touch_swipe',
      do: 'down',
      result: [
        { sound: 'bei_effect', by: { s1_bei: { y: -800 } }, hide: ['s1_role_a', 's1_grumble'], pose: 's1_xing,animation2', for: 0.4 },
        { sound: 'xitianluo_effect', hide: 's1_meng', show: 's1_wish', pose: 's1_xing,animation3' },
        { sound: 'shuitakaixin_effect', loop: 's1_xing,animation4', wait: 1 },
      ],
    },
  ],
};

const washSnails: PlanScene = {
  next: 's2_next',
  enter: [{ hide: 's2_coverBox', show: 's2_plugged' }],
  moves: [
    {
      box: 's2_touch_fsl_1..4',
      on: 's2_touch_bin_area',
      step: 21,
      after: [],
      times: 4,
      each: [{ sound: 'diu_effect', react: 's2_bin,animation2' }],
    },
    {
      box: 's2_touch_ls_1..5',
      on: 's2_platformNode',
      step: 22,
      after: [],
      times: 5,
      each: [{ sound: 'fang_effect', fadeIn: 's2_touch_xsc_ls_#', for: 0.2 }],
    },
    {
      after: [21, 22],
      result: [
        { by: { s2_sort_prop: { x: -800 }, s2_bin: { x: 300 } }, fadeIn: ['s2_touch_cb_area', 's2_touch_pz'], for: 0.4 },
        { sound: 'daoshui_effect', pour: { s2_pour_in_a: 's2_water' } },
        { fadeOut: 's2_mud1..5' },
      ],
    },
    {
      box: 's2_touch_xsc_ls_1..5',
      on: 's2_touch_cb_area',
      step: 23,
      times: 5,
      appears: false,
      each: [{ sound: 'fang_effect', fadeIn: 's2_cb_ls/#', for: 0.2 }],
    },
    { box: 's2_centerCoverBox', step: 24, result: [{ sound: 'liushui_effect', fadeOut: ['s2_water', 's2_plugged'], for: 0.6 }] },
    {
      box: ['s2_touch_cb_turn_5', 's2_touch_cb_turn_1', 's2_touch_cb_turn_3'],
      do: 'right',
      after: [23],
      times: 3,
      each: [{ sound: 'zhuan_effect', to: { 's2_cb_ls/#': { angle: 0 } }, for: 0.3 }],
    },
    { box: 's2_touch_jd', on: 's2_touch_cb_area', result: [4, 1, 3, 2, 5].flatMap(cutTip) },
    {
      box: 's2_touch_cb_ls_ja_1..5',
      on: 's2_touch_pz',
      step: 25,
      times: 5,
      appears: false,
      each: [{ sound: 'fang_effect', fadeIn: 's2_pz_inner/#', for: 0.2 }],
    },
    {
      box: 's2_touch_pz',
      on: 's2_platformNode',
      after: [24, 25],
      result: [
        { sound: 'fang_effect', show: 's2_xsc_pz', wait: 0.3 },
        { sound: 'liushui_effect', loop: 's2_waterSk', fadeOut: 's2_xsc_pz/muddy', fadeIn: 's2_xsc_pz/clean', for: 1.5 },
      ],
    },
    {
      box: 's2_touch_xsc_s',
      do: 'down',
      result: [
        { sound: 'daoshui_effect', hide: ['s2_xsc_pz', 's2_xsc_pz/clean'], play: 's2_pour_out_a' },
        { show: ['s2_xsc_pz', 's2_xsc_pz/dry'], play: 's2_clearSk' },
      ],
    },
  ],
};

function cutTip(n: number): Beat[] {
  const snail = `s2_cb_ls/${n}`;
  return [
    { to: { s2_jd_a: snail }, for: 0 },
    { sound: 'jiandao_effect', play: 's2_jd_a' },
    { hide: snail, show: `s2_touch_cb_ls_ja_${n}` },
  ];
}

const cookBase: PlanScene = {
  next: 's3_next',
  moves: [
    stove({ n: 3, on: 's3_touch_lu_o', sound: 'kaiji_effect', step: 31, after: [] }),
    {
      box: 's3_touch_wan_y',
      on: 's3_pot',
      step: 32,
      after: [],
      result: [{ sound: 'daoshui_effect', play: 's3_pot/pour_oil_a', fadeIn: 's3_pot/y' }],
    },
    { after: [31, 32], result: [{ sound: 'xiayouguo_effect', show: 's3_pot/oil_hot', play: 's3_pot/steam_a', wait: 0.8 }] },
    {
      box: ['jiang', 'xml', 'dl', 'ljg', 'ls', 'fz'].map(food => `s3_touch_die_${food}`),
      on: 's3_pot',
      step: 33,
      after: [31, 32],
      times: 6,
      each: [{ sound: 'xiayouguo_effect', meanwhile: [{ run: fry }, { from: { 's3_pot/food@': above }, for: 0.4 }] }],
    },
    {
      box: ['s3_touch_wan_mj', 's3_touch_wan_jy'],
      on: 's3_pot',
      step: 34,
      after: [31, 32],
      times: 2,
      each: [{ sound: 'daoshui_effect', play: 's3_pot/pour@', fadeIn: 's3_pot/liquid@' }],
    },
    { after: [33, 34], result: [{ from: { s3_c2: { x: 750 } }, for: 0.3 }] },
    {
      box: 's3_touch_wan_hy',
      on: 's3_pot',
      step: 35,
      after: [33, 34],
      result: [{ sound: 'daoshui_effect', play: 's3_pot/pour3', fadeIn: 's3_pot/liquid3' }],
    },
    {
      box: 's3_touch_wan_bt1..2',
      on: 's3_pot',
      step: 36,
      after: [33, 34],
      times: 2,
      each: [{ sound: 'fang_effect', meanwhile: [{ from: { 's3_pot/sugar#': above }, for: 0.4 }] }],
    },
    {
      after: [35, 36],
      result: [
        { wait: 1 },
        { fadeIn: 's3_touch_pot', by: { s3_tuopan: { x: -800 } }, for: 0.5 },
        { hide: ['s3_pot', 's3_c_a'], meanwhile: [{ play: 's3_steam_a' }] },
      ],
    },
    { box: 's3_touch_lid_area', do: 'up', result: [{ sound: 'gai_effect', by: { s3_gz: { y: 120, opacity: -255 } }, for: 0.4 }] },
    {
      box: 's3_touch_pot',
      on: 's3_gzt',
      appears: false,
      result: [{ sound: 'dao_effect', pour: { s3_dsg_a: 's3_touch_gzt' } }],
    },
    {
      box: 's3_touch_gzt',
      on: 's3_touch_lu_area',
      land: true,
      appears: false,
      result: [
        { sound: 'fang_effect', hide: 's3_gzt', wait: 0.3 },
        { loop: 's3_boil_a', show: 's3_clock', hum: 'f32865/shizhong_effect', by: { s3_clockHand: { angle: -720 } }, for: 2 },
        { hide: 's3_clock' },
      ],
    },
  ],
};

/** From the first food on the pot bobs, for as long as it is stirred. */
function fry(level: StepLevel): void {
  const [pot, spatula] = ['s3_pot', 's3_c_a'].map(name => level.nodeOf(name));
  if (spatula.active) return;
  void level.play([{ loop: 's3_c_a' }]);
  void level.eachFrame(() => {
    pot.nudgeY = spatula.active ? 5 - 5 * Math.cos(clock.now * 14) : 0;
    return !spatula.active;
  });
}

const fryEgg: PlanScene = {
  next: 's4_next',
  moves: [
    {
      box: 's4_touch_dan_1..2',
      on: 's4_touch_wan',
      after: [],
      times: 2,
      each: [
        { sound: 'jidan_effect', play: 's4_crack#_a' },
        { fadeIn: 's4_touch_wan/yolk#', for: 0.2 },
      ],
    },
    {
      box: 's4_touch_kz',
      on: 's4_touch_wan',
      step: 41,
      result: [
        {
          hum: 'jiaoban_effect',
          loop: 's4_touch_wan/dd_a',
          fadeOut: 's4_touch_wan/yolk1..2',
          fadeIn: 's4_touch_wan/beaten',
          for: 1.2,
        },
      ],
    },
    stove({ n: 4, on: 's4_touch_lu_o', sound: 'kaiji_effect', step: 42, after: [] }),
    {
      box: 's4_touch_y',
      on: 's4_pot',
      step: 43,
      after: [],
      result: [{ sound: 'daoshui_effect', play: 's4_pot/pour_oil_a', fadeIn: 's4_pot/y' }],
    },
    { after: [42, 43], result: [{ sound: 'xiayouguo_effect', show: 's4_pot/heat_a', play: 's4_pot/steam_a' }] },
    { box: 's4_touch_ls', on: 's4_pot', step: 44, after: [42, 43], result: [{ sound: 'fang_effect', show: 's4_pot/ls' }] },
    {
      box: 's4_touch_wan',
      on: 's4_pot',
      after: [41, 44],
      result: [
        { sound: ['daoshui_effect', 'xiayouguo_effect'], play: 's4_pot/pour_egg_a', fadeIn: 's4_pot/fry_a' },
        { hide: 's4_pot/ls', meanwhile: [{ play: 's4_pot/steam_a' }] },
      ],
    },
    { box: 's4_touch_ls2', on: 's4_pot', result: [{ sound: 'fang_effect', show: 's4_pot/ls2' }] },
    {
      box: 's4_touch_kz_b',
      on: 's4_pot',
      result: [
        { sound: 'xiayouguo_effect', loop: 's4_pot/kz', fadeOut: 's4_pot/fry_a', fadeIn: 's4_pot/jd', for: 1.2 },
        { hide: 's4_pot/ls2', play: 's4_pot/steam_a' },
      ],
    },
    stove({ n: 4, off: 's4_touch_lu_off', boils: 's4_pot/heat_a', sound: 'guan_effect', result: [{ wait: 0.5 }] }),
  ],
};

const addTopping: Beat = { sound: 'fang_effect', meanwhile: [{ from: { 's5_wan/xl#': above }, for: 0.4 }] };

/** The egg comes last, since it soaks up the soup. */
const fillBowl: PlanScene = {
  next: 's5_next',
  moves: [
    { box: 's5_touch_ls_1..2', on: 's5_pot', step: 51, times: 2, each: [{ sound: 'loushao_effect', fadeIn: 's5_c1/ls_#', for: 0.2 }] },
    {
      box: ['s5_touch_fs', 's5_touch_qc'],
      on: 's5_pot',
      step: 52,
      times: 2,
      each: [
        {
          sound: 'loushao_effect',
          hide: 's5_c1/ls_@',
          show: 's5_c1/raw@',
          meanwhile: [{ wait: 3 }, { hide: 's5_c1/raw@', show: 's5_touch_pot_ls_@' }],
        },
      ],
    },
    {
      box: 's5_touch_pot_ls_1..2',
      on: 's5_touch_wan',
      step: 53,
      after: [51],
      times: 2,
      appears: false,
      each: [{ sound: 'fang_effect', fadeIn: 's5_wan/food#' }],
    },
    {
      after: [52, 53],
      result: [{ by: { s5_c1: { x: -750 } }, from: { s5_c_right: { x: 750 }, s5_c_left: { x: -750 } }, for: 0.3 }],
    },
    { box: 's5_touch_ls_3', on: 's5_sha', after: [52, 53], result: [{ sound: 'loushao_effect' }] },
    {
      box: 's5_touch_pot_ls_3',
      on: 's5_touch_wan',
      step: 54,
      result: [{ sound: 'dao_effect', play: 's5_wan/lift_3', fadeIn: 's5_wan/t' }, { loop: 's5_wan/yan_a' }],
    },
    { box: ['s5_touch_xl_1', 's5_touch_xl_3..5'], on: 's5_touch_wan', step: 55, after: [52, 53], times: 4, each: [addTopping] },
    { box: 's5_touch_xl_2', on: 's5_touch_wan', after: [54, 55], result: [addTopping, { wait: 0.4 }] },
    { box: 's5_touch_kz', on: 's5_touch_wan', result: [{ sound: 'fang_effect', show: 's5_wan/kz', play: 's5_xing' }] },
  ],
};

const eat: PlanScene = {
  enter: [
    { into: { s5_wan: 's6_wan' }, hide: 's5_wan/kz', sound: 'meiwei_effect', pose: 's6_a,animation2' },
    { sound: 'f32121/shuitakaixin_effect', loop: 's6_a,animation3', play: 's6_open_a', wait: 1 },
  ],
  tick: false,
};

/** River-snail noodles: wake the cook, sort and wash the snails, cook the soup, fry an egg, fill the bowl. */
export class Level32881 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'game_success1' },
    pick: 'naqi_effect',
    swipe: 60,
    scenes: [wakeCook, washSnails, cookBase, fryEgg, fillBowl, eat],
  };
}
registerComponent('Level-32881', Level32881);
