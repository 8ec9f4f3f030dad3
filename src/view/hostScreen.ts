/*
 * Starts the game inside a mini-game host. It first puts the host's sound, files, requests,
 * storage and keyboard into the engine's `machine`, then builds a scene and its view on a canvas
 * of the host and fits both to the window. From then on the host's touches and its show and hide
 * signals are passed on. The host counts pixels from the upper left corner, the scene counts its
 * own units from the middle with y running up, and `unit`, the pixels in one scene unit, leads
 * from one to the other.
 */
import './bareHost.ts';
// hosts make no functions from texts
import 'pixi.js/unsafe-eval';
import { AppEvent, DESIGN, type EditBox, events, machine, Scene, unfailing } from '../engine/index.ts';
import { HostSound } from './HostSound.ts';
import { hostFiles, hostRequest } from './hostFiles.ts';
import type { HostMachine, SystemInfo, TouchListener } from './hostMachine.ts';
import { hostStorage } from './hostStorage.ts';
import { makeRenderer } from './renderer.ts';
import { SceneView } from './SceneView.ts';
import type { Screen } from './Screen.ts';

/** Makes a scene in a mini-game host, which has no page. Time stands until `run`. */
export async function openHostScreen(host: HostMachine): Promise<Screen> {
  const safe = unfailing(host);
  const sound = new HostSound(safe);
  Object.assign(machine, {
    sound,
    files: hostFiles(host, sound),
    request: hostRequest(host),
    storage: hostStorage(host),
    edit: keyboardOf(safe),
  });
  // the first canvas is the screen
  const canvas = host.createCanvas();
  const scene = new Scene();
  const size = { windowWidth: canvas.width, windowHeight: canvas.height, pixelRatio: 1 };
  const view = new SceneView(scene, await makeRenderer(canvas, host));

  const { windowWidth, windowHeight, pixelRatio, safeArea }: SystemInfo = safe.getSystemInfoSync?.() ?? size;
  const { left, right, top, bottom } = safeArea ?? { left: 0, right: windowWidth, top: 0, bottom: windowHeight };
  const menu = (safe.getMenuButtonBoundingClientRect ?? safe.getMenuButtonLayout)?.();
  // The smaller ratio wins, so the whole design area fits. With 0.5 across and 0.6 down, `unit` is
  // 0.5 and the scene becomes 1.2 times as high as the design.
  const unit = Math.min(windowWidth / DESIGN.width, windowHeight / DESIGN.height);
  const width = Math.round(windowWidth / unit);
  const height = Math.round(windowHeight / unit);
  view.resize(width, height, unit * pixelRatio);
  // Margins, not places: a safe area that ends at 780 in a window 800 high, with `unit` 0.5,
  // leaves 40 at the bottom.
  scene.resize(width, height, {
    left: left / unit,
    right: (windowWidth - right) / unit,
    // nothing can be touched beneath the host's menu button
    top: Math.max(top, menu?.bottom ?? 0) / unit,
    bottom: (windowHeight - bottom) / unit,
  });

  const { touches } = scene;
  const each =
    (tell: (id: number, x: number, y: number) => void): TouchListener =>
    ({ changedTouches }) => {
      // In a scene 800 wide with `unit` 0.5, a finger at pixel 100 is at 200 - 400 = -200.
      for (const { identifier, clientX, clientY } of changedTouches)
        tell(identifier, clientX / unit - width / 2, height / 2 - clientY / unit);
    };
  safe.onTouchStart?.(each((id, x, y) => touches.begin(id, x, y)));
  safe.onTouchMove?.(each((id, x, y) => touches.move(id, x, y)));
  safe.onTouchEnd?.(each((id, x, y) => touches.end(id, x, y)));
  safe.onTouchCancel?.(each(id => touches.cancel(id)));
  safe.onHide?.(() => {
    touches.cancelAll();
    events.emit(AppEvent.Hide);
  });
  safe.onShow?.(() => {
    // hosts stop all sounds of a game that is left, and don't start them again
    if (sound.runs) sound.resumeAll();
    events.emit(AppEvent.Show);
  });
  return { scene, view };
}

/**
 * The host's listeners are added once and serve whichever box was opened last.
 */
function keyboardOf(host: HostMachine): (box: EditBox) => void {
  let box: EditBox | null = null;
  host.onKeyboardInput?.(({ value }) => box?.write(value));
  host.onKeyboardComplete?.(() => box?.finish());
  return now => {
    box = now;
    now.node.once('done', () => {
      // A box that is done after another was opened must not close the newer one's keyboard.
      if (box !== now) return;
      box = null;
      host.hideKeyboard?.({});
    });
    host.showKeyboard?.({
      defaultValue: now.text,
      maxLength: now.maxLength,
      multiple: now.multiline,
      confirmHold: false,
      confirmType: 'done',
    });
  };
}
