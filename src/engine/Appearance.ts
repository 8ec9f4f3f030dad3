import type { Matrix, Point, Rect } from './geometry.ts';

/** What a view must draw again of a node. */
export const Change = {
  /** Place, scale, angle, opacity, shown or hidden. */
  Place: 1,
  /** Size, anchor, colour, or what its components show. */
  Look: 2,
  /** Its children or their order. */
  Children: 4,
} as const;

/** What a copy takes over. */
export const numbers = ['x', 'y', 'scaleX', 'scaleY', 'angle', 'opacity', 'width', 'height', 'anchorX', 'anchorY', 'color'] as const;

/**
 * The numbers of a node: where it lies and what it looks like. `x`, `y` is the place of its anchor point in its parent's
 * space, whose origin is the parent's own anchor point; y runs upwards.
 */
export abstract class Appearance {
  private px = 0;
  private py = 0;
  private sx = 1;
  private sy = 1;
  private turn = 0;
  private alpha = 255;
  private w = 0;
  private h = 0;
  private ax = 0.5;
  private ay = 0.5;
  private tint = 0xffffff;
  private nx = 0;
  private ny = 0;

  /** Tells the view that something must be drawn again. */
  abstract changed(what: number): void;

  get x(): number {
    return this.px;
  }
  set x(value: number) {
    if (value !== this.px) {
      this.px = value;
      this.changed(Change.Place);
    }
  }
  get y(): number {
    return this.py;
  }
  set y(value: number) {
    if (value !== this.py) {
      this.py = value;
      this.changed(Change.Place);
    }
  }
  get position(): Point {
    return { x: this.px, y: this.py };
  }
  set position({ x, y }: Point) {
    this.x = x;
    this.y = y;
  }

  /** How far off its place it is drawn, for a shake or a hop: touches and tweens of its place know nothing of it. */
  get nudgeX(): number {
    return this.nx;
  }
  set nudgeX(value: number) {
    this.nx = value;
    this.changed(Change.Place);
  }
  get nudgeY(): number {
    return this.ny;
  }
  set nudgeY(value: number) {
    this.ny = value;
    this.changed(Change.Place);
  }

  /** Both directions at once; reads the horizontal one. A negative scale mirrors. */
  get scale(): number {
    return this.sx;
  }
  set scale(value: number) {
    this.scaleX = value;
    this.scaleY = value;
  }
  get scaleX(): number {
    return this.sx;
  }
  set scaleX(value: number) {
    if (value !== this.sx) {
      this.sx = value;
      this.changed(Change.Place);
    }
  }
  get scaleY(): number {
    return this.sy;
  }
  set scaleY(value: number) {
    if (value !== this.sy) {
      this.sy = value;
      this.changed(Change.Place);
    }
  }

  /** Degrees, anticlockwise. */
  get angle(): number {
    return this.turn;
  }
  set angle(value: number) {
    if (value !== this.turn) {
      this.turn = value;
      this.changed(Change.Place);
    }
  }

  /** 0 to 255; children fade with their parent. */
  get opacity(): number {
    return this.alpha;
  }
  set opacity(value: number) {
    const kept = Math.min(255, Math.max(0, value));
    if (kept !== this.alpha) {
      this.alpha = kept;
      this.changed(Change.Place);
    }
  }

  get width(): number {
    return this.w;
  }
  set width(value: number) {
    if (value !== this.w) {
      this.w = value;
      this.changed(Change.Look);
    }
  }
  get height(): number {
    return this.h;
  }
  set height(value: number) {
    if (value !== this.h) {
      this.h = value;
      this.changed(Change.Look);
    }
  }
  get anchorX(): number {
    return this.ax;
  }
  set anchorX(value: number) {
    if (value !== this.ax) {
      this.ax = value;
      this.changed(Change.Look);
    }
  }
  get anchorY(): number {
    return this.ay;
  }
  set anchorY(value: number) {
    if (value !== this.ay) {
      this.ay = value;
      this.changed(Change.Look);
    }
  }

  /** Tint as 0xRRGGBB; the colour of a text. Children keep their own. */
  get color(): number {
    return this.tint;
  }
  set color(value: number) {
    if (value !== this.tint) {
      this.tint = value;
      this.changed(Change.Look);
    }
  }

  /** From its own space, whose origin is its anchor point, to its parent's. */
  matrix(): Matrix {
    const turn = (this.turn * Math.PI) / 180;
    const cos = Math.cos(turn);
    const sin = Math.sin(turn);
    return { a: cos * this.sx, b: sin * this.sx, c: -sin * this.sy, d: cos * this.sy, x: this.px, y: this.py };
  }

  /** Its own box in its own space. */
  box(): Rect {
    return { x: -this.ax * this.w, y: -this.ay * this.h, width: this.w, height: this.h };
  }
}
