/** The page behind the frame times of `npm run bench`: one scene through engine and view, and the same picture by the bare renderer. */
import { Container, Texture as Picture, Graphics as PixiGraphics, Sprite as PixiSprite, Text } from 'pixi.js';
import { Label, Mask, Node, Scene, Sprite, Texture } from '../../src/engine/index.ts';
import { makeRenderer } from '../../src/view/renderer.ts';
import { SceneView } from '../../src/view/SceneView.ts';

const WIDTH = 375;
const HEIGHT = 667;
const SIZE = 30;
const MOVING = 60;
const LABELS = 20;
const MASKS = 5;
const FRAMES = 200;
/** Pixels a unit: few, since nobody looks, and a machine without a graphics card fills them one by one. */
const DENSITY = 0.2;

/** Milliseconds a frame. */
export interface Result {
  nodes: number;
  engine: number;
  renderer: number;
}

type Move = (frame: number) => void;
interface Candidate {
  /** Makes the next frame and draws it. */
  frame: Move;
  renderer: Awaited<ReturnType<typeof makeRenderer>>;
}

const place = (i: number, frame: number) => ({
  x: ((i * 37) % WIDTH) - WIDTH / 2 + (i < MOVING ? 20 * Math.sin(frame / 10 + i) : 0),
  y: ((i * 91) % HEIGHT) - HEIGHT / 2,
  angle: i < MOVING ? frame + i : 0,
});

async function throughEngine(count: number): Promise<Candidate> {
  const renderer = await makeRenderer(document.createElement('canvas'));
  const scene = new Scene();
  const view = new SceneView(scene, renderer);
  const texture = new Texture(1, 1, Picture.WHITE.source);
  const nodes = Array.from({ length: count }, (_, i) => {
    const node = Object.assign(new Node(), { width: SIZE, height: SIZE, color: i * 9999, ...place(i, 0) });
    if (i >= count - LABELS) node.add(Label, { text: `text ${i}`, size: 16 });
    else node.add(Sprite, { frame: { texture } });
    const group = i >= count - LABELS - MASKS && i < count - LABELS;
    if (group) node.add(Mask, { shape: 'ellipse' });
    scene.root.addChild(node);
    return node;
  });
  view.resize(WIDTH, HEIGHT, DENSITY);
  return {
    renderer,
    frame(frame) {
      for (let i = 0; i < MOVING; i++) Object.assign(nodes[i], place(i, frame));
      scene.step(1 / 60);
      view.draw();
    },
  };
}

async function bare(count: number): Promise<Candidate> {
  const renderer = await makeRenderer(document.createElement('canvas'));
  const stage = new Container({ x: WIDTH / 2, y: HEIGHT / 2 });
  renderer.resize(WIDTH, HEIGHT, DENSITY);
  const move = (item: Container, i: number, frame: number) => {
    const { x, y, angle } = place(i, frame);
    item.position.set(x, -y);
    item.angle = -angle;
  };
  const items = Array.from({ length: count }, (_, i) => {
    const isText = i >= count - LABELS;
    const item = isText
      ? new Text({ text: `text ${i}`, style: { fontSize: 16, fill: i * 9999 }, anchor: 0.5 })
      : new PixiSprite(Picture.WHITE);
    if (item instanceof PixiSprite) {
      item.anchor.set(0.5);
      item.setSize(SIZE, SIZE);
      item.tint = i * 9999;
    }
    move(item, i, 0);
    stage.addChild(item);
    if (!isText && i >= count - LABELS - MASKS) {
      const mask = new PixiGraphics().ellipse(item.x, item.y, SIZE / 2, SIZE / 2).fill(0xffffff);
      stage.addChild(mask);
      item.mask = mask;
    }
    return item;
  });
  return {
    renderer,
    frame(frame) {
      for (let i = 0; i < MOVING; i++) move(items[i], i, frame);
      renderer.render({ container: stage });
    },
  };
}

/** Milliseconds of script a frame, side by side, so that the machine's moods strike all alike. */
async function compare(candidates: Candidate[]): Promise<number[]> {
  const times = candidates.map((): number[] => []);
  for (let frame = 0; frame < FRAMES; frame++) {
    for (const [i, { renderer, frame: make }] of candidates.entries()) {
      const start = performance.now();
      make(frame);
      times[i].push(performance.now() - start);
      // the graphics card, or what stands in for it, has to be done before the next one's turn
      renderer.gl.finish();
    }
    if (frame % 10 === 0) await new Promise(resolve => setTimeout(resolve));
  }
  // the page's clock takes steps of 0.1 ms, so only a mean shows less; single frames that took long tell nothing
  const middle = times.map(list => list.sort((a, b) => a - b).slice(FRAMES / 10, -FRAMES / 10));
  return middle.map(list => list.reduce((sum, time) => sum + time, 0) / list.length);
}

const result: Result[] = [];
for (const nodes of [250, 500, 1000]) {
  const candidates = [await throughEngine(nodes), await bare(nodes)];
  await compare(candidates);
  const [engine, renderer] = await compare(candidates);
  result.push({ nodes, engine, renderer });
}
Object.assign(globalThis, { result });
