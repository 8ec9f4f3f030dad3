import { expect, test } from 'vitest';
import { Component, Node, Scene, stopTweens, tween } from '../../src/engine/index.ts';

test('hooks come in the documented order, lower order first', () => {
  const log: string[] = [];
  class Logs extends Component {
    static override readonly properties = ['label'];
    label = '';
    override onLoad() {
      log.push('load ' + this.label);
    }
    override onEnable() {
      log.push('enable ' + this.label);
    }
    override start() {
      log.push('start ' + this.label);
    }
    override update() {
      log.push('update ' + this.label);
    }
    override onDisable() {
      log.push('disable ' + this.label);
    }
    override onDestroy() {
      log.push('destroy ' + this.label);
    }
  }
  class Early extends Logs {
    static override readonly order = -1;
  }
  const scene = new Scene(),
    parent = new Node('parent'),
    child = new Node('child');
  parent.addChild(child);
  parent.add(Logs, { label: 'a' });
  child.add(Early, { label: 'b' });
  scene.root.addChild(parent);
  expect(log.splice(0)).toEqual(['load b', 'load a', 'enable b', 'enable a']);
  scene.step(0.1);
  expect(log.splice(0)).toEqual(['start b', 'start a', 'update b', 'update a']);
  child.active = false;
  child.active = true;
  parent.destroy();
  expect(log).toEqual(['disable b', 'enable b', 'disable a', 'disable b', 'destroy b', 'destroy a']);
});

test('a tween completes on a hidden node, a stopped one keeps its promise', async () => {
  const scene = new Scene(),
    node = new Node();
  scene.root.addChild(node);
  node.active = false;
  let done = 0;
  const first = tween(node)
    .to(1, { x: 10 })
    .by(1, { x: 10 })
    .call(() => done++)
    .repeat(2)
    .start();
  for (let i = 0; i < 239; i++) scene.step(1 / 60);
  expect([done, node.x]).toEqual([1, expect.closeTo(20, 0)]);
  scene.step(1 / 60);
  await first;
  expect(done).toBe(2);
  const second = tween(node).by(1, { y: 1 }).forever().start();
  stopTweens(node);
  await second;
});
