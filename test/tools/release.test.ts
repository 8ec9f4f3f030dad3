import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { isFileServingAllowed, resolveConfig } from 'vite';
import { expect, test } from 'vitest';
import { PROJECT_CONFIG } from '../../src/framework/Constant.ts';
import { hosts } from '../../src/framework/hosts.ts';
import { descriptions } from '../../tools/hostPackage.ts';
import { insecureFor, lacksFor, partFor } from '../../tools/release.ts';
import { parseRelease } from '../../tools/releaseFile.ts';

test('each build gets the ids of its own host, and a secret only where it signs reports', () => {
  const release = parseRelease(
    JSON.stringify({
      settings: { gameRoot: 'https://game', signingSecret: 'secret of scores', reportSecret: 'secret of reports' },
      projects: Object.fromEntries(Object.keys(PROJECT_CONFIG).map(name => [name, { appid: `id of ${name}` }])),
    }),
  );
  const names = ['web page', ...Object.keys(hosts)];
  const found = names.map(name => [name, ...(JSON.stringify(partFor(name, release)).match(/(id|secret) of \w+/g) ?? [])]);
  expect(found).toEqual(
    names.map(name => [
      name,
      ...(['bytedance', 'kuaishou'].includes(name) ? ['secret of reports'] : []),
      `id of ${name in hosts ? hosts[name as keyof typeof hosts].project : 'DEV'}`,
    ]),
  );
});

test('the examples do for their hosts, and a build tells what is missing, and what that costs', () => {
  const [, smallPackage, whole] = [...readFileSync('docs/release.md', 'utf8').matchAll(/```json\n([^`]+)```/g)].map(([, text]) =>
    parseRelease(text),
  );
  const lacks = ['web page', ...Object.keys(hosts)].map(host => lacksFor(host, whole));
  expect(lacks.flatMap(({ needs, misses }) => [...needs, ...misses])).toEqual([]);
  expect(lacksFor('wechat', smallPackage).needs).toEqual([]);
  expect(lacksFor('wechat', { settings: { gameRoot: 'https://game/' }, projects: { WX: { rewardId: 'video' } } })).toEqual({
    needs: ['assetServer', 'projects.WX.appid'],
    misses: [/^dataRoot: /, /^analyticsServer, reportId: /, /^app_name, insertId: /].map(line => expect.stringMatching(line)),
  });
  // they ask players to agree to texts with both
  expect(lacksFor('oppo', {}).misses[0]).toMatch(/^company, contact: /);
});

test('addresses are tidied, and a build warns where it asks one without https', () => {
  const text = `\ufeff{"assetServer":" http://cdn","settings":{"gameRoot":"http://game//all//","dataRoot":"/api","analyticsServer":"http://events//take"}}`;
  const release = parseRelease(text);
  expect(release).toEqual({
    assetServer: 'http://cdn/',
    settings: { gameRoot: 'http://game/all/', dataRoot: '/api/', analyticsServer: 'http://events/take' },
  });
  // a secret may look like an address, and stays out of the log
  Object.assign(release.settings!, { reportSecret: '/secret' });
  const named = (host: string) => insecureFor(host, release).map(line => /"(\w+)".*(phone|page)/.exec(line)?.slice(1).join());
  expect([named('web page'), named('bytedance')]).toEqual([
    ['gameRoot,page'],
    ['assetServer,phone', 'gameRoot,phone', 'dataRoot,phone', 'analyticsServer,phone'],
  ]);
  const described = descriptions('vivo', { projects: { VIVO: { version: '1.12.3' } } });
  expect(described['manifest.json']).toMatchObject({ versionName: '1.12.3', versionCode: 11203 });
});

test.each([
  ['{\n"settings": {},\n\n}', /^release.json:2: remove the last comma/],
  ['{\n"contact": "https://me",\n"settings": {} // ours\n}', /^release.json:3: comments/],
  ['{\n"contact": "me"\n"settings": {} }', /^release.json:2: a comma is missing/],
  ['{\n"contact": "https://me\n}', /^release.json:2: Unterminated string/],
  ['{\n"contact":\nme }', /^release.json:3: Unexpected token/],
  ['{\n"settings": {\n"reportsecret": "x" } }', /^release.json:3: nothing in "settings" is called "reportsecret"/],
  ['{\n"settings": {\n"assetServer": "https://cdn" } }', /^release.json:3: "assetServer" belongs beside "settings"$/],
  [
    '{\n"assetServer": 42,\n"settings": { "gameRoot": "game.com", "shareList": "x" } }',
    /^release.json:2: "assetServer" must be a text\nrelease.json:3: "game.com" is no .*\nrelease.json:3: "shareList" must be a list/,
  ],
  [
    '{"projects": {\n"WX": { "version": "1.0" },\n"QQ": { "version": "1.0" } } }',
    /^release.json:2: the version "1.0" must look like 1.2.3\nrelease.json:3: the version "1.0" must look like 1.2.3$/,
  ],
  ['{"projects": {\n"VIVO": { "version": "1.0.100" } } }', /^release.json:2: the version .* two digits/],
  [
    '{ "settings": null,\n"projects": { "WX": "wx0123" } }',
    /^release.json:1: "settings" must be an object.*\n.*2: "WX" must be an object.*$/,
  ],
  [
    '{ "settings": {\n"panelCode": ["0"],\n"shareList": [{ "titel": "x" }] } }',
    /^release.json:2: each entry of "panelCode" must be a number\n.*3: nothing in "shareList" is called "titel"/,
  ],
  ['\n', /^release.json:1: the file is empty$/],
  ['{ "server": "",\n"projects": { "WEIXIN": {} } }', /^release.json:1: nothing beside .*\nrelease.json:2: nothing in "projects" .*$/],
])('%j: a mistake is told with its line', (text, message) => {
  expect(() => parseRelease(text)).toThrow(message);
});

test('the development server hands out what the pages are made of, and nothing that lies beside it', async () => {
  const config = await resolveConfig({}, 'serve');
  const isServed = (file: string) => isFileServingAllowed(config, resolve(file));
  expect(['index.html', 'src/page/start.ts', 'release.json', 'dist/wechat/game.js'].map(isServed)).toEqual([true, true, false, false]);
});
