/** Every file that prefabs name, under the address where the game asks for it, counted from the site's root. */
import { readFile } from 'node:fs/promises';
import { relative } from 'node:path';
import { DENSITY_KEY, pngSize } from '../src/engine/assets/png.ts';
import type { Size } from '../src/engine/geometry.ts';
import { IMAGE_EXT } from '../src/levelscript/common/assetSpec.ts';
import { allPaths, current, type Entry, levelPath, pathsOf, placed, root, shownIn, soundsOf } from './catalogue.ts';
import { checkAsset, checkLevel, checkSound } from './check.ts';
import { drawnFile, drawnPixels, drawnSize } from './drawn.ts';
import { type Asset, folderOf, nodeData } from './prefab/compile.ts';

type Maker = (path: string) => Promise<Buffer | undefined>;

/** Asked one after the other: what a studio has delivered is drawn no more. */
const makers: Maker[] = [studioFile, prefabFile, drawnFile];

/** What lies at an address, such as "bundle/game/prefab/Main.json"; nothing for an unknown one. */
export async function fileAt(path: string): Promise<Buffer | undefined> {
  for (const make of makers) {
    const file = await make(path);
    if (file) return file;
  }
  return undefined;
}

async function studioFile(path: string): Promise<Buffer | undefined> {
  const file = current().studio.get(path);
  return file ? readFile(file) : undefined;
}

/** Levels, screens and popups, and the JSON files beside them. */
async function prefabFile(path: string): Promise<Buffer | undefined> {
  const { prefabs, records } = current();
  const prefab = prefabs.get(path);
  const record = records.get(path);
  if (prefab) return Buffer.from((await compile(prefab)).json);
  return record ? readFile(record) : undefined;
}

async function compile(entry: Entry): Promise<{ json: string; mistakes: string[] }> {
  await placed(entry);
  const { prefab, kind, names } = entry;
  const mistakes: string[] = [];
  const data = nodeData(prefab.root, names, mistakes);
  if (kind === 'level')
    Object.assign(data.components?.[0] ?? {}, { folder: folderOf(prefab), soundNames: prefab.sounds.map(({ name }) => name) });
  return { json: JSON.stringify(data), mistakes };
}

/** The size of the picture at an address as the game sees it. */
export async function pictureSize(path: string): Promise<Size | undefined> {
  const picture = await studioFile(path);
  return picture ? (pngSize(picture) ?? undefined) : drawnSize(path);
}

/** The memory that a level's pictures take on a phone. */
export async function megabytesOf(level: number): Promise<number> {
  const pictures = shownIn(level).filter(path => path.endsWith(IMAGE_EXT));
  const pixels = await Promise.all(pictures.map(async path => pixelsOf(await studioFile(path)) ?? drawnPixels(path)));
  return (pixels.reduce((sum, count) => sum + count, 0) * 4) / 2 ** 20;
}

/** Of a PNG file, from its header. */
const pixelsOf = (png?: Buffer): number | undefined => png && png.readUInt32BE(16) * png.readUInt32BE(20);

/** What the makers of prefabs have to mend, each with file, line and remedy. */
export async function checkPrefabs(): Promise<string[]> {
  const { prefabs, records, assets } = current();
  const entries = new Set([...prefabs.values(), ...[...assets.values()].map(({ entry }) => entry)]);
  const found = await Promise.all([
    ...[...entries].map(mistakesOf),
    ...[...records.values()].map(async file => {
      try {
        JSON.parse(await readFile(file, 'utf8'));
        return [];
      } catch (error) {
        return [`${relative(root, file)}: ${(error as Error).message}`];
      }
    }),
  ]);
  return [...new Set([...found.flat(), ...checkSounds([...current().sounds.keys()]), ...checkStudio(), ...(await checkShapes())])];
}

/** The same for a single level. */
export async function checkLevelPrefab(id: number): Promise<string[]> {
  const entry = current().prefabs.get(levelPath(id));
  return entry ? [...new Set(await mistakesOf(entry))] : [`src/level/${id}.prefab is missing`];
}

async function mistakesOf(entry: Entry): Promise<string[]> {
  const { prefab, kind, names } = entry;
  const compiled = await compile(entry);
  return [
    ...prefab.mistakes,
    ...compiled.mistakes,
    ...checkLevel(prefab, kind, names),
    ...[...names.values()].flatMap(({ asset }) => (asset && missingOf(asset).length ? checkAsset(asset) : [])),
    ...checkSounds(soundsOf(prefab)),
  ];
}

const checkSounds = (paths: string[]): string[] =>
  paths.flatMap(path => (current().studio.has(path) ? [] : checkSound(current().sounds.get(path)!)));

/** What a studio has yet to deliver of an asset. */
const missingOf = (asset: Asset): string[] => pathsOf(asset).filter(path => !current().studio.has(path));

/** Files that the game would never ask for, and skeletons that would be half delivered and half drawn. */
function checkStudio(): string[] {
  const { studio, assets } = current();
  const known = new Set(allPaths());
  const strays = [...studio].filter(([path]) => !known.has(path)).map(([, file]) => `${relative(root, file)}: no prefab names it`);
  const halves = [...assets.values()].flatMap(({ asset }) => {
    const missing = missingOf(asset);
    return missing.length && missing.length < pathsOf(asset).length
      ? missing.map(path => `assets/studio/${path} is missing beside its others`)
      : [];
  });
  return [...strays, ...halves];
}

/** A studio's pictures that would be stretched, or get thicker borders. */
async function checkShapes(): Promise<string[]> {
  const pictures = [...current().assets.values()].filter(({ asset }) => asset.type === 'picture');
  const found = pictures.map(async ({ asset: { address, node } }) => {
    const path = address + IMAGE_EXT;
    const picture = await studioFile(path);
    const size = picture && pngSize(picture);
    const wanted = size && (await drawnSize(path));
    if (!wanted) return [];
    const [wide, high] = [size.width / wanted.width, size.height / wanted.height];
    const isSliced = node.flags.some(([flag]) => flag === 'sliced');
    const sizes = `assets/studio/${path} is ${size.width}x${size.height} in a place of ${wanted.width}x${wanted.height}`;
    if (isSliced && Math.max(wide, high) > 1.1)
      return [`${sizes}: its text "${DENSITY_KEY}" must say how much finer it is, or its borders get thick`];
    return Math.abs(wide / high - 1) > 0.05 && !isSliced ? [`${sizes}, and would be stretched`] : [];
  });
  return (await Promise.all(found)).flat();
}
