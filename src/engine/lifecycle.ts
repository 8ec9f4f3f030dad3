import type { Component } from './Component.ts';
import { guarded } from './machine.ts';

const orderOf = (component: Component) => (component.constructor as typeof Component).order;
const byOrder = (a: Component, b: Component) => orderOf(a) - orderOf(b);

/** Calls the hooks of a scene's components in their documented order. */
class Lifecycle {
  private starting: Component[] = [];
  private readonly updating = new Set<Component>();
  private readonly lateUpdating = new Set<Component>();

  /** Brings components into line with whether they are enabled and shown. */
  refresh(components: Component[]): void {
    const wanted = (c: Component) => c.isValid && c.enabled && c.node.isShown;
    for (const component of components) if (component.runs && !wanted(component)) this.leave(component);
    const entering = components.filter(c => !c.runs && wanted(c)).sort(byOrder);
    for (const component of entering) {
      if (component.isLoaded || !wanted(component)) continue;
      component.isLoaded = true;
      guarded(() => component.onLoad?.());
    }
    // a load step may have hidden or destroyed some of them
    for (const component of entering) if (!component.runs && wanted(component)) this.enter(component);
  }

  /** For a component that goes for good. */
  end(component: Component): void {
    // a hook may end what is ending already
    if (!component.isValid) return;
    component.isValid = false;
    if (component.runs) this.leave(component);
    if (component.isLoaded) guarded(() => component.onDestroy?.());
  }

  startAndUpdate(dt: number): void {
    while (this.starting.length) {
      const now = this.starting.sort(byOrder);
      this.starting = [];
      for (const component of now) {
        if (!component.runs || component.isStarted) continue;
        component.isStarted = true;
        guarded(() => component.start?.());
      }
    }
    this.each(this.updating, c => c.update?.(dt));
  }

  lateUpdate(dt: number): void {
    this.each(this.lateUpdating, c => c.lateUpdate?.(dt));
  }

  reset(): void {
    this.starting = [];
    this.updating.clear();
    this.lateUpdating.clear();
  }

  private enter(component: Component): void {
    component.runs = true;
    if (!component.isStarted) this.starting.push(component);
    if (component.update) this.updating.add(component);
    if (component.lateUpdate) this.lateUpdating.add(component);
    guarded(() => component.onEnable?.());
  }

  private leave(component: Component): void {
    component.runs = false;
    this.updating.delete(component);
    this.lateUpdating.delete(component);
    guarded(() => component.onDisable?.());
  }

  /** Without those that came in after this frame's first steps. */
  private each(components: Set<Component>, step: (c: Component) => void): void {
    for (const component of [...components].sort(byOrder)) if (component.runs && component.isStarted) guarded(() => step(component));
  }
}

export const lifecycle = new Lifecycle();
