/**
 * Names what there is to choose from:
 *
 *     npm run list -- words        what looks are made of
 *     npm run list -- sounds       what names of sounds may tell of
 *     npm run list -- 32070        (or lobster) the files that a level wants, and what is seen or heard
 */
import { moods } from '../art/pictures/people.ts';
import { states } from '../art/pictures/states.ts';
import { colours, type Word, words } from '../art/pictures/words.ts';
import { motions } from '../art/skeletons/motions.ts';
import { keywords, soundFor, soundNames } from '../art/sounds/index.ts';
import { current, heardIn, pathsOf, shownIn } from '../assets/catalogue.ts';
import { drawnSize } from '../assets/drawn.ts';
import { levelCalled } from './levelCalled.ts';

const kinds: [title: string, isOne: (word: Word) => unknown][] = [
  ['Places', word => word.place],
  ['People and other figures', word => word.figure],
  ['Vessels', word => word.vessel],
  ['Liquids', word => word.food?.kind === 'liquid'],
  ['Powders and grains', word => word.food && word.food.kind !== 'thing'],
  ['Food', word => word.food],
  ['To fill any box', word => word.stretched],
  ['Things', () => true],
];

function wordLists(): Record<string, string[]> {
  const left = new Map(words);
  const lists = kinds.map(([title, isOne]): [string, string[]] => {
    const found = [...left].filter(([, word]) => isOne(word)).map(([name]) => name);
    for (const name of found) left.delete(name);
    return [title, found];
  });
  return {
    ...Object.fromEntries(lists),
    States: Object.keys(states),
    Moods: [...moods],
    Colours: Object.keys(colours),
    'Motions, behind "~"': Object.keys(motions),
  };
}

// `| head` has seen enough
process.stdout.on('error', () => process.exit());
const [topic] = process.argv.slice(2);
if (topic === 'words') for (const [title, names] of Object.entries(wordLists())) console.log(`${title}: ${names.toSorted().join(', ')}\n`);
else if (topic === 'sounds') for (const name of soundNames) console.log(`${name.padEnd(20)} ${keywords[name] ?? ''}`);
else if (topic) {
  const level = levelCalled(topic);
  const { assets, sounds } = current();
  const looks = new Map([...assets.values()].flatMap(({ asset }) => pathsOf(asset).map(path => [path, asset.look])));
  for (const path of shownIn(level)) {
    const { width, height } = (await drawnSize(path)) ?? {};
    console.log(`${path}  ${width ? `${width}x${height}  ` : ''}${looks.get(path)}`);
  }
  for (const path of heardIn(level)) {
    const { name, words = name } = sounds.get(path)!;
    console.log(`${path}  ${soundFor(words)}`);
  }
} else {
  console.error('Write: npm run list -- words, or sounds, or the number or name of a level');
  process.exitCode = 2;
}
