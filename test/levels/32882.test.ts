import { expect, test } from 'vitest';
import { Label } from '../../src/engine/index.ts';
import { openAfter } from '../../tools/play/levels.ts';

/** Moves until all bones are out. */
const CLEAN = 4;

test('the cook knocks away what comes too early, words say what he waits for, and any piece of ice will do', async () => {
  const { level, player, dict } = await openAfter(32882, CLEAN);
  const home = dict.moveBox_7.position;
  await player.wait(5);
  await player.play('drag moveBox_7 > meatArea');
  await player.wait(1);
  expect([...level.scene.root.all()].map(node => node.get(Label)?.text)).toContain('先放冰块');
  expect(dict.moveBox_7).toMatchObject({ active: true, position: home });
  await player.play('drag moveBox_8 > meatArea');
  await player.wait(5);
  expect(dict.moveBox_8.active).toBe(false);
  await player.play('drag moveBox_4 > meatArea');
  await player.wait(5);
  expect(dict.meatLook2.isShown).toBe(true);
  level.close();
});
