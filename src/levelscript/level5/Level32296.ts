import { registerComponent } from '../../engine/index.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

/** One loaf after the other. */
const bothLoaves = (tool: string, layer: string, sounds: [string, string]): Beat[] =>
  sounds.map((sound, i) => ({ sound, loop: `trayBread${i + 1}/${tool}`, fadeIn: `trayBread${i + 1}/${layer}`, for: 2 }));

/** The lowest piece of the banana drops onto the dish. */
const cut: Beat[] = [
  { to: { knifeSk: 'bananerClickBox#' }, for: 0 },
  { play: 'knifeSk', to: { 'cj2_piece#': 'cj2_dishBananer#' }, by: { shadow: { y: 41, width: -8, height: -82 } }, for: 0.3 },
  { hide: 'cj2_piece#', show: 'cj2_dishBananer#' },
];

/** The strip under the finger comes off. The next box, with its arrows, goes to one that is left. */
function pullOff(level: PlanLevel): void {
  const [touch] = level.node.scene!.touches.down;
  const wayTo = (name: Name) => Math.abs(level.nodeOf(name).worldPosition.x - (touch?.x ?? 0));
  const strips = eachName('cj2_peel1..3').filter(name => level.nodeOf(name).active && !level.isGliding(level.nodeOf(name)));
  const [strip, ...left] = strips.sort((a, b) => wayTo(a) - wayTo(b));
  void level.play([{ by: { [strip]: { y: -1300, angle: 25 } }, for: 0.6 }, { hide: strip }]);
  if (left.length) for (const name of eachName('leafBox2..3')) level.nodeOf(name).x = level.nodeOf(left[0]).x;
}

const peel = (box: Name): PlanMove => ({ box, do: 'down', each: [{ run: pullOff }], result: [] });
const slice = (box: Name): PlanMove => ({ box, do: 'side', result: [{ meanwhile: cut }] });

/** Banana bread: pick a bunch, peel and cut a banana, fill two loaves, bake, eat. */
export class Level32296 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    tells: {},
    touchSound: 'naqi_effect',
    effectDict: {
      slideBox: 'ye_effect',
      'leafBox1..3': 'xuepi_effect',
      'bananerClickBox1..7': 'qie_effect',
      dishBox4: 'naqi_effect',
      switchBox1: 'kai_effect',
      trayBox1: 'tuopan_effect',
    },
    scenes: [
      {
        next: 'cj1_next',
        moves: [
          {
            box: 'slideBox',
            do: 'down',
            guide: true,
            result: [
              { to: { cj1_leaf: { angle: -15 } }, for: 0.3 },
              { by: { cj1_leaf: { x: -350, y: -350 } }, fadeOut: 'cj1_leaf', for: 0.5 },
              { hide: 'cj1_bunchShown', show: 'cj1_bananerBox' },
            ],
          },
          {
            box: 'cj1_bananerBox',
            on: 'cj1_basket',
            quiet: true,
            pick: [{ sound: 'naqi_effect', react: 'cj1_bananerSk,zhai', run: level => void level.playClickSound() }],
            result: [{ hide: 'cj1_basket', show: 'cj1_bunch' }],
          },
        ],
      },
      {
        // each box covers more than its strip or its cut, so any stroke over the banana does the next one
        moves: [
          { ...peel('leafBox1'), guide: true },
          ...eachName('leafBox2..3').map(peel),
          { ...slice('bananerClickBox1'), guide: true },
          ...eachName('bananerClickBox2..6').map(slice),
          {
            box: 'bananerClickBox7',
            do: 'side',
            result: [
              ...cut,
              { hide: 'shadow', to: { cj2_piece8: 'cj2_dishBananer8' }, for: 0.2 },
              { hide: 'cj2_piece8', show: 'cj2_dishBananer8' },
            ],
          },
        ],
      },
      {
        next: 'cj3_next',
        moves: [
          {
            box: 'dishBox4',
            on: 'trayArea',
            first: '先放面团',
            result: [
              { show: 'trayBread0', to: { dough1: 'trayBread1', dough2: 'trayBread2' }, for: 0.5 },
              { hide: 'trayBread0', show: 'trayBread1..2' },
            ],
          },
          {
            box: 'brushBox1',
            on: 'trayArea',
            first: '先刷一层蛋液',
            result: [...bothLoaves('brushSk', 'oil1', ['mojiang_effect', 'shua_effect']), { show: 'brushBox2' }],
          },
          {
            box: 'dishBox5',
            on: 'trayArea',
            first: '先放香蕉片',
            result: ['trayBread1', 'trayBread2'].flatMap(loaf =>
              eachName('slice1..3').flatMap((slice): Beat[] => [
                { from: { [`${loaf}/bananerRoot/${slice}`]: { y: 20 } }, for: 0.2 },
                { sound: 'naqi_effect' },
              ]),
            ),
          },
          {
            box: 'brushBox2',
            on: 'trayArea',
            first: '先刷第二层蛋液',
            result: bothLoaves('brushSk', 'oil2', ['shua_effect', 'shua_effect']),
          },
          { box: 'dishBox3', on: 'trayArea', first: '先撒糖', result: bothLoaves('sugarSk', 'sugar', ['tang_effect', 'tang_effect']) },
          { box: 'switchBox1', first: '先按下烤箱的开关', result: [{ hide: 'switch1', show: 'switch2' }] },
          {
            box: 'trayBox1',
            do: 'up',
            result: [
              { to: { tray: { y: 265, scale: 0.68 } }, for: 0.5 },
              { hide: ['trayBread1..2', 'cj3_oven'], show: ['trayBread3', 'ovenCover', 'ovenBar'], wait: 0.5 },
              { loop: 'ovenSk', wait: 1 },
              { to: { ovenProgressBar: { fill: 1 } }, fadeIn: 'ovenCover/baked1..2', for: 3 },
              { hide: 'ovenSk', wait: 0.5 },
              { sound: 'f31935/kaoxiangwancheng_effect', hide: ['switch2', 'ovenBar'], show: 'switch1', wait: 1 },
              { hide: 'ovenCover', show: 'cj3_oven', to: { tray: { y: -110, scale: 1 } }, for: 0.5, wait: 0.5 },
            ],
          },
        ],
      },
      {
        hint: false,
        enter: [
          { pose: 'otterSk' },
          { sound: 'shuita_effect', pose: 'otterSk,animation2' },
          { sound: 'end_effect', loop: ['otterSk,animation3', 'loveSk'], wait: 1 },
        ],
      },
    ],
  };
}
registerComponent('Level-32296', Level32296);
