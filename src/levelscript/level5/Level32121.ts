import { registerComponent } from '../../engine/index.ts';
import { customers, reunion } from '../common/kit/customers.ts';
import { freeMoves, overBin } from '../common/kit/freeMoves.ts';
import { atLeast } from '../common/kit/gestures.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { say } from '../common/say.ts';
import { ItemType, JUICE, JuiceBar } from './Level32121.JuiceBar.ts';
import { sliceFruits } from './Level32121.sliceFruits.ts';

const { fruit1, fruit2, fruit3, fruit4, fruit5, baixiangguo, iceCube, tea, milk, drinkStraw, cubeSugar } = ItemType;
const juiceOf = (fruit: number): number[] => Array(3).fill(fruit + JUICE);

const orders = [
  [...juiceOf(fruit1), iceCube, drinkStraw, fruit3],
  [...juiceOf(fruit4), cubeSugar, cubeSugar, iceCube, drinkStraw],
  [tea, fruit1, fruit2, fruit5, cubeSugar, cubeSugar, baixiangguo, iceCube, drinkStraw],
  [milk, milk, baixiangguo, iceCube, drinkStraw, fruit3],
];

/** Seconds without progress until a hand shows what the customer still wants. */
const PATIENCE = 7;
const free = freeMoves('s2_note', PATIENCE);

const small = { y: 30, scale: -1, opacity: -255 };
const popIn: Beat = { from: { s2_fruit_2: small, s2_fruit_4: small, s2_fruit_9: small }, for: 0.2 };

const { offer, ...wasted } = overBin('s2_waste_bin', -430, 'na_effect');
const cup = { box: 'touch_cup', carry: 's2_cup', ...wasted } satisfies PlanMove;
const jar = { box: 'touch_m_container', carry: 's2_m_up', ...wasted } satisfies PlanMove;
const smallCup = { box: 'touch_small_cup', carry: 's2_small_cup', ...wasted } satisfies PlanMove;

function serveDrinks(bar: JuiceBar): PlanScene {
  const emptyCup: Beat[] = [
    { run: () => bar.emptyCup(), reset: 's2_cup' },
    { from: { s2_cup: { x: -600 } }, for: 0.4 },
  ];
  const queue = customers({
    actors: 'roles',
    way: { from: -700, to: -700 },
    signs: 'bubbles',
    sign: { sound: 'f32565/diancan_effect', ask: 's2_ask' },
    feelings: 's2_actor_ax',
    rounds: 3,
    orders,
    itemsOf: () => bar.cup,
    goods: { ...cup, on: 'touch_actor' },
    hands: 's2_hand',
    taken: [
      { run: level => complain(level, bar) },
      // a wrong drink is held too, while he shows what he thinks of it
      { run: level => void (queue.isWaiting(level) && level.play([{ copy: { s2_cup: 's2_hand' }, wait: 2.2 }, { reset: 's2_hand' }])) },
      ...emptyCup,
    ],
    next: [
      { run: () => bar.welcome(), reset: ['s2_machine', 's2_small_cup', 's2_passion'], hide: 'touch_fruit_8', lock: jar.box },
      // from the second customer on there is everything; at the party nobody needs more fruit
      { show: ['touch_bxg_lid', 'touch_later', 's2_later'], run: level => bar.isOpen && level.play([popIn]) },
    ],
  });
  return {
    enter: [
      {
        save: ['s2_machine', 's2_m_up', 's2_small_cup', 's2_passion'],
        lock: jar.box,
        meanwhile: queue.enter,
        from: { s2_cup: { x: -600 }, s2_first: { y: 30, opacity: -255 } },
        for: 0.5,
      },
      { save: 's2_cup' },
    ],
    guide: PATIENCE,
    moves: [
      ...queue.moves,
      ...throwAway(cup, () => bar.isCupWrong, [{ run: level => bar.hasDrink && level.playLevelSound('daoshui_effect') }, ...emptyCup]),
      ...throwAway(jar, () => bar.isJarWrong, [
        { run: level => level.play(runOut('s2_m_up', bar.juice, 'daoshui_effect')) },
        { run: () => bar.emptyJar(), reset: 's2_m_up' },
      ]),
      ...throwAway(smallCup, () => bar.isSmallCupWrong, [
        { run: level => level.play(runOut('s2_small_cup', bar.smallCup, 'daozhi_effect')) },
        { run: () => bar.fillSmallCup(0), reset: 's2_small_cup' },
      ]),
      ...useMachine(bar),
      ...useBarrels(bar),
      ...[1, 2, 3, 4, 9].flatMap(place => takeFruit(bar, place)),
      ...intoJar(bar, cubeSugar, 'touch_cube_sugar', 's2_cube_sugar'),
      ...intoCup(bar, cubeSugar, 'touch_cube_sugar', 's2_cube_sugar', [
        { sound: 'fang_effect', from: { s2_cup_sugar: { y: 60 } }, for: 0.2 },
        { fadeOut: 's2_cup_sugar', for: 0.2 },
      ]),
      ...takePassionFruit(bar),
      ...intoCup(bar, iceCube, 'touch_fruit_5', 'pre_fruit_part_5', [
        { sound: 'bingkuai_effect', copy: { pre_fruit_part_5: 's2_cup_fruits/*' } },
      ]),
      ...intoCup(bar, drinkStraw, 'touch_drink_straw', 'pre_drink_straw', [
        { sound: 'fang_effect', from: { s2_cup_drink_straw: { y: 30 } }, for: 0.2 },
      ]).map(move => ({ ...move, pick: [{ sound: 'naqi_effect' }] })),
    ],
    leave: reunion({ actors: 'roles', count: 4, party: 's2_party', place: { y: 365, scale: 0.75 } }),
  };
}
/** It is read while he is angry. */
function complain(level: PlanLevel, { complaint }: JuiceBar): void {
  if (complaint) void say(level.nodeOf('s2_note'), complaint, 5);
}

/** The bin is out of sight, so a hand shows the way at once. */
const throwAway = (move: PlanMove, wanted: () => boolean, each: Beat[]): PlanMove[] =>
  free({ ...move, on: 'touch_waste_bin', offer, guide: true, unless: () => undefined, wanted, each });

/** A drink runs out of its vessel over the bin, which stays up for it. */
const runOut = (vessel: Name, drink: number, sound: Sound): Beat[] =>
  drink ? [{ sound, hide: vessel, play: `pre_wa_pour_anim${drink}`, ...offer, for: 0.1, wait: 0.2 }, { meanwhile: wasted.put }] : [];

/** Lid up, fruit in, lid down, switch on; then lid up again, and the jar is poured into the cup. */
function useMachine(bar: JuiceBar): PlanMove[] {
  const turnLid = (way: 1 | -1): Beat[] => [
    {
      run: () => bar.turnLid(way > 0),
      sound: 'gaizi_effect',
      hide: 's2_note',
      // round its hinge
      by: { s2_m_lid: { x: 29 * way, y: 61 * way, angle: -50 * way } },
      // under a closed lid the jar stays where it is
      [way > 0 ? 'unlock' : 'lock']: jar.box,
    },
  ];
  /** It waits for the machine, and nothing else waits for it. */
  const openLater: Beat = {
    run: async level => {
      await level.eachFrame(() => !bar.isBlending);
      if (!bar.isLidOpen) await level.play(turnLid(1));
    },
  };
  const lid = { box: 'touch_m_cover', step: 0, keep: true } satisfies PlanMove;
  const open: PlanMove = { ...lid, do: 'up', when: () => !bar.isLidOpen, each: turnLid(1) };
  const close: PlanMove = { ...lid, do: 'down', when: () => bar.isLidOpen, each: turnLid(-1) };
  return [
    { ...open, guide: PATIENCE, when: () => !bar.isLidOpen && !bar.isBlending && bar.needsJar },
    { ...close, guide: PATIENCE, when: () => bar.isLidOpen && bar.wantsJuice && !bar.hasJuice && bar.isJarFull },
    { ...open, when: () => bar.isBlending, each: [{ meanwhile: [openLater] }] },
    open,
    close,
    ...free({
      box: 'touch_switch',
      unless: () => bar.notJuiced(),
      wanted: () => bar.wantsJuice,
      // the cup can be filled meanwhile
      each: [{ meanwhile: [{ run: level => makeJuice(level, bar) }] }],
      // it clicks in any case
    }).map(({ each = [], ...move }) => ({ ...move, each: [{ sound: 'kaiguan_effect' }, ...each] })),
    ...free({
      ...jar,
      on: 'touch_cup',
      unless: () => bar.notPoured(),
      wanted: () => bar.wantsJuice,
      each: [{ run: () => bar.pourJuice() }, pour(bar, 's2_m_up', 'daozhi_effect'), { reset: 's2_m_up' }],
    }),
  ];
}

/** Three lamps tell how far it is. */
async function makeJuice(level: PlanLevel, bar: JuiceBar): Promise<void> {
  bar.isBlending = true;
  await level.play([
    {
      show: 's2_m_switch_light',
      hum: 'zhazhi_effect',
      shake: 's2_m_up',
      fadeOut: 's2_m_fruits',
      fadeIn: `s2_m_up/juice${bar.fruits.at(-1)}`,
      meanwhile: [1, 2, 3].flatMap((n): Beat[] => [{ wait: 0.7 }, { show: `s2_m_pb/${n}` }]),
      for: 2.3,
    },
    { hide: ['s2_m_switch_light', 's2_m_pb/1..3'] },
  ]);
  bar.isBlending = false;
  bar.hasJuice = true;
}

/** Milk and tea are carried in a small cup. */
function useBarrels(bar: JuiceBar): PlanMove[] {
  const fill = (drink: number, name: string, sound: Sound): PlanMove[] => {
    const below = `s2_bucket_${name}_sc`;
    const running = [below, `s2_bucket_${name}_open`];
    return free({
      ...smallCup,
      on: `touch_bucket_${name}`,
      unless: () => (bar.smallCup ? '小杯已经满了' : undefined),
      wanted: () => !bar.wantsJuice && bar.wants(drink),
      each: [
        { run: () => bar.fillSmallCup(drink) },
        { sound, hide: 's2_small_cup', show: running, from: { [`${below}/1`]: { fill: -1 } }, for: 0.6 },
        { hide: running, show: ['s2_small_cup', `s2_sc_${name}`] },
      ],
    });
  };
  return [
    ...free({
      ...smallCup,
      on: 'touch_cup',
      unless: () => bar.notAdded(),
      wanted: () => bar.wants(bar.smallCup),
      each: [{ run: () => bar.addSmallCup() }, pour(bar, 's2_small_cup', 'daoshui_effect'), { reset: 's2_small_cup' }],
    }),
    ...fill(milk, 'milk', 'daoshui_effect'),
    ...fill(tea, 'tea', 'daozhi_effect'),
  ];
}

/** What the cup has got now runs out of a vessel over it. */
const pour = (bar: JuiceBar, vessel: Name, sound: Sound): Beat => ({
  run: level =>
    level.play([
      {
        sound,
        hide: vessel,
        play: `pre_pour_anim${bar.drink}`,
        meanwhile: [{ wait: 0.3 }, { run: level => fillCup(level, bar) }],
      },
    ]),
});

/** Up to where its contents reach; sugar lies at the bottom. */
const fillCup = (level: PlanLevel, { drink, level: height, sugars }: JuiceBar): Promise<void> | undefined =>
  drink
    ? level.play([
        {
          show: [`s2_cup/drink${drink}`, sugars ? `s2_cup_sugars/1..${Math.min(3, sugars)}` : []].flat(),
          to: { [`s2_cup/drink${drink}`]: { fill: height } },
          for: 0.5,
        },
      ])
    : undefined;

/** There is always another one of what lies at a station. It counts where the finger is. */
const intoCup = (bar: JuiceBar, item: number, box: Name, carry: Name, each: Beat[]): PlanMove[] =>
  free({
    box,
    carry,
    on: 'touch_cup',
    within: 0,
    unless: () => bar.notInCup(item),
    wanted: () => bar.wants(item),
    each: [{ run: () => bar.cup.push(item) }, ...each, { meanwhile: [{ run: level => fillCup(level, bar) }] }],
  });
const intoJar = (bar: JuiceBar, item: number, box: Name, carry: Name): PlanMove[] =>
  free({
    box,
    carry,
    on: 'touch_m_mouth',
    within: 0,
    unless: () => bar.notInJar(item),
    wanted: () => bar.wantsJuice && bar.wants(item + JUICE),
    each: [{ sound: 'fang_effect', copy: { [carry]: 's2_m_fruits/*' }, run: () => bar.jar.push(item) }],
  });

/** The first slice of orange sits on the cup's rim. */
function takeFruit(bar: JuiceBar, place: number): PlanMove[] {
  const item = place === 9 ? fruit5 : place;
  const box = `touch_fruit_${place}`;
  const piece = `pre_fruit_part_${place}`;
  const isOnRim = () => item === fruit3 && bar.cup.indexOf(item) === bar.cup.length - 1;
  const lay = (): Beat => (isOnRim() ? { from: { s2_cup_orange: { y: 30 } }, for: 0.2 } : { copy: { [piece]: 's2_cup_fruits/*' } });
  return [
    ...intoJar(bar, item, box, piece),
    ...intoCup(bar, item, box, piece, [{ sound: 'fang_effect', run: level => level.play([lay()]) }]),
  ];
}

function takePassionFruit(bar: JuiceBar): PlanMove[] {
  const lid: PlanMove = {
    box: 'touch_bxg_lid',
    do: 'up',
    step: 0,
    keep: true,
    each: [{ sound: 'gaizi_effect', hide: 'touch_bxg_lid', show: 'touch_fruit_8', by: { s2_bxg_lid: { y: 50, opacity: -255 } } }],
  };
  return [
    { ...lid, guide: PATIENCE, when: () => bar.wants(baixiangguo) },
    lid,
    // it is poured, so its rim over the cup is enough
    ...intoCup(bar, baixiangguo, 'touch_fruit_8', 'pre_fruit_part_8', [
      { sound: 'guorou_effect', pour: { pre_bxg_anim: 's2_cup_bxg' } },
    ]).map(move => ({ ...move, within: undefined })),
  ];
}

/** A juice bar at the beach: cut the fruit that is thrown up, then mix what four customers want. */
export class Level32121 extends StepLevel {
  override readonly plan: Plan = {
    tells: { lastTick: 'game_success1' },
    fade: 0.5,
    swipe: atLeast(60),
    pickSound: 'na_effect',
    scenes: [
      {
        enter: [{ meanwhile: [{ from: { 's1_top_item1..6': { y: 50, opacity: -255 } }, for: 0.5 }], run: sliceFruits }],
        leave: [{ wait: 1 }],
      },
      serveDrinks(new JuiceBar(orders)),
    ],
  };
}
registerComponent('Level-32121', Level32121);
