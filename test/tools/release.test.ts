import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { isFileServingAllowed, resolveConfig } from 'vite';
import { expect, test } from 'vitest';
import { PROJECT_CONFIG } from '../../src/framework/Constant.ts';
import { hosts } from '../../src/framework/hosts.ts';
import { descriptions } from '../../tools/hostPackage.ts';
import { lacksFor, parseRelease, partFor } from '../../tools/release.ts';

test('each build gets the ids of its own host, and a secret only where it signs reports', () => {
  const release = parseRelease(
    JSON.stringify({
      settings: { gameRoot: 'https://game', signingSecret: 'secret of scores', reportSecret: 'secret of reports' },
      projects: Object.fromEntries(Object.keys(PROJECT_CONFIG).map(name => [name, { appid: `id of ${name}` }])),
    }),
  );
  const names = ['web page', ...Object.keys(hosts)],
    found = names.map(name => [name, ...(JSON.stringify(partFor(name, release)).match(/(id|secret) of \w+/g) ?? [])]);
  expect(found).toEqual(
    names.map(name => [
      name,
      ...(['bytedance', 'kuaishou'].includes(name) ? ['secret of reports'] : []),
      `id of ${name in hosts ? hosts[name as keyof typeof hosts].project : 'DEV'}`,
    ]),
  );
});

test('the example lacks nothing, and a build tells what it cannot do without', () => {
  const [, example] = /```json\n([^`]+)```/.exec(readFileSync('docs/release.md', 'utf8'))!,
    lacks = Object.keys(hosts).map(host => lacksFor(host, parseRelease(example)));
  expect(lacks.flatMap(({ needs, misses }) => [...needs, ...misses])).toEqual([]);
  expect(lacksFor('wechat', { settings: { gameRoot: 'https://game/' }, projects: { WX: { rewardId: 'video' } } })).toEqual({
    needs: ['assetServer', 'projects.WX.appid'],
    misses: ['settings.dataRoot', 'settings.analyticsServer', 'projects.WX.insertId'],
  });
});

test('a release is read as it is meant, or refused', () => {
  expect(parseRelease('{"assetServer":"https://cdn","settings":{"gameRoot":"https://game/"}}')).toEqual({
    assetServer: 'https://cdn/',
    settings: { gameRoot: 'https://game/' },
  });
  expect(() => parseRelease('{"settings":{"reportsecret":"x"}}')).toThrow('no setting "reportsecret"');
  const describe = (version: string) => descriptions('vivo', { projects: { VIVO: { version } } })['manifest.json'];
  expect(describe('1.12.3')).toMatchObject({ versionName: '1.12.3', versionCode: 11203 });
  expect(() => describe('1.2')).toThrow('must look like 1.2.3');
});

test('the development server hands out what the pages are made of, and nothing that lies beside it', async () => {
  const config = await resolveConfig({}, 'serve'),
    isServed = (file: string) => isFileServingAllowed(config, resolve(file));
  expect(['index.html', 'src/page/start.ts', 'release.json', 'dist/wechat/game.js'].map(isServed)).toEqual([true, true, false, false]);
});
