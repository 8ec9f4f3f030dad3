import { Appearance, Change, numbers } from './Appearance.ts';
import type { AbstractComponentClass, Component, ComponentClass } from './Component.ts';
import { Emitter, type Listener } from './Emitter.ts';
import {
  apply,
  boxOf,
  cornersOf,
  inverse,
  isFlat,
  type Matrix,
  multiply,
  type Point,
  pointInPolygon,
  type Rect,
  rectHolds,
  uniteRects,
} from './geometry.ts';
import { lifecycle } from './lifecycle.ts';
import type { Scene } from './Scene.ts';
import type { Touch, TouchKind } from './Touches.ts';

let created = 0;

/** A thing in the scene, with its children and components. `children` is in drawing order: by z-index, then in order of insertion. */
export class Node extends Appearance {
  readonly id = ++created;
  isValid = true;
  /** The scene it hangs in, if any. */
  scene: Scene | null = null;
  /** In a scene, and neither it nor any parent is hidden. */
  isShown = false;
  readonly children: readonly Node[] = [];
  readonly components: readonly Component[] = [];
  /** Changes that no view has drawn yet, as bits of `Change`. */
  changes = 0;
  /** Kept by the view that draws this node. */
  drawn: unknown = null;
  /** Set by a mask: points outside it belong to no touch below this node. World space. */
  clip: ((point: Point) => boolean) | null = null;
  /** Takes touches by this outline instead of its box; points in the node's own space. */
  touchShape: Point[] | null = null;

  private up: Node | null = null;
  /** Among its siblings: the later it came, the higher. */
  private arrival = 0;
  /** Of its children, so far. */
  private arrivals = 0;
  private emitter: Emitter | null = null;
  private z = 0;
  private isOn = true;

  constructor(public name = '') {
    super();
  }

  /** Higher ones are drawn above their siblings. */
  get zIndex(): number {
    return this.z;
  }
  set zIndex(value: number) {
    if (value === this.z) return;
    this.z = value;
    this.up?.sort();
  }

  /** Whether it is switched on itself; see `isShown` for whether anybody can see it. */
  get active(): boolean {
    return this.isOn;
  }
  set active(value: boolean) {
    if (value === this.isOn) return;
    this.isOn = value;
    this.changed(Change.Place);
    this.refreshShown();
  }

  get parent(): Node | null {
    return this.up;
  }
  set parent(parent: Node | null) {
    if (parent) parent.addChild(this);
    else this.remove();
  }

  addChild(child: Node): void {
    this.insertChild(child, this.children.length);
  }

  /** Puts it at this place among the children with the same z-index. */
  insertChild(child: Node, index: number): void {
    if (!this.isValid || !child.isValid) throw new Error(`"${child.name}" can't be added to "${this.name}": one of them is destroyed`);
    for (let node: Node | null = this; node; node = node.up) {
      if (node === child) throw new Error(`"${child.name}" can't be added to "${this.name}", which lies inside it`);
    }
    child.detach();
    child.up = this;
    const children = this.children as Node[];
    children.splice(index, 0, child);
    // those behind it count as come after it
    for (const each of children.slice(children.indexOf(child))) each.arrival = ++this.arrivals;
    this.sort();
    child.enter(this.scene);
  }

  /** Takes it out of its parent; it can be added again. */
  remove(): void {
    this.detach();
    this.enter(null);
  }

  /** Changes the parent and stays where it is on the screen, with its size and angle there. */
  moveTo(parent: Node): void {
    if (parent === this.up) return;
    const { a, b, c, d, x, y } = multiply(inverse(parent.worldMatrix()), this.worldMatrix());
    parent.addChild(this);
    const mirrored = a * d - b * c < 0;
    this.position = { x, y };
    this.scaleX = Math.hypot(a, b) * (mirrored ? -1 : 1);
    this.scaleY = Math.hypot(c, d);
    this.angle = (Math.atan2(mirrored ? -b : b, mirrored ? -a : a) * 180) / Math.PI;
  }

  /** Ends it with all its children and components, at once. */
  destroy(): void {
    if (!this.isValid) return;
    this.remove();
    this.end();
  }

  /** The first child of that name. */
  child(name: string): Node | null {
    return this.children.find(c => c.name === name) ?? null;
  }

  /** A descendant by its path from here: 'panel/button'. */
  find(path: string): Node | null {
    return path.split('/').reduce<Node | null>((node, name) => node?.child(name) ?? null, this);
  }

  /** It and all below it, parents first. */
  *all(): Generator<Node> {
    yield this;
    for (const child of [...this.children]) yield* child.all();
  }

  /** Names from the scene's root down, for messages. */
  get path(): string {
    return this.up ? `${this.up.path}/${this.name}` : this.name;
  }

  /** Its properties are set before its load step, in the order in which its class lists them. */
  add<T extends Component>(type: ComponentClass<T>, properties: Partial<T> = {}): T {
    const component = new type();
    component.node = this;
    for (const name of new Set([...type.properties, ...Object.keys(properties)])) {
      if (name in properties) Object.assign(component, { [name]: properties[name as keyof T] });
    }
    (this.components as Component[]).push(component);
    this.changed(Change.Look);
    lifecycle.refresh([component]);
    return component;
  }

  /** The first component of that class or of one derived from it. */
  get<T extends Component>(type: AbstractComponentClass<T>): T | null {
    return (this.components.find(component => component instanceof type) as T | undefined) ?? null;
  }

  /** As `get`, but an Error names the node when there is none. */
  need<T extends Component>(type: AbstractComponentClass<T>): T {
    const component = this.get(type);
    if (!component) throw new Error(`"${this.path}" has no ${type.name}`);
    return component;
  }

  removeComponent(component: Component): void {
    const components = this.components as Component[];
    const index = components.indexOf(component);
    if (index < 0) return;
    components.splice(index, 1);
    lifecycle.end(component);
    this.changed(Change.Look);
  }

  listensTo(event: string): boolean {
    return this.emitter?.has(event) ?? false;
  }

  on(event: TouchKind, listener: (touch: Touch) => void, owner?: unknown): void;
  on(event: string, listener: Listener, owner?: unknown): void;
  on(event: string, listener: Listener, owner?: unknown): void {
    this.emitter ??= new Emitter();
    this.emitter.on(event, listener, owner);
  }
  once(event: string, listener: Listener, owner?: unknown): void {
    this.emitter ??= new Emitter();
    this.emitter.once(event, listener, owner);
  }
  off(event: string, listener?: Listener, owner?: unknown): void {
    this.emitter?.off(event, listener, owner);
  }
  offOwner(owner: unknown): void {
    this.emitter?.offOwner(owner);
  }
  emit(event: string, ...args: unknown[]): void {
    this.emitter?.emit(event, ...args);
  }

  worldMatrix(): Matrix {
    return this.up ? multiply(this.up.worldMatrix(), this.matrix()) : this.matrix();
  }

  toWorld(point: Point = { x: 0, y: 0 }): Point {
    return apply(this.worldMatrix(), point);
  }

  toLocal(world: Point): Point {
    return apply(inverse(this.worldMatrix()), world);
  }

  /** Where its anchor point lies on the screen. */
  get worldPosition(): Point {
    return this.toWorld();
  }
  set worldPosition(point: Point) {
    this.position = this.up ? this.up.toLocal(point) : point;
  }

  /** The corners of its own box on the screen, shown or not. */
  worldCorners(): Point[] {
    const matrix = this.worldMatrix();
    return cornersOf(this.box()).map(corner => apply(matrix, corner));
  }

  /** The upright box around them. */
  worldBox(): Rect {
    return boxOf(this.worldCorners());
  }

  /** `worldBox` united with those of its shown descendants. */
  worldBoxOfAll(): Rect {
    return this.children.filter(c => c.isOn).reduce((box, child) => uniteRects(box, child.worldBoxOfAll()), this.worldBox());
  }

  /** Whether a point on the screen lies in its touch shape or its box, however it is turned. */
  holds(world: Point): boolean {
    const matrix = this.worldMatrix();
    if (isFlat(matrix)) return false;
    const point = apply(inverse(matrix), world);
    return this.touchShape ? pointInPolygon(point, this.touchShape) : rectHolds(this.box(), point);
  }

  /** A copy with all children and components, outside of any scene. Listeners and running tweens aren't copied. */
  clone(): Node {
    const copy = new Node(this.name);
    for (const field of [...numbers, 'zIndex', 'active', 'touchShape'] as const) Object.assign(copy, { [field]: this[field] });
    for (const component of this.components) {
      const type = component.constructor as ComponentClass;
      const properties = [...type.properties, 'enabled'] as (keyof Component)[];
      copy.add(type, Object.fromEntries(properties.map(name => [name, component[name]]))).original = component.original ?? component;
    }
    for (const child of this.children) copy.addChild(child.clone());
    return copy;
  }

  override changed(what: number): void {
    if (!this.scene?.isDrawn) return;
    if (!this.changes) this.scene.changed.push(this);
    this.changes |= what;
  }

  /** Called by a scene for its root; all others come in with their parent. */
  enter(scene: Scene | null): void {
    if (scene !== this.scene) {
      if (this.scene?.isDrawn) this.scene.left.push(this);
      for (const node of this.all()) {
        node.scene = scene;
        node.changes = 0;
        node.changed(Change.Place | Change.Look | Change.Children);
      }
    }
    this.refreshShown();
  }

  private sort(): void {
    (this.children as Node[]).sort((a, b) => a.z - b.z || a.arrival - b.arrival);
    this.changed(Change.Children);
  }

  private detach(): void {
    const parent = this.up;
    if (!parent) return;
    const siblings = parent.children as Node[];
    siblings.splice(siblings.indexOf(this), 1);
    this.up = null;
    parent.changed(Change.Children);
  }

  private refreshShown(): void {
    const affected: Component[] = [];
    const visit = (node: Node, above: boolean) => {
      const shown = above && node.isOn;
      if (shown === node.isShown) return;
      node.isShown = shown;
      affected.push(...node.components);
      for (const child of node.children) visit(child, shown);
    };
    visit(this, this.up ? this.up.isShown : this.scene !== null);
    lifecycle.refresh(affected);
  }

  private end(): void {
    this.isValid = false;
    for (const child of [...this.children]) child.end();
    for (const component of [...this.components]) lifecycle.end(component);
  }
}
