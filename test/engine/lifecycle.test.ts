import { beforeEach, expect, test } from 'vitest';
import { Component, clock, Node, tween } from '../../src/engine/index.ts';
import { Stage } from './stage.ts';

const stage = new Stage();
const log: string[] = [];
const hooks = ['onLoad', 'onEnable', 'start', 'update', 'lateUpdate', 'onDisable', 'onDestroy'] as const;
type Hook = (typeof hooks)[number];
beforeEach(() => void log.splice(0));

/** Writes down its hooks, and does in them what it is told to. */
class Logs extends Component {
  static override readonly properties = ['label', 'acts'];
  label = '';
  acts: { [hook in Hook]?: () => void } = {};
}
for (const hook of hooks) {
  Logs.prototype[hook] = function (this: Logs) {
    log.push(`${hook.replace('on', '').toLowerCase()} ${this.label}`);
    this.acts[hook]?.();
  };
}
class Early extends Logs {
  static override readonly order = -1;
}

/** A shown node "a" with a child "b". What "a" does in its hooks is told by hook. */
function family(acts: { [hook in Hook]?: (parent: Node, child: Node) => void }): Node {
  const parent = Object.assign(new Node(), { width: 100, height: 100 });
  const child = new Node();
  parent.addChild(child);
  parent.add(Logs, { label: 'a', acts: Object.fromEntries(Object.entries(acts).map(([hook, act]) => [hook, () => act(parent, child)])) });
  child.add(Logs, { label: 'b' });
  stage.scene.root.addChild(parent);
  return parent;
}

const told = () => log.splice(0).join(', ');

test('hooks come in the documented order, lower order first', () => {
  const parent = new Node();
  const child = new Node();
  parent.addChild(child);
  parent.add(Logs, { label: 'a' });
  child.add(Early, { label: 'b' });
  stage.scene.root.addChild(parent);
  expect(told()).toBe('load b, load a, enable b, enable a');
  stage.scene.step(0.1);
  expect(told()).toBe('start b, start a, update b, update a, lateupdate b, lateupdate a');
  child.active = false;
  child.active = true;
  parent.destroy();
  expect(told()).toBe('disable b, enable b, disable a, disable b, destroy b, destroy a');
});

test('a component that comes in late in a frame starts before it updates', () => {
  stage
    .put()
    .add(Logs, { label: 'a', acts: { update: () => stage.scene.root.children.length < 2 && stage.put().add(Logs, { label: 'b' }) } });
  stage.scene.step(0.1);
  expect(told()).toBe('load a, enable a, start a, update a, load b, enable b, lateupdate a');
  stage.scene.step(0.1);
  expect(told()).toBe('start b, update a, update b, lateupdate a, lateupdate b');
});

test.each<[what: string, hook: Hook, act: (parent: Node, child: Node) => void, expected: string]>([
  ['is hidden', 'onLoad', parent => (parent.active = false), 'load a'],
  ['is destroyed', 'onLoad', parent => parent.destroy(), 'load a, destroy a'],
  ['hides its child', 'onEnable', (_, child) => (child.active = false), 'load a, load b, enable a, start a'],
  ['is destroyed', 'onEnable', parent => parent.destroy(), 'load a, load b, enable a, disable a, destroy b, destroy a'],
  ['destroys its child', 'start', (_, child) => child.destroy(), 'load a, load b, enable a, enable b, start a, disable b, destroy b'],
])('a node that %s in %s', (_, hook, act, expected) => {
  family({ [hook]: act });
  stage.scene.step(0.1);
  expect(told().replace(/, update .*/, '')).toBe(expected);
});

const hide = (node: Node) => Object.assign(node, { active: false });
const show = (node: Node) => Object.assign(node, { active: true });
const destroy = (node: Node) => node.destroy();
test.each([
  ['shown while it is being hidden', hide, show, 'disable a, enable a'],
  ['destroyed while it is being hidden', hide, destroy, 'disable a, disable b, destroy b, destroy a'],
  ['destroyed while it is being destroyed', destroy, destroy, 'disable a, disable b, destroy b, destroy a'],
])('a node that is %s', (_, begin, act, expected) => {
  const parent = family({ onDisable: act });
  told();
  begin(parent);
  expect(told()).toBe(expected);
});

test('an error stops neither the other hooks, listeners and touches, nor its own timer', () => {
  const fail = () => {
    throw new Error('broken');
  };
  const parent = family({ onLoad: fail, update: fail });
  parent.on('touchstart', fail);
  parent.on('touchstart', () => log.push('touched'));
  clock.every(0.1, fail, undefined, 2);
  tween(parent)
    .call(fail)
    .start()
    .then(() => log.push('tween over'));
  stage.scene.touches.begin(0, 0, 0);
  stage.scene.step(0.1);
  stage.scene.step(0.1);
  expect(told()).toContain('load a, load b, enable a, enable b, touched, start a, start b, update a, update b');
  expect(stage.errors.splice(0)).toHaveLength(1 + 1 + 2 + 2 + 1);
});

test('timers stand still while their component is off, and end with it', () => {
  const node = stage.put();
  const owner = node.add(Logs);
  told();
  owner.after(1, () => log.push('after'));
  owner.every(0.5, () => log.push('every'));
  owner.nextFrame(() => log.push('next'));
  stage.run(0.75);
  node.active = false;
  stage.run(5);
  node.active = true;
  stage.run(0.5);
  expect(log.filter(l => /next|after|every/.test(l))).toEqual(['next', 'every', 'after', 'every']);
  owner.destroy();
  told();
  stage.run(5);
  expect(told()).toBe('');
});
