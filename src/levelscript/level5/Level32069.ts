import { registerComponent } from '../../engine/index.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

/** Pink, yellow and mint; each has its column in every scene. */
const COLOURS = [1, 2, 3];
const ROWS = [1, 2];

const grindAlmonds: PlanScene = {
  next: 'cj1_next',
  moves: [
    { box: 'cj1_sugarBox', on: 'blenderNode', step: 1, after: [], first: '先加糖', result: [{ pour: { cj1_sugarSk: 'blenderSugar' } }] },
    {
      box: 'almondBox',
      on: 'blenderNode',
      step: 2,
      after: [],
      first: '先加杏仁',
      result: [
        { from: { blenderAlmond1: { y: 180 } }, for: 0.3 },
        { hide: 'blenderAlmond1', show: 'blenderAlmond2' },
      ],
    },
    {
      box: 'blenderLidBox',
      on: 'blenderNode',
      step: 3,
      after: [1, 2],
      first: '先盖上盖子',
      result: [
        { from: { blenderLid1: { y: 120 } }, for: 0.3, wait: 0.2 },
        { hide: ['blender', 'blenderSugar', 'blenderAlmond2', 'blenderLid1'], sound: 'jiaobanji_effect', loop: 'blenderSk1', for: 1.5 },
        { sound: 'jiaobanji_effect', loop: 'blenderFine', for: 1.5 },
        { show: 'blenderBox' },
      ],
    },
    { box: 'strainerBox', on: 'cj1_bowlNode', first: '先放筛子', result: [{ show: 'cj1_strainerSk' }] },
    {
      box: 'blenderBox',
      on: 'cj1_bowlNode',
      appears: false,
      result: [{ play: 'blenderSk2', home: 'blenderLidBox', fadeIn: 'cj1_heap', for: 0.9 }, { show: 'blender' }],
    },
    {
      box: 'slideBox',
      do: 'side',
      times: 3,
      picture: 'cj1_strainerSk',
      each: [
        { show: 'cj1_powder', by: { cj1_strainerSk: { x: 35 }, cj1_powder: { scale: 0.23 } }, for: 0.12 },
        { by: { cj1_strainerSk: { x: -70 }, cj1_heap: { scale: -0.3 } }, for: 0.2 },
        { by: { cj1_strainerSk: { x: 35 } }, for: 0.12 },
      ],
      result: [{ by: { cj1_strainerSk: { y: 200 } }, fadeOut: 'cj1_strainerSk', for: 0.4 }],
    },
  ],
};

/** A bowl gets batter and colour, is stirred, and fills a bag. The three do so side by side. */
function tint(n: number): PlanMove[] {
  const bowl = `cj2_colorBowl${n}`;
  const on = `${bowl}/box`;
  const batter = [`${bowl}/colorBowlSauce1`, `${bowl}/colorBowlSauce2`];
  const mixed = `${bowl}/colorBowlMixed`;
  const [poured, coloured, stirred] = [130 + n, 13 + n, 120 + n];
  return [
    {
      box: 'spoonBox2',
      on,
      within: 'middle',
      step: poured,
      after: [11, 12],
      first: '先把面糊倒进空碗',
      keep: true,
      appears: false,
      result: [
        { hide: 'spoonBox2', play: `${bowl}/spoonSk1` },
        { fadeIn: batter[0], home: 'spoonBox1', reopen: [12] },
      ],
    },
    {
      box: `colorBox${n}`,
      on,
      step: coloured,
      after: [poured],
      first: '先滴色素',
      result: [{ play: `${bowl}/pigmentSk` }, { fadeIn: batter[1] }],
    },
    {
      box: 'spoonBox1',
      on,
      within: 'middle',
      step: stirred,
      after: [coloured],
      first: '先搅匀',
      keep: true,
      appears: false,
      quiet: true,
      result: [
        { hide: 'spoonBox1', sound: 'jiaoban_effect', loop: `${bowl}/spoonSk2`, fadeOut: batter, fadeIn: mixed, for: 1.8 },
        { home: 'spoonBox1' },
      ],
    },
    {
      box: 'pipingBagBox1..3',
      on,
      within: 'middle',
      step: 170 + n,
      after: [stirred],
      result: [
        { show: `${bowl}/pipingBagSk1`, to: { [mixed]: { scale: 0.7 } }, for: 1 },
        { hide: `${bowl}/pipingBagSk1`, loop: `${bowl}/pipingBagSk2`, to: { [mixed]: { scale: 0 } }, for: 1 },
        { fadeOut: bowl, fadeIn: `cj2_pipingBag${n}` },
      ],
    },
  ];
}

const tintBatter: PlanScene = {
  next: 'cj2_next',
  moves: [
    { box: 'cj2_bowlBox', on: 'cj2_bowlNode', first: '先倒杏仁粉', result: [{ pour: { cj2_powderSk: 'cj2_bowlPowder' } }] },
    {
      box: 'stirrerBox1',
      on: 'cj2_bowlNode',
      step: 8,
      first: '先搅匀',
      result: [whisk(['cj2_bowlPowder', 'cj2_bowlWater'], 'cj2_sauce1'), { show: 'stirrerBox2' }],
    },
    { box: 'cj2_sugarBox', on: 'cj2_bowlNode', step: 9, first: '先加糖', result: [{ pour: { cj2_sugarSk: 'cj2_bowlSugar' } }] },
    { box: 'cj2_saltBox', on: 'cj2_bowlNode', step: 10, after: [8], first: '先加盐', result: [{ pour: { cj2_saltSk: 'cj2_bowlSalt' } }] },
    {
      box: 'stirrerBox2',
      on: 'cj2_bowlNode',
      first: '先搅匀',
      step: 11,
      after: [9, 10],
      result: [
        whisk(['cj2_bowlSugar', 'cj2_bowlSalt', 'cj2_sauce1'], 'cj2_sauce2'),
        { to: { cj2_bowlNode: { x: -190, y: 330, scale: 0.75 } }, for: 0.4 },
        { fadeIn: ['cj2_colorBowl1..3', 'cj2_pipingBagRoot', 'spoonBox1'] },
      ],
    },
    {
      box: 'spoonBox1',
      on: 'cj2_bowlNode',
      first: '先舀面糊',
      within: 'middle',
      step: 12,
      // there are three spoonfuls
      when: level => !level.nodeOf('cj2_sauce2/3').active,
      optional: true,
      keep: true,
      appears: false,
      quiet: true,
      result: [
        { sound: 'wa_effect', hide: ['spoonBox1', 'cj2_sauce2/0..3'] },
        { show: 'cj2_sauce2/@', home: 'spoonBox2' },
      ],
    },
    ...COLOURS.flatMap(tint),
    { after: [121, 122, 123], result: [{ hide: 'spoonBox1' }] },
  ],
};

function whisk(before: Name[], after: Name): Beat {
  return { loop: 'cj2_stirrerSk', fadeOut: before, fadeIn: after, for: 2 };
}

/** A bag goes from place to place by itself, and is squeezed on each. */
function pipe(bag: Name, places: Name[], squeeze: (place: Name) => Beat[]): Beat[] {
  return [
    { to: { [bag]: places[0] }, for: 0 },
    { loop: `${bag}/0` },
    ...places.flatMap(place => [{ to: { [bag]: place }, for: 0.5 }, ...squeeze(place)]),
    { hide: `${bag}/0` },
  ];
}
const grow = (blob: Name, sound: Sound): Beat => ({ sound, show: blob, to: { [blob]: { scale: 1 } }, for: 0.8 });

const BUBBLES = ['bubbleSk1..2', 'bubbleSk3', 'bubbleSk4..5'];

const pipeShells: PlanScene = {
  next: 'cj3_next',
  moves: [
    ...COLOURS.map(
      (n): PlanMove => ({
        box: `cj3_colorpipingBox${n}`,
        on: `circleRootRoot/circleRow${n}`,
        step: 180 + n,
        after: [],
        picture: [`cj3_colorpipingBox${n}`, `circleRootRoot/circleRow${n}/circle1`],
        alongside: true,
        quiet: true,
        each: [
          ...pipe(`cj3_colorpiping${n}`, eachName(`circleRootRoot/circleRow${n}/circle1..4`), place => [
            grow(`${place}/cream1`, 'jihuadai_effect'),
            { meanwhile: [{ fadeOut: `${place}/cream1`, fadeIn: `${place}/cream2`, for: 1 }] },
          ]),
          { fadeIn: BUBBLES[n - 1] },
        ],
      }),
    ),
    {
      box: 'toothPickBox',
      on: BUBBLES,
      step: 19,
      after: [],
      times: 5,
      // they come with each row that is piped
      when: level => eachName(BUBBLES).some(bubble => level.nodeOf(bubble).active),
      each: [{ to: { bubbleSk$: { scale: 1.7 } }, fadeOut: 'bubbleSk$', for: 0.3 }],
    },
  ],
  leave: [
    {
      hum: 'f31956/shizhong_effect',
      loop: 'clockSk',
      fadeOut: COLOURS.map(n => `circleRootRoot/circleRow${n}/circle1..4/cream2/gloss`),
      for: 2,
    },
  ],
};

const bake: PlanScene = {
  next: 'cj4_next',
  moves: [
    { box: 'switchBox', picture: 'switch1', first: '先按下烤箱的开关', result: [{ hide: 'switch1', show: 'switch2' }] },
    { box: 'paperBox', on: 'paperNode', first: '先放油纸', result: [{ show: 'paperOnTray' }] },
    {
      box: 'trayBox1',
      do: 'up',
      picture: 'tray',
      result: [
        { to: { tray: { y: 265, scale: 0.52 } }, for: 0.5 },
        { hide: ['ovenWaitNode', 'tray'], show: ['ovenSk', 'ovenProgressRoot'] },
        { to: { ovenProgressBar: { fill: 1 } }, fadeOut: 'ovenSk/rising', fadeIn: 'ovenSk/risen', for: 3 },
        {
          sound: 'f31935/kaoxiangwancheng_effect',
          hide: ['ovenSk', 'ovenProgressRoot', 'switch2', 'paperOnTray'],
          show: ['ovenWaitNode', 'switch1', 'tray', 'bakedOnTray'],
        },
      ],
    },
    {
      box: 'trayBox2',
      do: 'down',
      picture: 'tray',
      result: [{ loop: 'cj4_smokeSk', to: { tray: { y: -110, scale: 1 } }, for: 0.5, wait: 0.8 }],
    },
  ],
};

const rowOf = (row: number | '$'): Name => `cj5_circleRootRoot/circleRow${row}`;

function turn(level: PlanLevel, { box }: { box: Name }): Promise<void> {
  const sound = box.endsWith('circle1_2') ? 'fanmian_effect' : 'fangbing_effect';
  return level.play([{ sound, hide: `${box}/face1`, play: `${box}/jumpSk` }, { show: `${box}/face2` }]);
}

const fill: PlanScene = {
  next: 'cj5_next',
  moves: [
    ...ROWS.flatMap((row): PlanMove[] => {
      const shells = eachName(`${rowOf(row)}/circle1..3_2`);
      return [
        {
          box: shells,
          do: 'touch',
          step: 240 + row,
          after: [],
          first: '先翻烤盘里的饼壳',
          times: 3,
          keep: true,
          alongside: true,
          quiet: true,
          each: [{ run: turn }],
        },
        {
          box: `cj5_colorpipingBox${row}`,
          on: rowOf(row),
          step: 250 + row,
          first: '先挤奶油',
          astray: row === 1 ? '这袋挤在上面一排' : '这袋挤在下面一排',
          alongside: true,
          quiet: true,
          each: [
            // a lid that came too early would hide the cream
            { hide: 'cj5_topRow', show: 'cj5_waiting' },
            ...pipe(`cj5_colorpiping${row}`, shells, shell => [grow(`${shell}/cream`, row === 1 ? 'jihuadai_effect' : 'jinaiyou_effect')]),
          ],
        },
      ];
    }),
    {
      after: [251, 252],
      result: [{ hide: 'cj5_waiting', show: 'cj5_topRow', by: { cj5_dishRoot: { y: -1000 }, cj5_circleRootRoot: { x: 80 } }, for: 0.5 }],
    },
    ...COLOURS.map(
      (n): PlanMove => ({
        box: `cj5_circle${n}_1..2`,
        on: ROWS.map(row => `${rowOf(row)}/circle${n}_2/top${row}`),
        step: 'own',
        after: [251, 252],
        times: 2,
        land: true,
        quiet: true,
        each: [
          { wait: 0.3 },
          { sound: 'fangbing_effect', wait: 0.1 },
          { to: { [`${rowOf('$')}/circle${n}_2`]: `cj5_dish${n}/slot$` }, for: 0.4 },
          { hide: `${rowOf('$')}/circle${n}_2`, show: `cj5_dish${n}/slot$` },
        ],
      }),
    ),
  ],
};

const serve: PlanScene = {
  next: 'cj6_next',
  moves: COLOURS.map(
    (n): PlanMove => ({
      box: `cj6_foodBox${n}_1..2`,
      on: `cj6_dish${n}/*`,
      picture: [`cj6_foodBox${n}_1`, `cj6_stand${n}/jia`],
      step: 'own',
      after: [],
      times: 2,
      land: true,
      result: [{ react: 'otterSk,happy' }],
    }),
  ),
  leave: [
    { by: { cj6_slideOut: { x: 800 } }, for: 0.3 },
    {
      loop: 'cj6_powderSk',
      from: { cj6_powderSk: { x: -570 } },
      for: 2,
      meanwhile: COLOURS.map(n => ({ fadeIn: `cj6_stand${n}/powder`, for: 0.65 })),
    },
    {
      to: { cj6_dishRoot: { y: -190, scale: 1.1 } },
      by: { cj6_stand1: { x: 26 }, cj6_stand2: { y: -50 }, cj6_stand3: { x: -26 } },
      from: { cj6_finishSk: { x: 400 } },
      for: 0.5,
    },
    { sound: 'f31935/xing_effect', loop: 'starSk2', wait: 0.5 },
    { sound: 'f31956/kaixin_effect', loop: ['otterSk,eat', 'cj6_finishSk,eat'], wait: 2 },
  ],
  tick: false,
};

/** Macarons in three colours: grind almonds, tint and pipe the batter, bake, fill, and serve them on cake stands. */
export class Level32069 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    tells: { lastStep: 'levelFinishAnnounce' },
    pickSound: 'naqi_effect',
    effectDict: {
      cj1_sugarBox: 'daofen_effect',
      almondBox: 'daoxingren_effect',
      blenderLidBox: 'gaishang_effect',
      strainerBox: 'naqi_effect',
      blenderBox: 'gua_effect',
      slideBox: 'shai_effect',
      cj2_bowlBox: 'daofen_effect',
      'stirrerBox1..2': 'jiaobanji_effect',
      cj2_sugarBox: 'daotangfen_effect',
      cj2_saltBox: 'daofen_effect',
      spoonBox2: 'shaozi_effect',
      'colorBox1..3': 'diyanliao_effect',
      'pipingBagBox1..3': 'jihuadai_effect',
      pipingBagBox2: 'jinaiyou_effect',
      toothPickBox: 'paopao_effect',
      switchBox: 'kai_effect',
      paperBox: 'fang_effect',
      trayBox1: 'tuopan_effect',
      trayBox2: 'nachu_effect',
    },
    scenes: [grindAlmonds, tintBatter, pipeShells, bake, fill, serve],
  };
}
registerComponent('Level-32069', Level32069);
