import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { either } from '../common/kit/either.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Names, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const pick: PlanScene = {
  next: 's1_next',
  tickRest: 0.2,
  moves: [
    {
      box: 's1_leaves',
      do: 'any',
      first: '先拨开叶子',
      keep: true,
      result: [{ sound: 'place_effect', by: { s1_leaves: { x: -260, y: 160, angle: 70 } }, fadeOut: 's1_leaves', for: 0.4 }],
    },
    { box: 's1_scissors', on: 'caomei1', result: cutOff(1, { x: -180, y: -100 }) },
    { box: 's1_scissors', on: 'caomei2', after: [], result: cutOff(2, { x: 250, y: -100 }) },
  ],
};

/** A strawberry falls into the basket, and the scissors lie beside where it hung. */
function cutOff(n: number, beside: { x: number; y: number }): Beat[] {
  const berry = `caomei${n}`;
  return [
    { sound: 'snip_effect', play: `jd${n}` },
    { home: 's1_scissors', to: { s1_scissors: beside }, for: 0 },
    { to: { [berry]: `s1_lan${n}` }, by: { [berry]: { scale: -0.3 } }, for: 0.35 },
    { into: { [berry]: `s1_lan${n}` } },
  ];
}

const [knife, berries, press] = cuttingBoard(
  { on: 'boardBox', knife: 'knifeSk,animation3', tool: 'dao_stay', press: 's2_cutButton' },
  { box: 's2_berries', lies: 'caomeiqie', cuts: 3, sound: 'chop_effect' },
);

/** The cooker is on, and the jam is cooked. */
const LIT = 5;
const COOKED = 8;
const { each: putOut = [], ...turnOff } = stove({ n: 2, off: 's2_cookerOff', boils: 's2_paopao', sound: 'switch_effect' });

const cookJam: PlanScene = {
  next: 's2_next',
  tickRest: 1,
  enter: [{ lock: ['s2_bowl', 'guo'] }],
  moves: [
    {
      ...berries,
      step: 1,
      first: '先把草莓放上砧板',
      tip: '1.拖动草莓到砧板上',
      each: [{ sound: 'fang_effect' }, ...(berries.each ?? [])],
    },
    {
      ...knife,
      step: 2,
      when: level => level.nodeOf('caomeiqie').active,
      tip: '2.拖动刀到砧板上',
      each: [{ sound: 'place_effect', show: 'knifeSk' }],
    },
    press,
    { step: 3, after: [1, 2], tip: '3.点击砧板切草莓（3次）', result: [] },
    {
      box: 'caomeiqie',
      on: 's2_bowl',
      first: '先装草莓',
      step: 4,
      tip: '4.拖动切好的草莓到碗里',
      result: [{ sound: 'place_effect', fadeIn: 's2_bowlBerries', unlock: 's2_bowl', done: [40] }],
    },
    // straight into the pot will do too
    {
      box: 'caomeiqie',
      on: 'guo',
      step: 40,
      after: [3],
      picture: false,
      result: [{ sound: 'place_effect', fadeIn: 's2_potBerries', done: [4, 6] }],
    },
    stove({
      n: 2,
      on: 's2_cookerOn',
      sound: 'switch_effect',
      step: LIT,
      after: [],
      tip: '5.点击打开电磁炉',
      result: [{ show: 's2_cookerOff' }],
    }),
    // at any time; before the jam is cooked it has to be lit again
    {
      ...turnOff,
      step: 0,
      keep: true,
      each: [{ hide: 's2_cookerOff' }, ...putOut, { run: level => (level.isDone(COOKED) ? undefined : level.setPartState(LIT, false)) }],
    },
    {
      box: 's2_bowl',
      on: 'guo',
      first: '先把草莓倒进锅里',
      within: 0,
      step: 6,
      after: [4],
      tip: '6.拖动碗到锅里',
      result: [
        { sound: 'pour_effect', pour: { s2_pourBowlAnim: 's2_potBerries' } },
        { hide: 's2_bowlBerries', back: true },
      ],
    },
    {
      box: 'shaozi',
      on: 'guo',
      first: '先用勺子搅一搅',
      step: 7,
      after: [LIT, 6],
      tip: '7.拖动勺子到锅里',
      result: [{ sound: 'place_effect', show: ['cj2_jiaoban', 's2_paopao'] }],
    },
    {
      box: 'jiaoban_box_slide',
      do: 'left',
      first: '先搅一搅',
      times: 2,
      step: COOKED,
      after: [LIT, 7],
      tip: '8.在锅里左滑搅拌（2次）',
      picture: 'shaozi',
      each: [{ sound: 'stir_effect', show: 's2_paopao', pose: 'cj2_jiaoban' }],
      result: [{ hide: ['cj2_jiaoban', 's2_potBerries'], fadeIn: ['s2_potJam', 'cj2_yan1'], unlock: 'guo' }],
    },
    {
      box: 'guo',
      on: 's2_bowl',
      step: 9,
      after: [COOKED],
      tip: '9.拖动锅到碗里',
      result: [
        { sound: 'pour_effect', pour: { s2_pourPotAnim: 'caomei_jiang' } },
        { hide: ['s2_potJam', 's2_paopao', 'cj2_yan1'], show: 's2_done', home: 'guo', wait: 0.5 },
      ],
    },
  ],
};

/** Something runs out of its vessel, which then leaves the scene. */
function addTo(target: Name, box: Name, vessel: Name, layer: Names, sound: string, away: number): Pick<PlanMove, 'box' | 'on' | 'result'> {
  return {
    box,
    on: target,
    result: [{ sound, pour: { [vessel]: layer } }, { home: box, by: { [box]: { x: away } }, for: 0.4 }, { hide: box }],
  };
}

const pourBatter: Beat = { sound: 'place_effect', pour: { cj2_dao: 's3_bowlBatter' }, lock: 'hongwan' };

const makePancakes: PlanScene = {
  next: 's3_next',
  tickRest: 2,
  enter: [{ fadeIn: 's3_on', lock: 'ziwan' }],
  moves: [
    {
      box: 'jidan_1..6',
      on: 'ziwan',
      step: 10,
      first: '先打六个鸡蛋',
      times: 6,
      alongside: true,
      tip: '1.拖动鸡蛋到紫盆中（6个）',
      each: [{ sound: 'crack_effect', play: 's3_crack#', fadeIn: 'yt#' }],
      result: [{ by: { s3_eggBasket: { x: 750 } }, for: 0.4 }],
    },
    {
      ...addTo('ziwan', 'tang', 'cj2_daotang', 'yt_s3Sugar', 'sayan_effect', -750),
      step: 11,
      after: [10],
      first: '先加糖',
      tip: '2.拖动糖到紫盆中',
      each: [{ hide: 's3_sugar' }],
    },
    {
      ...addTo('ziwan', 's3_condensed', 's3_pourCondensed', 'yt_s3Condensed', 'fang_effect', 750),
      step: 12,
      after: [10],
      first: '先加炼乳',
      tip: '3.拖动炼乳到紫盆中',
    },
    {
      ...addTo('guo_s3', 's3_milk', 'cj2_daoniunai1', ['s3_potContent', 's3_paopao'], 'milk_effect', 750),
      step: 13,
      after: [],
      first: '先热牛奶',
      tip: '4.拖动牛奶到锅中',
    },
    {
      box: 'guo_s3',
      on: 'ziwan',
      step: 14,
      after: [10, 11, 12, 13],
      first: '先倒热牛奶',
      tip: '5.拖动锅到紫盆中',
      result: [{ sound: 'milk_effect', pour: { s3_pourPot: 'yt_milkLayer' } }, { fadeIn: 'guo2_s3' }],
    },
    { box: 'shaozi_s3', on: 'ziwan', step: 150, first: '先搅匀蛋液', result: [{ sound: 'place_effect', show: 's3_basinStir' }] },
    {
      box: 'jiaoban_box_s3_slide',
      do: 'left',
      times: 2,
      step: 15,
      tip: '6.紫盆左滑搅拌（2次）',
      first: '先搅匀',
      picture: 'shaozi_s3',
      each: [{ sound: 'whisk_effect', pose: 's3_basinStir' }],
      result: [
        { hide: ['s3_basinStir', 'yt1..6', 'yt_s3Sugar', 'yt_s3Condensed'], fadeIn: 's3_batter', home: 'shaozi_s3', unlock: 'ziwan' },
      ],
    },
    // flour into the batter is as good: the bowl goes home, and the batter follows
    ...either(
      { box: 'ziwan', on: 'hongwan', step: 16, first: '先倒蛋液', tip: '7.拖动紫盆到红碗中', result: [pourBatter] },
      {
        box: 'hongwan',
        on: 'ziwan',
        keep: true,
        after: [15],
        picture: false,
        result: [
          { from: { hongwan: { y: 0 } }, for: 0.6 },
          { hide: 'ziwan', ...pourBatter },
        ],
      },
    ),
    {
      box: 'shaozi_s3',
      on: 'hongwan',
      first: '先搅匀',
      step: 160,
      after: [16],
      result: [{ sound: 'place_effect', show: 'cj2_jiaoban_s3_hongwan' }],
    },
    {
      box: 's3_scoopArea',
      do: 'left',
      first: '先搅匀',
      times: 2,
      keep: true,
      step: 17,
      tip: '8.红碗左滑搅拌（2次）',
      picture: 'shaozi_s3',
      each: [{ sound: 'whisk_effect', pose: 'cj2_jiaoban_s3_hongwan' }],
      result: [{ hide: ['cj2_jiaoban_s3_hongwan', 'mianfen'], show: 's3_ladle' }],
    },
    ...pancake(1, [18, 19, 20, 21], ['9.红碗下滑（舀面糊）', '10.拖动勺子到平底锅中', '11.平底锅右滑卷蛋皮', '12.拖动勺子左滑']),
    ...pancake(2, [181, 191, 202, 212], [undefined, undefined, '13.拖动勺子右滑']),
    stove({ n: 3, off: 's3_diancilu_close_btn', sound: 'switch_effect', result: [{ show: 's3_done', wait: 0.3 }] }),
  ],
};

/** Scoop batter, pour it, roll the pancake from both sides, and lay it on the plate. */
function pancake(n: number, [scoop, pour, right, left]: number[], tips: (string | undefined)[]): PlanMove[] {
  const sound = n === 1 ? 'fang_effect' : 'place_effect';
  return [
    {
      box: 's3_scoopArea',
      do: 'down',
      first: '先舀面糊',
      keep: true,
      step: scoop,
      tip: tips[0],
      picture: 's3_ladle',
      result: [
        { sound, hide: 's3_ladle', play: 'cj2_shaozi' },
        n === 1
          ? { hide: 's3_bowlBatter', show: 's3_halfBatter', home: 'shaozi_mianhu' }
          : { hide: 's3_halfBatter', home: 'shaozi_mianhu' },
      ],
    },
    {
      box: 'shaozi_mianhu',
      on: 'guo2_s3',
      first: '先倒勺里的面糊',
      step: pour,
      appears: false,
      tip: tips[1],
      result: [
        { sound: 'stir_effect', pour: { cj2_shaozi19: 'yt_mianhu' } },
        { fadeIn: 's3_panCrepe', for: 2.3, meanwhile: n === 1 ? [{ from: { die_s3: { x: 750 } }, for: 0.5 }] : [] },
        { hide: 'yt_mianhu', show: 'shaozi_s3_guo' },
      ],
    },
    {
      box: 's3_rollArea',
      do: 'right',
      first: '先卷起来',
      keep: true,
      step: right,
      tip: tips[2],
      picture: 'shaozi_s3_guo',
      result: [{ sound: 'place_effect', hide: 's3_panCrepe', show: 'mianhu_gan2', by: { shaozi_s3_guo: { x: 230 } } }],
    },
    {
      box: 's3_rollArea',
      do: 'left',
      first: '先卷起来',
      keep: true,
      step: left,
      tip: tips[3],
      picture: 'shaozi_s3_guo',
      result: [
        { sound, hide: 'mianhu_gan2', from: { [`s3_crepe${n}`]: { angle: 80, scale: -0.5 } }, by: { shaozi_s3_guo: { x: -230 } } },
        { hide: 'shaozi_s3_guo' },
      ],
    },
    {
      box: `s3_crepe${n}`,
      on: 'die_s3',
      first: '先装盘',
      step: 'own',
      result: [{ sound: 'place_effect', show: `s3_plateCrepe${n}`, fadeIn: n === 1 ? 's3_ladle' : [] }],
    },
  ];
}

/** Both rolls are alike: whichever comes first is pressed first. */
const rolls: Name[] = ['s4_sheet1', 'danjuan2'];

/** Each door has its own side to which it opens. */
const door = (box: Name, way: 'left' | 'right', step: number, after: number[], first: string, tip: string, moved: Beat): PlanMove => ({
  box,
  do: way,
  keep: true,
  step,
  after,
  first,
  tip,
  result: [{ sound: 'slide_effect', ...moved }],
});

const pressIceCream: PlanScene = {
  next: 's4_next',
  tickRest: 2,
  moves: [
    {
      box: 'wan_s4',
      on: 'hongwan_s4',
      first: '先倒草莓酱',
      step: 23,
      tip: '1.拖动草莓酱到红碗中',
      after: [],
      result: pourJam('s4_pourBowl', 's4_bowlMix'),
    },
    {
      box: 's4_beater',
      held: 's4_beater/sp',
      away: 's4_beater/hide',
      on: 'hongwan_s4',
      first: '先打发奶油',
      step: 24,
      tip: '2.拖动打蛋器到红碗中',
      result: [
        { sound: 'beat_effect', loop: 'cj3_dadanqi', fadeIn: 's4_bowlBeaten', for: 1.2 },
        { home: 's4_beater', by: { s4_beater: { x: 750 } }, for: 0.4 },
      ],
    },
    door('bingxiang', 'right', 25, [], '先打开冰箱', '3.冰箱右滑开门', { hide: 'men' }),
    {
      box: 'hongwan_s4',
      on: 'bingxiang',
      first: '先冰奶油',
      step: 26,
      after: [24, 25],
      tip: '4.拖动红碗到冰箱中',
      result: [{ sound: 'fang_effect', show: 's4_bowlInFridge' }],
    },
    {
      box: 'bingxiang',
      do: 'left',
      first: '先关上冰箱',
      keep: true,
      step: 27,
      tip: '5.冰箱左滑关门',
      result: [
        { sound: ['slide_effect', 'men_effect'], show: 'men' },
        { hum: 'f31956/shizhong_effect', loop: 's4_clock', for: 2 },
      ],
    },
    door('bingxiang', 'right', 28, [27], '先打开冰箱', '6.冰箱右滑开门', { hide: ['men', 's4_bowlInFridge'], home: 'hongwan_s4' }),
    door('men_close', 'left', 29, [], '先打开小门', '7.冰淇淋机左滑开门', { by: { men_close: { x: -150 } } }),
    {
      box: 'hongwan_s4',
      on: 's4_machine',
      first: '先倒奶油',
      step: 30,
      after: [28, 29],
      tip: '8.拖动红碗到冰淇淋机中',
      result: [
        { sound: 'whisk_effect', pour: { s4_pourMachine: 's4_machineFilled' } },
        { hide: ['yt_caomei', 's4_bowlMix', 's4_bowlBeaten'], home: 'hongwan_s4' },
      ],
    },
    door('men_close', 'right', 32, [30], '先关上小门', '10.冰淇淋机右滑关门', { by: { men_close: { x: 150 } } }),
    {
      box: rolls,
      on: 's4_machine',
      first: '先放蛋卷',
      step: 33,
      tip: '11.拖动蛋卷到冰淇淋机上',
      result: [{ sound: 'place_effect', show: 'danquan_finish' }],
    },
    { box: rolls, on: 's4_machine', first: '先放蛋卷', step: 330, result: [{ sound: 'place_effect', show: 'danquan_finish2' }] },
    {
      box: 's4_lever',
      do: 'down',
      first: '先拉把手',
      keep: true,
      step: 34,
      after: [33],
      tip: '12.把手下滑挤冰淇淋',
      picture: 's4_bashou',
      result: [
        {
          meanwhile: [
            { by: { hongwan_s4: { x: -750 } }, for: 0.8 },
            { from: { s4_tray: { x: 750 } }, for: 0.5 },
          ],
        },
        ...pressOnto('danquan_finish', 's4_wei1', 'press_effect'),
      ],
    },
    {
      box: 's4_lever',
      do: 'down',
      first: '先拉把手',
      keep: true,
      step: 342,
      after: [34, 330],
      picture: 's4_bashou',
      result: pressOnto('danquan_finish2', 's4_wei2', 'bing_effect'),
    },
    {
      box: 'wan_s4',
      on: 'danquan_finish',
      first: '先给蛋卷淋草莓酱',
      step: 35,
      after: [34],
      tip: '13.拖动草莓酱到蛋卷上',
      result: pourJam('s4_sauce1', 'danquan_finish/s4_sauce'),
    },
    {
      box: 'wan_s4',
      on: 'danquan_finish2',
      first: '先给右边淋草莓酱',
      step: 352,
      after: [342],
      result: pourJam('cj3_daojiang1_352', 'danquan_finish2/s4_sauce'),
    },
    ...top('danquan_finish', [35], [36, 37], ['14.拖动饼干到蛋卷上', '15.拖动巧克力棒到蛋卷上']),
    ...top('danquan_finish2', [352, 36, 37], [362, 372]),
    // the cream is out, so nobody has to close it, but some will
    {
      box: 'bingxiang',
      do: 'left',
      keep: true,
      step: 31,
      after: [28],
      optional: true,
      guide: false,
      picture: false,
      tip: '9.冰箱左滑关门',
      result: [{ sound: 'men_effect', show: 'men' }],
    },
  ],
  leave: [{ copy: { danquan_finish: 's5_die1', danquan_finish2: 's5_die2' } }],
};

/** Some jam runs out of the bowl, which then holds less. */
function pourJam(vessel: Name, layer: Name): Beat[] {
  return [
    { sound: 'whisk_effect', pour: { [vessel]: layer } },
    { home: 'wan_s4', by: { 'wan_s4/yt': { scale: -0.25 } } },
  ];
}

/** The lever goes down, ice cream runs onto the roll, and the roll comes to its place on the table. */
function pressOnto(roll: Name, place: Name, sound: string): Beat[] {
  return [
    { sound, by: { s4_bashou: { angle: -100 } }, for: 0.2 },
    { by: { [`${roll}/s4_fill`]: { fill: 1 } }, for: 1 },
    { by: { s4_bashou: { angle: 100 } }, for: 1 },
    { to: { [roll]: place }, for: 0.3 },
    { to: { [roll]: { scale: 0.8 } }, fadeIn: `${roll}/s4_plate` },
  ];
}

/** Biscuits and chocolate sticks are alike too: any of them will do. */
function top(roll: Name, after: number[], [biscuit, chocolate]: number[], tips: string[] = []): PlanMove[] {
  const side = roll === 'danquan_finish' ? '左边' : '右边';
  return [
    {
      box: ['bingan', 's4_biscuit2'],
      on: roll,
      step: biscuit,
      after,
      first: `先给${side}放饼干`,
      tip: tips[0],
      result: [{ sound: 'place_effect', fadeIn: `${roll}/s4_biscuit` }],
    },
    {
      box: ['qklb', 'qklb2'],
      on: roll,
      step: chocolate,
      after,
      first: `先给${side}放巧克力棒`,
      tip: tips[1],
      result: [{ sound: 'place_effect', fadeIn: `${roll}/s4_choco` }],
    },
    { after: [biscuit, chocolate], result: [{ sound: 'finish_effect', show: `${roll}/s4_sparkle`, wait: 0.6 }] },
  ];
}

/** Both rolls at once, from the right. */
function bite(n: number, fill: number, away: Names): Beat[] {
  const ofBoth = (part: Name) => ['danquan_finish', 'danquan_finish2'].map(roll => `${roll}/${part}`);
  return [
    { wait: 0.5 },
    {
      hide: [n === 1 ? 's4_roll' : 's4_bitten1', ...eachName(away)].flatMap(ofBoth),
      show: ofBoth(`s4_bitten${n}`),
      to: Object.fromEntries(ofBoth('s4_fill').map(cream => [cream, { fill }])),
      for: 0.1,
    },
  ];
}

const eat: PlanScene = {
  tick: false,
  enter: [
    { hide: 's5_die1..2', into: { danquan_finish: 's5_wei1', danquan_finish2: 's5_wei2' }, show: 's5_caidai', pose: 'cj4' },
    {
      sound: 'f32070/shuitayao_effect',
      loop: ['s5_nv,animation2', 's5_nan,animation2', 'cj4,animation2'],
      meanwhile: [...bite(1, 0.5, ['s4_choco', 's4_sauce/jiang3']), ...bite(2, 0.3, 's4_sauce/jiang2')],
    },
  ],
};

/** Strawberry egg rolls: pick strawberries, cook jam, roll two thin pancakes, press ice cream onto them. */
export class Level32604 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    endRest: 3,
    texts: true,
    tells: { lastStep: 'game_success1' },
    scenes: [pick, cookJam, makePancakes, pressIceCream, eat],
  };
}
registerComponent('Level-32604', Level32604);
