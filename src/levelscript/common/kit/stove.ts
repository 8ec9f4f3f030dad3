import type { Beat, Name, Names, PlanMove } from './Plan.ts';

type Turn = Omit<PlanMove, 'box' | 'on' | 'do' | 'picture'> & {
  /** The number that its names begin with, as in `use stove n 4`. */
  n: number | string;
  /** What glows while it burns, if it has a name of its own. */
  lit?: Name;
  /** Seen only while it burns: bubbles, steam. */
  boils?: Names;
  sound?: Beat['sound'];
} & ({ on: Name; off?: never } | { off: Name; on?: never });

/** A stove is lit by its switch `on`, or put out by `off`. */
export function stove({ n, lit = `s${n}_on`, on, off, boils = [], sound = [], result = [], ...move }: Turn): PlanMove {
  const burning = [lit, boils].flat();
  return on
    ? { first: '先开火', ...move, box: on, picture: `s${n}_off`, each: [{ sound, fadeIn: burning }], result }
    : { first: '先关火', ...move, box: off, picture: `${lit}/o`, each: [{ sound, fadeOut: burning }], result };
}
