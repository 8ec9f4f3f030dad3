import { customers, reunion } from '../common/kit/customers.ts';
import { freeMoves, overBin, writeNote } from '../common/kit/freeMoves.ts';
import type { Beat, Name, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { brew } from './Level32565.brew.ts';
import { CupItem, DrinkShop, JELLY } from './Level32565.DrinkShop.ts';
import { JellyPot } from './Level32565.JellyPot.ts';

const { drinkstraw, fruit1, fruit2, fruit3, fruit4, fruit5, fruit6, sago, suannai } = CupItem;

const customerOrders = [
  [sago, fruit4, fruit6],
  [sago, fruit1],
  [fruit2 + JELLY, sago, fruit2],
  [sago, fruit3, fruit4, fruit6],
  [fruit5 + JELLY, sago, fruit5],
].map(order => [...order, suannai, drinkstraw]);

/** Seconds without progress until a hand shows what the customer still wants. */
const PATIENCE = 7;
const free = freeMoves('s5_note', PATIENCE);

const { offer, ...wasted } = overBin('s5_waste_bin', -430, 'naqi_effect');
const cup = { box: 's5_cup', ...wasted } satisfies PlanMove;
const pot = { box: 's5_pot', ...wasted } satisfies PlanMove;
const spoon = { box: 's5_spoon', ...wasted } satisfies PlanMove;
/** With what tells that it boils. */
const potAndStove = ['s5_pot', 's5_light', 's5_clock'];
const squeezer = { box: 's5_zz_spoon', ...wasted } satisfies PlanMove;

const newCup: Beat = { from: { s5_cup: { x: -470 } }, for: 0.5 };
/** Yoghurt and water are tapped by holding the vessel under the barrel. */
const [yoghurt, water] = ['s5_bucket_1', 's5_bucket_2'];

/** Five customers, and on the counter all that they may want. */
export function serveDrinks(shop = new DrinkShop(customerOrders)): PlanScene {
  const queue = customers({
    actors: 'roles',
    way: { from: -700, to: -700 },
    signs: 'bubbles',
    sign: { sound: 'diancan_effect', ask: 's5_ask' },
    feelings: 's5_actor_ax',
    rounds: 3,
    orders: customerOrders,
    itemsOf: () => shop.cup,
    goods: { ...cup, picture: ['s5_cup', 'roles'], on: 's5_touch_actor' },
    taken: [
      {
        run: level => {
          const { isRight } = shop;
          shop.handOver();
          return level.play([
            // the customer holds the drink while he shows what he thinks of it
            { meanwhile: [{ copy: { s5_cup: 's5_hand' }, wait: 2.2 }, { reset: 's5_hand' }] },
            { reset: 's5_cup', hide: 's5_note' },
            isRight ? { hide: 's5_cup' } : newCup,
          ]);
        },
      },
    ],
    next: [{ run: () => shop.welcome(), reset: [...potAndStove, 's5_pot_c2', 's5_spoon', 's5_zz_spoon'] }, newCup],
  });
  const [serve, ...others] = queue.moves;
  return {
    enter: [{ save: [...potAndStove, 's5_cup', 's5_hand', 's5_pot_c2', 's5_spoon', 's5_zz_spoon'] }, { meanwhile: queue.enter, ...newCup }],
    guide: PATIENCE,
    next: 's5_next',
    moves: [
      // a barrel stands close to the customer: what is ready goes to him
      serve,
      ...fillCup(shop),
      ...others,
      ...cookJelly(shop),
      ...throwAway(cup, {
        isWanted: () => shop.isSpoilt,
        isFull: () => shop.cup.length > 0,
        each: [{ run: () => shop.emptyCup(), reset: 's5_cup' }, newCup],
      }),
      ...throwAway(pot, {
        isWanted: () => shop.next === 'throwAway',
        isFull: () => shop.pot.hasWater,
        each: [{ run: level => emptyPot(level, shop) }],
      }),
      ...throwAway(spoon, {
        isWanted: () => shop.next === 'emptySpoon',
        each: [{ run: () => shop.emptySpoon(), reset: 's5_spoon' }],
      }),
      ...throwAway(squeezer, { each: [{ run: () => shop.emptySqueezer(), reset: 's5_zz_spoon' }] }),
    ],
    leave: reunion({ actors: 'roles', count: 5, party: 's5_party', place: { y: 370, scale: 0.62 } }),
  };
}

interface Waste {
  /** The way on begins with it. */
  isWanted?(): boolean;
  /** It is heard. */
  isFull?(): boolean;
  each: Beat[];
}

function throwAway(thing: PlanMove, { isWanted = () => false, isFull = () => false, each }: Waste): PlanMove[] {
  const pour: Beat = { run: level => void (isFull() && level.playLevelSound('daoshui_effect')) };
  const move: PlanMove = { ...thing, on: 's5_waste_bin', offer, step: 0, keep: true, each: [{ ...pour, hide: 's5_note' }, ...each] };
  return [{ ...move, guide: true, when: isWanted }, move];
}

/** An open pot stays open. */
function emptyPot(level: PlanLevel, shop: DrinkShop): Promise<void> {
  const { isOpen } = shop.pot;
  shop.pot = new JellyPot(isOpen);
  return level.play([{ reset: potAndStove }, { hide: isOpen ? 's5_touch_pot_c' : [] }]);
}

/** What goes into the cup lies on what is in it. Each thing has a layer of its number. */
const fall = (shop: DrinkShop, item: number): Beat => ({
  run: level => {
    shop.add(item);
    if (shop.isUpsideDown) writeNote(level, 's5_note', '水果要最后放，倒掉重来');
  },
  copy: { [`s5_layer_${item}`]: 's5_cup/layers/*' },
});

function fillCup(shop: DrinkShop): PlanMove[] {
  /** There is always another one of what lies at a station. */
  const add = (item: number, box: Name, carry: Name, each: Beat[]): PlanMove[] =>
    free({
      box,
      carry,
      on: 's5_cup',
      picture: false,
      unless: () => shop.notInCup(item),
      wanted: () => shop.wants(item),
      each,
    });
  return [
    ...free({
      ...cup,
      on: 's5_touch_bucket_1',
      picture: ['s5_cup', yoghurt],
      unless: () => shop.notYoghurt(),
      wanted: () => shop.wants(suannai),
      each: [
        { run: () => shop.add(suannai) },
        { lock: 's5_cup', to: { s5_cup: { x: -292, y: 0, scale: 0.6 } }, for: 0.15 },
        { sound: 'daosuannai_effect', loop: 's5_milk', fadeIn: 's5_cup/sn', for: 1 },
        { unlock: 's5_cup', hide: 's5_milk', to: { s5_cup: { x: -140, y: 120, scale: 1 } }, for: 0.5 },
      ],
    }),
    ...free({ box: yoghurt, do: 'touch', unless: () => '把杯子拖到桶下面' }),
    ...[1, 2, 3, 4, 5, 6].flatMap(n => {
      const [item, box, piece] = [fruit1 + n - 1, `s5_touch_f_${n}`, `pre_s5_fp_${n}`];
      return [
        ...add(item, box, piece, [{ sound: 'fang_effect', ...fall(shop, item) }]),
        ...free({
          box,
          carry: piece,
          on: 's5_zz_spoon',
          unless: () => shop.notOnSqueezer(item),
          wanted: () => shop.wantsJuiceOf(item),
          each: [{ run: () => shop.layOnSqueezer(item), sound: 'fang_effect', copy: { [piece]: 's5_zz_spoon/fruit' } }],
        }),
      ];
    }),
    ...add(sago, 's5_touch_ximi_bowl', 's5_ximi', [{ sound: 'shaoximi_effect', ...fall(shop, sago) }]),
    ...add(drinkstraw, 's5_touch_drinkstraw', 'pre_s5_ds', [
      { run: () => shop.add(drinkstraw), sound: 'fang_effect', from: { 's5_cup/ds': { y: 30 } }, for: 0.2 },
    ]),
  ];
}

/** Water, powder and juice into the pot, the lid on it, and the switch; then the lid away, until the jelly can be cut. */
function cookJelly(shop: DrinkShop): PlanMove[] {
  const now = (change: Partial<JellyPot>): Beat => ({ run: () => void Object.assign(shop.pot, change) });
  const after3s = (then: () => Beat[]) => brew('s5_clock', 's5_note', () => shop.pot, then);
  /** The number of the fruit in the pot. */
  const flavour = () => shop.pot.fruit - fruit1 + 1;
  const lid = 's5_touch_pot_c';
  const boiling = ['s5_pot/ft', 's5_pot/yan1'];
  return [
    ...free({
      box: lid,
      do: 'up',
      unless: () => shop.pot.notOpened(),
      wanted: () => shop.next === 'open',
      each: [
        now({ isOpen: true }),
        { sound: 'gaizi_effect', hide: lid, from: { s5_pot_c2: { y: 50 } } },
        {
          run: level =>
            shop.pot.isHot
              ? level.play([
                  after3s(() => [
                    now({ isSet: true }),
                    { fadeOut: `s5_pot/juice${flavour()}`, fadeIn: `s5_pot/whole${flavour()}`, hide: boiling },
                  ]),
                ])
              : undefined,
        },
      ],
    }),
    ...free({
      box: 's5_pot_c2',
      on: 's5_pot',
      unless: () => shop.pot.notClosed(),
      wanted: () => shop.next === 'close',
      each: [now({ isOpen: false }), { sound: 'gaizi_effect', hide: 's5_pot_c2', show: lid }],
    }),
    ...free({
      ...pot,
      on: 's5_touch_bucket_2',
      picture: ['s5_pot', water],
      unless: () => shop.pot.notWatered(),
      wanted: () => shop.next === 'water',
      each: [
        now({ hasWater: true }),
        { lock: 's5_pot', to: { s5_pot: { x: 300, y: 10, scale: 0.6 } }, for: 0.15 },
        { hum: 'shuiliu_effect', loop: 's5_water', fadeIn: 's5_pot/s', for: 1 },
        { unlock: 's5_pot', hide: 's5_water', to: { s5_pot: { x: 100, y: 140, scale: 1 } }, for: 0.5 },
      ],
    }),
    ...free({ box: water, do: 'touch', unless: () => '把锅拖到桶下面' }),
    ...free({
      ...spoon,
      on: 's5_touch_blf',
      unless: () => shop.notFilled(),
      wanted: () => shop.next === 'scoop',
      each: [{ run: () => shop.fillSpoon('powder'), sound: 'shaoximi_effect', show: 's5_spoon/blf' }],
    }),
    ...free({
      ...spoon,
      on: 's5_pot',
      unless: () => shop.notOverPot(),
      wanted: () => shop.next === 'powder' || shop.next === 'lift',
      each: [
        {
          run: async level => {
            if (shop.spoon === 'powder') {
              shop.pot.hasPowder = true;
              shop.emptySpoon();
              await level.play([{ sound: 'ximixiashui_effect', reset: 's5_spoon', play: 's5_pot_yaofen_a' }]);
            } else {
              shop.fillSpoon('jelly');
              await level.play([{ sound: 'shaoximi_effect', show: `s5_spoon/jelly${flavour()}` }]);
            }
          },
        },
      ],
    }),
    ...free({
      ...squeezer,
      on: 's5_pot',
      unless: () => shop.notSqueezed(),
      wanted: () => shop.next === 'squeeze',
      each: [
        {
          run: level => {
            const before = shop.pot.fruit ? `s5_pot/juice${flavour()}` : 's5_pot/s';
            shop.squeeze();
            const juice = `s5_pot/juice${flavour()}`;
            return level.play([
              { sound: 'jiya_effect', reset: 's5_zz_spoon' },
              { hide: 's5_zz_spoon', play: `s5_zz_a${flavour()}`, fadeIn: juice, for: 0.8 },
              { hide: before },
              { show: ['s5_zz_spoon', juice] },
            ]);
          },
        },
      ],
    }),
    ...free({
      box: 's5_touch_pot_o',
      unless: () => shop.pot.notBoiled(),
      wanted: () => shop.next === 'boil',
      each: [
        now({ isOn: true }),
        { sound: 'kaiji_effect', fadeIn: 's5_light' },
        after3s(() => [now({ isHot: true }), { sound: 'feiteng_effect', fadeOut: 's5_light', loop: boiling }]),
      ],
    }),
    ...free({
      box: 's5_knife',
      on: 's5_pot',
      unless: () => shop.pot.notCut(),
      wanted: () => shop.next === 'cut',
      each: [
        now({ isCut: true }),
        {
          run: level =>
            level.play([
              { hide: 's5_knife', hum: 'qieguodong_effect', play: 's5_knife_a' },
              { show: 's5_knife', fadeOut: `s5_pot/whole${flavour()}`, fadeIn: `s5_pot/cut${flavour()}` },
            ]),
        },
      ],
    }),
    ...free({
      ...spoon,
      on: 's5_cup',
      unless: () => shop.notServed(),
      wanted: () => shop.next === 'serve',
      each: [
        {
          run: level => {
            shop.emptySpoon();
            return level.play([{ sound: 'fang_effect', reset: 's5_spoon', ...fall(shop, shop.jelly) }]);
          },
        },
      ],
    }),
  ];
}
