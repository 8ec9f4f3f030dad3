import { type AbstractComponentClass, type Component, type ComponentClass, componentClass, componentName } from './Component.ts';
import { Emitter, type Listener } from './Emitter.ts';
import { apply, boxOf, cornersOf, type Matrix, multiply, type Point, pointInPolygon, type Rect, unapply, uniteRects } from './geometry.ts';
import { lifecycle } from './lifecycle.ts';
import type { Scene } from './Scene.ts';
import type { Touch, TouchKind } from './Touches.ts';

/** What a view must draw again of a node. */
export const Change = {
  /** Place, scale, angle, opacity, shown or hidden. */
  Place: 1,
  /** Size, anchor, colour, or what its components show. */
  Look: 2,
  /** Its children or their order. */
  Children: 4,
} as const;

let created = 0;

/**
 * A thing in the scene. `x`, `y` is the place of its anchor point in its parent's space, whose origin is the parent's own
 * anchor point; y runs upwards. `children` is in drawing order: by z-index, then in order of insertion.
 */
export class Node {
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
  private arrival = 0;
  private arrivals = 0;
  private emitter: Emitter | null = null;
  private px = 0;
  private py = 0;
  private sx = 1;
  private sy = 1;
  private turn = 0;
  private ax = 0.5;
  private ay = 0.5;
  private w = 0;
  private h = 0;
  private alpha = 255;
  private tint = 0xffffff;
  private z = 0;
  private isOn = true;

  constructor(public name = '') {}

  get x(): number {
    return this.px;
  }
  set x(value: number) {
    if (value !== this.px) {
      this.px = value;
      this.changed(Change.Place);
    }
  }
  get y(): number {
    return this.py;
  }
  set y(value: number) {
    if (value !== this.py) {
      this.py = value;
      this.changed(Change.Place);
    }
  }
  get position(): Point {
    return { x: this.px, y: this.py };
  }
  set position({ x, y }: Point) {
    this.x = x;
    this.y = y;
  }

  /** Both directions at once; reads the horizontal one. A negative scale mirrors. */
  get scale(): number {
    return this.sx;
  }
  set scale(value: number) {
    this.scaleX = value;
    this.scaleY = value;
  }
  get scaleX(): number {
    return this.sx;
  }
  set scaleX(value: number) {
    if (value !== this.sx) {
      this.sx = value;
      this.changed(Change.Place);
    }
  }
  get scaleY(): number {
    return this.sy;
  }
  set scaleY(value: number) {
    if (value !== this.sy) {
      this.sy = value;
      this.changed(Change.Place);
    }
  }

  /** Degrees, anticlockwise. */
  get angle(): number {
    return this.turn;
  }
  set angle(value: number) {
    if (value !== this.turn) {
      this.turn = value;
      this.changed(Change.Place);
    }
  }

  /** 0 to 255; children fade with their parent. */
  get opacity(): number {
    return this.alpha;
  }
  set opacity(value: number) {
    const kept = Math.min(255, Math.max(0, value));
    if (kept !== this.alpha) {
      this.alpha = kept;
      this.changed(Change.Place);
    }
  }

  get width(): number {
    return this.w;
  }
  set width(value: number) {
    if (value !== this.w) {
      this.w = value;
      this.changed(Change.Look);
    }
  }
  get height(): number {
    return this.h;
  }
  set height(value: number) {
    if (value !== this.h) {
      this.h = value;
      this.changed(Change.Look);
    }
  }
  get anchorX(): number {
    return this.ax;
  }
  set anchorX(value: number) {
    if (value !== this.ax) {
      this.ax = value;
      this.changed(Change.Look);
    }
  }
  get anchorY(): number {
    return this.ay;
  }
  set anchorY(value: number) {
    if (value !== this.ay) {
      this.ay = value;
      this.changed(Change.Look);
    }
  }

  /** Tint as 0xRRGGBB; the colour of a text. Children keep their own. */
  get color(): number {
    return this.tint;
  }
  set color(value: number) {
    if (value !== this.tint) {
      this.tint = value;
      this.changed(Change.Look);
    }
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
    if (index < children.length - 1) for (const each of children) each.arrival = ++this.arrivals;
    else child.arrival = ++this.arrivals;
    this.sort();
    child.enter(this.scene);
    child.refreshShown();
  }

  /** Takes it out of its parent; it can be added again. */
  remove(): void {
    this.detach();
    this.enter(null);
  }

  /** Changes the parent and stays where it is on the screen, with its size and angle there. */
  moveTo(parent: Node): void {
    if (parent === this.up) return;
    const { a, b, c, d, x, y } = seenFrom(parent.worldMatrix(), this.worldMatrix());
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

  /**
   * Adds a component, by class or by registered name. Its properties are set before its load step, in the order in which its
   * class lists them.
   */
  add<T extends Component>(type: ComponentClass<T>, properties?: Partial<T>): T;
  add(type: string, properties?: Record<string, unknown>): Component;
  add(type: ComponentClass | string, properties: object = {}): Component {
    const known = typeof type === 'string' ? componentClass(type) : type,
      component = new known();
    component.node = this;
    for (const name of new Set([...known.properties, ...Object.keys(properties)])) {
      if (name in properties) Object.assign(component, { [name]: properties[name as keyof typeof properties] });
    }
    (this.components as Component[]).push(component);
    this.changed(Change.Look);
    lifecycle.refresh([component]);
    return component;
  }

  /** The first component of that class or of one derived from it, or of that registered name. */
  get<T extends Component>(type: AbstractComponentClass<T>): T | null;
  get(type: string): Component | null;
  get(type: AbstractComponentClass<Component> | string): Component | null {
    const fits = (c: Component) => (typeof type === 'string' ? componentName(c) === type : c instanceof type);
    return this.components.find(fits) ?? null;
  }

  /** As `get`, but an Error names the node when there is none. */
  need<T extends Component>(type: AbstractComponentClass<T>): T {
    const component = this.get(type);
    if (!component) throw new Error(`"${this.path}" has no ${type.name}`);
    return component;
  }

  removeComponent(component: Component): void {
    const components = this.components as Component[],
      index = components.indexOf(component);
    if (index < 0) return;
    components.splice(index, 1);
    lifecycle.end(component);
    this.changed(Change.Look);
  }

  /** Names from the scene's root down, for messages. */
  get path(): string {
    return this.up ? `${this.up.path}/${this.name}` : this.name;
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

  /** From its own space, whose origin is its anchor point, to its parent's. */
  matrix(): Matrix {
    const turn = (this.turn * Math.PI) / 180,
      cos = Math.cos(turn),
      sin = Math.sin(turn);
    return { a: cos * this.sx, b: sin * this.sx, c: -sin * this.sy, d: cos * this.sy, x: this.px, y: this.py };
  }

  worldMatrix(): Matrix {
    return this.up ? multiply(this.up.worldMatrix(), this.matrix()) : this.matrix();
  }

  toWorld(point: Point = { x: 0, y: 0 }): Point {
    return apply(this.worldMatrix(), point);
  }

  toLocal(world: Point): Point {
    return unapply(this.worldMatrix(), world);
  }

  /** Where its anchor point lies on the screen. */
  get worldPosition(): Point {
    return this.toWorld();
  }
  set worldPosition(point: Point) {
    this.position = this.up ? this.up.toLocal(point) : point;
  }

  /** Its own box in its own space. */
  box(): Rect {
    return { x: -this.ax * this.w, y: -this.ay * this.h, width: this.w, height: this.h };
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
    const { a, b, c, d } = this.worldMatrix();
    if (a * d === b * c) return false;
    const point = this.toLocal(world);
    if (this.touchShape) return pointInPolygon(point, this.touchShape);
    const box = this.box();
    return point.x >= box.x && point.x <= box.x + box.width && point.y >= box.y && point.y <= box.y + box.height;
  }

  /** A copy with all children and components, outside of any scene. Listeners and running tweens aren't copied. */
  clone(): Node {
    const copy = new Node(this.name);
    for (const field of ['px', 'py', 'sx', 'sy', 'turn', 'ax', 'ay', 'w', 'h', 'alpha', 'tint', 'z', 'isOn', 'touchShape'] as const) {
      Object.assign(copy, { [field]: this[field] });
    }
    for (const component of this.components) {
      const type = component.constructor as ComponentClass;
      const values = component as unknown as Record<string, unknown>;
      copy.add(type, { ...Object.fromEntries(type.properties.map(p => [p, values[p]])), enabled: component.enabled } as Partial<Component>);
    }
    for (const child of this.children) copy.addChild(child.clone());
    return copy;
  }

  /** Tells the view that something must be drawn again. */
  changed(what: number): void {
    if (!this.scene?.isDrawn) return;
    if (!this.changes) this.scene.changed.push(this);
    this.changes |= what;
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

  /** Called by a scene for its root; all others come in with their parent. */
  enter(scene: Scene | null): void {
    if (scene === this.scene) return;
    if (this.scene?.isDrawn) this.scene.left.push(this);
    for (const node of this.all()) {
      node.scene = scene;
      node.changes = 0;
      node.changed(Change.Place | Change.Look | Change.Children);
    }
    this.refreshShown();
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

/** `m` as seen from the space that `outer` leads out of. */
function seenFrom(outer: Matrix, m: Matrix): Matrix {
  const det = outer.a * outer.d - outer.b * outer.c || 1e-12;
  const { x, y } = unapply(outer, m);
  return {
    a: (outer.d * m.a - outer.c * m.b) / det,
    b: (outer.a * m.b - outer.b * m.a) / det,
    c: (outer.d * m.c - outer.c * m.d) / det,
    d: (outer.a * m.d - outer.b * m.c) / det,
    x,
    y,
  };
}
