import { expect, test } from 'vitest';
import { events, machine } from '../../src/engine/index.ts';
import { GameEvent } from '../../src/levelEvents.ts';
import { Prey } from '../../src/levelscript/common/kit/Prey.ts';
import { Stage } from '../engine/stage.ts';
import { tinyLevel } from './tinyLevel.ts';

const stage = new Stage();

function pond() {
  const { level, play, dict } = tinyLevel(
    stage,
    { scenes: [{ enter: [{ wait: 99 }] }] },
    { name: 'fish', x: 300 },
    { name: 'crab' },
    { name: 'net', x: 0, y: 300 },
  );
  const { fish, crab, net } = dict;
  const prey = new Prey(level, {
    fish: { way: [{ x: -600, for: 6 }], away: [1, 3] },
    crab: {
      way: [
        { x: 100, for: 1 },
        { x: -100, for: 1 },
      ],
    },
  });
  return {
    prey,
    play,
    fish,
    crab,
    net,
    places: () => [fish.active, Math.round(fish.x / 10) * 10, Math.round(crab.x / 10) * 10, crab.scaleX],
  };
}

test('what swims comes again after some time away, what runs to and fro looks the way it goes', async () => {
  const { play, places } = pond();
  machine.random = () => 0.5;
  await play(0.5);
  expect(places()).toEqual([true, 250, 50, 1]);
  await play(1);
  expect(places()).toEqual([true, 150, 50, -1]);
  await play(5.5);
  expect(places().slice(0, 1)).toEqual([false]);
  await play(2);
  expect(places().slice(0, 2)).toEqual([true, 200]);
});

test('a net touches what is in sight; what was taken out begins anew, and a halt of the play stops all', async () => {
  const { prey, play, fish, crab, net, places } = pond();
  await play(1.5);
  net.position = { x: 140, y: 50 };
  expect(prey.touching(net)).toEqual([fish, crab]);
  prey.hold(crab);
  fish.active = false;
  await play(1);
  expect([prey.touching(net), places()]).toEqual([[crab], [false, 150, 50, -1]]);
  fish.active = true;
  await play(1);
  const before = places();
  expect(before).toEqual([true, 200, 50, -1]);
  events.emit(GameEvent.QERM_PAUSE_GAME);
  await play(5);
  events.emit(GameEvent.QERM_RESUME_GAME);
  expect(places()).toEqual(before);
  prey.hold(crab, false);
  await play(0.3);
  expect(places()).toEqual([true, 170, 20, -1]);
});

test('of several things each comes later than the one before, and each somewhere else', async () => {
  const { level, play, dict } = tinyLevel(stage, { scenes: [{ enter: [{ wait: 99 }] }] }, { name: 'apple1' }, { name: 'apple2' });
  const chances = [0, 1, 0.5, 0.5];
  machine.random = () => chances.shift() ?? 0.5;
  new Prey(level, { 'apple1..2': { way: [{ y: -600, for: 3 }], late: 1, spread: 200, away: 0 } });
  const apples = () => [dict.apple1, dict.apple2].map(({ active, x, y }) => active && [x, Math.round(y / 10) * 10]);
  await play(0.5);
  expect(apples()).toEqual([false, false]);
  await play(1);
  expect(apples()).toEqual([[-200, -100], false]);
  await play(1);
  expect(apples()).toEqual([
    [-200, -300],
    [200, -100],
  ]);
});
