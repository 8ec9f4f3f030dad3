/** Reads all prefabs and lists, and knows which file lies at each address, counted from the site's root. */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { extname, join, relative } from 'node:path';
import { soundFor } from '../art/sounds/index.ts';
import { MUSIC, SoundName } from '../src/framework/Constant.ts';
import { ATLAS_EXT, AUDIO_EXT, IMAGE_EXT, levelSoundAddress } from '../src/levelscript/common/assetSpec.ts';
import { AUDIO_URL, domain } from '../src/levelscript/common/LevelConstant.ts';
import { type Asset, folderOf, type Kind, type Named, nameNodes, placeFitted } from './prefab/compile.ts';
import { allNodes, type Prefab, type PrefabNode, readPrefab, type Sound } from './prefab/read.ts';

/** Each file lies here under its address. */
const STUDIO = 'assets/studio';
export const root = join(import.meta.dirname, '..');
export const levelPath = (id: number | string) => `bundle/level/vorel_pav/prefab/level/vorel_pav_level-${id}.json`;

/** A prefab with its nodes' final names. */
export interface Entry {
  prefab: Prefab;
  kind: Kind;
  names: Map<PrefabNode, Named>;
  placed?: Promise<void>;
}
/** A picture or skeleton, and the prefab that decides its size. */
export interface Wanted {
  asset: Asset;
  entry: Entry;
}
interface Catalogue {
  prefabs: Map<string, Entry>;
  /** JSON files that are served as they are. */
  records: Map<string, string>;
  /** What a studio has delivered. */
  studio: Map<string, string>;
  /** By address without file ending. */
  assets: Map<string, Wanted>;
  sounds: Map<string, Sound>;
}

let catalogue: Catalogue | undefined;
export const current = (): Catalogue => {
  catalogue ??= readAll();
  return catalogue;
};
/** To be called when a prefab or JSON record has changed. */
export const forgetPrefabs = (): void => {
  catalogue = undefined;
};

function readAll(): Catalogue {
  const made: Catalogue = { prefabs: new Map(), records: new Map(), studio: new Map(), assets: new Map(), sounds: new Map() };
  const files = (folder: string, ending: string) =>
    !existsSync(join(root, folder))
      ? []
      : readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
          .filter(file => file.endsWith(ending))
          .map(file => ({ file: join(root, folder, file), path: file.replaceAll('\\', '/').slice(0, file.length - ending.length) }))
          .sort((a, b) => (a.path < b.path ? -1 : 1));

  for (const { file, path } of files('src/level', '.json')) made.records.set(`bundle/level/${path}.json`, file);
  for (const { file, path } of files('src/game/config', '.json')) made.records.set(`bundle/game/config/${path}.json`, file);
  // whatever else lies there is named by the check
  for (const { file, path } of files(STUDIO, '')) if (extname(path)) made.studio.set(path, file);

  const levels = files('src/level', '.prefab');
  const sharedFile = levels.find(({ path }) => path === 'shared')?.file;
  const shared = new Map(sharedFile ? allNodes(readPrefab(sharedFile, root).root).map(node => [node.label, node]) : []);
  const add = (path: string, file: string, kind: Kind) => {
    const prefab = readPrefab(file, root, shared);
    const entry: Entry = { prefab, kind, names: nameNodes(prefab, kind) };
    made.prefabs.set(path, entry);
    for (const { asset } of entry.names.values()) if (asset) addAsset(made, asset, entry);
    for (const sound of prefab.sounds) addSound(made, sound, prefab);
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
    ...[...Object.values(SoundName), ...MUSIC].map(name => `bundle/game/${name}${AUDIO_EXT}`),
  ];
  for (const path of common) {
    const name = path.replace(/^.*\/|\.mp3$/g, '');
    made.sounds.set(path, { where: path, name });
  }
  return made;
}

/** Of an entry that shows this; without the file's ending. */
export const listPicture = (look: string): string => `bundle/local/menu/${look.replace(/\W+/g, '-')}`;

/** The lists of levels and themes say what the pictures of their entries show. */
function addListPictures(made: Catalogue): void {
  for (const [path, file] of made.records) {
    if (!path.startsWith('bundle/game/config/')) continue;
    const where = relative(root, file);
    for (const [, look] of readFileSync(file, 'utf8').matchAll(/"pic(?:ture)?":\s*"([^"]+)"/g)) {
      const node: PrefabNode = { where, label: look, important: false, x: 0, y: 0, w: 260, h: 208, look, flags: [], children: [] };
      const asset: Asset = { node, address: listPicture(look), type: 'picture', look };
      const prefab: Prefab = { name: where, root: node, sounds: [], mistakes: [] };
      addAsset(made, asset, { prefab, kind: 'screen', names: new Map([[node, { name: look, asset }]]) });
    }
  }
}

/** One address has one look. The largest node decides the size; the smallest where borders keep theirs, so that corners look alike. */
function addAsset({ assets }: Catalogue, asset: Asset, entry: Entry): void {
  const { asset: known } = assets.get(asset.address) ?? {};
  if (known && known.look !== asset.look) {
    entry.prefab.mistakes.push(
      `${asset.node.where}: "${asset.look}" has the address of "${known.look}" (${known.node.where}); give one of them another name before "="`,
    );
    return;
  }
  const size = ({ node }: Asset) => node.w * node.h;
  const isSliced = asset.node.flags.some(([flag]) => flag === 'sliced');
  if (!known || (isSliced ? size(asset) < size(known) : size(asset) > size(known))) assets.set(asset.address, { asset, entry });
}

/** One address has one sound: what its owner's words say, or its name. Who borrows it must not change it for all others. */
function addSound({ sounds }: Catalogue, sound: Sound, prefab: Prefab): void {
  const path = soundPath(sound, prefab);
  const known = sounds.get(path);
  const heard = ({ name, words = name }: Sound) => soundFor(words);
  const isBorrowed = ({ name }: Sound) => name.includes('/');
  /** Who borrows a sound without a word means that of its owner. */
  const follows = (one: Sound, owner: Sound) => isBorrowed(one) && !one.words && !isBorrowed(owner);
  if (!known || !heard(known) || follows(known, sound)) sounds.set(path, sound);
  else if (heard(sound) && heard(sound) !== heard(known) && !follows(sound, known))
    prefab.mistakes.push(
      `${sound.where}: "${sound.name}" is "${heard(sound)}" here and "${heard(known)}" in ${known.where}: leave its words out, or take another sound`,
    );
}

/** Gives nodes that lie in or over others their places, once. */
export function placed(entry: Entry): Promise<void> {
  entry.placed ??= placeFitted(entry.prefab);
  return entry.placed;
}

/** The addresses of an asset's files. */
export const pathsOf = ({ address, type }: Asset): string[] =>
  (type === 'picture' ? [IMAGE_EXT] : ['.json', ATLAS_EXT, IMAGE_EXT]).map(ending => address + ending);

export const allLevels = (): number[] =>
  [...current().prefabs.values()].filter(({ kind }) => kind === 'level').map(({ prefab }) => Number(prefab.name));

/** The addresses of all that a level shows, in the order in which it loads them. */
export function shownIn(level: number): string[] {
  const named = [...(current().prefabs.get(levelPath(level))?.names ?? [])].sort(([a], [b]) => Number(b.important) - Number(a.important));
  return [...new Set(named.flatMap(([, { asset }]) => (asset ? pathsOf(asset) : [])))];
}

const soundPath = ({ name }: Sound, prefab: Prefab) => domain + levelSoundAddress(name, folderOf(prefab)) + AUDIO_EXT;

/** The addresses of the sounds that a prefab names. */
export const soundsOf = (prefab: Prefab): string[] => [...new Set(prefab.sounds.map(sound => soundPath(sound, prefab)))];

/** The addresses of the sounds that belong to a level. It plays common ones too. */
export const heardIn = (level: number): string[] => soundsOf(current().prefabs.get(levelPath(level))!.prefab);

/** The addresses of all files. */
export function allPaths(): string[] {
  const { prefabs, records, assets, sounds } = current();
  return [...prefabs.keys(), ...records.keys(), ...[...assets.values()].flatMap(({ asset }) => pathsOf(asset)), ...sounds.keys()];
}
