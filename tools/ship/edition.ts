import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const root = join(import.meta.dirname, '../..');
const sources = ['src', 'art', 'assets', 'tools/hints', 'tools/play', 'tools/ship'];

let name: string | undefined;

/** Names the folder of a release on the asset server. It changes with anything that the files there are made from. */
export function edition(): string {
  if (name) return name;
  // without hint pages there are fewer files
  const hash = createHash('sha1')
    .update(process.env.HINTS ?? '')
    .update(readFileSync(join(root, 'package-lock.json')));
  for (const folder of sources) {
    const files = readdirSync(join(root, folder), { recursive: true, withFileTypes: true }).filter(file => file.isFile());
    const paths = files.map(file => join(file.parentPath, file.name));
    for (const path of paths.sort()) hash.update(path.slice(root.length)).update(readFileSync(path));
  }
  name = hash.digest('hex').slice(0, 8);
  return name;
}
