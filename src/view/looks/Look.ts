import type { Container } from 'pixi.js';

/** How one component is drawn. */
export interface Look {
  /** Hangs in its node's container, below the node's children. Its origin is the node's anchor point, y runs down. */
  readonly view: Container;
  /** Reads its component and node again. It may take another `view`. */
  refresh(): void;
  destroy(): void;
}
