import { registerComponent } from '../../engine/index.ts';
import type { Plan, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const makeDough: PlanScene = {
  next: 'cj1_next',
  enter: [{ lock: 'moveBox_5' }],
  moves: [
    {
      box: 'moveBox_1',
      on: 'area_wan',
      first: '先舀三勺面粉',
      times: 3,
      each: [
        { pour: { cj1_daomianfen: 'cj1_mianfen' } },
        { nth: 2, by: { cj1_mianfen: { scale: 0.25 } }, for: 0.2 },
        { nth: 3, by: { cj1_mianfen: { scale: 0.25 } }, for: 0.2 },
      ],
    },
    { box: 'moveBox_2', on: 'area_bei', after: [], first: '先往牛奶里加盐', each: [{ play: 'cj1_sayan' }] },
    { box: 'moveBox_3', on: 'area_bei', first: '先往牛奶里倒油', result: [{ pour: { cj1_daoyou1: 'show_3' } }] },
    {
      box: 'longBox_4',
      do: 'hold',
      after: [3],
      first: '先搅匀牛奶',
      guide: true,
      picture: 'moveBox_5',
      pick: [{ shake: 'moveBox_5', for: 0.5 }],
      result: [{ loop: 'cj1_shaozijiao', fadeIn: ['show_4', 'show_4_2'], fadeOut: ['hide_4', 'show_3'], for: 1 }, { unlock: 'moveBox_5' }],
    },
    { box: 'moveBox_5', on: 'area_wan', away: 'cj1_beiying', result: [{ hide: 'cj1_beiying', pour: { cj1_daoyou2: 'show_5' } }] },
    {
      box: 'slideBox_6',
      do: 'left',
      times: 2,
      picture: 'cj1_wan',
      each: [
        { loop: 'cj1_roumianfen', for: 1 },
        { nth: 1, fadeIn: 'hide_6', fadeOut: 'show_5' },
      ],
      result: [{ fadeOut: ['hide_6', 'show_1', 'cj1_mianfen'], fadeIn: 'moveBox_7' }],
    },
    { box: 'moveBox_7', on: 'area_board' },
    {
      box: 'clickBox_8',
      do: 'touch',
      times: 3,
      keep: true,
      picture: 'mianRoot',
      each: [
        { hide: 'cj1_gan' },
        ...[1, 2, 3].flatMap(nth => [
          { nth, loop: ['cj1_roumianfen2', 'cj1_roumianfen3'], fadeIn: `mianRoot/${nth}`, for: 0.8 },
          { nth, fadeOut: `mianRoot/${nth - 1}`, for: 0.2 },
        ]),
        { nth: 1, show: 'cj1_gan' },
        { nth: 2, show: 'cj1_gan' },
      ],
      result: [{ hide: 'clickBox_8', wait: 0.5 }],
    },
  ],
};

/** From here up the wok hangs over no chopping board. */
const CLEAR = 165;

const bakeAndFill: PlanScene = {
  next: 'cj2_next',
  moves: [
    {
      box: 'moveBox_9',
      on: 'area_zhuo',
      first: '先把锅端开',
      within: 'middle',
      picture: ['moveBox_9', 'cj2_dianzi'],
      // where it was put down it stays, but not over the board; until then it stood where it goes later
      result: [
        { show: ['moveBox_9', 'area_pen'], by: { moveBox_9: { x: 0 } }, for: 0 },
        { run: level => level.play([{ to: { moveBox_9: { y: Math.max(CLEAR, level.nodeOf('moveBox_9').y) } }, for: 0.1 }]) },
      ],
    },
    {
      box: 'moveBox_10',
      on: 'area_pen',
      first: '先放木炭',
      result: [
        { show: ['show_10', 'cj2_huochai'], meanwhile: [{ fadeOut: 'show_10', for: 1 }], fadeIn: 'show_10_2', for: 1 },
        { fadeOut: 'cj2_huochai', fadeIn: 'cj2_huo', for: 0.2 },
      ],
    },
    { box: 'moveBox_9', step: 11, on: 'area_pen', first: '先把锅放回火上', result: [{ show: 'show_11' }] },
    {
      box: 'doubleBox_12',
      do: 'double',
      first: '先把锅翻过来',
      guide: true,
      picture: 'cj2_fanguoSign',
      result: [{ hide: 'show_11', play: 'cj2_fanguo' }, { show: 'cj2_guobei' }],
    },
    {
      box: 'moveBox_13',
      on: 'area_pen',
      first: '先烙面饼',
      result: [{ fadeIn: 'show_13' }, { loop: 'cj2_jian', for: 2 }, { fadeOut: 'show_13', fadeIn: 'moveBox_14' }],
    },
    { box: 'moveBox_14', on: 'area_board2', first: '先把面饼放回砧板', appears: false, result: [{ fadeIn: ['show_14', 'hide_15'] }] },
    {
      box: 'doubleBox_15',
      do: 'double',
      first: '先给面饼翻面',
      guide: true,
      picture: 'cj2_fanbingSign',
      result: [{ hide: 'hide_15', play: 'cj2_fanbing' }, { show: 'show_15' }],
    },
    // each lies on those before it
    ...[{ n: 16, first: '先放花生' }, { n: 17, first: '先放酸萝卜' }, { n: 18, first: '先放香菜' }, { n: 19 }].map(({ n, first }) => ({
      box: `moveBox_${n}`,
      on: 'area_board2',
      first,
      result: [{ into: { [`show_${n}`]: 'cj2_liao' }, from: { [`show_${n}`]: { y: 40 } }, for: 0.2, wait: n === 19 ? 1.3 : 0 }],
    })),
  ],
};

const eat: PlanScene = {
  enter: [
    // what the player has made is to be admired first
    { sound: 'f31957/liangjingjing_effect', wait: 1 },
    { sound: 'fang_effect', hide: 'cj3_yan', fadeOut: 'cj3_bing', fadeIn: 'cj3_juan', for: 0.5 },
    { sound: 'chi_effect', to: { cj3_juan: { y: 75, scale: 0.5 } }, for: 0.5 },
    { sound: 'fang_effect', pose: 'cj3_shuita,animation2' },
    { sound: 'fang_effect', pose: 'cj3_shuita,animation5', hide: ['cj3_xian1', 'cj3_xian4'], to: { cj3_juan: { scale: 0.35 } } },
    { sound: 'fang_effect', to: { cj3_juan: { y: 110, scale: 0 } }, for: 0.5 },
    { sound: 'fang_effect', pose: 'cj3_shuita,animation7', wait: 0.5 },
    { from: { cj3_hua: { x: 1000 } }, for: 0.5 },
    { hide: 'cj3_shuita', loop: ['jiesuan,animation2', 'cj3_xiao,animation2'], wait: 1 },
    { sound: 'f31956/kaixin_effect', loop: 'cj3_xiao,animation3' },
  ],
};

/** A street pancake: knead and roll the dough, light a fire, bake it on the upturned wok, fill it. */
export class Level32289 extends StepLevel {
  override readonly plan: Plan = { endRest: 3, tells: { lastStep: 'game_success1' }, scenes: [makeDough, bakeAndFill, eat] };
}
registerComponent('Level-32289', Level32289);
