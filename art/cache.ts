/** Keeps made files on disk until the art code changes. */
import { createHash, randomUUID } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

const here = import.meta.dirname;

const version = createHash('sha1');
for (const file of readdirSync(here, { recursive: true, encoding: 'utf8' }).sort())
  if (file.endsWith('.ts')) version.update(readFileSync(join(here, file)));
const code = version.digest('hex'),
  all = join(here, '../.cache/art'),
  folder = join(all, code);

const making = new Map<string, Promise<Buffer>>();

/** The file for a key, which says all that it is made from. Requests for one file share the work. */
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
  const isNew = await mkdir(folder, { recursive: true });
  // nobody needs what older art code made
  if (isNew) for (const old of await readdir(all)) if (old !== code) await rm(join(all, old), { recursive: true, force: true });
  const draft = join(folder, randomUUID());
  await writeFile(draft, data);
  await rename(draft, join(folder, name));
}
