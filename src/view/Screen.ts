import { AppEvent, DESIGN, type Edges, type EditBox, events, machine, Scene } from '../engine/index.ts';
import { webFiles, webRequest } from './files.ts';
import { listenTo } from './input.ts';
import { openKeyboard } from './keyboard.ts';
import { makeRenderer } from './renderer.ts';
import { SceneView } from './SceneView.ts';
import { webStorage } from './storage.ts';
import { WebSound } from './WebSound.ts';

/** Levels need their whole height. On a wider screen the scene stands in the middle. */
const WIDEST = DESIGN.width / DESIGN.height;
/** Seconds that one frame may count. A slow phone then plays slower, and does not leap. */
const LONGEST_STEP = 0.1;

export interface Screen {
  scene: Scene;
  view: SceneView;
}

/** Makes a scene in a canvas that fills the page, with all that the page's machine can do. Time stands until `run`. */
export async function openScreen(canvas: HTMLCanvasElement): Promise<Screen> {
  const sound = new WebSound();
  const edit = (box: EditBox) => openKeyboard(box, canvas);
  Object.assign(machine, { sound, files: webFiles(sound), request: webRequest, storage: webStorage(), edit });
  const scene = new Scene();
  const view = new SceneView(scene, await makeRenderer(canvas).catch(error => giveUp(canvas, error)));

  const fit = () => fitTo(canvas, scene, view);
  addEventListener('resize', fit);
  fit();

  listenTo(canvas, scene);
  for (const touch of ['pointerdown', 'pointerup', 'keydown']) addEventListener(touch, () => sound.wake(), true);
  canvas.addEventListener('webglcontextrestored', () => view.restore());
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) scene.touches.cancelAll();
    sound.sleep(document.hidden);
    events.emit(document.hidden ? AppEvent.Hide : AppEvent.Show);
  });
  return { scene, view };
}

/** Lets time pass in a scene and draws it, from now on. */
export function run({ scene, view }: Screen): void {
  let last = performance.now();
  const frame = (now: number) => {
    requestAnimationFrame(frame);
    scene.step(Math.min(LONGEST_STEP, Math.max(0, now - last) / 1000));
    last = now;
    view.draw();
  };
  requestAnimationFrame(frame);
}

/** Some old or locked browsers can't draw at all. */
function giveUp(canvas: HTMLCanvasElement, error: unknown): never {
  const note = document.createElement('p');
  note.textContent = '这个浏览器不支持 WebGL，打不开游戏。请更新它，或者换一个浏览器。';
  canvas.replaceWith(note);
  throw error;
}

function fitTo(canvas: HTMLCanvasElement, scene: Scene, view: SceneView): void {
  const height = innerHeight;
  const width = Math.min(innerWidth, height * WIDEST);
  const unit = width / scene.root.width;
  // a page that opens in the background may have no size yet
  if (!unit) return;
  Object.assign(canvas.style, { width: `${width}px`, height: `${height}px` });
  const high = Math.round(height / unit);
  view.resize(scene.root.width, high, unit * devicePixelRatio);
  scene.resize(scene.root.width, high, safeEdges(unit));
}

/** How far notches and bars reach into the page. */
function safeEdges(unit: number): Edges {
  const style = document.documentElement.style;
  const side = (name: keyof Edges) => {
    style.setProperty('--edge', `env(safe-area-inset-${name}, 0px)`);
    return Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--edge')) / unit || 0;
  };
  const edges = { left: side('left'), right: side('right'), top: side('top'), bottom: side('bottom') };
  style.removeProperty('--edge');
  return edges;
}
