import { expect, test } from 'vitest';
import { openLevel } from '../../tools/play/levels.ts';
import { Player } from '../../tools/play/Player.ts';

test('a cushion needs the bed first: until then it stays, tilted, where it was dropped', async () => {
  const level = await openLevel(26497),
    player = new Player(level.scene, level.frame),
    { pieces, bg } = level.play.level.dict,
    cushion = pieces.child('8')!,
    place = bg.child('8')!;
  await player.play('drag pieces/8 > bg/8');
  await player.wait(1);
  expect([place.active, cushion.active, Math.abs(cushion.angle) >= 10]).toEqual([false, true, true]);
  expect(cushion.worldPosition.x).toBeCloseTo(place.worldPosition.x);
  await player.play('drag pieces/11 > bg/11\ndrag pieces/8 > bg/8');
  await player.wait(1);
  expect([place.active, cushion.active]).toEqual([true, false]);
  // out of the room goes no piece
  await player.stroke([pieces.child('4')!.worldPosition, { x: 370, y: -660 }]);
  expect(pieces.child('4')!.position).toEqual({ x: 340, y: -450 });
  level.close();
});
