/** A chicken on its way into the oven. All stages have the outline of the raw one, so one can take the place of another. */
import { ball, darker, lighter, line, oval, shine, solid, turned } from '../draw.ts';
import { legs, wholeChicken } from './drawnFoods.ts';
import { type Food, thing } from './foods.ts';

const SPICED = '#e6ab74';
const HONEY = '#fbb04e';
const ROAST = '#cf7a2c';
const WOOD = '#f2d9a0';
const STRING = '#fbf3e2';

/** As it comes from the yard. */
const unwashed =
  wholeChicken('#f3c6a0') +
  [30, 52, 70, 96, 46, 88, 104, 24]
    .map((x, i) => oval(x, [66, 98, 40, 76, 50, 96, 36, 86][i], 4 + (i % 3), 3 + (i % 2), '#8a6238', 'opacity=".7"'))
    .join('') +
  [
    [40, 84, 25],
    [60, 70, -40],
    [34, 52, -20],
    [92, 84, 15],
    [76, 54, 50],
    [98, 40, -10],
  ]
    .map(([x, y, a], i) =>
      turned(
        solid(`M${x - 12} ${y}q8-9 24-2-8 11-24 2z`, i % 2 ? '#ffffff' : '#b8683c', 2.5) +
          line(`M${x - 17} ${y + 1}L${x + 6} ${y - 1}`, '#6b4630', 1.5),
        a,
        x,
        y,
      ),
    )
    .join('');
/** Small holes, through which the sauce gets in. They stay. */
const pricked = (skin: string) =>
  wholeChicken(skin) +
  [46, 50, 58, 78, 88, 100, 66]
    .map((x, i) => {
      const y = [44, 70, 92, 70, 90, 34, 33][i];
      return oval(x, y + 1, 3, 2.6, lighter(skin, 0.45)) + oval(x, y, 2.4, 2, darker(skin, 0.5));
    })
    .join('');
/** Sauce that runs down from the back, some way to the right. */
const runs = (x: number, colour: string) =>
  solid(`M${x} 52q4-16 17-17t13 12q1 14-2 30-4 5-6-1 0-16-4-18-4 2-4 18-4 5-6 0 0-12-3-14-5 0-5-10z`, colour, 3);

const bird = (skin: string) =>
  pricked(skin) +
  [40, 62, 84, 58, 76, 100, 66]
    .map((x, i) => oval(x, [50, 40, 52, 62, 98, 62, 86][i], 2, 1.5, i % 2 ? '#4f7a2c' : '#6b3a1e', 'opacity=".75"'))
    .join('');

const opened =
  bird(SPICED) +
  oval(37, 78, 22, 27, darker(SPICED, 0.2)) +
  oval(36, 77, 21, 26, lighter(SPICED, 0.3)) +
  oval(37, 78, 17, 22, '#7c3b30') +
  oval(40, 80, 11, 15, '#5c2822');
/** Two flaps of skin close the belly like curtains. */
const flap = (d: string) => solid(d, lighter(SPICED, 0.12), 4, darker(SPICED, 0.3));
const leftFlap = flap('M39 50Q13 52 13 78t26 28q-7-14-7-28t7-28z');
const rightFlap = flap('M35 50q26 2 26 28t-26 28q3-14 3-28t-3-28z');

const pins = [66, 78, 90]
  .map(y => line(`M21 ${y + 4}L55 ${y - 4}`, darker(WOOD, 0.45), 5.5) + line(`M21 ${y + 3}L55 ${y - 5}`, WOOD, 3.5))
  .join('');
const pinned = (skin: string) =>
  bird(skin) +
  oval(37, 78, 16, 27, darker(skin, 0.2)) +
  oval(36, 77, 15, 26, lighter(skin, 0.25)) +
  oval(37, 78, 11, 22, '#5c2822') +
  [64, 92, 78].map(y => ball(37, y, 9, 8, '#dc3222', 3) + shine(34, y - 3, 3, 2)).join('') +
  pins;
const gloss = shine(88, 40, 12, 4, 32, 0.5) + shine(96, 72, 9, 3.5, -10, 0.5) + shine(60, 98, 10, 3, -6, 0.4);

const loops = 'M71 30q9 38 1 76M74 49c-4-16-24-15-21-3 3 8 15 6 21 3 6 3 18 5 21-3 3-12-17-13-21 3';
const string = line(loops, darker(STRING, 0.45), 6.5) + line(loops, STRING, 4) + ball(74, 49, 5, 4.5, STRING, 2);
const foil = legs
  .map(([x, y, angle]) =>
    turned(
      solid(`M${x + 28} ${y - 13}l14 3 18-3 3 13-3 13-18-3-14 3z`, '#c3ccd3', 4) +
        line(`M${x + 36} ${y - 5}l6 10M${x + 50} ${y - 8}l5 14`, '#ffffff', 2.5),
      angle,
      x,
      y,
    ),
  )
  .join('');

export const stuffedChicken: Record<string, Food> = {
  'unwashed chicken': thing(unwashed),
  'marinated chicken': thing(bird(SPICED)),
  'pricked chicken': thing(pricked('#f3c6a0')),
  'soy sauce runs': thing(runs(28, '#7a4322')),
  'cooking wine runs': thing(runs(56, '#e9b85c')),
  'oyster sauce runs': thing(runs(82, '#9c5a2a')),
  'closed chicken': thing(bird(SPICED) + leftFlap + rightFlap),
  // the free edge of the other flap, to pull at
  'half open chicken': thing(opened + leftFlap + line('M37 53q-6 13-6 25t6 25', lighter(SPICED, 0.6), 4)),
  'open chicken': thing(opened),
  'pinned chicken': thing(pinned(SPICED)),
  'honey chicken': thing(pinned(HONEY) + gloss),
  'tied chicken': thing(pinned(HONEY) + gloss + string),
  'stuffed chicken': thing(pinned(HONEY) + gloss + string + foil),
  'roast chicken': thing(pinned(ROAST) + gloss + string + foil),
};
