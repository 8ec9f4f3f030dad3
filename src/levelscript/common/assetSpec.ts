/**
 * Names of level nodes say which asset they show: "spec=label", or the spec alone.
 *
 *     12                       picture 12 of the level's folder
 *     !f26323.17=frame         picture 17 of folder f26323, loaded first
 *     f31935.148,5,5,5,5       the same with nine-slice insets
 *     c.qerm.019               picture of a common folder
 *     5#leaf                   frame "leaf" of atlas 5
 *     f31935.dao,animation3    skeleton "dao" with its animation; a skin may follow
 *
 * All addresses are paths below the remote asset root, without extension.
 */

export const IMAGE_ROOT = 'image/';
export const SKELETON_ROOT = 'skeleton/';
export const AUDIO_ROOT = 'audio/';
const TIPS_ROOT = 'tips/';
/** Files with all that a level shows. */
export const PACK_ROOT = 'pack/';
/** Where tip sheets find the pictures that all of them share. */
export const SHARED_TIPS_FOLDER = 'cf20000';

export const IMAGE_EXT = '.png';
/** Tried when there is no file with the first extension. */
export const IMAGE_EXT_2 = '.jpg';
export const PLIST_EXT = '.plist';
export const ATLAS_EXT = '.atlas';
export const AUDIO_EXT = '.mp3';

export interface AssetSpec {
  address: string;
  /** 1: important, loaded before all others; 2: before the ordinary ones. */
  priority?: 1 | 2;
  /** Nine-slice insets as written: left, right, top, bottom. An empty one leaves that inset as it is. */
  insets?: string[];
  /** Name of the frame, when the address is an atlas. */
  frame?: string;
  animation?: string;
  skin?: string;
}

/** The spec in a node's name: all before the first "=". */
const specOf = (nodeName: string): string => nodeName.split('=', 1)[0]!;

export function pictureSpec(nodeName: string, levelFolder: string): AssetSpec {
  let { folder, file } = split(specOf(nodeName), levelFolder);
  const spec: Partial<AssetSpec> = {};
  if (file.includes(',')) [file, ...spec.insets] = file.split(',') as [string, ...string[]];
  ({ folder, file } = takePriority(folder, file, spec));
  const named = (name: string) => (folder.startsWith('common') ? name : `${folder}_${name}`);
  const [atlas, frame] = file.split('#') as [string, string?];
  if (frame !== undefined) spec.frame = named(frame);
  return { address: `${IMAGE_ROOT}${folder}/${named(atlas)}`, ...spec };
}

export function skeletonSpec(nodeName: string, levelFolder: string): AssetSpec {
  let { folder, file } = split(specOf(nodeName), levelFolder);
  const spec: Partial<AssetSpec> = {};
  const parts = file.split(',');
  if (parts.length === 2 || parts.length === 3) [file, spec.animation, spec.skin] = parts as [string, string, string?];
  ({ folder, file } = takePriority(folder, file, spec));
  return { address: `${SKELETON_ROOT}${folder}/${file}`, ...spec };
}

/** A tip sheet's picture. Unlike a level's it keeps the folder in the file name. */
export function tipPictureAddress(nodeName: string, sheetFolder: string): string {
  const name = specOf(nodeName);
  const folder = name.includes('.') ? name.split('.', 1)[0]! : sheetFolder;
  return `${TIPS_ROOT}${folder === 'c' ? 'common' : folder}/${name}`;
}

/** A level's own sound, 'pop', or one that it borrows from another level's folder, 'f31969/pour'. */
export function levelSoundAddress(sound: string, levelFolder: string): string {
  const [name, folder = levelFolder] = sound.split('/').reverse();
  return `${AUDIO_ROOT}${folder}/${folder}_${name}`;
}

function split(spec: string, levelFolder: string): { folder: string; file: string } {
  const [a, b, c, ...more] = spec.split('.') as [string, string?, string?, ...string[]];
  if (b === undefined || more.length) return { folder: levelFolder, file: spec };
  if (c === undefined) return { folder: a === 'c' ? 'common' : a, file: b };
  return { folder: a === 'c' ? `common/${b}` : levelFolder, file: c };
}

/** Cuts the marks "?" and "!" off file and folder; of several the last one read counts. */
function takePriority(folder: string, file: string, spec: Partial<AssetSpec>): { folder: string; file: string } {
  const cut = (text: string) => {
    if (text.startsWith('?')) {
      spec.priority = 2;
      text = text.slice(1);
    }
    if (text.startsWith('!')) {
      spec.priority = 1;
      text = text.slice(1);
    }
    return text;
  };
  file = cut(file);
  return { folder: cut(folder), file };
}
