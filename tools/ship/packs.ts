/** All that a level shows in two files, since a hundred small ones take seconds on a phone's network. */
import { createHash } from 'node:crypto';
import { heardIn, shownIn } from '../../assets/catalogue.ts';
import { fileAt } from '../../assets/source.ts';
import { IMAGE_EXT, PACK_ROOT } from '../../src/levelscript/common/assetSpec.ts';
import { domain } from '../../src/levelscript/common/LevelConstant.ts';
import type { PackIndex } from '../../src/view/packs.ts';
import { soundFiles } from './sounds.ts';

export type FileAt = [path: string, file: Buffer];

export const indexPath = (level: number): string => `${domain}${PACK_ROOT}${level}.json`;

/** The files of the pack that an address belongs to; nothing for other addresses. */
export async function packAt(path: string): Promise<FileAt[] | undefined> {
  const [, level] = new RegExp(`^${domain}${PACK_ROOT}(\\d+)`).exec(path) ?? [];
  return level === undefined ? undefined : packOf(Number(level));
}

/** For servers that stand in for a release's own. */
export const packFile = async (path: string): Promise<Buffer | undefined> => new Map(await packAt(path)).get(path);

/** What screens show too lies elsewhere. */
export const packedIn = (level: number): string[] => shownIn(level).filter(path => path.startsWith(domain));

/** The index first. The name of the other file changes with its content. */
async function packOf(level: number): Promise<FileAt[]> {
  const files = await Promise.all(packedIn(level).map(async (path): Promise<FileAt> => [path.slice(domain.length), (await fileAt(path))!])),
    isPicture = ([path]: FileAt) => path.endsWith(IMAGE_EXT),
    pictures = files.filter(isPicture),
    content = Buffer.concat(pictures.map(([, file]) => file));
  const heard = await soundFiles(),
    short = (path: string) => path.slice(domain.length),
    sounds = heardIn(level).map((path): [string, string] => [short(path), short(heard.get(path)!)]);
  const index: PackIndex = {
    file: `${PACK_ROOT}${level}-${createHash('sha1').update(content).digest('hex').slice(0, 8)}.bin`,
    pictures: pictures.map(([path, file]) => [path, file.length]),
    sounds: Object.fromEntries(sounds.filter(([path, file]) => path !== file)),
    texts: Object.fromEntries(files.filter(one => !isPicture(one)).map(([path, file]) => [path, file.toString()])),
  };
  return [
    [indexPath(level), Buffer.from(JSON.stringify(index))],
    [domain + index.file, content],
  ];
}
