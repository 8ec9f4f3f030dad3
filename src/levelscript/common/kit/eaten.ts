import { eachName } from './names.ts';
import type { Beat, Name, Names, Sound } from './Plan.ts';

/** Bite after bite goes into somebody's mouth. */
export const eaten = (mouth: Name, sound: Sound, bites: Names[]): Beat[] =>
  bites.flatMap(bite => {
    const foods = eachName(bite);
    return [
      {
        sound,
        to: Object.fromEntries(foods.map(food => [food, mouth])),
        by: Object.fromEntries(foods.map(food => [food, { scale: -0.7 }])),
        for: 0.3,
      },
      { hide: foods, wait: 0.1 },
    ];
  });
