import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a seasoning counts up to 150 units from the middle of the tray', async () => {
  const { level, player, dict } = await openAfter(32002, 0);
  const { seasoningItem1: salt, marinateTray: tray } = dict;
  const drop = async (distance: number) => {
    await player.wait(1);
    const { x, y } = tray.worldPosition;
    await player.stroke([salt.worldPosition, { x: x - distance, y }]);
    return !salt.active;
  };
  expect([await drop(151), await drop(150)]).toEqual([false, true]);
  level.close();
});

test('a swipe counts as soon as it is longer than 100 units', async () => {
  const { level, player, dict, touches } = await openAfter(32002, 6);
  const { ovenFront: front, door } = dict;
  await player.wait(3);
  const { x, y } = front.worldPosition;
  touches.begin(0, x, y);
  touches.move(0, x - 100, y);
  await player.wait(0.1);
  expect(door.active).toBe(true);
  touches.move(0, x - 101, y);
  await player.wait(0.1);
  expect(door.active).toBe(false);
  level.close();
});

test('a chicken leg goes into the oven where it is let go over a rack, whatever side of the tongs it hangs on', async () => {
  const { level, player, dict } = await openAfter(32002, 7);
  await player.wait(3);
  const { piece3, piece4, ovenMouth } = dict;
  const { x, y } = ovenMouth.worldPosition;
  await player.stroke([piece3.worldPosition, { x: x + 150, y: y + 110 }]);
  await player.wait(1);
  await player.stroke([piece4.worldPosition, { x: x - 150, y: y - 110 }]);
  await player.wait(1);
  expect([piece3, piece4].map(piece => piece.parent?.parent?.name)).toEqual(['ovenBottom', 'ovenBottom']);
  level.close();
});

test('the shovel flips the cake as well as a swipe does, once', async () => {
  const { level, player, dict } = await openAfter(32002, 20);
  const { cake, shovel } = dict;
  await player.play('drag shovel > pot');
  await player.wait(3);
  expect([cake.child('fried')?.active, shovel.active]).toEqual([true, true]);
  await player.play('drag shovel > pot\ndrag cake > cakePlate');
  expect(cake.parent?.name).toBe('cakePlate');
  level.close();
});

test('food lies on the cake in the order in which it comes', async () => {
  const { level, player, dict } = await openAfter(32002, 31);
  await player.play('drag plate12 > scene3/cake\ndrag plate21 > scene3/cake\ndrag plate11 > scene3/cake');
  await player.wait(1);
  const laid = dict.scene3.child('cake')!.children.map(place => place.children[0]?.name);
  expect(laid).toEqual(['food12', 'food11', undefined, undefined, undefined, undefined]);
  level.close();
});

test('the roll may be laid on the paper too', async () => {
  const { level, player, dict } = await openAfter(32002, 39);
  await player.wait(3);
  await player.play('drag wrapBase > wrapPaper\nup paperFold1\ndown paperFold2');
  await player.wait(1);
  expect([dict.wrapPaper.active, dict.paperState3.active]).toEqual([false, true]);
  level.close();
});
