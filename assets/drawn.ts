/** Pictures, skeletons and sounds that are made from words when they are asked for. */
import { codeOf, kept } from '../art/cache.ts';
import { drawn, paint } from '../art/render.ts';
import { makeSkeleton } from '../art/skeletons/index.ts';
import { soundFor } from '../art/sounds/index.ts';
import { makeSound } from '../art/sounds/mp3.ts';
import type { Size } from '../src/engine/geometry.ts';
import { ATLAS_EXT, AUDIO_EXT, IMAGE_EXT } from '../src/levelscript/common/assetSpec.ts';
import { current, placed, type Wanted } from './catalogue.ts';

const soundCode = codeOf(...['effects', 'music', 'synth', 'mp3'].map(file => `art/sounds/${file}.ts`));

export async function drawnFile(path: string): Promise<Buffer | undefined> {
  const { address, ending, wanted } = find(path);
  if (ending === AUDIO_EXT) {
    const { name = address, words = name } = current().sounds.get(path) ?? {};
    const sound = soundFor(words);
    return sound ? kept(`sound ${sound} ${soundCode}`, async () => makeSound(sound)) : undefined;
  }
  if (!wanted) return undefined;
  const { look, type } = wanted.asset;
  const [w, h] = await boxOf(wanted);
  if (type === 'picture') return ending === IMAGE_EXT ? paint(look, w, h) : undefined;
  if (ending === IMAGE_EXT) return (await makeSkeleton(look, w, h)).page();
  if (ending === '.json') return Buffer.from((await skeletonTexts(wanted)).json);
  if (ending === ATLAS_EXT) return Buffer.from(`${address.replace(/^.*\//, '')}.png\n${(await skeletonTexts(wanted)).atlas}`);
  return undefined;
}

/** The size of a picture as the game sees it, without painting it. */
export async function drawnSize(path: string): Promise<Size | undefined> {
  const { ending, wanted } = find(path);
  if (!wanted || ending !== IMAGE_EXT) return undefined;
  if (wanted.asset.type === 'picture') {
    const [width, height] = await boxOf(wanted);
    return { width: Math.round(width), height: Math.round(height) };
  }
  const [width, height] = /^size: (.*)/
    .exec((await skeletonTexts(wanted)).atlas)![1]
    .split(',')
    .map(Number);
  return { width, height };
}

/** How many pixels a picture has. */
export async function drawnPixels(path: string): Promise<number> {
  const { width, height } = (await drawnSize(path))!;
  const { asset } = find(path).wanted!;
  // the page of a skeleton is measured in pixels
  const { density } = asset.type === 'picture' ? await drawn(asset.look, width, height) : { density: 1 };
  return width * height * density ** 2;
}

function find(path: string) {
  const dot = path.lastIndexOf('.');
  const address = path.slice(0, dot);
  return { address, ending: path.slice(dot), wanted: current().assets.get(address) };
}

/** The size of a picture's box, at least one unit. */
async function boxOf({ asset, entry }: Wanted): Promise<[w: number, h: number]> {
  await placed(entry);
  return [Math.max(1, asset.node.w), Math.max(1, asset.node.h)];
}

const texts = new WeakMap<Wanted, Promise<{ json: string; atlas: string }>>();

/** Levels that are played again and again ask for them each time. */
function skeletonTexts(wanted: Wanted): Promise<{ json: string; atlas: string }> {
  const made =
    texts.get(wanted) ??
    boxOf(wanted).then(async box => {
      const { json, atlas } = await makeSkeleton(wanted.asset.look, ...box);
      return { json, atlas };
    });
  texts.set(wanted, made);
  return made;
}
