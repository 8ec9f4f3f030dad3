import './bareHost.ts';
import { type Adapter, DOMAdapter, extensions, FilterPipe, FilterSystem, type ICanvas, Ticker, WebGLRenderer } from 'pixi.js';

// picture masks are filters
extensions.add(FilterSystem, FilterPipe);

/** How a mini-game host without a page makes canvases and images. */
export interface CanvasHost {
  createCanvas(): ICanvas;
  createImage(): HTMLImageElement;
}

/** Seen where nothing is drawn yet; as the page around it. */
const GROUND = 0xffd58f;

const isMissing = () => {
  throw new Error('This host has no page');
};

/** Hosts' canvases know no events. */
const withEvents = (canvas: ICanvas): ICanvas =>
  Object.assign(canvas, {
    addEventListener: canvas.addEventListener ?? (() => {}),
    removeEventListener: canvas.removeEventListener ?? (() => {}),
  });

/** How pixi.js asks whether a context is of WebGL 1, where the class of that name is missing. */
const WebGL1 = { [Symbol.hasInstance]: (context: Partial<WebGL2RenderingContext>) => !context.createVertexArray };

const adapterFor = (host: CanvasHost): Adapter =>
  ({
    createCanvas: (width = 1, height = 1) => Object.assign(withEvents(host.createCanvas()), { width, height }),
    createImage: () => host.createImage(),
    getCanvasRenderingContext2D: () => class {},
    getWebGLRenderingContext: () => WebGL1,
    getNavigator: () => ({ userAgent: 'minigame', gpu: null }),
    getBaseUrl: () => '',
    getFontFaceSet: () => null,
    fetch: isMissing,
    parseXML: isMissing,
  }) as unknown as Adapter;

/** `host` only where there is no page. */
export async function makeRenderer(canvas: ICanvas, host?: CanvasHost): Promise<WebGLRenderer> {
  if (host) DOMAdapter.set(adapterFor(host));
  for (const ticker of [Ticker.system, Ticker.shared]) {
    ticker.autoStart = false;
    ticker.stop();
  }
  const renderer = new WebGLRenderer();
  await renderer.init({ canvas: withEvents(canvas), width: 1, height: 1, manageImports: false, backgroundColor: GROUND });
  return renderer;
}
