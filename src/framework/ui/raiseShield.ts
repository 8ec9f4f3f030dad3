import { BlockInput, Node, Scene } from '../../engine/index.ts';

/** Keeps touches from all that is on the screen now, until it is destroyed. */
export function raiseShield(): Node {
  const { root } = Scene.current;
  const shield = new Node('Shield');
  Object.assign(shield, { width: root.width, height: root.height });
  shield.add(BlockInput);
  root.addChild(shield);
  return shield;
}
