/** Fetches level art and sounds from the asset server, or from the local bundle where one is set. */
import {
  atlasFrames,
  events,
  machine,
  readAtlas,
  SkeletonData,
  type Sound,
  type SpriteFrame,
  type Texture,
  Unreachable,
} from '../../engine/index.ts';
import { ATLAS_EXT, AUDIO_EXT, IMAGE_EXT, IMAGE_EXT_2, PLIST_EXT } from './assetSpec.ts';
import { ASSET_LOCAL_BUNDLE, domain, domain_local, LevelEvent } from './LevelConstant.ts';

/** Further tries after the first one, while the network is lost. */
export const RETRY_TIME = 10;
/** Seconds before the first further try; each later one waits that much longer. */
const PAUSE = 0.1;

const root: string = ASSET_LOCAL_BUNDLE ? `bundle/${ASSET_LOCAL_BUNDLE}/` : domain;

/** A skeleton with the pictures of its atlas. */
export interface LoadedSkeleton {
  data: SkeletonData;
  textures: readonly Texture[];
  release(): void;
}

/** Pictures that share a texture, by name. */
export interface LoadedAtlas {
  frames: Map<string, SpriteFrame>;
  textures: readonly Texture[];
  release(): void;
}

export async function _downloadSpriteFrame(path: string): Promise<Texture> {
  const fetch = (ending: string) => machine.files.image(root + path + ending);
  const fetchOther = (error: unknown) => {
    // a server that answers again lacks the other ending, and the picture would be given up
    if (error instanceof Unreachable) throw error;
    return fetch(IMAGE_EXT_2);
  };
  try {
    return await persistently(() => fetch(IMAGE_EXT)).catch(fetchOther);
  } catch (error) {
    events.emit(LevelEvent.levelDownloadFail, root + path + IMAGE_EXT);
    throw error;
  }
}

export async function _downloadSkeleton(path: string): Promise<LoadedSkeleton> {
  const fetch = (ending: string) => persistently(() => machine.files.text(root + path + ending));
  const texts = Promise.all([fetch(ATLAS_EXT), fetch('.json')]);
  texts.catch(() => events.emit(LevelEvent.levelDownloadFail, root + path + ATLAS_EXT, `${root + path}.json`));
  const [atlas, json] = await texts;
  const pages = readAtlas(atlas);
  const folder = path.slice(0, path.lastIndexOf('/') + 1);
  const textures = await Promise.all(pages.map(page => _downloadSpriteFrame(folder + page.name.replace(IMAGE_EXT, ''))));
  return {
    data: new SkeletonData(json, path, atlasFrames(pages, textures)),
    textures,
    release() {
      for (const texture of textures) texture.release();
    },
  };
}

export async function _downloadSpriteAtlas(path: string): Promise<LoadedAtlas> {
  const list = await persistently(() => machine.files.text(root + path + PLIST_EXT));
  const texture = await _downloadSpriteFrame(path);
  // only levels from elsewhere have such lists. By now the network is there
  const { _parsePlist } = await import('./promised/spriteAtlas.ts');
  return { frames: _parsePlist(list, texture), textures: [texture], release: () => texture.release() };
}

/** Takes a path below the asset root, with or without that root in front and the ending behind. */
export async function _downloadAudioClip(url: string): Promise<Sound> {
  const path = url.replace(domain, '').replace(domain_local, '').split(AUDIO_EXT, 1)[0]!;
  try {
    return await machine.files.sound(root + path + AUDIO_EXT);
  } catch (error) {
    events.emit('game_assets_download_fail');
    throw error;
  }
}

async function persistently<T>(load: () => Promise<T>): Promise<T> {
  for (let retry = 1; ; retry++) {
    try {
      return await load();
    } catch (error) {
      if (retry > RETRY_TIME || !(error instanceof Unreachable)) throw error;
      await machine.wait(PAUSE * retry);
    }
  }
}
