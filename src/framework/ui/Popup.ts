import { BlockInput, bundle, instantiate, machine, Node, Scene } from '../../engine/index.ts';
import { PopupView } from './PopupView.ts';
import { tips } from './Tips.ts';
import { withPictures } from './withPictures.ts';

const CONTAINER = 'Node PopupContainer';
const TRIES = 3;
/** Seconds between two further tries for a card that must come. */
const PAUSE = 2;

interface Manner {
  /** Called when it goes away again, also when nobody asked its `cb`. */
  gone?(): void;
  /** The player can't go on without it: it is asked for until the network is back. */
  isNeeded?: boolean;
}

interface Opened {
  name: string;
  /** Nothing while its prefab loads. */
  node: Node | null;
  manner: Manner;
}

/** Opens popups by name, one above the other. What lies beneath takes no touches. */
class Popup {
  private opened: Opened[] = [];
  private container: Node | null = null;

  /** Open ones and those that are about to be. */
  get count(): number {
    return this.opened.length;
  }

  /** Answers whether it has opened: not when one of that name is open already, or when it can't be loaded. */
  async show(name: string, data: object = {}, manner: Manner = {}): Promise<boolean> {
    if (this.opened.some(o => o.name === name)) return false;
    const mine: Opened = { name, node: null, manner };
    this.opened.push(mine);
    const node = await this.load(mine);
    if (!this.opened.includes(mine)) return false;
    if (!node) {
      this.close(mine);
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
  ask(name: string, data: object = {}, manner: Manner = {}): Promise<boolean> {
    return new Promise(resolve => {
      const gone = () => resolve(false);
      void this.show(name, { ...data, cb: resolve }, { ...manner, gone }).then(opened => opened || gone());
    });
  }

  /** Loads popups ahead, so that they open without a network too. */
  async prepare(...names: string[]): Promise<void> {
    await Promise.allSettled(names.map(loadCard));
  }

  /** Closes a view's popup, or the topmost. */
  hide(view?: { node: Node }): void {
    const one = view ? this.opened.find(o => o.node === view.node) : this.opened.filter(o => o.node).at(-1);
    if (one) this.close(one);
  }

  hideAll(): void {
    for (const one of [...this.opened]) this.close(one);
  }

  private async load(one: Opened): Promise<Node | null> {
    for (let tries = 1; ; tries++) {
      try {
        return instantiate(await loadCard(one.name));
      } catch (error) {
        machine.failed(error);
      }
      if (tries < TRIES) continue;
      const { isNeeded } = one.manner;
      tips.show(isNeeded ? '网络异常，正在重试…' : '网络异常，请稍后再试');
      if (!isNeeded) return null;
      await machine.wait(PAUSE);
      if (!this.opened.includes(one)) return null;
    }
  }

  private close(one: Opened): void {
    this.opened = this.opened.filter(o => o !== one);
    one.node?.destroy();
    one.manner.gone?.();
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

const loadCard = async (name: string) => withPictures(await bundle('game').prefab('prefab/' + name));
