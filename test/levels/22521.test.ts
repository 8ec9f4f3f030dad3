import { expect, test } from 'vitest';
import { Label } from '../../src/engine/index.ts';
import { openLevel } from '../../tools/play/levels.ts';
import { Player } from '../../tools/play/Player.ts';

test('a piece dropped beside the board flies home, and the time runs out', async () => {
  const level = await openLevel(22521),
    player = new Player(level.scene, level.frame),
    { bg } = level.play.level.dict,
    time = level.play.level.node.child('lblTime')!.need(Label),
    piece = bg.child('2')!,
    home = piece.position;
  await player.wait(3);
  expect(time.text).toBe('120');
  await player.stroke([piece.worldPosition, { x: 0, y: -600 }]);
  expect(piece.y).toBeLessThan(home.y);
  await player.wait(0.2);
  expect(piece.position).toEqual(home);
  await player.wait(120);
  expect([time.text, level.play.outcome]).toEqual(['0', undefined]);
  await player.wait(3);
  expect(level.play.outcome).toBe('lost');
  level.close();
});
