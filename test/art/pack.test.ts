import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { paint } from '../../art/render.ts';
import { makeSkeleton } from '../../art/skeletons/index.ts';
import { motions } from '../../art/skeletons/motions.ts';
import { effects } from '../../art/sounds/effects.ts';
import { makeSound } from '../../art/sounds/mp3.ts';
import { tunes } from '../../art/sounds/music.ts';
import { RATE } from '../../art/sounds/synth.ts';
import { allPaths, checkPrefabs, fileAt, levelPath } from '../../assets/source.ts';
import { pngSize } from '../../src/engine/assets/png.ts';
import { Texture } from '../../src/engine/assets/Texture.ts';
import { instantiate } from '../../src/engine/index.ts';
import { atlasFrames, readAtlas } from '../../src/engine/skeleton/atlas.ts';
import { SkeletonData } from '../../src/engine/skeleton/SkeletonData.ts';
import { startHeadless } from '../../tools/play/headless.ts';
import { playOf } from '../../tools/play/playFiles.ts';

// all code of the game is loaded for it
test('all prefabs of the game are sound, and the engine knows their components', async () => {
  expect(await checkPrefabs()).toEqual([]);
  startHeadless();
  const src = join(import.meta.dirname, '../../src');
  for (const folder of ['framework', 'game', 'levelscript'])
    for (const file of readdirSync(join(src, folder), { recursive: true, encoding: 'utf8' }))
      if (file.endsWith('.ts') && !file.endsWith('.d.ts')) await import(/* @vite-ignore */ join(src, folder, file));
  await import('../../src/page/Loading.ts');
  for (const path of allPaths().filter(p => /^bundle\/(level\/.*|game)\/prefab\//.test(p))) {
    const prefab = JSON.parse((await fileAt(path))!.toString());
    expect(() => instantiate(prefab), path).not.toThrow();
  }
}, 120_000);

test('levels have a test, and the nodes that their scripts name', async () => {
  const folder = join(import.meta.dirname, '../../src/levelscript');
  for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    const id = /Level(\d+)\.ts$/.exec(file)?.[1];
    if (!id) continue;
    expect(playOf(Number(id)), `src/level/${id}.play is missing`).not.toBe('');
    const script = readFileSync(join(folder, file), 'utf8'),
      named = [...script.matchAll(/\bdict(?:\.(\w+)|\['([^']+)'\])/g)].map(([, a, b]) => a ?? b),
      unpacked = [...script.matchAll(/\{([^{}]+)\} = this\.dict\b/g)].flatMap(([, names]) =>
        names.split(',').map(n => n.trim().split(':')[0]),
      );
    const prefab = await fileAt(levelPath(id));
    expect(prefab, `src/level/${id}.prefab is missing`).toBeDefined();
    const labels = new Set([...String(prefab).matchAll(/"name":"(?:[^"=]*=)?([^"]+)"/g)].map(([, label]) => label));
    // a name in brackets is known in play only
    const missing = [...named, ...unpacked].filter(name => /^\w+$/.test(name) && !labels.has(name));
    expect(missing, `${file} names nodes that ${id}.prefab lacks`).toEqual([]);
  }
});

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
    const { json, atlas } = await makeSkeleton(`egg > fried egg ~ ${motion} 0.8s`, 100, 80),
      pages = readAtlas(`page.png\n${atlas}`),
      data = new SkeletonData(json, motion, atlasFrames(pages, [new Texture(pages[0].width, pages[0].height)]));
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
    const samples = make().samples(0.17),
      peak = samples.reduce((most, v) => Math.max(most, Math.abs(v)), 0) / 32768;
    expect(peak, name).toBeGreaterThan(0.2);
    expect(peak, name).toBeLessThan(0.75);
    expect(samples.length / RATE, name).toBeLessThan(name.endsWith('song') ? 4.5 : 2.1);
  }
});

test('players learn where a sound begins and ends, so that loops have no gap', () => {
  for (const [name, seconds] of [
    ['click', 0.09],
    ['sizzle', 2],
    [Object.keys(tunes)[0], 20.87],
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
