import { type Container, Mesh, Sprite as PixiSprite, type Texture, type TextureSource } from 'pixi.js';
import { Change, DESIGN, type FrameMesh, frameSize, type Node, type Rect, type Sprite, type SpriteFrame } from '../../engine/index.ts';
import { pictureOf } from '../pictures.ts';
import { filledPart } from './filledPart.ts';
import type { Look } from './Look.ts';
import { makeGeometry, reshape, type Triangles } from './mesh.ts';
import { slices } from './slices.ts';

export class SpriteLook implements Look {
  view: Container = new PixiSprite();
  private source: TextureSource | null = null;

  constructor(private readonly sprite: Sprite) {}

  refresh(): void {
    const { frame, mode, node } = this.sprite;
    const picture = frame?.texture.image ? pictureOf(frame) : null;
    this.watch(picture?.source ?? null);
    this.view.visible = picture !== null;
    if (!picture) return;
    const was = this.view;
    this.view = frame?.mesh ? showOn(was, picture, trianglesOf(frame, frame.mesh, node.box())) : draw[mode](this.sprite, picture, was);
    this.view.tint = node.color;
    if (this.view !== was) was.destroy();
  }

  destroy(): void {
    this.watch(null);
    this.view.destroy();
  }

  /** A picture whose memory is freed must not be drawn any more. */
  private watch(source: TextureSource | null): void {
    if (source === this.source) return;
    this.source?.off('destroy', this.lose, this);
    this.source = source;
    source?.on('destroy', this.lose, this);
  }

  private lose(): void {
    this.source = null;
    this.sprite.node.changed(Change.Look);
  }
}

/** Each takes the last view again if it is of its kind. */
const draw: Record<Sprite['mode'], (sprite: Sprite, picture: Texture, was: Container) => Container> = {
  simple({ node }, picture, was) {
    const ends = roomBeyond(node);
    if (ends) return showOn(was, picture, withLongEnds(node.box(), ends));
    const view = was instanceof PixiSprite ? was : new PixiSprite();
    view.texture = picture;
    view.anchor.set(node.anchorX, 1 - node.anchorY);
    view.setSize(node.width, node.height);
    return view;
  },

  sliced(sprite, picture, was) {
    const borders = sprite.insets ?? sprite.frame?.insets ?? [0, 0, 0, 0];
    return showOn(was, picture, slices(sprite.node.box(), picture, borders));
  },

  /** A fan of triangles round its first corner. */
  filled(sprite, picture, was) {
    const { x, y, width, height } = sprite.node.box();
    const corners = filledPart(sprite);
    return showOn(was, picture, {
      positions: corners.flatMap(c => [x + c.x * width, -y - c.y * height]),
      uvs: corners.flatMap(c => [c.x, 1 - c.y]),
      indices: corners.slice(2).flatMap((_, i) => [0, i + 1, i + 2]),
    });
  },
};

/** Levels are drawn for screens of about this height. */
const DRAWN = 1620;

/** What is as wide as the screen and reaches the end of a level goes on to the end of a taller screen: so much above, and so much below. */
function roomBeyond(node: Node): [above: number, below: number] | null {
  if (node.width < DESIGN.width) return null;
  const { scene, y: at, scaleY } = node;
  const { y, height } = node.box();
  const room = (end: number) => (end < DRAWN / 2 ? 0 : Math.max(0, scene!.root.height / 2 - end) / scaleY);
  const above = room(at + (y + height) * scaleY);
  const below = room(-at - y * scaleY);
  return above || below ? [above, below] : null;
}

/** Units at the ends of a picture that its rim may take. */
const RIM = 8;

/** What lies just within its upper and its lower end is drawn out, so that nothing else in it moves. */
function withLongEnds({ x, y, width, height }: Rect, [above, below]: [number, number]): Triangles {
  const rows = [-y - height - above, -y - height + RIM, -y - RIM, -y + below];
  const rim = RIM / height;
  return {
    positions: rows.flatMap(row => [x, row, x + width, row]),
    uvs: [rim, rim, 1 - rim, 1 - rim].flatMap(v => [0, v, 1, v]),
    indices: [0, 2, 4].flatMap(corner => [0, 1, 2, 2, 1, 3].map(step => corner + step)),
  };
}

/** Stretched to the box, whatever the sprite's mode. */
function trianglesOf(frame: SpriteFrame, { vertices, places, triangles }: FrameMesh, box: Rect): Triangles {
  const { width, height } = frameSize(frame);
  const { texture } = frame;
  return {
    positions: vertices.map((at, i) => (i % 2 ? (at * box.height) / height - box.y - box.height : box.x + (at * box.width) / width)),
    uvs: places.map((at, i) => at / (i % 2 ? texture.height : texture.width)),
    indices: triangles,
  };
}

function showOn(was: Container, picture: Texture, triangles: Triangles): Container {
  if (!(was instanceof Mesh)) return new Mesh({ geometry: makeGeometry(triangles), texture: picture });
  reshape(was, picture, triangles);
  return was;
}
