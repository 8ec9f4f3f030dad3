import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('a chilli that is picked while the last bird still flies off counts', async () => {
  const { level, player, touches, dict } = await openAfter(33128, 4);
  const from = dict.cj1_pepperBox1.worldPosition;
  const to = dict.cj1_basket.worldPosition;
  expect(dict.cj1_birdSk3.isShown).toBe(true);
  touches.begin(0, from.x, from.y);
  touches.move(0, to.x, to.y);
  touches.end(0, to.x, to.y);
  await player.wait(2);
  expect(dict.cj1_pepperRoot.children.map(pepper => pepper.active)).toEqual([true, false, false]);
  level.close();
});

test('the switch can be tapped while the sauce is still stirred', async () => {
  const { level, player, touches, dict } = await openAfter(33128, 62);
  const { x, y } = dict.switchBox6_2.worldPosition;
  await player.play('drag cj6_turnerBox3 > cj6_potNode');
  touches.begin(0, x, y);
  touches.end(0, x, y);
  expect(dict.s6_on.isShown).toBe(true);
  await player.wait(4);
  expect([dict.cj6_potSauce4.isShown, dict.s6_on.isShown]).toEqual([true, false]);
  level.close();
});
