import { componentClass } from './Component.ts';
import { Node } from './Node.ts';
import type { NodeData } from './NodeData.ts';

/** Makes the nodes of a prefab, outside of any scene. Their components load when they are added to one. */
export function instantiate(data: NodeData): Node {
  const { name, active = true, components = [], children = [], ...values } = data;
  const node = new Node(name);
  Object.assign(node, values);
  for (const child of children) node.addChild(instantiate(child));
  for (const { type, ...properties } of components) {
    const known = componentClass(type);
    const unknown = Object.keys(properties).find(property => property !== 'enabled' && !known.properties.includes(property));
    if (unknown) throw new Error(`"${name}": ${type} has no property "${unknown}", only ${known.properties.join(', ')}`);
    node.add(known, properties);
  }
  node.active = active;
  return node;
}
