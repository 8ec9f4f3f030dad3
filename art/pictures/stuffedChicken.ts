/** A chicken on its way into the oven. All stages have the outline of the raw one, so one can take the place of another. */
import { ball, darker, lighter, line, oval, shine, solid } from '../draw.ts';
import { wholeChicken } from './drawnFoods.ts';
import { type Food, thing } from './foods.ts';

const SPICED = '#e6ab74',
  HONEY = '#fbb04e',
  ROAST = '#cf7a2c',
  WOOD = '#f2d9a0',
  STRING = '#fbf3e2';

/** Small holes, through which the sauce gets in. They stay. */
const pricked = (skin: string) =>
  wholeChicken(skin) +
  [48, 66, 58, 80, 72, 92, 98]
    .map((x, i) => {
      const y = [60, 44, 84, 54, 96, 40, 92][i];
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
const leftFlap = flap('M39 50Q13 52 13 78t26 28q-7-14-7-28t7-28z'),
  rightFlap = flap('M35 50q26 2 26 28t-26 28q3-14 3-28t-3-28z');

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
const foil = solid('M102 66l18 4 8 12-3 11-12 2-16-8z', '#c3ccd3', 4) + line('M107 72l10 14M116 72l5 12', '#ffffff', 2.5);

export const stuffedChicken: Record<string, Food> = {
  'marinated chicken': thing(bird(SPICED)),
  'pricked chicken': thing(pricked('#f3c6a0')),
  'soy sauce runs': thing(runs(28, '#7a4322')),
  'cooking wine runs': thing(runs(56, '#e9b85c')),
  'oyster sauce runs': thing(runs(82, '#9c5a2a')),
  'closed chicken': thing(bird(SPICED) + leftFlap + rightFlap),
  'half open chicken': thing(opened + leftFlap),
  'open chicken': thing(opened),
  'pinned chicken': thing(pinned(SPICED)),
  'honey chicken': thing(pinned(HONEY) + gloss),
  'tied chicken': thing(pinned(HONEY) + gloss + string),
  'stuffed chicken': thing(pinned(HONEY) + gloss + string + foil),
  'roast chicken': thing(pinned(ROAST) + gloss + string + foil),
};
