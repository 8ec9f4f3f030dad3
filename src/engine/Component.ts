import { Change } from './Appearance.ts';
import { clock, type Timer, type TimerOwner } from './Clock.ts';
import { lifecycle } from './lifecycle.ts';
import type { Node } from './Node.ts';

/**
 * Behaviour on a node. Its hooks come in this order:
 *
 * 1. `onLoad`, once, when it is first enabled on a node that is shown in a scene; parents before children.
 * 2. `onEnable`, each time it becomes active, after the `onLoad` of everything that became active with it.
 * 3. `start`, once, at the beginning of the next frame in which it is active.
 * 4. `update` and, after all timers and tweens of the frame, `lateUpdate`, while it is active.
 * 5. `onDisable`, each time it stops being active; `onDestroy`, once, if it was ever loaded.
 *
 * Within each step components with a lower `order` of their class come first.
 */
export abstract class Component implements TimerOwner {
  static readonly order: number = 0;
  /** The properties that prefabs may set and that copies of a node take over. */
  static readonly properties: readonly string[] = [];

  node!: Node;
  isValid = true;
  /** What it was copied from, with its node; of copies of copies the first one. */
  original: Component | null = null;
  isLoaded = false;
  isStarted = false;
  /** Active now: enabled, and its node shown in a scene. */
  runs = false;
  private on = true;

  get enabled(): boolean {
    return this.on;
  }
  set enabled(on: boolean) {
    if (on === this.on) return;
    this.on = on;
    this.node?.changed(Change.Look);
    lifecycle.refresh([this]);
  }

  onLoad?(): void;
  onEnable?(): void;
  start?(): void;
  /** `dt` in seconds. */
  update?(dt: number): void;
  lateUpdate?(dt: number): void;
  onDisable?(): void;
  onDestroy?(): void;

  /** Timers stand still while the component isn't active, and end with it. */
  after(seconds: number, action: () => void): Timer {
    return clock.after(seconds, action, this);
  }
  every(seconds: number, action: () => void, times?: number): Timer {
    return clock.every(seconds, action, this, times);
  }
  nextFrame(action: () => void): Timer {
    return clock.nextFrame(action, this);
  }

  destroy(): void {
    this.node.removeComponent(this);
  }
}

export type ComponentClass<T extends Component = Component> = (new () => T) & Pick<typeof Component, 'order' | 'properties'>;
export type AbstractComponentClass<T extends Component> = abstract new () => T;

const classes = new Map<string, ComponentClass>();

/** Makes a class known to prefabs. The name is given, because built code has no class names left. */
export function registerComponent(name: string, type: ComponentClass): void {
  classes.set(name, type);
}

export function componentClass(name: string): ComponentClass {
  const type = classes.get(name);
  if (!type) throw new Error(`No component is registered as "${name}": load its module first, or mend the name in the prefab`);
  return type;
}
