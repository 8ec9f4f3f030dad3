import { expect, test } from 'vitest';
import { mainColour } from '../../art/ink.ts';
import { read } from '../../art/pictures/grammar.ts';
import { readPhrase } from '../../art/pictures/phrase.ts';

test.each([
  ['5 fried chicken wings', { name: 'chicken wing', states: ['fried'], count: 5 }],
  ['orange lid', { name: 'lid', colour: '#f2913a' }],
  ['dark red and white kitchen at night', { name: 'kitchen', second: '#fbfaf6', time: 'night' }],
])('%s', (words, phrase) => {
  expect(readPhrase(words)).toMatchObject({ ...phrase, unknown: [], idle: [] });
});

test('whatever has no colour of its own to change is dyed, whole and cut', async () => {
  for (const look of ['yellow pepper', 'yellow pepper, sliced', 'yellow umbrella', 'yellow jelly']) {
    const colour = await mainColour((await read(look)).art),
      [r, g, b] = [1, 3, 5].map(i => parseInt(colour.slice(i, i + 2), 16));
    expect(r > g && g > b + 60, `${look}: ${colour}`).toBe(true);
  }
});
