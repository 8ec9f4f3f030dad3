import { Container, type TextureSource, Ticker, type WebGLRenderer } from 'pixi.js';
import { Change, type Component, DESIGN, type Node, type Scene } from '../engine/index.ts';
import { lookFor } from './looks/index.ts';
import type { Look } from './looks/Look.ts';

const ALL = Change.Place | Change.Look | Change.Children;
/** Pixels for one scene unit, at most: the art has no more. */
const SHARPEST = 1.5;
/** Pixels of pictures that go to the graphics card ahead in one frame: what a slow phone does in some milliseconds. */
const AHEAD = 300_000;

/** A node on the screen: first what its components show, then its children. */
class Drawn extends Container {
  readonly looks = new Map<Component, Look | null>();
}

/** Draws a scene. Only what has changed is looked at, and nothing is drawn while nothing changes. */
export class SceneView {
  private readonly stage = new Container();
  /** Nodes to be drawn again; those that nobody can see wait here. */
  private readonly pending = new Set<Node>();
  private isStale = true;

  constructor(
    private readonly scene: Scene,
    private readonly renderer: WebGLRenderer,
  ) {
    scene.isDrawn = true;
    this.stage.addChild(this.drawnOf(scene.root));
  }

  /** `density` is the number of pixels that the screen has for one scene unit. */
  resize(width: number, height: number, density: number): void {
    this.renderer.resize(width, height, Math.min(SHARPEST, density));
    this.stage.position.set(width / 2, height / 2);
    this.isStale = true;
    // what fills the screen has another one to fill
    for (const node of this.scene.root.all()) if (node.width >= DESIGN.width) node.changed(Change.Look);
  }

  /** After the machine had lost the picture. */
  restore(): void {
    // pixi.js forgets only the first 16 textures by itself, and would take the others for loaded
    this.renderer.resetState();
    this.isStale = true;
  }

  /** Answers whether there was anything to draw. */
  draw(): boolean {
    this.prepare();
    this.takeChanges();
    if (!this.isStale) return false;
    this.isStale = false;
    Ticker.system.update();
    this.renderer.render({ container: this.stage });
    return true;
  }

  private prepare(): void {
    const { soon } = this.scene;
    for (let pixels = 0; soon.length && pixels < AHEAD; ) {
      const { isValid, image } = soon.shift()!;
      if (!isValid) continue;
      const source = image as TextureSource;
      this.renderer.texture.initSource(source);
      pixels += source.pixelWidth * source.pixelHeight;
    }
  }

  private takeChanges(): void {
    const { scene, pending } = this;
    const { changed, left } = scene;
    for (const node of changed) pending.add(node);
    scene.changed = [];
    scene.left = [];
    for (const node of pending) {
      if (node.scene !== scene) pending.delete(node);
      else if (node.isShown) this.update(node);
      else this.hide(node);
    }
    for (const node of left) if (node.scene !== scene) this.drop(node);
  }

  private update(node: Node): void {
    const drawn = this.drawnOf(node);
    const { changes } = node;
    this.pending.delete(node);
    node.changes = 0;
    this.isStale = true;
    drawn.visible = true;
    if (changes & Change.Place) {
      drawn.position.set(node.x + node.nudgeX, -node.y - node.nudgeY);
      drawn.scale.set(node.scaleX, node.scaleY);
      drawn.angle = -node.angle;
      drawn.alpha = node.opacity / 255;
    }
    const hasNewLook = (changes & Change.Look) !== 0 && this.refreshLooks(node, drawn);
    if (hasNewLook || changes & Change.Children) this.arrange(node, drawn);
    if (!drawn.parent && node.parent) this.arrange(node.parent, this.drawnOf(node.parent));
  }

  private drawnOf(node: Node): Drawn {
    if (!node.drawn) {
      node.drawn = new Drawn();
      node.changes = ALL;
      this.pending.add(node);
    }
    return node.drawn as Drawn;
  }

  private hide({ drawn }: Node): void {
    if (!(drawn as Drawn | null)?.visible) return;
    (drawn as Drawn).visible = false;
    this.isStale = true;
  }

  /** Answers whether other things must hang in the node than before. */
  private refreshLooks({ components }: Node, drawn: Drawn): boolean {
    const { looks } = drawn;
    const before = viewsOf(looks);
    for (const [component, look] of looks) {
      if (component.isValid && component.enabled) continue;
      look?.destroy();
      looks.delete(component);
    }
    for (const component of components) {
      if (!component.enabled) continue;
      if (!looks.has(component)) looks.set(component, lookFor(component, drawn));
      looks.get(component)?.refresh();
    }
    const after = viewsOf(looks);
    return after.length !== before.length || after.some((view, i) => view !== before[i]);
  }

  /** Brings what hangs in a node into the right order. Hidden children come when they are shown for the first time. */
  private arrange(node: Node, drawn: Drawn): void {
    const children = node.children.filter(child => child.isShown || child.drawn).map(child => this.drawnOf(child));
    const wanted = [...viewsOf(drawn.looks), ...children];
    wanted.forEach((child, i) => {
      if (drawn.children[i] !== child) drawn.addChildAt(child, Math.min(i, drawn.children.length));
    });
    if (drawn.children.length > wanted.length) drawn.removeChildren(wanted.length);
  }

  private drop(root: Node): void {
    this.isStale = true;
    for (const node of root.all()) {
      const drawn = node.drawn as Drawn | null;
      if (!drawn) continue;
      for (const look of drawn.looks.values()) look?.destroy();
      drawn.destroy();
      node.drawn = null;
    }
  }
}

const viewsOf = (looks: Map<Component, Look | null>): Container[] => [...looks.values()].flatMap(look => look?.view ?? []);
