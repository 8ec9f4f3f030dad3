import { Component, distance, type Node, type Point, registerComponent, type Timer, type Touch } from '../../../../engine/index.ts';

/** Seconds of rest after which a turn of the mouse wheel is over. */
const WHEEL_REST = 0.2;
/** Units a second by which the map comes towards a node that is carried to its edge. */
const AUTO_MOVE = 500;

/**
 * Lets the player look around a map that is larger than its frame: two fingers or the mouse wheel zoom it, one finger moves it,
 * and its edges never come inside the frame. The frame is the map's parent; both have their anchors in the middle.
 */
export class doubleFingerScaleCtl extends Component {
  static override readonly properties: readonly string[] = [
    'path',
    'defaultScaling',
    'minScale',
    'maxScale',
    'moveOffset',
    'wheelScaleDivisor',
    'fingerIncreaseRate',
    'startResetMapBool',
  ];

  /** The way from its own node to the map. */
  path = 'map';
  /** The map's scale at the start, if `startResetMapBool` is on. */
  defaultScaling = 1.1;
  /** A step beyond one of these is left out. */
  minScale = 1;
  maxScale = 3;
  /** A finger that goes no further than this, in either direction, is a tap. */
  moveOffset = 2;
  /** So many units of the wheel change the scale by 1. */
  wheelScaleDivisor = 10000;
  /** With 1 the fingers stay on what they touch. */
  fingerIncreaseRate = 1;
  startResetMapBool = true;

  canScale = true;
  touchClickCb?: (world: Point, onMap: Point) => void;
  scaleStartCb?: () => void;
  touchMoveCb?: () => void;
  touchEndCb?: () => void;
  imgScaleStopByWheelCb?: () => void;

  private isLocked = false;
  /** Fingers that went down on its node, the earliest first. */
  private realTouches: Touch[] = [];
  /** These fingers have moved or zoomed the map, so they don't tap any more. */
  private isMoving = false;
  private wheelStop?: Timer;
  /** Where the map is going while a node is carried: -1, 0 or 1. */
  private autoMove: Point = { x: 0, y: 0 };

  get map(): Node {
    const map = this.node.find(this.path);
    if (!map) throw new Error(`"${this.node.path}" has no "${this.path}" to zoom`);
    return map;
  }

  /** Fingers that are down when it is locked mean nothing afterwards. */
  get locked(): boolean {
    return this.isLocked;
  }
  set locked(locked: boolean) {
    this.isLocked = locked;
    if (locked) this.realTouches = [];
  }

  override onEnable(): void {
    const { node } = this;
    node.on('touchstart', touch => this.begin(touch), this);
    node.on('touchmove', touch => this.move(touch), this);
    node.on('touchend', touch => this.end(touch), this);
    node.on('touchcancel', touch => this.end(touch), this);
    node.on('wheel', step => this.turn(step), this);
  }

  override start(): void {
    if (this.startResetMapBool) this.resetMapScale();
  }

  override update(dt: number): void {
    const { x, y } = this.autoMove;
    if (x || y) this.mapMove(x * AUTO_MOVE * dt, y * AUTO_MOVE * dt);
  }

  override onDisable(): void {
    this.node.offOwner(this);
    this.realTouches = [];
    this.resetTouchMoveNode();
  }

  resetMapScale(): void {
    this.smoothOperate({ x: 0, y: 0 }, this.defaultScaling);
  }

  /** Zooms about a point of the map, which stays where it is on the screen as far as the edges allow. */
  smoothOperate(point: Point, scale: number): void {
    // two fingers on one spot give no number
    if (!(scale >= this.minScale && scale <= this.maxScale)) return;
    const { map } = this,
      growth = scale - map.scale,
      { x, y } = this.reach(scale),
      within = (value: number, most: number) => Math.min(Math.max(0, most), Math.max(-Math.max(0, most), value));
    map.scale = scale;
    map.position = { x: within(map.x - point.x * growth, x), y: within(map.y - point.y * growth, y) };
  }

  /** Each way by itself, and not at all where it would bring an edge into the frame. */
  mapMove(dx = 0, dy = 0): void {
    const { map } = this,
      { x, y } = this.reach(map.scale);
    if (Math.abs(map.x + dx) <= x) map.x += dx;
    if (Math.abs(map.y + dy) <= y) map.y += dy;
  }

  /**
   * For each move of a node that is carried over the map: when it nears an edge of the frame, the map comes towards it, until it
   * turns back or `resetTouchMoveNode` is called.
   */
  dealTouchMoveNode({ x: dx, y: dy }: Point, node: Node, edgeDistance = node.width / 4): void {
    const frame = this.map.parent!,
      { x, y } = frame.toLocal(node.worldPosition),
      towards = (way: number, place: number, edge: number) =>
        way * place > 0 && Math.abs(place) >= edge - edgeDistance && Math.abs(place) <= edge ? -Math.sign(way) : 0;
    this.autoMove = { x: towards(dx, x, frame.width / 2), y: towards(dy, y, frame.height / 2) };
  }

  resetTouchMoveNode(): void {
    this.autoMove = { x: 0, y: 0 };
  }

  /** How far the map's middle can be from that of the frame; below 0 the map is smaller. */
  private reach(scale: number): Point {
    const { width, height, parent } = this.map;
    return { x: (width * scale - parent!.width) / 2, y: (height * scale - parent!.height) / 2 };
  }

  private begin(touch: Touch): void {
    if (this.locked) return;
    const { down } = this.node.scene!.touches;
    this.realTouches = [...this.realTouches.filter(other => down.includes(other)), touch];
    this.isMoving = this.realTouches.length > 1;
  }

  private move(touch: Touch): void {
    const [first, second] = this.realTouches;
    if (touch !== first && touch !== second) return;
    if (second) this.pinch(touch, touch === first ? second : first);
    else if (this.isMoving || this.isTouchMoved(touch)) {
      this.isMoving = true;
      this.mapMove(touch.dx, touch.dy);
      this.touchMoveCb?.();
    }
  }

  /** One of two fingers has moved, the other rests. */
  private pinch(moved: Touch, other: Touch): void {
    if (!this.canScale) return;
    const before = distance({ x: moved.x - moved.dx, y: moved.y - moved.dy }, other),
      growth = distance(moved, other) / before - 1;
    this.zoom({ x: (moved.x + other.x) / 2, y: (moved.y + other.y) / 2 }, this.map.scale * (1 + growth * this.fingerIncreaseRate));
  }

  private turn({ x, y, dy }: Touch): void {
    if (this.locked || !this.canScale) return;
    this.zoom({ x, y }, this.map.scale - dy / this.wheelScaleDivisor);
    this.wheelStop = this.after(WHEEL_REST, () => this.imgScaleStopByWheelCb?.());
  }

  private zoom(world: Point, scale: number): void {
    this.scaleStartCb?.();
    this.wheelStop?.cancel();
    this.smoothOperate(this.map.toLocal(world), scale);
  }

  private end(touch: Touch): void {
    if (!this.realTouches.includes(touch)) return;
    this.realTouches = this.realTouches.filter(other => other !== touch);
    if (touch.isLifted && !this.isMoving) this.touchClickCb?.(touch, this.map.toLocal(touch));
    this.touchEndCb?.();
  }

  private isTouchMoved({ x, y, startX, startY }: Touch): boolean {
    return Math.abs(x - startX) > this.moveOffset || Math.abs(y - startY) > this.moveOffset;
  }
}
registerComponent('doubleFingerScaleCtl', doubleFingerScaleCtl);
