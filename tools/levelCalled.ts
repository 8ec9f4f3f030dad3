import { levels } from '../src/levelscript/levels.ts';

/** The number of the level that a command was given: by number, by name, or by a part of its name that no other has. */
export function levelCalled(word = ''): number {
  const all = Object.entries(levels),
    exact = all.filter(([id, { name }]) => id === word || name === word),
    found = exact.length ? exact : all.filter(([, { name }]) => word && name.toLowerCase().includes(word.toLowerCase()));
  if (found.length === 1) return Number(found[0][0]);
  console.error(`${found.length ? `Which "${word}"` : `No level is called "${word}"`}? Write a number or a part of the name:`);
  for (const [id, { name }] of found.length ? found : all) console.error(`${id}  ${name}`);
  process.exit(2);
}
