import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { paint } from '../../art/render.ts';
import { allPaths, current, heardIn, levelPath, shownIn } from '../../assets/catalogue.ts';
import { checkPrefabs, fileAt, pictureSize } from '../../assets/source.ts';
import { instantiate } from '../../src/engine/index.ts';
import { startHeadless } from '../../tools/play/headless.ts';
import { playOf } from '../../tools/play/playFiles.ts';

// levels bring their own code when they are opened, the game all of it at once
test('all prefabs of the game are sound, and the engine knows their components', async () => {
  expect(await checkPrefabs()).toEqual([]);
  startHeadless();
  const levels = join(import.meta.dirname, '../../src/levelscript');
  for (const file of readdirSync(levels, { recursive: true, encoding: 'utf8' }))
    if (file.endsWith('.ts') && !file.endsWith('.d.ts')) await import(/* @vite-ignore */ join(levels, file));
  await import('../../src/game/index.ts');
  await import('../../src/game/popups/Debug.ts');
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
    const script = readFileSync(join(folder, file), 'utf8');
    const named = [...script.matchAll(/\bdict(?:\.(\w+)|\['([^']+)'\])/g)].map(([, a, b]) => a ?? b);
    const unpacked = [...script.matchAll(/\{([^{}]+)\} = this\.dict\b/g)].flatMap(([, names]) =>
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

test('a level that names no folder has one by its number', async () => {
  const [words] = current().prefabs.get(levelPath(32295))!.prefab.root.flags;
  words.splice(words.indexOf('folder'), 2);
  expect(JSON.parse(String(await fileAt(levelPath(32295)))).components[0].folder).toBe('f32295');
});

test('a borrowed sound is the one that its owner names', () => {
  const glad = heardIn(32877).find(path => path.includes('f32120_shuitayao'))!;
  expect(current().sounds.get(glad)).toMatchObject({ words: 'cheer' });
});

test('what a studio has delivered goes before what is drawn, and what nobody asks for or does not fit is named', async () => {
  const file = join(tmpdir(), 'delivered.png');
  const { studio } = current();
  studio.clear();
  const skeleton = shownIn(22521).find(path => path.endsWith('.atlas'))!;
  const picture = shownIn(22521).find(path => path.endsWith('.png'))!;
  writeFileSync(file, await paint('onion', 77, 400));
  for (const path of [picture, skeleton, 'bundle/local/nobody.jpg']) studio.set(path, file);
  expect([await fileAt(picture), await pictureSize(picture)]).toEqual([readFileSync(file), { width: 77, height: 400 }]);
  expect(await checkPrefabs()).toEqual([
    expect.stringContaining('no prefab names it'),
    ...['.json', '.png'].map(ending => expect.stringContaining(`${skeleton.replace('.atlas', ending)} is missing`)),
    expect.stringMatching(`${picture} is 77x400 in a place of .*, and would be stretched`),
  ]);
  studio.clear();
  rmSync(file);
});
