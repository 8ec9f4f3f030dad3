import { expect, test } from 'vitest';
import { events } from '../../src/engine/index.ts';
import { HostEvent } from '../../src/levelEvents.ts';
import { openLevel } from '../../tools/play/levels.ts';
import { Player } from '../../tools/play/Player.ts';

test('the belt slows down after its first lap, whatever was taken off it, and stands while the game does', async () => {
  const level = await openLevel(24462),
    player = new Player(level.scene, level.frame),
    { ConveyorBelt, Foots } = level.play.level.dict,
    first = ConveyorBelt.children[0].children[0].name,
    wayIn = async (seconds: number) => {
      const before = ConveyorBelt.children[5].position;
      await player.wait(seconds);
      const { x, y } = ConveyorBelt.children[5];
      return Math.round(Math.abs(x - before.x) + Math.abs(y - before.y));
    };
  expect(Foots.children).toEqual([]);
  await player.wait(2);
  await player.play(`drag ${first} > shiwu_${first}`);
  await player.wait(5);
  const slow = await wayIn(1);
  expect([45, 62]).toContain(slow);
  events.emit(HostEvent.QERM_PAUSE_GAME);
  expect(await wayIn(1)).toBe(0);
  events.emit(HostEvent.QERM_RESUME_GAME);
  expect(await wayIn(1)).toBe(slow);
  level.close();
});
