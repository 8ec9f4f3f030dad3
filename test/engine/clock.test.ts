import { expect, test } from 'vitest';
import { clock, ease, stopTweens, tween } from '../../src/engine/index.ts';
import { Stage } from './stage.ts';

const stage = new Stage();

test.each([1 / 60, 1 / 30, 1 / 90])('a timer of one second keeps the time for ten minutes of frames of %f s', dt => {
  let ticks = 0;
  clock.every(1, () => ticks++);
  const wrong: number[] = [];
  for (let frame = 1; frame <= Math.round(600 / dt); frame++) {
    clock.step(dt);
    if (ticks !== Math.floor(frame * dt + 1e-6)) wrong.push(frame);
  }
  expect(wrong).toEqual([]);
});

test('what is added or cancelled during a step, and a scene that ends in it', () => {
  const log: string[] = [];
  const late = clock.after(0, () => log.push('cancelled'));
  clock.after(0, () => clock.nextFrame(() => log.push('inner')));
  late.cancel();
  clock.step(0.1);
  expect(log).toEqual([]);
  clock.step(0.1);
  expect(log.splice(0)).toEqual(['inner']);
  clock.every(0.1, () => log.push('left over'));
  clock.after(0, () => clock.reset());
  clock.after(0, () => log.push('left over'));
  clock.step(0.01);
  clock.step(1);
  expect(log).toEqual([]);
});

test('a tween goes on and ends on a hidden node, a stopped one keeps its promise', async () => {
  const node = stage.put({ active: false });
  let done = 0;
  const first = tween(node)
    .to(1, { x: 10 })
    .by(1, { x: 10 })
    .call(() => done++)
    .repeat(2)
    .start();
  stage.run(4 - 1 / 60);
  expect([done, node.x]).toEqual([1, expect.closeTo(20, 0)]);
  stage.run(1 / 60);
  await first;
  expect(done).toBe(2);
  const second = tween(node).by(1, { y: 1 }).forever().start();
  stopTweens(node);
  await second;
  const third = tween(node).to(1, { y: 50 }).start();
  node.destroy();
  stage.run(1);
  await third;
  expect(node.y).toBe(0);
});

test('tweens side by side, one after the other, eased, delayed and slowed down', () => {
  const node = stage.put();
  const other = stage.put();
  const whole = tween(node)
    .together(tween(node).to(1, { x: 100 }, ease.quadIn), tween(other).delay(0.5).to(1, { angle: 90 }))
    .set({ opacity: 0 });
  void whole.start();
  stage.run(0.5);
  expect([node.x, other.angle]).toEqual([expect.closeTo(25), 0]);
  whole.speed = 0.5;
  stage.run(1);
  expect([node.x, other.angle, node.opacity]).toEqual([expect.closeTo(100), expect.closeTo(45), 255]);
  stage.run(1);
  expect([other.angle, node.opacity]).toEqual([90, 0]);
});
