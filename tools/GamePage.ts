import type { Browser, Page } from 'playwright-core';
import type { Point, Scene } from '../src/engine/index.ts';
import { readMoves } from './play/moves.ts';

interface Place extends Point {
  /** Whether a touch there would reach the node and count. */
  isOpen: boolean;
}

/** A finger on the game's page, which finds its nodes by name, or by a path from one: `bg/7`. Only the development server serves the modules that it asks for. */
export class GamePage {
  /** What was thrown and not caught. */
  readonly errors: string[] = [];

  constructor(readonly page: Page) {
    page.on('pageerror', error => this.errors.push(String(error)));
  }

  /** On a small phone, still without an address. It draws coarsely, since nobody looks at it. */
  static async open(browser: Browser): Promise<GamePage> {
    return new GamePage(await browser.newPage({ viewport: { width: 390, height: 694 }, deviceScaleFactor: 0.5, hasTouch: true }));
  }

  async tap(...names: string[]): Promise<void> {
    for (const name of names) {
      const { x, y } = await this.placeOf(name);
      await this.page.touchscreen.tap(x, y);
    }
  }

  /** Drags one node to another. */
  async drag(from: string, to: string): Promise<void> {
    const start = await this.placeOf(from);
    await this.pull(start, await this.placeOf(to, false));
  }

  /** Plays a level's play-through, as far as it consists of taps, drags and swipes down. */
  async play(moves: string): Promise<void> {
    for (const { verb, what, to } of readMoves(moves)) {
      if (verb === 'tap') await this.tap(what);
      else if (verb === 'drag') await this.drag(what, to!);
      else if (verb === 'down') {
        const { x, y } = await this.placeOf(what);
        await this.pull({ x, y }, { x, y: y + 100 });
      } else throw new Error(`Nobody has taught this hand to "${verb}"`);
    }
  }

  /** What the player record holds on the machine. */
  kept(key: string): Promise<unknown> {
    return this.page.evaluate(key => JSON.parse(localStorage[`user_${key}`] ?? 'null'), key);
  }

  private async pull(from: Point, to: Point): Promise<void> {
    const { mouse } = this.page;
    await mouse.move(from.x, from.y);
    await mouse.down();
    await mouse.move(to.x, to.y, { steps: 8 });
    await mouse.up();
  }

  /** The middle of a node in the page's pixels, when it rests and, unless it is only a goal, a touch would reach it. */
  private async placeOf(name: string, mustBeOpen = true): Promise<Place> {
    await this.page.evaluate(bringEngine);
    let before: Place | null = null;
    for (const end = Date.now() + 60_000; Date.now() < end; ) {
      const now: Place | null = await this.page.evaluate(look, name);
      if (now && before?.x === now.x && before.y === now.y && (now.isOpen || !mustBeOpen)) return now;
      before = now;
    }
    throw new Error(`Nobody can touch "${name}"`);
  }
}

/** As a text, since test runners rewrite imports in functions. */
const bringEngine = "import('/src/engine/index.ts').then(engine => void Object.assign(globalThis, { engine }))";

/** Runs in the page, so it uses nothing from here. Lets a few frames pass first. */
async function look(path: string): Promise<Place | null> {
  for (let i = 0; i < 3; i++) await new Promise(requestAnimationFrame);
  const { engine } = globalThis as unknown as { engine: typeof import('../src/engine/index.ts') };
  const scene: Scene | undefined = engine.Scene.current;
  if (!scene) return null;
  const { root, touches } = scene;
  const [name, ...way] = path.split('/');
  const named = [...root.all()].filter(one => one.name === name).map(one => (way.length ? one.find(way.join('/')) : one));
  const node = named.find(one => one?.isShown) ?? named.find(one => one !== null);
  if (!node) return null;
  const box = node.worldBox();
  const middle = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  let target = touches.targetAt(middle);
  let isBusy = false;
  for (let up = target; up; up = up.parent) isBusy ||= up.components.some(one => (one as { isBusy?: boolean }).isBusy);
  while (target && target !== node) target = target.parent;
  const { left, top, width, height } = document.querySelector('canvas')!.getBoundingClientRect();
  return {
    x: left + (middle.x / root.width + 0.5) * width,
    y: top + (0.5 - middle.y / root.height) * height,
    isOpen: target !== null && !isBusy,
  };
}
