import { expect, test } from 'vitest';
import { inkOf, mainColour } from '../../art/ink.ts';
import { insideOf, read } from '../../art/pictures/grammar.ts';
import { readPhrase } from '../../art/pictures/phrase.ts';
import { words } from '../../art/pictures/words.ts';
import { makeSkeleton } from '../../art/skeletons/index.ts';

test.each([
  ['5 fried chicken wings', { name: 'chicken wing', states: ['fried'], count: 5 }],
  ['orange lid', { name: 'lid', colour: '#f2913a' }],
  ['dark red and white kitchen at night', { name: 'kitchen', second: '#fbfaf6', time: 'night' }],
])('%s', (look, phrase) => {
  expect(readPhrase(look)).toMatchObject({ ...phrase, unknown: [], idle: [] });
});

test('whatever has no colour of its own to change is dyed, whole and cut', async () => {
  for (const look of ['yellow pepper', 'yellow pepper, sliced', 'yellow umbrella', 'yellow jelly']) {
    const colour = await mainColour((await read(look)).art);
    const [r, g, b] = [1, 3, 5].map(i => parseInt(colour.slice(i, i + 2), 16));
    expect(r > g && g > b + 60, `${look}: ${colour}`).toBe(true);
  }
});

test('every word has a drawing without broken numbers', async () => {
  for (const word of words.keys()) {
    const { art, stretched } = await read(word);
    expect(art + (stretched?.(90, 60) ?? ''), word).not.toMatch(/NaN|undefined|Infinity/);
  }
});

test('devices that open keep their place', async () => {
  for (const device of ['fridge', 'oven', 'microwave', 'electric oven', 'cupboard'])
    expect(await inkOf((await read(`open ${device}`)).art), device).toEqual(await inkOf((await read(device)).art));
});

test('vessels tip towards the side that they pour from', async () => {
  for (const [look, side] of [
    ['bowl: soup', 1],
    ['kettle', -1],
  ] as const) {
    const { animations } = JSON.parse((await makeSkeleton(`${look} ~ pour 1s`, 120, 100)).json);
    expect(Math.sign(animations.animation.bones.body.rotate[2].value), look).toBe(side);
  }
});

test('what falls out of a vessel has the colour of what is in it', async () => {
  for (const food of ['diced yellow pepper', 'diced braised beef', 'minced ginger', 'boiled sliced pork']) {
    const [piece] = (await insideOf(`bowl: ${food}`)).pieces;
    const [inIt, falling] = await Promise.all([(await read(food)).art, piece].map(mainColour));
    const apart = [1, 3, 5].map(i => Math.abs(parseInt(inIt.slice(i, i + 2), 16) - parseInt(falling.slice(i, i + 2), 16)));
    expect(Math.max(...apart), `${food}: ${inIt}, ${falling}`).toBeLessThan(40);
  }
});

test.each(['thought bubble: plate: cake', 'table: cake & tea', 'bowl: rice & scattered sesame', 'kitchen at night: snowman'])(
  'each thing in "%s" is drawn',
  async look => {
    const parts = look.split(/(?=[:&])/);
    const pictures = await Promise.all(parts.map(async (_, i) => (await read(parts.slice(0, i + 1).join(''))).art));
    expect(new Set(pictures).size).toBe(parts.length);
  },
);
