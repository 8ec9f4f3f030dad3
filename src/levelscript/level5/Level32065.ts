import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const cutHerbs: PlanScene = {
  next: 'cj1_next',
  moves: [
    ...cuttingBoard(
      { on: 'area_board', knife: 'knifeSk2,animation3', tool: 'moveBox_dao', press: 'knifeBox3' },
      { box: 'moveBox_1', lies: 'vagetableBox_1', flies: 'vagetableBox_4' },
      { box: 'moveBox_5', lies: 'vagetableBox_5', flies: 'vagetableBox_8' },
      { box: 'moveBox_9', lies: 'vagetableBox_9', flies: 'vagetableBox_12' },
      { box: 'moveBox_13', lies: 'vagetableBox_13', flies: 'vagetableBox_16' },
    ),
    ...[4, 8, 12, 16].map(toPlate),
  ],
};

/** With its pile on the plate, all that was done to a food is done. */
function toPlate(step: number): PlanMove {
  return {
    box: `vagetableBox_${step}`,
    on: 'area_xiaodiezi',
    after: [],
    appears: false,
    result: [{ fadeIn: `show_${step}`, done: [step - 3, step - 2, step - 1] }],
  };
}

const boil: PlanScene = {
  next: 'cj2_next',
  moves: [
    stove({ n: 2, on: 'clickBox_17', lit: 'show_17', result: [{ meanwhile: [{ wait: 1 }, { fadeIn: ['cj2_yan1', 'cj1_paopao'] }] }] }),
    {
      box: 'moveBox_18',
      on: 'area_guangtou',
      first: '先打开罐头',
      each: [{ play: 'cj1_kaiguangtou' }],
      result: [{ fadeOut: 'hide_18', show: 'moveBox_19' }],
    },
    { box: 'moveBox_19', on: 'area_guo', first: '先放蜗牛肉' },
    { box: 'moveBox_20', on: 'area_guo', first: '先放齐蔬菜' },
    { box: 'moveBox_21', on: 'area_guo', first: '先放齐蔬菜' },
    { box: 'moveBox_22', on: 'area_guo', first: '先放齐蔬菜' },
    { box: 'moveBox_23', on: 'area_guo', first: '先放香叶' },
    { box: 'moveBox_24', on: 'area_guo', first: '先放胡椒粒' },
    {
      box: 'moveBox_25',
      on: 'area_guo',
      first: '先倒白葡萄酒',
      result: [
        { pour: { cj1_daojiu: 'show_25' } },
        { fadeOut: 'hide_25' },
        { hide: ['cj2_yan1', 'cj1_paopao'], show: ['potBoilSk', 'cj2_yan2'] },
      ],
    },
    {
      box: 'moveBox_26',
      on: 'area_guo',
      first: '先捞出蜗牛肉',
      result: [
        { show: 'moveBox_27', pose: 'cj1_laoluorou' },
        { fadeOut: 'hide_26', fadeIn: 'cj1_rou' },
      ],
    },
    { box: 'moveBox_27', on: 'area_kongpan', first: '先放到空盆里' },
    stove({ n: 2, off: 'clickBox_28', lit: 'show_17', boils: ['potBoilSk', 'cj2_yan2'], result: [{ wait: 0.5 }] }),
  ],
};

const fry: PlanScene = {
  next: 'cj3_next',
  moves: [
    stove({ n: 3, on: 'clickBox_29', lit: 'show_29' }),
    { box: 'moveBox_30', on: 'area_guo2', first: '先倒橄榄油', result: [{ pour: { cj2_daoganlanyou: 'show_30' } }, { show: 'panOilFx' }] },
    { box: 'moveBox_31', on: 'area_guo2', first: '先放蜗牛肉' },
    { box: 'moveBox_32', on: 'area_guo2', first: '先放齐调料', result: [{ pour: { cj2_daohuixiangjiu: 'show_32' } }] },
    { box: 'moveBox_33', on: 'area_guo2', first: '先放齐调料', result: [{ pour: { cj2_daobailandi: 'show_33' } }] },
    { box: 'moveBox_34', on: 'area_guo2', first: '先放齐调料', result: [{ pour: { cj2_sayan: 'show_34' } }] },
    { box: 'moveBox_35', on: 'area_guo2', first: '先放齐调料', result: [{ pour: { cj2_saheihujiao: 'show_35' } }] },
    { box: 'moveBox_36', on: 'area_guo2', first: '先放齐调料' },
    { box: 'moveBox_37', on: 'area_guo2', first: '先放黄油' },
    {
      box: 'moveBox_38',
      on: 'area_guo2',
      first: '先翻炒',
      result: [{ loop: 'cj2_chanzi', shake: 'panNode', fadeIn: 'show_38', for: 1.5 }, { hide: 'hide_38' }],
    },
    stove({ n: 3, off: 'clickBox_39', lit: 'show_29', boils: 'panOilFx', result: [{ wait: 0.5 }] }),
  ],
};

/** One piece of lemon is squeezed, the other one grated, whichever is taken first. */
const lemon = 'nmMoveBox1..2_44';

const mixButter: PlanScene = {
  next: 'cj4_next',
  moves: [
    { box: 'moveBox_40', on: 'area_dawan', first: '先放黄油' },
    { box: 'moveBox_41', on: 'area_dawan', first: '先放齐配料' },
    { box: 'moveBox_42', on: 'area_dawan', first: '先放齐配料' },
    { box: 'moveBox_43', on: 'area_dawan', first: '先放大蒜' },
    { box: lemon, on: 'area_jiazi', first: '先挤柠檬汁', step: 44, after: [], result: [{ hide: 'hide_jiazi', show: 'moveBox_45' }] },
    { box: lemon, on: 'area_paodao', first: '先刨柠檬皮', step: 46, after: [], result: [{ hide: 'hide_paodao', show: 'moveBox_47' }] },
    { box: 'moveBox_45', on: 'area_dawan', first: '先挤柠檬汁', each: [{ play: 'cj2_jiningmengzhi' }] },
    { box: 'moveBox_47', on: 'area_dawan', first: '先放柠檬皮', each: [{ play: 'cj2_paoningmengpi' }] },
    {
      box: 'moveBox_48',
      on: 'area_dawan',
      result: [{ fadeOut: 'hide_48', fadeIn: 'show_48', loop: 'cj2_modao', for: 1.5 }, { wait: 0.5 }],
    },
  ],
};

/** Its lamps light up one by one while the oven works. */
const heat: Beat[] = [
  { show: 'progNode' },
  ...eachName('heat1..6').map((lamp): Beat => ({ show: lamp, wait: 0.5 })),
  { hide: ['progNode', 'heat1..6'] },
];

/** The spoon takes up butter, for one shell at a time. */
const DIP = 57;

const bake: PlanScene = {
  next: 'cj5_next',
  enter: [{ lock: ['moveBox_52', 'moveBox_54'] }],
  moves: [
    { box: 'clickBox_49', first: '先打开开关', result: [{ hide: 'guan', show: 'kai', fadeIn: 'show_49' }, ...heat] },
    {
      box: 'moveBox_wnr1..3',
      on: 'area_luorou',
      first: '先把肉放进壳里',
      step: 50,
      after: [],
      times: 3,
      each: [{ fill: 'meats' }],
      result: [{ by: { meatPlate: { x: -500 } }, for: 0.25 }, { hide: 'meatPlate' }],
    },
    { box: 'shaoziMoveBox_51', on: 'area_huangyoujiang', first: '先舀黄油酱', step: DIP, after: [], result: [{ show: 'hyjMoveBox_51' }] },
    {
      box: 'hyjMoveBox_51',
      on: 'area_luorou',
      first: '先浇黄油酱',
      after: [50, DIP],
      times: 3,
      each: [{ fill: 'sauces' }, { reopen: [DIP] }],
      result: [{ unlock: 'moveBox_52', by: { sauceBowl: { x: 500 } }, for: 0.25 }, { hide: 'sauceBowl' }],
    },
    {
      box: 'moveBox_52',
      on: 'area_kaopan',
      first: '先把蜗牛放上烤盘',
      result: [{ show: 'cj5_ke1..3', by: { shellRack: { x: -700 } }, for: 0.25 }, { hide: 'shellRack' }],
    },
    {
      box: 'slideBox_53',
      do: 'down',
      first: '先打开烤箱门',
      after: [49, 52],
      result: [{ hide: ['ovenDoorShut', 'show_49'], fadeIn: 'show_53', unlock: 'moveBox_54' }],
    },
    {
      box: 'moveBox_54',
      on: 'area_kaoxiang',
      first: '先把烤盘放进去',
      result: [{ fadeIn: 'show_54', wait: 0.75 }, { sound: 'door_effect', show: 'show_54_2', hide: ['show_53', 'show_54'] }, ...heat],
    },
    {
      box: 'clickBox_55',
      first: '先关掉烤箱',
      result: [{ show: ['guan', 'show_55'], hide: 'kai', fadeOut: 'ovenGlow', fadeIn: 'bakedSnails', for: 1 }],
    },
    {
      box: 'slideBox_56',
      do: 'down',
      result: [
        { hide: ['show_54_2', 'show_55'], show: ['ovenDone', 'servingTray'], wait: 1 },
        { to: { servingTray: { x: 0, y: -150, scale: 1.6 } }, for: 0.3, wait: 0.7 },
      ],
    },
  ],
};

const serve: PlanScene = {
  enter: [
    { from: { finalPlate: { x: 500 } }, for: 0.5 },
    { from: { chazi: { x: 500 } }, for: 0.5 },
    { sound: 'f31956/kaixin_effect', show: 'finalSparkle', loop: 'cj6_otter,animation2', wait: 0.5 },
  ],
};

/** Snails in herb butter: cut, boil, fry, mix the butter, fill the shells, bake. */
export class Level32065 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    tells: { lastStep: 'game_success1' },
    effectDict: {},
    scenes: [cutHerbs, boil, fry, mixButter, bake, serve],
  };
}
registerComponent('Level-32065', Level32065);
