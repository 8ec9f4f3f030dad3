import { expect, test } from 'vitest';
import { Layout, ScrollView } from '../../src/engine/index.ts';
import { gestures, moreThan } from '../../src/levelscript/common/kit/gestures.ts';
import { type Touched, TouchFollower } from '../../src/levelscript/common/kit/TouchFollower.ts';
import { Stage } from '../engine/stage.ts';

const stage = new Stage();

test('out of a list a box is pulled upwards; to the side the list scrolls', () => {
  const view = stage.put({ width: 400 });
  const content = stage.put({ name: 'content' }, view);
  const follower = new TouchFollower();
  const heard: string[] = [];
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

test('a finger that rests for a second is a long press, two quick touches are a double tap', () => {
  const box = stage.put();
  const heard: string[] = [];
  const hear = (event: string, touched: Touched) =>
    heard.push(
      ...(['tap', 'double', 'hold'] as const)
        .filter(gesture => gestures[gesture].isMade(touched, moreThan(30)))
        .map(name => `${event} ${name}`),
    );
  new TouchFollower().listen(box, {
    hold: touched => !hear('rest', touched),
    up: touched => void hear('end', touched),
  });
  const press = (seconds: number, frame?: number) => {
    stage.scene.touches.begin(0, 0, 0);
    stage.run(seconds, frame);
    stage.scene.touches.end(0, 0, 0);
    return heard.splice(0);
  };
  expect([press(0.9), press(1.1)]).toEqual([['end tap'], ['rest tap', 'rest hold']]);
  // a second is a second on a slow phone too
  expect(press(1.2, 0.2)).toEqual(['rest tap', 'rest hold']);
  stage.run(1);
  expect([press(0.1), press(0.1)]).toEqual([['end tap'], ['end tap', 'end double']]);
  stage.run(0.3);
  expect(press(0.1)).toEqual(['end tap']);
});
