import { expect, test } from 'vitest';
import { hintPages } from '../../tools/hints/pages.ts';
import { part } from '../../tools/hints/scenes.ts';
import { scriptFor } from '../../tools/pageScript.ts';
import { playable, playOf } from '../../tools/play/playFiles.ts';
import { listFile } from '../../tools/ship/lists.ts';

const many = (count: number) => Array.from({ length: count }, (_, i) => `tap box${i}  # 第${i}步`).join('\n');

test.each([
  [
    'scenes are parted by empty lines',
    '# Soup\ntap pot  # 打开锅\n\n\ndown lid  # 盖上\ntap fire  # 点火\n',
    ['1_1 打开锅', '2_1 盖上', '2_2 点火'],
  ],
  [
    'a line without a text goes with the one before',
    'tap a1..3 # 都点一下\nwait 2s\ntap b\ndrag c > d # 拖过去',
    ['1_1 都点一下', '1_2 拖过去'],
  ],
  ['without any text the gesture tells enough', 'tap a\nwait 2s\nup b', ['1_1 点一下圈里的东西', '1_2 向上滑']],
  ['a scene to look at has a page', 'tap a # 点火\n\nwait 1s # 等水开', ['1_1 点火', '2_1 等水开']],
  ['nine steps share five pages', many(9), ['1_1 第0步；第1步', '1_2 第2步；第3步', '1_3 第4步；第5步', '1_4 第6步；第7步', '1_5 第8步']],
  ['no play-through, no hints', '', []],
])('%s', (_, play, pages) => {
  expect(hintPages(play).map(({ key, text }) => `${key} ${text}`)).toEqual(pages);
});

test('hints have one name for each thing', () => {
  const others = /点击|连点|连续点|(?<!向|左)[上下左右]滑|滑动|电磁炉|锅铲|滤勺|案板|菜板|水槽|水堵|搅拌均匀|[^浮]沫|沾|顾客/;
  const texts = playable().flatMap(id => hintPages(playOf(id)).map(({ key, text }) => `${id} ${key} ${text}`));
  expect(texts.filter(text => others.test(text))).toEqual([]);
});

test('the game knows how many pages each scene has', async () => {
  const line: { tipsPages: string }[] = JSON.parse(String(await listFile('bundle/game/config/menu.json')));
  expect(line.filter(({ tipsPages }) => !/^\[[1-9]\d*(,[1-9]\d*)*\]$/.test(tipsPages))).toEqual([]);
});

test('a picture shows all that is made on its page, and a scene to look at where nothing is', () => {
  const pages = hintPages('drag a1..2 > b  # 放进锅里，点一下\nwait 2s\ntap c\ntap d # 关火\n\nwait 1s # 等水开');
  expect(pages.map(({ moves }) => moves.map(({ verb, what }) => `${verb} ${what}`))).toEqual([
    ['drag a1', 'drag a2', 'tap c'],
    ['tap d'],
    ['wait '],
  ]);
});

test.each([
  [
    'drag spoon > bowl\ndrag ball > pot\ndrag spoon > bowl\ndrag ball > pot\ntap fire',
    ['drag spoon > bowl', 'drag ball > pot', 'tap fire'],
  ],
  ['drag cake1 > box\ndrag cream > box\ndrag cake2 > box\ndrag cream > box', ['drag cake1 > box', 'drag cream > box']],
  [
    'drag food1 > board\ntap knife\ndrag cut1 > plate\ndrag food2 > board\ntap knife\ndrag cut2 > plate',
    ['drag food1 > board', 'tap knife', 'drag cut1 > plate'],
  ],
  ['drag bag > top1\ndrag bag > top2\ndrag bag > top3\ndrag bag > top4', ['drag bag > top1']],
  ['drag whisk > bowl1\ndrag whisk > bowl2', ['drag whisk > bowl1', 'drag whisk > bowl2']],
])('what is done again and again is shown once: %j', (play, shown) => {
  const [{ moves }] = hintPages(play.replace('\n', '  # 做菜\n'));
  expect(moves.map(({ text }) => text)).toEqual(shown);
});

test('a play-through is parted where the level counts a new scene; one to look at gets a page of its own', () => {
  const scenes = new Map([
    [2, 1],
    [3, 1],
    [5, 2],
    [6, 4],
  ]);
  expect(part('# Soup\ntap a\ntap b\n\ntap c\ntap d\ntap e\n', scenes)).toBe(
    '# Soup\ntap a\ntap b\n\ntap c\n\nwait 0.1s  # 等一等，看看会发生什么\n\ntap d\ntap e\n',
  );
});

test('hint pictures are as new as all that runs in their level, also what its script imports', async () => {
  const script = await scriptFor('tools/hints/page.ts', 32121);
  expect(['`Level-32121`', '先盖上盖子', '`Level-32295`'].map(text => script.includes(text))).toEqual([true, true, false]);
});
