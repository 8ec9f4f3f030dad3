/**
 * Art and sounds of all levels, kept by address. Art goes when no live level holds it and a release comes round; sounds all go
 * together. Everything lies on the global object, where another copy of the level scripts finds it.
 */
import type { Texture } from '../../engine/index.ts';
import { AUDIO_ROOT, IMAGE_ROOT, SKELETON_ROOT } from './assetSpec.ts';

export interface LevelAsset {
  /** Of an asset that isn't one itself. */
  textures?: readonly Texture[];
  release(): void;
}

/** A release comes with every sixth level. */
const LOADS_BETWEEN = 5;

globalThis.ZezuzLevelBaseCaches ??= new Map();
globalThis.ZezuzLevelBaseAssetsDef ??= new Map();
const assets = globalThis.ZezuzLevelBaseCaches;
const holders = globalThis.ZezuzLevelBaseAssetsDef;
const loading = new Map<string, Promise<LevelAsset>>();

export const cachedAsset = (address: string): LevelAsset | undefined => assets.get(address);

/** The asset from the cache, or loads it into there. All who ask meanwhile share one download. */
export async function obtain<T extends LevelAsset>(address: string, load: () => Promise<T>): Promise<T> {
  const known = assets.get(address) ?? loading.get(address);
  if (known) return known as T | Promise<T>;
  const download = load();
  loading.set(address, download);
  try {
    const asset = await download;
    assets.set(address, asset);
    return asset;
  } finally {
    loading.delete(address);
  }
}

export function _addAssetsDef(addresses: readonly string[]): void {
  for (const address of addresses) holders.set(address, (holders.get(address) ?? 0) + 1);
}

export function _reduceAssetsDef(addresses: readonly string[]): void {
  for (const address of addresses) holders.set(address, Math.max(0, (holders.get(address) ?? 0) - 1));
}

export function releaseUnheldArt(): void {
  release(address => (address.includes(IMAGE_ROOT) || address.includes(SKELETON_ROOT)) && !holders.get(address));
}

/** For an asset that came when the level which wanted it had gone. */
export function releaseLate(address: string): void {
  release(each => each === address && !holders.get(address));
}

export function releaseSounds(): void {
  release(address => address.includes(AUDIO_ROOT));
}

/** To be called by each level that begins to load its art, when it holds all of it. */
export function releaseArtInTurn(): void {
  const loads = globalThis.ZezuzLevelBaseReleaseAssetC ?? 0;
  globalThis.ZezuzLevelBaseReleaseAssetC = loads < LOADS_BETWEEN ? loads + 1 : 0;
  if (loads >= LOADS_BETWEEN) releaseUnheldArt();
}

/** To be called by each level that loads. One that is loaded again keeps its sounds. */
export function releaseSoundsInTurn(levelID: number): void {
  const loads = globalThis.ZezuzLevelBaseReleaseAudioC ?? 0;
  const isDue = loads >= LOADS_BETWEEN && levelID !== globalThis.ZezuzLevelBaseReleaseAudioL;
  globalThis.ZezuzLevelBaseReleaseAudioC = isDue ? 0 : loads + 1;
  globalThis.ZezuzLevelBaseReleaseAudioL = levelID;
  if (isDue) releaseSounds();
}

function release(isDue: (address: string) => boolean): void {
  for (const [address, asset] of [...assets]) {
    if (!isDue(address)) continue;
    asset.release();
    assets.delete(address);
    holders.delete(address);
  }
}
