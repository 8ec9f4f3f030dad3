/*
 * Draws a streak as a mesh that is built again from its traces at each refresh. Every trace gives
 * two corners, one on either side of the way, and two triangles join each trace to the next. With
 * fewer than two traces the mesh is hidden, which also keeps `ribbon` from dividing by zero.
 */
import { Mesh, Texture } from 'pixi.js';
import type { Streak } from '../../engine/index.ts';
import { pictureOf } from '../pictures.ts';
import type { Look } from './Look.ts';
import { makeGeometry, reshape, type Triangles } from './mesh.ts';

/** A ribbon that grows thin towards its end. */
export class StreakLook implements Look {
  readonly view = new Mesh({ geometry: makeGeometry({ positions: [], uvs: [], indices: [] }), texture: Texture.WHITE });

  constructor(private readonly streak: Streak) {}

  refresh(): void {
    const { view, streak } = this;
    const { texture, node } = streak;
    view.visible = streak.traces.length > 1;
    if (!view.visible) return;
    view.tint = node.color;
    reshape(view, texture?.isValid && texture.image ? pictureOf({ texture }) : Texture.WHITE, ribbon(streak));
  }

  destroy(): void {
    this.view.geometry.destroy(true);
    this.view.destroy();
  }
}

function ribbon({ node, traces, width }: Streak): Triangles {
  const way = traces.map(trace => ({ ...node.toLocal(trace), life: trace.life }));
  const positions = way.flatMap(({ x, y, life }, i) => {
    const from = way[Math.max(0, i - 1)];
    const to = way[Math.min(way.length - 1, i + 1)];
    // Traces in the same place give length 0; 1 in its stead avoids NaN corners.
    const length = Math.hypot(to.x - from.x, to.y - from.y) || 1;
    // With width 20 and life 0.5 the corners lie 5 to either side.
    const half = (width * life) / 2;
    const aside = { x: (-(to.y - from.y) / length) * half, y: ((to.x - from.x) / length) * half };
    return [x + aside.x, -y - aside.y, x - aside.x, -y + aside.y];
  });
  return {
    positions,
    uvs: way.flatMap((_, i) => [i / (way.length - 1), 0, i / (way.length - 1), 1]),
    indices: way.slice(1).flatMap((_, i) => [0, 1, 2, 2, 1, 3].map(corner => 2 * i + corner)),
  };
}
