import type { Rect, Size } from '../geometry.ts';

/** A loaded image. `width` and `height` are in scene units, whatever the number of its pixels. */
export class Texture {
  isValid = true;

  constructor(
    readonly width: number,
    readonly height: number,
    /** What the view made of the file; nothing when there is no view. */
    readonly image: unknown = null,
    private readonly onRelease: () => void = () => {},
  ) {}

  /** Frees the memory. Sprites that still show it become empty. */
  release(): void {
    if (!this.isValid) return;
    this.isValid = false;
    this.onRelease();
  }
}

/** Left, right, top and bottom borders that keep their size when a picture is stretched. */
export type Insets = [left: number, right: number, top: number, bottom: number];

/** A picture to show: a texture, or a region of one. */
export interface SpriteFrame {
  texture: Texture;
  /** Region of the texture, its `y` counted from the top. Missing: the whole texture. */
  region?: Rect;
  /** How the region lies turned in its texture, in degrees anticlockwise. `region` has the size of the upright picture. */
  turned?: 0 | 90 | 180 | 270;
  /** Size before empty borders were trimmed, and how far the trimmed picture's middle lies from the old one's. */
  untrimmed?: Size;
  offset?: { x: number; y: number };
  insets?: Insets;
  /** Of pictures that lie close to others in their texture: only what lies in these triangles belongs to them. */
  mesh?: FrameMesh;
}

export interface FrameMesh {
  /** x and y of each corner in the untrimmed picture, from its upper left. */
  vertices: number[];
  /** Where that corner lies in the texture, in scene units. */
  places: number[];
  /** Three corners a triangle. */
  triangles: number[];
}

export const frameSize = (frame: SpriteFrame): Size => frame.untrimmed ?? frame.region ?? frame.texture;
