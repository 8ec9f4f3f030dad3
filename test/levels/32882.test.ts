import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

/** Moves until the pot is on. */
const LIT = 14;

test('a spoon that was filled and let go comes along when the bowl is dragged to the pot', async () => {
  const { level, player, dict } = await openAfter(32882, LIT),
    inPot = () => dict.wanziRoot.children.filter(place => place.children.length).length;
  await player.play('drag moveBox_shaozi > pasteNode');
  await player.wait(1);
  expect(inPot()).toBe(0);
  await player.play('drag moveBox_wanzi2 > potArea');
  await player.wait(1);
  expect(inPot()).toBe(1);
  level.close();
});
