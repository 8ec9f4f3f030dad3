/** A process that makes files for `bake`. */
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { shipped } from './files.ts';

const [folder] = process.argv.slice(2);

async function make(path: string): Promise<void> {
  for (const [name, file] of await shipped(path)) {
    await mkdir(dirname(join(folder, name)), { recursive: true });
    await writeFile(join(folder, name), file);
  }
}

process.on('message', async (batch: string[]) => {
  await Promise.all(batch.map(make));
  process.send!('done');
});
// all is made, or nobody waits for it any more
process.on('disconnect', () => process.exit());
