import type { Beat, Clip, Name, PlanLevel, PlanMove, Sound, Values } from './Plan.ts';

interface Shop {
  /** Holder of the customers, "1", "2" ... as they come: skeletons with a waiting clip and "kaixin" and "shengqi". */
  actors: Name;
  /** How far to the right of their place they come from and go to. */
  way: { from: number; to: number };
  /** Holder of the signs that show what they want, "1", "2" ... too. */
  signs: Name;
  /**
   * How a sign comes: it slides in beside the customer, or pops up when he stands. Or it is only seen then, for 3 s after its pictures
   * have hopped, and for 2 s when he is touched: with this sound, and with `ask` in its place in between.
   */
  sign: 'slides' | 'pops' | { sound: Sound; ask: Name };
  /** What floats over a customer: its first clip when the goods are right, "animation2" when they are wrong. */
  feelings: Name;
  /** A tick mark for each one who got what he wants. */
  tick?: Name;
  /** How often they show that they are glad or angry. */
  rounds: number;
  /** The items that each customer wants, in any order. */
  orders: readonly (readonly number[])[];
  /** The items that the goods have now. */
  itemsOf(level: PlanLevel): number[];
  /** The box of the goods and where customers take it. */
  goods: Pick<PlanMove, 'box' | 'carry' | 'on' | 'within' | 'after' | 'pick' | 'put' | 'picture'>;
  /** Where the right goods are seen in his hands until he has gone. */
  hands?: Name;
  /** When goods were handed over, right or wrong. */
  taken: Beat[];
  /** Before the next customer comes. */
  next: Beat[];
}

/** When the last one has gone, all come back side by side to celebrate under `party`. */
export function reunion({ actors, count, party, place }: { actors: Name; count: number; party: Name; place: Values }): Beat[] {
  const all = Array.from({ length: count }, (_, i) => `${actors}/${i + 1}`);
  return [
    { to: Object.fromEntries(all.map((actor, i) => [actor, { x: ((i + 0.5) / count - 0.5) * WIDTH, ...place }])), for: 0 },
    { sound: GLAD, fadeIn: party, loop: all.map(actor => `${actor},kaixin`), wait: 2 },
  ];
}
const WIDTH = 730;

/** The bell at the door, and how customers sound; the third one's anger is that of all who come after him. */
const COMES = 'f32565/gukelai_effect';
const GLAD = 'f32121/shuitakaixin_effect';
const angry = (nth: number): Sound => `f32565/shengqi${Math.min(3, nth)}_effect`;

const hasSame = (a: readonly number[], b: readonly number[]): boolean => String([...a].sort()) === String([...b].sort());
const count = (items: readonly number[], item: number): number => items.filter(other => other === item).length;

/** From 1. */
const current = (level: PlanLevel, actors: Name): number => level.nodeOf(actors).children.findIndex(actor => actor.active) + 1;

/** What comes of a sign. */
interface SignWay {
  /** While its customer walks in. */
  beside?(sign: Name): Record<Name, Values>;
  /** When he stands. */
  stands?(sign: Name): Beat[];
  /** When he has got what he wants. */
  goes(sign: Name): Beat[];
  /** When he is touched. */
  again?: Beat[];
}

const popUp = (sign: Name): Beat[] => [
  { to: { [sign]: { scale: 0 } }, for: 0 },
  { show: sign, to: { [sign]: { scale: 1 } } },
];

function signWay({ actors, signs, sign: way }: Shop): SignWay {
  if (way === 'slides')
    return {
      beside: sign => ({ [sign]: { x: -80, opacity: -255 } }),
      goes: sign => [{ by: { [sign]: { x: 80, opacity: -255 } } }, { hide: sign }],
    };
  if (way === 'pops') return { stands: popUp, goes: sign => [{ hide: sign }] };
  /** The last time that a level showed a sign: only its end hides it. */
  const last = new WeakMap<PlanLevel, object>();
  const tell = (seconds: number): Beat => ({
    async run(level) {
      const sign = `${signs}/${current(level, actors)}`;
      const now = {};
      last.set(level, now);
      // what he wants hops one by one, as slowly as it can be read
      const hops = level.nodeOf(sign).children.flatMap(({ name }): Beat[] => [
        { to: { [name]: { scale: 1.25 } }, for: 0.12 },
        { to: { [name]: { scale: 1 } }, for: 0.12 },
      ]);
      await level.play([{ sound: way.sound, hide: way.ask }, ...popUp(sign), ...hops, { wait: seconds }]);
      if (last.get(level) === now) await level.play([{ hide: sign, show: way.ask }]);
    },
  });
  return { stands: () => [tell(3)], goes: sign => [{ run: level => last.delete(level), hide: [sign, way.ask] }], again: [tell(2)] };
}

interface Customers {
  enter: Beat[];
  moves: PlanMove[];
  /** Whether a customer is there who has not got what he wants. */
  isWaiting(level: PlanLevel): boolean;
  /** Whether the customer wants more of this item than the goods have. */
  wants(level: PlanLevel, item: number): boolean;
  /** Whether the goods have something that the customer doesn't want: then they can only be thrown away. */
  isWrong(level: PlanLevel): boolean;
  /** When this item is put on and he doesn't want it, he frowns at once, and this happens too. */
  frown(item: number, also: Beat): Beat;
}

/**
 * Customers as rows of a plan: whoever gets what he wants is pleased, goes, and the next one comes; otherwise he is angry, shows his
 * order again and waits on. `enter` brings the first one. The rows' step is done when the last one has gone, and each customer has a hint step.
 */
export function customers(shop: Shop): Customers {
  const { actors, way, signs, feelings, tick, rounds, orders, itemsOf, goods, hands, taken, next } = shop;
  const sign = signWay(shop);
  const feel = (clip: Clip): Beat => ({ meanwhile: [{ pose: clip, wait: 1 }, { hide: feelings }] });
  const poses = (clip: Clip) => Array.from({ length: rounds }, (): Beat => ({ pose: clip }));
  const come = (nth: number): Beat[] => [
    { sound: COMES, from: { [`${actors}/${nth}`]: { x: way.from }, ...sign.beside?.(`${signs}/${nth}`) }, for: 0.5 },
    { meanwhile: sign.stands?.(`${signs}/${nth}`) },
  ];
  /** Levels whose last customer to come has got what he wants. */
  const pleased = new WeakSet<PlanLevel>();
  const isWaiting = (level: PlanLevel) => current(level, actors) > 0 && !pleased.has(level);
  const order = (level: PlanLevel) => orders[current(level, actors) - 1] ?? [];
  const complain = (level: PlanLevel): Promise<void> => {
    const nth = current(level, actors);
    const actor = `${actors}/${nth}`;
    return level.play([
      { sound: angry(nth), ...feel(`${feelings},animation2`) },
      ...poses(`${actor},shengqi`),
      { loop: actor, meanwhile: sign.again },
    ]);
  };

  const frown = (level: PlanLevel, also: Beat): Promise<void> => {
    const nth = current(level, actors);
    return level.play([{ sound: angry(nth), react: `${actors}/${nth},shengqi`, ...also }]);
  };

  return {
    enter: [...(hands ? [{ save: hands }] : []), ...come(1)],
    isWaiting,
    frown: (item, also) => ({ run: level => void (isWaiting(level) && !order(level).includes(item) && frown(level, also)) }),
    wants: (level, item) => isWaiting(level) && count(order(level), item) > count(itemsOf(level), item),
    isWrong(level) {
      const items = itemsOf(level);
      return isWaiting(level) && items.some(item => count(items, item) > count(order(level), item));
    },
    moves: [
      {
        ...goods,
        keep: true,
        times: orders.length,
        when: level => current(level, actors) > 0 && hasSame(itemsOf(level), order(level)),
        each: [
          { run: level => pleased.add(level), copy: hands && goods.carry ? { [goods.carry]: hands } : undefined },
          ...taken,
          { sound: GLAD, ...feel(feelings) },
          ...(tick ? [{ meanwhile: [{ tick }] }] : []),
          { meanwhile: sign.goes(`${signs}/@`) },
          ...poses(`${actors}/@,kaixin`),
          { by: { [`${actors}/@`]: { x: way.to }, ...(hands && { [hands]: { x: way.to } }) }, for: 0.5 },
          { hide: [`${actors}/@`, feelings], reset: hands, hint: true },
          ...next,
          // the last one raises the hint step too, though nothing is left to hint at
          {
            run(level, { nth, last }) {
              if (last) return level.play([{ hint: true }]);
              pleased.delete(level);
              return level.play(come(nth + 1));
            },
          },
        ],
      },
      { ...goods, keep: true, step: 0, when: level => current(level, actors) > 0, each: [...taken, { run: complain }] },
      ...(sign.again ? [{ box: goods.on, step: 0, keep: true, quiet: true, alongside: true, each: [{ meanwhile: sign.again }] }] : []),
    ],
  };
}
