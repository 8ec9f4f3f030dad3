import { expect, test } from 'vitest';
import { Layout, ScrollView } from '../../src/engine/index.ts';
import { TouchFollower } from '../../src/levelscript/common/kit/TouchFollower.ts';
import { Stage } from '../engine/stage.ts';

const stage = new Stage();

test('out of a list a box is pulled upwards; to the side the list scrolls', () => {
  const view = stage.put({ width: 400 }),
    content = stage.put({ name: 'content' }, view),
    follower = new TouchFollower(),
    heard: string[] = [];
  for (let i = 0; i < 10; i++) {
    follower.listen(stage.put({}, content), { lift: 20, down: () => void heard.push('down'), up: () => void heard.push('up') });
  }
  content.add(Layout, { resize: true });
  const list = view.add(ScrollView, { direction: 'horizontal' });
  const stroke = (x: number, y: number) => {
    const { touches } = stage.scene;
    touches.begin(1, 0, 0);
    for (let part = 0.1; part < 1; part += 0.1) {
      touches.move(1, x * part, y * part);
      stage.run(1 / 60);
    }
    touches.end(1, x, y);
    stage.run(3);
  };
  stage.run(1);
  stroke(-150, 10);
  const { offset } = list;
  expect([heard, offset > 100]).toEqual([[], true]);
  stroke(-15, 200);
  expect([heard, list.offset]).toEqual([['down', 'up'], offset]);
});
