/**
 * Every file that prefabs name, under the address where the game asks for it, counted from the site's root. Pictures,
 * skeletons and sounds are made when they are asked for.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join, relative } from 'node:path';
import { codeOf, kept } from '../art/cache.ts';
import { drawn, paint } from '../art/render.ts';
import { makeSkeleton } from '../art/skeletons/index.ts';
import { soundFor } from '../art/sounds/index.ts';
import { makeSound } from '../art/sounds/mp3.ts';
import { SoundName } from '../src/framework/Constant.ts';
import { ATLAS_EXT, AUDIO_EXT, IMAGE_EXT, levelSoundAddress } from '../src/levelscript/common/assetSpec.ts';
import { AUDIO_URL, domain } from '../src/levelscript/common/LevelConstant.ts';
import { hintFile, hintPaths } from '../tools/hints/files.ts';
import { checkAsset, checkLevel, checkSound } from './check.ts';
import { type Asset, folderOf, type Kind, type Named, nameNodes, nodeData, placeFitted } from './prefab/compile.ts';
import { allNodes, type Prefab, type PrefabNode, readPrefab, type Sound } from './prefab/read.ts';

const root = join(import.meta.dirname, '..');
const soundCode = codeOf(...['effects', 'music', 'synth', 'mp3'].map(file => `art/sounds/${file}.ts`));
export const levelPath = (id: number | string) => `bundle/level/vorel_pav/prefab/level/vorel_pav_level-${id}.json`;

interface Entry {
  prefab: Prefab;
  kind: Kind;
  names: Map<PrefabNode, Named>;
  placed?: Promise<void>;
}
interface Indexed {
  asset: Asset;
  entry: Entry;
  /** Of a skeleton that was asked for. */
  texts?: Promise<{ json: string; atlas: string }>;
}
interface Index {
  prefabs: Map<string, Entry>;
  /** JSON files that are served as they are. */
  records: Map<string, string>;
  /** By address without file ending. */
  assets: Map<string, Indexed>;
  sounds: Map<string, Sound>;
}

let index: Index | undefined;
const current = (): Index => {
  index ??= readIndex();
  return index;
};
/** To be called when a prefab or JSON record has changed. */
export const forgetPrefabs = (): void => {
  index = undefined;
};

function readIndex(): Index {
  const made: Index = { prefabs: new Map(), records: new Map(), assets: new Map(), sounds: new Map() };
  const files = (folder: string, ending: string) =>
    !existsSync(join(root, folder))
      ? []
      : readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
          .filter(file => file.endsWith(ending))
          .map(file => ({ file: join(root, folder, file), path: file.replaceAll('\\', '/').slice(0, -ending.length) }))
          .sort((a, b) => (a.path < b.path ? -1 : 1));

  for (const { file, path } of files('src/level', '.json')) made.records.set(`bundle/level/${path}.json`, file);
  for (const { file, path } of files('src/game/config', '.json')) made.records.set(`bundle/game/config/${path}.json`, file);

  const levels = files('src/level', '.prefab'),
    sharedFile = levels.find(({ path }) => path === 'shared')?.file,
    shared = new Map(sharedFile ? allNodes(readPrefab(sharedFile, root).root).map(node => [node.label, node]) : []);
  const add = (path: string, file: string, kind: Kind) => {
    const prefab = readPrefab(file, root, shared),
      entry: Entry = { prefab, kind, names: nameNodes(prefab, kind) };
    made.prefabs.set(path, entry);
    for (const { asset } of entry.names.values()) if (asset) addAsset(made, asset, entry);
    for (const sound of prefab.sounds) made.sounds.set(domain + levelSoundAddress(sound.name, folderOf(prefab)) + AUDIO_EXT, sound);
  };
  for (const { file, path } of levels) {
    if (/^\d+$/.test(path)) add(levelPath(path), file, 'level');
    if (/^tip-/.test(path)) add(`bundle/level/vorel_pav/prefab/tips/vorel_pav_${path}.json`, file, 'tip');
  }
  // those with a small letter are parts that others take in
  for (const { file, path } of files('src/game/prefab', '.prefab'))
    if (/^[A-Z]/.test(path)) add(`bundle/game/prefab/${path}.json`, file, 'screen');
  addListPictures(made);
  const common = [
    ...Object.values(AUDIO_URL).map(url => domain + url),
    ...[...Object.values(SoundName), 'audio/bgm'].map(name => `bundle/game/${name}${AUDIO_EXT}`),
  ];
  for (const path of common) {
    const name = path.replace(/^.*\/|\.mp3$/g, '');
    made.sounds.set(path, { where: path, name, words: name });
  }
  return made;
}

/** The lists of levels and themes say what the pictures of their entries show. */
function addListPictures(made: Index): void {
  for (const [path, file] of made.records) {
    if (!path.startsWith('bundle/game/config/')) continue;
    const where = relative(root, file);
    for (const [, look] of readFileSync(file, 'utf8').matchAll(/"pic(?:ture)?":\s*"([^"]+)"/g)) {
      const node: PrefabNode = { where, label: look, important: false, x: 0, y: 0, w: 260, h: 208, look, flags: [], children: [] };
      const asset: Asset = { node, address: `bundle/local/menu/${look.replace(/\W+/g, '-')}`, type: 'picture', look },
        prefab: Prefab = { name: where, root: node, sounds: [], mistakes: [] };
      addAsset(made, asset, { prefab, kind: 'screen', names: new Map([[node, { name: look, asset }]]) });
    }
  }
}

/** One address has one look. The largest node decides the size; the smallest where borders keep theirs, so that corners look alike. */
function addAsset({ assets }: Index, asset: Asset, entry: Entry): void {
  const { asset: known } = assets.get(asset.address) ?? {};
  if (known && known.look !== asset.look) {
    entry.prefab.mistakes.push(
      `${asset.node.where}: "${asset.look}" has the address of "${known.look}" (${known.node.where}); give one of them another name before "="`,
    );
    return;
  }
  const size = ({ node }: Asset) => node.w * node.h,
    isSliced = asset.node.flags.some(([flag]) => flag === 'sliced');
  if (!known || (isSliced ? size(asset) < size(known) : size(asset) > size(known))) assets.set(asset.address, { asset, entry });
}

const placed = (entry: Entry): Promise<void> => {
  entry.placed ??= placeFitted(entry.prefab);
  return entry.placed;
};

async function compile(entry: Entry): Promise<{ json: string; mistakes: string[] }> {
  await placed(entry);
  const mistakes: string[] = [];
  return { json: JSON.stringify(nodeData(entry.prefab.root, entry.names, mistakes)), mistakes };
}

/** The size of a picture's box, at least one unit. */
async function boxOf({ asset, entry }: Indexed): Promise<[w: number, h: number]> {
  await placed(entry);
  return [Math.max(1, asset.node.w), Math.max(1, asset.node.h)];
}

/** Levels that are played again and again ask for them each time. */
function skeletonTexts(found: Indexed): Promise<{ json: string; atlas: string }> {
  found.texts ??= boxOf(found).then(async box => {
    const { json, atlas } = await makeSkeleton(found.asset.look, ...box);
    return { json, atlas };
  });
  return found.texts;
}

/** What lies at an address, such as "bundle/game/prefab/Main.json"; nothing for an unknown one. */
export async function fileAt(path: string): Promise<Buffer | undefined> {
  const hint = await hintFile(path);
  if (hint) return hint;
  const { prefabs, records, assets, sounds } = current(),
    prefab = prefabs.get(path),
    record = records.get(path);
  if (prefab) return Buffer.from((await compile(prefab)).json);
  if (record) return readFile(record);

  const dot = path.lastIndexOf('.'),
    [address, ending] = [path.slice(0, dot), path.slice(dot)];
  if (ending === AUDIO_EXT) {
    const sound = soundFor(sounds.get(path)?.words ?? address);
    return sound ? kept(`sound ${sound} ${soundCode}`, async () => makeSound(sound)) : undefined;
  }
  const found = assets.get(address);
  if (!found) return undefined;
  const { look, type } = found.asset,
    [w, h] = await boxOf(found);
  if (type === 'picture') return ending === IMAGE_EXT ? paint(look, w, h) : undefined;
  if (ending === IMAGE_EXT) return (await makeSkeleton(look, w, h)).page();
  if (ending === '.json') return Buffer.from((await skeletonTexts(found)).json);
  if (ending === ATLAS_EXT) return Buffer.from(`${address.replace(/^.*\//, '')}.png\n${(await skeletonTexts(found)).atlas}`);
  return undefined;
}

/** The size of the picture at an address as the game sees it, without painting it. */
export async function pictureSize(path: string): Promise<{ width: number; height: number } | undefined> {
  const found = path.endsWith(IMAGE_EXT) ? current().assets.get(path.slice(0, -IMAGE_EXT.length)) : undefined;
  if (!found) return undefined;
  if (found.asset.type === 'picture') {
    const [width, height] = await boxOf(found);
    return { width: Math.round(width), height: Math.round(height) };
  }
  const [width, height] = /^size: (.*)/
    .exec((await skeletonTexts(found)).atlas)![1]
    .split(',')
    .map(Number);
  return { width, height };
}

const pathsOf = ({ address, type }: Asset): string[] =>
  (type === 'picture' ? [IMAGE_EXT] : ['.json', ATLAS_EXT, IMAGE_EXT]).map(ending => address + ending);

export const allLevels = (): number[] =>
  [...current().prefabs.values()].filter(({ kind }) => kind === 'level').map(({ prefab }) => Number(prefab.name));

/** The addresses of all that a level shows, in the order in which it loads them. */
export function shownIn(level: number): string[] {
  const named = [...(current().prefabs.get(levelPath(level))?.names ?? [])].sort(([a], [b]) => Number(b.important) - Number(a.important));
  return [...new Set(named.flatMap(([, { asset }]) => (asset ? pathsOf(asset) : [])))];
}

/** The memory that a level's pictures take on a phone. */
export async function megabytesOf(level: number): Promise<number> {
  const { assets } = current(),
    pictures = shownIn(level).filter(path => path.endsWith(IMAGE_EXT));
  const pixels = pictures.map(async path => {
    const found = assets.get(path.slice(0, -IMAGE_EXT.length))!,
      { width, height } = (await pictureSize(path))!,
      { look, type } = found.asset;
    // the page of a skeleton is measured in pixels
    const { density } = type === 'picture' ? await drawn(look, ...(await boxOf(found))) : { density: 1 };
    return width * height * density ** 2;
  });
  return ((await Promise.all(pixels)).reduce((sum, count) => sum + count, 0) * 4) / 2 ** 20;
}

/** The addresses of all files. */
export function allPaths(): string[] {
  const { prefabs, records, assets, sounds } = current();
  return [
    ...prefabs.keys(),
    ...records.keys(),
    ...[...assets.values()].flatMap(({ asset }) => pathsOf(asset)),
    ...sounds.keys(),
    ...hintPaths(),
  ];
}

/** What the makers of prefabs have to mend, each with file, line and remedy. */
export async function checkPrefabs(): Promise<string[]> {
  const { prefabs, records, assets, sounds } = current(),
    entries = new Set([...prefabs.values(), ...[...assets.values()].map(({ entry }) => entry)]);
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
  return [...new Set([...found.flat(), ...[...sounds.values()].flatMap(checkSound)])];
}

/** The same for a single level. */
export async function checkLevelPrefab(id: number): Promise<string[]> {
  const entry = current().prefabs.get(levelPath(id));
  return entry ? [...new Set(await mistakesOf(entry))] : [`src/level/${id}.prefab is missing`];
}

async function mistakesOf(entry: Entry): Promise<string[]> {
  const { prefab, kind, names } = entry,
    compiled = await compile(entry);
  return [
    ...prefab.mistakes,
    ...compiled.mistakes,
    ...checkLevel(prefab, kind, names),
    ...[...names.values()].flatMap(({ asset }) => (asset ? checkAsset(asset) : [])),
    ...prefab.sounds.flatMap(checkSound),
  ];
}
