import { levels } from '../src/levelscript/levels.ts';

/** The number of the level that a command was given: by number, by name, or by a part of its name that no other has. */
export function levelCalled(word = ''): number {
  const all = Object.entries(levels);
  const exact = all.filter(([id, { name }]) => id === word || name === word);
  const found = exact.length ? exact : all.filter(([, { name }]) => word && name.toLowerCase().includes(word.toLowerCase()));
  if (found.length === 1) return Number(found[0][0]);
  if (!found.length && word) console.error(`src/levelscript/levels.ts has no line for "${word}"`);
  else console.error('Which of these? Write its number or a part of its name:');
  for (const [id, { name }] of found.length || word ? found : all) console.error(`${id}  ${name}`);
  process.exit(2);
}
