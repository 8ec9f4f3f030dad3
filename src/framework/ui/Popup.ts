import { BlockInput, bundle, host, instantiate, Node, Scene } from '../../engine/index.ts';
import { PopupView } from './PopupView.ts';
import { tips } from './Tips.ts';
import { withPictures } from './withPictures.ts';

const CONTAINER = 'Node PopupContainer';
const TRIES = 3;

interface Opened {
  name: string;
  /** Nothing while its prefab loads. */
  node: Node | null;
  gone: () => void;
}

/** Opens popups by name, one above the other. What lies beneath takes no touches. */
class Popup {
  private opened: Opened[] = [];
  private container: Node | null = null;

  /** Open ones and those that are about to be. */
  get count(): number {
    return this.opened.length;
  }

  /**
   * Answers whether it has opened: not when one of that name is open already, or when it can't be loaded. `gone` is called when it
   * goes away again, also when nobody asked its `cb`.
   */
  async show(name: string, data: object = {}, gone = () => {}): Promise<boolean> {
    if (this.opened.some(o => o.name === name)) return false;
    const mine: Opened = { name, node: null, gone };
    this.opened.push(mine);
    const node = await this.load(name);
    if (!this.opened.includes(mine)) return false;
    if (!node) {
      this.close(mine);
      tips.show('网络异常，请稍后再试');
      return false;
    }
    mine.node = node;
    const view = node.get(PopupView);
    if (view) view._data = data;
    node.add(BlockInput);
    this.place().addChild(node);
    this.fit();
    return true;
  }

  /** Opens a popup and waits for the outcome that its `cb` hears; false when it goes away without one or can't open. */
  ask(name: string, data: object = {}): Promise<boolean> {
    return new Promise(resolve => {
      const give = () => resolve(false);
      void this.show(name, { ...data, cb: resolve }, give).then(opened => opened || give());
    });
  }

  /** Closes a view's popup, or the topmost. */
  hide(view?: { node: Node }): void {
    const one = view ? this.opened.find(o => o.node === view.node) : this.opened.filter(o => o.node).at(-1);
    if (one) this.close(one);
  }

  hideAll(): void {
    for (const one of [...this.opened]) this.close(one);
  }

  private async load(name: string): Promise<Node | null> {
    for (let tries = 0; tries < TRIES; tries++) {
      try {
        return instantiate(await withPictures(await bundle('game').prefab('prefab/' + name)));
      } catch (error) {
        host.failed(error);
      }
    }
    return null;
  }

  private close(one: Opened): void {
    this.opened = this.opened.filter(o => o !== one);
    one.node?.destroy();
    one.gone();
  }

  private place(): Node {
    if (this.container?.isValid) return this.container;
    const { root } = Scene.current;
    const container = root.child(CONTAINER) ?? new Node(CONTAINER);
    if (!container.parent) root.addChild(container);
    root.on('resize', () => this.fit(), this);
    this.container = container;
    return container;
  }

  /** Popups and their dimming masks cover the whole screen, whatever its shape. */
  private fit(): void {
    const { width, height } = Scene.current.root;
    for (const { node } of this.opened) {
      if (!node) continue;
      Object.assign(node, { width, height });
      Object.assign(node.child('Mask') ?? {}, { width, height });
    }
  }
}

export const popup = new Popup();
