import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { atLeast } from '../common/kit/gestures.ts';
import type { Beat, Gesture, Plan, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { boilSago } from './Level32565.boilSago.ts';
import { serveDrinks } from './Level32565.serveDrinks.ts';

const chop: Beat = { sound: 'kanshu_effect', pose: 's1_a2', shake: 's1_t3' };

const fellPalm: PlanScene = {
  moves: [
    {
      box: 's1_touch_a',
      guide: true,
      result: [
        { hide: 's1_ft' },
        ...[chop, chop, chop, chop, chop],
        { hide: 's1_a2', by: { s1_t3: { angle: 80 } }, from: { s1_ft: { x: -20, y: 130, angle: -70 } }, for: 0.6 },
        { sound: 'shudao_effect', fadeOut: 's1_t3', fadeIn: 's1_log' },
        { sound: 'n1_effect', react: 's1_a1,animation2', wait: 0.8 },
      ],
    },
  ],
};

/** Three blows of the hoe, between which the player goes on. */
const dig: Beat[] = [1, 2, 0].map(wait => ({ sound: 'wakai_effect', react: 's2_a,animation2', wait }));
const wash: Beat = { sound: 'xi_effect', pose: 's2_xi' };

const digPith: PlanScene = {
  hint: false,
  guide: 3,
  moves: [
    {
      box: 's2_touch_tree',
      times: 3,
      keep: true,
      guide: true,
      each: [
        { to: { s2_a: 's2_dig@' }, for: 0.15 },
        { meanwhile: [{ fadeIn: ['s2_t_k@', 's2_touch_t_y@'], for: 1.7 }] },
        { meanwhile: dig, wait: 0.9 },
      ],
    },
    {
      box: 's2_touch_t_y1..3',
      on: 's2_lan',
      times: 3,
      after: [],
      appears: false,
      each: [{ sound: 'naqi_effect', fill: 's2_f', react: 's2_otter,animation2' }],
    },
  ],
  // washed, it turns into pearls
  leave: [
    { fadeOut: ['s2_lan', 's2_hoe'], ...wash },
    ...[wash, wash],
    { pose: 's2_xi,animation2' },
    { sound: 'f32121/shuitakaixin_effect', play: 's2_xx_a', react: 's2_otter,animation2', wait: 0.2 },
  ],
};

/** How a fruit is opened before it is sliced, and what is heard. The strawberry needs none of it. */
const FIRST_CUTS: Record<number, { do: Gesture; sound: Sound }> = {
  1: { do: 'down', sound: 'qie1_effect' },
  3: { do: 'down', sound: 'qie1_effect' },
  4: { do: 'down', sound: 'qie2_effect' },
  5: { do: 'down', sound: 'huadao_effect' },
  6: { do: 'right', sound: 'bopi_effect' },
};
const FRUITS = [1, 2, 3, 4, 5, 6];

const [knife, ...fruits] = cuttingBoard(
  { on: 's4_touch_ban', knife: 's4_k_a', tool: 's4_touch_knife', press: 's4_press', inside: true },
  ...FRUITS.map(n => {
    const food = { box: `s4_touch_f_${n}`, step: 10 + n };
    const slice = { lies: `s4_touch_c_r_${n}`, do: 'touch', cuts: 5, touches: 1 } as const;
    const open = FIRST_CUTS[n];
    return open ? { ...food, ...open, lies: `s4_c_f_${n}`, press: `s4_press_${open.do}`, cuts: 1, again: slice } : { ...food, ...slice };
  }),
);

const cutFruit: PlanScene = {
  next: 's4_next',
  moves: [
    { ...knife, pick: [{ sound: 'naqidao_effect' }] },
    ...fruits,
    ...FRUITS.map(
      (n): PlanMove => ({
        box: `s4_touch_c_r_${n}`,
        on: `s4_touch_d_${n}`,
        step: 20 + n,
        after: [10 + n],
        appears: false,
        result: [{ sound: 'fang_effect', fadeIn: `s4_fp_${n}` }],
      }),
    ),
  ],
};

/** A drink shop, from the sago palm to five customers. */
export class Level32565 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'game_success1' },
    fade: 0.5,
    swipe: atLeast(60),
    pickSound: 'naqi_effect',
    scenes: [fellPalm, digPith, boilSago(), cutFruit, serveDrinks()],
  };
}
registerComponent('Level-32565', Level32565);
