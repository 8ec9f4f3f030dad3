/** A node as a prefab file stores it. Fields at their default are left out; y runs upwards, angles are degrees anticlockwise. */
export interface NodeData {
  name: string;
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  scaleX?: number;
  scaleY?: number;
  angle?: number;
  anchorX?: number;
  anchorY?: number;
  /** 0 to 255. */
  opacity?: number;
  /** Tint as 0xRRGGBB. */
  color?: number;
  zIndex?: number;
  active?: false;
  components?: ComponentData[];
  children?: NodeData[];
}

/** A component's class name, and its properties by name. `{ "json": "path" }` stands for that JSON asset of the prefab's bundle. */
export interface ComponentData {
  type: string;
  [property: string]: unknown;
}
