import { type Mesh, MeshGeometry, type Texture } from 'pixi.js';

export interface Triangles {
  /** x and y of each corner, y running down. */
  positions: number[];
  /** Place in the picture for each corner, 0 to 1, y running down. */
  uvs: number[];
  /** Three corners a triangle. */
  indices: number[];
}

export function makeGeometry({ positions, uvs, indices }: Triangles): MeshGeometry {
  return new MeshGeometry({ positions: new Float32Array(positions), uvs: new Float32Array(uvs), indices: new Uint32Array(indices) });
}

/** Shows a picture on other triangles than before. */
export function reshape(mesh: Mesh, texture: Texture, triangles: Triangles): void {
  const old = mesh.geometry;
  mesh.geometry = makeGeometry(triangles);
  mesh.texture = texture;
  old.destroy(true);
}
