/** Hundreds of names stand for a few dozen sounds in the levels. Those that sound alike share a file, which a phone then loads once. */
import { createHash } from 'node:crypto';
import { allLevels, heardIn } from '../../assets/catalogue.ts';
import { fileAt } from '../../assets/source.ts';

let known: Promise<Map<string, string>> | undefined;

/** For the address of each sound of a level the one under which it is shipped. */
export function soundFiles(): Promise<Map<string, string>> {
  known ??= findAlike();
  return known;
}

async function findAlike(): Promise<Map<string, string>> {
  const first = new Map<string, string>();
  const paths = [...new Set(allLevels().flatMap(heardIn))];
  const files = await Promise.all(paths.map(fileAt));
  return new Map(
    paths.map((path, i) => {
      const content = createHash('sha1')
        .update(files[i] ?? path)
        .digest('hex');
      if (!first.has(content)) first.set(content, path);
      return [path, first.get(content)!];
    }),
  );
}
