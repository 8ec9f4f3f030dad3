import { allPaths } from '../../assets/catalogue.ts';
import { fileAt, pictureSize } from '../../assets/source.ts';
import { Scene, type Sound, Texture } from '../../src/engine/index.ts';
import { playStepped, type Stepped } from './stepped.ts';

/** What all sounds last, in seconds; music is played in loops. */
const SOUND = 1;

/** Play without a screen, with the game's own files. */
export const startHeadless = (seed?: number): Stepped =>
  playStepped(new Scene(), { text: textAt, image: textureAt, sound: soundAt }, () => new Promise(setImmediate), seed);

const pathOf = (address: string) => address.replace(/^\//, '');

async function textAt(address: string): Promise<string> {
  return (await fileAt(pathOf(address)))?.toString() ?? missing(address);
}

async function textureAt(address: string): Promise<Texture> {
  const { width, height } = (await pictureSize(pathOf(address))) ?? missing(address);
  return new Texture(width, height);
}

let paths: Set<string> | undefined;
async function soundAt(address: string): Promise<Sound> {
  paths ??= new Set(allPaths());
  return paths.has(pathOf(address)) ? { duration: SOUND, release() {} } : missing(address);
}

function missing(address: string): never {
  const [, sound] = /audio\/f\d+\/f\d+_(.*)\.mp3$/.exec(address) ?? [];
  throw new Error(`No prefab names ${address}${sound ? `: add ${sound} to the line "sounds" of the level that plays it` : ''}`);
}
