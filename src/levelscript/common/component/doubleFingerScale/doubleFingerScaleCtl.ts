import { Component, distance, Mask, Node, type Point, registerComponent, type Timer, type Touch } from '../../../../engine/index.ts';
import { layOver } from '../../layOver.ts';

/** Seconds of rest after which a turn of the mouse wheel is over. */
const WHEEL_REST = 0.2;
/** Units a second by which the map comes towards a node that is carried to its edge. */
const AUTO_MOVE = 500;

export interface CarryOptions {
  /** From the frame's edge, in its units, where the map begins to come. */
  edgeDistance?: number;
  /** Times the usual speed. */
  moveSpeed?: number;
  /** Goes wherever the map goes meanwhile. */
  followNode?: Node;
  /** Hides what is carried out of it. Otherwise the component's own node does, or its first child, if it has a mask. */
  clipNode?: Node;
}

/** Where a carried node belongs, and the layer that it lies in meanwhile. */
interface Carried {
  parent: Node;
  index: number;
  layer: Node;
}

const isWithin = (node: Node | null, top: Node): boolean => node !== null && (node === top || isWithin(node.parent, top));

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
    'isStrict',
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
  /** Fingers that go down on a part of the map that sticks out of the component's own node mean nothing. */
  isStrict = false;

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
  private followNode?: Node;
  private readonly carried = new Map<Node, Carried>();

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
    this.smoothOperate(this.map, { x: 0, y: 0 }, this.defaultScaling);
  }

  setStrictPattern(isStrict: boolean): void {
    this.isStrict = isStrict;
  }
  getStrictPattern(): boolean {
    return this.isStrict;
  }

  /** Shows a part of the map: its middle comes to this place in the frame, as far as the edges allow. */
  setMapScale(scale: number, position: Point): void {
    this.smoothOperate(this.map, { x: 0, y: 0 }, scale);
    this.place(this.map, position);
  }

  /** Zooms the map, or what lies like it in the frame, about one of its points, which stays where it is as far as the edges allow. */
  smoothOperate(node: Node, point: Point, scale: number): void {
    // two fingers on one spot give no number
    if (!(scale >= this.minScale && scale <= this.maxScale)) return;
    const growth = scale - node.scale;
    node.scale = scale;
    this.place(node, { x: node.x - point.x * growth, y: node.y - point.y * growth });
  }

  private place(node: Node, position: Point): void {
    const { x, y } = this.reach(node);
    const within = (value: number, most: number) => Math.min(Math.max(0, most), Math.max(-Math.max(0, most), value));
    node.position = { x: within(position.x, x), y: within(position.y, y) };
  }

  /** Each way by itself, and not at all where it would bring an edge into the frame. */
  mapMove(dx = 0, dy = 0): void {
    const { map } = this;
    const { x, y } = this.reach(map);
    if (Math.abs(map.x + dx) <= x) map.x += dx;
    if (Math.abs(map.y + dy) <= y) map.y += dy;
    if (this.followNode) this.followNode.position = map.position;
  }

  /**
   * For each move of a node that is carried over the map. If it lies on the map it is lifted off, so that it stays under the finger
   * wherever the map goes. When it nears an edge of the frame, the map comes towards it until it turns back. `resetTouchMoveNode`
   * ends that.
   */
  dealTouchMoveNode({ x: dx, y: dy }: Point, node: Node, options: CarryOptions = {}): void {
    const { edgeDistance = node.width / 4, moveSpeed = 1, followNode, clipNode } = options;
    const frame = this.map.parent!;
    if (isWithin(node, this.map)) this.lift(node, clipNode);
    this.followNode = followNode;
    const { x, y } = frame.toLocal(node.worldPosition);
    const towards = (way: number, place: number, edge: number) =>
      way * place > 0 && Math.abs(place) >= edge - edgeDistance && Math.abs(place) <= edge ? -Math.sign(way) * moveSpeed : 0;
    this.autoMove = { x: towards(dx, x, frame.width / 2), y: towards(dy, y, frame.height / 2) };
  }

  /** Lays the node, or all that are carried, back among its siblings, where it is now. One that has found another parent stays there. */
  resetTouchMoveNode(node?: Node): void {
    for (const one of node ? [node] : [...this.carried.keys()]) this.putBack(one);
    this.autoMove = { x: 0, y: 0 };
    this.followNode = undefined;
  }

  /** The layer lies where the node's parent lay, so that its place and size count as before. */
  private lift(node: Node, clipNode = [this.node, this.node.children[0]].find(one => one?.get(Mask))): void {
    const parent = node.parent!;
    const layer = new Node('carried');
    const clip = new Node('clip');
    layOver(clip, clipNode ?? this.node, this.node.parent!);
    if (clipNode) clip.add(Mask);
    layOver(layer, parent, clip);
    this.carried.set(node, { parent, index: parent.children.indexOf(node), layer });
    layer.addChild(node);
  }

  private putBack(node: Node): void {
    const home = this.carried.get(node);
    if (!home) return;
    this.carried.delete(node);
    if (node.parent === home.layer && home.parent.isValid) {
      const place = node.worldPosition;
      home.parent.insertChild(node, home.index);
      node.worldPosition = place;
    }
    home.layer.parent?.destroy();
  }

  /** How far the map's middle can be from that of the frame; below 0 the map is smaller. */
  private reach({ width, height, scale }: Node): Point {
    const frame = this.map.parent!;
    return { x: (width * scale - frame.width) / 2, y: (height * scale - frame.height) / 2 };
  }

  private begin(touch: Touch): void {
    if (this.locked || (this.isStrict && !this.node.holds(touch))) return;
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
    const before = distance({ x: moved.x - moved.dx, y: moved.y - moved.dy }, other);
    const growth = distance(moved, other) / before - 1;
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
    this.smoothOperate(this.map, this.map.toLocal(world), scale);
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
