import type { Page } from 'playwright-core';

interface Place {
  x: number;
  y: number;
}

/** A finger on the game's page, which finds its nodes by name. Only the development server serves the modules that it asks for. */
export class GamePage {
  constructor(readonly page: Page) {}

  async tap(...names: string[]): Promise<void> {
    for (const name of names) {
      const { x, y } = await this.placeOf(name);
      await this.page.touchscreen.tap(x, y);
    }
  }

  /** Drags one node to another, as `from > to`. */
  async drag(from: string, to: string): Promise<void> {
    const start = await this.placeOf(from),
      end = await this.placeOf(to);
    const { mouse } = this.page;
    await mouse.move(start.x, start.y);
    await mouse.down();
    await mouse.move(end.x, end.y, { steps: 8 });
    await mouse.up();
  }

  /** The middle of a shown node in the page's pixels, when it rests and a touch would reach it. */
  private async placeOf(name: string): Promise<Place> {
    let before: Place | null = null;
    for (const end = Date.now() + 20_000; Date.now() < end; ) {
      const now: Place | null = await this.page.evaluate(look, name);
      if (now && before?.x === now.x && before.y === now.y) return now;
      before = now;
    }
    throw new Error(`Nobody can touch "${name}"`);
  }
}

/** Runs in the page, so it uses nothing from here. Lets a few frames pass first. */
async function look(name: string): Promise<Place | null> {
  for (let i = 0; i < 3; i++) await new Promise(requestAnimationFrame);
  const engine = '/src/engine/index.ts',
    { Scene } = (await import(engine)) as typeof import('../../src/engine/index.ts'),
    { root, touches } = Scene.current,
    node = [...root.all()].find(one => one.name === name && one.isShown);
  if (!node) return null;
  const box = node.worldBox(),
    middle = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  let target = touches.targetAt(root, middle);
  while (target && target !== node) target = target.parent;
  if (!target) return null;
  const { left, top, width, height } = document.querySelector('canvas')!.getBoundingClientRect();
  return { x: left + (middle.x / root.width + 0.5) * width, y: top + (0.5 - middle.y / root.height) * height };
}
