/*
 * Turns pointer and wheel events of a page's canvas into touches of a scene. Each event's place is
 * first changed from page pixels to scene units, counted from the middle with y running up. The
 * pointer's id tells the touches apart from beginning to end.
 */
import type { Point, Scene } from '../engine/index.ts';

/** Brings fingers, the mouse and its wheel to a scene that fills a canvas. */
export function listenTo(canvas: HTMLCanvasElement, scene: Scene): void {
  const { touches } = scene;
  const place = (event: MouseEvent): Point => {
    const { left, top, width, height } = canvas.getBoundingClientRect();
    const { root } = scene;
    // On a canvas 400 wide at the page's left edge, with a root 800 wide, pixel 100 gives (0.25 -
    // 0.5) * 800 = -200.
    return { x: ((event.clientX - left) / width - 0.5) * root.width, y: (0.5 - (event.clientY - top) / height) * root.height };
  };
  const listeners: { [event in keyof HTMLElementEventMap]?: (event: HTMLElementEventMap[event]) => void } = {
    pointerdown(event) {
      if (event.button !== 0) return;
      // With the pointer captured, its moves and its end still arrive when it leaves the canvas.
      canvas.setPointerCapture(event.pointerId);
      const { x, y } = place(event);
      touches.begin(event.pointerId, x, y);
    },
    pointermove(event) {
      const { x, y } = place(event);
      touches.move(event.pointerId, x, y);
    },
    pointerup(event) {
      const { x, y } = place(event);
      touches.end(event.pointerId, x, y);
    },
    pointercancel: event => touches.cancel(event.pointerId),
    // comes after every other end as well, when the touch is already over
    lostpointercapture: event => touches.cancel(event.pointerId),
    wheel(event) {
      // This works only because the listeners are added with `passive: false`.
      event.preventDefault();
      const { x, y } = place(event);
      touches.wheel(x, y, (event.deltaY * scene.root.height) / canvas.clientHeight);
    },
    contextmenu: event => event.preventDefault(),
  };
  for (const [event, listener] of Object.entries(listeners)) {
    canvas.addEventListener(event, listener as EventListener, { passive: false });
  }
}
