import {
  type Component,
  clock,
  distance,
  instantiate,
  type Node,
  type NodeData,
  NodePool,
  type Point,
  Polygon,
  Scene,
  type Touch,
} from '../../../engine/index.ts';

type Handler = (touch: Touch) => void;
/** For the start, the moves, and the end or cancel. One that is replaced on the same object later runs instead. */
export interface TouchHandlers {
  sFunc?: Handler;
  mFunc?: Handler;
  eFunc?: Handler;
}
/** Channels from 0 to 255. */
export interface Rgba {
  r: number;
  g: number;
  b: number;
  a?: number;
}

/** Seconds between the actions of `handleOneByOne`. */
const GATE = 0.1;
/** When the gate opens for the next action, by scene: each begins its clock anew. */
const gates = new WeakMap<Scene, number>();
/** Nodes that listen to touches. */
const touched = new Set<Node>();
const pools = new Map<string, NodePool>();

function poolOf(key: string): NodePool {
  const pool = pools.get(key) ?? new NodePool();
  pools.set(key, pool);
  return pool;
}

/** Takes back what the node listened to before. */
function listen(node: Node): void {
  levelTools.clearEvent(node);
  for (const one of touched) if (!one.isValid) touched.delete(one);
  touched.add(node);
}

/** The other tools of `LevelUtil`. Angles are in radians. */
export const levelTools = {
  /** Off: `log` is silent. */
  isShowLog: true,
  log(tag: string, message = ''): void {
    if (this.isShowLog) console.log(`[level] ${tag}`, message);
  },

  /** The engine has no physics, so no node has a body to change or to remove. */
  switchRigidBodyType(..._of: unknown[]): void {},
  removePhysicsComponents(..._of: unknown[]): void {},

  /** Replaces what the node listened to before. */
  touchEvent(node: Node, handlers: TouchHandlers): void {
    listen(node);
    if (handlers.sFunc) node.on('touchstart', touch => handlers.sFunc?.(touch), touched);
    if (handlers.mFunc) node.on('touchmove', touch => handlers.mFunc?.(touch), touched);
    if (!handlers.eFunc) return;
    for (const end of ['touchend', 'touchcancel'] as const) node.on(end, touch => handlers.eFunc?.(touch), touched);
  },
  /** At the start of a touch, or at its end on the node. */
  onClickEvent(node: Node, callback: Handler, onStart = true): void {
    listen(node);
    node.on(onStart ? 'touchstart' : 'touchend', callback, touched);
  },
  /** With `all` of every node, whichever is given. */
  clearEvent(node: Node | null, all = false): void {
    for (const one of all ? touched : node ? [node] : []) {
      one.offOwner(touched);
      touched.delete(one);
    }
  },

  /** The position that puts `b` on top of `a`. */
  convertPosition(a?: Node | null, b?: Node | null): Point {
    return a && b?.parent ? b.parent.toLocal(a.worldPosition) : { x: 0, y: 0 };
  },
  getWorldPos: (node: Node): Point => node.worldPosition,
  /** Tints what the game shows around a level, 0xRRGGBB. A level that is played by itself has nothing around it. */
  setBackgroundColor(color = 0xffffff): void {
    const back = Scene.current.root.find('Level/Back');
    if (back) back.color = color;
  },

  copyArray: <T>(list: readonly T[]): T[] => [...list],
  cloneVecArray: (points: readonly Point[]): Point[] => points.map(({ x, y }) => ({ x, y })),
  /** Runs actions in the order in which they come, a tenth of a second apart, the first at once. Those of a component end with it. */
  handleOneByOne(component: Component, action: () => void): void {
    const start = Math.max(clock.now, gates.get(Scene.current) ?? 0);
    gates.set(Scene.current, start + GATE);
    if (start === clock.now) action();
    else component.after(start - clock.now, action);
  },
  /** Calls back with 0, 1, 2 ... below `total`, so many in each frame. */
  runInFrames(component: Component, callback: (index: number) => void, perFrame: number, total: number, from = 0): void {
    const end = Math.min(total, from + perFrame);
    for (let i = from; i < end; i++) callback(i);
    if (end < total) component.nextFrame(() => levelTools.runInFrames(component, callback, perFrame, total, end));
  },
  /** A node of the prefab, if possible one that was put back under that key. */
  getObj(key: string, prefab: NodeData): Node {
    return poolOf(key).take(() => instantiate(prefab));
  },
  putObj: (key: string, node: Node): void => poolOf(key).put(node),
  clearObj(): void {
    for (const pool of pools.values()) pool.clear();
    pools.clear();
  },

  angleToRadian: (degrees: number): number => (degrees * Math.PI) / 180,
  /** Of the line through both points, from -π/2 to π/2. */
  getTwoPosAngle: (a: Point, b: Point): number => Math.atan((b.y - a.y) / (b.x - a.x)),
  getTwoPosDistance: distance,
  /** 0.1 and 0.2 make 0.3. */
  preciseAdd(a: number, b: number): number {
    const digits = (value: number) => String(value).split('.')[1]?.length ?? 0;
    const unit = 10 ** Math.max(digits(a), digits(b));
    return (Math.round(a * unit) + Math.round(b * unit)) / unit;
  },
  /** Clockwise, the last one to the right of the centre. */
  getCirclePoints(radius: number, centre: Point, count = 60): Point[] {
    return Array.from({ length: count }, (_, k) => {
      const angle = 2 * Math.PI * (1 - (k + 1) / count);
      return { x: centre.x + radius * Math.cos(angle), y: centre.y + radius * Math.sin(angle) };
    });
  },
  getColliderWorldPoints: (node: Node): Point[] => node.get(Polygon)?.worldPoints() ?? [],
  /** Below 0 when the points run clockwise. */
  getPolygonArea(points: readonly Point[]): number {
    const next = (i: number) => points[(i + 1) % points.length];
    return points.reduce((sum, p, i) => sum + p.x * next(i).y - next(i).x * p.y, 0) / 2;
  },
  /** Rounded down to whole numbers. */
  optimizePoints: (points: readonly Point[]): Point[] => points.map(({ x, y }) => ({ x: Math.floor(x), y: Math.floor(y) })),

  isHex: (text: string): boolean => /^#(?:[\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i.test(text),
  /** Nothing for a text that is no colour. Short ones such as "#abc" aren't stretched: they are read in pairs too. */
  hexToRgba(text: string): Required<Rgba> | null {
    if (!levelTools.isHex(text)) return null;
    const [r = 0, g = 0, b = 0, a = 255] = (text.match(/[\da-f]{2}/gi) ?? []).map(pair => parseInt(pair, 16));
    return { r, g, b, a };
  },
  rgbaToHex({ r, g, b, a }: Rgba): string {
    const channels = a === undefined ? [r, g, b] : [r, g, b, a];
    return `#${channels.map(channel => channel.toString(16).padStart(2, '0')).join('')}`.toUpperCase();
  },
};
