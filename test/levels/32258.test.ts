import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test.each([
  [1, false],
  [2, true],
  [3, false],
  [5, true],
])('after %i taps on the switch the net catches the squid: %s', async (taps, isCaught) => {
  const { level, player, dict } = await openAfter(32258, 0);
  await player.play(`${'tap clickBox_sw\nwait 0.3\n'.repeat(taps)}tap cj1_yuwang`);
  await player.wait(1.5);
  expect(dict.cj1_buzhu.active).toBe(isCaught);
  // a miss costs nothing
  if (!isCaught) await player.play('tap clickBox_sw until l_3\ntap cj1_yuwang until cj1_buzhu');
  level.close();
});

test.each([
  [20, 24],
  [24, 20],
])('while the food of step %i is in the wok, that of step %i stays on its plate', async (first, second) => {
  const { level, player, dict } = await openAfter(32258, 21);
  await player.play(`drag moveBox_${first} > area_guo\ndrag moveBox_chanzi > area_guo\ndrag moveBox_${second} > area_guo`);
  await player.wait(1);
  expect(dict[`moveBox_${second}`].active).toBe(true);
  await player.play(`tap clickBox_chao\ndrag moveBox_${first + 3} > area_diezis2\ndrag moveBox_${second} > area_guo`);
  await player.wait(1);
  expect(dict[`moveBox_${second}`].active).toBe(false);
  level.close();
});

test('who puts out the fire before the lemon is squeezed has lost', async () => {
  const { level, player } = await openAfter(32258, 43);
  await player.play('tap clickBox_45');
  await player.wait(4);
  expect(level.play.outcome).toBe('lost');
  level.close();
});
