import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Beat, Name, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** Steps that the recipe doesn't count: the stone, and the roe that is brought to its dish. */
const STONE = 101;
const ROE = 102;

const grab = (on: Name, crab: Name, after: number[] = []): PlanMove => ({
  box: 'moveBox_jiazi',
  on,
  step: 'own',
  after,
  quiet: true,
  result: [
    { sound: 'jiazhu_effect', hide: on, show: crab, react: 'cj1_shuita,animation2', wait: 0.5 },
    { to: { [crab]: 'lanziPos' }, for: 0.5 },
    { sound: 'fang_effect', hide: crab, fill: 'pangxieRoot', home: 'moveBox_jiazi' },
  ],
});

const pushStone: Partial<PlanMove> = {
  picture: false,
  quiet: true,
  result: [{ lock: 'moveBox_shitou', sound: 'shitou_effect', show: 'moveBox_shitou', fadeOut: 'moveBox_shitou' }, { done: [STONE] }],
};

const catchCrabs: PlanScene = {
  next: 'cj1_next',
  moves: [
    { box: 'moveBox_shitou', on: 'area_shitouwai', first: '先搬开石头', step: STONE, guide: true, ...pushStone },
    // a tap pushes it away too
    { box: 'moveBox_shitou', do: 'tap', step: 'own', after: [], optional: true, ...pushStone },
    grab('area_shazi1', 'px_1'),
    grab('area_shazi2', 'px_2'),
    grab('area_shitou', 'px_3', [STONE]),
  ],
  leave: [{ wait: 1 }],
};

const CLOCK = 'f32004/shizhong_effect';

/** A clock comes in and runs while something gets done. */
const cook = (change: Beat): Beat[] => [
  { wait: 0.5 },
  { show: 'cj2_shizhong1', by: { cj2_shizhong1: { x: -600 } }, for: 0.2 },
  { hum: CLOCK, loop: 'cj2_shizhong1', meanwhile: [{ for: 2, ...change }], wait: 2 },
  { tick: 'rightMarkSk2_1' },
  { show: 'cj2_yan', by: { cj2_shizhong1: { x: 600 } }, for: 0.2 },
  { hide: 'cj2_shizhong1' },
];
/** Water that boils a second later. */
const fillPot = (pouring: Beat): Beat[] => [{ ...pouring, back: true }, { wait: 1 }, { show: 'cj2_feiteng' }];

const boilFilling: PlanScene = {
  next: 'cj2_next',
  enter: [{ lock: 'moveBox_14' }],
  moves: [
    stove({ n: 2, on: 'clickBox_1' }),
    { box: 'moveBox_2', on: 'area_guo', first: '先倒水', result: fillPot({ hide: 'moveBox_2/yt', pour: { cj2_daoshui: 'show_2' } }) },
    {
      box: 'moveBox_3',
      on: 'area_guo',
      first: '先放螃蟹',
      result: [{ fadeIn: 'show_3' }, ...cook({ fadeOut: 'show_3', fadeIn: 'moveBox_4' })],
    },
    {
      box: 'moveBox_4',
      on: 'area_board',
      first: '先把螃蟹放上砧板',
      astray: '先把螃蟹放上砧板',
      result: [
        { fadeIn: 'show_4' },
        // the pot is emptied out of sight, and a kettle comes in place of the jug
        { by: { guoNode: { x: -800 }, moveBox_2: { x: -800 } }, for: 0.2 },
        {
          hide: ['show_2', 'cj2_feiteng', 'cj2_yan', 'moveBox_2'],
          by: { guoNode: { x: 800 } },
          from: { moveBox_7: { x: -800 } },
          for: 0.2,
        },
      ],
    },
    {
      box: 'slideBox_5',
      do: 'up',
      first: '先掀开蟹壳',
      result: [{ hide: 'shuPx_1..3', show: ['kaigai1..3', 'xieke1..3'], by: { 'xieke1..3': { y: 170 } }, fadeOut: 'xieke1..3', for: 0.5 }],
    },
    {
      box: 'moveBox_6',
      on: 'xiehuang1..3',
      first: '先挖蟹黄',
      result: [
        { to: { cj2_yaoxiehuang: 'moveBox7_$' }, for: 0 },
        { loop: 'cj2_yaoxiehuang', fadeOut: 'xiehuang$', for: 0.5 },
        { show: 'moveBox7_$' },
      ],
    },
    {
      box: 'moveBox7_1..3',
      on: 'area_kongping',
      first: '先把蟹黄放进碟子',
      step: ROE,
      times: 3,
      appears: false,
      each: [{ fill: 'cj2_huang', reopen: [6] }],
      result: [
        { wait: 0.5 },
        { by: { show_4: { x: 750 }, area_kongping: { x: 680 } }, for: 0.2 },
        { hide: ['show_4', 'area_kongping'], from: { area_wan: { x: 400 } }, for: 0.2 },
      ],
    },
    { box: 'moveBox_7', on: 'area_guo', first: '先倒水', appears: false, result: fillPot({ pour: { cj2_daoshui2: 'show_7' } }) },
    {
      box: 'moveBox_8',
      on: 'area_guo',
      first: '先放猪肉',
      result: [{ fadeIn: 'show_8' }, ...cook({ fadeOut: 'show_8', fadeIn: 'moveBox_9' })],
    },
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2,animation2', tool: 'moveBox_10', press: 'knifeBox3', after: [8] },
      { box: 'moveBox_9', first: '先把肉放上砧板', step: 9, lies: 'vagetableBox_901', cuts: 4, sound: 'qierou_effect' },
    ),
    {
      box: 'vagetableBox_901',
      on: 'area_guo',
      first: '先把肉放回锅里',
      step: 12,
      after: [9, 10],
      appears: false,
      picture: ['vagetableBox_901', 'cj2_guo'],
      result: [{ hide: 'knifeSk2', fadeIn: 'show_12' }, ...cook({ fadeOut: ['show_7', 'show_12'], fadeIn: 'cj2_nongtang' })],
    },
    stove({
      n: 2,
      off: 'clickBox_13',
      boils: 'cj2_feiteng',
      result: [{ fadeOut: 'cj2_yan', for: 1.2 }, { unlock: 'moveBox_14' }],
    }),
    {
      box: 'moveBox_14',
      on: 'area_wan',
      result: [
        { hide: 'cj2_nongtang', play: 'cj2_daotang', fadeIn: 'show_14', for: 0.8 },
        { home: 'moveBox_14', hum: CLOCK, loop: 'cj2_shizhong2', fadeOut: 'show_14', fadeIn: 'cj2_dong', for: 1.5 },
        { sound: 'jidong_effect', wait: 0.5 },
      ],
    },
  ],
};

const foldBun: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'moveBox_15', on: 'area_wan2', first: '先倒蟹黄' },
    {
      box: 'slideBox_16',
      do: 'left',
      first: '先拌匀',
      picture: 'cj3_kuaizi',
      result: [{ hide: ['hide_16', 'show_15'], loop: 'cj3_shou', for: 1.5 }, { show: 'show_16' }],
    },
    // the dough can be made before the filling
    {
      box: 'moveBox_17',
      on: 'area_wan3',
      after: [14],
      first: '先倒水',
      result: [{ hide: 'moveBox_17/yt', pour: { cj3_daoshui: 'show_17' }, back: true }],
    },
    {
      box: 'slideBox_18',
      do: 'left',
      first: '先揉面',
      picture: 'cj3_shoutao',
      result: [{ loop: 'cj3_shou2', fadeOut: ['hide_18', 'show_17'], fadeIn: 'moveBox_19', for: 1.5 }],
    },
    { box: 'moveBox_19', on: 'area_board2', first: '先把面团放上砧板' },
    { box: 'moveBox_20', on: 'area_board2', first: '先用擀面杖擀面', result: [] },
    {
      box: 'slideBox_21',
      do: 'right',
      picture: 'cj3_gangmian',
      keep: true,
      result: [
        { by: { cj3_gangmian: { x: 380 } }, for: 0.7, meanwhile: [{ fadeOut: 'show_19', fadeIn: 'show_21', for: 2 }] },
        { sound: 'gan_effect', by: { cj3_gangmian: { x: -380 } }, for: 0.6 },
        { sound: 'gan_effect', by: { cj3_gangmian: { x: 380 } }, for: 0.7 },
        { fadeOut: 'slideBox_21' },
      ],
    },
    { box: 'moveBox_22', on: 'area_wan2', after: [16, 21], first: '先舀馅料', result: [{ loop: 'cj3_yaoxian', for: 0.5 }] },
    {
      box: 'moveBox_23',
      on: 'area_board2',
      first: '先放两勺馅料',
      times: 2,
      each: [{ pour: { cj3_yaoxian2: 'cj3_xian@' } }, { nth: 1, fadeOut: 'show_16', fadeIn: 'show_16_1', reopen: [22] }],
      result: [{ fadeOut: 'show_16_1' }],
    },
    { box: 'slideBox_24', do: 'up', picture: 'show_21', result: [{ fadeIn: 'show_24' }] },
    {
      box: 'slideBox_25',
      do: 'down',
      picture: 'show_21',
      result: [{ fadeIn: 'show_25' }, { hide: ['show_21', 'cj3_xian1..2', 'show_24'] }],
    },
    { box: 'slideBox_26', do: 'right', picture: 'show_25', result: [{ fadeOut: 'show_25', fadeIn: 'show_26', wait: 1 }] },
  ],
};

const steamBun: PlanScene = {
  next: 'cj4_next',
  moves: [
    stove({ n: 4, on: 'clickBox_27' }),
    {
      box: 'moveBox_28',
      on: 'area_guo2',
      first: '先倒水',
      result: [{ pour: { cj4_daoshui: 'show_28' } }, { wait: 1 }, { show: 'cj4_feiteng' }],
    },
    { box: 'moveBox_29', on: 'area_zhenglong', first: '先把蒸笼放到锅上', land: true, picture: ['zhenglong', 'cj4_guo'], result: [] },
    { box: 'moveBox_30', on: 'moveBox_29', first: '先放汤包', astray: '先放进蒸笼', after: [28], result: [{ fadeIn: 'show_30' }] },
    {
      box: 'moveBox_31',
      on: 'area_zhenglong',
      first: '先盖上盖子',
      after: [29, 30],
      result: [
        { show: ['show_31', 'cj4_yan'], wait: 0.5 },
        { hum: CLOCK, loop: 'shizhong', fadeOut: 'show_30', fadeIn: 'baozi2', for: 2 },
        { tick: 'rightMarkSk4_1' },
        { by: { show_31: { y: 150 } }, fadeOut: 'show_31', for: 0.2 },
      ],
    },
    stove({
      n: 4,
      off: 'clickBox_32',
      boils: ['cj4_feiteng', 'cj4_yan'],
      result: [
        { wait: 0.5 },
        // on the table, where the plate was
        { to: { area_zhenglong: { y: -230, scale: 1.5 } }, fadeOut: 'cj4_pan', fadeIn: ['cj4_zhanshi', 'cj4_xx'], for: 0.5, wait: 1 },
      ],
    }),
  ],
};

const eat: PlanScene = {
  next: 'cj5_next',
  enter: [{ sound: ['happy_effect', 'yanhua_effect'], show: 'end_xx', loop: 'cj5_jiesuan,animation3' }],
  moves: [
    {
      box: 'moveBox_33',
      on: 'area_tangbao',
      result: [
        { fadeIn: 'cj5_xiguan' },
        { hum: 'xi_effect', loop: 'cj5_jiesuan,animation4', fadeOut: 'cj5_bao', fadeIn: 'cj5_bao2', wait: 1.2 },
        { fadeOut: 'cj5_xiguan', loop: 'cj5_jiesuan,animation3' },
      ],
    },
    {
      box: 'moveBox_34',
      on: 'area_tangbao',
      result: [
        { fadeIn: 'cj5_kuaizi' },
        { to: { cj5_bao2: { x: -20, y: -95, scale: 0.4 } }, for: 0.5 },
        { sound: 'chi_effect', loop: 'cj5_jiesuan,animation2', fadeOut: 'cj5_bao2', for: 1 },
      ],
    },
  ],
  leave: [{ loop: 'cj5_jiesuan,animation3', wait: 1 }, { sound: 'f32120/shuitayao_effect' }],
};

/** Soup buns with crab roe: catch the crabs, boil the filling, knead and fold, steam, and sip the soup through a straw. */
export class Level32877 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastStep: 'levelFinishEvent' },
    pickSound: 'naqi_effect',
    effectDict: {
      clickBox_1: 'kai_effect',
      moveBox_2: 'daoshui_effect',
      moveBox_3: 'rushui_effect',
      moveBox_4: 'fang_effect',
      slideBox_5: 'kaike_effect',
      moveBox_6: 'nie_effect',
      'moveBox7_1..3': 'fang_effect',
      moveBox_7: 'daoshui_effect',
      moveBox_8: 'xiaguo_effect',
      'moveBox_9..10': 'fang_effect',
      vagetableBox_901: 'xiaguo_effect',
      clickBox_13: 'kai_effect',
      moveBox_14: 'daoshui_effect',
      moveBox_15: 'fang_effect',
      slideBox_16: 'nian_effect',
      moveBox_17: 'daoshui_effect',
      slideBox_18: 'nie_effect',
      'moveBox_19..20': 'fang_effect',
      slideBox_21: 'gan_effect',
      moveBox_22: 'nian_effect',
      moveBox_23: 'fang_effect',
      slideBox_24: 'nie_effect',
      slideBox_25: 'fang_effect',
      slideBox_26: 'nie_effect',
      clickBox_27: 'kai_effect',
      moveBox_28: 'daoshui_effect',
      'moveBox_29..31': 'fang_effect',
      clickBox_32: 'kai_effect',
      moveBox_33: 'xi_effect',
      moveBox_34: 'fang_effect',
    },
    scenes: [catchCrabs, boilFilling, foldBun, steamBun, eat],
  };
}
registerComponent('Level-32877', Level32877);
