import { expect, test } from 'vitest';
import { launch } from './shell.ts';

test('a new player starts with the first level, wins, goes on, and finds everything again', async () => {
  const game = await launch();
  expect(game.seen()).toEqual(['Level', 'Ready']);
  await game.tap('BtnStart');
  expect([game.purse(), game.clock()]).toEqual([[4, 0, 0], '00:20']);
  game.level().gameRight();
  await game.wait(1.5);
  expect([game.seen(), game.purse()]).toEqual([
    ['Level', 'Success'],
    [4, 100, 1],
  ]);
  await game.tap('BtnNext');
  expect([game.seen(), game.purse()]).toEqual([
    ['Level', 'Ready'],
    [3, 100, 1],
  ]);
});
