import { registerComponent, tween } from '../../engine/index.ts';
import { atLeast } from '../common/kit/gestures.ts';
import type { Beat, Plan, PlanLevel, PlanScene, Sound, Values } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** Comes down into its place, or goes up out of it. */
const fromAbove: Values = { y: 50, opacity: -255 };

/** Three strokes of the axe fell the plant, three more cut off its roots. */
const harvest: PlanScene = {
  moves: [
    {
      box: 's1_touch_t1',
      guide: true,
      result: [
        { sound: 'kanshu_effect', pose: 's1_kc,kan' },
        { sound: 'kan_effect', pose: 's1_kc,kan' },
        { sound: 'kan_effect', pose: 's1_kc,kan' },
        { loop: 's1_kc,kanwan', fadeOut: 's1_s1', fadeIn: ['s1_s2', 's1_s4'] },
        { to: { s1_s4: { angle: -10 } }, for: 0.5 },
        { meanwhile: [{ fadeOut: 's1_s3', fadeIn: ['s1_pit', 's1_s6'] }] },
      ],
    },
    {
      box: 's1_touch_t2',
      guide: true,
      result: [
        {
          sound: 'qiegen_effect',
          pose: 's1_kc,qie',
          to: { s1_kc: { y: -360 } },
          fadeOut: ['s1_s4', 's1_s2'],
          fadeIn: 's1_s5',
        },
        { sound: 'qiegen_effect', pose: 's1_kc,qie' },
        { sound: 'qiegen_effect', pose: 's1_kc,qie' },
        { fadeOut: 's1_s6', fadeIn: 's1_full' },
        { loop: 's1_kc,qiewan', to: { s1_kc: { x: -10, y: -590, angle: 50 } }, sound: 'f31956/wancheng_effect', wait: 0.5 },
      ],
    },
  ],
};

/** The root is peeled and grated, the pulp washed through a sieve, and what settles is dried. */
const makeStarch: PlanScene = {
  next: 's2_next',
  moves: [
    { box: 's2_touch_d', carry: 's2_d', on: 's2_ms', guide: true, result: [...[0, 1, 2, 3, 4].map(peel), { hide: 's2_k_a' }] },
    {
      box: 's2_touch_ms',
      carry: 's2_ms',
      on: 's2_touch_pz1',
      picture: ['s2_touch_ms', 's2_pz1'],
      result: [{ sound: 'fang_effect', meanwhile: [{ fadeIn: 's2_pz1/ms' }] }],
    },
    {
      box: 's2_touch_pzms',
      do: 'down',
      times: 5,
      each: [
        { hide: 's2_pz1/ms', sound: 'cj2_mo', pose: 's2_pz1/mo_s', by: { 's2_pz1/mo_s': { scale: -0.12 } } },
        { nth: 5, hide: 's2_pz1/mo_s' },
        { by: { 's2_pz1/msy': { opacity: 51 } }, for: 0.5 },
      ],
      result: [
        {
          fadeOut: ['s2_pz1/p1', 's2_pz1/msy'],
          fadeIn: ['s2_pz1/p2', 's2_pz1/msyf'],
          by: { s2_c1: { x: -750 } },
          from: { s2_c2: { x: 750 } },
          for: 0.5,
        },
      ],
    },
    {
      box: 's2_touch_pz1',
      carry: 's2_pz1',
      on: 's2_touch_pz2',
      result: [
        { sound: 'daofen_effect', pour: { 's2_pz2/dmsf_a': 's2_pz2/mz' } },
        { fadeIn: 's2_pz2/msyt' },
        { meanwhile: [{ wait: 0.5 }, { fadeOut: 's2_pz2/msyt', fadeIn: 's2_pz2/msyf', for: 1 }] },
      ],
    },
    {
      box: 's2_touch_pz2_s',
      do: 'up',
      result: [
        { sound: 'xiankai_effect', by: { 's2_pz2/mz': fromAbove, 's2_pz2/z': fromAbove }, for: 0.5, wait: 0.2 },
        { from: { 's2_pz2/gz': fromAbove }, for: 0.5 },
        {
          sound: 'f32865/shizhong_effect',
          meanwhile: [{ wait: 1 }, { sound: 'f32865/shizhong_effect' }],
          show: 's2_clock',
          by: { s2_clockHand: { angle: -720 } },
          for: 2,
        },
        { hide: 's2_clock', by: { 's2_pz2/gz': fromAbove }, for: 0.5 },
        { show: 's2_pz2/zf_a', fadeOut: 's2_pz2/msyf', fadeIn: 's2_pz2/f', for: 1.5 },
        { hide: 's2_pz2/s', wait: 1.5 },
      ],
    },
  ],
};

/** One stroke of the peeler. */
function peel(i: number): Beat {
  return {
    sound: 'xuepi_effect',
    pose: 's2_k_a,xue',
    meanwhile: [{ wait: 0.3 }, { show: `s2_ms/${i + 1}`, run: throwPeel }],
    wait: 0.1,
  };
}

async function throwPeel(level: PlanLevel): Promise<void> {
  const pattern = level.nodeOf('s2_msp');
  const strip = pattern.clone();
  level.nodeOf('s2_fly').addChild(strip);
  strip.worldPosition = level.nodeOf('s2_ms/0').worldPosition;
  strip.active = true;
  await tween(strip).to(0.5, pattern.position).to(0.2, { opacity: 0 }).start();
  strip.destroy();
}

/** Sugar is boiled in water, a little of it goes into a bowl, and starch is stirred into the rest. */
const makeDough: PlanScene = {
  next: 's3_next',
  moves: [
    {
      box: 's3_touch_sh',
      carry: 's3_s',
      on: 's3_touch_pot',
      first: '先倒水',
      result: [{ sound: 'daoshui_effect', pour: { 's3_pot/ds_a': 's3_pot/s' } }],
    },
    stove({ n: 3, on: 's3_touch_lu_o', boils: ['s3_pot/ft_a', 's3_pot/y_a'], sound: 'kai_effect' }),
    {
      box: 's3_touch_kf',
      carry: 's3_kf',
      on: 's3_touch_pot',
      first: '先倒红糖',
      result: [
        { meanwhile: [{ sound: 'dao_effect', pour: { 's3_pot/dht_a': 's3_pot/kf' } }], wait: 3 },
        { meanwhile: [{ fadeOut: ['s3_pot/kf', 's3_pot/s'], fadeIn: 's3_pot/ks' }] },
      ],
    },
    {
      box: 's3_touch_sz',
      carry: 's3_sz',
      on: 's3_touch_pot',
      first: '先舀一勺红糖水',
      result: [{ sound: 'cj3_yaohongtang', show: 's3_pot/yht_a', pose: 's3_pot/sz_a,yao' }, { loop: 's3_pot/sz_a,deng' }],
    },
    {
      box: 's3_touch_sz_kf',
      carry: 's3_pot/sz_a',
      on: 's3_touch_wan',
      first: '先把糖水舀进空碗',
      result: [{ sound: 'dao_effect', pour: { 's3_wan/yht_a': 's3_wan/kf' } }, { show: ['s3_sz', 's3_touch_sz'] }],
    },
    {
      box: 's3_touch_bf',
      carry: 's3_bf',
      on: 's3_touch_pot',
      first: '先倒木薯粉',
      result: [
        { meanwhile: [{ sound: 'dao_effect', pour: { 's3_pot/dbf_a': 's3_pot/bf' } }], wait: 2 },
        { meanwhile: [{ fadeOut: ['s3_pot/bf', 's3_pot/ks'], fadeIn: 's3_pot/ks_r' }] },
      ],
    },
    {
      box: 's3_touch_sz',
      carry: 's3_sz',
      on: 's3_touch_pot',
      result: [
        { sound: 'fang_effect', hum: 'cj3_jiaoban', loop: 's3_pot/jb_a', fadeOut: 's3_pot/ks_r', fadeIn: 's3_pot/r', for: 1.8 },
        { hide: ['s3_pot/y_a', 's3_pot/ft_a'] },
      ],
    },
    stove({ n: 3, off: 's3_touch_lu_c', boils: ['s3_pot/ft_a', 's3_pot/y_a'], sound: 'guan_effect', result: [{ wait: 1 }] }),
  ],
};

/** The dough is rolled out, cut into strips and rolled into pearls, which are boiled and scooped into a bowl. */
const makePearls: PlanScene = {
  next: 's4_next',
  moves: [
    {
      box: 's4_touch_mt',
      carry: 's4_mt',
      on: 's4_touch_cb',
      first: '先把面团放上砧板',
      result: [{ sound: 'fang_effect', pour: { 's4_cb/dmt_a': 's4_cb/mt' } }],
    },
    {
      box: 's4_touch_bf',
      carry: 's4_bf',
      on: 's4_touch_cb',
      first: '先撒面粉',
      result: [{ sound: 'sa_effect', pour: { 's4_cb/sf_a': 's4_cb/mf' } }],
    },
    {
      box: 's4_touch_gmz',
      carry: 's4_gmz',
      on: 's4_touch_cb',
      first: '先擀平面团',
      result: [
        { sound: 'ganmian_effect', meanwhile: [{ fadeOut: 's4_cb/mf', for: 1.5 }], pose: 's4_cb/gmz_a,gan' },
        { play: 's4_cb/gmz_a,gan', fadeOut: 's4_cb/mt', fadeIn: 's4_cb/mp', for: 0.8 },
      ],
    },
    {
      box: 's4_touch_d',
      carry: 's4_d',
      on: 's4_touch_cb',
      first: '先切成条',
      result: [{ sound: 'nadao_effect' }, ...[0, 1, 2, 3].map(cut), { hide: 's4_k_a' }],
    },
    {
      box: 's4_touch_cb_c',
      first: '先搓珍珠',
      guide: true,
      result: [{ show: 's4_cb/ss' }, ...[0, 1, 2, 3, 4].map(roll), { hide: 's4_cb/ss', show: 's4_touch_cb_mt' }],
    },
    {
      box: 's4_touch_sh',
      carry: 's4_s',
      on: 's4_touch_pot',
      first: '先倒水',
      result: [{ sound: 'dao_effect', pour: { 's4_pot/ds_a': 's4_pot/s' } }],
    },
    stove({ n: 4, on: 's4_touch_lu_o', boils: ['s4_pot/ft_a', 's4_pot/y_a'], sound: 'kai_effect' }),
    {
      box: 's4_touch_cb_mt',
      carry: 's4_cb/mta',
      away: 's4_cb/mtq',
      on: 's4_touch_pot',
      first: '先煮珍珠',
      result: [
        { sound: 'naqi_effect', hide: 's4_cb/mtq', fadeIn: 's4_pot/zz_a', wait: 2.5 },
        { meanwhile: [{ pose: 's4_pot/zz_a,animation2' }] },
      ],
    },
    {
      box: 's4_touch_kf',
      carry: 's4_kf',
      on: 's4_touch_pot',
      first: '先加红糖',
      result: [
        { sound: 'dao_effect', pour: { 's4_pot/dkf_a': 's4_pot/ks' } },
        { hide: 's4_pot/s', wait: 0.2 },
        { meanwhile: [{ pose: 's4_pot/zz_a,animation3' }] },
      ],
    },
    stove({ n: 4, off: 's4_touch_lu_c', boils: ['s4_pot/ft_a', 's4_pot/y_a'], sound: 'guan_effect' }),
    {
      box: 's4_touch_ls',
      carry: 'ls',
      on: 's4_touch_pot',
      result: [{ sound: 'lao_effect', show: 's4_pot/sz_a', hide: 's4_pot/zz_a', pose: 's4_pot/lzz_a' }, { loop: 's4_pot/sz_a,deng' }],
    },
    {
      box: 's4_touch_pot_zz',
      carry: 's4_pot/sz_a',
      on: 's4_touch_wan',
      result: [{ sound: 'naqi_effect', pour: { 's4_wan/dzz_a': 's4_wan/zz' }, wait: 1 }],
    },
  ],
};

/** The knife cuts a strip off the sheet; what is left after the last cut is a strip too. */
function cut(i: number): Beat {
  const strip = 's4_cb/mtt/';
  const sheet = 's4_cb/mp';
  const isLast = i === 3;
  return {
    sound: 'qie_effect',
    loop: 's4_k_a,animation7',
    to: { s4_k_a: { x: 100 * i - 150 }, ...(!isLast && { [sheet]: { width: 400 - 100 * i } }) },
    hide: isLast ? sheet : [],
    fadeIn: isLast ? [strip + i, strip + (i + 1)] : strip + i,
  };
}

/** A hand rolls a strip into pearls. */
function roll(i: number): Beat {
  return {
    run: level => void level.playLevelSound('xiu_effect', false, 0.7),
    to: { 's4_cb/ss': `s4_cb/mtq/${i}` },
    pose: 's4_cb/ss/0',
    fadeOut: `s4_cb/mtt/${i}`,
    fadeIn: `s4_cb/mtq/${i}`,
  };
}

/** Tea is brewed in hot milk and poured into a jug. */
const makeTea: PlanScene = {
  next: 's5_next',
  moves: [
    stove({ n: 5, on: 's5_touch_lu_o', sound: 'kai_effect' }),
    {
      box: 's5_touch_nn',
      carry: 's5_nn',
      on: 's5_touch_pot',
      first: '先倒牛奶',
      result: [
        { meanwhile: [{ sound: 'dao_effect', pour: { 's5_pot/dnn_a': 's5_pot/n' } }], wait: 2 },
        { show: ['s5_pot/ft_a', 's5_pot/y_a'] },
      ],
    },
    { box: 's5_touch_ls', carry: 's5_ls', on: 's5_touch_pot', first: '先放漏盆', result: [{ sound: 'fang_effect', fadeIn: 's5_pot/ls' }] },
    { box: 's5_touch_cyg', do: 'up', result: [{ sound: 'gai_effect', by: { 's5_cy/0': fromAbove }, for: 0.5 }] },
    {
      box: 's5_touch_cy',
      carry: 's5_cy',
      on: 's5_touch_pot',
      result: [
        { meanwhile: [{ sound: 'sa_effect', pour: { 's5_pot/dcy_a': 's5_pot/ls/0' } }], wait: 2 },
        { fadeOut: 's5_pot/n', fadeIn: 's5_pot/c' },
        { by: { 's5_pot/ls': { x: 700 } }, for: 0.5 },
        { hide: 's5_pot/ls' },
      ],
    },
    stove({ n: 5, off: 's5_touch_lu_c', boils: ['s5_pot/ft_a', 's5_pot/y_a'], sound: 'guan_effect' }),
    {
      box: 's5_touch_pot',
      carry: 's5_pot',
      on: 's5_touch_sh',
      result: [
        { sound: 'naqi_effect', pour: { 's5_sh/dnc_a': 's5_sh/f' } },
        { fadeOut: 's5_sh/z', hide: 's5_pot/c', home: 's5_pot', wait: 1 },
      ],
    },
  ],
};

/** Everything goes into the cup. */
const fillCup: PlanScene = {
  next: 's6_next',
  moves: [
    {
      box: 's6_touch_bz',
      carry: 's6_bz',
      on: 's6_touch_dbz',
      first: '先放杯子',
      picture: ['s6_touch_bz', 's6_mat'],
      result: [{ sound: 'naqi_effect', meanwhile: [{ from: { s6_dbz: fromAbove }, for: 0.5 }] }],
    },
    {
      box: 's6_touch_zz',
      carry: 's6_zz',
      on: 's6_touch_dbz',
      first: '先倒珍珠',
      picture: ['s6_touch_zz', 's6_bz'],
      result: tip('dzz_a', 'zz', 'naqi_effect'),
    },
    { box: 's6_touch_gd', carry: 's6_lgd', on: 's6_touch_dbz', first: '先加果冻', result: tip('dgd_a', 'lgd', 'fang_effect') },
    { box: 's6_touch_z', carry: 's6_z', on: 's6_touch_dbz', first: '先加芋圆', result: tip('dwz_a', 'z', 'naqi_effect') },
    { box: 's6_touch_mg', carry: 's6_mg', on: 's6_touch_dbz', first: '先加芒果', result: tip('dmg_a', 'mg', 'fang_effect') },
    { box: 's6_touch_b', carry: 's6_b', on: 's6_touch_dbz', first: '先加冰块', result: tip('db_a', 'b', 'bing_effect') },
    {
      box: 's6_touch_nc',
      carry: 's6_c',
      on: 's6_touch_dbz',
      first: '先倒奶茶',
      result: [{ sound: 'daoshui_effect', pour: { 's6_dbz/dnc_a': 's6_dbz/0/nc' } }],
    },
    {
      box: 's6_touch_ny',
      carry: 's6_ny',
      on: 's6_touch_dbz',
      first: '先挤奶油',
      result: [{ sound: 'fang_effect', meanwhile: [{ from: { 's6_dbz/0/ny': { y: 10, opacity: -255 } }, for: 0.2 }] }],
    },
    {
      box: 's6_touch_xg',
      carry: 's6_xg',
      on: 's6_touch_dbz',
      result: [
        { sound: 'fang_effect', from: { 's6_dbz/0/xg': fromAbove }, for: 0.5 },
        { sound: 'f31956/wancheng_effect', show: 's6_shine', wait: 1 },
      ],
    },
  ],
};

/** A bowl is tipped over the cup, and what was in it settles there. */
function tip(bowl: string, layer: string, sound: Sound): Beat[] {
  return [{ sound, play: `s6_dbz/${bowl}` }, { meanwhile: [{ from: { [`s6_dbz/0/${layer}`]: fromAbove }, for: 0.5 }] }];
}

/** The otter drinks for as long as the level is there. */
async function drink(level: PlanLevel): Promise<void> {
  while (level.isValid) {
    void level.playLevelSound('end_effect');
    await level.play([{ pose: 's7_js,he' }]);
  }
}

/** Pearl milk tea, from the cassava plant to the straw. */
export class Level32891 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'levelEndEvent' },
    fade: 0.5,
    swipe: atLeast(60),
    scenes: [
      harvest,
      makeStarch,
      makeDough,
      makePearls,
      makeTea,
      fillCup,
      { enter: [{ pose: 's7_js,he' }, { meanwhile: [{ run: drink }] }] },
    ],
  };
}
registerComponent('Level-32891', Level32891);
