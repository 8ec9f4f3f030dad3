/** Keeps made files on disk. Each has a key that says all that it is made from, so only what looks different is made anew. */
import { createHash, randomUUID } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

const root = join(import.meta.dirname, '..');
const folder = join(root, '.cache/art');
/** Days after which a file that nobody has read goes. */
const REST = 7;

const making = new Map<string, Promise<Buffer>>();

/** The file for a key, made when there is none. Requests for one file share the work. */
export function kept(key: string, make: () => Promise<Buffer>): Promise<Buffer> {
  const name = createHash('sha1').update(key).digest('hex');
  let file = making.get(name);
  if (!file) {
    file = readFile(join(folder, name)).catch(async () => {
      const made = await make();
      await keep(name, made).catch(error => console.warn(`The art cache can't be written: ${error}`));
      return made;
    });
    making.set(name, file);
    const done = () => making.delete(name);
    file.then(done, done);
  }
  return file;
}

/** Written beside its place and moved there, so that no other process reads half a file. */
async function keep(name: string, data: Buffer): Promise<void> {
  await mkdir(folder, { recursive: true });
  const draft = join(folder, randomUUID());
  await writeFile(draft, data);
  await rename(draft, join(folder, name));
}

/** Removes what no build and no page has asked for lately. */
export async function forgetOld(): Promise<void> {
  const oldest = Date.now() - REST * 24 * 3600 * 1000;
  for (const name of await readdir(folder).catch(() => [])) {
    const file = join(folder, name);
    const { atimeMs, mtimeMs } = await stat(file);
    if (Math.max(atimeMs, mtimeMs) < oldest) await rm(file, { recursive: true, force: true });
  }
}

/** For keys of what is made by the code in these files and folders, named from the project's root. */
export function codeOf(...paths: string[]): string {
  const code = createHash('sha1');
  for (const path of paths.map(path => join(root, path))) {
    const files = statSync(path).isDirectory() ? readdirSync(path, { recursive: true, encoding: 'utf8' }).sort() : [''];
    for (const file of files.filter(file => /^$|\.ts$/.test(file))) code.update(readFileSync(join(path, file)));
  }
  return code.digest('hex');
}
