/** A chicken on its way into the oven. All stages have the outline of the raw one, so one can take the place of another. */
import { ball, darker, lighter, line, oval, shine, solid } from '../draw.ts';
import { wholeChicken } from './drawnFoods.ts';
import { type Food, thing } from './foods.ts';

const SPICED = '#e6ab74',
  HONEY = '#fbb04e',
  ROAST = '#cf7a2c',
  WOOD = '#f2d9a0',
  STRING = '#fbf3e2';

const bird = (skin: string) =>
  wholeChicken(skin) +
  [40, 62, 84, 58, 76, 100, 66]
    .map((x, i) => oval(x, [50, 40, 52, 62, 98, 62, 86][i], 2, 1.5, i % 2 ? '#4f7a2c' : '#6b3a1e', 'opacity=".75"'))
    .join('');

/** The belly, as far as it is open. */
const opened = (wide: number) =>
  bird(SPICED) +
  oval(37, 78, wide + 5, 27, darker(SPICED, 0.2)) +
  oval(36, 77, wide + 4, 26, lighter(SPICED, 0.3)) +
  oval(37, 78, wide, 22, '#7c3b30') +
  oval(37 + wide * 0.2, 80, wide * 0.66, 15, '#5c2822');

const pins = [66, 78, 90]
  .map(y => line(`M21 ${y + 4}L55 ${y - 4}`, darker(WOOD, 0.45), 5.5) + line(`M21 ${y + 3}L55 ${y - 5}`, WOOD, 3.5))
  .join('');
const pinned = (skin: string) =>
  bird(skin) +
  oval(37, 78, 11, 25, darker(skin, 0.12)) +
  oval(36, 77, 10, 24, lighter(skin, 0.25)) +
  line('M37 55q5 22 0 46', darker(skin, 0.4), 3) +
  pins;
const gloss = shine(88, 40, 12, 4, 32, 0.5) + shine(96, 72, 9, 3.5, -10, 0.5) + shine(60, 98, 10, 3, -6, 0.4);

const loops = 'M71 30q9 38 1 76M74 49c-4-16-24-15-21-3 3 8 15 6 21 3 6 3 18 5 21-3 3-12-17-13-21 3';
const string = line(loops, darker(STRING, 0.45), 6.5) + line(loops, STRING, 4) + ball(74, 49, 5, 4.5, STRING, 2);
const foil = solid('M102 66l18 4 8 12-3 11-12 2-16-8z', '#c3ccd3', 4) + line('M107 72l10 14M116 72l5 12', '#ffffff', 2.5);

export const stuffedChicken: Record<string, Food> = {
  'marinated chicken': thing(bird(SPICED)),
  'half open chicken': thing(opened(7)),
  'open chicken': thing(opened(17)),
  'pinned chicken': thing(pinned(SPICED)),
  'honey chicken': thing(pinned(HONEY) + gloss),
  'tied chicken': thing(pinned(HONEY) + gloss + string),
  'stuffed chicken': thing(pinned(HONEY) + gloss + string + foil),
  'roast chicken': thing(pinned(ROAST) + gloss + string + foil),
};
