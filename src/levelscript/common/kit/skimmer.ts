import type { Beat, Name, PlanMove } from './Plan.ts';

interface Skimming {
  /** The skimmer beside the pot, and the full one that the player takes out of it. */
  box: Name;
  full: Name;
  pot: Name;
  dish: Name;
  /** Of the dip; laying it down is the next one. */
  step: number;
  /** What a bubble says where the food has to come out first. */
  first?: string;
  /** How the food leaves the pot, and how it comes to lie in its dish. */
  out: Beat[];
  laid: Beat[];
}

/** A skimmer takes food out of a pot and lays it into a dish: two moves of a plan. */
export const skimmer = ({ box, full, pot, dish, step, first, out, laid }: Skimming): PlanMove[] => [
  { box, on: pot, step, first, result: [...out, { show: full }] },
  { box: full, on: dish, step: step + 1, first: '先倒空漏勺', appears: false, result: laid },
];
