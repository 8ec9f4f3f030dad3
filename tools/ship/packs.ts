/** What is shown together lies in two files, since a hundred small ones take seconds on a phone's network. */
import { createHash } from 'node:crypto';
import { current, heardIn, listPicture, pathsOf, shownIn } from '../../assets/catalogue.ts';
import { fileAt } from '../../assets/source.ts';
import { IMAGE_EXT, PACK_ROOT } from '../../src/levelscript/common/assetSpec.ts';
import { domain } from '../../src/levelscript/common/LevelConstant.ts';
import type { PackIndex } from '../../src/view/packs.ts';
import { listFile, mainLine } from './lists.ts';
import { soundFiles } from './sounds.ts';

export type FileAt = [path: string, file: Buffer];

/** What a page shows first, to somebody who has never played, and to all others. */
const START = `bundle/start/`;
const starts: Record<string, string[]> = { new: ['Loading', 'Level', 'Ready'], back: ['Loading', 'Main'] };

export const indexPath = (level: number): string => `${domain}${PACK_ROOT}${level}.json`;
export const startPaths = (): string[] => Object.keys(starts).map(who => `${START}${who}.json`);

/** The files of the pack that an address belongs to; nothing for other addresses. The index comes first. */
export async function packAt(path: string): Promise<FileAt[] | undefined> {
  const [, level] = new RegExp(`^${domain}${PACK_ROOT}(\\d+)`).exec(path) ?? [];
  const [, start, who] = new RegExp(`^(${START}(\\w+))`).exec(path) ?? [];
  if (who) return pack('bundle/', start, `${start}.bin`, await Promise.all(shownAtStart(who).map(withFile)));
  if (!level) return undefined;
  const files = await Promise.all(packedIn(Number(level)).map(withFile));
  // the name changes with what is in it
  const hash = createHash('sha1');
  for (const [path, file] of files) if (path.endsWith(IMAGE_EXT)) hash.update(file);
  const name = `${domain}${PACK_ROOT}${level}`;
  return pack(domain, name, `${name}-${hash.digest('hex').slice(0, 8)}.bin`, files, await soundsIn(Number(level)));
}

/** For servers that stand in for a release's own. */
export const packFile = async (path: string): Promise<Buffer | undefined> => new Map(await packAt(path)).get(path);

/** What screens show too lies elsewhere. */
export const packedIn = (level: number): string[] => shownIn(level).filter(path => path.startsWith(domain));

const withFile = async (path: string): Promise<FileAt> => [path, ((await listFile(path)) ?? (await fileAt(path)))!];

/** Paths within count from `root`. */
function pack(root: string, name: string, bin: string, files: FileAt[], sounds: [string, string][] = []): FileAt[] {
  const short = (path: string) => path.slice(root.length);
  const isPicture = ([path]: FileAt) => path.endsWith(IMAGE_EXT);
  const pictures = files.filter(isPicture);
  const index: PackIndex = {
    file: short(bin),
    pictures: pictures.map(([path, file]) => [short(path), file.length]),
    sounds: Object.fromEntries(sounds.map(paths => paths.map(short))),
    texts: Object.fromEntries(files.filter(one => !isPicture(one)).map(([path, file]) => [short(path), file.toString()])),
  };
  return [
    [`${name}.json`, Buffer.from(JSON.stringify(index))],
    [bin, Buffer.concat(pictures.map(([, file]) => file))],
  ];
}

/** Those that lie in a file of another name. */
async function soundsIn(level: number): Promise<[string, string][]> {
  const files = await soundFiles();
  return heardIn(level).flatMap(path => (files.get(path) === path ? [] : [[path, files.get(path)!]]));
}

function shownAtStart(who: string): string[] {
  const { prefabs } = current();
  const screens = starts[who].map(name => `bundle/game/prefab/${name}.json`);
  const assets = screens.flatMap(path => [...prefabs.get(path)!.names.values()].flatMap(({ asset }) => asset ?? []));
  return [
    ...new Set([...screens, 'bundle/game/config/menu.json', ...assets.flatMap(pathsOf)]),
    ...(who === 'new' ? [listPicture(mainLine()[0].pic) + IMAGE_EXT] : []),
  ];
}
