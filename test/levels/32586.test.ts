import { expect, test } from 'vitest';
import { centreOf } from '../../src/engine/index.ts';
import { openAfter } from '../../tools/play/levels.ts';
import { readMoves } from '../../tools/play/moves.ts';
import { playOf } from '../../tools/play/playFiles.ts';

const movesBefore = (text: string) => readMoves(playOf(32586)).findIndex(move => move.text === text);

test('an apple that falls beside the basket grows again', async () => {
  const { level, player, dict } = await openAfter(32586, 0);
  const places = [1, 4].map(n => dict[`pgSp_${n}`].position);
  // without the basket none is caught, with it only those above it
  await player.play('tap pgClickBox_1\nwait 2s\ndown slideBox_1\nwait 1s\ntap pgClickBox_4\nwait 2s');
  expect([dict.cj1_zhong.active, dict.pgSp_1.isShown, dict.pgSp_4.isShown]).toEqual([false, true, true]);
  expect([1, 4].map(n => dict[`pgSp_${n}`].position)).toEqual(places);
  level.close();
});

test.each([
  { before: 'tap aBox_102', early: 'aBox_203', rolls: 'aBox_2003', due: 'aBox_102', strip: 'moveBox_43', laid: 'mt_5' },
  { before: 'tap aBox_203', early: 'aBox_301', rolls: 'aBox_3001', due: 'aBox_203', strip: 'moveBox_49', laid: 'mt_7' },
])('$early, folded too early, bars the next strip until it is undone', async ({ before, early, rolls, due, strip, laid }) => {
  const { level, player, dict } = await openAfter(32586, movesBefore(before));
  await player.play(`wait 1s\ntap ${early}`);
  // its arrows are away
  await player.stroke([centreOf(dict[due].worldBox())]);
  await player.play(`wait 2s\ndrag ${strip} > area_wan3\nwait 1s`);
  expect([dict[due].isShown, dict[laid].isShown]).toEqual([false, false]);
  // what is due can be undone too
  await player.play(`tap ${rolls}\nwait 1s\ntap ${due}\nwait 1s\ntap ${due.replace('0', '00')}\nwait 1s`);
  expect([dict[due].isShown, dict[early].isShown]).toEqual([true, true]);
  await player.play(`tap ${due}\nwait 1s\ndrag ${strip} > area_wan3\nwait 1s`);
  expect(dict[laid].isShown).toBe(true);
  level.close();
});

test('a lattice that was begun anew can be finished', async () => {
  const { level, player, dict } = await openAfter(32586, movesBefore('tap aBox_2003'));
  await player.play('wait 1s\ntap clickBox_refresh\nwait 1s');
  expect([dict.mt_1.isShown, dict.kou_102.isShown, dict.moveBox_38.isShown]).toEqual([false, false, true]);
  await player.play(playOf(32586).slice(playOf(32586).indexOf('drag moveBox_38')));
  await player.wait(20);
  expect(level.play.outcome).toBe('won');
  level.close();
});
