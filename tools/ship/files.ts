/** All files of the game besides its code: while developing, in releases, and for whatever stands in for one. */
import { allLevels, allPaths } from '../../assets/catalogue.ts';
import { fileAt } from '../../assets/source.ts';
import { hintFile, hintPaths } from '../hints/files.ts';
import { listFile, listPaths, mainLine } from './lists.ts';
import { type FileAt, indexPath, packAt, packedIn, packFile, startPaths } from './packs.ts';
import { soundFiles } from './sounds.ts';

/** Asked one after the other. */
const makers = [packFile, listFile, hintFile, fileAt];

export async function shippedFile(path: string): Promise<Buffer | undefined> {
  for (const make of makers) {
    const file = await make(path);
    if (file) return file;
  }
  return undefined;
}

/**
 * The addresses of a release's files. Whatever lies in a pack is there only, and the address of its index stands for the whole pack.
 * Sounds that are alike are there once.
 */
export async function shippedPaths(): Promise<string[]> {
  const levels = allLevels();
  const packed = new Set(levels.flatMap(packedIn));
  const sounds = await soundFiles();
  const others = [...listPaths(), ...allPaths()].filter(path => !packed.has(path) && (sounds.get(path) ?? path) === path);
  return [...startPaths(), ...levels.map(indexPath), ...new Set(others), ...mainLine().flatMap(({ devid }) => hintPaths(devid))];
}

/** The files for one of these addresses. */
export async function shipped(path: string): Promise<FileAt[]> {
  const pack = await packAt(path);
  if (pack) return pack;
  const file = await shippedFile(path);
  if (!file) throw new Error(`Nothing is made for ${path}: a studio has to deliver it into assets/studio`);
  return [[path, file]];
}
