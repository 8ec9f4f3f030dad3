import { expect, test } from 'vitest';
import { openAfter } from '../../tools/play/levels.ts';

test('who puts the stove out too early sees what comes first', async () => {
  const { level, player, dict } = await openAfter(33351, 14);
  await player.wait(3);
  await player.stroke([dict.clickBox_16.worldPosition]);
  const moved = new Set<string>();
  for (let i = 0; i < 60; i++) {
    await player.wait(1 / 60);
    for (const name of ['s3_off', 'moveBox_15']) if (dict[name].nudgeX || dict[name].nudgeY) moved.add(name);
  }
  expect([...moved]).toEqual(['s3_off', 'moveBox_15']);
  level.close();
});
