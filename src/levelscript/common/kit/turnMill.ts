import type { Beat, Name } from './Plan.ts';

/** Three turns of a millstone; 1 to 4 after the name are its pictures, a quarter turn apart. */
export function turnMill(name: Name): Beat[] {
  const turn = [1, 2, 3, 4].flatMap((n): Beat[] => [{ show: `${name}${n}`, wait: 0.13 }, { hide: `${name}${n}` }]);
  return [turn, turn, turn].flat();
}
