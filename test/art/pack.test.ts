import { expect, test } from 'vitest';
import { paint } from '../../art/render.ts';
import { makeSkeleton } from '../../art/skeletons/index.ts';
import { motions } from '../../art/skeletons/motions.ts';
import { effects } from '../../art/sounds/effects.ts';
import { makeSound } from '../../art/sounds/mp3.ts';
import { RATE } from '../../art/sounds/synth.ts';
import { pngSize } from '../../src/engine/assets/png.ts';
import { Texture } from '../../src/engine/assets/Texture.ts';
import { atlasFrames, readAtlas } from '../../src/engine/skeleton/atlas.ts';
import { SkeletonData } from '../../src/engine/skeleton/SkeletonData.ts';

test('a picture tells its size in units, whatever its pixels', async () => {
  for (const [w, h] of [
    [120, 90],
    [750, 1334],
    [1500, 2668],
  ]) {
    const size = pngSize(await paint('red panel', w, h))!;
    expect(Math.abs(size.width - w) + Math.abs(size.height - h)).toBeLessThanOrEqual(1);
  }
});

test('the engine can play every motion, and each lasts as long as it should', async () => {
  for (const motion of Object.keys(motions)) {
    const { json, atlas } = await makeSkeleton(`egg > fried egg ~ ${motion} 0.8s`, 100, 80);
    const pages = readAtlas(`page.png\n${atlas}`);
    const data = new SkeletonData(json, motion, atlasFrames(pages, [new Texture(pages[0].width, pages[0].height)]));
    expect(data.duration('animation'), motion).toBeCloseTo(0.8, 2);
    const pictures = data.slots.flatMap((_, slot) => [...data.skin('default')![slot].values()]);
    expect(
      pictures.every(p => p.frame),
      motion,
    ).toBe(true);
  }
});

test('no sound is silent, too loud or too long', () => {
  for (const [name, make] of Object.entries(effects)) {
    const samples = make().samples(0.17);
    const peak = samples.reduce((most, v) => Math.max(most, Math.abs(v)), 0) / 32768;
    expect(peak, name).toBeGreaterThan(0.2);
    expect(peak, name).toBeLessThan(0.75);
    expect(samples.length / RATE, name).toBeLessThan(name.endsWith('song') ? 4.5 : 2.1);
  }
});

test('players learn where a sound begins and ends, so that loops have no gap', () => {
  for (const [name, seconds] of [
    ['click', 0.09],
    ['sizzle', 2],
    ['cheerful market', 30.96],
  ] as const) {
    const file = makeSound(name);
    // each frame says by one bit whether it is a byte longer
    let frames = -1;
    for (let at = 0; at < file.length; at += 156 + ((file[at + 2] >> 1) & 1)) {
      expect(file.readUInt16BE(at) >> 5, `${name}, byte ${at}`).toBe(0x7ff);
      frames++;
    }
    const cut = file.readUIntBE(50, 3);
    expect(file.readUInt32BE(21)).toBe(frames);
    expect((frames * 576 - (cut >> 12) - (cut & 4095)) / RATE).toBeCloseTo(seconds, 2);
  }
});
