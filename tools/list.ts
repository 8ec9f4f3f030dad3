/**
 * Names what there is to choose from:
 *
 *     npm run list -- words        what looks are made of
 *     npm run list -- sounds       what names of sounds may tell of
 *     npm run list -- 22521        the files that a level wants, and what is seen or heard
 */
import { moods } from '../art/pictures/people.ts';
import { states } from '../art/pictures/states.ts';
import { colours, type Word, words } from '../art/pictures/words.ts';
import { motions } from '../art/skeletons/motions.ts';
import { keywords, soundFor, soundNames } from '../art/sounds/index.ts';
import { current, levelPath, pathsOf, shownIn } from '../assets/catalogue.ts';
import { pictureSize } from '../assets/source.ts';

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
  const left = new Map(words),
    lists = kinds.map(([title, isOne]): [string, string[]] => {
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

const [topic] = process.argv.slice(2);
if (topic === 'words') for (const [title, names] of Object.entries(wordLists())) console.log(`${title}: ${names.toSorted().join(', ')}\n`);
else if (topic === 'sounds') for (const name of soundNames) console.log(`${name.padEnd(20)} ${keywords[name] ?? ''}`);
else if (current().prefabs.has(levelPath(topic))) {
  const { prefabs, assets, sounds } = current(),
    looks = new Map([...assets.values()].flatMap(({ asset }) => pathsOf(asset).map(path => [path, asset.look])));
  for (const path of shownIn(Number(topic))) {
    const { width, height } = (await pictureSize(path)) ?? {};
    console.log(`${path}  ${width ? `${width}x${height}  ` : ''}${looks.get(path)}`);
  }
  for (const [path, sound] of sounds)
    if (prefabs.get(levelPath(topic))!.prefab.sounds.includes(sound)) console.log(`${path}  ${soundFor(sound.words)}`);
} else {
  console.error('Write: npm run list -- words, or sounds, or the number of a level');
  process.exitCode = 2;
}
