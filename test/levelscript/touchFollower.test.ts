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
  stage.run(1);
  stage.drag([0, 0], [-50, 3], [-100, 6], [-150, 10]);
  stage.run(3);
  const { offset } = list;
  expect([heard, offset > 100]).toEqual([[], true]);
  stage.drag([0, 0], [-5, 40], [-150, 200]);
  stage.run(3);
  expect([heard, list.offset]).toEqual([['down', 'up'], offset]);
});
