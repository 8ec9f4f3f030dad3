import { afterEach, beforeEach, expect } from 'vitest';
import { machine, Node, Scene } from '../../src/engine/index.ts';

/** A fresh scene for each test of a file. Errors that the engine caught fail the test, unless it takes them out. */
export class Stage {
  scene!: Scene;
  errors: string[] = [];
  private now = Date.now();

  constructor() {
    const { failed, random, now } = machine;
    beforeEach(() => {
      this.scene = new Scene();
      machine.now = () => this.now;
      machine.failed = error => this.errors.push(String((error as Error).message));
    });
    afterEach(() => {
      this.scene.destroy();
      Object.assign(machine, { failed, random, now });
      expect(this.errors.splice(0)).toEqual([]);
    });
  }

  /** A node in the scene, or in the parent that is given. */
  put(values: Partial<Node> = {}, parent = this.scene.root): Node {
    const node = Object.assign(new Node(), { width: 100, height: 100 }, values);
    parent.addChild(node);
    return node;
  }

  /** @param frame seconds that one takes; on a slow phone the play gets less of them */
  run(seconds: number, frame = 1 / 60): void {
    for (let i = Math.round(seconds / frame); i > 0; i--) {
      this.now += 1000 * frame;
      this.scene.step(Math.min(0.1, frame));
    }
  }

  /** How many nodes the view would have to draw again after so many seconds. */
  changesIn(seconds: number): number {
    this.scene.isDrawn = true;
    for (const node of this.scene.root.all()) node.changes = 0;
    this.scene.changed = [];
    this.run(seconds);
    return this.scene.changed.length;
  }

  /** Presses, moves on through the places, and lifts, a frame for each. */
  drag(...[first, ...places]: [x: number, y: number][]): void {
    const { touches } = this.scene;
    touches.begin(0, ...first);
    for (const place of places) {
      this.run(1 / 60);
      touches.move(0, ...place);
    }
    touches.end(0, ...(places.at(-1) ?? first));
  }
}
