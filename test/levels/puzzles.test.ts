import { expect, onTestFinished, test } from 'vitest';
import { events, Label } from '../../src/engine/index.ts';
import { GameEvent } from '../../src/levelEvents.ts';
import type { PuzzleLevel } from '../../src/levelscript/common/pieces/PuzzleLevel.ts';
import { preloadLevel } from '../../src/levelscript/common/playLevel.ts';
import type { Level26997 } from '../../src/levelscript/level3/Level26997.ts';
import { startHeadless } from '../../tools/play/headless.ts';
import { type OpenLevel, openLevel } from '../../tools/play/levels.ts';
import { Player } from '../../tools/play/Player.ts';

let opened: OpenLevel;

async function open(id: number) {
  opened = await openLevel(id);
  onTestFinished(() => opened.close());
  const player = new Player(opened.scene, opened.frame);
  const level = opened.play.level as PuzzleLevel;
  /** Plays the moves, and what comes of the last one. */
  const play = async (moves: string) => {
    await player.play(moves);
    await player.wait(0.5);
  };
  return { level, player, play, dict: level.dict };
}

test('a piece dropped beside the board flies home, and the time runs out', async () => {
  const { level, player, dict } = await open(22521);
  const time = level.node.child('lblTime')!.need(Label);
  const piece = dict.bg.child('2')!;
  const home = piece.position;
  await player.wait(3);
  expect(time.text).toBe('120');
  await player.stroke([piece.worldPosition, { x: 0, y: -600 }]);
  expect(piece.y).toBeLessThan(home.y);
  await player.wait(0.2);
  expect(piece.position).toEqual(home);
  await player.wait(120);
  expect([time.text, opened.play.outcome]).toEqual(['0', undefined]);
  await player.wait(3);
  expect(opened.play.outcome).toBe('lost');
});

test('a cushion needs the bed first: until then it stays, tilted, where it was dropped', async () => {
  const { player, play, dict } = await open(26497);
  const { pieces, bg } = dict;
  const cushion = pieces.child('8')!;
  const place = bg.child('8')!;
  await play('drag pieces/8 > bg/8');
  expect([place.active, cushion.active, Math.abs(cushion.angle) >= 10]).toEqual([false, true, true]);
  expect(cushion.worldPosition.x).toBeCloseTo(place.worldPosition.x);
  await play('drag pieces/11 > bg/11\ndrag pieces/8 > bg/8');
  expect([place.active, cushion.active]).toEqual([true, false]);
  // out of the room goes no piece
  const window = pieces.child('4')!;
  await player.stroke([window.worldPosition, { x: 370, y: -660 }]);
  expect(window.position).toEqual({ x: 340, y: -450 });
});

test('what was hung up before its tree stood there counts as soon as the tree does', async () => {
  const { player, play, dict } = await open(29570);
  const { pieces, bg } = dict;
  const isHung = () => [bg.child('2')!.active, pieces.child('2')!.active];
  await play('drag pieces/2 > bg/2');
  expect(isHung()).toEqual([false, true]);
  await play('drag pieces/1 > bg/1');
  expect(isHung()).toEqual([true, false]);
  // wherever on the tree it is hung
  await play('drag pieces/3..7 > bg/1');
  expect([3, 4, 5, 6, 7].map(key => bg.child(String(key))!.active)).toEqual([true, true, true, true, true]);
  // the star at the top needn't be aimed better than the rest
  const { x, y } = bg.child('29')!.worldPosition;
  await player.stroke([pieces.child('29')!.worldPosition, { x: x + 40, y }]);
  await player.wait(0.5);
  expect(bg.child('29')!.active).toBe(true);
});

test('what is laid at its place during the opening sentence counts when that is over', async () => {
  const { player, play, dict } = await open(29056);
  const places = () => ['12', '13'].map(key => dict.bg.child(key)!.active);
  await play('drag pieces/12 > bg/12\ndrag pieces/13 > bg/14');
  expect([dict.msgBox.active, ...places()]).toEqual([true, false, false]);
  await player.wait(1.5);
  expect([dict.msgBox.active, ...places()]).toEqual([false, true, false]);
});

test('a shut drawer takes nothing and opens by a stroke down alone; then its things must come near their places', async () => {
  const { player, play, dict } = await open(29571);
  const [scissors, magnifier] = ['32', '34'].map(key => dict.pieces.child(key)!);
  const { x, y } = dict.bg.child('34')!.worldPosition;
  const state = () => [dict.lfDrawer_2.active, scissors.active, magnifier.active];
  await play('drag pieces/32 > bg/32\nup touchBox_lfDrawer\ntap touchBox_lfDrawer');
  expect(state()).toEqual([false, true, true]);
  // what lay before it falls into it
  await play('down touchBox_lfDrawer');
  await player.stroke([magnifier.worldPosition, { x: x + 60, y }]);
  await player.wait(0.5);
  expect(state()).toEqual([true, false, true]);
  await play('drag pieces/34 > bg/34');
  expect(state()).toEqual([true, false, false]);
});

test('halves trade places with halves of their side only; a whole name takes its hint along', async () => {
  const { level, player, play, dict } = await open(23439);
  await player.wait(0.5);
  const right = dict.itemParentNode.children.flatMap(block => block.children).find(half => half.name === 'right47')!;
  const home = right.worldPosition;
  expect(level.func_getTips()).toBe('珍珠—奶茶');
  await play('drag right47 > left47');
  expect(right.worldPosition).toEqual(home);
  await play('drag right47 > left47/joint');
  expect([right.isShown, level.func_getTips()]).toEqual([false, '柠檬—水']);
});

test.each([
  [23359, 'stays there', 'right14', 'left14', 'right2'],
  [23439, 'flies home', 'right47', 'left47', 'right52'],
])('in %i a half that is dropped where a whole name has been %s', async (id, what, one, partner, other) => {
  const { player, play, dict } = await open(id);
  await player.wait(0.5);
  await play(`drag ${one} > ${partner}/joint`);
  const [gone, half] = [one, other].map(
    name => dict.itemParentNode.children.flatMap(block => block.children).find(node => node.name === name)!,
  );
  const home = half.worldPosition;
  const place = gone.worldPosition;
  await player.stroke([home, place]);
  await player.wait(0.5);
  expect(half.worldPosition).toEqual(what === 'stays there' ? place : home);
  expect(half.isShown).toBe(true);
});

test('the belt slows down after its first lap, whatever was taken off it, and stands while the game does', async () => {
  const { player, play, dict } = await open(24462);
  const { ConveyorBelt } = dict;
  const first = ConveyorBelt.children[0].children[0].name;
  const wayInASecond = async () => {
    const plate = ConveyorBelt.children[5];
    const { x, y } = plate;
    await player.wait(1);
    return Math.round(Math.abs(plate.x - x) + Math.abs(plate.y - y));
  };
  await player.wait(2);
  await play(`drag ${first} > shiwu_${first}`);
  await player.wait(5);
  const slow = await wayInASecond();
  expect([45, 62]).toContain(slow);
  events.emit(GameEvent.QERM_PAUSE_GAME);
  expect(await wayInASecond()).toBe(0);
  events.emit(GameEvent.QERM_RESUME_GAME);
  expect(await wayInASecond()).toBe(slow);
});

test('wrong dishes stay on the table and trade places, those out of the strip need a free place', async () => {
  const { level, play, dict } = await open(25467);
  const holders = () => [1, 2, 3].map(id => dict[id].parent!.name);
  await play('drag 1 > shiwu_2\ndrag 2 > shiwu_1\ndrag 3 > shiwu_1');
  expect(holders()).toEqual(['shiwu_2', 'shiwu_1', 'page2']);
  expect(level.func_getTips()).toContain('年年有余');
  // the wish belongs to its place
  await play('drag 1 > shiwu_1/card');
  expect(holders()).toEqual(['shiwu_1', 'shiwu_2', 'page2']);
  // both are right now
  expect(level.func_getTips()).toContain('招财进宝');
});

test('a dish for two needs both creatures; one carried to the edge brings hidden spots into view', async () => {
  const { level, player, play, dict } = await open(27210);
  const { map, countLabel, zi, 29: stew } = dict;
  const shown = () => [zi, stew].map(({ isShown }) => isShown);
  const left = () => countLabel.need(Label).text;
  await player.wait(1);
  const { x } = map;
  await player.stroke([dict.slot4.worldPosition, { x: dict.slot4.worldPosition.x, y: 0 }, { x: 350, y: 0 }], 0.5);
  expect(map.x).toBeLessThan(x - 100);
  await play('zoom out\ndrag slot3/3 > bg/16');
  expect([shown(), left()]).toEqual([[false, false], '16']);
  // anywhere on the blanket
  await play('drag slot3/3 > bg/20');
  expect([shown(), left()]).toEqual([[true, false], '15']);
  expect(level.func_getAnswer()).toContain('紫苏');
  await play('drag slot11/11 > bg/20');
  expect([stew.isShown, left()]).toEqual([true, '13']);
  expect(level.func_getAnswer()).not.toContain('紫苏');
});

test('a creature comes out of the list on a slanting way too, as to a food that lies low on the map', async () => {
  const { player, dict } = await open(27210);
  await player.wait(1);
  const { touches } = opened.scene;
  const [creature] = dict.move.children[0].children;
  const { x, y } = creature.worldPosition;
  touches.begin(0, x, y);
  for (let way = 4; way <= 100; way += 4) touches.move(0, x + way, y + 0.7 * way);
  expect(creature.parent).toBe(dict.game);
});

test('the player never sees the pot full, nor the foods in a heap, before the level begins', async () => {
  const { scene, during } = startHeadless();
  const { dict } = await during(preloadLevel(scene, 27116));
  expect([dict.guo_shiwu.children.filter(food => food.active).length, dict.Foots.children.length]).toEqual([0, 0]);
  scene.destroy();
});

test('the pot takes what it asks for, into the half that asks, and is switched on last', async () => {
  const { level, player, play, dict } = await open(27116);
  const { guo_shiwu: pot, top_label, bottom_label, guo_sw_on } = dict;
  const inPot = () => pot.children.filter(food => food.active).map(food => food.name);
  await play('random 0.99\nwait 2s\ndrag 20 > guo_shiwu/20');
  expect([inPot(), top_label.active]).toEqual([[], false]);
  await play('wait 6s\ndrag 20 > guo_shiwu/18\ndrag 17 > guo_shiwu/17');
  expect(inPot()).toEqual([]);
  await play('drag 20 > guo_shiwu/4');
  expect([inPot(), top_label.active, bottom_label.child('text2')!.need(Label).text]).toEqual([['20'], false, '海带']);
  const { x, y } = dict.guo_sw_off.worldPosition;
  await player.stroke([{ x, y }]);
  expect(guo_sw_on.active).toBe(false);
  expect(level.func_getTips()).toContain('电磁炉');
});

test('on the griddle a step out of turn is refused with a word, or it spoils the dish: the girl says so at once, and eats it all the same', async () => {
  const { level, player, play, dict } = await open(27205);
  const said = () => dict.tipNode.child('text')!.need(Label).text;
  await play('drag 5 > area_5');
  expect([dict.content.child('5') !== null, said()]).toEqual([true, '等等！哇，糊了一大片！先把烤焦的铲掉吧']);
  await play('drag 17 > area_17');
  expect(said()).toBe('煤球味芝士？我不吃！');
  await play('draw 1 > hide_1');
  expect([dict.content.child('1'), level.func_getTips()]).toEqual([null, '拖动火碱与热水结合，随后使用清洁喷壶']);
  // poured on the cold griddle, which can't be switched on any more
  await play('draw 7 > ways');
  expect([said(), level.func_getTips()]).toEqual([
    '哎呀，做坏了！\n铁板凉凉的，焦垢化不开，先加热！',
    '您的操作已失误，正确操作为：需要先点击铁板开关开启铁板再使用煎锅液',
  ]);
  await play(
    'tap swich\ndrag 2 > 3\ndraw 4..5 > ways\ndraw 8..13 > ways\ndrag 14..17 > area_14..17\ndrag show_14 > nrb\ndrag hamburger > roleArea',
  );
  expect([dict.open.active, dict.itemList.active, opened.play.outcome]).toEqual([false, false, undefined]);
  await player.wait(10);
  expect(opened.play.outcome).toBe('lost');
});

test('the girl asks for nothing that a slip has made impossible, and it holds up nothing else', async () => {
  const { level, player, play, dict } = await open(29907);
  const said = () => dict.tipNode.child('text')!.need(Label).text;
  // alone it is lost for the spray, and the cloth has nothing to wipe
  await play('drag 2 > area_2\ndraw 1 > hide_1\nwait 2s');
  expect([said(), level.func_getAnswer()]).toEqual(['铁板凉凉的，焦垢化不开，先加热！', '您的操作已失误，请重新开始游戏']);
  // on a griddle that stays cold and dirty, sauce before the egg
  await play('drag 14 > area_14\ndraw 17 > foodWays\ndrag 21 > area_21');
  expect(said()).toBe('等等！我要吃火腿肠！');
  await play('drag 18..22 > area_18..22\nwait 1s');
  expect(said()).toBe('装好了，快给我吧！');
  await play('drag show_22 > roleArea');
  await player.wait(10);
  expect(opened.play.outcome).toBe('lost');
});

test('the hand shows no part of a mixture that the player has just taken up', async () => {
  const { play, player, dict } = await open(29907);
  const { touches } = opened.scene;
  await play('draw 1 > hide_1');
  const { x, y } = dict.content.child('2')!.worldPosition;
  // by now the list brings it into view
  await player.wait(6);
  touches.begin(0, x, y);
  touches.move(0, x, y + 200);
  await player.wait(1);
  expect(dict.guideHand.active).toBe(false);
});

test('a tool works where it is led, and waits there when it is let go; another one sends it home, and its work stays', async () => {
  const { play, player, dict } = await open(29907);
  const { content, ways, moveLayer, show_4: foam } = dict;
  const left = () => content.child('4') !== null;
  await play('draw 1 > hide_1\ndrag 2 > 3\ndrag 4 > way3');
  expect([left(), foam.active, moveLayer.children.length]).toEqual([true, true, 1]);
  await play('drag 5 > area_5');
  expect([left(), moveLayer.children.length]).toEqual([true, 0]);
  // the rest, without the places where it has been
  await play('drag 4 > way7');
  await player.stroke(ways.children.slice(6).map(place => place.worldPosition));
  await player.stroke([ways.children[11], ...ways.children.slice(3, 6)].map(place => place.worldPosition));
  await player.wait(1);
  expect(left()).toBe(false);
});

test('a tool that would spoil the dish goes home when it is let go in time, and leaves nothing behind', async () => {
  const { player, play, dict } = await open(29907);
  await play('draw 1 > hide_1\ndrag 2 > 3\ndraw 4..5 > ways\ntap swich\ndrag 8 > way3');
  expect([dict.moveLayer.children.length, dict.show_8.active]).toEqual([0, false]);
  // nor when it is led back to the list
  await player.open('8');
  const { x, y } = dict.content.child('8')!.worldPosition;
  await player.stroke([{ x, y }, { x, y: y + 60 }, dict.way3.worldPosition, { x, y }]);
  expect(dict.show_8.active).toBe(false);
  // it scrubs off what was poured later
  await play('draw 7..8 > ways\nwait 1s');
  expect([dict.show_7.active, dict.spoiled.active]).toEqual([false, false]);
});

test('a bottle that hangs over the griddle pours on when it is taken by its body', async () => {
  const { play, player, dict } = await open(29907);
  await play('draw 1 > hide_1\ndrag 2 > 3\ndraw 4..5 > ways\ntap swich\ndrag 7 > way1');
  const { x, y } = dict['4dao'].child('grip')!.worldPosition;
  await player.stroke([
    { x, y },
    { x: x + 500, y: y - 100 },
  ]);
  await player.wait(1);
  expect(dict.content.child('7')).toBeNull();
});

test('what is dropped while the griddle is at work waits there for its turn; the last hint stays until the girl is served', async () => {
  const { level, player, play, dict } = await open(29907);
  const { content, area_22, show_22: dish, roleArea } = dict;
  await play(
    'draw 1 > hide_1\ndrag 2 > 3\ndraw 4..5 > ways\ntap swich\ndraw 7..13 > ways\ndrag 14..15 > area_14..15\ndraw 16..17 > foodWays\ndrag 18..21 > area_18..21',
  );
  const tray = content.child('22')!.child('icon_Root')!;
  const { x, y } = tray.worldPosition;
  await player.stroke([{ x, y }, { x, y: y + 100 }, area_22.worldPosition]);
  expect([tray.isValid, dish.active]).toEqual([true, false]);
  await player.wait(3);
  expect([tray.isValid, dish.active, level.func_getTips()]).toEqual([false, true, '使用餐盒，随后把烤冷面拖动给小女孩']);
  await player.stroke([dish.worldPosition, roleArea.worldPosition]);
  expect(level.func_getTips()).toBeNull();
});

test('soda drawn straight over to the hot water is taken out of the list; drawn the other way it scrolls', async () => {
  const { player, play, dict } = await open(29907);
  const { content } = dict;
  const draw = (way: number) => {
    const { x, y } = content.child('2')!.child('icon_Root')!.worldPosition;
    return player.stroke(
      [
        { x, y },
        { x: x + way, y },
      ],
      0.3,
    );
  };
  // after a while the list brings them into view
  await play('draw 1 > hide_1\nwait 9s');
  await draw(-120);
  expect(content.child('4')).toBeNull();
  await player.wait(9);
  await draw(120);
  expect(content.child('4')).not.toBeNull();
});

test('raw food ends the play: nothing can be served after it', async () => {
  const { player, play, dict } = await open(27205);
  const { show_14: bread, roleArea, itemList } = dict;
  await play(
    'draw 1 > hide_1\ndrag 2 > 3\ndraw 4..5 > ways\ntap swich\ndraw 7..13 > ways\ndrag 14..15 > area_14..15\ndrag show_15 > roleArea',
  );
  expect([itemList.active, opened.play.outcome]).toEqual([false, undefined]);
  const home = bread.worldPosition;
  await player.stroke([home, roleArea.worldPosition]);
  expect(bread.worldPosition).toEqual(home);
  await player.wait(10);
  expect(opened.play.outcome).toBe('lost');
});

test('where a tool bars another one for good the cook says what was wrong, and asks for what is left; the whetstone ends it', async () => {
  const { player, play, dict } = await open(26997);
  const said = () => dict.msg.child('text')!.need(Label).text;
  const isPointedOut = () => dict.sv_content.child('item1')!.child('frame')!.color !== 0xffffff;
  await play('drag icon4 > handleNode');
  // refused: he says what is in the way
  expect([said(), dict.sv_content.child('item4')!.active, isPointedOut()]).toEqual(['等等，好厚的污垢！先刮下来看看', true, false]);
  // and the tool for it is shown to those who don't find it
  await player.wait(6);
  expect(isPointedOut()).toBe(true);
  // tools work side by side
  await play('drag icon1..3 > handleNode');
  expect(dict.labProgress.need(Label).text).toBe('20/150');
  await play('drag icon6 > handleNode\nwait 4s');
  // also when the tool before it has done its work since
  expect(said()).toBe('需要先使用醋酸溶液浸泡，再使用刷子。');
  // neither container nor acid any more
  await play('drag icon7 > handleNode\nwait 2s');
  expect(said()).toBe('锈皮好硬，水冲不动，用沙子打掉');
  await play('drag icon8..15 > handleNode');
  await player.wait(15);
  expect(opened.play.outcome).toBe('lost');
});

test('a screw that is turned without oil ruins the knife; the play can go back to the moment before', async () => {
  const { level, player, play, dict } = await open(26997);
  const state = () => [
    dict.labProgress.need(Label).text,
    level.func_getTips(),
    dict.oldHandle.active,
    dict.sv_content.child('item3')!.active,
  ];
  await play('drag icon1 > handleNode\ndrag icon14 > handleNode');
  // a refused tool is back in the list
  expect([dict.sv_content.child('item14')!.active, ...state()]).toEqual([true, '10/150', '使用润滑油', true, true]);
  await play('drag icon3 > handleNode');
  await player.wait(12);
  expect([opened.play.outcome, ...state().slice(2)]).toEqual(['lost', false, false]);
  expect(level.func_getTips()).toContain('先使用润滑油');
  (level as Level26997).revive();
  expect(state()).toEqual(['10/150', '使用润滑油', true, true]);
  // also the hint of the tool that was used too early is open again
  expect(level.func_getAnswer()).toContain('使用螺丝刀');
  // the oil comes just in time
  await play('drag icon3 > handleNode\ndrag icon2 > handleNode\ndrag icon4..15 > handleNode');
  await player.wait(10);
  expect([level.isRight, dict.labProgress.need(Label).text]).toEqual([true, '150/150']);
});

test('the old woman forgives two things on the wrong bed, and taps; a bed under its mat takes nothing', async () => {
  const { player, play, dict } = await open(29587);
  const left = () => dict.wrongText.need(Label).text;
  await play('wait 2s\ntap btn until bg/3\ndrag bg/3 > areaLayer/area_3\ntap bg/3');
  expect([left(), dict.bg.child('3')!.active]).toEqual(['剩余错误次数:3', true]);
  await play('drag bg/1 > areaLayer/area_2\ntap bg/1');
  expect(left()).toBe('剩余错误次数:2');
  await play('drag bg/1 > areaLayer/area_1\ndrag bg/2 > areaLayer/area_1');
  expect([left(), dict.progressText.need(Label).text]).toEqual(['剩余错误次数:1', '(1/10)']);
  await play('drag bg/2 > areaLayer/area_6');
  expect([left(), opened.play.outcome]).toEqual(['剩余错误次数:0', undefined]);
  await player.wait(8);
  expect(opened.play.outcome).toBe('lost');
});

test('the parts of the pig rise to the middle, one after the other; on the place of another the butcher says so', async () => {
  const { player, play, dict } = await open(30145);
  const said = () => dict.msgBox.child('text')!.need(Label).text;
  await player.wait(5);
  await play('tap btn until bg/2');
  const [first, second] = dict.bg.children.filter(part => part.active);
  await player.wait(1);
  expect([first.position, second.position]).toEqual([
    { x: 0, y: 250 },
    { x: 140, y: 250 },
  ]);
  await play('drag bg/1 > targetRoot/9');
  expect([said(), dict.targetRoot.child('1')!.active]).toEqual(['这块放错地方啦，换一换！', false]);
  await play('drag bg/1 > targetRoot/1\nwait 1s\ntap btn');
  await player.wait(1);
  expect(dict.bg.child('3')!.position).toEqual({ x: 0, y: 250 });
  // when all are out, the button leaves them where they lie
  await play('tap btn until bg/17\nwait 1s');
  const last = dict.bg.children.at(-1);
  await play('tap btn\nwait 1s');
  expect(dict.bg.children.at(-1)).toBe(last);
});

test('a thing dropped before its shut cupboard is a mistake; gaps on the belt close when all has passed', async () => {
  const { player, play, dict } = await open(31191);
  const state = () => [dict.wrongNumLabel.need(Label).text, dict.imgLayer.child('15')!.active];
  const gap = () => Math.round(dict.item16.x - dict.item14.x);
  await play('drag icon1 > imgLayer/1\ndrag icon15 > imgLayer/15');
  expect(state()).toEqual(['剩余错误次数:9', false]);
  await play('tap clickBox_3\ndrag icon15 > imgLayer/15');
  expect(state()).toEqual(['剩余错误次数:9', true]);
  expect(gap()).toBe(268);
  await player.wait(25);
  expect(gap()).toBe(134);
});
