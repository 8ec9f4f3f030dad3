import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { isFileServingAllowed, resolveConfig } from 'vite';
import { expect, test, vi } from 'vitest';
import { PROJECT_CONFIG } from '../../src/framework/Constant.ts';
import { hosts } from '../../src/framework/hosts.ts';
import { descriptions } from '../../tools/hostPackage.ts';
import { lacksFor, partFor } from '../../tools/release.ts';
import { parseRelease } from '../../tools/releaseFile.ts';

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
    lacks = ['web page', ...Object.keys(hosts)].map(host => lacksFor(host, parseRelease(example)));
  expect(lacks.flatMap(({ needs, misses }) => [...needs, ...misses])).toEqual([]);
  expect(lacksFor('wechat', { settings: { gameRoot: 'https://game/' }, projects: { WX: { rewardId: 'video' } } })).toEqual({
    needs: ['assetServer', 'projects.WX.appid'],
    misses: ['company', 'contact', 'projects.WX.app_name', 'settings.dataRoot', 'settings.analyticsServer', 'projects.WX.insertId'],
  });
});

test('slashes are mended, and only a trial takes addresses without https', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const text = '{"assetServer":"https://cdn","settings":{\n"gameRoot":"http://game//all//",\n"analyticsServer":"https://events//take"}}';
  expect(parseRelease(text)).toEqual({
    assetServer: 'https://cdn/',
    settings: { gameRoot: 'http://game/all/', analyticsServer: 'https://events/take' },
  });
  expect(warn.mock.calls).toEqual([[expect.stringMatching(/^release.json:2: "http:.* no https/)]]);
  const described = descriptions('vivo', { projects: { VIVO: { version: '1.12.3' } } });
  expect(described['manifest.json']).toMatchObject({ versionName: '1.12.3', versionCode: 11203 });
});

test.each([
  ['{\n"settings": {},\n}', /^release.json:3: Expected/],
  ['{\n"contact": "me\n}', /^release.json:2: Unterminated string/],
  ['{\n"contact":\nme }', /^release.json:3: Unexpected token/],
  ['{\n"settings": {\n"reportsecret": "x" } }', /^release.json:3: there is no setting "reportsecret"/],
  [
    '{"projects": {\n"WX": { "version": "1.0.0" },\n"QQ": { "version": "1.0" } } }',
    /^release.json:3: the version "1.0" must look like 1.2.3$/,
  ],
  ['{"projects": {\n"VIVO": { "version": "1.0.100" } } }', /^release.json:2: the version .* two digits/],
  ['{ "server": "",\n"projects": { "WEIXIN": {} } }', /^release.json:1: there is no field .*\nrelease.json:2: there is no project .*$/],
])('%j: a mistake is told with its line', (text, message) => {
  expect(() => parseRelease(text)).toThrow(message);
});

test('the development server hands out what the pages are made of, and nothing that lies beside it', async () => {
  const config = await resolveConfig({}, 'serve'),
    isServed = (file: string) => isFileServingAllowed(config, resolve(file));
  expect(['index.html', 'src/page/start.ts', 'release.json', 'dist/wechat/game.js'].map(isServed)).toEqual([true, true, false, false]);
});
