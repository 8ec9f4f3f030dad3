import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Names, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';
import { turnMill } from '../common/kit/turnMill.ts';

const harvest: PlanScene = {
  next: 's1_next',
  moves: [
    {
      box: 's1_yun',
      do: 'right',
      step: 1,
      first: '先浇水',
      keep: true,
      result: [
        { meanwhile: [{ by: { s1_yun: { x: 640 } }, for: 0.6 }], fadeOut: 's1_lvmiao', fadeIn: 's1_zhi1..3', for: 2 },
        { pose: ['s1_zhi1,animation2', 's1_zhi2,animation2', 's1_zhi3,animation2'] },
      ],
    },
    {
      box: 's1_lianjia',
      on: 's1_doumiao',
      step: 2,
      result: [
        {
          loop: 's1_daoSk',
          by: { s1_daoSk: { x: 460 } },
          for: 0.7,
          pose: 's1_zhi1..3',
          meanwhile: [{ wait: 0.2 }, { sound: 'liandao_effect', wait: 0.2 }, { sound: 'liandao_effect' }],
        },
        { hide: 's1_zhi1..3', show: ['s1_cha1..3', 's1_dou1..3'] },
      ],
    },
    { box: 's1_dou1..3', on: 's1_bojiBox', step: 3, times: 3, appears: false, each: [{ show: 's1_dou#f' }] },
  ],
};

const press: PlanScene = {
  next: 's2_next',
  moves: [
    { box: 's2_dou', on: 's2_moBox', step: 6, first: '先倒豆子', result: [{ show: 's2_shidou' }] },
    {
      box: 's2_moBashou',
      picture: 's2_shimo',
      do: 'down',
      step: 7,
      result: [
        { hide: 's2_shimo', show: 's2_liu', meanwhile: [{ fadeOut: 's2_shidou', fadeIn: 's2_tongnai', for: 1.5 }] },
        ...turnMill('s2_turn'),
        { show: 's2_shimo', hide: 's2_liu' },
        { by: { s2_mo: { x: -800 } }, from: { s2_doufuView: { x: 800 } }, for: 0.6 },
      ],
    },
    { box: 's2_douzhi', on: 's2_kuang', step: 8, first: '先倒豆浆', result: [{ pour: { s2_douzhi2: 's2_doujiang' } }] },
    { box: 's2_baibu', do: 'up', step: 9, first: '先把布包起来', result: [{ show: 's2_baibu2' }] },
    { box: 's2_muban', on: 's2_kuang', step: 10, first: '先压上木板', result: [{ show: 's2_muban2' }] },
    {
      box: 's2_shitou',
      on: 's2_kuang',
      step: 11,
      first: '先压上石头',
      result: [
        { show: 's2_shitou2', wait: 1 },
        { fadeIn: 's2_water', for: 0.5 },
      ],
    },
    {
      box: 's2_muban3',
      picture: 's2_shitou2',
      do: 'up',
      step: 12,
      result: [{ hide: 's2_baibu2', show: 's2_doufu2', to: { s2_muban2: 's2_muban6', s2_shitou2: 's2_shitou6' }, for: 0.3, wait: 0.9 }],
    },
  ],
};

const boil: PlanScene = {
  next: 's3_next',
  moves: [
    {
      box: 's3_daozi',
      on: 's3_doufu2',
      step: 13,
      first: '先切豆腐',
      result: [
        ...[1, 2, 3, 4, 5, 6].map((n): Beat => ({ play: `s3_qie${n}`, sound: 'huakai_effect' })),
        { hide: 's3_doufu2', show: 's3_doufu' },
      ],
    },
    { box: 's3_water', on: 's3_guoBox', step: 14, after: [], first: '先倒水', result: [{ pour: { s3_water2: 's3_water3' } }] },
    {
      box: 's3_yan',
      on: 's3_guoBox',
      step: 15,
      after: [14],
      first: '先撒盐',
      alongside: true,
      result: [{ pour: { s3_yan2: 's3_yan3' } }, dissolve('s3_yan3', 1.5)],
    },
    {
      box: 's3_jiangyou',
      on: 's3_guoBox',
      step: 16,
      after: [14],
      optional: true,
      alongside: true,
      result: [{ pour: { s3_jiangyou2: 's3_jiangyou3' } }],
    },
    stove({ n: '3_zao', on: 's3_button', step: 17, after: [13, 14, 15], result: [{ wait: 1 }, { show: ['s3_feiteng', 's3_qi'] }] }),
    { box: 's3_doufu', on: 's3_guoBox', step: 18, first: '先放豆腐', appears: false, result: [{ show: 's3_doufu3', wait: 1 }] },
    {
      box: 's3_loushao',
      on: 's3_guoBox',
      step: 19,
      first: '先捞起豆腐',
      result: [
        // the water isn't needed any more
        { hide: ['s3_doufu3', 's3_jiangyou'], play: 's3_laodoufu2', done: [16] },
        { show: 's3_laodoufu3' },
      ],
    },
    {
      box: 's3_laodoufu3',
      on: 's3_panbox',
      step: 20,
      first: '先装盘',
      appears: false,
      result: [{ play: 's3_laodoufu4' }, { show: 's3_doufu5' }],
    },
    stove({ n: '3_zao', off: 's3_off', step: 21, result: [{ fadeOut: ['s3_feiteng', 's3_qi'], for: 1 }, { wait: 0.5 }] }),
  ],
};

/** Where the lid of the blender lies. */
const LID_ON = { x: -150, y: 357 };
const LID_ASIDE = { x: 205, y: -80 };
const mince: PlanScene = {
  next: 's4_next',
  moves: [
    ...cuttingBoard(
      { on: 'cj3_boradNode', knife: 'cj3_knifeSk,animation3', tool: 'cj3_knifeBox1', press: 'cj3_knifeBox2' },
      { box: 'foodBox21', step: 22, lies: 's4_kuairou', touches: 3, sound: 'cut2_effect', flies: 's4_rou' },
    ),
    {
      step: 24,
      after: [22],
      result: [{ by: { s4_qie: { x: -750 }, cj3_knifeSk: { x: -750 } }, from: { s4_jiqi: { x: 750 } }, for: 0.5 }],
    },
    { box: 's4_pobi', picture: 's4_gai', do: 'up', step: 25, first: '先打开盖子', result: [{ to: { s4_gai: LID_ASIDE }, for: 0.3 }] },
    {
      box: 's4_rou',
      on: 's4_pobiBox',
      step: 26,
      appears: false,
      result: [
        { show: 's4_pobirou', to: { s4_gai: LID_ON }, for: 0.3 },
        { hide: 's4_pobirou', loop: 's4_jiaorou', hum: 'posuiji_effect', for: 2 },
        { hide: 's4_pobi5', show: 's4_pobi3', to: { s4_gai: LID_ASIDE }, for: 0.3 },
      ],
    },
    {
      box: 's4_pobi3',
      on: 's4_panBox',
      step: 27,
      appears: false,
      result: [{ pour: { s4_daorou: 's4_rou2' } }, { show: 's4_pobi5', wait: 0.7 }],
    },
  ],
};

const fry: PlanScene = {
  next: 's5_next',
  moves: [
    stove({ n: '5_zao', on: 's5_button', step: 28, result: [{ wait: 1 }] }),
    add('oil', { step: 29, first: '先倒油' }, { wait: 1 }, { show: ['s5_pao', 's5_qi'] }),
    add('rou', { step: 30, first: '先放肉末' }),
    { ...stir(1, ['s5_oil3', 's5_rou3'], 's5_chaorou', ['s5_roushu', 's5_chan2']), step: 31 },
    add('cong', { step: 32, after: [31], first: '先放葱花' }),
    add('xiaomi', { step: 33, after: [31], first: '先放辣椒' }),
    add('jiang', { step: 34, after: [31], first: '先放豆瓣酱' }),
    {
      ...stir(
        2,
        ['s5_roushu', 's5_cong3', 's5_xiaomi3', 's5_jiang3', 's5_pao'],
        's5_chaocjs',
        ['s5_cjsshu', 's5_chan3'],
        [{ from: { s5_tuopan2: { x: 750 } }, for: 0.5 }],
      ),
      step: 35,
      after: [32, 33, 34],
    },
    add('water', { step: 36, first: '先倒水' }, { hide: 's5_cjsshu', wait: 1 }, { show: 's5_pao' }),
    add('yan', { step: 37, after: [36], first: '先加盐' }, dissolve('s5_yan3', 1)),
    add('shengchou', { step: 38, after: [36], first: '先加酱油' }),
    add('huajiao', { step: 39, after: [36], first: '先加花椒' }, dissolve('s5_huajiao3', 1)),
    add('doufu', { step: 40, after: [37, 38, 39], first: '先放豆腐' }),
    { ...stir(3, ['s5_water3', 's5_shengchou3', 's5_doufu3', 's5_pao'], 's5_chaodoufu3', ['s5_chaodoufuTing3', 's5_chan5']), step: 41 },
    {
      box: 's5_chan5',
      on: 's5_dingfen',
      step: 42,
      first: '先搅匀淀粉',
      result: [{ loop: 's5_jiaodingfen', fadeOut: 's5_dianfen', fadeIn: 's5_jiaofen', for: 2 }, { show: 's5_chan7' }],
    },
    add('dingfen', { step: 43, first: '先倒淀粉' }, dissolve('s5_dingfen3', 2)),
    { ...stir(7, ['s5_chaodoufuTing3'], 's5_chaodoufu7', 's5_chaodoufuTing7'), step: 44 },
  ],
};

/** Something is poured into the wok. */
function add(thing: string, turn: Pick<PlanMove, 'step' | 'after' | 'first'>, ...then: Beat[]): PlanMove {
  const result = [{ pour: { [`s5_${thing}2`]: `s5_${thing}3` }, wait: 0.5 }, ...then];
  return { box: `s5_${thing}`, on: 's5_guoBox', ...turn, alongside: true, result };
}

/** It is gone after a while, and nobody waits for that. */
function dissolve(thing: Name, seconds: number): Beat {
  return { meanwhile: [{ wait: 0.3 }, { fadeOut: thing, for: seconds }] };
}

/** What lies in the wok is stirred, and looks different then; the spatula lies ready again. */
function stir(n: number, inWok: Names, stirred: Name, done: Names, result: Beat[] = []): PlanMove {
  return {
    box: `s5_chan${n}`,
    on: 's5_guoBox',
    first: '先翻炒',
    result: [{ hide: inWok, loop: stirred, for: 3 }, { show: done }, ...result],
  };
}

/** Mapo tofu: harvest beans, press tofu, boil it, mince meat, and cook all of it in the wok. */
export class Level32884 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 0.4,
    endRest: 0.5,
    tells: {},
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      s1_yun: 'douzi_effect',
      s1_lianjia: 'liandao_effect',
      's1_dou1..3': 'douzi_effect',
      s2_dou: 'douzi_effect',
      s2_moBashou: 'mojiang_effect',
      s2_douzhi: 'daotangshui1_effect',
      s2_baibu: 'buliao_effect',
      s2_muban: 'fang_effect',
      s2_shitou: 'fangshitou_effect',
      s2_muban3: 'fang_effect',
      s3_water: 'daoshui_effect',
      s3_yan: 'sayan_effect',
      s3_jiangyou: 'jiangyou_effect',
      s3_button: 'di_effect',
      s3_off: 'di_effect',
      s3_doufu: 'luoshui_effect',
      s3_loushao: 'laoqi_effect',
      s4_pobi: 'kaigai_effect',
      s4_rou: 'fangrou_effect',
      s4_pobi3: 'nian_effect',
      s5_button: 'di_effect',
      s5_oil: 'daoyou_effect',
      s5_rou: 'dropwater_effect',
      's5_chan1..3': 'chao_effect',
      s5_cong: 'dropwater_effect',
      s5_xiaomi: 'dropwater_effect',
      s5_jiang: 'Pourin2_effect',
      s5_water: 'dropwater_effect',
      s5_yan: 'sayan_effect',
      s5_shengchou: 'daojiangyou_effect',
      s5_huajiao: 'sayan_effect',
      s5_doufu: 'daodoufu_effect',
      s5_chan5: 'jiaoban_effect',
      s5_dingfen: 'daodianfen_effect',
      s5_chan7: 'hunhe_effect',
    },
    scenes: [
      harvest,
      press,
      boil,
      mince,
      fry,
      {
        enter: [
          { pose: 'starSk', sound: 'f31935/xing_effect', wait: 0.2 },
          { sound: 'f31956/kaixin_effect', loop: ['s8_sk,animation2', 'starSk,animation2'], wait: 1 },
        ],
      },
    ],
  };
}
registerComponent('Level-32884', Level32884);
