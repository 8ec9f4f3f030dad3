/**
 * What a release ships in place of single files: all that a level shows in two files, since a hundred small ones take seconds on a
 * phone's network. Whatever lies in a pack is there only.
 */
import { createHash } from 'node:crypto';
import { allLevels, allPaths, fileAt, shownIn } from '../../assets/source.ts';
import { IMAGE_EXT, PACK_ROOT } from '../../src/levelscript/common/assetSpec.ts';
import { domain } from '../../src/levelscript/common/LevelConstant.ts';
import type { PackIndex } from '../../src/view/packs.ts';

type FileAt = [path: string, file: Buffer];

const indexPath = (level: number) => `${domain}${PACK_ROOT}${level}.json`;
const levelOf = (path: string) => Number(new RegExp(`^${domain}${PACK_ROOT}(\\d+)`).exec(path)?.[1]);

/** What screens show too lies elsewhere. */
const packedIn = (level: number) => shownIn(level).filter(path => path.startsWith(domain));

/** The addresses of a release's files. Those of packs stand for both of their files. */
export function shippedPaths(): string[] {
  const levels = allLevels(),
    packed = new Set(levels.flatMap(packedIn));
  return [...levels.map(indexPath), ...allPaths().filter(path => !packed.has(path))];
}

/** The files for one of these addresses. */
export async function shipped(path: string): Promise<FileAt[]> {
  const level = levelOf(path);
  if (level) return packOf(level);
  const file = await fileAt(path);
  if (!file) throw new Error(`Nothing is made for ${path}`);
  return [[path, file]];
}

/** The index first. The name of the other file changes with its content. */
async function packOf(level: number): Promise<FileAt[]> {
  const files = await Promise.all(packedIn(level).map(async (path): Promise<FileAt> => [path.slice(domain.length), (await fileAt(path))!])),
    isPicture = ([path]: FileAt) => path.endsWith(IMAGE_EXT),
    pictures = files.filter(isPicture),
    content = Buffer.concat(pictures.map(([, file]) => file));
  const index: PackIndex = {
    file: `${PACK_ROOT}${level}-${createHash('sha1').update(content).digest('hex').slice(0, 8)}.bin`,
    pictures: pictures.map(([path, file]) => [path, file.length]),
    texts: Object.fromEntries(files.filter(one => !isPicture(one)).map(([path, file]) => [path, file.toString()])),
  };
  return [
    [indexPath(level), Buffer.from(JSON.stringify(index))],
    [domain + index.file, content],
  ];
}

/** For servers that stand in for a release's own. */
export async function shippedFile(path: string): Promise<Buffer | undefined> {
  const level = levelOf(path);
  return level ? new Map(await packOf(level)).get(path) : fileAt(path);
}
