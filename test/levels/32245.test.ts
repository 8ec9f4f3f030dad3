import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test.each([
  ['point1', 'areaBox4', true],
  ['point1', 'areaBox5', true],
  ['point2', 'areaBox5', true],
  ['point2', 'areaBox4', false],
  ['point4', 'areaBox5', false],
])('lured to %s, the eel is caught at %s: %s', async (point, place, isCaught) => {
  const { level, player, dict } = await openAfter(32245, 0);
  const home = dict.longFish.position;
  await player.play(`tap ${point}\ntap ${place}\nwait 2s`);
  expect([dict.cj1_zhua.active, dict.longFish.active]).toEqual([isCaught, !isCaught]);
  if (!isCaught) expect([dict.longFish.position, dict.touchBox1.isShown]).toEqual([home, true]);
  level.close();
});

test('tongs and bait can be dragged into the water', async () => {
  const { level, player, dict } = await openAfter(32245, 0);
  const drag = (place: string) => player.stroke([dict.clampSk.worldPosition, dict[place].worldPosition]);
  await player.wait(2);
  await drag('point1');
  await player.wait(3);
  await drag('areaBox4');
  await player.wait(2);
  expect(dict.cj1_zhua.active).toBe(true);
  level.close();
});

test('short pulls at the bone add up', async () => {
  const { level, player, dict } = await openAfter(32245, 9);
  const pull = async () => {
    const { x, y } = dict.fishpondBox.worldPosition;
    await player.stroke([
      { x, y },
      { x, y: y - 100 },
    ]);
    await player.wait(1);
    return dict.cj2_guDie.active;
  };
  await player.wait(2);
  expect([await pull(), await pull()]).toEqual([false, true]);
  level.close();
});

test.each([
  ['cj2_bowl1', -80, 'cj2_spoonBox1'],
  ['cj2_bowl2', 80, 'cj2_spoonBox2'],
])('between two bowls, but nearer to %s, the spoon is filled there', async (bowl, aside, filled) => {
  const { level, player, dict } = await openAfter(32245, 12);
  const { x, y } = dict[bowl].worldPosition;
  await player.wait(3);
  await player.stroke([dict.cj2_spoonBox.worldPosition, { x, y: y + aside }]);
  await player.wait(1);
  expect(['cj2_spoonBox1', 'cj2_spoonBox2'].filter(name => dict[name].active)).toEqual([filled]);
  level.close();
});

test('salt that is taken on the way is strewn wherever in the basin the spoon is let go', async () => {
  const { level, player, dict } = await openAfter(32245, 12);
  const { x, y } = dict.cj2_bowlNode.worldPosition;
  await player.wait(3);
  await player.stroke([dict.cj2_spoonBox.worldPosition, dict.cj2_bowl2.worldPosition, { x, y: y + 80 }]);
  await player.wait(2);
  expect(dict.cj2_yan1.active).toBe(true);
  level.close();
});

test('the eel can be turned while the brush still works', async () => {
  const { level, player, dict } = await openAfter(32245, 35);
  const [brush, eel] = [dict.brushBox2.worldPosition, dict.cj3_bakeNode.worldPosition];
  await player.wait(3);
  for (let turn = 0; turn < 3; turn++) {
    await player.stroke([brush, eel]);
    await player.stroke([eel, { x: eel.x, y: eel.y + 150 }]);
    await player.wait(0.7);
  }
  expect(dict.cj5_kao.children.filter(side => side.active).length).toBe(3);
  level.close();
});
