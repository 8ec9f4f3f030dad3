import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('the jar can be let go on the tap itself, but not beside its tray', async () => {
  const { level, player, dict } = await openAfter(32607, 59);
  const { cj7_jar1: jar, cj7_tap2: tap } = dict;
  await player.open('cj7_jar1');
  // held by its foot it hangs high above the finger
  const foot = { x: jar.worldPosition.x, y: jar.worldPosition.y - 130 };
  await player.stroke([foot, { x: tap.worldPosition.x, y: foot.y }]);
  await player.wait(1);
  expect(jar.parent?.name).toBe('scene7');
  await player.stroke([foot, tap.worldPosition]);
  expect(jar.parent?.name).toBe('cj7_jarPlace');
  level.close();
});
