import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import type { Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const rollWrappers: PlanScene = {
  next: 'cj1_next',
  moves: [
    { box: 'moveBox_1', on: 'area_wan', first: '先倒水', result: [{ pour: { cj1_daoshui: 'show_1' } }] },
    {
      box: 'slideBox_2',
      do: 'left',
      first: '先揉面',
      times: 2,
      picture: 'cj1_wan',
      each: [
        { loop: 'cj1_shou', for: 1.5 },
        { nth: 1, fadeIn: 'cj1_mian', fadeOut: 'show_1' },
      ],
      result: [{ fadeOut: ['hide_2', 'cj1_mian'], fadeIn: 'moveBox_3' }],
    },
    { box: 'moveBox_3', on: 'area_board', first: '先放面团', result: [{ fadeIn: ['show_3', 'cj1_pan'], fadeOut: 'cj1_wan' }] },
    { box: 'moveBox_4', on: 'area_board', first: '先用擀面杖擀面', result: [{ show: 'slideBox_5' }] },
    {
      box: 'slideBox_5',
      do: 'right',
      first: '先擀成长条',
      keep: true,
      each: [{ by: { slideBox_5: { x: 380 } }, fadeOut: 'hide_5', fadeIn: 'vagetableBox_7', for: 0.7 }],
      result: [
        { to: { slideBox_5: 'moveBox_8' }, for: 0.25 },
        { hide: 'slideBox_5', show: 'moveBox_8' },
      ],
    },
    { box: 'moveBox_6', on: 'area_board', first: '先拿刀', result: [{ show: 'knifeSk2' }] },
    {
      box: 'knifeBox3',
      do: 'touch',
      first: '先切成五个剂子',
      step: 7,
      times: 4,
      quiet: true,
      picture: 'knifeSk2',
      each: [
        { by: { knifeSk2: { x: 99 } }, for: 0.1 },
        { sound: 'f31935/qiecai_effect', pose: 'knifeSk2,animation2' },
        { by: { 'vagetableBox_7/sp1': { fill: 0.2 }, 'vagetableBox_7/sp2': { fill: 0.2 } }, for: 0 },
      ],
      result: [
        // four cuts make five pieces: the last one is what remains
        { hide: ['knifeSk2', 'vagetableBox_7/sp1'], to: { 'vagetableBox_7/sp2': { fill: 1 } }, for: 0 },
        { to: { vagetableBox_7: 'doughPieceTarget' }, for: 0.25 },
        { fadeOut: 'vagetableBox_7', fadeIn: 'moveBox8_1..5' },
      ],
    },
    {
      box: 'moveBox8_1..5',
      on: 'area_board',
      first: '先放剂子',
      step: 81,
      after: [7],
      keep: true,
      appears: false,
      result: [{ hide: 'moveBox8_#', fadeIn: 'hide_8' }],
    },
    { box: 'moveBox_8', on: 'area_board', first: '先用擀面杖擀皮', step: 82, after: [7], result: [{ show: 'slideBox_8' }] },
    {
      box: 'slideBox_8',
      do: 'up',
      first: '先擀饺子皮',
      after: [81, 82],
      times: 5,
      each: [
        { to: { show_8: { scale: 0.4 } }, for: 0 },
        { by: { slideBox_8: { y: 150 } }, to: { show_8: { scale: 1 } }, show: 'show_8', fadeOut: 'hide_8', for: 0.5 },
        { hide: 'slideBox_8', by: { slideBox_8: { y: -150 } }, for: 0 },
        { to: { show_8: 'show8_@' }, by: { show_8: { scale: -0.46 } }, for: 0.2 },
        { hide: 'show_8', show: 'show8_@', to: { show_8: 'hide_8' }, for: 0 },
        { reopen: [81, 82] },
      ],
      result: [{ done: [9] }],
    },
  ],
};

const mixFilling: PlanScene = {
  next: 'cj2_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board2', knife: 'knifeSk4,animation2', tool: 'moveBox_11', press: 'knifeTapBox2' },
      { box: 'moveBox_10', first: '先把菜放上砧板', step: 10, lies: 'vagetableBox_101', cuts: 5, crumbs: 'cj2_suiqincai' },
      { box: 'moveBox_13', first: '先切猪肉', step: 13, lies: 'vagetableBox_131', cuts: 5, crumbs: 'cj2_suirou', sound: 'qierou_effect' },
    ),
    {
      box: 'vagetableBox_101',
      on: 'area_diezi',
      first: '先盛出芹菜末',
      step: 12,
      appears: false,
      result: [{ fadeIn: 'moveBox_18' }],
    },
    {
      box: 'vagetableBox_131',
      on: 'area_wan2',
      first: '先把肉末放进盆里',
      step: 14,
      appears: false,
      result: [{ fadeIn: 'mincedMeatInBasin' }],
    },
    { box: 'moveBox_15', on: 'area_wan2', first: '先倒油', result: [{ pour: { cj2_daoyou: 'show_15' } }] },
    { box: 'moveBox_16', on: 'area_wan2', first: '先放胡椒', result: [{ pour: { cj2_daoheijiao: 'show_16' } }] },
    { box: 'moveBox_17', on: 'area_wan2', first: '先放盐', result: [{ pour: { cj2_daoyan: 'show_17' } }] },
    { box: 'moveBox_18', on: 'area_wan2', first: '先放芹菜末', appears: false },
    {
      box: 'slideBox_19',
      do: 'left',
      times: 2,
      each: [
        { nth: 1, hide: 'cj2_kuaizi', loop: 'cj2_shou', fadeOut: 'show_15..17', for: 1.5 },
        { nth: 2, hide: 'cj2_kuaizi', loop: 'cj2_shou', fadeIn: 'show_19', for: 1.5 },
        { show: 'cj2_kuaizi' },
      ],
    },
  ],
};

const boil: PlanScene = {
  next: 'cj3_next',
  enter: [{ lock: 'moveBox_26' }],
  moves: [
    {
      box: 'moveBox20_1..5',
      on: 'boardTarget3',
      first: '先拿一张饺子皮',
      step: 20,
      keep: true,
      appears: false,
      result: [{ hide: 'moveBox20_#', fadeIn: 'show_20' }],
    },
    {
      box: 'moveBox_21',
      held: 'moveBox_21/show',
      away: 'moveBox_21/hide',
      on: 'area_board3',
      first: '先放馅料',
      keep: true,
      result: [
        { hide: ['wanrou_@', 'moveBox_21'], show: 'spoonScoop', to: { spoonScoop: 'fillingOnWrapper' }, for: 0 },
        { wait: 0.3 },
        { hide: 'spoonScoop', fadeIn: 'fillingOnWrapper', home: 'moveBox_21' },
      ],
    },
    {
      box: 'slideBox_22',
      do: 'down',
      first: '先包好饺子',
      times: 5,
      picture: 'cj3_baozhe',
      each: [
        { hide: 'slideBox_22', fadeOut: ['show_20', 'fillingOnWrapper'], fadeIn: 'closedDumpling' },
        { to: { closedDumpling: 'dumpling@' }, by: { closedDumpling: { scale: -0.48 } }, for: 0.25 },
        { hide: 'closedDumpling', show: 'dumpling@', to: { closedDumpling: 'show_20' }, by: { closedDumpling: { scale: 0.48 } }, for: 0 },
        { reopen: [20, 21] },
      ],
      result: [{ done: [23], fadeOut: 'moveBox_21' }],
    },
    stove({ n: 3, on: 'clickBox_24', lit: 'show_24' }),
    {
      box: 'moveBox_25',
      on: 'area_guo',
      first: '先倒水',
      result: [
        { pour: { cj3_daoshui: 'show_25' } },
        { wait: 2 },
        { sound: 'shaokai_effect', show: 'show_25_2', loop: ['cj3_feiteng', 'cj3_yan'], unlock: 'moveBox_26' },
      ],
    },
    {
      box: 'moveBox_26',
      on: 'area_guo',
      first: '先放饺子',
      result: [
        {
          hide: 'dumplingSlots',
          home: 'moveBox_26',
          lock: 'moveBox_26',
          from: { moveBox_26: { x: -370, y: 45 } },
          fadeIn: 'show_26_2',
          wait: 1.5,
        },
        { sound: 'shaokai_effect', fadeOut: 'show_26_2', fadeIn: 'show_26' },
      ],
    },
    stove({
      n: 3,
      off: 'clickBox_27',
      lit: 'show_24',
      boils: 'show_25_2',
      result: [
        { by: { scene3OutLeft: { x: -600 }, cj3_pen2: { x: 750 }, scene3OutRight: { x: 750 } }, for: 0.25 },
        { from: { servingPlate: { y: -800 } }, for: 0.25 },
        { from: { servingSideItem: { x: 400 }, moveBox_28: { x: 500 } }, for: 0.25 },
      ],
    }),
    {
      box: 'moveBox_28',
      on: 'area_guo',
      appears: false,
      result: [
        { fadeOut: 'show_26', pose: 'cj3_laojiaozi' },
        { to: { cj3_laojiaozi: 'servingPlate' }, for: 0.4 },
        { hide: 'cj3_laojiaozi', show: 'show_28', wait: 1.5 },
      ],
    },
  ],
};

const eat: PlanScene = {
  enter: [
    {
      sound: 'f31956/kaixin_effect',
      meanwhile: [{ from: { jiesuan_xx: { y: 300 } }, for: 3 }],
      loop: ['cj4_nainai,animation2', 'cj4_haizi,animation2', 'cj4_shuita,animation2'],
    },
  ],
};

/** Boiled dumplings at New Year: roll the wrappers, chop and stir the filling, close and boil them. */
export class Level32064 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    tells: { lastStep: 'levelFinishAnnounce' },
    effectDict: { 'moveBox8_1..5': '', moveBox_8: '', 'moveBox20_1..5': '' },
    scenes: [rollWrappers, mixFilling, boil, eat],
  };
}
registerComponent('Level-32064', Level32064);
