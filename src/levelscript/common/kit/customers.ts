import type { Beat, Clip, Name, PlanMove, Sound, Values } from './Plan.ts';
import type { StepLevel } from './StepLevel.ts';

interface Shop {
  /** Holder of the customers, "1", "2" ... as they come: skeletons with a waiting clip and "kaixin" and "shengqi". */
  actors: Name;
  /** Holder of the signs that show what they want, "1", "2" ... too. */
  signs: Name;
  /** What floats over a customer: its first clip when the goods are right, "animation2" when they are wrong. */
  feelings: Name;
  /** In `angry` '@' is the number of the customer, 3 for all further ones. */
  sounds: Record<'come' | 'glad' | 'angry', Sound>;
  /** A tick mark for each one who got what he wants. */
  tick?: Name;
  /** The items that each customer wants, in any order. */
  orders: number[][];
  /** The items that the goods have now. */
  itemsOf(level: StepLevel): number[];
  /** The box of the goods and where customers take it. */
  goods: Pick<PlanMove, 'box' | 'carry' | 'on' | 'within' | 'after' | 'pick' | 'put' | 'picture'>;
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
    { sound: 'f32121/shuitakaixin_effect', fadeIn: party, loop: all.map(actor => `${actor},kaixin`), wait: 2 },
  ];
}
const WIDTH = 730;

const hasSame = (a: number[], b: number[]): boolean => String([...a].sort()) === String([...b].sort());
const thrice = (clip: Clip): Beat[] => [{ pose: clip }, { pose: clip }, { pose: clip }];

/**
 * Customers as rows of a plan: whoever gets what he wants is pleased, goes, and the next one comes; otherwise he is angry and waits
 * on. `enter` brings the first one. The rows' step is done when the last one has gone, and each customer has a hint step.
 */
export function customers({ actors, signs, feelings, sounds, tick, orders, itemsOf, goods, taken, next }: Shop): {
  enter: Beat[];
  moves: PlanMove[];
} {
  /** From 1. */
  const current = (level: StepLevel) => level.nodeOf(actors).children.findIndex(actor => actor.active) + 1;
  const feel = (clip: Clip): Beat => ({ meanwhile: [{ pose: clip, wait: 1 }, { hide: feelings }] });

  const come = (nth: number): Beat[] => [
    {
      sound: sounds.come,
      from: { [`${actors}/${nth}`]: { x: -700 }, [`${signs}/${nth}`]: { x: -80, opacity: -255 } },
      for: 0.5,
    },
  ];
  const complain = (level: StepLevel): Promise<void> => {
    const nth = current(level),
      actor = `${actors}/${nth}`;
    return level.play([
      { sound: sounds.angry.replace('@', String(Math.min(3, nth))), ...feel(`${feelings},animation2`) },
      ...thrice(`${actor},shengqi`),
      { loop: actor },
    ]);
  };

  return {
    enter: come(1),
    moves: [
      {
        ...goods,
        keep: true,
        times: orders.length,
        when: level => hasSame(itemsOf(level), orders[current(level) - 1] ?? []),
        each: [
          ...taken,
          { sound: sounds.glad, ...feel(feelings) },
          ...(tick ? [{ meanwhile: [{ tick }] }] : []),
          { meanwhile: [{ by: { [`${signs}/@`]: { x: 80, opacity: -255 } } }, { hide: `${signs}/@` }] },
          ...thrice(`${actors}/@,kaixin`),
          { by: { [`${actors}/@`]: { x: 700 } }, for: 0.5 },
          { hide: `${actors}/@`, hint: true },
          ...next,
          { run: (level, { nth, last }) => (last ? undefined : level.play(come(nth + 1))) },
        ],
      },
      { ...goods, keep: true, step: 0, each: [...taken, { run: complain }] },
    ],
  };
}
