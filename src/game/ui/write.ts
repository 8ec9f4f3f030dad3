import { Label, type Node } from '../../engine/index.ts';

export function write(node: Node, text: string | number): void {
  node.need(Label).text = String(text);
}
